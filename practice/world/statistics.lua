-- The role's statistics. A type is a number or the name of a StatisticsType; the client hears of every change at once.

local FIRST_DAILY, LAST_DAILY, FIRST_WEEKLY, LAST_WEEKLY = 201, 400, 402, 499

local function number_of(statistic) return math.tointeger(statistic) or E[statistic] end

function stat(statistic)
  local held = find(account.statistics, "type", number_of(statistic))
  return held and held.value or 0
end

function set_stat(statistic, value)
  statistic = number_of(statistic)
  value = (value + 0x80000000 & 0xffffffff) - 0x80000000 -- the protocol's values are signed, flag 31 included
  local held, before = find(account.statistics, "type", statistic), stat(statistic)
  if not held then
    held = { type = statistic }
    table.insert(account.statistics, held)
  end
  held.value = value
  send("StatisticsUpdateNotify", { st = held })
  if value ~= before then emit("statistic", statistic, value, before) end
end

function add_stat(statistic, count) set_stat(statistic, stat(statistic) + (count or 1)) end

-- For a best result: never lowers it.
function raise_stat(statistic, value)
  if value > stat(statistic) then set_stat(statistic, value) end
end

-- Flags from 32 on stand in the statistics that follow.
function stat_flag(statistic, flag) return flags.has(stat(number_of(statistic) + flag // 32), flag % 32) end

function set_stat_flag(statistic, flag)
  statistic = number_of(statistic) + flag // 32
  set_stat(statistic, flags.with(stat(statistic), flag % 32))
end

local function reset(first, last)
  return function()
    for _, held in ipairs(account.statistics) do
      if first <= held.type and held.type <= last and held.value ~= 0 then set_stat(held.type, 0) end
    end
  end
end
on("day", reset(FIRST_DAILY, LAST_DAILY))
on("week", reset(FIRST_WEEKLY, LAST_WEEKLY))

share("tutorials done", function(kind)
  if kind ~= "new" then set_stat("TutorialStage", 10000) end
end)

-- Roles that were saved while these counts stood under other numbers.
share("statistics under their own numbers", function()
  for from, to in pairs({ [686] = "BuyScrollCount20", [700] = "BackGroundId1", [736] = "RankGoods_15" }) do
    if stat(from) ~= 0 then
      set_stat(to, stat(from))
      set_stat(from, 0)
    end
  end
end)

command("stat", "TYPE [VALUE]", "tells or sets a statistic, by number or name", function(statistic, value)
  if value then set_stat(statistic, value) end
  return tostring(stat(statistic))
end)
