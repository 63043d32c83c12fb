-- The endless mode: floor after floor, with a gift in between and the offer of a revival after a defeat. Like
-- turns.lua it runs in the battle's coroutine.

local buffs = require("battle.buffs")
local enemies = require("battle.enemies")
local field = require("battle.field")
local groups = require("battle.groups")
local hands = require("battle.hands")
local hits = require("battle.hits")
local sides = require("battle.sides")
local turns = require("battle.turns")

local endless = {}

local GIFTS_OFFERED = 3
local REVIVAL_SECONDS = 20 -- the client counts them itself and then gives up; the deadline is for one that is gone
local RESTED_SHARE = 4 -- a fourth of the hit points comes back between two floors

-- The next level of each group of gifts.
local function gifts_within_reach(battle)
  return map(list_of(battle.endless.BuffGroupID), function(group)
    local owned = battle.own.gifts[group]
    local level = owned and row_of("BuffInfo", owned).GroupIndex or 0
    local row = find(rows_with("BuffInfo", "GroupID", group), "GroupIndex", level + 1)
    return row and row.ID
  end)
end

local function offer_gift(battle)
  local offer = battle.dice:sample(gifts_within_reach(battle), GIFTS_OFFERED)
  if not offer[1] then return end
  field.tell(battle, "BuffSelectNotify", { buffIds = offer })
  local choice = coroutine.yield({ kind = "gift", count = #offer }) or 1
  field.tell(battle, "BuffSelectRes", { index = choice - 1, errorCode = 0 })
  battle.own.gifts[row_of("BuffInfo", offer[choice]).GroupID] = offer[choice]
  groups.update_auras(battle)
end

local function rest(battle)
  local own = battle.own
  for _, hero in ipairs(own.fighters) do
    if battle.endless.DelBuff == 1 then buffs.drop(hero, function(buff) return buff.row.HP == 0 end) end
    if hero.hp > 0 then hits.restore(hero, field.max_hp(hero) // RESTED_SHARE) end
  end
  local pool = copy(own.line_up.deck)
  for _, card in ipairs(own.hand) do
    for position, id in ipairs(pool) do
      if id == card.row.ID then
        table.remove(pool, position)
        break
      end
    end
  end
  hands.set_pool(own, pool)
  own.fatigue = 0
end

local function next_floor(battle)
  for _, enemy in ipairs(battle.enemy.fighters) do
    enemy.hp = 0 -- a floor can be won while a crystal still stands
    buffs.strip(enemy)
  end
  hands.clear_traps(battle.enemy)
  rest(battle)
  offer_gift(battle)
  sides.take_line_up(battle.enemy, enemies.of_floor(battle.level, battle.floors_won + 1))
  field.tell(battle, "NewInfiniteLevelNotify", { levelNum = battle.floors_won + 1,
                                                 teamInfo = sides.record(battle.enemy) })
  if battle.endless.ResetTurn == 1 then battle.turn = 0 end
end

local function offer_revival(battle)
  if battle.endless.CanRevive == 0 or not field.is_beaten(battle.own) then return false end
  field.tell(battle, "ReviveCountdownNotify", { countdownSeconds = REVIVAL_SECONDS })
  if not coroutine.yield({ kind = "revival", deadline = field.deadline(battle, 2 * REVIVAL_SECONDS) }) then
    return false
  end
  battle.own.last_index, battle.own.fatigue = battle.own.fighters[1].index - 1, 0
  sides.muster(battle.own)
  field.tell(battle, "ReviveNotify", { ownTeam = sides.record(battle.own) })
  return true
end

function endless.play(battle)
  while true do
    local outcome = turns.play(battle)
    if outcome ~= "win" and not offer_revival(battle) then return outcome end
    if field.is_beaten(battle.enemy) then
      battle.floors_won = battle.floors_won + 1
      if battle.floors_won == #battle.endless.TeamSet then return "win" end
      next_floor(battle)
    end
  end
end

return endless
