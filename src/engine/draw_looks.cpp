/*
 * Maps the class of a component to the function that draws it and to flags that tell the tree
 * walks what it means to them. LookOf works this out once for each type and keeps the result. The
 * drawing functions get a place in pixels with the inherited alpha and control state, and read the
 * painter's clip as it was set for them; DrawnPlace::Shown and Pixels turn a component's own
 * colours and lengths into those on the screen. The focus frame has a look of its own, which
 * belongs to no class.
 */
#include "engine/draw_looks.h"

#include <typeindex>

#include "engine/camera_effects.h"
#include "engine/draw_order.h"
#include "engine/draw_scene.h"
#include "engine/graphic.h"
#include "engine/material.h"
#include "engine/outline.h"
#include "engine/particles.h"
#include "engine/pixel_texture.h"
#include "engine/screen.h"
#include "engine/sprite.h"
#include "engine/style.h"
#include "engine/text_field.h"
#include "engine/text_mesh.h"
#include "engine/world.h"

namespace {

constexpr float kShadow = 0.35f;
// Laid over a control's area: 8% white lightens it under the pointer, 22% black darkens it while
// held.
constexpr Color kOver{1, 1, 1, 0.08f}, kHeld{0, 0, 0, 0.22f};

void DrawText(Painter& painter, const Component& component, const DrawnPlace& place) {
  auto& text = static_cast<const Text&>(component);
  if (text.m_text.empty()) return;
  DrawnPlace drawn = place;
  List<TextRun> runs = text.Runs();
  // Runs with colours of their own would stay colourful, so they lose them and fall back on the
  // text's colour, which Shown turns grey.
  if ((drawn.grey = IsGrey(text.m_material.get())))
    for (TextRun& run : runs) run.color.reset();
  // A place 200 pixels wide at a scale of 2 leaves 100 units for the line breaks.
  Vector2 size = drawn.place.size / drawn.scale.y;  // in units of the text
  // A width of 0 stands for no wrapping.
  auto block = Fonts::Arrange(runs, text.m_wraps ? size.x : 0);
  auto outline = text.Get<Outline>();
  // A disabled outline counts as none: the text's own outline colour is then used, with a width of
  // 0.
  if (outline && !outline->IsEnabled()) outline = nullptr;
  TextMesh mesh;
  for (Component* other : text.object()->components())
    if (auto* effect = CastTo<TextMeshEffect>(other); effect && effect->IsEnabled()) {
      // Built when the first enabled effect turns up; later effects change the same mesh, so their
      // order on the object matters.
      if (mesh.empty()) mesh = MeshOf(text, size, *block);
      effect->ModifyMesh(mesh);
    }
  Color color = drawn.Shown(text.m_color);
  // The mesh draws the letters themselves further down; a visible fill here would show them twice.
  if (!mesh.empty()) color.a = 0;  // the outline alone
  for (const TextLine& line : block->lines)
    painter.Text(drawn.place, LineCorner(text, size, *block, line) * drawn.scale.y, *block, line, drawn.scale, color,
                 drawn.Shown(outline ? outline->m_color : text.m_outline), outline ? outline->Width() : 0);
  // Grey and alpha come last, on top of whatever colours the effects have left.
  for (TextVertex& vertex : mesh) vertex.color = drawn.Shown(vertex.color);
  painter.Letters(drawn.place, *block, mesh, {drawn.scale.y, drawn.scale.y});
}

// Stands in for a missing picture: a faint frame around a disc.
void DrawPlaceholder(Painter& painter, const DrawnPlace& drawn) {
  static const Color frame = Style::ReadColor("line");
  // Small places get smaller corners: at a height of 30 pixels the radius is at most 5.
  float radius = std::min(drawn.Pixels(8), drawn.place.size.y / 6);
  painter.Box(drawn.place, drawn.Shown({frame.r, frame.g, frame.b, 0.35f}), radius);
  painter.Border(drawn.place, drawn.Shown(frame), radius, drawn.Pixels(1));
  Placement disc = drawn.place;
  // 40% of the shorter side but at most 96 units: at a scale of 1, 200 by 100 gives 40 pixels and
  // 400 by 300 gives 96 instead of 120.
  float diameter = std::min(std::min(disc.size.x, disc.size.y) * 0.4f, drawn.Pixels(96));
  disc.size = {diameter, diameter};
  painter.Box(disc, drawn.Shown(frame), diameter / 2);
}

// The largest rectangle of these proportions within the place.
Placement Fitted(const Placement& place, Vector2 proportions) {
  // Without usable proportions the whole place is filled, which also keeps zero out of the
  // divisions below.
  if (proportions.x <= 0 || proportions.y <= 0) return place;
  Placement fitted = place;
  // Square proportions in 200 by 100 give 100 by 100; the middle stays where it was.
  fitted.size = proportions * std::min(place.size.x / proportions.x, place.size.y / proportions.y);
  return fitted;
}

void DrawArea(Painter& painter, const Image& image, const DrawnPlace& drawn) {
  float radius = drawn.Pixels(image.m_radius);
  if (image.m_shadow > 0) {
    Placement below = drawn.place;
    // Downwards by a third of the shadow's size: 12 pixels of shadow sit 4 pixels lower.
    below.center.y += drawn.Pixels(image.m_shadow) / 3;
    // The shadow fades with the area: at half alpha it has 0.35 * 0.5 = 0.175.
    painter.Shadow(below, drawn.Shown({0, 0, 0, kShadow * image.m_color.a}), radius, drawn.Pixels(image.m_shadow));
  }
  painter.Box(drawn.place, drawn.Shown(image.m_color), radius);
  if (image.m_border > 0)
    painter.Border(drawn.place, drawn.Shown(image.m_borderColor), radius, drawn.Pixels(image.m_border));
}

// What the pointer and the keys do with a control.
void DrawState(Painter& painter, const Image& image, const DrawnPlace& drawn) {
  float radius = drawn.Pixels(image.m_radius);
  // Only plain areas are highlighted: invisible ones just catch the pointer, and pictures have other outlines.
  if (image.m_color.a > 0 && !image.m_sprite) {
    if (drawn.look == ControlLook::Over) painter.Box(drawn.place, drawn.Shown(kOver), radius);
    if (drawn.look == ControlLook::Held) painter.Box(drawn.place, drawn.Shown(kHeld), radius);
  }
  if (auto* field = dynamic_cast<const TextField*>(drawn.control); field && field->IsEdited())
    painter.Border(drawn.place, drawn.Shown(Style::ReadColor("selected")), radius, drawn.Pixels(3));
}

// What reaches beyond the window, as what takes a press anywhere does, is framed along its edges.
Placement WithinWindow(const Placement& place) {
  // Cutting along the window's edges works for upright rectangles alone.
  if (place.angle != 0) return place;
  const Vector2 from = place.Corner(), to = from + place.size;
  const Vector2 corner{std::max(from.x, 0.0f), std::max(from.y, 0.0f)};
  const Vector2 end{std::min(to.x, float(Screen::Width())), std::min(to.y, float(Screen::Height()))};
  return Placement::At(corner, end - corner);
}

void DrawFocusFrame(Painter& painter, const Component& component, const DrawnPlace& drawn) {
  if (auto field = component.Get<TextField>(); field && field->IsEdited()) return;  // has a frame of its own
  auto image = component.Get<Image>();
  // At least 2 pixels, so that the gap doesn't vanish at small scales: 5 units at a scale of 0.2
  // would be 1.
  const float gap = std::max(std::round(drawn.Pixels(5)), 2.0f);
  const float radius = image ? drawn.Pixels(image->m_radius) : 0;
  // Lists end right at their entries.
  const int reach = int(gap);
  const ClipArea clip = painter.clip();
  // Widened by the gap, or the frame of an entry at the edge of a list would be cut off. It isn't
  // put back, since DrawWorld sets the clip before each thing it draws.
  painter.SetClip({clip.left - reach, clip.top - reach, clip.right + reach, clip.bottom + reach});
  painter.Border(WithinWindow(drawn.place.Grown(gap)), drawn.Shown(Style::ReadColor("selected")), radius + gap,
                 drawn.Pixels(3));
}

void DrawImage(Painter& painter, const Component& component, const DrawnPlace& place) {
  auto& image = static_cast<const Image&>(component);
  DrawnPlace drawn = place;
  const Material* material = image.m_material.get();
  drawn.grey = IsGrey(material);
  ClipArea clip = painter.clip();
  // A partly filled image is clipped, not squeezed. With 200 by 20 pixels and a horizontal fill of
  // 0.25, the visible part is 50 by 20 at corner (0, 0), or at (150, 0) when filled from the end.
  if (image.m_fill < 1) {
    float share = std::clamp(image.m_fill, 0.0f, 1.0f);
    Vector2 size = drawn.place.size, shown = size * (image.m_fillVertical ? Vector2{1, share} : Vector2{share, 1});
    Vector2 corner = image.m_fillFromEnd ? Vector2{size.x - shown.x, 0} : Vector2{0, size.y - shown.y};
    painter.SetClip(clip.And(ClipArea::Of(drawn.place.Part(corner, shown))));
  }
  if (image.m_sprite)
    DrawShaded(painter, image.m_keepsAspect ? Fitted(drawn.place, ShownSize(*image.m_sprite, material)) : drawn.place,
               *image.m_sprite, place.Shown(image.m_color), material);
  else if (image.LacksPicture())
    DrawPlaceholder(painter, drawn);
  else
    DrawArea(painter, image, drawn);
  // Put back first, so that highlights cover the whole area and not just the filled part.
  painter.SetClip(clip);
  DrawState(painter, image, drawn);
}

// Points that code has written, or the view of the camera that draws into the texture; a film and an empty one show as
// a missing picture.
void DrawRawImage(Painter& painter, const Component& component, const DrawnPlace& drawn) {
  auto& image = static_cast<const RawImage&>(component);
  if (auto* points = dynamic_cast<PixelTexture*>(image.m_texture.get()))
    return painter.Picture(drawn.place, *points->Picture(), drawn.Shown(image.m_color));
  // The first enabled camera with this texture as its target is drawn straight into the rectangle.
  // This can't recurse, since a scene leaves out everything below a canvas and has no case for raw
  // images.
  if (image.m_texture)
    for (const Object* root : World::Current().roots())
      for (const Camera* camera : root->AllBelow<Camera>(false))
        if (camera->IsEnabled() && camera->m_target == image.m_texture) {
          DrawScene(painter, *camera, drawn.place);
          if (IsBlurred(*camera)) painter.Blur(drawn.place);
          return;
        }
  if (image.m_color.a > 0) DrawPlaceholder(painter, drawn);
}

void DrawEffect(Painter& painter, const Component& component, const DrawnPlace& drawn) {
  auto& effect = static_cast<const ParticleSystem&>(component);
  // One unit of the effect reaches from the middle of its rectangle to the farther edge; plain rings stay within that.
  const float unit = std::max(drawn.place.size.x, drawn.place.size.y) / 2 /
                     (effect.m_sprite ? 1 : std::max(effect.m_startSize, 0.01f));
  if (effect.IsPlaying()) DrawParticles(painter, effect, {drawn.place.center, {unit, unit}}, drawn.alpha);
}

template <class T>
bool Is(const Component& component) {
  return dynamic_cast<const T*>(&component) != nullptr;
}

// Derived classes match too, and the first match decides. The classes in the last return have no
// drawing function, so Collect in draw.cpp reads their flags but draws nothing for them. The
// answer is kept for the type, so it must not depend on the state of one component.
ClassLook FindLook(const Component& component) {
  if (Is<Text>(component)) return {.draw = DrawText};
  if (Is<Image>(component)) return {.draw = DrawImage};
  if (Is<RawImage>(component)) return {.draw = DrawRawImage};
  if (Is<ParticleSystem>(component)) return {.draw = DrawEffect, .is_effect = true};
  return {.is_canvas = Is<Canvas>(component),
          .is_group = Is<CanvasGroup>(component),
          .is_control = Is<Control>(component),
          .clips = Is<Mask>(component),
          .is_renderer = Is<Renderer>(component),
          .is_sorting_group = Is<SortingGroup>(component)};
}

}  // namespace

const ClassLook& LookOf(const Component& component) {
  // By the address of its type, since a type_index would hash the name each time.
  static std::unordered_map<const std::type_info*, ClassLook> known;
  auto place = known.find(&typeid(component));
  // References into an unordered_map survive later insertions, so callers may keep the address of
  // a look.
  if (place == known.end()) place = known.emplace(&typeid(component), FindLook(component)).first;
  return place->second;
}

const ClassLook& FocusLook() {
  static const ClassLook look{.draw = DrawFocusFrame};
  return look;
}
