/*
 * Translates guild actions into protocol messages, one per call, from finding and founding a guild
 * to its officers' work, the wishes and the bosses. Requests without arguments go out as a bare
 * packet id; the others copy or move their arguments into a message first. Most wait for the
 * answer, but the invite list and the two wish queries use plain Send and show no indicator.
 * Rights, ranges and text lengths aren't checked here, and no guild data is changed.
 */
#include "dispatch/requests/guild_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/guild_event.h"

// pageNum is passed on as it is, so the first page must be asked for as 1, and sortType must stay
// the same while paging for the pages to fit together.
void GuildRequests::GuildListReq(uint32_t pageNum, Protocol::GuildListType sortType) {
  auto request = New<Protocol::GuildListReq>();
  request->pageNum = pageNum;
  request->type = sortType;
  MessageSend::SendAndWait(Protocol::PID_GUILD_LIST_REQ, request);
}

// Both fields are filled on each call. To search by name the caller must pass id 0 along with it;
// with another id the name still travels in the message.
void GuildRequests::GuildSearchReq(uint32_t id, std::string name) {
  auto request = New<Protocol::GuildSearchReq>();
  request->guildId = id;
  request->guildName = std::move(name);
  MessageSend::SendAndWait(Protocol::PID_GUILD_SEARCH_REQ, request);
}

void GuildRequests::GuildApplyReq(uint32_t id) {
  auto request = New<Protocol::GuildApplyReq>();
  request->guildId = id;
  MessageSend::SendAndWait(Protocol::PID_GUILD_APPLY_REQ, request);
}

// The three texts come by value and are moved into the message, which spares a second copy; they
// must not be read after these lines.
void GuildRequests::GuildCreateReq(std::string name, std::string announce, std::string introduce) {
  auto request = New<Protocol::GuildCreateReq>();
  request->guildName = std::move(name);
  request->guildAnnounce = std::move(announce);
  request->guildIntroduce = std::move(introduce);
  MessageSend::SendAndWait(Protocol::PID_GUILD_CREATE_REQ, request);
}

void GuildRequests::GuildInfoReq() { MessageSend::SendAndWait(Protocol::PID_GUILD_INFO_REQ); }

// Takes the guild's id, so it isn't tied to the player's own guild the way the bare GuildInfoReq
// is.
void GuildRequests::GuildMemberListReq(uint32_t id) {
  auto request = New<Protocol::GuildMemberListReq>();
  request->guildId = id;
  MessageSend::SendAndWait(Protocol::PID_GUILD_MEMBER_LIST_REQ, request);
}

// Shows no waiting indicator, so the screen must cope with the list arriving later.
void GuildRequests::GuildInviteListReq() { MessageSend::Send(Protocol::PID_GUILD_INVITE_LIST_REQ); }

// `id` names the invitation, not the guild that sent it. Accepting and refusing are the same
// request with a different flag.
void GuildRequests::GuildDealInviteReq(uint32_t id, bool isPass) {
  auto request = New<Protocol::GuildDealInviteReq>();
  request->inviteId = id;
  request->isPass = isPass;
  MessageSend::SendAndWait(Protocol::PID_GUILD_DEAL_INVITE_REQ, request);
}

// Goes out at once; if the player should confirm first, the caller has to ask before this call.
// The same holds for disbanding.
void GuildRequests::GuildQuitReq() { MessageSend::SendAndWait(Protocol::PID_GUILD_QUIT_REQ); }

void GuildRequests::GuildDisbandReq() { MessageSend::SendAndWait(Protocol::PID_GUILD_DISBAND_REQ); }

// The method's name is spelled differently from the message and the packet; the header and the
// MEMBERS list use the method's spelling, so a rename must cover them and the callers.
void GuildRequests::GuildModAnnoundeReq(std::string announce) {
  auto request = New<Protocol::GuildModAnnounceReq>();
  request->announce = std::move(announce);
  MessageSend::SendAndWait(Protocol::PID_GUILD_MOD_ANNOUNCE_REQ, request);
}

void GuildRequests::GuildModNameReq(std::string name) {
  auto request = New<Protocol::GuildModNameReq>();
  request->name = std::move(name);
  MessageSend::SendAndWait(Protocol::PID_GUILD_MOD_NAME_REQ, request);
}

void GuildRequests::GuildApplyListReq() { MessageSend::SendAndWait(Protocol::PID_GUILD_APPLY_LIST_REQ); }

// `id` is that of the application, as found in the apply list, and not the applicant's role id,
// which would need 64 bits.
void GuildRequests::GuildDealApplyReq(uint32_t id, bool isPass) {
  auto request = New<Protocol::GuildDealApplyReq>();
  request->applyId = id;
  request->isPass = isPass;
  MessageSend::SendAndWait(Protocol::PID_GUILD_DEAL_APPLY_REQ, request);
}

// Members are named by 64-bit ids, while guilds, invitations and applications use 32-bit ones;
// narrowing a member's id would name someone else.
void GuildRequests::GuildKickMemberReq(uint64_t id) {
  auto request = New<Protocol::GuildKickMemberReq>();
  request->memberId = id;
  MessageSend::SendAndWait(Protocol::PID_GUILD_KICK_MEMBER_REQ, request);
}

// `auth` is the rank to reach, not a number of steps. Promotion and demotion carry the same fields
// and differ by packet and message type, so the caller must pick the method that fits the member's
// present rank.
void GuildRequests::GuildPromoteAuthReq(uint64_t id, uint32_t auth) {
  auto request = New<Protocol::GuildPromoteAuthReq>();
  request->memberId = id;
  request->toAuth = auth;
  MessageSend::SendAndWait(Protocol::PID_GUILD_PROMOTE_AUTH_REQ, request);
}

