/*
 * Keeps a register of the table holders by name, and the order in which they are to be loaded.
 * Each TableInfo enters itself in the register when it is constructed, so this code needs no
 * header of any holder and works through the function pointer that the entry carries. Start-up
 * takes the names from TableSteps and hands them to LoadTable; scripts reach an instance through
 * FindTable. The register and the steps are separate: a holder can be registered without being in
 * a step, but a name in a step can be loaded only if it is registered.
 */
#include "tables/load_sequence.h"

#include "engine/error.h"
#include "tables/columns.h"

namespace {

// Each inner list is one step, and a step is the work of one frame, so the split decides how much
// is read at once; HeroStaticDataSingleton and SkillStaticDataSingleton each have a frame to
// themselves. A name must be spelled just as its holder registers it, or LoadTable throws when its
// turn comes. When adding a table, mind what it refers to: LevelStaticDataSingleton, for one,
// comes after the holders of the heroes, drops and items that its rows name. The names are views
// of string literals, so they stay valid as long as the program runs.
const std::vector<std::vector<std::string_view>> kSteps = {
    {"LangStaticDataSingleton", "ColorStaticDataSingleton"},
    {"DropStaticDataSingleton"},
    {"TeamSetStaticDataSingleton"},
    {"AchievementStaticDataSingleton"},
    {"DialogStaticDataSingleton"},
    {"DialogEffectStaticDataSingleton"},
    {"VFXStaticDataSingleton"},
    {"HeroStaticDataSingleton"},
    {"BuffShowStaticDataSingleton", "OperationActivityStaticDataSingleton", "WebInfoStaticDataSingleton",
     "AdaptorPhoneStaticDataSingleton", "BuffStaticDataSingleton", "ScrollStaticDataSingleton",
     "JobStaticDataSingleton", "ItemStaticDataSingleton", "ManMachineStaticDataSingleton",
     "MonthMultiStaticDataSingleton"},
    {"ItemSetStaticDataSingleton", "BookStaticDataSingleton", "RecipeStaticDataSingleton",
     "ChallengeStaticDataSingleton", "PlayerExpStaticDataSingleton", "HeroExpStaticDataSingleton",
     "MessageBoxStaticDataSingleton", "ShopStaticDataSingleton", "ShopExchangeStaticDataSingleton",
     "ProfileIconStaticDataSingleton"},
    {"NpcIconStaticDataSingleton", "RankStaticDataSingleton", "RankRuleStaticDataSingleton",
     "RankShopStaticDataSingleton", "RandomNameDataSingleton", "DirtyWordStaticDataSingleton",
     "AdwareInfoStaticDataSingleton", "PointEventInfoStaticDataSingleton",
     "PointEventPointAwardInfoStaticDataSingleton", "PointEventRankAwardInfoStaticDataSingleton",
     "SortShopCardStaticDataSingleton"},
    {"MagicBookStaticDataSingleton", "BattleNpcTalkStaticDataSingleton", "NewcomerWelfareStaticDataSingleton",
     "VFXLobbyShowStaticDataSingleton"},
    {"LevelPageDataSingleton", "CurrencyStaticDataSingleton", "ManaAddStaticDataSingleton", "NoticeStaticDataSingleton",
     "TaskStaticDataSingleton", "MineStaticDataSingleton"},
    {"GoldMineStaticDataSingleton", "AdventureStaticDataSingleton", "JewelStaticDataSingleton",
     "CardShopStaticDataSingleton", "ScrollSetStaticDataSingleton", "SignStaticDataSingleton",
     "DailyEventInfoStaticDataSingleton", "SideStoryBookStaticDataSingleton", "SideStoryLevelStaticDataSingleton"},
    {"SpecialStaticDataSingleton", "HeroSkinStaticDataSingleton", "HeroEnchantStaticDataSingleton",
     "DisEnchantDataSingleton", "RankAwardDataSingleton", "RankGiftInfoStaticDataSingleton",
     "GardenInfoStaticDataSingleton", "GardenChooseInfoStaticDataSingleton", "GardenItemInfoStaticDataSingleton"},
    {"GardenNoChooseStaticDataSingleton", "GardenExploreInfoStaticDataSingleton",
     "GardenMineRefreshStaticDataSingleton", "GardenTicketInfoStaticDataSingleton", "TowerInfoDataSingleton"},
    {"RechargeWelfareDataSingleton", "RankThemeInfoStaticDataSingleton", "RechargeGiftbagInfoStaticDataSingleton",
     "GiftBagInfoStaticDataSingleton", "RechargeRewardInfoStaticDataSingleton",
     "RechargeRewardTimeInfoStaticDataSingleton", "HeroVoiceExhibitStaticDataSingleton", "ClipDollAwardDataSingleton",
     "FundStaticDataSingleton"},
    {"LoadingInfoStaticDataSingleton", "DustMineStaticDataSingleton", "InfiniteInfoStaticDataSingleton",
     "RankMatchTimeStaticDataSingleton", "FreeStaminaStaticDataSingleton", "BrawlStaticDataSingleton",
     "BrawlTimeStaticDataSingleton", "TeamHeroStaticDataSingleton"},
    {"ArenaAwardInfoStaticDataSingleton", "PlayerExpInfoStaticDataSingleton", "PetInfoStaticDataSingleton",
     "TalentInfoStaticDataSingleton", "MailAwardInfoStaticDataSingleton", "HeroFilterStaticDataSingleton"},
    {"BrawlAwardStaticDataSingleton", "ArenaOpenInfoStaticDataSingleton", "RarityStaticDataSingleton",
     "RaritySkillStaticDataSingleton", "SuggestScrollStaticDataSingleton"},
    {"GuideStaticDataSingleton"},
    {"PVPBonusStaticDataSingleton", "PVPTimeLimitStaticDataSingleton", "StrengthenStaticDataSingleton",
     "SweepResetStaticDataSingleton", "HandBookHeroInfoStaticDataSingleton"},
    {"HandBookMonsterInfoStaticDataSingleton", "HandbookBattleInfoStaticDataSingleton",
     "HandbookWorldInfoStaticDataSingleton", "HandbookMusicInfoStaticDataSingleton", "HandBookPictureInfoSingleton",
     "HandBookStoryInfoSingleton"},
    {"ResetCostStaticDataSingleton", "ResetCostSetStaticDataSingleton", "LotteryStaticDataSingleton",
     "GameConfigStaticDataSingleton"},
    {"FriendshipStaticDataSingleton", "NextSystemStaticDataSingleton", "ActiveBonusStaticDataSingleton",
     "ConditionInfoStaticDataSingleton", "BonusSetInfoStaticDataSingleton"},
    {"TutorialBattleStaticDataSingleton", "RechargeStaticDataSingleton", "CreditStaticDataSingleton",
     "TutorialLobbyStaticDataSingleton", "DangerCautionStaticDataSingleton"},
    {"UnlockSetStaticDataSingleton", "TagSetStaticDataSingleton", "RuleNoteStaticDataSingleton",
     "GetStaminaStaticDataSingleton", "TimeBonusStaticDataSingleton", "FirstBuyHeroInfoStaticDataSingleton",
     "FirstBuyInfoStaticDataSingleton", "FirstBuyListInfoStaticDataSingleton"},
    {"CameraShakeStaticDataSingleton", "ServerStaticDataSingleton", "SignBonusStaticDataSingleton",
     "SignTotalBonusStaticDataSingleton", "SignGroupStaticDataSingleton", "PetRankUpStaticDataSingleton",
     "StoryStaticDataSingleton", "EquipmentStaticDataSingleton"},
    {"HeroDrawingStaticDataSingleton"},
    {"GuildStaticDataSingleton", "GuildConfigStaticDataSingleton", "HeroTalkTimeStaticDataSingleton",
     "HeroTalkLangStaticDataSingleton", "HeroTalkStaticDataSingleton"},
    {"BannerStaticDataSingleton", "SignMonthStaticDataSingleton", "SignRegularStaticDataSingleton",
     "PVPBgStaticDataSingleton"},
    {"BackgroundStaticDataSingleton", "PhoneProfileStaticDataSingleton", "PhoneMomentsStaticDataSingleton",
     "QuestionSetStaticDataSingleton", "QuestionStaticDataSingleton"},
    {"PuzzleEventInfoStaticDataSingleton", "ServerSelectStaticDataSingleton", "EventActionStaticDataSingleton",
     "LoginAnnounceInfoStaticDataSingleton", "LoginBonusInfoDataSingleton", "DeckCourseStaticDataSingleton"},
    {"DeckCourseSetStaticDataSingleton", "SignHalfMonthInfoStaticDataSingleton", "LevelUpBonusInfoStaticDataSingleton",
     "SignHalfMonthSetInfoStaticDataSingleton", "LevelRechargeBagStaticDataSingleton", "MonthCardStaticDataSingleton"},
    {"RandomLoadBgStaticDataSingleton", "Event01RMB_StaticDataSingleton", "EggGachaStaticDataSingleton",
     "EggRotatoStaticDataSingleton", "EggInfoStaticDataSingleton", "ReportForbiddenSpeakStaticDataSingleton"},
    {"SkillStaticDataSingleton"},
    {"PhoneDialogStaticDataSingleton"},
    {"GMCodeStaticDataSingleton",
     "ChallengeBattleStaticDataSingleton",
     "HeroSuperStaticDataSingleton",
     "SortDailyInfoStaticSingleton",
     "SortAdventureInfoStaticDataSingleton",
     "CakeChallengeStaticDataSingleton",
     "BalanceBattleInfoStaticDataSingleton",
     "BalanceBattleRuleStaticDataSingleton",
     "BalanceBattlePointAwardStaticDataSingleton",
     "BalanceBattleRankAwardStaticDataSingleton",
     "RebackInfoStaticDataSingleton",
     "RebackAwardStaticDataSingleton",
     "RebackEventInfoDataStaticSingleton",
     "ActivityEnterStaticDataSingleton",
     "TitleNameSystemStaticDataSingleton",
     "GuildBattleStaticDataSingleton",
     "VideoSheetStaticSingleton",
     "VideoInfoStaticDataSingleton",
     "NpcStaticDataSingleton",
     "LevelStaticDataSingleton",
     "Event02Level_StaticDataSingleton"},
};

// These keep their instance: their Load empties it and reads the file again.
constexpr std::string_view kKept[] = {"ColorStaticDataSingleton", "Event02Level_StaticDataSingleton"};

// The map is a local static so that it exists from the first call on. Entries are made by
// constructors in other source files, and C++ doesn't fix the order in which globals of different
// files are initialized; a plain global could still be unbuilt when the first holder enters
// itself.
std::unordered_map<std::string_view, const TableInfo*>& Tables() {
  static std::unordered_map<std::string_view, const TableInfo*> tables;
  return tables;
}

}  // namespace

