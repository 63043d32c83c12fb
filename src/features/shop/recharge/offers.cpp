/*
 * Picks gift bags to offer in the lobby and sells them, under two different rules. PushGiftMgr
 * takes the first bag on sale that is below its limit and meets at least one condition.
 * TimeLimitGiftMgr takes the first that fails no condition, and lets it run until midnight. Both
 * keep the bag they found, and their Show does nothing before CheckHaveGift has found one. Both
 * buy by request and compare the recharge ID in the answer with that of their bag.
 * TimeLimitGiftItem shows a single bag as a cell, with a mark once it is bought.
 */
#include "features/shop/recharge/offers.h"

#include "account/account_data.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "features/activities/activity_rules.h"
#include "features/shop/buy_button.h"
#include "features/shop/shop_mgr.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "tables/recharge.h"
#include "ui/fill.h"

namespace {

// A list of one value switches its condition off.
bool IsSwitchedOff(const List<uint32_t>& range) { return range.size() == 1; }
bool IsWithin(const List<uint32_t>& range, uint32_t value) {
  // Both ends belong to the range: 10 to 20 accepts 10 and 20. A list with fewer than two values
  // accepts nothing.
  return range.size() > 1 && range[0] <= value && value <= range[1];
}

// What the player has of diamonds, recharges, levels, days signed in this month and tickets, against the bag's range
// for each.
template <class Holds>
List<bool> Conditions(const RechargeGiftbagInfoStaticData& bag, Holds holds) {
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  // The results come in a fixed order, but the callers just count them. TotalRecharge is divided
  // by ten in whole numbers before it is compared, so 995 counts as 99.
  return {holds(bag.m_ListRequestDiamond, uint32_t(role.diamond)),
          holds(bag.m_ListRequestRecharge, uint32_t(Player().GetDBStaticValue(Protocol::TotalRecharge)) / 10),
          holds(bag.m_ListRequestLv, uint32_t(role.level)),
          holds(bag.m_ListRequestLogOn, uint32_t(Player().monthSignday)),
          holds(bag.m_ListRequestTicket, uint32_t(role.ticket))};
}

void ShowPicture(Image* image, const RechargeGiftbagInfoStaticData& bag) {
  if (auto picture = PictureOf(bag)) SetPicture(image, picture);
}

}  // namespace

void PushGiftCanvas::Awake() {
  currencyItem->Init(CommmonCurrencyState::Ticket);
  currencyItem->SetAddEvent([] { PushGiftMgr::Instance()->DestoryCanvas(); });
}
void PushGiftCanvas::DestoryCanvas() { PushGiftMgr::Instance()->DestoryCanvas(); }
void PushGiftCanvas::GoGiftShop() { PushGiftMgr::Instance()->GoGiftShop(); }

void PushGiftMgr::Awake() { SetInstance(this, false); }
void PushGiftMgr::DestoryCanvas() { rootCanvas.Close(); }

// A switched-off condition counts as not met here and as met in TimeLimitGiftMgr. Here one met
// condition is enough, so a condition that is off must not bring the bag up by itself; there one
// failure rejects the bag, so it must not stand in the way.
bool PushGiftMgr::CheckRequest(const List<uint32_t>& reqList, uint32_t curValue) { return IsWithin(reqList, curValue); }

bool PushGiftMgr::CheckHaveGift() {
  for (auto bag : RechargeGiftbagInfoStaticDataSingleton::Instance()->m_ListPushGift) {
    if (!IsOnSale(*bag) || BuyLimit::Of(*bag).IsReached()) continue;
    // One is enough: if the diamonds are in range and the other four conditions fail, the bag is
    // still offered.
    if (std::ranges::count(Conditions(*bag, CheckRequest), true) == 0) continue;
    curData = bag;
    return true;
  }
  return false;
}

void PushGiftMgr::Show() {
  if (curData && rootCanvas.Open(object())) Init();
}

