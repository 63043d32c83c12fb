-- The seasonal event: the coin that its stages cost, and its ranking.

local levels = require("answers.pve.levels")
local rivals = require("answers.events.rivals")

local EVENT_STAGE = 111 -- BattleType
local STAGES_WON, OWN_PLACE = 548, 549 -- the statistics that its achievements count
local BEST_RIVAL = 120

local function event() return rows("Event01Level")[1] end
local function state() return account.role.activity_info end

local function recover_coins(must_tell)
  local own = state()
  local gained, due = recovered(own.actStamina, event().MaxNum, own.nextStaminaTime, event().RecoverTime)
  if gained == 0 and due == own.nextStaminaTime and not must_tell then return end
  own.actStamina, own.nextStaminaTime = own.actStamina + gained, due
  send("ActivityStaminaUpNotify", { stamina = own.actStamina, nextStaminaTime = due })
end
on("second", recover_coins)

local function is_chapter_cleared(chapter)
  local stages = filter(rows_with("LevelInfo", "BattleType", EVENT_STAGE), function(level)
    return level.Chapter == event()["LevelChapter" .. chapter]
  end)
  return #filter(stages, function(level) return level_cleared(level.ID) end) == #stages
end

-- A chapter's stages go by its dates; its extra stage, in the final chapter, by its other stages.
local function fault_of(level)
  for chapter = 1, event().ChapterNum do
    if level.ID == event()["ExLevelID" .. chapter] then
      return not (is_chapter_cleared(1) and is_chapter_cleared(chapter)) and "locked"
    end
    if level.Chapter == event()["LevelChapter" .. chapter] then
      return not clock.is_between(event()["StartTime" .. chapter], event()["EndTime" .. chapter]) and "closed"
    end
  end
  return "locked"
end

levels.define(EVENT_STAGE, {
  check = function(level, times)
    return fault_of(level) or state().actStamina < level.Stamina * times and "stamina"
  end,
  price = function() return {} end,
  charge = function(level, times)
    state().actStamina = state().actStamina - level.Stamina * times
    recover_coins(true)
  end,
})

local function count_wins(id, wins)
  if row_of("LevelInfo", id).BattleType == EVENT_STAGE then add_stat(STAGES_WON, wins) end
end
on("swept", count_wins)
on("battle ended", function(battle)
  if battle.won and battle.level then count_wins(battle.level, 1) end
end)

local function ranking() return rivals.ranking(BEST_RIVAL, item_count(event().RankPointID)) end

on("given", function(receipt)
  if receipt.items[event().RankPointID] then set_stat(OWN_PLACE, select(2, ranking())) end
end)

-- One entry for each reward band that has players.
function ActivityRankInfoReq()
  local players, entries = ranking(), {}
  for _, band in ipairs(rows("Event01Ranking")) do
    local first, last = players[band.MinRank], players[math.min(band.MaxRank, #players)]
    if not first then break end
    table.insert(entries, { rankInfo = band.MinRank == band.MaxRank and first or nil, min_score = last.score,
                            max_score = first.score })
  end
  send("ActivityRankInfoRes", { roleId = account.role.roleId, rankInfo = entries })
end

on("day", function()
  if state().buyCount == 0 then return end
  state().buyCount = 0
  send("ActivityInfoNotify", { roleId = account.role.roleId, activity_info = state() })
end)

share("seasonal event", function()
  local own = state()
  own.actId, own.actStamina, own.nextStaminaTime, own.buyCount = event().ID, event().MaxNum, 0, 0
end)
