/*
 * Plays the opening of a battle as a chain of steps, in which a Start method begins a step and its
 * Complete method leads to the next. Process fills the interface, then follow the dialogue, the
 * heroes' entry, the danger, win request and defeat panels, and the start effect. Apart from the
 * entry, a step calls Await before it shows anything, and its Complete method goes on only if
 * Arrived accepts that step. A step with nothing to show completes itself at once. Finish can keep
 * the show open for the tutorial until noviceWait is cleared.
 */
#include "battle/logic/presenters/battle_start.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_level.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "boot/loading/loading_mgr.h"
#include "dispatch/requests/battle_requests.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "services/data_analysis_helper.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/ui_lobby_singleton.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kBeforeEntrySeconds = 0.5f, kAfterEntrySeconds = 0.25f;

// Types that aren't listed report nothing. The garden's training level is counted as training in
// addition to the usual reports of a Normal_Pve level.
void ReportLevelStart(Protocol::PveType type, uint32_t level) {
  switch (type) {
    case Protocol::Normal_Pve:
      if (level == BattleHooks::GardenTrainingLevel()) DataAnalysisHelper::Training_Total();
      DataAnalysisHelper::StartLevel(level);
      DataAnalysisHelper::StaminaUseEvent(level, false);
      return DataAnalysisHelper::ActStaminaUseEvent(level);
    case Protocol::GoldChallenge:
    case Protocol::College:
    case Protocol::TowerEvent:
      DataAnalysisHelper::StaminaUseEvent(level, false);
      return DataAnalysisHelper::StartLevel(level);
    case Protocol::FragmentChallenge:
      return DataAnalysisHelper::PieceEnter(std::to_string(level));
    default:
      return;
  }
}

}  // namespace

void MsgProcess_BattleInitNtf::Process() {
  WaitingResMgr::Instance()->Hide();
  BeginShow();
  // The battle logic holds this message, so it is read there and not through Message().
  m_Ntf = Logic().m_BattleInfoNtf;
  // May be null. The later steps check for it and skip what they would have shown.
  m_LevelData = CurrentLevel();
  ProfileStatic::Instance()->InitIcon();
  BattleContentStatic::Instance()->Init(m_Ntf->matchType);
  ReportStart();
  LoadingMgr::Instance()->Hide();
  WinRequestDefeatStatic::Instance()->Init(m_Ntf->levelId);
  LevelPlaysDialogs() ? StartBattleStartDialog() : StartHeroPrepares();
}

// The match type and level come from the message, but the kind of PvE from the lobby. The infinite
// mode is reported in addition to the match type, not instead of it.
void MsgProcess_BattleInitNtf::ReportStart() const {
  if (BattleHooks::IsReplay()) return;
  if (m_Ntf->matchType == Protocol::PveMatch) ReportLevelStart(UILobbySingleton::Instance()->PVEType, m_Ntf->levelId);
  if (m_Ntf->matchType == Protocol::BrawlMatch) DataAnalysisHelper::BrawlEnter();
  if (m_Ntf->matchType == Protocol::ArenaMatch) DataAnalysisHelper::ArenaEnter();
  if (BattleLogicSingleton::Instance()->m_bInfiniteMode) DataAnalysisHelper::InfiniteLevelStartEvent(m_Ntf->levelId);
}

void MsgProcess_BattleInitNtf::StartBattleStartDialog() {
  Log("StartBattleStartDialog");
  // Comes before the early return, because CompleteBattleStartDialog goes on only for an awaited
  // step. The same order holds in the steps below.
  Await(Step::Dialog);
  if (!m_LevelData || m_LevelData->m_uiStartDialogId == 0) return CompleteBattleStartDialog();
  // Looks the presenter up when the dialogue ends, since it may have been destroyed in the
  // meantime.
  auto go_on = [] {
    if (!IsNull()) Instance()->CompleteBattleStartDialog();
  };
  DialogMgr::Instance()->Show(m_LevelData->m_uiStartDialogId, go_on, false);
}

