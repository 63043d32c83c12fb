/*
 * Gives a renderer a copy of its first material on demand, and registers the renderers' fields.
 */
#include "engine/renderer.h"

#include "engine/sprite.h"

const Ref<Material>& Renderer::material() {
  if (m_materials.empty()) return m_own = nullptr;
  // m_own remembers which copy was put into the list, so further calls return it. Once another
  // material stands in the first place, the next call copies that one.
  if (!m_own || m_materials[0] != m_own)
    m_materials[0] = m_own = m_materials[0] ? New<Material>(*m_materials[0]) : nullptr;
  return m_own;
}

void Renderer::SetMaterial(Ref<Material> material) {
  if (m_materials.empty()) m_materials.resize(1);
  m_materials[0] = std::move(material);
}

MEMBERS(Renderer, Component, m_materials, m_sortingLayer, m_sortingOrder)
MEMBERS(PictureRenderer, Renderer, m_sprite, m_color, m_cell, m_columns, m_rows, m_pivot, m_pixelsPerUnit)
MEMBERS(MeshRenderer, PictureRenderer)
MEMBERS(SkinnedMeshRenderer, PictureRenderer)
MEMBERS(SpriteRenderer, PictureRenderer)
MEMBERS(SortingGroup, Component, m_alpha)
MEMBERS(LineRenderer, Renderer, m_points)
