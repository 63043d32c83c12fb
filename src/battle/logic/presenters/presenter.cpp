/*
 * Keeps the bookkeeping that battle shows share: which message state is open and which single step
 * the show is waiting for. BeginShow opens the show in the battle logic, Await notes a step,
 * Arrived accepts its report, and Finish closes the show. Whether a report counts depends on
 * m_awaited and the state held by the battle logic, so a report that comes late or twice falls
 * through. ForceFinish takes the same way out, but lets Settle catch up first.
 */
#include "battle/logic/presenters/presenter.h"

#include "battle/logic/battle_logic_static.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "foundation/debug_output.h"
#include "net/protocol/packet.h"

namespace {

// Indexed by the value of Step, so the order must follow the enum: Step::Talk is 2 and gives
// "Talk".
constexpr std::string_view kStepNames[] = {"its end", "Dialog", "Talk",  "Show",   "ShowCard",   "UsedCard", "Drawing",
                                           "Action",  "Leave",  "Enter", "Danger", "WinRequest", "Defeat",   "Effect"};

}  // namespace

Presenter& Presenter::Running() {
  // Never freed. Nothing here makes it await a step, so its Arrived refuses the report of any
  // named step.
  static Presenter* const idle = new Presenter;
  if (BattleLogicStatic::IsNull() || Logic().IsShowEnd()) return *idle;
  Presenter* running = Logic().GetPresenter(Logic().m_eMsgProcessState);
  return running ? *running : *idle;
}

BattleLogicStatic& Presenter::Logic() { return *BattleLogicStatic::Instance(); }
Protocol::BattleMessage& Presenter::Message() { return *Logic().GetCurMsg(); }

void Presenter::RefreshHands() {
  SkillOperationStatic::Instance()->InitAll();
  ScrollOperationStatic::Instance()->InitAll();
}

eMsgProcessState Presenter::State() const { return m_state; }
bool Presenter::IsShowing() const { return Logic().m_eMsgProcessState == m_state && !Logic().IsShowEnd(); }

std::string Presenter::Progress() const {
  const std::string name = ClassOf(*this)->name();
  return IsShowing() ? Format("{0} waits for {1}", name, kStepNames[size_t(m_awaited)]) : name + " has ended";
}

void Presenter::Log(std::string_view step) const {
  if (DebugOutput::m_isShowLog) DebugOutput::Log(Format("{0} {1}", ClassOf(*this)->name(), step));
}

void Presenter::BeginShow() {
  Log("Process");
  CancelInvoke();  // a timed step may be left over from the previous show
  m_awaited = Step::None;
  Logic().m_eMsgProcessState = m_state;
  Logic().MsgShowStart();
}

void Presenter::Process() {
  BeginShow();
  Finish();
}

void Presenter::Finish() {
  Log("Finish");
  m_awaited = Step::None;
  Logic().MsgShowEnd();
}

void Presenter::ForceFinish() {
  if (IsShowing()) {
    ++Logic().m_uiForcedShowCount;
    Log("ForceFinish");
    // Settle runs while m_awaited still names the interrupted step, because overrides read it to
    // learn what is left to do.
    RunGuarded("Settle", [this] { Settle(); });
    CancelInvoke();
    StopRoutines();
    BattleLogicVFX::Instance()->CancelReports();
  }
  RunGuarded("Finish", [this] { Finish(); });
  // Closes the show even if an override of Finish left it open.
  Logic().MsgShowEnd();
}

void Presenter::Settle() {}

void Presenter::Await(Step step) { m_awaited = step; }
bool Presenter::Awaits(Step step) const { return m_awaited == step && IsShowing(); }
bool Presenter::Arrived(Step step) {
  if (!Awaits(step)) return false;
  // Cleared before the caller goes on, so the caller's next Await isn't overwritten and a second
  // report is refused.
  m_awaited = Step::None;
  return true;
}

void Presenter::OnHeroPrepared(uint32_t) {}
void Presenter::CompleteLeave() {}
void Presenter::OnAddBuff(uint32_t) {}
void Presenter::OnRemoveBuff(uint32_t) {}
void Presenter::OnEffectHit(bool, int32_t, const std::string&) {}
void Presenter::OnEffectEnd() {}
List<Ref<Hero>> Presenter::GetEffectTargets() const { return {}; }
CachedChange* Presenter::GetCurAttrChange() { return nullptr; }

MEMBERS(Presenter, Component, Process, Finish, ForceFinish, IsShowing)
