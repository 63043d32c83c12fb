/*
 * Stores chat lines in four lists and tells the window and the lobby's bar about them. The methods
 * for single lines turn a server message into a WorldChatInfo and pass it to Receive, which
 * stores, counts and announces it. A line is filed by the operation that brought it but read back
 * by its own type, so LinesOf has to search all the lists. The unseen counts in chatRemark are
 * kept apart from the lists and follow the operation.
 */
#include "features/chat/world_chat_data.h"

#include "dispatch/requests/chat_requests.h"
#include "engine/rich_text.h"
#include "features/chat/world_chat_mgr.h"
#include "features/guild/guild_data.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/game_friend_mgr.h"
#include "net/protocol/social.h"

namespace {

// Lines are added one at a time, so dropping one is enough to hold the limit: the 101st pushes out
// the first. The order here is that of arrival, not of time.
void AppendChatLine(WorldChatData::Lines& list, Ref<WorldChatInfo> line) {
  list.push_back(std::move(line));
  if (list.size() > WorldChatData::kLinesKept) list.erase(list.begin());
}

void RedrawChatWindow() {
  // There may be no manager yet. If there is one, it marks its tabs, and they fetch the lines
  // later by themselves.
  if (auto window = WorldChatMgr::Instance()) window->OnLinesChanged();
}

// Leaves the sender's fields at their defaults. The server's time puts the greeting in its right
// place when LinesOf sorts.
Protocol::ChatNotify Greeting(Protocol::ChatType type, std::string_view text_id) {
  Protocol::ChatNotify line;
  line.chatType = type;
  line.chatTime = uint32_t(TimeMgr::Instance()->GetCurrentServerTime());
  line.chatContent = LanguageText(text_id);
  return line;
}

}  // namespace

// Level and rank score stay 0, as nothing here fills them. That is why WorldChatMgr asks the
// server before it opens the card of a guild line's sender.
WorldChatInfo::WorldChatInfo(const Protocol::ChatNotify& line)
    : ulRoleId(line.fromId),
      strName(line.fromName),
      uiIconId(line.fromHeadId),
      uiIconFrameId(line.fromFrameId),
      eChatType(Protocol::ChatType(line.chatType)),
      uiChatTime(line.chatTime),
      strChatContent(line.chatContent) {}

// Content with tags of its own goes out as it is; all other content is made literal, so that typed
// markup shows as text.
std::string WorldChatInfo::ShownText() const { return hasTags ? strChatContent : Literal(strChatContent); }

void WorldChatData::Awake() { SetInstance(this, false); }

void WorldChatData::Receive(Lines& list, Protocol::ChatType counted_as, Ref<WorldChatInfo> line) {
  AppendChatLine(list, line);
  // Counted before the bar gets the line: the count stops at 0, so a deduction that came first
  // would be lost.
  SetNotifyFlag(counted_as, true);
  RedrawChatWindow();
  if (auto bar = GameFriendMgr::Instance()) bar->UpdateWorldChat(line);
}

// Filled in by hand because this message also has the level and rank score, with which the card
// can open without a request.
void WorldChatData::ReceiveWorldMsg(const Protocol::RoleChatInfo& rInfo, int64_t lTime, const std::string& strContent) {
  auto line = New<WorldChatInfo>();
  line->ulRoleId = rInfo.role_id;
  line->strName = rInfo.name;
  line->uiIconId = rInfo.icon;
  line->uiIconFrameId = rInfo.icon_frame;
  line->uiLv = rInfo.lv;
  line->uiRankScore = rInfo.ranked_score;
  line->eChatType = Protocol::world;
  line->uiChatTime = uint32_t(lTime);
  line->strChatContent = strContent;
  Receive(worldChatList, Protocol::world, line);
}

void WorldChatData::ReceiveGuildMsg(const Protocol::ChatNotify& cn) {
  Receive(guildChatList, Protocol::guild, New<WorldChatInfo>(cn));
}

// The type in the message may differ from the list: a caution line that comes this way is stored
// in systemChatList and counted as sys, yet shows in the caution tab.
void WorldChatData::ReceiveSystemMsg(const Protocol::ChatNotify& cn) {
  auto line = New<WorldChatInfo>(cn);
  line->hasTags = line->eChatType == Protocol::caution;  // only the lobby's notices send that type this way
  Receive(systemChatList, Protocol::sys, line);
}

