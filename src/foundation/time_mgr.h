// The game server's clock on this device, and the texts that screens make of times. Server times are whole seconds
// since 1970 in UTC; dates are what a clock on the wall shows in the server's zone. Between the server's answers the
// clock runs with the World's, so a test sets it with SyncTimeRes and lets it run with World::Run.
#pragma once

#include "engine/date_time.h"
#include "foundation/singleton_smart.h"

class TimeMgr : public SingletonSmart<TimeMgr> {
 public:
  uint64_t GetCurrentServerTime() const;
  DateTime GetCurDateTime() const;
  DateTime ConvertToDateTime(uint64_t server_time) const;
  DateTime GetLocalDateTime() const;           // the device's own, in its own zone
  int32_t GetSecond(uint64_t end_time) const;  // seconds left; negative once the end has passed

  bool CheckInTime(DateTime start, DateTime end) const;  // the end itself is outside
  bool IsToday(uint64_t server_time) const;
  bool IsSameMonth(uint64_t server_time) const;

  // A date from tables or announcements; one that can't be read is logged and gives the earliest date.
  DateTime ConvertStringTime(std::string_view text) const;
  // A date, or a number of days after the player was created; anything else gives the earliest date.
  DateTime ConvertLimitTime(std::string_view text) const;
  // The same, but players older than the date `open` count the days from there.
  DateTime ConvertLimitTimeByOpenTime(std::string_view open, std::string_view time) const;

  uint32_t CalcMinutesDiamondCost(uint64_t seconds) const;

  // An answer of the server: its time, and its zone in hours east of UTC.
  void SyncTimeRes(uint64_t server_time, int32_t time_zone);
  // While it is on, the server is asked for its time every few seconds.
  void StartHeartBeat();
  void StopHeartBeat();
  void SendHeartBeat();
  void HeartBeatSync();

  // Durations in seconds.
  std::string ConvertHHMMSS(uint64_t seconds) const;
  std::string ConvertHHMM(uint64_t seconds) const;
  std::string ConvertMMSS(uint64_t seconds) const;
  std::string ConvertDDHH(uint64_t seconds) const;
  std::string ConvertLoginTime(uint64_t seconds) const;  // how long ago, in one unit

  std::string ConvertMailTime(uint64_t server_time) const;
  // The time left until an end, in one unit.
  std::string ConvertLeftTime(uint64_t end_time) const;
  std::string ConvertOnlyLeftTime(DateTime end) const;
  std::string ConvertLimitLeftTime(DateTime end) const;
  // With the ids of the texts for days, hours and minutes.
  std::string ConvertRichLeftTime(DateTime end, std::string_view days, std::string_view hours,
                                  std::string_view minutes) const;

  void Awake() override;
  void Update() override;

  uint64_t syncServerTime = 0;  // of the last answer
  double dateTimeSync = 0;      // real time since the program's start when it came
  int32_t iCurTimeZone = 8;
  DateTime dtZero;  // the date of server time 0
  float heartBeatInterval = 3;
  double heartBeatSendTime = 0;
  double delta = 0;  // real time since the last request
  int32_t reqCount = 0, resCount = 0;
  bool isOnHeartBeat = false;

 private:
  void SetTimeZone(int32_t hours);
};
