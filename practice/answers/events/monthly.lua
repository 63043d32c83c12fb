-- The monthly events. Each sheet is an event with statistics of its own, and a record for the task of each entry.

local awards = require("answers.battle_awards")

local GOAL, EXCHANGE, LEVEL = 1, 2, 3 -- Type of ActivityList
local REMIND = 3 -- type of the request
local UNKNOWN, NOT_RUNNING, TAKEN, NOT_REACHED, TOO_POOR = 1, 2, 3, 4, 5 -- error codes
local LAST_AWAKENING = 3

local function entries_of(sheet) return rows_with("ActivityList", "Sheet", sheet) end
local function task_of(entry) return row_of("ActivityTask", entry.Task) end

local function record_in(list, key, id, fields)
  if not find(list, key, id) then
    fields[key] = id
    table.insert(list, fields)
  end
  return (find(list, key, id))
end

local function event_of(sheet)
  account.role.event_infos = account.role.event_infos or { eventInfos = {} }
  return record_in(account.role.event_infos.eventInfos, "eventId", sheet, { stats = {}, taskInfos = {} })
end

local function record_of(entry)
  return record_in(event_of(entry.Sheet).taskInfos, "taskId", entry.Task, { isFinish = false, isNotify = false })
end

local function count_of(entry) return (find(event_of(entry.Sheet).stats, "type", task_of(entry).StaID) or {}).value or 0 end

local function add_count(sheet, statistic, amount)
  local held = record_in(event_of(sheet).stats, "type", statistic, { value = 0 })
  held.value = held.value + amount
  send("UpdateEventStatNtf", { eventId = sheet, statId = statistic, value = held.value })
end

local function is_complete(entry)
  if entry.Type == GOAL then return record_of(entry).isFinish end
  return count_of(entry) >= entry.ExchangeNum
end

local function is_running(id)
  local sheet = row_of("ActivitySheet", id)
  local before = entries_of(sheet.NeedSheetID)
  return clock.is_between(sheet.StartTime, sheet.EndTime) and #filter(before, is_complete) == #before
end

-- By Type of ActivityTask; every other type compares its statistic.
local CONDITIONS = {
  [21] = function(task) return stat("DailyTask_OnlineTime") // MINUTE >= task.XKey1 end,
  [24] = function(task, hero) return hero and hero.starLevel >= task.YKey2 and hero.rankLv >= task.ZKey3 end,
  [25] = function(task) return card_count(task.XKey1) > 0 end,
  [26] = function(_, hero) return hero and hero.awakenInfo == LAST_AWAKENING end,
  [27] = function(task, hero) return hero and (hero.friendship or 0) >= task.YKey2 end,
  [32] = function(task) return #filter(entries_of(task.XKey1), is_complete) >= task.YKey2 end,
}

local function is_met(entry)
  local task = task_of(entry)
  if CONDITIONS[task.Type] then return CONDITIONS[task.Type](task, hero_of(task.XKey1)) end
  return count_of(entry) >= task.ReqNum
end

function OperateEventTaskReq(request)
  local entry = find(entries_of(request.eventId), "Task", request.taskId)
  if not entry then return deny(UNKNOWN) end
  local record = record_of(entry)
  local answer = { eventId = entry.Sheet, taskId = entry.Task, type = request.type, isNotify = record.isNotify }
  if request.type == REMIND then
    record.isNotify, answer.isNotify = request.isNotify, request.isNotify
    return send("OperateEventTaskRes", answer)
  end
  if request.type ~= entry.Type then return deny(UNKNOWN) end
  if not is_running(entry.Sheet) then return deny(NOT_RUNNING) end
  if is_complete(entry) then return deny(TAKEN) end
  if entry.Type == GOAL and not is_met(entry) then return deny(NOT_REACHED) end
  if entry.Type == EXCHANGE then
    -- The answer has no field for money that was paid, so prices are items.
    local paid = pay(item_set(entry.NeedItemSet))
    if not paid then return deny(TOO_POOR) end
    answer.subItem = paid:item_op()
    add_count(entry.Sheet, task_of(entry).StaID, 1)
  end
  record.isFinish = true
  local got = give(item_set(entry.GiftItemSet))
  answer.awardItem, answer.addGold, answer.addDiamond, answer.addDust = got:item_op(), got.gold, got.diamond, got.dust
  send("OperateEventTaskRes", answer)
end

-- While a sheet runs, its goals count what the role's statistics gain.
on("statistic", function(statistic, value, before)
  if value < before then return end
  for _, sheet in ipairs(rows("ActivitySheet")) do
    local goals = filter(entries_of(sheet.ID), function(entry) return entry.Type == GOAL and task_of(entry).StaID == statistic end)
    if goals[1] and is_running(sheet.ID) then add_count(sheet.ID, statistic, value - before) end
  end
end)

local function open_entry_of(level)
  return filter(rows_with("ActivityList", "LevelID", level), function(entry)
    return entry.Type == LEVEL and is_running(entry.Sheet) and not is_complete(entry)
  end)[1]
end

-- A level entry has no claim: its gift comes with the awards of the win that completes it, which is counted afterwards.
awards.override("Normal_Pve", function(battle, result, is_first)
  local level = battle.level
  local entry = result.won and open_entry_of(level.ID)
  if not entry or count_of(entry) + 1 < entry.ExchangeNum then return nil end
  local goods = is_first and first_drop(level.FirstDropSet) or drop(level.DropSet)
  return { [is_first and "firstAward" or "repeatedAward"] = sum_of(goods, item_set(entry.GiftItemSet)) }
end)

on("battle ended", function(battle)
  local entry = battle.won and battle.level and open_entry_of(battle.level)
  if entry then add_count(entry.Sheet, task_of(entry).StaID, 1) end
end)

on("logging in", function()
  for _, entry in ipairs(rows("ActivityList")) do record_of(entry) end
end)
