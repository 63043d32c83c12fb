// Every battle against the computer.
#pragma once

#include "tables/table.h"

namespace Protocol {
struct DBHeroInfo;
}

enum class eCollegeLevelType { None, OneStar, TwoStar, ThreeStar, FourStar, FiveStar };
enum class eWinRequestType { None, TurnCount, TrapTriggerCount, InfiniteCount, RemainTurnCount, Defeat };

struct LevelStaticData {
  // Practice battles bear further numbers, which their own table lists.
  enum class eBattleType {
    Normal,
    Gold = 101,
    Fragment,
    Demon,
    Tower,
    JiPan,
    ShenYuan,
    BranchLine,
    NewScroe = 111,
    MultipleTeam = 300,
    OldScore = 999,
  };
  enum class eWeatherType { None, Day, Night };
  enum class eMaskType { None, White, Black };
  enum class eTrainType { None, Easy, Normal, Hard };

  uint32_t m_uiID = 0;
  uint32_t m_uiUniqueIndex = 0;     // its place in the player's progress flags
  uint32_t m_EventUniqueIndex = 0;  // the same for activities, counted from 1
  std::string m_strName;
  std::string m_strPrefabResPath;  // the scene of the battle
  uint32_t m_uiBookID = 0;
  uint32_t m_uiBookSequence = 0, m_uiSequence = 0;  // its number within the chapter, from 1
  uint32_t m_uiPreLevel = 0;                        // to be cleared first, or 0
  bool m_bTraining = false;
  eTrainType m_eTrainType{};
  uint32_t m_uiChallenge1 = 0, m_uiChallenge2 = 0, m_uiChallenge3 = 0;  // its three star conditions
  List<uint32_t> challenges;                                            // the same as a list
  uint32_t m_uiFirstDropSet = 0, m_uiDropSet = 0;
  uint32_t m_uiUnlockBookId = 0, m_uiUnlockElitelId = 0;  // the chapters that it opens
  uint32_t m_uiStartDialogId = 0, m_uiWinDialogId = 0;
  uint32_t m_uiStamina = 0;
  uint32_t m_uiInfiniteId = 0;  // of an endless battle
  std::string m_uiDescriptionId;
  eCollegeLevelType m_eCollegeStarType{};
  eWinRequestType m_eWinRequestType{};
  std::string m_strWinRequest1, m_strWinRequest2, m_strExtraShowLang;  // language ids: title, text, counter
  uint32_t m_uiWinRequestNpcId = 0;
  int32_t m_iWinSpecialShow = 0;  // the number that the condition asks for
  uint32_t m_uiDifficulty = 0;    // 1 is hard
  uint32_t m_uiCostItem = 0;
  uint32_t m_uiChapter = 0;
  uint32_t m_uiIconType = 0;
  eBattleType m_eBattleType{};
  bool m_bDialogRepeat = false;  // dialogues play even when the level has been cleared
  uint32_t m_uiUnlockLevel = 0;  // the player's level at which a daily difficulty opens
  uint32_t m_uiOpenLv = 0;       // the player's level needed to fight
  uint32_t m_uiDangerID = 0;
  std::string m_strBGM;
  uint32_t m_uiGetHero = 0, m_uiGetHeroFirst = 0;  // heroes shown as its reward
  uint32_t m_uiPictureID = 0;
  uint32_t m_uiIsSetTeam = 0, m_uiIsSetCard = 0;  // 1: the player fights with these heroes, with these cards
  List<Ref<Protocol::DBHeroInfo>> dbhList;
  List<uint32_t> m_uiSpecialScroll;
  uint32_t m_uiNeedItem = 0, m_uiNeedItemNum = 0;  // what one sweep costs
  uint32_t m_uiLevelPassive = 0;
  bool m_bNoPet = false;
  bool m_bNpCTalk = false;
  bool m_bBoss = false;
  bool m_bCanSweep = false;
  List<std::string> hintList;  // advice after a defeat; "null" for none
  bool m_bShowAutoBattle = false;
  bool m_bShowSpeedUp = false;
  uint32_t m_uiDailyCount = 0;  // fights a day; 0: no limit
  List<std::string> m_ListTuitionIcon;
  uint32_t m_uiNextLevel = 0;
  eWeatherType m_eWeatherType{};
  eMaskType m_eMaskType{};
  uint32_t m_uiTeamSet = 0;
  std::string m_strStartTitleId, m_strSartContentId, m_strEndTitleId, m_strEndContentId;
};

class LevelStaticDataSingleton : public Table<LevelStaticDataSingleton, &LevelStaticData::m_uiID> {
 public:
  void Load();
  // By difficulty, from 0; null beyond the last one.
  RowRef<LevelStaticData> GetGoldLevelData(int32_t difficulty) const;
  RowRef<LevelStaticData> GetFragmentLevelData(int32_t difficulty) const;
  const List<RowRef<LevelStaticData>>& GetCollegeLevelList(eCollegeLevelType type) const;
  // The levels of one chapter of an event.
  List<RowRef<LevelStaticData>> GetAutumnStaticData(uint32_t type) const;
  List<RowRef<LevelStaticData>> GetMultipleTeamStaticData(uint32_t type) const;

  List<RowRef<LevelStaticData>> goldLevelList, fragmentLevelList, autumnList, multipleTeamList;
  RowGroups<LevelStaticData, eCollegeLevelType> collegeLevelDic;  // by their number
};

RowRef<LevelStaticData> LevelRow(uint32_t id);  // null for an unknown id
