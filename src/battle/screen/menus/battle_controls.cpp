/*
 * Runs the controls that belong to the battle as a whole: the auto battle switch, the game speed,
 * the menu with its surrender, and the widgets added to the screen's layers. The Awake of each
 * singleton here registers the instance, and a later Init decides by level, match type or replay
 * what is visible. The menu button leads through BattleContentStatic::Show to GotoState, which
 * acts on objOption, so an Init has to choose that object first. Auto battle moves nothing on the
 * screen itself: it sends requests, one when it is switched on and one for each replace demand.
 */
#include "battle/screen/menus/battle_controls.h"

#include "account/hero_unlock_helper.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/hand/replace_info_static.h"
#include "dispatch/requests/battle_requests.h"
#include "engine/template.h"
#include "features/settings/config_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_controller.h"
#include "foundation/time_mgr.h"
#include "tables/challenges.h"
#include "tables/game_config.h"
#include "tables/levels.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

constexpr int kSurrenderQuestion = 642;
constexpr uint64_t kLadderSurrenderDelay = 30;  // seconds

RowRef<LevelStaticData> PlayedLevel() { return LevelRow(UILobbySingleton::Instance()->CurLevelID); }

void SetGameSpeed(float multiple) {
  // Without a TimeController nothing happens, so OnDestroy can call this while the scene is being
  // taken down.
  if (auto& time = TimeController::Instance()) time->SetMultiple(multiple);
}

}  // namespace

void AutoBattleStatic::Awake() { SetInstance(this, false); }

void AutoBattleStatic::Start() { StopAutoBattle(); }

void AutoBattleStatic::Init() {
  auto level = PlayedLevel();
  // A battle whose level has no row still gets the button; only a row can forbid it. A replay
  // hides it in either case.
  Show(!BattleHooks::IsReplay() && (!level || level->m_bShowAutoBattle));
}

void AutoBattleStatic::Show(bool bShow) { SetShown(m_Content, bShow); }

bool AutoBattleStatic::IsAutoBattle() const { return m_bStart; }

void AutoBattleStatic::Switch(bool on) {
  m_bStart = on;
  SetShown(m_BtnStart, !on);
  SetShown(m_BtnStop, on);
  SetShown(m_Block, on);
  ShowHeroSkillStatic::Instance()->Hide();
}

void AutoBattleStatic::StartAutoBattle() {
  // The switch comes before the checks below, so auto battle is on even when no request can go out
  // now. An open replace popup is then left to Update.
  Switch(true);
  if (view::IsOver() || ReplaceInfoStatic::Instance()->GetState() == ShowState::Show) return;
  if (view::Logic().IsCurHeroControllable() && !view::Logic().m_bSelfPhaseEnd) BattleRequests::SendAutoBattleReq();
}

void AutoBattleStatic::StopAutoBattle() { Switch(false); }

void AutoBattleStatic::Announce(const std::string& name) const {
  if (m_bStart || BattleHooks::IsReplay()) BattleHintStatic::Instance()->Show(name);
}

void AutoBattleStatic::Update() {
  const ReplaceInfoStatic& popup = *ReplaceInfoStatic::Instance();
  // Runs every frame, so the demand counter keeps it to one answer for each popup: once demand 3
  // is answered, 3 == 3 returns here until the popup counts a fourth. The remembered number starts
  // at 0, so a count of 0 passes as answered.
  if (!m_bStart || popup.GetState() != ShowState::Show || popup.m_uiDemands == m_answeredDemand) return;
  if (view::IsOver()) return;
  BattleLogicStatic& logic = view::Logic();
  Ref<Hero> reserve = logic.GetHeroByPos(true, view::kFirstReserve);
  if (!reserve) reserve = logic.GetHeroByPos(true, view::kSecondReserve);
  // The demand is not yet marked as answered here, so the next frame looks for a reserve again.
  if (!reserve) return;
  m_answeredDemand = popup.m_uiDemands;
  BattleRequests::SendBattleReplaceReq(logic.m_uiReplaceHeroIndex, reserve->GetIndex());
}

MEMBERS(AutoBattleStatic, Component, m_bStart, m_Content, m_BtnStart, m_BtnStop, m_Block, Init, Show, IsAutoBattle,
        StartAutoBattle, StopAutoBattle)

void BattleSpeedStatic::Awake() {
  SetInstance(this, false);
  m_fBattleSpeed = ConfigValue("BattleSpeed");
  SpeedRecover();
}

// The speed belongs to the shared TimeController and outlives this button, so it has to go back to
// 1 with the battle.
void BattleSpeedStatic::OnDestroy() { SetGameSpeed(1); }

void BattleSpeedStatic::Init() {
  auto level = PlayedLevel();
  // Without a level row, only a challenge battle offers the speed button.
  Show(level ? level->m_bShowSpeedUp : BattleLogicSingleton::Instance()->IsChallenge());
}

void BattleSpeedStatic::Show(bool bShow) { SetShown(m_Content, bShow); }

void BattleSpeedStatic::SpeedUp() {
  SetGameSpeed(m_fBattleSpeed);
  SetShown(m_Btn1, false);
  SetShown(m_BtnSpeed, true);
  SetText(m_TextSpeed, Format("x{0}", m_fBattleSpeed));
}

void BattleSpeedStatic::SpeedRecover() {
  SetGameSpeed(1);
  SetShown(m_Btn1, true);
  SetShown(m_BtnSpeed, false);
}

MEMBERS(BattleSpeedStatic, Component, m_Content, m_Btn1, m_BtnSpeed, m_TextSpeed, m_fBattleSpeed, Init, Show, SpeedUp,
        SpeedRecover)

void BattleContentStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_Content, false);
  SetShown(m_OptionWithOutCon, false);
}

void BattleContentStatic::Init(Protocol::MatchType matchType) {
  // Closes the object chosen for an earlier battle before objOption changes. On the first call
  // objOption is empty and GotoState returns at once.
  Hide();
  // The range test relies on the numeric order of MatchType. A type outside it leaves objOption
  // and the ladder fields as they were.
  if (matchType < Protocol::NormalMatch || matchType > Protocol::BalanceMatch) return;
  InitPvP();
  // InitPvP has just chosen the menu without challenges; only a PvE level that names a challenge
  // replaces that choice.
  if (matchType == Protocol::PveMatch && InitChallengeInfo(UILobbySingleton::Instance()->CurLevelID))
    objOption = m_Content;
  m_LadderMatch = matchType == Protocol::LadderMatch;
  if (m_LadderMatch) m_StartTime = TimeMgr::Instance()->GetCurrentServerTime();
}

bool BattleContentStatic::InitChallengeInfo(uint32_t m_CurLevelId) {
  auto level = LevelRow(m_CurLevelId);
  if (!level) return false;
  const uint32_t ids[] = {level->m_uiChallenge1, level->m_uiChallenge2, level->m_uiChallenge3};
  for (size_t i = 0; i < std::size(ids); ++i) {
    auto challenge = ChallengeStaticDataSingleton::Instance()->GetStaticData(ids[i]);
    // The slot number links the three ids to the text and cap lists, so a skipped id leaves its
    // own slot untouched and does not shift the later ones.
    if (!challenge) continue;
    bool completed = HeroUnlockHelper::IsLevelCompleteChallenge(int32_t(m_CurLevelId), int32_t(i));
    SetText(m_ListTextChaDesc[i], challenge->m_strName);
    SetText(m_ListTextChaDescFin[i], challenge->m_strName);
    SetShown(m_ListTextChaDesc[i], !completed);
    SetShown(m_ListTextChaDescFin[i], completed);
    SetShown(mCapList[i], completed);
  }
  // Tests the ids and not the rows found: {0, 12, 0} gives true, {0, 0, 0} gives false.
  return std::ranges::any_of(ids, std::identity());
}

void BattleContentStatic::InitPvP() { objOption = m_OptionWithOutCon; }

void BattleContentStatic::InitPvE() {
  objOption = UILobbySingleton::Instance()->PVEType == Protocol::Normal_Pve ? m_Content : m_OptionWithOutCon;
}

void BattleContentStatic::InitWatch() { SetShown(m_OptionWithOutCon, true); }

void BattleContentStatic::SetState(State state) { m_CurState = state; }

BattleContentStatic::State BattleContentStatic::GetState() const { return m_CurState; }

void BattleContentStatic::GotoState(State state) {
  // With no menu chosen the state stays unchanged too, so m_CurState does not claim a menu that is
  // not there.
  if (!objOption) return;
  objOption->SetActive(state == State::Show);
  SetState(state);
}

void BattleContentStatic::Show() { GotoState(State::Show); }

void BattleContentStatic::Hide() { GotoState(State::Hide); }

void BattleContentStatic::Resume() { Hide(); }

void BattleContentStatic::Option() { ConfigMgr::Instance()->ShowPanel(); }

void BattleContentStatic::SurrenderConfirm() {
  // The question can outlast the menu. The Live handle lets the callback notice that instead of
  // using a dead pointer.
  MessageBoxMgr::Instance()->Show(kSurrenderQuestion, [menu = Live<BattleContentStatic>(this)] {
    if (menu) menu->Surrender();
  });
}

void BattleContentStatic::Surrender() {
  // In a ladder match 12 seconds after Init the player gets a hint with 30 - 12 = 18 and the
  // battle goes on; from 30 seconds the surrender passes. The menu closes in both cases.
  uint64_t elapsed = TimeMgr::Instance()->GetCurrentServerTime() - m_StartTime;
  if (m_LadderMatch && elapsed < kLadderSurrenderDelay)
    ShowHint("ClientLang_63", kLadderSurrenderDelay - elapsed);
  else if (!view::IsOver())
    view::Logic().Surrender(false);
  Hide();
}

MEMBERS(BattleContentStatic, Component, m_Content, m_OptionWithOutCon, m_CurState, m_ListTextChaDesc,
        m_ListTextChaDescFin, mCapList, m_LadderMatch, m_StartTime, Init, InitChallengeInfo, InitPvP, InitPvE,
        InitWatch, GotoState, Show, Hide, SetState, GetState, Resume, Option, SurrenderConfirm, Surrender)

void SystemInfoStatic::Awake() {
  SetInstance(this, false);
  Show();
}

void SystemInfoStatic::Show() { object()->SetActive(!BattleHooks::IsReplay()); }

void SystemInfoStatic::ShowContent() { BattleContentStatic::Instance()->Show(); }

MEMBERS(SystemInfoStatic, Component, Show, ShowContent)

void UIInit_Battle::Start() {
  auto add = [](const List<Ref<Template>>& widgets, Object* layer) {
    for (const Ref<Template>& widget : widgets)
      if (widget && layer) widget->Make(layer);
  };
  add(m_ListBottomPrefabInit, m_Bottom);
  add(m_ListMiddlePrefabInit, m_Middle);
  add(m_ListTopPrefabInit, m_Top);
}

MEMBERS(UIInit_Battle, Component, m_Bottom, m_Middle, m_Top, m_ListBottomPrefabInit, m_ListMiddlePrefabInit,
        m_ListTopPrefabInit)
