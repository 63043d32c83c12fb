/*
 * Decides which brawl is on, keeps what the player has chosen for it, and starts its battle.
 * SetCurBrawlModel finds the period by the clock and sets a timer for the next one, when
 * UpdateBrawlInfo drops the old choices. Choices live in UILobbySingleton, so they outlast the
 * screens; opening the main screen fills empty ones from the server's copy. The editor writes its
 * choices back through ChosenRow, KeepTeam and the two saves, and EnterBattle checks them before
 * asking for a match.
 */
#include "features/pvp/brawl/brawl_mgr.h"

#include "account/account_data.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/arena_requests.h"
#include "dispatch/requests/match_requests.h"
#include "engine/preferences.h"
#include "features/cards/card_lists.h"
#include "features/pvp/brawl/brawl_canvas.h"
#include "features/shared/prepare_fight.h"
#include "features/team_select/wait_panels.h"
#include "features/teams/package_team_list.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/mode.h"
#include "net/protocol/statistics.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

using Brawl = BrawlStaticData;
using enum eEditorState;

UILobbySingleton& Chosen() { return *UILobbySingleton::Instance(); }

// Whether the players form the team, and the deck, themselves.
bool OwnTeam(const Brawl& brawl) {
  return brawl.m_eTeamType == Brawl::eTeamType::PersonalOptional ||
         brawl.m_eTeamType == Brawl::eTeamType::AllOptional || brawl.m_eTeamType == Brawl::eTeamType::MutualElected;
}
bool OwnDeck(const Brawl& brawl) {
  return brawl.m_eScrollType == Brawl::eScrollType::PersonalOptional ||
         brawl.m_eScrollType == Brawl::eScrollType::AllOptional;
}

// Empty lists also tell RestoreSelection that it may fill them from the server.
void ForgetSelection() {
  Chosen().ListBrawlHeroInfo.clear();
  Chosen().ListBrawlScrollInfo.clear();
  Chosen().BBrawlIsHeroToLimit = Chosen().BBrawlIsScrollToLimit = false;
}

bool IsTeamComplete(const Brawl& brawl) {
  const List<uint32_t>& heroes = Chosen().ListBrawlHeroInfo;
  // A zero is an empty slot, so {5, 0, 8} counts as two heroes.
  return heroes.size() - size_t(std::ranges::count(heroes, 0u)) >= brawl.m_uiSelectHeroNum;
}

void RestoreSelection(const Brawl& brawl, const Protocol::BrawlInfo& stored) {
  // Only an empty list is filled, so reopening the screen doesn't undo a choice made since. A
  // stored team of another size is dropped, and the list becomes kTeamSize empty slots.
  if (List<uint32_t>& heroes = Chosen().ListBrawlHeroInfo; heroes.empty()) {
    heroes.assign(kTeamSize, 0);
    if (stored.selectedHeros.size() == kTeamSize) {
      heroes = stored.selectedHeros;
      Chosen().BBrawlIsHeroToLimit = IsTeamComplete(brawl);
    }
  }
  if (List<BrawlScrollInfo>& cards = Chosen().ListBrawlScrollInfo; cards.empty()) {
    for (const auto& card : GroupCards(stored.selectedScrolls)) cards.push_back({card->scrollId, card->scrollNum});
    // The full deck is counted before grouping, where each copy is an entry: two copies of one
    // card count as 2, though they make one row.
    Chosen().BBrawlIsScrollToLimit = stored.selectedScrolls.size() == brawl.m_uiSelectScrollNum;
  }
}

}  // namespace

void BrawlMgr::Awake() { SetInstance(this, false); }

RowRef<BrawlStaticData> BrawlMgr::CurBrawlData() const { return curBrawlData; }
RowRef<BrawlTimeStaticData> BrawlMgr::CurBrawlTimeData() const { return curBrawlTimeData; }

bool BrawlMgr::CheckIsOpen() {
  // Forced, so the answer follows the clock and not the brawl found earlier.
  SetCurBrawlModel(true);
  return bool(curBrawlData);
}

void BrawlMgr::SetCurBrawlModel(bool isForce) {
  if (!isForce && curBrawlData) return;
  const auto& periods = *BrawlTimeStaticDataSingleton::Instance();
  curBrawlTimeData = periods.GetCurTime();
  curBrawlData = nullptr;
  // The old timer goes first; otherwise repeated calls would leave several running.
  CancelInvoke(&BrawlMgr::UpdateBrawlInfo);
  if (!curBrawlTimeData) return;
  curBrawlData = BrawlStaticDataSingleton::Instance()->GetStaticData(curBrawlTimeData->m_uBrawlId);
  // The next period is the one whose id is higher by one. The extra second puts the timer past its
  // start, so GetCurTime can already find it: a start 600 seconds away fires after 601. Without a
  // next row no timer is set.
  if (auto next = periods.GetStaticData(curBrawlTimeData->m_uId + 1))
    Invoke(&BrawlMgr::UpdateBrawlInfo, float(next->m_dtStartTime - TimeMgr::Instance()->GetCurDateTime() + 1));
}

