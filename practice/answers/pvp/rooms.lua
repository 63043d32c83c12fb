-- Rooms for two. Who is invited comes after a moment and gets ready; other rooms, which a pretended player owns, take the
-- player in as their guest.

local friends = require("answers.friends")
local sides = require("battle.sides")

local READY, NOT_READY = 1, 0
local COMING_SECONDS, READY_SECONDS = 3, 2
local NO_ROOM, TAKEN = 1, 2

for _, name in ipairs({ "GetRoomInfo", "CreateRoom", "RoomEnter", "QuitRoom", "KickOutRoom", "RandomEnterRoom",
                        "InvitationEnter", "ChangeHero", "ChangeCard", "ReadyRoom", "CancelReadyRoom" }) do
  answered_by(name .. "Req", name .. "Ret")
end

-- id; team, deck and is_ready of the player; other: a pretended player, with other_ready; is_owner: the player owns it.
local room
for _, event in ipairs({ "logout", "battle ended" }) do on(event, function() room = nil end) end

local function card_counts(ids)
  local counts, order = {}, {}
  for _, id in ipairs(ids) do
    if not counts[id] then order[#order + 1] = id end
    counts[id] = (counts[id] or 0) + 1
  end
  return map(order, function(id) return { card_id = id, card_nu = counts[id] } end)
end

local function member(player, heroes, deck_name, cards, is_owner, is_ready)
  return {
    is_owner = is_owner, state = is_ready and READY or NOT_READY,
    player = {
      brief_info = { role_id = player.roleId, role_lv = player.level, role_name = player.name, icon = player.iconId,
                     iconframe = player.iconFrame },
      hero_info = map(filter(heroes, function(id) return id ~= 0 end), function(id) return { hero_id = id } end),
      card_info = { grop_name = deck_name, card_info = card_counts(cards) },
    },
  }
end

local function tell_all()
  local team = account.role.teamInfos.teamInfos[room.team]
  local decks = account.role.scrollSets.scrollsets
  local deck = find(decks, "id", room.deck) or decks[1]  -- the chosen one may have been deleted meanwhile
  local members = { member(cast.own(), team.heros, deck.name, sides.cards_of(deck.scrolls), room.is_owner, room.is_ready) }
  if room.other then
    members[2] = member(room.other, room.other.team, room.other.name, sides.cards_of(room.other.deck), not room.is_owner,
                        room.other_ready)
  end
  send("RoomBaseInfoNtf", { roomId = room.id, role_id = account.role.roleId, room_info = members })
end

on("team or deck changed", function() if room then tell_all() end end)

local function enter(id, owner)
  local team = account.role.teamInfos.teamInfos[1]
  room = { id = id, is_owner = owner == nil, other = owner, team = 1, deck = team.scrollSetIndex }
  tell_all()
end

-- Runs it unless the player has left that room meanwhile.
local function later(seconds, change)
  local present = room
  after(seconds, function()
    if room ~= present then return end
    change()
    tell_all()
  end)
end

local function welcome(player)
  room.other, room.other_ready = player, false
  tell_all()
  later(READY_SECONDS, function() if room.other == player then room.other_ready = true end end)
end

-- The rooms of others are numbered from 1001.
local FIRST_ROOM = 1001
local function owner_of(id) return id >= FIRST_ROOM and cast.all()[id - FIRST_ROOM + 1] or nil end

function GetRoomInfoReq()
  send("GetRoomInfoRet", { room_list = map(slice(cast.all(), 1, 5), function(player, position)
    return { room_id = FIRST_ROOM + position - 1, lv_min = 1, lv_max = 50, level_id = 50,
             owner = { role_id = player.roleId, role_name = player.name, role_lv = player.level } }
  end) })
end

function CreateRoomReq()
  if room then return deny(TAKEN) end
  send("CreateRoomRet", {})
  enter(next_id("room"))
end

function RoomEnterReq(request)
  local owner = owner_of(request.room_id)
  if room or not owner then return deny(room and TAKEN or NO_ROOM) end
  send("RoomEnterRet", {})
  enter(request.room_id, owner)
end

function RandomEnterRoomReq()
  if room then return deny(TAKEN) end
  local position = chance:int(1, #cast.all())
  send("RandomEnterRoomRet", {})
  enter(FIRST_ROOM + position - 1, cast.all()[position])
end

function QuitRoomReq()
  room = nil
  send("QuitRoomRet", {})
end

function KickOutRoomReq(request)
  local guest = room and room.is_owner and room.other
  if not guest or request.user_id ~= 0 and request.user_id ~= guest.roleId then return deny() end
  room.other = nil
  send("KickOutRoomRet", { role_id = guest.roleId })
  tell_all()
end

function InvitationEnterReq(request)
  local invited = cast.by_id(request.invitation_id)
  if not room or request.room_id ~= room.id or not invited then return deny(NO_ROOM) end
  send("InvitationEnterRet", { role_id = invited.roleId })
  local present = room
  after(COMING_SECONDS, function() if room == present and not room.other then welcome(invited) end end)
end

function ChangeHeroReq(request)
  if not room or not account.role.teamInfos.teamInfos[request.team_id + 1] then return deny(NO_ROOM) end
  room.team = request.team_id + 1
  send("ChangeHeroRet", {})
  tell_all()
end

function ChangeCardReq(request)
  if not room or not find(account.role.scrollSets.scrollsets, "id", request.card_group) then return deny(NO_ROOM) end
  room.deck = request.card_group
  send("ChangeCardRet", {})
  tell_all()
end

local function set_ready(answer, is_ready)
  if not room or room.is_owner then return deny(NO_ROOM) end
  room.is_ready = is_ready
  send(answer, {})
  tell_all()
end
function ReadyRoomReq() set_ready("ReadyRoomRet", true) end
function CancelReadyRoomReq() set_ready("CancelReadyRoomRet", false) end

command("room_invitation", "NAME", "lets a pretended player invite you to a room", function(name)
  local owner = friends.named(name)
  send("InvitationEnterNtf", { room_id = FIRST_ROOM + select(2, find(cast.all(), "roleId", owner.roleId)) - 1 })
end)

command("room_kick", "[CLOSED]", "puts you out of the room: for its owner's sake, or because it closes", function(closed)
  room = nil
  send("KickOutRoomNtf", { is_kickout = closed == nil })
end)

command("room_leave", "", "lets the other player leave the room", function()
  if not room then return end
  room.other, room.is_owner, room.is_ready = nil, true, false
  tell_all()
end)
