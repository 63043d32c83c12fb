-- The capsule machine. GashaponExInfo holds a flag for each capsule that was drawn, and the next for the prize behind the
-- last one.

local appearance = require("answers.hero_appearance")
local TURN, LAST_PRIZE = 0, 1 -- types of the request
local EMPTY, TOO_FEW_COINS, ALREADY_CLAIMED, NOT_EMPTY = 1, 2, 3, 4 -- codes of our own, which the client doesn't show

local function machine() return rows("NewGachaInfo")[1] end

local function left()
  return filter(rows("NewGachaGroupInfo"), function(egg) return not stat_flag("GashaponExInfo", egg.ID - 1) end)
end

-- A costume for a hero who is there and lacks it comes as a notification; anything else is a thing in the bag.
local function award(item, count)
  local skin = find_row("SkinInfo", row_of("ItemInfo", item).SkinID, "SkinID")
  local hero = skin and hero_of(skin.HeroID)
  if not hero or flags.has(hero.skinInfo, skin.SkinIndex) then return give({ items = { [item] = count } }) end
  appearance.unlock_skin(skin.SkinID)
  send("HeroSkinUnlockNotify", { updateHero = hero_update(hero), skinId = skin.SkinID })
  return give({})
end

local function answer(index, paid, got)
  send("GashaponExRes", { index = index, subItems = paid and paid:item_op(), addItems = got:item_op(), addDiamond = got.diamond,
                          addGold = got.gold, addDust = got.dust })
end

local function turn()
  local eggs = left()
  if #eggs == 0 then return deny(EMPTY) end
  local price = machine().CoinNum[machine().MaxNum - #eggs + 1]
  local paid = pay({ items = { [machine().CoinID] = price } })
  if not paid then return deny(TOO_FEW_COINS) end
  local egg = chance:pick(eggs)
  set_stat_flag("GashaponExInfo", egg.ID - 1)
  answer(egg.ID, paid, award(egg.Result, egg.Num))
end

local function last_prize()
  if #left() > 0 then return deny(NOT_EMPTY) end
  if stat_flag("GashaponExInfo", machine().MaxNum) then return deny(ALREADY_CLAIMED) end
  set_stat_flag("GashaponExInfo", machine().MaxNum)
  answer(machine().MaxNum + 1, nil, award(machine().TotalItem, machine().TotalCount))
end

function GashaponExReq(request)
  if request.type == LAST_PRIZE then return last_prize() end
  if request.type == TURN then return turn() end
  deny()
end

share("event coins", function(kind)
  if kind ~= "new" then give({ items = { [machine().CoinID] = 12 } }) end
end)

command("capsules", "[LEFT]", "tells how many capsules are left, or leaves so many in the machine", function(count)
  if count then
    set_stat("GashaponExInfo", 0)
    for _, egg in ipairs(slice(rows("NewGachaGroupInfo"), 1, machine().MaxNum - count)) do set_stat_flag("GashaponExInfo", egg.ID - 1) end
  end
  return #left()
end)
