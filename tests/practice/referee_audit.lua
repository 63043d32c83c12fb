-- A model of the client that shares no code with the referee. It plays a battle's messages, fails where one breaks the
-- order that the client relies on, and keeps the figures that the client would show.

local Client = {}
Client.__index = Client

local GROUPS = { UseActiveSkillNotify = {}, UseCardNotify = {},
                 PassiveSkillNotify = { "UseActiveSkillNotify", "UseCardNotify", "DiscardNotify",
                                        "TrapTriggeredNotify" },
                 DiscardNotify = { "UseActiveSkillNotify", "UseCardNotify", "PassiveSkillNotify",
                                   "TrapTriggeredNotify" },
                 TrapTriggeredNotify = { "UseActiveSkillNotify", "UseCardNotify" } } -- where each may be nested
local NEVER_IN_GROUPS = { "TurnStartNotify", "PhaseStartNotify", "ChangeSubsituteNotify", "SelectSubsituteNotify",
                          "NewInfiniteLevelNotify", "ReviveNotify", "UseActiveSkillRes", "UseCardRes", "PhaseEndRes" }
local FROZEN, SILENCED, CONFINED = 1, 2, 11
local HIDDEN_TRAP = 1000

local function stands(fighter) return fighter.hp > 0 and fighter.position < 4 end

function Client:add(side, record)
  assert(not self.fighters[record.heroIndex] or self.fighters[record.heroIndex].hp == 0, "an index is taken")
  for _, other in pairs(self.fighters) do
    assert(other.side ~= side or other.hp == 0 or other.position ~= record.heroPosition, "a position is taken")
  end
  self.fighters[record.heroIndex] = { index = record.heroIndex, side = side, position = record.heroPosition,
                                      hp = record.hp, max_hp = record.maxHp, speed = record.speed, barrier = 0,
                                      buffs = {}, cooldowns = {} }
end

function Client:replace_team(side, team)
  for index, fighter in pairs(self.fighters) do
    if fighter.side == side then
      assert(not fighter.buffs[1], "a fighter is removed with his buffs")
      self.fighters[index] = nil
    end
  end
  for _, record in ipairs(team.selfHeros) do self:add(side, record) end
  side.pool = team.poolCardNum
  if side == self.enemy then side.hand = {} end
end

function Client.new(info)
  local self = setmetatable({ fighters = {}, buffs = {}, open = {}, order = {}, speed_random = info.speedRandom },
                            Client)
  self.own, self.enemy = { mana = 0, hand = {}, traps = {} }, { mana = 0, hand = {}, traps = {} }
  self.sides = { [info.ownTeamId] = self.own, [1 - info.ownTeamId] = self.enemy }
  self:replace_team(self.own, info.ownTeam)
  self:replace_team(self.enemy, info.enemyTeam)
  return self
end

local function bonus(fighter, column)
  local sum = 0
  for _, buff in ipairs(fighter.buffs) do
    if buff.row[column] ~= 0 then sum = sum + buff.value * (buff.row.IsBufforDebuff == 1 and 1 or -1) end
  end
  return sum
end

local function is_in(fighter, state)
  return filter(fighter.buffs, function(buff) return buff.row.StateType == state end)[1] ~= nil
end

function Client:lay(buff, index)
  local fighter = self.fighters[index]
  assert(stands(fighter), "a buff is laid on one who isn't on the field")
  table.insert(fighter.buffs, buff)
  if buff.row.HP ~= 0 then fighter.hp = math.min(fighter.hp + buff.value, fighter.max_hp + bonus(fighter, "HP")) end
end

function Client:end_phase(counts_down)
  for _, buff in ipairs(counts_down and self.acting.buffs or {}) do
    if buff.turns > 0 then buff.turns = buff.turns - 1 end
  end
  self.acting = nil
end

function Client:close_own_phase()
  assert(self.is_open, "an answer comes without an open phase")
  self.is_open = false
end

local play = {}

