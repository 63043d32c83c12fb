-- What tickets buy: diamonds, cards, gift bags and the growth fund. The codes of refusals are our own; the client puts
-- them into words.

local UNKNOWN, TOO_FEW_TICKETS, SOLD_OUT, NOT_ON_SALE = 1, 2, 3, 4
local DIAMONDS, CARD, GIFT_BAG, FUND = 1, 2, 3, 4 -- RechargeInfo.Type

-- Each of these returns the goods and what to book with the purchase, or nil and why not.
local offers = {}

offers[DIAMONDS] = function(row)
  local is_first = row.DoubleBonus ~= 0 and not stat_flag("RechargeFlag", row.Index - 1)
  local diamonds = row.Price > config("PaySale") and row.GetDiamond2 or row.GetDiamond
  return { diamond = is_first and 2 * row.GetDiamond or diamonds }, function()
    if row.Index > 0 then set_stat_flag("RechargeFlag", row.Index - 1) end
  end
end

local CARD_ENDS = { "MonthCardEndTime", nil, "HalfMonthCardEndTime", "GrowCardEndTime" } -- by MonthCardType

offers[CARD] = function(row)
  local card = row_of("MonthCard", row.ID)
  if stat(CARD_ENDS[card.type]) >= now() then return nil, SOLD_OUT end
  local last_second = clock.midnight() + card.Day * DAY - 1 -- so that it brings as many awards as it has days
  return { diamond = row.GetDiamond }, function() set_stat(CARD_ENDS[card.type], last_second) end
end

local LIMITS = { { "DailyLimit", "DailyStatisID" }, { "WeeklyLimit", "WeeklyStatisID" }, { "RechargeLimit", "StatisID" } }

offers[GIFT_BAG] = function(row)
  local bag = find_row("RechargeGiftbagInfo", row.ID, "RechargeID")
  if not bag or account.role.level < bag.LevelLimit or not clock.is_between(bag.StartTime, bag.EndTime) then
    return nil, NOT_ON_SALE
  end
  if bag.IsTimeLimit == 1 and stat("Daily_Limited_Time_Award") ~= 0 then return nil, SOLD_OUT end
  local goods = {}
  for position, kind in ipairs(numbered(bag, "GoodsType#")) do
    local id, count = bag["GoodsID" .. position], bag["GoodsNum" .. position]
    if kind == 1 then goods = sum_of(goods, currency(id, count)) end
    if kind > 1 then goods = sum_of(goods, { items = { [id] = count } }) end
  end
  local counters = {}
  for _, limit in ipairs(LIMITS) do
    local most, counter = bag[limit[1]], bag[limit[2]]
    if most > 0 and stat(counter) >= most then return nil, SOLD_OUT end
    if counter > 0 then counters[#counters + 1] = counter end
  end
  return goods, function()
    for _, counter in ipairs(counters) do add_stat(counter) end
    if bag.IsTimeLimit == 1 then set_stat("Daily_Limited_Time_Award", 1) end
    if row.TimeIndex > 0 then set_stat_flag("LimitedBuyInfo", row.TimeIndex - 1) end
  end
end

offers[FUND] = function()
  if stat("GrowFundFlag") == 1 then return nil, SOLD_OUT end
  return {}, function() set_stat("GrowFundFlag", 1) end
end

function BuyRechargeGoodsReq(request)
  local row = find_row("RechargeInfo", request.rechargeId)
  if not row then return deny(UNKNOWN) end
  local goods, book = offers[row.Type](row)
  if not goods then return deny(book) end
  local paid = pay({ ticket = row.Price })
  if not paid then return deny(TOO_FEW_TICKETS) end
  book()
  local got = give(goods)
  send("BuyRechargeGoodsRes", { rechargeId = row.ID, subTicket = paid.ticket, addDiamond = got.diamond,
                                addGold = got.gold, addDust = got.dust, addItems = got:item_op(), addScrolls = got:card_op() })
end

-- What the half-month card's award brings for the day: the first steps of the lasting buffs.
local BLESSINGS = { 4039, 4042, 4045, 4061, 4064 }

function MonthCardAwardReq(request)
  local card, ends = find_row("MonthCard", request.type, "type"), CARD_ENDS[request.type]
  if not card then return deny("MonthCardAward_Type_Error") end
  if stat(ends) < now() then return deny("MonthCardAward_Not_Fit") end
  if stat_flag("DailyMonthCardTake", request.type - 1) then return deny("MonthCardAward_Award_Have_Got") end
  set_stat_flag("DailyMonthCardTake", request.type - 1)
  if request.type == E.MonthCard_HalfMonth then set_stat("Daily_Pray_Buff", chance:pick(BLESSINGS)) end
  local items = {}
  for position, item in ipairs(card.Item) do items[item] = card.ItemNumber[position] end
  local got = give({ diamond = card.Diamonds, items = items })
  send("MonthCardAwardRes", { type = request.type, addDiamond = got.diamond, addItems = got:item_op() })
end
