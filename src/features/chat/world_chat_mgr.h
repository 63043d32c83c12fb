// The chat window: shows the store's lines in four tabs, sends world and guild lines, and deals with their senders.
#pragma once

#include "features/shared/player_line.h"
#include "net/protocol/chat.h"
#include "ui/owned_screen.h"

class CanvasWorldChat;
struct WorldChatInfo;

class WorldChatMgr : public SingletonSmart<WorldChatMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void SwitchChatState(Protocol::ChatType type);
  void OnLinesChanged();

  void SendChatMsg();
  bool CheckCanSendMsg(const std::string& strMsg);  // and starts the cooldown if so
  // Do nothing: a channel cools down while its call is pending.
  void ResetWorldSendFlag();
  void ResetGildSendFlag();
  void StartRecordVoice();
  void StopWorldRecord();

  void SetWorldChatChannelShow();
  void ChangeWorldChatChannelReq();

  // Opens the card of a line's sender; for a guild line the server is asked first.
  void GetRoleInfoReq(const WorldChatInfo& line);
  void ShowRoleInfoPopup(const PlayerBrief& player);
  void AddFriend();
  void ShowReportSelectPopup(bool show);
  void ConfirmReport();
  std::optional<uint32_t> ChosenReason() const;  // its place in the list
  static bool HasReportsLeft();                  // today

  void Awake() override;

  OwnedScreen<CanvasWorldChat> rootCanvas{"WorldChat", [this] { Redraw(); }};
  Protocol::ChatType curChatType{};
  bool bIsRoleInfoReq = false;  // the next list of briefs is for the card
  uint64_t curSenderId = 0;     // whose card was opened last; to be asked or reported

 private:
  void Redraw();
};
