/*
 * Shows a page per VIP level with its privileges, its gift and the experience still missing.
 * curResetData is the page being looked at, which need not be the player's own level; Awake sets
 * it and TurnTo moves it, so it outlives the screen. UpdateShow and its helpers read that row and
 * write to rootCanvas, so both must be set before they run. Buying sends a request, and
 * BuyVipGiftRes then switches the page to bought.
 */
#include "features/shop/recharge/vip_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/recharge_requests.h"
#include "engine/button.h"
#include "engine/slider.h"
#include "features/activities/activity_rules.h"
#include "features/shared/price.h"
#include "features/shop/recharge/buy_diamond_mgr.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "tables/reset_costs.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kTooFewDiamondsBox = 302;

RowRef<ResetCostSetStaticData> RowOfLevel(uint32_t level) {
  return ResetCostSetStaticDataSingleton::Instance()->GetStaticData(level);
}

// Levels start at 1 and flags at 0, so the gift of level 4 is flag 3.
bool IsGiftBought(uint32_t level) { return HasStatisticFlag(Protocol::VipBoxInfo, int64_t(level) - 1); }

RewardList GiftOf(const ResetCostSetStaticData& level) {
  RewardList gift = RewardsOf(level.m_ListItemData);
  for (const ItemData& currency : level.m_ListCurrencyData)
    gift.emplace_back(Price::InCurrency(currency.item_id, 0).item, currency.item_count);
  return gift;
}

}  // namespace

void VipCanvas::OnLastClick() { VipMgr::Instance()->OnLastClick(); }
void VipCanvas::OnNextClick() { VipMgr::Instance()->OnNextClick(); }
void VipCanvas::OnBuyClick() { VipMgr::Instance()->OnBuyClick(); }
void VipCanvas::OnRechargeClick() { BuyDiamondMgr::Instance()->ShowPanel(); }
void VipCanvas::OnExitClick() { VipMgr::Instance()->DestroyCanvas(); }

void VipMgr::Awake() {
  SetInstance(this, false);
  // The first page is the player's own level, held within the table's range: level 0 starts on
  // page 1, and a level above maxVipLv on the last page.
  curResetData = RowOfLevel(std::clamp(uint32_t(Player().RoleInfo->vipLv), 1u, maxVipLv));
}

void VipMgr::Show() {
  // Without a row nothing opens. A screen that Raise brings back is not filled again; Init runs
  // only after a fresh Open.
  if (curResetData && !rootCanvas.Raise() && rootCanvas.Open(object())) Init();
}

void VipMgr::DestroyCanvas() { rootCanvas.Close(); }

void VipMgr::Init() {
  // These digits show the player's own level, while UpdateShow writes the level of the page.
  SpriteMgr::Instance()->ShowDigits(int32_t(Player().RoleInfo->vipLv), rootCanvas->vipLvImageList,
                                    ProjectFolderDefine::m_strRankNumPng);
  rootCanvas->gameCommonUnit->UpdateData();
  UpdateShow();
}

void VipMgr::UpdateShow() {
  const VipCanvas& screen = *rootCanvas;
  const uint32_t level = curResetData->m_uId;
  SetShown(screen.leftBtnObj, level > 1);
  SetShown(screen.rightBtnObj, level < maxVipLv);
  for (const auto& text : screen.vipLvTextList) SetText(text, Format("V{0}", level));
  ShowProgress();
  // Runs over the text widgets rather than the keys: with 8 widgets and 5 keys the last 3 are
  // emptied and hidden. A key whose text is empty hides its line too.
  for (size_t i = 0; i < screen.privilegeTextList.size(); ++i) {
    const auto& ids = curResetData->m_ListTextKey;
    const std::string privilege = i < ids.size() ? LanguageText(ids[i]) : "";
    SetText(screen.privilegeTextList[i], privilege);
    SetShown(screen.privilegeTextList[i].get(), !privilege.empty());
  }
  SetText(screen.realPriceText, std::to_string(curResetData->m_uPrice));
  SetText(screen.originalPriceText, std::to_string(curResetData->m_uDisplayPrice));
  ShowGift(IsGiftBought(level));
  ShowRewards(rootCanvas->itemShowList, GiftOf(*curResetData));
}

void VipMgr::ShowProgress() {
  const VipCanvas& screen = *rootCanvas;
  const uint32_t level = curResetData->m_uId;
  // The experience needed to reach a level stands in the row before it, so page 5 reads row 4. The
  // level is at least 1 here, so the subtraction cannot wrap.
  auto before = RowOfLevel(level - 1);
  // Progress shows only on pages above the player's level. Leaving out a requirement of 0 also
  // protects the division below.
  const bool is_ahead = Player().RoleInfo->vipLv < level && before && before->m_uLevelExp != 0;
  SetShown(screen.expSlider, is_ahead);
  SetShown(screen.expTipText, is_ahead);
  SetShown(screen.expProText, is_ahead);
  if (!is_ahead) return;
  const uint32_t target = before->m_uLevelExp, experience = uint32_t(Player().GetDBStaticValue(Protocol::VipExp));
  const float share = float(experience) / float(target);
  screen.expSlider->SetValue(share);
  // The light is left out near the empty end and on a full bar: 20 of 500 hides it, 100 of 500
  // shows it.
  SetShown(screen.sliderLightObj, share > 0.1f && share < 1);
  SetText(screen.expProText, Format("{0}/{1}", experience, target));
  // With 500 needed and 120 gained, 380 are missing. The minimum keeps this at 0 when the
  // experience exceeds the target.
  SetText(screen.expTipText, LanguageText("VipNote01", target - std::min(target, experience), level));
}

void VipMgr::ShowGift(bool is_bought) {
  SetUsable(rootCanvas->buyBtn, !is_bought);
  SetShown(rootCanvas->canBuyObj, !is_bought);
  SetShown(rootCanvas->hasBuyObj, is_bought);
}

void VipMgr::TurnTo(uint32_t level) {
  // The range is checked before the lookup, because going back from level 1 asks for level 0.
  // Without a row the present page stays, so curResetData is never replaced by null.
  auto row = level >= 1 && level <= maxVipLv ? RowOfLevel(level) : nullptr;
  if (!row) return;
  curResetData = row;
  UpdateShow();
}

void VipMgr::OnLastClick() { TurnTo(curResetData->m_uId - 1); }
void VipMgr::OnNextClick() { TurnTo(curResetData->m_uId + 1); }

void VipMgr::OnBuyClick() {
  // Both conditions are checked before anything is sent, the level first, so a player who lacks
  // both is told about the level.
  if (Player().RoleInfo->vipLv < curResetData->m_uId) return ShowHint("errortips10009");
  if (Player().RoleInfo->diamond < curResetData->m_uPrice) return MessageBoxMgr::Instance()->Show(kTooFewDiamondsBox);
  RechargeRequests::BuyVipGiftReq(curResetData->m_uId);
}

void VipMgr::BuyVipGiftRes() { ShowGift(true); }

MEMBERS(VipCanvas, Component, gameCommonUnit, vipLvImageList, vipLvTextList, leftBtnObj, rightBtnObj, expTipText,
        expProText, expSlider, sliderLightObj, privilegeTextList, realPriceText, originalPriceText, buyBtn, canBuyObj,
        hasBuyObj, itemShowList, OnLastClick, OnNextClick, OnBuyClick, OnRechargeClick, OnExitClick)
MEMBERS(VipMgr, Component, rootCanvas, curResetData, Show, Init, UpdateShow, OnLastClick, OnNextClick, OnBuyClick,
        BuyVipGiftRes, DestroyCanvas)
