// Rooms in which two players meet. The server keeps the room and sends all of it after each change, which also opens
// the screen; the requests only ask for changes.
#pragma once

#include <map>

#include "engine/date_time.h"
#include "net/protocol/social.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct RoomBaseInfoNtf;
struct RoomPlayerInfo;
}  // namespace Protocol

class RoomCanvas;

class RoomMgr : public SingletonSmart<RoomMgr> {
 public:
  using Member = Ref<Protocol::RoomPlayerInfo>;
  enum class InviteType { friends, guild, lately };

  // Ways into a room, and out of it.
  void SendCreateRoomReq();
  void SendRandomEnter();
  void SendEnterRoom(int32_t roomId);
  void SendGetRoomInfoReq();
  void SendQuitRoomReq();

  void Show();
  void DestroyCanvas();
  void UpdateRoomInfo(const Protocol::RoomBaseInfoNtf& room);

  // Both players choose their teams and decks in team selection, which tells what has changed as it closes.
  void ClickEdit();
  void EditBack(bool changeTeam, bool changeCard, int32_t teamIndex, int32_t scrollSetIndex);

  void ClickKick();
  void KickRet();
  void KickNtf(bool is_kickout);

  // Invitations. Whoever was invited can be invited again after a minute.
  void ShowInvitePanel(InviteType type);
  void ClickInvitePanelOK();
  void ShowInviteTest();
  int32_t CheckCD(uint64_t roleId) const;  // the seconds left
  void InvitationEnterNtf(int32_t roomId);

  void Awake() override;

  void SetOwner(const Protocol::RoomBaseInfoNtf& room);

  OwnedScreen<RoomCanvas> rootCanvas{"Room"};
  int32_t lv = 50, lvmax = 50, lvmin = 1;  // of a room that this player creates
  int32_t roomId = 0;
  bool isLocalOwner = false;
  bool editModel = false;  // team selection was opened from here
  Member localRPT, remoteRPI;
  std::map<uint64_t, DateTime> inviteCD;  // until when, by role id
  Protocol::InvitationType invitationType = Protocol::FRIEND_TYPE;
  int32_t testCount = 5;
};
