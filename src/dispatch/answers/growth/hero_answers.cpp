// Raising heroes: stars, ranks, skills, fragments and awakening.
#include "account/account_data.h"
#include "account/gains.h"
#include "dispatch/routes.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/look/hero_simple_panel.h"
#include "features/heroes/raising/awakening.h"
#include "features/heroes/raising/rank_up.h"
#include "features/heroes/raising/star_level_up.h"
#include "features/heroes/raising/star_result.h"
#include "features/heroes/skills/skill_level_up.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/situation.h"
#include "foundation/language_text.h"
#include "net/protocol/hero.h"
#include "services/data_analysis_helper.h"
#include "tables/tutorials.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"

namespace HeroAnswers {

// Null when the operation is empty, or names a hero whom the player doesn't hold.
HeroRecord FirstHero(const Ref<Protocol::OperateHero>& heroes) {
  // Entry 0 stands for the whole operation. The lookup goes to the heroes whom the player holds,
  // so handlers call this after applying the same operation; a hero that the answer itself brings
  // could not be found sooner.
  return heroes && !heroes->heroInfo.empty() ? OwnedHero(heroes->heroInfo[0]->heroId) : nullptr;
}

// Shows one item however many were gained, and nothing for a null or empty list. It books nothing:
// the callers have applied the gains before.
void ShowFirstItem(const Ref<Protocol::OperateItem>& gained) {
  if (gained && !gained->items.empty())
    UI_ItemReceiveMgr::Instance()->SetReceiveItem(gained->items[0]->itemId, gained->items[0]->itemNum);
}

void UpgradeHeroRes(const Protocol::HeroUpgradeRes& answer) {
  // Stands ahead of the check for a refusal, so the panel closes whether the upgrade was granted
  // or not.
  if (auto panel = LevelUpPanel::Instance()) panel->Hide();
  if (Refusal refusal{answer}) {
    // A lack of gold gets the hint about missing resources; the remaining codes get a message box.
    if (refusal.code != Protocol::HeroUpgrade_Gold_Not_Enough_Error) return refusal.Box<Protocol::HeroUpgradeError>();
    return HintMgr::Instance()->ShowResNotEnough(Protocol::Type_Gold, 0);
  }
  // Gained and spent items both go through Add, which isn't told the direction here; only
  // currencies have Pay calls of their own.
  Gains().Add(answer.opHero).PayGold(answer.subGold).Add(answer.opItem).Apply();
  const HeroRecord hero = FirstHero(answer.opHero);
  // What was applied above stays applied. An answer that names no held hero merely skips the
  // effect, the tutorial and the skill slots.
  if (!hero) return;
  if (auto result = LevelUpEffectMgr::Instance()) {
    result->ShowLevelUp(hero);
    // The tutorial hears of the upgrade only where the effect screen exists, while the skill slots
    // below are filled either way.
    TellTutorial(eTutorialStep::UpgradeHero, 0);
  }
  Player().AutoFillHeroSkillSlots(hero->heroId);
}

void UpgradeHeroRankRes(const Protocol::HeroRankUpgradeRes& answer) {
  if (Refusal refusal{answer}) {
    // Codes 1 to 6 have a hint, both ends included: 6 still shows one, 7 ends here with none. A
    // refusal returns in either case, so nothing is paid.
    if (refusal.code >= 1 && refusal.code <= 6) refusal.Hint("HeroRankUpgradeError:{0}");
    return;
  }
  Gains()
      .Add(answer.opHero)
      .Add(answer.costItems)
      .PayDiamond(answer.costDiamond)
      .PayDust(answer.costDust)
      .PayGold(answer.costGold)
      .Apply();
  // Comes after Apply, so that the check sees the hero's new rank and what is left of the items.
  if (auto details = UI_DetailPanel::Instance()) details->CheckShowWakeUpPoint();
  // The result screen needs both a held hero and its manager. The tutorial and the gold event
  // below depend on neither, unlike the level upgrade, where a missing hero ends the handler.
  if (auto hero = FirstHero(answer.opHero); hero && RankUpResultMgr::Instance())
    RankUpResultMgr::Instance()->Show(hero);
  TellTutorial(eTutorialStep::StrengthenHero, 0);
  DataAnalysisHelper::GoldPurchaseEvent(answer.costGold, "enchant");
}

// A refusal doesn't return early, because the task flag is refreshed on both paths. A granted
// answer without skill data leaves the hero's skills as they were.
void ConfigHeroSkillRes(const Protocol::ConfigHeroSkillRes& answer) {
  if (Refusal refusal{answer})
    refusal.Box<Protocol::HeroUpgradeError>();
  else if (answer.newSkillData)
    Player().UpdateHeroSkillData(answer.heroId, answer.newSkillData);
  Player().UpdateTaskPointFlag();
}

void HeroSkillUpgradeRes(const Protocol::HeroSkillUpgradeRes& answer) {
  if (Refusal refusal{answer}) return refusal.IfLost(&SkillLevelUpMgr::Hide).Box<Protocol::HeroUpgradeError>();
  // Skill data may be missing from a granted answer; the friendship and the costs are taken over
  // regardless.
  if (answer.newSkillData) Player().UpdateHeroSkillData(answer.heroId, answer.newSkillData);
  Player().UpdateHeroFriendShip(answer.heroId, answer.newFriendship);
  Gains().Add(answer.opItem).PayGold(answer.subGold).PayDiamond(answer.subDiamond).Apply();
  // The index of the upgraded skill isn't in the effect's input from the answer but comes from the
  // detail panel. Without that panel there is no effect, and the tutorial step isn't told either.
  if (auto details = UI_DetailPanel::Instance()) {
    SkillLevelUpMgr::Instance()->Hide();
    SkillLevelUpEffectMgr::Instance()->Show(answer.heroId, details->currentSkillIndex);
    TellTutorial(eTutorialStep::UpgradeSkill, 0);
  }
  DataAnalysisHelper::GoldPurchaseEvent(answer.subGold, "skillupg");
}

void ComposeHeroRes(const Protocol::ComposeHeroRes& answer) {
  if (Refusal refusal{answer}) return refusal.IfLost(&HeroSimplePanel::DestroyCanvas).Box<Protocol::HeroUpgradeError>();
  // New heroes go through AddAsNew and the spent items through Add, in one Apply. This must
  // precede the lookup below, which searches the heroes already held.
  Gains().AddAsNew(answer.addHeros).Add(answer.subItems).Apply();
  // The simple card goes before the reveal is shown, and it goes even if the answer names no hero.
  if (auto card = HeroSimplePanel::Instance()) card->DestroyCanvas();
  const HeroRecord hero = FirstHero(answer.addHeros);
  if (!hero) return;
  if (auto reveal = HeroShowPanel::Instance()) reveal->Show(hero);
  DataAnalysisHelper::ComposeHero(hero->heroId);
}

void DisEnchantFragmentRes(const Protocol::DisenchantFragmentRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("disenchant_fragment_res");
  // The fragments taken and the items given in return are applied together; only the items given
  // are then shown.
  Gains().Add(answer.subFragement).Add(answer.addItems).Apply();
  ShowFirstItem(answer.addItems);
}

void UniversalFragmentRes(const Protocol::UniversalFragmentRes& answer) {
  // Fetched before the check because both outcomes use it: a refusal resets its flag, a success
  // refreshes its popup.
  auto panel = LevelUpPanel::Instance();
  if (Refusal refusal{answer}) {
    if (panel) panel->UseUniversalUpgrade = false;
    return refusal.HintWithCode("Universal_Fragment_res");
  }
  Gains().Add(answer.addFragement).Add(answer.subFragement).Apply();
  // Without the panel the fragments are still booked above, but nothing is shown for them.
  if (!panel) return;
  panel->UpdateUniversalFragmentPopup();
  ShowFirstItem(answer.addFragement);
}

void StartHeroAwakenTaskRes(const Protocol::StartHeroAwakenTaskRes& answer) {
  // A refusal ends here without a hint of its own, as it does for the end of the awakening below.
  if (Refusal{answer}) return;
  Gains().Add(answer.updateHero).Apply();
  HintMgr::Instance()->ShowDebug(HeroName(answer.heroId) + LanguageText("ClientLang_144"));
}

void HeroAwakenEndRes(const Protocol::HeroAwakenEndRes& answer) {
  if (Refusal{answer}) return;
  // The diamonds have an Apply of their own because ShowReceived presents what that Apply returns.
  // The hero and the item follow in a second one, which stays out of the presentation.
  ShowReceived(Gains().Diamond(answer.addDiamond).Apply());
  Gains().Add(answer.updateHero).Add(answer.subItem).Apply();
  // Asked after the hero was updated, so the awakened state is the new one. The screen appears
  // only if the answer carried a hero and that hero now counts as awakened.
  if (auto tab = HeroWakeUpMgr::Instance(); tab && answer.updateHero && IsHeroAwakened(answer.heroId))
    tab->ShowWakeUpCom(answer.heroId);
}

// Binds each message id to its handler. A new handler needs a row here, or this table won't lead
// any message to it.
const RouteTable<"HeroAnswers"> kRoutes = {
    ROUTE(PID_CONFIG_HERO_SKILL_RES, Lobby, EndsWait, ConfigHeroSkillRes),
    ROUTE(PID_HERO_UPGRADE_RES, Lobby, EndsWait, UpgradeHeroRes),
    ROUTE(PID_HERO_RANK_UPGRADE_RES, Lobby, EndsWait, UpgradeHeroRankRes),
    ROUTE(PID_HERO_SKILL_UPGRADE_RES, Lobby, EndsWait, HeroSkillUpgradeRes),
    ROUTE(PID_COMPOSE_HERO_RES, Lobby, EndsWait, ComposeHeroRes),
    ROUTE(PID_DISENCHANT_FRAGMENT_RES, Lobby, EndsWait, DisEnchantFragmentRes),
    ROUTE(PID_UNIVERSAL_FRAGMENT_RES, Lobby, EndsWait, UniversalFragmentRes),
    ROUTE(PID_START_HERO_AWAKEN_TASK_RES, Lobby, EndsWait, StartHeroAwakenTaskRes),
    ROUTE(PID_HERO_AWAKEN_END_RES, Lobby, EndsWait, HeroAwakenEndRes),
};

}  // namespace HeroAnswers
