// Opens the friends screen, keeps it in step with FriendData, and sends friend requests for every screen.
#pragma once

#include "ui/owned_screen.h"

class FriendAddCanvas;
class FriendCanvas;

class FriendMgr : public SingletonSmart<FriendMgr> {
 public:
  void SwitchShowPanel(bool show);
  void DestroyCanvas();
  void Redraw();  // if the screen is open

  // Asks that player to be a friend, or tells why not.
  void AddFriendReq(uint64_t roleId);
  static bool IsFriendOnline(uint64_t roleId);  // for the older chat window: always true
  void CloseShowPanel();                        // only ends the wait for a battle

  // The panel on which players are found. These do nothing while the screen is closed.
  void SearchPlayerReq();
  void ReqRecommendFriend();
  void SearchPlayerRes();
  void UpdateRecommendRole();

  void Awake() override;

  OwnedScreen<FriendCanvas> rootCanvas{"Friends", [this] { Redraw(); }};
};
