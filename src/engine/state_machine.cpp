/*
 * Parses state machines from XML and runs them on objects. Entering a state creates a Run with
 * fresh actions; when these have finished, the machine goes on to the next state, and events can
 * move it earlier. Actions may change the state from inside their callbacks, so Enter, Step and
 * Leave keep their own reference to the Run, and the first two compare it with m_run before going
 * on.
 */
#include "engine/state_machine.h"

#include "engine/assets.h"
#include "engine/state_actions.h"
#include "engine/stepper.h"
#include "engine/text.h"

using Asset = StateMachineAsset;
using Variable = MachineVariables::Variable;

namespace {

const AssetKind state_machine_kind(typeid(Asset), {".machine"},
                                   [](std::string text, const std::string& path) { return Asset::Parse(text, path); });

using Machines = Stepper<StateMachine, 40>;

// Belongs to the world, so machines in the same world share these variables. It has nothing to do
// in any phase.
struct GlobalVariables : System {
  MachineVariables variables;
  void Run(Phase) override {}
};

std::pair<std::string, Variable> ReadVariable(const SourceElement& element) {
  std::string name = element.Take("name").value_or(""), type = element.Take("type").value_or("");
  Variable value;
  if (type == "int")
    value = element.Take("value", 0);
  else if (type == "float")
    value = element.Take("value", 0.0f);
  else if (type == "bool")
    value = element.Take("value", false);
  else if (type == "text")
    value = element.Take("value").value_or("");
  else if (type == "vector")
    value = element.Take("value", Vector3());
  else if (type == "object")
    value = Live<Object>();
  else
    element.Fail("a variable is of type int, float, bool, text, vector or object");
  element.Finish();
  return {name, value};
}

}  // namespace

// An action that doesn't override this is done on entry; one that does lasts until it calls
// Finish.
void StateAction::OnEnter() { Finish(); }
void StateAction::OnUpdate() {}
void StateAction::OnExit() {}
void StateAction::Finish() { m_finished = true; }

Variable* MachineVariables::FindAny(std::string_view name) {
  for (auto& [own_name, value] : m_variables)
    if (own_name == name) return &value;
  return nullptr;
}

void MachineVariables::Declare(const std::string& name, Variable value) {
  // The first declaration wins, so a machine that is enabled later doesn't reset a global that has
  // changed.
  if (!FindAny(name)) m_variables.emplace_back(name, std::move(value));
}

Ref<Asset> Asset::Load(std::string_view path) { return Content().Load<Asset>(path); }

Ref<Asset> Asset::Parse(std::string_view text, const std::string& path) {
  auto asset = New<Asset>();
  SourceElement root = SourceElement::Read(text, path);
  root.Finish();
  for (const SourceElement& element : root.children()) {
    if (element.kind() == "variable" || element.kind() == "global") {
      (element.kind() == "global" ? asset->globals : asset->variables).push_back(ReadVariable(element));
      continue;
    }
    if (element.kind() != "state") element.Fail("a machine has variables and states, no " + element.kind());
    // Names listed under "on" lead here from whatever state the machine is in: "lose, quit" adds
    // two events to the asset. A "go" element below counts only within its own state.
    State state{element.Take("name").value_or(""), element.Take("next").value_or("")};
    for (const std::string& event : Split(element.Take("on").value_or(""), ","))
      if (!event.empty()) asset->events.emplace_back(Trim(event), state.name);
    for (const SourceElement& child : element.children())
      if (child.kind() == "go") {
        state.events.emplace_back(child.Take("on").value_or(""), child.Take("to").value_or(""));
        child.Finish();
      } else {
        state.actions.push_back(ReadAction(child));
      }
    element.Finish();
    asset->states.push_back(std::move(state));
  }
  if (asset->states.empty()) root.Fail("a machine wants a state");
  // Checked when the whole file is read, so a state may name a later one. The code that runs the
  // machine relies on this and uses the result of Find without a test for null.
  for (const State& state : asset->states) {
    if (!state.next.empty() && !asset->Find(state.next)) root.Fail("there is no state " + state.next);
    for (auto& [event, to] : state.events)
      if (!asset->Find(to)) root.Fail("there is no state " + to);
  }
  return asset;
}

const Asset::State* Asset::Find(std::string_view name) const {
  // Of two states with the same name, the first is found.
  auto place = std::ranges::find(states, name, &State::name);
  return place == states.end() ? nullptr : &*place;
}

