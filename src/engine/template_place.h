// The attributes that set an element's position and size.
#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/layout.h"
#include "engine/template_source.h"

class TemplatePlace {
 public:
  explicit TemplatePlace(Vector2 lengths) : m_lengths(lengths) {}
  // Consumes the attribute if it is one of these.
  bool Take(const TemplateAttribute& attribute);
  bool IsSet() const { return m_is_set; }
  void Apply(Object& object) const;

 private:
  void TakeAt(const std::string& words);
  bool TakeForLayout(const std::string& name, const std::string& text);

  bool m_is_set = false;
  bool m_has_rect = true;
  Vector2 m_lengths;
  Vector2 m_at{0.5f, 0.5f};  // of the parent's rectangle
  Vector3 m_position, m_angles, m_scale{1, 1, 1};
  Padding m_margin;
  std::optional<Vector2> m_pivot;
  std::optional<std::pair<Vector2, Vector2>> m_anchors;
  std::vector<std::function<void(LayoutItem&)>> m_for_layout;
};
