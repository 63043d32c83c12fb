-- Records of heroes and decks, for the accounts and for the pretended players.

local SKILL_SLOTS = 5

DECK_SIZE = 18

-- A DBHeroInfo, by default with the stars that its rarity begins with. Each star up to five teaches a skill, and skill
-- k stands in slot k.
function new_hero(id, stars, rank)
  local row = row_of("HeroInfo", id)
  stars = stars or row_of("RarityInfo", row.Rarity, "Rarity").BasicLevel
  local skill_data = { skills = {} }
  for index = 1, SKILL_SLOTS do
    local is_learned = index <= stars and row.Skill[index] ~= nil
    if is_learned then table.insert(skill_data.skills, { skillIndex = index, skillLevel = 1, proficientLv = 1 }) end
    skill_data["slot" .. index .. "SkillIndex"] = is_learned and index or 0
  end
  return { heroId = id, starLevel = stars, rankLv = rank or 1, skillData = skill_data, skinInfo = 0, currentSkin = 0,
           friendship = 0, drawingIndex = 0, friendshipAwardInfo = 0, awakenInfo = 0 }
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