void PushGiftMgr::Init() {
  const PushGiftCanvas& screen = *rootCanvas;
  SetText(screen.nameText, NameOf(*curData));
  ShowPicture(screen.iconImage, *curData);
  SetText(screen.timeText, TimeLeftOf(*curData));
  SetText(screen.limitText, BuyLimit::Of(*curData).Text());
  screen.currencyItem->UpdateCount();
  // A discount of 0 means there is no former price to show.
  SetShown(screen.oriPriceObj, curData->m_fDiscount != 0);
  SetText(screen.oriPriceText, std::to_string(curData->m_uiPriceShow));
  screen.buyBtn->UpdataData(PriceOf(*curData), true);
  screen.buyBtn->SetClickEvent([this] { BuyGift(); });
  // Goods after the first are marked as extras when m_bIsShow is off.
  ShowGoods(screen.itemShowList, *curData, !curData->m_bIsShow);
}

void PushGiftMgr::BuyGift() { RechargeRequests::BuyRechargeGoodsReq(curData->m_uiRechargeID); }

void PushGiftMgr::BuyGiftRes(uint32_t rechargeId) {
  // Answers for other purchases may arrive here too, so the ID has to match before anything is
  // closed.
  if (!curData || curData->m_uiRechargeID != rechargeId) return;
  // The check for a further bag can replace curData, so it comes after the comparison. The lobby's
  // reminder stays if there is another bag, while the screen closes because it still shows the
  // bought one.
  if (auto lobby = UI_LobbyEvent::Instance()) SetShown(lobby->pushGiftRemind, CheckHaveGift());
  DestoryCanvas();
}

void PushGiftMgr::GoGiftShop() {
  DestoryCanvas();
  ShopMgr::Instance()->ShowTab(eShopToggleType::Gift);
}

void TimeLimitGiftCanvas::DestroyCanvas() { TimeLimitGiftMgr::Instance()->DestroyCanvas(); }
void TimeLimitGiftCanvas::ShowPreviewPanel() { TimeLimitGiftMgr::Instance()->ShowPreviewPanel(); }

void TimeLimitGiftMgr::Awake() { SetInstance(this, false); }
void TimeLimitGiftMgr::DestroyCanvas() { rootCanvas.Close(); }
void TimeLimitGiftMgr::StopUpdateTimeShow() { countdown.Stop(); }

bool TimeLimitGiftMgr::CheckRequest(const List<uint32_t>& reqList, uint32_t curValue) {
  // An empty list is neither switched off nor a range. It counts as failed and keeps its bag from
  // being offered.
  return IsSwitchedOff(reqList) || IsWithin(reqList, curValue);
}

bool TimeLimitGiftMgr::CheckHaveGift() {
  // A running offer stays without another look at the table, even if the player has since left the
  // bag's ranges.
  if (countdown.HasTimeLeft()) {
    countdown.isUpdateTime = true;
    return true;
  }
  // Any value but 0 bars a new offer and stops the countdown.
  if (Player().GetDBStaticValue(Protocol::Daily_Limited_Time_Award) != 0) {
    StopUpdateTimeShow();
    return false;
  }
  for (auto bag : RechargeGiftbagInfoStaticDataSingleton::Instance()->m_ListTimeGift) {
    // A single failed condition rejects the bag, so all five must be met or switched off.
    if (!IsOnSale(*bag) || std::ranges::count(Conditions(*bag, CheckRequest), false) != 0) continue;
    curGiftData = bag;
    const DateTime now = TimeMgr::Instance()->GetCurDateTime();
    // The offer ends at the next midnight: one made at 22:00 runs for 7200 seconds. The rest of
    // the day is added to the server's time, because Update compares the end with that clock.
    countdown.Start(TimeMgr::Instance()->GetCurrentServerTime() + uint64_t(now.Date().AddDays(1) - now));
    return true;
  }
  return countdown.isUpdateTime;
}

