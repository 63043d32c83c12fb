/*
 * Shows the end of a battle: the end notice selects one page by match type, PvE type and level,
 * the page is filled from it, and a hero's drawing and voice go with it. The notice stays in mNtf,
 * which marking the level, leaving and fighting again all read, so BattleResultNtf or SweepLevel
 * has to come first. Classify folds the notice's two type fields into one index for the page
 * rules. Leaving goes on through WayBack, while a rematch restores the lobby's choices, sends the
 * join request and hands the notice to BattleResultMgr.
 */
#include "battle/results/canvas_battle_result.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/logic/battle_define.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/replay/battle_record_mgr.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/battle_result_mgr.h"
#include "battle/results/fought_level.h"
#include "battle/results/summoner_level_up.h"
#include "battle/results/way_back.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/preload/battle_preload_hero_big_img.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/match_requests.h"
#include "engine/preferences.h"
#include "engine/sprite.h"
#include "engine/text.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/friends/friend_data.h"
#include "foundation/debug_output.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/battle.h"
#include "net/protocol/deck.h"
#include "tables/daily_modes.h"
#include "tables/hero_drawings.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Match types 1 to 8 take the indexes 0 to 7, and PvE types follow from 8 on, so one number can
// stand for either.
constexpr int32_t kMatchTypes = 8;

constexpr int32_t IndexOf(Protocol::MatchType match) { return match - 1; }
constexpr int32_t IndexOf(Protocol::PveType type) { return kMatchTypes + type; }

// A rule with an empty `level` fits any level. Of the two rules for Normal_Pve the one for JiPan
// therefore has to stay in front, or it would never be reached.
struct PageRule {
  int32_t index;
  std::optional<BattleType> level;
  CanvasBattleResult::Page page;
};

// The first rule that fits is used; without one the common page shows.
const PageRule kPageRules[] = {
    {IndexOf(Protocol::Normal_Pve), BattleType::JiPan, CanvasBattleResult::kFetter},
    {IndexOf(Protocol::Normal_Pve), {}, CanvasBattleResult::kStory},
    {IndexOf(Protocol::BalanceMatch), {}, CanvasBattleResult::kChallenge},
    {IndexOf(Protocol::LadderMatch), {}, CanvasBattleResult::kRanked},
    {IndexOf(Protocol::TowerEvent), {}, CanvasBattleResult::kTower},
    {IndexOf(Protocol::GuildBatlle), {}, CanvasBattleResult::kGuildBoss},
    {IndexOf(Protocol::ChallengeMatch), {}, CanvasBattleResult::kChallenge},
    {IndexOf(Protocol::InifiniteEvent), BattleType::ShenYuan, CanvasBattleResult::kAbyss},
};

// An InifiniteEvent battle on a level other than ShenYuan, for example, fits no rule and gets the
// common page.
CanvasBattleResult::Page PageFor(int32_t index, const FoughtLevel& level) {
  for (const PageRule& rule : kPageRules)
    if (rule.index == index && (!rule.level || level.Is(*rule.level))) return rule.page;
  return CanvasBattleResult::kCommon;
}

// Prefers the hero that acted last and falls back to the first friendly one if that id finds
// nobody. The result is null when the battle logic is gone or neither lookup succeeds.
Ref<Hero> FeaturedHero() {
  auto logic = BattleLogicStatic::Instance();
  if (!logic) return nullptr;
  Ref<Hero> last = logic->GetHeroByIndex(logic->m_uiLastActionHeroId);
  return last ? last : logic->GetFirstFriendHero();
}

// The screen for adding friends offers to search for this name.
void RememberOpponent() {
  // Without the battle logic or its opening info, the name remembered before is kept.
  auto logic = BattleLogicStatic::Instance();
  if (!logic || !logic->m_BattleInfoNtf) return;
  Friends().preChallengeName = logic->m_BattleInfoNtf->enemyTeam->playerInfo->name;
}

// Of a battle that was rejoined after a restart the lobby knows only the level, which leaves the rest as for the story.
void RecallFight(const FoughtLevel& fought) {
  // These modes are joined with the same request as levels of the story.
  if (fought.type == Protocol::College) return;
  // Returning here leaves PVEType at Normal_Pve, the only value with which OnReplayClick calls
  // this function.
  if (fought.type == Protocol::InifiniteEvent && !fought.Is(BattleType::Demon)) return;
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.PVEType = fought.type;
  if (fought.type != Protocol::TowerEvent) return;
  // The floor is found through its level. If no floor has that level, CurTowerId keeps its value.
  for (const TowerInfoStateData& floor : TowerInfoDataSingleton::Instance()->m_mapStaticData)
    if (floor.m_uiLevelID == lobby.CurLevelID) lobby.CurTowerId = floor.m_uiID;
}

