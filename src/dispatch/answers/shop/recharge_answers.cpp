// Bills and receipts for tickets, and what tickets buy.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "engine/format.h"
#include "features/shop/recharge/level_recharge_bag_mgr.h"
#include "features/shop/recharge/offers.h"
#include "features/shop/recharge/select_purchase_type_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/recharge.h"
#include "services/data_analysis_helper.h"
#include "services/third_mgr.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"

namespace RechargeAnswers {
namespace {

// The lobby's managers aren't there while a battle runs.
void ShowPurchase(uint32_t goods, const Gains& gains) {
  // Each manager is looked up by itself, so one that is missing doesn't keep the others from
  // hearing of the purchase. All get the same goods id, whichever of them the purchase began in.
  if (auto offer = TimeLimitGiftMgr::Instance()) offer->BuyGiftRes(goods);
  if (auto offer = PushGiftMgr::Instance()) offer->BuyGiftRes(goods);
  if (auto bag = LevelRechargeBagMgr::Instance()) bag->BuyRechargeBagRes(goods);
  if (auto payment = SelectPurchaseTypeMgr::Instance()) payment->ShowPaid(goods, gains.Rewards());
}

}  // namespace

// The bill is an order to pay, so it is never logged.
void RechargeBillRes(const Protocol::RechargeBillRes& answer) {
  // Returning here keeps a refused bill from reaching both the analysis and the payment.
  if (Refusal refusal{answer}) return refusal.HintWithCode("RechargeBillRes Error ");
  DebugOutput::Log("MessageHandler RechargeBillRes type : " + std::to_string(answer.type));
  // Set before PayBill, so the analysis has the bill by the time the payment starts.
  DataAnalysisHelper::RechargeAndroid_SetBillInfo(answer.billInfo);
  ThirdMgr::Instance()->PayBill(Protocol::PayType(uint32_t(answer.type)), answer.billInfo);
}

// The store's order is closed in any case. Nothing tells which refusals would allow another try.
void AppleReceiptVerifyRes(const Protocol::AppleReceiptVerifyRes& answer) {
  // Closing comes before the refusal is looked at, since both outcomes need it. No tickets are
  // credited here; RechargeNtf does that when its notification comes.
  ThirdMgr::Instance()->CloseOrder(answer.uniqueStr);
  if (Refusal refusal{answer}) refusal.HintWithCode(LanguageText("ReceiptRefused"));
}

void RechargeNtf(const Protocol::RechargeNotify& notice) {
  // Without tickets there is nothing to book, and neither the hint nor the success event may go
  // out.
  if (notice.addTicket == 0) return;
  Gains().Currency(Protocol::Type_Ticket, notice.addTicket).Apply();
  ShowHint("EnVersionText089", notice.addTicket);
  DataAnalysisHelper::RechargeSuccess();
}

void BuyRechargeBoodsRes(const Protocol::BuyRechargeGoodsRes& answer) {
  // Cleared before the refusal is examined, so a failed purchase doesn't stay behind as the
  // pending one. The code below takes the id from answer.rechargeId instead.
  Player().buyRechargeId = 0;
  // Box returns nothing, so the IfLost steps have to stand before it in the chain.
  if (Refusal refusal{answer})
    return refusal.IfLost(&TimeLimitGiftMgr::EndOffer)
        .IfLost(&PushGiftMgr::DestoryCanvas)
        .Box("BuyRechargeGoodsRes Error {0}");
  // Kept in a variable because it is used three times: applied to the account, shown as received,
  // and passed to ShowPurchase for its rewards.
  Gains gains = Gains().Gold(answer.addGold).Diamond(answer.addDiamond).Dust(answer.addDust);
  // The ticket price is paid in the same Apply that credits the goods.
  gains.Add(answer.addItems).Add(answer.addScrolls).Pay(Protocol::Type_Ticket, answer.subTicket).Apply();
  ShowReceived(gains);
  ShowPurchase(answer.rechargeId, gains);
  DataAnalysisHelper::HolyPurchaseEvent(answer.rechargeId);
}

const RouteTable<"RechargeAnswers"> kRoutes = {
    ROUTE(PID_RECHARGE_BILL_RES, Lobby, EndsWait, RechargeBillRes),
    ROUTE(PID_APPLE_RECEIPT_VERIFY_RES, Lobby, EndsWait, AppleReceiptVerifyRes),
    ROUTE(PID_BUY_RECHARGE_GOODS_RES, Lobby, EndsWait, BuyRechargeBoodsRes),
    ROUTE(PID_RECHARGE_NTF, Lobby, EndsWait, RechargeNtf),
};

}  // namespace RechargeAnswers
