// The heroes and cards that a week's rule names: free, lent or banned. Templates write the tile of a hero as
// <ruleHero>.
#pragma once

#include "engine/graphic.h"

class ScrollCardBase;

class BalanceFreeHeroItem : public Component {
 public:
  void Init(uint32_t heroId, bool canUse = false, bool empty = false, bool haveData = false);  // the id alone counts
  void LookHero();

  Live<Image> imgHeroIcon;
  List<Live<Object>> bgRarities, bgColors;  // from 1, and by colour from Red
  Live<Text> txtRanklv;
  uint32_t currentId = 0;
};

// The first cell of a list is the original of the others.
void ShowRuleHeroes(List<Live<BalanceFreeHeroItem>>& cells, const List<uint32_t>& heroes);
void ShowRuleCards(List<Live<ScrollCardBase>>& cells, const List<uint32_t>& scrolls);
