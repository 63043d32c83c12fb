// The monthly events' page in the activity hub: a row of sheets, and the entries of the chosen one.
#pragma once

#include "engine/component.h"
#include "tables/month_events.h"
#include "ui/items/reward_row.h"

class Button;
class Image;
class ScrollList;
class Text;
class XScrollList;

class MonthTitleCell : public Component {
 public:
  void RefreshCell(RowRef<MonthMultiSheetCfg> sheet);
  void HandleGoto();

  RowRef<MonthMultiSheetCfg> m_SheetCfg;
  Live<Object> m_ChooseImage, m_RedTip;
  Live<Text> m_TitleText;
};

// A goal.
class MonthMultiCellStatistic : public Component {
 public:
  void SetRechareInfo(RowRef<MonthMultiDetailCfg> detail);
  void HandleGetReward();

  RowRef<MonthMultiDetailCfg> m_Cfg;
  RewardCells M_AchieveItems;
  Live<Text> m_BriefText, m_BtnText;
  Live<Button> m_RewardBtn;
  Live<Object> m_CompleteObj;
};

// An exchange.
class MonthMultiCellRecharge : public Component {
 public:
  void SetRechareInfo(RowRef<MonthMultiDetailCfg> detail);
  void RefreshCharge();
  void RefreshBtn();
  void HandleRemind();
  void HandeGetReward();

  RowRef<MonthMultiDetailCfg> m_Cfg;
  RewardCells m_NeedItems, M_AchieveItems;
  Live<Text> m_BriefText;
  Live<Button> m_RechargeBtn;
  Live<Object> m_RemindImage, m_CompleteObj;
};

class MonthMultiCellLevel : public Component {
 public:
  void SetRechareInfo(RowRef<MonthMultiDetailCfg> detail);
  void EnterLevel();

  RowRef<MonthMultiDetailCfg> m_Cfg;
  Live<Image> m_MonthImage;
  Live<Text> m_BriefText;
  Live<Button> m_LevelBtn;
  Live<Object> m_CompleteObj;
};

// Shows the one of the three that fits its entry.
class MonthContentCell : public Component {
 public:
  void RefreshCell(RowRef<MonthMultiDetailCfg> detail);

  Live<MonthMultiCellStatistic> statisticCell;
  Live<MonthMultiCellRecharge> rechargeCell;
  Live<MonthMultiCellLevel> levelCell;
};

class CanvasMonthMulti : public Component {
 public:
  void ChooseActivity(int32_t eventType);
  void RefreshTitle();
  void RefreshDetail();
  void SetChooseId(uint32_t sheetId);
  void RefreshDetailPanel();  // asks the hub to close the tab when no sheet is left
  void HandleTitle(Object* cell, int32_t index);
  void HandleContent(Object* cell, int32_t index);

  Live<XScrollList> m_TitleScrollList;
  Live<ScrollList> m_DetailScrollList;
  Live<Image> m_TitleImage, m_BgBriefImage;
  Live<Text> m_LanTitle, m_TimeText, m_BriefText;
  int32_t m_EventType = 0;
  uint32_t m_ChooseTitleId = 0;
  List<RowRef<MonthMultiSheetCfg>> sheets;  // those that were incomplete when the event was chosen
  List<RowRef<MonthMultiDetailCfg>> details;
};
