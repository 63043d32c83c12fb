/*
 * Builds the player's account state from the server's answers and keeps its packed flags in step
 * with the statistics they come from. FillFromLogin takes the role record, and FillFromPart then
 * adds heroes, scrolls, items, mails and statistics piece by piece until the end flag arrives.
 * FillFromCreateRole does the same work from a single answer. Both role paths go through
 * FillFromRole, and both statistics paths through InitDBStatisticsInfo, which rebuilds the flag
 * sets. Later single values enter through UpdateDBStatisticsInfo, which changes the list and the
 * sets first and reports through AccountChanged last.
 */
#include "account/account_data.h"

#include "account/changes.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "net/protocol/activity.h"
#include "net/protocol/challenge.h"
#include "net/protocol/deck.h"
#include "net/protocol/garden.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "net/protocol/mode.h"
#include "net/protocol/shop.h"
#include "net/protocol/statistics.h"
#include "net/protocol/task.h"
#include "tables/scrolls.h"

// Static members live outside the component, so Renew can destroy it without emptying these lists.
List<Ref<Protocol::AnnounceInfo>> AccountData::announceInfoList, AccountData::advertisementInfoList;

// Built on the first call and kept until the program ends. It doesn't belong to an AccountData, so
// what is registered in it outlasts Renew.
AccountChanges& AccountChanged() {
  static AccountChanges changes;
  return changes;
}

namespace {

using Protocol::StatisticsType;

// Puts a new set in place of the old one instead of altering it, so whoever still holds the old
// reference doesn't see the new flags.
void Take(Ref<FlagSet>& flags, const Protocol::OptionalText& bytes) {
  if (bytes.HasValue()) flags = New<FlagSet>(bytes);
}

// The statistics whose values are packed flags. One statistic may belong to two sets.
struct FlagStatistic {
  uint32_t type;
  // A pointer to member: it names a field without an account, and `this->*` applies it to the
  // account at hand. A new flag statistic of this kind needs just a row in the table below, since
  // both filling and updating loop over it.
  Ref<FlagSet> AccountData::*flags;
};
// Daily_Stamina_Award_Info stands here twice, for FreeStaminaGetInfo and StaminaGetInfo. Code that
// searches by type must therefore go through the whole table and not stop at the first match.
const FlagStatistic kFlagStatistics[] = {
    {Protocol::Daily_Goods_Info, &AccountData::DailyGoodsUnlockInfo},
    {Protocol::WeekGoodsIndex, &AccountData::WeeklyGoodsUnlockInfo},
    {Protocol::Daily_Stamina_Award_Info, &AccountData::FreeStaminaGetInfo},
    {Protocol::Daily_RobotEventInfo, &AccountData::MatchMachineDailyInfo},
    {Protocol::DailyPvpAward, &AccountData::PvpDailyGetInfo},
    {Protocol::WeekPvpAward, &AccountData::PvpWeeklyGetInfo},
    {Protocol::DailyActiveAward, &AccountData::TaskActiveAwardGetInfo},
    {Protocol::Daily_Stamina_Award_Info, &AccountData::StaminaGetInfo},
    {Protocol::DailyOnlineAward, &AccountData::OnlineAwardGetInfo},
    {Protocol::RechargeFlag, &AccountData::RechargeInfo},
    {Protocol::VipBoxInfo, &AccountData::VipGiftGetInfo},
    {Protocol::DailyMonthCardTake, &AccountData::MonthCradAwardGetInfo},
    {Protocol::Infiniete_CompleteInfo, &AccountData::DevilCompleteInfo},
    {Protocol::Activity_Ticket_Award, &AccountData::AccumulativeRechargeInfo},
    {Protocol::LimitedBuyInfo, &AccountData::TimeLimitGiftInfo},
    {Protocol::RebackTotalLoginFlag, &AccountData::RebackLoginCompleteInfo},
    {Protocol::RebackQuestionnaireFlag, &AccountData::RebackQuestionnaireCompleteInfo},
    {Protocol::TutorialUnlockInfo, &AccountData::TutorialCompleteInfo},
};
// Both ends are included, so these are seven statistics, 146 to 152.
constexpr uint32_t kSevenDayAwards = 146, kLastSevenDayAward = 152;

}  // namespace

