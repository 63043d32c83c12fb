-- Both towers. Their requests can't be told apart, so one rule charges both: each floor costs its stamina, and one that is
-- cleared a key too. The climb starts over each week; floors reached in earlier weeks can then be swept.

local awards = require("answers.battle_awards")
local levels = require("answers.pve.levels")
local modes = require("battle.modes")

local TOWER = 104 -- BattleType

local function floor_of(level) return row_of("TowerInfo", level.ID, "LevelID") end
local function is_next(level) return floor_of(level).ID == stat("MaxTowerFloor") + 1 end

local function first_rewards(level)
  local floor = floor_of(level)
  local items = { [floor.Bonus2] = floor.Bonus2num }
  items[floor.Bonus3] = (items[floor.Bonus3] or 0) + floor.Bonus3num
  return sum_of(currency(floor.Bonus1, floor.Bonus1num), { items = items })
end

local function climb()
  add_stat("MaxTowerFloor")
  add_stat("TotalTowerWinNu")
end

local function recover_keys()
  local gained, due = recovered(stat("TowerKey"), config("MaxKeyNum"), stat("NextTowerKeyTime"), config("KeyRecoverTime"))
  if gained > 0 then add_stat("TowerKey", gained) end
  if due ~= stat("NextTowerKeyTime") then set_stat("NextTowerKeyTime", due) end
end
on("second", recover_keys)

levels.define(TOWER, {
  check = function(level, times, request)
    local floor = floor_of(level).ID
    if floor > stat("MaxTowerFloor") + 1 or request and request.towerId ~= floor then return "locked" end
    if is_next(level) then return times > 1 and "count" end
    return stat("TowerKey") < times and "items"
  end,
  charge = function(level, times)
    if is_next(level) then return end
    add_stat("TowerKey", -times)
    recover_keys()
  end,
  can_sweep = function(level)
    return levels.stars(level.ID) == 3 or is_next(level) and floor_of(level).ID <= stat("CurSweepTowerEventMax")
  end,
  swept = function(level)
    if not is_next(level) then return nil end
    climb()
    return first_rewards(level)
  end,
})

awards.override("TowerEvent", function(battle, result)
  local level = battle.level
  if level.BattleType ~= TOWER or not result.won or not is_next(level) then return nil end
  return { firstAward = sum_of(first_rewards(level), { exp = row_of("DropInfo", level.DropSet).Exp }) }
end)

modes.register("TowerEvent", {
  finish = function(battle, result)
    if battle.level.BattleType == TOWER and result.won and is_next(battle.level) then climb() end
  end,
})

on("week", function()
  if stat("MaxTowerFloor") == 0 then return end
  raise_stat("CurSweepTowerEventMax", stat("MaxTowerFloor"))
  set_stat("MaxTowerFloor", 0)
end)

-- He reached the fifth floor last week, and has climbed two of them again.
share("towers", function(kind)
  set_stat("TowerKey", config("MaxKeyNum"))
  if kind == "new" then return end
  for floor, stars in ipairs({ 3, 3, 2, 2, 1 }) do clear_level(row_of("TowerInfo", floor).LevelID, stars) end
  set_stat("CurSweepTowerEventMax", 5)
  set_stat("MaxTowerFloor", 2)
  set_stat("TotalTowerWinNu", 7)
end)
