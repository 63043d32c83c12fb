/*
 * Offers a bag of two purchases, of stamina or of gold, until an end time kept in the player's
 * statistics. CheckHaveBag picks the bag, puts it in curData and starts the countdown; ShowEntry
 * draws the entry button from its result, and Show needs a bag picked before. The open screen
 * holds on to its own bag in m_shown, since curData may move on meanwhile. A purchase goes through
 * the panel for choosing how to pay, and its answer arrives in BuyRechargeBagRes. Update writes
 * the time left and has the lobby and the map check again at the end.
 */
#include "features/shop/recharge/level_recharge_bag_mgr.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "features/activities/activity_rules.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/shop/recharge/select_purchase_type_mgr.h"
#include "features/shop/recharge/tickets.h"
#include "lobby/currency/item_label.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/paid_offers.h"
#include "tables/recharge.h"
#include "ui/fill.h"

namespace {

bool IsStaminaBag(const LevelRechargeBagStaticData& bag) {
  return bag.m_uGiftBagType == uint32_t(LevelRechargeBagMgr::eBag::Stamina);
}

// A flag for each of its offers.
Protocol::StatisticsType PurchasesOf(const LevelRechargeBagStaticData& bag) {
  return IsStaminaBag(bag) ? Protocol::LevelBagType1BuyInfo : Protocol::LevelBagType2BuyInfo;
}

bool IsBought(const LevelRechargeBagStaticData& bag) {
  // Flag 0 belongs to the first offer and flag 1 to the second, the same indexes that Init passes.
  // A bag with one offer left is still on offer.
  return HasStatisticFlag(PurchasesOf(bag), 0) && HasStatisticFlag(PurchasesOf(bag), 1);
}

}  // namespace

void LevelRechargeItem::Init(uint32_t itemId, uint32_t itemCount, uint32_t rechargeId, bool hasGet) {
  ShowItemLabel(itemId, iconImage, nullptr);
  SetText(countText, Format("x{0}", itemCount));
  SetShown(buyBtn, !hasGet);
  SetShown(hasGetTip, hasGet);
  // A bought offer needs no price, so rsd stays as it was. It can be empty, which is why
  // OnBuyClick and BuyRechargeBagRes test it.
  if (hasGet) return;
  rsd = RechargeStaticDataSingleton::Instance()->GetStaticData(rechargeId);
  if (rsd) SetText(priceText, Format("x{0}", rsd->m_uiPrice));
}

void LevelRechargeItem::OnBuyClick() {
  if (rsd) LevelRechargeBagMgr::Instance()->BuyRechargeBagReq(rsd);
}

// Marks the offer as bought on the strength of the answer, without reading the statistics again.
void LevelRechargeItem::BuyBagRes() {
  SetShown(buyBtn, false);
  SetShown(hasGetTip, true);
}

void LevelRechargeBagCanvas::DestroyCanvas() { LevelRechargeBagMgr::Instance()->DestroyCanvas(); }

void LevelRechargeBagMgr::Awake() { SetInstance(this, false); }

LevelRechargeBagMgr::eBag LevelRechargeBagMgr::CheckHaveBag() {
  using namespace Protocol;
  // The first kind is tried first and wins if both are running.
  for (auto [id, end_time] :
       {std::pair{LevelBagType1ID, LevelBagType1EndTime}, {LevelBagType2ID, LevelBagType2EndTime}}) {
    auto bag = LevelRechargeBagStaticDataSingleton::Instance()->GetStaticData(uint32_t(Player().GetDBStaticValue(id)));
    // The countdown starts before the tests because HasTimeLeft depends on its end time. If the
    // bag is then refused, the next one restarts it or the Stop after the loop ends it.
    countdown.Start(uint64_t(Player().GetDBStaticValue(end_time)));
    if (!bag || IsBought(*bag) || !countdown.HasTimeLeft()) continue;
    curData = bag;
    return eBag(bag->m_uGiftBagType);
  }
  // Without a bag Show does nothing, so a button that is still visible can't open an offer that is
  // over.
  curData = nullptr;
  countdown.Stop();
  return eBag::None;
}

