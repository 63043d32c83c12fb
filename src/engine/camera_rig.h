// Virtual cameras define viewpoints; the rig on the real camera moves it to the leading one.
#pragma once

#include "engine/camera.h"

// Several targets that a camera frames together. Entries are created on first access.
class TargetGroup : public Component {
 public:
  struct Entry {
    Live<Object> target;
    float weight = 1;
    float radius = 0;
  };
  Entry& At(size_t place);
  const std::vector<Entry>& entries() const { return m_entries; }
  // The bounding sphere of the live targets; without any, a sphere around the group's own position.
  Vector3 Center() const;
  float Radius() const;

 private:
  std::vector<Entry> m_entries;
};

// A viewpoint at its object's position. It keeps its offset from a target to follow, and backs away until a group to
// look at fits the picture.
class VirtualCamera : public Component {
 public:
  Live<Object> m_lookAt, m_follow;
  Vector3 m_offset{0, 0, -5};  // from the followed target, in that target's local space
  float m_framingSize = 1;     // how much of the picture's height a group fills
  float m_fieldOfView = 60;
  int m_priority = 0;  // the highest wins; among equals, the one enabled last
  // A camera on a rail takes its object's place for the point that it looks at, slides at most m_rail units sideways
  // from there, and fits its group into the picture's width. It never shows less than m_leastView, in units.
  float m_rail = 0;
  Vector2 m_leastView;

  Vector3 Place(Quaternion direction) const;
  Quaternion Direction() const;
  void OnEnable() override;
  void OnDisable() override;

 private:
  Vector3 PlaceOnRail(const TargetGroup& group, Quaternion direction) const;
  float DistanceFor(float half_height) const;
};

// Moves the camera on its object.
class CameraRig : public Component {
 public:
  VirtualCamera* Leader() const;  // null when no virtual camera is enabled
  void LateUpdate() override;
  int Order() const override;

  float m_damping = 0.3f;  // seconds in which it covers most of the way to a new place; a resized window takes none

 private:
  Vector2 m_placedFor;  // the window's size
};