function play:TurnStartNotify(m)
  assert(not self.is_open, "a turn starts within the player's phase")
  self.order, self.acting = copy(m.actionSequence), nil
  local function rank(fighter)
    local wins_ties = (fighter.side == self.sides[self.speed_random]) == (m.roundCount % 2 == 0)
    return (math.max(0, fighter.speed + bonus(fighter, "Speed")) * 100 + (wins_ties and 10 or 0) - fighter.position)
      * (m.bReverse and -1 or 1)
  end
  for place = 2, #self.order do
    assert(rank(self.fighters[self.order[place - 1]]) > rank(self.fighters[self.order[place]]), "the order is wrong")
  end
end

function play:ActionSequenceNotify(m) self.order = copy(m.leftSequence) end

function play:PhaseStartNotify(m)
  assert(not self.is_open, "a phase starts within the player's phase")
  self.order = filter(self.order, function(index) return self.fighters[index].hp > 0 end)
  assert(table.remove(self.order, 1) == m.heroIndex, "the strip expects another fighter")
  self.acting = self.fighters[m.heroIndex]
  assert(stands(self.acting))
  self.is_open = self.acting.side == self.own
  for id, left in pairs(self.acting.cooldowns) do self.acting.cooldowns[id] = math.max(left - 1, 0) end
end

function play:RecoverMpNotify(m) self.sides[m.team].mana = m.currentMp end
function play:CardPoolNumberNtf(m) self.sides[m.team].pool = m.card_num end
function play:SkillCdClearNotify(m) self.fighters[m.index].cooldowns = {} end
function play:ShieldUpdateNotify(m) self.fighters[m.heroIndex].barrier = m.shiledNum end
function play:RecoverHpNotify(m) self.fighters[m.index].hp = m.currentHp end
function play:ClearTrapNotify(m) self.sides[m.teamType].traps = {} end
function play:NewInfiniteLevelNotify(m) self:replace_team(self.enemy, m.teamInfo) end
function play:ReviveNotify(m) self:replace_team(self.own, m.ownTeam) end
function play:UseActiveSkillRes() self:close_own_phase() end
function play:UseCardRes(m) assert(self.is_open and remove(self.own.hand, "cardIndex", m.cardIndex)) end

function play:PhaseEndRes()
  self:close_own_phase()
  self:end_phase(true)
end

