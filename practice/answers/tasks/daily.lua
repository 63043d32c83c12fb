-- The day's tasks and the chests that their points open. Midnight resets the statistics that hold points and claims.

local NORMAL_TASK, TASK_GATE = 1, 11 -- TaskSwitch; UnlockSetInfo

function DailyTaskInfoReq()
  local ids = map(rows_with("TaskInfo", "TaskSwitch", NORMAL_TASK), function(task) return task.ID end)
  send("DailyTaskInfoRes", { info = { endTime = clock.midnight() + DAY - 1, ids = ids } })
end

-- The answer has room for one currency; a task's reward names at most one.
function CompleteTaskReq(request)
  local task = find_row("TaskInfo", request.taskId)
  if not task or task.TaskSwitch ~= NORMAL_TASK then return deny("DailyTaskAward_Task_Id_Error") end
  if stat_flag(task.AwardStatisId, task.AwardIndex - 1) then return deny("DailyTaskAward_Award_Have_Got") end
  if account.role.level < task.Lv or not is_open(TASK_GATE) then return deny("DailyTaskAward_Not_Enough_Lv") end
  if stat(task.StatisId) < task.BonusSession then return deny("DailyTaskAward_Not_Complete") end
  set_stat_flag(task.AwardStatisId, task.AwardIndex - 1)
  add_stat("DailyActiveDegree", task.TaskPoint)
  local got = give(goods_in(task, "Bonus#", "Bonus#num"), { exp = task.ExpBonus })
  local money = got:currencies()[1] or {}
  send("CompleteTaskRes", { taskId = task.ID, awardItems = got:item_op(), awardType = money.type, awardValue = money.value })
end

-- The first two rewards of a chest are currencies.
function ActiveAwardReq(request)
  local chest = find_row("TaskBonusInfo", request.index, "AwardIndex")
  if not chest then return deny("ActiveAward_Index_Error") end
  if stat_flag("DailyActiveAward", chest.AwardIndex - 1) then return deny("ActiveAward_Award_Have_Got") end
  if stat("DailyActiveDegree") < chest.PointLimit then return deny("ActiveAward_Not_Complete") end
  set_stat_flag("DailyActiveAward", chest.AwardIndex - 1)
  local got = give(currency(chest.Bonus1, chest.Bonus1num), currency(chest.Bonus2, chest.Bonus2num),
                   { items = { [chest.Bonus3] = chest.Bonus3 ~= 0 and chest.Bonus3num or 0 } })
  send("ActiveAwardRes", { index = chest.AwardIndex, currencys = got:currencies(), awardItems = got:item_op() })
end

share("daily tasks", function(kind)
  if kind ~= "new" then set_stat("DailyTask_PveWinTimes", 3) end
end)
