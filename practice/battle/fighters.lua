-- The figures with which heroes and monsters enter a battle, and their records on the wire.
--
-- Figures: { id, is_npc, job, color, stars, rank, hp, speed, critical, insight, armor, power, attack, dodges,
--            skills = { [slot] = { id, level, proficiency } }, passives = { skill id }, skin, awakening, title }
-- `power` adds to every skill, `attack` to normal attacks; `critical` and `insight` are percentages.

local terms = require("battle.terms")

local fighters = {}

local SLOTS, ULTIMATE_SLOT, AWAKENED = 5, 3, 3
local RANKS_FOR_A_POWER = 3
local EQUIPMENT_FIGURES = { "hp", "speed", "critical", "insight", "armor", [17] = "dodges" } -- by EffectType

local raisers = {}

-- `raise(figures, hero, owner)` may change the figures of every hero. `owner` is the account, or nil for a hero who is
-- lent or pretended.
function fighters.on_figures(raise) raisers[#raisers + 1] = raise end

local function is_passive(id) return row_of("SkillInfo", id).Type >= terms.SkillType.PASSIVE end

local function class_bonus(job, rarity)
  for _, row in ipairs(rows("ClassattrInfo")) do
    if row.ClassID == job.ClassID and row.Rarity == rarity then return row.ClassAttr end
  end
  error(("ClassattrInfo has no class %d of rarity %d"):format(job.ClassID, rarity))
end

local function add_equipment(figures, hero, owner)
  for _, piece in ipairs(owner.equips) do
    for _, attribute in ipairs(piece.equipHeroId == hero.heroId and piece.attrs.attrArray or {}) do
      local figure = EQUIPMENT_FIGURES[row_of("EquipEffect", attribute.effectId).EffectType]
      if figure then figures[figure] = figures[figure] + (figure == "dodges" and 1 or attribute.value) end
    end
  end
end

-- `hero` is a DBHeroInfo. Whatever its slots say, skill k stands in slot k: the client's cards rely on that.
function fighters.of_hero(hero, owner)
  local row = row_of("HeroInfo", hero.heroId)
  local job, rank = row_of("JobInfo", row.Job1), math.max(hero.rankLv or 1, 1)
  local at_rank = rank == 1 and { row.HP, row.Speed } or row["Level" .. rank .. "Attr"]
  local class = class_bonus(job, row.Rarity)
  local figures = {
    id = row.ID, is_npc = false, job = job.ID, color = row.Color, stars = hero.starLevel, rank = rank,
    hp = at_rank[1] + job.HP + class[1], speed = at_rank[2] + job.Speed + class[6],
    critical = job.Critical + class[3], insight = job.Insight + class[4], armor = row.Armor,
    power = row.ExtraPower + (rank - 1) // RANKS_FOR_A_POWER, attack = row.ExtraAttack, dodges = 0,
    skills = {}, passives = {}, skin = hero.currentSkin or 0, awakening = hero.awakenInfo or 0,
  }
  for _, skill in ipairs(hero.skillData.skills) do
    local id = row.Skill[skill.skillIndex]
    if skill.skillIndex <= SLOTS then
      figures.skills[skill.skillIndex] = { id = id, level = skill.skillLevel, proficiency = skill.proficientLv or 1 }
    end
    if is_passive(id) then table.insert(figures.passives, id) end
  end
  if owner then add_equipment(figures, hero, owner) end
  for _, raise in ipairs(raisers) do raise(figures, hero, owner) end
  return figures
end

-- `changes` replaces figures of the row: { hp = 300, power = 2 }.
function fighters.of_npc(id, changes)
  local row = row_of("NPCInfo", id)
  local figures = {
    id = id, is_npc = true, job = row.Job, color = row.Color, stars = 0, rank = 1, hp = row.HP, speed = row.Speed,
    critical = row.Critical, insight = row.Insight, armor = row.Armor, power = row.ExtraPower, attack = row.ExtraAttack,
    dodges = 0, skills = {}, passives = {}, skin = 0, awakening = 0,
  }
  for slot, skill in ipairs(list_of(numbered(row, "Skill#"))) do
    figures.skills[slot] = { id = skill, level = 1, proficiency = 1 }
    if is_passive(skill) then table.insert(figures.passives, skill) end
  end
  for name, value in pairs(changes or {}) do figures[name] = value end
  return figures
end

-- The slot and the skill that an awakened hero has in the place of his ultimate skill.
function fighters.awakened_skill(figures)
  local row = figures.awakening == AWAKENED and figures.skills[ULTIMATE_SLOT]
    and find_row("HeroSuper", figures.id, "HeroID")
  if row then return ULTIMATE_SLOT, row.SkillID end
end

-- Adds an unhurt fighter to the side.
function fighters.enlist(side, figures, position)
  side.last_index = side.last_index + 1
  local fighter = {
    figures = figures, side = side, index = side.last_index, position = position, hp = figures.hp, barrier = 0,
    dodges = figures.dodges, skills = copy(figures.skills), passives = copy(figures.passives), cooldowns = {},
    buffs = {}, used_once = {}, is_crystal = figures.is_npc and row_of("NPCInfo", figures.id).IsCrystal == 1,
  }
  table.insert(side.fighters, fighter)
  return fighter
end

-- A GameHeroInfo. Its figures are those without buffs, which the client adds itself.
function fighters.record(fighter)
  local figures, skill_data = fighter.figures, { skills = {} }
  for slot = 1, SLOTS do
    local skill = figures.skills[slot]
    local index = skill and (figures.is_npc and skill.id or slot) or 0
    skill_data["slot" .. slot .. "SkillIndex"] = index
    if skill then
      table.insert(skill_data.skills, { skillIndex = index, skillLevel = skill.level,
                                        proficientLv = skill.proficiency })
    end
  end
  return {
    heroId = figures.id, isNpc = figures.is_npc, job = figures.job, heroIndex = fighter.index,
    heroPosition = fighter.position, maxHp = figures.hp, hp = fighter.hp, starLevel = figures.stars,
    rankLevel = figures.rank, speed = figures.speed, critical = figures.critical, insight = figures.insight,
    armor = figures.armor, extraPower = figures.power, extraAttack = figures.attack, skillData = skill_data,
    currentSkin = figures.skin, awakenInfo = figures.awakening, title_info = copy(figures.title),
  }
end

return fighters
