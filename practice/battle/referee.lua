-- One battle, without a connection: it takes decisions and writes messages into `battle.log`.
--
-- A setup: { own = line-up, enemy = line-up, match_type, seed } and, if wanted,
--   level        a row of LevelInfo: its goal, its passive skill, its floors
--   last_turn    after which the battle is lost or, without a level, drawn
--   has_luck     false for a battle without critical hits and insight
--   enemy_move   function(fighter): a move (rules.lua) in the place of the opponent's choice, or nil

local endless = require("battle.endless")
local field = require("battle.field")
local goals = require("battle.goals")
local hands = require("battle.hands")
local sides = require("battle.sides")
local turns = require("battle.turns")

local referee = {}

local RESULTS = { win = "Match_Win", lose = "Match_Lose", draw = "Match_Draw" }

function referee.new(setup)
  local level, dice = setup.level, chance.new(setup.seed)
  local battle = {
    setup = setup, level = level, dice = dice, log = {}, shown_at = 0, last_number = 0,
    turn = 0, turns_played = 0, floors_won = 0, cards_in_phase = 0, speed_random = dice:int(0, 1),
    queue = {}, pending = {}, follow_ups = {}, newly_fallen = {}, auras = {}, environment = {},
    has_luck = setup.has_luck ~= false, quarry = goals.quarry(level), level_skill = level and level.LevelPassive or 0,
    is_school = level and level.Star ~= 0, endless = level and find_row("InfiniteInfo", level.InfiniteID),
  }
  local own_team = level and E.TeamA or dice:int(E.TeamA, E.TeamB)
  battle.own = sides.new(battle, setup.own, own_team, true)
  battle.enemy = sides.new(battle, setup.enemy, 1 - own_team, false)
  battle.own.other, battle.enemy.other = battle.enemy, battle.own
  battle.opening = {
    ownTeamId = own_team, ownTeam = sides.record(battle.own), enemyTeam = sides.record(battle.enemy),
    matchType = setup.match_type, levelId = level and level.ID or 0, speedRandom = battle.speed_random,
    sceneRandom = dice:int(0, 999),
  }
  battle.course = coroutine.create(function() return (battle.endless and endless or turns).play(battle) end)
  return battle
end

-- Ends the battle at once. `battle.result` is then
--   { outcome = "win" | "lose" | "draw", won, surrendered, turns, floors_won, challenges = { 1, 3 }, tally }
-- with the player's tally of kills, damage, healing, cards_played, card_damage, ultimates, pet_skills and traps_sprung.
function referee.decide(battle, outcome, surrendered)
  battle.question = nil
  battle.result = {
    outcome = outcome, won = outcome == "win", surrendered = surrendered or false, turns = battle.turns_played,
    floors_won = battle.floors_won, challenges = outcome == "win" and goals.challenges_met(battle) or {},
    tally = battle.own.tally,
  }
end

-- Starts the battle, or answers `battle.question`, and plays on to the next question or to `battle.result`.
--   { kind = "move", fighter }         a move that rules.refusal allows; nil lets the opponent's logic play the phase
--   { kind = "substitute", fighter }   a living reserve; nil takes the healthiest
--   { kind = "gift", count }           a number from 1 to count; nil takes the first
--   { kind = "revival" }               whether it was paid for
function referee.go_on(battle, decision)
  local is_sound, value = coroutine.resume(battle.course, decision)
  if not is_sound then
    error(debug.traceback(battle.course, ("%s (battle of seed %d)"):format(value, battle.setup.seed)), 0)
  end
  if coroutine.status(battle.course) == "dead" then return referee.decide(battle, value) end
  battle.question = value
end

-- Plays a whole battle by the opponent's logic on both sides.
function referee.play_out(setup)
  local battle = referee.new(setup)
  repeat referee.go_on(battle) until battle.result
  return battle
end

-- The fields of BattleEndNotify that don't depend on the mode.
function referee.ending(battle)
  local result = battle.result
  return {
    result = RESULTS[result.outcome], matchType = battle.setup.match_type, isSurrender = result.surrendered,
    winTeam = (result.won and battle.own or battle.enemy).team,
    infiteFloorNum = battle.endless and math.min(result.floors_won + 1, #battle.endless.TeamSet) or 0, -- reached
    battleHeros = map(battle.own.fighters, function(fighter) return fighter.figures.id end),
  }
end

-- What a client gets from a finished battle, as a list of { name, fields }: the stuff of a replay.
function referee.record(battle)
  local messages = { { name = "BattleStartNotify", fields = {} },
                     { name = "BattleInfoExNotify", fields = battle.opening },
                     { name = "LoadingFinishNotify", fields = {} } }
  table.move(battle.log, 1, #battle.log, #messages + 1, messages)
  table.insert(messages, { name = "BattleEndNotify", fields = referee.ending(battle) })
  return messages
end

local function numbers(list, number_of)
  local sorted = map(list, number_of)
  table.sort(sorted)
  return "[" .. table.concat(sorted, " ") .. "]"
end

local function row_id(thing) return thing.row.ID end

-- The skills that cool down, each followed by its phases in two digits.
function referee.cooling(cooldowns)
  local skills = {}
  for id, left in sorted_pairs(cooldowns) do skills[#skills + 1] = left > 0 and id * 100 + left or nil end
  return "[" .. table.concat(skills, " ") .. "]"
end

-- What the client must show once it has played the whole log: a line for each side, then one for each of its fighters
-- by index. Ids are sorted; of the enemy's hand only the size is known, and his traps are all the same.
--   own mana 3 pool 14 hand [37 3001] traps [3011]
--   101 position 0 hp 20/31 barrier 0 buffs [4013 4028] cooling [1001202]
--   enemy mana 3 pool 15 hand 3 traps []
function referee.truth(battle)
  local lines = {}
  for _, side in ipairs({ battle.own, battle.enemy }) do
    local function trap_id(trap) return hands.shown_id(side, trap.row) end
    lines[#lines + 1] = ("%s mana %d pool %d hand %s traps %s"):format(side.is_own and "own" or "enemy", side.mana,
      #side.pool, side.is_own and numbers(side.hand, row_id) or #side.hand, numbers(side.traps, trap_id))
    for _, fighter in ipairs(side.fighters) do
      lines[#lines + 1] = ("%d position %d hp %d/%d barrier %d buffs %s cooling %s"):format(fighter.index,
        fighter.position, fighter.hp, field.max_hp(fighter), fighter.barrier, numbers(fighter.buffs, row_id),
        referee.cooling(fighter.cooldowns))
    end
  end
  return table.concat(lines, "\n")
end

return referee
