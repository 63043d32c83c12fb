// A price with its icon, and the button that pays it. It follows what the player holds. Who holds too little is led to
// where more is sold, if the seller allows it and it is for sale at all. Templates write it as <buyButton
// name="buyBtn"/>.
#pragma once

#include "engine/button.h"
#include "features/shared/price.h"

class BuyButton : public Component {
 public:
  // Until another action is set afterwards, a tap buys what the shop has chosen.
  void UpdataData(const Price& price, bool canJump);
  void SetClickEvent(std::function<void()> action);
  void SetJumpEvent(std::function<void()> action);  // runs when the player is led away
  void OnClick();
  void Awake() override;

  bool CheckHasJumpFunc() const;

  Live<Text> textCost;
  Live<Image> iamgeIcon;
  Live<Button> btn;
  Price price;
  bool canBuy = false, canJump = false;

 private:
  void Redraw();

  std::function<void()> clickEvent, jumpEvent;
};
