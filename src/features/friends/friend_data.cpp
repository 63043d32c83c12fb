/*
 * Keeps the friends, requests, recommendations and chat lines of the session, and tells the
 * screens when they change. Results from the server come in through the methods that create, add,
 * update or remove entries, and most of these end in Changed, which redraws the friends screen and
 * the lobby's mark. Search results and recommendations go to FriendMgr by calls of their own
 * instead. Friends are held by shared references, so currentFriendInfo has to be replaced along
 * with its entry in the list.
 */
#include "features/friends/friend_data.h"

#include "account/account_data.h"
#include "dispatch/requests/chat_requests.h"
#include "engine/format.h"
#include "engine/text.h"
#include "features/friends/friend_mgr.h"
#include "features/friends/receive_stamina.h"
#include "foundation/time_mgr.h"
#include "lobby/game_friend_mgr.h"
#include "services/voice_message_helper.h"

namespace {

// Busy friends count as online, as do those in any state other than offline.
bool IsOnlineFriend(const FriendData::Friend& info) { return info->state != Protocol::Firend_Offline; }

auto HasRoleId(uint64_t role_id) {
  return [role_id](const auto& record) { return record->roleId == role_id; };
}

}  // namespace

void FriendData::Awake() { SetInstance(this, false); }

void FriendData::Changed() {
  FriendMgr::Instance()->Redraw();
  // The lobby's bar may be absent, while FriendMgr is expected to exist.
  if (auto bar = GameFriendMgr::Instance()) bar->CheckFriendTip();
}

void FriendData::ResetFriendData() {
  friendInfoList.clear();
  friendInvitationList.clear();
  recommendFriendList.clear();
  needReadChatList.clear();
  chatList.clear();
  chatKey.clear();
  preChallengeName.clear();
  curRecordId.clear();
  challengeFriendInfo = currentFriendInfo = nullptr;
  searchPlayer = chanllengePlayer = nullptr;
  lastAddId = 0;
  // Reported after everything is cleared, so that the screens draw the empty state and no remains
  // of the old one.
  Changed();
}

void FriendData::GetChatRecord() { ChatRequests::GetChatRecordReq(Protocol::single); }

// Puts online friends first and keeps the order within both groups: offline A, online B, offline
// C, online D become B, D, A, C.
void FriendData::SortFriendInfoList() { std::ranges::stable_partition(friendInfoList, IsOnlineFriend); }

void FriendData::CreateFriendInfo(const List<Friend>& friends) {
  friendInfoList = friends;
  SortFriendInfoList();
  // The new list brings new objects, so the selection is looked up again by id. It becomes null if
  // that friend is no longer listed.
  if (currentFriendInfo) currentFriendInfo = GetFriendInfo(currentFriendInfo->roleId);
  Changed();
}

void FriendData::NewFriend(Friend info) {
  // A friend who is already listed is ignored, which keeps each id single for the lookups that
  // stop at the first match.
  if (IsFriend(info->roleId)) return;
  friendInfoList.push_back(info);
  SortFriendInfoList();
  if (lastAddId == info->roleId) lastAddId = 0;
  DeleteRecommendRole(info->roleId);
  Changed();
}

void FriendData::UpdateFriendInfo(Friend info) {
  const auto place = std::ranges::find_if(friendInfoList, HasRoleId(info->roleId));
  if (place == friendInfoList.end()) return;
  // The selection must point to the new object as well, or the row would lose its highlight and
  // the chat would go on reading the old state.
  if (currentFriendInfo && currentFriendInfo->roleId == info->roleId) currentFriendInfo = info;
  // Compared before the entry is overwritten. A change between busy and idle leaves the friend in
  // place.
  const bool moves = IsOnlineFriend(*place) != IsOnlineFriend(info);
  *place = info;
  // With A and B online and C and D offline, C coming online gives A, B, D, C after the rotation
  // and A, B, C, D after the sort. If A goes offline instead, the rotation gives B, C, D, A, which
  // the sort leaves as it is.
  if (moves) {
    std::rotate(place, place + 1, friendInfoList.end());  // to the end of its new group
    SortFriendInfoList();
  }
  Changed();
}

void FriendData::RemoveFriendInfo(uint64_t roleId) {
  // An unknown id removes nothing and causes no redraw.
  if (!std::erase_if(friendInfoList, HasRoleId(roleId))) return;
  if (currentFriendInfo && currentFriendInfo->roleId == roleId) currentFriendInfo = nullptr;
  if (lastAddId == roleId) lastAddId = 0;
  // The unread mark goes, but the lines in chatList stay.
  std::erase(needReadChatList, roleId);
  Changed();
}

