-- Finding, founding, joining and leaving a guild.

local guilds = require("answers.guild.guilds")
local mail = require("answers.mail")

local PAGE_SIZES = { [E.GuildList_Member] = 6, [E.GuildList_Score] = 6, [E.GuildList_ScoreAll] = 10 }
local ACCEPT_SECONDS = 15 -- a pretended chief takes to accept an application
local MOST_APPLICATIONS = 5
local FOUNDED_NOTICE = 4

local function is_cooling_down() return now() - stat("QuitGuildTime") < guilds.setting("JoinGuildCD").Value end

-- The leaderboard asks for pages until one is empty.
function GuildListReq(request)
  local size = PAGE_SIZES[request.type]
  if not size then return deny("GuildList_Type_Error") end
  local briefs, key = map(guilds.all(), guilds.brief), request.type == E.GuildList_Member and "memberCnt" or "score"
  local pages = (#briefs + size - 1) // size
  if request.pageNum < 1 or request.pageNum > pages and request.type ~= E.GuildList_ScoreAll then
    return deny("GuildList_Page_Error", request)
  end
  table.sort(briefs, function(a, b) return a[key] > b[key] or a[key] == b[key] and a.guildId < b.guildId end)
  send("GuildListRes", { type = request.type, pageNum = request.pageNum, totalPage = pages,
                         guildBriefList = slice(briefs, (request.pageNum - 1) * size + 1, request.pageNum * size) })
end

function GuildSearchReq(request)
  local guild = guilds.by_id(request.guildId) or guilds.by_name(request.guildName)
  if not guild then return deny("GuildSearch_Guild_Null", request) end
  send("GuildSearchRes", { guildId = guild.guildId, guildName = guild.guildName, guildBrief = guilds.brief(guild) })
end

function GuildInfoReq()
  if not guilds.own() then return deny("GuildInfo_Guild_Null") end
  send("GuildInfoRes", { guild = guilds.record(guilds.own()) })
end

function GuildMemberListReq(request)
  local guild = guilds.by_id(request.guildId)
  if not guild then return deny("GuildMemberList_Guild_Null", request) end
  guilds.send_briefs(guild.members, "memberId")
  send("GuildMemberListRes", { guildId = guild.guildId, memberInfo = { memberList = guild.members } })
end

function GuildCreateReq(request)
  if guilds.own() then return deny("GuildCreate_Already_Have_Guild") end
  if is_cooling_down() then return deny("GuildCreate_Join_Guild_Cd") end
  if not guilds.fits(request.guildName, "GuildNameLimit") then return deny("GuildCreate_Guild_Name_Len_Error") end
  if not guilds.fits(request.guildAnnounce, "GuildDesLimit") then return deny("GuildCreate_Guild_Announce_Len_Error") end
  if guilds.by_name(request.guildName) then return deny("GuildCreate_Guild_Name_Exist") end
  local paid = pay({ diamond = guilds.setting("CreateGuildCost").Value })
  if not paid then return deny("GuildCreate_Not_Enough_Diamond") end
  guilds.join({ guildId = 1000 + next_id("guild"), guildName = request.guildName, introduce = request.guildIntroduce,
                announce = request.guildAnnounce, recruitEndTime = 0, members = {} }, E.GuildMember_Chief)
  send("GuildCreateRes", { guild = guilds.record(guilds.own()), costDiamond = paid.diamond })
  guilds.tell_membership()
  send("NoticeNotify", { noticeId = FOUNDED_NOTICE, noticeType = "SystemNotice", args = { request.guildName } })
end

function GuildApplyReq(request)
  local applied = guilds.books().applied
  if guilds.own() then return deny("GuildApply_Already_Have_Guild", request) end
  if is_cooling_down() then return deny("GuildApply_Join_Guild_Cd", request) end
  if not guilds.by_id(request.guildId) then return deny("GuildApply_Guild_Null", request) end
  if find(applied, "guildId", request.guildId) then return deny("GuildApply_Already_Have_Apply", request) end
  if stat("DailyApplyGuild") >= MOST_APPLICATIONS then return deny("GuildApply_Daily_Apply_Limit", request) end
  table.insert(applied, { guildId = request.guildId, due = now() + ACCEPT_SECONDS })
  add_stat("DailyApplyGuild", 1)
  send("GuildApplyRes", request)
end

on("second", function()
  local application = guilds.books().applied[1]
  if not application or application.due > now() then return end
  guilds.join(guilds.by_id(application.guildId))
  guilds.tell_membership()
end)

function GuildInviteListReq()
  if guilds.own() then return deny("GuildInviteList_Already_Have_Guild") end
  guilds.send_briefs(guilds.books().invitations, "fromId")
  send("GuildInviteListRes", { inviteInfo = { inviteList = guilds.books().invitations } })
end

function GuildDealInviteReq(request)
  local invitation = find(guilds.books().invitations, "inviteId", request.inviteId)
  if guilds.own() then return deny("GuildDealInvite_Already_Have_Guild", request) end
  if not invitation then return deny("GuildDealInvite_Invite_Null", request) end
  if request.isPass and is_cooling_down() then return deny("GuildDealInvite_Join_Guild_Cd", request) end
  remove(guilds.books().invitations, "inviteId", request.inviteId)
  send("GuildDealInviteRes", request)
  if not request.isPass then return end
  guilds.join(guilds.by_id(invitation.guildId))
  guilds.tell_membership()
end

function GuildQuitReq()
  if not guilds.own() then return deny("GuildQuit_Guild_Null") end
  if guilds.own_role() == E.GuildMember_Chief then return deny("GuildQuit_Auth_Not_Fit") end
  if guilds.is_activity_day() then return deny("GuildQuit_Has_Activity") end
  guilds.leave()
  send("GuildQuitRes", {})
end

function GuildDisbandReq()
  if not guilds.own() then return deny("GuildDisband_Guild_Null") end
  if guilds.own_role() ~= E.GuildMember_Chief then return deny("GuildDisband_Member_Null") end
  if guilds.is_activity_day() then return deny("GuildDisband_Db_Error") end -- there is no code for this
  guilds.leave()
  send("GuildDisbandRes", {})
end

on("login", guilds.tell_membership)

-- Something to give to a wish, and to open a boss with; once for each role.
on("guild joined", function(guild)
  if guilds.books().was_welcomed then return end
  guilds.books().was_welcomed = true
  mail.send({ title = "Welcome to " .. guild.guildName, content = "A guild is only as good as what its members share.",
              goods = { items = { [110] = 40, [6001] = 3, [6002] = 3 } } })
end)

local function invite(guild)
  table.insert(guilds.books().invitations, { inviteId = next_id("guild invitation"), guildId = guild.guildId, inviteTime = now(),
                                             guildName = guild.guildName, fromId = guilds.chief(guild).roleId })
end

share("guild", function(kind)
  if kind == "developer" then guilds.join(guilds.all()[1], E.GuildMember_Elder) end
  if kind ~= "player" then return end
  invite(guilds.all()[2])
  invite(guilds.all()[9])
end)

command("join_guild", "[ROLE]", "puts the player into a pretended guild: 2 as an elder, 3 as an officer, 4 as a member", function(role)
  guilds.books().own = nil
  guilds.join(guilds.all()[1], role)
  guilds.tell_membership()
end)

command("expel", "", "lets the guild remove the player", function()
  guilds.leave()
  guilds.tell_membership()
end)
