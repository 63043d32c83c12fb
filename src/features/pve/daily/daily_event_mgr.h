// The weekday event: today's levels, fought for a ticket, and a look at what the other days drop.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/toggle.h"
#include "tables/levels.h"
#include "ui/items/reward_row.h"
#include "ui/owned_screen.h"

class GameCommonUnit;

class DailyEventItem : public Component {
 public:
  void Init(uint32_t lvId, int32_t index, uint32_t havaItemCount);
  void OnFightClick();

  Live<Text> nameText;
  List<Live<Object>> titleObjList;  // by its position
  RewardCells dropCells;
  Live<Text> costText;  // this and the button only among today's levels
  Live<Button> fightBtn;
  bool costEnough = false;
  RowRef<LevelStaticData> levelData;
};

class DailyEventCanvas : public Component {
 public:
  void OnCheckAwardClick();
  void OnPanelTogClick(uint32_t weekday);
  void OnBackClick();

  Live<GameCommonUnit> gameCommonUnit;
  Live<Text> mainNameText;
  List<Live<DailyEventItem>> mainEventItemList, panelEventDataList;
  Live<Object> detailPanelObj;
  // One for each day, from Monday.
  List<Live<Object>> mainDrawingObjList, togOffStateList, panelTitleList;
  List<Live<Toggle>> panelTogList;
};

// Weekdays count from 1, Monday, to 7.
class DailyEventMgr : public SingletonSmart<DailyEventMgr> {
 public:
  void Show();
  void Init();
  void ShowDetailPanel();
  void UpdateDetailPanel(uint32_t id);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<DailyEventCanvas> rootCanvas{"DailyEvent", [this] { Init(); }};
  uint32_t curWeekDay = 1;
};
