// A camera looks along its object's z axis. Screen points count from the lower left corner (see screen.h). Wherever a
// camera is a parameter, null means the interface's flat view: one unit is one pixel, and the origin is the middle of
// the window.
#pragma once

#include <optional>

#include "engine/component.h"
#include "engine/material.h"

struct Ray {
  Vector3 origin, direction;  // of length 1
};

class Camera : public Component {
 public:
  static Camera* Main();  // an active one whose object has the tag "MainCamera", or null

  // The z of a screen point is its distance in front of the camera, negative behind it.
  Vector3 ToScreen(Vector3 world) const;
  Vector3 ToWorld(Vector3 screen) const;
  Ray RayThrough(Vector2 screen_point) const;
  Vector2 ViewSize() const;  // of the window or of the texture that it draws into, in pixels
  void LookAt(Vector3 world);

  Matrix View() const;  // from the world to the camera
  Matrix Projection() const;

  bool m_perspective = false;
  float m_fieldOfView = 60;  // perspective: vertical, in degrees
  float m_halfHeight = 0;    // orthographic: half the visible height in world units; 0 makes a unit a pixel
  float m_near = 0.3f, m_far = 1000;
  Color m_background{0, 0, 0, 1};
  Ref<RenderTexture> m_target;  // null: the window
  // A replacement shader, used for the materials that have the same value for the tag named beside it.
  std::string m_replacementShader, m_replacementTag;
  // Offsets to the object's position and rotation, in local space; a shake sets them.
  Vector3 m_shift, m_turn;

 private:
  Quaternion Direction() const;
  Vector3 Eye() const;
  float PixelsPerUnit() const;  // at the distance 1 with perspective, at any distance without
};

Ray RayThrough(Vector2 screen_point, const Camera* camera = nullptr);
Vector2 ToScreen(Vector3 world, const Camera* camera = nullptr);

// Projects a screen point onto the plane of an interface object, relative to the object's pivot. Empty when the plane
// is seen edge-on or lies behind the camera.
std::optional<Vector2> ScreenToLocal(const Object& object, Vector2 screen_point, const Camera* camera = nullptr);
bool ContainsScreenPoint(const Object& object, Vector2 screen_point, const Camera* camera = nullptr);
