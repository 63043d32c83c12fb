/*
 * Picks the lobby panel that opens after a battle and starts the change to the lobby scene.
 * AfterBattle applies the experience, has ChoosePanel decide by match type and, for PvE, by the
 * first fitting table row, and then loads the lobby; ToPanel takes a panel from its caller
 * instead. The decision travels in the player's lobbyOpenPanelEnum and in fields of
 * UILobbySingleton, which are written before the scene change is requested.
 */
#include "battle/results/way_back.h"

#include "account/account_data.h"
#include "battle/logic/battle_define.h"
#include "battle/logic/battle_hooks.h"
#include "battle/results/battle_result_mgr.h"
#include "battle/results/fought_level.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "features/situation.h"
#include "features/tutorial/tutorial_mgr.h"
#include "net/protocol/battle.h"
#include "ui/ui_lobby_singleton.h"

namespace {

bool IsGardenFight(const FoughtLevel& level) { return level.awardedId == BattleHooks::GardenTrainingLevel(); }
bool IsTrainingFight(const FoughtLevel& level) { return level.IsTraining(); }
bool IsEventFight(const FoughtLevel& level) { return level.IsActivityStage(); }
// Turns a battle type into a plain function, so that it can stand in the `fits` pointer of a table
// row.
template <BattleType type>
bool IsFightOf(const FoughtLevel& level) {
  return level.Is(type);
}

// An empty `daily` or `map` means that the lobby's matching field keeps its value, which differs
// from writing DailyType::none.
struct Destination {
  Protocol::PveType type;
  bool (*fits)(const FoughtLevel&);  // null fits every level
  LobbyOpenPanel panel;
  std::optional<DailyType> daily = {};
  std::optional<eMapBookSelectState> map = {};
};

// The first row that fits is used. For a type without a row the lobby's state stays as it is.
const Destination kDestinations[] = {
    {Protocol::Normal_Pve, IsEventFight, LobbyOpenPanel::ACTIVITY_PANEL, {}, eMapBookSelectState::Adv},
    {Protocol::Normal_Pve, IsGardenFight, LobbyOpenPanel::Garden_PANEL},
    {Protocol::Normal_Pve, IsFightOf<BattleType::JiPan>, LobbyOpenPanel::DAILY_PANEL, DailyType::jiban},
    {Protocol::Normal_Pve, IsTrainingFight, LobbyOpenPanel::MANMACHINE_PANEL},
    {Protocol::Normal_Pve, IsFightOf<BattleType::BranchLine>, LobbyOpenPanel::BRANCH_PANEL},
    {Protocol::Normal_Pve, IsFightOf<BattleType::MultipleTeam>, LobbyOpenPanel::MULTIPLETEAM},
    {Protocol::Normal_Pve, nullptr, LobbyOpenPanel::ADVENTURE_PANEL, {}, eMapBookSelectState::Adv},
    {Protocol::GoldChallenge, nullptr, LobbyOpenPanel::DAILY_PANEL, DailyType::none},
    {Protocol::FragmentChallenge, nullptr, LobbyOpenPanel::DAILY_PANEL},
    {Protocol::College, nullptr, LobbyOpenPanel::ADVENTURE_PANEL, {}, eMapBookSelectState::College},
    {Protocol::InifiniteEvent, IsFightOf<BattleType::ShenYuan>, LobbyOpenPanel::DAILY_PANEL, DailyType::shenyuan},
    {Protocol::InifiniteEvent, IsFightOf<BattleType::Demon>, LobbyOpenPanel::DAILY_PANEL, DailyType::mowang},
    {Protocol::InifiniteEvent, nullptr, LobbyOpenPanel::BRANCH_PANEL},
    {Protocol::TowerEvent, nullptr, LobbyOpenPanel::DAILY_PANEL, DailyType::silianta},
    {Protocol::ActEvent, nullptr, LobbyOpenPanel::ACTION_PANEL},
    {Protocol::GuildBatlle, nullptr, LobbyOpenPanel::GUILDBATTLE_PANEL},
    {Protocol::MultipleTeamPVE, nullptr, LobbyOpenPanel::MULTIPLETEAM},
};

// Row order matters within a type: an event level that also counts as training goes to
// ACTIVITY_PANEL, because that row stands first. A row with a null `fits` takes whatever is left,
// so it has to be the last of its type; a row added below it would not be reached.
void ChoosePvePanel(const FoughtLevel& level) {
  auto found = std::ranges::find_if(
      kDestinations, [&](const Destination& row) { return row.type == level.type && (!row.fits || row.fits(level)); });
  if (found == std::end(kDestinations)) return;
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  Player().lobbyOpenPanelEnum = found->panel;
  // FragmentChallenge has no `daily`, so dailyType stays as it was, while GoldChallenge sets it to
  // none.
  lobby.dailyType = found->daily.value_or(lobby.dailyType);
  lobby.MapBookSelectState = found->map.value_or(lobby.MapBookSelectState);
  if (auto tutorials = TutorialMgr::Instance();
      level.type == Protocol::Normal_Pve && tutorials && tutorials->CheckInTutorial())
    tutorials->UpdateCurStepData();
}

// The range test relies on the order of the enum: a value added between NormalMatch and
// BalanceMatch would count as an arena match unless it is excluded here, as FriendMatch is.
bool IsEnteredFromTheArena(Protocol::MatchType match) {
  return match >= Protocol::NormalMatch && match <= Protocol::BalanceMatch && match != Protocol::FriendMatch;
}

void LoadLobby() {
  UILoadingSceneSingleton::Instance()->GoToScene(BattleDefine::sLobbyScene, false);
  BattleResultMgr::Instance()->DestroyCanvas();
}

}  // namespace

// A match that is neither PvE nor from the arena, such as FriendMatch, leaves the panel as it was.
// The forced tutorial is tested last because it overrides whatever was chosen above.
void WayBack::ChoosePanel(const Protocol::BattleEndNotify& end) {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  if (lobby.CurMatchType == Protocol::PveMatch)
    ChoosePvePanel(FoughtLevel(end));
  else if (IsEnteredFromTheArena(lobby.CurMatchType))
    Player().lobbyOpenPanelEnum = LobbyOpenPanel::PVP_PANEL;
  if (!InForcedTutorial()) return;
  lobby.dailyType = DailyType::none;
  lobby.MapBookSelectState = eMapBookSelectState::Model;
  Player().lobbyOpenPanelEnum = LobbyOpenPanel::NONE;
}

void WayBack::AfterBattle(const Protocol::BattleEndNotify& end) {
  BattleResultMgr::Instance()->ApplyExp();  // a new level may open a lesson, which ChoosePanel looks for
  ChoosePanel(end);
  LoadLobby();
}

// Marks the match as PvE and resets the map state, so that neither is carried over from the
// previous battle. dailyType is left alone, and no experience is applied here.
void WayBack::ToPanel(LobbyOpenPanel panel) {
  UILobbySingleton::Instance()->CurMatchType = Protocol::PveMatch;
  UILobbySingleton::Instance()->MapBookSelectState = eMapBookSelectState::Model;
  Player().lobbyOpenPanelEnum = panel;
  LoadLobby();
}

MEMBERS(WayBack, void, AfterBattle, ToPanel, ChoosePanel)
