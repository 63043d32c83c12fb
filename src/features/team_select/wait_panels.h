// The panels that cover the wait for an opponent. The server's answers close them.
#pragma once

#include "ui/owned_screen.h"

class StateMachine;
class Text;

class UI_PvPWaitingCanvas : public Component {
 public:
  void SetTimingFlag();
  void Cancel();
  void Awake() override;
  void Update() override;

  Live<Object> cancelButton;
  Live<Text> waitTime;
  Live<StateMachine> fsm;
  bool isStartTiming = false;
};

class UI_PvPWaitingPanel : public SingletonSmart<UI_PvPWaitingPanel> {
 public:
  void Show();  // call ResetTimer first
  void ResetTimer();
  void DestroyCanvas();
  void OnMatchedOpponent();
  void Awake() override;

  OwnedScreen<UI_PvPWaitingCanvas> rootCanvas{"PVPWait"};
  double startTime = 0;  // game time
};

class UI_PvPFriendWaitingCanvas : public Component {
 public:
  void Cancel();

  Live<Object> cancelButton;
  Live<Text> playerName;
};

class UI_PvPFriendWaitingPanel : public SingletonSmart<UI_PvPFriendWaitingPanel> {
 public:
  void Show();
  void DestroyCanvas();
  void CancelWait();
  void Awake() override;

  OwnedScreen<UI_PvPFriendWaitingCanvas> rootCanvas{"PVPWaitFriend"};
};

// The other side of the present friend match; empty when it isn't one of the player's friends.
std::string ChallengedFriendName();
