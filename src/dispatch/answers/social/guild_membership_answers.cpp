// Finding, founding, joining and leaving a guild.
#include "account/gains.h"
#include "dispatch/answers/social/guild_refusal.h"
#include "dispatch/routes.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/info/guild_detail_info_panel.h"
#include "features/guild/joining/guild_msg_panel.h"
#include "features/guild/joining/guild_no_join_panel.h"
#include "features/guild/joining/guild_simple_info_panel.h"
#include "features/pvp/leaderboards/lead_board_mgr.h"
#include "ui/hint_mgr.h"

namespace GuildMembershipAnswers {

// A leaderboard with a canvas takes the answer alone, refusals included, so the error box and the
// joining panel are skipped. Otherwise a refusal is boxed, and a list goes to the joining panel if
// it is open.
void GuildListRes(Ref<Protocol::GuildListRes> answer) {
  if (auto board = LeadBoardMgr::Instance(); board && board->rootCanvas)
    return Refusal{*answer} ? board->OnGuildListRefused() : board->UpdateGuildList(answer);
  if (ShowsGuildError<Protocol::GuildListError>(*answer)) return;
  if (auto list = OpenScreenOf<GuildNoJoinPanel>()) list->UpdateGuildList(*answer);
}

void GuildSearchRes(const Protocol::GuildSearchRes& answer) {
  // A success may still carry no guildBrief. It ends here without a message, since both panels
  // below are given that record.
  if (ShowsGuildError<Protocol::GuildSearchError>(answer) || !answer.guildBrief) return;
  if (OpenScreenOf<GuildMsgPanel>())
    GuildSimpleInfoPanel::Instance()->Request(answer.guildBrief);  // an invitation's guild is being looked at
  else if (auto list = OpenScreenOf<GuildNoJoinPanel>())
    list->ShowFoundGuild(answer.guildBrief);
}

void GuildApplyRes(const Protocol::GuildApplyRes& answer) {
  if (ShowsGuildError<Protocol::GuildApplyError>(answer)) return;
  ShowHint("ScriptText027");
}

void GuildCreateRes(const Protocol::GuildCreateRes& answer) {
  if (ShowsGuildError<Protocol::GuildCreateError>(answer)) return;
  // The price is the one the answer names, so the diamonds fall by what the server charged. A
  // refusal has returned before this and costs nothing.
  Gains().PayDiamond(answer.costDiamond).Apply();
  OwnGuild().SetGuildInfo(answer.guild, true);
  if (auto screen = GuildMgr::Instance()) screen->Init();
}

// The guild screen waits for it. After a refusal it shows the record that is held. Who has been expelled since the
// question knows it already.
void GuildInfoRes(const Protocol::GuildInfoRes& answer) {
  // Must be tested before ShowsGuildError, which would open the box. With GuildInfo_Guild_Null and
  // no guildInfo held, is_known is true and neither the box nor SetGuildInfo follows. With a
  // record still held, the same code is boxed like other errors and the record stays.
  const bool is_known = answer.errorCode == Protocol::GuildInfo_Guild_Null && !OwnGuild().guildInfo;
  if (!is_known && !ShowsGuildError<Protocol::GuildInfoError>(answer)) OwnGuild().SetGuildInfo(answer.guild, false);
  if (auto screen = GuildMgr::Instance()) screen->Init();
}

void GuildIdNtf(const Protocol::GuildIdNtf& news) { OwnGuild().InitGuildInfo(news.guildId, news.guildName); }

// Serves two readers: the popup, which may be looking at some other guild, and the player's own
// guild record.
void GuildMemberListRes(const Protocol::GuildMemberListRes& answer) {
  const auto popup = GuildSimpleInfoPanel::Instance();
  if (ShowsGuildError<Protocol::GuildMemberListError>(answer)) {
    if (popup) popup->curGuildInfo = nullptr;
    return;
  }
  // An answer without a list becomes an empty one, because the popup is given a reference and
  // needs an object behind it.
  const auto members = answer.memberInfo ? answer.memberInfo : New<Protocol::GuildMemberInfo>();
  if (popup) popup->OnMemberList(answer.guildId, *members);
  GuildData& guild = OwnGuild();
  // Only the own guild's list is stored. With own guildId 7 and an answer for 9, the popup gets
  // the members of 9 and the stored list of 7 stays as it was.
  if (!guild.guildInfo || guild.guildInfo->guildId != answer.guildId) return;
  // Read before InitMemberInfo, so the choice below rests on the value that was set when the list
  // arrived.
  const bool brings_applicant = guild.addMemberId != 0;  // whose row goes to the end, whatever the order
  guild.InitMemberInfo(members);
  if (auto info = OpenScreenOf<GuildDetailInfoPanel>(); info && !brings_applicant) info->SortByRole();
}

// The client asks by itself: who has joined a guild since then has missed nothing.
void GuildInviteListRes(const Protocol::GuildInviteListRes& answer) {
  // Has to come before ShowsGuildError, which would report this code to the player.
  if (answer.errorCode == Protocol::GuildInviteList_Already_Have_Guild) return;
  if (!ShowsGuildError<Protocol::GuildInviteListError>(answer)) OwnGuild().InitInviteInfo(answer.inviteInfo);
}

// The membership itself follows as a GuildIdNtf.
void GuildDealInviteRes(const Protocol::GuildDealInviteRes& answer) {
  if (ShowsGuildError<Protocol::GuildDealInviteError>(answer)) return;
  // The invitation is settled whether it was accepted or declined. Only an acceptance, isPass,
  // also closes the panel.
  OwnGuild().UpdateInviteInfo(answer.inviteId);
  if (auto list = GuildMsgPanel::Instance(); list && answer.isPass) list->DestroyCanvas();
}

void GuildQuitRes(const Protocol::GuildQuitRes& answer) {
  // Takes the same way as GuildIdNtf, with guild id 0 for no guild. A refusal leaves the
  // membership untouched.
  if (!ShowsGuildError<Protocol::GuildQuitError>(answer)) OwnGuild().InitGuildInfo(0, "");
}

void GuildDisbandRes(const Protocol::GuildDisbandRes& answer) {
  if (!ShowsGuildError<Protocol::GuildDisbandError>(answer)) OwnGuild().InitGuildInfo(0, "");
}

// GuildIdNtf is news and answers no request, so it keeps the wait: ending it could unblock input
// while another answer is still due. Social routes are served in the lobby and in battle.
const RouteTable<"GuildMembershipAnswers"> kRoutes = {
    ROUTE(PID_GUILD_LIST_RES, Social, EndsWait, GuildListRes),
    ROUTE(PID_GUILD_SEARCH_RES, Social, EndsWait, GuildSearchRes),
    ROUTE(PID_GUILD_CREATE_RES, Social, EndsWait, GuildCreateRes),
    ROUTE(PID_GUILD_DISBAND_RES, Social, EndsWait, GuildDisbandRes),
    ROUTE(PID_GUILD_INFO_RES, Social, EndsWait, GuildInfoRes),
    ROUTE(PID_GUILD_MEMBER_LIST_RES, Social, EndsWait, GuildMemberListRes),
    ROUTE(PID_GUILD_APPLY_RES, Social, EndsWait, GuildApplyRes),
    ROUTE(PID_GUILD_QUIT_RES, Social, EndsWait, GuildQuitRes),
    ROUTE(PID_GUILD_INVITE_LIST_RES, Social, EndsWait, GuildInviteListRes),
    ROUTE(PID_GUILD_DEAL_INVITE_RES, Social, EndsWait, GuildDealInviteRes),
    ROUTE(PID_GUILD_ID_NTF, Social, KeepsWait, GuildIdNtf),
};

}  // namespace GuildMembershipAnswers
