/*
 * Loads the pools that heroes and skins are drawn from, with their notes, prizes, costs and tabs,
 * and works out which are open. Ordinary and special pools share one row type and are gathered by
 * kind in m_mapStaticDataList, while the other kinds have tables of their own. Load must run
 * before the lookups, and once, as some groups are appended to. Time windows are compared with the
 * clock at each call, and the newcomer pool also depends on the player's draws and creation date,
 * so the same call can give another answer later.
 */
#include "tables/summons.h"

#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/columns.h"
#include "tables/game_facts.h"
#include "tables/text_source.h"

using Protocol::StatisticsType;

ROW(LotteryStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "ShowName", Optional | Lang);
  COLUMN(m_uOrder, "Order", Optional);
  COLUMN(m_uDailyLimit, "DailyLimit");
  COLUMN(m_strEventRes, "EventPicture");
  COLUMN(m_strEventNote, "EventNote", Lang);
  // LoadPools and LoadSpecial set these by hand, because their files differ: the cost item, for
  // one, is "NeedItem" in the first and "CostItem" in the second, and some fields occur in only
  // one of them.
  MEMBER(m_uLotteryType);
  MEMBER(m_eLotteryType);
  MEMBER(m_uCostItem);
  MEMBER(m_uCostNum);
  MEMBER(m_uTotalLimit);
  MEMBER(m_uExDropNum);
  MEMBER(m_eFreeGachaStatis);
  MEMBER(m_eDailyLimitStatis);
  MEMBER(m_eTotalLimitStatis);
  MEMBER(m_bIsEvent);
  MEMBER(m_strOpenTime);
  MEMBER(m_strStartTime);
  MEMBER(m_strEndTime);
  MEMBER(m_uEventHeroId);
  MEMBER(m_strEventTitle);
  MEMBER(m_strEventTime);
}
ROW(LotteryNoteStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_iLineNum, "LineNum");
  COLUMN(m_strNote, "Note");
  COLUMN(m_strLangKey, "RankNote");
  COLUMN(m_strTipRes, "Picture");
  COLUMN(m_ListHeroId, "HeroNote", To("HeroStaticData"));
  COLUMN(m_ListProHeroId, "ProUpNote", To("HeroStaticData"));
}
ROW(LotteryExStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_uLotteryType, "Note", To("LotteryNoteStaticData"));
  COLUMN(m_uCostItem, "CostItem", To("ItemStaticData"));
  COLUMN(m_strTime, "StartTime");
  COLUMN(m_iLastDay, "Days");
  COLUMN(m_strEventRes, "Picture");
  COLUMN(m_strEventNote, "RuleLan", Lang);
  COLUMN(m_uHeroId, "HeroID", To("HeroStaticData"));
  MEMBER(m_eLotteryType);
  MEMBER(m_uCostNum);
}
ROW(LotteryExHeroStaticData) {
  COLUMN(m_strTime, "Time");
  COLUMN(m_uId, "ID");
  COLUMN(m_uItemNum, "Item2Num");
  COLUMN(m_ListItemId, "Item2ID", Elements | NoZeros | To("ItemStaticData"));
}
ROW(LotteryNewPlayerStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Note", Lang);
  COLUMN(m_RuleID, "Rule", To("LotteryNoteStaticData"));
  COLUMN(m_uCostItem, "NeedItemID", To("ItemStaticData"));
  COLUMN(m_uCostNum, "NeedItemNum");
  COLUMN(startTime, "Startime");
  COLUMN(day, "Days");
  COLUMN(m_strButtonLang, "Lang", Lang);
  COLUMN(pic, "Picture");
  // The file has no cells for these two; Load gives every row the same kind and order.
  MEMBER(m_eLotteryType);
  MEMBER(m_uOrder);
}
ROW(LotterySkinStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strNote, "Note", Strict);
  COLUMN(m_strName, "Lang", Strict | Lang);
  COLUMN(startTime, "StartTime");
  COLUMN(endTime, "EndTime");
  COLUMN(m_uiIndex1, "Index1");
  COLUMN(m_uiIndex2, "Index2");
  COLUMN(m_uiBoxSet, "BoxSet", To("LotterySkinSetStaticData"));
  COLUMN(m_uCostItem, "CostItemID", To("ItemStaticData"));
  COLUMN(m_uiMaxGacha, "MaxGacha");
  COLUMN(m_strBG, "BG", Strict);
  COLUMN(m_uiSkinID, "SkinID", To("SkinData"));
  COLUMN(m_strRateLang, "RateLang", Strict);
  COLUMN(m_uiRateLineNum, "RateLineNum");
  COLUMN(m_strRuleLang, "RuleLang", Strict | Lang);
  COLUMN(m_uOrder, "Order");
  MEMBER(m_eLotteryType);
}
ROW(LotterySkinSetStaticData) {
  COLUMN(m_uiSet, "Set");  // the key by which pools refer to a set
  COLUMN(m_uiID, "ID");
  COLUMN(m_LotterySkinSetType, "Type");
  COLUMN(m_uiResultID, "ResultID");
  COLUMN(m_uiResultNum, "ResultNum");
  COLUMN(m_uiListRate, "Rate#", Optional | Numbered(1, 99));
}
ROW(LotterySkinCost) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiCostItemNum, "CostItemNum");
}
ROW(LotteryToggleStaticData) {
  COLUMN(m_uId, "ID");
  COLUMN(m_strName, "Name", Lang);
  COLUMN(m_strNote, "Note");
  COLUMN(m_uOrder, "Order");
  COLUMN(m_eType, "Type");
  COLUMN(m_uTag, "Tag");
  COLUMN(RarityDic, "Rarity#", Numbered(1, 5));
}
// GetToggleListData is named twice, each time with a signature, because one overload returns the
// whole list and the other a single row.
TABLE(LotteryStaticDataSingleton, GetStaticDataList, GetNoteData, GetOpenLotterySkinData, GetLotterySkinData,
      StatisticsIsLotterySkin, GetLotterySkinSetData, GetLotterySkinCostNum, GetExData, GetExHeroData,
      GetNewPlayerStaticData, NoviceRemianTime, NoviceEndTime, remainTimeSpan, NoviceRemainLotteryTimes, ParsePath,
      (GetToggleListData, const LotteryStaticDataSingleton::Toggles&() const),
      (GetToggleListData, RowRef<LotteryToggleStaticData>(uint32_t) const), m_mapNoteStaticData, m_ListExStaticData,
      m_mapExHeroData, m_mapNewPlayerData, m_mapSkinStaticData, m_mapLotterySkinCostStaticData, m_ListToggleStaticData)

