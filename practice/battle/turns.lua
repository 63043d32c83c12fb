-- The course of a turn. It runs in the battle's coroutine, which yields a question whenever the player must decide.

local buffs = require("battle.buffs")
local effects = require("battle.effects")
local field = require("battle.field")
local fighters = require("battle.fighters")
local goals = require("battle.goals")
local groups = require("battle.groups")
local hands = require("battle.hands")
local moves = require("battle.moves")
local opponent = require("battle.opponent")
local terms = require("battle.terms")
local Buff, Rule, State, Trigger = terms.Buff, terms.Rule, terms.State, terms.Trigger

local turns = {}

local OPENING_HAND = 3
local FIRST_TIRING_TURN = 12
-- Rows of NPCTalkInfo, by NPC: on meeting, and at half of his hit points.
local BOSS_LINES = { [2005] = { 1, 4 }, [2030] = { 3, 4 }, [2031] = { 3, 6 }, [2032] = { 1, 6 }, [2033] = { 3, 5 } }

local function indices(list) return map(list, function(fighter) return fighter.index end) end

local function order_of_turn(battle)
  local order = filter(field.everybody(battle), function(fighter) return not fighter.is_crystal end)
  local favoured = (battle.speed_random + battle.turn) % 2
  table.sort(order, function(a, b)
    if battle.is_reversed then a, b = b, a end
    if field.speed(a) ~= field.speed(b) then return field.speed(a) > field.speed(b) end
    if a.side ~= b.side then return a.side.team == favoured end
    return a.position < b.position
  end)
  return order
end

local function fill_places(side)
  for _, fallen in ipairs(field.fallen(side)) do
    if not field.reserves(side)[1] then return end
    local deadline = field.deadline(side.battle, terms.CHOICE_SECONDS)
    field.tell(side.battle, "SelectSubsituteNotify",
               { startReplaceTeam = side.team, deadHeroIndex = fallen.index, endTime = deadline })
    local chosen = side.is_own and coroutine.yield({ kind = "substitute", fighter = fallen, deadline = deadline })
    moves.replace(fallen, chosen or opponent.choose_reserve(side))
  end
end

local function let_bosses_talk(battle)
  for _, enemy in ipairs(battle.level and battle.level.IsNpcTalk == 1 and field.front(battle.enemy) or {}) do
    local lines, due = BOSS_LINES[enemy.figures.id], enemy.hp * 2 <= enemy.figures.hp and 2 or 1
    if lines and due > (enemy.lines_said or 0) then
      enemy.lines_said = due
      field.tell(battle, "BattleNpcDialogueNtf", { hero_id = enemy.index, dialogue_id = lines[due] })
    end
  end
end

-- What follows every phase and every stage of a turn. Returns the outcome once there is one.
local function settle(battle)
  groups.run_passives(battle)
  local outcome = goals.outcome(battle)
  if outcome then return outcome end
  fill_places(battle.enemy)
  fill_places(battle.own)
  let_bosses_talk(battle)
end

