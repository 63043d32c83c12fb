/*
 * Drives small state machines written in XML by sending them events, then compares positions,
 * variables, state names and the notes of an action class. An event enters its state at once,
 * tweens need the world to step, and a state with a "next" goes on when its actions are done.
 * Pass() does the stepping and empties the notes, so each expectation covers only the time since
 * the last.
 */
#include "engine/state_machine.h"

#include <gtest/gtest.h>

#include "engine/canvas.h"
#include "engine/log.h"
#include "engine/tween.h"
#include "engine/world.h"

// What the game's own actions look like.
struct NoteAction : StateAction {
  static std::string notes;
  void OnEnter() override {
    notes += m_text + " ";
    // Without an event the action is done at once. With one it doesn't finish: the event itself
    // takes the machine out of the state.
    if (m_event.empty()) return Finish();
    machine().SendEvent(m_event);
  }
  // Noted however the state is left, by finishing, by another event or by switching the object
  // off.
  void OnExit() override { notes += "-" + m_text + " "; }
  std::string m_text, m_event;
};
std::string NoteAction::notes;
MEMBERS(NoteAction, StateAction, m_text, m_event)

namespace {

struct StateMachineTest : testing::Test {
  StateMachineTest() { NoteAction::notes.clear(); }
  StateMachine* Add(std::string_view text, const char* name = "Card") {
    // Name and asset are set between Hold() and Release(), so the machine is complete when the
    // object is let go.
    world.Hold(*object);
    auto* machine = object->Add<StateMachine>();
    machine->m_machineName = name;
    machine->m_asset = StateMachineAsset::Parse(text, "Card.machine");
    world.Release(*object);
    return machine;
  }
  std::string Pass(float seconds) {
    // 1/16 second has an exact binary value, so 0.25 is four steps without rounding and positions
    // can be compared exactly. Pass(0) doesn't step and only hands over the notes.
    for (; seconds > 0; seconds -= 0.0625f) world.Step(0.0625f);
    return std::exchange(NoteAction::notes, {});
  }

  World world;
  Object* object = Object::Make("card");
  // Below the card, where <hide of="light"/> finds it by name.
  Object* light = Object::Make("light", object);
};

TEST_F(StateMachineTest, AnEventPlaysItsStateAndCallsBackOnce) {
  StateMachine* machine = Add(R"(<machine>
    <variable name="m_goSelf" type="object"/>
    <variable name="m_vHome" type="vector"/>
    <variable name="m_fUp" type="float" value="20"/>
    <variable name="Done" type="bool"/>
    <state name="Rest"/>
    <state name="Acquire" on="Acquire" next="Acquired">
      <move of="$m_goSelf" from="0 100 0" to="$m_vHome" seconds="0.5" ease="Linear"/>
      <scale to="2" seconds="0.25"/>
      <hide of="light"/>
    </state>
    <state name="Acquired" next="Rest"><set name="Done" to="true"/><NoteAction text="complete"/></state>
    <state name="Show" on="Show,Raise"><move y="$m_fUp" relative="true" seconds="0.5"/><fade to="0.5"/></state>
  </machine>)");
  EXPECT_TRUE(machine->Set("m_goSelf", Live<Object>(object)));
  EXPECT_TRUE(machine->Set("m_vHome", Vector3(8, 0)));
  // A value of the wrong kind is refused and the variable keeps its vector, as the move to (8, 0)
  // shows later.
  EXPECT_FALSE(machine->Set("m_vHome", 3.0f)) << "of another kind";
  EXPECT_FALSE(machine->Set("m_vNowhere", 3.0f));
  machine->SendEvent("Acquire");
  EXPECT_FALSE(light->IsActive());
  // The "from" of the move applies within SendEvent(), before any step.
  EXPECT_EQ(object->LocalPosition(), Vector3(0, 100));
  EXPECT_EQ(Pass(0.25f), "");
  // Half of the 0.5 seconds from (0, 100) to (8, 0). The scaling is over by now, but the state
  // waits for its longest action, so Done is still false.
  EXPECT_EQ(object->LocalPosition(), Vector3(4, 50));
  EXPECT_FALSE(*machine->Find<bool>("Done"));
  EXPECT_EQ(Pass(0.25f), "complete -complete ");
  EXPECT_TRUE(*machine->Find<bool>("Done"));
  EXPECT_EQ(machine->StateName(), "Rest");

  auto* group = object->Add<CanvasGroup>();
  // An event that no state listens to changes nothing.
  machine->SendEvent("Nonsense");
  machine->SendEvent("Raise");
  // A fade without seconds is finished within SendEvent(). "Raise" is the second of the two events
  // that lead to this state.
  EXPECT_EQ(group->m_alpha, 0.5f);
  Pass(1);
  // Relative: 20 is added to the height of 0 at which the card rested. Without a "next" the
  // machine stays in Show.
  EXPECT_EQ(object->LocalPosition(), Vector3(8, 20));
  EXPECT_EQ(machine->StateName(), "Show");
}

TEST_F(StateMachineTest, ANewEventInterruptsAndStoppedTweensHoldNothingUp) {
  constexpr const char* text = R"(<machine>
    <state name="Rest"/>
    <state name="Slow" on="Slow" next="Rest"><NoteAction text="slow"/><move x="8" seconds="0.5" ease="Linear"/></state>
    <state name="Quick" on="Quick" next="Rest"><NoteAction text="quick"/></state>
  </machine>)";
  StateMachine* machine = Add(text);
  machine->SendEvent("Slow");
  Pass(0.25f);
  machine->SendEvent("Quick");
  EXPECT_EQ(Pass(0.5f), "-slow quick -quick ");
  // Interrupted after half of its time, the move stays at half of 8 and doesn't run on under the
  // new state.
  EXPECT_EQ(object->LocalPosition().x, 4);
  machine->SendEvent("Slow");
  // A stopped tween counts as done, so the next step leaves the state although half a second was
  // asked for.
  Tween::StopAll(object);
  EXPECT_EQ(Pass(0.0625f), "slow -slow ");

