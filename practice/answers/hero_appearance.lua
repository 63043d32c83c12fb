-- What heroes wear, and the hero and the background that the lobby shows.

require("answers.collection") -- deals the heroes who wear it

local appearance = {}

local ORCHARD, OBSERVATORY, SNOW = 2, 3, 4 -- backgrounds; BackgroundInfo tells the player how each is won
local LAST_LEVEL_OF_CHAPTER_2, OBSERVATORY_LEVEL = 208, 20
local LIFE, SPEED, CRITICAL, INSIGHT, ARMOUR, LAMP = 1, 2, 3, 4, 5, 6 -- rows of EquipEffect
local EFFECT_BY_POSITION = { LIFE, CRITICAL, SPEED, INSIGHT }
local VALUE_FOR_A_RARITY = { [LIFE] = 2, [SPEED] = 0.5, [CRITICAL] = 3, [INSIGHT] = 3 }

-- Marks a row of SkinInfo as owned and returns the hero's record; nil if the player lacks the hero. Sends nothing.
function appearance.unlock_skin(id)
  local skin = row_of("SkinInfo", id, "SkinID")
  local hero = hero_of(skin.HeroID)
  if hero then hero.skinInfo = flags.with(hero.skinInfo, skin.SkinIndex) end
  return hero
end

-- Adds a row of EquipmentInfo to the account and returns its EquipInfo. Rarer pieces have more attributes.
function appearance.add_equipment(id)
  local row = row_of("EquipmentInfo", id)
  local effect = EFFECT_BY_POSITION[row.Position]
  local attributes = { { effectId = effect, value = math.ceil(VALUE_FOR_A_RARITY[effect] * row.Rarity) } }
  if row.Rarity >= 3 then attributes[2] = { effectId = effect == LIFE and INSIGHT or LIFE, value = row.Rarity - 1 } end
  if row.Rarity >= 4 then attributes[3] = { effectId = effect == LIFE and LAMP or ARMOUR, value = 1 } end
  local piece = { uniqueId = next_id("equipment"), equipId = id, attrs = { attrArray = attributes }, equipHeroId = 0 }
  table.insert(account.equips, piece)
  return piece
end

local function unlock_background(id) set_stat_flag("BackGroundId1", id - 1) end

share("hero appearance", function(kind)
  for _, row in ipairs(rows_with("BackgroundInfo", "InitGet", 1)) do unlock_background(row.ID) end
  if kind == "new" then return end
  unlock_background(OBSERVATORY)
  for _, skin in ipairs({ 100101, 100501, 501 }) do appearance.unlock_skin(skin) end
  for _, id in ipairs({ 7001, 7017, 7002, 7003, 7004, 7005, 7019, 7009, 7012, 7018, 7014 }) do
    appearance.add_equipment(id)
  end
end)

on("level cleared", function(level)
  if level == LAST_LEVEL_OF_CHAPTER_2 then unlock_background(ORCHARD) end
end)
on("level up", function(level)
  if level == OBSERVATORY_LEVEL then unlock_background(OBSERVATORY) end
end)
on("hero raised", function(_, how)
  if how == "awakening" then unlock_background(SNOW) end
end)

declare_event("stage stored") -- TutoralStageType, stage

function ChangeTutorialStageReq(request) emit("stage stored", request.type, request.stage) end

on("stage stored", function(type, id)
  if type == E.BackGroundType and find_row("BackgroundInfo", id) and stat_flag("BackGroundId1", id - 1) then
    set_stat("BackGround", id)
  end
end)

local function owns_skin(hero, index) return index == 0 or index < 32 and flags.has(hero.skinInfo, index) end

function ChangeHeroSkinReq(request)
  local hero = hero_of(request.heroId)
  if not hero then return deny("HeroUpgrade_Hero_Not_Found_Error") end
  if not owns_skin(hero, request.skinIndex) then return deny("HeroUpgrade_Config_Not_Found_Error") end
  hero.currentSkin = request.skinIndex
  send("ChangeHeroSkinRes", { heroId = hero.heroId, skinIndex = hero.currentSkin, opHero = hero_update(hero) })
end

local function opens_second_drawing(hero)
  return #filter(rows("FriendshipInfo"), function(level)
    return level.UnLockSpPic ~= 0 and hero.friendship >= level.ExpSet
  end) > 0
end

function ChangeDrawingReq(request)
  local set, index = find_row("DrawingInfo", request.drawingSetId), request.drawingIndex
  if not set or index >= set.Count then return deny("Equip_Config_Not_Found_Error") end
  local hero, sundry = hero_of(set.HeroID), account.role.sundryInfo
  if not hero or not owns_skin(hero, set.Skin) or index > 0 and not opens_second_drawing(hero) then
    return deny("Equipment_Not_Found_Error")
  end
  if request.isMainUI then
    sundry.drawingId, sundry.drawingIndex = set.ID, index
  else
    hero.drawingIndex = index
  end
  send("ChangeDrawingRes", { drawingSetId = set.ID, drawingIndex = index, isMainUI = request.isMainUI,
                             sundryInfo = sundry })
end

local function position_of(piece) return row_of("EquipmentInfo", piece.equipId).Position end

-- Why the hero can't put `piece` on in the place of `old`, which may be nil.
local function wearing_fault(hero, piece, old)
  if piece.equipHeroId ~= 0 then return "Equipment_Already_Equiped_Error" end
  if row_of("EquipmentInfo", piece.equipId).Color ~= row_of("HeroInfo", hero.heroId).Color then
    return "Equipment_Color_Error"
  end
  local in_the_place = filter(account.equips, function(worn)
    return worn.equipHeroId == hero.heroId and position_of(worn) == position_of(piece)
  end)[1]
  if in_the_place ~= old then return "Equipment_Position_Error" end
end

function EquipEquipmentReq(request)
  local hero = hero_of(request.heroId)
  local piece = find(account.equips, "uniqueId", request.uniqueId)
  local old = find(account.equips, "uniqueId", request.downUniqueId)
  if not hero or not (piece or old) or request.uniqueId ~= 0 and not piece
    or (request.downUniqueId or 0) ~= 0 and not (old and old.equipHeroId == hero.heroId) then
    return deny("Equipment_Not_Found_Error")
  end
  local fault = piece and wearing_fault(hero, piece, old)
  if fault then return deny(fault) end

  local changed = {}
  if old then old.equipHeroId, changed[1] = 0, old end
  if piece then piece.equipHeroId, changed[#changed + 1] = hero.heroId, piece end
  send("EquipEquipmentRes", { uniqueId = request.uniqueId, heroId = hero.heroId,
                              opEquip = { opType = "Update", equipments = changed } })
end

command("skin", "ID", "unlocks a row of SkinInfo for an owned hero", function(id)
  local hero = appearance.unlock_skin(id)
  if not hero then return "the player lacks that hero" end
  send("HeroSkinUnlockNotify", { updateHero = hero_update(hero), skinId = id })
end)

return appearance
