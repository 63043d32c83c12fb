/*
 * Shows the goods of the ladder's shop that are open now and sells the chosen one. The panel's
 * Init looks up the player's tier and the goods and hands them to the cells, and each cell stores
 * whether the player can pay and which limit holds. A click on a cell goes to Choose, which opens
 * the details, and OnBuyClick then calls Buy on that cell. Buy judges by the stored states, so
 * they are as fresh as the last Init.
 */
#include "features/pvp/ranked/pvp_special_shop.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/shop_requests.h"
#include "engine/format.h"
#include "engine/sprite.h"
#include "features/shared/price.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_cell.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int32_t kCannotPay = 111, kTierTooLow = 112, kEnoughToday = 113, kSoldOut = 114;  // hints

// Reads whatever statistic it is given; the panel uses it for the season score as well.
uint32_t Bought(uint32_t statistic) { return uint32_t(Player().GetDBStaticValue(statistic)); }

// The caller names the column by a pointer to member, so one function serves names and
// descriptions. An unknown item gives an empty text.
std::string ItemText(uint32_t item, std::string ItemStaticData::*text) {
  auto row = ItemRow(item);
  return row ? (*row).*text : "";
}

}  // namespace

// With the type Normal the good names an item of its own. With another type the number of the type
// itself goes into the price as the item.
Price PVPSpecialShopUnit::PriceOf() const {
  const RankShopStaticData& good = *m_curRankShopStaticData;
  const bool is_item = good.m_uiNeedItemType == RankShopStaticData::ItemType::Normal;
  return {is_item ? good.m_uiNeedItem : uint32_t(good.m_uiNeedItemType), good.m_uiNeedItemNum};
}

void PVPSpecialShopUnit::Init(RowRef<RankShopStaticData> RankShopData, RowRef<RankStaticData> CurRank,
                              PVPSpecialShopPanel* pvpPanel) {
  // The rows are stored first because PriceOf and ShowLimit read them from the fields.
  m_curRankShopStaticData = RankShopData;
  m_CurRankStaticData = CurRank;
  m_pvpPanel = pvpPanel;
  const uint32_t item = RankShopData->m_uiItem;
  m_ItemLobbyShow->Init(item, std::to_string(RankShopData->m_uiItemNum), ItemText(item, &ItemStaticData::m_strName));
  PriceOf().Show(m_tPayText, m_imgPayIcon);
  m_bNeedItemCountinsufficient = !PriceOf().CanPay();
  ShowLimit();
}

// A count replaces what is said of the tier, and a reached one matters more.
void PVPSpecialShopUnit::ShowLimit() {
  const RankShopStaticData& good = *m_curRankShopStaticData;
  const auto needed = RankStaticDataSingleton::Instance()->GetStaticData(good.m_uiRankID);
  const std::string tier = needed ? needed->m_strName : "";
  // Tiers are compared by their ids, a higher id being a higher tier. The needed tier itself is
  // enough.
  const bool is_too_low = m_CurRankStaticData->m_uiID < good.m_uiRankID;
  // Cells are filled again with other goods, so the mark of the previous one must go.
  m_bNotCharge = false;
  m_eCurLimitState = is_too_low ? m_eLimitState::GradeInsufficient : m_eLimitState::None;
  std::string hint = is_too_low ? LanguageText("ClientLang_110", tier) : "";
  // The daily count is looked at first, and a good that has one is not checked against the total.
  // With a limit of 3 and 3 bought the state becomes DailyCountInsufficient, even over a tier that
  // is too low; with 2 bought the state of the tier stands.
  if (good.m_uiDayilyStaID != 0) {
    const uint32_t bought = Bought(good.m_uiDayilyStaID);
    hint = LanguageText("RankShop001", tier, bought, good.m_uiDayilyNum);
    if (bought >= good.m_uiDayilyNum) m_eCurLimitState = m_eLimitState::DailyCountInsufficient;
  } else if (good.m_uiStaID != 0) {
    const uint32_t bought = Bought(good.m_uiStaID);
    hint = LanguageText("RankShop002", tier, bought, good.m_uiNum);
    m_bNotCharge = bought >= good.m_uiNum;
    if (m_bNotCharge) m_eCurLimitState = m_eLimitState::CountInsufficient;
  }
  SetText(m_tPayLimitHint, hint);
}

void PVPSpecialShopUnit::OnPointerClick(const PointerEvent&) { m_pvpPanel->Choose(*this); }

