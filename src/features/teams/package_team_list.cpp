/*
 * Keeps an editable copy of each tab's team and decides when it is sent and by which request.
 * SyncFromServerInfo makes the copies from the account; the setters change the current one and
 * raise bChanged, which an upload lowers again. Leaving a changed tab takes two steps:
 * SetItemSelected uploads and notes the target, and Update moves there once the waiting screen is
 * gone. In an edit mode just tab 0 has a team, built by EditModeTeam and sent by
 * TryUploadCurEditTeamInfo.
 */
#include "features/teams/package_team_list.h"

#include "account/account_data.h"
#include "dispatch/requests/deck_requests.h"
#include "features/cards/card_lists.h"
#include "features/teams/mode_rules.h"
#include "features/teams/package_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/challenge.h"
#include "net/protocol/mode.h"
#include "tables/guild_battles.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"
#include "ui/waiting_res_mgr.h"

namespace {

// The guild battle's team lies among the player's stored teams at this position, while the editor
// shows it on tab 0. Both reading and sending need the position, not the tab.
int32_t GuildTeamPosition() { return GuildBattleStaticDataSingleton::Instance()->GuildBattleTeamIndex(); }

}  // namespace

bool TeamDataLocal::CheckVaild() const {
  // The size comes first, since the test below reads entries 0 and 1.
  if (!teamInfo || teamInfo->heros.size() != kTeamSize) return false;
  const List<uint32_t>& heroes = teamInfo->heros;
  // An empty slot may repeat, a hero may not: {7, 0, 0, 3} passes, {0, 0, 7, 3} and {7, 7, 0, 0}
  // fail.
  return (heroes[0] != 0 || heroes[1] != 0) &&
         std::ranges::all_of(heroes, [&](uint32_t hero) { return hero == 0 || std::ranges::count(heroes, hero) == 1; });
}

Ref<Protocol::DBTeamInfo> PackageTeamList::EditModeTeam() {
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  auto team = New<Protocol::DBTeamInfo>();
  switch (PackageMgr::Instance()->editType) {
    case PackageMgr::eEditType::Challenge:
      team->name = LanguageText("ClientLang_55");
      if (role.challenge_info && role.challenge_info->baseinfo)
        team->heros = role.challenge_info->baseinfo->selectedHeros;
      break;
    case PackageMgr::eEditType::Balance:
      team->name = LanguageText("ClientLang_56");
      if (role.balance_match_info) team->heros = role.balance_match_info->selectHeros;
      break;
    case PackageMgr::eEditType::GuildBattle:
      // The whole stored team is copied, so that an upload carries its other fields unchanged. The
      // name is set afterwards, or the copy would overwrite it.
      if (auto stored = Player().GetTeamInfo(GuildTeamPosition())) *team = *stored;
      team->name = LanguageText("ClientLang_57");
      break;
    case PackageMgr::eEditType::MultipleTeam:
      team->name = EventTeams::CurrentName();
      // The first deck is the fallback. The stored team's deck replaces it below if the player has
      // that deck.
      if (!PlayerDecks().empty()) team->scrollSetIndex = PlayerDecks()[0]->id;
      if (auto stored = EventTeams::CurrentTeam()) {
        team->heros = stored->heros;
        if (Player().GetScrollSetInfo(stored->scrollSetIndex)) team->scrollSetIndex = stored->scrollSetIndex;
      }
      break;
    default:
      break;
  }
  return team;
}

