/*
 * Reads the tables for hero talk, times of day, exhibited voices and friendship levels, and works
 * out from them the current time of day and the friendship row that a value reaches. Both talk
 * tables fill their four time lines through one helper, and the second also maps each line back to
 * its column. Loading friendship builds a list, an index by special level and a list of the rows
 * with points. The lookups read only these, so Load has to come first.
 */
#include "tables/hero_talk.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/opening_hours.h"

namespace {

// The order must match HeroTalkTimeType, because indexes are cast to the enum and back: 2 is
// Evening in both.
constexpr const char* kTimes[] = {"Morning", "Afternoon", "Evening", "Night"};

void ReadTimes(const Cells& cells, std::map<HeroTalkTimeType, std::string>& lines) {
  for (int i = 0; i < 4; ++i) lines[HeroTalkTimeType(i)] = cells[kTimes[i]].Text();
}

}  // namespace

ROW(HeroTalkStaticData) {
  COLUMN(m_uHeroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_uId, "ID");
  COLUMN(m_strNote, "Note");
  COLUMN(m_ListNormalChatKey, "Chat#", Numbered(1, 3));
  COLUMN(m_ListLoveChatKey, "Love#", Numbered(1, 5));
}
TABLE(HeroTalkStaticDataSingleton)

ROW(HeroTalkLangStaticData) {
  COLUMN(m_uHeroId, "HeroID", To("HeroStaticData"));
  COLUMN(m_uId, "ID");
  COLUMN(m_strNote, "Note");
  COLUMN(m_ListNormalChatLang, "Chat#", Numbered(1, 3));
  COLUMN(m_ListLoveChatLang, "Love#", Numbered(1, 5));
}
TABLE(HeroTalkLangStaticDataSingleton)

ROW(HeroTalkTimeStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uStartHour, "StartHour");
  COLUMN(m_uStartMin, "StartMin");
  COLUMN(m_uEndHour, "EndHour");
  COLUMN(m_uEndMin, "EndMin");
  MEMBER(m_TypeTime);
}
TABLE(HeroTalkTimeStaticDataSingleton, GetCurTalkTime, m_ListStaticData)

ROW(HeroVoiceExhibitStaticData) {
  COLUMN(m_uiId, "ID");
  COLUMN(m_uiDes, "Des");
  COLUMN(m_uiVoice, "Voice");
  COLUMN(m_uiFriendshipUnlock, "FriendshipUnlock", To("FriendshipStaticData"));
  COLUMN(m_uiStarUnlock, "StarUnlock");
}
TABLE(HeroVoiceExhibitStaticDataSingleton, GetDataCount)

ROW(FriendshipStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiExpSet, "ExpSet");
  COLUMN(m_uiUnLockSpPic, "UnLockSpPic");
  COLUMN(m_uiUnlockSpLevel, "UnlockSpLevel");
  COLUMN(m_iUnlockSpVoice, "UnlockSpVoice");
  COLUMN(m_uiFetterPoint, "FetterPoint");
}
TABLE(FriendshipStaticDataSingleton, GetStaticDataByFriendshipValue, GetStaticDataByUnlockSpLevel, m_StaticDataList,
      m_FetterDataList, maxFriendshipLv)

void HeroTalkStaticDataSingleton::Load() {
  ReadTable("HeroTalkInfo", m_mapStaticData,
            [](HeroTalkStaticData& row, const Cells& cells) { ReadTimes(cells, row.m_mapTalkTimeKey); });
}

void HeroTalkLangStaticDataSingleton::Load() {
  ReadTable("HeroTalkLangInfo", m_mapStaticData, [](HeroTalkLangStaticData& row, const Cells& cells) {
    ReadTimes(cells, row.m_mapTalkTimeLang);
    // The time lines go in first and have to differ from one another, since a line can lead back
    // to one column only.
    for (auto& [time, line] : row.m_mapTalkTimeLang)
      if (!row.m_mapChatKeyData.emplace(line, kTimes[int(time)]).second)
        cells[kTimes[int(time)]].Fail("is the line of another time as well");
    // Here a repeated line is no failure: emplace leaves the earlier entry, so the line keeps its
    // first column. The list counts from 0 and the columns from 1, hence the + 1.
    for (size_t i = 0; i < row.m_ListNormalChatLang.size(); ++i)
      row.m_mapChatKeyData.emplace(row.m_ListNormalChatLang[i], NumberedName("Chat#", int(i) + 1));
    for (size_t i = 0; i < row.m_ListLoveChatLang.size(); ++i)
      row.m_mapChatKeyData.emplace(row.m_ListLoveChatLang[i], NumberedName("Love#", int(i) + 1));
  });
}

