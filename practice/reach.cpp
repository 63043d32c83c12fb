/*
 * Finds out what a pointer can reach and what is visible, by trying points on objects against the
 * engine's hit tests. PointOn turns a share of an object into a screen point, and FindPoint tries
 * nine of these until one suits the caller's condition. Reachable and PointToPress ask who would
 * receive a press there, while Shows asks about masks, fading and the window but ignores whatever
 * lies in front. Nothing is cached between calls, so an answer holds only for the current state of
 * the world.
 */
#include "practice/reach.h"

#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "engine/box_collider.h"
#include "engine/camera.h"
#include "engine/control.h"
#include "engine/draw_order.h"
#include "engine/fonts.h"
#include "engine/graphic.h"
#include "engine/pointer.h"
#include "engine/screen.h"
#include "practice/scripted_player.h"
#include "practice/server.h"
#include "ui/waiting_res_mgr.h"

namespace {

const Camera* CameraOf(const Object& object) {
  // An object with neither a rect nor a canvas above it belongs to the scene, which the main
  // camera shows. For the rest the nearest canvas with a camera decides, and null means that none
  // has one.
  if (!object.HasRect() && !object.FindAbove<Canvas>()) return Camera::Main();
  for (const Object* above = &object; above; above = above->parent())
    if (auto canvas = above->Get<Canvas>(); canvas && canvas->m_camera) return canvas->m_camera.get();
  return nullptr;
}

bool IsInWindow(Vector2 point) {
  return point.x >= 0 && point.y >= 0 && point.x < float(Screen::Width()) && point.y < float(Screen::Height());
}

// The first point of the object that `suits`: its middle, else one nearer to an edge.
template <class Suits>
std::optional<Vector2> FindPoint(const Object& object, Suits suits) {
  // The middle row is tried first and the middle of each row before its sides. An object whose
  // only free spot lies between these nine points counts as out of reach.
  for (float y : {0.5f, 0.9f, 0.1f})
    for (float x : {0.5f, 0.1f, 0.9f})
      if (const Vector2 point = PointOn(object, {x, y}); IsInWindow(point) && suits(point)) return point;
  return {};
}

Object* FrontAt(Vector2 point) {
  const List<PointerHit> hits = HitsAt(point);
  return hits.empty() ? nullptr : hits[0].object.get();
}

// Who gets a press on that object; null for a grey control.
Object* PressListener(Object* hit) {
  // A handler for the press itself wins over one for clicks, even if the click handler is nearer
  // to the hit object.
  Object* listener = ListenerAbove(hit, &Component::OnPointerDown);
  if (!listener) listener = ListenerAbove(hit, &Component::OnPointerClick);
  const Control* control = listener ? listener->Get<Control>().get() : nullptr;
  // A grey control swallows the press: the search doesn't go on to a listener above it.
  return control && !control->IsUsable() ? nullptr : listener;
}

bool Listens(const Object& object) {
  return std::ranges::any_of(object.components(), [](const Component* component) {
    return component->HasHook(&Component::OnPointerDown) || component->HasHook(&Component::OnPointerClick) ||
           component->HasHook(&Component::OnDrag);
  });
}

bool IsMaskedAt(const Object& object, Vector2 point) {
  // Starts with the object itself, and a single enabled mask that lacks the point is enough to
  // hide it.
  for (const Object* above = &object; above; above = above->parent())
    if (auto mask = above->Get<Mask>();
        mask && mask->IsEnabled() && !ContainsScreenPoint(*above, point, CameraOf(object)))
      return true;
  return false;
}

bool FillsWindow(const Object& object) {
  // Two opposite corners stand for the whole window, which holds for upright rectangles. At 1920
  // by 1080 they are (1, 1) and (1919, 1079).
  const Vector2 last{float(Screen::Width() - 1), float(Screen::Height() - 1)};
  return object.HasRect() && std::ranges::all_of(std::array{Vector2{1, 1}, last}, [&](Vector2 corner) {
           return ContainsScreenPoint(object, corner, CameraOf(object)) && !IsMaskedAt(object, corner);
         });
}

// Whether a backdrop of another canvas lies in front of this one at the point of those hits, and so everywhere.
bool IsBehindBackdrop(const Canvas& canvas, const List<PointerHit>& hits) {
  // Hits are ordered from front to back, so what comes before the canvas's first own hit lies in
  // front of it. Without an own hit nothing can be said, and the answer is false.
  const auto own =
      std::ranges::find_if(hits, [&](auto& hit) { return hit.object->template FindAbove<Canvas>() == &canvas; });
  return own != hits.end() && std::any_of(hits.begin(), own, [&](auto& hit) {
           // Objects below this canvas, such as those of a canvas nested in it, are part of it and
           // don't cover it.
           return !hit.object->IsBelow(canvas.object()) && FillsWindow(*hit.object);
         });
}

template <class Visit>
void VisitActive(Object& object, Visit& visit) {
  // An inactive object hides its whole subtree, so its children aren't visited either.
  if (!object.IsActive()) return;
  visit(object);
  for (Object* child : object.children()) VisitActive(*child, visit);
}

}  // namespace

