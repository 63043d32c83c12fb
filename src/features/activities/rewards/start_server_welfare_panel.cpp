/*
 * Draws the growth fund's screen, sends the purchase and the claims, and answers whether a reward
 * is waiting or the fund is finished. Refill reads the player's data and the fund table afresh, so
 * nothing but a row's number is kept between two drawings. A step is known by its position in the
 * table: position i is its flag in GrowFundAward, and i + 1 is the number its row sends to the
 * server. The answer comes back through OnGrowFundRes, which redraws and then resets the hint.
 */
#include "features/activities/rewards/start_server_welfare_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/activity_requests.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/button.h"
#include "features/activities/hints/reward_hints.h"
#include "features/shop/recharge/tickets.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/paid_offers.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kFundGoods = 5001;
constexpr int kBuyFundBox = 727;
constexpr uint32_t kFullBarLevel = 30;
// Level 29 fills 29 / 35 of the bar, about 0.83, and from level 30 Refill sets it to 1 outright.
constexpr float kLevelsOfBar = 35;

List<RowRef<FundItem>> FundSteps() { return ListOf(FundStaticDataSingleton::Instance()->m_mapStaticData); }
RowRef<RechargeStaticData> FundGoods() { return RechargeStaticDataSingleton::Instance()->GetStaticData(kFundGoods); }
bool IsFundBought() { return Player().GetDBStaticValue(Protocol::GrowFundFlag) == 1; }
bool IsStepClaimed(size_t step) { return HasStatisticFlag(Protocol::GrowFundAward, int64_t(step)); }

// Whether one of the steps has that state.
bool HasStep(bool (*has_state)(bool is_reached, bool is_claimed)) {
  const auto steps = FundSteps();
  for (size_t i = 0; i < steps.size(); ++i)
    if (has_state(Player().RoleInfo->level >= steps[i]->m_level, IsStepClaimed(i))) return true;
  return false;
}

}  // namespace

void FoudItem::Init(const FundItem& item, bool isGet, bool isBuy, int32_t index) {
  this->index = index;
  ShowClaim({.title = LanguageText("FundLevel", item.m_level),
             .count = Player().RoleInfo->level,
             .target = item.m_level,
             .is_claimed = isGet,
             .rewards = {{kDiamondItem, item.m_uiValue}}});
  // ShowClaim isn't told about the purchase, so the button is switched off separately, after it.
  if (!isBuy) SetUsable(getBtnObj, false);
}

void FoudItem::OnGetClick() { ActivityRequests::GrowFundAwardReq(uint32_t(index)); }

void StartServerWelfareCanvas::Refill() {
  const bool is_bought = IsFundBought();
  const uint32_t level = Player().RoleInfo->level;
  auto goods = FundGoods();
  // OnBuyClick reads the goods row without asking whether it exists, and depends on the button
  // being hidden when there is none.
  SetShown(buyfund_btn, !is_bought && goods);
  if (goods) SetText(priceText, LanguageText("FundPrice", goods->m_uiPrice));
  SetText(ticketText, LanguageText("FundTickets", Player().RoleInfo->ticket));
  SetShown(ticketText, !is_bought);
  SetShown(levelBar, is_bought);
  outline_tra->SetFill(level >= kFullBarLevel ? 1 : float(level) / kLevelsOfBar);

  const auto steps = FundSteps();
  FillRows<FoudItem>(*item_obj, steps.size(), [&](FoudItem& row, size_t i) {
    row.Init(*steps[i], is_bought && IsStepClaimed(i), is_bought, int32_t(i) + 1);
  });
}

void StartServerWelfareCanvas::OnBuyClick() {
  // Tickets equal to the price are enough. The purchase is sent from the box's callback, not by
  // this click.
  if (Player().RoleInfo->ticket < FundGoods()->m_uiPrice) return OfferTickets();
  MessageBoxMgr::Instance()->Show(kBuyFundBox, [] { RechargeRequests::BuyRechargeGoodsReq(kFundGoods); });
}

bool StartServerWelfarePanel::CheckIfCanClose() {
  // Looks for a step that is still unreached or unclaimed; finding none means that all are done.
  return IsFundBought() && !HasStep([](bool is_reached, bool is_claimed) { return !is_reached || !is_claimed; });
}

bool StartServerWelfarePanel::CheckIfHaveAward() {
  return IsFundBought() && HasStep([](bool is_reached, bool is_claimed) { return is_reached && !is_claimed; });
}

void StartServerWelfarePanel::Show() { rootCanvas.Open(object())->Refill(); }
void StartServerWelfarePanel::DestroyCanvas() { rootCanvas.Close(); }

void StartServerWelfarePanel::OnGrowFundRes() {
  // The answer may arrive after the screen was closed; the hint is reset either way.
  if (rootCanvas) rootCanvas->Refill();
  ServerWelfareHintMgr::Instance()->ResetStartServeHint();
}

MEMBERS(FoudItem, ClaimRow, index, OnGetClick, Init)
MEMBERS(StartServerWelfareCanvas, Component, buyfund_btn, priceText, ticketText, levelBar, outline_tra, item_obj,
        Refill, OnBuyClick)
MEMBERS(StartServerWelfarePanel, Component, rootCanvas, CheckIfCanClose, CheckIfHaveAward, Show, DestroyCanvas,
        OnGrowFundRes)
