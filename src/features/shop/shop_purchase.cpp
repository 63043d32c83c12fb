// The steps of a purchase in the shop.
#include "account/account_data.h"
#include "dispatch/requests/shop_requests.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/shop/buying/buy_prop_panel.h"
#include "features/shop/buying/buy_scroll_pack_panel.h"
#include "features/shop/buying/buy_skin_panel.h"
#include "features/shop/draws/gacha_scroll_result_mgr.h"
#include "features/shop/shop_canvas.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_offer.h"
#include "features/shop/shop_popup_canvas.h"
#include "features/shop/tabs/exchange_page.h"
#include "foundation/language_text.h"
#include "net/protocol/shop.h"
#include "services/data_analysis_helper.h"
#include "tables/hero_skins.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kScrollTicketItem = 73, kScrollTicketGoods = 2010;
constexpr int kDrawOneBox = 309, kDrawManyBox = 310;

// A skin that the hero table can't find for these goods counts as lacking its hero, so it isn't
// bought. Goods of other kinds pass.
bool LacksHeroOf(const ShopStaticData& goods) {
  if (goods.m_eShopType != eShopType::Skin) return false;
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataByShopId(goods.m_uiID);
  return !skin || !OwnedHero(skin->m_uiHeroID);
}

Protocol::CurrencyType CurrencyOf(uint32_t item) {
  switch (item) {
    case kDiamondItem:
      return Protocol::Type_Diamond;
    case kGoldItem:
      return Protocol::Type_Gold;
    case kDustItem:
      return Protocol::Type_Dust;
    default:
      return Protocol::Type_Item;
  }
}

void BuyScrollTickets() {
  HeroPanel::Instance()->LoadBuyShopGiftPanel(ShopStaticDataSingleton::Instance()->GetStaticData(kScrollTicketGoods),
                                              false);
}

}  // namespace

void ShopMgr::ShowBuyPanel(const ShopOffer& offer) {
  // The offer is copied because OnBuyClick needs it later, when the row it came from may show
  // something else. A bag is handled before the switch, which reads shopData.
  m_offer = std::make_unique<ShopOffer>(offer);
  if (offer.giftInfo) return HeroPanel::Instance()->LoadBuyRechargeGiftPanel(offer.giftInfo, false);
  switch (offer.shopData->m_eShopType) {
    case eShopType::ScrollPack:
      return BuyScrollPackPanel::Instance()->ShowPanel(offer.shopData);
    case eShopType::Scroll:
      return DrawCards(offer);
    case eShopType::Skin:
      return Popups().buySkinPanel->ShowPanel(offer.shopData);
    default:
      return Popups().buyPropPanel->ShowPanel(offer);
  }
}

void ShopMgr::DrawCards(const ShopOffer& offer) {
  const Price price = offer.PriceOfOne();
  // The price already includes the number of cards, so five draws are confirmed only with enough
  // for all five.
  if (price.CanPay())
    return MessageBoxMgr::Instance()->Show(offer.drawCount == 1 ? kDrawOneBox : kDrawManyBox, [] {
      if (auto shop = ShopMgr::Instance()) shop->OnBuyClick();  // the line may be cut while it asks
    });
  // Just this one item has goods to lead to. For others a hint has to do.
  if (price.item != kScrollTicketItem) return ShowHint("ScrollNewComerNotEnough");
  Popups().shopTipPanel->ShowCurrencyTipPanel(kScrollTicketItem, LanguageText("ShopNoteNoTicket"), BuyScrollTickets);
}

void ShopMgr::OnBuyClick() {
  // The last offer stays after a purchase, so this buys whatever ShowBuyPanel was given last.
  if (m_offer) Buy(*m_offer, m_offer->drawCount);
}

// The offer needs shopData, so bags don't come this way. The result tells whether a request went
// out, not whether the purchase succeeded.
bool ShopMgr::Buy(const ShopOffer& offer, uint32_t count) {
  if (LacksHeroOf(*offer.shopData)) {
    ShowHint("SkinHasNoHeroBuy");
    return false;
  }
  // Nothing is noted for a request that wasn't sent. Otherwise isDrawScroll would stay set, and
  // the answer to a later purchase would be taken for drawn cards.
  if (!ShopRequests::BuyGoodsReq(offer.shopData->m_uiID, offer.IsPaidWithItem(), count)) return false;
  isDrawScroll = offer.shopData->m_eShopType == eShopType::Scroll;
  Player().buyItemId = offer.PriceOfOne().item;  // a refusal names what is missing
  Player().buyType = CurrencyOf(Player().buyItemId);
  return true;
}

void ShopMgr::BuyGoodsRes(RowRef<ShopStaticData> goods, const Protocol::BuyGoodsRes& answer) {
  HideBuyPanel();
  UpdateCurrentPanel();
  const bool has_cards = answer.addScrolls && !answer.addScrolls->items.empty();
  // The flag is read and cleared in one step, even if the shop has been closed meanwhile. In that
  // case an answer with known goods gets the plain hint below.
  if (std::exchange(isDrawScroll, false) && rootCanvas) {
    if (has_cards) GachaScrollResultMgr::Instance()->Show(answer.addScrolls);
    DataAnalysisHelper::GachaScrollCount(has_cards ? int64_t(answer.addScrolls->items.size()) : 0);
  } else if (goods) {
    ShowBought(*goods, answer.buyCount);
  } else if (rootCanvas) {
    rootCanvas->RestExit();
  }
}

void ShopMgr::ShowBought(const ShopStaticData& goods, uint32_t buyCount) const {
  // The rows are compared by address, so the chosen offer is used just when the answer is about
  // that same row. An exchange then names the item and its count per purchase, say 10, while other
  // goods name the product and the buyCount.
  const bool was_exchange = curShopType == eShopToggleType::Exchange && m_offer && m_offer->shopData == &goods;
  HintMgr::Instance()->ShowDebug(was_exchange
                                     ? LanguageText("shoptips03", m_offer->ResultName(), m_offer->ResultNum())
                                     : LanguageText("shoptips03", LanguageText(goods.m_strProductName), buyCount));
}

void ShopMgr::BuyGoodsRefused() {
  // No cards will come for the refused request, so the next answer must not be treated as a draw.
  isDrawScroll = false;
  HideBuyPanel();
}

void ShopMgr::HideBuyPanel() {
  // The panels for scroll packs and gift bags belong to managers of their own, so closing
  // popupCanvas alone would leave them standing.
  popupCanvas.Close();
  BuyScrollPackPanel::Instance()->Hide();
  HeroPanel::Instance()->DestroyBuyGiftPanel();
}

ShopPopupCanvas& ShopMgr::Popups() {
  popupCanvas.Close();  // a new one stands in front of everything
  // The reference holds until the screen is closed, which the next Popups() or HideBuyPanel()
  // does. Callers use it at once and don't keep it.
  return *popupCanvas.Open(object());
}

void ShopMgr::ShowSkinModelPanel(uint32_t SkinID, bool isForSale) {
  Popups().buySkinPanel->ShowPanel(SkinID, isForSale);
}

void ShopMgr::ShowPropCanvas(bool show, bool isHonor) {
  if (!show) return propCanvas.Close();
  if (propCanvas.Open(object())) propCanvas->UpdateCanvas(isHonor);
}

void ShopMgr::ShowItemTip(std::string_view strKey, float posX) { Popups().ShowItemTip(strKey, posX); }
