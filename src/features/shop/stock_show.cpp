/*
 * Shows one offer as a cell of a list and starts its purchase. UpdateData stores the offer, clears
 * the cell, lets one of the Init methods fill it and lock it if needed, and then adds the prices.
 * A press hands the stored offer to ShopMgr::ShowBuyPanel. A cell with m_GachaOne is used through
 * its draw buttons instead of being pressed as a whole.
 */
#include "features/shop/stock_show.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "boot/audio/audio_helper.h"
#include "engine/text.h"
#include "features/heroes/hero_lookups.h"
#include "features/shop/gacha_pool.h"
#include "features/shop/recharge/gift_bag.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_picture.h"
#include "features/shop/shop_popup_canvas.h"
#include "foundation/language_text.h"
#include "lobby/currency/item_label.h"
#include "net/protocol/shop.h"
#include "tables/hero_skins.h"
#include "tables/items.h"
#include "tables/names.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"

namespace {

enum LimitMark : size_t { kSoldOut, kOwned };
constexpr uint32_t kManyDraws = 5;

// The parts of "2027-03-05 10:00:00"; month and day stand at 1 and 2.
List<std::string> PartsOf(const std::string& date) {
  // A date without a time is taken whole, since find then gives npos. The resize fills up a short
  // date with empty strings, so reading parts 1 and 2 stays within the list.
  List<std::string> parts = Split(date.substr(0, date.find(' ')), "-");
  parts.resize(3);
  return parts;
}

bool OwnsSkin(const SkinData& skin) {
  const HeroRecord hero = OwnedHero(skin.m_uiHeroID);
  // A skin can't count as owned without a record of its hero, which is why the hero is asked
  // first.
  return hero && !HeroUnlockHelper::IsSkinLocked(hero->skinInfo, int32_t(skin.m_uiSkinIndex));
}

BuyLimit LimitOf(const ShopStaticData& goods) {
  // The first kind of limit that the row names wins: single pieces, then daily, then weekly. Each
  // unique index is one piece, so three indexes of which two are bought give 2 of 3.
  if (!goods.m_ListUniqueIndex.empty()) {
    const auto is_bought = [](uint32_t index) {
      return !HeroUnlockHelper::IsGoodsUnLock(Player().UniqueGoodsUnlockInfo, index);
    };
    return {"ShopBuyLimitTotal", uint32_t(goods.m_ListUniqueIndex.size()),
            std::ranges::count_if(goods.m_ListUniqueIndex, is_bought)};
  }
  if (goods.m_uiDailyLimit) return BuyLimit::Daily(goods.m_uiDailyLimit, goods.m_uiDailyStaticID);
  if (goods.m_uiWeeklyLimit) return BuyLimit::Weekly(goods.m_uiWeeklyLimit, goods.m_uiWeeklyStaticID);
  return {};
}

}  // namespace

void UI_StockShow::UpdateData(const ShopOffer& offer) {
  // The cell keeps its own copy, because Draw writes the number of cards into it.
  this->offer = offer;
  // This must come before the Init methods, which mostly just switch on what they need and would
  // leave the rest from the goods before.
  Clear();
  if (offer.giftInfo)
    InitGift();
  else if (offer.shopData->m_eShopType == eShopType::Skin)
    InitSkin();
  else if (offer.shopData->m_eShopType == eShopType::Scroll || offer.shopData->m_eShopType == eShopType::ScrollPack)
    InitScroll();
  else
    InitExchange();
  ShowPrices();
  // The lock is known only after an Init method has run, so this stands last.
  SetPressable(object(), !isLock && !m_GachaOne);
}

// A cell is used again for other goods, so each part starts as it is without anything to tell.
void UI_StockShow::Clear() {
  isLock = false;
  for (Text* text :
       {stockNameText.get(), countLimitText.get(), timeLimitText.get(), discountText.get(), priPriceText.get()})
    SetShown(text, false);
  for (const auto& part : {limitMaskObj, goLimit, m_NumberFrameObj}) SetShown(part, false);
  SetShown(itemIcon, false);
  SetShown(imageIcon, false);
  // Only goods with a limited number of draws hide this button again, in InitScroll.
  SetShown(m_GachaFive, true);
  ShowOne(labelObjList, {});
  ShowOne(skinRarityObjList, {});
}

void UI_StockShow::ShowPrices() {
  // The buttons for draws name their own prices.
  const List<Price> owed = m_GachaOne ? List<Price>() : offer.Prices();
  for (size_t i = 0; i < prices.size(); ++i) {
    SetShown(prices[i], i < owed.size() && owed[i]);
    if (i < owed.size()) owed[i].Show(prices[i]->text, prices[i]->image);
  }
  // Two prices occur when a table row asks for a currency and an item together; the text stands
  // between them.
  SetShown(midText, owed.size() > 1);
}

void UI_StockShow::ShowTextOf(Text* part, std::string_view text) {
  SetShown(part, true);
  SetText(part, text);
}

void UI_StockShow::ShowPicture(Ref<Sprite> picture) {
  SetShown(imageIcon, true);
  SetPicture(imageIcon, std::move(picture));
}

void UI_StockShow::ShowLimit(const BuyLimit& limit) {
  ShowTextOf(countLimitText, limit.Text());
  // Reaching the limit also locks the cell, so callers needn't check it themselves.
  if (limit.IsReached()) Lock(kSoldOut);
}

void UI_StockShow::Lock(size_t mark) {
  isLock = true;
  SetShown(limitMaskObj, true);
  ShowOne(limitMarkList, mark);
}

