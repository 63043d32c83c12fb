/*
 * Turns what features report into calls on ThirdMgr. Most reports end at once while analytics are
 * off, and those that look up a table row send nothing for an unknown id. Two kinds of state join
 * separate calls. SetActStaminaFlag has to run before ActStaminaUseEvent, which reads its flag.
 * The payment functions store the pending charge, RechargeSetBillInfo adds the bill and passes it
 * all on, and RechargeSuccess refers to that bill.
 */
#include "services/data_analysis_helper.h"

#include "account/account_data.h"
#include "account/global_data.h"
#include "engine/preferences.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/role.h"
#include "services/third_mgr.h"
#include "tables/game_facts.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "tables/mid_autumn.h"
#include "tables/recharge.h"
#include "tables/servers.h"

using enum LevelStaticData::eBattleType;

namespace {

// The position is the step number: step 1 is "CloseBulletin" and step 17 is "Battle6". A name put
// in the middle would shift all later steps.
constexpr const char* kLoginSteps[] = {
    "CloseBulletin", "Hotupdated",       "Login",   "CreateRole",    "Battle1",    "NewSummon",
    "Battle2",       "PowerUpCardQuest", "Battle3", "TutorialVideo", "MiuUpgrade", "MiuUpgradeQuest",
    "Battle4",       "MiuSkillUp",       "Battle5", "MiuEnchant",    "Battle6"};
// Indexed by rarity minus one, so rarity 1 is "C" and rarity 5 is "EX".
constexpr const char* kRarities[] = {"C", "B", "A", "S", "EX"};
// Start, failure and completion pass this same name, so that they refer to one mission.
constexpr const char* kClawMachine = "Fragment";

ThirdMgr& Service() { return *ThirdMgr::Instance(); }
// True only once TalkingDataMgr::Init has run with the switch on, since bIsRightPlatform starts as
// false. Earlier reports are dropped, not queued.
bool IsHeard() { return Service().CheckAppPlatform_TalkingData(); }

// The parameters alternate between key and value, and OnEvent joins each pair.
void TellEvent(const std::string& event, const List<std::string>& parameters = {}) {
  if (IsHeard()) Service().OnEvent_TalkingData(event, parameters);
}

// Null for an unknown level, and while analytics are off, which saves the look-up.
RowRef<LevelStaticData> LevelToTell(uint32_t id) { return IsHeard() ? LevelRow(id) : nullptr; }

// Twenty thousand lies in the bucket from 10001 to 20000.
std::string BucketOf(uint32_t gold) {
  // Subtracting one keeps a full ten thousand in the lower bucket: 20000 gives 19999 / 10000 = 1,
  // and 20001 gives 2. Zero is handled apart because the unsigned subtraction would wrap.
  uint32_t bucket = gold ? (gold - 1) / 10000 : 0;
  // Bucket 1 becomes "10001`20000". Bucket 0 needs its own lower bound, or it would read "00001".
  return (bucket ? std::to_string(bucket) + "0001" : "0") + "`" + std::to_string(bucket + 1) + "0000";
}

// There is room for one pending charge, so a later choice replaces an earlier one that hasn't been
// billed.
void RememberCharge(const char* type, const std::string& product, uint32_t price) {
  DataAnalysisHelper::s_strCurPayType = type;
  DataAnalysisHelper::s_strIapId = product;
  DataAnalysisHelper::s_uiPrice = price;
}

}  // namespace

// The account must come first: the facade drops the server, name and level while no account is
// set. Without role data nothing is reported.
void DataAnalysisHelper::Login() {
  if (!IsHeard() || AccountData::IsNull() || !AccountData::Instance()->RoleInfo) return;
  const Protocol::DBRoleInfo& role = *AccountData::Instance()->RoleInfo;
  const GlobalData& login = *GlobalData::Instance();
  Service().SetAccount_TalkingData(std::to_string(role.roleId), login.m_uiPlatform);
  // An unknown area leaves out only the server's name; the player is still reported.
  if (auto server = ServerSelectStaticDataSingleton::Instance()->GetStaticData(login.m_uiAreaID))
    Service().SetGameServer_TalkingData(server->m_strName);
  Service().SetPlayer_TalkingData(role.name, role.level);
}
void DataAnalysisHelper::SetLevel(uint32_t uiLevel) {
  if (IsHeard()) Service().SetLevel_TalkingData(uiLevel);
}

