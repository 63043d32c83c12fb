-- Who stands where, what his figures are at present, and the log of messages. Nothing here decides anything.

local terms = require("battle.terms")
local State = terms.State

local field = {}

-- About how long the client shows a message, so that a countdown doesn't run while the player only watches.
local SHOW_SECONDS = { TurnStartNotify = 0.7, GetCardNotify = 0.4, ActionStartNotify = 1.2, UseCardNotify = 0.5,
                       UseActiveSkillNotify = 0.4, ChangeSubsituteNotify = 2, FatigueNotify = 2,
                       BattleNpcDialogueNtf = 2, NewInfiniteLevelNotify = 3, TrapTriggeredNotify = 0.7 }

-- The fields are kept for a reconnect, so they must share no table with the battle's state.
function field.tell(battle, name, fields)
  battle.log[#battle.log + 1] = { name = name, fields = fields }
  battle.shown_at = battle.shown_at + (SHOW_SECONDS[name] or 0)
end

-- Answers exist only for the player's side, whoever moves for it.
function field.answer(side, name, fields)
  if side.is_own then field.tell(side.battle, name, fields) end
end

function field.deadline(battle, seconds) return math.ceil(battle.shown_at) + seconds end

-- Numbers for buffs, traps and cards.
function field.next_number(battle)
  battle.last_number = battle.last_number + 1
  return battle.last_number
end

function field.stands(fighter) return fighter.hp > 0 and fighter.position <= terms.LAST_FRONT_POSITION end

local function by_position(fighters)
  table.sort(fighters, function(a, b) return a.position < b.position end)
  return fighters
end

function field.front(side) return by_position(filter(side.fighters, field.stands)) end

function field.reserves(side)
  return by_position(filter(side.fighters, function(fighter) return fighter.hp > 0 and not field.stands(fighter) end))
end

function field.everybody(battle)
  local own, enemy = field.front(battle.own), field.front(battle.enemy)
  return table.move(enemy, 1, #enemy, #own + 1, own)
end

function field.is_free(side, position) return not find(field.front(side), "position", position) end

function field.free_position(side)
  for position = 0, terms.LAST_FRONT_POSITION do
    if field.is_free(side, position) then return position end
  end
end

-- The dead whose place in the front row nobody has taken.
function field.fallen(side)
  return filter(side.fighters, function(fighter)
    return fighter.hp == 0 and fighter.position <= terms.LAST_FRONT_POSITION and field.is_free(side, fighter.position)
  end)
end

function field.is_beaten(side)
  for _, fighter in ipairs(side.fighters) do
    if fighter.hp > 0 and not fighter.is_crystal then return false end
  end
  return true
end

function field.fighter(battle, index)
  return find(battle.own.fighters, "index", index) or (find(battle.enemy.fighters, "index", index))
end

-- The first buff of that state.
function field.state(fighter, state)
  for _, buff in ipairs(fighter.buffs) do
    if buff.row.StateType == state and not buff.is_spent then return buff end
  end
end

function field.state_amount(fighter, state)
  local sum = 0
  for _, buff in ipairs(fighter.buffs) do
    if buff.row.StateType == state then sum = sum + buff.amount end
  end
  return sum
end

-- What the buffs add to a column of BuffInfo; ills subtract.
function field.bonus(fighter, column)
  local sum = 0
  for _, buff in ipairs(fighter.buffs) do
    if buff.row[column] ~= 0 then sum = sum + (buff.is_good and buff.amount or -buff.amount) end
  end
  return sum
end

function field.max_hp(fighter) return math.max(1, fighter.figures.hp + field.bonus(fighter, "HP")) end
function field.wounds(fighter) return math.max(0, field.max_hp(fighter) - fighter.hp) end
function field.speed(fighter) return math.max(0, fighter.figures.speed + field.bonus(fighter, "Speed")) end

function field.armor(fighter)
  local limit = terms.MAX_ARMOR + field.bonus(fighter, "ArmorMaxUp")
  return math.max(0, math.min(fighter.figures.armor + field.bonus(fighter, "Armor"), limit))
end

-- The main colour, and the second one or 0.
function field.colors(fighter)
  local dye, second = field.state(fighter, State.DYED), field.state(fighter, State.SECOND_COLOR)
  return dye and dye.row.Color or fighter.figures.color, second and second.row.Color or 0
end

function field.most_wounded(side)
  local most
  for _, fighter in ipairs(field.front(side)) do
    if not most or field.wounds(fighter) > field.wounds(most) then most = fighter end
  end
  return most
end

return field