function play:GetCardNotify(m)
  local side = self.sides[m.team]
  assert(#side.hand < 5, "a sixth card")
  assert((m.card ~= nil) == (side == self.own), "only own cards are shown")
  table.insert(side.hand, m.card or {})
  side.pool = m.leftCardNum
end

function play:DiscardNotify(m)
  if m.flag then return end
  local side = self.sides[m.team]
  if side ~= self.own then return assert(table.remove(side.hand)) end
  assert(remove(side.hand, "cardIndex", m.disbandId))
end

function play:UseCardNotify(m, group)
  local side = self.sides[m.team]
  if m.flag then
    assert(group.actions == 1)
    side.mana = m.currentMp
    return
  end
  assert(self.acting.side == side and not is_in(self.acting, SILENCED) and m.manaCost <= side.mana)
  assert(side ~= self.own or self.previous == "UseCardRes", "a card without its answer")
  assert(side == self.own or table.remove(side.hand))
end

function play:UseActiveSkillNotify(m, group)
  local user, row = self.fighters[m.heroIndex], row_of("SkillInfo", m.skillId)
  if not m.flag then
    assert(stands(user) and not is_in(user, FROZEN) and m.consumeMp <= user.side.mana)
    if m.attackType == "Counter" or m.attackType == "Assist" then return assert(user ~= self.acting) end
    assert(user == self.acting and (user.side ~= self.own or self.previous == "UseActiveSkillRes"))
    assert((user.cooldowns[row.ID] or 0) == 0, "a skill is used during its cooldown")
    if m.attackType == "Normal" and row.CD > 0 then user.cooldowns[row.ID] = row.CD + 1 end
    return
  end
  assert(group.actions == (row.ActionType == 1 and #row.Animator or 1), "one action for each clip")
  if row.IsEscape == 1 then user.hp = 0 end
  user.side.mana = m.currentMp
  if user == self.acting then self:end_phase(true) end
end

function play:PassiveSkillNotify(m, group) assert(not m.flag or group.actions == 1) end

function play:NewTrapNotify(m)
  local side = self.sides[m.team]
  assert(#side.traps < 2)
  if side == self.own then
    assert(not find(side.traps, "cardId", m.cardId))
  else
    assert(m.cardId == HIDDEN_TRAP, "the enemy's traps are secret")
  end
  table.insert(side.traps, m)
end

function play:TrapTriggeredNotify(m, group)
  if m.flag then return assert(group.actions == 1) end
  assert(remove(self.own.traps, "uniqueId", m.uniqueId) or remove(self.enemy.traps, "uniqueId", m.uniqueId))
end

function play:ActionStartNotify(_, group)
  assert(group and not group.has_moved_on, "an action outside a group, or after its buffs")
  group.actions = group.actions + 1
end

function play:AttrChangeNotify(m, group)
  assert(group and group.actions > 0 and not group.has_moved_on, "a change outside an action")
  local change = m.attrChange
  local fighter = self.fighters[change.index]
  assert(stands(fighter), "a change of one who isn't on the field")
  if change.type == "Shield" then fighter.barrier = change.value end
  if change.type == "Damage" then
    assert(change.chvalue >= 0 and change.value == math.max(fighter.hp - change.chvalue, 0))
  end
  if change.type == "Heal" then assert(change.chvalue > 0 and change.value == fighter.hp + change.chvalue) end
  if change.type == "Damage" or change.type == "Heal" then
    fighter.hp = math.min(change.value, fighter.max_hp + bonus(fighter, "HP"))
  end
end

function play:BuffCreateNotify(m)
  if m.isResisted then return end
  local buff = { number = m.uniqueId, row = row_of("BuffInfo", m.buffId), value = m.valueX, turns = m.turn }
  assert(not self.buffs[m.uniqueId])
  self.buffs[m.uniqueId] = buff
  for _, index in ipairs(m.affectIds) do self:lay(buff, index) end
end

function play:BuffAddNotify(m) self:lay(self.buffs[m.uniqueId], m.affectIndex) end
function play:BuffRemoveNotify(m) assert(remove(self.fighters[m.removeIndex].buffs, "number", m.uniqueId)) end
function play:BuffUpdateTurnNotify(m) self.buffs[m.uniqueId].turns = m.newTurn end

function play:BuffDestroyNotify(m)
  assert(self.buffs[m.uniqueId])
  self.buffs[m.uniqueId] = nil
  for _, fighter in pairs(self.fighters) do remove(fighter.buffs, "number", m.uniqueId) end
end

function play:SelectSubsituteNotify(m)
  assert(not self.is_open, "the answer to the choice would close the phase")
  assert(self.fighters[m.deadHeroIndex].hp == 0)
  self.is_open = self.sides[m.startReplaceTeam] == self.own
end

function play:ChangeSubsutituteRes() self:close_own_phase() end

function play:ChangeSubsituteNotify(m)
  local up, down = self.fighters[m.upHero.heroIndex], self.fighters[m.downHeroIndex]
  assert(up.hp > 0 and up.position >= 4 and down.position == m.downHeroPos and m.upHero.heroPosition == m.downHeroPos)
  assert(not is_in(down, CONFINED))
  up.position, down.position = down.position, up.position
  if self.acting == down then self:end_phase(false) end
end

function play:DelayEntryChangeSubNtf(m)
  for _, record in ipairs(m.hero_info) do
    local known = self.fighters[record.heroIndex]
    assert(m.is_revive == (known ~= nil) and record.heroPosition < 4)
    self:add(m.is_self and self.own or self.enemy, record)
    self.fighters[record.heroIndex].cooldowns = known and known.cooldowns or {}
  end
end

function Client:take(name, m)
  local open = self.open
  local group = open[#open]
  assert(not group or not contains(NEVER_IN_GROUPS, name), name .. " within a group")
  if group and name ~= "ActionStartNotify" and name ~= "AttrChangeNotify" then group.has_moved_on = true end
  if GROUPS[name] and m.flag then
    assert(table.remove(open).name == name, "another group is open")
  elseif GROUPS[name] then
    assert(not group or contains(GROUPS[name], group.name) and not find(open, "name", name),
           "this group can't be nested")
    table.insert(open, { name = name, actions = 0 })
  end
  if play[name] then play[name](self, m, group) end
  self.previous = name
end

local function numbers(list, name)
  local sorted = map(list, function(entry) return name and entry[name] or entry.row.ID end)
  table.sort(sorted)
  return "[" .. table.concat(sorted, " ") .. "]"
end

local referee, rules, field = require("battle.referee"), require("battle.rules"), require("battle.field")

-- In the form of referee.truth.
function Client:shown()
  assert(not self.open[1], "a group is left open")
  local lines = {}
  for _, side in ipairs({ self.own, self.enemy }) do
    assert(side.mana >= 0 and side.mana <= 10)
    lines[#lines + 1] = ("%s mana %d pool %d hand %s traps %s"):format(side == self.own and "own" or "enemy", side.mana,
      side.pool, side == self.own and numbers(side.hand, "cardId") or #side.hand, numbers(side.traps, "cardId"))
    for index, fighter in sorted_pairs(self.fighters) do
      if fighter.side == side then
        lines[#lines + 1] = ("%d position %d hp %d/%d barrier %d buffs %s cooling %s"):format(index, fighter.position,
          fighter.hp, fighter.max_hp + bonus(fighter, "HP"), fighter.barrier, numbers(fighter.buffs),
          referee.cooling(fighter.cooldowns))
      end
    end
  end
  return table.concat(lines, "\n")
end

-- Half of the player's moves are legal ones by chance, which reach what the opponent's logic avoids.
local function decide(question, dice)
  if question.kind == "revival" then return dice:percent(50) end
  if question.kind == "gift" then return dice:int(1, question.count) end
  if question.kind ~= "move" or dice:percent(50) then return nil end
  local replacement = { reserve = dice:pick(field.reserves(question.fighter.side)) }
  if replacement.reserve and dice:percent(15) and not rules.refusal(question.fighter, replacement) then
    return replacement
  end
  return dice:percent(90) and dice:pick(rules.moves(question.fighter)) or { waits = true }
end

local function compare(client, battle)
  local shown, truth = client:shown(), referee.truth(battle)
  assert(shown == truth, "the client shows\n" .. shown .. "\nbut the referee has\n" .. truth)
  for _, fighter in ipairs(field.everybody(battle)) do
    for _, buff in ipairs(fighter.buffs) do
      assert(client.buffs[buff.number].turns == buff.turns, "turns of " .. buff.row.Name)
    end
  end
end

-- Plays the battle and adds the names of its messages, and the skills and cards that were used, to `seen`.
function audit(setup, seen)
  local battle, dice, taken = referee.new(setup), chance.new(setup.seed), 0
  local client = Client.new(battle.opening)
  send("BattleInfoExNotify", battle.opening)
  local is_sound, fault = pcall(function()
    repeat
      referee.go_on(battle, battle.question and decide(battle.question, dice))
      while battle.log[taken + 1] do
        taken = taken + 1
        local name, fields = battle.log[taken].name, battle.log[taken].fields
        if not seen[name] or setup.seed % 16 == 0 then send(name, fields) end -- fails for a wrong field
        client:take(name, fields)
        seen[name] = true
        if GROUPS[name] then
          seen[fields.cardId and "card " .. fields.cardId or "skill " .. (fields.skillId or 0)] = true
        end
      end
      compare(client, battle)
      assert(not battle.question or client.is_open == (battle.question.fighter ~= nil), "the client isn't asked")
    until battle.result
  end)
  assert(is_sound, ("seed %d, message %d (%s): %s"):format(setup.seed, taken, taken > 0 and battle.log[taken].name,
                                                           fault))
  return battle
end

-- Returns what so many battles by chance have shown.
function audit_by_chance(count)
  local seen = {}
  for seed = 1, count do audit(require("battle.trials").dealt(seed), seen) end
  return seen
end
