-- Stamina, gold and their like: bought with diamonds, or claimed for free. The client puts no error code
-- of these answers into words, so every refusal is 1.

local function by_reset_costs(column, amount)
  return function(number)
    local prices = find_row("ResetCostInfo", number)
    if prices and number <= row_of("ResetCostSet", 0)[column] then return prices[column], config(amount) end
  end
end

local function challenge_ticket_terms(number)
  local row = find_row("ChallengeBattleStamina", number)
  if row and number <= rows("ChallengeBattleInfo")[1].MaxBuy then return row.Diamond, row.BuyNum end
end

-- By ResourceType: the statistic that counts today's purchases, and price and amount of the n-th.
local RESOURCES = {
  { name = "stamina", purchases = "Daily_BuyStamina_Count", terms = by_reset_costs("Stamina", "EachStamina") },
  { name = "gold", purchases = "Daily_BuyGold_Count", terms = by_reset_costs("Gold", "EachGold") },
  { name = "talent points", item = 76, purchases = "DailyBuyTalentTimes", terms = by_reset_costs("TalentP", "EachTalentP") },
  { name = "challenge tickets", item = 529, purchases = "Daily_BuyChallengeItemTimes", terms = challenge_ticket_terms },
}

function BuyResourceReq(request)
  local resource = RESOURCES[request.type]
  local price, count = resource.terms(stat(resource.purchases) + 1)
  if not price or not pay({ diamond = price }) then return deny() end
  add_stat(resource.purchases)
  local got = give(resource.item and { items = { [resource.item] = count } } or { [resource.name] = count })
  emit("bought", resource.name)
  send("BuyResourceRes", { type = request.type, subDiamond = price, addStamina = got.stamina, addGold = got.gold,
                           addTalentPoint = got:item_op() })
end

function BuyActivityStaminaReq()
  local own, prices = account.role.activity_info, rows("Event01Stamina")
  local number = (own.buyCount or 0) + 1
  local row = prices[math.min(number, #prices)]
  if number > rows("Event01Level")[1].MaxBuy or not pay({ diamond = row.Diamond }) then return deny() end
  own.buyCount, own.actStamina = number, (own.actStamina or 0) + row.BuyNum
  send("ActivityStaminaUpNotify", { stamina = own.actStamina, nextStaminaTime = own.nextStaminaTime })
  send("BuyActivityStaminaRes", { buyCount = number, curStamina = own.actStamina, costdiamond = row.Diamond })
end

function GetStaminaReq()
  local minute = (now() - clock.midnight()) // MINUTE
  for _, window in ipairs(rows("FreeStaminaInfo")) do
    local has_begun = window.StartHour * 60 + window.StartMinute <= minute
    local has_ended = minute > window.EndHour * 60 + window.EndMinute
    if has_begun and not has_ended and not stat_flag("Daily_Stamina_Award_Info", window.Index) then
      set_stat_flag("Daily_Stamina_Award_Info", window.Index)
      return send("GetStaminaRes", { addStamina = give({ stamina = config("EachStamina") }).stamina })
    end
  end
  deny()
end