void FriendData::SetCurrentFriend(Friend info) { currentFriendInfo = std::move(info); }

FriendData::Friend FriendData::GetFriendInfo(uint64_t roleId) const {
  const auto place = std::ranges::find_if(friendInfoList, HasRoleId(roleId));
  return place == friendInfoList.end() ? nullptr : *place;
}

bool FriendData::IsFriend(uint64_t roleId) const { return bool(GetFriendInfo(roleId)); }
int32_t FriendData::GetFriendOnlineCount() const {
  return int32_t(std::ranges::count_if(friendInfoList, IsOnlineFriend));
}

void FriendData::OnStaminaGiven(uint64_t fromId, uint64_t toId) {
  // If the receiver is in the friend list, the player was the giver, and hasGive hides the button
  // in that row. Otherwise a friend gave to the player, who can now take it.
  if (const Friend receiver = GetFriendInfo(toId))
    receiver->hasGive = true;
  else if (const Friend giver = GetFriendInfo(fromId))
    giver->canTake = true;
  Changed();
}

void FriendData::TakeFriendStaminaRes(const List<uint64_t>& friendIds) {
  for (uint64_t id : friendIds)
    if (const Friend giver = GetFriendInfo(id)) giver->canTake = false;
  ReceiveStaminaMgr::Instance()->TakeFriendStaminaRes(friendIds);
  Changed();
}

void FriendData::CreateInvitationInfo(const List<Ref<Protocol::FriendInvitation>>& invitations) {
  friendInvitationList = invitations;
  Changed();
}

void FriendData::NewInvitaion(Ref<Protocol::FriendInvitation> invitation) {
  friendInvitationList.push_back(std::move(invitation));
  Changed();
}

void FriendData::RemoveInvitation(uint64_t invitationId) {
  if (const auto request = GetInvitionInfo(invitationId)) std::erase(friendInvitationList, request);
  Changed();
}

Ref<Protocol::FriendInvitation> FriendData::GetInvitionInfo(uint64_t invitationId) const {
  for (const auto& request : friendInvitationList)
    if (request->invitationId == invitationId) return request;
  return nullptr;
}

bool FriendData::CheckFriend() const { return !friendInvitationList.empty(); }

void FriendData::OnSearchRes(Ref<Protocol::SearchPlayerInfo> player) {
  // A roleId of 0 means that nobody was found. The search panel already shows its empty result, so
  // nothing has to be reported.
  if (player->roleId == 0) return;
  searchPlayer = player;
  // The found player becomes the one to challenge only if the name is exactly the one noted before
  // the search.
  if (!preChallengeName.empty() && preChallengeName == player->name) chanllengePlayer = player;
  FriendMgr::Instance()->SearchPlayerRes();
}

void FriendData::UpdateRecommendRole(const List<Ref<Protocol::RoleBriefItem>>& roles) {
  // New roles are added to those already known, and an id that is listed is skipped.
  for (const auto& role : roles)
    if (std::ranges::none_of(recommendFriendList, HasRoleId(role->roleId))) recommendFriendList.push_back(role);
  FriendMgr::Instance()->UpdateRecommendRole();
}

void FriendData::DeleteRecommendRole(uint64_t roleId) {
  // The searched player is kept apart from the recommendations, so both places have to be cleared
  // for the same id.
  if (searchPlayer && searchPlayer->roleId == roleId) {
    preChallengeName.clear();
    searchPlayer = chanllengePlayer = nullptr;
  }
  std::erase_if(recommendFriendList, HasRoleId(roleId));
  FriendMgr::Instance()->ReqRecommendFriend();
}

List<PlayerBrief> FriendData::GetRecommendRole() const {
  List<PlayerBrief> players;
  // The searched player comes first and uses one of the MaxRecommendCount places. The loop leaves
  // that player out, so nobody appears twice; a searched player who is already a friend is not
  // shown.
  if (searchPlayer && !IsFriend(searchPlayer->roleId)) players.emplace_back(*searchPlayer);
  for (const auto& role : recommendFriendList)
    if (players.size() < MaxRecommendCount && !(searchPlayer && searchPlayer->roleId == role->roleId))
      players.emplace_back(*role);
  return players;
}

