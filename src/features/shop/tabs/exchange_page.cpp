/*
 * Draws the shop's exchange tab and the panel with the price of new goods. UpdateCanvas chooses
 * curShop among the open shops, and the private methods then fill toggles, currencies, terms and
 * goods from it, so it must be set before they run. GoodsRefresh holds what differs between the
 * two shops with changing goods, as pointers to members of the account and of the cost row. A null
 * result from GoodsRefresh::Of sends the other shops to the goods in the table.
 */
#include "features/shop/tabs/exchange_page.h"

#include "account/hero_unlock_helper.h"
#include "engine/toggle.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "features/shop/shop_popup_canvas.h"
#include "features/shop/toggle_show.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/shop.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kHonourItem = 97;

// Toggles and sub-tabs count in this filtered list and not in the table. If the first of three
// shops is closed, sub-tab 0 is the table's second row.
List<RowRef<ShopExchangeStaticData>> OpenShops() {
  auto shops = ShopExchangeStaticDataSingleton::Instance()->GetStaticDataList();
  std::erase_if(shops, [](auto shop) { return !ShopMgr::CheckSingleExchangeShopIsOpen(*shop); });
  return shops;
}

bool IsLeft(const ShopStaticData& goods) {
  // Goods without unique indexes stay listed for good; the others stay while at least one index
  // passes the unlock check.
  return goods.m_ListUniqueIndex.empty() || std::ranges::any_of(goods.m_ListUniqueIndex, [](uint32_t index) {
           return HeroUnlockHelper::IsGoodsUnLock(Player().UniqueGoodsUnlockInfo, index);
         });
}

}  // namespace

const GoodsRefresh* GoodsRefresh::Of(eShopType sheet) {
  // The array is static, so the pointers handed out stay valid after the call.
  static const GoodsRefresh shops[] = {
      {eShopType::Material, Protocol::Goods_Material, "shoptextname01", kDiamondItem, CostType::MaterialShop,
       &ResetCostStaicData::m_uMaterialShop, &AccountData::materialGoods, &AccountData::materialRefreshtimes},
      {eShopType::Honour, Protocol::Goods_Honour, "shoptextname02", kHonourItem, CostType::HonourShop,
       &ResetCostStaicData::m_uHonourShop, &AccountData::honourGoods, &AccountData::honourRefreshtimes},
  };
  auto shop = std::ranges::find(shops, sheet, &GoodsRefresh::sheet);
  return shop == std::end(shops) ? nullptr : shop;
}

uint32_t GoodsRefresh::Most() const {
  constexpr uint32_t vip_level = 0;  // whatever the player's own is
  return ResetCostSetStaticDataSingleton::Instance()->GetMaxResetCount(limit, vip_level);
}

std::optional<Price> GoodsRefresh::Cost() const {
  // Rows are numbered by the exchange they price. After 2 exchanges row 3 is read; if Most() is 3,
  // the third is still offered, and after it there is no price, even if the table has a row 4.
  auto row = ResetCostStaticDataSingleton::Instance()->GetStaticData(Done() + 1);
  if (!row || Done() >= Most()) return {};
  return Price{cost_item, (*row).*cost};
}

void ShopExchangeCanvas::UpdateCanvas(int32_t subTab) {
  const auto shops = OpenShops();
  // Without an open shop curShop is not set here, so the page must return before a method reads
  // it.
  if (shops.empty()) {
    for (Object* part : {refreshInfo.get(), timeLimitText->object()}) SetShown(part, false);
    ShowFirst(exchangeToggleShowList, 0);
    return stock->Show({});
  }
  // A sub-tab outside the list falls back to the first shop: with 3 shops, -1 and 3 both become 0,
  // while 2 stays.
  const size_t index = subTab >= 0 && size_t(subTab) < shops.size() ? size_t(subTab) : 0;
  curShop = shops[index];
  ShowToggles(shops);
  // The index refers to the cells that ShowToggles has just filled, so this can't come before it.
  exchangeToggleShowList[index]->toggle->SetOn(true);
  ShowCurrencies();
  ShowTerms();
  if (GoodsRefresh::Of(eShopType(curShop->m_iSheetId)))
    stock->Show(Offers());
  else
    stock->ShowInOrder(Offers());
}

void ShopExchangeCanvas::ShowToggles(const List<RowRef<ShopExchangeStaticData>>& shops) {
  constexpr uint32_t is_new = 1, shows_time = 2;
  FillCells(exchangeToggleShowList, shops.size(), [&](ShopToggleShow& toggle, size_t i) {
    // Init must come first, as it hides the mark and the time that the next lines may show.
    toggle.Init(LanguageText(shops[i]->m_strName), [this, i] { OnToggleClick(int32_t(i)); });
    SetShown(toggle.tagTipObj, shops[i]->m_uTagIndex == is_new);
    // The tag index has one value, so a tab has either the mark or the time, never both. A limited
    // shop with another tag shows no time on its tab.
    if (shops[i]->m_bIsLimitTime && shops[i]->m_uTagIndex == shows_time)
      toggle.ShowTimeLeft(TimeMgr::Instance()->ConvertLimitTime(shops[i]->m_strEndTime),
                          &TimeMgr::ConvertLimitLeftTime);
  });
}

