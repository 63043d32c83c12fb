// Rewards for what new players reach in their first days, or older ones in the first days of the offer.
#pragma once

#include "engine/date_time.h"
#include "tables/item_data.h"
#include "tables/table.h"

struct NewcomerAchieveCfg {
  // Whether it is offered to the player now. The last moment of the last day belongs to it.
  bool meetTime() const;

  uint32_t m_uiID = 0;
  uint32_t m_Order = 0;  // its place in the file, from 0
  uint32_t m_UIGroupIndex = 0;
  std::string m_strTitleText;  // a language id; the text's second line follows a ";"
  uint32_t m_uiType = 0;       // the statistic that counts it
  uint32_t m_uiRequest = 0;
  int32_t day = 0;
  DateTime beginTime;
  int32_t index = 0;     // its flag among the rewards taken, from 1
  int32_t playType = 0;  // 1: for players created from beginTime on, from then; else for older ones, from beginTime
  List<BonusData> m_ListItemData;
};

class NewcomerWelfareStaticDataSingleton : public Singleton<NewcomerWelfareStaticDataSingleton> {
 public:
  void Load();
  RowRef<NewcomerAchieveCfg> GetStaticData(uint32_t uiId) const;
  List<RowRef<NewcomerAchieveCfg>> GetAchieves(int32_t i) const;  // of a group, those offered now
  DateTime beginDay() const;

  Rows<&NewcomerAchieveCfg::m_uiID> m_NewcomerWelfareCfgs;
  // Of the last row for older players.
  int32_t day = 0;
  DateTime beginDayCfg;
};
