// Cameras that are led: virtual cameras say where to look from, and the rig on the real one goes there.
#pragma once

#include "engine/camera.h"

// Several things that a camera looks at as one. Entries are made when first asked for.
class TargetGroup : public Component {
 public:
  struct Entry {
    Live<Object> target;
    float weight = 1;
    float radius = 0;
  };
  Entry& At(size_t place);
  const std::vector<Entry>& entries() const { return m_entries; }
  // A ball about all targets that are there; one about the group's own place when there is none.
  Vector3 Center() const;
  float Radius() const;

 private:
  std::vector<Entry> m_entries;
};

// Stands where its object stands; with something to follow it keeps its distance to that, with a group to look at it
// goes back as far as the whole group needs.
class VirtualCamera : public Component {
 public:
  Live<Object> m_lookAt, m_follow;
  Vector3 m_offset{0, 0, -5};  // from what it follows, in the directions of that
  float m_framingSize = 1;     // how much of the picture's height a group fills
  float m_fieldOfView = 60;
  int m_priority = 0;  // the highest leads; of equal ones that which was enabled last

  Vector3 Place(Quaternion direction) const;
  Quaternion Direction() const;
  void OnEnable() override;
  void OnDisable() override;
};

// Leads the camera on its object.
class CameraRig : public Component {
 public:
  VirtualCamera* Leader() const;  // nothing when no virtual camera is enabled
  void LateUpdate() override;
  int Order() const override;

  float m_damping = 0.3f;  // seconds in which it covers most of the way to a new place

 private:
  bool m_placed = false;
};
