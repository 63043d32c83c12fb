/*
 * Lists what can be done on the screen in this frame and carries out a chosen gesture with
 * simulated pointer and keyboard input. ListChoices turns each reachable target into one or more
 * Choices, and ChoiceOf gives each an Option, made of names and labels without digits, by which it
 * can be known again on a later visit. Perform then moves, presses and releases, stepping the
 * World in between so that the game sees each state in a frame of its own. Its random decisions
 * come from the caller's generator, so the same seed and screens give the same input.
 */
#include "soak/choices.h"

#include "engine/canvas.h"
#include "engine/format.h"
#include "engine/input.h"
#include "engine/screen.h"
#include "engine/scroll_view.h"
#include "engine/slider.h"
#include "engine/text.h"
#include "engine/text_field.h"
#include "engine/toggle.h"
#include "features/activities/wishes/ui_eraser_texture.h"
#include "features/tutorial/tutorial_mgr.h"
#include "soak/report.h"
#include "ui/message_box_mgr.h"
#include "ui/pointer/press_event_trigger.h"

namespace {

constexpr std::string_view kClone = "(Clone)";
constexpr float kPointerFrame = 1.0f / 30;

// Climbs to the nearest object with a CanvasScaler, which may be the object itself, or to the
// topmost parent if there is none.
const Object& ScreenObjectOf(const Object& object) {
  const Object* screen = &object;
  while (screen->parent() && !screen->Get<CanvasScaler>()) screen = screen->parent();
  return *screen;
}

// The way from the screen down to the object. Copies of one original share their path unless they are `numbered`.
std::string PathWithin(const Object& screen, const Object& object, bool numbered) {
  if (&object == &screen) return {};
  std::string path = PathWithin(screen, *object.parent(), numbered) + "/" + object.name();
  if (numbered || !object.name().ends_with(kClone)) {
    // Only siblings before the object count, so the first "cell" keeps its plain name and the
    // third becomes "cell3". Unless numbered, copies stay without a number, and a long list of
    // equal cells makes one kind of choice instead of many.
    const auto before = object.parent()->children().first(object.SiblingIndex());
    if (auto twins = std::ranges::count(before, object.name(), &Object::name)) path += std::to_string(twins + 1);
  }
  return path;
}

// The game's operation that a template has bound to the control, or "".
std::string OperationOf(const Object& object) {
  List<const EventBase*> events;
  if (auto button = object.Get<Button>()) events = {&button->m_click};
  if (auto toggle = object.Get<Toggle>()) events = {&toggle->m_click, &toggle->m_change};
  // The first call bound to an object of a game class wins. Calls without a target or into the
  // platform's own classes are passed over, as they don't tell what the control means to the game.
  for (const EventBase* event : events)
    for (const BoundCall& call : event->bound()) {
      const ClassInfo* owner = call.target ? ClassOf(*call.target) : nullptr;
      if (!owner || owner->IsOfPlatform()) continue;
      std::string operation = Format("{0}.{1}", owner->name(), call.operation->name);
      for (const Value& argument : call.arguments) operation += " " + argument.ToText();
      return operation;
    }
  return {};
}

std::string LabelOf(const Object& object) {
  // What stands in a field or a scrolled view is content that changes, not a name for the control.
  if (object.Get<TextField>() || object.Get<ScrollView>()) return {};
  for (const Text* text : object.AllBelow<Text>(false))
    if (!text->text().empty()) return Abridged(WordsOf(*text->object()), 24);
  return {};
}

Choice ChoiceOf(const Target& target, Gesture gesture) {
  // Indexed by the gesture, so the order must follow the enum. The gestures after Type have no
  // verb here and must not be passed in; ListChoices builds their choices itself.
  static const char* const verbs[] = {"press", "hold", "drag", "type into"};
  const Object &object = *target.object, &screen = ScreenObjectOf(object);
  const std::string name = ScreenOf(object), label = LabelOf(object), operation = OperationOf(object);
  const char* verb = verbs[int(gesture)];

  // An editor may let go only of what is saved.
  const bool goes_back = gesture == Gesture::Press && (object.tag() == "Back" || object.name() == "saveButton");
  // The kind uses the path without numbers for copies, while the instance uses the numbered place.
  // Two cells of a list thus share a kind but differ as instances. Digits are taken out of the
  // label, so a price that changes doesn't make a new instance.
  Option option{Format("{0} {1}", verb, operation.empty() ? name + PathWithin(screen, object, false) : operation),
                PlaceOf(object) + WithoutDigits(label), goes_back};
  std::string where = name;
  if (auto box = object.FindAbove<MessageBoxUnit>()) {  // shared by all questions, so its words count
    where = Format("box \"{0}\"", Abridged(WordsOf(*box->m_TextContent->object()), 40));
    option.kind += WithoutDigits(where);
  }
  return {gesture, target.object, target.point, std::move(option),
          Format("{0}: {1} {2}({3})", where, verb, label.empty() ? "" : '"' + label + "\" ",
                 operation.empty() ? object.name() : operation)};
}

// A view that shows all of its content has nothing to scroll.
bool IsWorthDragging(const Object& object) {
  auto view = object.Get<ScrollView>();
  if (!view || !view->m_content) return true;
  // The margin of 1 keeps rounding in the layout from making a fitting view look scrollable.
  const Vector2 content = view->m_content->Size(), room = object.Size();
  return content.x > room.x + 1 || content.y > room.y + 1;
}

void StepPointer(float seconds = kPointerFrame) { World::Current().Step(seconds); }

void PressAt(Vector2 point) {
  Input::MovePointer(point);
  Input::PressPointer();
  StepPointer();
}

void Release() {
  Input::ReleasePointer();
  StepPointer();
}

// The release takes no frame of its own here; it is seen with the next step of the World.
void Hit(Key key) {
  Input::PressKey(key);
  StepPointer();
  Input::ReleaseKey(key);
}

// Where a tutorial's hand leads, mostly; else onto another control, far along one axis, or anywhere.
Vector2 DragGoal(Vector2 from, const List<Choice>& others, std::mt19937& chance) {
  // `others` must not be empty, since its size is a divisor. While a hand is shown, three drags in
  // four follow it, and the fourth picks evenly among the four goals below.
  const auto& tutorials = TutorialMgr::Instance();
  const bool has_hand = tutorials && tutorials->rootCanvas && tutorials->rootCanvas->handTipTra->IsActive();
  if (has_hand && chance() % 4 != 0) return Screen::ToScreen(tutorials->handEnd);
  const Vector2 anywhere{float(chance() % uint32_t(Screen::Width())), float(chance() % uint32_t(Screen::Height()))};
  const Vector2 goals[] = {
      others[chance() % others.size()].point, {from.x, anywhere.y}, {anywhere.x, from.y}, anywhere};
  return goals[chance() % std::size(goals)];
}

void Drag(Vector2 from, Vector2 to, bool flings) {
  constexpr int kMoves = 4;
  PressAt(from);
  for (int move = 1; move <= kMoves; ++move) {
    Input::MovePointer(Lerp(from, to, float(move) / kMoves));
    StepPointer();
  }
  // Without a fling the pointer rests 0.2 seconds at the goal, so that the release comes from a
  // standstill and not in the middle of a movement.
  if (!flings) StepPointer(0.2f);
  Release();
}

// To and fro, from the bottom to the top.
void RubAway(const Object& cover) {
  constexpr int kStrokes = 12, kMoves = 6;
  PressAt(PointOn(cover, {}));
  for (int stroke = 0; stroke < kStrokes; ++stroke)
    for (int move = 0; move <= kMoves; ++move) {
      // Odd strokes run backwards: stroke 0 ends at x = 6/6, and stroke 1 starts there with (6 -
      // 0)/6. The pointer never jumps across, and the height rises by a twelfth with each stroke.
      const float x = float(stroke % 2 ? kMoves - move : move) / kMoves;
      Input::MovePointer(PointOn(cover, {x, float(stroke) / kStrokes}));
      StepPointer();
    }
  Release();
}

std::string WordsToType(std::mt19937& chance) {
  // Half of them are what a field expects, so that the way behind it is seen too.
  const std::string words[] = {"Robin",
                               "Night Owls",
                               "Good luck",
                               "1",
                               "3",
                               "1234",
                               "",
                               " ",
                               "-1",
                               "99999999999999999999",
                               "{7}\\n%s|/'\"",
                               std::string(kTypedTag),
                               "Zoë 🙂",
                               std::string(300, 'W')};
  return words[chance() % std::size(words)];
}

}  // namespace

