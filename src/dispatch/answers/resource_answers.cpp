// What purchases, claims and gifts of stamina, gold and their like bring. Stamina itself arrives in a notification of
// its own, the event's too.
#include "account/account_data.h"
#include "account/gains.h"
#include "battle/results/battle_result_item.h"
#include "battle/results/canvas_battle_result.h"
#include "dispatch/routes.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/growth/role/talent_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/currency/currency_states.h"
#include "lobby/currency/free_stamina_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/power_panel.h"
#include "lobby/currency/stamina_mgr.h"
#include "net/protocol/item.h"
#include "net/protocol/recharge.h"
#include "net/protocol/shop.h"
#include "services/data_analysis_helper.h"
#include "tables/items.h"
#include "tables/mid_autumn.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"

namespace ResourceAnswers {
namespace {

// Books what was bought, claimed or unpacked, then refreshes the currency displays, the bag and
// the battle result page. Handlers deal with a refusal, change the account through Gains or
// Player's fields, and turn to the screens last, because many of the screen calls take no values.
// A resource purchase passes through the helpers: BringsItems guards ShowBoughtItems, and
// ShowPurchase reports the diamonds through ReportDiamondsSpent, which sends an empty name for an
// item without a table row. The event's coin total is written by its notification, while the
// purchase handler just reads it.
void ReportDiamondsSpent(uint32_t diamonds, uint32_t item) {
  auto row = ItemRow(item);
  DataAnalysisHelper::DiamondPurchaseEvent(diamonds, row ? row->m_strName : "");
}

// Talent points, or challenge tickets, which come in the same field.
void ShowBoughtItems(const Protocol::BuyResourceRes& answer) {
  // Requires BringsItems to have returned true: the pointer and the first element are used here
  // without a test.
  const Protocol::DBItemInfo& first = *answer.addTalentPoint->items[0];
  DebugOutput::Log("id = " + std::to_string(first.itemId));
  DebugOutput::Log("num = " + std::to_string(first.itemNum));
  // Both kinds of purchase fill the same field, so the type decides whether the talent screen is
  // affected.
  if (auto talents = TalentMgr::Instance(); talents && answer.type == Protocol::Talent_Type) talents->Redraw();
}

bool BringsItems(const Protocol::BuyResourceRes& answer) {
  return answer.addTalentPoint && !answer.addTalentPoint->items.empty();
}

void ShowPurchase(PowerPanel& panel, const Protocol::BuyResourceRes& answer) {
  // One purchase is reported once, with stamina taking precedence over gold. An answer with
  // addStamina 0, addGold 500 and subDiamond 50 is reported as 50 diamonds spent on gold. Talent
  // points and tickets match neither branch and only refresh the panel.
  if (answer.addStamina != 0) {
    panel.DataStaminaBuy();
    ReportDiamondsSpent(answer.subDiamond, kStaminaItem);
  } else if (answer.addGold != 0) {
    panel.DataGoldBuy();
    ReportDiamondsSpent(answer.subDiamond, kGoldItem);
  }
  panel.UpdateCurrentPanel();
}

}  // namespace

void BuyResourcesRes(const Protocol::BuyResourceRes& answer) {
  DebugOutput::Log("error code " + std::to_string(answer.errorCode));
  if (Refusal refusal{answer}) return refusal.Hint(LanguageText("BuyResourcesError", "", refusal.code));
  // addStamina is left out on purpose of this sum, since stamina comes with its own notification.
  Gains gains = Gains().PayDiamond(answer.subDiamond).Gold(answer.addGold).Add(answer.addTalentPoint).Apply();
  if (BringsItems(answer)) ShowBoughtItems(answer);
  // Crediting is already done; a closed panel only means that no report is sent and no list is
  // shown.
  if (PowerPanel::Instance()->IsOpen()) {
    ShowPurchase(*PowerPanel::Instance(), answer);
    ShowReceived(gains);
  }
}

void GetFreeStaminaRes(const Protocol::GetStaminaRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("ScriptText017");
  // Credits nothing itself; it only lets the free stamina screen, if there is one, react to the
  // claim.
  if (!FreeStaminaMgr::IsNull()) FreeStaminaMgr::Instance()->GetFreeStaminaRes();
}

void OpenGiftPackageRes(const Protocol::OpenGiftPackageRes& answer) {
  const Refusal refusal{answer};
  // The bag shows only what this package brings; the next stamina comes from elsewhere.
  const bool brings_stamina = !refusal && answer.result && answer.result->addStamina > 0;
  // After a refusal, or for a package with addStamina 0, the flag is set back to true. For a
  // package that brings 30 stamina it is left as it is.
  if (auto stamina = StaminaMgr::Instance(); stamina && !brings_stamina) stamina->m_bShowReceiveItem = true;
  if (refusal) return refusal.IfLost(&BagMgr::UseItemRes).HintWithCode(LanguageText("ScriptText026"));
  // The used package and its contents are applied together, before the stamina page and the bag
  // are drawn again.
  Gains().Add(answer.subItems).Add(answer.result).Apply();
  if (const auto& page = PowerPanel::Instance()->StaminaCanvas) page->Show();
  if (auto bag = BagMgr::Instance()) bag->OpenGiftPackageRes(answer.result);
}

void ActivityBuyNotify(const Protocol::BuyActivityStaminaRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("buyError");
  Player().activityBuyCount = uint32_t(answer.buyCount);
  // First, since the page tells whether the diamonds are enough for the next purchase.
  Gains().PayDiamond(answer.costdiamond).Apply();
  if (answer.curStamina > 0) {
    // The answer tells the new total, so the amount is that of this purchase's price.
    const auto& event = *MidAutumnActivityStaticDataSingleton::Instance();
    // buyCount already includes this purchase, so the price row is one lower: an answer of 3 looks
    // up GetLimit(2). Without a row the list is skipped, but the panel is still updated.
    if (auto price = event.GetLimit(answer.buyCount - 1)) ShowReceived(Gains().Preview(event.costID, price->num));
    PowerPanel::Instance()->UpdateCurrentPanel();
  }
  // Passes on the stored coin count and not the answer's curStamina, because the new total is
  // stored by ActivityStaminaUpNotify.
  GameCommonMgr::Instance()->UpdateCurrencyData(CommonCurrencyType::Item, 0, int64_t(Player().curActivityCoin));
  if (auto page = CanvasBattleResult::ShownPage()) page->UpdateActivityStamina();
}

void ActivityStaminaUpNotify(const Protocol::ActivityStaminaUpNotify& notice) {
  // Time and total are stored before the displays are told, since UpdateCoin and
  // UpdateActivityStamina are handed no values.
  Player().nextActivityTime = notice.nextStaminaTime;
  Player().curActivityCoin = int32_t(notice.stamina);
  GameCommonMgr::Instance()->UpdateCurrencyData(CommonCurrencyType::Item, uint32_t(CommmonCurrencyState::ActivityCoin),
                                                notice.stamina);
  if (auto festival = MidAutumnMgr::Instance()) festival->UpdateCoin();
  if (auto page = CanvasBattleResult::ShownPage()) page->UpdateActivityStamina();
}

const RouteTable<"ResourceAnswers"> kRoutes = {
    ROUTE(PID_OPEN_GIFTPACKAGE_RES, Lobby, EndsWait, OpenGiftPackageRes),
    ROUTE(PID_BUY_RESOURCE_RES, Lobby, EndsWait, BuyResourcesRes),
    ROUTE(PID_GET_STAMINA_RES, Lobby, EndsWait, GetFreeStaminaRes),
    ROUTE(PID_BUY_ACTIVITY_STAMINA_RES, Lobby, EndsWait, ActivityBuyNotify),
    ROUTE(PID_ACTIVITY_STAMINA_UP_NTF, Lobby, EndsWait, ActivityStaminaUpNotify),
};

}  // namespace ResourceAnswers
