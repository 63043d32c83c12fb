// Achievements. Star rewards of chapters, side stories and towers are achievements as well.
#pragma once

#include "tables/item_data.h"
#include "tables/table.h"

enum class eAchievenmentGroupType {
  None,
  Adventure,
  College,
  GetSkin,
  GetHero,
  CollectHero,
  DrawScroll,
  GetScroll,
  Explore,
  HaveFriend,
  FriendPK,
  FastMatch,
  RankGrade,
  SkillLV,
  DifferentJobHero,
  OneDevil,
  TwoDevil,
  ThreeDevil,
  FourDevil,
  FiveDevil,
  SixDevil,
  SevenDevil,
  Tower,
  GuildSupplication,
  GardenExplore,
  GardenHunter,
  GardenCook,
  GardenSmith,
  GardenCheck,
  Share,
};

enum class AchievementState {
  UnFinish,
  Finish,    // its reward waits
  Finished,  // its reward has been claimed
};

struct AchievementData {
  uint32_t m_uiID = 0;
  uint32_t m_uiIndex = 0;  // its flag among the player's claimed achievements
  std::string m_strName;
  uint32_t m_uiIfOpen = 0;
  std::string m_strTab;
  uint32_t m_uiShowNo = 0;
  std::string m_strTitleText, m_strTaskText;  // language ids
  // What is counted, of which subject, with what further number, and how much of it is asked for.
  uint32_t m_uiType = 0, m_uiTaskType = 0, m_uiExtra = 0, m_uiRequest = 0;
  uint32_t m_uiItem1 = 0, m_uiItemNum1 = 0, m_uiItem2 = 0, m_uiItemNum2 = 0, m_uiItem3 = 0, m_uiItemNum3 = 0;
  uint32_t m_uiDiamond = 0, m_uiGold = 0, m_uiDust = 0;
  List<BonusData> m_ListItemData;  // all of its reward
  uint32_t m_uiJump = 0;
  uint32_t m_uiGroupOrder = 0, m_uiGroupType = 0;
  eAchievenmentGroupType m_eGroupType{};
  uint32_t m_uiGroupIndex = 0;  // its place in the chain
  uint32_t m_uUnlockLv = 0;
  int32_t m_LockChapter = 0;  // of an event: the chapter to be cleared before it shows, or 0
};

// Its money becomes items of its reward.
void AddMoneyToReward(AchievementData& row);

class AchievementStaticDataSingleton : public Table<AchievementStaticDataSingleton, &AchievementData::m_uiID> {
 public:
  void Load();
  void SortGroupDataList();
  int32_t SortIndexFunc(RowRef<AchievementData> data1, RowRef<AchievementData> data2) const;
  const List<uint32_t>& GetGroupTypeList() const;
  const List<RowRef<AchievementData>>& GetGroupDataList(uint32_t uiType) const;
  const List<RowRef<AchievementData>>& GetAchievementTypeData(uint32_t type) const;

  // How far the player has come in a group: the position of its first achievement that isn't claimed.
  void SetGroupCompleteProgress(uint32_t uiType, int32_t iPro);
  void AddGroupCompleteProgress(uint32_t uiType);
  RowRef<AchievementData> GetGroupCurProgressData(uint32_t uiType) const;

  // Only active achievements stand in these.
  List<uint32_t> m_groups;
  RowGroups<AchievementData, uint32_t> m_mapGroupDataList;
  RowGroups<AchievementData, uint32_t> m_mapAchievementTypeDataList;
  std::unordered_map<uint32_t, int32_t> m_mapGroupCompleteInfo;
};
