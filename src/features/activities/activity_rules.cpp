/*
 * Answers whether activities run and whether their rewards are due, from the player's statistics,
 * the static tables and the time manager's clock. Claimed rewards are bits of a statistic, so the
 * claim checks for stamina, level awards and minutes online all go through HasStatisticFlag and
 * turn a table index that counts from 1 into a bit that counts from 0. Day limits come from
 * ServerDate, and a day starts at its midnight. Nearly everything here only reads; the two
 * functions at the end rewrite the player's base for online time, and OnlineAwards::Recount
 * refills its own object.
 */
#include "features/activities/activity_rules.h"

#include "account/account_data.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/activity.h"
#include "net/protocol/statistics.h"
#include "tables/daily_tasks.h"
#include "tables/game_config.h"
#include "tables/opening_hours.h"
#include "tables/sign_ins.h"
#include "tables/special_events.h"
#include "tables/stamina_claims.h"

namespace {

constexpr int64_t kSecondsADay = 24 * 60 * 60;

// LastSecondOfToday adds a distance measured on this clock to GetCurrentServerTime, so both must
// tell the same moment.
DateTime ServerDate() { return TimeMgr::Instance()->GetCurDateTime(); }

}  // namespace

RowRef<OperationActivityCfg> ActivityRow(OperationActivityType type, int32_t event_type) {
  return OperationActivityStaticDataSingleton::Instance()->GetOperationCfg(type, event_type, false);
}

// The null test comes first, so a missing row counts as not live and is never dereferenced.
bool IsLive(RowRef<OperationActivityCfg> row) { return row && row->isRunning() && row->meetLevel(); }

std::string DateRangeOf(const OperationActivityCfg& row) {
  if (!row.m_IsLimitTime) return "";
  const DateTime begin = row.beginTime(), end = row.endTime();
  return LanguageText("SortActivityShowTime", begin.month(), begin.day(), end.month(), end.day());
}

bool HasStatisticFlag(uint32_t statistic, int64_t flag) {
  // The range test must precede the shift, since shifting 32 bits by 32 or more, or by a negative
  // count, is undefined. The cast to unsigned keeps bit 31 usable.
  return flag >= 0 && flag < 32 && (uint32_t(Player().GetDBStaticValue(statistic)) >> flag & 1);
}

bool IsBeforeToday(uint32_t time_statistic) {
  // Compares with today's midnight, not with 24 hours ago: something done at 23:59 yesterday is
  // already before today at 00:01.
  return TimeMgr::Instance()->ConvertToDateTime(StatisticCount(time_statistic)) < ServerDate().Date();
}

bool IsNowBetween(std::string_view start, std::string_view end) {
  const std::optional<DateTime> first = DateTime::Read(start), last = DateTime::Read(end);
  return first && last && *first <= ServerDate() && ServerDate() < *last;
}

uint64_t LastSecondOfToday() {
  const DateTime now = ServerDate();
  // At 23:59:50 the next midnight less one second is 9 seconds away, and that is added to the
  // server's time.
  return TimeMgr::Instance()->GetCurrentServerTime() + uint64_t(now.Date().AddDays(1) - 1.0 - now);
}

StaminaWindow WindowOf(const GetStaminaStaticData& gift) {
  // An end of 24:00 becomes 0 through the remainder, and the last line reads 0 as open until
  // midnight. With 21:00 to 24:00, minute 1300 is past the start at 1260 and gives Open.
  const int64_t minute = MinuteOfDay(ServerDate()), end = gift.m_uEndHour % 24 * 60 + gift.m_uEndtMin;
  if (minute < gift.m_uStartHour * 60 + gift.m_uStartMin) return StaminaWindow::NotYet;
  // Tested before the end of the window, so a claimed gift stays Taken after its hours instead of
  // turning into Passed.
  if (HasStatisticFlag(Protocol::Daily_Stamina_Award_Info, gift.m_uIndex - 1)) return StaminaWindow::Taken;
  return minute < end || end == 0 ? StaminaWindow::Open : StaminaWindow::Passed;
}

bool IsClaimed(const LevelUpBonusInfoStaticData& award) {
  return HasStatisticFlag(Protocol::LevelFundAward, int64_t(award.index) - 1);
}

bool HasLevelAward() {
  for (const LevelUpBonusInfoStaticData& award : LevelUpBonusInfoStaticDataSingleton::Instance()->staticData)
    if (award.level <= Player().RoleInfo->level && !IsClaimed(award)) return true;
  return false;
}