// Reads the lobby's PVEType and CurTowerId, so RecallFight has to run before it.
void SendJoinAgain() {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // An index of 0 counts as no choice yet. The stored index is used then, or 0 again if the stored
  // text isn't a number.
  if (lobby.CurTeamIndex == 0)
    lobby.CurTeamIndex = ReadNumber<uint32_t>(Preferences().GetText("CurTeamIndex", "0")).value_or(0);
  const auto team = Player().GetTeamInfo(int32_t(lobby.CurTeamIndex));
  const auto& pets = Player().RoleInfo->fairyInfo;
  // Tower floor and guild boss are sent as 0 for other kinds of battle, so an id left in the lobby
  // by an earlier one doesn't get into the request.
  MatchRequests::SendPVEJoinMatchReq(lobby.CurTeamIndex, team ? team->scrollSetIndex : 0,
                                     pets ? pets->defaultFairyId : 0, lobby.CurLevelID, lobby.PVEType,
                                     lobby.PVEType == Protocol::TowerEvent ? lobby.CurTowerId : 0,
                                     lobby.PVEType == Protocol::GuildBatlle ? lobby.CurGuildBossId : 0);
}

}  // namespace

// The object stays inactive until BattleResultNtf has filled a page, so a screen without content
// never shows.
void CanvasBattleResult::Awake() {
  SetInstance(this, false);
  object()->SetActive(false);
}

BattleResultItem* CanvasBattleResult::ShownPage() { return IsNull() ? nullptr : Instance()->curItem.get(); }

void CanvasBattleResult::BattleResultNtf(Ref<Protocol::BattleEndNotify> ntf) {
  mNtf = std::move(ntf);
  BattleResult();
  object()->SetActive(true);
  BattleRecordMgr::Instance()->SaveMsg();
}

// A PvE award decides alone: the index is then 8 plus its type, whatever the match type says.
// Without one, match type 3 gives index 2, while 0 and everything above 8 give -1. mPveMatchType
// falls back to Normal_Pve in that case, which is what InitPve will look up.
void CanvasBattleResult::Classify() {
  mPveMatchType = mNtf->pveAward ? mNtf->pveAward->type : Protocol::Normal_Pve;
  // An unknown match type must not pass for a PvE type.
  const int32_t match = mNtf->matchType <= uint32_t(kMatchTypes) ? int32_t(mNtf->matchType) - 1 : -1;
  index = mNtf->pveAward ? IndexOf(mPveMatchType) : match;
}

// Classify goes first because the page rules and InitPve use what it sets. InitIcon1 goes before
// the page because it stops all sounds and would cut off any that the page had started.
void CanvasBattleResult::BattleResult() {
  Classify();
  InitIcon1();
  BattleResultItem& page = *battleResulType[PageFor(index, FoughtLevel(*mNtf))];
  page.object()->SetActive(true);
  page.Init(mNtf);
  if (mNtf->matchType != Protocol::PveMatch) RememberOpponent();
}

// Without a hero the battle's sounds play on and the picture stays as it is. A draw stops the
// sounds but plays no voice.
void CanvasBattleResult::InitIcon1() {
  const Ref<Hero> hero = FeaturedHero();
  if (!hero) return;
  AudioManager::Instance()->StopAll();
  AudioManager::Instance()->StopBackAudio();
  // Voices go by the piece id, while the drawing below goes by the hero id.
  const uint32_t voice = BattleLogicSingleton::GetPieceId(*hero->m_HeroAttr);
  if (mNtf->result == Protocol::Match_Win)
    AudioHelper::Instance()->PlayBattleHeroWin(voice, BattleDefine::iMaxWinVoiceCount);
  if (mNtf->result == Protocol::Match_Lose)
    AudioHelper::Instance()->PlayBattleHeroLose(voice, BattleDefine::iMaxLoseVoiceCount);
  ShowDrawing(hero->m_HeroAttr->heroId);
}

// A hero whom the player doesn't own is drawn with skin 0.
void CanvasBattleResult::ShowDrawing(uint32_t heroId) {
  const auto own = Player().GetHeroInfoByUID(heroId);
  const auto drawing = HeroDrawingStaticDataSingleton::Instance()->GetDrawingSingleDataByHeroInfo(
      heroId, own ? own->currentSkin : 0, 0, DrawingType::Result);
  const std::string path = GetImgAddress(heroId);
  if (drawing) {
    // The pool is asked first, so the sprite is loaded here only if it wasn't preloaded.
    Ref<Sprite> sprite = BattlePreloadHeroBigImg::Instance()->GetPoolSprite(path);
    if (!sprite) sprite = SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path);
    SetPicture(mIcon, sprite);
    SpriteMgr::UpdateDrawingTransformBySprite(mIcon, sprite, *drawing);
  } else {
    // Size and place are reset too, or the picture would keep the transform of the hero shown
    // before.
    SetPicture(mIcon, nullptr);
    mIcon->object()->SetSize({1024, 1024});
    mIcon->object()->SetLocalPosition({});
  }
  SetShown(mIcon, true);
}

