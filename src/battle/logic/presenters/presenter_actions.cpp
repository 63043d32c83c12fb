// The actions by which a state machine of the battle screen tells that its animation has ended.
#include "battle/logic/presenters/answer_presenters.h"
#include "battle/logic/presenters/passive_presenters.h"
#include "battle/logic/presenters/scroll_presenters.h"
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/logic/presenters/turn_presenters.h"
#include "battle/logic/presenters/update_presenters.h"
#include "engine/state_machine.h"

namespace {

// Calls one Complete method on the instance of its presenter. Without an instance nothing happens,
// so an animation may end when there is no presenter to tell.
template <class Shown>
void ReportStep(void (Shown::*step)()) {
  if (Shown* presenter = Shown::Instance()) (presenter->*step)();
}

// The steps are template arguments, so an action type is bound to its presenters at compile time.
// Several steps serve an animation that two presenters share: the one that isn't waiting for it
// ignores the report.
template <auto... kSteps>
class ReportingAction : public StateAction {
 public:
  void OnEnter() override {
    (ReportStep(kSteps), ...);
    // This is the action's own Finish, not that of a presenter.
    Finish();
  }
};

}  // namespace

// The steps are variadic so that an action can name more than one, as UseSkill_CompleteShowCard
// does.
#define REPORTING_ACTION(Name, ...)                    \
  class Name : public ReportingAction<__VA_ARGS__> {}; \
  MEMBERS(Name, StateAction)

REPORTING_ACTION(TurnStart_CompleteShow, &MsgProcess_TurnStartNtf::CompleteShow)
REPORTING_ACTION(ReplaceRes_CompleteShow, &MsgProcess_ReplaceRes::CompleteShow)
REPORTING_ACTION(UseSkill_CompleteShowCard, &MsgProcess_UseSkillNtf::CompleteShowCard,
                 &MsgProcess_PetSkillNtf::CompleteShowCard)
REPORTING_ACTION(UseSkill_CompleteUsedCard, &MsgProcess_UseSkillNtf::CompleteUsedCard)
REPORTING_ACTION(UseScroll_CompleteShowCard, &MsgProcess_UseScrollNtf::CompleteShowCard)
REPORTING_ACTION(UseScroll_CompleteUsedCard, &MsgProcess_UseScrollNtf::CompleteUsedCard)
REPORTING_ACTION(GetScroll_CompleteAcquire, &MsgProcess_GetScrollNtf::CompleteAcquire)
REPORTING_ACTION(DiscardScroll_CompleteShowCard, &MsgProcess_DiscardScrollNtf::CompleteShowCard)
REPORTING_ACTION(DiscardScroll_CompleteDiscard, &MsgProcess_DiscardScrollNtf::CompleteDiscard)
REPORTING_ACTION(TriggerTrap_CompleteShowCard, &MsgProcess_TriggerTrapNtf::CompleteShowCard)
