-- The shop's goods. Two of the exchange shops offer a few of their goods at a time, which the player can have changed.

local SHEETS = { summon_gifts = 2, material = 3, honour = 4, packs = 5, card_draws = 7, skins = 8 }
local PROFILE_ICON = 13

-- By ShopType: the fields of the role's goodsInfo, and the price of a change.
local EXCHANGES = {
  [E.Goods_Material] = { sheet = SHEETS.material, goods = "materialGoods", times = "materialRefreshtimes", column = "Shop1",
                         price = function(amount) return { diamond = amount } end },
  [E.Goods_Honour] = { sheet = SHEETS.honour, goods = "honourGoods", times = "honourRefreshtimes", column = "Shop2",
                       price = function(amount) return { items = { [97] = amount } } end },
}
local OFFERED = 8

local function info() return account.role.goodsInfo end

-- A row's price: { currency type, amount, item }, and as goods.
local function price_of(row)
  if row.CurrencyType ~= 0 then return { type = row.CurrencyType, price = row.Price1 } end
  return { type = E.Type_Item, price = row.Price2, itemId = row.ItemID }
end
local function cost_of(price, count)
  local amount = price.price * count
  return price.type == E.Type_Item and { items = { [price.itemId] = amount } } or currency(price.type, amount)
end

-- Some of the sheet's goods, now and then at a lower price.
local function roll(exchange)
  info()[exchange.goods] = map(chance:sample(rows_with("ShopInfo", "SheetID", exchange.sheet), OFFERED), function(row)
    local price = price_of(row)
    if chance:percent(25) then price.price = price.price * 8 // 10 end
    return { goods = row.ID, id = row.ResultID, num = row.ResultNum, isBuyed = false, type = price.type, price = price.price,
             itemId = price.itemId }
  end)
end

local function open_exchanges()
  for _, exchange in sorted_pairs(EXCHANGES) do
    roll(exchange)
    info()[exchange.times] = 0
  end
end

share("exchange shops", open_exchanges)
-- The next visitor finds new goods; until then the player may have the shop open.
local function visits() return books("exchange shops", { is_new_day = false }) end
on("day", function() visits().is_new_day = true end)
on("logging in", function()
  for _, row in ipairs(rows("ShopInfo")) do
    for _, index in ipairs(list_of(row.UniqueIndex)) do
      info().goodsBuyInfo = flags.reaching(info().goodsBuyInfo or "", index)
    end
  end
end)

function EnterShopReq()
  if visits().is_new_day then open_exchanges() end
  visits().is_new_day = false
  send("EnterShopRes", { bUpdate = true, newGoodsInfo = info() })
end

function RefreshGoodsInfoReq(request)
  local exchange = EXCHANGES[request.shopType]
  if not exchange then return deny("GoodsError_Config_Not_Found_Error", { shopType = request.shopType }) end
  local number = info()[exchange.times] + 1
  if number > row_of("ResetCostSet", 0)[exchange.column] then
    return deny("Max_UpdateTimes_Error", { shopType = request.shopType })
  end
  local paid = pay(exchange.price(row_of("ResetCostInfo", number)[exchange.column]))
  if not paid then return deny("UpdateGoods_Not_Enough_Diamond", { shopType = request.shopType }) end
  if paid:item_op() then paid:notify() end
  roll(exchange)
  info()[exchange.times] = number
  send("RefreshGoodsInfoRes", { shopType = request.shopType, newGoodsInfo = info()[exchange.goods], refreshTimes = number,
                                subDiamond = paid.diamond })
end

-- What the server offers of that row, in the shops whose goods change.
local function offered(row)
  for _, exchange in sorted_pairs(EXCHANGES) do
    if exchange.sheet == row.SheetID then return (find(info()[exchange.goods], "goods", row.ID)) end
  end
end

-- The purchase.

-- The exchange shop of a row, or nil.
local function shop_of(row) return (find(rows("SortShopInfo"), "SheetID", row.SheetID)) end

local function has_level(row)
  local shop = shop_of(row)
  return not shop or account.role.level >= shop.OpenLV
end

-- A date, or a number of days after the role's creation.
local function moment(text) return clock.parse(text) or account.role.createTime + tonumber(text) * DAY end

local function is_in_time(row)
  local shop = shop_of(row)
  if shop and shop.IsLimitTime == 1 and (now() < moment(shop.StartTime) or now() >= moment(shop.EndTime)) then
    return false
  end
  return row.StartTime == "0" or clock.is_between(row.StartTime, row.EndTime)
end

-- The limits of a row: its statistics, and how far each may rise.
local function limits_of(row)
  local draws = list_of(row.ScrollCount)
  return filter({ { type = row.DailyStatisID, most = row.DailyCount }, { type = row.WeeklyStatisID, most = row.WeeklyCount },
                  { type = draws[1] or 0, most = draws[2] or 0 } }, function(limit) return limit.most > 0 end)
end

local function is_within_limits(row, count)
  for _, limit in ipairs(limits_of(row)) do
    if stat(limit.type) + count > limit.most then return false end
  end
  return true
end

-- The first flag of a row that is sold once for each, or nil.
local function free_flag(row)
  for _, flag in ipairs(list_of(row.UniqueIndex)) do
    if not flags.has(info().goodsBuyInfo, flag) then return flag end
  end
