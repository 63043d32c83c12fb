/*
 * Checks how an animator plays a controller: which states it enters and leaves, when it calls
 * events, how curves move an object and what a faulty file reports. Controllers are written as
 * text in each test and parsed by Play. State behaviours and event methods add to one shared
 * string, so the order between them shows. Pass runs the world in small steps, then returns that
 * string and empties it, so each expectation covers what was told since the last one.
 */
#include "engine/animator.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/log.h"
#include "engine/world.h"

// Writes down what an animator tells.
struct StateNote : StateBehaviour {
  // Static, because the behaviours are made by the parser and the tests hold no pointer to them.
  // The fixture clears it, or notes would pass from one test to the next.
  static std::string notes;
  void OnStateEnter(Animator&, const AnimatorStateInfo&) override { notes += "+" + m_text + " "; }
  void OnStateExit(Animator&, const AnimatorStateInfo&) override { notes += "-" + m_text + " "; }
  std::string m_text;
};
std::string StateNote::notes;
// Makes the member known by name, so the attribute text in a controller can fill m_text.
MEMBERS(StateNote, StateBehaviour, m_text)

struct EventNote : Component {
  void Hit(std::string text) { StateNote::notes += "Hit:" + text + " "; }
  void Done() { StateNote::notes += "Done "; }
  // Replaces the controller from within an event, while the animator is still busy with the old
  // one.
  void Swap() { Get<Animator>()->SetController(other); }
  Ref<AnimatorController> other;
};
// Events call these methods by name, so a method that isn't listed here can't be found.
MEMBERS(EventNote, Component, Hit, Done, Swap)

namespace {

struct AnimatorTest : testing::Test {
  // The members below are initialised before this body runs, the world first. The events need
  // EventNote on the animated object, and the alpha curve needs the CanvasGroup on the arm.
  AnimatorTest() {
    StateNote::notes.clear();
    object->Add<EventNote>();
    arm->Add<CanvasGroup>();
  }
  void Play(std::string_view text) { animator->SetController(AnimatorController::Parse(text, "Some/Test.controller")); }
  std::string Pass(float seconds) {
    // A sixteenth of a second is exact in binary, so 0.5 makes exactly eight steps and event times
    // are met without rounding. Pass(0) makes no step and just collects the notes.
    for (; seconds > 0; seconds -= 0.0625f) world.Step(0.0625f);
    return std::exchange(StateNote::notes, {});
  }

