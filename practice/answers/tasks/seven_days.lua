-- The tasks of a role's first seven days, and the final award for claiming them all.

local CURRENCY_BONUS = 1

local function setting(name) return row_of("SevenDaySetInfo", name, "SevenDayConfig").Value end

-- 1 on the day of the role's creation.
local function programme_day() return clock.day() - clock.day(account.role.createTime) + 1 end

local function is_claimed(task) return stat_flag(task.AwardStatisId, task.AwardIndex - 1) end

-- A task that was complete stays so when the player has given the card away.
local function cards_given_away() return books("seven_days") end

on("paid", function(receipt)
  for id in pairs(receipt.cards) do cards_given_away()[id] = true end
end)

local function is_done(task)
  if task.Type == E.type_passLevel then return level_cleared(row_of("BookInfo", task.BonusSession).FinishLevel) end
  if task.Type == E.type_hasScorllCard then
    return card_count(task.BonusSession) > 0 or cards_given_away()[task.BonusSession] ~= nil
  end
  if task.Type == E.type_level10 then return account.role.level >= task.BonusSession end
  if task.Type == E.type_todayalltask then
    local day = rows_with("SevenDayTaskInfo", "Day", task.Day)
    return #filter(day, is_claimed) == #day - 1
  end
  return stat(task.StatisId) >= task.BonusSession
end

function SevenDayTaskAwardReq(request)
  local task = find_row("SevenDayTaskInfo", request.taskId)
  if not task then return deny("SevenDayTaskAward_Task_Id_Error") end
  if programme_day() < task.OpenDay or programme_day() >= setting("LastDays") then
    return deny("SevenDayTaskAward_Time_Error")
  end
  if is_claimed(task) then return deny("SevenDayTaskAward_Award_Have_Got") end
  if not is_done(task) then return deny("SevenDayTaskAward_Not_Complete") end
  set_stat_flag(task.AwardStatisId, task.AwardIndex - 1)
  local got = give(task.BonusType == CURRENCY_BONUS and currency(task.Bonus, task.Bonusnum)
    or { items = { [task.Bonus] = task.Bonusnum } })
  send("SevenDayTaskAwardRes", { taskId = task.ID, currencys = got:currencies(), awardItems = got:item_op() })
end

function SevenDayTaskOverAwardReq()
  local tasks = rows("SevenDayTaskInfo")
  if stat("SevenDayTaskOverAward") ~= 0 then return deny("SevenDayTaskOverAward_Award_Have_Got") end
  if programme_day() >= setting("LastDays") then return deny("SevenDayTaskOverAward_Time_Error") end
  if #filter(tasks, is_claimed) < #tasks then return deny("SevenDayTaskOverAward_Not_Complete") end
  set_stat("SevenDayTaskOverAward", 1)
  local got = give({ items = { [setting("BonusItem")] = setting("BonusNum") } })
  send("SevenDayTaskOverAwardRes", { awardItems = got:item_op() })
end
