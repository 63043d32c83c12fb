// The currency bar at the top of a screen (the piece <currencies>), and one amount in it (<currency>). The screen calls
// UpdateData as it opens; from then on the bar follows the player's amounts by itself.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "lobby/currency/currency_states.h"

class GameCommonCurrencyItem : public Component {
 public:
  // Binds it to a state; UpdateCount writes the count.
  void Init(CommmonCurrencyState state);
  // Binds it to an item, with what a tap does (it gets the widget's place in its row) or with what the "+" does. For
  // the item that it shows already, only the count is written anew.
  void Init(uint32_t id, std::function<void(int32_t)> click);
  void Init(uint32_t id, std::function<void()> add);
  void UpdateCount();
  void UpdateCount(std::string_view text);
  void SetAddEvent(std::function<void()> action);  // beside those that it has
  void OnAddClick();
  void OnClick();
  uint32_t ItemId() const;

  Live<Image> iconImage;
  Live<Text> countText, nameText;
  Live<Object> addBtnObj;
  CommmonCurrencyState curState = CommmonCurrencyState::None;
  std::function<void(int32_t)> clickEvnet;
  uint32_t itemId = 0;
  Live<Object> ShenWuEffect, ZuanShiEffect;

 private:
  bool BindItem(uint32_t id);  // false when it is bound to that one already
  void ShowEffect(Live<Object>& effect, uint32_t of_item, const char* path);
  void TakeTapsIfUseful();
};

using ExtraCommonInfoUpdateHandler = std::function<void()>;

class GameCommonUnit : public Component {
 public:
  void UpdateData();
  void Init();  // binds the states of the template, once
  void UpdateCurrencyData(bool isAllUpdate, CommmonCurrencyState state);
  void UpdateMailTip();
  // Shows these states instead; the same ones in another order change nothing.
  void FliterCurrencyDisplay(const List<CommmonCurrencyState>& states);
  void SetIndexVisible(int32_t index, bool visible);
  // Runs after every refresh while its owner lives. An owner has one: to add it again changes nothing.
  void AddListener(const Entity* owner, ExtraCommonInfoUpdateHandler handler);

  void OnConfigClick();
  void OnMailClick();
  void OnBagClick();
  void ShowShop();

  Live<Object> m_MailTipIcon;
  CommmonCurrencyState currencyState1{}, currencyState2{}, currencyState3{};
  List<Live<GameCommonCurrencyItem>> currencyItemList;
  Event<> extraInfoUpdateEvent;
  bool hasInit = false;
  List<CommmonCurrencyState> currencyStateList;  // what the widgets show, from the first on

 private:
  void Bind(const List<CommmonCurrencyState>& states);

  List<Live<const Entity>> m_listening;
};
