-- How much a hit deals, and the changes of hit points and barriers. These belong to the action that was told last.

local field = require("battle.field")
local terms = require("battle.terms")
local State = terms.State

local hits = {}

local function has_comrade(user, fits)
  return filter(field.front(user.side), function(other) return other ~= user and fits(other) end)[1] ~= nil
end

local function cards_played_before(cast, count) return cast.battle.cards_in_phase >= count end

-- By the column Condition: the same tests with which the client lights a card.
local SKILL_CONDITIONS = {
  function(cast, hp) return cast.user.hp <= hp or field.state(cast.user, State.FURY) ~= nil end,
  cards_played_before,
  function(cast) return cast.side.mana > cast.side.other.mana end,
  [6] = function(cast, wounds) return field.wounds(cast.user) <= wounds end,
  [7] = function(cast) return has_comrade(cast.user, function(other) return field.state(other, State.TAUNTING) end) end,
  [9] = function(cast)
    local main, second = field.colors(cast.user)
    return has_comrade(cast.user, function(other)
      local colors = { field.colors(other) }
      return contains(colors, main) or second ~= 0 and contains(colors, second)
    end)
  end,
}
local CARD_CONDITIONS = {
  cards_played_before,
  function(cast, class) return row_of("JobInfo", cast.user.figures.job).ClassID == class end,
}

-- To be asked before the mana is paid.
function hits.meets_condition(cast)
  if cast.row.Condition == 0 then return false end
  return (cast.is_card and CARD_CONDITIONS or SKILL_CONDITIONS)[cast.row.Condition](cast, cast.row.ConditionParam1)
end

-- By the first number of the column DamageTips, from which the client previews the same.
local BONUSES = {
  [1] = function(cast, _, bonus) return cast.meets_condition and bonus end,
  [10001] = function(_, target, state, bonus) return field.state(target, state) and bonus end,
  [10002] = function(_, target, hp, bonus) return target.hp <= hp and bonus end,
}

local function skill_strength(cast, target, amount)
  local user, tips = cast.user, cast.row.DamageTips
  amount = amount + user.figures.power + field.bonus(user, "ExtraPower")
  if cast.row.Type == terms.SkillType.NORMAL then
    amount = amount + math.max(0, user.figures.attack + field.bonus(user, "ExtraAttack"))
  end
  if tips then amount = amount + (BONUSES[tips[1]](cast, target, tips[2], tips[3]) or 0) end
  if field.state(user, State.DOUBLE_DAMAGE) then amount = amount * 2 end
  return cast.is_critical and amount + (amount + 1) // 2 or amount
end

-- The damage of one hit before divine shield and barrier, and what armour took from it.
function hits.damage_of(cast, target, amount)
  if cast.is_skill then amount = skill_strength(cast, target, amount) end
  if cast.is_card then amount = amount + field.bonus(cast.user, "MPower") end
  local armor = cast.row.DamageType == terms.REAL_DAMAGE and 0 or field.armor(target)
  amount = amount - armor - field.state_amount(target, State.DEFENDING) - field.state_amount(target, State.TOUGH)
  if field.state(target, State.CONFINED) then amount = amount + 1 end
  return math.max(amount, 0), armor
end

local function tell_change(fighter, kind, amount, value, change)
  change = change or {}
  change.type, change.index, change.chvalue, change.value = kind, fighter.index, amount, value
  field.tell(fighter.side.battle, "AttrChangeNotify", { attrChange = change })
end

-- Takes hit points past armour and barrier. `marks` are further fields of the change.
function hits.wound(cast, target, amount, marks)
  if field.state(target, State.UNDYING) then amount = math.min(amount, target.hp - 1) end
  local lost = math.min(amount, target.hp)
  -- Hit points outlast the buff that raised their maximum, but the client caps them at their next change.
  target.hp = math.min(target.hp - lost, field.max_hp(target))
  tell_change(target, "Damage", amount, target.hp, marks)

  local tally = target.side.other.tally
  tally.damage = tally.damage + lost
  if cast.side ~= target.side then
    cast.dealt = cast.dealt + lost
    if cast.is_card then tally.card_damage = tally.card_damage + lost end
  end
  if target.hp == 0 then
    tally.kills = tally.kills + 1
    table.insert(cast.battle.newly_fallen, target)
  end
end

function hits.change_barrier(fighter, change)
  fighter.barrier = fighter.barrier + change
  tell_change(fighter, "Shield", change, fighter.barrier)
end

function hits.strike(cast, target, amount)
  if target.dodges > 0 then
    target.dodges = target.dodges - 1
    return tell_change(target, "Avoid", 0, target.hp)
  end
  local divine = field.state(target, State.DIVINE)
  if divine then
    divine.is_spent = true -- buffs may change only after the actions
    return tell_change(target, "Damage", 0, target.hp, { isImmuse = true })
  end
  local damage, armor = hits.damage_of(cast, target, amount)
  if target.side ~= cast.side and not contains(cast.struck, target) then table.insert(cast.struck, target) end
  local absorbed = math.min(damage, target.barrier)
  if absorbed > 0 then hits.change_barrier(target, -absorbed) end
  if absorbed > 0 and absorbed == damage then return end
  hits.wound(cast, target, damage - absorbed,
             { isCritical = cast.is_critical, blockType = armor > 0 and "Block_Physics" or nil })
end

local function recover(fighter, amount)
  amount = math.min(amount, field.wounds(fighter))
  fighter.hp = fighter.hp + amount
  fighter.side.tally.healing = fighter.side.tally.healing + amount
  return amount
end

-- The client would show a heal of 0 as damage.
function hits.heal(fighter, amount)
  amount = recover(fighter, amount)
  if amount > 0 then tell_change(fighter, "Heal", amount, fighter.hp) end
end

-- A heal outside any action, which reaches the reserves too.
function hits.restore(fighter, amount)
  amount = recover(fighter, amount)
  if amount == 0 then return end
  field.tell(fighter.side.battle, "RecoverHpNotify", { index = fighter.index, chHp = amount, currentHp = fighter.hp })
end

return hits
