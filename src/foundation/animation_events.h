// Behaviours of animator states that send events to state machines, and set variables, at given points of the state.
#pragma once

#include "engine/animator.h"
#include "engine/state_machine.h"

enum class ePMEventType { Start, Percent, End };

// Written as a time and an event: "Start Opened", "75 Hit / Normal", "End Closed".
struct PMEvent {
  std::string Name;
  ePMEventType Type = ePMEventType::Percent;
  float Percent = 100;
  bool Actived = false;  // already sent in this pass of the clip
};
template <>
struct Convert<PMEvent> {
  static Value To(const PMEvent& event);
  static PMEvent From(const Value& value);
};

// Sends events to a machine on the animator's object or on a child of it.
class PMEventManager : public StateBehaviour {
 public:
  void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;
  void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;
  void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override;
  void AddPMEvent();
  void RemovePMEvent(int32_t index);

  std::string FsmName;
  bool FsmOnChild = false;
  std::string ChildName;
  int32_t LoopCount = 0;
  List<PMEvent> EventList;

 private:
  void Send(const Animator& animator, PMEvent& event) const;
};

// Sets one variable: at a part of the state, once in each loop, or as the state is left.
class AniSetPMVariable : public StateBehaviour {
 public:
  enum class VariableKind { Float, Int, Bool, String, Vector3 };
  void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;
  void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state) override;
  void OnStateExit(Animator& animator, const AnimatorStateInfo& state) override;

  std::string behaviourName;  // a note for editors of the state
  float fTimePercent = 0;
  std::string FsmName;
  bool bEndEvent = false;
  VariableKind varType = VariableKind::Float;
  bool bGlobal = false;  // the machine's own variable when set, one shared by all machines when not
  std::string intName, boolName, floatName, stringName, vector3Name;
  int32_t intVariable = 0;
  bool boolVariable = false;
  float floatVariable = 0;
  std::string stringVariable;
  Vector3 vector3Variable;
  bool bActived = false;
  int32_t iCurLoop = 0;

 private:
  void SetVariable(const Animator& animator);
};

// Sets a parameter of the animator to the seconds that lie between two percentages of the state.
class AniSetTime : public StateBehaviour {
 public:
  void OnStateEnter(Animator& animator, const AnimatorStateInfo& state) override;

  float minValue = 0, maxValue = 0;
  std::string fsmVariable;
};
