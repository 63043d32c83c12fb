/*
 * Builds the state of the running event from several tables and answers questions about its
 * chapters, prices, ranks and achievements. LoadAutumnBase picks the event by the clock and
 * creates the chapters; LoadAchieve then hangs achievements on them, so it has to run later.
 * Chapters point to level rows, which means that the level table must be loaded before. Progress
 * isn't stored here: whether a level is cleared or a reward taken is asked from GameFacts at each
 * call.
 */
#include "tables/mid_autumn.h"

#include "foundation/time_mgr.h"
#include "tables/columns.h"
#include "tables/game_facts.h"

ROW(BuyMidLimit) {
  COLUMN(diamon, "Diamond");
  COLUMN(id, "ID");
  COLUMN(num, "BuyNum");
}

using AutumnTables = MidAutumnActivityStaticDataSingleton;
TABLE(MidAutumnActivityStaticDataSingleton, LoadForce, LoadAutumnBase, LoadCost, LoadAchieve, LoadRank, Parse,
      GetChapterInfo, GetChapterByID, IsChapterComplete, IsFirstComplete, isFinallyLock, IsActivityStage, GetLimit,
      GetRankCfg, GetRankIndex, IsPersonRank, rankEndTime, GetStaticData, GetMidAutumnAchieve, m_TalkID,
      normalScoreText, richScoreText, firstColor, secondColor, ruleID, isShowRank, m_BgName, costID, recoverTime,
      maxNum, maxBuy, rankStart, rankEnd, rankItemID, curActivityType, showCoin, showDiamon, exItemDown, exItemUp)

void AutumnTables::Load() {
  // The flag is set after LoadForce returns, so a load that throws is tried again by the next
  // call.
  if (m_Init) return;
  LoadForce();
  m_Init = true;
}

// The order matters: LoadAchieve appends pointers to the achieves lists of the chapters, and
// LoadAutumnBase is what empties those lists by making the chapters anew.
void AutumnTables::LoadForce() {
  LoadAutumnBase();
  LoadCost();
  LoadAchieve();
  LoadRank();
}

void AutumnTables::LoadAutumnBase() {
  chapters.clear();
  ReadCells("Event01Level", [this](const Cells& row) {
    DateTime start = row["RankStart"].Date(), end = row["RankEnd"].Date(), now = TimeMgr::Instance()->GetCurDateTime();
    // Both ends belong to the event. If no row is running, the chapters stay empty and the
    // settings keep the values they had.
    if (now < start || now > end) return true;
    ReadSettings(row);
    ReadChapters(row);
    return true;
  });
}

void AutumnTables::ReadSettings(const Cells& row) {
  m_TalkID = row["DialogID"].Unsigned();
  ruleID = row["RuleID"].Unsigned();
  chapterBtnPic = row["ChapterBtnPic"].Text();
  chapterBtnPicOn = row["ChapterBtnPicOn"].Text();
  chapterExBtnPic = row["ExBtnPic"].Text();
  chapterExBtnPicOn = row["ExBtnPicOn"].Text();
  isShowRank = row["IfShowRank"].Flag();
  m_BgName = row["BgName"].Text();
  costID = row["StaminaID"].Unsigned();
  recoverTime = row["RecoverTime"].Signed();
  maxNum = row["MaxNum"].Unsigned();
  maxBuy = row["MaxBuy"].Unsigned();
  rankStart = row["RankStart"].Text();
  rankEnd = row["RankEnd"].Text();
  rankItemID = row["RankPointID"].Unsigned();
  curActivityType = StageActivityType(row["EventType"].Signed());
  showCoin = row["IfShowCoin"].Flag();
  showDiamon = row["IfShowDiamond"].Flag();
  exItemDown = row["ExItemIDDown"].Integers(Keep::Elements);
  exItemUp = row["ExItemIDUp"].Integers(Keep::Elements);
  for (uint32_t item : {costID, rankItemID}) row.Refer("ItemStaticData", item);
  row.Refer("DialogSequenceData", m_TalkID);
  row.Refer("RuleNoteStaticData", ruleID);
}

