/*
 * Notes a coming fight in the lobby and leads the player to it. PrepareFight goes by way of team
 * selection, while EnterLevel sends the join request itself; both record through RecordFight.
 */
#include "features/shared/prepare_fight.h"

#include "account/account_data.h"
#include "dispatch/requests/match_requests.h"
#include "features/cards/scroll_mgr.h"
#include "features/team_select/team_select_mgr.h"
#include "net/protocol/deck.h"
#include "net/protocol/statistics.h"
#include "ui/ui_lobby_singleton.h"

void RecordFight(const Fight& fight) {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.CurLevelID = fight.level;
  lobby.CurMatchType = fight.match;
  lobby.PVEType = fight.type;
  lobby.CurrentChannel = fight.channel;
  lobby.CurTowerId = fight.tower_floor;
  // Keeps the highest floor as it stands before this fight. A fight with floor 0 leaves the
  // earlier value alone.
  if (fight.tower_floor != 0) lobby.LastMaxTowerFloor = uint32_t(Player().GetDBStaticValue(Protocol::MaxTowerFloor));
}

void PrepareFight(const Fight& fight) {
  RecordFight(fight);
  using eEditorType = UI_TeamSelectMgr::eEditorType;
  const eEditorType editor = fight.type == Protocol::MultipleTeamPVE ? eEditorType::MultipleTeam : eEditorType::Normal;
  UI_TeamSelectMgr::Instance()->Show(true, fight.offers_editors, fight.offers_editors, false, editor);
}

void LeaveForBattle(std::function<void()> enter) {
  auto decks = UI_ScrollMgr::Instance();
  // Without a deck manager there is no deck to leave, so the battle is entered at once.
  decks ? decks->LeaveDeck(std::move(enter)) : enter();
}

void EnterLevel(uint32_t level) {
  constexpr uint32_t kFirstTeam = 0, kFirstPet = 1;
  const auto team = Player().GetTeamInfo(kFirstTeam);
  MatchRequests::SendPVEJoinMatchReq(kFirstTeam, team ? team->scrollSetIndex : 0, kFirstPet, level,
                                     Protocol::Normal_Pve, 0, 0);
  // The defaults of Fight match the Normal_Pve request above and also clear an earlier channel and
  // tower floor.
  RecordFight({.level = level});
  UILobbySingleton::Instance()->MapBookSelectState = eMapBookSelectState::Adv;
}
