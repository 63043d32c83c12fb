/*
 * Draws the pieces of a story's map: points, the two-line paths between them, the limit on
 * scrolling and a bobbing marker. A path has to be laid before it can be lit or asked for a place,
 * since Lay stores the three corners from which the lengths are worked out. PlaceAt and Light
 * measure a share along the same bent way, so a battle's point stands where the light for its
 * share ends.
 */
#include "features/pve/side_stories/branch_map_parts.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "engine/tween.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "foundation/language_text.h"
#include "ui/fill.h"

namespace {

constexpr float kBobDistance = 10, kBobSeconds = 0.5f;

// A line without length counts as fully passed, which also avoids a division by zero.
float ShareOf(float part, float whole) { return whole > 0 ? std::clamp(part / whole, 0.0f, 1.0f) : 1; }

}  // namespace

// A row with fewer than two numbers is placed at the origin.
Vector2 PlaceOfDestination(const SideStoryLevelData& point) {
  const List<float>& numbers = point.m_listCoordinate;
  return numbers.size() < 2 ? Vector2() : Vector2{numbers[0], numbers[1]};
}

void BranchPoint::ShowDestination(RowRef<SideStoryLevelData> row, bool is_goal) {
  point = row;
  const bool is_reached = BranchLevelPanel::isPointUnLock(row->m_listLevelIDSet);
  const bool is_finished = BranchLevelPanel::isPointFinish(row->m_listLevelIDSet);
  // A destination can be reached while the table still keeps it closed: it then shows its name and
  // stars, but under the mask.
  const bool is_open = row->m_uiIsOpen && is_reached;
  object()->SetAnchoredPosition(PlaceOfDestination(*row));
  SetText(txt_levelName, is_reached ? LanguageText(row->m_strPointName) : "?????");
  SetText(txt_levelNum, is_reached ? StarsOfPoint(*row).ToString() : "?/?");
  SetPicture(img_bigLevel, SpriteMgr::Instance()->LoadSpriteBundleOrLocal("UI/BranchLine/" + row->m_strBgPic + ".png"));
  SetShown(obj_disab, !is_open);
  SetShown(obj_mask, !is_open);
  SetShown(obj_normal, is_finished);
  SetShown(obj_light, is_open && !is_finished);
  SetShown(obj_mudidi, is_goal);
}

void BranchPoint::ShowBattle(RowRef<SideStoryLevelData> row, size_t index, Vector2 place) {
  point = row;
  // Tells a press on this point from one on a destination, whose levelIndex stays at -1.
  levelIndex = int32_t(index);
  object()->SetAnchoredPosition(place);
  SetShown(img_level_light, row->m_uiIsOpen && IsLevelReached(row->m_listLevelIDSet[index]));
}

void BranchPath::Lay(Vector2 from, Vector2 to, LineType type) {
  m_from = from;
  m_to = to;
  // From (0, 0) to (300, 100) the corner is (0, 100) for upDown, going vertically first, and (300,
  // 0) otherwise.
  m_corner = type == LineType::upDown ? Vector2{from.x, to.y} : Vector2{to.x, from.y};
  StretchLine(*line_light[0]->object()->parent(), from, m_corner);
  StretchLine(*line_light[1]->object()->parent(), to, m_corner);
  fillet->object()->SetAnchoredPosition(m_corner);
}

// With lines of 300 and 100, a share of 0.5 is 200 along the way, two thirds of the first line;
// 0.9 is 360, which is 60 into the second.
Vector2 BranchPath::PlaceAt(float share) const {
  const float way = share * (FirstLength() + SecondLength());
  if (way < FirstLength()) return Lerp(m_from, m_corner, ShareOf(way, FirstLength()));
  return Lerp(m_corner, m_to, ShareOf(way - FirstLength(), SecondLength()));
}

void BranchPath::Light(std::optional<float> share) {
  const float way = share.value_or(0) * (FirstLength() + SecondLength());
  // The test of share itself keeps the corner dark for an unlit path whose first line has no
  // length.
  const bool is_round_corner = share && way >= FirstLength();
  SetShown(line_light[0], share.has_value());
  SetShown(line_light[1], is_round_corner);
  line_light[0]->SetFill(ShareOf(way, FirstLength()));
  line_light[1]->SetFill(ShareOf(way - FirstLength(), SecondLength()));
  // A corner not yet passed takes the colour of the unlit line, the parent of the light's image,
  // so that it blends in.
  fillet->SetColor(is_round_corner ? COLOR : line_light[0]->object()->parent()->Get<Image>()->color());
}

void Bounder::LateUpdate() {
  // Worked out again at each call, as either size may change. A map of 3000 in a view of 1000 with
  // leftBound 0 can move from -2000 to 0. For a map narrower than the view, the max keeps the
  // lower limit from passing the upper one, which std::clamp doesn't allow, and the map stays at
  // leftBound.
  rightBound = std::max(object()->Size().x - object()->parent()->Size().x, -leftBound);
  const float x = object()->AnchoredPosition().x;
  if (x > leftBound || x < -rightBound) object()->SetAnchoredPosition({std::clamp(x, -rightBound, leftBound), 0});
}

void SelectAnim::Start() {
  // Direction 2 gives (10, 10) and 3 gives (10, -10); 1 gives (-10, 10), and other values (-10,
  // -10).
  const Vector3 offset{dirction == 2 || dirction == 3 ? kBobDistance : -kBobDistance,
                       dirction == 1 || dirction == 2 ? kBobDistance : -kBobDistance, 0};
  Tween::Move(object(), offset, kBobSeconds, Tween::Space::Anchored).Relative().Loops(-1, true);
}

MEMBERS(BranchPoint, Component, point, levelIndex, txt_levelName, txt_levelNum, img_bigLevel, obj_disab, obj_mask,
        obj_normal, obj_light, obj_mudidi, img_level_light, ShowDestination)
MEMBERS(BranchPath, Component, line_light, fillet, COLOR)
MEMBERS(Bounder, Component, leftBound, rightBound, LateUpdate)
MEMBERS(SelectAnim, Component, dirction, Start)
