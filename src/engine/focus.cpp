/*
 * Moves a selection between usable objects by keys and lets keys click them. StopOf decides
 * whether an object can be reached now, and Stops collects all such objects; Step goes through
 * them in tree order, StepTowards by their places on the screen. Press offers a key to the
 * selected control first and moves or clicks if it isn't taken. Changes of the selection go
 * through Select, which notes a covered object in m_covered before leaving it, so that Return can
 * go back when it is free again. m_shown is set by moves and clicks from keys and cleared by
 * GiveWay.
 */
#include "engine/focus.h"

#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/control.h"
#include "engine/pointer.h"
#include "engine/scroll_view.h"

namespace {

// How often the focus that has lost its object looks for another, in frames.
constexpr uint64_t kLookAgain = 6;

struct Stop {
  Object* object;
  Vector2 place;      // on the screen
  Vector2 low, high;  // the corners around it
};

// Share runs from {0, 0} at the lower left corner to {1, 1} at the upper right; the pivot is
// subtracted because local coordinates start there.
Vector2 PointOnScreen(const Object& object, Vector2 share, const Camera* camera) {
  return ToScreen(object.ToWorld((share - object.rect().pivot) * object.Size()), camera);
}

Vector2 MiddleOnScreen(const Object& object, const Camera* camera) {
  return PointOnScreen(object, {0.5f, 0.5f}, camera);
}

// A control decides for itself. Other objects need an active component that handles a click or a
// release.
bool CanBeUsed(const Object& object) {
  if (auto control = object.Get<Control>()) return control->IsUsable();
  return std::ranges::any_of(object.components(), [](Component* component) {
    return component->IsActiveAndEnabled() &&
           (component->HasHook(&Component::OnPointerClick) || component->HasHook(&Component::OnPointerUp));
  });
}

// The first hit must belong to the object; otherwise something else covers that point.
bool IsHit(Vector2 place, const Object& object) {
  List<PointerHit> hits = HitsAt(place);
  return !hits.empty() && hits[0].object && hits[0].object->IsBelow(&object);
}

// Empty for what can't be used now.
std::optional<Stop> StopOf(Object* object) {
  if (!object || !object->IsActive() || !object->HasRect() || !CanBeUsed(*object)) return {};
  const Camera* camera = nullptr;
  const ScrollView* list = nullptr;
  for (const Object* above = object; above; above = above->parent()) {
    // The nearest canvas that has a camera decides; the search goes on past canvases without one.
    if (auto canvas = above->Get<Canvas>(); canvas && !camera) camera = canvas->m_camera.get();
    if (auto scrolls = above->Get<ScrollView>(); scrolls && scrolls->IsEnabled() && !list && above != object)
      list = scrolls;
  }
  const Vector2 place = MiddleOnScreen(*object, camera);
  // Controls that are scrolled out of view can be reached as well; their list then scrolls to them.
  Object* window = list ? list->Viewport() : nullptr;
  // An entry scrolled out of its window can't be hit itself, so the middle of the window is tested
  // instead. If a dialog covers the list, its hidden entries are out of reach too.
  const bool away = window && !ContainsScreenPoint(*window, place, camera);
  if (!(away ? IsHit(MiddleOnScreen(*window, camera), *window) : IsHit(place, *object))) return {};
  // A turned or mirrored object can swap its corners on the screen, hence the sorting into low and
  // high.
  const Vector2 a = PointOnScreen(*object, {0, 0}, camera), b = PointOnScreen(*object, {1, 1}, camera);
  return Stop{object, place, {std::min(a.x, b.x), std::min(a.y, b.y)}, {std::max(a.x, b.x), std::max(a.y, b.y)}};
}

// Everything that can be used now, in the order of the tree.
std::vector<Stop> Stops() {
  std::vector<Stop> stops;
  auto visit = [&](auto& self, Object& object) -> void {
    // An inactive object hides its whole subtree from the search.
    if (!object.IsActive()) return;
    if (std::optional<Stop> stop = StopOf(&object)) stops.push_back(*stop);
    for (Object* child : object.children()) self(self, *child);
  };
  for (Object* root : World::Current().roots()) visit(visit, *root);
  return stops;
}

// How far it is from one stop to the next in a direction along an axis; empty if that doesn't lie there. What lies more
// to the side than ahead comes last.
std::optional<std::pair<bool, float>> WayTo(const Stop& to, const Stop& from, Vector2 direction) {
  const bool is_across = direction.x != 0, goes_up = direction.x + direction.y > 0;
  const auto along = is_across ? &Vector2::x : &Vector2::y, beside = is_across ? &Vector2::y : &Vector2::x;
  // To its nearer edge, or to its middle if it lies around the other one, as a card does around its button.
  float ahead = goes_up ? to.low.*along - from.place.*along : from.place.*along - to.high.*along;
  // The gap between the two beside the direction; 0 when they overlap there.
  const float aside = std::max({to.low.*beside - from.high.*beside, from.low.*beside - to.high.*beside, 0.0f});
  if (ahead <= 0 && aside == 0) ahead = (to.place.*along - from.place.*along) * (goes_up ? 1 : -1);
  // Also rules out the starting stop itself, whose distance comes out as 0.
  if (ahead < 1) return {};
  // Pairs compare the flag first, so a stop mainly ahead beats any that lies more to the side.
  // Ahead 50, aside 20 and middles 40 apart give 50 + 60 + 12 = 122 with the flag false.
  return std::pair(aside > ahead, ahead + 3 * aside + 0.3f * std::abs(to.place.*beside - from.place.*beside));
}

// The same events as a click of the pointer.
void Click(const Stop& stop) {
  // A hook may destroy the object, so it is checked again before the next one.
  Live<Object> object = stop.object;
  PointerEvent event{.position = stop.place, .press_position = stop.place, .over = object, .pressed = object};
  for (PointerHook hook : {&Component::OnPointerDown, &Component::OnPointerUp, &Component::OnPointerClick})
    if (object) SendPointer(*object, hook, event);
}

}  // namespace

