#include "engine/draw_looks.h"

#include <typeindex>

#include "engine/draw_order.h"
#include "engine/graphic.h"
#include "engine/sprite.h"

namespace {

void DrawText(Painter& painter, const Component& component, const DrawnPlace& drawn) {
  auto& text = static_cast<const Text&>(component);
  if (text.m_text.empty()) return;
  Vector2 size = drawn.place.size / drawn.scale.y;  // in units of the text
  auto block = Fonts::Arrange(text.Runs(), text.m_wraps ? size.x : 0);
  constexpr float kShares[] = {0, 0.5f, 1};  // left, center, right and top, middle, bottom
  float top = (size.y - block->size.y) * kShares[int(text.m_verticalAlign)];
  for (const TextLine& line : block->lines) {
    Vector2 corner{(size.x - line.width) * kShares[int(text.m_align)], top + line.top};
    painter.Text(drawn.place, corner * drawn.scale.y, *block, line, drawn.scale, drawn.Faded(text.m_color),
                 drawn.Faded(text.m_outline));
  }
}

Placement Fitted(const Placement& place, Vector2 wanted) {
  if (wanted.x <= 0 || wanted.y <= 0) return place;
  Placement fitted = place;
  fitted.size = wanted * std::min(place.size.x / wanted.x, place.size.y / wanted.y);
  return fitted;
}

void DrawImage(Painter& painter, const Component& component, const DrawnPlace& drawn) {
  auto& image = static_cast<const Image&>(component);
  Color color = drawn.Faded(image.m_color);
  ClipArea clip = painter.clip();
  if (image.m_fill < 1) {
    float share = std::clamp(image.m_fill, 0.0f, 1.0f);
    Vector2 size = drawn.place.size, shown = size * (image.m_fillVertical ? Vector2{1, share} : Vector2{share, 1});
    painter.SetClip(clip.And(ClipArea::Of(drawn.place.Part({0, size.y - shown.y}, shown))));
  }
  if (image.m_sprite) {
    painter.Picture(image.m_keepsAspect ? Fitted(drawn.place, image.m_sprite->size()) : drawn.place, *image.m_sprite,
                    color);
  } else {
    float radius = drawn.Pixels(image.m_radius);
    if (image.m_shadow > 0) {
      Placement below = drawn.place;
      below.center.y += drawn.Pixels(image.m_shadow) / 3;
      painter.Shadow(below, {0, 0, 0, 0.35f * color.a}, radius, drawn.Pixels(image.m_shadow));
    }
    painter.Box(drawn.place, color, radius);
    if (image.m_border > 0)
      painter.Border(drawn.place, drawn.Faded(image.m_borderColor), radius, drawn.Pixels(image.m_border));
  }
  painter.SetClip(clip);
}

template <class T>
bool Is(const Component& component) {
  return dynamic_cast<const T*>(&component) != nullptr;
}

struct Entry {
  bool (*fits)(const Component&);
  ClassLook look;
};
// The first that fits a class counts.
const Entry kLooks[] = {
    {Is<Text>, {.draw = DrawText}},        {Is<Image>, {.draw = DrawImage}}, {Is<Canvas>, {.is_canvas = true}},
    {Is<CanvasGroup>, {.is_group = true}}, {Is<Mask>, {.clips = true}},
};

}  // namespace

const ClassLook& LookOf(const Component& component) {
  static std::unordered_map<std::type_index, const ClassLook*> known;
  auto [place, fresh] = known.try_emplace(typeid(component), nullptr);
  if (fresh) {
    static const ClassLook nothing;
    auto entry = std::ranges::find_if(kLooks, [&](const Entry& entry) { return entry.fits(component); });
    place->second = entry == std::end(kLooks) ? &nothing : &entry->look;
  }
  return *place->second;
}