void DataAnalysisHelper::LoginStepEvent(int32_t iStep) {
  // TalkingDataMgr::OnEnd writes the preference under this same key, so the two spellings have to
  // agree.
  if (!IsHeard() || Preferences().Has("DataAnaly_Login")) return;
  // Since curLoginStep starts at 0, the first test also refuses zero and negative steps before the
  // cast. Jumping from step 2 to step 5 is allowed, but steps 3 and 4 can't be reported
  // afterwards.
  if (iStep <= curLoginStep || size_t(iStep) > std::size(kLoginSteps)) return;
  curLoginStep = iStep;
  TellEvent(kLoginSteps[iStep - 1]);
}

// Counts as one piece at the price in the recharge table.
void DataAnalysisHelper::HolyPurchaseEvent(uint32_t uiRechargeId) {
  if (!IsHeard()) return;
  if (auto row = RechargeStaticDataSingleton::Instance()->GetStaticData(uiRechargeId))
    Service().OnPurchase_TalkingData(LanguageText(row->m_strNote), 1, row->m_uiPrice);
}
// The amount serves as the key and the item as its value: 60 and "Potion" arrive as "60=Potion".
// GoldPurchaseEvent does the same.
void DataAnalysisHelper::DiamondPurchaseEvent(uint32_t uiNumber, std::string strItemName) {
  TellEvent("diamond", {std::to_string(uiNumber), strItemName});
}
void DataAnalysisHelper::GoldPurchaseEvent(uint32_t uiNumber, std::string strItemName) {
  TellEvent("coin", {std::to_string(uiNumber), strItemName});
}

void DataAnalysisHelper::FragmentTypeEvent(uint32_t uiItemId) {
  auto item = ItemRow(uiItemId);
  // The rarity itself is the event's name. The lower bound matters because rarity 0 would index
  // before the table.
  if (item && item->m_iRarity >= 1 && size_t(item->m_iRarity) <= std::size(kRarities))
    TellEvent(kRarities[item->m_iRarity - 1]);
}
void DataAnalysisHelper::StartFragment() {
  if (IsHeard()) Service().OnBeginMission_TalkingData(kClawMachine);
}
void DataAnalysisHelper::FailFragment() {
  if (IsHeard()) Service().OnFailedMission_TalkingData(kClawMachine, "");
}
void DataAnalysisHelper::FinishFragment() {
  if (IsHeard()) Service().OnCompletedMission_TalkingData(kClawMachine);
}

// The three level reports identify a level by the name in its row, so they have to keep using the
// same field to match.
void DataAnalysisHelper::StartLevel(uint32_t levelID) {
  if (auto level = LevelToTell(levelID)) Service().OnBeginMission_TalkingData(level->m_strName);
}
void DataAnalysisHelper::FinishLevel(uint32_t levelID) {
  if (auto level = LevelToTell(levelID)) Service().OnCompletedMission_TalkingData(level->m_strName);
}
void DataAnalysisHelper::FailLevel(uint32_t levelID, std::string strCause) {
  if (auto level = LevelToTell(levelID)) Service().OnFailedMission_TalkingData(level->m_strName, strCause);
}

void DataAnalysisHelper::GoldChallengEvent(uint32_t uiGoldNum) {
  if (!IsHeard()) return;
  DebugOutput::Log(BucketOf(uiGoldNum));
  // The key is a single blank and the bucket is the value, so 15000 gold arrives as "
  // =10001`20000".
  TellEvent("coinget", {" ", BucketOf(uiGoldNum)});
}
void DataAnalysisHelper::FetterChallengEvent(uint32_t levelID, bool bHasExtra) {
  auto level = LevelToTell(levelID);
  if (level && level->m_eBattleType == JiPan && bHasExtra) TellEvent("extradrop");
}

