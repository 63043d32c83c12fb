-- What the accounts own at first: heroes, cards, a team with its deck, a pet, and some items.

share("collection", function(kind)
  local role, is_beginner = account.role, kind == "new"
  local heroes = slice(playable_heroes(), 1, is_beginner and 2 or 6)
  account.heros = map(heroes, function(row) return new_hero(row.ID, 1) end)

  local deck = deck_of(playable_cards())
  account.scolls = is_beginner and copy(deck)
    or map(playable_cards(), function(row) return { scrollId = row.ID, scrollNum = 3 } end)
  role.scrollSets.scrollsets = { { id = 1, name = "Deck 1", scrolls = deck } }

  local team = { name = "Team 1", heros = {}, scrollSetIndex = 1 }
  for slot = 1, 4 do team.heros[slot] = heroes[slot] and heroes[slot].ID or 0 end
  role.teamInfos.teamInfos = { team }

  local pet = rows("PetInfo")[1].ID
  role.fairyInfo = { fairyInfos = { { fariyId = pet, level = 1, talentInfos = {} } }, defaultFairyId = pet }
  role.unlockActorInfo = flags.with(0, pet)

  if is_beginner then return end
  for _, id in ipairs({ 71, 72, 73, 74, 75, 76, 77, 91, 92, 95, 96, 97, 98, 101, 102, 103, 104 }) do
    give({ items = { [id] = 10 } })
  end
  give({ items = { [config("StaminaItem")] = 3 } })
end)
