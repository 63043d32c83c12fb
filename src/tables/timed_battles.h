// The modes between players that open at times: which page of them is open when, and the brawl.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

enum class ePVPTimetLimitType { None, Balance, Arena, Brawel };

struct PVPTimeLimitStaticData {
  DateTime StartDateDt() const;
  DateTime EndDateDt() const;

  uint32_t m_uId = 0;
  ePVPTimetLimitType m_eType{};
  uint32_t m_uRuleId = 0;
  std::string m_strTime, m_strRule;  // texts as they are shown
  std::string m_strBgRes, m_strEnterRes;
  std::string m_strStartDate, m_strEndDate;  // the end itself is outside
  List<int32_t> m_ListHourLimit;             // twice the first hour and the one that ends it
  bool m_bCanEnter = false;
};

class PVPTimeLimitStaticDataSingleton : public Table<PVPTimeLimitStaticDataSingleton, &PVPTimeLimitStaticData::m_uId> {
 public:
  void Load();
  List<RowRef<PVPTimeLimitStaticData>> GetDataList() const;
  RowRef<PVPTimeLimitStaticData> GetDataById(uint32_t uId) const;
  bool CheckTypeIsOpen(ePVPTimetLimitType eType) const;
};

// A variant of the brawl: how teams and decks come about.
struct BrawlStaticData {
  enum class eTeamType {
    OfficialRandom = 1,
    OfficialOptional,
    PersonalOptional,
    AllOptional,
    AllRandom,
    MutualElected,
  };
  enum class eTeamExtraType { None, JobDifferent, JobSame, AssignAll, AssignJob, AssignClolor, AssignGender };
  enum class eScrollType {
    OfficialRandom = 1,
    OfficialOptional,
    PersonalOptional,
    AllOptional,
    OfficialAssign,
    AllRandom,
  };
  enum class eScrollExtraType { None, AssignAll, AssignType, AssignColor, AssignRarity, AssignCost };
  enum class eSameType { None, Same, Different };

  uint32_t m_uId = 0;
  std::string m_strName;
  std::string m_strExtraInfo;  // a language id
  uint32_t m_uFirstWinAward = 0;
  eTeamType m_eTeamType{};
  eTeamExtraType m_eTeamExtraType1{};
  List<int32_t> m_ListTeamExtraType2;  // the jobs, colours or genders that the rule allows
  eScrollType m_eScrollType{};
  eScrollExtraType m_eScrollExtraType1{};
  List<int32_t> m_ListScrollExtraType2;
  uint32_t m_uiSelectHeroNum = 0, m_uiSelectScrollNum = 0;
  eSameType m_eScrollSameType{};
  uint32_t m_uiRule1_lv = 0;  // the star level of heroes that everybody may pick
  List<uint32_t> m_ListTeamHero;
  int32_t m_iOpenYear = 0, m_iOpenMonth = 0, m_iOpenDay = 0, m_iOpenHour = 0;
  int32_t m_iCloseYear = 0, m_iCloseMonth = 0, m_iCloseDay = 0, m_iCloseHour = 0;
  List<uint32_t> m_ListRankAward;
  bool m_bHaveDetailTime = false;  // whether it opens for a part of the day only
  int32_t m_iStartHour = 0, m_iStartMin = 0, m_iEndHour = 0, m_iEndMin = 0;
};

class BrawlStaticDataSingleton : public Singleton<BrawlStaticDataSingleton> {
 public:
  void Load();
  RowRef<BrawlStaticData> GetStaticData(uint32_t id) const;

  Rows<&BrawlStaticData::m_uId> m_MapStaticData;
  List<RowRef<BrawlStaticData>> m_ListStaticData;
};

// Which variant is played when. The next cycle has the next id.
struct BrawlTimeStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uBrawlId = 0;
  DateTime m_dtStartTime, m_dtEndTime;  // the end itself is outside
};

class BrawlTimeStaticDataSingleton : public Table<BrawlTimeStaticDataSingleton, &BrawlTimeStaticData::m_uId> {
 public:
  void Load();
  RowRef<BrawlTimeStaticData> GetCurTime() const;
};

struct BrawlAwardStaticData {
  uint32_t m_uId = 0;
  uint32_t m_uDiamondNum = 0, m_uGoldNum = 0, m_uDustNum = 0;
  uint32_t m_uItem1Id = 0, m_uItem1Num = 0, m_uItem2Id = 0, m_uItem2Num = 0;
};

class BrawlAwardStaticDataSingleton : public Table<BrawlAwardStaticDataSingleton, &BrawlAwardStaticData::m_uId> {
 public:
  void Load();
};
