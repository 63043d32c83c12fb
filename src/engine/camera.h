// Where the scene is seen from. A camera looks along its object's z axis. Screen points count from the lower left
// corner (see screen.h). Wherever a camera is asked for, none stands for the plain view of the interface, in which a
// unit is a pixel and the middle of the window is the origin.
#pragma once

#include <optional>

#include "engine/component.h"
#include "engine/material.h"

struct Ray {
  Vector3 origin, direction;  // of length 1
};

class Camera : public Component {
 public:
  static Camera* Main();  // the first active one whose object has the tag "MainCamera"; nothing when there is none

  // Screen points have the distance in front of the camera as their z; it is below 0 for what lies behind.
  Vector3 ToScreen(Vector3 world) const;
  Vector3 ToWorld(Vector3 screen) const;
  Ray RayThrough(Vector2 screen_point) const;
  Vector2 ViewSize() const;  // of the window or of the texture that it draws into, in pixels
  void LookAt(Vector3 world);

  Matrix View() const;  // from the world to the camera
  Matrix Projection() const;

  bool m_perspective = false;
  float m_fieldOfView = 60;  // with perspective: from the lower to the upper edge, in degrees
  float m_halfHeight = 0;    // without: half of the height that is seen, in units of the world; 0 makes a unit a pixel
  float m_near = 0.3f, m_far = 1000;
  Color m_background{0, 0, 0, 1};
  Ref<RenderTexture> m_target;  // none: the window
  // Drawn with instead of the materials' own shaders where the tag named beside it has the same value.
  std::string m_replacementShader, m_replacementTag;
  // Added to where the object stands and how it is turned, in its own directions; a shake sets them.
  Vector3 m_shift, m_turn;

 private:
  Quaternion Direction() const;
  Vector3 Eye() const;
  float PixelsPerUnit() const;  // at the distance 1 with perspective, at any distance without
};

Ray RayThrough(Vector2 screen_point, const Camera* camera = nullptr);
Vector2 ToScreen(Vector3 world, const Camera* camera = nullptr);

// Where the plane of an interface object is seen at a screen point, measured from the object's pivot. Nothing when the
// plane is seen from its edge or lies behind the camera.
std::optional<Vector2> ScreenToLocal(const Object& object, Vector2 screen_point, const Camera* camera = nullptr);
bool ContainsScreenPoint(const Object& object, Vector2 screen_point, const Camera* camera = nullptr);