static StatisticsType StatisticIn(const Cell& cell, const Cells& cells) {
  // Converting and referring are done together, so that no statistic read through this helper
  // escapes the reference check.
  cells.Refer("StatisticsType", cell.Unsigned());
  return StatisticsType(cell.Signed());
}

// The ids of a text's lines are its stem with their numbers.
static void ReferToLines(const Cells& cells, const std::string& stem, int64_t count) {
  // The stem "Rule" with a count of 3 refers to Rule1, Rule2 and Rule3; a count of 0 refers to
  // nothing. The wide count takes both the signed and the unsigned line numbers of the callers.
  for (int64_t line = 1; line <= count; ++line) cells.Refer("LangStaticData", stem + std::to_string(line));
}

void LotteryStaticDataSingleton::Load() {
  LoadPools();
  LoadSpecial();
  ReadTable("LotteryNote", m_mapNoteStaticData, [](LotteryNoteStaticData& row, const Cells& cells) {
    ReferToLines(cells, row.m_strLangKey, row.m_iLineNum);
  });
  ReadTable("LotteryExHero", m_ListExStaticData, [](LotteryExStaticData& row, const Cells&) {
    row.m_eLotteryType = eLotteryType::Ex;
    // The file names only the item that a draw costs, so the amount is fixed at one.
    row.m_uCostNum = 1;
  });
  ReadTable("LotteryExHeroGroup", m_mapExHeroData);
  ReadTable("LotterySP", m_mapNewPlayerData, [](LotteryNewPlayerStaticData& row, const Cells&) {
    row.m_eLotteryType = eLotteryType::NewPlayerActivity;
    row.m_uOrder = 1;
  });
  LoadSkins();
  ReadTable("SortLotteryLeftInfo", toggles);
  // The sorted list refers to the rows in toggles, which therefore has to live as long as the
  // list.
  m_ListToggleStaticData = SortedBy(toggles, &LotteryToggleStaticData::m_uOrder);
}

