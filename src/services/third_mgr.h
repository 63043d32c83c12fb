// The analytics service, and the facade through which the game reaches it and the platform's payment service.
#pragma once

#include <map>

#include "engine/list.h"
#include "engine/ref.h"
#include "foundation/singleton.h"
#include "net/protocol/account.h"
#include "net/protocol/recharge.h"
#include "net/protocol/role.h"
#include "services/outside_service.h"

// Does nothing while bUseTalingData is off.
class TalkingDataMgr {
 public:
  static void Init();
  static bool CheckAppPlatform();
  static void SetAccount(std::string strAccountId, Protocol::PlatformType ePlatformType);
  static void SetGameServer(std::string strServer);
  static void SetPlayer(std::string strName, uint32_t uiLv);
  static void SetLevel(uint32_t uiLevel);
  static void OnPurchase(std::string strItem, int32_t iItemNumber, double dPriceInVirtualCurrency);
  static void OnUse(std::string strItem, int32_t iItemNumber);
  static void OnReward(double dVirtualCurrencyAmount, std::string strReason);
  static void OnBeginMission(std::string strMissionId);
  static void OnCompletedMission(std::string strMissionId);
  static void OnFailedMission(std::string strMissionId, std::string strCause);
  // The list holds a key, its value, the next key and so on.
  static void OnEvent(std::string strActionId, List<std::string> paramsList);
  static void OnEnd();
  // Purchases are not reported.
  static constexpr Unheard<std::string, std::string, double, std::string, double, std::string> OnChargeRequest{};
  static constexpr Unheard<std::string> OnChargeSuccess{};

  static inline bool bUseTalingData = true;
  static inline bool bIsInit = false;
  static inline bool bIsRightPlatform = false;
  static inline std::string account;  // the account that later account events refer to
};

class ThirdMgr : public Singleton<ThirdMgr> {
 public:
  void Init();
  void Init_IAP();
  void IAP_Pay(std::string uiId);                                 // the id of a pack of tickets
  void PayBill(Protocol::PayType payType, std::string billInfo);  // a bill of the game server
  void CloseOrder(std::string signature);                         // once the game server has taken that purchase
  // Whether the game server is to be told of that purchase now. The store reports it again until it is closed, but two
  // receipts side by side might be credited twice.
  bool BeginOrder(const std::string& signature);
  // A second store, which isn't supported.
  static constexpr Unheard<> Init_SecondStore{};
  static constexpr Unheard<std::string> SecondStore_Pay{};

  static constexpr auto& Init_TalkingData = TalkingDataMgr::Init;
  static constexpr auto& CheckAppPlatform_TalkingData = TalkingDataMgr::CheckAppPlatform;
  static constexpr auto& SetAccount_TalkingData = TalkingDataMgr::SetAccount;
  static constexpr auto& SetGameServer_TalkingData = TalkingDataMgr::SetGameServer;
  static constexpr auto& SetPlayer_TalkingData = TalkingDataMgr::SetPlayer;
  static constexpr auto& SetLevel_TalkingData = TalkingDataMgr::SetLevel;
  static constexpr auto& OnPurchase_TalkingData = TalkingDataMgr::OnPurchase;
  static constexpr auto& OnUse_TalkingData = TalkingDataMgr::OnUse;
  static constexpr auto& OnReward_TalkingData = TalkingDataMgr::OnReward;
  static constexpr auto& OnBeginMission_TalkingData = TalkingDataMgr::OnBeginMission;
  static constexpr auto& OnCompletedMission_TalkingData = TalkingDataMgr::OnCompletedMission;
  static constexpr auto& OnFailedMission_TalkingData = TalkingDataMgr::OnFailedMission;
  static constexpr auto& OnEvent_TalkingData = TalkingDataMgr::OnEvent;
  static constexpr auto& OnChargeRequest_TalkingData = TalkingDataMgr::OnChargeRequest;
  static constexpr auto& OnChargeSuccess_TalkingData = TalkingDataMgr::OnChargeSuccess;
  static constexpr auto& OnEnd_TalkingData = TalkingDataMgr::OnEnd;

 private:
  struct Order {
    Ref<Protocol::DBRoleInfo> login;  // each brings its own record
    double told_at = 0;
  };
  std::map<std::string, Order> m_orders;
  bool m_hearsOfPayments = false;
};
