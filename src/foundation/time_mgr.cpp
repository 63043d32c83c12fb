/*
 * Carries the server's time forward between its answers and turns times into texts. SyncTimeRes
 * stores an answer together with the device time at which it came; GetCurrentServerTime adds what
 * has passed since, and the checks and countdowns build on that. Dates come from dtZero, which
 * already contains the server's zone, so Awake has to set it before dates are converted. While the
 * heartbeat is on, Update asks for a new answer whenever the interval has passed.
 */
#include "foundation/time_mgr.h"

#include "engine/text.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/game_context.h"
#include "foundation/language_text.h"

namespace {

constexpr uint64_t kMinute = 60, kHour = 3600, kDay = 86400;
constexpr uint64_t kLongestShown = 99 * kHour;

struct Span {
  // The order matters: the unit is the index into the text tables of ConvertLoginTime and
  // ConvertLeftTime.
  enum Unit { Days, Hours, Minutes } unit;
  uint64_t count;
};

// The next larger unit is used a minute late: one day and 59 seconds are still "24 hours".
Span InOneUnit(uint64_t seconds) {
  if (seconds >= kDay + kMinute) return {Span::Days, seconds / kDay};
  if (seconds >= kHour + kMinute) return {Span::Hours, seconds / kHour};
  // Less than a minute still counts as 1, so "0 minutes" isn't shown.
  return {Span::Minutes, std::max<uint64_t>(seconds / kMinute, 1)};
}

// Uses unscaled time, so a pause or slow motion of the game doesn't hold up the server's clock.
double DeviceTime() {
  const Clock& clock = World::Current().clock;
  return clock.unscaled_time + clock.skipped;
}

}  // namespace

void TimeMgr::Awake() {
  SetInstance(this, false);
  // SyncTimeRes sets the zone only when it changes; without this call, a first answer with the
  // default zone would leave dtZero unset.
  SetTimeZone(iCurTimeZone);
}

void TimeMgr::Update() { HeartBeatSync(); }

uint64_t TimeMgr::GetCurrentServerTime() const {
  double passed = DeviceTime() - dateTimeSync;
  // Parts of a second are cut off. A negative difference counts as none, since it can't be
  // converted to an unsigned number.
  return syncServerTime + uint64_t(std::max(passed, 0.0));
}

DateTime TimeMgr::GetCurDateTime() const { return ConvertToDateTime(GetCurrentServerTime()); }
DateTime TimeMgr::ConvertToDateTime(uint64_t server_time) const { return dtZero + double(server_time); }
DateTime TimeMgr::GetLocalDateTime() const { return DateTime::Now(); }
// The unsigned difference wraps when the end has passed, and the cast brings it back as a negative
// number: end 100 at time 105 gives -5. This holds for distances that fit in 32 bits.
int32_t TimeMgr::GetSecond(uint64_t end_time) const { return int32_t(end_time - GetCurrentServerTime()); }

bool TimeMgr::CheckInTime(DateTime start, DateTime end) const {
  DateTime now = GetCurDateTime();
  return start <= now && now < end;
}

// Compares calendar days in the server's zone, so the change of day comes at the server's
// midnight, not the device's.
bool TimeMgr::IsToday(uint64_t server_time) const {
  return ConvertToDateTime(server_time).Date() == GetCurDateTime().Date();
}

bool TimeMgr::IsSameMonth(uint64_t server_time) const {
  DateTime date = ConvertToDateTime(server_time), now = GetCurDateTime();
  return date.year() == now.year() && date.month() == now.month();
}

DateTime TimeMgr::ConvertStringTime(std::string_view text) const {
  std::optional<DateTime> date = DateTime::Read(text);
  if (!date) DebugOutput::LogError("not a date: " + std::string(text));
  return date.value_or(DateTime());
}

DateTime TimeMgr::ConvertLimitTime(std::string_view text) const {
  if (auto date = DateTime::Read(text)) return *date;
  if (auto days = ReadNumber<double>(text)) return GameContext::Current().PlayerCreated().AddDays(*days);
  return {};
}

// Counts from the player's creation if `open` can't be read or isn't later than it. For an older
// player `time` must be a number of days; otherwise it is logged and the creation date is
// returned.
DateTime TimeMgr::ConvertLimitTimeByOpenTime(std::string_view open, std::string_view time) const {
  std::optional<DateTime> opened = DateTime::Read(open);
  DateTime created = GameContext::Current().PlayerCreated();
  if (!opened || created >= *opened) return ConvertLimitTime(time);
  if (auto days = ReadNumber<double>(time)) return opened->AddDays(*days);
  DebugOutput::LogError("TimeMgr ConvertLimitTimeByOpenTime strTime Error : " + std::string(time));
  return created;
}

// Each started 200 seconds cost one: 0 gives 0, 200 gives 1 and 201 gives 2.
uint32_t TimeMgr::CalcMinutesDiamondCost(uint64_t seconds) const {
  constexpr uint64_t seconds_a_diamond = 200;
  return uint32_t(seconds / seconds_a_diamond + (seconds % seconds_a_diamond != 0));
}

void TimeMgr::SyncTimeRes(uint64_t server_time, int32_t time_zone) {
  // This and dateTimeSync belong together: one without the other would shift the server's clock.
  syncServerTime = server_time;
  dateTimeSync = DeviceTime();
  ++resCount;
  if (time_zone != iCurTimeZone) SetTimeZone(time_zone);
}

