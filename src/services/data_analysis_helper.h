// Features report the player's actions here; this class decides which of them go to the analytics service.
#pragma once

#include "services/outside_service.h"

class DataAnalysisHelper {
 public:
  static void Login();
  static void SetLevel(uint32_t uiLevel);
  static void LoginStepEvent(int32_t iStep);  // onboarding steps from 1; each once a run, in rising order

  static void HolyPurchaseEvent(uint32_t uiRechargeId);
  static void DiamondPurchaseEvent(uint32_t uiNumber, std::string strItemName);
  static void GoldPurchaseEvent(uint32_t uiNumber, std::string strItemName);

  // The claw machine.
  static void FragmentTypeEvent(uint32_t uiItemId);
  static void StartFragment();
  static void FailFragment();
  static void FinishFragment();

  static void StartLevel(uint32_t levelID);
  static void FinishLevel(uint32_t levelID);
  static void FailLevel(uint32_t levelID, std::string strCause);
  static void GoldChallengEvent(uint32_t uiGoldNum);
  static void FetterChallengEvent(uint32_t levelID, bool bHasExtra);
  static void StaminaUseEvent(uint32_t levelID, bool bIsSweep);
  static void SetActStaminaFlag(int32_t iChapterId);
  static void ActStaminaUseEvent(uint32_t levelID);

  // A purchase: the payment method is chosen, the server issues a bill, the tickets arrive.
  static void RechargeAndroid_WeChatPay(std::string strIapId, uint32_t uiPrice);
  static void RechargeAndroid_AliPay(std::string strIapId, uint32_t uiPrice);
  static void RechargeiOS_ApplePay(std::string strIapId, uint32_t uiPrice);
  static void RechargeAndroid_SetBillInfo(std::string strBillInfo);
  static void RechargeiOS_SetBillInfo(std::string strBillInfo);
  static void RechargeSetBillInfo(std::string strBillInfo);
  static void RechargeSuccess();
  static void DiamondBuyReq(std::string billInfo, std::string payType);
  static void OneBuyReq(std::string billInfo, std::string payType);
  static constexpr Unheard<> DiamondBuySuccess{}, OneBuySuccess{};

  // Tutorial battles and levels; an id or a number of times.
  using Number = Unheard<int64_t>;
  static constexpr Number TutorialBattleEnter{}, TutorialBattleClear{}, TutorialBattlePass{}, LevelSweep{};
  static constexpr Number InfiniteLevelStartEvent{}, TowerEnter{}, InfiniteEnter{}, TowerPass{}, InfinitePass{};
  static constexpr Unheard<int64_t, int64_t> LevelFinishInfo{}, InfiniteLevelFinishedEvent{};
  static constexpr Unheard<std::string> SchoolEnter{}, SchoolFail{}, CoinEnter{}, CoinPass{}, PieceEnter{}, PiecePass{};
  // Battles between players.
  static constexpr Number RankMatchEnterToday{}, RankMatchWinToday{}, FastMatchEnterToday{}, FastMatchWinToday{};
  static constexpr Number FightDailyAwardComplete{}, FightDailyAwardWin{};
  static constexpr Number FightWeeklyAwardComplete{}, FightWeeklyAwardWin{}, ArenaEnterType{};
  static constexpr Unheard<> ArenaEnter{}, BrawlEnter{}, BrawlFirstWin{};
  // Shop and resources.
  static constexpr Number GachaGoldCost{}, GachaDiamondCost{}, GachaScrollCount{}, ShopBuy{}, MaterialBuy{}, HonorBuy{};
  static constexpr Number MaterialRefrensh{}, HonourRefrensh{}, StaminaBuy{}, GoldBuy{}, StaminaFriend{};
  // Progress.
  static constexpr Number TaskFinish{}, AchievementPass{}, TaskActive{}, ComposeHero{}, UserLevel{};
  static constexpr Number CommissionAccept{}, CommissionComplete{};
  static constexpr Unheard<int64_t, int64_t> FairyLevel{};
  static constexpr Unheard<> GuildSupplicationCount{}, GuildDonatePeopleCount{};
  // The garden.
  static constexpr Unheard<> Spring_Enter{}, Explore_Enter{}, Identify_Enter{}, Research_Enter{}, Forge_Enter{};
  static constexpr Unheard<> Spring_Total{}, Explore_Total{}, Identify_Total{}, Research_Total{}, Forge_Total{};
  static constexpr Unheard<> Mine_Enter{}, Hunt_Enter{}, Cooking_Enter{}, Training_Enter{};
  static constexpr Unheard<> Mine_Total{}, Hunt_Total{}, Cooking_Total{}, Training_Total{};

  static inline int32_t curLoginStep = 0;
  static inline bool bIsExLevel = false;  // the stage being entered belongs to the event's last chapter
  // The pending charge.
  static inline std::string s_strCurPayType, s_strIapId, s_strCurBillId;
  static inline uint32_t s_uiPrice = 0;
  static inline std::string diamondBuyOrderId, oneBuyOrderId, currentBillInfo;
};