// One stay in a state. A callback may change the state, so code that runs callbacks holds a reference to this.
struct StateMachine::Run {
  Ref<Asset> asset;
  const Asset::State* state;
  std::vector<std::unique_ptr<StateAction>> actions;
};

StateMachine::StateMachine() = default;
StateMachine::~StateMachine() = default;

StateMachine* StateMachine::On(const Object& object, std::string_view machine_name) {
  for (Component* component : object.components())
    if (auto* machine = dynamic_cast<StateMachine*>(component); machine && machine->m_machineName == machine_name)
      return machine;
  return nullptr;
}

MachineVariables& StateMachine::Globals() { return World::Current().Get<GlobalVariables>().variables; }

MachineVariables& StateMachine::variables() {
  // Copied from the asset on first use, so machines with the same asset have separate values,
  // which also outlast disabling.
  if (!m_variables) {
    m_variables = std::make_unique<MachineVariables>();
    if (m_asset)
      for (auto& [name, value] : m_asset->variables) m_variables->Declare(name, value);
  }
  return *m_variables;
}

std::string_view StateMachine::StateName() const { return m_run ? m_run->state->name : std::string_view(); }

void StateMachine::OnEnable() {
  World::Current().Get<Machines>().Add(this);
  if (!m_asset) return;
  for (auto& [name, value] : m_asset->globals) Globals().Declare(name, value);
  // The first state in the file is the start; Parse refuses a file without one.
  Enter(m_asset->states[0]);
}

void StateMachine::OnDisable() {
  World::Current().Get<Machines>().Remove(this);
  Leave();
}

void StateMachine::SendEvent(std::string_view event) {
  if (!m_run) return;
  // The state's own events come before the asset's. Entering ends the walk at once, because it may
  // free the Run whose list is being read.
  for (const auto* events : {&m_run->state->events, &std::as_const(m_run->asset->events)})
    for (auto& [name, state] : *events)
      if (name == event) return Enter(*m_run->asset->Find(state));
}

void StateMachine::Leave() {
  // Cleared before the callbacks, so an event sent from OnExit finds no run and does nothing.
  std::shared_ptr<Run> run = std::exchange(m_run, nullptr);
  if (!run) return;
  // Entering may have been cut short by a change of state, and actions that weren't reached get no
  // OnExit.
  for (auto& action : run->actions)
    if (action->m_entered) Guard("leaving a state", [&] { action->OnExit(); });
}

void StateMachine::Enter(const Asset::State& state) {
  // Counts nested calls of Enter and counts back down when an exception passes through too.
  struct Depth {
    int& depth;
    explicit Depth(int& depth) : depth(++depth) {}
    ~Depth() { --depth; }
  } depth(m_depth);
  // Two states that name each other as next and have nothing but quick actions would otherwise
  // recurse until the stack is full.
  if (m_depth > 100) throw Error("the states of the machine on " + name() + " lead in a circle without time");
  Leave();
  auto run = std::make_shared<Run>();
  m_run = run;
  run->asset = m_asset;
  run->state = &state;
  // The actions are created before the first is entered. One that can't be created is left out,
  // and the others still run.
  for (auto& make : state.actions)
    Guard("a state's action", [&] {
      run->actions.push_back(make(*object()));
      run->actions.back()->m_machine = this;
    });
  for (size_t i = 0; i < run->actions.size() && run == m_run; ++i) {
    StateAction& action = *run->actions[i];
    // Set before OnEnter, so that OnExit follows even if OnEnter fails or leaves the state.
    action.m_entered = true;
    // A failed action counts as finished, or the state would wait for it forever.
    if (!Guard("entering a state", [&] { action.OnEnter(); })) action.Finish();
  }
  if (run == m_run) GoOn();
}

void StateMachine::GoOn() {
  // Without a next state the machine stays until an event comes, even when its actions are done.
  if (m_run->state->next.empty()) return;
  // Also true for a state without actions, which is passed through at once.
  if (std::ranges::all_of(m_run->actions, [](auto& action) { return action->IsFinished(); }))
    Enter(*m_run->asset->Find(m_run->state->next));
}

void StateMachine::Step() {
  std::shared_ptr<Run> run = m_run;
  if (!run) return;
  for (auto& action : run->actions) {
    if (action->IsFinished()) continue;
    if (!Guard("a state's action", [&] { action->OnUpdate(); })) action->Finish();
    // The update changed the state, so the remaining actions have been left and must not be
    // updated.
    if (run != m_run) return;
  }
  GoOn();
}

MEMBERS(StateAction, void)
MEMBERS(StateMachine, Component, m_machineName, m_asset, SendEvent)