  World world;
  Object* object = Object::Make("object");
  Object* arm = Object::Make("arm", object);
  Animator* animator = object->Add<Animator>();
};

TEST_F(AnimatorTest, GoesThroughItsStatesAndTells) {
  Play(R"(<animator>
    <state name="Skill" next="Rest">
      <StateNote text="Skill"/>
      <curve of="arm" x="0 0, 1 -4" alpha="0 1, 1 0"/>
      <event at="0.5" call="Hit" text="Sparks"/>
      <event at="1" call="Done"/>
    </state>
    <state name="Rest"><StateNote text="Rest"/></state>
  </animator>)");
  EXPECT_FALSE(animator->IsInitialized());
  arm->SetLocalPosition({10, 0});
  // The first step enters the state and leaves its time at 0.
  EXPECT_EQ(Pass(0.0625f), "+Skill ");
  EXPECT_EQ(Pass(0.5f), "Hit:Sparks ");
  // The curve adds to the place where the arm stood: halfway between 0 and -4 it gives -2, and 10
  // - 2 = 8.
  EXPECT_EQ(arm->LocalPosition().x, 8);
  EXPECT_EQ(animator->State().time, 0.5f);
  arm->SetLocalPosition({18, 0});  // somebody else moves it as well
  EXPECT_EQ(Pass(0.5f), "Done -Skill +Rest ");
  // Leaving the state takes back the curve's own -2 and keeps the foreign move: 18 + 2 = 20.
  EXPECT_EQ(arm->LocalPosition().x, 20) << "all is given back when the state is left";
  EXPECT_EQ(arm->Get<CanvasGroup>()->m_alpha, 1);
  EXPECT_EQ(Pass(3), "");
  EXPECT_EQ(animator->State().name, "Rest");

  // Setting the same controller again starts it from its first state.
  animator->SetController(animator->controller());
  world.Step(0.1f);
  world.Step(5);
  // The step of 5 seconds passes both events and the end of the state, and they must be told in
  // the same order as with short steps.
  EXPECT_EQ(Pass(0), "+Skill Hit:Sparks Done -Skill +Rest ") << "one long frame tells the same";
}

TEST_F(AnimatorTest, TriggersAndParametersLeadOn) {
  Play(R"(<animator>
    <go on="Battle" to="Battle"/>
    <state name="Normal"><StateNote text="Normal"/><go if="Run" to="Running"/></state>
    <state name="Battle" seconds="0.5" next="Normal"><StateNote text="Battle"/></state>
    <state name="Running" seconds="1" loop="true" speedFrom="Pace">
      <event at="0.5" call="Hit" text="step"/><go if="!Run" to="Normal"/>
    </state>
  </animator>)");
  animator->SetTrigger("Battle");
  // An empty name matches no transition and must not disturb the trigger set before it.
  animator->SetTrigger("");
  EXPECT_EQ(Pass(0.0625f), "+Battle ") << "a trigger set with the controller decides over the first state";
  EXPECT_EQ(Pass(0.5f), "-Battle +Normal ");
  animator->SetBool("Run", true);
  animator->SetFloat("Pace", 2);
  // Running has no StateNote, so just the exit of Normal is written down.
  EXPECT_EQ(Pass(0.0625f), "-Normal ");
  // At pace 2 one second covers two rounds of the loop, and each round passes its event at 0.5.
  // The time goes on to 2 and doesn't return to 0 with each round.
  EXPECT_EQ(Pass(1), "Hit:step Hit:step ");
  EXPECT_EQ(animator->State().time, 2);
  animator->m_speed = 0;
  EXPECT_EQ(Pass(1), "");
  animator->SetBool("Run", false);
  // Conditions are still checked at speed 0, though the time of the state stands still.
  EXPECT_EQ(Pass(0.125f), "+Normal ");
}

TEST_F(AnimatorTest, AnInterruptedStateReportsNoExit) {
  Play(R"(<animator><state name="a"><StateNote text="other"/></state></animator>)");
  // Play serves here to parse the controller. It is replaced before any step, so it writes no
  // notes yet.
  Ref<AnimatorController> other = animator->controller();
  Play(R"(<animator><state name="a" next="b">
      <StateNote text="a"/><event at="0.25" call="Swap"/><event at="0.25" call="Hit"/>
    </state><state name="b"/></animator>)");
  object->Get<EventNote>()->other = other;
  // Both events lie at 0.25, and Swap comes first. The old state is gone after it, so neither its
  // Hit nor its exit is told.
  EXPECT_EQ(Pass(1), "+a +other ");
  animator->Play("a");
  // Play acts at once, without a step, and here the exit is told.
  EXPECT_EQ(Pass(0), "-other +other ");
  object->SetActive(false);
  // Hiding the object breaks the state off without telling an exit.
  EXPECT_EQ(Pass(0.125f), "");
  object->SetActive(true);
  EXPECT_EQ(Pass(0.125f), "+other ") << "it starts anew when it is shown";
  animator->SetController(nullptr);
  // Without a controller a trigger has no effect and raises no error.
  animator->SetTrigger("any");
  EXPECT_EQ(Pass(0.5f), "");
}

TEST_F(AnimatorTest, MistakesInAFileHaveTheirPlace) {
  // Gives the text of the error, or an empty one if the controller could be read.
  auto error = [&](std::string_view text) {
    try {
      Play(text);
    } catch (const Error& error) {
      return std::string(error.what());
    }
    return std::string();
  };
  // The number after the path is the line within the text, counted from 1: the state stands after
  // one line break.
  EXPECT_EQ(error("<animator>\n<state nam='a'/></animator>"), "Some/Test.controller:2: state has no nam");
  EXPECT_EQ(error("<animator>\n<state name='a'>\n<Nobody/></state></animator>"),
            "Some/Test.controller:3: nothing here is named Nobody");
  EXPECT_EQ(error("<animator><state name='a'><StateNote size='3'/></state></animator>"),
            "Some/Test.controller:1: StateNote has no field size");
  EXPECT_EQ(error("<animator><state name='a' next='b'/></animator>"), "Some/Test.controller:1: there is no state b");
  EXPECT_EQ(error("<animator><state name='a' loop='maybe'/></animator>"),
            "Some/Test.controller:1: loop: can't read the text \"maybe\" as a flag");
}

}  // namespace
