-- What the accounts own at first: heroes, cards, five teams with a deck, a pet, and some items.

local TEAMS = 5 -- the last is the guild's

-- { hero, stars, rank }. The others are left to be won.
local HEROES = { { 1001, 4, 5 }, { 1002, 3, 4 }, { 1003, 3, 4 }, { 1004, 3, 3 }, { 1005, 5, 6 }, { 1006, 2, 2 },
                 { 1007, 3, 3 }, { 1008, 2, 1 }, { 5, 4, 4 }, { 1, 3, 2 }, { 1011, 2, 1 }, { 1013, 4, 3 } }
local BEGINNERS_HEROES = { { 5, 2, 1 }, { 1001, 2, 1 } }

-- The deck's cards, and of every other card 0 to 3 copies.
local function collection(deck)
  return map(playable_cards(), function(row, position)
    local count = math.max(3 - (position - 1) % 4, find(deck, "scrollId", row.ID) and 2 or 0)
    return count > 0 and { scrollId = row.ID, scrollNum = count } or nil
  end)
end

-- Each team begins two heroes further on.
local function team(number)
  local made = { name = "Team " .. number, heros = {}, scrollSetIndex = 1 }
  local count = #account.heros
  for slot = 1, 4 do
    made.heros[slot] = slot <= count and account.heros[(2 * (number - 1) + slot - 1) % count + 1].heroId or 0
  end
  return made
end

share("collection", function(kind)
  local role, is_beginner = account.role, kind == "new"
  account.heros = map(is_beginner and BEGINNERS_HEROES or HEROES, function(hero)
    return new_hero(table.unpack(hero))
  end)

  local deck = first_deck()
  account.scolls = is_beginner and copy(deck) or collection(deck)
  role.scrollSets.scrollsets = { { id = 1, name = "Starter deck", scrolls = deck } }
  for number = 1, TEAMS do role.teamInfos.teamInfos[number] = team(number) end

  local pet = rows("PetInfo")[1].ID
  role.fairyInfo = { fairyInfos = { { fariyId = pet, level = 1, talentInfos = {} } }, defaultFairyId = pet }
  role.unlockActorInfo = flags.with(0, pet)

  if is_beginner then return end
  for _, id in ipairs({ 71, 73, 74, 75, 76, 77, 92, 97, 98, 101, 102, 103, 104 }) do
    give({ items = { [id] = 10 } })
  end
  give({ items = { [config("StaminaItem")] = 3 } })
end)
