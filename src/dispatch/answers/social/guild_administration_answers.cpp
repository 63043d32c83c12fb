// What a guild's officers do: applications, roles, recruiting.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/answers/social/guild_refusal.h"
#include "dispatch/routes.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/info/guild_detail_info_panel.h"
#include "features/guild/info/guild_recruit_panel.h"

namespace GuildAdministrationAnswers {

void GuildModAnnounceRes(const Protocol::GuildModAnnounceRes& answer) {
  // ShowsGuildError is true when the answer was refused, so its negation is the way to success
  // throughout these handlers. The text stored is the one in the answer.
  if (!ShowsGuildError<Protocol::GuildModAnnounceError>(answer)) OwnGuild().SetAnnounce(answer.announce);
}

void GuildModNameRes(const Protocol::GuildModNameRes& answer) {
  // A refused name costs nothing: the diamonds are paid only past this point, together with the
  // change of name.
  if (ShowsGuildError<Protocol::GuildModNameError>(answer)) return;
  Gains().PayDiamond(answer.costDiamond).Apply();
  OwnGuild().SetName(answer.name);
}

// The client asks by itself. Who has been expelled since then knows it already.
void GuildApplyListRes(const Protocol::GuildApplyListRes& answer) {
  // Has to stand before ShowsGuildError, which would bring up the message. The same code still
  // shows while guildInfo is set, because the player then doesn't know yet.
  if (answer.errorCode == Protocol::GuildApplyList_Guild_Null && !OwnGuild().guildInfo) return;
  if (!ShowsGuildError<Protocol::GuildApplyListError>(answer)) OwnGuild().InitApplyInfo(answer.applyInfo);
}

void GuildDealApplyRes(const Protocol::GuildDealApplyRes& answer) {
  // Both outcomes of an application come through here. The entry is found by applyId, and isPass
  // says whether the applicant was let in.
  if (!ShowsGuildError<Protocol::GuildDealApplyError>(answer))
    OwnGuild().UpdateApplyInfo(answer.applyId, answer.isPass);
}

// Handed to ShowsGuildError by the four handlers that act on a member. It takes no arguments and
// looks for the panel itself, so it does nothing if the panel has been closed meanwhile.
void CloseMemberMenu() {
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>()) info->OnClosePopupClick();
}

// With role 0 the member is gone.
void ChangeRole(uint64_t member, uint32_t role) {
  // The guild data is changed even if the panel is closed; the panel's row is updated only while
  // it is open. Both get the same role, so the two agree.
  OwnGuild().SetOtherMemeberType(member, role);
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>()) info->UpdateSinglePlayerItem(member, role);
}

void GuildKickMemberRes(const Protocol::GuildKickMemberRes& answer) {
  if (!ShowsGuildError<Protocol::GuildKickMemberError>(answer, CloseMemberMenu)) ChangeRole(answer.memberId, 0);
}

// Promotion and demotion do the same thing: the new role is taken from toAuth and not counted up
// or down from the old one, so a stale role on this side does no harm.
void GuildPromoteAuthRes(const Protocol::GuildPromoteAuthRes& answer) {
  if (!ShowsGuildError<Protocol::GuildPromoteAuthError>(answer, CloseMemberMenu))
    ChangeRole(answer.memberId, answer.toAuth);
}

void GuildDemoteAuthRes(const Protocol::GuildDemoteAuthRes& answer) {
  if (!ShowsGuildError<Protocol::GuildDemoteAuthError>(answer, CloseMemberMenu))
    ChangeRole(answer.memberId, answer.toAuth);
}

void GuildTransferChiefRes(const Protocol::GuildTransferChiefRes& answer) {
  if (ShowsGuildError<Protocol::GuildTransferChiefError>(answer, CloseMemberMenu)) return;
  // Three steps belong together: the other member becomes chief, the player's entry in the member
  // list falls to an ordinary one, and the player's own role, which is kept apart from that list,
  // follows. Leaving out the last would let the player's own role differ from the list.
  ChangeRole(answer.memberId, Protocol::GuildMember_Chief);
  ChangeRole(Player().RoleInfo->roleId, Protocol::GuildMember_Nor);
  OwnGuild().SetMyMemberType(Protocol::GuildMember_Nor);
}

void GuildRecruitRes(const Protocol::GuildRecruitRes& answer) {
  if (ShowsGuildError<Protocol::GuildRecruitError>(answer)) return;
  // End time and introduction are stored whether or not the panel is open. Whether recruiting is
  // open goes to the panel alone.
  OwnGuild().SetRecruitment(answer.recruitEndTime, answer.introduce);
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>()) info->recruitPanel->UpdateRecruitState(answer.isOpen);
}

void GuildRecommendRoleRes(const Protocol::GuildRecommendRoleRes& answer) {
  if (ShowsGuildError<Protocol::GuildRecommendRoleError>(answer)) return;
  // The recommendations aren't stored, so an answer that comes after the panel was closed is
  // dropped. Ids and scores travel as two separate lists.
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>())
    info->recruitPanel->UpdateRecommendRoleList(answer.recommendIds, answer.scores);
}

void GuildInviteRes(const Protocol::GuildInviteRes& answer) {
  if (ShowsGuildError<Protocol::GuildInviteError>(answer)) return;
  // Only the row of the invited player is changed; the guild data isn't touched by an invitation.
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>()) info->recruitPanel->UpdateSingleRecommendRole(answer.memberId);
}

// The notice of a member change is bound to Ignore and not to a handler from above, so ChangeRole
// runs only for answers to kicks, promotions, demotions and transfers.
const RouteTable<"GuildAdministrationAnswers"> kRoutes = {
    ROUTE(PID_GUILD_MOD_ANNOUNCE_RES, Social, EndsWait, GuildModAnnounceRes),
    ROUTE(PID_GUILD_MOD_NAME_RES, Social, EndsWait, GuildModNameRes),
    ROUTE(PID_GUILD_APPLY_LIST_RES, Social, EndsWait, GuildApplyListRes),
    ROUTE(PID_GUILD_DEAL_APPLY_RES, Social, EndsWait, GuildDealApplyRes),
    ROUTE(PID_GUILD_KICK_MEMBER_RES, Social, EndsWait, GuildKickMemberRes),
    ROUTE(PID_GUILD_PROMOTE_AUTH_RES, Social, EndsWait, GuildPromoteAuthRes),
    ROUTE(PID_GUILD_DEMOTE_AUTH_RES, Social, EndsWait, GuildDemoteAuthRes),
    ROUTE(PID_GUILD_TRANSFER_CHIEF_RES, Social, EndsWait, GuildTransferChiefRes),
    ROUTE(PID_GUILD_RECRUIT_RES, Social, EndsWait, GuildRecruitRes),
    ROUTE(PID_GUILD_RECOMMEND_ROLE_RES, Social, EndsWait, GuildRecommendRoleRes),
    ROUTE(PID_GUILD_INVITE_RES, Social, EndsWait, GuildInviteRes),
    ROUTE(PID_GUILD_MEMBER_CHANGE_NTF, Social, KeepsWait, Ignore),
};

}  // namespace GuildAdministrationAnswers
