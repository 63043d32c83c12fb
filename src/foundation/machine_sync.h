// Components that steer the state machines on their object.
#pragma once

#include "engine/state_machine.h"
#include "foundation/singleton_smart.h"

// Copies variables from machine to machine in each frame.
class FsmDataSync : public Component {
 public:
  // As text "BOOL,Card,isOpen,Panel,isShown": the kind, then machine and variable from which and to which.
  struct TVariable {
    enum class Type { INT, FLOAT, STRING, BOOL, GAMEOBJECT } type = Type::INT;
    std::string SourceName, SVariableName;
    std::string TargetName, TVariableName;
    Live<StateMachine> SourcrFsm, TargetFsm;
  };
  void Start() override;
  void Update() override;

  List<TVariable> variables;

 private:
  template <class T>
  bool CopyValue(const TVariable& variable);
};
template <>
struct Convert<FsmDataSync::TVariable> {
  static Value To(const FsmDataSync::TVariable& variable);
  static FsmDataSync::TVariable From(const Value& value);
};

// Tells the machine of a show how a hit went; signals of timelines and animations call it.
class TimelineMgr : public SingletonSmart<TimelineMgr> {
 public:
  void SendEvent_Critical();
  void SendEvent_Normal();
  void SendEvent_Dead();
  void Awake() override;
  void Start() override;

  Live<StateMachine> m_Fsm;
};
