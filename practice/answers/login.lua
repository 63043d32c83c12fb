-- From the sign-in to the player's state, and the heartbeat.

local host = require("host")
local accounts = require("world.accounts")
local chat = require("answers.chat")

local session_key

-- Whoever comes through another service's sign-in is `player`.
function LoginAccountReq(request)
  local kind = request.platform ~= E.Platform_Tolvek and "player" or accounts.check(request.account, request.token)
  if not kind then return deny("LoginAccount_Account_Err") end
  kick_others()
  accounts.switch_to(kind)
  local servers = map(account.servers, function(server)
    return { ids = server.ids, status = server.status, is_role = account.role and server.is_role or 0 }
  end)
  send("LoginAccountRes", { infos = servers, hasIdCard = account.has_id_card })
end

function SelectAreaReq(request)
  if not find(account.servers, "ids", request.svrId) then return deny("SelectArea_AreaId_Err") end
  session_key = ("%016x"):format(math.random(0))
  send("SelectAreaRes", { ip = "127.0.0.1", port = host.game_port, accountId = account.id, sessionKey = session_key })
end

local function send_part(part, lists)
  lists.playerId = account.id
  lists.partType = part
  send("DBPlayerInfoPartNotify", lists)
end

local function send_login()
  send("LoginRes", {
    playerId = account.id,
    bNoRole = account.role == nil,
    dbPlayerInfo = account.role and { roleInfo = account.role, equips = account.equips },
    openRecharge = true,
    serverTime = now(),
    serverTimezone = account.time_zone,
    gameServerId = account.battle and account.battle.server,
    roomId = account.battle and account.battle.room,
  })
end

local login = {}

-- Sends the whole role, which is then in the game.
function login.enter()
  accounts.log_in(function()
    send_login()
    send_part(1, { scolls = account.scolls })
    send_part(2, { heros = account.heros })
    send_part(3, { mails = account.mails })
    send_part(4, { items = account.items })
    send_part(5, { statistics = account.statistics })
    send_part(6, { books = account.books, pages = account.pages })
    send_part(7, { title_info = account.title_info })
    send_part(8, { endflag = 1 })
  end)
end

function LoginReq(request)
  if request.accountId ~= account.id or request.sessionKey ~= session_key then return deny("Invalid_Account_Error") end
  kick_others()
  if not account.role then return send_login() end
  login.enter()
end

function CreateRoleReq(request)
  if account.role then return deny() end
  accounts.create_role(request.name, request.iconId)
  accounts.log_in(function()
    send("CreateRoleRes", { playerId = account.id, openRecharge = true, playerInfo = player_info() })
  end)
  chat.enter_channel(0) -- clients ask for it after a login alone
end

function TimeReq() clock.tell() end

return login
