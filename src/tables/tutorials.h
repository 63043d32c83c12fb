// The steps of the lobby's tutorials, and the battles that have one.
#pragma once

#include "tables/table.h"

enum class eTutorialStep {
  None,
  ShopSummon,
  MainTask,
  UpgradeHero,
  Task,
  UpgradeSkill,
  GetItem,
  StrengthenHero,
  College,
  HeroCopy,
  GardenPray,
  Phone,
  NormalPvp,
  PetTalent,
  PetUpgrade,
  GardenExplore,
  Guild,
  GoldCopy,
  Tower,
  Devil,
  Abyss,
  LeadBoard,
  Rank,
  Friend,
  BranchLine,
  TimeLimitGame,
  Dessert,
  Finished = 10000,
};

// They share the numbers of the table with the steps above.
enum class eTutorialSpecialStep { None, PetUnlock = 97, AdvCommon = 99, Start = 100 };

// As in the name of the step's template.
std::string NameOf(eTutorialStep step);
std::string NameOf(eTutorialSpecialStep step);

struct TutorialLobbyStaticData {
  int32_t m_iId = 0;
  std::string m_strNote;
  std::string m_strTitleRes;        // the picture above the banner's text
  std::string m_strDesc;            // the banner's text itself
  int32_t m_iUnlockSetId = 0;       // the gate that opens the step, or 0
  uint32_t m_uLvLimit = 0;          // what an initial step needs: the player's level,
  uint32_t m_uLevelLimit = 0;       // and a cleared battle level, or 0
  bool m_bCanPass = false;          // it counts as done as soon as it starts
  List<std::string> m_ListLangKey;  // by tip; "0" where a tip has no text
};

class TutorialLobbyStaticDataSingleton
    : public Table<TutorialLobbyStaticDataSingleton, &TutorialLobbyStaticData::m_iId> {
 public:
  void Load();
  const List<RowRef<TutorialLobbyStaticData>>& GetUnlockDataList() const;
  eTutorialStep eLastInitialStep() const;

  List<RowRef<TutorialLobbyStaticData>> m_listUnlockStaticData;  // those that a gate opens, in file order
  eTutorialStep lastInitialStep = eTutorialStep::None;           // of those that come before them
};

enum class eTutorialBattlePhase {
  FirstBattle_Old = 1,
  SecondBattle_Old = 2,
  FakeBattle = 5,
  FirstBattle = 16,
  SecondBattle,
  ThirdBattle,
  FourBattle,
  FiveBattle,
  BranchBattle,
  SixBattle,
};

// A bubble that points at something, a story dialogue, or a box.
enum class eTutorialBattleDialogType { DynamicTip = 1, Dialog, StaticTip };

struct TutorialBattleSataticData {
  uint32_t m_uId = 0;
  eTutorialBattlePhase m_ePhase{};  // the same number
  std::string m_strNote;
  uint32_t m_uLevelId = 0;
  uint32_t m_uScrollId = 0;  // the card that the battle introduces, where it introduces one
  // By tip. A dialogue's key is its number.
  List<eTutorialBattleDialogType> m_ListDialogType;
  List<std::string> m_ListDialogKey;
};

// By battle level.
class TutorialBattleStaticDataSingleton
    : public Table<TutorialBattleStaticDataSingleton, &TutorialBattleSataticData::m_uLevelId> {
 public:
  void Load();
};
