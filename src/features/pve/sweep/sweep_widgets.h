// What both sweep screens show: the rewards to expect, and those of one sweep.
#pragma once

#include "engine/graphic.h"
#include "ui/items/reward_row.h"

struct LevelStaticData;

using SweepAwards = List<Ref<Protocol::BattleAward>>;

// The piece <dropPreview>.
class DropPreview : public Component {
 public:
  bool Show(const LevelStaticData& level);  // false for a level without a drop row

  RewardCells m_ListPreviewItem, m_ListPossibleItem;  // certain, and by chance
  Live<Object> m_ObjSplitLine, m_TraPosRewrdContainer;
};

class AdvSweepRewardBar : public Component {
 public:
  void Init(const Ref<Protocol::BattleAward>& award, bool showIndex, int32_t index);  // sweeps count from 1
  Routine ShowRewardAsyn(RewardList listInfo);

  Live<Object> objIndexPart, BarLine;
  Live<Text> textIndex;
  RewardCells listItem;
};
