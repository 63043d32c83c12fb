#include "foundation/animation_events.h"

#include "engine/format.h"
#include "engine/text.h"

Value Convert<PMEvent>::To(const PMEvent& event) {
  const char* when = event.Type == ePMEventType::Start ? "Start" : "End";
  return (event.Type == ePMEventType::Percent ? ToText(event.Percent) : when) + " " + event.Name;
}

PMEvent Convert<PMEvent>::From(const Value& value) {
  std::string text = Trim(value.ToText());
  size_t blank = std::min(text.find(' '), text.size());
  std::string when = text.substr(0, blank);
  PMEvent event{.Name = Trim(text.substr(blank))};
  if (when == "Start")
    event.Type = ePMEventType::Start;
  else if (when == "End")
    event.Type = ePMEventType::End;
  else if (auto percent = ReadNumber<float>(when))
    event.Percent = *percent;
  else
    throw CannotConvert(value, "an event");
  return event;
}

void PMEventManager::OnStateEnter(Animator& animator, const AnimatorStateInfo&) {
  LoopCount = 0;
  for (PMEvent& event : EventList) event.Actived = false;
  for (PMEvent& event : EventList)
    if (event.Type == ePMEventType::Start) Send(animator, event);
}

void PMEventManager::OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) {
  float percent = (state.time - (state.loop ? float(LoopCount) : 0)) * 100;
  for (PMEvent& event : EventList)
    if (event.Type == ePMEventType::Percent && !event.Actived && event.Percent < percent) Send(animator, event);
  if (!state.loop || int32_t(state.time) == LoopCount) return;
  LoopCount = int32_t(state.time);
  for (PMEvent& event : EventList) event.Actived = false;
}

void PMEventManager::OnStateExit(Animator& animator, const AnimatorStateInfo&) {
  for (PMEvent& event : EventList)
    if (event.Type == ePMEventType::End && !event.Actived) Send(animator, event);
}

void PMEventManager::Send(const Animator& animator, PMEvent& event) const {
  event.Actived = true;
  if (event.Name.empty() || !animator.object()) return;
  Object* child = FsmOnChild ? animator.object()->FindChild(ChildName) : nullptr;
  std::string name = event.Name;  // copied: the machine may destroy this behaviour
  if (StateMachine* machine = StateMachine::On(child ? *child : *animator.object(), FsmName)) machine->SendEvent(name);
}

void PMEventManager::AddPMEvent() { EventList.emplace_back(); }
void PMEventManager::RemovePMEvent(int32_t index) {
  if (index < 0 || size_t(index) >= EventList.size()) throw OutOfRange(size_t(index), EventList.size());
  EventList.erase(EventList.begin() + index);
}

void AniSetPMVariable::OnStateEnter(Animator& animator, const AnimatorStateInfo&) {
  bActived = false;
  iCurLoop = 0;
  if (fTimePercent == 0 && !bEndEvent) SetVariable(animator);
}

void AniSetPMVariable::OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) {
  if (bEndEvent) return;
  int32_t loop = int32_t(state.time);
  if (loop != iCurLoop) {
    if (!bActived) SetVariable(animator);  // a long frame skipped the point in the last pass
    iCurLoop = loop;
    bActived = false;
  }
  if (!bActived && fTimePercent <= (state.time - float(loop)) * 100) SetVariable(animator);
}

void AniSetPMVariable::OnStateExit(Animator& animator, const AnimatorStateInfo&) {
  if (bEndEvent) SetVariable(animator);
}

void AniSetPMVariable::SetVariable(const Animator& animator) {
  bActived = true;
  StateMachine* machine = animator.object() ? StateMachine::On(*animator.object(), FsmName) : nullptr;
  if (!machine) return;
  MachineVariables& variables = bGlobal ? machine->variables() : StateMachine::Globals();
  switch (varType) {
    case VariableKind::Float:
      variables.Set(floatName, floatVariable);
      break;
    case VariableKind::Int:
      variables.Set(intName, int(intVariable));
      break;
    case VariableKind::Bool:
      variables.Set(boolName, boolVariable);
      break;
    case VariableKind::String:
      variables.Set(stringName, stringVariable);
      break;
    case VariableKind::Vector3:
      variables.Set(vector3Name, vector3Variable);
      break;
  }
}

void AniSetTime::OnStateEnter(Animator& animator, const AnimatorStateInfo& state) {
  if (!fsmVariable.empty())
    animator.SetFloat(fsmVariable, (maxValue - minValue) * state.length / 100 / animator.m_speed);
}

MEMBERS(PMEventManager, StateBehaviour, FsmName, FsmOnChild, ChildName, LoopCount, EventList, AddPMEvent, RemovePMEvent)
MEMBERS(AniSetPMVariable, StateBehaviour, behaviourName, fTimePercent, FsmName, bEndEvent, varType, bGlobal, intName,
        boolName, floatName, stringName, vector3Name, intVariable, boolVariable, floatVariable, stringVariable,
        vector3Variable, bActived, iCurLoop)
MEMBERS(AniSetTime, StateBehaviour, minValue, maxValue, fsmVariable)
