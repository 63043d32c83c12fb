-- Achievements: those of the task screen, the newcomer's books, and the chests of chapters, side stories and towers.

local CARD_PRIZE, ITEM_PRIZE = 3, 2 -- BonusType of DeckCourseInfo

local function stars_of(levels)
  local stars = 0
  for _, level in ipairs(levels) do
    for challenge = 1, 3 do stars = stars + (challenge_met(level, challenge) and 1 or 0) end
  end
  return stars
end

local function one_if(condition) return condition and 1 or 0 end

-- By Type: the count so far, and the target where it isn't the row's Request.
local MEASURES = {
  [0] = function(row) return stat(row.TaskType) end,
  function(row) return one_if(level_cleared(row.TaskType)) end,
  function(row) return stars_of(list_of(row_of("BookInfo", row.TaskType).LevelIDSet)) end,
  function(row) return hero_of(row.TaskType) and hero_of(row.TaskType).starLevel or 0, row.Extra end,
  function(row) return stat(row.TaskType), row.Extra end,
  [6] = function(row) return one_if(stat_flag("Infiniete_CompleteInfo", row.Extra)) end,
  [7] = function() return stars_of(map(rows("TowerInfo"), function(floor) return floor.LevelID end)) end,
  [8] = function(row) return stars_of(list_of(row_of("SideStoryLevelInfo", row.TaskType).LevelIDSet)) end,
}

-- The seasonal event knows fewer kinds. Its type 8 is a rank, which is the better the lower it is.
local function is_reached_in_event(row)
  if row.Type == 1 then return level_cleared(row.TaskType) end
  local value = stat(row.TaskType)
  if row.Type == 8 then return value > 0 and value <= row.Request end
  return value >= row.Request
end

local function is_reached(row)
  if not MEASURES[row.Type] then return false end
  local count, target = MEASURES[row.Type](row)
  return count >= (target or row.Request)
end

-- An entry of the newcomer's books pays its prize besides the row's own reward.
local function prize_of(id)
  local entry = find_row("DeckCourseInfo", id, "AchievementID")
  if not entry then return {} end
  local counts = { [entry.BonusId] = entry.BonusNum }
  if entry.BonusType == CARD_PRIZE then return { cards = counts } end
  return entry.BonusType == ITEM_PRIZE and { items = counts } or currency(entry.BonusId, entry.BonusNum)
end

-- The two tables, with the record and field that hold their claimed flags.
local function shelf_of(is_activity)
  if is_activity then
    return { file = "AchievementEvent", record = account.role.activity_info, field = "achievementInfo", first = 1,
             is_reached = is_reached_in_event }
  end
  return { file = "AchievementInfo", record = account.role.playerTaskInfos, field = "taskCompleteInfo", first = 0,
           is_reached = is_reached }
end

local function mark_claimed(shelf, row)
  shelf.record[shelf.field] = flags.with(shelf.record[shelf.field] or "", row.Index - shelf.first)
end

function AchievementAwardReq(request)
  local shelf = shelf_of(request.is_activity)
  local row = find_row(shelf.file, request.achievementId)
  if not row then return deny("Achievement_Config_Not_Found_Error") end
  if flags.has(shelf.record[shelf.field], row.Index - shelf.first) then return deny("Achievement_Already_Complete_Error") end
  if not shelf.is_reached(row) then return deny("Achievement_Target_Not_Reached_Error") end
  mark_claimed(shelf, row)
  local got = give(goods_in(row, "Item#", "ItemNum#"), request.is_activity and {} or prize_of(row.ID))
  send("AchievementAwardRes", { achievementId = row.ID, is_activity = request.is_activity, addGold = got.gold,
                                addDiamond = got.diamond, addDust = got.dust, opItems = got:item_op(),
                                addScrolls = got:card_op() })
end

-- The first book's cards unlock the card screens.
share("first book", function(kind)
  if kind == "new" then return end
  for _, id in ipairs(list_of(row_of("DeckCourseSet", 1).ListID)) do
    mark_claimed(shelf_of(false), row_of("AchievementInfo", id))
  end
end)

on("logging in", function()
  for _, shelf in ipairs({ shelf_of(false), shelf_of(true) }) do
    for _, row in ipairs(rows(shelf.file)) do
      shelf.record[shelf.field] = flags.reaching(shelf.record[shelf.field] or "", row.Index - shelf.first)
    end
  end
end)
