// What opens over a monthly event: the level of an entry, and the celebration of a finished one.
#pragma once

#include "engine/component.h"
#include "tables/month_events.h"
#include "ui/items/reward_row.h"

class Image;
class Text;

class CanvasMonthLevel : public Component {
 public:
  void RefreshDetail(RowRef<MonthMultiDetailCfg> detail);  // null keeps the entry shown
  void HandleFight();
  void HandleClose();

  RowRef<MonthMultiDetailCfg> m_Cfg;
  Live<Image> m_BgImage, m_EnterImage;
  Live<Text> m_TitleText, m_CostStamineText, m_CurStamineText;
  Live<Object> firstWin;
  RewardCells items;
};

class CanvasMonthTaskComplete : public Component {
 public:
  void ShowTaskInfo(RowRef<MonthMultiDetailCfg> detail);
  void HandleClose();
  void Awake() override;

  Live<Text> m_StageText, m_CompleteText;
  Live<Image> m_HeroImage;
  RewardCells m_RewardList;
};
