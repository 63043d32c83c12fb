/*
 * Reads animator controllers from text and runs them on objects. Parse builds the states, their
 * clips and the transitions, and checks that the targets exist. An enabled Animator with a
 * controller has a Run, made by Restart; Step advances the current state, which raises clip events
 * and tells the behaviours, and then follows what Next finds through Leave and Enter. Parameters
 * and triggers belong to the Animator, so they outlast a Restart by itself.
 */
#include "engine/animator.h"

#include "engine/assets.h"
#include "engine/log.h"
#include "engine/stepper.h"

using Controller = AnimatorController;

namespace {

const AssetKind animator_kind(typeid(Controller), {".controller"},
                              [](std::string text, const std::string& path) { return Controller::Parse(text, path); });

using Animators = Stepper<Animator, 0>;

// Cuts at the last slash and then at the first dot: "a/Hit_02.controller" gives "Hit_02". Without
// a slash, npos + 1 wraps to 0 and the whole path is kept.
std::string FileName(std::string_view path) {
  path = path.substr(path.find_last_of('/') + 1);
  return std::string(path.substr(0, path.find('.')));
}

Controller::Step ReadStep(const SourceElement& element) {
  Controller::Step step{element.Take("to").value_or(""), element.Take("on").value_or(""),
                        element.Take("if").value_or("")};
  if (step.to.empty()) element.Fail("go wants to know where to");
  if (step.trigger.empty() && step.condition.empty()) element.Fail("go wants to know on which trigger or if what");
  element.Finish();
  return step;
}

Controller::State ReadState(const SourceElement& element) {
  Controller::State state;
  state.name = element.Take("name").value_or("");
  state.speed = element.Take("speed", 1.0f);
  state.speed_parameter = element.Take("speedFrom").value_or("");
  state.next = element.Take("next").value_or("");
  Clip& clip = *state.clip;
  clip.name = state.name;
  clip.loop = element.Take("loop", false);
  std::optional<std::string> seconds = element.Take("seconds");
  // A child is tried as a transition, then as a part of the clip; what the clip doesn't take
  // becomes the recipe of a behaviour.
  for (const SourceElement& child : element.children())
    if (child.kind() == "go")
      state.steps.push_back(ReadStep(child));
    else if (!clip.Read(child))
      state.behaviours.emplace_back(child, typeid(StateBehaviour));
  // Comes after the children, as the default is the length with which they have left the clip.
  clip.length = element.Take("seconds", clip.length);
  element.Finish();
  return state;
}

}  // namespace

void StateBehaviour::OnStateEnter(Animator&, const AnimatorStateInfo&) {}
void StateBehaviour::OnStateUpdate(Animator&, const AnimatorStateInfo&) {}
void StateBehaviour::OnStateExit(Animator&, const AnimatorStateInfo&) {}

Ref<Controller> Controller::Load(std::string_view path) { return Content().Load<Controller>(path); }

// Tries the full name first, then the name without its trailing digits and underscores: for
// "Hit_02" the last other character is the "t" at 2, so the second try is "Hit".
Ref<Controller> Controller::StandIn(std::string_view family, std::string_view path) {
  std::string name = FileName(path), folder = "StandIns/" + std::string(family) + "/";
  if (Ref<Controller> same = Load(folder + name)) return same;
  return Load(folder + name.substr(0, name.find_last_not_of("0123456789_") + 1));
}

Ref<Controller> Controller::Parse(std::string_view text, const std::string& path) {
  auto controller = New<Controller>();
  controller->m_name = FileName(path);
  SourceElement root = SourceElement::Read(text, path);
  root.Finish();
  for (const SourceElement& element : root.children())
    if (element.kind() == "go")
      controller->steps.push_back(ReadStep(element));
    else if (element.kind() == "state")
      controller->states.push_back(ReadState(element));
    else
      element.Fail("an animator has states and ways to go, no " + element.kind());
  // Runs after the whole file is read, so a transition may name a state that stands further down.
  // An empty name passes, because a state needs no next one.
  auto check = [&](const std::string& name) {
    if (!name.empty() && !controller->Find(name)) root.Fail("there is no state " + name);
  };
  if (controller->states.empty()) root.Fail("an animator wants a state");
  for (const Step& step : controller->steps) check(step.to);
  for (const State& state : controller->states) {
    check(state.next);
    for (const Step& step : state.steps) check(step.to);
  }
  return controller;
}

// The first state of that name wins. The result points into `states`, so that vector must not
// change while a run uses it.
const Controller::State* Controller::Find(std::string_view name) const {
  auto place = std::ranges::find(states, name, &State::name);
  return place == states.end() ? nullptr : &*place;
}

