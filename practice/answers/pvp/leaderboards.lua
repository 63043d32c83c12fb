-- The rankings of the players: the world's and that of the balance mode.

local balance = require("answers.pvp.balance")
local results = require("answers.pvp.results")

local function world()
  local function score_of(player) return player.score end
  return map(results.ranking(score_of, stat("Season_Score")), function(entry)
    return cast.rank_info(entry.player, entry.score)
  end)
end

local BOARDS = { world, balance.board }

function LeaderboardReq(request)
  local board = BOARDS[request.type]
  send("LeaderboardRes", { roleId = account.role.roleId, type = request.type, players = board and board() or {} })
end
