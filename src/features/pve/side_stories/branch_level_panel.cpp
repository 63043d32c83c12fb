/*
 * Lays out one story's map from its table rows and turns presses on it into level lists. Init
 * takes the story and any stored scroll position, then SetLevel places the destinations, joins
 * neighbours with paths and puts points for unwon battles on them. Progress isn't kept here but
 * asked of IsLevelWon and IsLevelReached at each layout, so Redraw can simply lay the map out
 * again. A press goes through openDetailPanel_Onclick to SetLevelDetail. The scroll position is
 * held in UILobbySingleton, outside the panel, until the next Init.
 */
#include "features/pve/side_stories/branch_level_panel.h"

#include "account/account_data.h"
#include "engine/layout.h"
#include "features/pve/chests.h"
#include "features/pve/level_progress.h"
#include "features/pve/side_stories/branch_level_detail.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/side_stories/branch_map_parts.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/pointer/event_trigger_listener.h"
#include "ui/ui_lobby_singleton.h"

namespace {

constexpr float kNearTheEdge = 200;

}  // namespace

// A type list shorter than the level list reads as notopen past its end, so callers can index by
// level without a check of their own.
LevelBookType TypeOfLevel(const SideStoryLevelData& point, size_t index) {
  return index < point.m_listLevelType.size() ? point.m_listLevelType[index] : LevelBookType::notopen;
}

bool CheckStoryLevel(uint32_t needed) {
  if (Player().RoleInfo->level >= needed) return true;
  ShowHint("JigsawTaskAwardError05");
  return false;
}

// An empty list counts as finished, as all_of is true for it.
bool BranchLevelPanel::isPointFinish(const List<uint32_t>& levelIDs) {
  return std::ranges::all_of(levelIDs, IsLevelWon);
}

// One reached level is enough for the whole point; an empty list counts as locked.
bool BranchLevelPanel::isPointUnLock(const List<uint32_t>& levelIDs) {
  return std::ranges::any_of(levelIDs, IsLevelReached);
}

RowRef<SideStoryLevelData> BranchLevelPanel::FindPoint(uint32_t pointID) const {
  return SideStoryLevelStaticDataSingleton::Instance()->GetStaticDataByStoryID_PointID(storyID, pointID);
}

void BranchLevelPanel::Init(uint32_t story) {
  storyID = story;
  SetShown(LevelInfoPanel, false);
  // The exchange uses the stored position up, so it doesn't scroll a later opening as well. 0
  // stands for nothing stored.
  if (float x = std::exchange(UILobbySingleton::Instance()->BgScrollPosX, 0.0f); x != 0)
    Content->SetAnchoredPosition({x, Content->AnchoredPosition().y});
  SetLevel();
  EventTriggerListener::Get(btn_starAward)->onClick = [this](Object*) { award_Onlick(); };
  gameCommonUnit->UpdateData();
}

void BranchLevelPanel::SetLevel() {
  const auto list_BigLevelData =
      SideStoryLevelStaticDataSingleton::Instance()->GetStaticDataByStoryID_PointType(storyID, PointType::destination);
  FillCells(bigPoints, list_BigLevelData.size(), [&](BranchPoint& point, size_t i) {
    const SideStoryLevelData& row = *list_BigLevelData[i];
    // The goal is an unfinished destination whose predecessor is finished. The first has no
    // predecessor, so it needs the table's open flag and a reached level instead. With the first
    // finished and the second half done, the second is marked and the third isn't.
    const bool is_next = i == 0 ? row.m_uiIsOpen && isPointUnLock(row.m_listLevelIDSet)
                                : isPointFinish(list_BigLevelData[i - 1]->m_listLevelIDSet);
    point.ShowDestination(&row, is_next && !isPointFinish(row.m_listLevelIDSet));
    Listen(point);
  });
  size_t small_points = 0;
  // Four destinations give three paths. The max keeps the unsigned subtraction from wrapping when
  // there are no destinations.
  FillCells(paths, std::max<size_t>(list_BigLevelData.size(), 1) - 1, [&](BranchPath& path, size_t i) {
    LayPath(path, *list_BigLevelData[i], *list_BigLevelData[i + 1], small_points);
  });
  ShowFirst(smallPoints, small_points);
}

