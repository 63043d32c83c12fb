// The screen that tells where an item is found: a line for each feature, and fold-out lists of levels.
#pragma once

#include "engine/layout.h"
#include "foundation/lobby_types.h"
#include "ui/items/item_cell.h"

struct LevelStaticData;

// One source: a feature or a level.
class GetItemComp : public Component {
 public:
  void InitNotCombat(ComeOrigin o);
  void Init(uint32_t levelID, ComeOrigin main);
  void OnSweepClick();
  void OnGoClick();

  List<Live<UI_ItemLobbyShowNew>> itemLobbyShowList;    // what the level drops
  Live<Object> btnSweep, btnStarNotEnough, btnNotOpen;  // the second one goes there
  Live<Text> levelName, sweepCount;
  uint32_t comIndex = 0;  // the source, or the level's id
  ComeOrigin main{};      // of a level, its list; 0 for a feature

 private:
  void ShowButton(const Object* button);  // and none of the others
  Object* ButtonFor(const LevelStaticData& level) const;
  void ShowDrops(uint32_t drop_set);
};

// The levels of one kind under a header that folds them out.
class ScrollDropDown : public Component {
 public:
  void InitDropDown(List<uint32_t> levelIDs, ComeOrigin o);
  void Refresh();
  void ButtonClick();
  void OpenDropDown();
  void CloseDropDown();
  void Awake() override;

  Live<GetItemComp> Template;             // the first entry
  List<Live<GetItemComp>> InisTemplates;  // all, also those that a longer list has left behind
  Live<Text> MainName_Text;
  Live<Object> BgSub, selfRect;
  Live<LineLayout> glg;
  bool open = false, init = false;
  ComeOrigin main{};

 private:
  void ShowEntries(size_t count, float inset);

  size_t m_levelCount = 0;
};

class GetItemCanvas : public Component {
 public:
  void OnShopClick();
  void OnChanllengeClick();  // the daily modes
  void Hide();

  Live<UI_ItemLobbyShowNew> itemTop;
  Live<Text> itemName, itemOwned;
  Live<Object> container, noSourceObj;
  Live<GetItemComp> itemCompBase;
  List<Live<GetItemComp>> itemCompList;
  Live<ScrollDropDown> itemDrop, HardDropDown;
};
