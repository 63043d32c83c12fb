-- Gifts of stamina, rewards for time online and for levels, and the steps of the growth fund.

function StaminaAwardReq(request)
  local gift = find_row("GetStaminaInfo", request.id)
  if not gift then return deny("StaminaAward_Id_Error") end
  if stat_flag("Daily_Stamina_Award_Info", gift.AwardIndex - 1) then return deny("StaminaAward_Award_Have_Got") end
  local minute = (now() - clock.midnight()) // MINUTE
  local has_begun, is_missed = minute >= gift.OpenHour * 60 + gift.OpenMin, minute >= gift.CloseHour * 60 + gift.CloseMin
  if not has_begun or is_missed ~= (request.useDiamond == true) then return deny("StaminaAward_Not_Fit") end
  local paid = pay({ diamond = is_missed and gift.SignPrice or 0 })
  if not paid then return deny("StaminaAward_Not_Enough_Diamond") end
  set_stat_flag("Daily_Stamina_Award_Info", gift.AwardIndex - 1)
  send("StaminaAwardRes", { id = gift.ID, addStamina = give({ stamina = gift.Stamina }).stamina, costDiamond = paid.diamond })
end

-- Time online. The statistic holds the seconds of today's earlier visits; the client adds the present one by itself.

local function seconds_online()
  local here = now() - math.max(account.role.loginTime, clock.midnight())
  return stat("DailyTask_OnlineTime") + math.max(here, 0) -- the clock may have been put back
end

on("logout", function()
  quietly(function() set_stat("DailyTask_OnlineTime", seconds_online()) end)
end)

-- The first reward is a currency, or none.
function OnlineAwardReq(request)
  local row = find_row("TimeBonusInfo", request.id)
  if not row then return deny("OnlineAward_Id_Error") end
  if stat_flag("DailyOnlineAward", row.AwardIndex - 1) then return deny("OnlineAward_Award_Have_Got") end
  if seconds_online() < row.TimeSession * MINUTE then return deny("OnlineAward_Not_Complete") end
  set_stat_flag("DailyOnlineAward", row.AwardIndex - 1)
  local first = row.Bonus1 == 0 and {} or currency(row.Bonus1, row.Bonus1num)
  local got = give(first, { items = { [row.Bonus2] = row.Bonus2num } }, { items = { [row.Bonus3] = row.Bonus3num } })
  send("OnlineAwardRes", { id = row.ID, awardType = row.Bonus1, awardValue = row.Bonus1num, awardItems = got:item_op() })
end

-- Levels.

function LevelFundAwardReq(request)
  local row = find_row("LevelUpBonusInfo", request.index, "Index")
  if not row or account.role.level < row.Level or stat_flag("LevelFundAward", row.Index - 1) then return deny() end
  set_stat_flag("LevelFundAward", row.Index - 1)
  local got = give(goods_in(row, "Bonus#", "Bonus#num"))
  send("LevelFundAwardRes", { index = row.Index, currencys = got:currencies(), items = got:item_op() })
end

-- Enough for the growth fund.
share("tickets", function(kind)
  if kind ~= "new" then give({ ticket = 100 }) end
end)

function GrowFundAwardReq(request)
  local step = rows("FoundationInfo")[request.index]
  if stat("GrowFundFlag") ~= 1 then return deny("GrowFundAward_No_Buy_Grow_Fund") end
  if not step then return deny("GrowFundAward_index_Error") end
  if account.role.level < step.PlayerLevel then return deny("GrowFundAward_Lv_Not_Enough") end
  if stat_flag("GrowFundAward", request.index - 1) then return deny("GrowFundAward_Have_Got") end
  set_stat_flag("GrowFundAward", request.index - 1)
  send("GrowFundAwardRes", { index = request.index, currencys = give({ diamond = step.Diamond }):currencies() })
end
