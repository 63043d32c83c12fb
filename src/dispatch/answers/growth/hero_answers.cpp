// Raising heroes: stars, ranks, skills, fragments and awakening.
#include "account/account_data.h"
#include "dispatch/answers/not_built_yet.h"
#include "dispatch/routes.h"
#include "features/feature.h"
#include "features/team_select/team_select_mgr.h"
#include "net/protocol/hero.h"

namespace HeroAnswers {

void ConfigHeroSkillRes(const Protocol::ConfigHeroSkillRes& answer) {
  if (Refusal refusal{answer}) {
    refusal.Box<Protocol::HeroUpgradeError>();
  } else {
    Player().UpdateHeroSkillData(answer.heroId, answer.newSkillData);
    Feature("UI_DetailPanel").Call("UpdateCurrentPanelData");
    UI_TeamSelectMgr::Instance()->Init();
  }
  Player().UpdateTaskPointFlag();
}

const RouteTable<"HeroAnswers"> kRoutes = {
    ROUTE(PID_CONFIG_HERO_SKILL_RES, Lobby, EndsWait, ConfigHeroSkillRes),
    ROUTE(PID_HERO_UPGRADE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_HERO_RANK_UPGRADE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_HERO_SKILL_UPGRADE_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_COMPOSE_HERO_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_DISENCHANT_FRAGMENT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_UNIVERSAL_FRAGMENT_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_START_HERO_AWAKEN_TASK_RES, Lobby, EndsWait, NotBuiltYet),
    ROUTE(PID_HERO_AWAKEN_END_RES, Lobby, EndsWait, NotBuiltYet),
};

}  // namespace HeroAnswers
