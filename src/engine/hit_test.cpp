/*
 * Finds what lies under a point of the screen, the foremost first. HitsAt lets InterfaceSearch
 * walk the object trees from the roots, carrying a ray that is moved into the space of each object
 * on the way, and then appends at most one box collider, so that interface hits come before it.
 * Graphics count only on or below an object with an enabled canvas. Colliders are kept in a list
 * of the World's Boxes system, which they join and leave in OnEnable and OnDisable.
 */
#include "engine/box_collider.h"
#include "engine/camera.h"
#include "engine/draw_order.h"
#include "engine/graphic.h"
#include "engine/pointer.h"

namespace {

// Moves a ray from the space of an object's parent into its own.
Ray IntoObject(Ray ray, const Object& object) {
  // The order matters: position, then rotation, then scale are undone. The position concerns only
  // the origin, since a direction has no place.
  ray.origin -= object.LocalPosition();
  // Most objects are neither turned nor scaled.
  if (Quaternion turn = object.LocalRotation(); turn != Quaternion())
    ray = {turn.Inverse() * ray.origin, turn.Inverse() * ray.direction};
  if (Vector3 scale = object.LocalScale(); scale != Vector3(1, 1, 1)) {
    auto divide = [&](Vector3 a) {
      // An axis scaled to 0 gives 0 instead of a division by zero. With z at 0 the ray then runs
      // parallel to the rectangle, and HitsRectangle rejects it.
      return Vector3(scale.x ? a.x / scale.x : 0, scale.y ? a.y / scale.y : 0, scale.z ? a.z / scale.z : 0);
    };
    ray = {divide(ray.origin), divide(ray.direction)};
  }
  return ray;
}

bool HitsRectangle(const Ray& ray, const Object& object) {
  if (!object.HasRect() || std::abs(ray.direction.z) < 1e-6f) return false;
  Vector2 size = object.Size();
  // The rectangle lies in the plane z = 0 of the object's own space, so this is where the ray
  // meets that plane. The pivot then shifts the point to count from the corner: with a size of 100
  // x 40 and a pivot of (0.5, 0.5), the point (-50, -20) becomes (0, 0), which is still inside.
  Vector3 point = ray.origin + ray.direction * (-ray.origin.z / ray.direction.z);
  Vector2 corner = point.xy() + object.rect().pivot * size;
  return corner.x >= 0 && corner.y >= 0 && corner.x <= size.x && corner.y <= size.y;
}

enum class HitRole { None, Canvas, Group, Graphic, Mask };

// Asked for every component at every test, so it is found once for each class.
HitRole HitRoleOf(Component& component) {
  static std::unordered_map<const std::type_info*, HitRole> known;
  // The key is the dynamic type, so the casts below run only for the first component of each
  // class.
  auto [place, is_new] = known.try_emplace(&typeid(component), HitRole::None);
  if (!is_new) return place->second;
  if (CastTo<Canvas>(&component)) place->second = HitRole::Canvas;
  if (CastTo<CanvasGroup>(&component)) place->second = HitRole::Group;
  if (CastTo<Graphic>(&component)) place->second = HitRole::Graphic;
  if (CastTo<Mask>(&component)) place->second = HitRole::Mask;
  return place->second;
}

class InterfaceSearch {
 public:
  explicit InterfaceSearch(Vector2 screen_point) : m_point(screen_point) {
    // The empty ray means nothing yet; Visit replaces it at the first canvas and doesn't move it
    // before.
    for (Object* root : World::Current().roots()) Visit(*root, {}, {});
  }

  List<PointerHit> Take() {
    // Of two hits the later one is in front, unless their canvases have another order.
    std::ranges::reverse(m_found);
    // Has to be stable, so that hits on the same canvas keep the reversed order.
    std::ranges::stable_sort(m_found, std::greater(), &Found::canvas);
    List<PointerHit> hits;
    for (Found& found : m_found) hits.push_back(std::move(found.hit));
    return hits;
  }

 private:
  using CanvasPlace = std::pair<DrawOrder, int>;  // the later one of equal order lies above
  struct Found {
    CanvasPlace canvas;
    PointerHit hit;
  };
  // Passed by value: what an object changes here holds for its descendants but not for its
  // siblings.
  struct Surroundings {
    bool has_canvas = false;
    bool takes_pointer = true;  // no group lets it through
    CanvasPlace canvas;
    Camera* camera = nullptr;
  };

