// What makes a tree of rectangles a part of the interface: canvases, their scaling, and groups that fade or block.
#pragma once

#include "engine/component.h"

class Camera;

// Draws the graphics below it. Nested canvases without an order of their own belong to the one above.
class Canvas : public Component {
 public:
  Live<Camera> m_camera;
  std::string m_sortingLayer = "Default";
  bool m_overrideSorting = false;

  int SortingOrder() const { return m_sortingOrder; }
  void SetSortingOrder(int order);
  bool IsRoot() const;  // no canvas above it
  void OnEnable() override;

  int m_sortingOrder = 0;
};

// Fits a root canvas to the window: everything below is laid out for the reference size and scaled as a whole.
class CanvasScaler : public Component {
 public:
  // Matches the width in a window narrower than the reference, else the height. Called automatically when the window is
  // resized.
  void Fit();
  void OnEnable() override;

  Vector2 m_referenceResolution{1920, 1080};
  float m_match = 0;  // 0 fits the width, 1 the height
};

class CanvasGroup : public Component {
 public:
  float m_alpha = 1;  // 0 is invisible but not inactive
  bool m_interactable = true;
  bool m_blocksPointer = true;  // false lets the pointer pass through all descendants
  bool m_ignoreParentGroups = false;
};
