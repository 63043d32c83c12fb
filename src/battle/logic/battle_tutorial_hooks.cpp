#include "battle/logic/battle_hooks.h"
#include "features/feature.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/tutorial/tutorial_mgr.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

constexpr char kFake[] = "BattleTutorial_FakeBattle", kFirst[] = "BattleTutorial_FirstBattle",
               kSecond[] = "BattleTutorial_SecondBattle", kThird[] = "BattleTutorial_ThirdBattle",
               kFourth[] = "BattleTutorial_FourBattle", kFifth[] = "BattleTutorial_FiveBattle",
               kSixth[] = "BattleTutorial_SixBattle", kBranch[] = "BattleTutorial_BranchBattle";
constexpr uint32_t kFakeBattleHero = 101, kSixthBattleHero = 102, kFakeBattleDialog = 9006;

// A tutorial script, and the values of its `curState` in which it reacts: the places of its steps, counted from 0.
struct Reaction {
  const char* script;
  std::vector<int64_t> states;  // empty: in all
  bool all_but = false;
};

bool IsAt(const Feature& script, int64_t state) { return script && Feature::Number(script.Get("curState")) == state; }

// Only the first script that is there is asked. False where there is none.
bool TellFirst(const char* operation, const std::vector<Reaction>& reactions) {
  for (const Reaction& reaction : reactions) {
    const Feature script(reaction.script);
    if (!script) continue;
    const bool listed = std::ranges::any_of(reaction.states, [&script](int64_t state) { return IsAt(script, state); });
    if (reaction.states.empty() || listed != reaction.all_but) script.Call(operation);
    return true;
  }
  return false;
}

void ShowTipOfPhase(uint32_t heroIndex) {
  if (TellFirst("Show", {{kFirst}, {kSecond}, {kThird, {0, 1, 5, 10}}, {kFourth, {0}}, {kFifth, {0, 6, 9}}})) return;
  if (const Feature sixth{kSixth}) {
    if (IsAt(sixth, 0) && heroIndex == kSixthBattleHero) sixth.Call("Show");
  } else if (IsAt(Feature(kFake), 0)) {
    if (heroIndex == kFakeBattleHero)
      DialogMgr::Instance()->Show(
          kFakeBattleDialog, [] { Feature(kFake).Call("Show"); }, false);
  } else {
    TellFirst("Show", {{kFake, {3, 9}}, {kBranch, {0}}});
  }
}

}  // namespace

bool BattleTutorialHooks::OnOpeningShown() { return TellFirst("Show", {{kFirst}}); }

void BattleTutorialHooks::OnOwnPhaseStart(uint32_t heroIndex) {
  ShowTipOfPhase(heroIndex);
  Feature("TutorialBattleMgr").Call("CheckShowScrollTip");
}

void BattleTutorialHooks::OnSkillSent() {
  TellFirst("Complete", {{kFake, {2, 8, 13}}});
  TellFirst("Complete", {{kFirst}, {kSecond}, {kThird, {11}, true}, {kFourth}, {kFifth}});
}

void BattleTutorialHooks::OnScrollSent() {
  TellFirst("Complete",
            {{kFake, {5, 7, 12}}, {kSecond}, {kThird, {11}, true}, {kFourth, {2}, true}, {kFifth, {10}, true}});
}

void BattleTutorialHooks::OnScrollShown() {
  TellFirst("Show", {{kFake, {6, 8, 13}}, {kSecond, {4, 5}}, {kThird, {3, 8}}, {kFifth, {4, 8}}});
}

bool BattleTutorialHooks::OnWaitPressed() { return TellFirst("Show", {{kSecond}, {kThird}}); }

void BattleTutorialHooks::OnSwitchPressed() {
  TellFirst("Complete", {{kSecond, {1}}, {kThird, {11}, true}, {kFifth, {10}, true}, {kFake, {4, 10}}});
}

void BattleTutorialHooks::OnCardTips(bool shown) {
  if (Feature("TutorialBattleMgr")) TutorialMgr::Instance()->ResetBattleTipParent(shown);
}

bool BattleTutorialHooks::IsFakeBattle() { return bool(Feature(kFake)); }

void BattleTutorialHooks::OnBattleInfo() {
  const Live<TutorialMgr>& tutorials = TutorialMgr::Instance();
  if (!tutorials) return;
  if (tutorials->CheckInTutorial()) tutorials->CloseAllTip();
  if (!tutorials->CheckSpecialStep(eTutorialSpecialStep::Start)) return;
  tutorials->StepFinished();
  if (HeroShowPanel::IsNull()) return;
  HeroShowPanel::Instance()->DestroyCanvas();
  // The opening's summon has put both panels on the tutorial's own object.
  const std::vector components(tutorials->object()->components().begin(), tutorials->object()->components().end());
  for (Component* component : components)
    if (const ClassInfo* info = ClassOf(*component);
        info == FindClass("LotteryPanel") || info == FindClass("HeroShowPanel"))
      Destroy(component);
}

void BattleTutorialHooks::OnBattleWon() {
  const Live<TutorialMgr>& tutorials = TutorialMgr::Instance();
  if (!tutorials || !tutorials->CheckStep({eTutorialStep::ShopSummon, eTutorialStep::Task, eTutorialStep::GetItem}))
    return;
  tutorials->SendTutorialStepToServer(false);
  tutorials->StepFinished();
}

void BattleTutorialHooks::OnLevelPassed() { Feature("TutorialBattleMgr").Call("DataAnalysisBattlePass"); }
