/*
 * Runs a chat window that keeps its histories in memory, one for each role id, while the window
 * itself comes and goes. currentRoleID names the history on view, and UpdateHistory rebuilds the
 * text from it. Typed lines come in through OnAddData, which hands them to the partner or, in the
 * isGM mode, to RunCommand. Received lines come in through OnReceiveMsg, which also feeds the
 * bubble and the unread list. Methods that touch the window need CheckRootCanvas or a test of
 * rootCanvas first.
 */
#include "features/chat/chat_mgr.h"

#include "account/global_data.h"
#include "dispatch/requests/chat_requests.h"
#include "engine/button.h"
#include "engine/event_trigger.h"
#include "engine/rich_text.h"
#include "engine/state_machine.h"
#include "engine/text_field.h"
#include "engine/world.h"
#include "features/chat/chat_item.h"
#include "features/friends/friend_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/social.h"
#include "ui/fill.h"

namespace {

// RunCommand uses it as a key in chatHistoryDict, so that its answers show like any other history.
constexpr uint64_t kLocalCommands = 7777777;  // stands in for a partner

}  // namespace

void ChatHistory::AddMyMessage(std::string_view data) { AddRoleMessage(data); }
// Own and received lines look alike, as AddMyMessage comes here too. The text goes through Literal
// before the colour tags are put round it, so typed markup can't break them.
void ChatHistory::AddRoleMessage(std::string_view data) {
  historyList.push_back("<color=#462B0EFF>" + Literal(data) + "</color>\n");
}
// friendName is filled in by OnShowPanel; a history made just by a received line has an empty one
// until then.
void ChatHistory::AddOfflineMessage() { historyList.push_back(LanguageText("ScriptText246", Literal(friendName))); }
void ChatHistory::AddOnlineMessage() { historyList.push_back(LanguageText("ScriptText247", Literal(friendName))); }

void ChatMgr::Awake() {
  SetInstance(this, false);
  // A reset takes the same way out as the exit button, so the partner on view is forgotten as
  // well.
  CloseOnReset(this, [this] { OnExitClick(); });
}

bool ChatMgr::CheckRootCanvas() {
  // The handlers below are added once for each window made. Without this early return a second
  // call would add them again, and one typed line would be handled twice.
  if (rootCanvas) return true;
  if (!rootCanvas.Open(object())) return false;
  // Starts hidden because OnReceiveMsg also makes the window, and a received line isn't meant to
  // open it.
  SetShown(rootCanvas.get(), false);
  rootCanvas->chatField->m_endEdit.Add(this, [this](std::string) { OnAddData(); });
  rootCanvas->chatFieldTrigger->m_click.Add(this, [this](const PointerEvent&) { MoveUpPanel(); });
  rootCanvas->exitTrigger->m_click.Add(this, [this] { OnExitClick(); });
  return true;
}

ChatHistory& ChatMgr::HistoryOf(uint64_t roleId) {
  // Makes the history on first use. References into a std::map stay good when others are added.
  ChatHistory& history = chatHistoryDict[roleId];
  history.roldID = roleId;
  return history;
}

void ChatMgr::ShowOnline(bool is_online) {
  SetShown(rootCanvas->chatName, is_online);
  SetShown(rootCanvas->chatNameOffline, !is_online);
}

// The partner has to be set before the rest, since the history, the online state and UpdateHistory
// all go by currentRoleID. Leaving the isGM mode here makes typed lines go to the partner again.
void ChatMgr::OnShowPanel(const Protocol::FriendInfo& friendInfo) {
  if (!CheckRootCanvas()) return;
  isGM = false;
  currentRoleID = friendInfo.roleId;
  HistoryOf(currentRoleID).friendName = friendInfo.name;
  std::erase(needReadChatList, currentRoleID);
  SetText(rootCanvas->chatName, Literal(friendInfo.name));
  SetText(rootCanvas->chatNameOffline, Literal(friendInfo.name));
  ShowOnline(FriendMgr::IsFriendOnline(currentRoleID));
  UpdateHistory();
  rootCanvas.Raise();
  SetShown(rootCanvas.get(), true);
}

void ChatMgr::OnGMClick() {
  if (!CheckRootCanvas()) return;
  isGM = true;
  ShowOnline(false);
  rootCanvas.Raise();
  SetShown(rootCanvas.get(), true);
}