Object* Focus::Selected() { return World::Current().Get<Focus>().m_selected; }
bool Focus::IsShown() { return World::Current().Get<Focus>().m_shown && Selected(); }

void Focus::Select(Object* object) {
  auto& focus = World::Current().Get<Focus>();
  if (focus.m_selected.get() == object) return;
  auto tell = [](const Live<Object>& object, const char* name, void (Component::*hook)()) {
    if (!object) return;
    // Works on a copy of the list, as a hook may add or remove components.
    auto components = object->components();
    for (const Live<Component>& component : std::vector<Live<Component>>(components.begin(), components.end()))
      if (component && component->IsActiveAndEnabled())
        component->RunGuarded(name, [&] { (component.get()->*hook)(); });
  };
  // Must come before the exchange, while m_selected is still the object being left.
  focus.Remember();
  Live<Object> before = std::exchange(focus.m_selected, object);
  tell(before, "OnDeselect", &Component::OnDeselect);
  // If OnDeselect has selected something else, that call has already told the newer object, and
  // this one is out of date.
  if (focus.m_selected.get() == object) tell(focus.m_selected, "OnSelect", &Component::OnSelect);
}

void Focus::GiveWay(const Object* pressed) {
  World::Current().Get<Focus>().m_shown = false;
  // A press inside the selected object keeps it selected; one elsewhere, or on nothing, clears it.
  if (Object* selected = Selected(); selected && !(pressed && pressed->IsBelow(selected))) Select(nullptr);
}

int Focus::Order() const { return -1; }

void Focus::Run(Phase phase) {
  if (phase != Phase::Input) return;
  if (!m_selected || !m_selected->IsActive()) {
    Select(nullptr);
    // Looking for a reachable object takes hit tests, so it is done every sixth frame, and just
    // while the focus is shown.
    if (m_shown && World::Current().clock.frame % kLookAgain == 0) Return();
    return;
  }
  auto components = m_selected->components();
  for (const Live<Component>& component : std::vector<Live<Component>>(components.begin(), components.end()))
    if (component && component->IsActiveAndEnabled())
      component->RunGuarded("OnUpdateSelected", [&] { component->OnUpdateSelected(); });
}