// Defaulted here and not in the header, because the header only declares many of the record types
// that the fields refer to.
AccountData::AccountData() = default;
AccountData::~AccountData() = default;

void AccountData::Awake() { SetInstance(this, true); }

// References and pointers to the previous account must not be used after this call. Code should
// ask for the instance again instead of keeping it.
AccountData& AccountData::Renew() {
  Object* host = IsNull() ? nullptr : Instance()->object();
  if (!host) {
    host = Object::Make("AccountData");
    host->KeepAcrossScenes();
  } else {
    // Only the component goes, and its object stays to carry the next one. The host had to be
    // fetched before this, as it is reached through the old instance.
    Destroy(Instance());
  }
  return *host->Add<AccountData>();
}

// Shared by login and role creation. The optional records are tested one by one, and a missing one
// leaves its fields as they were.
void AccountData::FillFromRole(const Protocol::DBRoleInfo& role) {
  InitIconUnlockInfo(role.iconUnlockInfo);
  InitBookUnlockInfo(role.bookUnlockInfo);
  InitLevelUnlockInfo(role.levelUnlockInfo);
  if (role.goodsInfo) InitUniqueGoodsUnlockInfo(role.goodsInfo->goodsBuyInfo);
  if (role.playerTaskInfos) InitAchiInfo(role.playerTaskInfos->taskCompleteInfo);
  InitActorInfo(role.unlockActorInfo);
  if (const auto& activity = role.activity_info) {
    InitActivityInfo(activity->achievementInfo);
    InitActivityLevelUnLockInfo(activity->levelUnlockInfo);
    activityBuyCount = activity->buyCount;
    curActivityCoin = activity->actStamina;
    nextActivityTime = activity->nextStaminaTime;
  }
  if (const auto& teams = role.multiple_team_info) curMultipleTeamStamina = teams->cur_stamina;
  if (const auto& goods = role.goodsInfo) {
    materialGoods = goods->materialGoods;
    honourGoods = goods->honourGoods;
    materialRefreshtimes = goods->materialRefreshtimes;
    honourRefreshtimes = goods->honourRefreshtimes;
  }
  if (role.teamInfos)
    for (const auto& team : role.teamInfos->teamInfos) AddTeam(team);
  // These two are assigned without a test, so they become null when the role has none.
  scrollset = role.scrollSets;
  sundryInfo = role.sundryInfo;
}

void AccountData::FillFromLogin(const Protocol::LoginRes& answer) {
  isVistor = answer.isVisitor;
  playerId = answer.playerId;
  m_bNoRecharge = !answer.openRecharge;
  // The visitor flag, the player id and the recharge switch are already set here, so they hold
  // even when the answer brings no role.
  if (!answer.dbPlayerInfo || !answer.dbPlayerInfo->roleInfo) return;
  RoleInfo = answer.dbPlayerInfo->roleInfo;
  FillFromRole(*RoleInfo);
  actInfo = RoleInfo->activity_info;
  // Reverses the list inside the shared record, not in a copy. Filling twice from the same answer
  // would turn it back to its first order.
  if (RoleInfo->dialogInfo) std::ranges::reverse(RoleInfo->dialogInfo->friendCircles);
  if (RoleInfo->goodsInfo) {
    guildGoods = RoleInfo->goodsInfo->guildGoods;
    guildRefreshtimes = RoleInfo->goodsInfo->guildRefreshtimes;
  }
  UpdateEquipmentList(answer.dbPlayerInfo->equips);
}

void AccountData::FillFromPart(const Protocol::DBPlayerInfoPartNotify& part) {
  // The closing message is used for its flag alone, and a payload in it would be ignored. The
  // maximum stamina waits until here, when the other parts have been applied.
  if (part.endflag == 1) {
    UpdataMaxStamina();
    return;
  }
  switch (part.partType) {
    case Protocol::PartType_Scroll:
      for (const auto& scroll : part.scolls) AddScroll(scroll);
      return SortScrolls();
    case Protocol::PartType_Hero:
      return InitHeros(part.heros);
    case Protocol::PartType_Mail:
      return UpdateMails(part.mails);
    case Protocol::PartType_Item:
      for (const auto& item : part.items) AddItem(*item);
      return UpdateSubLists();
    case Protocol::PartType_Statistics:
      // This replaces the whole list, unlike the scrolls and items, which are added one by one.
      // The statistics must therefore arrive in one part, or the last part would win.
      return InitDBStatisticsInfo(part.statistics);
    default:
      return;
  }
}

