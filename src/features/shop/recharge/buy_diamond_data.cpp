/*
 * Fills one pack in the recharge shop and handles its purchase. The flag isTicketPack decides both
 * the look and the way of paying: a ticket pack goes to the platform's payment, while a diamond
 * pack is paid for in tickets after a confirmation. Init() must come before a click, since the
 * purchase reads the row stored there.
 */
#include "features/shop/recharge/buy_diamond_data.h"

#include "account/account_data.h"
#include "dispatch/requests/recharge_requests.h"
#include "features/activities/activity_rules.h"
#include "features/shared/price.h"
#include "features/shop/recharge/tickets.h"
#include "features/shop/shop_picture.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "services/third_mgr.h"
#include "tables/game_config.h"
#include "tables/recharge.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"
#include "ui/pointer/double_press.h"

namespace {

constexpr int kExchangeBox = 711;

// The first purchase still gives twice as much.
bool IsDoubled(const RechargeStaticData& pack) {
  // Pack indices count from 1 and the flags from 0, so pack 1 looks at flag 0. A set flag means
  // that the bonus is used up.
  return pack.m_uiDoubleBonus != 0 && !HasStatisticFlag(Protocol::RechargeFlag, int64_t(pack.m_uiIndex) - 1);
}

}  // namespace

void BuyDiamondData::Init(RowRef<RechargeStaticData> rsd) {
  currentRSD = rsd;
  SetShown(Label1, rsd->m_uiLabel == 1);
  SetShown(Label2, rsd->m_uiLabel == 2);
  SetPicture(packImage, ShopPicture(rsd->m_sResourceID));
  isTicketPack ? InitReplaceCoin() : InitDiamond();
}

void BuyDiamondData::InitReplaceCoin() {
  SetText(costText, LanguageText("Diamondtips01", currentRSD->m_uiPrice));
  SetText(diamondText, std::to_string(currentRSD->m_uiGetDiamond));
  SetText(presentText, std::to_string(currentRSD->m_uiGetDiamond));
  SetText(diamondDesc, LanguageText("ShowRMBCanGet", currentRSD->m_uiGetDiamond));
  SetShown(firstObject, false);
}

void BuyDiamondData::InitDiamond() {
  const RechargeStaticData& pack = *currentRSD;
  const bool is_doubled = IsDoubled(pack);
  // The extra amount is shown just for packs priced above the configured limit, and not together
  // with the doubling.
  const bool gives_more = !is_doubled && pack.m_uiPrice > uint32_t(ConfigValue("PaySale"));
  SetText(costText1, Format("x{0}", pack.m_uiPrice));
  SetText(diamondDesc, LanguageText("ScriptText061", pack.m_uiGetDiamond * 2));
  SetText(diamondText, LanguageText("PaySale002", pack.m_uiGetDiamond));
  // The extra is the difference of the two amounts: 330 and 300 give 30. The wider signed type
  // keeps it from wrapping if the second is smaller.
  SetText(presentText, LanguageText("PaySale001", int64_t(pack.m_uiGetDiamond2) - pack.m_uiGetDiamond));
  SetShown(firstObject, is_doubled);
  SetShown(diamondDesc, is_doubled);
  SetShown(diamondText, !is_doubled);
  SetShown(presentObject, gives_more);
}

void BuyDiamondData::OnPointerClick(const PointerEvent&) {
  DebugOutput::Log("BuyDiamondDta 1");
  isTicketPack ? ReplaceCoin_Exchange() : Diamond_Exchange();
}

void BuyDiamondData::ReplaceCoin_Exchange() {
  // A second quick press must not start another payment.
  if (IsDoublePress()) return;
  if (IsPayingClosed())
    return DebugOutput::Log("BuyDiamondData ReplaceCoin_Exchange AccountData.Instance.m_bNoRecharge");
  ThirdMgr::Instance()->IAP_Pay(std::to_string(currentRSD->m_uiID));
}

void BuyDiamondData::Diamond_Exchange() {
  if (!Price::InTickets(currentRSD->m_uiPrice).CanPay()) return OfferTickets();
  // The ID is copied into the callback, so the answer buys the pack that was asked about even if
  // this cell has been filled anew meanwhile.
  MessageBoxMgr::Instance()->Show(
      kExchangeBox, [id = currentRSD->m_uiID] { RechargeRequests::BuyRechargeGoodsReq(id); }, nullptr,
      std::to_string(currentRSD->m_uiGetDiamond));
}

MEMBERS(BuyDiamondData, Component, isTicketPack, costText, costText1, packImage, presentObject, presentText,
        firstObject, diamondText, diamondDesc, Label1, Label2, currentRSD, Init, ReplaceCoin_Exchange, Diamond_Exchange,
        InitReplaceCoin, InitDiamond)
