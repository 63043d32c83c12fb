// The window of a friend's challenge, for the one who waits and for the one who is asked. It closes by itself after 20
// seconds, and then tells the server nothing.
#pragma once

#include "ui/owned_screen.h"

class Slider;
class Text;

class CanvasFriendChallenge : public Component {
 public:
  void OnChallengeOKClick();
  void OnChallengeCancelClick();
  void OnCancelMatchClick();
  void OnCloseClick();

  Live<Object> waitPanel, challengePanel;
  Live<Text> challengeText, receiveChallengeText, challengeTimeText;
  Live<Slider> challengeProgressSilder;
};

class FriendChallengeMgr : public SingletonSmart<FriendChallengeMgr> {
 public:
  void Challenge();  // waits for FriendData's challenged friend
  void ReceiveChallenge(uint64_t roleId);
  void LoadFriendChallengeCanvas(bool show);
  void DestroyFriendChallengeCanvas();

  void Awake() override;
  void Update() override;

  OwnedScreen<CanvasFriendChallenge> rootCanvas{"FriendChallenge"};
  float waitTimer = 0;  // seconds left

 private:
  void Begin(bool is_asked, uint64_t roleId);
  void ShowTimeLeft();
};
