/*
 * Turns the XML elements of a state into factories for its actions. Attributes are read once, when
 * the machine is parsed, and captured in closures; variables and objects are looked up when the
 * state is entered, so they are current then. Movements, shakes and waits become a TweenAction,
 * which lasts as long as its tweens; other built-in kinds become a QuickAction. A kind that is
 * none of these is passed to a Recipe.
 */
#include "engine/state_actions.h"

#include "engine/animator.h"
#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/style.h"
#include "engine/text.h"
#include "engine/tween_state.h"

namespace {

using Variable = MachineVariables::Variable;
using Numbers = std::vector<float>;

// The machine's own variables come first and so hide global ones of the same name.
Variable& VariableOf(StateMachine& machine, std::string_view name) {
  Variable* value = machine.variables().FindAny(name);
  if (!value) value = StateMachine::Globals().FindAny(name);
  if (!value) throw Error("there is no variable " + std::string(name));
  return *value;
}

// Numbers in a file: as they stand there, or "$name" for those of a variable.
struct NumberText {
  std::string variable;
  Numbers numbers;

  // "10 20" gives the numbers 10 and 20, while "$speed" stores the name speed and leaves the
  // numbers empty until Read. Empty parts from doubled spaces are skipped.
  explicit NumberText(const std::string& text) {
    if (text.starts_with('$'))
      variable = text.substr(1);
    else
      for (const std::string& part : Split(text, " "))
        if (!part.empty()) numbers.push_back(float(Value(part).ToNumber()));
  }
  // As many as are wanted; a single one serves for all.
  Numbers Read(StateMachine& machine, int count) const {
    Numbers read = numbers;
    if (!variable.empty()) {
      // A variable of another type, such as a text, leaves the list empty, which ends in the error
      // about the count below.
      Variable& value = VariableOf(machine, variable);
      if (auto* vector = std::get_if<Vector3>(&value)) read = {vector->x, vector->y, vector->z};
      if (auto* number = std::get_if<float>(&value)) read = {*number};
      if (auto* number = std::get_if<int>(&value)) read = {float(*number)};
    }
    // With a count of 3, "5" becomes 5 5 5, while "5 6" is an error.
    if (read.size() == 1) read.resize(size_t(count), read[0]);
    if (read.size() != size_t(count)) throw Error("there should be " + std::to_string(count) + " numbers");
    return read;
  }
};

NumberText TakeNumbers(const SourceElement& element, std::string_view name, std::string_view otherwise) {
  std::string text = element.Take(name).value_or(std::string(otherwise));
  try {
    return NumberText(text);
  } catch (const Error& error) {
    // Passes the error on through the element, with the attribute's name in front.
    element.Fail(std::string(name) + ": " + error.what());
  }
}

// The machine's own object where nothing is named; else one below it or, as "$name", one that a variable holds.
Object* ObjectOf(StateMachine& machine, const std::string& text) {
  if (text.empty()) return machine.object();
  if (!text.starts_with('$')) return machine.object()->FindChild(text);
  // A variable that holds something other than an object gives null, as does an object that is
  // gone.
  auto* object = std::get_if<Live<Object>>(&VariableOf(machine, text.substr(1)));
  return object ? object->get() : nullptr;
}

// An action that finishes when all its tweens have ended, and stops them when the state is left.
struct TweenAction : StateAction {
  using Start = std::function<std::vector<Tween>(StateMachine&)>;
  explicit TweenAction(Start start) : start(std::move(start)) {}

  void OnEnter() override {
    tweens = start(machine());
    // Checks at once, so that tweens without length don't hold the state until the next step.
    OnUpdate();
  }
  void OnUpdate() override {
    // Also true for an empty list, so an action without tweens finishes.
    if (std::ranges::none_of(tweens, &Tween::IsRunning)) Finish();
  }
  void OnExit() override {
    for (Tween& tween : tweens) tween.Stop();
  }

