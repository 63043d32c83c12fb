-- Chooses moves, for the enemy and for the player on auto battle. It weighs each step of a skill or card in hit points,
-- so a new row needs nothing here, and a new kind of effect one line.

local buffs = require("battle.buffs")
local effects = require("battle.effects")
local field = require("battle.field")
local hits = require("battle.hits")
local rules = require("battle.rules")
local terms = require("battle.terms")
local Buff, State, Target = terms.Buff, terms.State, terms.Target

local opponent = {}

local MANA_WORTH = 1.2
local KILL_WORTH, LOSS_WORTH = 6, 12

-- What a buff is worth to the side that lays it, for each point of its amount; 2 where nothing is said.
local BUFF_WORTHS = { [Buff.FROZEN] = 6, [Buff.STUNNED] = 7, [Buff.AGAIN] = 7, [Buff.DIVINE] = 4,
                      [Buff.DOUBLE_DAMAGE] = 7, [Buff.DEFENDING] = 1.4, [Buff.SILENCED] = 1.8, [Buff.CONFUSED] = 3,
                      [Buff.SLOW] = 0.4, [Buff.EMPOWERED] = 1.3, [Buff.WEAK] = 0.8, [Buff.MENDING] = 0.5,
                      [Buff.HALE] = 0.8, [Buff.POISON_PROOF] = 0.3, [Buff.FROST_PROOF] = 0.3,
                      [Buff.SILENCE_PROOF] = 0.3, [Buff.FREE] = 0.3 }
local BUFFS_FOR_SKILLS = { Buff.EMPOWERED, Buff.DOUBLE_DAMAGE, Buff.LIGHT_HANDED }

local function health(fighter) return fighter.hp / field.max_hp(fighter) end

local function harm(cast, fighter, amount)
  local left, is_own = fighter.hp + fighter.barrier, fighter.side == cast.side
  local worth = math.min(amount, left) * (1.25 - health(fighter) / 4)
  if amount >= left then worth = worth + (is_own and LOSS_WORTH or KILL_WORTH) end
  if is_own then return -worth end
  return fighter.figures.id == cast.battle.quarry and worth * 1.5 or worth
end

-- Whether the buff would end before it could make a difference.
local function is_wasted(fighter, id)
  if id == Buff.SILENCED then return not (fighter.side.hand[1] or fighter.side.pool[1]) end
  return contains(BUFFS_FOR_SKILLS, id) and field.state(fighter, State.FROZEN) ~= nil
end

local function help(cast, fighter, worth) return fighter.side == cast.side and worth or -worth end

-- function(cast, fighter, step)
local ON_FIGHTERS = {
  damage = function(cast, fighter, step)
    local count = rules.hit_count(cast.row) - (field.state(fighter, State.DIVINE) and 0.7 or 0)
    return harm(cast, fighter, hits.damage_of(cast, fighter, effects.amount(cast, step)) * count)
  end,
  lose = function(cast, fighter, step) return harm(cast, fighter, effects.amount(cast, step)) end,
  finish = function(cast, fighter, step) return fighter.hp <= 2 * step[2] and harm(cast, fighter, step[2]) or 0 end,
  heal = function(cast, fighter, step)
    local healed = math.min(effects.amount(cast, step), field.wounds(fighter))
    return help(cast, fighter, healed * (1.3 - health(fighter) * 0.7))
  end,
  barrier = function(cast, fighter, step) return help(cast, fighter, effects.amount(cast, step) * 0.6) end,
  buff = function(_, fighter, step)
    local id = step[2]
    if buffs.is_proof(fighter, id) or is_wasted(fighter, id) then return 0 end
    if not step[3] and buffs.with_id(fighter, id) then return 0 end -- it wouldn't grow
    return (BUFF_WORTHS[id] or 2) * (step[3] or 1)
  end,
  cleanse = function(cast, fighter)
    return 2.5 * #buffs.on(fighter, function(buff) return effects.is_cleansed(cast, fighter, buff) end)
  end,
  learn = function(_, fighter, step) return contains(fighter.passives, step[2]) and 0 or 5 * health(fighter) end,
}