local function open_turn(battle)
  battle.turn, battle.turns_played = battle.turn + 1, battle.turns_played + 1
  battle.is_reversed = battle.environment.is_reversed or false
  groups.update_auras(battle) -- auras of fighters who have just entered change speeds, and so the order
  battle.queue, battle.is_order_changed = order_of_turn(battle), false
  field.tell(battle, "TurnStartNotify",
             { roundCount = battle.turn, actionSequence = indices(battle.queue), bReverse = battle.is_reversed })
  local gains = rows("ManaAddInfo")
  local gain = row_of("ManaAddInfo", math.min(battle.turn, #gains - 1), "Turn")
  for _, side in ipairs({ battle.own, battle.enemy }) do
    hands.gain_mana(side, battle.endless and gain.AddManaInfinite or gain.AddMana, true)
    hands.draw(side, battle.turn == 1 and (side.line_up.opening_hand or OPENING_HAND) or 1, true)
  end
end

-- For those who came with their line-up, at the start of the battle or later.
local function greet_newcomers(battle)
  for _, side in ipairs({ battle.own, battle.enemy }) do
    for _, fighter in ipairs(side.greeted ~= side.fighters and side.fighters or {}) do
      local slot, id = fighters.awakened_skill(fighter.figures)
      if slot then effects.change_skill(fighter, slot, id) end
      groups.trigger(fighter, Trigger.BATTLE_START)
      groups.trigger(fighter, Trigger.ENTRY)
    end
    side.greeted = side.fighters
  end
end

local function tire(battle)
  for _, side in ipairs(battle.turn >= FIRST_TIRING_TURN and { battle.own, battle.enemy } or {}) do
    if #side.pool == 0 and field.front(side)[1] then
      side.fatigue = side.fatigue + 1
      field.tell(battle, "FatigueNotify", { team = side.team, is_add = true })
      groups.run_rule(field.front(side)[1], Rule.FATIGUE, side.fatigue)
    end
  end
end

local function start_of_turn(battle)
  groups.run_level_skills(battle, Trigger.TURN_START)
  groups.trigger_all(battle, Trigger.TURN_START)
end

local function next_move(battle, fighter, question)
  if fighter.side.is_own and not fighter.figures.is_npc and not question.is_automatic then
    local move = coroutine.yield(question)
    if move then return move end
    question.is_automatic = true
  end
  local script = not fighter.side.is_own and battle.setup.enemy_move
  return script and script(fighter) or opponent.choose_move(fighter)
end

local function act(battle, fighter, deadline)
  if field.state(fighter, State.STUNNED) then return moves.play(fighter, { waits = true }) end
  if field.state(fighter, State.CHARGING) and not field.state(fighter, State.FROZEN) then
    return moves.release_charge(fighter)
  end
  local question = { kind = "move", fighter = fighter, deadline = deadline }
  repeat
    local move = next_move(battle, fighter, question)
    moves.play(fighter, move)
    if not move.card then return end
  until fighter.hp == 0 or goals.outcome(battle)
  moves.pass(fighter)
end

local function play_phase(battle, fighter)
  local deadline = field.deadline(battle, terms.PHASE_SECONDS)
  if fighter.side.line_up.has_full_mana then hands.gain_mana(fighter.side, terms.MAX_MANA) end
  battle.acting, battle.cards_in_phase = fighter, 0
  field.tell(battle, "PhaseStartNotify", { heroIndex = fighter.index, isRush = fighter.is_rushing,
                                           phaseEndTime = deadline })
  fighter.is_rushing = nil
  for id, left in pairs(fighter.cooldowns) do fighter.cooldowns[id] = math.max(left - 1, 0) end
  buffs.drop_state(fighter, State.DEFENDING)
  groups.trigger(fighter, Trigger.PHASE_START)
  groups.run_passives(battle)
  act(battle, fighter, deadline)
  battle.acting = nil
  groups.trigger(fighter, Trigger.PHASE_END)
  if field.state(fighter, State.AGAIN) then
    buffs.drop_state(fighter, State.AGAIN)
    table.insert(battle.queue, 1, fighter)
    battle.is_order_changed = true
  end
end

local function play_phases(battle)
  while true do
    battle.queue = filter(battle.queue, field.stands)
    if not battle.queue[1] then return end
    if battle.is_order_changed then
      battle.is_order_changed = false
      field.tell(battle, "ActionSequenceNotify", { leftSequence = indices(battle.queue), unsorted = true,
                                                   isReverse = battle.environment.is_reversed or false })
    end
    play_phase(battle, table.remove(battle.queue, 1))
    if settle(battle) then return end
  end
end

local function end_of_turn(battle)
  for _, fighter in ipairs(field.everybody(battle)) do
    local mending, poison = buffs.with_id(fighter, Buff.MENDING), field.state_amount(fighter, State.POISONED)
    if mending then
      groups.run_rule(fighter, Rule.MENDING, mending.amount)
      buffs.destroy(battle, mending)
    end
    if poison > 0 then groups.run_rule(fighter, Rule.POISON, poison) end
  end
  groups.trigger_all(battle, Trigger.TURN_END)
end

local STAGES = {
  open_turn,
  greet_newcomers,
  tire,
  start_of_turn,
  function(battle) groups.run_pet(battle.own) end,
  function(battle) groups.run_pet(battle.enemy) end,
  play_phases,
  end_of_turn,
  function(battle) groups.run_level_skills(battle, Trigger.TURN_END) end,
  play_phases, -- the phase of a reserve who replaces a fighter killed by poison
}

-- Plays turns until one side has won, and returns the outcome.
function turns.play(battle)
  while true do
    for _, stage in ipairs(STAGES) do
      stage(battle)
      local outcome = settle(battle)
      if outcome then return outcome end
    end
    local outcome = goals.outcome_after_turn(battle)
    if outcome then return outcome end
  end
end

return turns
