/*
 * Gives four small widgets and a confirmation box their behaviour. The widgets hold the friend or
 * request that they were given, and their clicks pass its id to FriendRequests or open the friends
 * screen through FriendMgr. None of them changes the friend data itself.
 */
#include "features/friends/friend_widgets.h"

#include "dispatch/requests/friend_requests.h"
#include "engine/rich_text.h"
#include "engine/world.h"
#include "features/chat/chat_mgr.h"
#include "features/friends/friend_mgr.h"
#include "features/shared/player_line.h"
#include "foundation/language_text.h"
#include "net/protocol/social.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

void AskToRemoveFriend(const Protocol::FriendInfo& info) {
  constexpr int remove_box = 105;
  // The id is copied into the callback because the answer comes later, when the info behind the
  // reference may be gone.
  MessageBoxMgr::Instance()->Show(
      remove_box, [id = info.roleId] { FriendRequests::RemoveFriendReq(id); }, nullptr, Literal(info.name));
}

void FriendButton::Start() { SetShown(redIcon, false); }
void FriendButton::UpdateCount(int32_t count) { SetText(countText, std::to_string(count)); }
void FriendButton::MoveToLobbyPos() { friendButtonObject->SetPosition(lobbyPos->Position()); }
void FriendButton::MoveToBasePos() { friendButtonObject->SetPosition(basePos->Position()); }
void FriendButton::OnFriendClick() { FriendMgr::Instance()->SwitchShowPanel(true); }

void FriendText::UpdateText(const std::string& name) {
  SetText(Get<Text>(), Format("<color=#00ffffff>{0}</color>{1}", Literal(name), LanguageText("friendtext12")));
  // A new notice restarts the full time, even if the previous one is still fading.
  timer = showTextTime;
  SetShown(this, true);
}

// The time left sets the opacity: with showTextTime 3, half is left after 1.5 seconds. Below zero
// the text is hidden before a negative opacity could be set.
void FriendText::Update() {
  timer -= World::Current().clock.delta;
  if (timer < 0) return SetShown(this, false);
  Get<Text>()->SetColor({1, 1, 1, timer / showTextTime});
}

// The icon is worked out when the object is enabled, so a line that arrives later shows at the
// next enabling. It stays hidden while there is no chat manager or no friend.
void FriendOffline::OnEnable() {
  const auto chat = ChatMgr::Instance();
  SetShown(chatIcon, chat && friendInfo && std::ranges::count(chat->needReadChatList, friendInfo->roleId));
}

void FriendOffline::RemoveEvent() { AskToRemoveFriend(*friendInfo); }

// Keeps the request because both buttons answer it by its invitationId, so this must run before
// either is clicked. The age is written once and doesn't count on.
void AddRequest::UpdateData(Ref<Protocol::FriendInvitation> request) {
  friendInvitation = request;
  SetText(characterName, Literal(request->name));
  SetText(invitationTime, TimeSince(request->invitationTime));
}

void AddRequest::OnOKClick() { FriendRequests::FriendInvititionFeedbackReq(friendInvitation->invitationId, true); }
void AddRequest::OnCancelClick() { FriendRequests::FriendInvititionFeedbackReq(friendInvitation->invitationId, false); }

MEMBERS(FriendButton, Component, countText, redIcon, friendButtonObject, lobbyPos, basePos, UpdateCount, MoveToLobbyPos,
        MoveToBasePos, OnFriendClick)
MEMBERS(FriendText, Component, showTextTime, timer, UpdateText)
MEMBERS(FriendOffline, Component, chatIcon, friendInfo, RemoveEvent)
MEMBERS(AddRequest, Component, characterName, invitationTime, friendInvitation, UpdateData, OnOKClick, OnCancelClick)
