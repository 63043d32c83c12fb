/*
 * Draws the part of the world that stands outside canvases, as one camera sees it. A ScenePainter
 * lives for a single drawing: it walks the tree, notes each visible thing with its order, distance
 * and place in pixels, sorts them from back to front and paints them within the target rectangle.
 * The common measure is the unit placement, the square that one unit of an object covers on the
 * screen, from which pictures and particles get their own places. DrawParticles can also be called
 * by itself with such a square, as effects on a canvas do.
 */
#include "engine/draw_scene.h"

#include "engine/axes.h"
#include "engine/camera.h"
#include "engine/draw_looks.h"
#include "engine/particles.h"
#include "engine/shading.h"
#include "engine/sprite.h"
#include "engine/style.h"
#include "engine/world.h"

namespace {

constexpr float kRingSeconds = 1.2f;  // in which a ring of an effect without a picture spreads
constexpr float kLineWidth = 3;       // pixels
constexpr float kGlowPerPower = 0.5f;
constexpr float kDegrees = 180 / std::numbers::pi_v<float>;

// A rectangle given in units, y upwards and turned counterclockwise, within the seen square of one unit.
Placement PlaceIn(const Placement& unit, Vector2 center, Vector2 size, float angle = 0) {
  const float side = unit.mirrored ? -1 : 1, turn = unit.angle / kDegrees;
  // Units have y upwards and pixels downwards, hence the minus; a mirrored unit also flips x.
  const Vector2 offset{side * center.x * unit.size.x, -center.y * unit.size.y};
  // Turns clockwise on the screen: at a scale of 100 pixels and an angle of 90, the point (1, 0)
  // lands 100 pixels below the middle.
  const float cosine = std::cos(turn), sine = std::sin(turn);
  // Placements count angles clockwise, so a counterclockwise one is subtracted, or added when
  // mirrored.
  return {unit.center + Vector2{offset.x * cosine - offset.y * sine, offset.x * sine + offset.y * cosine},
          size * unit.size, unit.angle - side * angle, unit.mirrored};
}

Color Multiplied(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }

// A picture of a model: tinted by _Color, faded by _Alpha, then covered by frost, a flash and the glow of a selection.
void DrawLit(Painter& painter, const Placement& place, const PictureRenderer& part, const Material* material,
             float group_alpha) {
  Color color = part.m_color;
  if (material && material->Has("_Color")) color = Multiplied(color, material->Get<Color>("_Color"));
  color.a *= group_alpha * (material && material->Has("_Alpha") ? material->Get<float>("_Alpha") : 1);
  PictureLook look{.cell = {part.m_cell, part.m_columns, part.m_rows}, .start = {}, .moves = true};
  painter.Picture(place, *part.m_sprite, color, look);
  if (!material) return;
  look.tone = PictureTone::White;
  // Paints the picture's shape in one colour over the picture. The cover takes on the picture's
  // alpha, so a faded picture doesn't keep a strong cover.
  auto cover = [&](Color with) {
    with.a *= color.a;
    if (with.a > 0) painter.Picture(place, *part.m_sprite, with, look);
  };
  for (const char* name : {"_VertexColor", "_MaskColor"})
    if (material->Has(name)) cover(material->Get<Color>(name));
  // A power of 1.4 covers with an alpha of 0.4 * 0.5 = 0.2; at 1 there is no glow.
  cover({1, 1, 0.9f, (material->Get<float>("_TotalPower") - 1) * kGlowPerPower});
}

class ScenePainter {
 public:
  ScenePainter(Painter& painter, const Camera& camera, const Placement& into)
      : m_painter(painter), m_camera(camera), m_into(into), m_view(camera.ViewSize()) {
    const Quaternion direction = camera.object()->Rotation();
    // The camera's own axes in the world; UnitOf measures the turn of objects against them.
    m_right = direction * Vector3(1, 0, 0);
    m_up = direction * Vector3(0, 1, 0);
  }

  void Draw() {
    for (const Object* root : World::Current().roots()) Collect(*root, {}, {});
    if (m_things.empty()) return;
    // Negated so that the farthest comes first: within one order, a distance of 5 is drawn before
    // 2. The sort has to be stable, since things below a SortingGroup share one distance and rely
    // on tree order.
    std::ranges::stable_sort(m_things, {}, [](const Thing& thing) { return std::pair(thing.order, -thing.distance); });
    ClipArea clip = m_painter.clip();
    // Narrowed, not replaced, since a view within a canvas may already be clipped by a mask.
    m_painter.SetClip(clip.And(ClipArea::Of(m_into)));
    for (const Thing& thing : m_things) Guard("drawing the scene", [&] { Draw(thing); });
    m_painter.SetClip(clip);
  }

