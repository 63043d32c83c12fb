-- The daily modes: the gold and fragment challenges, the weekday event, the cake levels, the abyss and the claw machine.

local awards = require("answers.battle_awards")
local levels = require("answers.pve.levels")
local modes = require("battle.modes")

local GOLD, FRAGMENT, WEEKDAY, CAKE, ABYSS = 101, 102, 103, 105, 106 -- BattleType
local WEEKDAY_TICKET, GAME_COIN, ABYSS_TICKET = 71, 307, 600
local DAILY_SUPPLIES = { [WEEKDAY_TICKET] = 2, [GAME_COIN] = 2 } -- each day fills up to these
local CLAW_GATE = 12 -- UnlockSetInfo
local PAY_STEP, PRIZE_STEP = 1, 2

for battle_type, statistic in pairs({ [GOLD] = "Daily_Gold_ChallengeTime", [FRAGMENT] = "Daily_Fragment_ChallengeTime" }) do
  levels.define(battle_type, {
    check = function(_, times) return stat(statistic) + times > config("GoldChallengeLimit") and "count" end,
    charge = function(_, times) add_stat(statistic, times) end,
    can_sweep = function(level) return level_cleared(level.ID) end,
  })
end

levels.define(WEEKDAY, {
  check = function(level)
    return not contains(list_of(row_of("DailyEventInfo", clock.weekday() - 1, "Weekday").LevelId), level.ID) and "closed"
  end,
  price = function(level, times) return { items = { [level.CostItem] = times }, stamina = level.Stamina * times } end,
})

local function each_of(items, count)
  local goods = { items = {} }
  for _, id in ipairs(list_of(items)) do goods.items[id] = count end
  return goods
end

-- The first wins of a day bring what the cake's row shows.
modes.register("Normal_Pve", {
  finish = function(battle, result, fields)
    if battle.level.BattleType ~= CAKE or not result.won then return end
    if stat("Daily_Fetter_Event_Count") >= config("CakeChallengeLimit") then return end
    add_stat("Daily_Fetter_Event_Count")
    local cake = row_of("CakeChallengeInfo", battle.level.ID, "LevelID")
    fields.pveAward.extraAward = give(each_of(cake.ItemShow, cake.ID)):battle_award()
  end,
})

local function descent_of(level) return row_of("InfiniteInfo", level.InfiniteID) end

levels.define(ABYSS, {
  check = function(level) return not hero_of(descent_of(level).HeroID) and "team" end,
  price = function(level)
    if stat("Daily_Abyss_Num") < config("Slevel") then return {} end
    return { items = { [descent_of(level).NeedItem] = descent_of(level).NeedItemNum } }
  end,
  charge = function() add_stat("Daily_Abyss_Num") end,
})

awards.override("InifiniteEvent", function(battle, result, is_first)
  if battle.level.BattleType ~= ABYSS or not result.won then return nil end
  local descent, amounts = descent_of(battle.level), row_of("DropInfo", battle.level.DropSet)
  local goods = sum_of(each_of(descent.Drop, descent.Difficulty), { gold = amounts.Gold, exp = amounts.Exp })
  return { [is_first and "firstAward" or "repeatedAward"] = goods }
end)

local function claw() return books("claw machine", { is_paid = false }) end

local function prize_of(row)
  local roll, counts = chance:int(1, 100), list_of(row.ItemNum)
  for position, rate in ipairs(list_of(row.ItemRate)) do
    roll = roll - rate
    if roll <= 0 then return { items = { [row.ItemID] = counts[position] } } end
  end
  return { items = { [row.ItemID] = counts[1] } }
end

function GrabPieceReq(request)
  if request.step == PAY_STEP then
    local paid = is_open(CLAW_GATE) and pay({ items = { [GAME_COIN] = 1 } })
    if not paid then return deny(1) end
    claw().is_paid = true
    add_stat("Daily_Fragment_ChallengeTime")
    return send("GrabPieceRes", { step = PAY_STEP, subCoin = paid:item_op() })
  end
  local row = find_row("UFOCatcherInfo", request.itemId, "ItemID")
  if request.step ~= PRIZE_STEP or not claw().is_paid or request.itemId ~= 0 and not row then return deny(2) end
  claw().is_paid = false
  send("GrabPieceRes", { step = PRIZE_STEP, itemId = request.itemId, addItem = row and give(prize_of(row)):item_op() })
end

supply_daily(CLAW_GATE, function() return DAILY_SUPPLIES end)

share("daily modes", function(kind)
  if kind ~= "new" then give({ items = { [GAME_COIN] = 8, [ABYSS_TICKET] = 6 } }) end
end)
