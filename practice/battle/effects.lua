-- The kinds of effect that skills and cards are made of. A step is { kind, amount, ... } with the options
--   to      whom it concerns (a name of CHOICES); by default the targets of the skill or card
--   color   only those of that colour
--   when    function(cast, fighter): only if that holds
-- A cast is one use: { battle, side, user, row, power, target, targets, other, option, is_skill, is_card, ... }.

local buffs = require("battle.buffs")
local field = require("battle.field")
local fighters = require("battle.fighters")
local hands = require("battle.hands")
local hits = require("battle.hits")
local terms = require("battle.terms")
local Target = terms.Target

local effects = {}

local CHOICES = {
  targets = function(cast) return cast.targets end,
  self = function(cast) return { cast.user } end,
  other = function(cast) return { cast.other } end, -- who set off a passive skill
  allies = function(cast) return field.front(cast.side) end,
  wounded = function(cast) return { field.most_wounded(cast.side) } end,
}

-- The living whom a step concerns.
function effects.concerned(cast, step)
  return filter(CHOICES[step.to or "targets"](cast), function(fighter)
    return fighter.hp > 0 and (not step.color or field.colors(fighter) == step.color)
      and (not step.when or step.when(cast, fighter))
  end)
end

-- A number, a function of the cast, or by default the skill's power.
function effects.amount(cast, step)
  local amount = step[2] or cast.power
  return type(amount) == "function" and amount(cast) or amount
end

-- Whom the row's Target means when `chosen` was aimed at. Random ones are drawn here.
function effects.targets_of(cast, chosen)
  local kind, battle = cast.row.Target, cast.battle
  if kind == Target.RANDOM_ALLY then return { battle.dice:pick(field.front(cast.side)) } end
  if kind == Target.RANDOM_ENEMY then return { battle.dice:pick(field.front(cast.side.other)) } end
  if kind == Target.ALLIES then return field.front(cast.side) end
  if kind == Target.ENEMIES then return field.front(cast.side.other) end
  if kind == Target.ALL then return field.everybody(battle) end
  if kind == Target.EITHER_SIDE then return field.front(chosen and chosen.side or cast.side.other) end
  if kind == Target.SELF then return { cast.user or field.front(cast.side)[1] } end
  return { chosen }
end

function effects.new_cast(side, user, row, more)
  local cast = more or {}
  cast.battle, cast.side, cast.user, cast.row = side.battle, side, user, row
  cast.power, cast.dealt, cast.struck = cast.power or row.Power, 0, {}
  return cast
end

-- Kinds that change hit points or barriers, within an action: function(cast, fighter, amount).
local CHANGES = {
  damage = hits.strike,
  lose = hits.wound,
  heal = function(_, fighter, amount) hits.heal(fighter, amount) end,
  barrier = function(_, fighter, amount) hits.change_barrier(fighter, amount) end,
  finish = function(cast, fighter, most_hp)
    if fighter.hp <= most_hp then hits.wound(cast, fighter, fighter.hp) end
  end,
}

-- More hit points stay, since the client wouldn't cut them to the lower maximum.
function effects.is_cleansed(cast, fighter, buff)
  return buff.is_good == (fighter.side ~= cast.side) and buff.row.HP == 0
end

function effects.change_skill(fighter, slot, id)
  local skill = fighter.skills[slot]
  skill.id = id
  field.tell(fighter.side.battle, "ChangeSkillNtf", {
    hero_index = fighter.index, skill_index = slot, skill_id = id, skill_lv = skill.level,
    proficient_lv = skill.proficiency, skill_cd = fighter.cooldowns[id] or 0,
  })
end

-- Kinds that follow the actions and concern fighters: function(cast, fighter, step).
local ON_FIGHTERS = {
  buff = function(cast, fighter, step) buffs.lay(fighter, step[2], step[3], step.turns, cast.user) end,
  -- Allies lose their ills, enemies their blessings.
  cleanse = function(cast, fighter)
    buffs.drop(fighter, function(buff) return effects.is_cleansed(cast, fighter, buff) end)
  end,
  restore = function(cast, fighter, step) hits.restore(fighter, effects.amount(cast, step)) end,
  refresh = function(cast, fighter)
    fighter.cooldowns = {}
    field.tell(cast.battle, "SkillCdClearNotify", { index = fighter.index })
  end,
  learn = function(cast, fighter, step)
    if not contains(fighter.passives, step[2]) then table.insert(fighter.passives, step[2]) end
    field.tell(cast.battle, "AddPassiveSkllNtf", { hero_index = fighter.index, skill_id = step[2], skill_lv = 1 })
  end,
  drive_out = function(cast, fighter) table.insert(cast.battle.follow_ups, { driven_out = fighter }) end,
  assist = function(cast, fighter)
    table.insert(cast.battle.follow_ups, { attacker = cast.user, target = fighter, attack_type = "Assist" })
  end,
}