// The state of one run. Callbacks may start another run, so code that calls them holds a reference and checks that this
// one is still the current one.
struct Animator::Run {
  Ref<Controller> controller;
  // Keyed by the address of the state; the reference to the controller above keeps those states
  // alive even when the animator gets another one.
  std::map<const Controller::State*, std::vector<std::unique_ptr<StateBehaviour>>> behaviours;
  const Controller::State* state = nullptr;
  double time = 0;   // in the state, in seconds of its clip
  int pass = 0;      // of a loop
  size_t event = 0;  // the next one of this pass
  uint64_t entered_in_frame = 0;
  ClipPlayer player;

  AnimatorStateInfo Info() const {
    if (!state) return {};
    const Clip& clip = *state->clip;
    // A clip of 2 seconds at time 3 reports 1.5. A clip without length counts as finished and
    // reports 1.
    return {state->name, clip.length > 0 ? float(time / clip.length) : 1, clip.length, clip.loop};
  }
};

Animator::Animator() = default;
Animator::~Animator() = default;

// Restart makes a run without a state; the next Step enters the first one unless Play comes
// earlier.
void Animator::OnEnable() {
  World::Current().Get<Animators>().Add(this);
  Restart();
}

void Animator::OnDisable() {
  World::Current().Get<Animators>().Remove(this);
  if (m_run) m_run->player.Reset();
  m_run = nullptr;
}

void Animator::SetController(Ref<Controller> controller) {
  m_controller = std::move(controller);
  m_parameters.clear();
  m_triggers.clear();
  Restart();
}

// Keeps the parameters and triggers; SetController clears them itself. While the animator is
// inactive no run is made, and OnEnable makes up for it.
void Animator::Restart() {
  if (m_run) m_run->player.Reset();
  m_run = nullptr;
  if (!m_controller || !IsActiveAndEnabled()) return;
  m_run = std::make_shared<Run>();
  m_run->controller = m_controller;
  for (const Controller::State& state : m_controller->states)
    for (const Recipe& recipe : state.behaviours)
      Guard(m_controller->name(), [&] { m_run->behaviours[&state].push_back(recipe.Make<StateBehaviour>(object())); });
}

bool Animator::IsInitialized() const { return m_run && m_run->state; }
AnimatorStateInfo Animator::State() const { return m_run ? m_run->Info() : AnimatorStateInfo(); }

// A trigger is set or not, it doesn't count: setting it twice allows one transition.
void Animator::SetTrigger(std::string_view name) {
  if (!name.empty() && std::ranges::find(m_triggers, name) == m_triggers.end()) m_triggers.emplace_back(name);
}
void Animator::ResetTrigger(std::string_view name) { std::erase(m_triggers, name); }

void Animator::SetFloat(std::string_view name, float value) {
  auto place = std::ranges::find(m_parameters, name, [](auto& entry) { return std::string_view(entry.first); });
  if (place == m_parameters.end())
    m_parameters.emplace_back(name, value);
  else
    place->second = value;
}

// An unknown parameter reads as 0, so a condition "x" fails and "!x" holds until x is set.
float Animator::GetFloat(std::string_view name) const {
  auto place = std::ranges::find(m_parameters, name, [](auto& entry) { return std::string_view(entry.first); });
  return place == m_parameters.end() ? 0 : place->second;
}

template <class Action>
void Animator::Tell(const char* what, Action&& action) {
  // This reference keeps the behaviours alive while they are called, even if one of them replaces
  // the run; the rest of the old run's behaviours are then left out. Needs a current run.
  std::shared_ptr<Run> run = m_run;
  auto behaviours = run->behaviours.find(run->state);
  if (behaviours == run->behaviours.end()) return;
  AnimatorStateInfo info = run->Info();
  for (auto& behaviour : behaviours->second) {
    if (run != m_run) return;
    Guard(what, [&] { action(*behaviour, info); });
  }
}

// The run is set up completely before the behaviours are told, so a callback that asks for State()
// sees the new state at time 0, with its first pose shown.
void Animator::Enter(const Controller::State& state) {
  m_run->state = &state;
  m_run->time = 0;
  m_run->pass = 0;
  m_run->event = 0;
  m_run->entered_in_frame = World::Current().clock.frame;
  m_run->player.Start(*object(), state.clip);
  m_run->player.Show(0);
  Tell("entering a state", [&](StateBehaviour& behaviour, auto& info) { behaviour.OnStateEnter(*this, info); });
}

void Animator::Leave() {
  Tell("leaving a state", [&](StateBehaviour& behaviour, auto& info) { behaviour.OnStateExit(*this, info); });
}

void Animator::Play(std::string_view name) {
  // An inactive animator gets no run here, so its call ends below without a warning.
  if (!m_run && m_controller) Restart();
  const Controller::State* state = m_run ? m_run->controller->Find(name) : nullptr;
  if (!state) {
    if (IsActiveAndEnabled())
      WriteLog(LogLevel::Warning, "the animator of " + this->name() + " has no state " + std::string(name), object());
    return;
  }
  // An exit callback may replace the run. Then this call gives up, since `state` belongs to the
  // old run's controller.
  std::shared_ptr<Run> run = m_run;
  if (run->state) Leave();
  if (run == m_run) Enter(*state);
}