void TimeLimitGiftMgr::Show() {
  // An open screen is raised and not filled again, so its preview stays as the player left it.
  if (!curGiftData || rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  SetShown(rootCanvas->previewPanel, false);
  ShowPicture(rootCanvas->imageBg, *curGiftData);
  rootCanvas->buyBtn->UpdataData(PriceOf(*curGiftData), true);
  rootCanvas->buyBtn->SetClickEvent([this] { BuyGiftReq(); });
  rootCanvas->buyBtn->SetJumpEvent([this] { DestroyCanvas(); });
}

void TimeLimitGiftMgr::ShowPreviewPanel() {
  ShowGoods(rootCanvas->previewItemLit, *curGiftData, false);
  SetShown(rootCanvas->previewPanel, true);
}

void TimeLimitGiftMgr::BuyGiftReq() { RechargeRequests::BuyRechargeGoodsReq(curGiftData->m_uiRechargeID); }

void TimeLimitGiftMgr::BuyGiftRes(uint32_t rechargeId) {
  if (!curGiftData || curGiftData->m_uiRechargeID != rechargeId) return;
  // The offer's end time is cleared here, but the screen isn't closed: Update does that once the
  // countdown reports its end.
  EndOffer();
  if (auto lobby = UI_LobbyEvent::Instance()) SetShown(lobby->timeLimitGiftRemind, false);
}

void TimeLimitGiftMgr::EndOffer() { countdown.endTime = 0; }

void TimeLimitGiftMgr::Update() {
  // An offer runs to the next midnight, so its end is at most 86400 seconds ahead. A later end
  // can't have come from the present clock.
  constexpr uint64_t kDay = 86400;
  // An offer was made while the server's clock was ahead, and that has been put right.
  if (countdown.endTime > TimeMgr::Instance()->GetCurrentServerTime() + kDay) countdown.endTime = 0;
  auto lobby = UI_LobbyEvent::Instance();
  // The screen and the lobby pass nullptr while they aren't showing, so the countdown goes on
  // without them.
  const bool has_ended = countdown.Tick({rootCanvas ? rootCanvas->timeText.get() : nullptr,
                                         lobby && lobby->IsRootShow() ? lobby->timeGiftTimeText.get() : nullptr});
  if (!has_ended) return;
  // The screen closes before the next check, which may put another bag in curGiftData while the
  // old one is still on view.
  DestroyCanvas();
  if (lobby) SetShown(lobby->timeLimitGiftRemind, CheckHaveGift());  // there may be another one
}

void TimeLimitGiftItem::Init(const RechargeGiftbagInfoStaticData& data) {
  // Keeps the row's address and not a copy, because UpdateState reads it again later. The row has
  // to outlive the cell.
  curGiftData = &data;
  ShowPicture(iconImage, data);
  SetText(countText, "1");
  SetText(tipText, Format("{0}%", data.m_fDiscount));
  UpdateState();
}

void TimeLimitGiftItem::UpdateState() {
  auto goods = RechargeStaticDataSingleton::Instance()->GetStaticData(curGiftData->m_uiRechargeID);
  // The recharge row says which flag of LimitedBuyInfo belongs to the bag. Without a row the bag
  // counts as not bought, and its button stays.
  const bool is_bought = goods && HasStatisticFlag(Protocol::LimitedBuyInfo, goods->m_iTimeLimitIndex);
  SetShown(hasGetTip, is_bought);
  SetShown(buyBtn, !is_bought);
  if (is_bought) return;
  buyBtn->UpdataData(PriceOf(*curGiftData), false);
  buyBtn->SetClickEvent([] {});
}

MEMBERS(PushGiftCanvas, Component, nameText, timeText, limitText, iconImage, oriPriceObj, oriPriceText, itemShowList,
        buyBtn, currencyItem, DestoryCanvas, GoGiftShop)
MEMBERS(PushGiftMgr, Component, rootCanvas, curData, CheckHaveGift, CheckRequest, Show, Init, BuyGift, BuyGiftRes,
        GoGiftShop, DestoryCanvas)
MEMBERS(TimeLimitGiftCanvas, Component, timeText, imageBg, buyBtn, previewPanel, previewItemLit, DestroyCanvas,
        ShowPreviewPanel)
MEMBERS(TimeLimitGiftMgr, Component, rootCanvas, curGiftData, CheckHaveGift, CheckRequest, Show, ShowPreviewPanel,
        BuyGiftReq, BuyGiftRes, StopUpdateTimeShow, DestroyCanvas)
MEMBERS(TimeLimitGiftItem, Component, iconImage, countText, tipText, buyBtn, hasGetTip, curGiftData, Init, UpdateState)
