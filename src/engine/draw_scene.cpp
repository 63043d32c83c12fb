#include "engine/draw_scene.h"

#include "engine/animator.h"
#include "engine/box_collider.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "engine/particles.h"
#include "engine/shading.h"
#include "engine/sprite.h"
#include "engine/style.h"
#include "engine/world.h"

namespace {

constexpr float kFigureHeight = 1.8f;  // of a model that has no box, in units of the world
constexpr float kSpritePixels = 100;   // to such a unit
constexpr float kLeastNamed = 30;      // pixels; smaller figures get no name
constexpr float kRingSeconds = 1.2f;   // in which a ring of an effect spreads
constexpr float kLineWidth = 3;        // pixels
constexpr int kGroundStrips = 48;

// A name always gives the same colour, none of them loud.
Color ColorOf(std::string_view name) {
  float hue = float(std::hash<std::string_view>()(name) % 360) / 60;
  auto part = [&](float offset) {
    float place = std::fmod(hue + offset, 6.0f);
    return 0.38f + 0.3f * std::clamp(std::min(place, 4 - place), 0.0f, 1.0f);
  };
  return {part(0), part(4), part(2), 1};
}

Color Mixed(Color color, Color with, float share) {
  Color mixed = Lerp(color, with, share);
  mixed.a = color.a;
  return mixed;
}

// The top of a model: it has what moves or catches the pointer, or holds the parts themselves.
bool IsModel(const Object& object) {
  return object.Get<Animator>() || object.Get<BoxCollider>() || object.Get<SkinnedMeshRenderer>() ||
         std::ranges::any_of(object.children(), [](Object* child) { return child->Get<SkinnedMeshRenderer>(); });
}

class ScenePainter {
 public:
  ScenePainter(Painter& painter, const Camera& camera, const Placement& into)
      : m_painter(painter), m_camera(camera), m_into(into), m_view(camera.ViewSize()) {}

  void Draw() {
    for (const Object* root : World::Current().roots()) Collect(*root, false);
    if (m_things.empty()) return;
    ClipArea clip = m_painter.clip();
    m_painter.SetClip(clip.And(ClipArea::Of(m_into)));
    DrawGround();
    std::ranges::stable_sort(m_things, std::greater(), &Thing::distance);
    for (const Thing& thing : m_things) Guard("drawing the scene", [&] { thing.draw(); });
    m_painter.SetClip(clip);
  }

 private:
  struct Thing {
    float distance;
    std::function<void()> draw;
  };
  struct Seen {
    Vector2 point;
    float scale;  // pixels to a unit of the world at that distance
  };

  Seen See(Vector3 world) const {
    Vector3 point = m_camera.ToScreen(world);
    Vector3 beside = m_camera.ToScreen(world + m_camera.object()->Rotation() * Vector3(1, 0, 0));
    Vector2 share{point.x / m_view.x, 1 - point.y / m_view.y};
    return {m_into.Corner() + share * m_into.size, Length(beside.xy() - point.xy()) * m_into.size.y / m_view.y};
  }

  void Collect(const Object& object, bool in_model) {
    if (!object.IsActive() || object.Get<Canvas>()) return;
    float distance = m_camera.ToScreen(object.Position()).z;
    auto add = [&](std::function<void()> draw) {
      if (distance >= m_camera.m_near && distance <= m_camera.m_far) m_things.push_back({distance, std::move(draw)});
    };
    // All skinned parts of a model make one figure.
    if (!in_model && IsModel(object))
      if (auto part = object.FirstBelow<SkinnedMeshRenderer>(false)) {
        in_model = true;
        add([this, &object, part] { DrawFigure(object, *part); });
      }
    for (const Component* component : object.components()) {
      if (!component->IsEnabled()) continue;
      if (auto* sprite = dynamic_cast<const SpriteRenderer*>(component)) add([this, sprite] { DrawSprite(*sprite); });
      if (auto* line = dynamic_cast<const LineRenderer*>(component)) add([this, line] { DrawLine(*line); });
      if (auto* effect = dynamic_cast<const ParticleSystem*>(component); effect && effect->IsPlaying())
        add([this, effect] {
          Seen seen = See(effect->object()->Position());
          DrawRings(m_painter, *effect, seen.point, seen.scale * effect->m_startSize);
        });
    }
    for (const Object* child : object.children()) Collect(*child, in_model);
  }

  // A floor that comes out of the dark, from the horizon down.
  void DrawGround() {
    if (!m_camera.m_perspective) return;
    Vector3 forward = m_camera.object()->Rotation() * Vector3(0, 0, 1);
    if (std::hypot(forward.x, forward.z) < 0.2f) return;  // it looks straight up or down
    Vector3 far = m_camera.object()->Position() + Normalized({forward.x, 0, forward.z}) * m_camera.m_far;
    Vector2 corner = m_into.Corner(), end = corner + m_into.size;
    float horizon = std::max(See(far).point.y, corner.y), height = end.y - horizon;
    static const Color dark = Style::ReadColor("background"), light = Style::ReadColor("raised");
    for (int strip = 0; strip < kGroundStrips; ++strip) {
      auto edge = [&](int number) { return std::round(horizon + height * float(number) / kGroundStrips); };
      m_painter.Box(Placement::At({corner.x, edge(strip)}, {m_into.size.x, edge(strip + 1) - edge(strip)}),
                    Lerp(dark, light, float(strip + 1) / kGroundStrips));
    }
  }