void ShopExchangeCanvas::ShowCurrencies() {
  ShopCanvas& screen = *ShopMgr::Instance()->rootCanvas.get();
  screen.gameCommonUnit->FliterCurrencyDisplay(curShop->m_ListCommonCurrency);
  const List<uint32_t>& items = curShop->m_ListCostItemId;
  FillCells(screen.currencyItemList, items.size(), [&](GameCommonCurrencyItem& widget, size_t i) {
    SetShown(widget.addBtnObj, false);
    widget.Init(items[i], [this, i, &widget](int32_t) {
      // The tips are looked up when the widget is clicked, from the shop that is current then. A
      // currency without a tip is logged, and nothing is read past the end of the list.
      const auto& tips = curShop->m_ListCostItemTip;
      if (i < tips.size()) return ShopMgr::Instance()->ShowItemTip(tips[i], widget.object()->Position().x);
      DebugOutput::LogError(Format("m_ListCostItemTip.Count <= index  itemTipCount : {0} index : {1}", tips.size(), i));
    });
  });
}

void ShopExchangeCanvas::ShowTerms() {
  const GoodsRefresh* refresh = GoodsRefresh::Of(eShopType(curShop->m_iSheetId));
  // A limited shop shows its period instead of a price, even if its goods could be exchanged. For
  // the others refreshInfo disappears once Cost() is empty.
  const std::optional<Price> cost = refresh && !curShop->m_bIsLimitTime ? refresh->Cost() : std::nullopt;
  SetShown(refreshInfo, bool(cost));
  if (cost) cost->Show(freshCostText, freshCostImage);
  SetShown(timeLimitText, curShop->m_bIsLimitTime);
  if (!curShop->m_bIsLimitTime) return;
  const auto moment = [](const std::string& text) { return TimeMgr::Instance()->ConvertLimitTime(text).Format(); };
  SetText(timeLimitText,
          LanguageText(curShop->m_strTimeTip, moment(curShop->m_strStartTime), moment(curShop->m_strEndTime)));
}

List<ShopOffer> ShopExchangeCanvas::Offers() const {
  List<ShopOffer> offers;
  if (const GoodsRefresh* refresh = GoodsRefresh::Of(eShopType(curShop->m_iSheetId))) {
    // Goods sent by the server carry their own GoodsInfo along. Those whose id has no row in the
    // shop table are left out, so an offer made here has its shopData.
    for (const auto& goods : Player().*refresh->goods)
      if (auto row = ShopStaticDataSingleton::Instance()->GetStaticData(goods->goods))
        offers.push_back({.shopData = row, .goodsInfo = goods});
  } else {
    for (auto& goods : ShopStaticDataSingleton::Instance()->GetDataListByType(eShopType(curShop->m_iSheetId)))
      if (IsLeft(*goods)) offers.push_back({.shopData = goods});
  }
  // What a newer server sells may be unknown here.
  std::erase_if(offers, [](const ShopOffer& offer) { return offer.ResultName().empty(); });
  return offers;
}

void ShopExchangeCanvas::OnPropRefreshClick() {
  const GoodsRefresh* refresh = GoodsRefresh::Of(eShopType(curShop->m_iSheetId));
  // The price is worked out again at the click and depends on the count as it is now, not on the
  // text that was drawn earlier.
  const std::optional<Price> cost = refresh ? refresh->Cost() : std::nullopt;
  if (!cost) return;
  // The order matters: a player who can pay goes to the panel for the exchange. The rest split by
  // currency, as only missing diamonds can be offered for sale, and another item gives an error.
  if (cost->CanPay()) return ShopMgr::Instance()->Popups().shopTipPanel->ShowPropRefreshPanel(*refresh);
  if (cost->item != kDiamondItem)
    return MessageBoxMgr::Instance()->ShowError(LanguageText("errorcodetitile"), LanguageText("changenameres1"));
  ShopMgr::Instance()->OfferDiamonds();
}

void ShopPropCanvas::UpdateCanvas(bool isHonor) {
  SetShown(honourCountObj, isHonor);
  SetText(honourCountText, std::to_string(Player().GetItemCount(kHonourItem)));
  // Both sheets are in the array of Of, so its result is not null here.
  if (auto cost = GoodsRefresh::Of(isHonor ? eShopType::Honour : eShopType::Material)->Cost())
    SetText(propFreshCostText, Format("x{0}", cost->amount));
}

void ShopPropCanvas::OnItemCurrencyClick() { ShopMgr::Instance()->ShowItemTip("ItemResourceTips03", 0); }
void ShopPropCanvas::Hide() { ShopMgr::Instance()->ShowPropCanvas(false, false); }

MEMBERS(ShopPropCanvas, Component, honourCountObj, honourCountText, propFreshCostText, OnItemCurrencyClick, Hide,
        UpdateCanvas)
MEMBERS(ShopExchangeCanvas, ShopPage, exchangeToggleShowList, stock, timeLimitText, refreshInfo, freshCostImage,
        freshCostText, curShop, OnPropRefreshClick, UpdateCanvas)
