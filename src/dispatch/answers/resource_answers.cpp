#include "dispatch/answers/resource_answers.h"

#include "account/account_data.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "lobby/currency/currency_states.h"
#include "lobby/currency/free_stamina_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/item.h"
#include "net/protocol/recharge.h"
#include "net/protocol/shop.h"
#include "services/data_analysis_helper.h"
#include "tables/items.h"
#include "tables/mid_autumn.h"
#include "ui/feature.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

Feature BattleResultItem() { return Feature("CanvasBattleResult").Part("curItem"); }

void ShowReceived(uint32_t item, uint32_t count) {
  if (!UI_ItemReceiveMgr::IsNull()) UI_ItemReceiveMgr::Instance()->SetReceiveItem(item, count);
}

void ReportDiamondsSpent(uint32_t diamonds, uint32_t item) {
  auto row = ItemStaticDataSingleton::Instance()->GetStaticData(item);
  DataAnalysisHelper::DiamondPurchaseEvent(diamonds, row ? row->m_strName : "");
}

// Talent points, or challenge tickets, which come in the same field.
void TakeBoughtItems(const Protocol::BuyResourceRes& answer) {
  const Protocol::DBItemInfo& first = *answer.addTalentPoint->items[0];
  DebugOutput::Log("id = " + std::to_string(first.itemId));
  DebugOutput::Log("num = " + std::to_string(first.itemNum));
  Player().ItemOperate(answer.addTalentPoint);
  Feature talents("TalentMgr");
  if (answer.type != Protocol::Talent_Type || !talents.Part("rootCanvas")) return;
  talents.Part("rootCanvas").Call("UpdateTalentPoint");
  talents.Call("UpdateInfo", talents.Get("petId"), talents.Get("talentId"));
}

bool BringsItems(const Protocol::BuyResourceRes& answer) {
  return answer.addTalentPoint && !answer.addTalentPoint->items.empty();
}

void ShowPurchase(PowerPanel& panel, const Protocol::BuyResourceRes& answer) {
  if (answer.addStamina != 0) {
    panel.DataStaminaBuy();
    ReportDiamondsSpent(answer.subDiamond, kStaminaItem);
  } else if (answer.addGold != 0) {
    panel.DataGoldBuy();
    ReportDiamondsSpent(answer.subDiamond, kGoldItem);
    ShowReceived(kGoldItem, answer.addGold);
  } else if (BringsItems(answer)) {
    ShowReceived(answer.addTalentPoint->items[0]->itemId, answer.addTalentPoint->items[0]->itemNum);
  }
  panel.UpdateCurrentPanel();
  BattleResultItem().Call("UpdateStamina");
}

}  // namespace

void ResourceAnswers::BuyResourcesRes(const Protocol::BuyResourceRes& answer) {
  WaitingResMgr::Instance()->Hide();
  DebugOutput::Log("error code " + std::to_string(answer.errorCode));
  if (answer.errorCode != 0)
    return HintMgr::Instance()->ShowDebug(LanguageText("BuyResourcesError", "", answer.errorCode));
  Player().ResOperate(Protocol::Type_Diamond, answer.subDiamond, false);
  if (answer.addGold != 0) Player().ResOperate(Protocol::Type_Gold, answer.addGold, true);
  if (BringsItems(answer)) TakeBoughtItems(answer);
  if (PowerPanel::Instance()->IsOpen()) ShowPurchase(*PowerPanel::Instance(), answer);
  if (Feature levels("AdvLevelSelectMgr"); levels.Part("rootCanvas")) levels.Call("ReflushLevelInfo");
  Feature("GardenMgr").Part("gardenCanvas").Call("UpdateCurreny");
}

void ResourceAnswers::GetFreeStaminaRes(const Protocol::GetStaminaRes& answer) {
  WaitingResMgr::Instance()->Hide();
  if (answer.errorCode != 0) return HintMgr::Instance()->ShowDebug(LanguageText("ScriptText017"));
  if (!FreeStaminaMgr::IsNull()) FreeStaminaMgr::Instance()->GetFreeStaminaRes();
}

void ResourceAnswers::OpenGiftPackageRes(const Protocol::OpenGiftPackageRes& answer) {
  WaitingResMgr::Instance()->Hide();
  if (answer.errorCode != 0)
    return HintMgr::Instance()->ShowDebug(LanguageText("ScriptText026") + std::to_string(answer.errorCode));
  Player().ItemOperate(answer.subItems);
  if (const auto& result = answer.result) {
    if (result->addGold != 0) Player().ResOperate(Protocol::Type_Gold, result->addGold, true);
    if (result->addDust != 0) Player().ResOperate(Protocol::Type_Dust, result->addDust, true);
    Player().ItemOperate(result->addFragment);
    Player().HeroOperate(result->addHeros);
  }
  if (const auto& page = PowerPanel::Instance()->StaminaCanvas) page->Show();
  Feature("BagMgr").Call("OpenGiftPackageRes", answer.packageId, answer.result);
}

void ResourceAnswers::ActivityBuyNotify(const Protocol::BuyActivityStaminaRes& answer) {
  WaitingResMgr::Instance()->Hide();
  if (answer.errorCode != 0) return HintMgr::Instance()->ShowDebug("buyError" + std::to_string(answer.errorCode));
  Player().activityBuyCount = uint32_t(answer.buyCount);
  // First, since the page tells whether the diamonds are enough for the next purchase.
  Player().ResOperate(Protocol::Type_Diamond, uint32_t(answer.costdiamond), false);
  if (answer.curStamina > 0) {
    ShowReceived(MidAutumnActivityStaticDataSingleton::Instance()->costID, uint32_t(answer.curStamina));
    PowerPanel::Instance()->UpdateCurrentPanel();
  }
  GameCommonMgr::Instance()->UpdateCurrencyData(CommonCurrencyType::Item, 0, int64_t(Player().curActivityCoin));
  BattleResultItem().Call("UpdateActivityStamina");
}

void ResourceAnswers::ActivityStaminaUpNotify(const Protocol::ActivityStaminaUpNotify& notice) {
  WaitingResMgr::Instance()->Hide();
  Player().nextActivityTime = notice.nextStaminaTime;
  Player().curActivityCoin = int32_t(notice.stamina);
  GameCommonMgr::Instance()->UpdateCurrencyData(CommonCurrencyType::Item, uint32_t(CommmonCurrencyState::ActivityCoin),
                                                notice.stamina);
  Feature("MidAutumnMgr").Part("rootCanvas").Call("UpdateCoin");
  BattleResultItem().Call("UpdateActivityStamina");
}

MEMBERS(ResourceAnswers, void, BuyResourcesRes, GetFreeStaminaRes, OpenGiftPackageRes, ActivityBuyNotify,
        ActivityStaminaUpNotify)
