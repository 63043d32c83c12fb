// What a row of the brawl's season awards gives, its first two items by name. Templates write it as <brawlAward>.
#pragma once

#include "engine/graphic.h"

class UI_ItemLobbyShow;

class BrawlSeasonAwardItem : public Component {
 public:
  void Init(uint32_t id);  // 0 hides the cell

  Live<UI_ItemLobbyShow> itemNormal, itemExtra;
  Live<Text> textNormalName, textExtraName;
};
