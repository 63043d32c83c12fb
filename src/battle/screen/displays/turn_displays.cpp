/*
 * Shows the turn's number, the line for the current phase and the countdown. TurnInfoStatic opens
 * its banner in Init and closes it by timer, and only then tells the turn start process that the
 * show is complete. PhaseLine isn't told of phases but watches the current fighter and rewrites
 * itself when that changes. CountDownInfoStatic takes a server end time once, counts down on the
 * local clock from there, and hides itself when nobody is awaited any more.
 */
#include "battle/screen/displays/turn_displays.h"

#include "battle/logic/battle_define.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/presenters/turn_presenters.h"
#include "battle/screen/battle_view.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "engine/canvas.h"
#include "engine/pointer.h"
#include "engine/world.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "ui/motion/sequences.h"

void TurnInfoStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_TopContainer, false);
  Show(false);
}

void TurnInfoStatic::Init(uint32_t uiTurn) {
  m_uiTurn = uiTurn;
  SetShown(m_TopContainer, true);
  SetText(m_TextTopTurn, LanguageText("ScriptText135") + std::to_string(uiTurn) + LanguageText("ScriptText136"));
  SetShown(m_MiddleContainer, true);
  SetText(m_TextMiddleTurn, std::to_string(uiTurn));
  Show(true);
  // Drops the closing still pending from an earlier Init, which would otherwise cut this banner
  // short and report completion too early.
  CancelInvoke(&TurnInfoStatic::Compelte);
  Invoke(&TurnInfoStatic::Compelte, BattleLogicSingleton::Instance()->m_fShowTurnDuration);
}

// Whoever presses while others act, or an attack is shown, is pointed to whose turn it is.
void TurnInfoStatic::Update() {
  if (!IsPressIdle() || m_uiTurn == 0 || BattleHooks::IsReplay() || view::IsOver()) return;
  if (!OperationStatic::MayAct()) PointOut();
}

void TurnInfoStatic::PointOut() { view::Restart(flash); }

void TurnInfoStatic::Show(bool bShow) {
  m_MiddleCG->m_alpha = bShow ? 1 : 0;
  // Switching off first makes each showing a change from off to on, even if the sequence was still
  // enabled from the last one.
  m_SS->SetEnabled(false);
  m_SS->SetEnabled(bShow);
}

void TurnInfoStatic::Compelte() {
  Show(false);
  MsgProcess_TurnStartNtf::Instance()->CompleteShow();
}

MEMBERS(TurnInfoStatic, Component, m_uiTurn, m_TopContainer, m_MiddleContainer, m_TextTopTurn, m_TextMiddleTurn,
        m_MiddleCG, m_SS, flash, Init, Show, Compelte)

void PhaseLine::Update() {
  Ref<Hero> hero = view::CurHero();
  // A dead fighter, or the end of the battle, counts as nobody's phase, so both sides' lines are
  // hidden.
  if (hero && (hero->IsDead() || view::IsOver())) hero = nullptr;
  if (hero == m_shown) return;
  m_shown = hero;
  SetShown(m_Friend, hero && hero->IsFriend());
  SetShown(m_Enemy, hero && hero->IsEnemy());
  if (!hero) return;
  // The order of the tests matters: in a replay even an enemy gets the ally line, because that
  // case is tested first. The own line is left for a friend who isn't an NPC, outside replays.
  const char* line = BattleHooks::IsReplay() || (hero->IsFriend() && hero->IsNpc()) ? "Battle_AllyPhase"
                     : hero->IsEnemy()                                              ? "Battle_EnemyPhase"
                                                                                    : "Battle_OwnPhase";
  SetText(hero->IsFriend() ? m_FriendText : m_EnemyText, LanguageText(line, hero->GetName()));
}

MEMBERS(PhaseLine, Component, m_Friend, m_Enemy, m_FriendText, m_EnemyText)

void CountDownInfoStatic::Awake() {
  SetInstance(this, false);
  Show(false);
}

void CountDownInfoStatic::Show(bool bShow) { SetShown(m_Content, bShow); }

void CountDownInfoStatic::ShowPhaseEnd(bool bFriend, uint64_t ulPhaseEndTime) {
  Begin(bFriend ? eState::FriendPhaseEnd : eState::EnemyPhaseEnd, BattleDefine::sPhaseDuration, ulPhaseEndTime);
}

void CountDownInfoStatic::ShowReplace(bool bFriend, uint64_t ulReplaceEndTime) {
  Begin(bFriend ? eState::FriendReplaceEnd : eState::EnemyReplaceEnd, BattleDefine::sReplaceDuration, ulReplaceEndTime);
}

void CountDownInfoStatic::Begin(eState state, float total, uint64_t end_time) {
  // The state and times below are set even when the countdown is hidden; Update then stops at the
  // inactive content.
  Show(!view::Logic().IsPvEMatch() && !BattleLogicSingleton::Instance()->IsChallenge());
  m_eState = state;
  if (m_Canvas) m_Canvas->m_overrideSorting = state == eState::FriendReplaceEnd;
  m_fTotalTime = total;
  // Both times are unsigned, so the min guards against wrapping: an end of 100 at time 88 leaves
  // 12, and at time 103 it leaves 0.
  m_fLeftTime = float(end_time - std::min(end_time, TimeMgr::Instance()->GetCurrentServerTime()));
  ShowTimeLeft();
}

void CountDownInfoStatic::Update() {
  if (!m_Content->IsActiveSelf() || m_fTotalTime <= 0) return;
  // Reaching zero doesn't hide the countdown. It stands at 0 until the choice or the phase is
  // over.
  if (!IsAwaited()) return Show(false);
  m_fLeftTime -= World::Current().clock.delta;
  ShowTimeLeft();
}

// Each kind of wait has its own sign: the state of the own replace popup, the enemy's replacing
// note, or, for a phase, that there is a current fighter.
bool CountDownInfoStatic::IsAwaited() const {
  if (view::IsOver()) return false;
  if (m_eState == eState::FriendReplaceEnd) return ReplaceInfoStatic::Instance()->GetState() == ShowState::Show;
  if (m_eState == eState::EnemyReplaceEnd) return ProfileStatic::Instance()->m_EnemyReplacing->IsActiveSelf();
  return bool(view::CurHero());
}

void CountDownInfoStatic::ShowTimeLeft() {
  float left = std::clamp(m_fLeftTime, 0.0f, m_fTotalTime);
  m_Common->SetFill(left / m_fTotalTime);
  // Rounded up, so 11.2 seconds read as 12 and 0 appears only when the time has run out.
  SetText(m_TextSeconds, std::to_string(int(std::ceil(left))));
}

MEMBERS(CountDownInfoStatic, Component, m_Content, m_Canvas, m_Common, m_TextSeconds, m_fLeftTime, m_fTotalTime,
        m_eState, Show, ShowPhaseEnd, ShowReplace)
