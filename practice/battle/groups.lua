-- The body of every group of messages, and the groups that come by themselves: passive skills, pets, levels and traps.
-- Passive skills wait in `battle.pending` until run_passives, so that one never stands within another.

local buffs = require("battle.buffs")
local effects = require("battle.effects")
local field = require("battle.field")
local rules = require("battle.rules")
local terms = require("battle.terms")
local Target, Trigger = terms.Target, terms.Trigger

local groups = {}

local function aura_wishes(battle)
  local wishes = {}
  local function wish(key, aura, color, candidates)
    local bearers = filter(candidates, function(fighter) return not color or field.colors(fighter) == color end)
    wishes[#wishes + 1] = { key = key, id = aura[1], amount = aura[2], bearers = bearers }
  end
  for _, side in ipairs({ battle.own, battle.enemy }) do
    for _, fighter in ipairs(side.fighters) do
      for _, id in ipairs(fighter.hp > 0 and fighter.passives or {}) do
        local steps = rules.skill_steps(row_of("SkillInfo", id))
        if steps.aura then
          local candidates = steps.color and field.front(side) or filter({ fighter }, field.stands)
          wish(fighter.index .. " " .. id, steps.aura, steps.color, candidates)
        end
      end
    end
    for _, id in sorted_pairs(side.gifts) do wish("gift " .. id, { id }, nil, field.front(side)) end
  end
  for _, aura in ipairs(battle.environment.auras or {}) do
    wish(("field %d %d"):format(aura[1], aura.color or 0), aura, aura.color, field.everybody(battle))
  end
  return wishes
end

function groups.update_auras(battle) buffs.set_auras(battle, aura_wishes(battle)) end

-- Queues the fighter's passive skills of that trigger. `other` is who caused it, `cause` the row of what he used.
function groups.trigger(fighter, trigger, other, cause)
  for _, id in ipairs(fighter.passives) do
    local row = row_of("SkillInfo", id)
    if row.TriggerType == trigger then
      table.insert(fighter.side.battle.pending,
                   effects.new_cast(fighter.side, fighter, row, { other = other, cause = cause }))
    end
  end
end

function groups.trigger_all(battle, trigger, other)
  for _, fighter in ipairs(field.everybody(battle)) do groups.trigger(fighter, trigger, other) end
end

local function clear_up(battle)
  for _, fighter in ipairs(field.everybody(battle)) do buffs.drop(fighter, function(buff) return buff.is_spent end) end
  while battle.newly_fallen[1] do
    local fallen = table.remove(battle.newly_fallen, 1)
    buffs.strip(fallen)
    groups.trigger_all(battle, Trigger.DEATH, fallen)
  end
end

-- The actions of an open group, and what follows them. `cast.targets` are those of the first hit.
function groups.resolve(cast, steps, hit_count)
  for hit = 1, hit_count do
    if hit > 1 and cast.row.Target == Target.RANDOM_ENEMY then cast.targets = effects.targets_of(cast) end
    effects.act(cast, steps, hit == hit_count)
  end
  clear_up(cast.battle)
  effects.follow(cast, steps)
  groups.update_auras(cast.battle)
end

-- Returns whether the skill had a reason to run.
local function run_passive(cast, skill_type, hero_index, chosen)
  local steps = rules.skill_steps(cast.row)
  if steps.once and cast.user.used_once[cast.row.ID] or steps.when and not steps.when(cast) then return false end
  cast.targets = effects.targets_of(cast, chosen)
  if not cast.targets[1] then return false end
  if steps.once then cast.user.used_once[cast.row.ID] = true end
  local function bracket(flag)
    field.tell(cast.battle, "PassiveSkillNotify",
               { skillId = cast.row.ID, heroIndex = hero_index, skillType = skill_type, flag = flag })
  end
  bracket(false)
  groups.resolve(cast, steps, 1)
  bracket(true)
  return true
end

function groups.run_passives(battle)
  while battle.pending[1] do
    local cast = table.remove(battle.pending, 1)
    if field.stands(cast.user) then run_passive(cast, "Role_Skill", cast.user.index, cast.other or cast.user) end
  end
end

-- Shows a rule such as poison as a passive skill of the fighter.
function groups.run_rule(fighter, id, amount)
  local cast = effects.new_cast(fighter.side, fighter, row_of("SkillInfo", id), { power = amount })
  run_passive(cast, "Role_Skill", fighter.index)
end

-- The skills of the level and of the field.
function groups.run_level_skills(battle, trigger)
  for _, id in ipairs(list_of({ battle.level_skill, battle.environment.skill or 0 })) do
    local row = row_of("SkillInfo", id)
    if row.TriggerType == trigger then run_passive(effects.new_cast(battle.enemy, nil, row), "Level_Passive", 0) end
  end
end

-- In percent, as the client tells it.
local function pet_rate(pet, slot, row)
  local growth = find(rows_with("PetRankUpInfo", "PetID", pet.fariyId), "PetLevel", pet.level)
  local rate = growth and row.TriggerValue[growth["Skill" .. slot .. "level"]]
  if not rate then return 0 end
  for _, talent in ipairs(rows_with("TalentInfo", "TargetSkillid", row.ID)) do
    local learned = find(pet.talentInfos or {}, "talentId", talent.TalentID)
    rate = rate + (learned and talent.ProIncrease[learned.level] or 0)
  end
  return rate
end

-- Each skill has its own chance every turn, as its text says.
function groups.run_pet(side)
  local battle = side.battle
  for slot, id in ipairs(side.pet and numbered(row_of("PetInfo", side.pet.fariyId), "Skill#") or {}) do
    local row = row_of("SkillInfo", id)
    if battle.dice:percent(pet_rate(side.pet, slot, row)) then
      local chosen = row.Target == Target.ALLY and field.most_wounded(side) or battle.dice:pick(field.front(side.other))
      if run_passive(effects.new_cast(side, nil, row), "Pet_Skill", side.team, chosen) then
        side.tally.pet_skills = side.tally.pet_skills + 1
      end
    end
  end
end

-- Springs the other side's traps that wait for this deed of the fighter.
function groups.spring_traps(fighter, deed)
  local owner = fighter.side.other
  for _, trap in ipairs(filter(owner.traps, function(trap) return rules.card_steps(trap.row).on == deed end)) do
    if fighter.hp == 0 then return end
    remove(owner.traps, "number", trap.number)
    owner.tally.traps_sprung = owner.tally.traps_sprung + 1
    local function bracket(flag)
      field.tell(owner.battle, "TrapTriggeredNotify",
                 { uniqueId = trap.number, trapId = trap.row.ID, triggerIndex = fighter.index, flag = flag })
    end
    bracket(false)
    groups.resolve(effects.new_cast(owner, nil, trap.row, { targets = { fighter } }),
                   rules.card_steps(trap.row).sprung, 1)
    bracket(true)
  end
end

return groups
