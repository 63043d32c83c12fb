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

-- That seed's share of a list that is dealt out again and again, shuffled anew each time: seeds in a row use all of it.
local function share_of(list, count, seed)
  local seeds = (#list + count - 1) // count
  local shuffled = chance.new(seed // seeds):sample(list, #list)
  local share = {}
  for place = seed % seeds * count, seed % seeds * count + count - 1 do
    share[#share + 1] = shuffled[place % #list + 1]
  end
  return share
end

local function dealt_side(dice, seed, rank)
  local heroes = map(share_of(rows("HeroInfo"), 4, seed), function(row)
    local hero = new_hero(row.ID, dice:int(3, 8), rank)
    if find_row("HeroSuper", row.ID, "HeroID") and dice:percent(30) then hero.awakenInfo = AWAKENED end
    return hero
  end)
  local player, pet = dice:pick(cast.all()), share_of(rows("PetRankUpInfo"), 1, seed)[1]
  return sides.of_player({
    name = player.name, iconId = player.iconId, iconFrame = player.iconFrame, heros = heroes,
    pet = { fariyId = pet.PetID, level = pet.PetLevel, talentInfos = {} },
    deck = map(share_of(rows("ScrollInfo"), DECK_SIZE, seed), function(row)
      return { scrollId = row.ID, scrollNum = 1 }
    end),
  })
end

-- Everything by chance; seeds in a row use every hero, card, pet and level. Unless a level is named (0 for none),
-- odd seeds are matches and even ones levels.
function trials.dealt(seed, level_id)
  local dice = chance.new(seed)
  level_id = level_id or (seed % 2 == 0 and share_of(rows("LevelInfo"), 1, seed // 2)[1].ID or 0)
  local level = level_id ~= 0 and row_of("LevelInfo", level_id) or nil
  local rank = level and select(2, enemies.growth(enemies.strength(level))) or dice:int(1, 13)
  local enemy = level and enemies.of_level(level) or dealt_side(dice, seed + 1000, rank)
  return setup_of(dealt_side(dice, seed, rank), enemy, level, seed)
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
