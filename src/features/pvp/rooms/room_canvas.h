// The room's screen: a place for the owner and one for the guest, and the list of players to invite.
#pragma once

#include "engine/button.h"
#include "engine/toggle.h"
#include "features/pvp/rooms/room_mgr.h"
#include "features/shared/player_line.h"

class TextField;
class UI_HeroIconShow;
class UI_ScrollButton;
class UI_ScrollSetButton;

class RoomPlayerItem : public Component {
 public:
  void Init(RoomMgr::Member member, bool isOwner);  // without a member it is a place to invite somebody to
  void ClickInvite();
  void ClickKick();
  void ClickEdit();

  Live<Object> content;  // all that belongs to a member
  Live<PlayerLine> player;
  Live<Object> btnEdit, objKick, objReadyFinish, objInvite;
  List<Live<UI_HeroIconShow>> heroIcon;
  Live<UI_ScrollSetButton> scrollSet;
  RoomMgr::Member rpinfo;
};

class RoomInviteItem : public Component {
 public:
  void Init(const PlayerBrief& player);
  void ClickItem();
  void DoTime();  // once a second, until the player can be invited again

  Live<Object> objChoose, objDark;
  Live<Text> txtInvite;
  Live<PlayerLine> player;
  bool inviteCD = false;
  bool toAdd = false;  // chosen
  uint64_t roleId = 0;
  int32_t cdTime = 0;

 private:
  void ShowChosen(bool chosen);
};

class RoomCanvas : public Component {
 public:
  void ResetView();
  void ShowRoom(const List<RoomMgr::Member>& members);
  void ShowInvitations(const List<PlayerBrief>& players, RoomMgr::InviteType tab);
  void SyncFromServerEditScrollButtons(const List<uint32_t>& scrolls);

  void ClickQuitRoom();
  void ClickKickPlayer();
  void ClickReady();
  void ClickCancle();
  void ClickInviteType(RoomMgr::InviteType type);
  void ClickInvitePanelOk();
  void ClickInvitePanelCancle();

  void UpdateOwnerUI(bool owner);

  Live<Text> txtRoomId, txtRoomName, txtLvl;
  Live<Object> objInvitePanel, objInviteItem, noInvitations;
  List<Live<Toggle>> inviteTabs;
  List<Live<UI_ScrollButton>> lScrolls;
  Live<Button> btnStart, btnReady, btnCancle;
  List<Live<RoomPlayerItem>> listPlayers;  // the owner, the guest
  List<Live<RoomInviteItem>> inviteItems;  // those that show
};

// The ways into a room, for the screen that offers them. Templates write it as <roomEntrance>.
class RoomEntrance : public Component {
 public:
  void Create();
  void EnterAny();
  void EnterByNumber();

  Live<TextField> numberField;
};
