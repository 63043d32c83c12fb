-- Plays the moves that rules.lua has allowed, each with its answer and its group.

local buffs = require("battle.buffs")
local effects = require("battle.effects")
local field = require("battle.field")
local fighters = require("battle.fighters")
local groups = require("battle.groups")
local hands = require("battle.hands")
local rules = require("battle.rules")
local terms = require("battle.terms")
local State, Trigger = terms.State, terms.Trigger

local moves = {}

local NO_TARGET = 0xffffffff
local NORMAL_SLOT = 1
local CONFUSION_PERCENT = 50

local function index_of(target) return target and target.index or NO_TARGET end

-- Puts the reserve in the place of a front fighter, who may be dead.
function moves.exchange(leaving, entering, is_driven_out)
  local battle, position = leaving.side.battle, leaving.position
  groups.trigger(leaving, Trigger.LEAVE, entering)
  groups.run_passives(battle)
  buffs.strip(leaving)
  if leaving.barrier > 0 then
    leaving.barrier = 0
    field.tell(battle, "ShieldUpdateNotify", { heroIndex = leaving.index, shiledNum = 0 })
  end
  leaving.position, entering.position = entering.position, position
  battle.queue = filter(battle.queue, function(fighter) return fighter ~= leaving end)
  battle.is_order_changed = true
  field.tell(battle, "ChangeSubsituteNotify", { upHero = fighters.record(entering), downHeroIndex = leaving.index,
                                                 downHeroPos = position, isBlowout = is_driven_out or false })
  if leaving.hp > field.max_hp(leaving) then -- he has lost a buff that raised the maximum
    leaving.hp = field.max_hp(leaving)
    field.tell(battle, "RecoverHpNotify", { index = leaving.index, chHp = 0, currentHp = leaving.hp })
  end
  groups.update_auras(battle)
  groups.trigger(entering, Trigger.ENTRY, leaving)
  groups.run_passives(battle)
end

