// The older chat window: one text history a partner, and a mode in which a game master types commands.
#pragma once

#include <map>

#include "ui/owned_screen.h"

namespace Protocol {
struct FriendInfo;
}

class Button;
class ChatScroll;
class EventTrigger;
class StateMachine;
class Text;
class TextField;

struct ChatHistory {
  void AddMyMessage(std::string_view data);
  void AddRoleMessage(std::string_view data);
  void AddOfflineMessage();
  void AddOnlineMessage();

  uint64_t roldID = 0;
  std::string friendName;
  List<std::string> historyList;  // rich texts, each with its own line break if it has one
};

class ChatCanvas : public Component {
 public:
  Live<Text> chatName, chatNameOffline, historyTextArea;
  Live<TextField> chatField;
  Live<ChatScroll> chatContainer;
  Live<StateMachine> actionPlayerFSM;
  Live<EventTrigger> chatFieldTrigger;
  Live<Button> exitTrigger;
};

class ChatMgr : public SingletonSmart<ChatMgr> {
 public:
  void OnShowPanel(const Protocol::FriendInfo& friendInfo);
  void OnGMClick();
  void OnReceiveMsg(uint64_t roleID, const std::string& data);
  void OnFriendStateChanged(uint64_t roldId);
  void OnAddData();  // sends what was typed
  void UpdateHistory();
  void MoveUpPanel();
  void MoveDownPanel();
  bool CheckRootCanvas();  // makes the window, hidden, if there is none; false when that fails
  void OnExitClick();
  void DestroyCanvas();

  void Awake() override;

  OwnedScreen<ChatCanvas> rootCanvas{"Chat"};
  std::map<uint64_t, ChatHistory> chatHistoryDict;
  uint64_t currentRoleID = 0;
  List<uint64_t> needReadChatList;
  bool isGM = false;

 private:
  ChatHistory& HistoryOf(uint64_t roleId);
  void ShowOnline(bool is_online);
  void RunCommand(const std::string& line);
};

// Shows a received line for a few seconds.
class ChatBubble : public SingletonSmart<ChatBubble> {
 public:
  void ShowText(const std::string& data);
  void Awake() override;
  void Update() override;

  Live<Object> currentRC;
  Live<Text> bubbleText;
  float showTime = 3, showTimer = -1;
};
