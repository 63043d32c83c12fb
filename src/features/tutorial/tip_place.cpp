/*
 * Measures what shows of objects and searches for the spot where a bubble costs least.
 * VisibleBoxIn turns an object into a box in another's space, and TextsBelow and PicturesBelow
 * gather such boxes for what had better stay visible. PlaceBeside then tries a grid of middles
 * from Places and adds up distance and covered area for each. Nothing is kept between calls, so a
 * caller that wants a steady bubble has to pass in where it stands.
 */
#include "features/tutorial/tip_place.h"

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "foundation/folders.h"

namespace {

constexpr float kGap = 24;

Vector2 Shared(const Box& a, const Box& b) {
  return {std::max(std::min(a.max.x, b.max.x) - std::max(a.min.x, b.min.x), 0.0f),
          std::max(std::min(a.max.y, b.max.y) - std::max(a.min.y, b.min.y), 0.0f)};
}
float Covered(const Box& a, const Box& b) {
  const Vector2 shared = Shared(a, b);
  // The root keeps the cost in units of length: an overlap of 40 by 90 counts as 60. Boxes apart
  // on one axis share 0 there, which makes the whole 0.
  return std::sqrt(shared.x * shared.y);
}
// The gap on each axis, or 0 where the boxes overlap on it. Spans of 0 to 10 and 30 to 40 are 20
// apart.
Vector2 Distance(const Box& a, const Box& b) {
  return {std::max({a.min.x - b.max.x, b.min.x - a.max.x, 0.0f}),
          std::max({a.min.y - b.max.y, b.min.y - a.max.y, 0.0f})};
}

bool IsFadedOut(const Object& object) {
  for (const Object* above = &object; above; above = above->parent())
    if (const auto group = above->Get<CanvasGroup>(); group && group->m_alpha == 0) return true;
  return false;
}

// Aligned with the target's edges or its middle, beside it, and spread over the window in case all of these are taken.
std::vector<float> Places(float from, float to, float half, float window_from, float window_to) {
  constexpr int spread = 16;
  // For a target from 100 to 200 and a half of 50 these are 150 three times, then 26 and 274.
  std::vector<float> places{(from + to) / 2, from + half, to - half, from - kGap - half, to + kGap + half};
  // A bubble larger than the window would put `most` below `least`, which std::clamp doesn't
  // allow; now all places fall on `least`.
  const float least = window_from + half, most = std::max(window_to - half, least);
  for (int i = 0; i <= spread; ++i) places.push_back(least + (most - least) * float(i) / spread);
  for (float& place : places) place = std::clamp(place, least, most);
  return places;
}

}  // namespace

Box VisibleBoxIn(const Object& space, const Object& object) {
  // The pivot is the object's origin: with pivot (0, 0) and size 100 by 40 the middle lies at (50,
  // 20).
  Vector2 middle = (Vector2(0.5f, 0.5f) - object.rect().pivot) * object.Size(), size = object.Size();
  if (const auto text = object.Get<Text>()) {
    const Vector2 words = text->PreferredSize(size.x);
    const Vector2 unused{std::max(size.x - words.x, 0.0f), std::max(size.y - words.y, 0.0f)};
    size = size - unused;
    // Moves the middle to where the words stand. With 200 unused, an alignment of 0 shifts it by
    // -100, 1 by nothing and 2 by 100. The vertical one has the opposite sign, as y grows upwards.
    middle.x += unused.x * (float(text->m_align) - 1) / 2;
    middle.y -= unused.y * (float(text->m_verticalAlign) - 1) / 2;
  }
  const Vector2 place = space.ToLocal(object.ToWorld(middle)).xy();
  // The y scale serves both axes, so mirroring in x can't make the size negative; width and height
  // are taken to be scaled alike.
  const Vector2 half = size * object.WorldScale().y / space.WorldScale().y / 2;
  return {place - half, place + half};
}

std::vector<Box> TextsBelow(const Object& root, const Object& space) {
  std::vector<Box> boxes;
  for (const Text* text : root.AllBelow<Text>(false))
    if (!IsFadedOut(*text->object())) boxes.push_back(VisibleBoxIn(space, *text->object()));
  return boxes;
}

std::vector<Box> PicturesBelow(const Object& root, const Object& space) {
  constexpr float share_of_width = 0.4f;  // the rest of a hero's drawing is empty
  constexpr float highest_icon = 200;     // what is larger is a background
  std::vector<Box> boxes;
  for (const Image* image : root.AllBelow<Image>(false)) {
    if (!image->sprite() || IsFadedOut(*image->object())) continue;
    const Box picture = VisibleBoxIn(space, *image->object());
    // Tested before the height, so that a tall drawing isn't dropped as a background. Of one 300
    // wide, the middle 120 count.
    if (image->sprite()->name().starts_with(ProjectFolderDefine::m_strDrawing)) {
      const Vector2 half{picture.Size().x * share_of_width / 2, picture.Size().y / 2};
      boxes.push_back({picture.Middle() - half, picture.Middle() + half});
    } else if (picture.Size().y <= highest_icon) {
      boxes.push_back(picture);
    }
  }
  return boxes;
}

Vector2 PlaceBeside(const Box& target, Vector2 size, const Box& window, std::span<const Box> spared,
                    std::optional<Vector2> now) {
  // What each unit of length costs; what is covered counts with the side of a square of that area.
  constexpr float covers_target = 20, covers_spared = 2.5f, off_middle = 0.2f;
  constexpr float worth_a_move = 100;
  const Vector2 half = size / 2;
  // A target this large can hardly be avoided, so covering it costs nothing.
  const bool fills_window = target.Size().y > window.Size().y / 2 && target.Size().x > window.Size().x / 2;
  const Vector2 frame{8, 8};
  const Box framed{target.min - frame, target.max + frame};
  const auto cost_of = [&](Vector2 place) {
    const Box bubble{place - half, place + half};
    // A bubble 100 wide, level with a target 100 wide and kGap beside it, costs 24 + 0.2 * 124 =
    // 48.8 if it covers nothing.
    float cost = Length(Distance(bubble, target)) + off_middle * Length(place - target.Middle());
    if (!fills_window) cost += covers_target * Covered(bubble, framed);
    for (const Box& box : spared) cost += covers_spared * Covered(bubble, box);
    return cost;
  };
  Vector2 best = now.value_or(Vector2());
  // The present place gets a head start: if it costs 180, another must cost less than 80. Below
  // 100 it can't be beaten, as no cost is negative.
  float least = now ? cost_of(*now) - worth_a_move : std::numeric_limits<float>::max();
  for (float x : Places(target.min.x, target.max.x, half.x, window.min.x, window.max.x))
    for (float y : Places(target.min.y, target.max.y, half.y, window.min.y, window.max.y)) {
      const float cost = cost_of({x, y});
      if (cost >= least) continue;
      least = cost;
      best = {x, y};
    }
  return best;
}
