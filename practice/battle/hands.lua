-- A side's mana, deck, hand and traps.

local field = require("battle.field")
local terms = require("battle.terms")

local hands = {}

-- The id by which the player gets to know a card: the enemy lays his traps face down.
function hands.shown_id(side, row)
  local is_trap = (row.TrapID or 0) ~= 0
  return is_trap and not side.is_own and terms.HIDDEN_CARD or row.ID
end

function hands.gain_mana(side, amount, is_turn_start)
  local before = side.mana
  side.mana = math.min(side.mana + amount, terms.MAX_MANA)
  field.tell(side.battle, "RecoverMpNotify", { team = side.team, chMp = side.mana - before, currentMp = side.mana,
                                                reason = is_turn_start and "TurnStart" or "Other" })
end

-- Nothing is drawn into a full hand.
function hands.draw(side, count, is_turn_start)
  for _ = 1, math.min(count, #side.pool, terms.MAX_HAND - #side.hand) do
    local row = row_of("ScrollInfo", table.remove(side.pool, 1))
    local card = { index = field.next_number(side.battle), row = row, cost = row.MPCost }
    table.insert(side.hand, card)
    field.tell(side.battle, "GetCardNotify", {
      team = side.team, leftCardNum = #side.pool, isTurnStart = is_turn_start or false,
      card = side.is_own and { cardId = row.ID, cardIndex = card.index, manaCost = card.cost } or nil,
    })
  end
end

function hands.discard_at_random(side)
  local battle = side.battle
  local card = battle.dice:pick(side.hand)
  if not card then return end
  remove(side.hand, "index", card.index)
  local function bracket(flag)
    field.tell(battle, "DiscardNotify", { team = side.team, disbandId = card.index, scorllId = card.row.ID,
                                          flag = flag })
  end
  bracket(false)
  field.tell(battle, "ActionStartNotify", { action_target = -1, action_skillid = card.row.ID })
  bracket(true)
end

function hands.set_pool(side, ids)
  side.pool = side.battle.dice:shuffle(ids)
  field.tell(side.battle, "CardPoolNumberNtf", { team = side.team, card_num = #ids })
end

function hands.cheapen(side, amount)
  for _, card in ipairs(side.hand) do card.cost = math.max(card.cost - amount, 0) end
  field.answer(side, "UpCardInfoNotify", {
    card = map(side.hand, function(card) return { cardIndex = card.index, costMana = card.cost } end),
  })
end

function hands.lay_trap(side, row)
  local trap = { number = field.next_number(side.battle), row = row }
  table.insert(side.traps, trap)
  field.tell(side.battle, "NewTrapNotify", { uniqueId = trap.number, team = side.team,
                                            cardId = hands.shown_id(side, row) })
end

function hands.clear_traps(side)
  if not side.traps[1] then return end
  side.traps = {}
  field.tell(side.battle, "ClearTrapNotify", { teamType = side.team })
end

return hands
