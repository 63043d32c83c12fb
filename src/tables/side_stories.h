// The side stories, and the points on the map of each.
#pragma once

#include "tables/table.h"

struct SideStoryBookData {
  uint32_t m_uiID = 0;
  std::string m_strName, m_strOutLine;  // language ids
  std::string m_strBgPic;
  uint32_t m_uiOpenLevel = 0;  // the player's level needed
  bool m_uiIsOpen = false;
  uint32_t m_uiStoryID = 0;
  List<uint32_t> m_listHeroID, m_listItemID;  // its cast and its rewards
  List<uint32_t> m_listLevelNum;
};

class SideStoryBookStaticDataSingleton : public Table<SideStoryBookStaticDataSingleton, &SideStoryBookData::m_uiID> {
 public:
  void Load();
  RowRef<SideStoryBookData> GetStaticDataByStoryID(uint32_t storyID) const;
  List<RowRef<SideStoryBookData>> GetStaticDataForOpen() const;

  List<RowRef<SideStoryBookData>> m_rowsById;
};

enum class PointType { destination = 1, battle };
enum class LevelBookType { repeat, onlyone, notopen = 3 };
enum class LineType { none, direct, upDown, leftRight };

struct SideStoryLevelData {
  uint32_t m_uiID = 0;
  std::string m_strDes;
  uint32_t m_uiPointID = 0;    // its number within the story
  std::string m_strPointName;  // a language id
  PointType m_uiPointType{};
  uint32_t m_uiUnlockLevel = 0;
  uint32_t m_uiStarCount = 0;
  bool m_uiIsOpen = false;
  std::string m_strBgPic;
  uint32_t m_uiStoryID = 0;
  LineType m_uiLineType{};  // how the line to the next point runs
  List<uint32_t> m_listLevelIDSet;
  List<float> m_listCoordinate;         // x and y
  List<LevelBookType> m_listLevelType;  // one for each level
  List<uint32_t> m_listStarBonus;       // the achievements with its star rewards
};

class SideStoryLevelStaticDataSingleton : public Table<SideStoryLevelStaticDataSingleton, &SideStoryLevelData::m_uiID> {
 public:
  using Points = List<RowRef<SideStoryLevelData>>;

  void Load();
  // In the order of their numbers.
  Points GetStaticDataByStoryID(uint32_t StoryID) const;
  Points SortByPointID(Points data) const;
  Points GetStaticDataByStoryID_PointType(uint32_t StoryID, PointType pointType) const;
  // The last one, should two share the number.
  RowRef<SideStoryLevelData> GetStaticDataByStoryID_PointID(uint32_t StoryID, uint32_t pointID) const;

  Points m_rowsById;
};
