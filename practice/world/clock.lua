-- The server's clock and its delayed calls. Times are seconds since 1970 in UTC; dates, days and weeks are those of the
-- server's zone. The clock runs with the frames of the World from a fixed date or, where the accounts are remembered,
-- from the real one.

local host = require("host")

MINUTE, HOUR, DAY, WEEK = 60, 3600, 86400, 604800

local time = { DEFAULT_ZONE = 8, moved = 0 } -- `moved`: by how many seconds, in sum
local origin = 1804557600 -- Tuesday, 2027-03-09 10:00 in the default zone
local skipped = 0 -- the moves forward, which delayed calls follow
local latest = 0 -- that it had shown when it was last moved
local timers = {}
local follows_real_time = false

function time.follow_real_time()
  origin = os.time() - host.elapsed()
  follows_real_time = true
end

function now() return math.floor(origin + time.moved + host.elapsed()) end

local function zone()
  local current = rawget(_G, "account")
  return (current and current.time_zone or time.DEFAULT_ZONE) * HOUR
end

clock = {}

-- Each of these takes a time, by default the present one.
function clock.day(at) return ((at or now()) + zone()) // DAY end -- counted from 1970
function clock.week(at) return (clock.day(at) + 3) // 7 end -- weeks begin on Monday
function clock.weekday(at) return (clock.day(at) + 3) % 7 + 1 end -- 1 is Monday, 7 Sunday
function clock.midnight(at) return clock.day(at) * DAY - zone() end -- with which that day began
function clock.date(at) return os.date("!*t", (at or now()) + zone()) end -- year, month, day, hour, min, sec
function clock.text(at) return os.date("!%Y-%m-%d %H:%M:%S", (at or now()) + zone()) end

-- The time of a date as the tables write it: "2027-03-09", "2027/3/9 10:00" or with seconds. nil for any other text.
function clock.parse(text)
  local year, month, day, rest = tostring(text):match("^(%d%d%d%d)[-/](%d+)[-/](%d+)(.*)")
  if not year then return nil end
  local hour, minute, second = rest:match("(%d+):(%d+):?(%d*)")
  -- Years are counted from March, so that the leap day comes last.
  year, month = tonumber(year) + (tonumber(month) - 3) // 12, (tonumber(month) - 3) % 12
  local days = year * 365 + year // 4 - year // 100 + year // 400 + (153 * month + 2) // 5 + tonumber(day) - 719469
  return days * DAY + tonumber(hour or 0) * HOUR + tonumber(minute or 0) * MINUTE + (tonumber(second or "") or 0) - zone()
end

-- Whether the present lies between two dates of a table.
function clock.is_between(first, last) return clock.parse(first) <= now() and now() < clock.parse(last) end

-- The latest time that the clock has shown. What had ended by then may be gone.
function clock.latest() return math.max(latest, now()) end

function clock.tell() send("TimeRes", { serverTime = now(), timeZone = zone() // HOUR }) end

-- Moves the clock. The client hears of it at once, and of a new day with the next frame.
function clock.advance(seconds)
  latest = clock.latest()
  time.moved, skipped = time.moved + seconds, skipped + math.max(seconds, 0)
  clock.tell()
end

-- Frames stand still while the machine sleeps or the program is stopped.
function time.make_up_for_sleep()
  local LEAST = 10 -- seconds; a slow frame counts for less than it takes
  local missed = follows_real_time and os.time() - (origin + host.elapsed()) or 0
  if missed < LEAST then return end
  origin, skipped = origin + missed, skipped + missed
  clock.tell()
end

-- To a date, or forward to the next time of day like "17:30".
function clock.set(text)
  local hour, minute = text:match("^(%d+):(%d+)$")
  if hour then return clock.advance((tonumber(hour) * HOUR + tonumber(minute) * MINUTE - now() - zone()) % DAY) end
  clock.advance((clock.parse(text) or error(text .. " is neither a date nor a time of day", 2)) - now())
end

local Timer = {}
Timer.__index = Timer

function Timer:cancel() self.call = nil end

-- Calls once, after so many seconds, even if the line was cut meanwhile. Timers aren't saved, and end when another
-- account signs in; for what must outlive that, keep the time in your books and look at it on "second".
function after(seconds, call)
  local timer = setmetatable({ due = host.elapsed() + skipped + seconds, call = call }, Timer)
  local position = #timers + 1
  while position > 1 and timers[position - 1].due > timer.due do position = position - 1 end
  table.insert(timers, position, timer)
  return timer
end

function time.run_timers()
  local present = host.elapsed() + skipped
  for _ = 1, #timers do -- those that are set meanwhile wait for the next frame
    if not timers[1] or timers[1].due > present then return end
    local call = table.remove(timers, 1).call
    if call then call() end
  end
end

function time.cancel_timers() timers = {} end

command("clock", "[DATE] [TIME]", "tells the server's time, or sets it: clock 2027-05-01 12:00, clock 17:30", function(...)
  if ... then clock.set(table.concat({ ... }, " ")) end
  return clock.text()
end)

command("skip", "COUNT UNIT", "moves the clock on by seconds, minutes, hours, days or weeks: skip 2 days", function(count, unit)
  local seconds = ({ s = 1, m = MINUTE, h = HOUR, d = DAY, w = WEEK })[tostring(unit):sub(1, 1)]
  clock.advance(math.floor(count * (seconds or error(unit .. " is no unit of time", 0))))
  return clock.text()
end)

return time
