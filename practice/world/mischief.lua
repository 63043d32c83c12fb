-- Misbehaving, on order or by chance.

local host = require("host")

-- By the name of an answer, the code with which its request is refused: refuse.LoginRes = 11.
refuse = {}

-- By the name of a request, the seconds after which it is carried out, while others go on: late.JoinMatchReq = 6.
late = {}

-- How often it has happened, by chance or on order.
mischief = { refusals = 0, delays = 0, cuts = 0, late = 0 }

close, cut, silence, trickle, delay = host.close, host.cut, host.silence, host.trickle, host.delay

-- Throws the player out: 1 logged in elsewhere, 2 server error, 3 silent for too long, 4 banned.
function kick(reason)
  send("KickoutNotify", { reason = reason })
  close()
end

-- Throws out all but the client that is being answered: two of them would play the same account.
function kick_others()
  host.turn_to_others(true)
  kick(E.Repeated_Login)
  host.turn_to_others(false)
end

-- Chance leaves the heartbeat and the way into the game alone, and into a battle that still runs: refused, it counts as
-- over.
local SPARED = { LoginAccountReq = true, SelectAreaReq = true, LoginReq = true, CreateRoleReq = true, TimeReq = true,
                 ReconnectBattleReq = true }
local LONGEST_DELAY = 4 -- seconds; the client gives up a line that is silent for 10
local LATEST = 8 -- seconds; this silences no line

local odds, dice

-- In how many of a hundred requests: misbehave { refuse = 10, delay = 10, late = 10, cut = 1, seed = 7 }. misbehave()
-- ends it.
function misbehave(percents)
  odds, dice = percents, chance.new(percents and percents.seed or 1)
end

local function happens(name, what) return odds and not SPARED[name] and dice:percent(odds[what] or 0) end

-- For how many seconds a request that has just come waits; nil for not at all.
local function lateness(name)
  local seconds = late[name] or happens(name, "late") and dice:int(10, LATEST * 10) / 10
  if seconds then mischief.late = mischief.late + 1 end
  return seconds or nil
end

-- Called before each handler. Returns the code of the refusal that takes its place, if any.
local function meet(name, answer_name)
  if happens(name, "cut") then -- the request is carried out, and its answer lost
    mischief.cuts = mischief.cuts + 1
    cut()
  elseif happens(name, "delay") then
    mischief.delays = mischief.delays + 1
    delay(dice:int(1, LONGEST_DELAY * 10) / 10)
  end
  local code = refuse[answer_name] or happens(name, "refuse") and host.can_refuse(answer_name) and 1
  if code then mischief.refusals = mischief.refusals + 1 end
  return code
end

command("refuse", "[ANSWER] [CODE]", "refuses its request from now on: refuse BuyResourceRes 1; alone, ends that", function(name, code)
  if not name then
    _G.refuse = {}
  elseif host.can_refuse(name) then
    refuse[name] = code or 1
  else
    error(name .. " is no answer with an error code", 0)
  end
end)
command("misbehave", "PERCENT", "refuses and delays so many requests by chance, and cuts a tenth as many", function(percent)
  misbehave({ refuse = percent, delay = percent, cut = percent / 10, seed = now() })
end)
command("late", "PERCENT", "carries out so many requests 1 to 8 seconds late, by chance", function(percent)
  misbehave({ late = percent, seed = now() })
end)
command("cut", "", "cuts the line", cut)
command("kick", "[REASON]", "throws the player out: 1 to 4", function(reason) kick(reason or 1) end)

return { lateness = lateness, meet = meet }
