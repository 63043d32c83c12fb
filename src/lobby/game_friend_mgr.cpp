#include "lobby/game_friend_mgr.h"

#include "engine/template.h"
#include "features/feature.h"
#include "ui/fill.h"

void WorldChatTips::Init(Ref<WorldChatInfo> cInfo) {
  const Protocol::ChatType kind = cInfo->eChatType;
  ShowOne(ctList, kind == Protocol::caution ? 0 : size_t(kind) - 1);
  msgText->SetText(kind == Protocol::sys || kind == Protocol::single
                       ? cInfo->strChatContent
                       : Format("<color=#C6FC0BFF>{0}</color>{1}", cInfo->strName, cInfo->strChatContent));
  object()->SetActive(true);
}

void GameFriendMgr::Awake() { SetInstance(this, false); }

void GameFriendMgr::Start() {
  CheckFriendTip();
  const Feature chats("WorldChatData");
  for (auto [channel, list] : {std::pair{Protocol::world, "worldChatList"},
                               {Protocol::guild, "guildChatList"},
                               {Protocol::sys, "systemChatList"}}) {
    const int64_t unseen = Feature::Number(chats.Call("CheckNewNotifyCount", channel));
    if (unseen <= 0) continue;
    const auto lines = Convert<List<Ref<WorldChatInfo>>>::From(chats.Get(list));
    if (int64_t(lines.size()) < unseen) continue;
    for (auto line = lines.rbegin(); line != lines.rend(); ++line) UpdateWorldChat(*line);
  }
}

void GameFriendMgr::UpdateWorldChat(Ref<WorldChatInfo> cInfo) {
  UpdateWorldChat(List<Ref<WorldChatInfo>>{cInfo});
  Feature("WorldChatData").Call("SetNotifyFlag", cInfo->eChatType, false);
}

void GameFriendMgr::UpdateWorldChat(const List<Ref<WorldChatInfo>>& infoList) {
  for (const auto& line : infoList) TakeLine().Init(line);
  SetShown(mEmpty, mParent->ChildCount() == 0);
  if (object()->IsActive()) StartRoutine(ScrollToNewest());
}

// The oldest line serves again once it has scrolled out of view.
WorldChatTips& GameFriendMgr::TakeLine() {
  Object* oldest = mParent->ChildCount() ? mParent->Child(0) : nullptr;
  if (!oldest || mParent->AnchoredPosition().y < oldest->Size().y + 5)
    return *Copy(*mItemPrefab->object(), mParent)->Get<WorldChatTips>();
  oldest->SetAsLastSibling();
  return *oldest->Get<WorldChatTips>();
}

Routine GameFriendMgr::ScrollToNewest() {
  co_await Seconds{0.5f};
  mBar->SetValue(0);
}

void GameFriendMgr::CheckFriendTip() {
  SetShown(mRed, Feature("FriendData").Is("CheckFriend") || Feature("ReceiveStaminaMgr").Is("CheckHaveStamina") ||
                     Feature("FriendData").Is("CheckNeedReadChat"));
}

void GameFriendMgr::UpdateFriendState(GameFriendState fs) { mCurFriendState = fs; }
void GameFriendMgr::OnFriendClick() { Feature("FriendMgr").Open("SwitchShowPanel", true); }
void GameFriendMgr::OnWorldClick() { Feature("WorldChatMgr").Open("Show"); }

MEMBERS(WorldChatInfo, void, ulRoleId, strName, uiLv, uiIconId, uiIconFrameId, uiRankScore, eChatType, uiChatTime,
        strChatContent)
MEMBERS(WorldChatTips, Component, ctList, msgText, Init)
MEMBERS(GameFriendMgr, Component, mCurFriendState, mParent, mItemPrefab, mBar, mRed, mEmpty,
        (UpdateWorldChat, void(Ref<WorldChatInfo>)), CheckFriendTip, UpdateFriendState, OnFriendClick, OnWorldClick)
