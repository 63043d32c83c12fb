// The handbook: heroes, monsters, music, pictures, stories and terms.
#pragma once

#include "tables/table.h"

struct HandBookHeroInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_heroId = 0;
  std::string m_cv;    // the actor's name itself
  std::string m_text;  // a language id
  bool m_bShow = false;
  List<uint32_t> m_ListVoice, m_ListLockVoice;  // eight each, zeros included
};

class HandBookHeroInfoStaticDataSingleton
    : public Table<HandBookHeroInfoStaticDataSingleton, &HandBookHeroInfoStaticData::m_heroId> {
 public:
  void Load();
};

struct HandBookMonsterInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_NpcID = 0;
  uint32_t m_FirstShow = 0, m_ExtraShow = 0;  // the levels in which it appears, or 0
  std::string m_Name, m_Picture;
  std::string m_Text;  // a language id
};

class HandBookMonsterInfoStaticDataSingleton
    : public Table<HandBookMonsterInfoStaticDataSingleton, &HandBookMonsterInfoStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<HandBookMonsterInfoStaticData>>& GetStaticList() const;

  List<RowRef<HandBookMonsterInfoStaticData>> listDatas;
};

struct HandBookMusicInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_Text;  // the title itself
  std::string m_Music, m_Pic;
};

class HandbookMusicInfoStaticDataSingleton
    : public Table<HandbookMusicInfoStaticDataSingleton, &HandBookMusicInfoStaticData::m_uiID> {
 public:
  void Load();
};

struct HandBookPictureInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_Picture;
  uint32_t m_OpenLevel = 0;
};

class HandBookPictureInfoSingleton
    : public Table<HandBookPictureInfoSingleton, &HandBookPictureInfoStaticData::m_uiID> {
 public:
  void Load();
};

enum class HandBookStoryType { MainLine = 1, BranchLine, Activity };

struct HandBookStoryInfoStaticData {
  uint32_t m_uiID = 0;  // within its type: a chapter, a side story, the number of an activity's story
  uint32_t m_uiIndex = 0;
  std::string m_Picture;
  HandBookStoryType m_handBookStoryType{};
  List<uint32_t> m_ListLevelId;  // of an activity: the levels whose dialogues tell it; none for a single number
};

class HandBookStoryInfoSingleton : public Singleton<HandBookStoryInfoSingleton> {
 public:
  void Load();
  RowRef<HandBookStoryInfoStaticData> GetStaticData(uint32_t uiId, HandBookStoryType type) const;
  int32_t GetStoryTypeCount(HandBookStoryType type) const;

  RowList<HandBookStoryInfoStaticData> stories;
  RowGroups<HandBookStoryInfoStaticData, HandBookStoryType> m_HandBookStoryInfoStaticData;
};

struct HandbookBattleInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_Type = 0;          // its group, from 1
  std::string m_Title, m_Text;  // the texts themselves
  std::string m_IconName;       // "none" for none
};

class HandbookBattleInfoStaticDataSingleton
    : public Table<HandbookBattleInfoStaticDataSingleton, &HandbookBattleInfoStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<HandbookBattleInfoStaticData>>& GetStaticList() const;

  List<RowRef<HandbookBattleInfoStaticData>> listDatas;
};

struct HandbookWorldInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_Type;
  std::string m_Title, m_Text;  // the texts themselves
};

class HandbookWorldInfoStaticDataSingleton
    : public Table<HandbookWorldInfoStaticDataSingleton, &HandbookWorldInfoStaticData::m_uiID> {
 public:
  void Load();
  const List<RowRef<HandbookWorldInfoStaticData>>& GetStaticList() const;

  List<RowRef<HandbookWorldInfoStaticData>> listDatas;
};