void WorldChatData::ReceiveNoticeMsg(const Protocol::ChatNotify& cn) {
  Receive(cautionChatList, Protocol::caution, New<WorldChatInfo>(cn));
}

void WorldChatData::ReceiveGuildChatRecord(const List<Ref<Protocol::ChatNotify>>& cnList) {
  // Past lines don't count as unseen, so Receive is passed by. They may be older than what is
  // already in the list; LinesOf puts them in order by time.
  for (const auto& line : cnList) AppendChatLine(guildChatList, New<WorldChatInfo>(*line));
  RedrawChatWindow();
  if (auto bar = GameFriendMgr::Instance()) bar->UpdateWorldChat(guildChatList);
}

void WorldChatData::InitGreetNotify() { ReceiveSystemMsg(Greeting(Protocol::sys, "DefaultSystemText")); }

void WorldChatData::InitGuildGrettNotify(uint64_t roleId) {
  const auto member = GuildData::Instance()->GetRoleInfo(roleId);
  // The member is tested first, so a call before the member is known doesn't use up the one
  // greeting.
  if (!member || std::exchange(hasInitGuildGreet, true)) return;
  Protocol::ChatNotify line = Greeting(Protocol::guild, "DefaultGuildText");
  line.fromId = roleId;
  line.fromName = std::string(member->roleName);
  line.fromHeadId = member->iconId;
  line.fromFrameId = member->iconFrame;
  ReceiveGuildMsg(line);
}

void WorldChatData::Clear() {
  for (Lines* list : {&worldChatList, &systemChatList, &guildChatList, &cautionChatList}) list->clear();
  chatRemark.clear();
  RedrawChatWindow();
}

// Empties one list with its count and leaves the other three alone, even where they hold lines of
// the same type.
void WorldChatData::Empty(Lines& list, Protocol::ChatType counted_as) {
  list.clear();
  chatRemark[counted_as] = 0;
  RedrawChatWindow();
}

void WorldChatData::ClearWorldChatData() { Empty(worldChatList, Protocol::world); }
void WorldChatData::ClearGuildChatData() { Empty(guildChatList, Protocol::guild); }

// Gives a new list that shares the stored lines, so a caller may trim it without touching the
// store.
WorldChatData::Lines WorldChatData::LinesOf(Protocol::ChatType type) const {
  Lines lines;
  for (const Lines* list : {&worldChatList, &systemChatList, &guildChatList, &cautionChatList})
    for (const auto& line : *list)
      if (line->eChatType == type) lines.push_back(line);
  // Stable, so lines of the same second keep the order of the lists above and, within a list, that
  // of arrival.
  std::ranges::stable_sort(lines, {}, [](const auto& line) { return line->uiChatTime; });
  return lines;
}

void WorldChatData::SetNotifyFlag(Protocol::ChatType type, bool flag) {
  int32_t& count = chatRemark[type];
  // Never below zero: taking one off a count of 0 gives max(0, -1), which is 0. An unknown type
  // starts at 0.
  count = std::max(0, count + (flag ? 1 : -1));
}

int32_t WorldChatData::CheckNewNotifyCount(Protocol::ChatType type) const {
  // Looks without adding an entry, as the method is const.
  const int32_t* count = Find(chatRemark, type);
  return count ? *count : 0;
}

// Forgets the known channel and asks with 0, a number that ChangeWorldChatChannelReq doesn't let
// through from the input field.
void WorldChatData::GetWorldChatChannelReq() {
  worldChatChannelId = 0;
  ChatRequests::ChangeChatChannelReq(0);
}

void WorldChatData::GetGuildChatRecord() { ChatRequests::GetChatRecordReq(Protocol::guild); }

MEMBERS(WorldChatInfo, void, ulRoleId, strName, uiLv, uiIconId, uiIconFrameId, uiRankScore, eChatType, uiChatTime,
        strChatContent)
MEMBERS(WorldChatData, Component, worldChatList, systemChatList, guildChatList, cautionChatList, hasInitGuildGreet,
        worldChatChannelId, InitGreetNotify, InitGuildGrettNotify, Clear, ClearWorldChatData, ClearGuildChatData,
        SetNotifyFlag, CheckNewNotifyCount, GetWorldChatChannelReq, GetGuildChatRecord, ReceiveWorldMsg,
        ReceiveGuildMsg, ReceiveSystemMsg, ReceiveNoticeMsg, ReceiveGuildChatRecord)
