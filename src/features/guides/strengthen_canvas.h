// The screen of StrengthenMgr.
#pragma once

#include "engine/component.h"
#include "engine/list.h"
#include "tables/table.h"

class GameCommonUnit;
class HeadIcon;
class Image;
class ScrollView;
class Text;
class Toggle;
struct NextSystemStaticData;
struct StrengthenStaticData;

// A piece of advice, or a feature that will open later.
class StrengthenItemBase : public Component {
 public:
  void UpdateData(RowRef<StrengthenStaticData> row);
  void UpdateOpenInfoData(RowRef<NextSystemStaticData> row);
  void OnJumpClick();

  Live<Text> textTitle, textDesc;
  Live<Image> imageIcon;
  Live<Image> imgBar, imgLine;  // behind advice, and behind what will open
  Live<Object> objBtnJump;
  RowRef<StrengthenStaticData> curStrengthenData;
};

class StrengthenCanvas : public Component {
 public:
  void OnToggleClick(int32_t index);
  void OnBackClick();

  Live<Text> textPlayerName, textPlayerLv;
  Live<Text> textHeroHasCount, textHeroTotalCount, textScrollHasCount, textScrollTotalCount, textPetHasCount,
      textPetTotalCount;
  Live<HeadIcon> headIcon;
  Live<GameCommonUnit> gameCommonUnit;
  List<Live<Toggle>> listTabToggle;  // one a type of advice
  List<Live<Text>> listTabText, listTabTextOn;
  Live<ScrollView> strengthenItemContainer;
  Live<Object> strengthenItemBase;  // the original of the entries
  Live<Text> emptyText;
};
