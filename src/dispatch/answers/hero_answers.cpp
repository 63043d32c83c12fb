/*
 * Ends the waiting indicator, then either shows the server's error or stores the hero's new skills
 * and has the open screens follow, and refreshes the task flag in both cases.
 */
#include "dispatch/answers/hero_answers.h"

#include "account/account_data.h"
#include "net/above.h"
#include "net/protocol/hero.h"
#include "ui/feature.h"
#include "ui/message_box_mgr.h"

void HeroAnswers::ConfigHeroSkillRes(const Protocol::ConfigHeroSkillRes& answer) {
  AboveNet().hide_waiting();
  AccountData& player = *AccountData::Instance();
  if (answer.errorCode != 0) {
    auto error = Protocol::HeroUpgradeError(answer.errorCode);
    MessageBoxMgr::Instance()->ShowServerErrorCode(Describe(error).name, NameOf(error));
  } else {
    player.UpdateHeroSkillData(answer.heroId, answer.newSkillData);
    Feature("UI_DetailPanel").Call("UpdateCurrentPanelData");
    // Team selection is set up again only where its root canvas exists.
    if (Feature teams("UI_TeamSelectMgr"); teams.Part("rootCanvas")) teams.Call("Init");
  }
  player.UpdateTaskPointFlag();
}

MEMBERS(HeroAnswers, void, ConfigHeroSkillRes)
