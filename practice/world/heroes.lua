-- Records of heroes and decks, for the accounts and for the pretended players.

local SKILL_SLOTS, SKILL_TIERS, DEFENCE_INDEX, LAST_TEACHING_STAR = 5, 3, 4, 5

DECK_SIZE = 18

-- Teaches a hero record what that star brings: up to the fifth a new skill, then the next tier of a known one. Skill k
-- stands in slot k.
function teach_for_star(hero, star)
  local row, data = row_of("HeroInfo", hero.heroId), hero.skillData
  local by_star = row.Rarity == 5 and row.RankUpXueyuan or row.RankUp
  local indices = star == 1 and { by_star[1], DEFENCE_INDEX }
    or { by_star[star > LAST_TEACHING_STAR and star - 1 or star] }
  for _, index in ipairs(indices) do
    local known = find(data.skills, "skillIndex", index)
    if known then
      known.skillLevel = math.min(known.skillLevel + 1, SKILL_TIERS)
    else
      table.insert(data.skills, { skillIndex = index, skillLevel = 1, proficientLv = 1 })
      if index <= SKILL_SLOTS then data["slot" .. index .. "SkillIndex"] = index end
    end
  end
  table.sort(data.skills, function(a, b) return a.skillIndex < b.skillIndex end)
end

-- A DBHeroInfo, by default with the stars that its rarity begins with.
function new_hero(id, stars, rank)
  stars = stars or row_of("RarityInfo", row_of("HeroInfo", id).Rarity, "Rarity").BasicLevel
  local hero = { heroId = id, starLevel = stars, rankLv = rank or 1, skillData = { skills = {} }, skinInfo = 0,
                 currentSkin = 0, friendship = 0, drawingIndex = 0, friendshipAwardInfo = 0, awakenInfo = 0 }
  for slot = 1, SKILL_SLOTS do hero.skillData["slot" .. slot .. "SkillIndex"] = 0 end
  for star = 1, stars do teach_for_star(hero, star) end
  return hero
end

-- The player's record of that hero, or nil.
function hero_of(id) return (find(account.heros, "heroId", id)) end

-- The OperateHero that tells of changed records.
function hero_update(...) return { opType = "Update", heroInfo = { ... } } end

-- The rows of the heroes and cards that a player can own.
function playable_heroes() return rows_with("HeroInfo", "IsShow", 1) end

function playable_cards()
  return filter(rows("ScrollInfo"), function(row) return row.RealID == row.ID and row.NeedItemSet ~= 0 end)
end

-- A full deck, as a list of DBScrollInfo: two each of the first rows.
function deck_of(card_rows)
  return map(slice(card_rows, 1, DECK_SIZE // 2), function(row) return { scrollId = row.ID, scrollNum = 2 } end)
end

-- The deck that every account begins with.
function first_deck()
  return deck_of(map({ 37, 161, 169, 236, 3002, 3007, 3008, 3014, 3017 }, function(id)
    return row_of("ScrollInfo", id)
  end))
end