void LotteryStaticDataSingleton::LoadPools() {
  ReadTable("HeroGachaInfo", m_mapStaticData, [](LotteryStaticData& row, const Cells& cells) {
    // An ordinary pool finds its note under its own id. The column "LotteryType" holds the kind of
    // pool in this file, but in the file of special pools it holds the id of the note.
    row.m_uLotteryType = row.m_uId;
    cells.Refer("LotteryNoteStaticData", row.m_uLotteryType);
    row.m_eLotteryType = eLotteryType(cells["LotteryType"].Signed());
    row.m_strOpenTime = cells["OpenTime"].Text();
    row.m_uCostItem = cells["NeedItem"].Unsigned();
    cells.Refer("ItemStaticData", row.m_uCostItem);
    row.m_eFreeGachaStatis = StatisticIn(cells["StaID"], cells);
    row.m_eDailyLimitStatis = StatisticIn(cells["DailyLimitStaID"], cells);
    row.m_strEventTime = cells["EventTime"].Text();
    cells.Refer("LangStaticData", row.m_strEventTime);
    row.m_bIsEvent = cells["IsEvent"].Flag();
    // Being an event overrides the kind read above. The window, hero and title are read only for
    // events, so in other rows these fields keep their defaults.
    if (row.m_bIsEvent) {
      row.m_eLotteryType = eLotteryType::Activity;
      row.m_strStartTime = cells["StartTime"].Text();
      row.m_strEndTime = cells["EndTime"].Text();
      row.m_uEventHeroId = cells["EventHero"].Unsigned();
      cells.Refer("HeroStaticData", row.m_uEventHeroId);
      row.m_strEventTitle = cells["EventTitle"].Text();
      cells.Refer("LangStaticData", row.m_strEventTitle);
    }
    // LoadSpecial later overwrites the group of this kind as a whole, so a pool put there from
    // this file would be lost. The check sees the kind after the override for events.
    if (row.m_eLotteryType == eLotteryType::SpecialActivity)
      cells["LotteryType"].Fail("stands for pools that have a file of their own");
  });
  // Grouping waits until the table is complete, since the groups keep the addresses of its rows.
  for (const LotteryStaticData& row : m_mapStaticData) m_mapStaticDataList[row.m_eLotteryType].push_back(&row);
}

void LotteryStaticDataSingleton::LoadSpecial() {
  // This file may be missing: that is logged, and loading goes on without special pools.
  if (!ReadTableText("StaticData/LotterySpecialInfo.json")) {
    DebugOutput::Log("LotteryStaticDataSingleton LoadSpecial null == s");
    return;
  }
  ReadTable("LotterySpecialInfo", special, [](LotteryStaticData& row, const Cells& cells) {
    row.m_eLotteryType = eLotteryType::SpecialActivity;
    row.m_uLotteryType = cells["LotteryType"].Unsigned();
    cells.Refer("LotteryNoteStaticData", row.m_uLotteryType);
    row.m_uCostItem = cells["CostItem"].Unsigned();
    cells.Refer("ItemStaticData", row.m_uCostItem);
    row.m_uCostNum = cells["CostNum"].Unsigned();
    row.m_eDailyLimitStatis = StatisticIn(cells["StaticsID"], cells);
    row.m_uTotalLimit = cells["Limit"].Unsigned();
    row.m_eTotalLimitStatis = StatisticIn(cells["StaticsLID"], cells);
    row.m_uExDropNum = cells["ExDropNum"].Unsigned();
    row.m_strStartTime = cells["StartTime"].Text();
    row.m_strEndTime = cells["EndTime"].Text();
  });
  // Replaces the group rather than adding to it, which works because LoadPools lets no row of this
  // kind through.
  m_mapStaticDataList[eLotteryType::SpecialActivity] = ListOf(special);
}

