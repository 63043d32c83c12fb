/*
 * Links state machines by name and passes values and events to them. Start looks up the machines
 * that each variable names among the object's components, and Update then copies the values across
 * by kind. TimelineMgr turns plain method calls into events for the machine on its own object.
 */
#include "foundation/machine_sync.h"

#include "engine/text.h"
#include "foundation/debug_output.h"

using TVariable = FsmDataSync::TVariable;

Value Convert<TVariable>::To(const TVariable& variable) {
  // The order must match that of TVariable::Type, whose value is the index.
  static const char* const types[] = {"INT", "FLOAT", "STRING", "BOOL", "GAMEOBJECT"};
  return Format("{0},{1},{2},{3},{4}", types[int(variable.type)], variable.SourceName, variable.SVariableName,
                variable.TargetName, variable.TVariableName);
}

TVariable Convert<TVariable>::From(const Value& value) {
  List<std::string> parts = Split(value.ToText(), ",");
  // The comma separates the parts, so no name may contain one. The two machines stay empty until
  // Start finds them.
  if (parts.size() != 5) throw CannotConvert(value, "a pair of variables");
  return {Convert<TVariable::Type>::From(parts[0]), parts[1], parts[2], parts[3], parts[4], {}, {}};
}

void FsmDataSync::Start() {
  for (TVariable& variable : variables)
    for (Component* component : object()->components()) {
      auto* machine = dynamic_cast<StateMachine*>(component);
      if (!machine) continue;
      // If several machines share a name, the last one found is used.
      if (machine->m_machineName == variable.SourceName)
        variable.SourcrFsm = machine;
      else if (machine->m_machineName == variable.TargetName)
        variable.TargetFsm = machine;
    }
}

template <class T>
bool FsmDataSync::CopyValue(const TVariable& variable) {
  // Fails if the source has no such variable of type T or if the target doesn't take the value.
  const T* value = variable.SourcrFsm->Find<T>(variable.SVariableName);
  return value && variable.TargetFsm->Set(variable.TVariableName, *value);
}

void FsmDataSync::Update() {
  using Type = TVariable::Type;
  // Pairs are copied in list order, so a value can pass from A to B and on to C in one frame if
  // the pair for A and B comes first.
  for (const TVariable& variable : variables) {
    // A pair whose machines weren't both found is passed over without a warning.
    if (!variable.SourcrFsm || !variable.TargetFsm) continue;
    bool copied = false;
    std::string missing = name();
    switch (variable.type) {
      case Type::INT:
        copied = CopyValue<int>(variable);
        break;
      case Type::FLOAT:
        copied = CopyValue<float>(variable);
        break;
      case Type::STRING:
        copied = CopyValue<std::string>(variable);
        break;
      case Type::BOOL:
        copied = CopyValue<bool>(variable);
        missing = "BOOL";
        break;
      case Type::GAMEOBJECT:
        copied = CopyValue<Live<Object>>(variable);
        missing = "game obj";
        break;
    }
    // This repeats in each frame while the copy fails. For numbers and strings the text begins
    // with the component's name, for the other kinds with the kind.
    if (!copied) DebugOutput::LogWarning(missing + " value not exit!");
  }
}

void TimelineMgr::Awake() { SetInstance(this, false); }
// The events below go through this pointer, so they must not be sent before Start has run.
void TimelineMgr::Start() { m_Fsm = Get<StateMachine>(); }
void TimelineMgr::SendEvent_Critical() { m_Fsm->SendEvent("Hit / Critical"); }
void TimelineMgr::SendEvent_Normal() { m_Fsm->SendEvent("Hit / Normal"); }
void TimelineMgr::SendEvent_Dead() { m_Fsm->SendEvent("Hit / Dead"); }

MEMBERS(FsmDataSync, Component, variables)
MEMBERS(TimelineMgr, Component, m_Fsm, SendEvent_Critical, SendEvent_Normal, SendEvent_Dead)