std::string GameClassOf(const Object& object) {
  for (const Component* component : object.components())
    if (const ClassInfo* info = ClassOf(*component); info && !info->IsOfPlatform()) return info->name();
  return {};
}

std::string ScreenOf(const Object& object) {
  const Object& screen = ScreenObjectOf(object);
  std::string name = Replace(screen.name(), kClone, "");
  if (name.starts_with("Canvas")) return name.substr(std::strlen("Canvas"));
  // Names such as "object" and "screen" tell nothing, so the game class on the screen takes their
  // place, if there is one.
  const std::string game_class = GameClassOf(screen);
  return (name == "object" || name == "screen") && !game_class.empty() ? game_class : name;
}

std::string PlaceOf(const Object& object) {
  return ScreenOf(object) + PathWithin(ScreenObjectOf(object), object, true);
}

List<Choice> ListChoices() {
  List<Choice> choices;
  for (const Target& target : Reachable()) {
    const Object& object = *target.object;
    // Sharing one kind and having no instance, all scroll bars count as the same option, wherever
    // they are.
    if (object.Get<Scrollbar>()) {  // all alike; the view that it belongs to is dragged as well
      choices.push_back(ChoiceOf(target, Gesture::Drag));
      choices.back().option = {.kind = "scroll bar", .is_minor = true};
      continue;
    }
    // One target can give several choices: a press or typing, a hold and a drag.
    if (target.is_pressed)
      choices.push_back(ChoiceOf(target, object.Get<TextField>() ? Gesture::Type : Gesture::Press));
    if (target.is_pressed && object.Get<PressEventTrigger>()) choices.push_back(ChoiceOf(target, Gesture::Hold));
    if (target.is_dragged && IsWorthDragging(object)) choices.push_back(ChoiceOf(target, Gesture::Drag));
  }
  // Without a control there is no screen to name, and DragGoal would have nothing to choose from.
  // So the keys are offered only beside at least one other choice.
  if (choices.empty()) return choices;
  // Some screens poll the keyboard or the pointer and have no control for it.
  const std::string screen = ScreenOf(*choices.back().object);
  const Vector2 corner{2, 2};
  choices.push_back({Gesture::Escape,
                     nullptr,
                     corner,
                     {.kind = "escape", .instance = screen, .is_minor = true},
                     screen + ": Escape"});
  choices.push_back({Gesture::F5, nullptr, corner, {.kind = "F5", .is_minor = true}, screen + ": F5"});
  choices.push_back({Gesture::Press,
                     nullptr,
                     corner,
                     {.kind = "press beside", .instance = screen, .is_minor = true},
                     screen + ": press beside it"});
  return choices;
}