void ChatMgr::OnReceiveMsg(uint64_t roleID, const std::string& data) {
  if (!CheckRootCanvas()) return;
  HistoryOf(roleID).AddRoleMessage(data);
  if (roleID == currentRoleID) UpdateHistory();
  if (auto bubble = ChatBubble::Instance()) bubble->ShowText(data);
  // A partner is listed once, however many lines arrive: three from the same one leave one entry.
  // OnShowPanel takes it out.
  if (!std::ranges::count(needReadChatList, roleID)) needReadChatList.push_back(roleID);
}

void ChatMgr::OnFriendStateChanged(uint64_t roldId) {
  // Changes of anyone but the partner on view leave no note in a history.
  if (!rootCanvas || roldId != currentRoleID) return;
  const bool is_online = FriendMgr::IsFriendOnline(roldId);
  ShowOnline(is_online);
  if (is_online) return HistoryOf(roldId).AddOnlineMessage();
  HistoryOf(roldId).AddOfflineMessage();
  UpdateHistory();
}

void ChatMgr::OnAddData() {
  if (!rootCanvas) return;  // an edit also ends when the window closes
  // Copied before the field is cleared. Clearing and moving the panel down also happen for an
  // empty line, which then goes no further.
  const std::string line = rootCanvas->chatField->text();
  rootCanvas->chatField->SetText("");
  MoveDownPanel();
  if (line.empty()) return;
  if (isGM) return RunCommand(line);
  if (FriendMgr::IsFriendOnline(currentRoleID)) {
    HistoryOf(currentRoleID).AddMyMessage(line);
    ChatRequests::ChatReq(currentRoleID, line);
  } else {
    // The typed line is neither stored nor sent; a note that the partner is offline takes its
    // place.
    HistoryOf(currentRoleID).AddOfflineMessage();
  }
  UpdateHistory();
}

// A line without ### goes to the server under role id 0 with @@@ in front: abc is sent as @@@abc.
// A line with ### stays here, and myip in it switches the view to the local history.
void ChatMgr::RunCommand(const std::string& line) {
  if (line.find("###") == line.npos) return ChatRequests::ChatReq(0, "@@@" + line);
  if (line.find("myip") != line.npos) {
    currentRoleID = kLocalCommands;
    HistoryOf(currentRoleID).AddRoleMessage("Current IP: " + GlobalData::Instance()->m_strConnectIP);
  }
  UpdateHistory();
}

void ChatMgr::UpdateHistory() {
  std::string text;
  // Find adds no entry, so a partner without a history simply gives an empty text.
  if (const ChatHistory* history = Find(chatHistoryDict, currentRoleID))
    for (const std::string& entry : history->historyList) text += entry;
  SetText(rootCanvas->historyTextArea, text);
  rootCanvas->chatContainer->UpdateBar();
}

void ChatMgr::MoveUpPanel() { rootCanvas->actionPlayerFSM->SendEvent("MoveUp"); }
void ChatMgr::MoveDownPanel() { rootCanvas->actionPlayerFSM->SendEvent("MoveDown"); }

void ChatMgr::OnExitClick() {
  // From here on a received line matches no partner on view. The histories stay in chatHistoryDict
  // for the next opening.
  currentRoleID = 0;
  DestroyCanvas();
}

void ChatMgr::DestroyCanvas() { rootCanvas.Close(); }

void ChatBubble::Awake() { SetInstance(this, false); }

void ChatBubble::ShowText(const std::string& data) {
  SetShown(currentRC, true);
  SetText(bubbleText, Literal(data));
  showTimer = showTime;
}

void ChatBubble::Update() {
  // At zero or below nothing is running, which is also the state at the start (-1), so the bubble
  // is hidden once and not in each frame.
  if (showTimer <= 0) return;
  showTimer -= World::Current().clock.delta;
  if (showTimer <= 0) SetShown(currentRC, false);
}

MEMBERS(ChatCanvas, Component, chatName, chatNameOffline, historyTextArea, chatField, chatContainer, actionPlayerFSM,
        chatFieldTrigger, exitTrigger)
MEMBERS(ChatMgr, Component, rootCanvas, currentRoleID, needReadChatList, isGM, OnGMClick, OnReceiveMsg,
        OnFriendStateChanged, OnAddData, UpdateHistory, MoveUpPanel, MoveDownPanel, CheckRootCanvas, OnExitClick,
        DestroyCanvas, OnShowPanel)
MEMBERS(ChatBubble, Component, currentRC, bubbleText, showTime, showTimer, ShowText)
