// The programme for a player who returns after a long absence: its button in the lobby, its screen of four tabs, and
// their red dots.
#pragma once

#include "tables/returning_players.h"
#include "ui/owned_screen.h"

class GameCommonUnit;
class Text;
class Toggle;

class RebackCell : public Component {
 public:
  void ConfigCell(const RebackInfoStaticData& rebackInfoData);
  void OnToggleValue(bool isOn);

  Live<Toggle> toggle;
  Live<Text> labelOnText, labelOffText;
  Live<Object> hintObj;
  RebackActivityType m_RebackActivityType{};
};

class RebackCanvas : public Component {
 public:
  void FillTabs();  // and opens the first
  void CloseCanvas();
  // Shows or hides the dot of that activity's tab.
  void ShowHint(RebackActivityType type, bool isShow);

  Live<GameCommonUnit> gameCommonUnit;
  Live<Text> m_TitleText;  // the time left
  Live<Object> m_PanelObj;
  List<Live<RebackCell>> m_Cells;
};

class RebackMgr : public SingletonSmart<RebackMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void ChooseActivity(RebackActivityType m_Type);
  void OpenCanvasByActivity(RebackActivityType m_Type);
  void CloseCanvasByActivity(RebackActivityType m_Type);

  static int32_t GetTotalLoginDays();  // since the return
  // Of a programme that began then, in server time, and lasts so many days.
  static int32_t RemainTime(int64_t beginTime, uint32_t sumDays);      // begun days; 0 when it is over
  static int64_t RemainTimeSpan(int64_t beginTime, uint32_t sumDays);  // seconds; negative when it is over

  void InitTimeData();
  int64_t RebackActivStartTime() const;
  void SaveRebackActivStartTime();
  void DeleteRebackActivStartTime();
  void CheckHint();

  void Awake() override;
  void Update() override;

  Live<Object> m_RebackButton, m_HintObj;
  OwnedScreen<RebackCanvas> m_RootCanvas{"Reback", [this] { CheckHint(); }};
  RebackActivityType m_Now{};
  int64_t m_RebackActivStartTime = 0;  // 0: the player hasn't been away
};
