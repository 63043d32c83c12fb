/*
 * Runs the team selection screen from opening to the join request and back out of a cancelled
 * wait. Show stores the options and calls Init, which takes the team index from the lobby, applies
 * the editor type and draws heroes and deck. Clicks on tabs only change m_uiTeamIndex here;
 * EnterBattle checks the team and writes the index back to the lobby before it sends the request.
 * EndWait undoes what entering did to the screen. DestoryCanvas reports the final choice to a
 * room, if there is one.
 */
#include "features/team_select/team_select_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "boot/resources/bundle_res_mgr.h"
#include "dispatch/requests/match_requests.h"
#include "engine/preferences.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "features/friends/friend_challenge.h"
#include "features/pvp/rooms/room_mgr.h"
#include "features/shared/prepare_fight.h"
#include "features/situation.h"
#include "features/team_select/team_select_canvas.h"
#include "features/team_select/team_select_scroll_mgr.h"
#include "features/team_select/team_slots.h"
#include "features/team_select/wait_panels.h"
#include "features/teams/mode_rules.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "net/protocol/deck.h"
#include "net/protocol/match.h"
#include "services/data_analysis_helper.h"
#include "tables/levels.h"
#include "tables/pets.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/message_box_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

constexpr int kBannedScrollText = 51;
constexpr int kCalledOffBox = 104;
constexpr uint32_t kJoiningPet = 1;  // the server takes the role's default pet, whatever is sent

bool Lists(const List<uint32_t>& ids, uint32_t id) { return std::ranges::find(ids, id) != ids.end(); }

void RememberTeam(uint32_t index) { Preferences().SetText("CurTeamIndex", std::to_string(index)); }

// May be null, so callers test the row before they read it.
RowRef<LevelStaticData> PreparedLevel() { return LevelRow(UILobbySingleton::Instance()->CurLevelID); }

}  // namespace

void UI_TeamSelectMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestoryCanvas(); });
}

// The options are stored before Init because it reads them. Lists that a caller omits arrive
// empty, which clears the bans and free cards of the previous opening.
void UI_TeamSelectMgr::Show(bool isPVE, bool showPgBtn, bool showSlBtn, bool showPvPWaiting, eEditorType type,
                            List<uint32_t> freeScrolls, List<uint32_t> banHeros, List<uint32_t> banScrolls) {
  m_bPVEState = isPVE;
  m_bShowPgBtn = showPgBtn;
  m_bShowSlBtn = showSlBtn;
  m_bShowPvPWaiting = showPvPWaiting;
  m_eEditorType = type;
  m_FreeScrolls = std::move(freeScrolls);
  m_BanHeros = std::move(banHeros);
  m_BanScrolls = std::move(banScrolls);
  if (rootCanvas.Open(object())) {
    SetShown(rootCanvas->TeamSelectPanel, true);  // the wait for an earlier match may hide it
    SetShown(rootCanvas->m_BtnEnterBattle, true);
  }
  Init();
  // Init has just set m_uiTeamIndex, so this records the state at opening, against which TellRoom
  // later looks for changes. A missing team counts as deck 0.
  editTeamIndex = int32_t(m_uiTeamIndex);
  auto team = Player().GetTeamInfo(editTeamIndex);
  editScrollIndex = team ? int32_t(team->scrollSetIndex) : 0;
}

void UI_TeamSelectMgr::ShowWithoutEntry() {
  Show(true, true, true, false);
  // Show turns the button on, so it can only be hidden afterwards.
  if (rootCanvas) SetShown(rootCanvas->m_BtnEnterBattle, false);
}