void HeroTalkTimeStaticDataSingleton::Load() {
  ReadTable("HeroTalkTimeInfo", m_ListStaticData, [](HeroTalkTimeStaticData& row, const Cells& cells) {
    Cell cell = cells["Time"];
    std::string time = cell.Text();
    // The cell may hold the name or the number, so "Evening" and "2" both give Evening. Any other
    // text falls through to Fail.
    for (int i = 0; i < 4; ++i) {
      if (time != kTimes[i] && time != std::to_string(i)) continue;
      row.m_TypeTime = HeroTalkTimeType(i);
      return;
    }
    cell.Fail("is no time of day");
  });
}

HeroTalkTimeType HeroTalkTimeStaticDataSingleton::GetCurTalkTime() const {
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // Rows are tried in file order and the first match wins. Writing i + 1 < size() rather than i <
  // size() - 1 keeps an empty list from wrapping around to a huge bound.
  for (size_t i = 0; i + 1 < m_ListStaticData.size(); ++i) {
    const HeroTalkTimeStaticData& row = m_ListStaticData[i];
    if (IsTimeIn(row.m_uStartHour, row.m_uStartMin, row.m_uEndHour, row.m_uEndMin, now)) return row.m_TypeTime;
  }
  return HeroTalkTimeType::Night;
}

void HeroVoiceExhibitStaticDataSingleton::Load() { ReadTable("HeroVoiceExhibit", m_mapStaticData); }

int32_t HeroVoiceExhibitStaticDataSingleton::GetDataCount() const { return int32_t(m_mapStaticData.size()); }

void FriendshipStaticDataSingleton::Load() {
  uint32_t previous = 999;  // no special level has this number
  ReadTable("FriendshipInfo", m_mapStaticData, [&](FriendshipStaticData& row, const Cells& cells) {
    // A key is claimed only where the special level changes, so rows that share one must stand
    // together: 0, 0, 1, 1 claims 0 and 1 once each, while 0, 1, 0 would claim 0 a second time.
    if (row.m_uiUnlockSpLevel != previous) ClaimKey(m_LockLimitData, row.m_uiUnlockSpLevel, cells);
    previous = row.m_uiUnlockSpLevel;
  });
  m_StaticDataList = ListOf(m_mapStaticData);
  // The claims above passed only keys. The rows are linked here, after the whole table is read,
  // and the test for an empty entry keeps the first row of each special level.
  for (RowRef<FriendshipStaticData> row : m_StaticDataList) {
    if (row->m_uiFetterPoint) m_FetterDataList.push_back(row);
    auto limit = m_LockLimitData.find(row->m_uiUnlockSpLevel);
    if (limit != m_LockLimitData.end() && !limit->second) limit->second = row;
  }
  // The row count equals the highest level as long as the ids run from 1 without gaps.
  maxFriendshipLv = int32_t(m_mapStaticData.size());
}

RowRef<FriendshipStaticData> FriendshipStaticDataSingleton::GetStaticDataByFriendshipValue(
    uint32_t friendshipValue) const {
  RowRef<FriendshipStaticData> reached;
  for (RowRef<FriendshipStaticData> row : m_StaticDataList) {
    // The rows must ascend in m_uiExpSet, because the first one out of reach ends the search. With
    // thresholds 0, 100 and 300, a value of 150 stops at 300 and returns the row of 100; exactly
    // 100 returns that row too.
    if (row->m_uiExpSet > friendshipValue) break;
    reached = row;
  }
  return reached;
}

RowRef<FriendshipStaticData> FriendshipStaticDataSingleton::GetStaticDataByUnlockSpLevel(uint32_t UnlockSpLevel) const {
  return RowOf(m_LockLimitData, UnlockSpLevel);
}
