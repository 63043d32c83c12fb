-- Typed commands that start battles past every check and cost, and that play them without a client.

local enemies = require("battle.enemies")
local modes = require("battle.modes")
local referee = require("battle.referee")
local session = require("battle.session")
local trials = require("battle.trials")

local function start(setup)
  if account.battle then error("a battle is running; end_battle ends it", 0) end
  local request = setup.request
  send("JoinMatchRes", { roleId = account.role.roleId, matchType = request.matchType, levelId = request.levelId })
  session.start(setup)
  return "seed " .. setup.seed
end

command("battle", "[LEVEL] [SEED]", "starts a battle with the first team: of that level, or for 0 against a player",
        function(level, seed) return start(modes.setup(trials.request(level or 0), seed)) end)

command("battle_by_chance", "SEED [LEVEL]", "starts a battle whose teams, decks, pets and level are dealt by the seed",
        function(seed, level) return start(trials.dealt(seed, level)) end)

command("balance", "[LEVEL] [COUNT]", "plays a level, or all, with heroes who are a match for it, and tells how it went",
        function(only, count)
  count = count or 40
  local levels = (only or 0) ~= 0 and { row_of("LevelInfo", only) } or rows("LevelInfo")
  return table.concat(map(levels, function(level)
    local wins, turns, fallen = 0, 0, 0
    for seed = 1, count do
      local battle = referee.play_out(trials.matched(level, seed))
      wins, turns = wins + (battle.result.won and 1 or 0), turns + battle.result.turns
      fallen = fallen + battle.enemy.tally.kills
    end
    return ("%5d %-28s strength %2d  won %3d%%  turns %4.1f  fallen %.1f"):format(level.ID, level.Name,
      enemies.strength(level), 100 * wins // count, turns / count, fallen / count)
  end), "\n")
end)