end

local RARITY_WEIGHTS, FAVOURED = { 60, 25, 12, 3 }, 3
local NEVER_DRAWN = { 0, 99, 20000 }

local function draw_cards(pack, count)
  local cards = map(rows("ScrollInfo"), function(card)
    if not contains(list_of(card.Pack), pack) or contains(NEVER_DRAWN, card.GainType) then return nil end
    return { id = card.ID, weight = RARITY_WEIGHTS[card.Rarity] * (card.Up == 1 and FAVOURED or 1) }
  end)
  local drawn = {}
  for draw = 1, count do drawn[draw] = { cards = { [chance:weighted(cards, "weight").id] = 1 } } end
  emit("drawn", "card", count)
  return drawn
end

local function give_skin(row)
  local skin = row_of("SkinInfo", row.ID, "ShopID")
  local hero = hero_of(skin.HeroID)
  hero.skinInfo = flags.with(hero.skinInfo, skin.SkinIndex)
  return { addHeros = hero_update(hero) }
end

-- Gives what the row sells, and returns the fields that tell of it.
local function deliver(row, offer, count)
  if row.SheetID == SHEETS.skins then return give_skin(row) end
  if row.SheetID == SHEETS.card_draws then
    local cards = map(draw_cards(row.Pack, count), function(goods) return give(goods):card_op().items[1] end)
    return { addScrolls = { opType = "Create", isScroll = true, items = cards } }
  end
  local goods
  if row.SheetID == SHEETS.packs then
    goods = { cards = {} }
    for _, card in ipairs(row_of("ScrollsetInfo", row.GetScroll, "Id").Scroll) do goods.cards[card] = 2 end
  elseif row.PurchaseType == PROFILE_ICON then
    goods = { icons = { row.ResultID } }
  elseif row.ItemSetID ~= 0 then
    goods = times(item_set(row.ItemSetID), count)
  else
    goods = { items = { [row.ResultID] = (offer and offer.num or row.ResultNum) * count } }
  end
  local got = give(goods)
  return { addGold = got.gold, addDiamond = got.diamond, addDust = got.dust, addItems = got:item_op(),
           addScrolls = got:card_op(), unlockIcon = got.icons[1] }
end

local function may_buy_many(row, count)
  if row.SheetID == SHEETS.card_draws then return count == 1 or count == 5 end
  return count >= 1 and count <= (row.ItemSetID ~= 0 and 50 or 1)
end

-- Why the role can't have it, or nil.
local function obstacle(row, offer, count, method)
  local has_own_list = row.SheetID == SHEETS.material or row.SheetID == SHEETS.honour
  local price = offer or price_of(row)
  if row.OpenLimit == 0 or not is_in_time(row) or has_own_list and not offer then return "BuyGoods_Goods_Id_Invalid" end
  if not has_level(row) then return "BuyGoods_Rank_Not_Match_Error" end
  if not may_buy_many(row, count) or (method == 1) ~= (price.type == E.Type_Item) then return "BuyGooods_Pararm_Error" end
  if offer and offer.isBuyed or #list_of(row.UniqueIndex) > 0 and not free_flag(row)
    or row.PurchaseType == PROFILE_ICON and has_icon(row.ResultID) then
    return "BuyGoods_Goods_Already_Buyed_Error"
  end
  if row.SheetID == SHEETS.skins then
    local skin = row_of("SkinInfo", row.ID, "ShopID")
    local hero = hero_of(skin.HeroID)
    if not hero then return "BuyGoods_Rank_Not_Match_Error" end
    if flags.has(hero.skinInfo, skin.SkinIndex) then return "BuyGoods_Goods_Already_Buyed_Error" end
  end
  if not is_within_limits(row, count) then return "BuyGooods_Limit_Error" end
end

function BuyGoodsReq(request)
  local row, refused = find_row("ShopInfo", request.goodsId), { goodsId = request.goodsId }
  if not row then return deny("BuyGoods_Goods_Id_Invalid", refused) end
  local count, offer = request.buyCount, offered(row)
  local reason = obstacle(row, offer, count, request.method)
  if reason then return deny(reason, refused) end
  local price = offer or price_of(row)
  local paid = pay(cost_of(price, count))
  if not paid then return deny("BuyGoods_Not_Enough_Resource", refused) end

  if offer then offer.isBuyed = true end
  local flag = free_flag(row)
  if flag then info().goodsBuyInfo = flags.with(info().goodsBuyInfo, flag) end
  for _, limit in ipairs(limits_of(row)) do add_stat(limit.type, count) end
  local answer = deliver(row, offer, count)
  emit("bought", "goods", row)
  answer.goodsId, answer.buyCount = row.ID, count
  answer.subItems = paid:item_op()
  if price.type ~= E.Type_Item then answer.currencyType, answer.subResource = price.type, price.price * count end
  send("BuyGoodsRes", answer)
end

share("things for the shops", function(kind)
  if kind == "new" then return end
  give({ items = { [73] = 12, [852] = 5, [74] = 20, [512] = 10, [97] = 1200, [110] = 100, [258] = 400, [308] = 200 } })
end)
