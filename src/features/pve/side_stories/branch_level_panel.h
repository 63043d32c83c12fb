// The map of one side story: large destinations joined by right-angled paths, with a small point for each battle on
// the way that isn't won yet. A point opens the list of its levels; a destination also has star chests.
#pragma once

#include "engine/graphic.h"
#include "tables/side_stories.h"

class BranchLevelItem;
class BranchPath;
class BranchPoint;
class ChestRow;
class GameCommonUnit;
class GridLayout;

LevelBookType TypeOfLevel(const SideStoryLevelData& point, size_t index);
bool CheckStoryLevel(uint32_t needed);  // the role's level; with a hint

class BranchLevelPanel : public Component {
 public:
  // The map (branch_level_panel.cpp).
  void Init(uint32_t story);
  void SetLevel();
  void Redraw();
  static bool isPointFinish(const List<uint32_t>& levelIDs);
  static bool isPointUnLock(const List<uint32_t>& levelIDs);
  void openDetailPanel_Onclick(Object* go);
  void back_Onclick();
  void RememberPlace() const;  // for the way back from a fight

  // A point's levels (branch_level_detail.cpp): all of them with index -1, else that one. The list starts at the
  // offset.
  void SetLevelDetail(uint32_t pointID, int32_t offsetIndex, int32_t index);
  void award_Onlick();
  void SetAward(uint32_t pointID, uint32_t totalStar);

  uint32_t storyID = 0;
  Live<GameCommonUnit> gameCommonUnit;
  Live<Object> Content;  // the map, which scrolls; points are placed from the middle of its left edge
  Live<Object> obj_bigpoint;
  List<Live<BranchPoint>> bigPoints, smallPoints;
  List<Live<BranchPath>> paths;

  uint32_t m_uiPointID = 1;
  int32_t m_iOffsetIndex = 0, m_iIndex = -1;
  Live<Object> LevelInfoPanel;
  Live<Text> txt_title;
  Live<GridLayout> levelGrid;
  List<Live<BranchLevelItem>> levelItem;
  Live<Object> m_goNeedItem;
  Live<Image> m_imgNeedItemImage;
  Live<Text> m_tNeedItemCount;
  Live<Object> img_bottom, btn_starAward;  // the star bar
  Live<Image> slider_bottom;
  Live<Text> txt_num;

  uint32_t CurPointID = 0, CurTotalStar = 0;
  Live<Object> StarAwardPanel;
  List<Live<ChestRow>> list_Awards;

 private:
  RowRef<SideStoryLevelData> FindPoint(uint32_t pointID) const;
  void LayPath(BranchPath& path, const SideStoryLevelData& from, const SideStoryLevelData& to, size_t& small_points);
  void Listen(BranchPoint& point);
  void ShowLevels(const SideStoryLevelData& point);
  void ShowStarBar(const SideStoryLevelData& point);
};