void Tap(Vector2 screen_point) {
  PressAt(screen_point);
  Release();
}

void Pass(float seconds) {
  constexpr float kFrame = 0.05f;
  for (float passed = 0; passed < seconds; passed += kFrame) World::Current().Step(kFrame);
}

std::string Perform(const Choice& choice, const List<Choice>& others, std::mt19937& chance) {
  std::string typed;
  switch (choice.gesture) {
    case Gesture::Press:
      Tap(choice.point);
      break;
    case Gesture::Hold:
      PressAt(choice.point);
      // Twelve steps of 0.1 seconds hold the pointer down for about 1.2 seconds.
      for (int i = 0; i < 12; ++i) StepPointer(0.1f);
      Release();
      break;
    case Gesture::Drag: {
      if (choice.object && choice.object->Get<UIEraserTexture>()) {
        RubAway(*choice.object);
        break;
      }
      const Vector2 goal = DragGoal(choice.point, others, chance);
      Drag(choice.point, goal, chance() % 2);
      break;
    }
    case Gesture::Type:
      Tap(choice.point);
      // The tap may have removed the field, so the object is looked at again before its text is
      // set. In that case nothing was typed and "" is returned.
      if (!choice.object) break;
      choice.object->Get<TextField>()->SetText("");
      Input::TypeText(typed = WordsToType(chance));
      StepPointer();
      if (chance() % 2) Hit(Key::Enter);
      break;
    case Gesture::Escape:
      Hit(Key::Escape);
      break;
    case Gesture::F5:
      Hit(Key::F5);
      break;
  }
  return typed;
}