bool IsPuzzleRunning() {
  return std::ranges::any_of(PuzzleEventInfoStaticDataSingleton::Instance()->GetDataList(),
                             [](auto puzzle) { return IsNowBetween(puzzle->m_StartTime, puzzle->m_EndTime); });
}

bool HasJigsawReward(const Protocol::JigsawInfo& info) {
  // Three missions give the mask 7: all three claimed and the piece not yet claimed means that a
  // piece is waiting.
  constexpr uint32_t kAllMissions = (1u << kMissionsForPiece) - 1;
  if (info.taskAwardFlag == kAllMissions && info.pieceAwardFlag == 0) return true;
  if (info.pieceCnt == kJigsawPieces && info.cardAwardFlag == 0) return true;
  const auto claimed = New<FlagSet>(uint32_t(info.taskAwardFlag));
  for (size_t i = 0; i < info.taskIds.size(); ++i) {
    auto task = TaskStaticDataSingleton::Instance()->GetStaticData(info.taskIds[i]);
    if (!task) return false;
    if (StatisticCount(task->m_uiStatisId) >= task->m_uiBonusSession && !IsFlagOn(claimed, i)) return true;
  }
  return false;
}

DateTime FifteenSignEnd() {
  auto days = SignHalfMonthSetInfoStaticDataSingleton::Instance()->GetStaticData("LastDays");
  // Counts from the moment the player was created, time of day included. Without the row it adds 0
  // days, so the event is already over.
  return Player().createTime().AddDays(days ? days->m_value : 0);
}

bool IsFifteenSignRunning() { return ServerDate() < FifteenSignEnd(); }

bool CanSignFifteenToday() {
  return Player().GetDBStaticValue(Protocol::HalfMonthStep) < kFifteenSigns &&
         IsBeforeToday(Protocol::HalfMonthSignTime);
}

bool HasFifteenSignReward() {
  return IsFifteenSignRunning() &&
         (CanSignFifteenToday() || Player().GetDBStaticValue(Protocol::HalfMonthStep) == kFifteenSigns);
}

bool OnlineAwards::IsSwitchedOn() {
  auto row = GameConfigStaticDataSingleton::Instance()->GetStaticData("TimeBonusSwitch");
  return row && int64_t(row->m_fValue) == 1;
}

bool OnlineAwards::IsClaimed(const TimeBonusStaticData& award) {
  return HasStatisticFlag(Protocol::DailyOnlineAward, award.m_uIndex - 1);
}

void OnlineAwards::Recount() {
  const TimeBonusStaticDataSingleton& table = *TimeBonusStaticDataSingleton::Instance();
  // The table's count serves as the key of its last row. Assigning the whole object also resets
  // the count and the next award from an earlier call.
  auto last = table.GetStaticData(uint32_t(table.GetMaxBonusCount()));
  *this = {.maxOnlineTime = last ? last->m_uTimeSession : 0, .curOnlineTime = Player().GetOnlineTime()};
  // Relies on rising times, as it stops at the first award not reached. With awards at 10, 30 and
  // 60, 30 minutes online and the first claimed, the count is 1 and the next is 60. When all are
  // reached, the next stays null.
  for (RowRef<TimeBonusStaticData> award : table.GetTimeBonusList()) {
    if (curOnlineTime < award->m_uTimeSession) {
      nextTimeBonusData = award;
      return;
    }
    if (!IsClaimed(*award)) ++onlineAwardCount;
  }
}

// A day that has begun counts whole: 3,600 seconds give 1, 90,000 give 2.
int32_t BegunDays(int64_t seconds_left) { return seconds_left > 0 ? int32_t(seconds_left / kSecondsADay) + 1 : 0; }

void ForgetYesterdaysOnlineTime() {
  // A base at or after today's midnight is left alone, so a repeated call changes nothing.
  // Otherwise the new base is midnight itself, not the moment of the call as in RestartOnlineTime.
  const uint64_t midnight = LastSecondOfToday() + 1 - uint64_t(kSecondsADay);
  if (Player().initServerTime >= midnight) return;
  Player().initOnlineTime = 0;
  Player().initServerTime = midnight;
}

void RestartOnlineTime() {
  Player().initOnlineTime = 0;
  Player().initServerTime = TimeMgr::Instance()->GetCurrentServerTime();
}