// Also called by UseFreeScroll while the screen is open. It replaces m_uiTeamIndex with the
// lobby's value, which a tab click doesn't update.
void UI_TeamSelectMgr::Init() {
  if (!rootCanvas) return;
  rootCanvas->ShowEditorButtons(m_bShowPgBtn, m_bShowSlBtn);
  UI_PvPWaitingPanel& wait = *UI_PvPWaitingPanel::Instance();
  wait.ResetTimer();
  m_bShowPvPWaiting ? wait.Show() : wait.DestroyCanvas();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Ready);

  m_uiTeamIndex = UILobbySingleton::Instance()->CurTeamIndex;
  // These three go back to their defaults because an earlier editor type may have changed them: a
  // prescribed team shows the first two, the guild hides the tabs. SetEditorState must therefore
  // come after them.
  SetShown(rootCanvas->staticTeamObject, false);
  SetShown(rootCanvas->disabledPetImage, false);
  SetShown(rootCanvas->m_objTeamTogGroup, true);
  rootCanvas->ShowDefaultPet();
  SetEditorState();
}

void UI_TeamSelectMgr::SetEditorState() {
  switch (m_eEditorType) {
    case eEditorType::Normal:
      SetNormalEditorState();
      break;
    case eEditorType::GuildBattle:
      SetGuildEditorState();
      break;
    case eEditorType::MultipleTeam:
      SetMultipleTeamEditorState();
      break;
  }
  // Drawn last, since the normal state may have moved m_uiTeamIndex to 0.
  ShowTeam();
}

// A level with m_uiIsSetTeam 1 locks the tabs and the summoner button and works with team 0.
// Otherwise the summoner can be changed in levels but not in matches.
void UI_TeamSelectMgr::SetNormalEditorState() {
  if (auto level = PreparedLevel(); level && level->m_uiIsSetTeam == 1) {
    m_uiTeamIndex = 0;
    SetShown(rootCanvas->disabledPetImage, level->m_bNoPet);
    SetSummonerBtnState(false);
    rootCanvas->SetStaticTeam();
  } else {
    SetSummonerBtnState(m_bPVEState);
    UI_PvPFriendWaitingPanel::Instance()->DestroyCanvas();
  }
}

void UI_TeamSelectMgr::SetGuildEditorState() {
  SetShown(rootCanvas->m_objTeamTogGroup, false);
  SetSummonerBtnState(true);
}

void UI_TeamSelectMgr::SetMultipleTeamEditorState() {
  rootCanvas->SetMultipleTeamStatic();
  SetSummonerBtnState(false);
}

void UI_TeamSelectMgr::SetSummonerBtnState(bool bCanUse) { SetUsable(rootCanvas->changeSummonerBtn, bCanUse); }

// Null if the player has no team at that index; the deck part accepts that and shows nothing.
Ref<Protocol::DBTeamInfo> UI_TeamSelectMgr::ChosenTeam() const {
  return m_eEditorType == eEditorType::MultipleTeam ? EventTeams::CurrentTeam()
                                                    : Player().GetTeamInfo(int32_t(m_uiTeamIndex));
}

void UI_TeamSelectMgr::ShowHeroes() {
  auto level = PreparedLevel();
  TeamSelect_TeamInfo& slots = *rootCanvas->m_TeamInfo;
  if (m_eEditorType == eEditorType::MultipleTeam) return slots.MulitpleTeamInit();
  // The editor type is tested too, so that a leftover level can't replace the heroes of a guild
  // battle.
  if (m_eEditorType == eEditorType::Normal && level && level->m_uiIsSetTeam == 1)
    return slots.InitStaticInfo(level->dbhList);
  slots.Init(m_uiTeamIndex);
  // Only reached for the player's own teams: ShowTabs with an index makes the tabs usable, which
  // would undo the lock on prescribed and event teams.
  InitToggleState();
}

void UI_TeamSelectMgr::ShowTeam() {
  if (!rootCanvas) return;
  ShowHeroes();
  // The guild's opener leaves the level of an earlier battle in the lobby's state.
  auto level = m_eEditorType == eEditorType::GuildBattle ? nullptr : PreparedLevel();
  const bool is_prescribed = level && level->m_uiIsSetCard == 1;
  TeamSelectScrollMgr& decks = *TeamSelectScrollMgr::Instance();
  // Passing no team for a prescribed deck hides the player's deck panels and makes the later
  // Redraw of the deck part do nothing. The level's cards then go into rows of their own.
  decks.UpdateScrollsByID(is_prescribed ? nullptr : ChosenTeam(), m_eEditorType == eEditorType::MultipleTeam
                                                                      ? EventTeams::CurrentIndex()
                                                                      : int32_t(m_uiTeamIndex));
  if (is_prescribed) decks.UpdateScrollInternal(level->m_uiSpecialScroll);
  SetShown(rootCanvas->staticScrollCardsPanel, is_prescribed);
}

