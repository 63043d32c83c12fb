-- The garden's buildings: work in their holes, upgrades, hourglasses, and the mine's offers.

local buildings = {}

local POINTS, TRAIL_PASS = 225, 226
local MOST_WORKERS, MINE_OFFERS = 4, 6
local DAILY_PASSES = 3 -- each day fills up to these
local BAKES = { { items = { [112] = 3 } }, { items = { [204] = 1 } }, { items = { [206] = 1, [110] = 2 } } }

local function garden() return account.role.millInfo end
local function row_for(id) return row_of("GardenInfo", id) end
local function is_open(id) return account.role.level >= row_for(id).OpenLevel end
local function minutes_of_work(mill) return list_of(row_for(mill.millId).CostTime)[mill.millLv] end

-- The points and minutes that each next level takes: "{100,30},{300,120}".
local function pairs_in(cell)
  local numbers, made = list_of(cell), {}
  for position = 1, #numbers, 2 do made[#made + 1] = { numbers[position], numbers[position + 1] } end
  return made
end

-- Hole 1 needs no level and no points, and so the lists begin with the second.
local function reaches(id, hole) return hole == 1 or account.role.level >= row_for(id).SlotLevel[hole - 1] end

local function offer() return chance:pick(rows_with("GardenChooseInfo", "GardenID", E.MillId_Mine)).ID end

-- A free hole holds an expedition's number, one of the mine's offers, or nothing.
local function free_hole(building, index)
  local type = building == E.MillId_Explore and index or building == E.MillId_Mine and offer() or 0
  return { index = index, heroId = 0, type = type, workTime = 0, endTime = 0 }
end