// Everything comes in one answer, so this runs the steps that a login spreads over several parts,
// including the final stamina update.
void AccountData::FillFromCreateRole(const Protocol::CreateRoleRes& answer) {
  playerId = answer.playerId;
  m_bNoRecharge = !answer.openRecharge;
  if (!answer.playerInfo || !answer.playerInfo->roleInfo) return;
  const Protocol::DBPlayerInfo& player = *answer.playerInfo;
  InitHeros(player.heros);
  for (const auto& scroll : player.scolls) AddScroll(scroll);
  SortScrolls();
  for (const auto& item : player.items) AddItem(*item);
  UpdateSubLists();
  RoleInfo = player.roleInfo;
  FillFromRole(*RoleInfo);
  InitDBStatisticsInfo(player.statistics);
  // Must follow InitDBStatisticsInfo, which works out both flags from the statistics through
  // InitSignInfo and would overwrite these values.
  canAnswerToday = canSignToday = true;
  UpdataMaxStamina();
  UpdateMails(player.mails);
  UpdateEquipmentList(player.equips);
}

// Each hero is added before its skill slots are filled, because that step gets only the id.
// Sorting waits until the end, so it runs once for the whole list.
void AccountData::InitHeros(const Records<Protocol::DBHeroInfo>& heros) {
  for (const auto& hero : heros) {
    AddHero(hero);
    AutoFillHeroSkillSlots(hero->heroId);
  }
  SortHero();
}

void AccountData::InitIconUnlockInfo(const Protocol::OptionalText& bytes) { Take(IconUnlockInfo, bytes); }
// Being non-null is what marks the set as filled. A call with a missing field leaves it null, so a
// later call can still fill it, and a new account from Renew starts over.
void AccountData::InitBookUnlockInfo(const Protocol::OptionalText& bytes) {
  if (!BookUnlockInfo) Take(BookUnlockInfo, bytes);
}
void AccountData::InitLevelUnlockInfo(const Protocol::OptionalText& bytes) {
  if (!LevelUnlockInfo) Take(LevelUnlockInfo, bytes);
}
void AccountData::InitUniqueGoodsUnlockInfo(const Protocol::OptionalText& bytes) { Take(UniqueGoodsUnlockInfo, bytes); }
void AccountData::InitAchiInfo(const Protocol::OptionalText& bytes) { Take(AchiInfo, bytes); }
// The flags come as a plain number that can't be missing, so each call replaces the set.
void AccountData::InitActorInfo(uint32_t flags) { ActorInfo = New<FlagSet>(flags); }
void AccountData::InitActivityInfo(const Protocol::OptionalText& bytes) { Take(ActivityInfo, bytes); }
void AccountData::InitActivityLevelUnLockInfo(const Protocol::OptionalText& bytes) {
  Take(ActivityLevelUnLockInfo, bytes);
}

// Takes the full list and derives everything that depends on it: the flag sets, the sign-in state
// and the online time.
void AccountData::InitDBStatisticsInfo(Records<Protocol::DBStatistics> list) {
  // Comes first, because the queries below look in the member and not in the parameter, which is
  // moved from here.
  statistics = std::move(list);
  for (const FlagStatistic& known : kFlagStatistics) this->*known.flags = GetDBStaticValueToBitArray(known.type);
  sevenDayTaskAwardGetInfo.clear();
  for (uint32_t type = kSevenDayAwards; type <= kLastSevenDayAward; ++type)
    sevenDayTaskAwardGetInfo[type] = GetDBStaticValueToBitArray(type);
  dailyTaskAwardGetInfo.clear();
  for (uint32_t type : {Protocol::DailyTask_Award_1, Protocol::DailyTask_Award_2})
    dailyTaskAwardGetInfo[type] = GetDBStaticValueToBitArray(type);
  FillNewUserAchieve();
  InitSignInfo();
  DebugOutput::Log("TutorialUnlockInfo:" + std::to_string(GetDBStaticValue(Protocol::TutorialUnlockInfo)));
}

