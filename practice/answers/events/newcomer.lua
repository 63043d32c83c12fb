-- The newcomer's goals. Statistic 176 holds the first 32 claimed flags, and 175 the others.

local NEW_PLAYERS = 1 -- PlayerType

local function flag_of(goal)
  return goal.Index <= 32 and "NoviceRewardIndex2" or "NoviceRewardIndex1", (goal.Index - 1) % 32
end

local function is_offered(goal)
  local start, created = clock.parse(goal.Startime), account.role.createTime
  return (created >= start) == (goal.PlayerType == NEW_PLAYERS) and now() <= math.max(start, created) + goal.Days * DAY
end

-- The answer carries only items.
function GetNoviceRewardReq(request)
  local goal = find_row("SortRegular", request.index)
  if not goal or not is_offered(goal) or stat_flag(flag_of(goal)) or stat(goal.TaskType) < goal.KeyNum then return deny() end
  set_stat_flag(flag_of(goal))
  local items = {}
  for position, item in ipairs(goal.Item) do items[item] = goal.ItemNum[position] end
  send("GetNoviceRewardRes", { index = goal.ID, add_items = give({ items = items }):item_op() })
end

local function count_day()
  if stat("DailyNoviceActivityIsLogin") ~= 0 then return end
  set_stat("DailyNoviceActivityIsLogin", 1)
  add_stat("NoviceTotalLoginCount")
end
on("logging in", count_day)
on("day", count_day)

on("recharged", function(offer) add_stat("NoviceTotalRecharge", offer.Price) end)