 private:
  struct Group {
    // Empty until a SortingGroup is met; from there on it stands in for the distances of the
    // things below.
    std::optional<float> distance;
    float alpha = 1;
  };
  struct Thing {
    const Component* component;
    int order;
    float distance, alpha;
    Placement unit;
  };

  Vector2 ToPixels(Vector3 seen) const {
    // The view's middle falls on the middle of the rectangle. One factor serves both directions:
    // 400 pixels for a view 800 high give 0.5, so a point 100 above the middle is seen 50 pixels
    // higher.
    return m_into.center + (seen.xy() - m_view / 2) * Vector2{1, -1} * (m_into.size.y / m_view.y);
  }

  // Pictures aren't foreshortened: of the object's turn they show what lies in the plane of the view.
  Placement UnitOf(const Axes& axes, Vector3 seen) const {
    // Pixels to a unit at this depth, measured by projecting a second point one unit to the
    // camera's right.
    const float pixels = Length(ToPixels(m_camera.ToScreen(axes.origin + m_right)) - ToPixels(seen));
    Vector2 right{Dot(axes.x, m_right), Dot(axes.x, m_up)}, up{Dot(axes.y, m_right), Dot(axes.y, m_up)};
    Placement unit{ToPixels(seen), Vector2{Length(axes.x), Length(axes.y)} * pixels};
    unit.mirrored = right.x * up.y < right.y * up.x;
    if (unit.mirrored) right = right * -1;
    // Tiny slopes are rounding noise from the products above; ignoring them keeps upright pictures
    // unturned.
    if (std::abs(right.y) > 1e-4f || right.x < 0) unit.angle = std::atan2(-right.y, right.x) * kDegrees;
    return unit;
  }

  void Collect(const Object& object, const Axes& above, Group group) {
    if (!object.IsActive()) return;
    const SortingGroup* sorted = nullptr;
    // A pass of its own, so that a group applies to components listed before it and a canvas
    // leaves out its whole subtree before anything is noted.
    for (const Component* component : object.components()) {
      const ClassLook& look = LookOf(*component);
      if (look.is_canvas) return;
      if (look.is_sorting_group) sorted = static_cast<const SortingGroup*>(component);
    }
    const Axes axes = above.Of(object);
    // The outermost group sets the distance, while the alphas of nested groups multiply. Each
    // thing keeps its own sorting order.
    if (sorted) group = {group.distance.value_or(m_camera.ToScreen(axes.origin).z), group.alpha * sorted->m_alpha};
    for (Component* component : object.components()) {
      const ClassLook& look = LookOf(*component);
      const auto* effect = look.is_effect ? static_cast<const ParticleSystem*>(component) : nullptr;
      const auto* renderer = look.is_renderer ? static_cast<const Renderer*>(component) : nullptr;
      if (effect ? !effect->IsPlaying() : !renderer || !renderer->Drawer().IsEnabled()) continue;
      const Vector3 seen = m_camera.ToScreen(axes.origin);
      // Skips the component but not the children, which may stand within the range.
      if (seen.z < m_camera.m_near || seen.z > m_camera.m_far) continue;
      m_things.push_back({component, effect ? effect->m_sortingOrder : renderer->m_sortingOrder,
                          group.distance.value_or(seen.z), group.alpha, UnitOf(axes, seen)});
    }
    for (const Object* child : object.children()) Collect(*child, axes, group);
  }

  void Draw(const Thing& thing) {
    if (auto* picture = dynamic_cast<const PictureRenderer*>(thing.component))
      DrawPicture(*picture, thing);
    else if (auto* effect = dynamic_cast<const ParticleSystem*>(thing.component))
      DrawParticles(m_painter, *effect, thing.unit, thing.alpha);
    else if (auto* line = dynamic_cast<const LineRenderer*>(thing.component))
      DrawLine(*line);
  }

