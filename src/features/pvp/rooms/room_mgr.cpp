/*
 * Holds the client's picture of a room for two, and the Send methods pass straight on to
 * RoomRequests. UpdateRoomInfo takes the room as the server describes it, has SetOwner sort the
 * members into localRPT and remoteRPI, and hands the list to the canvas. Later clicks read that
 * state: ClickKick needs the remote member, ClickInvitePanelOK the room number. Two pairs depend
 * on order: ClickEdit raises the editModel that EditBack consumes, and ShowInvitePanel sets the
 * invitationType that ClickInvitePanelOK sends.
 */
#include "features/pvp/rooms/room_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "dispatch/requests/room_requests.h"
#include "features/friends/friend_data.h"
#include "features/guild/guild_data.h"
#include "features/pvp/rooms/room_canvas.h"
#include "features/shared/prepare_fight.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/room.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kKickedText = 124, kWasKickedText = 125, kRoomClosedText = 126;
constexpr int kInviteAgainSeconds = 60;

// Any state other than offline counts as online here.
List<PlayerBrief> FriendsOnline() {
  List<PlayerBrief> players;
  for (const auto& info : Friends().friendInfoList)
    if (info->state != Protocol::Firend_Offline) players.emplace_back(*info);
  return players;
}

List<PlayerBrief> GuildMembersOnline() {
  List<PlayerBrief> players;
  for (const auto& member : OwnGuild().memberList) {
    auto brief = OwnGuild().GetRoleInfo(member->memberId);
    // The member list may include the player, who can't be invited to their own room, and a member
    // whose role info isn't found is passed over.
    if (brief && brief->isOnline && brief->roleId != Player().RoleInfo->roleId) players.emplace_back(*brief);
  }
  return players;
}

}  // namespace

void RoomMgr::Awake() {
  SetInstance(this, false);
  // A new login means that the line was lost. Where the server has kept the room, it sends it again.
  AccountChanged().renewed.Add(this, [this] {
    if (rootCanvas) KickNtf(false);
  });
}

void RoomMgr::SendCreateRoomReq() { RoomRequests::SendCreateRoomReq(lv, lvmax, lvmin); }
void RoomMgr::SendRandomEnter() { RoomRequests::SendRandomEnter(); }
void RoomMgr::SendEnterRoom(int32_t roomId) { RoomRequests::SendRoomEnterReq(roomId); }
void RoomMgr::SendGetRoomInfoReq() { RoomRequests::SendGetRoomInfoReq(); }
void RoomMgr::SendQuitRoomReq() { RoomRequests::SendQuitRoomReq(); }

void RoomMgr::Show() {
  // What is known of an earlier room goes before the screen opens, so ResetView can't meet its
  // members.
  isLocalOwner = editModel = false;
  localRPT = remoteRPI = nullptr;
  if (rootCanvas.Open(object())) rootCanvas->ResetView();
}

void RoomMgr::DestroyCanvas() {
  editModel = false;
  rootCanvas.Close();
}

// Starts from nothing on each call, so a member who has left doesn't linger. With local role 7 and
// members 7 (owner) and 9, localRPT becomes 7, remoteRPI becomes 9 and isLocalOwner is true;
// without 9, remoteRPI stays null.
void RoomMgr::SetOwner(const Protocol::RoomBaseInfoNtf& room) {
  isLocalOwner = false;
  localRPT = remoteRPI = nullptr;
  roomId = room.roomId;
  for (const Member& member : room.room_info) {
    const bool is_local = member->player->brief_info->role_id == Player().RoleInfo->roleId;
    isLocalOwner |= is_local && member->is_owner;
    (is_local ? localRPT : remoteRPI) = member;
  }
}

void RoomMgr::UpdateRoomInfo(const Protocol::RoomBaseInfoNtf& room) {
  if (room.room_info.empty()) return;
  // Show clears the members and the owner flag, so it has to run before SetOwner fills them.
  if (!rootCanvas) Show();
  SetOwner(room);
  if (!localRPT) return DestroyCanvas();  // the player isn't in it
  // Opening can fail, so the screen is tested again; the members are kept either way.
  if (rootCanvas) rootCanvas->ShowRoom(room.room_info);
}

