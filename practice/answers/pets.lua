-- Pets: the default one, their levels and their talents. answers/collection.lua gives every account its first.

local fighters, modes = require("battle.fighters"), require("battle.modes")

local TALENT_POINT = 76
local PET_OF_LEVEL = { [208] = 2, [308] = 3 } -- the last levels of the second and third chapter
-- The first four talents of a pet make its skills come more often, which the referee reads from the table.
local FIGURE_OF_TALENT = { [5] = "hp", [6] = "critical", [7] = "insight", [8] = "speed", [9] = "power" }

local function pet_of(id) return (find(account.role.fairyInfo.fairyInfos, "fariyId", id)) end
local function level_row(id, level) return (find(rows_with("PetRankUpInfo", "PetID", id), "PetLevel", level)) end
local function talent_row(id, talent) return (find(rows_with("TalentInfo", "SummonerID", id), "TalentID", talent)) end

local function unlock(id, level)
  table.insert(account.role.fairyInfo.fairyInfos, { fariyId = id, level = level, talentInfos = {} })
  account.role.unlockActorInfo = flags.with(account.role.unlockActorInfo, id)
end

share("pets", function(kind)
  if kind == "new" then return end
  unlock(2, 3)
  give({ items = { [106] = 12, [107] = 4, [TALENT_POINT] = 2 } })
end)

function OperateDefaultPetReq(request)
  if not pet_of(request.petId) then return deny() end
  account.role.fairyInfo.defaultFairyId = request.petId
  send("OperateDefaultPetRes", { petId = request.petId })
end

function UpgradePetReq(request)
  local pet = pet_of(request.petId)
  if not pet or not level_row(pet.fariyId, pet.level + 1) then return deny(1) end
  local paid = pay(item_set(level_row(pet.fariyId, pet.level).ItemSetID))
  if not paid then return deny(2) end
  pet.level = pet.level + 1
  emit("pet raised", pet, "level")
  send("UpgradePetRes", { petId = pet.fariyId, newLevel = pet.level, subGold = paid.gold, subItems = paid:item_op() })
end

function UpgradeActorTalentReq(request)
  local pet, row = pet_of(request.actorId), talent_row(request.actorId, request.talentId)
  if not pet or not row then return deny("Talent_Config_Not_Found") end
  local talent = find(pet.talentInfos, "talentId", row.TalentID)
  local level = talent and talent.level + 1 or 1
  if level > row.MaxLv or account.role.level < row["Limit" .. level] then return deny("Talent_Level_Limit") end
  local paid = pay({ items = { [TALENT_POINT] = row["Cost" .. level] } })
  if not paid then return deny("Talent_Resource_Not_Enough") end
  if talent then talent.level = level else table.insert(pet.talentInfos, { talentId = row.TalentID, level = level }) end
  emit("pet raised", pet, "talent")
  send("UpgradeActorTalentRes", { actorId = pet.fariyId, talentId = row.TalentID, newTalentLevel = level,
                                  subPetPoints = paid:item_op() })
end

modes.register("any", {
  finish = function(battle, result, fields)
    local id = result.won and battle.level and PET_OF_LEVEL[battle.level.ID]
    if not id or pet_of(id) then return end
    unlock(id, 1)
    fields.pveAward.unlockPetId = id
  end,
})

fighters.on_figures(function(figures, _, owner)
  local pet = owner and pet_of(owner.role.fairyInfo.defaultFairyId)
  for _, talent in ipairs(pet and pet.talentInfos or {}) do
    local figure = FIGURE_OF_TALENT[talent.talentId]
    if figure then
      figures[figure] = figures[figure] + talent_row(pet.fariyId, talent.talentId).ProIncrease[talent.level]
    end
  end
end)