void MsgProcess_BattleInitNtf::CompleteBattleStartDialog() {
  if (Arrived(Step::Dialog)) StartHeroPrepares();
}

void MsgProcess_BattleInitNtf::StartHeroPrepares() {
  Log("StartHeroPrepares");
  BattleLogicStatic& logic = Logic();
  PlayBattleMusic();
  CameraInfoStatic::Instance()->ShowLevelDefault();
  logic.m_iPreparedCount = 0;
  logic.InitBattleUI();

  m_ListShowHero = logic.m_Friend.FrontHeros();
  // Only fills an index that is still invalid, so the first friendly hero who isn't an NPC is
  // taken. With an NPC of index 4 in front, followed by heroes 7 and 9, it becomes 7.
  for (const auto& hero : m_ListShowHero)
    if (logic.m_uiLastActionHeroId == BattleDefine::cInvalidIndex && !hero->IsNpc())
      logic.m_uiLastActionHeroId = hero->GetIndex();
  for (const auto& hero : logic.m_Enemy.FrontHeros()) m_ListShowHero.push_back(hero);
  // Against a boss the list keeps its order, with all friends entering before the enemies.
  if (!BattleLogicSingleton::Instance()->IsBoss()) SortShowHeroBySpeed();
  StartShowHero();
}

void MsgProcess_BattleInitNtf::SortShowHeroBySpeed() {
  const HeroActionOrderStatic& order = *HeroActionOrderStatic::Instance();
  // The stable sort keeps heroes in their earlier order, friends before enemies, when neither acts
  // before the other.
  std::ranges::stable_sort(m_ListShowHero, [&order](const auto& a, const auto& b) { return order.ActsBefore(*a, *b); });
}

void MsgProcess_BattleInitNtf::StartShowHero() { StartRoutine(ShowHero()); }

Routine MsgProcess_BattleInitNtf::ShowHero() {
  Log("ShowHero");
  // Has the same order as m_ListShowHero, so the position i passed to OnBattleStartEffect below
  // means the same hero in both.
  List<uint32_t> indices;
  for (const auto& hero : m_ListShowHero) indices.push_back(hero->GetIndex());
  HeroActionOrderStatic::Instance()->OnBattleStart(indices);
  co_await Seconds{kBeforeEntrySeconds};
  HeroActionOrderStatic::Instance()->Refresh();

  for (size_t i = 0; i < m_ListShowHero.size(); ++i) {
    // Guarded: an exception would end the routine, and the watchdog never ends this show.
    RunGuarded("ShowHero", [this, i] {
      Hero& hero = *m_ListShowHero[i];
      hero.Show(true);
      hero.OnBorn(hero.GetPosition(), true);
      HeroActionOrderStatic::Instance()->OnBattleStartEffect(int32_t(i));
    });
    // Stays outside the lambda, since a co_await in there would belong to the lambda and not to
    // this routine. The heroes enter one after another: after entries of 1.5 and 2 seconds, the
    // third begins 3.5 seconds after the first.
    co_await Seconds{m_ListShowHero[i]->GetEnterAnimTime()};
  }
  CameraInfoStatic::Instance()->ShowLevelDefault();
  co_await Seconds{kAfterEntrySeconds};
  Log("Before CompleteHeroPrepares");
  CompleteHeroPrepares();
}

// Runs when the last entry is over. The request goes out and the battle counts as started before
// the panels and the start effect are shown.
void MsgProcess_BattleInitNtf::CompleteHeroPrepares() {
  BattleRequests::SendBattlePreparedReq();
  HeroCommonInfoStatic::Instance()->InitAll();
  Logic().m_iPreparedCount = 0;
  Logic().m_bBattleStart = true;
  StartDangerPanel();
}

