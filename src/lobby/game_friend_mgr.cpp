/*
 * Brings chat lines into the lobby's bar and keeps the red mark beside it current. Start() replays
 * the stored channels that have something new, and later lines enter through UpdateWorldChat().
 * Either way a line object comes from TakeLine(), is filled by Init(), and the bar then moves to
 * the end after a short wait. The red mark is worked out anew on each call of CheckFriendTip()
 * from three separate sources.
 */
#include "lobby/game_friend_mgr.h"

#include "engine/format.h"
#include "engine/rich_text.h"
#include "engine/template.h"
#include "features/chat/world_chat_data.h"
#include "features/chat/world_chat_mgr.h"
#include "features/friends/friend_data.h"
#include "features/friends/friend_mgr.h"
#include "features/friends/receive_stamina.h"
#include "ui/fill.h"

void WorldChatTips::Init(Ref<WorldChatInfo> cInfo) {
  const Protocol::ChatType kind = cInfo->eChatType;
  // A notice shares the first mark; the other kinds use their number less one, so kind 2 lights
  // ctList[1]. The order of ctList therefore has to follow the enum.
  ShowOne(ctList, kind == Protocol::caution ? 0 : size_t(kind) - 1);
  const char* separator = kind == Protocol::caution ? "" : " ";  // a notice goes on after the name
  msgText->SetText(
      kind == Protocol::sys || kind == Protocol::single
          ? cInfo->ShownText()
          : Format("<color=#C6FC0BFF>{0}</color>{1}", Literal(cInfo->strName), separator + cInfo->ShownText()));
  object()->SetActive(true);
}

void GameFriendMgr::Awake() { SetInstance(this, false); }

void GameFriendMgr::Start() {
  CheckFriendTip();
  const WorldChatData& chats = *WorldChatData::Instance();
  // One new line is enough to bring a channel's whole stored list, and the lines stand grouped by
  // channel, not by time.
  for (auto [channel, lines] : {std::pair{Protocol::world, &chats.worldChatList},
                                {Protocol::guild, &chats.guildChatList},
                                {Protocol::sys, &chats.systemChatList}})
    if (chats.CheckNewNotifyCount(channel) > 0)
      for (const auto& line : *lines) UpdateWorldChat(line);
}

void GameFriendMgr::UpdateWorldChat(Ref<WorldChatInfo> cInfo) {
  UpdateWorldChat(List<Ref<WorldChatInfo>>{cInfo});
  WorldChatData::Instance()->SetNotifyFlag(cInfo->eChatType, false);
}

void GameFriendMgr::UpdateWorldChat(const List<Ref<WorldChatInfo>>& infoList) {
  for (const auto& line : infoList) TakeLine().Init(line);
  SetShown(mEmpty, mParent->ChildCount() == 0);
  if (object()->IsActive()) StartRoutine(ScrollToNewest());
}

// The oldest line serves again once it has scrolled out of view, or when lines come faster than the bar scrolls.
WorldChatTips& GameFriendMgr::TakeLine() {
  constexpr size_t most_lines = 12;
  Object* oldest = mParent->ChildCount() ? mParent->Child(0) : nullptr;
  if (!oldest || (mParent->ChildCount() < most_lines && mParent->AnchoredPosition().y < oldest->Size().y + 5))
    return *Copy(*mItemPrefab->object(), mParent)->Get<WorldChatTips>();
  oldest->SetAsLastSibling();
  return *oldest->Get<WorldChatTips>();
}

// Calls in quick succession each start a routine, which does no harm as they set the same value.
Routine GameFriendMgr::ScrollToNewest() {
  co_await Seconds{0.5f};
  mBar->SetValue(0);
}

void GameFriendMgr::CheckFriendTip() {
  SetShown(mRed, Friends().CheckFriend() || ReceiveStaminaMgr::CheckHaveStamina() || Friends().CheckNeedReadChat());
}

void GameFriendMgr::UpdateFriendState(GameFriendState fs) { mCurFriendState = fs; }
void GameFriendMgr::OnFriendClick() { FriendMgr::Instance()->SwitchShowPanel(true); }
void GameFriendMgr::OnWorldClick() { WorldChatMgr::Instance()->Show(); }

// UpdateWorldChat has two overloads, so its signature is needed to pick one.
MEMBERS(WorldChatTips, Component, ctList, msgText, Init)
MEMBERS(GameFriendMgr, Component, mCurFriendState, mParent, mItemPrefab, mBar, mRed, mEmpty,
        (UpdateWorldChat, void(Ref<WorldChatInfo>)), CheckFriendTip, UpdateFriendState, OnFriendClick, OnWorldClick)
