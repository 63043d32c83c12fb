-- When a battle is decided, and which challenges of its level were met.

local field = require("battle.field")

local goals = {}

local LAST_TURN = 30
local WITHIN_TURNS, TRAPS_SPRUNG, HOLD_OUT, DEFEAT = 1, 2, 4, 5 -- WinRequestType

-- The id of the NPC whose fall wins the level.
function goals.quarry(level) return level and level.WinRequestType == DEFEAT and level.WinRequestNPCID or nil end

local function is_goal_met(battle)
  local level = battle.level
  if not level then return false end
  if level.WinRequestType == TRAPS_SPRUNG then return battle.own.tally.traps_sprung >= level.WinSpecialShow end
  if not battle.quarry then return false end
  local beaten = filter(battle.enemy.fighters, function(enemy)
    return enemy.figures.id == battle.quarry and enemy.hp == 0
  end)
  return #beaten >= math.max(level.WinSpecialShow, 1)
end

-- "win", "lose" or "draw" for the player; nil while the battle goes on.
function goals.outcome(battle)
  local has_won = field.is_beaten(battle.enemy) or is_goal_met(battle)
  if field.is_beaten(battle.own) then return has_won and not battle.level and "draw" or "lose" end
  return has_won and "win" or nil
end

function goals.outcome_after_turn(battle)
  local level = battle.level
  if level and battle.turn >= level.WinSpecialShow then
    if level.WinRequestType == HOLD_OUT then return "win" end
    if level.WinRequestType == WITHIN_TURNS then return "lose" end
  end
  if battle.turn >= (battle.setup.last_turn or LAST_TURN) then return level and "lose" or "draw" end
end

-- By the ID of ChallengeInfo: function(battle, the player's tally).
local CHALLENGES = {
  function() return true end,
  function(battle) return battle.enemy.tally.kills == 0 end,
  function(battle) return battle.turns_played <= 12 end,
  function(battle) return battle.turns_played <= 8 end,
  function(_, tally) return tally.cards_played <= 3 end,
  function(_, tally) return tally.ultimates > 0 end,
  function(battle) return battle.enemy.tally.kills <= 1 end,
  function(_, tally) return tally.pet_skills == 0 end,
}

-- The numbers, from 1 to 3, of the level's challenges that a won battle has met.
function goals.challenges_met(battle)
  return map(battle.level and numbered(battle.level, "Challenge#") or {}, function(id, number)
    return id ~= 0 and CHALLENGES[id](battle, battle.own.tally) and number or nil
  end)
end

return goals
