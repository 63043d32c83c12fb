-- Paying and giving. Goods are a plain table, any part of which may be missing:
--   { gold = 5, diamond = 5, dust = 5, ticket = 5, stamina = 5, exp = 5,
--     items = { [101] = 2 }, cards = { [3001] = 1 }, heroes = { 1001 }, icons = { 3 } }
-- Items 30, 31 and 32 count as gold, diamonds and dust. Stamina and experience reach the client as their notifications;
-- all else must travel in the answer, for which the receipt has the shapes.

local CURRENCIES = { "diamond", "gold", "dust", "ticket" }
local AMOUNTS = { "diamond", "gold", "dust", "ticket", "stamina", "exp" }
local CURRENCY_TYPES = { diamond = E.Type_Diamond, gold = E.Type_Gold, dust = E.Type_Dust, ticket = E.Type_Ticket }
local CURRENCY_ITEMS = { [30] = "gold", [31] = "diamond", [32] = "dust" }
local STACKS = {
  items = { list = "items", id = "itemId", count = "itemNum", file = "ItemInfo" },
  cards = { list = "scolls", id = "scrollId", count = "scrollNum", file = "ScrollInfo" },
}

local function add_count(counts, id, count)
  if count < 0 then error("a negative count of " .. id, 3) end
  if count > 0 then counts[id] = (counts[id] or 0) + count end
end

