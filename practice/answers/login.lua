-- From the sign-in to the player's state, and the clock.

local session_key

function LoginAccountReq(request)
  local own_platform = request.platform == 1
  local begins_anew = request.account == "new"
  if own_platform and (request.account ~= account.name and not begins_anew or request.token ~= account.password) then
    return send("LoginAccountRes", { errorCode = 6 }) -- LoginAccount_Account_Err
  end
  if begins_anew then account.role = nil end
  send("LoginAccountRes", { infos = account.servers, hasIdCard = account.has_id_card })
end

function SelectAreaReq(request)
  for _, server in ipairs(account.servers) do
    if server.ids == request.svrId then
      session_key = ("%016x"):format(math.random(0))
      return send("SelectAreaRes",
        { ip = "127.0.0.1", port = game_port, accountId = account.id, sessionKey = session_key })
    end
  end
  send("SelectAreaRes", { errorCode = 3 }) -- SelectArea_AreaId_Err
end

local function send_part(part, lists)
  lists.playerId = account.id
  lists.partType = part
  send("DBPlayerInfoPartNotify", lists)
end

function LoginReq(request)
  if request.accountId ~= account.id or request.sessionKey ~= session_key then
    return send("LoginRes", { errorCode = 5 }) -- Invalid_Account_Error
  end
  local answer = {
    playerId = account.id,
    bNoRole = account.role == nil,
    openRecharge = true,
    serverTime = now(),
    serverTimezone = account.time_zone,
    gameServerId = account.battle and account.battle.server,
    roomId = account.battle and account.battle.room,
  }
  if account.role then
    account.role.loginTime = now()
    answer.dbPlayerInfo = { roleInfo = account.role, equips = account.equips }
  end
  send("LoginRes", answer)
  if refuse.LoginRes or not account.role then return end
  announce()
  send_part(1, { scolls = account.scolls })
  send_part(2, { heros = account.heros })
  send_part(3, { mails = account.mails })
  send_part(4, { items = account.items })
  send_part(5, { statistics = account.statistics })
  send_part(6, { books = account.books, pages = account.pages })
  send_part(7, { title_info = account.title_info })
  send_part(8, { endflag = 1 })
end

-- Whoever comes back finds the battle over.
function ReconnectBattleReq()
  account.battle = nil
  send("ReconnectBattleRes", { errorCode = 1 })
end

function CreateRoleReq(request)
  account.role = new_role(request.name, request.iconId)
  send("CreateRoleRes", {
    playerId = account.id,
    openRecharge = true,
    playerInfo = {
      roleInfo = account.role,
      scolls = account.scolls,
      heros = account.heros,
      statistics = account.statistics,
      items = account.items,
      mails = account.mails,
      equips = account.equips,
    },
  })
  announce()
end

function TimeReq()
  send("TimeRes", { serverTime = now(), timeZone = account.time_zone })
  recover_stamina()
end

-- Throws the player out: 1 logged in elsewhere, 2 server error, 3 silent for too long, 4 banned.
function kick(reason)
  send("KickoutNotify", { reason = reason })
  close()
end
