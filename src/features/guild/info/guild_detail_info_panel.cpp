/*
 * Draws the info tab from the player's own guild data and turns its buttons into requests, after
 * the checks of GuildRules. The panel opens the screen once and afterwards only shows or hides it;
 * the canvas holds what must outlast a redraw, such as the order of the rows, the selected member
 * and the last announcement. Redraw needs the guild's record to be there. Sorting rearranges only
 * the list of ids, and ShowMembers then fills the rows from it.
 */
#include "features/guild/info/guild_detail_info_panel.h"

#include "dispatch/requests/guild_requests.h"
#include "engine/rich_text.h"
#include "engine/text_field.h"
#include "features/guild/guild_data.h"
#include "features/guild/guild_mgr.h"
#include "features/guild/guild_player_info_item.h"
#include "features/guild/guild_rules.h"
#include "features/guild/info/guild_handle_popup.h"
#include "features/guild/info/guild_recruit_panel.h"
#include "features/guild/joining/guild_msg_panel.h"
#include "features/rules/common_rule_panel.h"
#include "foundation/language_text.h"
#include "net/protocol/social.h"
#include "tables/guild.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kLeaveGuildBox = 703;

// Smaller keys come first, so scores are negated: 80 and 50 become -80 and -50, and the higher
// score leads. The id has to be a current member's, as the record is read without a test.
int64_t MemberSortKey(uint64_t id, int column) {
  const auto member = OwnGuild().GetMemberInfo(id);
  if (column == GuildDetailInfoCanvas::kRole) return member->memberType;
  if (column == GuildDetailInfoCanvas::kScore) return -int64_t(member->score);
  const auto role = OwnGuild().GetRoleInfo(id);
  // Those online come first, then those who left most recently. A player without a role record
  // gets 0, which places them behind everyone with an offline time.
  return !role ? 0 : role->isOnline ? INT64_MIN : -int64_t(role->offlineTime);
}

}  // namespace

void GuildDetailInfoCanvas::Redraw() {
  const GuildData& guild = OwnGuild();
  const Protocol::CliGuild& record = *guild.guildInfo;
  SetText(nameText, Literal(record.guildName));
  SetText(scoreText, std::to_string(record.score));
  SetText(honorText, std::to_string(record.honor));
  SetText(memberText, Format("{0}/{1}", record.memberCnt, record.maxMemberCnt));
  // Only a new announcement replaces what is being typed.
  if (std::exchange(m_announcement, record.announce) != record.announce) decInputField->SetText(record.announce);
  SetText(decText, Literal(record.announce));
  SetShown(msgTipObj, !guild.applyList.empty());
  SetText(msgNumText, std::to_string(guild.applyList.size()));
  GuildRules::ShowNamePrice(costText, costImage);
  UpdateMyMemberSet();
  ShowMembers();
}

void GuildDetailInfoCanvas::UpdateMyMemberSet() {
  const GuildData& guild = OwnGuild();
  const auto& allowed = RightsOf(guild.myMemberType).m_ManagePerList;
  // A list that begins with 0 counts as no permission at all, the same as an empty one.
  SetShown(manageBtn, !allowed.empty() && int(allowed[0]) != 0);
  // The last button is left alone, since no permission governs it. Adding 1 to the index, instead
  // of taking 1 from the size, keeps an empty button list from wrapping to a huge bound.
  for (size_t button = 0, next = 0; button + 1 < manageBtnList.size(); ++button) {
    const bool is_allowed = button < allowed.size() && size_t(allowed[next]) == button + 1;
    SetShown(manageBtnList[button], is_allowed);
    next += is_allowed;
  }
  SetShown(modNameBtn, guild.myMemberType == Protocol::GuildMember_Chief);
  SetShown(modDecBtn, guild.IsOfficer());
  SetShown(msgBtn, guild.IsOfficer());
  SetShown(decInputField, guild.IsOfficer());
  SetShown(decView, !guild.IsOfficer());
}

// Keeps the present order across changes of membership: ids that have left are dropped, and new
// ones join at the end. With 7, 3, 9 shown, if 3 leaves and 5 joins, the rows become 7, 9, 5. The
// dropping has to come first, because the rows below read each member's record without a test.
void GuildDetailInfoCanvas::ShowMembers() {
  const GuildData& guild = OwnGuild();
  std::erase_if(m_order, [&](uint64_t id) { return !guild.GetMemberInfo(id); });
  for (const auto& member : guild.memberList)
    if (!std::ranges::count(m_order, member->memberId)) m_order.push_back(member->memberId);
  FillRows<GuildPlayerInfoItem>(*playerInfoItem, m_order.size(), [&](GuildPlayerInfoItem& row, size_t i) {
    row.InitGuildRole(*guild.GetMemberInfo(m_order[i]));
    row.Selected(m_order[i] == m_selected);
  });
  ShowOne(sortArrowList, size_t(curSortIndex));
  // A negative height turns the arrow upside down, which is how the direction is shown.
  for (const auto& arrow : sortArrowList) arrow->SetLocalScale({0.8f, m_isReversed ? 0.8f : -0.8f, 1});
}

// The sort is stable, so members with equal keys keep their earlier order: sorting by score and
// then by role leaves each role's members ordered by score. It always starts in the column's
// normal direction.
void GuildDetailInfoCanvas::SortBy(int column) {
  curSortIndex = column;
  m_isReversed = false;
  std::ranges::stable_sort(m_order, {}, [column](uint64_t id) { return MemberSortKey(id, column); });
  ShowMembers();
}

void GuildDetailInfoCanvas::SortByRole() { SortBy(kRole); }