void RoomMgr::ClickEdit() {
  RecordFight({.match = Protocol::NormalMatch});  // an earlier battle's level may prescribe a team
  UI_TeamSelectMgr::Instance()->ShowWithoutEntry();
  editModel = true;
}

void RoomMgr::EditBack(bool changeTeam, bool changeCard, int32_t teamIndex, int32_t scrollSetIndex) {
  // Team selection also closes when it was opened from elsewhere, and then nothing is sent. The
  // exchange lowers the flag at once, so a second call does nothing either.
  if (!std::exchange(editModel, false)) return;
  if (changeTeam) RoomRequests::SendChangeHeroReq(teamIndex);
  if (changeCard) RoomRequests::SendChangeCardReq(scrollSetIndex);
}

void RoomMgr::ClickKick() {
  // For a guest the remote member is the owner, so only the owner's click gets through, and only
  // while a guest is present.
  if (remoteRPI && !remoteRPI->is_owner) RoomRequests::SendKickOutRoomReq(remoteRPI->player->brief_info->role_id);
}

void RoomMgr::KickRet() { HintMgr::Instance()->ShowClientLangDebug(kKickedText); }

void RoomMgr::KickNtf(bool is_kickout) {
  DestroyCanvas();
  HintMgr::Instance()->ShowClientLangDebug(is_kickout ? kWasKickedText : kRoomClosedText);
}

void RoomMgr::ShowInvitePanel(InviteType type) {
  if (!rootCanvas) return;
  List<PlayerBrief> players;
  switch (type) {
    case InviteType::friends:
      invitationType = Protocol::FRIEND_TYPE;
      players = FriendsOnline();
      break;
    case InviteType::guild:
      invitationType = Protocol::GUILD_TYPE;
      players = GuildMembersOnline();
      break;
    case InviteType::lately:
      invitationType = Protocol::LATELY_TYPE;
      break;
  }
  rootCanvas->ShowInvitations(players, type);
}

void RoomMgr::ClickInvitePanelOK() {
  for (const auto& item : rootCanvas->inviteItems) {
    if (!item->toAdd) continue;
    // The wait is counted from the click and not from an answer of the server. Invited at second
    // 1000, a player is held until 1060: CheckCD gives 15 at 1045 and 0 from 1060 on.
    inviteCD[item->roleId] = TimeMgr::Instance()->GetCurDateTime() + kInviteAgainSeconds;
    RoomRequests::SendInvitationEnterReq(invitationType, item->roleId, roomId);
  }
}

// Fills the panel with testCount invented players, numbered from 0, without asking the server. The
// screen must already be open.
void RoomMgr::ShowInviteTest() {
  List<PlayerBrief> players(size_t(testCount), PlayerBrief{});
  for (size_t i = 0; i < players.size(); ++i) {
    players[i].roleId = i;
    players[i].name = std::to_string(i);
    players[i].iconId = 1;
    players[i].iconFrame = 104;
  }
  rootCanvas->ShowInvitations(players, InviteType::friends);
}

int32_t RoomMgr::CheckCD(uint64_t roleId) const {
  auto until = inviteCD.find(roleId);
  if (until == inviteCD.end()) return 0;
  return int32_t(std::max<int64_t>(0, until->second - TimeMgr::Instance()->GetCurDateTime()));
}

// The parameter hides the member of the same name. The callback keeps its own copy, so accepting
// enters the room of this invitation even if roomId has changed by then; declining sends nothing.
void RoomMgr::InvitationEnterNtf(int32_t roomId) {
  MessageBoxMgr::Instance()->ShowError(
      LanguageText("ClientLang_9"), LanguageText("ClientLang_127"),
      [roomId] { RoomRequests::SendRoomEnterReq(roomId); }, [] {});
}

MEMBERS(RoomMgr, Component, rootCanvas, lv, lvmax, lvmin, roomId, isLocalOwner, editModel, localRPT, remoteRPI,
        testCount, SendCreateRoomReq, SendRandomEnter, SendEnterRoom, SendGetRoomInfoReq, SendQuitRoomReq, Show,
        DestroyCanvas, UpdateRoomInfo, ClickEdit, EditBack, ClickKick, KickRet, KickNtf, ShowInvitePanel,
        ClickInvitePanelOK, ShowInviteTest, CheckCD, InvitationEnterNtf, SetOwner)
