-- The garden's identify room: a queue in which each thing begins when the one before it is done.

local POINTS = 225
local PRICES = 8 -- the row of GardenInfo

share("identify room", function(kind)
  account.role.identifyInfoEx = { identifyItems = {}, maxSlot = 1 }
  if kind == "new" then return end
  account.role.identifyInfoEx.maxSlot = 2
  give({ items = { [231] = 3, [232] = 2, [233] = 1 } })
end)

local function queue() return account.role.identifyInfoEx.identifyItems end
local function row_for(entry) return row_of("ItemInfo", entry.identifyId) end

local function tell() send("IdentifyInfoExNotify", { roleId = account.role.roleId, info = account.role.identifyInfoEx }) end

-- Takes one out; those behind it move up.
local function take_out(position)
  local entry = table.remove(queue(), position)
  for place = position, #queue() do
    local before, later = queue()[place - 1], queue()[place]
    if later.startTime > now() then
      later.startTime = before and math.max(before.endTime, now()) or now()
      later.endTime = later.startTime + row_for(later).IdentifyTime
    end
  end
  tell()
  emit("item identified")
  return give(drop(tonumber(row_for(entry).IdentifyID)))
end

function IdentifyItemReq(request)
  local row = find_row("ItemInfo", request.itemId)
  if not row or tonumber(row.IdentifyID) == 0 or #queue() >= account.role.identifyInfoEx.maxSlot then
    return deny(1)
  end
  local paid = pay({ items = { [row.ID] = 1 } })
  if not paid then return deny(2) end
  local last = queue()[#queue()]
  local start = last and math.max(last.endTime, now()) or now()
  local entry = { identifyId = row.ID, startTime = start, endTime = start + row.IdentifyTime }
  table.insert(queue(), entry)
  tell()
  send("IdentifyItemRes", { itemId = row.ID, newIdentifyItem = entry, subItem = paid:item_op() })
end

function IdentifyAwardReq(request)
  local entry = queue()[request.index + 1]
  if not entry or now() < entry.endTime then return deny(1) end
  local got = take_out(request.index + 1)
  send("IdentifyAwardRes", { index = request.index, addItems = got:item_op() })
end

-- A waiting one costs its whole minutes, a running one the minutes begun.
function SpeedUpIdentifyReq(request)
  local entry = queue()[request.index + 1]
  if not entry or now() >= entry.endTime then return deny(1) end
  local minutes = now() < entry.startTime and (entry.endTime - entry.startTime) // MINUTE
    or (entry.endTime - now() + MINUTE - 1) // MINUTE
  local paid = pay({ gold = minutes * config("GardenSpeedUpPerMinG") })
  if not paid then return deny(2) end
  local got = take_out(request.index + 1)
  send("SpeedUpIdentifyRes", { index = request.index, addItems = got:item_op(), subGold = paid.gold })
end

function BuyIdentifySlotReq()
  local info = account.role.identifyInfoEx
  local price = row_of("GardenInfo", PRICES).SlotPoint[info.maxSlot]
  local paid = price and pay({ items = { [POINTS] = price } })
  if not paid then return deny(1) end
  info.maxSlot = info.maxSlot + 1
  tell()
  send("BuyIdentifySlotRes", { newSlotIndex = info.maxSlot - 1, subPoints = paid:item_op() })
end