  void DrawPicture(const PictureRenderer& renderer, const Thing& thing) {
    // Zero columns or rows would divide by zero below.
    if (!renderer.m_sprite || renderer.m_columns < 1 || renderer.m_rows < 1) return;
    const List<Ref<Material>>& materials = renderer.Drawer().m_materials;
    const Material* material = materials.empty() ? nullptr : materials[0].get();
    // One cell of the sheet in units: 400 by 200 pixels in 4 columns and 2 rows, at 100 pixels to
    // a unit, give 1 by 1.
    const Vector2 size = ShownSize(*renderer.m_sprite, material) / renderer.m_pixelsPerUnit *
                         Vector2{1 / float(renderer.m_columns), 1 / float(renderer.m_rows)};
    // With a pivot of (0.5, 0) a picture 1 unit high has its middle 0.5 above the origin, so it
    // stands on it.
    const Placement place = PlaceIn(thing.unit, (Vector2{0.5f, 0.5f} - renderer.m_pivot) * size, size);
    // Sprites with a material go through its shading; other pictures, and sprites without one, are
    // tinted and covered by DrawLit.
    if (material && dynamic_cast<const SpriteRenderer*>(&renderer))
      DrawShaded(m_painter, place, *renderer.m_sprite, Multiplied(renderer.m_color, {1, 1, 1, thing.alpha}), material);
    else
      DrawLit(m_painter, place, renderer, material, thing.alpha);
  }

  void DrawLine(const LineRenderer& line) {
    static const Color color = Style::ReadColor("selected");
    for (size_t i = 1; i < line.m_points.size(); ++i) {
      // The points are taken as world positions; the axes of the line's object play no part.
      const Vector2 from = ToPixels(m_camera.ToScreen(line.m_points[i - 1]));
      const Vector2 way = ToPixels(m_camera.ToScreen(line.m_points[i])) - from;
      // The pieces overlap, or a bent line would show their joints.
      m_painter.Box({from + way / 2, {Length(way) + kLineWidth, kLineWidth}, std::atan2(way.y, way.x) * kDegrees},
                    color);
    }
  }

  Painter& m_painter;
  const Camera& m_camera;
  Placement m_into;
  Vector2 m_view;
  Vector3 m_right, m_up;
  // Filled by Collect and sorted once; the component pointers are borrowed from the world.
  std::vector<Thing> m_things;
};

void DrawRings(Painter& painter, const ParticleSystem& effect, const Placement& unit, float alpha) {
  const float seconds = effect.PlayTime(), radius = std::max(unit.size.x, unit.size.y) * effect.m_startSize;
  // Two rings half a cycle apart; the second waits until 0.6 seconds have passed.
  for (float late : {0.0f, kRingSeconds / 2}) {
    if (seconds < late) continue;
    // After 1.5 seconds the first ring is at 0.3 / 1.2 = 0.25 of its way and the second at 0.9 /
    // 1.2 = 0.75.
    const float share = std::fmod(seconds - late, kRingSeconds) / kRingSeconds;
    // Fades to nothing just as the ring reaches its full size, so its jump back to a quarter of
    // the radius isn't seen as a cut.
    const Color color = Multiplied(effect.m_startColor, {1, 1, 1, 0.35f * (1 - share) * alpha});
    painter.Disc({unit.center, Vector2{2, 2} * (radius * (0.25f + 0.75f * share))}, color);
  }
}

}  // namespace

void DrawScene(Painter& painter, const Camera& camera, const Placement& into) {
  ScenePainter(painter, camera, into).Draw();
}

void DrawParticles(Painter& painter, const ParticleSystem& effect, const Placement& unit, float alpha) {
  if (!effect.m_sprite) return DrawRings(painter, effect, unit, alpha);
  // The width counts as 1 and the height follows the picture: 200 by 100 gives (1, 0.5) before the
  // stretch. The lower limit of 1 avoids a division by zero.
  const Vector2 shape = effect.m_sprite->size() / std::max(effect.m_sprite->size().x, 1.0f) * effect.m_stretch;
  // A number for which the effect has no particle at this moment is passed over.
  for (int number = 0; number < effect.m_count; ++number)
    if (const std::optional<Particle> particle = effect.At(number))
      painter.Picture(PlaceIn(unit, particle->place, shape * particle->size, particle->angle), *effect.m_sprite,
                      Multiplied(effect.m_startColor, {1, 1, 1, particle->alpha * alpha}),
                      {.cell = {}, .start = {}, .moves = true});
}
