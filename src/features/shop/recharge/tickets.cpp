/*
 * Puts up the message boxes for too few tickets and for closed payment; the shop is looked up only
 * when the box calls back, and skipped if absent.
 */
#include "features/shop/recharge/tickets.h"

#include "account/account_data.h"
#include "features/shop/shop_mgr.h"
#include "ui/message_box_mgr.h"

void OfferTickets() {
  constexpr int too_few_tickets_box = 712;
  MessageBoxMgr::Instance()->Show(too_few_tickets_box, [] {
    if (auto shop = ShopMgr::Instance()) shop->ShowRechargePanel(RechargePage::ReplaceCoin);
  });
}

bool IsPayingClosed() {
  constexpr int closed_box = 704;
  if (Player().m_bNoRecharge) MessageBoxMgr::Instance()->Show(closed_box);
  return Player().m_bNoRecharge;
}
