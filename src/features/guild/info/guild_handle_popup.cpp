/*
 * Opens a menu for one member, with the buttons that both roles allow, and sends the chosen
 * action. ShowHandlePopup stores the member's id, picks and counts the buttons, and places the
 * menu by that count; the click handlers then work from the stored id. They look the member up
 * again where they need the record, as it may have gone while the menu was open.
 */
#include "features/guild/info/guild_handle_popup.h"

#include "account/account_data.h"
#include "dispatch/requests/guild_requests.h"
#include "features/friends/friend_mgr.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_rules.h"
#include "tables/guild.h"
#include "ui/fill.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kHandOverBox = 705, kKickBox = 706;
constexpr float kHandleButtonPitch = 102, kHandlePadding = 30;
constexpr float kHandleReach = 530;  // from the middle of the screen

// An officer has the full list of their own role over elites and the roles numbered after them.
// The chief has the chief's list over an elder, but without removal. Every other pairing, such as
// an elder with the chief, gets what an ordinary member may do.
List<GuildHandlePermissionType> AllowedOn(Protocol::GuildMemberType other) {
  const GuildData& guild = OwnGuild();
  if (other >= Protocol::GuildMember_Elite && guild.IsOfficer()) return RightsOf(guild.myMemberType).m_HandlePerList;
  if (other != Protocol::GuildMember_Elder || guild.myMemberType != Protocol::GuildMember_Chief)
    return RightsOf(Protocol::GuildMember_Nor).m_HandlePerList;
  // This is a copy, so that the erasing doesn't alter the table.
  List<GuildHandlePermissionType> allowed = RightsOf(Protocol::GuildMember_Chief).m_HandlePerList;
  std::erase(allowed, GuildHandlePermissionType::KickGuild);
  return allowed;
}

}  // namespace

const GuildMemberStaticData& RightsOf(Protocol::GuildMemberType role) {
  // Being static, the empty row outlives the call, and callers may hold on to the reference either
  // way.
  static const GuildMemberStaticData none;
  const auto guild = GuildStaticDataSingleton::Instance()->GetStaticData(1);
  const auto rights = guild ? guild->m_mapMemberSaticData.Find(role) : nullptr;
  return rights ? *rights : none;
}

void GuildHandlePopup::ShowHandlePopup(uint64_t id, const Object& row) {
  const auto member = OwnGuild().GetMemberInfo(id);
  if (!member || id == Player().RoleInfo->roleId) return;
  memberId = id;
  SetShown(this, true);
  Place(object()->parent()->ToLocal(row.Position()).y, ShowButtons(member->memberType));
}

// The first button and the first permission are those of sending a message, which nothing does.
size_t GuildHandlePopup::ShowButtons(Protocol::GuildMemberType role) {
  // Walks the buttons and the permissions side by side, which needs the permissions in ascending
  // order. With 1, 2 and 4 allowed, the second and fourth buttons are shown, next ends at 3, and 2
  // is returned.
  const List<GuildHandlePermissionType> allowed = AllowedOn(role);
  size_t next = 1;
  for (size_t button = 1; button < handleBtnList.size(); ++button) {
    const bool is_allowed = next < allowed.size() && size_t(allowed[next]) == button + 1;
    SetShown(handleBtnList[button], is_allowed);
    next += is_allowed;
  }
  return next - 1;
}

// The menu stays on the screen, and its arrow at the row.
void GuildHandlePopup::Place(float y, size_t buttons) {
  // Half the menu's height is taken from the reach. Two buttons give 530 - (204 + 30) / 2 = 413,
  // so for a row at 500 the menu's middle stops at 413 while the arrow stays at 500. Up to ten
  // buttons fit; with eleven, room would be negative and the clamp's bounds would cross.
  const float room = kHandleReach - (float(buttons) * kHandleButtonPitch + kHandlePadding) / 2;
  const float middle = std::clamp(y, -room, room);
  handleBtnContent->SetAnchoredPosition({handleBtnContent->AnchoredPosition().x, middle});
  handleArrow->SetAnchoredPosition({handleArrow->AnchoredPosition().x, y});
}

void GuildHandlePopup::OnInfoClick() {
  const GuildData& guild = OwnGuild();
  const auto member = guild.GetMemberInfo(memberId);
  if (!member) return;
  PlayerBrief card = guild.BriefOf(memberId);
  card.rankScore = member->score;
  card.guildName = guild.guildInfo->guildName;
  ShowPlayerCard(card);
}

void GuildHandlePopup::OnAddFriendClick() { FriendMgr::Instance()->AddFriendReq(memberId); }

// The same button lowers an elder and raises the others, and these are different requests. Someone
// who is already an elite needs neither.
void GuildHandlePopup::OnSetEliteClick() {
  const auto member = OwnGuild().GetMemberInfo(memberId);
  if (!member || member->memberType == Protocol::GuildMember_Elite) return;
  if (member->memberType == Protocol::GuildMember_Elder)
    GuildRequests::GuildDemoteAuthReq(memberId, Protocol::GuildMember_Elite);
  else
    GuildRequests::GuildPromoteAuthReq(memberId, Protocol::GuildMember_Elite);
}

void GuildHandlePopup::OnSetElderClick() {
  const auto member = OwnGuild().GetMemberInfo(memberId);
  if (member && member->memberType != Protocol::GuildMember_Elder)
    GuildRequests::GuildPromoteAuthReq(memberId, Protocol::GuildMember_Elder);
}

void GuildHandlePopup::OnSetChiefClick() {
  // The id is copied into the callback, because the box is answered later and the menu may by then
  // belong to another member.
  MessageBoxMgr::Instance()->Show(kHandOverBox, [id = memberId] { GuildRequests::GuildTransferChiefReq(id); });
}

void GuildHandlePopup::OnKickClick() {
  if (GuildRules::CheckInGuildActivity()) return;
  MessageBoxMgr::Instance()->Show(kKickBox, [id = memberId] { GuildRequests::GuildKickMemberReq(id); });
}

MEMBERS(GuildHandlePopup, Component, handleBtnContent, handleArrow, handleBtnList, memberId, OnInfoClick,
        OnAddFriendClick, OnSetEliteClick, OnSetElderClick, OnSetChiefClick, OnKickClick, ShowHandlePopup)
