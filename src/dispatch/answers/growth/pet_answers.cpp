// Pets and their talents.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/growth/role/pet_mgr.h"
#include "features/growth/role/role_mgr.h"
#include "features/growth/role/select_role.h"
#include "features/growth/role/talent_mgr.h"
#include "features/situation.h"
#include "features/tutorial/tutorial_mgr.h"
#include "net/protocol/item.h"
#include "net/protocol/match.h"
#include "services/data_analysis_helper.h"

namespace PetAnswers {

void OperateDefaultPetRes(const Protocol::OperateDefaultPetRes& answer) {
  // Pet 0 is treated like a refusal: the present default stays and no screen is refreshed.
  if (Refusal{answer} || answer.petId == 0) return;
  // Written before the screens below are told, so that they can read the new default.
  Player().RoleInfo->fairyInfo->defaultFairyId = answer.petId;
  if (auto pets = RoleMgr::Instance()) pets->OperateDefaultPetRes();
  // The panel can exist without its canvas, so both are tested.
  if (auto panel = SummonerPanel::Instance(); panel && panel->mSelectRoleCanvas) panel->mSelectRoleCanvas->InitData();
  // The step moves on only while the tutorial stands at the unlocking of pets; changing the pet at
  // other times leaves it alone.
  if (auto tutorials = TutorialMgr::Instance();
      tutorials && tutorials->CheckSpecialStep(eTutorialSpecialStep::PetUnlock))
    tutorials->StepEvent(0);
}

void UpgradePetRes(const Protocol::UpgradePetRes& answer) {
  // Reset before the check for a refusal, or a refused upgrade would leave the flag set.
  if (auto pets = PetMgr::Instance()) pets->ResetUpgradeFlag();
  if (Refusal refusal{answer}) return refusal.HintWithCode("upgrade_pet_res Error ");
  Gains().Add(answer.subItems).PayGold(answer.subGold).Apply();
  // Called on the class and without a test for an instance, after the costs were applied.
  PetMgr::UpgradePetRes(answer);
  DataAnalysisHelper::GoldPurchaseEvent(answer.subGold, "spiritlvl");
  TellTutorial(eTutorialStep::PetUpgrade, 0);
}

void UpgradeTalentRes(const Protocol::UpgradeActorTalentRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("upgrade_actor_talent_res.error_no.{0}");
  // The spent points are booked first, so the talent screen is updated against the new balance.
  Gains().Add(answer.subPetPoints).Apply();
  TalentMgr::UpgradeTalentRes(answer);
  TellTutorial(eTutorialStep::PetTalent, 1);
}

const RouteTable<"PetAnswers"> kRoutes = {
    ROUTE(PID_OPERATE_DEFAULT_PET_RES, Lobby, EndsWait, OperateDefaultPetRes),
    ROUTE(PID_UPGRADE_PET_RES, Lobby, EndsWait, UpgradePetRes),
    ROUTE(PID_UPGRADE_ACTOR_TALENT_RES, Lobby, EndsWait, UpgradeTalentRes),
};

}  // namespace PetAnswers