// Lack of money is kept apart from the limit state and is reported first. After that at most one
// refusal can match, since the state holds a single value.
void PVPSpecialShopUnit::Buy() {
  HintMgr& hints = *HintMgr::Instance();
  if (m_bNeedItemCountinsufficient) return hints.ShowClientLangDebug(kCannotPay);
  if (m_eCurLimitState == m_eLimitState::CountInsufficient) return hints.ShowClientLangDebug(kSoldOut);
  if (m_eCurLimitState == m_eLimitState::DailyCountInsufficient) return hints.ShowClientLangDebug(kEnoughToday);
  if (m_eCurLimitState == m_eLimitState::GradeInsufficient) return hints.ShowClientLangDebug(kTierTooLow);
  // The id is copied for the callback: the box may still be open when Init gives this cell another
  // good, and the purchase must stay with the one that was asked about.
  const uint32_t good = m_curRankShopStaticData->m_uiID;
  MessageBoxMgr::Instance()->ShowError(
      LanguageText("ClientLang_9"), LanguageText("ClientLang_115"), [good] { ShopRequests::BuyRankGoodsReq(good); },
      [] {});
}

void PVPSpecialShopPanel::Awake() { SetInstance(this, false); }

void PVPSpecialShopPanel::Init() {
  m_CommonUnit->UpdateData();
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  const auto tier = RankStaticDataSingleton::Instance()->GetStaticDataByScore(Bought(Protocol::Season_Score));
  const auto goods = RankShopStaticDataSingleton::Instance()->GetOpenTimeRankShopStaticData(now);
  // Noted before the cells are refilled, because the choice is kept as a cell and the cell may
  // hold another good afterwards.
  const uint32_t chosen = m_chosen ? m_chosen->m_curRankShopStaticData->m_uiID : 0;
  FillCells(m_RankCommodityUnitList, goods.size(),
            [&](PVPSpecialShopUnit& unit, size_t i) { unit.Init(goods[i], tier, this); });
  LoadRankGrade(tier->m_uiRank);
  // If the chosen cell still shows the same good, Choose runs again to bring the owned count and
  // the price up to date. If the cell is hidden or holds another good, the details close, so that
  // the player doesn't buy something he didn't pick.
  if (m_chosen && m_goConfirmTip->IsActiveSelf()) {
    const bool is_on_sale = m_chosen->object()->IsActiveSelf() && m_chosen->m_curRankShopStaticData->m_uiID == chosen;
    is_on_sale ? Choose(*m_chosen) : m_goConfirmTip->SetActive(false);
  }
  if (goods.empty()) return;
  // The end of the first good stands for the whole shop. The difference is in seconds: 180000 make
  // 50 hours, shown as 2 days and 2 hours, and a begun hour is dropped.
  const int64_t hours = (goods[0]->m_dtEndTime - now) / 3600;
  SetText(m_tRefreshTime, LanguageText("ClientLang_109", hours / 24, hours % 24));
}

// The picture is named by the tier's rank: 3 gives "Rank003.png".
void PVPSpecialShopPanel::LoadRankGrade(uint32_t Grade) {
  SetPicture(m_imgRankGrade, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strRankWordPrPng +
                                                                            Format("Rank00{0}", Grade) + ".png"));
}

void PVPSpecialShopPanel::Choose(PVPSpecialShopUnit& unit) {
  // OnBuyClick buys this cell, and Init checks it again after a refill.
  m_chosen = &unit;
  const uint32_t item = unit.m_curRankShopStaticData->m_uiItem;
  m_goConfirmTip->SetActive(true);
  SetText(m_tDetails, ItemText(item, &ItemStaticData::m_strDes));
  m_ItemLobbyShowNew->Init(item, "", "");
  SetText(m_tHasCount, Format("({0})", Player().GetItemIncludeMoneyCount(item)));
  unit.PriceOf().Show(m_tNeedItemCount, m_imgNeedItemIcon);
}

void PVPSpecialShopPanel::OnBuyClick() {
  if (m_chosen) m_chosen->Buy();
}

MEMBERS(PVPSpecialShopUnit, Component, m_tPayLimitHint, m_tPayText, m_ItemLobbyShow, m_imgPayIcon, m_pvpPanel,
        m_curRankShopStaticData, m_CurRankStaticData, m_eCurLimitState, m_bNotCharge, m_bNeedItemCountinsufficient, Buy,
        Init)
MEMBERS(PVPSpecialShopPanel, Component, m_imgRankGrade, m_tRefreshTime, m_RankCommodityUnitList, m_CommonUnit,
        m_goConfirmTip, m_ItemLobbyShowNew, m_tDetails, m_tHasCount, m_tNeedItemCount, m_imgNeedItemIcon,
        m_btnBuyButton, Init, LoadRankGrade, OnBuyClick)