// The new brawl is set before the old choices are dropped, and Init comes last, so the screen is
// drawn with the new rules and an empty selection. The editor is closed directly, not through its
// OnBackClick, which would write the old choices back.
void BrawlMgr::UpdateBrawlInfo() {
  SetCurBrawlModel(true);
  ForgetSelection();
  for (eEditorState state : {OfficialGroup, OfficialTeam, OfficialScroll}) ChosenRow(state) = 0;
  editorCanvas.Close();  // what it holds was chosen by the old rules
  if (rootCanvas) Init();
}

void BrawlMgr::Show() {
  if (rootCanvas.Open(object())) Init();
}

void BrawlMgr::Init() {
  SyncEditorDataFromServer();
  rootCanvas->InitMainPanel();
}

void BrawlMgr::DestoryCanvas() { rootCanvas.Close(); }

void BrawlMgr::SyncEditorDataFromServer() {
  if (!curBrawlData || (!OwnTeam(*curBrawlData) && !OwnDeck(*curBrawlData))) return;
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  // The key holds the account's id, so accounts that share these preferences don't mix up their
  // brawls.
  const std::string key = std::to_string(role.accountId) + "BrawlId";
  // A brawl that differs from the remembered one starts with nothing chosen. The server's copy is
  // used only when the ids match.
  if (Preferences().GetInt(key) != int64_t(curBrawlData->m_uId)) {
    ForgetSelection();
    Preferences().SetInt(key, curBrawlData->m_uId);
  } else if (role.brawlInfo) {
    RestoreSelection(*curBrawlData, *role.brawlInfo);
  }
}

bool BrawlMgr::HasGroups() const {
  return curBrawlData && curBrawlData->m_eScrollType == Brawl::eScrollType::OfficialAssign;
}

// An id without a row leaves a null in its place. The positions have to match m_ListTeamHero, as
// the chosen row is an index into it, so callers must check for null.
List<BrawlMgr::OfficialRow> BrawlMgr::OfficialRows() const {
  List<OfficialRow> rows;
  if (curBrawlData)
    for (uint32_t id : curBrawlData->m_ListTeamHero)
      rows.push_back(TeamHeroStaticDataSingleton::Instance()->GetStaticData(id));
  return rows;
}

// Returns a reference, so the editor can assign through it. Any state but OfficialGroup and
// OfficialTeam leads to the index for scrolls.
int32_t& BrawlMgr::ChosenRow(eEditorState officialState) {
  if (officialState == OfficialGroup) return Chosen().IBrawlCurrentGroupSelcetIndex;
  return officialState == OfficialTeam ? Chosen().IBrawlCurrentTeamSelcetIndex
                                       : Chosen().IBrawlCurrentScrollSelcetIndex;
}

// Groups and teams both follow the team rule; only scrolls have their own.
bool BrawlMgr::CanChoose(eEditorState officialState) const {
  if (!curBrawlData) return false;
  return officialState == OfficialScroll ? curBrawlData->m_eScrollType == Brawl::eScrollType::OfficialOptional
                                         : curBrawlData->m_eTeamType == Brawl::eTeamType::OfficialOptional;
}

// The own team can contain zeros for empty slots. For an official team the list is empty unless
// the player may choose the row, so a random team isn't shown in advance.
List<uint32_t> BrawlMgr::OwnHeroes() const {
  if (!curBrawlData) return {};
  if (OwnTeam(*curBrawlData)) return Chosen().ListBrawlHeroInfo;
  const eEditorState state = HasGroups() ? OfficialGroup : OfficialTeam;
  const List<OfficialRow> rows = OfficialRows();
  const auto chosen = size_t(ChosenRow(state));
  return CanChoose(state) && chosen < rows.size() && rows[chosen] ? rows[chosen]->m_ListHeroId : List<uint32_t>();
}

// 0 means there is nothing to choose here, a number above 0 is the chosen row counted from 1, and
// nullopt means a choice is still needed. With three rows, index 2 gives 3 and index 3 gives
// nullopt.
std::optional<uint32_t> BrawlMgr::OfficialChoice(eEditorState officialState) const {
  if (!CanChoose(officialState)) return 0;
  const auto row = uint32_t(ChosenRow(officialState));  // -1, or a row of an earlier brawl, lies beyond them
  return row < OfficialRows().size() ? std::optional(row + 1) : std::nullopt;
}

