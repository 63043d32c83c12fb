/*
 * Queues one side's emotes and plays them one at a time. AddChat() only appends an index; Update()
 * polls the container and takes the next index once it has no children, so the children themselves
 * mark that something is playing. Show() makes the emote there and schedules Clear(), which lets
 * the queue go on. The subclasses supply the host name that picks the folder, and the friend's one
 * also offers the choice of emotes and sends it.
 */
#include "battle/screen/displays/battle_chat.h"

#include "battle/logic/battle_hooks.h"
#include "battle/screen/battle_view.h"
#include "boot/resources/bundle_res_mgr.h"
#include "dispatch/requests/battle_requests.h"
#include "engine/format.h"
#include "engine/template.h"
#include "engine/timeline.h"

namespace {

// Hosts without emotes of their own use the common ones.
Ref<Template> LoadEmote(const std::string& host, uint32_t index) {
  constexpr const char* kNames[] = {"AddFriend", "Good", "Hello", "Mad", "Surprise", "Taunt"};
  // An index below AddFriend wraps round to a huge unsigned value, so the single check against the
  // array's size rejects both ends.
  size_t place = size_t(index) - size_t(eChat::AddFriend);
  if (place >= std::size(kNames)) return nullptr;
  auto load = [&](std::string_view folder) {
    return LoadTemplate(Format("Emotes/{0}/{1}{2}", folder, kNames[place], kTemplateExtension));
  };
  Ref<Template> own = host.empty() ? nullptr : load(host);
  return own ? own : load("Common");
}

}  // namespace

void ChatInfo::Awake() { ShowPresentRoot(false); }

void ChatInfo::Update() { UpdatePresent(); }

void ChatInfo::AddChat(uint32_t uiChatIndex) { m_ListChatIndex.push_back(uiChatIndex); }

void ChatInfo::ShowPresentRoot(bool bShow) { SetShown(m_PresentRoot, bShow); }

void ChatInfo::UpdatePresent() {
  if (m_PresentContainer->ChildCount() > 0) return;
  if (m_ListChatIndex.empty()) return ShowPresentRoot(false);
  uint32_t next = m_ListChatIndex.front();
  m_ListChatIndex.pop_front();
  Show(next);
}

void ChatInfo::Show(uint32_t uiChatIndex) {
  ShowPresentRoot(true);
  Ref<Template> emote = LoadEmote(HostNameEn(), uiChatIndex);
  // Nothing has joined the container in this case, so the next Update() goes on with the queue.
  if (!emote) return;
  Timeline* timeline = emote->Make(m_PresentContainer)->Get<Timeline>();
  // Without a timeline the delay is 0, so that the emote can't stay and block the queue.
  Invoke(&ChatInfo::Clear, timeline ? timeline->Length() : 0);
}

void ChatInfo::Clear() { m_PresentContainer->DestroyChildren(); }

MEMBERS(ChatInfo, Component, m_PresentRoot, m_PresentContainer, AddChat, ShowPresentRoot, UpdatePresent, Show, Clear)

void FriendChatInfoStatic::Awake() {
  SetInstance(this, false);
  ChatInfo::Awake();
  ShowSelectContainer(false);
  SetShown(m_ChatButton, !BattleHooks::IsReplay());
}

std::string FriendChatInfoStatic::HostNameEn() const { return view::Logic().Side(true).GetHostNameEn(); }

void FriendChatInfoStatic::ShowSelectContainer(bool bShow) {
  // Closing works at any time; opening needs a started battle and no emote of this side on show.
  if (!bShow || (view::Logic().m_bBattleStart && !m_PresentRoot->IsActiveSelf())) SetShown(m_SelectRoot, bShow);
}

void FriendChatInfoStatic::Say(int32_t iChatIndex) {
  ShowSelectContainer(false);
  if (!view::IsOver()) BattleRequests::SendBattleChatReq(uint32_t(iChatIndex));
}

MEMBERS(FriendChatInfoStatic, ChatInfo, m_ChatButton, m_SelectRoot, ShowSelectContainer, Say)

void EnemyChatInfoStatic::Awake() {
  SetInstance(this, false);
  ChatInfo::Awake();
}

std::string EnemyChatInfoStatic::HostNameEn() const { return view::Logic().Side(false).GetHostNameEn(); }

MEMBERS(EnemyChatInfoStatic, ChatInfo)
