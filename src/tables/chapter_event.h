// The parts of the seasonal event that is played chapter by chapter: stages, chapters, and bands of its ranking.
#pragma once

#include "engine/date_time.h"
#include "tables/achievements.h"
#include "tables/levels.h"

struct MidStageInfo {
  std::string m_StageName() const;
  uint32_t m_Cost() const;  // stamina
  uint32_t m_FirstDrop() const;
  uint32_t m_RepeatDrop() const;

  int32_t UnLockStage = 0;  // of the last chapter: the chapter to be cleared first
  int32_t m_BelongChapter = 0;
  RowRef<LevelStaticData> m_Data;
};

struct MidChapterInfo {
  // Pictures of its tab.
  std::string normalToggleImage() const;
  std::string checkedToggleImage() const;
  DateTime startTime() const;
  DateTime endTime() const;

  std::string m_ChapterName;
  bool m_IsFinally = false;  // the extra chapter that comes last
  int32_t m_ChapterID = 0;   // from 1; 0 for the last
  uint32_t m_UnLockLevel = 0;
  std::string m_TagName;
  std::string m_StartTime, m_EndTime;
  bool isLockTime = true;  // it opens by its time
  List<MidStageInfo> stages;
  List<RowRef<AchievementData>> achieves;
};

struct MidRankCfg {
  uint32_t m_ID = 0;
  uint32_t m_MinRank = 0, m_MaxRank = 0;
  uint32_t m_PackReward = 0;
};