void FriendData::OnReceiveMsg(const Protocol::ChatNotify& notify, bool isNew) {
  auto line = New<ChatMsg>();
  line->msgId = uint32_t(TimeMgr::Instance()->GetCurrentServerTime());
  line->isMyChat = notify.fromId == Player().RoleInfo->roleId;
  // roleId is the other side in both directions: if the player is 7, a line from 7 to 9 and one
  // from 9 to 7 are both filed under 9.
  line->roleId = line->isMyChat ? notify.toId : notify.fromId;
  line->needRead = isNew && !line->isMyChat;
  line->sendTime = notify.chatTime;
  line->msg = notify.chatContent;
  if (notify.isSound) {
    if (line->isMyChat) return;  // filed when it was recorded
    // "170|3" gives the file id "170" and a length of 3. A length that is missing or unreadable
    // becomes 0.
    const List<std::string> pieces = Split(notify.chatContent, "|");
    line->msgType = ChatMsg::kVoice;
    line->msg = pieces[0];
    line->voiceTime = pieces.size() > 1 ? ReadNumber<uint32_t>(pieces[1]).value_or(0) : 0;
    OnDownloadVoice(line->msg, line->msgId);
  }
  // A sender is listed once, however many lines wait. This comes before the line is filed, because
  // filing it triggers the redraw that shows the mark.
  if (line->needRead && !NeedsReading(line->roleId)) needReadChatList.push_back(line->roleId);
  AddChatRecordDic(line->roleId, line);
}

void FriendData::AddChatRecordDic(uint64_t roleId, Ref<ChatMsg> record) {
  List<Ref<ChatMsg>>& history = chatList[roleId];
  history.push_back(std::move(record));
  // One line goes for each one added beyond kLinesKept, so the oldest is lost and the size stays
  // at the limit.
  if (history.size() > kLinesKept) history.erase(history.begin());
  Changed();
}

void FriendData::UpdateChatRecordDic(uint64_t roleId, uint32_t msgId) {
  // Find adds no entry for an unknown partner, unlike the index operator used when a line is
  // filed.
  if (auto* history = Find(chatList, roleId))
    for (const auto& line : *history)
      if (line->msgId == msgId) line->needRead = false;
}

void FriendData::RemoveNeedRead(uint64_t roleId) {
  // Reports a change only if a mark was removed. The chat panel calls this on each redraw, so
  // reporting every time could start redraws without end.
  if (std::erase(needReadChatList, roleId)) Changed();
}

bool FriendData::NeedsReading(uint64_t roleId) const { return std::ranges::count(needReadChatList, roleId) > 0; }

// The line of somebody who is no friend has no row through which it could be read.
bool FriendData::CheckNeedReadChat() const {
  return std::ranges::any_of(needReadChatList, [this](uint64_t id) { return IsFriend(id); });
}

void FriendData::OnDownloadVoice(const std::string& fileId, uint32_t msgId) {
  chatKey[fileId] = msgId;
  VoiceMessageHelper::DownloadVoiceFile(fileId);
}

void FriendData::OnUploadVoice(const std::string& fileId) {
  // The uploaded file has its own id, while the length comes from the line that was filed under
  // curRecordId. FileRecording must therefore have run for this recording before the upload is
  // reported.
  ChatRequests::ChatReq(currentFriendInfo ? currentFriendInfo->roleId : 0,
                        Format("{0}|{1}", fileId, GetChatMsg(curRecordId)->voiceTime), chatType, true);
}

Ref<ChatMsg> FriendData::GetChatMsg(const std::string& key) const {
  const uint32_t* known = Find(chatKey, key);
  // Searches only the history of the selected friend. If no line matches, the caller gets a blank
  // ChatMsg rather than null and can read its fields without a test.
  if (const auto* history = currentFriendInfo ? Find(chatList, currentFriendInfo->roleId) : nullptr)
    for (const auto& line : *history)
      if (line->msgId == (known ? *known : 0)) return line;
  return New<ChatMsg>();
}

MEMBERS(ChatMsg, void, msgId, msgType, roleId, isMyChat, needRead, msg, voiceTime, sendTime)
MEMBERS(FriendData, Component, friendInfoList, friendInvitationList, recommendFriendList, preChallengeName,
        challengeFriendInfo, currentFriendInfo, searchPlayer, chanllengePlayer, lastAddId, needReadChatList,
        curRecordId, chatType, ResetFriendData, GetChatRecord, NewFriend, UpdateFriendInfo, RemoveFriendInfo,
        SetCurrentFriend, GetFriendInfo, IsFriend, GetFriendOnlineCount, OnStaminaGiven, NewInvitaion, RemoveInvitation,
        GetInvitionInfo, CheckFriend, OnSearchRes, DeleteRecommendRole, UpdateChatRecordDic, RemoveNeedRead,
        CheckNeedReadChat, OnDownloadVoice, OnUploadVoice, GetChatMsg, CreateFriendInfo, TakeFriendStaminaRes,
        CreateInvitationInfo, UpdateRecommendRole, OnReceiveMsg, AddChatRecordDic, SortFriendInfoList)