// The one function pointer serves to get, load or load afresh, depending on the TableUse that it
// is given. info is built from members and not from list, which has been moved from by then;
// members must therefore be declared before info in the class, as initialization follows the order
// of declaration.
TableInfo::TableInfo(const char* name, const std::type_info& type, void* (*use)(columns::TableUse),
                     std::vector<MemberInfo> list)
    : use(use), members(std::move(list)), info(name, type, nullptr, nullptr, members) {
  // The register stores the address and a view of the name, not copies, so both have to outlive
  // every lookup. A second entry under the same name would replace the first.
  Tables()[name] = this;
}

Pointer FindTable(std::string_view holder) {
  // Find returns the address of the map's value, which is itself a pointer; hence the two levels,
  // and the test for null before either is followed.
  const TableInfo* const* table = Find(Tables(), holder);
  // Pairs the instance with its type, as the function pointer returns a bare void pointer. The
  // instance is the one of this moment: a holder that isn't in kKept may have another after the
  // next LoadTable, so ask again rather than keep the result.
  return table ? Pointer{(*table)->use(columns::TableUse::Get), &(*table)->info.type()} : Pointer{};
}

// A view of kSteps, not a copy. kSteps is filled during static initialization, so call this only
// after that, not from the constructor of a global in another file.
std::span<const std::vector<std::string_view>> TableSteps() { return kSteps; }

// The names come in the order of a hash map, which is unspecified and can change when a holder is
// added. Take the order of loading from TableSteps instead.
std::vector<std::string_view> AllTables() {
  std::vector<std::string_view> names;
  for (const auto& [name, table] : Tables()) names.push_back(name);
  return names;
}

void LoadTable(std::string_view holder) {
  const TableInfo* const* table = Find(Tables(), holder);
  // Unlike FindTable, which answers an unknown name with null, this throws: a misspelled step
  // would otherwise leave its table empty without a word.
  if (!table) throw Error("there is no table " + std::string(holder));
  // ColorStaticDataSingleton is found in the list and gets Load, which runs on the instance that
  // it has. DropStaticDataSingleton isn't, and gets LoadAfresh. A holder may be added to kKept
  // only if its Load empties everything that it fills; LevelStaticDataSingleton, whose Load adds
  // to its lists, doesn't qualify.
  bool kept = std::ranges::find(kKept, holder) != std::end(kKept);
  (*table)->use(kept ? columns::TableUse::Load : columns::TableUse::LoadAfresh);
}