// Unlike ShowTeam, this leaves the deck part on the panel the player has open, because it calls
// Redraw there and not UpdateScrollsByID.
void UI_TeamSelectMgr::Redraw() {
  ShowHeroes();
  rootCanvas->ShowDefaultPet();
  TeamSelectScrollMgr::Instance()->Redraw(ChosenTeam());
}

void UI_TeamSelectMgr::InitToggleState() { rootCanvas->ShowTabs(int32_t(m_uiTeamIndex)); }

void UI_TeamSelectMgr::OnToggleClick(int32_t index) {
  m_uiTeamIndex = uint32_t(index);
  ShowTeam();
}

// Changes nothing unless the screen is open, the player owns the pet and the pet has a table row.
void UI_TeamSelectMgr::UpdateFairyInfo(uint32_t fairyID) {
  auto owned = Player().GetFairyInfo(fairyID);
  auto pet = PetRow(fairyID);
  if (!rootCanvas || !owned || !pet) return;
  SetText(rootCanvas->petLevel, std::to_string(owned->level));
  SetText(rootCanvas->petName, pet->m_PetName);
  SetText(rootCanvas->summonerName, Format("{0} {1}", pet->m_NickName, pet->m_HostName));
  SetPicture(rootCanvas->summonerImage,
             LoadPicture(ProjectFolderDefine::m_strSummonerHeadBigIcon + pet->m_uiPlayerIcon + ".png"));
  SetPicture(rootCanvas->petImage,
             LoadPicture(ProjectFolderDefine::m_strPetHeadIcon + pet->m_strPetIcon + "_Ready.png"));
}

// Id 0 never counts as banned, even if the list contains it.
bool UI_TeamSelectMgr::CheckBanHero(uint32_t HeroID) const { return HeroID != 0 && Lists(m_BanHeros, HeroID); }
bool UI_TeamSelectMgr::CheckBanScroll(uint32_t ScorllID) const { return Lists(m_BanScrolls, ScorllID); }
bool UI_TeamSelectMgr::IsRootCanvasNull() const { return !rootCanvas; }

// One banned card is enough; an empty deck or an empty ban list gives false.
bool UI_TeamSelectMgr::HasBannedScroll(const Protocol::DBScrollSetInfo& deck) const {
  return std::ranges::any_of(deck.scrolls, [this](const auto& card) { return CheckBanScroll(card->scrollId); });
}

// Heroes are checked first and the first failure returns, so the player sees one hint at a time.
// With the free deck chosen, the cards of the team's own deck aren't checked.
bool UI_TeamSelectMgr::PassesBans(const Protocol::DBTeamInfo& team, const Protocol::DBScrollSetInfo& deck) const {
  if (std::ranges::any_of(team.heros, [this](uint32_t hero) { return CheckBanHero(hero); })) {
    HintMgr::Instance()->ShowDebug(FixedText("队伍中有禁用英雄！"));
    return false;
  }
  if (!m_bIsUseFreeScroll && HasBannedScroll(deck)) {
    HintMgr::Instance()->ShowClientLangDebug(kBannedScrollText);
    return false;
  }
  return true;
}

void UI_TeamSelectMgr::OnClick_EnterBattle() {
  LeaveForBattle([this] { EnterBattle(); });
}

