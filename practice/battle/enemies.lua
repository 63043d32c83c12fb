-- The enemies of every level. A level's strength, about the player level that it is made for, sets how many there are,
-- their hit points, power and cards. Who they are follows from its scenery unless data/levels.lua names them.

local LEVELS = require("battle.data.levels")
local fighters = require("battle.fighters")
local goals = require("battle.goals")
local sides = require("battle.sides")

local enemies = {}

local FRONT_OF_MONSTERS = 3
local HARD_SPARRING = 3 -- Type of LevelInfo
local FIRST_STRENGTH_WITH_CARDS = 7

local function special(level) return LEVELS.special[level.ID] or {} end

-- Stages of a mode that open together grow harder one after the other.
local function stages_before(level)
  local count, before = 0, find_row("LevelInfo", level.PreLevel)
  while before and before.OpenLevel == level.OpenLevel and before.BattleType == level.BattleType do
    count, before = count + 1, find_row("LevelInfo", before.PreLevel)
  end
  return count
end

function enemies.strength(level)
  if special(level).strength then return special(level).strength end
  local floor = find_row("TowerInfo", level.ID, "LevelID")
  if floor then return level.OpenLevel + 2 * (floor.ID - 1) end
  if level.InfiniteID ~= 0 then
    return level.OpenLevel + 3 * (row_of("InfiniteInfo", level.InfiniteID).Difficulty - 1)
  end
  return level.OpenLevel + (level.BattleType ~= 0 and 2 * stages_before(level) or 0)
end

-- The stars and the rank of heroes who are a match for that strength.
function enemies.growth(strength) return math.min(2 + strength // 7, 5), math.min(1 + strength // 3, 13) end

local function deck(dice, strength)
  local rarity = math.min(1 + strength // 9, 4)
  local cards = filter(playable_cards(), function(row) return row.Rarity <= rarity and row.TypeName ~= "Field" end)
  return sides.cards_of(deck_of(dice:sample(cards, DECK_SIZE)))
end

-- Monsters who share the hit points of that strength as their rows do.
function enemies.band(ids, strength, dice)
  local total, row_total = 28 + 5 * strength, 0
  for _, id in ipairs(ids) do row_total = row_total + row_of("NPCInfo", id).HP end
  local band = map(ids, function(id)
    local row = row_of("NPCInfo", id)
    local first_skill = row_of("SkillInfo", row.Skill1)
    return fighters.of_npc(id, { hp = math.max(1, total * row.HP // row_total), speed = row.Speed + strength // 5,
                                 power = math.max(0, 3 + strength // 6 - math.max(first_skill.Power, 3)) })
  end)
  return { player = { name = row_of("NPCInfo", ids[1]).NoteName, icon = ids[1] }, fighters = band, front = FRONT_OF_MONSTERS,
           deck = strength >= FIRST_STRENGTH_WITH_CARDS and deck(dice, strength) or {} }
end

-- Heroes, who play as a player would.
function enemies.rivals(ids, strength, dice)
  local stars, rank = enemies.growth(strength)
  local leader = row_of("HeroInfo", ids[1])
  local icon = find(rows("ProfileIconInfo"), "ResourceID", "icon_" .. leader.ID)
  return { player = { name = leader.DisplayName, icon = icon and icon.ID or 1 }, deck = deck(dice, strength),
           fighters = map(ids, function(id) return fighters.of_hero(new_hero(id, stars, rank)) end) }
end

local function with_followers(leader, level, strength, dice)
  local ids = { leader }
  local count = strength < 5 and 2 or strength < 13 and 3 or 4
  local natives = LEVELS.natives[level.Prefab] or LEVELS.natives.Meadow
  for _, id in ipairs(dice:sample(natives, count - #ids)) do ids[#ids + 1] = id end
  return ids
end

-- A sparring partner brings a smaller team than the player has, until he is called hard.
local function with_comrades(leader, level, dice)
  local others = filter(map(playable_heroes(), function(row) return row.ID end), function(id) return id ~= leader end)
  local count = level.Type == HARD_SPARRING and 3 or level.OpenLevel > 1 and 1 or 0
  return { leader, table.unpack(dice:sample(others, count)) }
end

function enemies.of_floor(level, floor)
  local dice, strength = chance.new(level.ID * 100 + floor), enemies.strength(level) - 7 + floor
  local leader = row_of("InfiniteInfo", level.InfiniteID).TeamSet[floor]
  return enemies.band(with_followers(leader, level, strength, dice), strength, dice)
end

-- The line-up of a row of LevelInfo, the same every time.
function enemies.of_level(level)
  if level.InfiniteID ~= 0 then return enemies.of_floor(level, 1) end
  local dice, strength, named = chance.new(level.ID), enemies.strength(level), special(level)
  local sparring = find_row("TrainningInfo", level.ID, "Level")
  local line_up
  if named.heroes or sparring then
    line_up = enemies.rivals(named.heroes or with_comrades(sparring.HeroIcon, level, dice), strength, dice)
  else
    line_up = enemies.band(named.monsters or with_followers(goals.quarry(level), level, strength, dice), strength, dice)
  end
  line_up.deck = named.deck or line_up.deck
  return line_up
end

return enemies
