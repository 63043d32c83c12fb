// The side stories: a carousel with a cell for each, from which a story's map opens.
#pragma once

#include "engine/graphic.h"
#include "tables/side_stories.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class BranchLevelPanel;
class GameCommonUnit;
class SlideController;
class UI_HeroIconShow;

// Stars won, and stars to be won.
struct KeyValueer {
  std::string ToString() const;

  uint32_t key = 0, value = 0;
};
KeyValueer StarsOfPoint(const SideStoryLevelData& point);

// Its first child is the picture that opens the story; a button flips it to the outline.
class BranchLineCell : public Component {
 public:
  void Init(RowRef<SideStoryBookData> story);
  void ShowOutline(bool show);
  void ShowStars();

  RowRef<SideStoryBookData> book;
  Live<Text> nameText, txt_divide, txt_content1, txt_content2;
  Live<Image> storyImage;
  Live<Object> img_image, img_light, img_content, btn_go, btn_return;
  List<Live<UI_HeroIconShow>> heroHeads;
  RewardCells itemCells;
};

class BranchLinePanel : public Component {
 public:
  void SetContent();
  void ShowStars();
  // The first 56 columns of the outline go to the first text; a character beyond ASCII takes two.
  static void ShowDescription(std::string_view outline, Text* first, Text* second);
  void go_Onclick(Object* go);  // a part of a cell
  void detail_Onclick(Object* go);
  void back_Onclick();
  // Opens a story's map and, for a destination, its levels from the one after the last fight.
  void AutoLoad(uint32_t storyID, uint32_t pointID);

  Live<SlideController> cter;
  List<Live<BranchLineCell>> cells;
  Live<GameCommonUnit> gameCommonUnit;
};

class BranchLineMgr : public SingletonSmart<BranchLineMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<BranchLinePanel> rootCanvas{"BranchLine", [this] { rootCanvas->ShowStars(); }};
  OwnedScreen<BranchLevelPanel> levelCanvas{"BranchLevel", [this] { RedrawMap(); }};

 private:
  void RedrawMap();
};