void LotteryStaticDataSingleton::LoadSkins() {
  ReadTable("LotterySkinInfo", m_mapSkinStaticData, [](LotterySkinStaticData& row, const Cells& cells) {
    row.m_eLotteryType = eLotteryType::Skin;
    // The rates are a text of several lines, each with its own language id, so each line is
    // referred separately.
    ReferToLines(cells, row.m_strRateLang, row.m_uiRateLineNum);
  });
  ReadTable("LotterySkinSet", prizes);
  // Many prizes share a set. A pool names its set in m_uiBoxSet, and GetLotterySkinSetData finds
  // the prizes through this grouping.
  for (const LotterySkinSetStaticData& row : prizes) m_mapSkinSetStaticData[row.m_uiSet].push_back(&row);
  ReadTable("LotterySkinCost", m_mapLotterySkinCostStaticData);
}

LotteryStaticDataSingleton::Pools LotteryStaticDataSingleton::GetStaticDataList(eLotteryType type) const {
  // This has to be a copy: closed pools are erased from it below, and the stored group must keep
  // them for the time when they open.
  Pools pools = GroupOf(m_mapStaticDataList, type);
  // Only these two kinds are filtered by time; pools of other kinds are returned whether or not
  // they have dates.
  if (type == eLotteryType::Activity || type == eLotteryType::SpecialActivity)
    std::erase_if(pools, [&clock = *TimeMgr::Instance()](RowRef<LotteryStaticData> pool) {
      // Start and end are both converted with the pool's opening time before the clock is asked,
      // so the three texts together decide whether it stays.
      return !clock.CheckInTime(clock.ConvertLimitTimeByOpenTime(pool->m_strOpenTime, pool->m_strStartTime),
                                clock.ConvertLimitTimeByOpenTime(pool->m_strOpenTime, pool->m_strEndTime));
    });
  return pools;
}
RowRef<LotteryNoteStaticData> LotteryStaticDataSingleton::GetNoteData(uint32_t id) const {
  return m_mapNoteStaticData.Find(id);
}

LotteryStaticDataSingleton::Pools LotteryStaticDataSingleton::GetOpenLotterySkinData() const {
  // The time is read once, so that all pools are judged at the same moment. Both ends are
  // exclusive: a pool is not yet open at exactly startTime and no longer at endTime.
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  Pools open;
  for (const LotterySkinStaticData& pool : m_mapSkinStaticData)
    if (pool.startTime < now && now < pool.endTime) open.push_back(&pool);
  return open;
}
RowRef<LotterySkinStaticData> LotteryStaticDataSingleton::GetLotterySkinData(uint32_t ID) const {
  // Compares m_uId row by row, and ends in null for an unknown id.
  for (const LotterySkinStaticData& pool : m_mapSkinStaticData)
    if (pool.m_uId == ID) return &pool;
  return nullptr;
}
bool LotteryStaticDataSingleton::StatisticsIsLotterySkin(StatisticsType statisticsType) const {
  return std::ranges::any_of(m_mapSkinStaticData, [&](const LotterySkinStaticData& pool) {
    // Only the first index of a pool is compared; a statistic that occurs just as m_uiIndex2 gives
    // false.
    return pool.m_uiIndex1 == uint32_t(statisticsType);
  });
}
const List<RowRef<LotterySkinSetStaticData>>& LotteryStaticDataSingleton::GetLotterySkinSetData(uint32_t uiSet) const {
  return GroupOf(m_mapSkinSetStaticData, uiSet);
}
uint32_t LotteryStaticDataSingleton::GetLotterySkinCostNum(uint32_t uiID) const {
  auto cost = m_mapLotterySkinCostStaticData.Find(uiID);
  // An unknown id costs 0, which a caller can't tell from a row that really says 0.
  return cost ? cost->m_uiCostItemNum : 0;
}

