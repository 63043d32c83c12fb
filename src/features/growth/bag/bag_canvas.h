// The bag's screen, and its panel that uses an item.
#pragma once

#include "engine/component.h"

class CountChooser;
class GameCommonUnit;
class Image;
class ScrollList;
class Text;
class Toggle;
class UI_ItemLobbyShowNew;
struct ItemStaticData;

class BagCanvas : public Component {
 public:
  void ShowTabs(bool withBooks);  // and turns the first on
  void UpdatePanel();             // from the manager's tab and entries
  void ShowUsePanel(const ItemStaticData& item, uint32_t owned);
  void OnToggleClick(int index);  // an eItemFilterType
  void OnUseClick();
  void Hide();

  Live<ScrollList> itemRoot;
  List<Live<Toggle>> toggleList;  // the tab of the books first
  Live<Object> giftRedTip, emptyNote, usePanelObj, SliderMask, m_goTreasureBoxArea;
  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Text> hasCountText, descText, m_tTreasureBoxUseButtonText;
  Live<CountChooser> itemSlider;
  Live<Image> m_imgTreasureUseItem;
  Live<GameCommonUnit> gameCommonUnit;
};

// An empty screen component, for templates that name it.
class RecommendBase : public Component {};
