// Animates an object and its descendants. A controller has states, each with a clip; triggers and finished clips cause
// the transitions. content/ANIMATION.md describes the file.
#pragma once

#include "engine/clip.h"
#include "engine/component.h"
#include "engine/motion_source.h"

class Animator;

// An animator's current state.
struct AnimatorStateInfo {
  std::string_view name;
  float time = 0;    // normalized: 1 at the clip's end; keeps growing in a loop or in a final state
  float length = 0;  // of the clip, in seconds
  bool loop = false;
};

// Callbacks attached to a state of a controller. Each animator creates its own instances when it gets the controller.
class StateBehaviour : public Entity {
 public:
  virtual void OnStateEnter(Animator& animator, const AnimatorStateInfo& state);
  virtual void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state);
  virtual void OnStateExit(Animator& animator, const AnimatorStateInfo& state);
};

class AnimatorController : public Record {
 public:
  struct Step {  // a transition to another state
    std::string to;
    std::string trigger;    // consumed by the transition; empty: the condition alone decides
    std::string condition;  // a parameter that must not be 0; with "!" before it, one that must be 0
  };
  struct State {
    std::string name;
    Ref<Clip> clip = New<Clip>();
    float speed = 1;
    std::string speed_parameter;  // names a parameter that multiplies the speed
    std::string next;             // the state after the clip has ended; empty: it stays
    std::vector<Step> steps;
    std::vector<Recipe> behaviours;
  };

  static Ref<AnimatorController> Load(std::string_view path);  // null when the file is missing
  static Ref<AnimatorController> Parse(std::string_view text, const std::string& path);
  // The fallback for a missing animation, so that code waiting for its events still gets them: StandIns/<family>/<name>
  // for a path that ends in that name, with or without a number ("Hit_02"). Null when that is missing too.
  static Ref<AnimatorController> StandIn(std::string_view family, std::string_view path);

  const State* Find(std::string_view name) const;
  const std::string& name() const { return m_name; }

  std::vector<State> states;  // the first one is the initial state
  std::vector<Step> steps;    // checked in every state, and at the start

 private:
  std::string m_name;
};

class Animator : public Component {
 public:
  Animator();
  ~Animator() override;

  // Starts anew, with all parameters at 0. The state that this interrupts reports no exit.
  void SetController(Ref<AnimatorController> controller);
  const Ref<AnimatorController>& controller() const { return m_controller; }
  bool IsInitialized() const;  // whether it has entered a state

  void SetTrigger(std::string_view name);  // stays set until a transition consumes it; "" is ignored
  void ResetTrigger(std::string_view name);
  void SetBool(std::string_view name, bool value) { SetFloat(name, value); }
  void SetInteger(std::string_view name, int value) { SetFloat(name, float(value)); }
  void SetFloat(std::string_view name, float value);
  bool GetBool(std::string_view name) const { return GetFloat(name) != 0; }
  int GetInteger(std::string_view name) const { return int(GetFloat(name)); }
  float GetFloat(std::string_view name) const;

  void Play(std::string_view state);  // at once, from its start; an unknown state is logged
  AnimatorStateInfo State() const;

  void OnEnable() override;
  void OnDisable() override;
  void Step();  // called each frame

  Ref<AnimatorController> m_controller;
  float m_speed = 1;

 private:
  struct Run;

  void Restart();
  void Enter(const AnimatorController::State& state);
  void Leave();
  double Advance(double seconds);
  const AnimatorController::State* Next(bool ended);
  template <class Action>
  void Tell(const char* what, Action&& action);

  std::shared_ptr<Run> m_run;
  std::vector<std::pair<std::string, float>> m_parameters;
  std::vector<std::string> m_triggers;
};