// One set is spread over two statistics, so a change of either rebuilds it from both. The casts
// keep the bit pattern of a negative value.
void AccountData::FillNewUserAchieve() {
  // The second statistic holds the lower half.
  AchieveGainInfo = New<FlagSet>(std::array{uint32_t(GetDBStaticValue(Protocol::NoviceRewardIndex2)),
                                            uint32_t(GetDBStaticValue(Protocol::NoviceRewardIndex1))});
}

// Needs the statistics in place and a TimeMgr instance, since the dates are judged by its clock.
void AccountData::InitSignInfo() {
  const TimeMgr& time = *TimeMgr::Instance();
  auto last = uint64_t(int64_t(GetDBStaticValue(Protocol::MonthSignTime)));
  int32_t days = GetDBStaticValue(Protocol::MonthSignDay);
  bool today = time.IsToday(last);
  canSignToday = !today;
  // Counts the days signed this month before today, which is also the place of today's sign-in
  // counted from 0. With a stored count of 5, it gives 4 if the fifth was signed today, 5 if it
  // was signed earlier this month, and 0 if the last one was in another month.
  monthSignday = !time.IsSameMonth(last) ? 0 : today ? days - 1 : days;
  InitOnlineInfo();
  canAnswerToday = !time.IsToday(uint64_t(int64_t(GetDBStaticValue(Protocol::QuestionAwardTime))));
}

// The two values form a pair: the seconds online and the server time at which they were read.
// Setting one without the other would make the online time jump.
void AccountData::InitOnlineInfo() {
  initOnlineTime = GetDBStaticValue(Protocol::DailyTask_OnlineTime);
  initServerTime = TimeMgr::Instance()->GetCurrentServerTime();
}

// A type that has no flag set matches nothing below, so this can be called for each statistic.
// Added flags go into the existing set and show to all who hold it, while clearing replaces the
// set.
void AccountData::UpdateFlags(uint32_t type, uint32_t value) {
  auto update = [value](Flags* flags) {
    if (!flags || !*flags) return;
    // A value only adds flags to the set; the value 0 clears it.
    if (value == 0) *flags = New<FlagSet>(0u);
    // Bit n of the value is flag n: the value 5 sets flags 0 and 2 and leaves the others alone.
    // After a clearing the value is 0, so nothing is set.
    for (uint32_t bit = 0; bit < 32; ++bit)
      if (value >> bit & 1) (*flags)->Set(bit);
  };
  update(Find(sevenDayTaskAwardGetInfo, type));
  update(Find(dailyTaskAwardGetInfo, type));
  for (const FlagStatistic& known : kFlagStatistics)
    if (known.type == type) update(&(this->*known.flags));
}

// A known statistic gets the new value in its existing record, so those who hold that record see
// it. An unknown one is stored as the very record passed in, which must not be null.
void AccountData::UpdateDBStatisticsInfo(Ref<Protocol::DBStatistics> st) {
  if (Ref<Protocol::DBStatistics> held = GetDBStatic(st->type))
    held->value = st->value;
  else
    statistics.push_back(st);
  UpdateFlags(st->type, uint32_t(st->value));
  // These two types are not in the flag table, so UpdateFlags passes them over. Their set is
  // rebuilt from the values just stored, which means flags can also disappear from it.
  if (st->type == Protocol::NoviceRewardIndex1 || st->type == Protocol::NoviceRewardIndex2) FillNewUserAchieve();
  // Stays last, so that whoever reacts to the change finds both the value and the flags up to
  // date.
  AccountChanged().statistic(st->type);
}

