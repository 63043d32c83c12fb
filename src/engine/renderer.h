// What stands in the scene beside the interface: models, pictures, lines. They keep what they are to be drawn with.
#pragma once

#include "engine/component.h"
#include "engine/material.h"

class Sprite;

class Renderer : public Component {
 public:
  // The first material as this renderer's own: it is copied when first asked for, so that a change shows here alone.
  // Nothing when there is none.
  const Ref<Material>& material();
  void SetMaterial(Ref<Material> material);
  List<Ref<Material>> m_materials;  // as they were given, perhaps shared

  std::string m_sortingLayer = "Default";
  int m_sortingOrder = 0;

 private:
  Ref<Material> m_own;
};

class MeshRenderer : public Renderer {};
class SkinnedMeshRenderer : public Renderer {};

class SpriteRenderer : public Renderer {
 public:
  Ref<Sprite> m_sprite;
  Color m_color;
};

class LineRenderer : public Renderer {
 public:
  List<Vector3> m_points;
};
