-- What a team needs to join a battle, and matches between friends.

local battle = require("answers.battle")
local friends = require("answers.friends")
local modes = require("battle.modes")
local sides = require("battle.sides")

local ANSWER_SECONDS = 5 -- a pretended friend takes to accept
local INVITATION_SECONDS = 20

local function team_of(request) return account.role.teamInfos.teamInfos[request.teamIndex + 1] end
local function deck_in(request) return (find(account.role.scrollSets.scrollsets, "id", request.scrollSetIndex)) end

local function team_fault(request)
  if modes.is_pve(request) and request.pveType == E.MultipleTeamPVE then return nil end -- the event keeps its teams
  if not team_of(request) then return "JoinMatch_Team_Index_Invalid" end
  if not deck_in(request) then return "JoinMatch_Data_Error" end
end

for _, match_type in ipairs({ "PveMatch", "NormalMatch", "LadderMatch", "FriendMatch" }) do
  modes.register(match_type, { check = team_fault })
end

-- { other, password } from an invitation to the end of its battle; the password comes when both have agreed.
local friend_match

local function start_friend_match(other)
  friend_match = { other = other, password = "friends" .. chance:int(1000, 9999) }
  send("FriendMatchStartNotify", { password = friend_match.password })
end

local function call_off()
  if friend_match and friend_match.password then battle.stop_search() end
  friend_match = nil
  send("FriendMatchCancelNotify", {})
end

on("logout", function() friend_match = nil end)

modes.register("FriendMatch", {
  check = function(request)
    return not (friend_match and friend_match.password == request.matchPassword) and "JoinMatch_Data_Error"
  end,
  enemy = function() return friend_match and sides.of_player(friend_match.other) end,
  finish = function() friend_match = nil end,
})

function InviteMatchReq(request)
  local other = find(friends.all(), "roleId", request.roleId)
  if not other or other.presence ~= "idle" then return deny("Target_Cannot_Be_Invited_Error") end
  local invitation = { other = other }
  friend_match = invitation
  send("InviteMatchRes", {})
  local answers = other.roleId % 4 == 1 -- half of the idle ones let the time run out
  after(answers and ANSWER_SECONDS or INVITATION_SECONDS, function()
    if friend_match ~= invitation then return end
    if answers then start_friend_match(other) else call_off() end
  end)
end

function FriendMatchFeedbackReq(request)
  if not friend_match or friend_match.password then return deny("Friend_Match_Status_Error") end
  send("FriendMatchFeedbackRes", {})
  if request.bAccept then start_friend_match(friend_match.other) else friend_match = nil end
end

function CancelFriendMatchReq() call_off() end

function RobotEventReq() send("RobotEventRes", {}) end

local function invite(other)
  friend_match = { other = other }
  send("MatchInvitationNotify", { roleId = other.roleId })
end

local function named(name) return name and friends.named(name) or cast.all()[1] end

command("friend_match", "[NAME]", "starts a match with a pretended friend", function(name) start_friend_match(named(name)) end)
command("call_off", "", "lets the friend call the match off", call_off)
command("invite_match", "[NAME]", "lets a pretended friend invite the player to a match", function(name) invite(named(name)) end)

return { invite = invite }