  void Visit(Object& object, Ray ray, Surroundings around) {
    if (!object.IsActive()) return;
    bool is_hit = false, is_mask = false;
    for (Component* component : object.components()) {
      if (!component->IsEnabled()) continue;
      const HitRole role = HitRoleOf(*component);
      if (role == HitRole::Canvas) {
        auto* canvas = static_cast<Canvas*>(component);
        if (!around.has_canvas) {
          around.camera = canvas->m_camera;
          ray = RayThrough(m_point, around.camera);
          if (Object* parent = object.parent()) {
            // ToLocal converts points, so the direction is the difference of two converted points.
            // The ray ends up in the parent's space because IntoObject below does the last step
            // into this object.
            Vector3 origin = parent->ToLocal(ray.origin);
            ray = {origin, parent->ToLocal(ray.origin + ray.direction) - origin};
          }
        }
        // A nested canvas without its own sorting keeps the place of the outer one. The counter
        // tells canvases of equal order apart, the one visited later being greater.
        if (!around.has_canvas || canvas->m_overrideSorting) around.canvas = {OrderOf(*canvas), ++m_canvases};
        around.has_canvas = true;
      } else if (role == HitRole::Group) {
        auto* group = static_cast<CanvasGroup*>(component);
        // A group that doesn't block opens its whole subtree. One that blocks closes it again only
        // if it ignores its parents: below an open group, a blocking group without
        // m_ignoreParentGroups stays open.
        around.takes_pointer = group->m_blocksPointer && (around.takes_pointer || group->m_ignoreParentGroups);
      } else if (role == HitRole::Graphic) {
        is_hit |= static_cast<Graphic*>(component)->m_takesPointer;
      } else if (role == HitRole::Mask) {
        is_mask = true;
      }
    }
    if (around.has_canvas) {
      ray = IntoObject(ray, object);
      if (is_mask || (is_hit && around.takes_pointer)) {
        bool inside = HitsRectangle(ray, object);
        // Outside a mask the whole subtree is skipped. Without a mask, children are visited even
        // if the point misses their parent.
        if (is_mask && !inside) return;
        if (inside && is_hit && around.takes_pointer) m_found.push_back({around.canvas, {&object, around.camera}});
      }
    }
    for (Object* child : object.children()) Visit(*child, ray, around);
  }

  Vector2 m_point;
  int m_canvases = 0;
  std::vector<Found> m_found;
};

class Boxes : public System {
 public:
  void Run(Phase) override {}

  PointerHit Nearest(Vector2 screen_point) {
    if (m_boxes.empty()) return {};
    // The camera is looked up again only when the remembered one is unset or no longer active and
    // enabled.
    if (!m_camera || !m_camera->IsActiveAndEnabled()) m_camera = Camera::Main();
    if (!m_camera) return {};
    Ray ray = m_camera->RayThrough(screen_point);
    PointerHit nearest;
    float least = std::numeric_limits<float>::infinity();
    for (BoxCollider* box : m_boxes) {
      std::optional<float> distance = Distance(ray, *box);
      // At equal distances the box that was enabled first stays.
      if (!distance || *distance >= least) continue;
      least = *distance;
      nearest = {box->object(), m_camera};
    }
    return nearest;
  }

  std::vector<BoxCollider*> m_boxes;

 private:
  // To where the ray enters the box.
  static std::optional<float> Distance(const Ray& ray, const BoxCollider& box) {
    Vector3 origin = box.object()->ToLocal(ray.origin);
    // Not normalised on purpose: distances then count in lengths of the world ray's direction and
    // can be compared between boxes of different scale.
    Vector3 way = box.object()->ToLocal(ray.origin + ray.direction) - origin;
    origin -= box.m_center;
    // Starting at 0 makes a ray that begins inside the box enter at 0, and drops a box behind the
    // origin, whose `leave` falls below 0.
    float enter = 0, leave = std::numeric_limits<float>::infinity();
    for (float Vector3::*axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
      float half = std::abs(box.m_size.*axis) / 2, from = origin.*axis, speed = way.*axis;
      // Parallel to this pair of faces: the ray is either between them all along or never.
      if (std::abs(speed) < 1e-9f) {
        if (std::abs(from) > half) return {};
        continue;
      }
      // Where the ray crosses the two faces of this axis. With half = 1, from = -5 and speed = 2
      // that is a = 2 and b = 3; a negative speed swaps them, hence min and max below. The ray is
      // in the box while it is between the faces of all three axes.
      float a = (-half - from) / speed, b = (half - from) / speed;
      enter = std::max(enter, std::min(a, b));
      leave = std::min(leave, std::max(a, b));
    }
    return enter <= leave ? std::optional(enter) : std::nullopt;
  }

  Live<Camera> m_camera;
};

}  // namespace

void BoxCollider::OnEnable() { World::Current().Get<Boxes>().m_boxes.push_back(this); }
// The list holds plain pointers, so a collider has to leave it before it is destroyed.
void BoxCollider::OnDisable() { std::erase(World::Current().Get<Boxes>().m_boxes, this); }

List<PointerHit> HitsAt(Vector2 screen_point) {
  List<PointerHit> hits = InterfaceSearch(screen_point).Take();
  if (PointerHit box = World::Current().Get<Boxes>().Nearest(screen_point); box.object) hits.push_back(box);
  return hits;
}

MEMBERS(BoxCollider, Component, m_center, m_size)
