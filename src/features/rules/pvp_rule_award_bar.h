// One row among the rewards that the rules list: what a rank pays, or a number of wins in the arena.
#pragma once

#include "ui/items/item_cell.h"

class RankInfo;

class UI_PVPRuleAwardBar : public Component {
 public:
  void UpdateShow(uint32_t id, int32_t bgIndex, bool isRank);  // ignores an id without a reward

  Live<RankInfo> rankIcon;
  Live<Text> titleText;  // from which score the rank holds, or the wins
  List<Live<UI_ItemLobbyShowNew>> itemShowList;
  List<Live<Object>> bgObjList;
};