local function tell_entry(fighter, is_revival)
  local battle = fighter.side.battle
  battle.is_order_changed = true
  field.tell(battle, "DelayEntryChangeSubNtf",
             { is_self = fighter.side.is_own, is_revive = is_revival, hero_info = { fighters.record(fighter) } })
end

function effects.revivable(side)
  return filter(field.fallen(side), function(fighter) return not fighter.has_escaped and not fighter.is_crystal end)[1]
end

-- Kinds that follow the actions and concern the side or the field: function(cast, step).
local ON_SIDES = {
  mana = function(cast, step) hands.gain_mana(cast.side, step[2]) end,
  draw = function(cast, step) hands.draw(cast.side, step[2]) end,
  discard = function(cast) hands.discard_at_random(cast.side.other) end,
  cheapen = function(cast, step) hands.cheapen(cast.side, step[2]) end,
  add_cards = function(cast, step)
    for _ = 1, step[2] do table.insert(cast.side.pool, step.card) end
    hands.set_pool(cast.side, cast.side.pool)
  end,
  trap = function(cast) hands.lay_trap(cast.side, cast.row) end,
  clear_traps = function(cast) hands.clear_traps(cast.side.other) end,
  field = function(cast, step)
    cast.battle.environment = step
    cast.battle.is_order_changed = true -- of the next turn, which the client predicts
    field.tell(cast.battle, "EnvironmentChangeNotify", { environmentType = cast.row.ID })
  end,
  turn_into = function(cast, step) effects.change_skill(cast.user, cast.slot, step[2]) end,
  charge = function(cast, step)
    cast.user.charge = { id = step[2], level = cast.skill.level, proficiency = cast.skill.proficiency }
    buffs.lay(cast.user, terms.Buff.CHARGING, nil, nil, cast.user)
  end,
  rush = function(cast)
    table.insert(cast.battle.queue, 1, cast.user)
    cast.user.is_rushing, cast.battle.is_order_changed = true, true
  end,
  -- The client lets the fighter vanish by itself.
  escape = function(cast)
    cast.user.hp, cast.user.has_escaped = 0, true
    buffs.strip(cast.user)
  end,
  revive = function(cast, step)
    local fighter = effects.revivable(cast.side)
    if not fighter then return end
    fighter.hp, fighter.barrier = math.min(step[2], fighter.figures.hp), 0
    tell_entry(fighter, true)
  end,
  summon = function(cast, step)
    local position = field.free_position(cast.side)
    if not position then return end
    local figures = fighters.of_npc(step[2], { power = cast.user.figures.power })
    tell_entry(fighters.enlist(cast.side, figures, position), false)
  end,
}

function effects.concerns_side(step) return ON_SIDES[step[1]] ~= nil end

-- Tells one action and makes its changes. Only damage comes with every hit; the other changes come with the last.
function effects.act(cast, steps, is_last)
  local aim = cast.targets[1]
  field.tell(cast.battle, "ActionStartNotify", { action_target = aim and aim.index or -1,
                                                 action_skillid = hands.shown_id(cast.side, cast.row) })
  for _, step in ipairs(steps) do
    local change = CHANGES[step[1]]
    if change and (is_last or step[1] == "damage") then
      for _, fighter in ipairs(effects.concerned(cast, step)) do change(cast, fighter, effects.amount(cast, step)) end
    end
  end
end

-- Runs the steps that follow the actions.
function effects.follow(cast, steps)
  for _, step in ipairs(steps) do
    local kind = step[1]
    if ON_SIDES[kind] then
      if not step.when or step.when(cast) then ON_SIDES[kind](cast, step) end
    elseif not CHANGES[kind] then
      local apply = ON_FIGHTERS[kind] or error(("%s has a step of the unknown kind %s"):format(cast.row.Name, kind))
      for _, fighter in ipairs(effects.concerned(cast, step)) do apply(cast, fighter, step) end
    end
  end
end

return effects