RowRef<LotteryExStaticData> LotteryStaticDataSingleton::GetExData() const {
  DateTime now = TimeMgr::Instance()->GetCurDateTime();
  // The window runs from the start for m_iLastDay days, ends excluded: 7 days from 1 May at noon
  // last until 8 May at noon. If windows overlap, the first row wins.
  for (const LotteryExStaticData& pool : m_ListExStaticData)
    if (pool.m_strTime < now && now < pool.m_strTime.AddDays(pool.m_iLastDay)) return &pool;
  return nullptr;
}
RowRef<LotteryExHeroStaticData> LotteryStaticDataSingleton::GetExHeroData(std::string_view str) const {
  return m_mapExHeroData.Find(str);
}

RowRef<LotteryNewPlayerStaticData> LotteryStaticDataSingleton::GetNewPlayerStaticData() const {
  // The number of draws made picks the step: the last row whose id less one doesn't exceed it.
  // With ids 1 to 3, no draws give step 1, two draws give step 3, and five draws still give step
  // 3. This relies on the rows coming in ascending order of id.
  uint32_t draws = GameFacts::Current().Statistic(Protocol::LotterySpCount);
  RowRef<LotteryNewPlayerStaticData> current;
  for (const LotteryNewPlayerStaticData& step : m_mapNewPlayerData)
    if (step.m_uId - 1 <= draws) current = &step;
  // Still null if no row qualified, as with an empty table.
  return current;
}
DateTime LotteryStaticDataSingleton::NoviceEndTime() const {
  // The step is used without a check, so there must be one; remainTimeSpan makes sure of that
  // before it calls this method.
  RowRef<LotteryNewPlayerStaticData> step = GetNewPlayerStaticData();
  // The days count from the later of the two dates. With a start on 1 May and 7 days, a player
  // created on 20 April has until 8 May, one created on 10 May until 17 May.
  return std::max(GameFacts::Current().PlayerCreated(), step->startTime).AddDays(step->day);
}
int64_t LotteryStaticDataSingleton::remainTimeSpan() const {
  // In seconds, and negative once the end has passed; 0 also stands for having no step at all.
  return GetNewPlayerStaticData() ? NoviceEndTime() - TimeMgr::Instance()->GetCurDateTime() : 0;
}
int32_t LotteryStaticDataSingleton::NoviceRemianTime() const {
  constexpr int64_t day = 86400;
  int64_t left = remainTimeSpan();
  // A day that has begun counts as a whole one: 1 second left gives 1, and exactly 86400 seconds
  // give 2. Nothing left, or a negative rest, gives 0.
  return left > 0 ? int32_t(left / day + 1) : 0;
}
int32_t LotteryStaticDataSingleton::NoviceRemainLotteryTimes() const {
  // Each row stands for one draw, so three rows and one draw leave 2. Both sides are made signed
  // before the subtraction, so more draws than rows give a negative number and not a huge one.
  return int32_t(m_mapNewPlayerData.size()) - int32_t(GameFacts::Current().Statistic(Protocol::LotterySpCount));
}

// Only joins text and doesn't look for the file: "box" becomes "UI/ShopIcon/box.jpg".
std::string LotteryStaticDataSingleton::ParsePath(const std::string& path) { return "UI/ShopIcon/" + path + ".jpg"; }

const LotteryStaticDataSingleton::Toggles& LotteryStaticDataSingleton::GetToggleListData() const {
  return m_ListToggleStaticData;
}
RowRef<LotteryToggleStaticData> LotteryStaticDataSingleton::GetToggleListData(uint32_t ID) const {
  // Searches by id, since the list is sorted by m_uOrder; an unknown id gives null.
  for (RowRef<LotteryToggleStaticData> toggle : m_ListToggleStaticData)
    if (toggle->m_uId == ID) return toggle;
  return nullptr;
}
