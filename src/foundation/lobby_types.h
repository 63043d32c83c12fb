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
