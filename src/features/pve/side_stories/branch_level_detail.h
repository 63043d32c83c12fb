// One level in the list of a side story's point. It shows its drops or, turned over, its challenges.
#pragma once

#include "engine/graphic.h"
#include "tables/levels.h"
#include "tables/side_stories.h"
#include "ui/items/reward_row.h"

class ChallengeLines;

class BranchLevelItem : public Component {
 public:
  // Only the first of several closed levels tells why it is closed.
  void Init(RowRef<LevelStaticData> row, LevelBookType type, bool follows_closed);
  void ShowDrops();  // turns it back
  void switch_Onclick();
  void play_Onclick();
  void sweep_click();
  bool SweepCheck();

  RowRef<LevelStaticData> levelData;
  Live<Text> txt_levelName, txt_levelTakeNum, txt_levelCount, txt_mask;
  Live<Object> img_mask, img_video, img_new, obj_stars;
  List<Live<Object>> stars;
  Live<Object> btn_play, btn_ThreeStar_play, btn_ThreeStar_sweep;
  Live<Image> btn_ThreeStar_sweep_Icon;
  Live<Object> dropinfo, btn_award, btn_level;
  RewardCells dropCells;
  Live<ChallengeLines> achievinfo;
};