-- All the goods in one table that has every part.
function sum_of(...)
  local sum = { items = {}, cards = {}, heroes = {}, icons = {} }
  for _, name in ipairs(AMOUNTS) do sum[name] = 0 end
  for _, goods in ipairs({ ... }) do
    for part, value in pairs(goods) do
      if sum[part] == nil then error("goods have no part '" .. part .. "'", 2) end
      if STACKS[part] then
        for id, count in pairs(value) do
          local currency = part == "items" and CURRENCY_ITEMS[id]
          add_count(currency and sum or sum[part], currency or id, count)
        end
      elseif type(value) == "table" then
        table.move(value, 1, #value, #sum[part] + 1, sum[part])
      else
        add_count(sum, part, value)
      end
    end
  end
  return sum
end

function times(goods, count)
  local sum = sum_of()
  for _ = 1, count do sum = sum_of(sum, goods) end
  return sum
end

-- So much of a CurrencyType.
function currency(currency_type, amount)
  for name, known in pairs(CURRENCY_TYPES) do
    if known == currency_type then return { [name] = amount } end
  end
  error(currency_type .. " is no currency", 2)
end

-- What a row's columns Gold, Diamond and Dust name, and its numbered items: goods_in(row, "Bonus#", "Bonus#num").
function goods_in(row, id_columns, count_columns)
  local goods = { gold = row.Gold, diamond = row.Diamond, dust = row.Dust, items = {} }
  local counts = id_columns and numbered(row, count_columns)
  for position, id in ipairs(id_columns and numbered(row, id_columns) or {}) do
    if id ~= 0 then add_count(goods.items, id, counts[position]) end
  end
  return sum_of(goods)
end

-- A row of ItemSetInfo; set 0 is empty.
function item_set(id) return id == 0 and sum_of() or goods_in(row_of("ItemSetInfo", id), "Item#", "Item#Num") end

-- The goods of a row of DropInfo, with as many of each item as count_of(most, rate) says; drop 0 is empty.
local function goods_of_drop(id, count_of)
  if id == 0 then return sum_of() end
  local row = row_of("DropInfo", id)
  local goods = { exp = row.Exp, items = {} }
  for position, item in ipairs(numbered(row, "Item#")) do
    if item ~= 0 then add_count(goods.items, item, count_of(row["Item" .. position .. "NumMax"], row["Rate" .. position])) end
  end
  return sum_of(goods_in(row), goods)
end

-- One roll.
function drop(id)
  return goods_of_drop(id, function(most, rate) return chance:percent(rate) and chance:int(1, most) or 0 end)
end

-- A first win brings everything that its row names, since the screens show these counts beforehand.
function first_drop(id) return goods_of_drop(id, function(most) return most end) end

local function held(stack, id)
  local record = find(account[stack.list], stack.id, id)
  return record and record[stack.count] or 0
end

function item_count(id) return CURRENCY_ITEMS[id] and account.role[CURRENCY_ITEMS[id]] or held(STACKS.items, id) end
function card_count(id) return held(STACKS.cards, id) end
function has_icon(id) return flags.has(account.role.iconUnlockInfo, id) end

local function change_stack(stack, id, change)
  local list, most = account[stack.list], row_of(stack.file, id).MaxNumber or 0
  local record, position = find(list, stack.id, id)
  local count = math.min(held(stack, id) + change, most > 0 and most or math.maxinteger)
  if count == 0 then
    table.remove(list, position)
  elseif record then
    record[stack.count] = count
  else
    list[#list + 1] = { [stack.id] = id, [stack.count] = count }
  end
end

-- What was paid or given: goods with every part, where `heroes` are the new ones and `items` include the fragments that
-- owned heroes became.
local Receipt = {}
Receipt.__index = Receipt

local function operation(receipt, counts, is_card)
  if not next(counts) then return nil end
  local items = {}
  for id, count in sorted_pairs(counts) do items[#items + 1] = { itemId = id, itemNum = count } end
  return { opType = receipt.op_type, items = items, isScroll = is_card }
end

-- An OperateItem or OperateHero; nil when there is nothing to tell.
function Receipt:item_op() return operation(self, self.items, false) end
function Receipt:card_op() return operation(self, self.cards, true) end
function Receipt:hero_op() return self.heroes[1] and { opType = "Create", heroInfo = map(self.heroes, hero_of) } end

-- A list of CurrencyItem.
function Receipt:currencies()
  return map(CURRENCIES, function(name)
    return self[name] > 0 and { type = CURRENCY_TYPES[name], value = self[name] } or nil
  end)
end

-- A part that the message has no field for would never reach the client.
local function require_none(receipt, message, ...)
  for _, part in ipairs({ ... }) do
    local value = receipt[part]
    if value ~= 0 and (type(value) == "number" or next(value)) then error(message .. " can't carry " .. part, 3) end
  end
end

function Receipt:battle_award()
  require_none(self, "BattleAward", "ticket", "icons")
  return { gold = self.gold, diamond = self.diamond, addDust = self.dust, stamina = self.stamina, exp = self.exp,
           awardItems = self:item_op(), awardScroll = self:card_op(), awardHero = self:hero_op() }
end

-- The client credits only one kind of thing from it.
function Receipt:sign_award()
  require_none(self, "SignAward", "ticket", "cards", "icons")
  local kinds = #self:currencies() + (self:item_op() and 1 or 0) + (self:hero_op() and 1 or 0)
  if kinds > 1 then error("SignAward can't carry more than one kind of thing", 2) end
  return { addGold = self.gold, addDiamond = self.diamond, addDust = self.dust, addItems = self:item_op(),
           addHeros = self:hero_op() }
end

-- A TreasureResult, with one result for each thing in the order in which they were given.
function Receipt:treasure()
  require_none(self, "TreasureResult", "diamond", "ticket", "icons")
  return { results = self.results, addGold = self.gold, addDust = self.dust, addStamina = self.stamina,
           addFragment = self:item_op(), addScroll = self:card_op(), addHeros = self:hero_op() }
end

-- Tells the client without an answer.
function Receipt:notify()
  require_none(self, "OperateNotify", "gold", "diamond", "dust", "ticket", "icons")
  if self:item_op() or self:hero_op() then send("OperateNotify", { opItems = self:item_op(), opHeros = self:hero_op() }) end
  if self:card_op() then send("OperateNotify", { opItems = self:card_op() }) end
end

local function new_receipt(goods, op_type, results)
  goods.op_type, goods.results = op_type, results
  return setmetatable(goods, Receipt)
end

-- Returns true, or false and what is short: "gold", "diamond", "dust", "ticket", "stamina", "items" or "cards".
function can_pay(goods)
  local price = sum_of(goods)
  assert(price.exp == 0 and #price.heroes + #price.icons == 0, "experience, heroes and icons can't be paid")
  for _, name in ipairs(AMOUNTS) do
    if price[name] > 0 and price[name] > account.role[name] then return false, name end
  end
  for part, stack in sorted_pairs(STACKS) do
    for id, count in pairs(price[part]) do
      if count > held(stack, id) then return false, part end
    end
  end
  return true
end

local function book(goods, sign)
  for _, name in ipairs(CURRENCIES) do account.role[name] = account.role[name] + sign * goods[name] end
  for part, stack in pairs(STACKS) do
    for id, count in sorted_pairs(goods[part]) do change_stack(stack, id, sign * count) end
  end
  if goods.stamina > 0 then require("world.growth").change_stamina(sign * goods.stamina) end
end

-- Takes all or nothing. Returns the receipt, or nil and what is short.
function pay(goods)
  local is_enough, short = can_pay(goods)
  if not is_enough then return nil, short end
  local receipt = new_receipt(sum_of(goods), "Delete", {})
  book(receipt, -1)
  emit("paid", receipt)
  return receipt
end

local function give_one(goods, results)
  local function result(kind, first, second) results[#results + 1] = { type = E[kind], value1 = first, value2 = second } end
  local given = sum_of(goods)
  for id, count in sorted_pairs(given.items) do
    result(row_of("ItemInfo", id).Type == 2 and "Gacha_Fragment" or "Gacha_Item", id, count)
  end
  for id, count in sorted_pairs(given.cards) do result("Gacha_Scrrol", id, count) end
  -- Draws show the second value of these, gifts the first.
  for name, kind in sorted_pairs({ gold = "Gacha_Gold", dust = "Gacha_Dust", stamina = "Gacha_Stamina" }) do
    if given[name] > 0 then result(kind, given[name], given[name]) end
  end
  given.heroes = filter(given.heroes, function(id)
    if not hero_of(id) then
      table.insert(account.heros, new_hero(id))
      result("Gacha_Hero", id, hero_of(id).starLevel)
      return true
    end
    local row = row_of("HeroInfo", id)
    local count = row_of("HeroEnchantInfo", row.Rarity, "Rarity").Piece
    add_count(given.items, row.Fragment, count)
    result("Gacha_HeroToFragment", row.Fragment, count)
  end)
  return given
end

-- Gives all the goods, one after another, and returns one receipt. A hero who is owned already becomes fragments.
function give(...)
  local results = {}
  local given = sum_of(table.unpack(map({ ... }, function(goods) return give_one(goods, results) end)))
  local receipt = new_receipt(given, "Create", results)
  book(receipt, 1)
  for _, id in ipairs(receipt.icons) do account.role.iconUnlockInfo = flags.with(account.role.iconUnlockInfo, id) end
  if receipt.exp > 0 then require("world.growth").add_experience(receipt.exp) end
  emit("given", receipt)
  return receipt
end

on("logging in", function()
  for _, icon in ipairs(rows("ProfileIconInfo")) do
    account.role.iconUnlockInfo = flags.reaching(account.role.iconUnlockInfo, icon.ID)
  end
end)

command("give", "WHAT NUMBER [COUNT]", "give item 101 5, card 3001, hero 1007, stamina 50, exp 900, gold 500", function(what, number, count)
  local stacked = { [number] = count or 1 }
  local receipt = give(({ item = { items = stacked }, card = { cards = stacked }, hero = { heroes = { number } } })[what]
    or { [what] = number })
  if #receipt:currencies() > 0 then return "No message tells of money: the client sees it at its next login." end
  receipt:notify()
end)
