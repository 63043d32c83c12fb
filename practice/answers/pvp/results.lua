-- What every match between players brings: honour, and the counts of the daily and weekly chests. Matches between friends
-- bring nothing, and neither does one that was given up. A mode adds its own score in its `finish`, which runs later.

local modes = require("battle.modes")
local sides = require("battle.sides")

local results = {}

local HONOUR_ITEM = 97
local HONOUR = { win = 40, draw = 20, lose = 10 }

local function counts(battle, result)
  return not battle.level and battle.setup.match_type ~= E.FriendMatch and not result.surrendered
end

modes.register("any", {
  finish = function(battle, result, fields)
    if not counts(battle, result) then return end
    add_stat("DailyPvpCount")
    add_stat("WeekPvpCount")
    if result.won then
      add_stat("DailyPvpWinCount")
      add_stat("WeekPvpWinCount")
    end
    local room = config("HonourPointLimit") - stat("WeekHounourPoint")
    local honour = math.min(HONOUR[result.outcome], math.max(room, 0))
    add_stat("WeekHounourPoint", honour)
    fields.pvpAward.isWeekHonourMax = honour == room
    results.award(fields, { items = { [HONOUR_ITEM] = honour } })
  end,
})

-- Gives items with the end of a match; its message lists them together.
function results.award(fields, goods)
  local given = give(goods):item_op()
  local award = fields.pvpAward
  if not given then return end
  if not award.opItem then
    award.opItem = given
  else
    for _, item in ipairs(given.items) do table.insert(award.opItem.items, item) end
  end
end

-- A score never falls below 0. Returns how much it has changed.
function results.change_score(statistic, by)
  local before = stat(statistic)
  set_stat(statistic, math.max(before + by, 0))
  return stat(statistic) - before
end

-- So many pretended players whose score is closest.
function results.nearest(score, count)
  local players = slice(cast.all(), 1, #cast.all())
  local function distance(player) return math.abs(player.score - score) end
  table.sort(players, function(a, b)
    if distance(a) ~= distance(b) then return distance(a) < distance(b) end
    return a.roleId < b.roleId
  end)
  return slice(players, 1, count)
end

-- One of the pretended players of about the same strength. `line_up(team)` makes his heroes, where they aren't his own.
function results.opponent(line_up)
  local other = copy(chance:pick(results.nearest(stat("Season_Score"), 5)))
  if line_up then other.heros = line_up(other.team) end
  return sides.of_player(other)
end

-- The pretended players and the player's own role, by falling score. `score_of(player)` gives each his score in the mode.
function results.ranking(score_of, own_score)
  local ranking = map(cast.all(), function(player) return { player = player, score = score_of(player) } end)
  ranking[#ranking + 1] = { player = cast.own(), score = own_score, is_own = true }
  table.sort(ranking, function(a, b)
    if a.score ~= b.score then return a.score > b.score end
    return a.player.roleId < b.player.roleId
  end)
  return ranking
end

return results
