// What welcomes players back who were away for long, and rewards those who brought them back.
#pragma once

#include "engine/date_time.h"
#include "tables/achievements.h"
#include "tables/items.h"
#include "tables/table.h"

enum class RebackActivityType { None, AccumulateLogin, RebackMission, NewSystem, Questionnaire };

// A tab of the screen.
struct RebackInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_strTitleLan;
  RebackActivityType m_Type{};
};

struct RebackTimeInfoStaticData {
  std::string m_strStartTime;
  uint32_t m_uiDays = 0;     // how long it lasts for a player
  uint32_t m_uiLogDays = 0;  // how long the player must have been away
};

struct RebackAccumulateLoginInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiDay = 0;
  uint32_t m_uiItemSet = 0;
  RowRef<ItemSetStaticData> m_ItemSetData;
};

struct RebackMissionInfoStaticData {
  uint32_t m_uiID = 0;
  std::string m_strName;
  uint32_t m_uiAchieveID = 0;
  RowRef<AchievementData> m_AchievementData;
};

struct RebackNewSystemInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiPicID = 0, m_uiPicSubID = 0;
};

struct RebackQuestionnaireInfoStaticData {
  uint32_t m_uiID = 0;
  uint32_t m_uiPicID = 0;
  std::string m_strASub, m_strBSub, m_strCSub, m_strDSub, m_strESub;  // the answers
  uint32_t m_uiItemID = 0;
  int32_t m_ItemNum = 0;
};

// To be loaded after item sets and achievements.
class RebackInfoStaticDataSingleton : public Singleton<RebackInfoStaticDataSingleton> {
 public:
  void Load();
  List<RowRef<RebackInfoStaticData>> GetRebackActivities() const;
  List<RowRef<RebackAccumulateLoginInfoStaticData>> GetAccumulateLoginInfos() const;
  List<RowRef<RebackMissionInfoStaticData>> GetMissionInfos() const;
  List<RowRef<RebackNewSystemInfoStaticData>> GetNewSystemInfos() const;
  List<RowRef<RebackQuestionnaireInfoStaticData>> GetQuestionInfos() const;
  uint32_t GetRebackActivityMaxLeftDays() const;
  uint32_t GetRebackConditionDay() const;

  RowList<RebackInfoStaticData> rebackInfoDataList;
  RowList<RebackTimeInfoStaticData> rebackTimeInfoDataList;
  RowList<RebackAccumulateLoginInfoStaticData> rebackLoginActivityInfoDataList;
  RowList<RebackMissionInfoStaticData> rebackMissionInfoDataList;
  RowList<RebackNewSystemInfoStaticData> rebackNewSystemInfoDataList;
  RowList<RebackQuestionnaireInfoStaticData> rebackQuestionInfoDataList;
};

struct RebackAwardData {
  uint32_t m_uiID = 0;
  int32_t m_Type = 0;       // 0: for who returns; else for who invited
  uint32_t m_uiCount = 0;   // how many returned
  int32_t m_ItemType = 0;   // 2: an item; else a currency
  uint32_t m_uiItemID = 0;  // of either
  int32_t m_ItemNum = 0;
};

class RebackAwardStaticDataSingleton : public Singleton<RebackAwardStaticDataSingleton> {
 public:
  void Load();
  RowRef<RebackAwardData> GetInactivityAwardPlayerData() const;
  const List<RowRef<RebackAwardData>>& GetActivityPlayerAwardDatas() const;

  RowList<RebackAwardData> m_rows;
  RowRef<RebackAwardData> m_InactivityAwardPlayerData;
  List<RowRef<RebackAwardData>> m_ListActivityPlayerAwardDatas;
};

struct RebackEventInfoData {
  uint32_t m_uiID = 0;
  DateTime m_StartTime, m_EndTime;
  uint32_t m_uiDay = 0;
  int32_t m_Type0Max = 0, m_Type1Max = 0;
};

class RebackEventInfoDataStaticSingleton : public Singleton<RebackEventInfoDataStaticSingleton> {
 public:
  void Load();
  RowRef<RebackEventInfoData> GetEventInfoData() const;  // null when the file has no row

  RowList<RebackEventInfoData> m_RebackEventInfoData;  // the first row of the file
};
