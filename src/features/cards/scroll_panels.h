// Two small panels of the scroll screen, which close with it: how a new deck begins, and the filter of the grid.
#pragma once

#include "engine/text_field.h"
#include "engine/toggle.h"
#include "ui/owned_screen.h"

class CanvasScrollCreatePanel : public Component {
 public:
  void OnScrollSetCreateBySelfClick();
  void OnScrollSetCreateByRecommendClick();
  void Hide();
};

class ScrollCreatePanelMgr : public SingletonSmart<ScrollCreatePanelMgr> {
 public:
  void Show();
  void Awake() override;

  OwnedScreen<CanvasScrollCreatePanel> createPanelMgr{"ScrollCreateModelPanel"};
};

class CanvasScrollFilterPanel : public Component {
 public:
  void Hide();  // the filter stays
  void OnMixFilterClick(int32_t index);
  // -1 for the toggle of any.
  void OnSearchCost(int32_t cost);
  void OnSearchColorClick(int32_t color);
  void OnSearchKeywork();
  void ToFilter();
  void ShowChoices();

  List<Live<Toggle>> togsHaveUnlockFilter;  // from Have
  Live<TextField> searchInputField;
  List<int32_t> currentSearchCostList{-1}, currentSearchColorList{-1};
  List<Live<Toggle>> costFliterTogs, colorFliterTogs;  // any, then from the cost 0 and from Red
};

class ScrollFilterPanelMgr : public SingletonSmart<ScrollFilterPanelMgr> {
 public:
  void Show();
  void ResetFilter();  // the panel's choices, without filtering
  void Awake() override;

  OwnedScreen<CanvasScrollFilterPanel> filterPanel{"ScrollFilterPanel"};
};