-- function(cast, step); 3 where nothing is said.
local ON_SIDES = {
  mana = function(cast, step) return math.min(step[2], terms.MAX_MANA - cast.side.mana) * MANA_WORTH * 1.6 end,
  draw = function(cast, step) return 2 * math.min(step[2], #cast.side.pool, terms.MAX_HAND + 1 - #cast.side.hand) end,
  discard = function(cast) return cast.side.other.hand[1] and 3 or 0 end,
  cheapen = function(cast) return (#cast.side.hand - 1) * MANA_WORTH end,
  trap = function() return 6 end,
  clear_traps = function(cast) return 4 * #cast.side.other.traps end,
  field = function(cast, step) return cast.battle.environment == step and 0 or 4 end,
  turn_into = function() return 0 end,
  charge = function(cast) return cast.power * 0.6 end,
  escape = function(cast) return health(cast.user) < 0.35 and 20 or 0 end,
  revive = function(cast, step) return effects.revivable(cast.side) and step[2] + KILL_WORTH or 0 end,
  summon = function(cast) return #field.front(cast.side) < 3 and 12 or 0 end,
}

local function worth_of_step(cast, step)
  if effects.concerns_side(step) then
    if step.when and not step.when(cast) then return 0 end
    return ON_SIDES[step[1]] and ON_SIDES[step[1]](cast, step) or 3
  end
  local worth, weigh = 0, ON_FIGHTERS[step[1]]
  for _, fighter in ipairs(effects.concerned(cast, step)) do
    worth = worth + (weigh and weigh(cast, fighter, step) or 1)
  end
  return worth
end

-- Gives the move its `cost` and its `gain`, which is its worth less that of the mana.
local function weigh(user, move)
  local cast = move.card and rules.card_cast(user, move.card, move.option)
    or rules.skill_cast(user, user.skills[move.slot])
  cast.targets = effects.targets_of(cast, move.target)
  local worth = 0
  for _, step in ipairs(move.card and rules.card_steps(cast.row) or rules.skill_steps(cast.row)) do
    worth = worth + worth_of_step(cast, step)
  end
  if cast.row.Target == Target.RANDOM_ENEMY then worth = worth * 0.9 end
  move.cost = move.card and rules.card_cost(user, move.card) or rules.skill_cost(user, cast.row)
  -- Mana that would overflow in the next turn is cheap. A little chance keeps equal battles apart.
  local price = user.side.mana > terms.MAX_MANA / 2 and MANA_WORTH / 2 or MANA_WORTH
  move.gain = worth * cast.battle.dice:int(85, 115) / 100 - move.cost * price
end

local function best_of(moves, fits)
  local best
  for _, move in ipairs(moves) do
    if move.gain > 0 and fits(move) and (not best or move.gain > best.gain) then best = move end
  end
  return best
end

function opponent.choose_reserve(side)
  local best
  for _, reserve in ipairs(field.reserves(side)) do
    if not best or reserve.hp > best.hp then best = reserve end
  end
  return best
end

-- A hero who is nearly down sometimes makes way for a fresh one.
local function retreat(user)
  local reserve = not user.figures.is_npc and health(user) < 0.25 and opponent.choose_reserve(user.side)
  local move = reserve and health(reserve) > 0.7 and { reserve = reserve }
  return move and not rules.refusal(user, move) and user.side.battle.dice:percent(40) and move
end

function opponent.choose_move(user)
  local side, moves = user.side, rules.moves(user)
  for _, move in ipairs(moves) do weigh(user, move) end
  -- Each comrade who has yet to act keeps the mana for a normal attack.
  local waiting = filter(side.battle.queue, function(fighter) return fighter.side == side and fighter.hp > 0 end)
  local spare = math.max(side.mana - #waiting, math.min(side.mana, 1))
  local skill = best_of(moves, function(move) return move.slot and move.cost <= spare end)
  local card = best_of(moves, function(move)
    if not move.card then return false end
    return move.cost + (skill and skill.cost or 0) <= spare or move.cost < spare and move.gain > skill.gain
  end)
  return card or retreat(user) or skill or { waits = true }
end

return opponent