  void DrawFigure(const Object& model, const SkinnedMeshRenderer& part) {
    std::string_view name = model.name();
    name = name.substr(0, name.find("(Clone)"));
    Color color = ColorOf(name);
    if (!part.m_materials.empty() && part.m_materials[0] && part.m_materials[0]->Has("_Color"))
      color = part.m_materials[0]->Get<Color>("_Color");
    Vector3 foot = model.Position();
    float height = kFigureHeight * std::abs(model.WorldScale().y);
    if (auto box = model.FirstBelow<BoxCollider>(false)) {
      height = std::abs(box->m_size.y * box->object()->WorldScale().y);
      foot = box->object()->ToWorld(box->m_center - Vector3(0, box->m_size.y / 2, 0));
    }
    Seen seen = See(foot);
    float size = height * seen.scale;
    if (size < 2) return;
    Vector2 look = (m_camera.object()->Rotation().Inverse() * (model.Rotation() * Vector3(0, 0, 1))).xy();
    // Parts are placed from the feet upwards, in heights of the figure.
    auto place = [&](Vector2 at, Vector2 part_size) {
      return Placement{seen.point + Vector2{at.x, -at.y} * size, part_size * size};
    };
    Color ink = Mixed(color, {0, 0, 0, 1}, 0.65f), light = Mixed(color, {1, 1, 1, 1}, 0.35f);
    Placement body = place({0, 0.34f}, {0.4f, 0.62f}), head = place({0, 0.8f}, {0.34f, 0.34f});
    float edge = std::max(size * 0.012f, 1.0f), round = size * 0.17f;
    m_painter.Disc(place({0, 0.02f}, {0.62f, 0.14f}), {0, 0, 0, 0.28f * color.a});
    m_painter.Box(body.Grown(edge), ink, round + edge);
    m_painter.Box(body, color, round);
    m_painter.Box(place({0, 0.3f}, {0.4f, 0.05f}), light);
    m_painter.Disc(head.Grown(edge), ink);
    m_painter.Disc(head, light);
    for (float side : {-0.05f, 0.05f}) m_painter.Disc(place({side + look.x * 0.06f, 0.81f}, {0.035f, 0.06f}), ink);

    if (size < kLeastNamed) return;
    float letters = std::clamp(size * 0.12f, 12.0f, 30.0f);
    auto animator = model.Get<Animator>();
    std::string_view state = animator && animator->IsInitialized() ? animator->State().name : "";
    static const Color text = Style::ReadColor("text"), muted = Style::ReadColor("muted");
    DrawName(name, place({0, 1.02f}, {}).center - Vector2{0, letters * 0.7f}, letters, text);
    DrawName(state, seen.point + Vector2{0, letters}, letters * 0.8f, muted);
  }

  void DrawName(std::string_view name, Vector2 center, float size, Color color) {
    auto block = Fonts::Arrange(name, size);
    m_painter.Text({center, block->size}, {}, *block, block->lines[0], {1, 1}, color, {0, 0, 0, 0.6f});
  }

  void DrawSprite(const SpriteRenderer& renderer) {
    if (!renderer.m_sprite) return;
    Seen seen = See(renderer.object()->Position());
    Vector3 scale = renderer.object()->WorldScale();
    const Material* material = renderer.m_materials.empty() ? nullptr : renderer.m_materials[0].get();
    Vector2 size = ShownSize(*renderer.m_sprite, material) / kSpritePixels * Vector2{scale.x, scale.y} * seen.scale;
    DrawShaded(m_painter, {seen.point, size}, *renderer.m_sprite, renderer.m_color, material);
  }

  void DrawLine(const LineRenderer& line) {
    static const Color color = Style::ReadColor("selected");
    for (size_t i = 1; i < line.m_points.size(); ++i) {
      Vector2 from = See(line.m_points[i - 1]).point, way = See(line.m_points[i]).point - from;
      float angle = std::atan2(way.y, way.x) * 180 / std::numbers::pi_v<float>;
      // The pieces overlap, or a bent line would show their joints.
      m_painter.Box({from + way / 2, {Length(way) + kLineWidth, kLineWidth}, angle}, color);
    }
  }

  Painter& m_painter;
  const Camera& m_camera;
  Placement m_into;
  Vector2 m_view;
  std::vector<Thing> m_things;
};

}  // namespace

void DrawScene(Painter& painter, const Camera& camera, const Placement& into) {
  ScenePainter(painter, camera, into).Draw();
}

void DrawRings(Painter& painter, const ParticleSystem& effect, Vector2 center, float radius) {
  float seconds = effect.PlayTime();
  for (float late : {0.0f, kRingSeconds / 2}) {
    if (seconds < late) continue;
    float share = std::fmod(seconds - late, kRingSeconds) / kRingSeconds;
    Color color = effect.m_startColor;
    color.a *= 0.35f * (1 - share);
    float reach = radius * (0.25f + 0.75f * share);
    painter.Disc({center, Vector2{2, 2} * reach}, color);
  }
}