  Start start;
  std::vector<Tween> tweens;
};

struct TweenKind {
  const char* name;
  const MotionValue& value;
};
const TweenKind kTweenKinds[] = {
    {"move", MotionValue::kPosition}, {"scale", MotionValue::kScale},     {"rotate", MotionValue::kAngles},
    {"color", MotionValue::kColor},   {"fade", MotionValue::kGroupAlpha}, {"fill", MotionValue::kFill},
};

// Where a value stands: in which component, and from which of its numbers on.
struct Target {
  Entity* entity;
  const MotionValue& value;
  int first = 0;
};
// Kinds are told apart by the address of their MotionValue, so the shared constants have to be
// passed by reference and not copied.
Target TargetOf(const MotionValue& value, Object* object) {
  if (!object) return {nullptr, value};
  if (&value == &MotionValue::kColor) return {object->Get<Graphic>(), value};
  if (&value == &MotionValue::kFill) return {object->Get<Image>(), value};
  if (&value != &MotionValue::kGroupAlpha) return {object, value};
  if (auto group = object->Get<CanvasGroup>()) return {group, value};
  // Without a CanvasGroup, fading changes the alpha of the object's own graphic: the number at
  // index 3, after red, green and blue.
  return {object->Get<Graphic>(), MotionValue::kColor, 3};
}

// Reads a tween's attributes now and returns the function that starts it. That function holds the
// value by reference, which works because the callers pass constants that outlive it.
TweenAction::Start ReadTween(const SourceElement& element, const MotionValue& value) {
  // A run of the value's numbers: "to" on a position covers 3 from 0, while "y" covers 1 from 1.
  struct Part {
    int first, count;
    NumberText to;
  };
  std::vector<Part> parts;
  auto read = [&](const char* name) {
    if (&value != &MotionValue::kColor) return TakeNumbers(element, name, "");
    // Colors are read as such and so can't name a variable with "$".
    Color color = element.Take(name, Color());
    NumberText text("");
    text.numbers = {color.r, color.g, color.b, color.a};
    return text;
  };
  if (element.Take("to")) parts.push_back({0, value.count, read("to")});
  constexpr const char* axes[] = {"x", "y", "z"};
  // Single axes exist for values of three numbers. Each one given gets its own tween, so x and y
  // can move while z is left alone.
  for (int axis = 0; axis < 3 && value.count == 3; ++axis)
    if (element.Take(axes[axis])) parts.push_back({axis, 1, read(axes[axis])});
  if (parts.empty()) element.Fail(element.kind() + " wants to know where to");
  std::optional<NumberText> from;
  if (element.Take("from")) from = read("from");

  return [&value, parts, from, object = element.Take("of").value_or(""), seconds = TakeNumbers(element, "seconds", "0"),
          delay = element.Take("delay", 0.0f), ease = element.Take("ease", Ease::OutQuad),
          loops = element.Take("loops", 1), swing = element.Take("swing", false),
          relative = element.Take("relative", false)](StateMachine& machine) {
    std::vector<Tween> tweens;
    Target target = TargetOf(value, ObjectOf(machine, object));
    // Puts the starting value in place with a finished tween of no length. It has to come before
    // the others are made, since they start from the value they find.
    if (from) TweenValue(target.value, target.entity, target.first, from->Read(machine, value.count), 0).Finish();
    for (const Part& part : parts) {
      // Read at each entry, so a variable can change the length from one stay to the next.
      float time = seconds.Read(machine, 1)[0];
      Tween tween =
          TweenValue(target.value, target.entity, target.first + part.first, part.to.Read(machine, part.count), time);
      tween.Ease(ease).Delay(delay).Loops(loops, swing);
      if (relative) tween.Relative();
      if (tween.Length() == 0) tween.Finish();  // it is only placed
      tweens.push_back(tween);
    }
    return tweens;
  };
}

TweenAction::Start ReadShake(const SourceElement& element) {
  return [object = element.Take("of").value_or(""), seconds = element.Take("seconds", 0.5f),
          strength = element.Take("strength", Vector3(10, 10)),
          vibrato = element.Take("vibrato", 10)](StateMachine& machine) -> std::vector<Tween> {
    return {Tween::Shake(ObjectOf(machine, object), seconds, strength, vibrato)};
  };
}

TweenAction::Start ReadWait(const SourceElement& element) {
  return [seconds = TakeNumbers(element, "seconds", "0")](StateMachine& machine) -> std::vector<Tween> {
    // A sequence that holds nothing but a pause, so waiting is finished and stopped like any other
    // tween.
    return {Sequence().Wait(seconds.Read(machine, 1)[0]).Owner(&machine)};
  };
}

// An action that is done at once.
struct QuickAction : StateAction {
  using Action = std::function<void(StateMachine&)>;
  explicit QuickAction(Action action) : action(std::move(action)) {}
  void OnEnter() override {
    // Marked as finished before it acts, since the action may send this same machine to another
    // state.
    Finish();
    action(machine());
  }
  Action action;
};

// Null for an unknown kind.
QuickAction::Action ReadQuick(const SourceElement& element) {
  const std::string& kind = element.kind();
  auto text = [&](const char* name) { return element.Take(name).value_or(""); };
  if (kind == "show" || kind == "hide")
    return [object = text("of"), shown = kind == "show"](StateMachine& machine) {
      // An object that isn't found is passed over without an error, as in the kinds below.
      if (Object* target = ObjectOf(machine, object)) target->SetActive(shown);
    };
  if (kind == "call")
    return [object = text("of"), event = Clip::Event{0, text("operation"), text("text")}](StateMachine& machine) {
      if (Object* target = ObjectOf(machine, object)) Raise(*target, event);
    };
  if (kind == "trigger")
    return [object = text("of"), name = text("name")](StateMachine& machine) {
      Object* target = ObjectOf(machine, object);
      if (Animator* animator = target ? target->Get<Animator>() : nullptr) animator->SetTrigger(name);
    };
  if (kind == "send")
    return [object = text("of"), event = text("event")](StateMachine& machine) {
      Object* target = ObjectOf(machine, object);
      if (StateMachine* other = target ? target->Get<StateMachine>() : nullptr) other->SendEvent(event);
    };
  if (kind == "set")
    return [name = text("name"), to = text("to")](StateMachine& machine) {
      // The text is converted to the type that the variable holds now, so setting doesn't change
      // its type. An unknown name throws.
      std::visit([&]<class T>(T& value) { value = Convert<T>::From(Value(to)); }, VariableOf(machine, name));
    };
  return nullptr;
}

}  // namespace

// Tries the tween kinds, then "shake" and "wait", then the quick ones, and takes what is left for
// a class name.
StateMachineAsset::MakeAction ReadAction(const SourceElement& element) {
  TweenAction::Start start;
  for (const TweenKind& kind : kTweenKinds)
    if (element.kind() == kind.name) start = ReadTween(element, kind.value);
  if (element.kind() == "shake") start = ReadShake(element);
  if (element.kind() == "wait") start = ReadWait(element);
  // Skipped when a tween was recognised, so exactly one of the two is set from here on, or
  // neither.
  QuickAction::Action action = start ? nullptr : ReadQuick(element);
  if (!start && !action)
    return
        [recipe = Recipe(element, typeid(StateAction))](Object& object) { return recipe.Make<StateAction>(&object); };
  // Comes after the readers above have taken their attributes. The path through Recipe returns
  // earlier and leaves the element to it.
  element.Finish();
  // Each entry gets a new action with its own list of tweens; the start function is copied into
  // it.
  if (start) return [start](Object&) { return std::make_unique<TweenAction>(start); };
  return [action](Object&) { return std::make_unique<QuickAction>(action); };
}