-- In percent: the fighter's own figure, and what his proficiency in the skill adds.
local function chance_of(cast, figure, column, special)
  local row = cast.row
  local values = row.SpecialType == special and row.SpecialTypeValue or { 0 }
  return cast.user.figures[figure] + field.bonus(cast.user, column)
    + (values[cast.skill.proficiency] or values[#values])
end

local function roll_luck(cast, is_paid)
  local dice, special = cast.battle.dice, terms.Special
  if not cast.battle.has_luck then return 0 end
  cast.is_critical = dice:percent(chance_of(cast, "critical", "Critical", special.CRITICAL))
  return is_paid and dice:percent(chance_of(cast, "insight", "Insight", special.INSIGHT)) and 1 or 0
end

local function with_vampirism(cast, steps)
  local amount = field.state_amount(cast.user, State.VAMPIRE)
  if amount == 0 then return steps end
  steps = slice(steps, 1, #steps)
  table.insert(steps, { "heal", amount, to = "self", when = function() return cast.dealt > 0 end })
  return steps
end

-- Only the skill that ends a phase is answered by traps, counters and assists.
local function provoke(cast, target)
  local user = cast.user
  for _, struck in ipairs(cast.struck) do
    if field.state(struck, State.COUNTER) then
      table.insert(cast.battle.follow_ups, { attacker = struck, target = user, attack_type = "Counter" })
    end
  end
  groups.spring_traps(user, "skill")
  if cast.struck[1] then groups.spring_traps(user, "strike") end
  groups.trigger(user, Trigger.SKILL, target, cast.row)
  if cast.row.Type ~= terms.SkillType.NORMAL or not contains(cast.struck, target) then return end
  for _, comrade in ipairs(field.front(user.side)) do
    if comrade ~= user then groups.trigger(comrade, Trigger.COMRADE_ATTACKS, target) end
  end
end

local function run_skill(cast, target, attack_type, cost)
  local battle, side, user = cast.battle, cast.side, cast.user
  local insight = roll_luck(cast, cost > 0)
  cast.is_critical = cast.is_critical or field.state(user, State.SURE_CRITICAL) ~= nil
  cast.targets = effects.targets_of(cast, target)
  side.mana = side.mana - cost
  local function bracket(flag)
    field.tell(battle, "UseActiveSkillNotify", {
      heroIndex = user.index, skillId = cast.row.ID, targetIndex = index_of(cast.targets[1]), attackType = attack_type,
      consumeMp = cost, insightChValue = insight, currentMp = side.mana, flag = flag,
    })
  end
  bracket(false)
  groups.resolve(cast, with_vampirism(cast, rules.skill_steps(cast.row)), rules.hit_count(cast.row))
  for _, struck in ipairs(cast.struck) do groups.trigger(struck, Trigger.HIT, user) end
  if battle.ending == user then provoke(cast, target) end
  groups.run_passives(battle)
  side.mana = math.min(side.mana + insight, terms.MAX_MANA)
  bracket(true)
end

local function can_strike(fighter)
  return field.stands(fighter) and not (field.state(fighter, State.FROZEN) or field.state(fighter, State.STUNNED)
    or field.state(fighter, State.CHARGING))
end

-- What must wait until a group is closed.
local function run_follow_ups(battle)
  while battle.follow_ups[1] do
    local next_one = table.remove(battle.follow_ups, 1)
    local driven_out, attacker = next_one.driven_out, next_one.attacker
    if driven_out then
      local reserve = battle.dice:pick(field.reserves(driven_out.side))
      if reserve and field.stands(driven_out) and not field.state(driven_out, State.CONFINED) then
        moves.exchange(driven_out, reserve, true)
      end
    elseif can_strike(attacker) and field.stands(next_one.target) then
      run_skill(rules.skill_cast(attacker, attacker.skills[NORMAL_SLOT]), next_one.target, next_one.attack_type, 0)
    end
  end
end

local function end_phase_with(cast, target, attack_type, cost)
  local battle, user = cast.battle, cast.user
  field.answer(cast.side, "UseActiveSkillRes",
               { heroIndex = user.index, skillId = cast.slot or 0, targetIndex = index_of(target), errorCode = 0 })
  battle.ending = user
  run_skill(cast, target, attack_type, cost)
  battle.ending = nil
  buffs.count_down(user)
  run_follow_ups(battle)
end

local function use_skill(user, slot, target)
  local cast, battle = rules.skill_cast(user, user.skills[slot]), user.side.battle
  local row, attack_type = cast.row, "Normal"
  cast.slot = slot
  if row.Target == terms.Target.ENEMY and field.state(user, State.CONFUSED)
    and battle.dice:percent(CONFUSION_PERCENT) then
    target = battle.dice:pick(filter(field.everybody(battle), function(fighter) return fighter ~= user end))
    attack_type = "Confuse" -- so that the client starts no cooldown
  elseif row.CD > 0 then
    user.cooldowns[row.ID] = row.CD + 1
  end
  if row.Type == terms.SkillType.ULTIMATE then user.side.tally.ultimates = user.side.tally.ultimates + 1 end
  end_phase_with(cast, target, attack_type, rules.skill_cost(user, row))
end

function moves.release_charge(user)
  buffs.drop_state(user, State.CHARGING)
  end_phase_with(rules.skill_cast(user, user.charge), nil, "Charge", 0)
end

local function play_card(user, card, target, option)
  local side, battle = user.side, user.side.battle
  local cast, cost = rules.card_cast(user, card, option), rules.card_cost(user, card)
  cast.targets = effects.targets_of(cast, target)
  remove(side.hand, "index", card.index)
  side.mana = side.mana - cost
  field.answer(side, "UseCardRes", { cardIndex = card.index, errorCode = 0 })
  local function bracket(flag)
    field.tell(battle, "UseCardNotify", { team = side.team, cardId = hands.shown_id(side, card.row), manaCost = cost,
                                          cardOptional = option, target = index_of(cast.targets[1]),
                                          currentMp = side.mana, flag = flag })
  end
  bracket(false)
  groups.resolve(cast, rules.card_steps(card.row), 1)
  groups.spring_traps(user, "card")
  groups.trigger(user, Trigger.CARD, target, card.row)
  groups.run_passives(battle)
  bracket(true)
  battle.cards_in_phase, side.tally.cards_played = battle.cards_in_phase + 1, side.tally.cards_played + 1
  run_follow_ups(battle)
end

-- Closes the phase of a fighter who does nothing more.
function moves.pass(user)
  field.answer(user.side, "PhaseEndRes", { heroIndex = user.index, errorCode = 0 })
  buffs.count_down(user, not user.side.is_own)
end

local function wait(user)
  moves.pass(user)
  field.tell(user.side.battle, "HeroWaitNotify", { index = user.index })
  groups.trigger(user, Trigger.WAIT)
end

function moves.replace(leaving, entering)
  field.answer(leaving.side, "ChangeSubsutituteRes",
               { upHeroIndex = entering.index, downHeroIndex = leaving.index, errorCode = 0 })
  moves.exchange(leaving, entering)
end

function moves.play(user, move)
  if move.card then return play_card(user, move.card, move.target, move.option) end
  if move.slot then return use_skill(user, move.slot, move.target) end
  if move.reserve then return moves.replace(user, move.reserve) end
  wait(user)
end

return moves
