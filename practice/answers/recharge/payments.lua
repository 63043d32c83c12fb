-- Real money, which never flows: the store and the two payment services that this file stands in for accept every
-- payment. The client reaches them through practice/payment_service.cpp. They tell the game server of a payment in a
-- receipt, which the client hands over, or by the paid bill.

local POINTS = 10 -- for each ticket, in the statistics that count recharges

local function payments() return books("payments", { open = {}, taken = {}, bills = {} }) end

local store = {}

-- An order that was paid and that the game server hasn't taken yet: "SIGNATURE RECORD".
local function describe(order) return ("%s tickets-%d"):format(order.signature, order.product) end

function store.buy(product)
  row_of("CreditInfo", product)
  local order = { signature = ("order-%d-%d"):format(now(), next_id("order")), product = product }
  table.insert(payments().open, order)
  return describe(order)
end

function store.open_orders() return table.concat(map(payments().open, describe), "\n") end

function store.close(signature)
  local _, position = find(payments().open, "signature", signature)
  if position then table.remove(payments().open, position) end
end

local function credit(row, tickets)
  give({ ticket = tickets })
  for _, total in ipairs({ "VipExp", "TotalRecharge", "TimeRecharge" }) do add_stat(total, row.Price * POINTS) end
  add_stat("Activity_Ticket_Rechage", tickets)
  emit("recharged", row)
  send("RechargeNotify", { roleId = account.role.roleId, price = row.Price, addTicket = tickets, rechargeId = row.ID })
end

-- Each order is credited once, however often its receipt comes.
function AppleReceiptVerifyReq(request)
  local product = request.receipt and request.receipt:match("^tickets%-(%d+)$")
  local row = product and find_row("CreditInfo", tonumber(product))
  if not row or not request.uniqueStr then return deny(1, { uniqueStr = request.uniqueStr }) end
  if not payments().taken[request.uniqueStr] then
    payments().taken[request.uniqueStr] = true
    credit(row, row.GetDiamond)
  end
  send("AppleReceiptVerifyRes", { uniqueStr = request.uniqueStr, roleId = request.roleId })
end

function RechargeBillReq(request)
  if not find_row("RechargeInfo", request.rechargeId) then return deny() end
  local bill = "bill-" .. next_id("bill")
  payments().bills[bill] = request.rechargeId
  send("RechargeBillRes", { roleId = account.role.roleId, billInfo = bill, type = request.type })
end

-- A level bag is on offer for a while from the level that it names.
local function offer_bag(bag)
  local kind = "LevelBagType" .. bag.GiftbagType
  set_stat(kind .. "BuyInfo", 0)
  set_stat(kind .. "ID", bag.ID)
  set_stat(kind .. "EndTime", now() + bag.LastTime)
end

on("level up", function(level)
  for _, bag in ipairs(rows_with("LevelGiftbagInfo", "ActiveLv", level)) do offer_bag(bag) end
end)

share("level bag", function(kind)
  if kind == "player" then offer_bag(row_of("LevelGiftbagInfo", 2)) end
end)

-- What a bill pays for: the offer of a level bag, or the goods of a first purchase.
local function billed_goods(row)
  for _, bag in ipairs(rows("LevelGiftbagInfo")) do
    for position, id in ipairs(bag.RechargeID) do
      if id == row.ID then
        local is_stamina = bag.GiftbagType == 1
        set_stat_flag(is_stamina and "LevelBagType1BuyInfo" or "LevelBagType2BuyInfo", position - 1)
        return { [is_stamina and "stamina" or "gold"] = bag.GiftbagNum[position] }
      end
    end
  end
  local goods = row_of("FirstBuyListInfo", row.ID, "RechargeID")
  add_stat("OneRmbBuyTimes")
  return goods.GoodsType == 1 and currency(goods.GoodsID, goods.GoodsNum) or { items = { [goods.GoodsID] = goods.GoodsNum } }
end

function store.pay_bill(bill)
  local id = payments().bills[bill]
  if not id then return end
  payments().bills[bill] = nil
  local row = row_of("RechargeInfo", id)
  local got = give(billed_goods(row))
  credit(row, 0)
  send("BuyRechargeGoodsRes", { rechargeId = id, addDiamond = got.diamond, addGold = got.gold, addDust = got.dust,
                                addItems = got:item_op() })
end

-- The VIP level rises between two logins.
on("logging in", function()
  local role = account.role
  while find_row("ResetCostSet", role.vipLv + 1) and stat("VipExp") >= row_of("ResetCostSet", role.vipLv).LevelExp do
    role.vipLv = role.vipLv + 1
  end
end)

command("recharge", "PACK", "pays for a pack of CreditInfo: recharge 3", function(pack)
  local row = row_of("CreditInfo", pack)
  credit(row, row.GetDiamond)
end)

return store
