-- The chests that a day's or a week's matches fill.

local DAILY = 1
local FLAGS = 32 -- of one statistic

-- The first reward may be a currency.
local function rewards_of(chest)
  local money, items = chest.Bonus1 <= E.Type_Dust and chest.Bonus1 or nil, {}
  for place = money and 2 or 1, 3 do
    local id = chest["Bonus" .. place]
    if id ~= 0 then items[id] = chest["Bonus" .. place .. "num"] end
  end
  return money, items
end

function PvpAwardReq(request)
  local chest = find_row("PvpBonusInfo", request.pvpId)
  if not chest then return deny("PvpAward_Pvp_Id_Error", { pvpId = request.pvpId }) end
  local claimed, flag = chest.BonusType == DAILY and "DailyPvpAward" or "WeekPvpAward", chest.AwardIndex - 1
  local fault = flag >= FLAGS and "PvpAward_Award_Config_Error"
    or stat(chest.StatisId) < chest.BonusSession and "PvpAward_Not_Complete"
    or stat_flag(claimed, flag) and "PvpAward_Award_Have_Got"
  if fault then return deny(fault, { pvpId = request.pvpId }) end
  set_stat_flag(claimed, flag)
  local money, items = rewards_of(chest)
  local got = give({ items = items }, money and currency(money, chest.Bonus1num) or {})
  send("PvpAwardRes", { pvpId = chest.ID, awardType = money, awardValue = money and chest.Bonus1num,
                        awardItems = got:item_op() })
end
