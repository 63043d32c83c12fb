-- The smithy: four materials become a piece of equipment.

local appearance = require("answers.hero_appearance")
local buildings = require("answers.garden.buildings")

local POINTS, MATERIALS = 225, { 221, 222, 223, 224 }
local LEAST, FOR_A_RARITY = 50, 600 -- so many materials in all make a piece of the next rarity

local function idle() return { equipId = 0, resourceCnt = 0, endTime = 0, counts = {} } end

share("smithy", function(kind)
  account.role.sundryInfo.equipComposeItem = idle()
  if kind == "new" then return end
  local items = {}
  for _, id in ipairs(MATERIALS) do items[id] = 800 end
  give({ items = items })
end)

local function job() return account.role.sundryInfo.equipComposeItem end

function EquipComposeInfoReq() send("EquipComposeInfoRes", { item = job() }) end

function EquipComposeStartReq(request)
  local counts = numbered(request, "count_#")
  if job().equipId ~= 0 then return deny("EquipComposeStart_In_Work") end
  local price, sum = { [POINTS] = config("EquipmentNeedPoint") }, 0
  for position, count in ipairs(counts) do
    if count < LEAST then return deny("EquipComposeStart_Cnt_Error") end
    price[MATERIALS[position]], sum = count, sum + count
  end
  local paid = pay({ items = price })
  if not paid then return deny("EquipComposeStart_Item_Not_Enough") end
  local piece = chance:pick(rows_with("EquipmentInfo", "Rarity", math.min(sum // FOR_A_RARITY + 1, 4)))
  account.role.sundryInfo.equipComposeItem =
    { equipId = piece.ID, resourceCnt = sum, endTime = now() + piece.ForgeTime * MINUTE, counts = counts }
  send("EquipComposeStartRes", { count_1 = counts[1], count_2 = counts[2], count_3 = counts[3], count_4 = counts[4],
                                 composeItem = job(), items = paid:item_op() })
end

function EquipComposeCompleteReq()
  if job().equipId == 0 then return deny("EquipComposeComplete_Have_No_Work") end
  if now() < job().endTime then return deny("EquipComposeComplete_Not_Complete") end
  local piece = appearance.add_equipment(job().equipId)
  account.role.sundryInfo.equipComposeItem = idle()
  send("EquipComposeCompleteRes", { composeItem = job(), equip = piece })
end

function SpeedUpEquipComposeReq(request)
  if job().equipId == 0 or job().endTime <= now() then return deny("SpeedUpEquipCompose_Cannot_Speed_Up") end
  local paid, seconds = buildings.use_hourglass(request.itemId)
  if not paid then return deny("SpeedUpEquipCompose_" .. seconds) end
  job().endTime = math.max(job().endTime - seconds, now())
  send("SpeedUpEquipComposeRes", { itemId = request.itemId, composeItem = job(), costItems = paid:item_op() })
end
