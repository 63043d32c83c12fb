/*
 * Converts between world space, screen pixels and the planes of interface objects. Eye and
 * Direction give the viewpoint with the shake offsets applied, and PixelsPerUnit gives the zoom;
 * point conversions, rays and matrices build on them and so agree with each other. The free
 * functions at the end accept a null camera and then use Screen's flat view.
 */
#include "engine/camera.h"

#include "engine/screen.h"
#include "engine/world.h"

Camera* Camera::Main() {
  constexpr char kTag[] = "MainCamera";
  // Searched again only when it has gone: the search walks the whole tree, and many callers ask in each frame.
  static Live<Object> known;
  // A failed search is not remembered, so while no object has the tag, each call searches again.
  if (!known || !known->IsActive() || known->tag() != kTag) known = World::Current().FindWithTag(kTag);
  return known ? known->Get<Camera>() : nullptr;
}

Quaternion Camera::Direction() const { return object()->Rotation() * Quaternion::FromAngles(m_turn); }
Vector3 Camera::Eye() const { return object()->Position() + object()->Rotation() * m_shift; }

Vector2 Camera::ViewSize() const {
  return m_target ? Vector2{float(m_target->width), float(m_target->height)}
                  : Vector2{float(Screen::Width()), float(Screen::Height())};
}

// Pixels in half the view over units in half the view. Dividing by 360 halves the angle and turns
// it into radians: 60 degrees and 1080 pixels give 540 / tan(30°), about 935.
float Camera::PixelsPerUnit() const {
  float half_height = ViewSize().y / 2;
  if (m_perspective) return half_height / std::tan(m_fieldOfView * std::numbers::pi_v<float> / 360);
  return m_halfHeight > 0 ? half_height / m_halfHeight : 1;
}

Vector3 Camera::ToScreen(Vector3 world) const {
  Vector3 point = Direction().Inverse() * (world - Eye());
  float scale = PixelsPerUnit();
  // The minimum avoids a division by zero in the camera's own plane. Points behind the camera also
  // get a position, so callers must check the sign of z.
  if (m_perspective) scale /= std::max(std::abs(point.z), 1e-6f);
  return {ViewSize() / 2 + point.xy() * scale, point.z};
}

Vector3 Camera::ToWorld(Vector3 screen) const {
  float scale = PixelsPerUnit();
  if (m_perspective) scale /= std::max(std::abs(screen.z), 1e-6f);
  return Eye() + Direction() * Vector3((screen.xy() - ViewSize() / 2) / scale, screen.z);
}

Ray Camera::RayThrough(Vector2 screen_point) const {
  if (!m_perspective) return {ToWorld(screen_point), Direction() * Vector3(0, 0, 1)};
  return {Eye(), Normalized(ToWorld({screen_point, 1}) - Eye())};
}

// Measured from the object, not from Eye, so a running shake does not leak into the lasting
// rotation.
void Camera::LookAt(Vector3 world) { object()->SetRotation(Quaternion::Towards(world - object()->Position())); }

Matrix Camera::View() const {
  Quaternion turn = Direction().Inverse();
  Vector3 x = turn * Vector3(1, 0, 0), y = turn * Vector3(0, 1, 0), z = turn * Vector3(0, 0, 1), move = turn * -Eye();
  return {{{x.x, y.x, z.x, move.x}, {x.y, y.y, z.y, move.y}, {x.z, y.z, z.z, move.z}, {0, 0, 0, 1}}};
}

// Depth runs from 0 at m_near to 1 at m_far, so the two must differ. With perspective, w takes the
// value of z for the later division.
Matrix Camera::Projection() const {
  Vector2 scale = Vector2{2, 2} * PixelsPerUnit();
  scale = {scale.x / ViewSize().x, scale.y / ViewSize().y};
  float depth = m_far - m_near;
  if (m_perspective)
    return {{{scale.x, 0, 0, 0}, {0, scale.y, 0, 0}, {0, 0, m_far / depth, -m_near * m_far / depth}, {0, 0, 1, 0}}};
  return {{{scale.x, 0, 0, 0}, {0, scale.y, 0, 0}, {0, 0, 1 / depth, -m_near / depth}, {0, 0, 0, 1}}};
}

Ray RayThrough(Vector2 screen_point, const Camera* camera) {
  return camera ? camera->RayThrough(screen_point) : Ray{Screen::ToWorld(screen_point), {0, 0, 1}};
}

Vector2 ToScreen(Vector3 world, const Camera* camera) {
  return camera ? camera->ToScreen(world).xy() : Screen::ToScreen(world.xy());
}

std::optional<Vector2> ScreenToLocal(const Object& object, Vector2 screen_point, const Camera* camera) {
  Ray ray = RayThrough(screen_point, camera);
  Vector3 from = object.ToLocal(ray.origin);
  // A difference of two converted points, because ToLocal also applies the object's position.
  Vector3 way = object.ToLocal(ray.origin + ray.direction) - from;
  if (std::abs(way.z) < 1e-6f) return std::nullopt;
  float distance = -from.z / way.z;
  // Only perspective rays start at an eye; the parallel ones also hit planes behind their origin.
  if (distance <= 0 && camera && camera->m_perspective) return std::nullopt;
  return (from + way * distance).xy();
}

bool ContainsScreenPoint(const Object& object, Vector2 screen_point, const Camera* camera) {
  if (!object.HasRect()) return false;
  std::optional<Vector2> point = ScreenToLocal(object, screen_point, camera);
  if (!point) return false;
  // Moves the point from the pivot to the lower left corner: with pivot 0.5 and width 100, -50
  // becomes 0, which still counts as inside.
  Vector2 size = object.Size(), corner = *point + object.rect().pivot * size;
  return corner.x >= 0 && corner.y >= 0 && corner.x <= size.x && corner.y <= size.y;
}

MEMBERS(Camera, Component, m_perspective, m_fieldOfView, m_halfHeight, m_near, m_far, m_background, m_target, ViewSize,
        LookAt)
