// The private chat with the selected friend, beside the list of friends.
#pragma once

#include "engine/component.h"

class Button;
class ChatScroll;
class Text;
class TextField;
struct ChatMsg;

class FriendChatPanel : public Component {
 public:
  void Redraw();  // while it is seen; the partner's lines count as read then
  void OnOpenTextTab();
  void OnOpenVoiceTab();
  void OnChatReq();

  void StartRecord();
  void OnSwipe(float upwards);  // screen units in one frame
  void StopRecord();

  void Awake() override;
  void OnEnable() override;
  void OnDisable() override;

  Live<Text> friendName;
  Live<Object> friendChatItem;  // the original of the lines
  Live<ChatScroll> friendChatBar;
  Live<Object> TextMessagePanel, VoiceMessagePanel, sayingPanel, cancleSayingPanel;
  Live<TextField> MessageText;
  Live<Button> sendButton;
  double startTime = 0;  // of the recording, in real time; 0 while there is none
  bool isCancle = false;

 private:
  void ShowSendButton();
  static bool CanReachPartner();  // with a hint if not
  void FileRecording(double seconds);

  Ref<ChatMsg> m_newest;  // of the lines that are drawn
};

// Records while it is held. It takes the drag itself, since a drag that is taken above it would release it.
class TalkButton : public Component {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
};
