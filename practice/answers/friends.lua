-- Friends among the pretended players, their requests and their gifts of stamina.

local friends = {}

local ANSWER_SECONDS = 3
local STATES = { idle = "Friend_Idle", busy = "Friend_Busy", offline = "Firend_Offline" }
local RECOMMENDED = 8

-- list: { roleId, hasGive, canTake, gave (today), presence, logoutTime }; requests and asked: role ids.
local function circle() return books("friends", { list = {}, requests = {}, asked = {} }) end
local function entry_of(role_id) return (find(circle().list, "roleId", role_id)) end

function friends.has(role_id) return entry_of(role_id) ~= nil end
function friends.named(name) return cast.by_name(name) or error("nobody is called " .. tostring(name), 0) end

-- As pretended players, with their present state.
function friends.all()
  return map(circle().list, function(entry)
    return setmetatable({ presence = entry.presence }, { __index = cast.by_id(entry.roleId) })
  end)
end

local function info_of(entry)
  local player = cast.by_id(entry.roleId)
  return { roleId = player.roleId, name = player.name, icon = player.iconId, iconFrame = player.iconFrame, lv = player.level,
           ranking = player.score, state = STATES[entry.presence or player.presence],
           logoutTime = entry.logoutTime or now() - player.away, hasGive = entry.hasGive, canTake = entry.canTake }
end

local function invitation_of(role_id)
  local player = cast.by_id(role_id)
  return { invitationId = role_id, name = player.name, invitationTime = now() - HOUR, icon = player.iconId,
           grade = player.score, level = player.level }
end

local function tell_all()
  send("FriendInfoNotify", { friends = map(circle().list, info_of), invitations = map(circle().requests, invitation_of) })
end

local function without(ids, id) return filter(ids, function(other) return other ~= id end) end
local function is_full() return #circle().list >= config("FriendRequestMaxNum") end

local function befriend(role_id)
  circle().asked = without(circle().asked, role_id)
  if friends.has(role_id) or is_full() then return end
  table.insert(circle().list, { roleId = role_id })
  emit("friend added", #circle().list)
  send("NewFriendNotify", { friend = info_of(entry_of(role_id)), frinedTotalNum = #circle().list })
end

local function meant_by(request)
  if (request.name or "") ~= "" then return cast.by_name(request.name) end
  return cast.by_id(request.applyId)
end

function SearchPlayerReq(request)
  local player = meant_by(request)
  if not player then return deny() end
  send("SearchPlayerRes", { player = { roleId = player.roleId, name = player.name, icon = player.iconId,
                                       iconFrame = player.iconFrame, grade = player.score, level = player.level } })
end

function RecommendFriendReq()
  local strangers = filter(cast.all(), function(player)
    local id = player.roleId
    return not friends.has(id) and not contains(circle().asked, id) and not contains(circle().requests, id)
  end)
  send("RecommendFriendRes", { recommendItems = map(slice(strangers, 1, RECOMMENDED), cast.brief) })
end

function FriendApplyReq(request)
  local player = meant_by(request)
  if request.applyId == account.role.roleId then return deny("Self_Id_Error") end
  if not player then return deny("Invalid_Apply_Error") end
  if friends.has(player.roleId) then return deny("Already_Friend_Error") end
  if contains(circle().asked, player.roleId) then return deny("Repeated_Apply_Error") end
  if is_full() then return deny("Max_Friend_Error") end
  table.insert(circle().asked, player.roleId)
  send("FriendApplyRes", {})
  after(ANSWER_SECONDS, function() befriend(player.roleId) end)
end

-- The client forgets a request also when the answer to it is refused.
function InvititionFeedbackReq(request)
  local id = request.invitationId
  local was_asked = contains(circle().requests, id)
  circle().requests = without(circle().requests, id)
  if request.isAccept and (not was_asked or is_full()) then return deny("InvitationFeedback_Friend_Max_Error", { invitationId = id }) end
  send("InvitationFeedbackRes", { invitationId = id })
  if request.isAccept then befriend(id) end
end

function RemoveFriendReq(request)
  if not remove(circle().list, "roleId", request.roleId) then return deny("RemoveFriend_Friend_Not_Found_Error", request) end
  send("RemoveFriendRes", request)
end

local function limits() return row_of("ResetCostSet", account.role.vipLv) end

local function give_to_player(entry)
  if not entry or entry.gave or entry.canTake then return end
  entry.gave, entry.canTake = true, true
  send("GiveFriendStaminaRes", { fromId = entry.roleId, toId = account.role.roleId })
end

function GiveFriendStaminaReq(request)
  local entry = entry_of(request.friendId)
  if not entry then return deny("GiveFriendStamina_Not_Friend_Error") end
  if entry.hasGive then return deny("GiveFriendStamina_Has_Give_Error") end
  if stat("GiveFriendStaminaTimes") >= limits().SendSta then return deny("GiveFriendStamina_Give_Cnt_Max_Error") end
  entry.hasGive = true
  add_stat("GiveFriendStaminaTimes", 1)
  emit("stamina sent", 1)
  send("GiveFriendStaminaRes", { fromId = account.role.roleId, toId = entry.roleId })
  if info_of(entry).state == STATES.offline then return end
  after(ANSWER_SECONDS, function() give_to_player(entry_of(request.friendId)) end)
end

function TakeFriendStaminaReq(request)
  local ids = request.friendIds
  for position, id in ipairs(ids) do
    if not friends.has(id) then return deny("TakeFriendStamina_Not_Friend_Error") end
    if not entry_of(id).canTake or contains(slice(ids, 1, position - 1), id) then return deny("TakeFriendStamina_Can_Take_Error") end
  end
  if stat("TakeFriendStaminaTimes") + #ids > limits().GetSta then return deny("TakeFriendStamina_Take_Cnt_Max_Error") end
  for _, id in ipairs(ids) do entry_of(id).canTake = false end
  add_stat("TakeFriendStaminaTimes", #ids)
  give({ stamina = config("StaminaGift") * #ids })
  send("TakeFriendStaminaRes", request)
end

-- At the start of a day every second friend has sent a gift.
local function begin_day()
  for position, entry in ipairs(circle().list) do
    entry.hasGive, entry.gave = false, position % 2 == 1
    entry.canTake = entry.canTake or entry.gave
  end
end

on("day", function()
  begin_day()
  tell_all()
end)

on("logging in", function()
  for _, id in ipairs(circle().asked) do befriend(id) end
end)

on("login", tell_all)

share("friends", function(kind)
  if kind == "new" then return end
  for _, player in ipairs(slice(cast.all(), 1, 7)) do table.insert(circle().list, { roleId = player.roleId }) end
  circle().requests = map({ "Kestrel", "Marlow", "Pike" }, function(name) return friends.named(name).roleId end)
  begin_day()
end)

command("presence", "NAME idle|busy|offline", "changes a friend's state", function(name, presence)
  local entry = assert(entry_of(friends.named(name).roleId), "that is no friend")
  assert(STATES[presence], "there is no such state")
  entry.presence, entry.logoutTime = presence, now()
  send("FriendInfoUpdateNotify", { info = info_of(entry) })
end)

command("friend_request", "NAME", "lets a pretended player ask to be a friend", function(name)
  table.insert(circle().requests, friends.named(name).roleId)
  send("NewInvitationNotify", { invitation = invitation_of(friends.named(name).roleId) })
end)

command("unfriend", "NAME", "lets a friend end the friendship", function(name)
  remove(circle().list, "roleId", friends.named(name).roleId)
  send("FriendInfoUpdateNotify", { bDelete = true, deleteFriend = friends.named(name).roleId })
end)

return friends