// Makes a chapter for each number from 1 to ChapterNum, and one final chapter that collects the
// extra level of each of them.
void AutumnTables::ReadChapters(const Cells& row) {
  const LevelStaticDataSingleton& levels = *LevelStaticDataSingleton::Instance();
  // Moves the chapter into the table, so the argument is spent afterwards. Indexing comes second
  // because the new row has its number only after the move.
  auto add = [this](MidChapterInfo& chapter) {
    chapters.Add() = std::move(chapter);
    chapters.IndexLast();  // when two events run at once, a chapter number means the chapter of the first
  };
  MidChapterInfo last;
  last.m_IsFinally = true;
  last.isLockTime = false;
  last.m_ChapterName = row["ChapterNameEX"].Text();
  last.m_TagName = row["TagNameEX"].Text();
  row.Refer("LangStaticData", last.m_TagName);
  // Starting value for the search of the smallest opening level among the extra levels: 40, 35 and
  // 50 leave 35. A level that opens at 99 or later doesn't change it.
  uint32_t lowest = 99;
  int32_t count = row["ChapterNum"].Signed();
  for (int32_t i = 1; i <= count; ++i) {
    // The columns of a chapter carry its number at the end: for chapter 2, "StartTime" reads
    // "StartTime2".
    auto cell = [&](const char* name) { return row[name + std::to_string(i)]; };
    MidChapterInfo chapter;
    chapter.m_ChapterID = i;
    chapter.m_StartTime = cell("StartTime").Text();
    chapter.m_EndTime = cell("EndTime").Text();
    chapter.m_TagName = cell("TagName").Text();
    row.Refer("LangStaticData", chapter.m_TagName);
    chapter.m_ChapterName = cell("ChapterName").Text();
    for (RowRef<LevelStaticData> level : levels.GetAutumnStaticData(cell("LevelChapter").Unsigned())) {
      chapter.stages.push_back(Parse(level));
      chapter.stages.back().m_BelongChapter = i;
      // Overwritten by each level, so the last one listed decides: 10, 12 and 15 leave 15.
      chapter.m_UnLockLevel = level->m_uiOpenLv;
    }
    add(chapter);

    uint32_t extra_id = cell("ExLevelID").Unsigned();
    row.Refer("LevelStaticData", extra_id);
    RowRef<LevelStaticData> extra = levels.GetStaticData(extra_id);
    // The chapter itself has been added already; without an extra level it merely gives nothing to
    // the final one.
    if (!extra) continue;
    last.stages.push_back(Parse(extra));
    last.stages.back().UnLockStage = i;
    if (extra->m_uiOpenLv < lowest) last.m_UnLockLevel = lowest = extra->m_uiOpenLv;
  }
  // Added after the loop, so the final chapter follows the numbered ones in the table.
  add(last);
}

void AutumnTables::LoadCost() {
  diamonCosts.clear();
  ReadTable("Event01Stamina", diamonCosts);
}

void AutumnTables::LoadAchieve() {
  m_mapStaticData.clear();
  auto add = AddTo(m_mapStaticData, [](AchievementData& row, const Cells& cells) {
    AddMoneyToReward(row);
    row.m_LockChapter = cells["Sequence"].Signed();
  });
  // Closed rows end at the left side and never reach add, yet still return true.
  ReadCells("AchievementEvent", [&](const Cells& cells) { return cells["IfOpen"].Signed() == 0 || add(cells); });
  // A second pass, once the table has all its rows, as the chapters keep pointers to them.
  // m_uiJump is taken as the chapter's number; a row that matches no chapter can still be found
  // through GetStaticData.
  for (const AchievementData& row : m_mapStaticData)
    if (MidChapterInfo* chapter = chapters.Edit(int32_t(row.m_uiJump))) chapter->achieves.push_back(&row);
}

void AutumnTables::LoadRank() {
  m_Ranks.clear();
  ReadTable("Event01Ranking", m_Ranks);
}

// Sets the level only; ReadChapters fills in the chapter that the stage belongs to or comes from.
MidStageInfo AutumnTables::Parse(RowRef<LevelStaticData> data) const {
  MidStageInfo stage;
  stage.m_Data = data;
  return stage;
}