List<Target> Reachable() {
  List<Target> targets;
  List<const Canvas*> covered;  // canvases known to be covered: skipping them saves most of the slow hit tests
  auto visit = [&](Object& object) {
    if (!Listens(object)) return;
    const Canvas* canvas = object.FindAbove<Canvas>();
    Target target{&object};
    const std::optional<Vector2> point = FindPoint(object, [&](Vector2 point) {
      // An object without a canvas is never skipped here, since only real canvases are added to
      // the list.
      if (std::ranges::count(covered, canvas) > 0 || IsMaskedAt(object, point)) return false;
      const List<PointerHit> hits = HitsAt(point);
      // Spares the object's remaining points and all later objects of the same canvas their hit
      // tests. The current point is still judged by its hits.
      if (canvas && IsBehindBackdrop(*canvas, hits)) covered.push_back(canvas);
      Object* front = hits.empty() ? nullptr : hits[0].object.get();
      // Both flags are written anew for each point tested. FindPoint stops at the first that
      // suits, so they belong to the point that is returned.
      target.is_pressed = PressListener(front) == &object;
      target.is_dragged = ListenerAbove(front, &Component::OnDrag) == &object;
      return target.is_pressed || target.is_dragged;
    });
    if (!point) return;
    target.point = *point;
    targets.push_back(target);
  };
  for (Object* root : World::Current().roots()) VisitActive(*root, visit);
  return targets;
}

std::optional<Vector2> PointToPress(const Object& object) {
  if (!object.IsActive()) return {};
  return FindPoint(object, [&](Vector2 point) {
    const Object* listener = PressListener(FrontAt(point));
    // Either direction will do: a label within a button is pressed through the button, and a panel
    // through a control inside it.
    return listener && (object.IsBelow(listener) || listener->IsBelow(&object));
  });
}

Vector2 PointOn(const Object& object, Vector2 share) {
  Vector3 local;
  if (object.HasRect()) {
    // Local coordinates start at the pivot. With a pivot of 0.5, a width of 200 and a share of
    // 0.9, x is 80.
    local = (share - object.rect().pivot) * object.Size();
  } else if (auto box = object.Get<BoxCollider>()) {
    // A box is measured from its centre instead: a share of 0.9 across a width of 2 lies 0.8 to
    // the side. The depth stays that of the centre.
    local = box->m_center + Vector3{(share.x - 0.5f) * box->m_size.x, (share.y - 0.5f) * box->m_size.y, 0};
  }
  return ToScreen(object.ToWorld(local), CameraOf(object));
}

Vector2 MiddleOnScreen(const Object& object) { return PointOn(object, {0.5f, 0.5f}); }

std::string WordsOf(const Object& object) {
  std::string words;
  if (auto text = object.Get<Text>())
    for (const TextRun& run : text->Runs()) words += run.text;
  return words;
}

bool Shows(const Graphic& graphic) {
  const Object& object = *graphic.object();
  if (!graphic.IsActiveAndEnabled() || graphic.color().a <= 0 || object.WorldScale().x == 0) return false;
  const auto shows_at = [&](Vector2 point) {
    // A group faded to nothing or a disabled canvas hides everything below it, so the whole chain
    // of parents is checked.
    for (const Object* above = &object; above; above = above->parent()) {
      if (auto group = above->Get<CanvasGroup>(); group && group->m_alpha <= 0) return false;
      if (auto canvas = above->Get<Canvas>(); canvas && !canvas->IsEnabled()) return false;
    }
    return !IsMaskedAt(object, point);
  };
  return FindPoint(object, shows_at).has_value();
}

List<std::string> ShownTexts(const Object* within) {
  List<std::string> texts;
  const auto collect = [&](const Object& top) {
    for (const Text* text : top.AllBelow<Text>(false))
      if (!text->text().empty() && Shows(*text)) texts.push_back(WordsOf(*text->object()));
  };
  if (within) collect(*within);
  if (!within)
    for (const Object* root : World::Current().roots()) collect(*root);
  return texts;
}

bool IsQuiet(const PracticeServer& server) {
  if (!server.IsIdle() || FirstVisible<CanvasWaitingRes>()) return false;
  // IsNull comes before Instance, here and below, because the game may not have got as far as
  // having these singletons.
  if (!UILoadingSceneSingleton::IsNull() && UILoadingSceneSingleton::Instance()->IsLoading()) return false;
  if (MessageHandler::IsNull()) return true;
  const MessageHandler& handler = *MessageHandler::Instance();
  // Lobby and social messages count only in the lobby state. Elsewhere they may stay queued, and
  // waiting for them could go on for ever; global ones count in every state.
  const bool lobby_has_work = !handler.lobbyMsgList.empty() || !handler.socialMsgList.empty();
  return handler.globalMsgList.empty() && !(lobby_has_work && handler.IsInState(MessageHandler::eState::Lobby));
}
