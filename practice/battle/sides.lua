-- What a side brings to a battle, and its state there.
--
-- A line-up: { player = GamePlayerInfo, fighters = { figures }, deck = { card id }, pet = FairyInfo } and, if wanted,
--   front          how many stand in the front row; by default 2, and the rest in reserve
--   is_stacked     the deck isn't shuffled
--   opening_hand   how many cards the first turn brings; by default 3
--   mana           what the side has before the first turn
--   has_full_mana  at the start of each of its phases

local fighters = require("battle.fighters")
local terms = require("battle.terms")

local sides = {}

local FRONT = 2

-- The card ids of a list of DBScrollInfo.
function sides.cards_of(scrolls)
  local ids = {}
  for _, scroll in ipairs(scrolls or {}) do
    for _ = 1, scroll.scrollNum do ids[#ids + 1] = scroll.scrollId end
  end
  return ids
end

local function player_info(player, pet)
  return { name = player.name, icon = player.iconId, iconFrame = player.iconFrame,
           pvpGrade = player.score or 0, -- the score, for which the client finds the rank
           summoner = pet and pet.fariyId or 0 }
end

-- The line-up of a pretended player, or of any table with his fields name, iconId, iconFrame, score, heros, deck and pet.
function sides.of_player(player)
  return { player = player_info(player, player.pet), deck = sides.cards_of(player.deck), pet = player.pet,
           fighters = map(player.heros, function(hero) return fighters.of_hero(hero) end) }
end

-- The player's own line-up, with his default pet. `heroes` are DBHeroInfo; those of his own wear their equipment.
function sides.of_account(heroes, deck)
  local pets = account.role.fairyInfo
  local pet = copy((find(pets.fairyInfos, "fariyId", pets.defaultFairyId)))
  return {
    player = player_info(cast.own(), pet), deck = deck, pet = pet,
    fighters = map(heroes, function(hero)
      return fighters.of_hero(hero, hero == hero_of(hero.heroId) and account or nil)
    end),
  }
end

-- Gives the side the fighters of its line-up, unhurt.
function sides.muster(side)
  local front = side.line_up.front or FRONT
  side.fighters = {}
  for place, figures in ipairs(side.line_up.fighters) do
    fighters.enlist(side, figures, place <= front and place - 1 or terms.LAST_FRONT_POSITION + place - front)
  end
end

function sides.take_line_up(side, line_up)
  side.line_up, side.pet, side.mana = line_up, line_up.pet, line_up.mana or 0
  side.pool, side.hand, side.traps, side.fatigue = copy(line_up.deck), {}, {}, 0
  if not line_up.is_stacked then side.battle.dice:shuffle(side.pool) end
  sides.muster(side)
end

-- The player's fighters are numbered from 101, the enemy's from 201.
function sides.new(battle, line_up, team, is_own)
  local side = {
    battle = battle, team = team, is_own = is_own, last_index = is_own and 100 or 200, gifts = {},
    tally = { kills = 0, damage = 0, healing = 0, cards_played = 0, card_damage = 0, ultimates = 0, pet_skills = 0,
              traps_sprung = 0 },
  }
  sides.take_line_up(side, line_up)
  return side
end

-- A GameTeamInfo.
function sides.record(side)
  return {
    playerInfo = copy(side.line_up.player), selfHeros = map(side.fighters, fighters.record), petInfo = copy(side.pet),
    currentMp = side.mana, cardNum = #side.hand, poolCardNum = #side.pool,
    selfCards = map(side.is_own and side.hand or {}, function(card)
      return { cardId = card.row.ID, cardIndex = card.index, manaCost = card.cost }
    end),
  }
end

return sides
