// What stands in the scene beside the interface: models, pictures, lines. They keep what they are to be drawn with.
#pragma once

#include "engine/component.h"
#include "engine/material.h"

class Sprite;

class Renderer : public Component {
 public:
  // The first material as this renderer's own: it is copied when first asked for, so that a change shows here alone.
  // Null without a material.
  const Ref<Material>& material();
  void SetMaterial(Ref<Material> material);
  List<Ref<Material>> m_materials;  // as they were given, perhaps shared

  std::string m_sortingLayer = "Default";
  int m_sortingOrder = 0;

  // A merged renderer is switched on and off, and given its material, by the one that it was merged into.
  const Renderer& Drawer() const { return m_mergedInto ? *m_mergedInto : *this; }
  Live<Renderer> m_mergedInto;

 private:
  Ref<Material> m_own;
};

// Shows a picture, or one cell of a sheet, facing the camera.
class PictureRenderer : public Renderer {
 public:
  Ref<Sprite> m_sprite;
  Color m_color;
  int m_cell = 0, m_columns = 1, m_rows = 1;  // cells count row by row from the upper left
  Vector2 m_pivot{0.5f, 0.5f};                // the point of the cell that stands at the object, from its lower left
  float m_pixelsPerUnit = 100;
};

class SpriteRenderer : public PictureRenderer {};
// The rigid and the animated parts of a model. Their materials tint and fade them (content/ANIMATION.md).
class MeshRenderer : public PictureRenderer {};
class SkinnedMeshRenderer : public PictureRenderer {};

// Keeps what stands below it together when the scene is sorted by distance.
class SortingGroup : public Component {
 public:
  float m_alpha = 1;  // fades all that stands below it
};

class LineRenderer : public Renderer {
 public:
  List<Vector3> m_points;
};