void UI_TeamSelectMgr::EnterBattle() {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  auto team = Player().GetTeamInfo(int32_t(m_uiTeamIndex));
  auto deck = team ? Player().GetScrollSetInfo(team->scrollSetIndex) : nullptr;
  // These two fight with teams and decks of their own, and the lists are left from the last ranked opening.
  const bool has_own_team = lobby.CurMatchType == Protocol::ArenaMatch || lobby.CurMatchType == Protocol::BalanceMatch;
  // A missing team also leaves deck null, so past this line both can be dereferenced for every
  // type except arena and balance.
  if (!has_own_team && !deck) return ShowHint("TeamSelectNoDeck");
  if (!has_own_team && !PassesBans(*team, *deck)) return;

  // From here on the event's index is the one stored in the lobby, remembered and sent.
  if (EventTeams::IsBeingEntered()) m_uiTeamIndex = uint32_t(EventTeams::CurrentIndex());
  lobby.CurTeamIndex = m_uiTeamIndex;
  RememberTeam(m_uiTeamIndex);

  switch (lobby.CurMatchType) {
    case Protocol::PveMatch:
      // deck can't be null here, because a level isn't one of the two types that skip the check
      // above.
      JoinLevel(deck->id);
      break;
    case Protocol::NormalMatch:
    case Protocol::LadderMatch:
    case Protocol::FriendMatch:
    case Protocol::ChallengeMatch:
    case Protocol::ArenaMatch:
    case Protocol::BalanceMatch:
      // Arena and balance may arrive without a deck and then send 0.
      JoinMatch(deck ? uint32_t(deck->id) : 0);
      break;
    default:
      return;  // the brawl enters through its own screen
  }
  // Stops a second request while the first is pending; EndWait makes the button usable again. The
  // screen may be closed, as arena and balance enter without it.
  if (rootCanvas && !has_own_team) SetUsable(rootCanvas->m_BtnEnterBattle, false);
}

void UI_TeamSelectMgr::JoinLevel(uint32_t deck) {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  MatchRequests::SendPVEJoinMatchReq(m_uiTeamIndex, deck, kJoiningPet, lobby.CurLevelID, lobby.PVEType,
                                     lobby.CurTowerId, lobby.CurGuildBossId);
  // A reference, so each assignment below writes straight into the player's state. A type other
  // than the two tested leaves the old value. A normal level ends with ADVENTURE_PANEL, or with
  // NONE during a forced tutorial.
  LobbyOpenPanel& afterwards = Player().lobbyOpenPanelEnum;
  if (lobby.PVEType == Protocol::MultipleTeamPVE) afterwards = LobbyOpenPanel::MULTIPLETEAM;
  if (lobby.PVEType != Protocol::Normal_Pve) return;
  afterwards = LobbyOpenPanel::ADVENTURE_PANEL;
  auto tutorials = TutorialMgr::Instance();
  if (!tutorials || !tutorials->CheckInTutorial()) return;
  tutorials->UpdateCurStepData();
  if (InForcedTutorial()) {
    lobby.MapBookSelectState = eMapBookSelectState::Model;
    afterwards = LobbyOpenPanel::NONE;
  }
}

void UI_TeamSelectMgr::JoinMatch(uint32_t deck) {
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  const Protocol::MatchType type = lobby.CurMatchType;
  const bool is_ranked = type == Protocol::LadderMatch, is_friend = type == Protocol::FriendMatch,
             is_challenge = type == Protocol::ChallengeMatch;
  // Values that belong to one type are masked for the others: the channel for friends, the player
  // index for challenges, the free deck for ranked. The last matters because m_bIsUseFreeScroll
  // keeps its value after the screen closes.
  MatchRequests::SendPVPJoinMatchReq(
      m_uiTeamIndex, deck, type, false, is_friend ? lobby.CurrentChannel.value_or("") : "", 0, 0,
      is_challenge ? lobby.UiCurrentChallengePlayerIndex : 0, is_ranked && m_bIsUseFreeScroll);
  if (is_friend) {
    // Hidden and not closed, so that EndWait can bring the same screen back with its choices. A
    // challenge opens neither wait panel.
    if (rootCanvas) SetShown(rootCanvas->TeamSelectPanel, false);
    UI_PvPFriendWaitingPanel::Instance()->Show();
  } else if (!is_challenge) {
    UI_PvPWaitingPanel::Instance()->ResetTimer();
    UI_PvPWaitingPanel::Instance()->Show();
  }
  // Incremented before it is reported, so the first ranked entry counts as 1.
  if (is_ranked) DataAnalysisHelper::RankMatchEnterToday(++rankMatchCount);
}

