// The small panels over the shop. They share a screen, which closes with whichever is open.
#pragma once

#include "engine/graphic.h"

class BuyPropPanel;
class BuySkinPanel;
class UI_ItemLobbyShowNew;
class UI_ShowGachaPoolCanvas;
struct GoodsRefresh;

// Asks whether goods are to be exchanged, or tells which item is missing and leads to more of it.
class ShopTipPanel : public Component {
 public:
  void ShowPropRefreshPanel(const GoodsRefresh& refresh);
  void ShowCurrencyTipPanel(uint32_t itemId, std::string_view text, std::function<void()> goEvent);
  void OnGoClick();

  Live<Text> tipDescText;
  Live<Object> itemArea;
  Live<UI_ItemLobbyShowNew> tipItemShow;

 private:
  std::function<void()> tipGoEvent;
};

class ShopPopupCanvas : public Component {
 public:
  void ShowItemTip(std::string_view strKey, float posX);  // below what stands at that place of the screen
  void Hide();

  Live<BuySkinPanel> buySkinPanel;
  Live<ShopTipPanel> shopTipPanel;
  Live<BuyPropPanel> buyPropPanel;
  Live<Object> scrollRulePanel;
  Live<UI_ShowGachaPoolCanvas> gachaPool;
  Live<Object> itemTipPanel, itemTipContentRect;
  Live<Text> itemTipText;
};
