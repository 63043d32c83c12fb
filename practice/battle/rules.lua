-- What a fighter may do and what it costs. A move is one of
--   { slot, target }   { card, target, option }   { reserve }   { waits = true }
-- where targets and the reserve are fighters and the card is one of the hand.

local CARDS = require("battle.data.cards")
local SKILLS = require("battle.data.skills")
local effects = require("battle.effects")
local field = require("battle.field")
local hits = require("battle.hits")
local terms = require("battle.terms")
local Buff, State, Target = terms.Buff, terms.State, terms.Target

local rules = {}

-- By the StateType of SkillInfo, whose numbers aren't those of BuffInfo.
local BUFFS_OF_STATES = { Buff.FROZEN, Buff.POISONED, [4] = Buff.CONFUSED, [5] = Buff.CONFINED, [6] = Buff.SILENCED,
                          [7] = Buff.ARMORED, [8] = Buff.DIVINE, [9] = Buff.UNDYING, [11] = Buff.TAUNTING,
                          [12] = Buff.COUNTER, [13] = Buff.AGAIN, [15] = Buff.UNSEEN, [16] = Buff.WISE }
local BUFFS_WITH_AMOUNTS = { Buff.POISONED, Buff.ARMORED, Buff.WISE }

local function steps_from_columns(row)
  if row.ActionType == terms.ActionType.DEFEND then return { { "buff", Buff.DEFENDING } } end
  local steps = { row.DamageType ~= 0 and { "damage" } or nil }
  for position, state in ipairs(list_of(row.StateType)) do
    local buff = BUFFS_OF_STATES[state]
    local amount = contains(BUFFS_WITH_AMOUNTS, buff) and row.StateTypeValue[position] or nil
    steps[#steps + 1] = buff and { "buff", buff, amount }
  end
  return steps[1] and steps or error(("battle/data/skills.lua doesn't say what skill %d does"):format(row.ID))
end

local derived = {}

function rules.skill_steps(row)
  derived[row.ID] = derived[row.ID] or SKILLS[row.ID] or steps_from_columns(row)
  return derived[row.ID]
end

function rules.card_steps(row)
  return CARDS[row.RealID] or error(("battle/data/cards.lua doesn't say what card %d does"):format(row.RealID))
end

-- `skill` is { id, level, proficiency }.
function rules.skill_cast(user, skill)
  local row = row_of("SkillInfo", skill.id)
  local power = row.Power + (row.PowerUpValue[skill.level] or row.PowerUpValue[#row.PowerUpValue])
  local cast = effects.new_cast(user.side, user, row, { is_skill = true, skill = skill, power = power })
  cast.meets_condition = hits.meets_condition(cast)
  return cast
end

function rules.card_cast(user, card, option)
  local cast = effects.new_cast(user.side, user, card.row, { is_card = true, option = option })
  cast.meets_condition = hits.meets_condition(cast)
  return cast
end

function rules.hit_count(row) return row.Animator and math.max(#row.Animator, 1) or 1 end

function rules.skill_cost(user, row) return math.max(0, row.ManaCost - field.bonus(user, "ExtraCost")) end

local function stars_for_discount(user)
  local hero = find_row("HeroInfo", user.figures.id)
  if hero and hero.Rarity == 5 then return 3 end
  return user.side.battle.is_school and 2 or 4
end

function rules.card_cost(user, card)
  local cost, color = card.cost, card.row.Color
  for _, buff in ipairs(user.buffs) do
    if buff.row.StateType == State.CARD_COST and buff.row.Color == color then
      cost = cost + (buff.is_good and -buff.row.Value or buff.row.Value)
    end
  end
  if color ~= 0 and user.figures.stars >= stars_for_discount(user) then
    for _, own_color in ipairs({ field.colors(user) }) do
      if own_color == color then cost = cost - 1 end
    end
  end
  return math.max(cost, 0)
end

-- Whom a skill or card may be aimed at; nil for one that takes no target. Only skills heed a taunt, and only cards can't
-- find an unseen comrade.
function rules.aims(user, row, is_card)
  local kind, comrades = row.Target, field.front(user.side)
  if kind == Target.ALLY then return comrades end
  if kind == Target.EITHER_SIDE then return field.everybody(user.side.battle) end
  if kind ~= Target.ENEMY and kind ~= Target.ANYBODY then return nil end
  local function is_seen(fighter) return not field.state(fighter, State.UNSEEN) end
  local enemies = filter(field.front(user.side.other), is_seen)
  local taunting = filter(enemies, function(fighter) return not is_card and field.state(fighter, State.TAUNTING) end)
  if taunting[1] then enemies = taunting end
  if kind == Target.ENEMY then return enemies end
  if is_card then comrades = filter(comrades, is_seen) end
  return table.move(enemies, 1, #enemies, #comrades + 1, comrades)
end

local function is_aimed_well(user, row, target, is_card)
  local aims = rules.aims(user, row, is_card)
  return not aims or contains(aims, target) or row.Target == Target.EITHER_SIDE and not target
end

local function refuse_skill(user, move)
  local skill = user.skills[move.slot]
  local row = skill and row_of("SkillInfo", skill.id)
  if not row or row.Type >= terms.SkillType.PASSIVE then return "Invalid_SkillId_Error" end
  if field.state(user, State.FROZEN) then return "Frozen_State_Error" end
  if (user.cooldowns[row.ID] or 0) > 0 then return "ExSkill_InCD_Error" end
  if rules.skill_cost(user, row) > user.side.mana then return "NotEnough_Mana_Error" end
  if not is_aimed_well(user, row, move.target) then return "Invalid_Target_Error" end
end

-- The enemy may have laid the same; a refusal would give that away.
local function refuse_trap(side, row)
  for _, trap in ipairs(side.traps) do
    if trap.row.TrapID == row.TrapID then return "UseCard_Same_Trap_Error" end
  end
  if #side.traps >= terms.MAX_TRAPS then return "UseCard_Max_Trap_Error" end
end

local function refuse_card(user, move)
  local row = move.card.row
  if field.state(user, State.SILENCED) then return "UseCard_Slience_Error" end
  if rules.card_cost(user, move.card) > user.side.mana then return "UseCard_Not_Enough_Mana_Error" end
  if not is_aimed_well(user, row, move.target, true) then return "UseCard_State_Error" end
  if row.Optional == 1 and move.option ~= 0 and move.option ~= 1 then return "UseCard_State_Error" end
  return rules.card_steps(row).sprung and refuse_trap(user.side, row) or nil
end

local function refuse_replacement(user, move)
  if field.state(user, State.CONFINED) then return "Down_Hero_Position_Error" end
  if move.reserve.hp == 0 then return "Up_Hero_Dead_Error" end
  if not contains(field.reserves(user.side), move.reserve) then return "Up_Hero_Position_Error" end
end

-- The name of the code with which the move is refused, or nil.
function rules.refusal(user, move)
  if move.slot then return refuse_skill(user, move) end
  if move.card then return refuse_card(user, move) end
  if move.reserve then return refuse_replacement(user, move) end
end

-- Every skill and card that the fighter may use now, once for each target and option.
function rules.moves(user)
  local moves = {}
  local function add(row, slot, card, option)
    for _, target in ipairs(rules.aims(user, row, card ~= nil) or { false }) do
      local move = { slot = slot, card = card, target = target or nil, option = option }
      if not rules.refusal(user, move) then moves[#moves + 1] = move end
    end
  end
  for slot, skill in sorted_pairs(user.skills) do add(row_of("SkillInfo", skill.id), slot) end
  for _, card in ipairs(user.side.hand) do
    for option = 0, card.row.Optional do add(card.row, nil, card, option) end
  end
  return moves
end

return rules
