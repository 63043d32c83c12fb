// Decks that the game recommends, the collection books with their courses, preset teams, and the tag pictures that
// slide over screens.
#pragma once

#include "engine/math.h"
#include "tables/table.h"

struct SuggestScrollStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uCategory = 0;  // its tab
  std::string m_strName;     // language ids, as are the next two
  std::string m_strDesc;
  List<std::string> m_ListStrKeyWord;
  List<uint32_t> m_ListHeroIcon;
  List<uint32_t> m_ListScroll;  // one id a copy
};

class SuggestScrollStaticDataSingleton
    : public Table<SuggestScrollStaticDataSingleton, &SuggestScrollStaticData::m_uId> {
 public:
  void Load();

  List<RowRef<SuggestScrollStaticData>> m_ListStaticData;
};

enum class DeckCourseSetType { MoreScroll, MoreItem };

// A collection book.
struct DeckCourseSetStaticData {
  uint32_t m_uiID = 0;
  std::string m_uiNote;
  DeckCourseSetType m_DeckCourseSetType{};
  List<uint32_t> m_uiListID;  // the achievements of its courses
  std::string m_uiPicture;
  std::string m_uiSmallPicture;
  std::string m_uiTitle;  // a language id
  std::string m_uiDes;
  std::string m_strTitlePicture;
  std::string m_strTitleImage;
};

class DeckCourseSetStaticDataSingleton
    : public Table<DeckCourseSetStaticDataSingleton, &DeckCourseSetStaticData::m_uiID> {
 public:
  void Load();
  int32_t GetDataCount() const;
};

struct DeckCourseStaticData {
  enum class BonusType { Currency = 1, Item, Scroll };

  uint32_t m_uiID = 0;
  uint32_t m_uiCourseID = 0;  // the group
  uint32_t m_uiAchievementID = 0;
  std::string m_strNote;
  BonusType m_uiBonusType{};
  uint32_t m_uiBonusID = 0;
  uint32_t m_uiBonusNum = 0;
};

class DeckCourseStaticDataSingleton : public Table<DeckCourseStaticDataSingleton, &DeckCourseStaticData::m_uiID> {
 public:
  void Load();
  RowRef<DeckCourseStaticData> GetStaticDataByAchievementID(uint32_t achievementId) const;
  int32_t GetDeckCourseCount() const;
  const List<RowRef<DeckCourseStaticData>>& GetDeckCourseListByGroupID(uint32_t courseId) const;

  RowIndex<DeckCourseStaticData, uint32_t> m_mapStaticDataAchi;
  RowGroups<DeckCourseStaticData, uint32_t> m_mapDeckCourseGroup;
};

enum class eTagSetType { Lobby, Daily, Adventure, Garden, PVP };

struct TagSetStaticData {
  uint32_t m_uId = 0;
  eTagSetType m_eType{};  // the screen that shows it
  std::string m_strRes;
  std::string m_strStartDate;
  std::string m_strEndDate;
  List<int32_t> m_listHourLimit;  // twice the first hour, -1 for any, and the one that ends it
  List<uint32_t> m_listLvLimit;   // the lowest and the highest role level
  float m_fAnchorX = 0;           // filled by no column
  Vector2 m_v2StartPos;
  Vector2 m_v2EndPos;
  float m_fScale = 0;
  float m_fDuration = 0;  // seconds of one slide; 0 or less for none
};

class TagSetStaticDataSingleton : public Singleton<TagSetStaticDataSingleton> {
 public:
  void Load();
  const List<RowRef<TagSetStaticData>>& GetDataList(eTagSetType type) const;

  RowList<TagSetStaticData> m_rows;
  RowGroups<TagSetStaticData, eTagSetType> m_mapStaticDataList;
};

struct TeamSetStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  List<uint32_t> m_ListHeroId;
};

class TeamSetStaticDataSingleton : public Table<TeamSetStaticDataSingleton, &TeamSetStaticData::m_uiID> {
 public:
  void Load();
};
