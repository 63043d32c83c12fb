// The friends screen, the actions of its buttons, and the rows of its list.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct FriendInfo;
}

class FriendAddCanvas;
class FriendChatPanel;
class FriendReqCanvas;
class GameCommonUnit;
class PlayerLine;
class Text;
class Toggle;

class FriendOnline : public Component {
 public:
  void UpdateShow(const Protocol::FriendInfo& info, bool is_selected);
  void OnClick();
  void ReceiveClick();  // gives stamina

  Live<PlayerLine> player;
  Live<Text> state, offTime;
  Live<Object> staminaObj, lightObj, m_RedTip;
};

class FriendEvent : public Component {
 public:
  void OnLeftTabClick(int Id);
  void OnCloseClick();
  void OnReviceStamina();
  void OnGMClick();
  // For the selected friend.
  void OnDelFriend();
  void OnFriendInfoClick();
  void OnFightFriend();
};

class FriendCanvas : public Component {
 public:
  void Redraw();
  void Start() override;

  Live<GameCommonUnit> gameCommonUnit;
  // By tab: players to add, the friends, the requests.
  List<Live<Object>> panelList;
  List<Live<Toggle>> togList;
  Live<FriendAddCanvas> rootAddCanvas;
  Live<FriendReqCanvas> rootReqCanvas;
  Live<FriendChatPanel> friendChatPanel;
  Live<FriendEvent> friendEvent;
  Live<Object> friendListItem, noFriendTip, gmBtnObj;
  Live<Text> friendListLabel;
  Live<Object> reqRedObj, objRedCanget, reqRedObjMyFriend;  // requests, stamina to take, unread lines
};