void Focus::Press(Key key) {
  if (key == Key::Enter && !StopOf(m_selected)) return;  // otherwise Enter would submit a covered text field again
  Control* control = m_selected ? m_selected->Get<Control>() : nullptr;
  bool taken = false;
  if (control && control->IsUsable()) control->RunGuarded("OnKey", [&] { taken = control->OnKey(key); });
  if (taken) return;
  switch (key) {
    case Key::Tab:
      // Shift turns Tab backwards.
      return Step(Input::IsHeld(Key::Shift) ? -1 : 1);
    case Key::Left:
      return StepTowards({-1, 0});
    case Key::Right:
      return StepTowards({1, 0});
    case Key::Up:
      return StepTowards({0, 1});
    case Key::Down:
      return StepTowards({0, -1});
    case Key::Enter:
    case Key::Space:
      return Use();
    default:
      return;
  }
}

void Focus::Type(std::string_view text) {
  Control* control = m_selected ? m_selected->Get<Control>() : nullptr;
  if (control && control->IsUsable()) control->RunGuarded("OnType", [&] { control->OnType(text); });
}

void Focus::Remember() {
  // Drops objects that are destroyed or can be reached again, so m_covered holds what is still
  // covered, the latest at the end.
  std::erase_if(m_covered, [](const Live<Object>& object) { return !object || StopOf(object); });
  if (m_selected && !StopOf(m_selected)) m_covered.push_back(m_selected);
}

bool Focus::Return() {
  // Searches from the end: when a dialog closes, the object left most recently comes back first.
  const auto latest = std::find_if(m_covered.rbegin(), m_covered.rend(), [](auto& object) { return StopOf(object); });
  if (latest == m_covered.rend()) return false;
  // Go gets the object itself, not the entry, because Select calls Remember, which erases this
  // entry from m_covered.
  Go(*latest);
  return true;
}

void Focus::Go(Object* object) {
  Select(object);
  m_shown = true;
  // Lists can be nested, so each scroll view above is asked to show the object.
  for (Object* above = object->parent(); above; above = above->parent())
    if (auto list = above->Get<ScrollView>()) list->Reveal(*object);
}

void Focus::Step(int by) {
  if (!m_selected && Return()) return;
  std::vector<Stop> stops = Stops();
  if (stops.empty()) return;
  auto place = std::ranges::find(stops, m_selected.get(), &Stop::object);
  // Without a place in the list, going forward starts at the first stop and going back at -1, the
  // last.
  ptrdiff_t index = place == stops.end() ? (by > 0 ? 0 : -1) : place - stops.begin() + by;
  ptrdiff_t count = ptrdiff_t(stops.size());
  // Wraps around: with five stops -1 becomes 4 and 5 becomes 0.
  Go(stops[size_t((index + count) % count)].object);
}

void Focus::StepTowards(Vector2 direction) {
  const std::optional<Stop> from = StopOf(m_selected);
  // Without a reachable starting point there is no direction to measure, so it moves as Tab does.
  if (!from) return Step(1);
  Object* best = nullptr;
  std::pair<bool, float> least;
  for (const Stop& stop : Stops()) {
    const auto way = WayTo(stop, *from, direction);
    // On equal distances the earlier stop in the tree stays.
    if (!way || (best && *way >= least)) continue;
    best = stop.object;
    least = *way;
  }
  if (best) Go(best);
}

void Focus::Use() {
  const std::optional<Stop> stop = StopOf(m_selected);
  if (!stop) return;
  Click(*stop);
  m_shown = true;
}

bool Focus::UseTagged(std::string_view tag) {
  std::vector<Stop> stops = Stops();
  std::erase_if(stops, [&](const Stop& stop) { return stop.object->tag() != tag; });
  // Of several with the tag, the last in tree order is clicked. This doesn't call Select or touch
  // m_shown itself.
  if (!stops.empty()) Click(stops.back());
  return !stops.empty();
}
