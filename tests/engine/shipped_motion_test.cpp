// Plays the animations that ship with the program, with plain listeners in place of the game's own classes.
#include <gtest/gtest.h>

#include "engine/animator.h"
#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/state_machine.h"
#include "engine/template.h"
#include "engine/text.h"
#include "engine/world.h"

namespace {

// Filled by the three listener classes below. It outlives a test, so each play clears it first.
std::string told;

}  // namespace

// Takes the place of the callbacks named in the controller files. MEMBERS lists m_Content, the
// text that tells one callback from another in the expected strings.
struct ShippedState : StateBehaviour {
  void OnStateEnter(Animator&, const AnimatorStateInfo&) override { told += "+" + m_Content + " "; }
  void OnStateExit(Animator&, const AnimatorStateInfo&) override { told += "-" + m_Content + " "; }
  std::string m_Content;
};
MEMBERS(ShippedState, StateBehaviour, m_Content)

struct ShippedAction : StateAction {
  void OnEnter() override {
    told += "done ";
    // Reports the action as done at once, so the state isn't held up by it.
    Finish();
  }
};
MEMBERS(ShippedAction, StateAction)

struct ShippedEvents : Component {
  void Hit(std::string effect) { told += "Hit:" + effect + " "; }
  // The argument is left out of the trace, unlike in Hit() and PetCast(), where an empty one shows
  // as "PetCast:" with nothing behind it.
  void Cast(std::string) { told += "Cast "; }
  void PetCast(std::string effect) { told += "PetCast:" + effect + " "; }
  void PetFadeOut() { told += "PetFadeOut "; }
};
MEMBERS(ShippedEvents, Component, Hit, Cast, PetCast, PetFadeOut)

namespace {

TEST(ShippedMotion, StandInsRaiseWhatABattleWaitsFor) {
  const std::pair<const char*, const char*> cases[] = {
      {"Fighter/BattleStart", "+BattleStart -BattleStart "},
      {"Fighter/Charge", "+Charge -Charge "},
      {"Fighter/Defend", "+Defend -Defend "},
      {"Fighter/Die", "+DieEnd -DieEnd "},
      {"Fighter/Enter", "+Enter -Enter "},
      {"Fighter/Hit", "+End -End "},
      {"Fighter/Idle", ""},
      {"Fighter/Leave", "+Leave -Leave "},
      {"Fighter/Skill_01", "+Skill Cast -Skill "},
      {"Fighter/Step_Back", "+End -End "},
      {"Fighter/UseScroll", "+Scroll Cast -Scroll "},
      {"Pet/Skill", "+Skill PetCast: PetFadeOut -Skill "},
  };
  // Each case has its own world, so no animation of the case before runs on into it.
  for (auto& [name, expected] : cases) {
    World world;
    Object* object = Object::Make("model");
    object->Add<ShippedEvents>();
    std::string path = std::string("StandIns/") + name + ".controller";
    std::string text = ReadFile(ContentFolder() + "/" + path).value_or("");
    // The class name is exchanged in the text, before it is parsed, so that the callbacks of the
    // file are made as ShippedState. Only the opening of the element is replaced.
    object->Add<Animator>()->SetController(
        AnimatorController::Parse(Replace(text, "<AnimatorEventCallBack", "<ShippedState"), path));
    told.clear();
    // Three seconds have to be enough for a state to be entered and left; a longer animation would
    // lack its "-" note.
    world.Run(3);
    EXPECT_EQ(told, expected) << name;
  }
}

TEST(ShippedMotion, AStandInIsFoundByTheEndOfThePath) {
  World world;
  auto idle = AnimatorController::StandIn("Fighter", "Heros/Human/Knight/Animator/Idle.controller");
  ASSERT_TRUE(idle);
  EXPECT_EQ(idle->name(), "Idle");
  // A variant with a number and without an ending finds the very same controller, not a second
  // copy. For "Dance" there is nothing to fall back on, and the answer is empty.
  EXPECT_EQ(AnimatorController::StandIn("Fighter", "Heros/Human/Knight/Animator/Idle_02"), idle);
  EXPECT_FALSE(AnimatorController::StandIn("Fighter", "Heros/Human/Knight/Animator/Dance"));
}

TEST(ShippedMotion, TemplatesNameAnimationsByPath) {
  World world;
  Object* made = Template::Parse(R"(<object>
      <object name="model" class="Animator" controller="StandIns/Fighter/Idle.controller"/>
      <object name="icon" class="TweenAnimation" what="Scale" to="2 2 1" seconds="0.5" ease="OutBack"/>
    </object>)",
                                 "Model.xml")
                     ->Make();
  // Twice the length of the tween, so that OutBack, which overshoots its goal on the way, has
  // settled on exactly 2.
  world.Run(1);
  EXPECT_EQ(made->FindBelow("model")->Get<Animator>()->State().name, "Normal");
  EXPECT_EQ(made->FindBelow("icon")->LocalScale(), Vector3(2, 2, 1));
}

TEST(ShippedMotion, CardsTellWhenTheyHaveArrivedAndGone) {
  // Plays one event of a machine in a world of its own and returns what was told, followed by the
  // height at which the card ended, cut to a whole number.
  auto play = [](const char* path, const char* event) {
    World world;
    Object* card = Object::Make("card");
    card->Add<CanvasGroup>();
    // The asset is set between Hold() and Release(), so the machine has it by the time the card is
    // let go.
    world.Hold(*card);
    auto* machine = card->Add<StateMachine>();
    std::string text = ReadFile(ContentFolder() + "/" + path).value_or("");
    // The actions of the game that the files name are exchanged for ShippedAction, which notes
    // "done " in their place.
    for (const char* action :
         {"GetScroll_CompleteAcquire", "DiscardScroll_CompleteDiscard", "TriggerTrap_CompleteShowCard"})
      text = Replace(text, action, "ShippedAction");
    machine->m_asset = StateMachineAsset::Parse(text, path);
    world.Release(*card);
    // Both goals are set whichever machine is played. Set() answers false for a variable that a
    // machine lacks, and the answer is ignored.
    machine->Set("m_vAcquireMoveDownPos", Vector3(5, 20));
    machine->Set("m_vDiscardMoveUpPos", Vector3(0, 485));
    told.clear();
    machine->SendEvent(event);
    world.Run(2);
    return told + std::to_string(int(card->LocalPosition().y));
  };
  EXPECT_EQ(play("Machines/HandCard.machine", "Acquire"), "done 20");
  EXPECT_EQ(play("Machines/HandCard.machine", "Discard"), "done 485");
  // Idle neither runs an action nor moves the card, which shows that the results above come from
  // their events.
  EXPECT_EQ(play("Machines/HandCard.machine", "Idle"), "0");
  EXPECT_EQ(play("Machines/TrapCard.machine", "Show"), "done 0");
}

}  // namespace
