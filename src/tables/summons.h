// The summon shop: its tabs, the pools that heroes and costumes are drawn from, and the notes that explain them.
#pragma once

#include "engine/date_time.h"
#include "tables/table.h"

namespace Protocol {
enum StatisticsType : int32_t;
}

enum class eLotteryType { None, Diamond, Gold, Activity, SpecialActivity, Ex, NewPlayerActivity, Skin };
enum class eLotteryToggleType { None, Skin, Ex, Activity, Novice, Normal };

// A pool. Those of some kinds are more than that: see the classes below.
struct LotteryStaticData {
  uint32_t m_uId = 0;
  std::string m_strName;
  uint32_t m_uLotteryType = 0;  // the note that explains it
  eLotteryType m_eLotteryType{};
  uint32_t m_uOrder = 0;
  uint32_t m_uCostItem = 0, m_uCostNum = 0;
  uint32_t m_uDailyLimit = 0, m_uTotalLimit = 0;
  uint32_t m_uExDropNum = 0;  // so many draws bring its special prize for certain
  // The statistics that hold the time of the next free draw, and count the draws of the day and all of them.
  Protocol::StatisticsType m_eFreeGachaStatis{}, m_eDailyLimitStatis{}, m_eTotalLimitStatis{};
  bool m_bIsEvent = false;
  std::string m_strOpenTime, m_strStartTime, m_strEndTime;
  std::string m_strEventRes;
  uint32_t m_uEventHeroId = 0;
  std::string m_strEventTitle, m_strEventNote, m_strEventTime;  // language ids
};

// The pool with an extra hero, whose prizes change every day.
struct LotteryExStaticData : LotteryStaticData {
  DateTime m_strTime;  // its start
  int32_t m_iLastDay = 0;
  uint32_t m_uHeroId = 0;
};

struct LotteryExHeroStaticData {
  uint32_t m_uId = 0;
  std::string m_strTime;  // the day, as "yyyy-MM-dd"
  uint32_t m_uItemNum = 0;
  List<uint32_t> m_ListItemId;
};

// One draw of the newcomers' pool.
struct LotteryNewPlayerStaticData : LotteryStaticData {
  int32_t m_RuleID = 0;
  DateTime startTime;
  int32_t day = 0;
  std::string pic;
  std::string m_strButtonLang;
};

struct LotterySkinStaticData : LotteryStaticData {
  std::string m_strNote;
  DateTime startTime, endTime;  // exclusive
  uint32_t m_uiIndex1 = 0;      // the statistic with a bit for each prize already won
  uint32_t m_uiIndex2 = 0;
  uint32_t m_uiBoxSet = 0;  // its set of prizes
  uint32_t m_uiMaxGacha = 0;
  std::string m_strBG;
  uint32_t m_uiSkinID = 0;
  std::string m_strRateLang;  // how the language ids of its lines begin
  uint32_t m_uiRateLineNum = 0;
  std::string m_strRuleLang;
};

struct LotterySkinSetStaticData {
  enum class LotterySkinSetType { Hero = 1, HeroFragment, Item, Gold, Dust, HeroToFragment, Stamina, SkinItem };

  uint32_t m_uiID = 0;
  uint32_t m_uiSet = 0;
  LotterySkinSetType m_LotterySkinSetType{};
  uint32_t m_uiResultID = 0, m_uiResultNum = 0;
  List<uint32_t> m_uiListRate;
};

struct LotterySkinCost {
  uint32_t m_uiID = 0;  // which draw, from 1
  uint32_t m_uiCostItemNum = 0;
};

struct LotteryNoteStaticData {
  uint32_t m_uId = 0;
  int32_t m_iLineNum = 0;
  std::string m_strNote;
  std::string m_strLangKey;                      // how the language ids of its lines begin
  std::string m_strTipRes;                       // "0" for none
  List<uint32_t> m_ListHeroId, m_ListProHeroId;  // the heroes of the pool, and those drawn more often
};

struct LotteryToggleStaticData {
  uint32_t m_uId = 0;
  std::string m_strName, m_strNote;
  uint32_t m_uOrder = 0;
  eLotteryToggleType m_eType{};
  uint32_t m_uTag = 0;
  List<uint32_t> RarityDic;  // for rarities 1 to 5: the stars with which a hero shows that comes as fragments
};

class LotteryStaticDataSingleton : public Table<LotteryStaticDataSingleton, &LotteryStaticData::m_uId> {
 public:
  using Pools = List<RowRef<LotteryStaticData>>;
  using Toggles = List<RowRef<LotteryToggleStaticData>>;

  void Load();

  Pools GetStaticDataList(eLotteryType type) const;  // of events only those of now
  RowRef<LotteryNoteStaticData> GetNoteData(uint32_t id) const;

  Pools GetOpenLotterySkinData() const;
  RowRef<LotterySkinStaticData> GetLotterySkinData(uint32_t ID) const;
  bool StatisticsIsLotterySkin(Protocol::StatisticsType statisticsType) const;
  const List<RowRef<LotterySkinSetStaticData>>& GetLotterySkinSetData(uint32_t uiSet) const;
  uint32_t GetLotterySkinCostNum(uint32_t uiID) const;

  RowRef<LotteryExStaticData> GetExData() const;
  RowRef<LotteryExHeroStaticData> GetExHeroData(std::string_view str) const;

  // The newcomers' pool: the draw that is next, and how long it stays.
  RowRef<LotteryNewPlayerStaticData> GetNewPlayerStaticData() const;
  int32_t NoviceRemianTime() const;  // days, the current one included
  DateTime NoviceEndTime() const;
  int64_t remainTimeSpan() const;  // seconds
  int32_t NoviceRemainLotteryTimes() const;

  static std::string ParsePath(const std::string& path);
  const Toggles& GetToggleListData() const;
  RowRef<LotteryToggleStaticData> GetToggleListData(uint32_t ID) const;

  RowGroups<LotteryStaticData, eLotteryType> m_mapStaticDataList;
  RowList<LotteryStaticData> special;
  Rows<&LotteryNoteStaticData::m_uId> m_mapNoteStaticData;
  RowList<LotteryExStaticData> m_ListExStaticData;
  Rows<&LotteryExHeroStaticData::m_strTime> m_mapExHeroData;
  RowList<LotteryNewPlayerStaticData> m_mapNewPlayerData;
  RowList<LotterySkinStaticData> m_mapSkinStaticData;
  RowList<LotterySkinSetStaticData> prizes;
  RowGroups<LotterySkinSetStaticData, uint32_t> m_mapSkinSetStaticData;
  Rows<&LotterySkinCost::m_uiID> m_mapLotterySkinCostStaticData;
  RowList<LotteryToggleStaticData> toggles;
  Toggles m_ListToggleStaticData;  // in their order

 private:
  void LoadPools();
  void LoadSpecial();
  void LoadSkins();
};
