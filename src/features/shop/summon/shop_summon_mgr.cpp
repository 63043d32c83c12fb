/*
 * Keeps which tab and pool of the summon shop are chosen, and sends the draws from that pool. A
 * choice runs from ChoosePool through OnToggleClick to UpdateStockShow, and a tab that has run out
 * leads back to ChoosePool. A draw runs from OnSummonClick to SendDraw, and SummonGetAwardRes
 * follows once the answer is there. Draws, replays and sales all read curLotteryData, so a pool
 * must have been chosen before them.
 */
#include "features/shop/summon/shop_summon_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/draw_requests.h"
#include "features/heroes/look/hero_panel.h"
#include "features/shop/buying/buy_gift_panel.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_popup_canvas.h"
#include "features/shop/summon/shop_summon_canvas.h"
#include "features/shop/summon/shop_summon_rules.h"
#include "features/shop/summon/stock_summon_show.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "services/data_analysis_helper.h"
#include "tables/gift_bags.h"
#include "tables/items.h"
#include "tables/shop.h"
#include "ui/fill.h"

namespace {

constexpr uint32_t kTicketItem = 92;

const LotteryStaticDataSingleton& PoolTables() { return *LotteryStaticDataSingleton::Instance(); }

// The pools of a tab, in their order.
List<ShopSummonMgr::Pool> PoolsOf(eLotteryToggleType tab) {
  List<ShopSummonMgr::Pool> pools;
  // Of a standing kind only the first row is presented, and a kind without rows adds nothing.
  const auto add_first = [&](eLotteryType kind) {
    if (const auto all = PoolTables().GetStaticDataList(kind); !all.empty()) pools.push_back(all[0]);
  };
  switch (tab) {
    case eLotteryToggleType::Skin:
      pools = PoolTables().GetOpenLotterySkinData();
      break;
    case eLotteryToggleType::Ex:
      if (auto guest = PoolTables().GetExData()) pools.push_back(guest.get());
      break;
    case eLotteryToggleType::Activity:
      pools = PoolTables().GetStaticDataList(eLotteryType::Activity);
      for (auto& pool : PoolTables().GetStaticDataList(eLotteryType::SpecialActivity)) pools.push_back(pool);
      break;
    case eLotteryToggleType::Novice:
      if (auto step = PoolTables().GetNewPlayerStaticData()) pools.push_back(step.get());
      break;
    case eLotteryToggleType::Normal:
      add_first(eLotteryType::Diamond);
      add_first(eLotteryType::Gold);
      break;
    case eLotteryToggleType::None:
      break;
  }
  // The place in this sorted list is the sub-tab's index, so the order decides what curSubTogIndex
  // means. The sort is stable: where the Diamond and Gold pools have equal m_uOrder, Diamond stays
  // first as it was added first.
  std::ranges::stable_sort(pools, {}, [](auto pool) { return pool->m_uOrder; });
  return pools;
}

// The goods of the shop that hold more of what a pool costs.
uint32_t GoodsFor(const LotteryStaticData& pool) {
  constexpr uint32_t tickets = 2001, others = 2002, guest = 2012, costumes = 2013;
  // The default case depends on the cost item: a Diamond pool that costs item 92 leads to goods
  // 2001, and one that costs another item to 2002. The SpecialActivity pool doesn't get here, as
  // AddNormalCurrency sells its bag from another table.
  switch (pool.m_eLotteryType) {
    case eLotteryType::Ex:
      return guest;
    case eLotteryType::Skin:
      return costumes;
    case eLotteryType::Gold:
      return tickets;
    default:
      return pool.m_uCostItem == kTicketItem ? tickets : others;
  }
}

}  // namespace

void ShopSummonMgr::Awake() { SetInstance(this, false); }

void ShopSummonMgr::Show(eLotteryToggleType eTogType, int32_t iSubTogIndex) {
  if (rootCanvas.Open(object())) ChoosePool(eTogType, iSubTogIndex);
}

