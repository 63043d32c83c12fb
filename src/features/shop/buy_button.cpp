#include "features/shop/buy_button.h"

#include "account/changes.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kSkinTicketItem = 74;
constexpr int kMoreDiamondsBox = 635, kMoreTicketsBox = 732, kMoreSkinTicketsBox = 734;

// In the open shop or in a new one.
void GoToShop(eShopToggleType tab, int32_t sub_tab) {
  auto shop = ShopMgr::Instance();
  if (!shop->rootCanvas.Raise()) return shop->ShowTab(tab, sub_tab);
  shop->UpdateShopShow(tab, sub_tab);
  shop->HideBuyPanel();
}

}  // namespace

void BuyButton::Awake() {
  AccountChanged().amount.Add(this, [this](auto...) { Redraw(); });
  AccountChanged().renewed.Add(this, [this] { Redraw(); });
}

void BuyButton::UpdataData(const Price& price, bool canJump) {
  this->price = price;
  this->canJump = canJump;
  clickEvent = [] { ShopMgr::Instance()->OnBuyClick(); };
  Redraw();
}

void BuyButton::Redraw() {
  if (!price) return;
  canBuy = price.CanPay();
  price.Show(textCost, iamgeIcon);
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
    MessageBoxMgr::Instance()->Show(kMoreSkinTicketsBox, [] { GoToShop(eShopToggleType::Gift, 0); });
    if (jumpEvent) jumpEvent();
    return;
  }
  const bool is_diamond = price.item == kDiamondItem;
  const RechargePage page = is_diamond ? RechargePage::Diamond : RechargePage::ReplaceCoin;
  MessageBoxMgr::Instance()->Show(is_diamond ? kMoreDiamondsBox : kMoreTicketsBox, [page, leave = jumpEvent] {
    GoToShop(eShopToggleType::Recharge, int32_t(page));
    if (leave) leave();
  });
}

MEMBERS(BuyButton, Component, textCost, iamgeIcon, btn, canBuy, canJump, OnClick)