List<RowRef<MidChapterInfo>> AutumnTables::GetChapterInfo() const { return ListOf(chapters); }

RowRef<MidChapterInfo> AutumnTables::GetChapterByID(int32_t chapterID) const { return chapters.Find(chapterID); }

// Complete means that no stage is still waiting for its first clear. An unknown chapter isn't
// complete, but a known one without stages is.
bool AutumnTables::IsChapterComplete(int32_t chapterID) const {
  RowRef<MidChapterInfo> chapter = GetChapterByID(chapterID);
  return chapter && std::ranges::none_of(chapter->stages, [this](const MidStageInfo& stage) {
           return IsFirstComplete(stage.m_Data->m_uiID);
         });
}

bool AutumnTables::IsFirstComplete(uint32_t uid) const { return !GameFacts::Current().HasClearedActivity(uid); }

// Chapter 1 alone decides; the other chapters aren't looked at.
bool AutumnTables::isFinallyLock() const { return IsChapterComplete(1); }

// Judged by the level's battle type, not by whether a chapter of the running event holds it.
bool AutumnTables::IsActivityStage(uint32_t level) const {
  RowRef<LevelStaticData> row = LevelRow(level);
  return row && row->m_eBattleType == LevelStaticData::eBattleType::NewScroe;
}

RowRef<BuyMidLimit> AutumnTables::GetLimit(int32_t index) const {
  // The test for an empty list also protects the next line, where size() - 1 would wrap round.
  // With 5 prices, index 7 gives the one at 4.
  if (index < 0 || diamonCosts.empty()) return nullptr;
  return &diamonCosts[std::min(size_t(index), diamonCosts.size() - 1)];
}

// Both ends of a range count: a row from 4 to 10 serves ranks 4 and 10 alike.
RowRef<MidRankCfg> AutumnTables::GetRankCfg(uint32_t rank) const {
  for (const MidRankCfg& row : m_Ranks)
    if (row.m_MinRank <= rank && rank <= row.m_MaxRank) return &row;
  return nullptr;
}

// The index is a position in the list of rewards, not a player's rank.
RowRef<MidRankCfg> AutumnTables::GetRankIndex(int32_t index) const {
  return index >= 0 && size_t(index) < m_Ranks.size() ? &m_Ranks[size_t(index)] : nullptr;
}

bool AutumnTables::IsPersonRank(int32_t index) const {
  RowRef<MidRankCfg> row = GetRankIndex(index);
  return row && row->m_MinRank == row->m_MaxRank;
}

DateTime AutumnTables::rankEndTime() const {
  return rankEnd.empty() ? DateTime() : TimeMgr::Instance()->ConvertStringTime(rankEnd);
}

RowRef<AchievementData> AutumnTables::GetStaticData(uint32_t uiId) const { return m_mapStaticData.Find(uiId); }

List<RowRef<AchievementData>> AutumnTables::GetMidAutumnAchieve(int32_t chapterID) const {
  List<RowRef<AchievementData>> shown;
  RowRef<MidChapterInfo> chapter = GetChapterByID(chapterID);
  if (!chapter) return shown;
  for (RowRef<AchievementData> row : chapter->achieves) {
    // 0 stands for no condition. Locked rows are dropped before the grouping, so they can't stand
    // for their group.
    if (row->m_LockChapter != 0 && !IsChapterComplete(row->m_LockChapter)) continue;
    auto held = std::ranges::find(shown, row->m_uiGroupType, [](auto other) { return other->m_uiGroupType; });
    if (held == shown.end()) {
      shown.push_back(row);
      continue;
    }
    bool is_taken = GameFacts::Current().HasTakenEventReward((*held)->m_uiIndex);
    // A taken reward gives way to a row with the same or a higher index, an untaken one to a lower
    // index. With 1 taken and 2 and 3 not, 1 is replaced by 2, and 3 doesn't replace 2. If all are
    // taken, the highest stays, whatever the order of the rows.
    if (is_taken == (row->m_uiGroupIndex >= (*held)->m_uiGroupIndex)) *held = row;
  }
  return shown;
}
