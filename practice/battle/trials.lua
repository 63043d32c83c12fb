-- Setups for trying the referee and the client out.

local enemies = require("battle.enemies")
local sides = require("battle.sides")

local trials = {}

local AWAKENED = 3

-- The JoinMatchReq for the first team: of a level, or for 0 of a match against a player.
function trials.request(level_id)
  return { matchType = level_id == 0 and E.NormalMatch or E.PveMatch, levelId = level_id, pveType = E.Normal_Pve,
           teamIndex = 0, scrollSetIndex = account.role.teamInfos.teamInfos[1].scrollSetIndex }
end

local function setup_of(own, enemy, level, seed)
  local request = trials.request(level and level.ID or 0)
  if level and level.NoPet == 1 then own.pet, own.player.summoner = nil, 0 end
  return { request = request, match_type = request.matchType, seed = seed, level = level, own = own, enemy = enemy }
end

local function dealt_side(dice, name, rank)
  local heroes = map(dice:sample(rows("HeroInfo"), 4), function(row)
    local hero = new_hero(row.ID, dice:int(3, 8), rank)
    if find_row("HeroSuper", row.ID, "HeroID") and dice:percent(30) then hero.awakenInfo = AWAKENED end
    return hero
  end)
  local pet = dice:pick(rows("PetRankUpInfo"))
  return sides.of_player({
    name = name, iconId = 1, heros = heroes, pet = { fariyId = pet.PetID, level = pet.PetLevel, talentInfos = {} },
    deck = map(dice:sample(rows("ScrollInfo"), DECK_SIZE), function(row)
      return { scrollId = row.ID, scrollNum = 1 }
    end),
  })
end

-- Everything by chance, so that over many seeds every hero, skill, card, pet and level gets its turn. Unless a level is
-- named (0 for none), odd seeds are matches and even ones levels.
function trials.dealt(seed, level_id)
  local dice = chance.new(seed)
  level_id = level_id or (seed % 2 == 0 and dice:pick(rows("LevelInfo")).ID or 0)
  local level = level_id ~= 0 and row_of("LevelInfo", level_id) or nil
  local rank = level and select(2, enemies.growth(enemies.strength(level))) or dice:int(1, 13)
  local enemy = level and enemies.of_level(level) or dealt_side(dice, "Chance", rank)
  return setup_of(dealt_side(dice, "Luck", rank), enemy, level, seed)
end

-- A level against what a player may have who has just reached it: a beginner has two heroes and the first deck.
function trials.matched(level, seed)
  local dice, strength = chance.new(seed), enemies.strength(level)
  local stars, rank = enemies.growth(strength)
  local heroes = map(dice:sample(playable_heroes(), strength < 3 and 2 or strength < 5 and 3 or 4),
                     function(row) return new_hero(row.ID, stars, rank) end)
  local own = sides.of_player({ name = "Match", iconId = 1, heros = heroes, deck = first_deck() })
  if level.IsSetCard == 1 then own.deck = list_of(level.SpecialScroll) end
  return setup_of(own, enemies.of_level(level), level, seed)
end

return trials