void PackageTeamList::SyncFromServerInfo() {
  const PackageMgr& editor = *PackageMgr::Instance();
  // Drops all edits not yet sent, so a caller that wants to keep them has to upload first, as
  // PackageMgr::Open does.
  localTeamItemList.assign(tgList.size(), {});
  asyncTargetIndex = -1;
  for (size_t i = 0; i < tgList.size(); ++i) {
    auto& team = localTeamItemList[i].teamInfo;
    if (editor.editModel)
      team = i == 0 ? EditModeTeam() : nullptr;
    else if (auto stored = Player().GetTeamInfo(int32_t(i)))
      team = New<Protocol::DBTeamInfo>(*stored);
    SetShown(tgList[i], bool(team));
    if (!team) continue;
    // The slots are read by index up to 3, so a shorter list is padded with zeros, which stand for
    // empty slots.
    if (team->heros.size() < kTeamSize) team->heros.resize(kTeamSize);
    NameTab(i, team->name);
  }
  // Changes the label alone: the first team, with index 0, shows "1", while the team keeps its
  // name.
  if (editor.editType == PackageMgr::eEditType::MultipleTeam)
    NameTab(0, std::to_string(EventTeams::CurrentIndex() + 1));

  auto avatar = HeroStaticDataSingleton::Instance()->GetRealHeroData();
  defaultHeroUID = avatar && Player().GetHeroInfoByUID(avatar->m_uiID) ? avatar->m_uiID : 0;
  const auto last_chosen = int32_t(UILobbySingleton::Instance()->CurTeamIndex);
  // Comes last, because SetIndex repaints from the copies made above. An edit mode, or a
  // remembered position without a team, falls back to tab 0.
  SetIndex(!editor.editModel && Player().GetTeamInfo(last_chosen) ? last_chosen : 0);
}

void PackageTeamList::NameTab(size_t index, std::string_view name) {
  SetText(tgListSelectedText[index], name);
  SetText(tgListUnselectedText[index], name);
}

TeamDataLocal& PackageTeamList::CurrentLocalTeamData() { return localTeamItemList[size_t(curTeamIndex)]; }

void PackageTeamList::SetIndex(int32_t index) {
  // The cast turns a negative index into a huge one, so this one test catches both ends: -1 fails
  // like an index past the last tab.
  if (size_t(index) >= tgList.size()) {
    DebugOutput::LogError("SetIndex Error" + std::to_string(index));
    index = 0;
  }
  curTeamIndex = index;
  for (size_t i = 0; i < tgList.size(); ++i) tgList[i]->SetOn(int32_t(i) == index);
  PackageMgr::Instance()->UpdateCurrentSlots();
  PackageMgr::Instance()->UpdateTeamUsedInfo();
}

void PackageTeamList::SetItemSelected(int32_t index) {
  // The one tab of an edit mode must not go out as the player's first team.
  if (!CurrentLocalTeamData().bChanged || PackageMgr::Instance()->editModel) return SetIndex(index);
  // Works on curTeamIndex, so the tab may not change before it has run.
  TryUploadCurTeamInfo();
  asyncTargetIndex = index;
}

void PackageTeamList::Update() {
  // The target is reset to -1 in the same step, so the tab moves once and not again in each later
  // frame.
  if (asyncTargetIndex != -1 && !WaitingResMgr::Instance()->IsShow()) SetIndex(std::exchange(asyncTargetIndex, -1));
}

void PackageTeamList::SetHero(int32_t slot, uint32_t heroId) {
  TeamDataLocal& team = CurrentLocalTeamData();
  // |= keeps an earlier change: replacing 7 with 7 leaves the flag as it was, 7 with 0 raises it.
  // The slots aren't repainted here.
  if (team.teamInfo) team.bChanged |= std::exchange(team.teamInfo->heros[size_t(slot)], heroId) != heroId;
}

void PackageTeamList::ClearHero(int32_t slot) { SetHero(slot, 0); }

void PackageTeamList::SetTeamName(std::string name) {
  TeamDataLocal& team = CurrentLocalTeamData();
  if (!team.teamInfo) return;
  team.bChanged |= std::exchange(team.teamInfo->name, name) != name;
  NameTab(size_t(curTeamIndex), name);
}

void PackageTeamList::SetScrollSetInfo(uint32_t deckId) {
  DebugOutput::Log("SetScrollSetInfo " + std::to_string(deckId));
  TeamDataLocal& team = CurrentLocalTeamData();
  if (team.teamInfo) team.bChanged |= std::exchange(team.teamInfo->scrollSetIndex, deckId) != deckId;
}

void PackageTeamList::TryUploadCurTeamInfo() {
  TeamDataLocal& team = CurrentLocalTeamData();
  // This replacement doesn't raise bChanged; whether anything is sent still depends on the
  // player's edits.
  if (team.teamInfo && !team.CheckVaild()) team.teamInfo->heros = {defaultHeroUID, 0, 0, 0};
  UploadTeamInfo(team, curTeamIndex);
}

