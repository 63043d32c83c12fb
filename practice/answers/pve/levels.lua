-- What fighting or sweeping any level asks and costs, its count of the day, and buying that count back.

local modes = require("battle.modes")

local levels = {}

local POINT_EVENT_LEVEL = 999 -- BattleType
local MOST_SWEEPS = 10

-- How a refusal is told to a join and to a sweep.
local FAULTS = {
  closed = { "JoinMatch_Not_RankMatch_Time_Error", "SweepLevel_Level_Cannot_Sweep_Error" },
  locked = { "JoinMatch_Pve_Level_Unlock_Error", "SweepLevel_Level_Lock_Sweep_Error" },
  role_level = { "JoinMatch_Level_limit_Error", "SweepLevel_Level_Lock_Sweep_Error" },
  count = { "JoinMatch_Not_Enough_Hard_Level_Times", "SweepLevel_Sweep_Count_Not_Enough_Error" },
  stamina = { "JoinMatch_Not_Enough_Stamina_Error", "SweepLevel_Stamina_Not_Enough_Error" },
  items = { "JoinMatch_Not_Enough_Ticker_Error", "SweepLevel_Item_Not_Enough_Error" },
  team = { "JoinMatch_Select_Heros_Error", "SweepLevel_Level_Cannot_Sweep_Error" },
}

local kinds = {}

-- Gives the levels of a BattleType rules of their own, for joins and sweeps alike. `times` is 1 for a join, and `request`
-- is the JoinMatchReq or nil. All are optional:
--   check(level, times, request)   returns a key of FAULTS to refuse
--   price(level, times)            goods, in the place of the level's stamina
--   charge(level, times)           after the payment: counts, and takes what is no goods
--   can_sweep(level)               in the place of "won with three stars"
--   swept(level)                   after each sweep; may return goods that come with its drop
function levels.define(battle_type, rules)
  assert(not kinds[battle_type], "these levels have their rules already")
  kinds[battle_type] = rules
end

local function rule(level, name, ...)
  local own = (kinds[level.BattleType] or {})[name]
  if own then return own(level, ...) end
end

function levels.stars(id) return #filter({ 1, 2, 3 }, function(number) return challenge_met(id, number) end) end

local function todays_records()
  account.role.dailyBattleInfo = account.role.dailyBattleInfo or { infos = {} }
  return account.role.dailyBattleInfo.infos
end

local function today(level)
  return find(todays_records(), "levelId", level.ID) or { levelId = level.ID, battleCount = 0, resetCount = 0 }
end

local function tell_counts()
  send("UpdateDailyBattleInfoNotify", { roleId = account.role.roleId, dailyBattleInfo = { infos = todays_records() } })
end

local function fault_of(level, times, request)
  if not level_cleared(level.PreLevel) then return "locked" end
  if account.role.level < math.max(level.OpenLevel, level.UnlockLevel) then return "role_level" end
  if level.DailyCount > 0 and today(level).battleCount + times > level.DailyCount then return "count" end
  return rule(level, "check", times, request)
end

local function price_of(level, times) return rule(level, "price", times) or { stamina = level.Stamina * times } end

-- Returns the level's record of the day, if it has a limit.
local function charge(level, times)
  rule(level, "charge", times)
  if level.DailyCount == 0 then return nil end
  local record = today(level)
  if not contains(todays_records(), record) then table.insert(todays_records(), record) end
  record.battleCount = record.battleCount + times
  return record
end

local function level_of(request) return row_of("LevelInfo", request.levelId) end

-- Operators enter any level by its number.
local function is_waived(fault)
  return account.role.accountType == E.GM and contains({ "closed", "locked", "role_level" }, fault)
end

modes.register("PveMatch", {
  check = function(request)
    local fault = fault_of(level_of(request), 1, request)
    return fault and not is_waived(fault) and FAULTS[fault][1]
  end,
  price = function(request) return price_of(level_of(request), 1) end,
  charge = function(request)
    if charge(level_of(request), 1) then tell_counts() end
  end,
})

