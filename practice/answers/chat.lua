-- The world's channels, guild and private chat, and reports. Every line is echoed, the player's own too. Lines that
-- begin with "@@@" never get here: operator_chat.lua takes them.

local friends = require("answers.friends")
local guilds = require("answers.guild.guilds")

local chat = {}

local CHANNELS, LINES_KEPT = 100, 50
local REPLY_SECONDS = 2
local CHATTER_SECONDS = 30 -- of the lobby being on show, between two lines or notices that nobody asked for

local CHATTER = {
  "Has anybody beaten the Winter Regent yet?", "Bring a healer, and keep your mana for the third turn.",
  "Our guild has room for two more. We are polite, mostly.", "Ten summons, and all I got was another Bram.",
  "The tower's ninth floor is easier than the eighth.", "Whoever has the harbour master's lantern: he knows.",
}
local REPLIES = { "Well said.", "I was about to write the same.", "Is that so? Tell me more.", "Good luck out there!" }
local SUMMONED, RAISED, RANKED = 2, 3, 5 -- rows of NoticeInfo; the first two tell of a hero by its id

local dice = chance.new(18)
local channel, is_in_lobby, lobby_seconds = 1, false, 0

local function records() return books("chat", { private = {}, reported = {} }) end
local function is_there(player) return player.presence ~= "offline" end

local function line_of(kind, from, content, to)
  return { chatType = E[kind], chatContent = content, chatTime = now(), fromId = from.roleId, fromName = from.name,
           fromHeadId = from.iconId, fromFrameId = from.iconFrame, toId = to and to.roleId, toName = to and to.name }
end

local function file(history, line)
  table.insert(history, line)
  if #history > LINES_KEPT then table.remove(history, 1) end
end

local function deliver(history, line)
  file(history, line)
  send("ChatNotify", line)
end

-- `from` is a pretended player, or cast.own().
function chat.to_world(from, content, age)
  send("ChannelChatNtf", { chat_time = now() - (age or 0), chat_content = content,
                           role_info = { role_id = from.roleId, name = from.name, icon = from.iconId,
                                         icon_frame = from.iconFrame, lv = from.level, ranked_score = from.score } })
end

function chat.to_guild(from, content)
  if guilds.own() then deliver(guilds.own().chat, line_of("guild", from, content)) end
end

function chat.to_player(from, content) deliver(records().private, line_of("single", from, content, cast.own())) end

local function speaker() return dice:pick(filter(cast.all(), is_there)) end

-- 0 lets the server choose. Only the channel that it chooses is lively from the start.
function chat.enter_channel(number)
  channel = math.max(number, 1)
  send("ChangeChatChannelRes", { channel_id = channel })
  if number > 0 then return end
  for number, name in ipairs({ "Osric", "Soren", "Ulric" }) do
    chat.to_world(cast.by_name(name), CHATTER[number], (4 - number) * 40)
  end
end

function ChangeChatChannelReq(request)
  if request.channel_id < 0 or request.channel_id > CHANNELS then return deny() end
  chat.enter_channel(request.channel_id)
end

function ChannelChatReq(request)
  send("ChannelChatRes", {})
  if request.chat_content:find("^@@@") then return end
  chat.to_world(cast.own(), request.chat_content)
  local spoken_in = channel
  after(REPLY_SECONDS, function()
    if channel == spoken_in then chat.to_world(speaker(), dice:pick(REPLIES)) end
  end)
end

local function answer_privately(friend, content)
  if not friends.has(friend.roleId) then return end
  local wants_match = content:lower():find("duel") and friend.presence == "idle"
  chat.to_player(friend, wants_match and "Right away!" or dice:pick(REPLIES))
  if wants_match then return require("answers.joining").invite(friend) end
  -- Once a day another friend joins in.
  local other = filter(friends.all(), function(player) return is_there(player) and player.roleId ~= friend.roleId end)[1]
  if not other or records().greeted == clock.day() then return end
  records().greeted = clock.day()
  after(REPLY_SECONDS, function() chat.to_player(other, "I see that you are here. Have you a moment?") end)
end

local function say_privately(request)
  local friend = find(friends.all(), "roleId", request.toId)
  local line = line_of("single", cast.own(), request.chatContent, friend or { roleId = request.toId })
  line.isSound = request.isSound
  if not friend then
    line.errorCode = "ChatError_ChatTypeError"
    return send("ChatNotify", line)
  end
  deliver(records().private, line)
  if is_there(friend) then after(REPLY_SECONDS, function() answer_privately(friend, request.chatContent) end) end
end

local function say_in_guild(request)
  if not guilds.own() then return send("ChatNotify", { errorCode = "ChatError_ChatTypeError" }) end
  chat.to_guild(cast.own(), request.chatContent)
  local member = filter(guilds.companions(), is_there)[1]
  if member then after(REPLY_SECONDS, function() chat.to_guild(member, dice:pick(REPLIES)) end) end
end

-- A ChatReq that is no command.
function chat.say(request)
  if request.chatType == E.single then say_privately(request) end
  if request.chatType == E.guild then say_in_guild(request) end
end

function GetChatRecordReq(request)
  local guild_history = guilds.own() and guilds.own().chat or {}
  send("GetChatRecordRes", { chat_record = request.chat_type == E.single and records().private or guild_history })
end

function RoleBriefReq(request) guilds.send_briefs(request.roleIds) end

function ReportPlayerReq(request)
  local reported = records().reported
  if not cast.by_id(request.roleId) then return deny("Reprot_System_Error", request) end
  if stat("Daily_Report_Times") >= rows("ReportForbiddenSpeak")[1].MaxReport then return deny("Report_MaxTimes_Error", request) end
  if contains(reported, request.roleId) then return deny("Report_Already_Reported_Error", request) end
  table.insert(reported, request.roleId)
  add_stat("Daily_Report_Times", 1)
  send("ReportPlayerRes", request)
end

on("day", function() records().reported = {} end)

function FriendStateChangeReq(request) is_in_lobby = request.state == E.Friend_Idle end
function chat.is_in_lobby() return is_in_lobby end

local function announce()
  local notice = dice:pick({ SUMMONED, RAISED, RANKED })
  local what = notice == RANKED and "Beacon" or tostring(dice:pick(playable_heroes()).ID)
  send("NoticeNotify", { noticeId = notice, noticeType = "SystemNotice", args = { speaker().name, what } })
end

on("login", function() is_in_lobby, lobby_seconds = false, 0 end)

on("second", function()
  if not is_in_lobby or not online() then return end
  lobby_seconds = lobby_seconds + 1
  if lobby_seconds % (4 * CHATTER_SECONDS) == 2 * CHATTER_SECONDS then
    announce()
  elseif lobby_seconds % CHATTER_SECONDS == 0 then
    chat.to_world(speaker(), dice:pick(CHATTER))
  end
end)

share("chat", function(kind)
  if kind == "new" then return end
  local friend, own = cast.by_name("Aldous"), cast.own()
  for number, said in ipairs({ { friend, own, "That was a fine fight at the harbour." }, { own, friend, "It was closer than it looked." },
                               { friend, own, 'Write "duel" whenever you want another, and I will challenge you.' } }) do
    local line = line_of("single", said[1], said[3], said[2])
    line.chatTime = now() - 2 * HOUR + number * MINUTE
    file(records().private, line)
  end
end)

command("notice", "", "lets a notice pass over the lobby", announce)
command("whisper", "NAME", "lets a friend write to the player", function(name) chat.to_player(friends.named(name), "Are you there?") end)

return chat