void PackageTeamList::UploadOnLeave() {
  PackageMgr::Instance()->editModel ? TryUploadCurEditTeamInfo() : TryUploadCurTeamInfo();
}

void PackageTeamList::OnDisable() {
  auto editor = PackageMgr::Instance();
  // The copies can be used only while the editor and its canvas exist, and a screen that is being
  // closed gets here too.
  if (IsDestroyed() || !editor || !editor->packageCanvas) return;
  // An invalid team stays as it is: the player may still be busy with it.
  TeamDataLocal& team = CurrentLocalTeamData();
  if (!team.bChanged || !team.CheckVaild()) return;
  UploadOnLeave();
  // The Challenge and Balance requests leave the flag up, so it is lowered here for them.
  team.bChanged = false;
}

void PackageTeamList::FollowAccount() {
  // Tab 0 of an edit mode isn't the account's team 0 and must not be overwritten by it.
  if (PackageMgr::Instance()->editModel) return;
  for (size_t i = 0; i < localTeamItemList.size(); ++i) {
    TeamDataLocal& team = localTeamItemList[i];
    auto stored = Player().GetTeamInfo(int32_t(i));
    if (!team.teamInfo || !stored || team.bChanged) continue;
    *team.teamInfo = *stored;
    // The copied list may be short again, as in SyncFromServerInfo.
    team.teamInfo->heros.resize(kTeamSize);
  }
  PackageMgr::Instance()->UpdateCurrentSlots();
}

// Which upload was lost isn't known here, so each tab with a team is marked. Nothing is sent yet;
// the next upload of a tab does that.
void PackageTeamList::OnAnswerLost() {
  for (TeamDataLocal& team : localTeamItemList) team.bChanged |= bool(team.teamInfo);
}

void PackageTeamList::UploadTeamInfo(TeamDataLocal& team, int32_t position) {
  // The flag is raised only where a team exists, so a tab without one sends no request.
  if (std::exchange(team.bChanged, false))
    DeckRequests::SendOpTeamInfoReq(Protocol::Update, uint32_t(position), team.teamInfo);
}

void PackageTeamList::TryUploadCurEditTeamInfo() {
  TeamDataLocal& team = localTeamItemList[0];
  if (!team.CheckVaild()) return DebugOutput::Log(LanguageText("ClientLang_58"));
  // Challenge and Balance send a valid team even if it is unchanged; the guild team and
  // MultipeTeam go by bChanged.
  switch (PackageMgr::Instance()->editType) {
    case PackageMgr::eEditType::Challenge:
      return DeckRequests::ChallengeBattleEditTeamReq(team.teamInfo->heros);
    case PackageMgr::eEditType::Balance:
      return DeckRequests::SendEditBalanceMatchReq(team.teamInfo->heros, {}, DeckRequests::kBalanceHeroes);
    case PackageMgr::eEditType::GuildBattle:
      return UploadTeamInfo(team, GuildTeamPosition());
    case PackageMgr::eEditType::MultipleTeam:
      return MultipeTeam(team);
    default:
      return;
  }
}

void PackageTeamList::MultipeTeam(TeamDataLocal& team) {
  if (!std::exchange(team.bChanged, false)) return;
  const bool is_saved = bool(EventTeams::CurrentTeam());
  // A team not stored yet is created with position 0, a stored one is updated in its place: at
  // index 2 that gives Create with 0 or Update with 2.
  DeckRequests::EditMultipleTeamTeam(EventTeams::Chapter(), is_saved ? Protocol::Update : Protocol::Create,
                                     is_saved ? EventTeams::CurrentIndex() : 0, team.teamInfo);
}

MEMBERS(PackageTeamList, Component, tgList, tgListSelectedText, tgListUnselectedText, curTeamIndex, asyncTargetIndex,
        defaultHeroUID, SyncFromServerInfo, SetItemSelected, SetHero, ClearHero, SetTeamName, SetScrollSetInfo,
        TryUploadCurTeamInfo, TryUploadCurEditTeamInfo, CurrentLocalTeamData, SetIndex, UploadTeamInfo, MultipeTeam)