void DataAnalysisHelper::StaminaUseEvent(uint32_t levelID, bool bIsSweep) {
  auto level = LevelToTell(levelID);
  if (!level) return;
  auto type = level->m_eBattleType;
  // Normal levels count whether fought or swept, the other three types only when fought. Sweeping
  // a Normal level "1-1" that costs 6 stamina gives "6=1-1_S".
  if (type == Normal || (!bIsSweep && (type == Tower || type == JiPan || type == BranchLine)))
    TellEvent("stamina", {std::to_string(level->m_uiStamina), level->m_strName + (bIsSweep ? "_S" : "")});
}
void DataAnalysisHelper::SetActStaminaFlag(int32_t iChapterId) {
  auto chapter = MidAutumnActivityStaticDataSingleton::Instance()->GetChapterByID(iChapterId);
  // The flag holds until the next call; an unknown chapter clears it.
  bIsExLevel = chapter && chapter->m_IsFinally;
}
// Covers only the two event battle types. A stage of 12 stamina gives "12=exlevel" in the final
// chapter and "12=nomlevel" otherwise.
void DataAnalysisHelper::ActStaminaUseEvent(uint32_t levelID) {
  auto level = LevelToTell(levelID);
  if (level && (level->m_eBattleType == OldScore || level->m_eBattleType == NewScroe))
    TellEvent("actstamina", {std::to_string(level->m_uiStamina), bIsExLevel ? "exlevel" : "nomlevel"});
}

void DataAnalysisHelper::RechargeAndroid_WeChatPay(std::string strIapId, uint32_t uiPrice) {
  RememberCharge("WeChatPay", strIapId, uiPrice);
}
void DataAnalysisHelper::RechargeAndroid_AliPay(std::string strIapId, uint32_t uiPrice) {
  RememberCharge("AliPay", strIapId, uiPrice);
}
void DataAnalysisHelper::RechargeiOS_ApplePay(std::string strIapId, uint32_t uiPrice) {
  RememberCharge("ApplePay", strIapId, uiPrice);
}
void DataAnalysisHelper::RechargeAndroid_SetBillInfo(std::string strBillInfo) {
  // A recharge chosen in GameFacts overwrites the charge stored earlier, including its payment
  // type. Without one, the stored charge stays as it is.
  if (auto row = GameFacts::Current().ChosenRecharge())
    RememberCharge("Android", std::to_string(row->m_uiID), row->m_uiPrice);
  RechargeSetBillInfo(strBillInfo);
}
void DataAnalysisHelper::RechargeiOS_SetBillInfo(std::string strBillInfo) { RechargeSetBillInfo(strBillInfo); }
void DataAnalysisHelper::RechargeSetBillInfo(std::string strBillInfo) {
  s_strCurBillId = strBillInfo;
  // The price goes in twice, once for each of the two amounts that the operation takes.
  // OnChargeRequest is an Unheard, so the lasting effect is the stored bill id.
  Service().OnChargeRequest_TalkingData(s_strCurBillId, s_strIapId, s_uiPrice, "CNY", s_uiPrice, s_strCurPayType);
}
void DataAnalysisHelper::RechargeSuccess() { Service().OnChargeSuccess_TalkingData(s_strCurBillId); }
// Each kind of purchase keeps its own order id, while currentBillInfo is shared and holds the
// latest request of either kind.
void DataAnalysisHelper::DiamondBuyReq(std::string billInfo, std::string) {
  diamondBuyOrderId = currentBillInfo = billInfo;
}
void DataAnalysisHelper::OneBuyReq(std::string billInfo, std::string) { oneBuyOrderId = currentBillInfo = billInfo; }

MEMBERS(DataAnalysisHelper, void, Login, SetLevel, LoginStepEvent, HolyPurchaseEvent, DiamondPurchaseEvent,
        GoldPurchaseEvent, FragmentTypeEvent, StartFragment, FailFragment, FinishFragment, StartLevel, FinishLevel,
        FailLevel, GoldChallengEvent, FetterChallengEvent, StaminaUseEvent, SetActStaminaFlag, ActStaminaUseEvent,
        RechargeAndroid_WeChatPay, RechargeAndroid_AliPay, RechargeiOS_ApplePay, RechargeAndroid_SetBillInfo,
        RechargeiOS_SetBillInfo, RechargeSetBillInfo, RechargeSuccess, DiamondBuyReq, OneBuyReq)