MEMBERS(AccountData, Component, FillFromLogin, FillFromPart, FillFromCreateRole, InitHeros, InitDBStatisticsInfo,
        UpdateDBStatisticsInfo, UpdateEquipmentList, InitActorInfo, InitSignInfo, InitOnlineInfo, ItemOperate, AddItem,
        RemoveItem, UpdateSubLists, ResOperate, CurrencyOperate, SetStamina, UpdataMaxStamina, HeroOperate,
        HeroOperateGacha, AddHero, UpdateHero, UpdateHeroInfo, SortHero, AutoFillHeroSkillSlots, UpdateHeroSkillData,
        UpdateHeroFriendShip, TeamOperate, AddTeam, UpdataTeam, ScrollSetOperate, DeleteScrollSet, AddScroll,
        SortScrolls, RemoveScrollNew, AddEquipment, OperatorEquip, RemoveEquipment, UpdateLevelBattleInfo,
        ClealDailyBattleInfo, RemoveTask, UpdateTaskPointFlag, IconUnlock, BookUnlock, UniqueGoodsLock, SetActorLock,
        SetAchiInfo, SetActivityInfo, SetCommissionInfo, SetPhoneDialogInfo, SetPhoneHeroNickName,
        SetChallengeBattleTeam, SetChallengeBattleScroll, SetChallengeBattleRecord, UpdateMails, AddMail, RemoveMail,
        RemoveMutiMail, SetMailIsGet, SetMailIsRead, GetMaillIsRead, UpdateItemMailCount, SortMails, GetDBStaticValue,
        GetDBStatic, GetDBStaticValueToBitArray, GetDailyDayTaskAwardInfo, GetSevenDayTaskAwardInfo,
        newPlayerSummonTimes, GetOnlineTime, GetOnlineTimeIncludeTask, GetItemCount, GetItem, GetItemIncludeMoneyCount,
        CheckEnoughItem, CheckEnoughItemSet, GetHeroFragmentCount, GetScrollCount, IsExistScroll, ScrollIsNew,
        GetScrollSetInfo, GetTitleSSD, GetHeroInfoByUID, GetHeroSkillInfoByIndex, GetTeamInfo, GetTeamCount,
        GetFairyInfo, GetLevelBattleInfo, GetLotteryStInfo, GetRankPlayerInfo, GetCommissionFinish, GetIconUnlock,
        GetActorLock, createTime, VoiceID, IsHeroCanStarLevelUp, IsHeroWakingUp, IsHeroCanRankLevelUp,
        IsHeroCanSkillLevelUp, IsHeroCanSummon, HasTeamEditRedPoint, account, playerId, RoleInfo, Heros, Teams, Scrolls,
        Items, items, Consumes, statistics, rankPlayers, materialGoods, honourGoods, guildGoods, materialRefreshtimes,
        honourRefreshtimes, guildRefreshtimes, systemItemMailCount, seasonItemMailCount, mails, equipments,
        IconUnlockInfo, BookUnlockInfo, LevelUnlockInfo, ActivityLevelUnLockInfo, UniqueGoodsUnlockInfo, AchiInfo,
        ActorInfo, ActivityInfo, DailyGoodsUnlockInfo, WeeklyGoodsUnlockInfo, FreeStaminaGetInfo, PvpDailyGetInfo,
        PvpWeeklyGetInfo, MatchMachineDailyInfo, TaskActiveAwardGetInfo, StaminaGetInfo, OnlineAwardGetInfo,
        RechargeInfo, VipGiftGetInfo, MonthCradAwardGetInfo, DevilCompleteInfo, AccumulativeRechargeInfo,
        AchieveGainInfo, TimeLimitGiftInfo, RebackLoginCompleteInfo, RebackQuestionnaireCompleteInfo,
        TutorialCompleteInfo, scrollset, dailyTaskInfos, leaderBoardRank, gardenInfo, equipItem, actInfo,
        friendMatchPassword, buyType, buyItemId, buyGoodsIndex, buyRechargeId, canSignToday, monthSignday, signedCount,
        maxStamina, eventQuestionIndex, canAnswerToday, isVistor, initOnlineTime, initServerTime, lobbyOpenPanelEnum,
        scrollNewIndexList, m_bNoRecharge, isFirstLogin, sundryInfo, IsAdvShow, IsShowActivityTip, activityBuyCount,
        nextActivityTime, curActivityCoin, curMultipleTeamStamina, challengeRankScore, localNewHeroList,
        InitIconUnlockInfo, InitBookUnlockInfo, InitLevelUnlockInfo, InitUniqueGoodsUnlockInfo, InitAchiInfo,
        InitActivityInfo, InitActivityLevelUnLockInfo)
