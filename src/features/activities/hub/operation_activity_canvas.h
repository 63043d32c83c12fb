// The hub's screen. Its list is an accordion: the headers down to the unfolded group, that group's tabs, and then the
// remaining headers. It is built once for each opening.
#pragma once

#include "engine/component.h"
#include "tables/activities.h"

class GameCommonUnit;
class ScrollView;
class Text;
class Toggle;

// The tab of one activity.
class OperationCell : public Component {
 public:
  void SetCfg(RowRef<OperationActivityCfg> oc);
  void OnToggleValue(bool isOn);
  void OnClick();  // reopens a sign-in page that has closed itself
  void SetRedState(bool isOn);
  bool GetRedTipActive() const;
  bool Is(OperationActivityType type, int32_t eventType) const;
  void Update() override;

  RowRef<OperationActivityCfg> cfg;
  Live<Toggle> toggle;
  Live<Text> labelOnText, labelOffText;
  Live<Text> m_ActivityText;  // the newcomer's countdown
  Live<Object> redTip, newImage;
};

// The header of a group of tabs.
class OperationParentCell : public Component {
 public:
  void SetMainListCfg(int32_t i);
  void OnToggleValue(bool isOn);
  void SetToggleValue(bool isOn);
  void SetRedState(bool isOn);

  Live<Toggle> toggle;
  Live<Text> labelOnText, labelOffText;
  Live<Object> m_ImageRedTip;
  int32_t m_FirstType = 0;
  bool m_bCanClick = true;  // switching it on unfolds the group and chooses its first tab
};

class OperationActivityCanvas : public Component {
 public:
  void Init();
  // Both unfold the tab's group, and close the hub when there is no such tab.
  void SetOpenCell(OperationActivityType type);
  void SetOpenCell(int32_t id);
  void ForceClose(OperationActivityType type, int32_t eventType);
  void OnCloseClick();
  void ShowHit(OperationActivityType type, bool isShow, int32_t eventType);
  void UpdateShowParentHit();
  OperationActivityType GetFirst() const;
  OperationCell* GetCurrentParentFirst() const;  // of the unfolded group
  List<Live<OperationCell>> GetCells() const;
  void MoveDown();
  void TestOnClick();
  void Awake() override;
  void Start() override;

  List<Live<OperationCell>> m_Cells;
  Live<Object> m_PanelObj;
  Live<Object> m_ToggleObj, m_ToggleObjParent;  // the originals of tabs and of headers
  Live<Object> m_TopToBottomParent, m_BottomToTopParent;
  Live<ScrollView> rect;
  Live<GameCommonUnit> gameCommonUnit;

 private:
  void Select(OperationCell* cell);
};
