-- Using the items of the bag. The client puts no error code of these answers into words, so every refusal is 1.

local magic, titles = require("answers.magic_books"), require("answers.titles")

local MOST_AT_ONCE = 10
local Type = { SKIN = 6, BOOK = 7, PAGE = 8, CHOICE = 9, CARD = 11, CHEST = 12, BACKGROUND = 13, ICON = 14, TITLE = 15 }
local GIFT_SHEET = 3

share("bag", function(kind)
  if kind == "new" then return end
  local items = { [201] = 2, [202] = 2, [203] = 1, [205] = 1, [5003] = 1, [7001] = 12 }
  for _, id in ipairs({ 7002, 7003, 7004, 7005, 7006, 7011, 7013, 7024, 7027 }) do items[id] = 1 end
  give({ items = items })
end)

-- The goods of a row of GiftbagInfo.
local function goods_of(gift)
  local stacked = { [gift.ResultID] = gift.Num }
  return ({ { heroes = { gift.ResultID } }, { items = stacked }, { items = stacked }, { gold = gift.Num }, { dust = gift.Num },
            [7] = { stamina = gift.Num }, [9] = { cards = stacked } })[gift.Type]
end

local function gifts_in(item) return rows_with("GiftbagInfo", "Group", item.GiftID) end
local function roll(item) return goods_of(chance:weighted(gifts_in(item), "Rate")) end

-- The client adds the stamina of this answer by itself, so the notification has to reach it afterwards.
local function treasure_of(goods)
  local treasure
  if not goods.stamina then return give(goods):treasure() end
  quietly(function() treasure = give(goods):treasure() end)
  after(0.2, function() require("world.growth").change_stamina(0) end)
  return treasure
end

local function repeated(id, count)
  local ids = {}
  for position = 1, count do ids[position] = id end
  return ids
end

-- By the item's type: (row, request) -> nil where it can't be used, else a function that does it and returns the
-- answer's fields, and a function that gives what is told after the answer. What can be owned once is used singly,
-- however many the request names.
local USES = {
  [Type.SKIN] = function(item)
    local skin = row_of("SkinInfo", item.SkinID, "SkinID")
    local hero = hero_of(skin.HeroID)
    return hero and not flags.has(hero.skinInfo, skin.SkinIndex) and function()
      return { updateHero = hero_update(require("answers.hero_appearance").unlock_skin(item.SkinID)) }
    end
  end,
  [Type.BOOK] = function(item, request)
    local ids = repeated(row_of("Magicbookinfo", item.ID, "Item").ID, request.itemNum)
    return magic.has_room(#ids, 0) and function() return {}, function() magic.give_books(ids) end end
  end,
  [Type.PAGE] = function(item, request)
    local ids = repeated(row_of("MagicbookPage", item.ID, "Item").ID, request.itemNum)
    return magic.has_room(0, #ids) and function() return {}, function() magic.give_pages(ids) end end
  end,
  [Type.CHOICE] = function(item, request)
    local gift = gifts_in(item)[(request.arg1 or 0) + 1]
    return gift and function() return { treasureResult = treasure_of(goods_of(gift)) } end
  end,
  [Type.CARD] = function(item)
    return function() return { addScroll = give({ cards = { [item.SkinID] = 1 } }):card_op() } end
  end,
  [Type.CHEST] = function(item)
    return function() return { treasureResult = treasure_of(roll(item)) } end
  end,
  [Type.BACKGROUND] = function(item)
    return not stat_flag("BackGroundId1", item.Parameter1 - 1) and function()
      set_stat_flag("BackGroundId1", item.Parameter1 - 1)
      return { unlockBackground = item.Parameter1 }
    end
  end,
  [Type.ICON] = function(item)
    return not has_icon(item.Parameter1) and function()
      give({ icons = { item.Parameter1 } })
      return { unlockIocn = item.Parameter1 }
    end
  end,
  [Type.TITLE] = function(item)
    return not titles.is_owned(item.Parameter1) and function()
      return {}, function() titles.give(item.Parameter1) end
    end
  end,
}

local function usable(id, count)
  local item = find_row("ItemInfo", id)
  return item and count >= 1 and count <= MOST_AT_ONCE and account.role.level >= item.LV and item
end

function UseItemReq(request)
  local item = usable(request.itemId, request.itemNum)
  local use = item and USES[item.Type] and USES[item.Type](item, request)
  if not use then return deny() end
  local count = (item.Type == Type.BOOK or item.Type == Type.PAGE) and request.itemNum or 1
  local paid = pay(sum_of({ items = { [item.ID] = count } }, { items = { [item.Key] = item.KeyNum } }))
  if not paid then return deny() end
  local fields, give_rest = use()
  fields.itemId, fields.itemNum, fields.opItem = item.ID, count, paid:item_op()
  send("UseItemRes", fields)
  if give_rest then give_rest() end
end

function OpenGiftPackageReq(request)
  local item, count = usable(request.packageId, request.openNum), request.openNum
  local is_stamina = item and item.ID == config("StaminaItem")
  local is_package = item and item.Sheet == GIFT_SHEET and not USES[item.Type] and gifts_in(item)[1]
  local paid = (is_stamina or is_package) and pay({ items = { [item.ID] = count } })
  if not paid then return deny() end
  local contents = is_stamina and { { stamina = count * config("StaminaNum") } } or map(repeated(item, count), roll)
  send("OpenGiftPackageRes", { packageId = item.ID, openNum = count, subItems = paid:item_op(),
                               result = give(table.unpack(contents)):treasure() })
end