// A second click on the column turns the present rows round instead of sorting again, so members
// with equal keys swap places too.
void GuildDetailInfoCanvas::OnSortMemberClick(int sortIndex) {
  OnClosePopupClick();
  if (sortIndex != curSortIndex) return SortBy(sortIndex);
  m_isReversed = !m_isReversed;
  std::ranges::reverse(m_order);
  ShowMembers();
}

// The id is taken from the row before ShowMembers fills the rows again, and the highlight depends
// on it being set by then. A click on the player's own row only selects it, as the menu was closed
// above and does not open for that id.
void GuildDetailInfoCanvas::OnMemberClick(const GuildPlayerInfoItem& row) {
  OnClosePopupClick();
  m_selected = row.roleId();
  ShowMembers();
  handlePopup->ShowHandlePopup(m_selected, *row.object());
}

// The hint needs a name, so it is given only if the member is still in the guild. The rows are
// sorted again only under the role column, since a new role moves nobody in the others; this also
// undoes a reversed order.
void GuildDetailInfoCanvas::UpdateSinglePlayerItem(uint64_t id, uint32_t toAuth) {
  if (OwnGuild().GetMemberInfo(id))
    ShowHint("guildnote10", Literal(OwnGuild().BriefOf(id).name), LanguageText(Format("guildclass{0}", toAuth)));
  if (curSortIndex == kRole) SortByRole();
  SetShown(handlePopup, false);
}

void GuildDetailInfoCanvas::OnMsgClick() {
  OnClosePopupClick();
  GuildMsgPanel::Instance()->Show(true);
}

void GuildDetailInfoCanvas::OnModAnnounceClick() {
  if (GuildRules::CheckWords(decInputField->text())) GuildRequests::GuildModAnnoundeReq(decInputField->text());
}

void GuildDetailInfoCanvas::OnModNameClick() {
  OnClosePopupClick();
  nameInputField->m_characterLimit = GuildRules::LongestText("GuildNameLimit");
  SetShown(renamePanel, true);
}

void GuildDetailInfoCanvas::OnModNameBtnClick() {
  const std::string name = nameInputField->text();
  // The price is checked first, and a failure there skips the length, so the player gets one
  // message at a time. After either failure the form closes without a request.
  if (GuildRules::CheckNamePrice() && GuildRules::CheckNameLength(name)) {
    if (!GuildRules::CheckWords(name)) return;  // the form stays open
    GuildRequests::GuildModNameReq(name);
  }
  SetShown(renamePanel, false);
}

// A chief can't simply leave: alone in the guild they disband it, and with others present they get
// a hint instead. Everyone else is asked to confirm first.
void GuildDetailInfoCanvas::OnQuitClick() {
  if (GuildRules::CheckInGuildActivity()) return;
  if (OwnGuild().myMemberType != Protocol::GuildMember_Chief)
    MessageBoxMgr::Instance()->Show(kLeaveGuildBox, GuildRequests::GuildQuitReq);
  else if (OwnGuild().memberList.size() == 1)
    OnDisbandClick();
  else
    ShowHint("guildnote18");
}

// The activity is checked here as well, because this is also a click handler of its own and not
// only a step of quitting.
void GuildDetailInfoCanvas::OnDisbandClick() {
  if (!GuildRules::CheckInGuildActivity())
    MessageBoxMgr::Instance()->Show(kLeaveGuildBox, GuildRequests::GuildDisbandReq);
}

void GuildDetailInfoCanvas::OnRuleClick() { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::Guild); }

void GuildDetailInfoCanvas::OnManageClick() {
  OnClosePopupClick();
  SetShown(managePopup, true);
}

void GuildDetailInfoCanvas::OnRecruitClick() {
  OnClosePopupClick();
  recruitPanel->ShowRecruitPanel();
}

void GuildDetailInfoCanvas::OnClosePopupClick() {
  SetShown(handlePopup, false);
  SetShown(managePopup, false);
}

void GuildDetailInfoPanel::Awake() { SetInstance(this, false); }

void GuildDetailInfoPanel::Show(bool show) {
  // An existing screen keeps its order and selection while hidden. A request to hide a screen that
  // was never opened also ends here, so hiding never creates one.
  if (rootCanvas || !show) return SetShown(rootCanvas.get(), show);
  GuildMgr& frame = *GuildMgr::Instance();
  if (!rootCanvas.Open(frame.rootCanvas->panelRoot)) return;
  // Redraw must come first: it collects the ids that SortByRole puts in order. The other way
  // round, an empty list would be sorted and the rows would stay in the order of the guild's
  // member list.
  rootCanvas->Redraw();
  rootCanvas->SortByRole();
  // As the screen's first tab it gets the list that was asked for with the guild's record.
  if (frame.lastState != GuildMgr::eState::None) GuildRequests::GuildMemberListReq(OwnGuild().guildInfo->guildId);
}

void GuildDetailInfoPanel::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(GuildDetailInfoCanvas, Component, nameText, scoreText, honorText, memberText, msgNumText, decInputField,
        decView, decText, modNameBtn, modDecBtn, msgBtn, msgTipObj, manageBtn, managePopup, manageBtnList, renamePanel,
        nameInputField, costText, costImage, recruitPanel, playerInfoItem, sortArrowList, handlePopup, curSortIndex,
        Redraw, SortByRole, UpdateSinglePlayerItem, OnSortMemberClick, OnMsgClick, OnModAnnounceClick, OnModNameClick,
        OnModNameBtnClick, OnQuitClick, OnDisbandClick, OnRuleClick, OnManageClick, OnRecruitClick, OnClosePopupClick,
        UpdateMyMemberSet)
MEMBERS(GuildDetailInfoPanel, Component, rootCanvas, Show, DestroyCanvas)
