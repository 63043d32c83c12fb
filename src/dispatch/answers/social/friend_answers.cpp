// Friends, their requests and their stamina gifts.
#include "dispatch/routes.h"
#include "features/chat/world_chat_mgr.h"
#include "features/friends/friend_data.h"
#include "features/guild/guild_data.h"
#include "net/protocol/schema.h"
#include "net/protocol/social.h"
#include "ui/hint_mgr.h"

namespace FriendAnswers {

// Sets up both lists from one message. The notifications below then change them one entry at a
// time.
void FriendInfoNtf(const Protocol::FriendInfoNotify& all) {
  Friends().CreateFriendInfo(all.friends);
  Friends().CreateInvitationInfo(all.invitations);
}

void NewInvitationNtf(const Protocol::NewInvitationNotify& news) {
  // A notification without its content is passed over, as in NewFriendNtf.
  if (news.invitation) Friends().NewInvitaion(news.invitation);
}

void NewFriendNtf(const Protocol::NewFriendNotify& news) {
  if (news.friend_) Friends().NewFriend(news.friend_);
}

void FriendInfoUpdateNtf(const Protocol::FriendInfoUpdateNotify& change) {
  // The delete flag wins: info isn't looked at when it is set, and the friend is named by
  // deleteFriend. With neither the flag nor info, nothing changes.
  if (change.bDelete)
    Friends().RemoveFriendInfo(change.deleteFriend);
  else if (change.info)
    Friends().UpdateFriendInfo(change.info);
}

// A request that couldn't be answered is gone too.
void FriendInvitationFeedBack(const Protocol::InvitationFeedbackRes& answer) {
  // No return follows the box, so the invitation leaves the list after a refusal as well.
  if (Refusal refusal{answer}) refusal.Box<Protocol::InvitationFeedbackError>();
  Friends().RemoveInvitation(answer.invitationId);
}

void FriendRemoveRes(const Protocol::RemoveFriendRes& answer) {
  // Unlike with an invitation, a refusal leaves the entry in place.
  if (Refusal refusal{answer}) return refusal.Box<Protocol::RemoveFriendError>();
  Friends().RemoveFriendInfo(answer.roleId);
}

// An accepted request adds no friend yet; the list grows only when NewFriendNtf arrives.
void FriendApplyRes(const Protocol::FriendApplyRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("FriendError{0}");
  ShowHint("SendFriendInvite");
}

void SearchPlayerRes(const Protocol::SearchPlayerRes& answer) {
  // A refused search and one that found nobody both end silently here.
  if (!Refusal{answer} && answer.player) Friends().OnSearchRes(answer.player);
}

// Reaches both the giver and the receiver.
void GiveFriendStaminaRes(const Protocol::GiveFriendStaminaRes& answer) {
  if (Refusal refusal{answer}) {
    // The name of the error value, looked up in the enum's description, serves as the key of the
    // hint. A code the enum doesn't know has no name, and then the bare "{0}" is used.
    const std::string_view name = Describe(Protocol::GiveFriendStaminaError()).NameOf(refusal.code);
    return refusal.Hint(name.empty() ? "{0}" : name);
  }
  // Both ids are handed on because the same message comes to either side, and only by comparing
  // them can it be told which one this player is.
  Friends().OnStaminaGiven(answer.fromId, answer.toId);
}

void TakeFriendStaminaRes(const Protocol::TakeFriendStaminaRes& answer) {
  if (Refusal refusal{answer}) return refusal.Box<Protocol::TakeFriendStaminaError>();
  // One answer can cover several friends, so the whole list of ids is passed.
  Friends().TakeFriendStaminaRes(answer.friendIds);
}

void RecommendFriendResNtf(const Protocol::RecommendFriendRes& answer) {
  if (!Refusal{answer}) Friends().UpdateRecommendRole(answer.recommendItems);
}

void ReportPlayerRes(const Protocol::ReportPlayerRes& answer) {
  // A lost answer gives no hint, as it says neither yes nor no. Otherwise text 6 stands for a
  // refusal and 7 for an accepted report. The popup below closes in all three cases.
  if (Refusal refusal{answer}; !refusal.IsLost()) HintMgr::Instance()->ShowClientLangDebug(refusal ? 6 : 7);
  if (auto chat = WorldChatMgr::Instance()) chat->ShowReportSelectPopup(false);
}

void RoleBriefListNtf(const Protocol::RoleBriefListNtf& briefs) {
  const auto chat = WorldChatMgr::Instance();
  // The flag tells whether the chat window asked for this list. It is read and cleared at once, so
  // one request claims one answer and the next list goes to the guild data again. If the chat
  // asked and the list is empty, the flag is used up and nothing is shown.
  if (!chat || !std::exchange(chat->bIsRoleInfoReq, false))
    GuildData::Instance()->InitRoleInfoDic(briefs.roleBriefList);
  else if (!briefs.roleBriefList.empty())
    chat->ShowRoleInfoPopup(PlayerBrief(*briefs.roleBriefList.front()));
}

// Two lines don't follow their names: the recommendations are a RES but keep the wait, while the
// brief list is an NTF but ends it.
const RouteTable<"FriendAnswers"> kRoutes = {
    ROUTE(PID_FRIEND_INFO_NTF, Social, KeepsWait, FriendInfoNtf),
    ROUTE(PID_NEW_INVITATION_NTF, Social, KeepsWait, NewInvitationNtf),
    ROUTE(PID_NEW_FRIEND_NTF, Social, KeepsWait, NewFriendNtf),
    ROUTE(PID_FRIENDINFO_UPDATE_NTF, Social, KeepsWait, FriendInfoUpdateNtf),
    ROUTE(PID_INVITATION_FEEDBACK_RES, Social, EndsWait, FriendInvitationFeedBack),
    ROUTE(PID_REMOVE_FRIEND_RES, Social, EndsWait, FriendRemoveRes),
    ROUTE(PID_FRIEND_APPLY_RES, Social, EndsWait, FriendApplyRes),
    ROUTE(PID_SEARCH_PLAYER_RES, Social, EndsWait, SearchPlayerRes),
    ROUTE(PID_GIVE_FRIEND_STAMINA_RES, Social, EndsWait, GiveFriendStaminaRes),
    ROUTE(PID_TAKE_FRIEND_STAMINA_RES, Social, EndsWait, TakeFriendStaminaRes),
    ROUTE(PID_RECOMMEND_FRIEND_RES, Social, KeepsWait, RecommendFriendResNtf),
    ROUTE(PID_REPORT_PLAYER_RES, Social, EndsWait, ReportPlayerRes),
    ROUTE(PID_ROLE_BRIEF_LIST_NTF, Social, EndsWait, RoleBriefListNtf),
};

}  // namespace FriendAnswers
