/*
 * Brings the differing player records of the protocol into one PlayerBrief, which both the list
 * line and the profile card read. A line keeps the brief it was last shown with, and a click hands
 * that to ShowPlayerCard. Fields that a record doesn't fill keep their defaults, such as an empty
 * guild name.
 */
#include "features/shared/player_line.h"

#include "account/account_data.h"
#include "engine/rich_text.h"
#include "features/growth/profile/common_panel.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/challenge.h"
#include "net/protocol/mode.h"
#include "net/protocol/room.h"
#include "net/protocol/social.h"
#include "net/protocol/statistics.h"
#include "ui/fill.h"
#include "ui/icons/head_icon.h"

PlayerBrief::PlayerBrief(const Protocol::RoleBriefItem& role)
    : roleId(role.roleId),
      name(role.roleName),
      iconId(role.iconId),
      iconFrame(role.iconFrame),
      level(role.lv),
      rankScore(role.rankLv) {}

PlayerBrief::PlayerBrief(const Protocol::FriendInfo& info)
    : roleId(info.roleId),
      name(info.name),
      iconId(info.icon),
      iconFrame(info.iconFrame),
      level(info.lv),
      rankScore(info.ranking) {}

// The card is opened with invitationId as the role id.
PlayerBrief::PlayerBrief(const Protocol::FriendInvitation& request)
    : roleId(request.invitationId),
      name(request.name),
      iconId(request.icon),
      iconFrame(kDefaultHeadFrame),
      level(request.level),
      rankScore(request.grade) {}

PlayerBrief::PlayerBrief(const Protocol::SearchPlayerInfo& player)
    : roleId(player.roleId),
      name(player.name),
      iconId(player.icon),
      iconFrame(player.iconFrame),
      level(player.level),
      rankScore(player.grade) {}

PlayerBrief::PlayerBrief(const Protocol::RankPlayerInfo& player)
    : roleId(player.roleId),
      name(player.name),
      iconId(player.iconId),
      iconFrame(player.iconFrame),
      level(player.level),
      rankScore(player.score) {}

// Leaves rankScore at 0, so a card opened from this record is given that score.
PlayerBrief::PlayerBrief(const Protocol::ChallengePlayer& player)
    : roleId(player.roleId),
      name(player.challengeName),
      iconId(player.iconId),
      iconFrame(player.iconFrame),
      level(player.level) {}

// Here too rankScore stays 0.
PlayerBrief::PlayerBrief(const Protocol::RoomBriefPlayerInfo& player)
    : roleId(player.role_id),
      name(player.role_name),
      iconId(player.icon),
      iconFrame(player.iconframe),
      level(uint32_t(player.role_lv)) {}

// Needs the account's RoleInfo to be present. The score comes from the account's statistics, not
// from the role record like the other fields.
PlayerBrief PlayerBrief::Own() {
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  PlayerBrief own;
  own.roleId = role.roleId;
  own.name = role.name;
  own.iconId = role.iconId;
  own.iconFrame = role.iconFrame;
  own.level = role.level;
  own.rankScore = uint32_t(Player().GetDBStaticValue(Protocol::Season_Score));
  return own;
}

void ShowPlayerCard(const PlayerBrief& player) {
  // Without a CommonPanel instance the call does nothing.
  if (auto screens = CommonPanel::Instance())
    screens->LoadOtherProfileCanvas(player.roleId, player.name, player.iconId, player.iconFrame, player.level,
                                    player.rankScore, player.guildName, true);
}

std::string TimeSince(uint64_t server_time) {
  const TimeMgr& time = *TimeMgr::Instance();
  // The smaller of the two times is subtracted because the values are unsigned: with the clock at
  // 100, a time of 105 gives 0 instead of wrapping to a huge span.
  return time.ConvertLoginTime(time.GetCurrentServerTime() - std::min(server_time, time.GetCurrentServerTime()));
}

void PlayerLine::Show(const PlayerBrief& player) {
  // A copy, so that a later click doesn't depend on the caller's record still existing.
  m_player = player;
  lineHead->UpdateData(player.iconId, player.iconFrame, false);
  SetText(lineName, Literal(player.name));
  SetText(lineLevel, LanguageText("friendtext09", player.level));
  SetShown(lineLevel, player.level > 0);
}

void PlayerLine::OpenCard() {
  // Role id 0 means that no player has been shown yet, or that the record named none.
  if (m_player.roleId) ShowPlayerCard(m_player);
}

MEMBERS(PlayerLine, Component, lineHead, lineName, lineLevel, OpenCard)
