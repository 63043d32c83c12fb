-- Entering a battle, the requests within it, and the way back into it. battle/README.md tells the rest.

local field = require("battle.field")
local modes = require("battle.modes")
local referee = require("battle.referee")
local rules = require("battle.rules")
local session = require("battle.session")

local BY_COIN, BY_DIAMONDS = 1, 2

local search -- the timer until an opponent is found

local function stop_search()
  if search then search:cancel() end
  search = nil
end
on("logout", stop_search)

function JoinMatchReq(request)
  -- Whoever didn't return to his battle has given it up.
  if account.battle and not account.battle.is_attached then session.decide("lose", true) end
  local fields = { roleId = account.role.roleId, matchType = request.matchType, levelId = request.levelId }
  if account.battle or search then return deny("JoinMatch_Player_Status_Error", fields) end
  local receipt, code = modes.admit(request)
  if not receipt then return deny(code, fields) end
  fields.subItems = receipt:item_op()
  send("JoinMatchRes", fields)
  local seconds = modes.search_seconds(request)
  if seconds == 0 then return session.start(modes.setup(request)) end
  search = after(seconds, function()
    search = nil
    session.start(modes.setup(request))
  end)
end

function CancelMatchReq()
  if not search then return deny("CancelMatch_Player_Not_Matching_Error") end
  stop_search()
  send("CancelMatchRes", { roleId = account.role.roleId })
end

function ReconnectBattleReq(request)
  if not session.battle() then account.battle = nil end -- the account still names a battle that is over
  if not account.battle or request.roomId ~= account.battle.room then return deny() end
  send("ReconnectBattleRes", { roleId = account.role.roleId })
  session.rejoin()
end

function GameLoadingFinishReq()
  if not account.battle or account.battle.has_begun then return end
  account.battle.is_loaded = true
  send("LoadingFinishNotify", {})
end

-- One that comes late may mean the battle before.
function BattlePrepardEndReq()
  if account.battle and account.battle.is_loaded and not account.battle.has_begun then session.go_on() end
end

-- `make_move(user, battle)` returns nil for a request that names something unknown. A request that comes after the end
-- gets no answer, since no battle message may follow that.
local function try_move(make_move, fallback_code, fields)
  local battle, question = session.battle(), session.question("move")
  if not battle then return end
  local move = question and make_move(question.fighter, battle)
  local code = not move and fallback_code or rules.refusal(question.fighter, move)
  if code then return deny(code, fields) end
  session.go_on(move)
end

function UseActiveSkillReq(request)
  try_move(function(_, battle)
    return { slot = request.skillId, target = field.fighter(battle, request.targetIndex) }
  end, "NotHero_Team_Error", { skillId = request.skillId, targetIndex = request.targetIndex })
end

function UseCardReq(request)
  try_move(function(user, battle)
    local card = find(user.side.hand, "index", request.cardIndex)
    return card and { card = card, target = field.fighter(battle, request.target), option = request.cardOptional }
  end, "UseCard_Invalid_UniqueId_Error", { cardIndex = request.cardIndex })
end

function PhaseEndReq(request)
  try_move(function(user) return user.index == request.heroIndex and { waits = true } end, 1,
           { heroIndex = request.heroIndex })
end

function ChangeSubsutituteReq(request)
  local forced = session.question("substitute")
  local reserve = session.battle() and find(session.battle().own.fighters, "index", request.upHeroIndex)
  if forced and reserve and forced.fighter.index == request.downHeroIndex and not field.stands(reserve) then
    return session.go_on(reserve.hp > 0 and reserve or nil) -- auto battle offers its first reserve even when he is dead
  end
  try_move(function(user) return reserve and user.index == request.downHeroIndex and { reserve = reserve } end,
           "Invalid_HeroIndex_Error", { upHeroIndex = request.upHeroIndex, downHeroIndex = request.downHeroIndex })
end

function AutoBattleReq()
  if session.question("move") then session.go_on() end
end

function SurrenderReq()
  if account.battle then session.decide("lose", true) end
end

-- A pretended player sometimes says the same back.
function BattleChatReq(request)
  local battle = session.battle()
  if not battle then return end
  send("BattleChatNotify", { team = battle.own.team, chatType = request.chatType })
  if battle.level or not chance:percent(50) then return end
  after(2, function()
    if session.battle() ~= battle or not account.battle.is_attached then return end
    send("BattleChatNotify", { team = battle.enemy.team, chatType = request.chatType })
  end)
end

function BuffSelectReq(request)
  local question = session.question("gift")
  if question and request.index < question.count then return session.go_on(request.index + 1) end
  if account.battle then deny(1, { index = request.index }) end
end

function UseReviveCoinReq(request)
  local method = request.method
  local price = ({ [BY_COIN] = { items = { [config("ReviveCoinID")] = 1 } },
                   [BY_DIAMONDS] = { diamond = config("ReviveDiamondCost") } })[method]
  local receipt = session.question("revival") and pay(price or {})
  if not receipt then return deny(1, { method = method }) end
  send("UseReviveCoinRes", { method = method, subCoin = receipt:item_op(), subDiamond = receipt.diamond })
  session.go_on(price ~= nil)
end

local function running() return session.battle() or error("no battle is running", 0) end

command("truth", "", "tells the hit points, buffs, cooldowns, hands and mana of the running battle", function()
  return referee.truth(running())
end)

command("end_battle", "[OUTCOME]", "ends the running battle at once: win (the default), lose or draw", function(outcome)
  running()
  if not contains({ "win", "lose", "draw" }, outcome or "win") then error(outcome .. " is no outcome", 0) end
  session.decide(outcome or "win")
end)

return { stop_search = stop_search }
