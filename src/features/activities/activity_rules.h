// When an activity runs and when its rewards can be claimed. Red dots and screens ask the same questions here.
#pragma once

#include "engine/date_time.h"
#include "tables/activities.h"

namespace Protocol {
struct JigsawInfo;
}

struct GetStaminaStaticData;
struct LevelUpBonusInfoStaticData;
struct TimeBonusStaticData;

// The activity's row, whether it runs or not.
RowRef<OperationActivityCfg> ActivityRow(OperationActivityType type, int32_t event_type = 0);
bool IsLive(RowRef<OperationActivityCfg> row);             // it exists, runs, and the player has its level
std::string DateRangeOf(const OperationActivityCfg& row);  // empty without a time limit

// Flags count from the statistic's lowest bit; one outside its 32 bits is off.
bool HasStatisticFlag(uint32_t statistic, int64_t flag);
bool IsBeforeToday(uint32_t time_statistic);
// Whether now lies from the start to before the end. False when a date is unreadable.
bool IsNowBetween(std::string_view start, std::string_view end);
uint64_t LastSecondOfToday();

enum class StaminaWindow { NotYet, Open, Passed, Taken };
StaminaWindow WindowOf(const GetStaminaStaticData& gift);

bool IsClaimed(const LevelUpBonusInfoStaticData& award);
bool HasLevelAward();

bool IsPuzzleRunning();
bool HasJigsawReward(const Protocol::JigsawInfo& info);
inline constexpr uint32_t kJigsawPieces = 9, kMissionsForPiece = 3;

inline constexpr int32_t kFifteenSigns = 15;  // at this step the skin can be claimed
DateTime FifteenSignEnd();
bool IsFifteenSignRunning();
bool CanSignFifteenToday();
bool HasFifteenSignReward();  // today's sign, or the skin

// Today's minutes online, measured against the table of their rewards.
struct OnlineAwards {
  static bool IsSwitchedOn();
  static bool IsClaimed(const TimeBonusStaticData& award);
  void Recount();

  int32_t onlineAwardCount = 0;  // reached and not claimed
  int32_t maxOnlineTime = 0, curOnlineTime = 0;
  RowRef<TimeBonusStaticData> nextTimeBonusData;  // the first that isn't reached
};
int32_t BegunDays(int64_t seconds_left);  // 0 when nothing is left
void RestartOnlineTime();                 // at midnight
void ForgetYesterdaysOnlineTime();        // when midnight has passed during a battle
