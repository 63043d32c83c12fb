-- Buffs, kept exactly as the client keeps them. An ordinary buff lies on one fighter and counts down at the end of his
-- phases. An aura lies on everybody in the front row whom it concerns, for as long as its source lasts.

local field = require("battle.field")
local terms = require("battle.terms")
local State = terms.State

local buffs = {}

local PERMANENT = -1
local ATTRIBUTES = { "HP", "Critical", "Insight", "Speed", "ExtraAttack", "ExtraPower", "MPower", "ExtraCost", "Armor",
                     "ArmorMaxUp" }
local PROOFS = { [State.POISONED] = State.POISON_PROOF, [State.FROZEN] = State.FROST_PROOF,
                 [State.SILENCED] = State.SILENCE_PROOF, [State.CONFINED] = State.FREE }

-- A row changes at most one attribute.
local function attribute_amount(row)
  for _, column in ipairs(ATTRIBUTES) do
    if row[column] ~= 0 then return row[column] end
  end
end

local function new_buff(battle, id, amount, turns)
  local row = row_of("BuffInfo", id)
  return { number = field.next_number(battle), row = row, is_good = row.IsBufforDebuff == 1, bearers = {},
           amount = amount or attribute_amount(row) or row.Value,
           turns = turns or (row.Turn > 0 and row.Turn or PERMANENT) }
end

-- The client shows the stack as the number of a state.
local function stack_of(buff) return attribute_amount(buff.row) and 1 or math.max(buff.amount, 1) end

local function tell_creation(battle, buff, bearers, creator, is_resisted)
  buff.told_turns = buff.turns
  field.tell(battle, "BuffCreateNotify", {
    uniqueId = buff.number, buffId = buff.row.ID, affectIds = map(bearers, function(bearer) return bearer.index end),
    turn = buff.turns, creatorId = (creator or bearers[1]).index, stackNum = stack_of(buff), isResisted = is_resisted,
    valueX = attribute_amount(buff.row) and buff.amount or 0,
  })
end

-- A BuffUpdateTurnNotify.
function buffs.update_of(buff)
  return { uniqueId = buff.number, newTurn = buff.turns, stackNum = stack_of(buff), buff_id = buff.row.ID }
end

local function tell_update(battle, buff)
  buff.told_turns = buff.turns
  field.tell(battle, "BuffUpdateTurnNotify", buffs.update_of(buff))
end

local function attach(buff, fighter)
  table.insert(buff.bearers, fighter)
  table.insert(fighter.buffs, buff)
  if buff.row.HP ~= 0 then fighter.hp = math.min(fighter.hp + buff.amount, field.max_hp(fighter)) end
end

local function detach(buff, fighter)
  remove(buff.bearers, "index", fighter.index)
  remove(fighter.buffs, "number", buff.number)
end

function buffs.destroy(battle, buff)
  while buff.bearers[1] do detach(buff, buff.bearers[1]) end
  if buff.aura_key then remove(battle.auras, "number", buff.number) end
  field.tell(battle, "BuffDestroyNotify", { uniqueId = buff.number })
end

function buffs.is_proof(fighter, id)
  local proof = PROOFS[row_of("BuffInfo", id).StateType]
  return proof ~= nil and field.state(fighter, proof) ~= nil
end

-- The ordinary buffs of the fighter that `wanted(buff)` accepts.
function buffs.on(fighter, wanted)
  return filter(fighter.buffs, function(buff) return not buff.aura_key and (not wanted or wanted(buff)) end)
end

function buffs.with_id(fighter, id) return buffs.on(fighter, function(buff) return buff.row.ID == id end)[1] end

-- Amount and turns are those of the row unless given. The amounts of a buff that is laid twice add up.
function buffs.lay(fighter, id, amount, turns, creator)
  local battle = fighter.side.battle
  local buff, old = new_buff(battle, id, amount, turns), buffs.with_id(fighter, id)
  if buffs.is_proof(fighter, id) then return tell_creation(battle, buff, { fighter }, creator, true) end
  -- The phase that is just ending doesn't count.
  if battle.ending == fighter and buff.turns ~= PERMANENT then buff.turns = buff.turns + 1 end
  if old then
    buff.amount, buff.turns = old.amount + buff.amount, math.max(old.turns, buff.turns)
    if not attribute_amount(buff.row) then
      old.amount, old.turns = buff.amount, buff.turns
      return tell_update(battle, old)
    end
    buffs.destroy(battle, old) -- an update can't change an attribute
  end
  attach(buff, fighter)
  tell_creation(battle, buff, { fighter }, creator, false)
end

function buffs.drop(fighter, wanted)
  for _, buff in ipairs(buffs.on(fighter, wanted)) do buffs.destroy(fighter.side.battle, buff) end
end

function buffs.drop_state(fighter, state)
  buffs.drop(fighter, function(buff) return buff.row.StateType == state end)
end

-- At the end of the fighter's phase. The client counts by itself, except when an enemy waits.
function buffs.count_down(fighter, must_tell)
  for _, buff in ipairs(buffs.on(fighter, function(buff) return buff.turns > 0 end)) do
    buff.turns = buff.turns - 1
    if buff.turns == 0 then
      buffs.destroy(fighter.side.battle, buff)
    elseif must_tell then
      tell_update(fighter.side.battle, buff)
    end
  end
end

local function leave_aura(battle, aura, fighter)
  if #aura.bearers == 1 then return buffs.destroy(battle, aura) end
  detach(aura, fighter)
  field.tell(battle, "BuffRemoveNotify", { uniqueId = aura.number, removeIndex = fighter.index })
end

-- For one who falls or leaves the front row.
function buffs.strip(fighter)
  buffs.drop(fighter)
  while fighter.buffs[1] do leave_aura(fighter.side.battle, fighter.buffs[1], fighter) end
end

local function spread_aura(battle, wish)
  local aura = find(battle.auras, "aura_key", wish.key)
  if not aura then
    aura = new_buff(battle, wish.id, wish.amount, PERMANENT)
    aura.aura_key = wish.key
    table.insert(battle.auras, aura)
    for _, fighter in ipairs(wish.bearers) do attach(aura, fighter) end
    return tell_creation(battle, aura, wish.bearers, nil, false)
  end
  for _, fighter in ipairs(wish.bearers) do
    if not contains(aura.bearers, fighter) then
      attach(aura, fighter)
      field.tell(battle, "BuffAddNotify", { uniqueId = aura.number, affectIndex = fighter.index })
    end
  end
end

-- Makes the auras those of `wishes`, a list of { key, id, amount, bearers }.
function buffs.set_auras(battle, wishes)
  for _, aura in ipairs(slice(battle.auras, 1, #battle.auras)) do
    local wish = find(wishes, "key", aura.aura_key)
    if wish then
      for _, bearer in ipairs(filter(aura.bearers, function(bearer) return not contains(wish.bearers, bearer) end)) do
        leave_aura(battle, aura, bearer)
      end
    else
      buffs.destroy(battle, aura)
    end
  end
  for _, wish in ipairs(wishes) do
    if wish.bearers[1] then spread_aura(battle, wish) end
  end
end

return buffs