// Builds the tabs anew before choosing, so those no longer offered drop out, and the tab that
// InitMainToggle returns may differ from the one asked for.
void ShopSummonMgr::ChoosePool(eLotteryToggleType type, int32_t pool) {
  OnToggleClick(rootCanvas->InitMainToggle(type), pool);
}

void ShopSummonMgr::DestoryCanvas() {
  curMainTogType = eLotteryToggleType::None;
  rootCanvas.Close();
}

void ShopSummonMgr::OnToggleClick(eLotteryToggleType eMTogType, int32_t sIndex) {
  const List<Pool> pools = PoolsOf(eMTogType);
  // With three pools, -1 becomes 2, the last one. An index still outside the list, such as -5,
  // which becomes -2, or 7, falls back to 0.
  if (sIndex < 0) sIndex += int32_t(pools.size());
  curSubTogIndex = sIndex >= 0 && size_t(sIndex) < pools.size() ? sIndex : 0;
  // Set before InitSubToggle, which reads it to find the open tab and whose toggles compare
  // against it.
  curMainTogType = eMTogType;
  if (pools.empty()) {  // the last one has ended meanwhile
    // Only a tab that is no longer offered sends the player on to the first one. Without the
    // check, a tab that is offered but has no pools could be chosen again and again without end.
    if (!ShopSummonCanvas::IsOffered(eMTogType)) ChoosePool();
    return;
  }
  curLotteryData = pools[size_t(curSubTogIndex)];
  rootCanvas->InitSubToggle(pools, size_t(curSubTogIndex));
  UpdateStockShow();
}

void ShopSummonMgr::UpdateStockShow() {
  if (!rootCanvas) return;
  const bool is_novice = curMainTogType == eLotteryToggleType::Novice;
  // A step leads to the next; after the last one, or on the last day, the tab goes.
  if (is_novice && !ShopSummonCanvas::IsOffered(curMainTogType)) return ChoosePool();
  // The novice pool is read anew because a draw can move the player to the next step, which is
  // another row. The other tabs keep the row they have and are only shown again.
  if (is_novice) curLotteryData = PoolsOf(curMainTogType)[0];
  rootCanvas->ShowPool(curLotteryData);
}

// A free draw is reported as 0, because curCostNum holds the count that was asked for even when
// nothing was paid.
void ShopSummonMgr::SummonGetAwardRes(bool isFree) {
  UpdateStockShow();
  if (curLotteryData->m_eLotteryType == eLotteryType::Diamond)
    DataAnalysisHelper::GachaDiamondCost(isFree ? 0 : curCostNum);
  if (curLotteryData->m_eLotteryType == eLotteryType::Gold) DataAnalysisHelper::GachaGoldCost(isFree ? 0 : curCostNum);
}

uint64_t ShopSummonMgr::NextFreeTime(eLotteryType lType) {
  const auto pools = PoolTables().GetStaticDataList(lType);
  // A kind without pools gets the largest time there is, which the server's clock doesn't reach,
  // so CheckHaveFreeSummon finds no free draw for it.
  return pools.empty() ? UINT64_MAX : uint64_t(Player().GetDBStaticValue(pools[0]->m_eFreeGachaStatis));
}

bool ShopSummonMgr::CheckHaveFreeSummon(eLotteryType lType) {
  if (lType == eLotteryType::None)
    return CheckHaveFreeSummon(eLotteryType::Diamond) || CheckHaveFreeSummon(eLotteryType::Gold);
  // Kinds other than these two are refused before any time is looked up. The draw is free from the
  // very second of NextFreeTime on.
  return (lType == eLotteryType::Diamond || lType == eLotteryType::Gold) &&
         TimeMgr::Instance()->GetCurrentServerTime() >= NextFreeTime(lType);
}

bool ShopSummonMgr::CheckHaveSummon() { return CheckHaveFreeSummon(eLotteryType::None); }