std::string CanvasBattleResult::GetImgAddress(uint32_t heroId) const {
  std::string path = BattlePreloadHeroBigImg::Instance()->GetImgAddress(heroId);
  if (path.empty()) DebugOutput::LogError("CanvasBattleResult GetImgAddress null == dsd");
  return path;
}

// Can run three times for one battle: from InitNormalPve, at the end of InitPve and from
// LeaveBattle. A loss, or a win without a PvE award, marks nothing.
void CanvasBattleResult::HandleLevelUnlockInfo() {
  if (!mNtf || mNtf->result != Protocol::Match_Win || !mNtf->pveAward) return;
  const Protocol::PveAward& award = *mNtf->pveAward;
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // Activity levels are recorded by MidAutumnMgr and don't enter the player's LevelUnlockInfo.
  if (lobby.IsActivityLevel())
    MidAutumnMgr::CompleteStage(award.levelId);
  else if (!HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, award.levelId))
    HeroUnlockHelper::CompleteLevel(Player().LevelUnlockInfo, int32_t(award.levelId));
  // The presence of a challenge's award is the sign that the challenge was met.
  if (award.challenge1Award) HeroUnlockHelper::CompleteLevelChallenge1(int32_t(lobby.CurLevelID));
  if (award.challenge2Award) HeroUnlockHelper::CompleteLevelChallenge2(int32_t(lobby.CurLevelID));
  if (award.challenge3Award) HeroUnlockHelper::CompleteLevelChallenge3(int32_t(lobby.CurLevelID));
}

void CanvasBattleResult::HideContent() {
  SetShown(mRoot, false);
  SetShown(mScreenClick, false);
}

// The level is marked before WayBack takes over, so whatever that opens already finds it complete.
void CanvasBattleResult::LeaveBattle() {
  if (!mNtf) return;  // the battle still runs
  HandleLevelUnlockInfo();
  HideContent();
  WayBack::AfterBattle(*mNtf);
}

void CanvasBattleResult::OnReplayClick() {
  const auto level = FoughtLevel(*mNtf).current;
  if (!level) return;
  const EntryCurrency currency = EntryCurrency::Of(*level);
  // With a price of 6 and 5 held, the purchase panel opens and the result stays on screen. The
  // pointer can be called unchecked because EntryCurrency::Of names a panel in each of its cases.
  if (currency.held() < level->m_uiStamina) return (*PowerPanel::Instance().*currency.showPurchase)();
  HideContent();
  MessageHandler::Instance()->SetState(MessageHandler::eState::Lobby);
  // Normal_Pve may also mean that the lobby doesn't know the kind of battle, so the notice is
  // consulted before the request is built.
  if (UILobbySingleton::Instance()->PVEType == Protocol::Normal_Pve) RecallFight(FoughtLevel(*mNtf));
  SendJoinAgain();
  // The manager has to get the notice before the screen that holds it is closed.
  BattleResultMgr::Instance()->AwaitJoin(mNtf);
  BattleResultMgr::Instance()->DestroyCanvas();
}

// Called by the experience animation when the bar reaches its end. Once the experience has been
// applied, the display no longer opens.
void CanvasBattleResult::ShowLevelUp() {
  const BattleResultMgr& results = *BattleResultMgr::Instance();
  if (results.isLevelUp && results.HasUnappliedExp()) SummonerLevelUp::Instance()->Init();
}

void CanvasBattleResult::CloseLevelUp() { SetShown(mLevelUpPanel, false); }
void CanvasBattleResult::PlayerExp() { BattleResultMgr::Instance()->ApplyExp(); }

// Changes all descendants of `trans` but leaves the layer of `trans` itself alone.
void CanvasBattleResult::ChangeLayer(Object* trans, int layer) {
  for (Object* child : trans->children()) {
    child->SetLayer(layer);
    ChangeLayer(child, layer);
  }
}

// A sweep has no battle and so no notice. A won PvE notice is built around its award, which lets
// Classify set the type and index as usual. No page is filled and nothing is credited here.
void CanvasBattleResult::SweepLevel(Ref<Protocol::BattleAward> ba, Protocol::PveType pt) {
  mNtf = New<Protocol::BattleEndNotify>();
  mNtf->matchType = Protocol::PveMatch;
  mNtf->result = Protocol::Match_Win;
  mNtf->pveAward = New<Protocol::PveAward>();
  mNtf->pveAward->firstAward = std::move(ba);
  mNtf->pveAward->type = pt;
  Classify();
  SetShown(mRoot, true);
}

void CanvasBattleResult::CloseSweep() { SetShown(mRoot, false); }

MEMBERS(CanvasBattleResult, Component, battleResulType, curItem, mLevelUpPanel, mRankPanel, mResultImageList, mRoot,
        mIcon, objHeroBg, mScreenClick, mPveMatchType, mNtf, index, BattleResultNtf, BattleResult, InitIcon1,
        GetImgAddress, HandleLevelUnlockInfo, LeaveBattle, OnReplayClick, ShowLevelUp, CloseLevelUp, PlayerExp,
        ChangeLayer, SweepLevel, CloseSweep)
