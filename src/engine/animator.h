// Animations of an object and what stands below it: a controller has states, each with a clip; triggers and ended clips
// lead from one to the next. content/ANIMATION.md tells how to write one.
#pragma once

#include "engine/clip.h"
#include "engine/component.h"
#include "engine/motion_source.h"

class Animator;

// The state in which an animator is, as it tells those who ask.
struct AnimatorStateInfo {
  std::string_view name;
  float time = 0;    // parts of the clip that are done; goes on above 1 in a loop and where no other state follows
  float length = 0;  // of the clip, in seconds
  bool loop = false;
};

// Hangs on a state of a controller and is told of what happens there. Each animator makes its own when it gets the
// controller.
class StateBehaviour : public Entity {
 public:
  virtual void OnStateEnter(Animator& animator, const AnimatorStateInfo& state);
  virtual void OnStateUpdate(Animator& animator, const AnimatorStateInfo& state);
  virtual void OnStateExit(Animator& animator, const AnimatorStateInfo& state);
};

class AnimatorController : public Record {
 public:
  struct Step {  // to another state
    std::string to;
    std::string trigger;    // is used up by it; nothing: the condition alone decides
    std::string condition;  // a parameter that isn't 0, or with "!" before it one that is
  };
  struct State {
    std::string name;
    Ref<Clip> clip = New<Clip>();
    float speed = 1;
    std::string speed_parameter;  // multiplies it
    std::string next;             // when the clip has ended; nothing: it stays
    std::vector<Step> steps;
    std::vector<Recipe> behaviours;
  };

  static Ref<AnimatorController> Load(std::string_view path);  // nothing when there is none
  static Ref<AnimatorController> Parse(std::string_view text, const std::string& path);
  // What plays where an animation is missing, so that whoever waits for its events gets them: StandIns/<family>/<name>
  // for a path that ends in that name, perhaps with a number behind it ("Hit_02"). Nothing when that is missing too.
  static Ref<AnimatorController> StandIn(std::string_view family, std::string_view path);

  const State* Find(std::string_view name) const;
  const std::string& name() const { return m_name; }

  std::vector<State> states;  // it starts in the first
  std::vector<Step> steps;    // from every state, and at the start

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

  void SetTrigger(std::string_view name);  // waits until a step uses it; no name does nothing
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
  void Step();  // by the frame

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
