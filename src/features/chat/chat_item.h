// One line of a chat, in the chat window or beside the list of friends.
#pragma once

#include "engine/component.h"

class HeadIcon;
class ScrollView;
class Text;
struct ChatMsg;
struct WorldChatInfo;

class ChatItem : public Component {
 public:
  void BindWorldChatMsgItem(Ref<WorldChatInfo> cInfo);
  void BindSysChatMsgItem(const WorldChatInfo& cInfo);
  void BindChatMsgItem(Ref<ChatMsg> cm);
  void ShowMinute(std::string_view label);  // above the line; empty for none

  void ClickHeadIcon();
  void OnPlayClick();
  void OnPlayWorldClick();

  // A template has the parts that its kind of line needs.
  Live<Text> titleText, msgText, minuteText, voiceText;
  Live<HeadIcon> headIcon;
  Live<Object> voiceButton, redIcon;
  Live<Object> ownMark;  // shown in the player's own private lines
  std::string voiceId;
  Ref<ChatMsg> chatMsg;
  Ref<WorldChatInfo> worldChatInfo;  // null in system and notice rows
};

// Keeps a chat's scroll view at its newest line, which is the lowest.
class ChatScroll : public Component {
 public:
  void UpdateBar();  // after a moment, when the new rows have their places
  void ScrollToNewest();
};
