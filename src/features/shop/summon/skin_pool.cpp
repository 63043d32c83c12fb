/*
 * Shows a costume pool with its box of prizes, marks those already won and sets the price of the
 * next draw. InitSkin fills the frame and hands over to InitShowAward, which reads the player's
 * winnings and stores their number in AwardGetCount. OnSummonClick works out its price from that
 * number, so the pool must be shown anew after a draw before the next one is asked for.
 */
#include "features/shop/summon/skin_pool.h"

#include "account/account_data.h"
#include "engine/button.h"
#include "engine/graphic.h"
#include "features/heroes/hero_lookups.h"
#include "features/shop/shop_mgr.h"
#include "features/shop/shop_picture.h"
#include "features/shop/summon/shop_summon_canvas.h"
#include "features/shop/summon/shop_summon_mgr.h"
#include "features/shop/summon/shop_summon_rules.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/item_label.h"
#include "tables/hero_drawings.h"
#include "tables/hero_skins.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"

using PrizeType = LotterySkinSetStaticData::LotterySkinSetType;

void UI_StockSkinItem::Init(const LotterySkinSetStaticData& prize, bool IsGet) {
  SetShown(m_goGetMask, IsGet);
  // A cell built with an item view shows the prize there and is done. Its m_SkinID stays 0, so
  // OpenSkinDetail does nothing for it.
  if (m_ItemLobbyShowNew) return m_ItemLobbyShowNew->Init(prize.m_uiResultID, std::to_string(prize.m_uiResultNum), "");
  auto item = ItemRow(prize.m_uiResultID);
  // The prize names an item, and the item names the costume. If either is not found, the id
  // becomes 0 and the name empty, which also clears what a reused cell showed before.
  auto skin = item ? HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(item->m_uiSkinID) : nullptr;
  m_SkinID = skin ? skin->m_skinID : 0;
  SetText(m_tHeroSkinName, skin ? skin->m_strDisplayName : "");
  SetPicture(m_imgHeroSkinImage, HeroIconMgr::GetSprite_Small_Skin(m_SkinID));
}

void UI_StockSkinItem::OpenSkinDetail() {
  if (m_SkinID != 0) ShopMgr::Instance()->ShowSkinModelPanel(m_SkinID);
}

void UI_StockSkinShow::InitSkin(const LotterySkinStaticData& pool) {
  const auto date = [](DateTime moment) { return moment.Format("yyyy.M.d"); };
  poolId = pool.m_uId;
  SetText(nameText, LanguageText(pool.m_strName));
  SetPicture(bgImage, ShopPicture(pool.m_strBG));
  SetText(m_tLimitTime, LanguageText("AdwareNote01", date(pool.startTime), date(pool.endTime)));
  // The dates are shown only if the end is less than 365 days away: a pool with 30 days left shows
  // them, one with 400 doesn't.
  SetShown(m_tLimitTime, pool.endTime < TimeMgr::Instance()->GetCurDateTime().AddDays(365));  // others stay
  ShowItemLabel(pool.m_uCostItem, m_imgCostItemIcon, nullptr);
  auto skin = HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(pool.m_uiSkinID);
  SetShown(drawingImage, bool(skin));
  if (skin) ShowHeroDrawing(drawingImage, nullptr, skin->m_uiHeroID, skin->m_uiSkinIndex, 0, DrawingType::Profile);
  InitShowAward(pool);
}

void UI_StockSkinShow::InitShowAward(const LotterySkinStaticData& pool) {
  const auto& box = LotteryStaticDataSingleton::Instance()->GetLotterySkinSetData(pool.m_uiBoxSet);
  // Each bit stands for the prize at the same place in the box. A value of 5, binary 101, means
  // that the prizes at places 0 and 2 are won, and the count is 2. The value has 32 bits, so
  // places must stay below 32.
  const uint32_t won = uint32_t(Player().GetDBStaticValue(pool.m_uiIndex1));
  AwardGetCount = uint32_t(std::popcount(won));
  const auto show = [&](List<Live<UI_StockSkinItem>>& cells, PrizeType type) {
    // The places in the whole box are kept, not those among prizes of one type, because the bits
    // follow the box. In a box of item, costume, item, the second item cell has to test bit 2, not
    // bit 1.
    List<size_t> places;
    for (size_t i = 0; i < box.size(); ++i)
      if (box[i]->m_LotterySkinSetType == type) places.push_back(i);
    FillCells(cells, places.size(),
              [&](UI_StockSkinItem& cell, size_t i) { cell.Init(*box[places[i]], won >> places[i] & 1); });
  };
  show(m_listAwardItem, PrizeType::Item);
  show(m_listAwardHeroIcon, PrizeType::SkinItem);

  const bool has_more = AwardGetCount < box.size();
  // The price goes by the number of the draw, counted from 1: with 2 prizes won, it is that of the
  // third. Once the box is empty the result isn't shown, and the button is disabled.
  const uint32_t cost = LotteryStaticDataSingleton::Instance()->GetLotterySkinCostNum(AwardGetCount + 1);
  SetText(m_tCostItemCount, has_more ? Format("x{0}", cost) : "");
  SetUsable(m_btnGetLotteryButton, has_more);
}

void UI_StockSkinShow::OnRuleClick() { ShopSummonMgr::Instance()->rootCanvas->rulePanel->ShowSkinProbability(poolId); }

void UI_StockSkinShow::OnSummonClick() {
  // Asks for the same price that InitShowAward has shown. If items are lacking, the purchase is
  // set to just the missing number, and the draw is never taken as free.
  ShopSummonMgr::Instance()->OnSummonClick(
      LotteryStaticDataSingleton::Instance()->GetLotterySkinCostNum(AwardGetCount + 1), true, false);
}

MEMBERS(UI_StockSkinItem, Component, m_ItemLobbyShowNew, m_imgHeroSkinImage, m_tHeroSkinName, m_goGetMask, m_SkinID,
        OpenSkinDetail, Init)
MEMBERS(UI_StockSkinShow, Component, bgImage, drawingImage, nameText, m_tLimitTime, m_listAwardHeroIcon,
        m_listAwardItem, m_imgCostItemIcon, m_tCostItemCount, m_btnGetLotteryButton, poolId, AwardGetCount, OnRuleClick,
        OnSummonClick, InitSkin, InitShowAward)
