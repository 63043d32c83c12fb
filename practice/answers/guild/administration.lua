-- What a guild's officers do. A lower role number is a higher rank.

local guilds = require("answers.guild.guilds")

local RECRUIT_SECONDS = 3 * DAY
local ANSWER_SECONDS = 3 -- a pretended player takes to apply, or to follow an invitation
local LONGEST_ANNOUNCEMENT = 200
local RECOMMENDED = 5

local dice = chance.new(19)

-- The error of the family `prefix` for a player who is in no guild, or ranks below `role`.
local function lacks_rank(prefix, role, code)
  if not guilds.own() then return prefix .. "_Guild_Null" end
  if guilds.own_role() > role then return prefix .. (code or "_Auth_Not_Fit") end
end

-- The same for an action on another member, who must rank below the player.
local function cannot_command(prefix, member_id)
  local fault = lacks_rank(prefix, E.GuildMember_Elder)
  if fault then return fault end
  local member = guilds.member(member_id)
  if not member then return prefix .. "_Member_Null" end
  if member.memberType <= guilds.own_role() then return prefix .. "_Auth_Not_Fit" end
end

local function is_spoken_for(player)
  return find(guilds.own().applications, "memberId", player.roleId) or contains(guilds.own().invited, player.roleId)
end

local function add_applicant()
  local player = guilds.own() and filter(guilds.unattached(), function(other) return not is_spoken_for(other) end)[1]
  if not player then return end
  table.insert(guilds.own().applications, { applyId = next_id("guild application"), memberId = player.roleId, applyTime = now() })
end

on("guild joined", function(guild)
  guild.applications, guild.invited = {}, {}
  for _ = 1, 3 do add_applicant() end
end)

function GuildModAnnounceReq(request)
  local fault = lacks_rank("GuildModAnnounce", E.GuildMember_Elder)
  if fault then return deny(fault) end
  if (utf8.len(request.announce) or math.huge) > LONGEST_ANNOUNCEMENT then return deny("GuildModAnnounce_Guild_Announce_Len_Error") end
  guilds.own().announce = request.announce
  send("GuildModAnnounceRes", request)
end

function GuildModNameReq(request)
  local fault = lacks_rank("GuildModName", E.GuildMember_Chief, "_Not_Chief")
  if fault then return deny(fault) end
  if not guilds.fits(request.name, "GuildNameLimit") then return deny("GuildModName_Guild_Name_Error") end
  if guilds.by_name(request.name) then return deny("GuildModName_Guild_Name_Exist") end
  local paid = pay({ diamond = guilds.setting("CreateGuildCost").Value })
  if not paid then return deny("GuildModName_Not_Enough_Diamond") end
  guilds.own().guildName = request.name
  send("GuildModNameRes", { name = request.name, costDiamond = paid.diamond })
end

function GuildApplyListReq()
  if not guilds.own() then return deny("GuildApplyList_Guild_Null") end
  guilds.send_briefs(guilds.own().applications, "memberId")
  send("GuildApplyListRes", { applyInfo = { applyList = guilds.own().applications } })
end

function GuildDealApplyReq(request)
  local fault = lacks_rank("GuildDealApply", E.GuildMember_Elder)
  if fault then return deny(fault, request) end
  if request.isPass and guilds.is_full(guilds.own()) then return deny("GuildDealApply_Guild_Member_Full", request) end
  local application = remove(guilds.own().applications, "applyId", request.applyId)
  if not application then return deny("GuildDealApply_Guild_Apply_Null", request) end
  request.addMember = request.isPass and guilds.add_member(cast.by_id(application.memberId)) or nil
  send("GuildDealApplyRes", request)
end

function GuildKickMemberReq(request)
  if request.memberId == account.role.roleId then return deny("GuildKickMember_Kick_Self_Error", request) end
  local fault = cannot_command("GuildKickMember", request.memberId)
  if fault then return deny(fault, request) end
  if guilds.is_activity_day() then return deny("GuildKickMember_Has_Activity", request) end
  remove(guilds.own().members, "memberId", request.memberId)
  send("GuildKickMemberRes", request)
end

local function change_role(prefix, request, rises)
  local fault = cannot_command(prefix, request.memberId)
  if fault then return deny(fault, request) end
  local member, role = guilds.member(request.memberId), request.toAuth
  if role <= guilds.own_role() or role > E.GuildMember_Nor or role == member.memberType or rises ~= (role < member.memberType) then
    return deny(prefix .. "_Auth_Not_Fit", request)
  end
  local holders = filter(guilds.own().members, function(other) return other.memberType == role end)
  if #holders >= guilds.limits()["Position" .. role] then return deny(prefix .. "_Auth_Conf_Error", request) end
  member.memberType = role
  send(prefix .. "Res", request)
end

function GuildPromoteAuthReq(request) change_role("GuildPromoteAuth", request, true) end
function GuildDemoteAuthReq(request) change_role("GuildDemoteAuth", request, false) end

function GuildTransferChiefReq(request)
  local fault = lacks_rank("GuildTransferChief", E.GuildMember_Chief, "_Not_Chief")
  if fault then return deny(fault, request) end
  local heir = request.memberId ~= account.role.roleId and guilds.member(request.memberId)
  if not heir then return deny("GuildTransferChief_Member_Null", request) end
  heir.memberType, guilds.member(account.role.roleId).memberType = E.GuildMember_Chief, E.GuildMember_Nor
  send("GuildTransferChiefRes", request)
end

function GuildRecruitReq(request)
  local fault = lacks_rank("GuildRecruit", E.GuildMember_Elder)
  if fault then return deny(fault) end
  local guild = guilds.own()
  if request.isOpen == (guild.recruitEndTime > now()) then return deny("GuildRecruit_Op_Repeated") end
  if #request.introduce < 4 or #request.introduce > 100 then return deny("GuildRecruit_Introduce_Len_Error") end
  guild.introduce, guild.recruitEndTime = request.introduce, request.isOpen and now() + RECRUIT_SECONDS or 0
  request.recruitEndTime = guild.recruitEndTime
  send("GuildRecruitRes", request)
  if request.isOpen then after(ANSWER_SECONDS, add_applicant) end
end

function GuildRecommendRoleReq()
  local fault = lacks_rank("GuildRecommendRole", E.GuildMember_Elder)
  if fault then return deny(fault) end
  local free = filter(guilds.unattached(), function(player) return not is_spoken_for(player) end)
  local players = slice(dice:shuffle(free), 1, RECOMMENDED)
  guilds.send_briefs(players, "roleId")
  send("GuildRecommendRoleRes", { recommendIds = map(players, function(player) return player.roleId end),
                                  scores = map(players, function(player) return player.score end) })
end

function GuildInviteReq(request)
  local fault = lacks_rank("GuildInvite", E.GuildMember_Elder)
  if fault then return deny(fault, request) end
  local guild, player = guilds.own(), find(guilds.unattached(), "roleId", request.memberId)
  if not player then return deny("GuildInvite_Goal_Have_Guild", request) end
  if is_spoken_for(player) then return deny("GuildInvite_Have_Invite", request) end
  table.insert(guild.invited, player.roleId)
  send("GuildInviteRes", request)
  after(ANSWER_SECONDS, function()
    if guilds.own() ~= guild then return end
    guild.invited = filter(guild.invited, function(id) return id ~= player.roleId end)
    if guilds.is_full(guild) then return end
    guilds.add_member(player)
    send("GuildMemberChangeNtf", {})
  end)
end
