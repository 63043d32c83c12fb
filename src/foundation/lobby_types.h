// Where the player stands in the lobby and where things come from.
#pragma once

enum class eDifficultType {
  None,
  Normal,
  Hard,
};

enum class eLobbyState {
  eLobbyState_Main,
  eLobbyState_Capital,
  eLobbyState_TeamSelect,
  eLobbyState_Shop,
  eLobbyState_Scroll,
  eLobbyState_Package,
  eLobbyState_MapBookSelect,
  eLobbyState_LeadBoardScene,
};

enum class eInitState {
  None,
  AdvShow,
};

enum class eGameInfo {
  None,
  RealDamage,
};

enum class ComeOrigin {
  MainFirst = 1,
  MainRepeat,
  TrialTower,
  SchoolFirstWin,
  GoldChallage,
  FragmentChallage,
  HundredKing,
  DailyTask,
  Liveness,
  DailySign,
  GardenHope,
  GardenCook,
  GardenLab,
  GardenHunt,
  GardenSmith,
  MatchVictory,
  Victories,
  SeasonRewards,
  MeleeFirstWin,
  Arena,
  PVPDaily,
  PVPWeekly,
  TimeRewards,
  SummonHeros,
  CardHolder,
  ItemShop,
  HonorStore,
  MainThreeStar,
  Achievement,
  PhysicalClaim,
  ShopGift,
  MainHard,
  CoupleShop,
  SparkShop,
  AwakenShop,
  MarketShop,
  PvpRank,
  Guild,
  Activity = 40,
  Shop,
  BranchLine,
  ShopFirst,
  AbysmModel = 45,
  DessertChallage,
  Hero = 48,
  Scroll,
  Role,
  Handbook,
  Trade,
  Rank,
  TradeRank,
  AwakeShop,
  Egg,
  Garden,
  OnlyText = 900,
};

// What a currency bar can show. Each value is the id under which the server reports the amount: a currency's
// type, a statistic's, or an item's id.
enum class CommmonCurrencyState : uint32_t {
  None,
  Diamond,
  Gold,
  Dust,
  Ticket = 5,
  Stamina,
  TowerTicket = 66,
  InfiniteTicket = 71,
  ScrollTicket = 73,
  SkinTicket,
  ArenaTicket = 77,
  RongYuDian = 97,
  MultipleTeamStamina,
  SweepTicket = 227,
  ChallengeTicket = 529,
  AbyssTicket = 600,
  BalanceTool = 634,
  ActivityCoin = 999,
  RongYuXunZhang = 1154,
};
