/*
 * Loads what the screen for returning players shows, the awards for returning and inviting, and
 * the event's dates and limits. RebackInfoStaticDataSingleton resolves item sets and achievements
 * while it loads, so those tables must be there first. The award table is split by m_Type into one
 * row for who returns and a list for who invited. The getters hand out references into the
 * singletons' own lists.
 */
#include "tables/returning_players.h"

#include "tables/columns.h"

ROW(RebackInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strTitleLan, "TitleLan");
  COLUMN(m_Type, "Type");
}
ROW(RebackTimeInfoStaticData) {
  // Kept as text, unlike the start time of RebackEventInfoData, which is a DateTime.
  COLUMN(m_strStartTime, "StarTime");
  COLUMN(m_uiDays, "Days");
  COLUMN(m_uiLogDays, "LogDays");
}
ROW(RebackAccumulateLoginInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiDay, "Days");
  COLUMN(m_uiItemSet, "ItemSet", To("ItemSetStaticData"));
  // Has no column: Load looks it up from m_uiItemSet.
  MEMBER(m_ItemSetData);
}
ROW(RebackMissionInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_strName, "Name");
  COLUMN(m_uiAchieveID, "AchID", To("AchievementData"));
  // Also filled by Load, from m_uiAchieveID.
  MEMBER(m_AchievementData);
}
ROW(RebackNewSystemInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiPicID, "Pic");
  COLUMN(m_uiPicSubID, "PicSub");
}
ROW(RebackQuestionnaireInfoStaticData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_uiPicID, "Pic");
  COLUMN(m_strASub, "ASub");
  COLUMN(m_strBSub, "BSub");
  COLUMN(m_strCSub, "CSub");
  COLUMN(m_strDSub, "DSub");
  COLUMN(m_strESub, "ESub");
  COLUMN(m_uiItemID, "Item", To("ItemStaticData"));
  COLUMN(m_ItemNum, "ItemNum");
}
TABLE(RebackInfoStaticDataSingleton, GetRebackActivities, GetAccumulateLoginInfos, GetMissionInfos, GetNewSystemInfos,
      GetQuestionInfos, GetRebackActivityMaxLeftDays, GetRebackConditionDay)

ROW(RebackAwardData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_Type, "Type");
  COLUMN(m_uiCount, "Count");
  COLUMN(m_ItemType, "ItemType");
  // Has no To, because the table it refers to depends on m_ItemType; Load reports the reference
  // itself.
  COLUMN(m_uiItemID, "ItemId");
  COLUMN(m_ItemNum, "ItemNum");
}
TABLE(RebackAwardStaticDataSingleton, GetInactivityAwardPlayerData, GetActivityPlayerAwardDatas)

ROW(RebackEventInfoData) {
  COLUMN(m_uiID, "ID");
  COLUMN(m_StartTime, "StartTime");
  COLUMN(m_EndTime, "EndTime");
  COLUMN(m_uiDay, "Day");
  COLUMN(m_Type0Max, "Type0Max");
  COLUMN(m_Type1Max, "Type1Max");
}
TABLE(RebackEventInfoDataStaticSingleton, GetEventInfoData)

void RebackInfoStaticDataSingleton::Load() {
  ReadTable("RebackInfo", rebackInfoDataList);
  ReadTable("RebackTimeInfo", rebackTimeInfoDataList);
  ReadTable("Reback1Info", rebackLoginActivityInfoDataList, [](RebackAccumulateLoginInfoStaticData& row, const Cells&) {
    // Looked up once at load and kept in the row, so later readers needn't search by id.
    row.m_ItemSetData = ItemSetRow(row.m_uiItemSet);
  });
  ReadTable("Reback2Info", rebackMissionInfoDataList, [](RebackMissionInfoStaticData& row, const Cells&) {
    // Asks the achievement table during the load, which is why that table has to be loaded
    // earlier.
    row.m_AchievementData = AchievementStaticDataSingleton::Instance()->GetStaticData(row.m_uiAchieveID);
  });
  ReadTable("Reback3Info", rebackNewSystemInfoDataList);
  ReadTable("Reback4Info", rebackQuestionInfoDataList);
}

// This and the four getters below build a new list on each call, in contrast to
// GetActivityPlayerAwardDatas, which returns a reference to a stored one.
List<RowRef<RebackInfoStaticData>> RebackInfoStaticDataSingleton::GetRebackActivities() const {
  return ListOf(rebackInfoDataList);
}
List<RowRef<RebackAccumulateLoginInfoStaticData>> RebackInfoStaticDataSingleton::GetAccumulateLoginInfos() const {
  return ListOf(rebackLoginActivityInfoDataList);
}
List<RowRef<RebackMissionInfoStaticData>> RebackInfoStaticDataSingleton::GetMissionInfos() const {
  return ListOf(rebackMissionInfoDataList);
}
List<RowRef<RebackNewSystemInfoStaticData>> RebackInfoStaticDataSingleton::GetNewSystemInfos() const {
  return ListOf(rebackNewSystemInfoDataList);
}
List<RowRef<RebackQuestionnaireInfoStaticData>> RebackInfoStaticDataSingleton::GetQuestionInfos() const {
  return ListOf(rebackQuestionInfoDataList);
}

uint32_t RebackInfoStaticDataSingleton::GetRebackActivityMaxLeftDays() const {
  // The time table is used as a single record: only its first row counts, and an empty table gives
  // 0 days.
  return rebackTimeInfoDataList.empty() ? 0 : rebackTimeInfoDataList[0].m_uiDays;
}

uint32_t RebackInfoStaticDataSingleton::GetRebackConditionDay() const {
  return rebackTimeInfoDataList.empty() ? 0 : rebackTimeInfoDataList[0].m_uiLogDays;
}

void RebackAwardStaticDataSingleton::Load() {
  ReadTable("RebackAwardInfo", m_rows, [](RebackAwardData& row, const Cells& cells) {
    // Type 2 is looked up among the items, any other type among the currencies.
    cells.Refer(row.m_ItemType == 2 ? "ItemStaticData" : "CurrencyStaticData", row.m_uiItemID);
  });
  // Runs after the read because it keeps references to rows stored in m_rows.
  for (const RebackAwardData& row : m_rows) {
    // There is room for one row of type 0: with several, the last one wins and the others remain
    // only in m_rows. The other types go to the list in table order.
    if (row.m_Type == 0)
      m_InactivityAwardPlayerData = &row;
    else
      m_ListActivityPlayerAwardDatas.push_back(&row);
  }
}

RowRef<RebackAwardData> RebackAwardStaticDataSingleton::GetInactivityAwardPlayerData() const {
  return m_InactivityAwardPlayerData;
}

const List<RowRef<RebackAwardData>>& RebackAwardStaticDataSingleton::GetActivityPlayerAwardDatas() const {
  return m_ListActivityPlayerAwardDatas;
}

void RebackEventInfoDataStaticSingleton::Load() {
  // Returning false ends the reading after the first row, so later rows of the table are not even
  // parsed. That is why this uses ReadCells and not ReadTable.
  ReadCells("RebackEventInfo", [this](const Cells& cells) {
    AddTo(m_RebackEventInfoData)(cells);
    return false;
  });
}

RowRef<RebackEventInfoData> RebackEventInfoDataStaticSingleton::GetEventInfoData() const {
  return m_RebackEventInfoData.empty() ? nullptr : &m_RebackEventInfoData[0];
}