// The level list and the star panel are filled again only if they are on show, from the point IDs
// they were last opened with.
void BranchLevelPanel::Redraw() {
  SetLevel();
  const auto point = FindPoint(m_uiPointID);
  if (point && LevelInfoPanel->IsActiveSelf()) ShowLevels(*point);
  if (StarAwardPanel->IsActiveSelf()) SetAward(CurPointID, CurTotalStar);
}

void BranchLevelPanel::LayPath(BranchPath& path, const SideStoryLevelData& from, const SideStoryLevelData& to,
                               size_t& small_points) {
  path.Lay(PlaceOfDestination(from), PlaceOfDestination(to), from.m_uiLineType);
  path.Light(isPointFinish(from.m_listLevelIDSet) ? std::optional(1.0f) : std::nullopt);
  // The battles on the way to the next destination stand in the row whose ID follows this one's.
  // If that row is missing or of another type, the path gets no small points.
  auto battles = FindPoint(from.m_uiPointID + 1);
  if (!battles || battles->m_uiPointType != PointType::battle) return;
  for (size_t i = 0; i < std::min(battles->m_listLevelIDSet.size(), battles->m_listCoordinate.size()); ++i) {
    const uint32_t level = battles->m_listLevelIDSet[i];
    // A won battle takes no cell, so small_points counts on across the paths without gaps.
    if (IsLevelWon(level)) continue;
    // In a battle row a coordinate is a share of the path's whole length, not half of a position
    // as in a destination's row.
    const float share = battles->m_listCoordinate[i];
    BranchPoint& point = CellAt(smallPoints, small_points++);
    point.ShowBattle(battles, i, path.PlaceAt(share));
    Listen(point);
    // This replaces the light set before it, so the last battle that is reached but not won
    // decides: with two such at 0.3 and 0.6, the path is lit up to 0.6.
    if (IsLevelReached(level)) path.Light(share);
  }
}

void BranchLevelPanel::Listen(BranchPoint& point) {
  EventTriggerListener::Get(point.object())->onClick = [this](Object* go) { openDetailPanel_Onclick(go); };
}

void BranchLevelPanel::openDetailPanel_Onclick(Object* go) {
  const BranchPoint& pressed = *go->Get<BranchPoint>();
  const List<uint32_t>& levels = pressed.point->m_listLevelIDSet;
  // A levelIndex below 0 marks a destination, which opens if any of its levels is reached; a small
  // point asks for its own level.
  const bool is_reached = pressed.levelIndex < 0 ? isPointUnLock(levels) : IsLevelReached(levels[pressed.levelIndex]);
  if (!pressed.point->m_uiIsOpen || !is_reached) return ShowHint("HandbookNotOpen");
  const float view = Content->parent()->Size().x;
  // Stores the scroll position that shows the map's right end: with a view 1000 wide and a map of
  // 3000, a point at 850 stores -2000.
  if (go->AnchoredPosition().x > view - kNearTheEdge)
    UILobbySingleton::Instance()->BgScrollPosX = view - Content->Size().x;
  SetLevelDetail(pressed.point->m_uiPointID, 0, pressed.levelIndex);
}

void BranchLevelPanel::RememberPlace() const {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.StoryID = storyID;
  lobby.PointID = m_uiPointID;
  lobby.BgScrollPosX = Content->AnchoredPosition().x;
}

void BranchLevelPanel::back_Onclick() { BranchLineMgr::Instance()->levelCanvas.Close(); }

MEMBERS(BranchLevelPanel, Component, storyID, gameCommonUnit, Content, obj_bigpoint, bigPoints, smallPoints, paths,
        m_uiPointID, m_iOffsetIndex, m_iIndex, LevelInfoPanel, txt_title, levelGrid, levelItem, m_goNeedItem,
        m_imgNeedItemImage, m_tNeedItemCount, img_bottom, btn_starAward, slider_bottom, txt_num, CurPointID,
        CurTotalStar, StarAwardPanel, list_Awards, Init, SetLevel, isPointFinish, isPointUnLock,
        openDetailPanel_Onclick, back_Onclick, SetLevelDetail, award_Onlick, SetAward)
