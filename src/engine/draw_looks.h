// How each class of component is drawn.
#pragma once

#include "engine/control.h"
#include "engine/shading.h"

// Where a component's object lies on the screen.
struct DrawnPlace {
  Placement place;
  Vector2 scale{1, 1};  // pixels to a unit of the object, across and upwards
  float alpha = 1;
  bool grey = false;
  const Control* control = nullptr;  // on the same object
  ControlLook look = ControlLook::Normal;

  float Pixels(float units) const { return units * scale.y; }
  // A colour as it appears here.
  Color Shown(Color color) const {
    if (grey) color = Greyed(color);
    return {color.r, color.g, color.b, color.a * alpha};
  }
};

// How a class is drawn; looked up once for each class.
struct ClassLook {
  void (*draw)(Painter& painter, const Component& component, const DrawnPlace& place) = nullptr;
  bool is_canvas = false, is_group = false, is_control = false;
  bool clips = false;  // clips its descendants to the object's rectangle
  bool is_effect = false, is_renderer = false, is_sorting_group = false;  // in the scene beside the interface
};
const ClassLook& LookOf(const Component& component);
// The frame around what has the keyboard focus; drawn for any one of its components.
const ClassLook& FocusLook();
