/*
 * Passes questions about heroes and teams on to the event's model, the lobby and the guild battle
 * panel, and keeps no state itself. CurrentName and CurrentTeam both go through CurrentIndex, so
 * they speak of the same team.
 */
#include "features/teams/mode_rules.h"

#include "account/account_data.h"
#include "features/guild/boss/guild_battle_panel.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "foundation/language_text.h"
#include "net/protocol/deck.h"
#include "ui/ui_lobby_singleton.h"

bool EventTeams::IsBeingEntered() {
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  return lobby.CurMatchType == Protocol::PveMatch && lobby.PVEType == Protocol::MultipleTeamPVE;
}

int32_t EventTeams::Chapter() { return TeamEvent().GetServerCurrentChater(); }

int32_t EventTeams::CurrentIndex() { return TeamEvent().m_CurrentTeamIndex; }

// The index starts at 0 while the name counts from 1, so the team at index 0 is shown with a 1.
std::string EventTeams::CurrentName() { return Format("{0}{1}", LanguageText("MutiShow06"), CurrentIndex() + 1); }

Ref<Protocol::DBTeamInfo> EventTeams::CurrentTeam() { return TeamEvent().GetCurrentDBTeamInfo(CurrentIndex()); }

Ref<Protocol::DBHeroInfo> EventTeams::Hero(uint32_t heroId) {
  return heroId != 0 ? TeamEvent().GetMultipleTeamDbh(heroId) : nullptr;
}

bool EventTeams::LendsHero(uint32_t heroId) { return TeamEvent().CheckFreeHero(heroId); }
bool EventTeams::IsInAnotherTeam(uint32_t heroId) { return TeamEvent().CheckUsedHero(heroId); }

bool HasFoughtGuildBoss(uint32_t heroId) { return GuildBattlePanel::Instance()->CheckIsUsedHero(heroId); }

void LookAtHero(const Ref<Protocol::DBHeroInfo>& hero) {
  // Rank, stars and skin come from the record passed in, so a lent hero appears as the mode
  // supplies it.
  if (hero) HeroPanel::Instance()->LoadLookHeroCanvas(hero->heroId, hero->rankLv, hero->starLevel, hero->currentSkin);
}