bool ShopSummonMgr::OnSummonClick(uint32_t uCostCount, bool bSetNeed, bool isFree) {
  const uint32_t held = Player().GetItemCount(curLotteryData->m_uCostItem);
  // With 3 held and a cost of 10, the tip is told that 7 are missing if bSetNeed is set, and 0
  // otherwise, which leaves the count in the purchase alone. The subtraction can't wrap below
  // zero, since it is reached only when less is held than needed.
  if (held < uCostCount && !isFree) {
    OfferCurrency(bSetNeed ? uCostCount - held : 0);
    return false;
  }
  if (!SendDraw(uCostCount)) return false;
  // Kept only once the request has gone out, so a refused draw changes neither what OnReplayClick
  // repeats nor what is reported as spent.
  curCostNum = uCostCount;
  return true;
}

// Only the default request carries the cost. The others name the pool alone, so the count checked
// in OnSummonClick doesn't reach the server through them.
bool ShopSummonMgr::SendDraw(uint32_t cost) const {
  const uint32_t pool = curLotteryData->m_uId;
  switch (curLotteryData->m_eLotteryType) {
    case eLotteryType::SpecialActivity:
      return DrawRequests::GetSpecialLotteryAwardReq(pool, false);
    case eLotteryType::Ex:
      return DrawRequests::GetExLotteryAwardReq(pool);
    case eLotteryType::NewPlayerActivity:
      return DrawRequests::SendLotterySpReq(pool);
    case eLotteryType::Skin:
      return DrawRequests::SendLotterySkinReq(pool);
    default:
      return DrawRequests::GetHeroGachaRarityReq(pool, cost);
  }
}

void ShopSummonMgr::OfferCurrency(uint32_t missing) {
  auto item = ItemRow(curLotteryData->m_uCostItem);
  ShopMgr::Instance()->Popups().shopTipPanel->ShowCurrencyTipPanel(
      curLotteryData->m_uCostItem, LanguageText("lotteryinfo", item ? item->m_strName : ""), [this, missing] {
        // The purchase has to be opened first, since the panel whose count is set next belongs to
        // it. The count is changed by a difference: with 7 missing and 1 already set, 6 are added.
        // If there is no panel, the count is left as it is.
        AddNormalCurrency();
        const auto& panel = HeroPanel::Instance()->mGiftConfirmPanel;
        if (missing != 0 && panel) panel->OnMultiSetCountClick(int32_t(missing) - int32_t(panel->GetBuyCount()));
      });
}

void ShopSummonMgr::AddNormalCurrency() {
  constexpr uint32_t bag_of_tickets = 9999;
  HeroPanel& panels = *HeroPanel::Instance();
  // The pool is read when the tap comes, so the plus button on the screen sells for whichever pool
  // is chosen then.
  if (curLotteryData->m_eLotteryType == eLotteryType::SpecialActivity)
    panels.LoadBuyRechargeGiftPanel(RechargeGiftbagInfoStaticDataSingleton::Instance()->GetStaticData(bag_of_tickets),
                                    false);
  else
    panels.LoadBuyShopGiftPanel(ShopStaticDataSingleton::Instance()->GetStaticData(GoodsFor(*curLotteryData)), false);
}

bool ShopSummonMgr::OnReplayClick() {
  // Only a draw that cost 1 can be free when repeated; one for 10 is paid even if a free draw is
  // waiting. When items are lacking, the purchase opens without a count set for it.
  return OnSummonClick(curCostNum, false, curCostNum == 1 && CheckHaveFreeSummon(curLotteryData->m_eLotteryType));
}

void ShopSummonMgr::ShowRulePanel(uint32_t id) {
  if (rootCanvas) rootCanvas->rulePanel->ShowPanel(id);
}

MEMBERS(ShopSummonMgr, Component, rootCanvas, curMainTogType, curSubTogIndex, curLotteryData, curCostNum, Show,
        DestoryCanvas, OnToggleClick, SummonGetAwardRes, UpdateStockShow, CheckHaveFreeSummon, CheckHaveSummon,
        OnSummonClick, OnReplayClick, AddNormalCurrency, ShowRulePanel)