void UI_StockShow::InitScroll() {
  const ShopStaticData& goods = *offer.shopData;
  ShowTextOf(stockNameText, LanguageText(goods.m_strProductName));
  ShowPicture(ShopPicture(goods.m_strResourceID));
  if (LimitOf(goods).IsReached()) Lock(kOwned);  // the shop leaves it out, a hero's guide doesn't
  for (auto& ticket : m_listScrollTickets) ShowItemLabel(goods.m_uiCurrencyItem, ticket, nullptr);
  // The first entry is the id of a statistic, the second the most draws allowed. With 10 allowed
  // and 7 made, 3 are left, so the button for five goes. The difference is signed, and a negative
  // one is shown as 0.
  if (goods.m_ListScrollCount.size() < 2) return;
  const int64_t left = int64_t(goods.m_ListScrollCount[1]) - Player().GetDBStaticValue(goods.m_ListScrollCount[0]);
  SetShown(m_NumberFrameObj, true);
  SetText(m_ResidueTimes, std::to_string(std::max<int64_t>(left, 0)));
  SetShown(m_GachaFive, left >= kManyDraws);
}

void UI_StockShow::InitGift() {
  const RechargeGiftbagInfoStaticData& bag = *offer.giftInfo;
  ShowTextOf(stockNameText, NameOf(bag));
  ShowPicture(PictureOf(bag));
  SetShown(goLimit, bag.m_bShowLimit);
  const std::string time_left = TimeLeftOf(bag);
  if (!time_left.empty()) ShowTextOf(timeLimitText, time_left);
  if (bag.m_fDiscount != 0) {
    ShowTextOf(discountText, LanguageText("ClientLang_48", bag.m_fDiscount));
    ShowTextOf(priPriceText, std::to_string(bag.m_uiPriceShow));
  }
  // Labels count from 1 and the list from 0; a label of 0 means none and must not reach the
  // subtraction.
  if (bag.m_uiLabel != 0) ShowOne(labelObjList, bag.m_uiLabel - 1);
  ShowLimit(BuyLimit::Of(bag));
}

void UI_StockShow::InitExchange() {
  ShowTextOf(stockNameText, offer.ResultName());
  if (offer.IsProfileIcon()) {
    auto icon = ProfileIconRow(offer.ResultId());
    ShowPicture(icon ? ProfilePicture(*icon) : nullptr);
    ShowLimit({});
    // A profile icon has no count to reach, so owning it is what locks the cell.
    if (Player().GetIconUnlock(offer.ResultId())) Lock(kOwned);
    return;
  }
  SetShown(itemIcon, true);
  itemIcon->Init(offer.ResultId(), std::to_string(offer.ResultNum()), "");
  // For table goods the player's statistics decide whether they are sold out; for goods chosen by
  // the server its own isBuyed does.
  if (!offer.goodsInfo) return ShowLimit(LimitOf(*offer.shopData));
  if (offer.goodsInfo->isBuyed) Lock(kSoldOut);
}

void UI_StockShow::InitSkin() {
  const ShopStaticData& goods = *offer.shopData;
  ShowTextOf(stockNameText, LanguageText(goods.m_strProductName));
  // A start of "0" marks a skin that is on sale without a time limit.
  if (goods.m_strStartTime != "0") {
    const auto start = PartsOf(goods.m_strStartTime), end = PartsOf(goods.m_strEndTime);
    ShowTextOf(timeLimitText, LanguageText("ShopLimitTime", start[1], start[2], end[1], end[2]));
  }
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataByShopId(goods.m_uiID);
  // Without a skin row the cell keeps its name and still gets its price, but no picture, rarity or
  // lock.
  if (!skin) return;
  ShowPicture(HeroIconMgr::GetSprite_Small_Skin(skin->m_uiHeroID, skin->m_uiSkinIndex));
  ShowOne(skinRarityObjList, skin->m_uiRarity - 1);
  if (OwnsSkin(*skin)) Lock(kOwned);
}

void UI_StockShow::OnClick() {
  // ShopCanvas::ClickGoods calls this directly, so making the cell unpressable in UpdateData isn't
  // enough.
  if (isLock || m_GachaOne) return;
  ShopMgr::Instance()->ShowBuyPanel(offer);
  AudioHelper::Instance()->BtnConfirm();
}

void UI_StockShow::Draw(uint32_t count) {
  if (isLock) return;
  // The count has to be set before ShowBuyPanel copies the offer, since the price in items is
  // taken from it: five draws cost 5.
  offer.drawCount = count;
  ShopMgr::Instance()->ShowBuyPanel(offer);
  AudioHelper::Instance()->BtnConfirm();
}

void UI_StockShow::OnGachaOneClick() { Draw(1); }
void UI_StockShow::OnGachaFiveClick() { Draw(kManyDraws); }
// The preview doesn't ask for the lock, so the contents can be looked at even when nothing more
// can be drawn.
void UI_StockShow::OnPreviewClick() { ShopMgr::Instance()->Popups().gachaPool->InitScrolls(offer.shopData->m_Pack); }

MEMBERS(StockPrice, Component, text, image)
MEMBERS(UI_StockShow, Component, isLock, stockNameText, imageIcon, itemIcon, prices, midText, countLimitText,
        timeLimitText, limitMaskObj, limitMarkList, goLimit, discountText, priPriceText, labelObjList,
        skinRarityObjList, m_NumberFrameObj, m_ResidueTimes, m_GachaOne, m_GachaFive, m_listScrollTickets, OnClick,
        OnGachaOneClick, OnGachaFiveClick, OnPreviewClick, UpdateData, InitScroll, InitGift, InitExchange, InitSkin)
