// Awards that recharging unlocks: the first recharge, VIP gifts, month cards and the ladders.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/activities/wishes/wishes_mgr.h"
#include "features/shop/recharge/recharge_mgr.h"
#include "features/shop/recharge/vip_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/challenge.h"
#include "net/protocol/profile.h"
#include "net/protocol/recharge.h"
#include "ui/fill.h"
#include "ui/items/item_receive_mgr.h"

namespace PaidOfferAnswers {

// Hero, items and gold are booked in one Apply, and its result is what ShowReceived presents.
void FirstChargeAwardRes(const Protocol::FirstChargeAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("FirstCharge  ");
  ShowReceived(Gains().Add(answer.addItems).Add(answer.addHero).Gold(answer.addGold).Apply());
  // Reached only when the award was granted. After a refusal the canvas stays open and the lobby
  // keeps its button, so the award can still be asked for.
  if (auto award = RechargeMgr::Instance()) award->DestroyCanvas();
  if (auto lobby = UI_LobbyEvent::Instance()) SetShown(lobby->firstRechargeBtn, false);
}

void BuyVipGiftRes(const Protocol::BuyVipBoxRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::BuyVipBoxError>();
  // Price and contents of the box go into the same Gains, so a single Apply settles both.
  ShowReceived(Gains().PayDiamond(answer.costDiamond).Add(answer.currencys).Add(answer.items).Apply());
  // The award has been booked and shown by now; the VIP screen is only told if its canvas is
  // there.
  if (auto vip = VipMgr::Instance(); vip && vip->rootCanvas) vip->BuyVipGiftRes();
}

void MonthCardAwardRes(const Protocol::MonthCardAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::MonthCardAwardError>();
  ShowReceived(Gains().Diamond(answer.addDiamond).Add(answer.addItems).Apply());
  // Of the card types, only the half-month one leads on to a choice of wishes. The others end with
  // the award shown above.
  if (auto wishes = WishesMgr::Instance(); wishes && answer.type == Protocol::MonthCard_HalfMonth)
    wishes->ShowWishesChoiceCanvas();
}

// Takes the same steps as RechargeRewardRes for another message type, so a change to how one books
// or shows its award probably belongs in the other as well. A refusal is only logged, without a
// box or hint.
void ReChagerWelfareRes(const Protocol::TotalRechargeAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  Gains gains = Gains().Diamond(answer.addDiamond).Dust(answer.addDust).Gold(answer.addGold).Add(answer.awardItems);
  ShowReceived(gains.Apply());
}

// Twin of ReChagerWelfareRes. The two answer types have the same award fields but stay separate,
// because each route needs a handler for its own type.
void RechargeRewardRes(const Protocol::TimeRechargeAwardRes& answer) {
  if (Refusal refusal{answer}) return refusal.Log("error:");
  Gains gains = Gains().Diamond(answer.addDiamond).Dust(answer.addDust).Gold(answer.addGold).Add(answer.awardItems);
  ShowReceived(gains.Apply());
}

// Both ladders have their own line: the total recharge goes to ReChagerWelfareRes, the timed one
// to RechargeRewardRes.
const RouteTable<"PaidOfferAnswers"> kRoutes = {
    ROUTE(PID_FIRST_CHARGE_AWARD_RES, Lobby, EndsWait, FirstChargeAwardRes),
    ROUTE(PID_BUY_VIP_BOX_RES, Lobby, EndsWait, BuyVipGiftRes),
    ROUTE(PID_MONTH_CARD_AWARD_RES, Lobby, EndsWait, MonthCardAwardRes),
    ROUTE(PID_TOTAL_RECHARGE_AWARD_RES, Lobby, EndsWait, ReChagerWelfareRes),
    ROUTE(PID_TIME_RECHARGE_AWARD_RES, Lobby, EndsWait, RechargeRewardRes),
};

}  // namespace PaidOfferAnswers