// Returns the time that is left over when the clip ends and another state follows.
double Animator::Advance(double seconds) {
  std::shared_ptr<Run> run = m_run;
  const Controller::State& state = *run->state;
  const Clip& clip = *state.clip;
  // A speed of 2 and a parameter of 0.5 give 1. A named parameter that was never set is 0 and
  // holds the state still.
  double speed = state.speed * (state.speed_parameter.empty() ? 1 : GetFloat(state.speed_parameter));
  double time = run->time + seconds * speed, left = 0;
  if (!state.next.empty() && !clip.loop && time > clip.length) {
    // Divides by the speed to get back to real time: at 0.9 in a clip of 1 second, 0.3 seconds at
    // speed 2 lead to 1.5, so 0.5 / 2 = 0.25 seconds are left. A speed of 0 or below leaves none.
    left = speed > 0 ? (time - clip.length) / speed : 0;
    time = clip.length;
  }
  run->time = time;
  run->player.Show(float(clip.loop && clip.length > 0 ? std::fmod(time, clip.length) : time));
  // Raises the events that were passed, across several rounds if need be. With a loop of 1 second
  // and an event at 0.25, going from 0.9 to 2.3 raises it at 1.25 in pass 1 and at 2.25 in pass 2.
  while (true) {
    double begin = double(run->pass) * clip.length, end = begin + clip.length;
    while (run->event < clip.events.size() && begin + clip.events[run->event].time <= time) {
      Raise(*object(), clip.events[run->event++]);
      // The event's handler may have changed the state or the run; the remaining events and the
      // update then no longer apply.
      if (run != m_run || run->state != &state) return 0;
    }
    // Without the test of the length, a looping clip of length 0 would keep this loop running for
    // ever.
    if (!clip.loop || clip.length <= 0 || time < end) break;
    ++run->pass;
    run->event = 0;
  }
  Tell("a state", [&](StateBehaviour& behaviour, auto& info) { behaviour.OnStateUpdate(*this, info); });
  return left;
}

// Finds the next state, if a transition applies, and consumes its trigger.
const Controller::State* Animator::Next(bool ended) {
  // Takes the first step in file order that applies. The current state's own steps go before the
  // controller's, and the state after the clip comes last.
  auto find = [&](const std::vector<Controller::Step>& steps) -> const Controller::State* {
    for (const Controller::Step& step : steps) {
      // Also serves as the number of characters to skip. "!dead" with dead at 0 compares false
      // with true and applies; "run" with run at 0 compares false with false and is passed over.
      bool wants_none = step.condition.starts_with('!');
      // Otherwise a condition that stays true would enter its state again and again within one
      // Step.
      if (step.trigger.empty() && m_run->state && m_run->state->name == step.to) continue;  // there already
      if (!step.condition.empty() && GetBool(std::string_view(step.condition).substr(wants_none)) == wants_none)
        continue;
      // Tested last because it consumes: a step whose condition fails leaves the trigger set.
      if (!step.trigger.empty() && std::erase(m_triggers, step.trigger) == 0) continue;
      return m_run->controller->Find(step.to);
    }
    return nullptr;
  };
  const Controller::State* state = m_run->state;
  const Controller::State* next = state ? find(state->steps) : nullptr;
  if (!next) next = find(m_run->controller->steps);
  // A fresh run has no state and counts as ended, which is how it gets to the first one. This
  // relies on Parse insisting on a state.
  if (!next && ended) next = state ? m_run->controller->Find(state->next) : &m_run->controller->states[0];
  return next;
}

void Animator::Step() {
  std::shared_ptr<Run> run = m_run;
  if (!run) return;
  const Clock& clock = World::Current().clock;
  auto has_ended = [&] { return !run->state || (!run->state->clip->loop && run->time >= run->state->clip->length); };
  // The time in a state begins with the frame after the one that enters it.
  double left = run->state && run->entered_in_frame != clock.frame ? Advance(clock.delta * m_speed) : 0;
  // Follows several transitions in one frame and hands on the time left: 0.25 seconds into a
  // following clip of 0.1 at speed 1 leave 0.15 for the one after it. A hundred transitions pass,
  // one more throws.
  for (int i = 0; run == m_run; ++i) {
    const Controller::State* next = Next(has_ended());
    if (!next) return;
    if (i == 100) throw Error("the states of " + run->controller->name() + " lead in a circle without time");
    if (run->state) Leave();
    if (run != m_run) return;
    Enter(*next);
    if (run != m_run) return;
    if (left > 0) left = Advance(left);
  }
}

MEMBERS(StateBehaviour, void)
MEMBERS(Animator, Component, m_controller, m_speed, SetController, SetTrigger, ResetTrigger, SetBool, SetInteger,
        SetFloat, GetBool, GetInteger, GetFloat, Play, IsInitialized)
