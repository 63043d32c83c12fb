// The day's gifts of stamina: each is free during its hours, and costs diamonds afterwards.
#pragma once

#include "features/activities/activity_panel.h"
#include "tables/table.h"

class Text;
struct GetStaminaStaticData;

class GetStaminaItem : public Component {
 public:
  void Init(uint32_t id);
  void UpdateState();
  void OnUndoneClick();
  void OnGetClick();
  void OnSignClick();  // makes up for a missed gift

  RowRef<GetStaminaStaticData> curData;
  Live<Text> priceText, timeText;
  Live<Object> undoneObj, getObj, signObj, hasGetObj;  // exactly one shows
};

class GetStaminaCanvas : public Component {
 public:
  Live<Text> staminaCountText;
  List<Live<GetStaminaItem>> getItemList;
};

class GetStaminaPanel : public ActivityPanel<GetStaminaPanel> {
 public:
  void Show();
  void DestroyCanvas();
  void UpdateItemState();
  void GetStaminaRes(uint32_t id, uint32_t staminaCount);

  OwnedScreen<GetStaminaCanvas> rootCanvas{"GetStamina", [this] { UpdateItemState(); }};
};
