// Small widgets about friends. No shipped template uses them; downloaded screens may.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct FriendInfo;
struct FriendInvitation;
}  // namespace Protocol

class Text;

// Removes the friend once the player has confirmed it.
void AskToRemoveFriend(const Protocol::FriendInfo& info);

// Opens the friends screen, and stands in one of two places.
class FriendButton : public Component {
 public:
  void UpdateCount(int32_t count);
  void MoveToLobbyPos();
  void MoveToBasePos();
  void OnFriendClick();
  void Start() override;

  Live<Text> countText;
  Live<Object> redIcon, friendButtonObject, lobbyPos, basePos;
};

// A notice about a friend, on the text of its own object, which fades.
class FriendText : public Component {
 public:
  void UpdateText(const std::string& name);
  void Update() override;

  float showTextTime = 3, timer = 0;
};

class FriendOffline : public Component {
 public:
  void RemoveEvent();
  void OnEnable() override;

  Live<Object> chatIcon;
  Ref<Protocol::FriendInfo> friendInfo;
};

class AddRequest : public Component {
 public:
  void UpdateData(Ref<Protocol::FriendInvitation> request);
  void OnOKClick();
  void OnCancelClick();

  Live<Text> characterName, invitationTime;
  Ref<Protocol::FriendInvitation> friendInvitation;
};
