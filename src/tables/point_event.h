// The event in which levels earn points: its times, what points earn, and what places in its ranking do.
#pragma once

#include "tables/table.h"

struct PointEvent {
  uint32_t m_uiID = 0;
  std::string OpemTime;
  std::string EventEndTime;  // the battles are over
  std::string AwardEndTime;  // everything is
  List<uint32_t> LevelID;
  List<uint32_t> Point;
  List<uint32_t> CountBuyDiamond;  // the price of each further reset of a level
  uint32_t CountBuyMax = 0;        // how often a level can be reset
  std::string BgName;
};

class PointEventInfoStaticDataSingleton : public Table<PointEventInfoStaticDataSingleton, &PointEvent::m_uiID> {
 public:
  void Load();
  // The one that runs now, among those whose numbers are no higher than their count.
  RowRef<PointEvent> GetEffectActivityData() const;
};

struct PointEventPointItem {
  uint32_t Index = 0;  // from 1
  uint32_t Point = 0;
  uint32_t ItemSetID = 0;
};

class PointEventPointAwardInfoStaticDataSingleton
    : public Table<PointEventPointAwardInfoStaticDataSingleton, &PointEventPointItem::Index> {
 public:
  void Load();
};

struct PointEventRankItem {
  uint32_t Rank = 0;  // from 1
  uint32_t ItemSetID = 0;
};

class PointEventRankAwardInfoStaticDataSingleton
    : public Table<PointEventRankAwardInfoStaticDataSingleton, &PointEventRankItem::Rank> {
 public:
  void Load();
};