void LevelRechargeBagMgr::ShowEntry(Object* button, Object* stamina_face, Object* gold_face) {
  const eBag bag = CheckHaveBag();
  SetShown(button, bag != eBag::None);
  SetShown(stamina_face, bag == eBag::Stamina);
  SetShown(gold_face, bag == eBag::Gold);
}

void LevelRechargeBagMgr::DestroyCanvas() { rootCanvas.Close(); }
void LevelRechargeBagMgr::StopUpdateTimeShow() { countdown.Stop(); }

void LevelRechargeBagMgr::Show() {
  // If Raise succeeds, nothing is filled again and m_shown stays, so an open screen keeps the bag
  // it was opened with.
  if (!curData || rootCanvas.Raise() || !rootCanvas.Open(object())) return;
  // Must come before Init, which reads m_shown without a test.
  m_shown = curData;
  Init();
}

void LevelRechargeBagMgr::Init() {
  const bool is_stamina = IsStaminaBag(*m_shown);
  SetShown(rootCanvas->staminaTitleObj, is_stamina);
  SetShown(rootCanvas->goldTitleObj, !is_stamina);
  const Live<LevelRechargeItem> offers[] = {rootCanvas->rechargeItem1, rootCanvas->rechargeItem2};
  // The index picks the amount, the recharge ID and the flag together: the second offer of a
  // stamina bag uses entry 1 of both lists and flag 1 of LevelBagType1BuyInfo.
  for (size_t i = 0; i < std::size(offers); ++i)
    offers[i]->Init(is_stamina ? kStaminaItem : kGoldItem, m_shown->m_ListBagNum[i], m_shown->m_ListRachargeId[i],
                    HasStatisticFlag(PurchasesOf(*m_shown), int64_t(i)));
}

void LevelRechargeBagMgr::BuyRechargeBagReq(RowRef<RechargeStaticData> rsd) {
  if (!IsPayingClosed()) SelectPurchaseTypeMgr::Instance()->ShowPanel(rsd);
}

void LevelRechargeBagMgr::BuyRechargeBagRes(uint32_t rechargeId) {
  // The answer may come after the screen was closed, and then there is no offer to mark.
  if (!rootCanvas) return;
  for (const auto& offer : {rootCanvas->rechargeItem1, rootCanvas->rechargeItem2})
    if (offer->rsd && offer->rsd->m_uiID == rechargeId) return offer->BuyBagRes();
}

void LevelRechargeBagMgr::Update() {
  auto lobby = UI_LobbyEvent::Instance();
  const bool shows_lobby = lobby && lobby->IsRootShow();
  const auto& map = AdvLevelSelectMgr::Instance();
  const bool shows_map = map && map->rootCanvas;
  // The countdown belongs to curData. Once another bag has followed, its time must not appear on
  // the screen of the old one.
  const bool shows_bag = rootCanvas && m_shown == curData;
  // A place that isn't showing passes nullptr instead of its text, so the countdown goes on
  // whichever screens are open.
  const bool has_ended = countdown.Tick({shows_bag ? rootCanvas->timeText.get() : nullptr,
                                         shows_lobby ? lobby->levelBagTimeText.get() : nullptr,
                                         shows_map ? map->rootCanvas->levelBagTimeText.get() : nullptr});
  if (!has_ended) return;
  if (shows_lobby) lobby->CheckLevelGiftBag();
  if (shows_map) map->CheckLevelGiftBag();
}

MEMBERS(LevelRechargeItem, Component, countText, priceText, iconImage, buyBtn, hasGetTip, rsd, Init, OnBuyClick,
        BuyBagRes)
MEMBERS(LevelRechargeBagCanvas, Component, timeText, rechargeItem1, rechargeItem2, staminaTitleObj, goldTitleObj,
        DestroyCanvas)
MEMBERS(LevelRechargeBagMgr, Component, rootCanvas, curData, CheckHaveBag, ShowEntry, Show, Init, BuyRechargeBagReq,
        BuyRechargeBagRes, StopUpdateTimeShow, DestroyCanvas)
