/*
 * Translates analytics reports and payment requests into named operations with text values for an
 * OutsideService. Analytics pass through Tell, which obeys the switch, and details of the player
 * also need an account set beforehand. Payments pass through AskToPay, and events from the payment
 * service come back through the listener that Init_IAP adds. BeginOrder keeps one store purchase
 * from being sent to the game server again too soon.
 */
#include "services/third_mgr.h"

#include "account/account_data.h"
#include "engine/format.h"
#include "engine/members.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/prompts.h"
#include "foundation/settings.h"
#include "net/protocol/role.h"
#include "services/ad_brix_mgr.h"
#include "tables/recharge.h"

namespace {

constexpr double kOrderPatience = 60;  // seconds for which the game server may look at a receipt

// Asks only for the switch; whether Init has run is visible through CheckAppPlatform.
void Tell(const char* operation, const std::vector<std::string>& values = {}) {
  if (TalkingDataMgr::bUseTalingData) ServiceOf(Outside::Analytics).Call(operation, values);
}
void TellOfAccount(const char* operation, const std::string& value) {
  if (!TalkingDataMgr::account.empty()) Tell(operation, {value});
}

void AskToPay(const char* way, const std::string& what) {
  OutsideService& service = ServiceOf(Outside::Payment);
  // The call is made even if the service isn't available, so it is still recorded; the hint then
  // tells the player.
  service.Call(way, {what});
  if (!service.IsAvailable()) Prompts::Current().ShowHint(LanguageText("PaymentNotAvailable"));
}

// The service's own numbers: 0 anonymous, 1 registered, from 11 on those that the game defines.
int32_t AccountTypeOf(Protocol::PlatformType platform) {
  switch (platform) {
    case Protocol::Platform_Tolvek:
    case Protocol::Platform_Travel:
    case Protocol::Platform_Mix:
      return 1;
    case Protocol::Platform_Vivo:
      return 11;
    case Protocol::Platform_UC:
      return 12;
    case Protocol::Platform_Huawei:
      return 13;
    case Protocol::Platform_MI:
      return 14;
    case Protocol::Platform_Vestrin:
      return 15;
    // A platform without its own case counts as anonymous.
    default:
      return 0;
  }
}

}  // namespace

void TalkingDataMgr::Init() {
  // With the switch off, bIsInit stays untouched, so a later Init can still start the service.
  // Once started, further calls do nothing.
  if (!bUseTalingData || std::exchange(bIsInit, true)) return;
  DebugOutput::Log("Init");
  bIsRightPlatform = true;  // false only in an editor, and this game has none
  Tell("Start", {Setting("AnalyticsAppId"), ""});
}
bool TalkingDataMgr::CheckAppPlatform() { return bUseTalingData && bIsRightPlatform; }

void TalkingDataMgr::SetAccount(std::string strAccountId, Protocol::PlatformType ePlatformType) {
  if (!bUseTalingData) return;
  // Has to be stored before the account type is sent, because TellOfAccount drops everything while
  // it is empty.
  account = strAccountId;
  Tell("SetAccount", {account});
  TellOfAccount("SetAccountType", std::to_string(AccountTypeOf(ePlatformType)));
}
void TalkingDataMgr::SetGameServer(std::string strServer) { TellOfAccount("SetGameServer", strServer); }
void TalkingDataMgr::SetPlayer(std::string strName, uint32_t uiLv) {
  TellOfAccount("SetAccountName", strName);
  SetLevel(uiLv);
}
void TalkingDataMgr::SetLevel(uint32_t uiLevel) { TellOfAccount("SetLevel", std::to_string(uiLevel)); }

void TalkingDataMgr::OnPurchase(std::string strItem, int32_t iItemNumber, double dPriceInVirtualCurrency) {
  // std::to_string would write a price of 30 as "30.000000".
  Tell("OnPurchase", {strItem, std::to_string(iItemNumber), Format("{0}", dPriceInVirtualCurrency)});
}
void TalkingDataMgr::OnUse(std::string strItem, int32_t iItemNumber) {
  Tell("OnUse", {strItem, std::to_string(iItemNumber)});
}
void TalkingDataMgr::OnReward(double dVirtualCurrencyAmount, std::string strReason) {
  Tell("OnReward", {Format("{0}", dVirtualCurrencyAmount), strReason});
}
void TalkingDataMgr::OnBeginMission(std::string strMissionId) { Tell("OnBegin", {strMissionId}); }
void TalkingDataMgr::OnCompletedMission(std::string strMissionId) { Tell("OnCompleted", {strMissionId}); }
void TalkingDataMgr::OnFailedMission(std::string strMissionId, std::string strCause) {
  Tell("OnFailed", {strMissionId, strCause});
}

