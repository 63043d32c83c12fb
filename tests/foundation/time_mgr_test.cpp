/*
 * Checks the server clock, the heart beat that asks for the time, and the many ways of writing and
 * reading times. The fixture is itself the game context: it answers with plain texts, a fixed
 * creation day and a count of requests. Each test starts at noon of a fixed day in zone 8, and the
 * clock moves only when the world runs.
 */
#include "foundation/time_mgr.h"

#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/game_context.h"
#include "foundation/time_converter.h"
#include "log_catcher.h"

namespace {

constexpr uint64_t kNoon = 1'709'611'200;  // 2024-03-05 12:00 in the zone 8

struct TimeMgrTest : testing::Test, GameContext {
  TimeMgrTest() {
    DebugOutput::m_isShowLog = true;
    Install();
    // Members are set up before this body runs, so the world and the manager already exist. The
    // world must stay declared before time, whose object is made in it.
    time->SyncTimeRes(kNoon, 8);
  }
  // Gives the id with a place to fill in, so that expected texts show both which entry was used
  // and which number went in.
  std::string LanguageText(std::string_view id) override { return std::string(id) + "={0}"; }
  DateTime PlayerCreated() override { return DateTime(2024, 3, 1); }
  void SendTimeRequest() override { ++requests; }
  LogCatcher log;
  World world;
  int requests = 0;
  TimeMgr* time = Object::Make("SingletonMgr")->Add<TimeMgr>();
};

TEST_F(TimeMgrTest, RunsOnBetweenAnswersInTheServersZone) {
  // Server time must go on while the game stands still. Of the 2.5 seconds only whole ones count.
  world.clock.time_scale = 0;
  world.Run(2.5f);
  EXPECT_EQ(time->GetCurrentServerTime(), kNoon + 2);
  // The given time less the present: -3 - 2 = -5.
  EXPECT_EQ(time->GetSecond(kNoon - 3), -5);
  EXPECT_EQ(time->GetCurDateTime(), DateTime(2024, 3, 5, 12, 0, 2));
  // The start belongs to the span and the end does not.
  EXPECT_TRUE(time->CheckInTime(DateTime(2024, 3, 5, 12, 0, 2), DateTime(2024, 3, 5, 12, 0, 3)));
  EXPECT_FALSE(time->CheckInTime(DateTime(2024, 3, 5), DateTime(2024, 3, 5, 12, 0, 2)));
  time->SyncTimeRes(kNoon, 9);
  EXPECT_EQ(time->dtZero, DateTime(1970, 1, 1, 9));
  EXPECT_EQ(time->GetCurDateTime(), DateTime(2024, 3, 5, 13));
  time->SyncTimeRes(kNoon, -5);
  // Noon in zone 8 is 4 o'clock at zone 0, so zone -5 has 23 o'clock of the day before.
  EXPECT_EQ(time->GetCurDateTime(), DateTime(2024, 3, 4, 23));
}

TEST_F(TimeMgrTest, ComparesWholeDates) {
  EXPECT_TRUE(time->IsToday(kNoon + 12 * 3600 - 1));
  EXPECT_FALSE(time->IsToday(kNoon + 12 * 3600));
  // 366 days, because 29 February 2024 lies between. Comparing only the day of the year or month
  // would take it for today.
  EXPECT_FALSE(time->IsToday(kNoon - 365 * 86400 - 86400));  // the same day a year earlier
  EXPECT_TRUE(time->IsSameMonth(kNoon + 26 * 86400));
  EXPECT_FALSE(time->IsSameMonth(kNoon - 366 * 86400));
}

TEST_F(TimeMgrTest, AsksForTheTimeWhileTheHeartBeatIsOn) {
  world.Run(4);
  EXPECT_EQ(requests, 0);
  time->StartHeartBeat();
  // The first request goes out at once and the next after about 3 seconds.
  world.Step(0.1f);
  EXPECT_EQ(requests, 1);
  world.Run(2.9f);
  EXPECT_EQ(requests, 1);
  world.Run(0.2f);
  EXPECT_EQ(requests, 2);
  time->StopHeartBeat();
  world.Run(10);
  EXPECT_EQ(requests, 2);
}

TEST_F(TimeMgrTest, WritesDurations) {
  EXPECT_EQ(time->ConvertHHMMSS(356'400), "99:00:00");
  // 356400 seconds are 99 hours, the most that is written; anything above gives zeros.
  EXPECT_EQ(time->ConvertHHMMSS(356'401), "00:00:00");
  EXPECT_EQ(time->ConvertHHMM(3'661), "01:01");
  EXPECT_EQ(time->ConvertMMSS(6'059), "100:59");
  // Hours are rounded up but days are not, so a second short of a day is 0 days and 24 hours.
  EXPECT_EQ(time->ConvertDDHH(86'399), "ScriptText028=0ScriptText029=24");
  EXPECT_EQ(time->ConvertMailTime(kNoon), "2024/03/05 12:00");
  EXPECT_EQ(TimeConverter::SecondToTimeString(59), "59ClientLang_71={0}");
  EXPECT_EQ(TimeConverter::SecondToTimeString(61), "1ClientLang_70={0}1ClientLang_71={0}");
  // The two largest units are written, so from an hour on the seconds are left out.
  EXPECT_EQ(TimeConverter::SecondToTimeString(3'600), "1ClientLang_69={0}0ClientLang_70={0}");
  EXPECT_EQ(time->CalcMinutesDiamondCost(200), 1);
  // Each 200 begun costs one.
  EXPECT_EQ(time->CalcMinutesDiamondCost(201), 2);

  // A unit gives way to the next only a whole minute after it is full: 3659 seconds are still 60
  // minutes, 3660 are 1 hour. The smallest number is 1, even for no time at all. Past 30 days one
  // text has no number and the other stays at 30.
  struct {
    uint64_t seconds;
    const char *ago, *left;
  } const cases[] = {
      {0, "1ScriptText033={0}", "MailMaxKeepLang3=1"},
      {3'659, "60ScriptText033={0}", "MailMaxKeepLang3=60"},
      {3'660, "1ScriptText032={0}", "MailMaxKeepLang2=1"},
      {86'459, "24ScriptText032={0}", "MailMaxKeepLang2=24"},
      {86'460, "1ScriptText031={0}", "MailMaxKeepLang1=1"},
      {2'592'059, "30ScriptText031={0}", "MailMaxKeepLang1=30"},
      {2'592'060, "ScriptText030={0}", "MailMaxKeepLang1=30"},
  };
  for (const auto& [seconds, ago, left] : cases) {
    EXPECT_EQ(time->ConvertLoginTime(seconds), ago);
    EXPECT_EQ(time->ConvertLeftTime(kNoon + seconds), left);
  }
  EXPECT_EQ(time->ConvertLeftTime(kNoon - 1), "MailMaxKeepLang4={0}");

  DateTime now = time->GetCurDateTime();
  EXPECT_EQ(time->ConvertOnlyLeftTime(now - 1), "");
  // Rounded up here: 30 seconds are 1 minute, and 23 hours 59 minutes are 24 hours.
  EXPECT_EQ(time->ConvertOnlyLeftTime(now + 30), "CountDownM=1");
  EXPECT_EQ(time->ConvertOnlyLeftTime(now + 86'340), "CountDownH=24");
  EXPECT_EQ(time->ConvertLimitLeftTime(now + 86'400), "Time001=2");
}

TEST_F(TimeMgrTest, ReadsLimitDatesAndDayCounts) {
  const DateTime created(2024, 3, 1);
  EXPECT_EQ(time->ConvertLimitTime("2024/4/1 5:00"), DateTime(2024, 4, 1, 5));
  // A plain number counts days from the player's creation: 1 March and a day and a half is noon of
  // 2 March.
  EXPECT_EQ(time->ConvertLimitTime("1.5"), DateTime(2024, 3, 2, 12));
  EXPECT_EQ(time->ConvertLimitTime("soon"), DateTime());
  EXPECT_EQ(time->ConvertLimitTimeByOpenTime("2024-03-10", "2"), DateTime(2024, 3, 12));
  // The days count from the opening date or the player's creation, whichever is later: here 1
  // March + 2.
  EXPECT_EQ(time->ConvertLimitTimeByOpenTime("2024-02-10", "2"), DateTime(2024, 3, 3));
  EXPECT_EQ(time->ConvertLimitTimeByOpenTime("", "2024-04-01"), DateTime(2024, 4, 1));
  EXPECT_EQ(log.Take(), "");
  // With an opening date the second text must be a count of days. A date there is logged, and the
  // creation day is returned.
  EXPECT_EQ(time->ConvertLimitTimeByOpenTime("2024-03-10", "2024-04-01"), created);
  EXPECT_EQ(log.Take(),
            "error [time_mgr.cpp][ConvertLimitTimeByOpenTime()] : TimeMgr ConvertLimitTimeByOpenTime strTime Error : "
            "2024-04-01\n");
  EXPECT_EQ(time->ConvertStringTime("soon"), DateTime());
  EXPECT_EQ(log.Take(), "error [time_mgr.cpp][ConvertStringTime()] : not a date: soon\n");
}

}  // namespace