void BrawlMgr::EnterBattle() {
  if (!curBrawlData) return;
  const auto team = OfficialChoice(HasGroups() ? OfficialGroup : OfficialTeam), deck = OfficialChoice(OfficialScroll);
  // A missing official choice always fails. A 0 passes unless the player has to build this part,
  // and then it must be full.
  const auto is_complete = [](std::optional<uint32_t> official, bool is_own, bool is_full) {
    return official && (*official != 0 || !is_own || is_full);
  };
  // The deck is checked first, so its hint is the one shown when both parts are incomplete.
  if (!is_complete(deck, OwnDeck(*curBrawlData), Chosen().BBrawlIsScrollToLimit)) return ShowHint("WarningBrawlScroll");
  if (!is_complete(team, OwnTeam(*curBrawlData), Chosen().BBrawlIsHeroToLimit)) return ShowHint("WarningBrawlHero");
  // Both values exist here, since is_complete refuses an empty one. They are copied into the
  // callback because these locals may be gone when it runs.
  LeaveForBattle([team = *team, deck = *deck] {
    RecordFight({.match = Protocol::BrawlMatch});
    MatchRequests::SendPVPJoinMatchReq(0, 0, Protocol::BrawlMatch, false, "", team, deck, 0, false);
    MessageSend::WaitForAnswer(Protocol::PID_JOIN_MATCH_REQ);
  });
}

void BrawlMgr::JoinMatchRes() {
  // Reset before the panel appears, so that it doesn't show the time of an earlier wait.
  UI_PvPWaitingPanel::Instance()->ResetTimer();
  UI_PvPWaitingPanel::Instance()->Show();
}

void BrawlMgr::EnterEditorCanvas(eEditorState editorState) {
  if (curBrawlData && editorCanvas.Open(object())) editorCanvas->ShowEditorPanel(editorState, CanChoose(editorState));
}

void BrawlMgr::CloseEditor() {
  editorCanvas.Close();
  // The editor may have changed the team or the chosen row, and the portraits follow at once.
  if (rootCanvas) rootCanvas->SetHeadIcon(OwnHeroes());
}

// The team before this one is kept for RestoreTeam, in case the server refuses the new one. Call
// it before SaveTeam, and once per change: a second call would overwrite the team to go back to.
void BrawlMgr::KeepTeam(List<uint32_t> heroes) { m_last_team = std::exchange(Chosen().ListBrawlHeroInfo, heroes); }

void BrawlMgr::SaveTeam(const List<uint32_t>& heroes) {
  // The answer only says whether a save worked, not which one, so the kinds are queued in the
  // order in which they are sent.
  m_saves.push_back(eSave::Team);
  ArenaRequests::BrawlEditorTeamReq(heroes, {}, ArenaRequests::kBrawlHeroes);
}

void BrawlMgr::SaveDeck(const List<uint32_t>& cards) {
  m_saves.push_back(eSave::Deck);
  ArenaRequests::BrawlEditorTeamReq({}, cards, ArenaRequests::kBrawlScrolls);
}

// A refused deck can be saved again in the editor.
void BrawlMgr::OnSaveAnswered(bool is_saved) {
  // Each answer takes the oldest entry, which works only if answers come in the order of the
  // requests. One that arrives with nothing queued is ignored.
  if (m_saves.empty()) return;
  const eSave answered = m_saves.front();
  m_saves.erase(m_saves.begin());
  // The new team was already taken over before the answer, so a refusal has to undo it. A deck is
  // reported to the editor only on success, and only if it is still open.
  if (answered == eSave::Team && !is_saved) RestoreTeam();
  if (answered == eSave::Deck && is_saved && editorCanvas) editorCanvas->OnDeckSaved();
}

void BrawlMgr::RestoreTeam() {
  if (!curBrawlData) return;
  Chosen().ListBrawlHeroInfo = m_last_team;
  // Worked out again, because the mark still describes the refused team, and EnterBattle relies on
  // it.
  Chosen().BBrawlIsHeroToLimit = IsTeamComplete(*curBrawlData);
  if (rootCanvas) rootCanvas->SetHeadIcon(OwnHeroes());
}

void BrawlMgr::ShowLeadBoard() { UI_LobbyEvent::Instance()->OnLeadBoardClick(); }

// Redraws only the state of the first win; the rest of the screen changes through Init and
// CloseEditor.
void BrawlMgr::Redraw() { rootCanvas->ShowFirstWin(Player().GetDBStaticValue(Protocol::Daily_BrawlAwardInfo)); }

MEMBERS(BrawlMgr, Component, rootCanvas, editorCanvas, curBrawlTimeData, curBrawlData, CurBrawlData, CurBrawlTimeData,
        CheckIsOpen, SetCurBrawlModel, UpdateBrawlInfo, Show, DestoryCanvas, EnterBattle, JoinMatchRes,
        EnterEditorCanvas, CloseEditor, ShowLeadBoard, SyncEditorDataFromServer)