void UI_TeamSelectMgr::EndWait() {
  // The wait panels are closed even without a screen, since arena and balance can wait with none
  // open.
  if (rootCanvas) {
    SetShown(rootCanvas->TeamSelectPanel, true);
    SetUsable(rootCanvas->m_BtnEnterBattle, true);
  }
  UI_PvPFriendWaitingPanel::Instance()->DestroyCanvas();
  UI_PvPWaitingPanel::Instance()->DestroyCanvas();
}

// After a ranked or normal match the screen stays open, ready for another try. Brawl and balance
// close it as well.
void UI_TeamSelectMgr::PvPMatchCancelRes(Protocol::MatchType type) {
  if (type == Protocol::PveMatch || type == Protocol::ChallengeMatch) return;
  if (type == Protocol::FriendMatch) FriendChallengeMgr::Instance()->LoadFriendChallengeCanvas(false);
  EndWait();
  if (type == Protocol::BrawlMatch || type == Protocol::BalanceMatch) DestoryCanvas();
}

void UI_TeamSelectMgr::PvPFriendCancelMatchHandle(bool bCancelBySelf, std::string strParam) {
  EndWait();
  // Looks the instance up again and captures nothing, because the message box may be answered
  // after this manager is gone.
  auto close = [] {
    if (auto selection = Instance()) selection->DestoryCanvas();
  };
  if (bCancelBySelf)
    close();
  else
    MessageBoxMgr::Instance()->Show(kCalledOffBox, close, close, Literal(strParam));
}

void UI_TeamSelectMgr::TellRoom() {
  auto team = RoomMgr::IsNull() ? nullptr : Player().GetTeamInfo(int32_t(m_uiTeamIndex));
  if (!team) return;
  // Each exchange stores the new value and compares the old one with it. If the room knows team 0
  // and deck 3, and the player leaves with team 1 that also uses deck 3, EditBack gets true,
  // false, 1, 3. It is called even when both are unchanged.
  const bool changed_team = std::exchange(editTeamIndex, int32_t(m_uiTeamIndex)) != int32_t(m_uiTeamIndex);
  const bool changed_deck =
      std::exchange(editScrollIndex, int32_t(team->scrollSetIndex)) != int32_t(team->scrollSetIndex);
  if (changed_team) RememberTeam(m_uiTeamIndex);
  RoomMgr::Instance()->EditBack(changed_team, changed_deck, editTeamIndex, editScrollIndex);
}

void UI_TeamSelectMgr::DestoryCanvas() {
  // Makes repeated calls harmless: the room is told and the lobby music started only when a screen
  // was really open.
  if (!rootCanvas) return;
  TellRoom();
  rootCanvas.Close();
  BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Lobby);
}

MEMBERS(UI_TeamSelectMgr, Component, m_uiTeamIndex, rootCanvas, rankMatchCount, m_bPVEState, m_bShowPgBtn, m_bShowSlBtn,
        m_bShowPvPWaiting, m_bIsUseFreeScroll, m_eEditorType, editTeamIndex, editScrollIndex, m_BanHeros, m_BanScrolls,
        m_FreeScrolls, Show, ShowWithoutEntry, Init, ShowTeam, DestoryCanvas, IsRootCanvasNull, OnClick_EnterBattle,
        OnToggleClick, UpdateFairyInfo, CheckBanHero, CheckBanScroll, EndWait, PvPMatchCancelRes,
        PvPFriendCancelMatchHandle, SetEditorState, SetNormalEditorState, SetGuildEditorState,
        SetMultipleTeamEditorState, SetSummonerBtnState, InitToggleState)