local function can_sweep(level)
  local own = rule(level, "can_sweep")
  if own ~= nil then return own end
  -- The client asks no stars of the events' levels.
  local is_event = level.EventUniqueIndex > 0 or level.BattleType == POINT_EVENT_LEVEL
  return level_cleared(level.ID) and (is_event or levels.stars(level.ID) == 3)
end

function SweepLevelReq(request)
  local level, times = find_row("LevelInfo", request.levelId), request.sweepCount
  if not level then return deny("SweepLevel_Level_Config_Not_Found_Error") end
  if times < 1 or times > MOST_SWEEPS then return deny("SweepLevel_Sweep_Count_Not_Enough_Error") end
  local fault = fault_of(level, times)
  if fault then return deny(FAULTS[fault][2]) end
  if level.IsCanSweep ~= 1 or not can_sweep(level) then return deny("SweepLevel_Level_Cannot_Sweep_Error") end
  if not find_row("DropInfo", level.DropSet) then return deny("SweepLevel_Drop_Config_Not_Found_Error") end
  local paid, short = pay(sum_of(price_of(level, times), { items = { [level.NeedItem] = level.NeedItemNum * times } }))
  if not paid then return deny(FAULTS[short == "stamina" and short or "items"][2]) end

  local record, awards = charge(level, times), {}
  for number = 1, times do awards[number] = give(drop(level.DropSet), rule(level, "swept") or {}):battle_award() end
  emit("swept", level.ID, times)
  send("SweepLevelRes", { levelId = level.ID, sweepCount = times, awards = awards, levelBattleInfo = record,
                          costItem = paid:item_op() })
end

-- The price of the reset after `made` earlier ones; nil when no more are allowed. The events' levels go by the points
-- event's list.
local function reset_price(level, made)
  if level.EventUniqueIndex == 0 and level.BattleType ~= POINT_EVENT_LEVEL then
    local row = made < config("DailyCountRest") and find_row("ResetCostInfo", made + 1)
    return row and row.DailyCount
  end
  local event = filter(rows("PointEvent"), function(row) return clock.is_between(row.OpemTime, row.AwardEndTime) end)[1]
  return event and made < event.CountBuyMax and list_of(event.CountBuyDiamond)[made + 1]
end

function ResetLevelDailyCountReq(request)
  local level = find_row("LevelInfo", request.levelId)
  if not level then return deny("ResetDailyCount_Level_Config_Not_Found_Error") end
  if level.DailyCount == 0 then return deny("ResetDailyCount_Have_No_Count_Limit_Error") end
  local record = today(level)
  if record.battleCount < level.DailyCount then return deny("ResetDailyCount_Not_Reach_Max_Sweep_Error") end
  local price = reset_price(level, record.resetCount)
  if not price then return deny("ResetDailyCount_Reset_Config_Not_Found_Error") end
  if not pay({ diamond = price }) then return deny("ResetDailyCount_Diamond_Not_Enough_Error") end
  record.battleCount, record.resetCount = 0, record.resetCount + 1
  send("ResetLevelDailyCountRes", { levelId = level.ID, diamond = price, levelBattleInfo = record })
end

on("day", function()
  if not todays_records()[1] then return end
  account.role.dailyBattleInfo.infos = {}
  tell_counts()
end)

local SWEEP_ITEM = 227

share("adventure", function(kind)
  todays_records()
  if kind == "new" then return end
  for _, id in ipairs(list_of(row_of("BookInfo", 1).LevelIDSet)) do clear_level(id, id % 5 == 0 and 2 or 3) end
  for _, id in ipairs({ 401, 402 }) do clear_level(id, 3) end
  give({ items = { [SWEEP_ITEM] = 10 } })
end)

command("clear", "LEVEL [STARS]", "wins a level and all before it; the client sees it at its next login", function(id, stars)
  while id ~= 0 do
    clear_level(id, stars or 3)
    id = row_of("LevelInfo", id).PreLevel
  end
end)

return levels
