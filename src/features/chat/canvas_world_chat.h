// The chat window's screen and its tabs.
#pragma once

#include "engine/component.h"
#include "net/protocol/chat.h"

class Button;
class ChatScroll;
class Text;
class TextField;
class Toggle;
class UI_ProfilePanel;
struct PlayerBrief;
struct WorldChatInfo;

// Shows the newest stored lines of one type. It redraws at most once a frame, and only while it is shown.
class ChatTab : public Component {
 public:
  static constexpr size_t MAX_CHAT_COUNT = 50;

  void MarkStale();
  void Update() override;

  Protocol::ChatType chatType{};
  Live<Object> chatItem;  // the original of the rows
  Live<ChatScroll> bar;
  Live<Object> emptyTip;

 private:
  bool m_isStale = true;
  List<Ref<WorldChatInfo>> m_shown;
};

class CanvasWorldChat : public Component {
 public:
  void ShowCard(const PlayerBrief& player);
  void ShowReportButton();

  void OnToggleClick(int index);  // a ChatType
  void OnCloseClick();
  void OnSendMsgClick();
  void OnStartRecordVoiceClick();
  void OnStopRecordVoiceClick();
  void OnChangeWorldChannelClick();
  void OnReportOkClick();
  void OnAddFriendClick();
  void Start() override;

  List<Live<ChatTab>> tabs;
  Live<Toggle> guildToggle;
  Live<Text> worldChatChannelTip;
  Live<TextField> worldChatChannelInput, worldChatInput, guildChatInput;
  Live<Object> channelButton;
  Live<UI_ProfilePanel> roleInfoPopup;
  Live<Object> senderActions;
  Live<Object> reportSelectPopup, reportToggleGroup;
  Live<Button> reportButton;
};