void GuildRequests::GuildDemoteAuthReq(uint64_t id, uint32_t auth) {
  auto request = New<Protocol::GuildDemoteAuthReq>();
  request->memberId = id;
  request->toAuth = auth;
  MessageSend::SendAndWait(Protocol::PID_GUILD_DEMOTE_AUTH_REQ, request);
}

void GuildRequests::GuildTransferChiefReq(uint64_t id) {
  auto request = New<Protocol::GuildTransferChiefReq>();
  request->memberId = id;
  MessageSend::SendAndWait(Protocol::PID_GUILD_TRANSFER_CHIEF_REQ, request);
}

// The flag and the text travel together. Closing the recruitment therefore sends a text too, and a
// caller that only wants to flip the flag should pass the present introduction.
void GuildRequests::GuildRecruitReq(bool isPublish, std::string introduce) {
  auto request = New<Protocol::GuildRecruitReq>();
  request->isOpen = isPublish;
  request->introduce = std::move(introduce);
  MessageSend::SendAndWait(Protocol::PID_GUILD_RECRUIT_REQ, request);
}

void GuildRequests::GuildRecommendRoleReq() { MessageSend::SendAndWait(Protocol::PID_GUILD_RECOMMEND_ROLE_REQ); }

// The player to invite goes into memberId, although the invitation is still to be answered.
void GuildRequests::GuildInviteReq(uint64_t id) {
  auto request = New<Protocol::GuildInviteReq>();
  request->memberId = id;
  MessageSend::SendAndWait(Protocol::PID_GUILD_INVITE_REQ, request);
}

// This and the record query below are plain sends without a body, and neither blocks the screen
// with a wait.
void GuildRequests::GuildCheckSupplicationReq() { MessageSend::Send(Protocol::PID_GUILD_CHECK_SUPPLICATION_REQ); }

void GuildRequests::GuildCheckSupplicationRecordReq() {
  MessageSend::Send(Protocol::PID_GUILD_CHECK_SUPPLICATION_RECORD_REQ);
}

// Names only the fragment wished for; the message has no amount for the caller to set.
void GuildRequests::GuildApplySupplicationReq(uint32_t id) {
  auto request = New<Protocol::GuildApplySupplicationReq>();
  request->pieceId = id;
  MessageSend::SendAndWait(Protocol::PID_GUILD_APPLY_SUPPLICATION_REQ, request);
}

// roleId is the member who receives the fragments. The donor isn't part of the message, and num
// isn't compared with what the player owns.
void GuildRequests::GuildDonatePieceReq(uint64_t roleId, uint32_t pieceId, uint32_t num) {
  auto request = New<Protocol::GuildDonatePieceReq>();
  request->memberRoleId = roleId;
  request->pieceId = pieceId;
  request->donateNum = num;
  MessageSend::SendAndWait(Protocol::PID_GUILD_DONATE_PIECE_REQ, request);
}

// The flag is turned into a number for the protocol: true sends type 1 for the ranking of guilds,
// false sends 0 for that of members.
void GuildRequests::GuildBattleRankReq(bool bIsGuild) {
  auto request = New<Protocol::GetGuildBattleRankReq>();
  request->type = bIsGuild ? 1 : 0;
  MessageSend::SendAndWait(Protocol::PID_GET_GUILD_BATTLE_RANK_REQ, request);
}

// Opening a boss and claiming its award use the same signed boss id, in two different messages.
void GuildRequests::GuildOpenBossReq(int32_t iBossId) {
  auto request = New<Protocol::OpenGuildBossReq>();
  request->boss_id = iBossId;
  MessageSend::SendAndWait(Protocol::PID_OPEN_GUILD_BOSS_REQ, request);
}

void GuildRequests::GuildBossAwardReq(int32_t iBossId) {
  auto request = New<Protocol::GetGuildBossAwardReq>();
  request->boss_id = iBossId;
  MessageSend::SendAndWait(Protocol::PID_GET_GUILD_BOSS_AWARD_REQ, request);
}

void GuildRequests::GuildBossInfoReq() { MessageSend::SendAndWait(Protocol::PID_GET_GUILD_BOSS_INFO_REQ); }

void GuildRequests::GuildUseHeroReq() { MessageSend::SendAndWait(Protocol::PID_GET_GUILD_USE_HERO_REQ); }

// Names each method that the header declares; keep the two in step when one is added or renamed.
MEMBERS(GuildRequests, void, GuildListReq, GuildSearchReq, GuildApplyReq, GuildCreateReq, GuildInfoReq,
        GuildMemberListReq, GuildInviteListReq, GuildDealInviteReq, GuildQuitReq, GuildDisbandReq, GuildModAnnoundeReq,
        GuildModNameReq, GuildApplyListReq, GuildDealApplyReq, GuildKickMemberReq, GuildPromoteAuthReq,
        GuildDemoteAuthReq, GuildTransferChiefReq, GuildRecruitReq, GuildRecommendRoleReq, GuildInviteReq,
        GuildCheckSupplicationReq, GuildCheckSupplicationRecordReq, GuildApplySupplicationReq, GuildDonatePieceReq,
        GuildBattleRankReq, GuildOpenBossReq, GuildBossAwardReq, GuildBossInfoReq, GuildUseHeroReq)
