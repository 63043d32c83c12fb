-- The score event. Its points are an item, which its levels drop; a statistic holds the same number.

local levels = require("answers.pve.levels")
local rivals = require("answers.events.rivals")

local POINT_ITEM, SCORE_LEVEL = 498, 999
local BEST_RIVAL, BOARD_LENGTH = 900, 10

local function event_until(column)
  return filter(rows("PointEvent"), function(row) return clock.is_between(row.OpemTime, row[column]) end)[1]
end

levels.define(SCORE_LEVEL, {
  check = function(level)
    local event = event_until("EventEndTime")
    return not (event and contains(list_of(event.LevelID), level.ID)) and "closed"
  end,
})

local function mirror_points(receipt)
  if receipt.items[POINT_ITEM] then set_stat("ActScore", item_count(POINT_ITEM)) end
end
on("given", mirror_points)
on("paid", mirror_points)

function ScoreActLeaderboardReq()
  local ranking = rivals.ranking(BEST_RIVAL, item_count(POINT_ITEM))
  send("ScoreActLeaderboardRes", { roleId = account.role.roleId, actPlayers = slice(ranking, 1, BOARD_LENGTH) })
end

function ScoreActAwardReq(request)
  local reward = find_row("PointEventPointAward", request.scoreAwardId, "Index")
  if not reward or not event_until("AwardEndTime") or item_count(POINT_ITEM) < reward.Point then return deny() end
  if stat_flag("ScoreActAwardInfo", reward.Index - 1) then return deny() end
  set_stat_flag("ScoreActAwardInfo", reward.Index - 1)
  local got = give(item_set(reward.ItemSetID))
  send("ScoreActAwardRes", { addItems = got:item_op(), addGold = got.gold, addDiamond = got.diamond, addDust = got.dust })
end

share("score event", function(kind)
  if kind ~= "new" then give({ items = { [POINT_ITEM] = 40 } }) end
end)