void TimeMgr::SetTimeZone(int32_t hours) {
  iCurTimeZone = hours;
  // With zone 8, server time 0 is 08:00 on the first day of 1970.
  dtZero = DateTime(1970, 1, 1) + hours * double(kHour);
}

void TimeMgr::StartHeartBeat() { isOnHeartBeat = true; }
void TimeMgr::StopHeartBeat() { isOnHeartBeat = false; }

void TimeMgr::HeartBeatSync() {
  if (!isOnHeartBeat) return;
  delta = DeviceTime() - heartBeatSendTime;
  // Measured from the last request, not its answer, so a lost answer doesn't stop the next
  // request.
  if (delta >= heartBeatInterval) SendHeartBeat();
}

void TimeMgr::SendHeartBeat() {
  heartBeatSendTime = DeviceTime();
  ++reqCount;
  GameContext::Current().SendTimeRequest();
}

// 3661 gives 01:01:01. Above 99 hours, the text falls back to 00:00:00.
std::string TimeMgr::ConvertHHMMSS(uint64_t seconds) const {
  if (seconds > kLongestShown) seconds = 0;
  return Format("{0:D2}:{1:D2}:{2:D2}", seconds / kHour, seconds % kHour / kMinute, seconds % kMinute);
}

std::string TimeMgr::ConvertHHMM(uint64_t seconds) const {
  if (seconds > kLongestShown) seconds = 0;
  return Format("{0:D2}:{1:D2}", seconds / kHour, seconds % kHour / kMinute);
}

// Minutes aren't carried into hours: 3661 gives 61:01.
std::string TimeMgr::ConvertMMSS(uint64_t seconds) const {
  return Format("{0:D2}:{1:D2}", seconds / kMinute, seconds % kMinute);
}

// Hours are rounded up within the last day, so 23 hours and 1 second show as 0 days and 24 hours.
std::string TimeMgr::ConvertDDHH(uint64_t seconds) const {
  uint64_t hours = (seconds % kDay + kHour - 1) / kHour;
  return LanguageText("ScriptText028", seconds / kDay) + LanguageText("ScriptText029", hours);
}

// From 30 days and a minute on, one fixed text without a number replaces the count.
std::string TimeMgr::ConvertLoginTime(uint64_t seconds) const {
  if (seconds >= 30 * kDay + kMinute) return LanguageText("ScriptText030");
  static const char* const texts[] = {"ScriptText031", "ScriptText032", "ScriptText033"};
  Span span = InOneUnit(seconds);
  return std::to_string(span.count) + LanguageText(texts[span.unit]);
}

std::string TimeMgr::ConvertMailTime(uint64_t server_time) const {
  return ConvertToDateTime(server_time).Format("yyyy/MM/dd HH:mm");
}

std::string TimeMgr::ConvertLeftTime(uint64_t end_time) const {
  uint64_t now = GetCurrentServerTime();
  // Has to come before the subtraction below, which would wrap to a huge span. An end exactly now
  // still shows as 1 minute.
  if (end_time < now) return Format(LanguageText("MailMaxKeepLang4"));
  static const char* const texts[] = {"MailMaxKeepLang1", "MailMaxKeepLang2", "MailMaxKeepLang3"};
  Span span = InOneUnit(end_time - now);
  return LanguageText(texts[span.unit], span.count);
}

std::string TimeMgr::ConvertOnlyLeftTime(DateTime end) const {
  return ConvertRichLeftTime(end, "GachaDays", "CountDownH", "CountDownM");
}

std::string TimeMgr::ConvertLimitLeftTime(DateTime end) const {
  return ConvertRichLeftTime(end, "Time001", "Time002", "Time003");
}

// Cuts to whole units and adds one, so a started unit counts: 90 minutes give 2 hours and 30
// seconds give 1 minute. An end that has passed gives an empty text.
std::string TimeMgr::ConvertRichLeftTime(DateTime end, std::string_view days, std::string_view hours,
                                         std::string_view minutes) const {
  DateTime now = GetCurDateTime();
  if (end < now) return "";
  uint64_t left = uint64_t(end - now);
  if (left >= kDay) return LanguageText(days, left / kDay + 1);
  if (left >= kHour) return LanguageText(hours, left / kHour + 1);
  return LanguageText(minutes, left / kMinute + 1);
}

MEMBERS(TimeMgr, Component, GetCurrentServerTime, GetCurDateTime, ConvertToDateTime, GetLocalDateTime, GetSecond,
        CheckInTime, IsToday, IsSameMonth, ConvertStringTime, ConvertLimitTime, ConvertLimitTimeByOpenTime,
        CalcMinutesDiamondCost, SyncTimeRes, StartHeartBeat, StopHeartBeat, SendHeartBeat, HeartBeatSync, ConvertHHMMSS,
        ConvertHHMM, ConvertMMSS, ConvertDDHH, ConvertLoginTime, ConvertMailTime, ConvertLeftTime, ConvertOnlyLeftTime,
        ConvertLimitLeftTime, ConvertRichLeftTime, syncServerTime, dateTimeSync, iCurTimeZone, dtZero,
        heartBeatInterval, heartBeatSendTime, delta, reqCount, resCount, isOnHeartBeat)
