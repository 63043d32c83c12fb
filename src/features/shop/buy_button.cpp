/*
 * Shows a price and decides what a tap does: pay, lead the player to more of the currency, or
 * nothing. UpdataData and changes of the account both pass through Redraw, which refreshes canBuy,
 * and OnClick relies on that value.
 */
#include "features/shop/buy_button.h"

#include "account/changes.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kSkinTicketItem = 74;
constexpr int kMoreTicketsBox = 732, kMoreSkinTicketsBox = 734;

}  // namespace

void BuyButton::Awake() {
  AccountChanged().amount.Add(this, [this](auto...) { Redraw(); });
  AccountChanged().renewed.Add(this, [this] { Redraw(); });
}

void BuyButton::UpdataData(const Price& price, bool canJump) {
  this->price = price;
  this->canJump = canJump;
  // Replaces any earlier click action, so SetClickEvent has to come after this call. The jump
  // action is left as it was.
  clickEvent = [] { ShopMgr::Instance()->OnBuyClick(); };
  Redraw();
}

void BuyButton::Redraw() {
  // The account may change before a price has been set.
  if (!price) return;
  canBuy = price.CanPay();
  price.Show(textCost, iamgeIcon);
  // A button that can't pay stays usable when a tap can lead somewhere.
  SetUsable(btn, canBuy || (canJump && CheckHasJumpFunc()));
}

void BuyButton::SetClickEvent(std::function<void()> action) { clickEvent = std::move(action); }
void BuyButton::SetJumpEvent(std::function<void()> action) { jumpEvent = std::move(action); }

bool BuyButton::CheckHasJumpFunc() const {
  return price.item == kDiamondItem || price.item == kTicketItem || price.item == kSkinTicketItem;
}

void BuyButton::OnClick() {
  if (canBuy) return clickEvent();
  if (!canJump || !CheckHasJumpFunc()) return;
  if (price.item == kSkinTicketItem) {
    MessageBoxMgr::Instance()->Show(kMoreSkinTicketsBox, [] { ShopMgr::Instance()->TurnTo(eShopToggleType::Gift, 0); });
    if (jumpEvent) jumpEvent();
    return;
  }
  if (price.item == kDiamondItem) return ShopMgr::Instance()->OfferDiamonds(jumpEvent);
  // The box holds its own copy of the action, which therefore outlasts this button if leaving
  // destroys it.
  MessageBoxMgr::Instance()->Show(kMoreTicketsBox, [leave = jumpEvent] {
    if (leave) leave();
    ShopMgr::Instance()->TurnTo(eShopToggleType::Recharge, int32_t(RechargePage::ReplaceCoin));
  });
}

MEMBERS(BuyButton, Component, textCost, iamgeIcon, btn, canBuy, canJump, OnClick, UpdataData, SetClickEvent,
        SetJumpEvent, CheckHasJumpFunc)
