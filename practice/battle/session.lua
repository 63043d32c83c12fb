-- The account's running battle and its client: what has been sent, the clocks, and the way back after a cut line.
-- It lives in `account.battle`, where the login finds server and room.

local buffs = require("battle.buffs")
local modes = require("battle.modes")
local referee = require("battle.referee")

local session = {}

local SERVER = 1
local GRACE_SECONDS = 2 -- for a request that is under way when the countdown ends

local last_room = 0

-- The running battle, or nil.
function session.battle() return account.battle and account.battle.battle end

-- The question that the client may answer now, if it is of that kind.
function session.question(kind)
  local battle = session.battle()
  return battle and battle.question and battle.question.kind == kind and battle.question or nil
end

local function send_news(running)
  local log = running.battle.log
  for position = running.sent + 1, running.is_attached and #log or 0 do
    send(log[position].name, log[position].fields)
  end
  running.sent = #log
end

local function finish(running)
  local battle = running.battle
  local result, tally = battle.result, battle.result.tally
  account.battle = nil
  local fields = modes.finish(battle, referee.ending(battle))
  emit("battle ended", { won = result.won, match_type = battle.setup.match_type,
                         level = battle.level and battle.level.ID, kills = tally.kills, damage = tally.damage,
                         healing = tally.healing, cards_played = tally.cards_played, card_damage = tally.card_damage })
  fields.roleId = account.role.roleId
  if running.is_attached then send("BattleEndNotify", fields) end
end

local function is_timed(battle)
  local match_type = battle.setup.match_type
  return battle.question.kind == "revival" or match_type ~= E.PveMatch and match_type ~= E.ChallengeMatch
end

local function time_out(running)
  if account.battle ~= running then return end
  -- An end between the login and the reconnect would bring awards that the client never hears of.
  if online() and not running.is_attached then
    running.timer = after(1, function() time_out(running) end)
    return
  end
  session.go_on(session.question("move") and { waits = true } or nil)
end

local function publish(running)
  local battle = running.battle
  if running.timer then running.timer:cancel() end
  send_news(running)
  if battle.result then return finish(running) end
  if battle.question.deadline and is_timed(battle) then
    running.timer = after(math.max(battle.question.deadline - now(), 0) + GRACE_SECONDS,
                          function() time_out(running) end)
  end
end

-- Starts the first turn or takes the player's decision, and sends all that follows.
function session.go_on(decision)
  local running = account.battle
  running.has_begun, running.battle.shown_at = true, now()
  referee.go_on(running.battle, decision)
  publish(running)
end

function session.decide(outcome, surrendered)
  referee.decide(session.battle(), outcome, surrendered)
  publish(account.battle)
end

-- `setup` comes from modes.setup.
function session.start(setup)
  last_room = last_room + 1
  local battle = referee.new(setup)
  account.battle = { server = SERVER, room = last_room, battle = battle, sent = 0, is_attached = true }
  send("BattleStartNotify", { roleId = account.role.roleId, battleId = last_room })
  send("BattleInfoExNotify", battle.opening)
end

-- What the client's fast-forward gets wrong: mana won by insight, barriers, and the turns of buffs.
local function send_corrections(battle)
  for _, side in ipairs({ battle.own, battle.enemy }) do
    send("RecoverMpNotify", { team = side.team, chMp = 0, currentMp = side.mana, reason = "TurnStart" })
    for _, fighter in ipairs(side.fighters) do
      if fighter.barrier > 0 then
        send("ShieldUpdateNotify", { heroIndex = fighter.index, shiledNum = fighter.barrier })
      end
      for _, buff in ipairs(fighter.buffs) do
        if buff.turns ~= buff.told_turns then send("BuffUpdateTurnNotify", buffs.update_of(buff)) end
      end
    end
  end
end

function session.rejoin()
  local running = account.battle
  local battle = running.battle
  send("BattleReconnectNotify", { bStart = true })
  send("BattleInfoExNotify", battle.opening)
  running.is_attached, running.sent = true, 0
  send_news(running)
  send_corrections(battle)
  send("BattleReconnectNotify", { bStart = false })
  -- A client that comes back reports neither its loading nor the heroes' entry.
  if not running.has_begun then session.go_on() end
end

on("logout", function()
  if account.battle then account.battle.is_attached = false end
end)

return session
