/*
 * Eases the real camera towards the enabled viewpoint with the highest priority. Viewpoints enter
 * a list held by the current world when enabled and leave it when disabled. In each late update
 * the rig asks the leader for its direction first and then for its place, since framing a group
 * means backing away along that direction.
 */
#include "engine/camera_rig.h"

#include "engine/screen.h"
#include "engine/world.h"

namespace {

struct VirtualCameras : System {
  std::vector<VirtualCamera*> enabled;
  void Run(Phase) override {}
};

std::vector<VirtualCamera*>& Enabled() { return World::Current().Get<VirtualCameras>().enabled; }

}  // namespace

// The reference holds only until a later call with a larger place, which may move the entries.
TargetGroup::Entry& TargetGroup::At(size_t place) {
  if (place >= m_entries.size()) m_entries.resize(place + 1);
  return m_entries[place];
}

Vector3 TargetGroup::Center() const {
  Vector3 sum;
  float weight = 0;
  for (const Entry& entry : m_entries)
    if (entry.target) {
      sum += entry.target->Position() * entry.weight;
      weight += entry.weight;
    }
  // Without live targets of positive weight there is nothing to divide by, so the group's own
  // position serves.
  return weight > 0 ? sum / weight : object()->Position();
}

float TargetGroup::Radius() const {
  float radius = 0;
  Vector3 center = Center();
  for (const Entry& entry : m_entries)
    if (entry.target && entry.weight > 0)
      radius = std::max(radius, Length(entry.target->Position() - center) + entry.radius);
  return radius;
}

void VirtualCamera::OnEnable() { Enabled().push_back(this); }
void VirtualCamera::OnDisable() { std::erase(Enabled(), this); }

Quaternion VirtualCamera::Direction() const {
  // A group is framed by moving the camera, not by turning it, so the object's rotation stays.
  if (!m_lookAt || m_lookAt->Get<TargetGroup>()) return object()->Rotation();
  Vector3 from = m_follow ? m_follow->Position() + m_follow->Rotation() * m_offset : object()->Position();
  return Quaternion::Towards(m_lookAt->Position() - from);
}

// The distance at which half_height just fills half the field of view: at 60 degrees, a half
// height of 1 needs about 1.73.
float VirtualCamera::DistanceFor(float half_height) const {
  return half_height / std::tan(m_fieldOfView * std::numbers::pi_v<float> / 360);
}

// Works along the camera's sideways axis, measured from the object. Targets of radius 1 at -2 and
// 6 span -3 to 7 with the middle at 2; a rail of 1 limits the shift to 1, and the farther side
// then needs a half width of 6.
Vector3 VirtualCamera::PlaceOnRail(const TargetGroup& group, Quaternion direction) const {
  const Vector3 home = object()->Position(), sideways = direction * Vector3(1, 0, 0);
  std::optional<Vector2> span;  // from left to right
  for (const TargetGroup::Entry& entry : group.entries()) {
    if (!entry.target || entry.weight <= 0) continue;
    const float along = Dot(entry.target->Position() - home, sideways);
    const Vector2 own{along - entry.radius, along + entry.radius};
    span = span ? Vector2{std::min(span->x, own.x), std::max(span->y, own.y)} : own;
  }
  // Without usable targets the span is zero, and m_leastView alone sets the distance.
  const auto [left, right] = span.value_or(Vector2());
  const float shift = std::clamp((left + right) / 2, -m_rail, m_rail);
  const float half_width = std::max(shift - left, right - shift) / std::max(m_framingSize, 0.01f);
  const float aspect = float(Screen::Width()) / float(Screen::Height());
  const float half_height = std::max(std::max(half_width, m_leastView.x / 2) / aspect, m_leastView.y / 2);
  return home + sideways * shift - direction * Vector3(0, 0, DistanceFor(half_height));
}

Vector3 VirtualCamera::Place(Quaternion direction) const {
  if (auto group = m_lookAt ? m_lookAt->Get<TargetGroup>() : nullptr) {
    if (m_rail > 0) return PlaceOnRail(*group, direction);
    // The least radius of 1 keeps the camera from landing on a lone target that has no radius.
    float half_height = std::max(group->Radius(), 1.0f) / std::max(m_framingSize, 0.01f);
    return group->Center() - direction * Vector3(0, 0, DistanceFor(half_height));
  }
  return m_follow ? m_follow->Position() + m_follow->Rotation() * m_offset : object()->Position();
}

VirtualCamera* CameraRig::Leader() const {
  VirtualCamera* leader = nullptr;
  for (VirtualCamera* camera : Enabled())
    if (!camera->IsDestroyed() && (!leader || camera->m_priority >= leader->m_priority)) leader = camera;
  return leader;
}

// Runs after the targets have moved, and before camera shakes.
int CameraRig::Order() const { return 50; }

void CameraRig::LateUpdate() {
  VirtualCamera* leader = Leader();
  if (!leader) return;
  Quaternion direction = leader->Direction();
  Vector3 place = leader->Place(direction);
  const Vector2 window{float(Screen::Width()), float(Screen::Height())};
  // The exchange stands first so that the window's size is stored even when damping is off.
  const bool is_at_once = std::exchange(m_placedFor, window) != window || m_damping <= 0;
  // Independent of the frame rate: after m_damping seconds, 1 - e^-3 or about 95% of the way to a
  // resting goal is covered.
  float part = is_at_once ? 1 : 1 - std::exp(-3 * World::Current().clock.delta / m_damping);
  object()->SetPosition(Lerp(object()->Position(), place, part));
  object()->SetRotation(Lerp(object()->Rotation(), direction, part));
  if (Camera* camera = Get<Camera>()) camera->m_fieldOfView = Lerp(camera->m_fieldOfView, leader->m_fieldOfView, part);
}

MEMBERS(TargetGroup, Component, Center, Radius)
MEMBERS(VirtualCamera, Component, m_lookAt, m_follow, m_offset, m_framingSize, m_fieldOfView, m_priority, m_rail,
        m_leastView)
MEMBERS(CameraRig, Component, m_damping)
