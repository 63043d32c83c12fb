// What heroes say outside of battle, and what friendship with them opens.
#pragma once

#include <map>

#include "tables/table.h"

enum class HeroTalkTimeType { Morning, Afternoon, Evening, Night };

struct HeroTalkStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uHeroId = 0;
  std::string m_strNote;
  std::map<HeroTalkTimeType, std::string> m_mapTalkTimeKey;
  List<std::string> m_ListNormalChatKey, m_ListLoveChatKey;  // three, and five that friendship opens
};

class HeroTalkStaticDataSingleton : public Table<HeroTalkStaticDataSingleton, &HeroTalkStaticData::m_uHeroId> {
 public:
  void Load();
};

struct HeroTalkLangStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uHeroId = 0;
  std::string m_strNote;
  std::map<HeroTalkTimeType, std::string> m_mapTalkTimeLang;
  List<std::string> m_ListNormalChatLang, m_ListLoveChatLang;
  std::map<std::string, std::string> m_mapChatKeyData;  // a line to its first column, which names its voice
};

class HeroTalkLangStaticDataSingleton
    : public Table<HeroTalkLangStaticDataSingleton, &HeroTalkLangStaticData::m_uHeroId> {
 public:
  void Load();
};

struct HeroTalkTimeStaticData {
  uint32_t m_uId = 0;
  HeroTalkTimeType m_TypeTime{};
  uint32_t m_uStartHour = 0, m_uStartMin = 0, m_uEndHour = 0, m_uEndMin = 0;
};

class HeroTalkTimeStaticDataSingleton : public Singleton<HeroTalkTimeStaticDataSingleton> {
 public:
  void Load();
  // By the server's clock. The last row stands for what the others leave, which is always the night.
  HeroTalkTimeType GetCurTalkTime() const;

  RowList<HeroTalkTimeStaticData> m_ListStaticData;
};

// A voice line that players can listen to, the same ones for every hero.
struct HeroVoiceExhibitStaticData {
  uint32_t m_uiId = 0;  // from 1
  std::string m_uiDes, m_uiVoice;
  uint32_t m_uiFriendshipUnlock = 0;  // the friendship level needed
  uint32_t m_uiStarUnlock = 0;
};

class HeroVoiceExhibitStaticDataSingleton
    : public Table<HeroVoiceExhibitStaticDataSingleton, &HeroVoiceExhibitStaticData::m_uiId> {
 public:
  void Load();
  int32_t GetDataCount() const;
};

struct FriendshipStaticData {
  uint32_t m_uiID = 0;           // the level
  uint32_t m_uiExpSet = 0;       // the friendship that reaches it
  uint32_t m_uiUnLockSpPic = 0;  // whether the hero's second drawing is open
  uint32_t m_uiUnlockSpLevel = 0;
  int32_t m_iUnlockSpVoice = 0;  // how many lines of friendship the hero says
  uint32_t m_uiFetterPoint = 0;
};

class FriendshipStaticDataSingleton : public Table<FriendshipStaticDataSingleton, &FriendshipStaticData::m_uiID> {
 public:
  void Load();
  // The level reached; null below the first one.
  RowRef<FriendshipStaticData> GetStaticDataByFriendshipValue(uint32_t friendshipValue) const;
  RowRef<FriendshipStaticData> GetStaticDataByUnlockSpLevel(uint32_t UnlockSpLevel) const;

  List<RowRef<FriendshipStaticData>> m_StaticDataList;
  RowIndex<FriendshipStaticData, uint32_t> m_LockLimitData;  // the first level with each special level
  List<RowRef<FriendshipStaticData>> m_FetterDataList;       // those that give bond points
  int32_t maxFriendshipLv = 0;
};
