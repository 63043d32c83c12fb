// The seven-day sign-in. Its manager lives with the lobby; its screen is a tab of the hub.
#pragma once

#include "tables/sign_ins.h"
#include "ui/owned_screen.h"

class Image;
class Text;
class Toggle;
class UI_ItemLobbyShowNew;

class DailySignItem : public Component {
 public:
  void Init(uint32_t id, std::string count, bool hasGet);
  void SetHasGetTip(bool show);

  Live<Text> dayText;
  Live<Object> hasGetObj, todayObj;
  Live<UI_ItemLobbyShowNew> itemShow;
};

class DailySignsCanvas : public Component {
 public:
  void OnSignClick();
  void OnCloseClick();                // leads to the month sign-in while that is open today
  void OnToggleClick(int32_t index);  // 0: the month, 1: the seven days
  void LoadHeroIcon(uint32_t heroId);

  Live<Text> txtBtn;  // its parent is the button
  List<Live<DailySignItem>> signItemList;
  Live<Object> heroObj;  // stands in the last day's place
  Live<Image> imgSmall;
  List<Live<Object>> listObjSmallRarity;  // by the hero's colour
};

class DailySignPanel : public SingletonSmart<DailySignPanel> {
 public:
  // The item that shows a reward; 0 for a currency without a row.
  static uint32_t GetBonusItemId(eSignBonusType type, uint32_t id);

  void UpdateDailySign();  // only ever raises the hint manager's flag
  void SetRootTransform(Object* root);
  void Show(bool isAutoShow);
  void DestroyCanvas();
  void OnSignClick();
  void OnToggleClick(int32_t index);
  void ActicitySignRes();

  void Awake() override;
  void Start() override;

  OwnedScreen<DailySignsCanvas> rootCanvas{"DailySigns", [this] { ShowDays(IsOpenToday()); }};
  RowRef<SignGroupStaticData> signGroupData;            // the one that runs
  List<RowRef<SignBonusStaticData>> signBonusDataList;  // its days
  Live<Object> m_PanelRoot;
  bool isAutoShow = false;

 private:
  bool IsOpenToday() const;
  void ShowDays(bool can_sign);
};
