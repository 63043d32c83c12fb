/*
 * Fills one row of a player list and passes its clicks on. InitGuildRole and InitRecruitRole both
 * start from InitBaseInfo, then set the parts that their own list uses. No id is stored in the row
 * itself: roleId reads it back from the player line, so one of the Init methods has to run before
 * a click is handled.
 */
#include "features/guild/guild_player_info_item.h"

#include "account/account_data.h"
#include "dispatch/requests/deck_requests.h"
#include "dispatch/requests/guild_requests.h"
#include "engine/outline.h"
#include "features/guild/guild_data.h"
#include "features/guild/info/guild_detail_info_panel.h"
#include "foundation/language_text.h"
#include "net/protocol/social.h"
#include "ui/fill.h"

void GuildPlayerInfoItem::InitBaseInfo(uint64_t id, uint32_t score) {
  player->Show(OwnGuild().BriefOf(id));
  SetText(scoreText, std::to_string(score));
  // The role's record can be absent, and such a player is shown as offline.
  const auto role = OwnGuild().GetRoleInfo(id);
  const bool is_online = role && role->isOnline;
  SetText(lastLoginText, is_online ? LanguageText("friendtext10", "1CA893FF")
                                   : Format("<color=#5E5E70FF>{0}</color>", LanguageText("Offline")));
  if (lastLoginOutline) lastLoginOutline->SetEnabled(is_online);
}

void GuildPlayerInfoItem::InitGuildRole(const Protocol::GuildMemberItem& memberInfo) {
  InitBaseInfo(memberInfo.memberId, memberInfo.score);
  // Member types count from 1 and the icons from 0, so type 1 shows the first icon.
  ShowOne(jobObjList, size_t(memberInfo.memberType) - 1);
  SetText(honorText, std::to_string(memberInfo.honor));
  // The player's own row has no button for looking at the team.
  SetShown(teamInfoBtn, memberInfo.memberId != Player().RoleInfo->roleId);
}

// A filled row starts as not invited, whatever it showed before.
void GuildPlayerInfoItem::InitRecruitRole(uint64_t id, uint32_t score) {
  InitBaseInfo(id, score);
  UpdateInviteSate(false);
}

void GuildPlayerInfoItem::UpdateInviteSate(bool isInvite) {
  SetShown(recruitBtn, !isInvite);
  SetShown(havaTip, isInvite);
}

void GuildPlayerInfoItem::Selected(bool isSelected) { SetShown(lightObj, isSelected); }
uint64_t GuildPlayerInfoItem::roleId() const { return player->player().roleId; }

void GuildPlayerInfoItem::OnClick() { object()->FindAbove<GuildDetailInfoCanvas>()->OnMemberClick(*this); }
void GuildPlayerInfoItem::OnLookInfoClick() { DeckRequests::TeamDetailInfoReq(roleId()); }
void GuildPlayerInfoItem::OnInviteClick() { GuildRequests::GuildInviteReq(roleId()); }

MEMBERS(GuildPlayerInfoItem, Component, player, scoreText, honorText, lastLoginText, lastLoginOutline, jobObjList,
        lightObj, teamInfoBtn, recruitBtn, havaTip, InitRecruitRole, UpdateInviteSate, Selected, OnClick,
        OnLookInfoClick, OnInviteClick, InitGuildRole, InitBaseInfo)
