-- Stamina, gold and their like: bought with diamonds, claimed for free, taken from gifts, recovered over time. The
-- client puts no error code of these answers into words, so every refusal is 1.

local REFUSED = { errorCode = 1 }
local SECONDS_FOR_STAMINA = 300
local FREE_STAMINA_CLAIMS = 255 -- a statistic: one flag a window

local function row_with(file, column, value)
  for _, row in ipairs(rows(file)) do
    if row[column] == value then return row end
  end
end

local function config(name) return math.floor(row_with("GameConfigInfo", "Function", name).Value) end

-- The record of a list that has that key; made when there is none.
local function entry(list, key, value, count)
  for _, held in ipairs(list) do
    if held[key] == value then return held end
  end
  list[#list + 1] = { [key] = value, [count] = 0 }
  return list[#list]
end
local function statistic(type) return entry(account.statistics, "type", type, "value") end
local function item(id) return entry(account.items, "itemId", id, "itemNum") end

local function set_statistic(type, value)
  statistic(type).value = value
  send("StatisticsUpdateNotify", { st = statistic(type) })
end

local function pay(diamonds)
  if account.role.diamond < diamonds then return false end
  account.role.diamond = account.role.diamond - diamonds
  return true
end

local function add_stamina(count)
  local role = account.role
  role.stamina = role.stamina + count
  send("StaminaUpdateNotify", { roleId = role.roleId, stamina = role.stamina, nextStaminaTime = role.nextStaminaTime })
end

-- Called with every heartbeat. The time of the next point is 0 while the stamina is full.
function recover_stamina()
  local role = account.role
  if not role then return end
  local missing = math.max(row_with("PlayerExpInfo", "Lv", role.level).Stamina - role.stamina, 0)
  local due, gained = role.nextStaminaTime, 0
  if due == 0 then due = now() + SECONDS_FOR_STAMINA end
  while gained < missing and due <= now() do
    due, gained = due + SECONDS_FOR_STAMINA, gained + 1
  end
  if gained == missing then due = 0 end
  if due == role.nextStaminaTime then return end
  role.nextStaminaTime = due
  add_stamina(gained)
end

local function by_reset_costs(column, amount)
  return function(number)
    local prices = row_with("ResetCostInfo", "ID", number)
    if prices and number <= row_with("ResetCostSet", "ID", 0)[column] then return prices[column], config(amount) end
  end
end

local function give_items(id)
  return function(answer, count)
    item(id).itemNum = item(id).itemNum + count
    answer.addTalentPoint = { opType = "Create", items = { { itemId = id, itemNum = count } } }
  end
end

-- By ResourceType: the statistic that counts today's purchases, price and amount of the n-th, and how it is handed over.
local resources = {
  { purchases = 254, terms = by_reset_costs("Stamina", "EachStamina"),
    give = function(answer, count)
      add_stamina(count)
      answer.addStamina = count
    end },
  { purchases = 231, terms = by_reset_costs("Gold", "EachGold"),
    give = function(answer, count)
      account.role.gold = account.role.gold + count
      answer.addGold = count
    end },
  { purchases = 266, terms = by_reset_costs("TalentP", "EachTalentP"), give = give_items(76) },
  { purchases = 311, give = give_items(529),
    terms = function(number)
      local row = row_with("ChallengeBattleStamina", "ID", number)
      if row and number <= rows("ChallengeBattleInfo")[1].MaxBuy then return row.Diamond, row.BuyNum end
    end },
}

function BuyResourceReq(request)
  local resource = resources[request.type]
  local number = statistic(resource.purchases).value + 1
  local price, count = resource.terms(number)
  if not price or not pay(price) then return send("BuyResourceRes", { errorCode = 1, type = request.type }) end
  local answer = { type = request.type, subDiamond = price }
  set_statistic(resource.purchases, number)
  resource.give(answer, count)
  send("BuyResourceRes", answer)
end

function BuyActivityStaminaReq()
  local own, prices = account.role.activity_info, rows("Event01Stamina")
  local number = (own.buyCount or 0) + 1
  local row = prices[math.min(number, #prices)]
  if number > rows("Event01Level")[1].MaxBuy or not pay(row.Diamond) then
    return send("BuyActivityStaminaRes", REFUSED)
  end
  own.buyCount, own.actStamina = number, (own.actStamina or 0) + row.BuyNum
  send("ActivityStaminaUpNotify", { stamina = own.actStamina, nextStaminaTime = own.nextStaminaTime })
  send("BuyActivityStaminaRes", { buyCount = number, curStamina = row.BuyNum, costdiamond = row.Diamond })
end

function GetStaminaReq()
  local minute = (now() // 60 + account.time_zone * 60) % (24 * 60)
  local claims = statistic(FREE_STAMINA_CLAIMS).value
  for _, window in ipairs(rows("FreeStaminaInfo")) do
    local is_open = window.StartHour * 60 + window.StartMinute <= minute
      and minute <= window.EndHour * 60 + window.EndMinute
    if is_open and claims & 1 << window.Index == 0 then
      set_statistic(FREE_STAMINA_CLAIMS, claims | 1 << window.Index)
      add_stamina(config("EachStamina"))
      return send("GetStaminaRes", { addStamina = config("EachStamina") })
    end
  end
  send("GetStaminaRes", REFUSED)
end

-- Only the gift of stamina opens.
function OpenGiftPackageReq(request)
  local id, count = request.packageId, request.openNum
  if id ~= config("StaminaItem") or item(id).itemNum < count then return send("OpenGiftPackageRes", REFUSED) end
  item(id).itemNum = item(id).itemNum - count
  add_stamina(count * config("StaminaNum"))
  send("OpenGiftPackageRes", {
    packageId = id,
    openNum = count,
    subItems = { opType = "Delete", items = { { itemId = id, itemNum = count } } },
    result = { addStamina = count * config("StaminaNum") },
  })
end
