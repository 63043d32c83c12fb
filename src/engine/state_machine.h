// Machines that play the animations of cards, panels and screens: code sends named events and sets variables, the
// machine goes to a state, whose actions move things and call back. content/ANIMATION.md tells how to write one.
#pragma once

#include <variant>

#include "engine/component.h"
#include "engine/motion_source.h"

class StateMachine;

// An action of a state. The state moves on to its successor when all its actions have finished.
class StateAction : public Entity {
 public:
  virtual void OnEnter();   // by default, finishes at once
  virtual void OnUpdate();  // each frame until it has finished
  virtual void OnExit();    // when the state is left, finished or not
  void Finish();
  bool IsFinished() const { return m_finished; }
  StateMachine& machine() const { return *m_machine; }

 private:
  friend class StateMachine;
  Live<StateMachine> m_machine;
  bool m_entered = false, m_finished = false;
};

// Named variables; the type of each is fixed.
class MachineVariables {
 public:
  using Variable = std::variant<int, float, bool, std::string, Vector3, Live<Object>>;

  // Null when there is no variable of that name and type.
  template <class T>
  T* Find(std::string_view name) {
    Variable* variable = FindAny(name);
    return variable ? std::get_if<T>(variable) : nullptr;
  }
  // Returns false and changes nothing when there is no such variable.
  template <class T>
  bool Set(std::string_view name, T value) {
    T* variable = Find<T>(name);
    if (variable) *variable = std::move(value);
    return variable != nullptr;
  }
  Variable* FindAny(std::string_view name);
  void Declare(const std::string& name, Variable value);  // keeps what is there already

 private:
  std::vector<std::pair<std::string, Variable>> m_variables;
};

class StateMachineAsset : public Record {
 public:
  using MakeAction = std::function<std::unique_ptr<StateAction>(Object&)>;
  struct State {
    std::string name, next;  // next: after all actions have finished; empty: waits for an event
    std::vector<std::pair<std::string, std::string>> events;  // event to state
    std::vector<MakeAction> actions;
  };
  static Ref<StateMachineAsset> Load(std::string_view path);  // null when the file is missing
  static Ref<StateMachineAsset> Parse(std::string_view text, const std::string& path);
  const State* Find(std::string_view name) const;

  std::vector<State> states;                                // it starts in the first
  std::vector<std::pair<std::string, std::string>> events;  // from every state
  std::vector<std::pair<std::string, MachineVariables::Variable>> variables, globals;
};

class StateMachine : public Component {
 public:
  StateMachine();
  ~StateMachine() override;

  // The one of that name among several on an object.
  static StateMachine* On(const Object& object, std::string_view machine_name);
  static MachineVariables& Globals();

  MachineVariables& variables();  // its own
  template <class T>
  T* Find(std::string_view variable) {
    return variables().Find<T>(variable);
  }
  template <class T>
  bool Set(std::string_view variable, T value) {
    return variables().Set(variable, std::move(value));
  }

  // Changes state at once; an event without a transition from the current state is ignored.
  void SendEvent(std::string_view event);
  std::string_view StateName() const;

  void OnEnable() override;  // starts in the first state; variables keep their values
  void OnDisable() override;
  void Step();  // called each frame

  std::string m_machineName;
  Ref<StateMachineAsset> m_asset;

 private:
  struct Run;

  void Enter(const StateMachineAsset::State& state);
  void Leave();
  void GoOn();

  std::shared_ptr<Run> m_run;
  std::unique_ptr<MachineVariables> m_variables;
  int m_depth = 0;
};