local function new_mill(id)
  local holes = ({ [E.MillId_Point] = 1, [E.MillId_Dust] = 1, [E.MillId_Bakery] = 1, [E.MillId_Mine] = MINE_OFFERS,
                   [E.MillId_Explore] = #rows("GardenExpeditionInfo") })[id] or MOST_WORKERS
  local mill = { millId = id, millLv = 1, isUp = false, upEndTime = 0, holeCnt = id == E.MillId_Explore and holes or 1 }
  mill.holes = {}
  for index = 1, holes do mill.holes[index] = free_hole(id, index) end
  return mill
end

share("garden", function(kind)
  local mills = {}
  for id = E.MillId_Point, E.MillId_Bakery do mills[id] = new_mill(id) end
  account.role.millInfo = { items = mills, identifyInfo = { identifyId = 0, endTime = 0 } }
  if kind == "new" then return give({ items = { [TRAIL_PASS] = DAILY_PASSES } }) end
  give({ items = { [POINTS] = 1200, [TRAIL_PASS] = 6, [227] = 3, [228] = 2, [229] = 1 } })
end)

on("day", function()
  give({ items = { [TRAIL_PASS] = math.max(DAILY_PASSES - item_count(TRAIL_PASS), 0) } }):notify()
end)

function MillInfoReq() send("MillInfoRes", { info = garden() }) end

-- The building and its hole, or nil.
local function find_hole(request)
  local mill = garden().items[request.millId]
  return mill, mill and mill.holes[request.holeIndex]
end

local function hero_at_work(id)
  for _, mill in ipairs(garden().items) do
    if find(mill.holes, "heroId", id) then return true end
  end
end

local NEEDS_HERO = { [E.MillId_Food] = true, [E.MillId_Hunt] = true, [E.MillId_Mine] = true, [E.MillId_Explore] = true }

local function may_begin(mill, hole)
  if mill.millId == E.MillId_Mine then
    return #filter(mill.holes, function(offer) return offer.heroId ~= 0 end) < mill.holeCnt
  end
  return hole.index <= mill.holeCnt and (mill.millId ~= E.MillId_Explore or reaches(mill.millId, hole.index))
end

-- The hole's type while a work of that type runs in it, or nil.
local function type_of_work(mill, hole, wanted)
  if mill.millId == E.MillId_Mine then return wanted == 0 and hole.type or nil end
  if mill.millId == E.MillId_Explore then return wanted == hole.index and wanted or nil end
  if mill.millId == E.MillId_Bakery then return wanted == row_for(mill.millId).Type and wanted or nil end
  if not NEEDS_HERO[mill.millId] then return wanted == 0 and 0 or nil end
  local choice = find_row("GardenChooseInfo", wanted)
  return choice and choice.GardenID == mill.millId and wanted or nil
end

function MillStartReq(request)
  local mill, hole = find_hole(request)
  if not mill then return deny("MillStart_Id_Error") end
  if not is_open(mill.millId) then return deny("MillStart_Not_Open") end
  if not hole or not may_begin(mill, hole) then return deny("MillStart_Hole_Not_Enough") end
  if hole.endTime ~= 0 then return deny("MillStart_Hole_In_Work") end
  local is_idle = hero_of(request.heroId) and not hero_at_work(request.heroId)
  if NEEDS_HERO[mill.millId] and not is_idle or not NEEDS_HERO[mill.millId] and request.heroId ~= 0 then
    return deny("MillStart_Hero_Error")
  end
  local type = type_of_work(mill, hole, request.type)
  if not type then return deny("MillStart_Award_Type_Error") end
  local row = row_for(mill.millId)
  local paid = pay({ items = { [row.CostID] = row.CostCount } })
  if not paid then return deny("MillStart_Not_Enough_Item") end

  local seconds = minutes_of_work(mill) * MINUTE
  hole.heroId, hole.type, hole.workTime, hole.endTime = request.heroId, type, seconds, now() + seconds
  local last_start = mill.lastStartTime
  mill.lastStartTime = now()
  send("MillStartRes", { millId = mill.millId, holeIndex = hole.index, type = type, heroId = hole.heroId, hole = hole,
                         delItems = paid:item_op(), lastStartTime = last_start })
end

local function by_rarity(row, hero)
  return row[({ "HeroC", "HeroB", "HeroA", "HeroS" })[row_of("HeroInfo", hero).Rarity] or "HeroS"]
end

-- What a finished work has brought.
local function yield(mill, hole)
  if mill.millId == E.MillId_Bakery then return chance:pick(BAKES) end
  if mill.millId == E.MillId_Explore then return drop(row_of("GardenExpeditionInfo", hole.type).DropID) end
  if NEEDS_HERO[mill.millId] then
    local items = {}
    for _, id in ipairs(list_of(row_of("GardenChooseInfo", hole.type).GardenItemList)) do
      local product = row_of("GardenItemInfo", id, "GardenItemId")
      items[product.ItemId] = by_rarity(product, hole.heroId)
    end
    return { items = items }
  end
  local work = row_of("GardenNoChooseInfo", mill.millId, "GardenID")
  local range = pairs_in(work.LVCalculate)[mill.millLv]
  return { items = { [row_of("GardenItemInfo", work.GardenItem, "GardenItemId").ItemId] = chance:int(range[1], range[2]) } }
end

function MillAwardReq(request)
  local mill, hole = find_hole(request)
  if not hole then return deny("MillAward_Id_Error") end
  if hole.endTime == 0 or now() < hole.endTime then return deny("MillAward_Not_Complete") end
  local got = give(yield(mill, hole))
  mill.holes[hole.index] = free_hole(mill.millId, hole.index)
  emit("garden collected", mill.millId)
  send("MillAwardRes", { millId = mill.millId, holeIndex = hole.index, hole = mill.holes[hole.index],
                         addItems = got:item_op(), currencys = got:currencies() })
end

local function next_level(mill) return pairs_in(row_for(mill.millId).LVup)[mill.millLv] end

function MillUpgradeReq(request)
  local mill, paid = garden().items[request.millId], nil
  if not mill then return deny("MillUpgrade_Id_Error") end
  if request.isComplete then
    if not mill.isUp or now() < mill.upEndTime then return deny("MillUpgrade_Cannot_Complete") end
    mill.millLv, mill.isUp, mill.upEndTime = mill.millLv + 1, false, 0
    emit("garden raised", mill.millId, mill.millLv)
  else
    if not is_open(mill.millId) then return deny("MillUpgrade_Not_Open") end
    if row_for(mill.millId).CanLVup ~= 1 then return deny("MillUpgrade_Cannot_LvUp") end
    if mill.isUp then return deny("MillUpgrade_In_Upgrade") end
    if not next_level(mill) then return deny("MillUpgrade_Lv_Over_Max") end
    local points, minutes = table.unpack(next_level(mill))
    paid = pay({ items = { [POINTS] = points } })
    if not paid then return deny("MillUpgrade_Not_Enough_Point") end
    mill.isUp, mill.upEndTime = true, now() + minutes * MINUTE
  end
  send("MillUpgradeRes", { millId = mill.millId, isComplete = request.isComplete, item = mill,
                           delItems = paid and paid:item_op() })
end

function MillOpenSlotReq(request)
  local mill = garden().items[request.millId]
  if not mill then return deny("MillOpenSlot_Id_Error") end
  if not is_open(mill.millId) then return deny("MillOpenSlot_Not_Open") end
  if mill.millId == E.MillId_Explore or not NEEDS_HERO[mill.millId] or mill.holeCnt >= MOST_WORKERS then
    return deny("MillOpenSlot_Slot_Over_Max")
  end
  if request.costType ~= E.MillOpenSlot_Point then return deny("MillOpenSlot_Cost_Type_Error") end
  if not reaches(mill.millId, mill.holeCnt + 1) then return deny("MillOpenSlot_Not_Enough_Lv") end
  local paid = pay({ items = { [POINTS] = row_for(mill.millId).SlotPoint[mill.holeCnt] } })
  if not paid then return deny("MillOpenSlot_Not_Enough_Point") end
  mill.holeCnt = mill.holeCnt + 1
  send("MillOpenSlotRes", { millId = mill.millId, costType = request.costType, item = mill, delItems = paid:item_op() })
end

function MillRefreshReq(request)
  if request.millId ~= E.MillId_Mine then return deny("MillRefresh_Cannot_Refresh") end
  local price = find_row("GardenMineRefreshInfo", stat("DailyMillMineRefresh") + 1, "Count")
  if not price then return deny("MillRefresh_Times_Over_Max") end
  local paid = pay({ diamond = price.Diamond })
  if not paid then return deny("MillRefresh_Not_Enough_Diamond") end
  add_stat("DailyMillMineRefresh")
  local mill = garden().items[E.MillId_Mine]
  for _, hole in ipairs(mill.holes) do
    if hole.heroId == 0 then hole.type = offer() end
  end
  send("MillRefreshRes", { millId = mill.millId, item = mill, costDiamond = paid.diamond })
end

-- Takes an hourglass and returns the receipt and its seconds; or nil and the end of the refusal's name.
function buildings.use_hourglass(item)
  local ticket = find_row("GardenTicketInfo", item, "ItemID")
  if not ticket then return nil, "Item_Id_Error" end
  local paid = pay({ items = { [item] = 1 } })
  if not paid then return nil, "Not_Enough_Item" end
  return paid, ticket.Min * MINUTE
end

function SpeedUpMillHoleReq(request)
  local _, hole = find_hole(request)
  if not hole then return deny("SpeedUpMillHole_Id_Error") end
  if hole.endTime <= now() then return deny("SpeedUpMillHole_Cannot_Speed_Up") end
  local paid, seconds = buildings.use_hourglass(request.itemId)
  if not paid then return deny("SpeedUpMillHole_" .. seconds) end
  hole.endTime = math.max(hole.endTime - seconds, now())
  send("SpeedUpMillHoleRes", { millId = request.millId, holeIndex = hole.index, itemId = request.itemId, hole = hole,
                               costItems = paid:item_op() })
end

return buildings