void MsgProcess_BattleInitNtf::StartDangerPanel() {
  Log("StartDangerPanel");
  Await(Step::Danger);
  // Id 0 stands for a level without a danger panel.
  if (!m_LevelData || m_LevelData->m_uiDangerID == 0) return CompleteDangerPanel();
  DangerCautionStatic::Instance()->Init(m_LevelData->m_uiDangerID);
  DangerCautionStatic::Instance()->Show();
}

void MsgProcess_BattleInitNtf::CompleteDangerPanel() {
  if (Arrived(Step::Danger)) StartWinRequestPanel();
}

void MsgProcess_BattleInitNtf::StartWinRequestPanel() {
  Log("StartWinRequestPanel");
  Await(Step::WinRequest);
  // The second win request is text, so the absence of one is the string "0" and not a number.
  if (!Logic().IsPvEMatch() || !m_LevelData || m_LevelData->m_strWinRequest2 == "0") return CompleteWinRequestPanel();
  WinRequestPanelStatic::Instance()->Init(m_LevelData->m_uiID);
}

void MsgProcess_BattleInitNtf::CompleteWinRequestPanel() {
  if (Arrived(Step::WinRequest)) StartDefeatPanel();
}

void MsgProcess_BattleInitNtf::StartDefeatPanel() {
  Log("StartDefeatPanel");
  Await(Step::Defeat);
  // Only a PvE level whose win request is of type Defeat has this panel; other battles go straight
  // to the start effect.
  if (!Logic().IsPvEMatch() || !m_LevelData || m_LevelData->m_eWinRequestType != eWinRequestType::Defeat)
    return CompleteDefeatPanel();
  WinRequestDefeatStatic::Instance()->Show();
}

void MsgProcess_BattleInitNtf::CompleteDefeatPanel() {
  if (Arrived(Step::Defeat)) StartBattleEffect();
}

void MsgProcess_BattleInitNtf::StartBattleEffect() {
  Log("StartBattleEffect");
  Await(Step::Effect);
  // Nothing in this method completes the step, so the show stays open until CompleteBattleEffect
  // is called.
  BattleEffectStatic::Instance()->BattleStart();
}

void MsgProcess_BattleInitNtf::CompleteBattleEffect() {
  if (!Arrived(Step::Effect)) return;
  if (Logic().IsPvEMatch()) WinRequestStatic::Instance()->Init(m_Ntf->levelId);
  Finish();
}

void MsgProcess_BattleInitNtf::Finish() {
  // If the tutorial takes over, the flag is raised and a routine watches it. While it is up, this
  // method returns through MsgShowStart and doesn't reach Presenter::Finish; NoviceWait makes the
  // matching MsgShowEnd call.
  if (BattleTutorialHooks::OnOpeningShown()) {
    noviceWait = true;
    StartRoutine(NoviceWait());
  }
  if (noviceWait) return Logic().MsgShowStart();
  Presenter::Finish();
  // Comes after the show has ended, and only when the tutorial doesn't hold it.
  for (const auto& hero : m_ListShowHero) BattleHooks::ShowTitleEffect(*hero);
}

// Deliberately empty, as dialogue and panels may take any time. In return, every step must get to
// its Complete method, or the opening stays on.
void MsgProcess_BattleInitNtf::ForceFinish() {}

Routine MsgProcess_BattleInitNtf::NoviceWait() {
  // Waits a frame before the first check, so MsgShowEnd comes after the MsgShowStart that Finish
  // calls in the frame in which it starts this routine.
  do co_await EndOfFrame();
  while (noviceWait);
  Logic().MsgShowEnd();
}

MEMBERS(MsgProcess_BattleInitNtf, Presenter, noviceWait, m_Ntf, StartBattleStartDialog, CompleteBattleStartDialog,
        StartHeroPrepares, SortShowHeroBySpeed, StartShowHero, CompleteHeroPrepares, StartDangerPanel,
        CompleteDangerPanel, StartWinRequestPanel, CompleteWinRequestPanel, StartDefeatPanel, CompleteDefeatPanel,
        StartBattleEffect, CompleteBattleEffect)