void TalkingDataMgr::OnEvent(std::string strActionId, List<std::string> paramsList) {
  std::vector<std::string> values = {strActionId};
  // Joins each key with its value: {"60", "Potion"} becomes "60=Potion". A last key without a
  // value is left out, and adding to i instead of subtracting from the size keeps an empty list
  // from wrapping.
  for (size_t i = 0; i + 1 < paramsList.size(); i += 2) values.push_back(paramsList[i] + "=" + paramsList[i + 1]);
  Tell("OnEvent", values);
}

void TalkingDataMgr::OnEnd() {
  if (!bUseTalingData) return;
  Tell("OnEnd");
  // LoginStepEvent asks whether this key exists before it reports an onboarding step.
  Preferences().SetText("DataAnaly_Login", "");
  Preferences().Save();  // the program ends, so no later frame will save them
}

void ThirdMgr::Init() {
  DebugOutput::Log("ThirdMgr Init");
  Init_TalkingData();
}

void ThirdMgr::Init_IAP() {
  OutsideService& service = ServiceOf(Outside::Payment);
  service.Call("Init");
  // "Init" is sent each time, but the listener is added once, or a payment would be attributed
  // several times. It belongs to the service object in place at the first call, so a replacement
  // has to be installed before that.
  if (std::exchange(m_hearsOfPayments, true)) return;
  service.m_told.Add([](std::string what, std::string product) {
    auto id = ReadNumber<uint32_t>(product);
    // Skips other events, such as deep links, and products whose id isn't a number.
    if (what != "Paid" || !id) return;
    if (auto row = CreditStaticDataSingleton::Instance()->GetStaticData(*id))
      AdBrixMgr::Purchase(std::to_string(AccountData::Instance()->RoleInfo->roleId), std::to_string(row->m_uiPrice));
  });
}

void ThirdMgr::IAP_Pay(std::string uiId) { AskToPay("Pay", uiId); }

void ThirdMgr::PayBill(Protocol::PayType payType, std::string billInfo) {
  // Other payment types are ignored without a hint. After this test, anything that isn't Ali is
  // WeChat.
  if (payType != Protocol::PayType_Ali && payType != Protocol::PayType_Wx) return;
  const bool is_ali = payType == Protocol::PayType_Ali;
  DebugOutput::Log(is_ali ? "TolvekPay.Instance.AliPay" : "TolvekPay.Instance.WeChatPay");
  AskToPay(is_ali ? "AliPay" : "WeChatPay", billInfo);
}

// The entry in m_orders stays, so BeginOrder still holds back a late repeat of the same signature.
void ThirdMgr::CloseOrder(std::string signature) { ServiceOf(Outside::Payment).Call("Close", {signature}); }

bool ThirdMgr::BeginOrder(const std::string& signature) {
  const Ref<Protocol::DBRoleInfo>& login = Player().RoleInfo;
  const double now = World::Current().clock.unscaled_time;
  // A new signature gets an entry without a login. That differs from a logged-in role's record, so
  // the first report passes even while the clock is below 60.
  Order& order = m_orders[signature];
  // Told at second 100, the same purchase is refused at 130 and passes again at 160. A new login
  // passes at once, because it has another record.
  if (order.login == login && now < order.told_at + kOrderPatience) return false;
  // Only an accepted call renews the time, so repeated reports can't prolong the wait.
  order = {login, now};
  return true;
}

MEMBERS(TalkingDataMgr, void, Init, CheckAppPlatform, SetAccount, SetGameServer, SetPlayer, SetLevel, OnPurchase, OnUse,
        OnReward, OnBeginMission, OnCompletedMission, OnFailedMission, OnEvent, OnEnd)
MEMBERS(ThirdMgr, void, Init, Init_IAP, IAP_Pay, PayBill, CloseOrder)
