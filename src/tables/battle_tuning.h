// What battles show and give besides skills: mana each turn, lines that enemies speak, warnings before a battle.
#pragma once

#include "tables/table.h"

class ManaAddStaticDataSingleton : public Singleton<ManaAddStaticDataSingleton> {
 public:
  void Load();
  // Turns beyond the table get the gain of its turn n - 1, n being its row count. 0 for a turn without a row.
  uint32_t GetManaCount(uint32_t turn) const;
  uint32_t GetManaCountInfinite(uint32_t turn) const;  // in the endless mode

  std::unordered_map<uint32_t, uint32_t> m_mapStaticData;
  std::unordered_map<uint32_t, uint32_t> m_mapStaticDataInfinite;
};

struct BattleNpcTalk {
  uint32_t id = 0;
  std::string talkContent;  // a language id
  int32_t delay = 0;        // seconds
};

class BattleNpcTalkStaticDataSingleton : public Singleton<BattleNpcTalkStaticDataSingleton> {
 public:
  void Load();
  RowRef<BattleNpcTalk> GetTalkByID(uint32_t id) const;

  Rows<&BattleNpcTalk::id> m_mapStaticData;
};

struct DangerCautionStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiNpcId = 0;
  List<std::string> m_ListNote;  // language ids, at most four
};

class DangerCautionStaticDataSingleton
    : public Table<DangerCautionStaticDataSingleton, &DangerCautionStaticData::m_uiID> {
 public:
  void Load();
};