  // Two machines on one object are told apart by their names.
  StateMachine* other = Add(text, "Other");
  EXPECT_EQ(StateMachine::On(*object, "Other"), other);
  EXPECT_EQ(StateMachine::On(*object, "Third"), nullptr);
  machine->SendEvent("Slow");
  // Switching the object off leaves Slow, hence the "-slow". Quick is ignored meanwhile, and
  // afterwards the machine stands in its first state.
  object->SetActive(false);
  machine->SendEvent("Quick");
  EXPECT_EQ(Pass(0.5f), "slow -slow ");
  object->SetActive(true);
  EXPECT_EQ(machine->StateName(), "Rest");
}

TEST_F(StateMachineTest, ActionsMayLeadOnAndCirclesEnd) {
  StateMachine* machine = Add(R"(<machine>
    <global name="Team" type="int" value="2"/>
    <state name="Rest"/>
    <state name="A" on="A"><NoteAction text="a" event="B"/><NoteAction text="never"/></state>
    <state name="B" on="B"><NoteAction text="b"/></state>
    <state name="Circle" on="Circle" next="Circle"/>
  </machine>)");
  machine->SendEvent("A");
  // The event is sent from inside the first action: A is left before B is entered, and the second
  // action of A never runs.
  EXPECT_EQ(Pass(0), "a -a b ");
  EXPECT_EQ(*StateMachine::Globals().Find<int>("Team"), 2);
  // Circle leads to itself without anything to wait for, which would go on forever; it ends in an
  // error, and the machine still takes events afterwards.
  EXPECT_THROW(machine->SendEvent("Circle"), Error);
  machine->SendEvent("B");
  EXPECT_EQ(machine->StateName(), "B");
}

TEST_F(StateMachineTest, MistakesInAFileHaveTheirPlace) {
  // Returns the message of the error, or an empty text if the machine was read without one, which
  // then fails the comparison.
  auto error = [&](std::string_view text) {
    try {
      StateMachineAsset::Parse(text, "Card.machine");
    } catch (const Error& error) {
      return std::string(error.what());
    }
    return std::string();
  };
  EXPECT_EQ(error("<machine><state name='a'>\n<move seconds='1'/></state></machine>"),
            "Card.machine:2: move wants to know where to");
  EXPECT_EQ(error("<machine><state name='a'><move to='1 b 3'/></state></machine>"),
            "Card.machine:1: to: can't read the text \"b\" as a number");
  EXPECT_EQ(error("<machine><state name='a'><fade to='1' speed='3'/></state></machine>"),
            "Card.machine:1: fade has no speed");
  EXPECT_EQ(error("<machine><state name='a' next='b'/></machine>"), "Card.machine:1: there is no state b");
  EXPECT_EQ(error("<machine><variable name='a' type='colour'/></machine>"),
            "Card.machine:1: a variable is of type int, float, bool, text, vector or object");
}

}  // namespace
