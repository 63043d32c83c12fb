#include "engine/focus.h"

#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/control.h"
#include "engine/pointer.h"
#include "engine/scroll_view.h"

namespace {

struct Stop {
  Object* object;
  Vector2 place;  // on the screen
};

Vector2 MiddleOnScreen(const Object& object, const Camera* camera) {
  Vector2 middle = (Vector2{0.5f, 0.5f} - object.rect().pivot) * object.Size();
  return ToScreen(object.ToWorld(middle), camera);
}

bool CanBeUsed(const Object& object) {
  if (auto control = object.Get<Control>()) return control->IsUsable();
  return std::ranges::any_of(object.components(), [](Component* component) {
    return component->IsActiveAndEnabled() &&
           (component->HasHook(&Component::OnPointerClick) || component->HasHook(&Component::OnPointerUp));
  });
}

bool IsHit(Vector2 place, const Object& object) {
  List<PointerHit> hits = HitsAt(place);
  return !hits.empty() && hits[0].object && hits[0].object->IsBelow(&object);
}

// Everything that can be used now, in the order of the tree.
std::vector<Stop> Stops() {
  std::vector<Stop> stops;
  auto visit = [&](auto& self, Object& object, const Camera* camera, const ScrollView* list) -> void {
    if (!object.IsActive()) return;
    if (auto canvas = object.Get<Canvas>(); canvas && canvas->m_camera) camera = canvas->m_camera;
    if (object.HasRect() && CanBeUsed(object)) {
      Vector2 place = MiddleOnScreen(object, camera);
      // Controls that are scrolled out of view can be reached as well; their list then scrolls to them.
      Object* window = list ? list->Viewport() : nullptr;
      bool away = window && !ContainsScreenPoint(*window, place, camera);
      if (away ? IsHit(MiddleOnScreen(*window, camera), *window) : IsHit(place, object))
        stops.push_back({&object, place});
    }
    if (auto scrolls = object.Get<ScrollView>(); scrolls && scrolls->IsEnabled()) list = scrolls;
    for (Object* child : object.children()) self(self, *child, camera, list);
  };
  for (Object* root : World::Current().roots()) visit(visit, *root, nullptr, nullptr);
  return stops;
}

std::optional<Stop> StopOf(const Object* object) {
  for (const Stop& stop : Stops())
    if (stop.object == object) return stop;
  return {};
}

// The same events as a click of the pointer.
void Click(const Stop& stop) {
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
  focus.m_shown = false;
  if (focus.m_selected.get() == object) return;
  auto tell = [](const Live<Object>& object, const char* name, void (Component::*hook)()) {
    if (!object) return;
    auto components = object->components();
    for (const Live<Component>& component : std::vector<Live<Component>>(components.begin(), components.end()))
      if (component && component->IsActiveAndEnabled())
        component->RunGuarded(name, [&] { (component.get()->*hook)(); });
  };
  Live<Object> before = std::exchange(focus.m_selected, object);
  tell(before, "OnDeselect", &Component::OnDeselect);
  if (focus.m_selected.get() == object) tell(focus.m_selected, "OnSelect", &Component::OnSelect);
}

int Focus::Order() const { return -1; }

void Focus::Run(Phase phase) {
  if (phase != Phase::Input || !m_selected) return;
  if (!m_selected->IsActive()) return Select(nullptr);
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

void Focus::Go(Object* object) {
  Select(object);
  m_shown = true;
  for (Object* above = object->parent(); above; above = above->parent())
    if (auto list = above->Get<ScrollView>()) list->Reveal(*object);
}

void Focus::Step(int by) {
  std::vector<Stop> stops = Stops();
  if (stops.empty()) return;
  auto place = std::ranges::find(stops, m_selected.get(), &Stop::object);
  ptrdiff_t index = place == stops.end() ? (by > 0 ? 0 : -1) : place - stops.begin() + by;
  ptrdiff_t count = ptrdiff_t(stops.size());
  Go(stops[size_t((index + count) % count)].object);
}

void Focus::StepTowards(Vector2 direction) {
  std::vector<Stop> stops = Stops();
  auto from = std::ranges::find(stops, m_selected.get(), &Stop::object);
  if (from == stops.end()) return Step(1);
  const Stop* best = nullptr;
  std::pair<bool, float> least;
  for (const Stop& stop : stops) {
    Vector2 way = stop.place - from->place;
    float ahead = way.x * direction.x + way.y * direction.y;
    float aside = std::abs(way.x * direction.y) + std::abs(way.y * direction.x);
    if (ahead < 1) continue;
    std::pair<bool, float> cost(aside > ahead, ahead + 2 * aside);  // prefers what lies more ahead than to the side
    if (best && cost >= least) continue;
    best = &stop;
    least = cost;
  }
  if (best) Go(best->object);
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
  if (!stops.empty()) Click(stops.back());
  return !stops.empty();
}
