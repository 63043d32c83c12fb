// Animators, state machines and timelines that drive one another.
#include "engine/world.h"
#include "foundation/animation_events.h"
#include "foundation/debug_output.h"
#include "foundation/machine_sync.h"
#include "foundation/timeline_clips.h"
#include "log_catcher.h"

// Writes down each event that its machine gets, by the state to which it leads.
struct HeardEvent : StateAction {
  // Static, because the actions are made from the machine's text and the tests hold no pointer to
  // them. It is shared by the machines of a test, and Pass empties it.
  static std::string heard;
  void OnEnter() override {
    // By the time an action is entered the machine already stands in its new state, so the name
    // tells which event got through. Finish ends the action so that next="Idle" can lead back and
    // the machine can hear the same event again.
    heard += std::string(machine().StateName()) + " ";
    Finish();
  }
};
std::string HeardEvent::heard;
MEMBERS(HeardEvent, StateAction)

namespace {

struct AnimationGlueTest : testing::Test {
  StateMachine* AddMachine(const char* name) {
    // The machine gets its name and its asset between Hold and Release, so that both are in place
    // before the object is let go.
    world.Hold(*object);
    auto* machine = object->Add<StateMachine>();
    machine->m_machineName = name;
    machine->m_asset = StateMachineAsset::Parse(R"(<machine>
      <variable name="fSpeed" type="float"/>
      <variable name="bOpen" type="bool"/>
      <state name="Idle"/>
      <state name="Begin" on="Begin" next="Idle"><HeardEvent/></state>
      <state name="Half" on="Hit / Normal" next="Idle"><HeardEvent/></state>
      <state name="Over" on="Over" next="Idle"><HeardEvent/></state>
    </machine>)",
                                                "Card.machine");
    world.Release(*object);
    return machine;
  }
  void Animate(std::string_view text) {
    auto* animator = object->Add<Animator>();
    animator->SetController(AnimatorController::Parse(text, "Some/Test.controller"));
  }
  // Steps the world and hands over what was heard since the last call. A sixteenth of a second is
  // exact in binary, so 16 steps make exactly 1 second and no rounding shifts an event by a step.
  std::string Pass(int sixteenths) {
    while (sixteenths-- > 0) world.Step(0.0625f);
    return std::exchange(HeardEvent::heard, {});
  }

  World world;
  LogCatcher log;
  Object* object = Object::Make("card");
};

TEST_F(AnimationGlueTest, EventsComeOnceInEachLoopOfAState) {
  AddMachine("Card");
  Animate(R"(<animator>
    <state name="Run" loop="true" seconds="1">
      <PMEventManager FsmName="Card" EventList="Start Begin | 50 Hit / Normal | End Over"/>
      <go to="Rest" on="stop"/>
    </state>
    <state name="Rest"/>
  </animator>)");
  EXPECT_EQ(Pass(8), "Begin ");
  EXPECT_EQ(Pass(2), "Half ");
  // These steps go from 0.625 to 1.5 seconds, past the end of the first loop. Neither Over nor a
  // second Begin is heard there: they belong to leaving and entering the state, not to each loop.
  EXPECT_EQ(Pass(14), "");
  // From 1.5 to 2.625 seconds the half way mark is heard for the second and the third loop. A mark
  // reached exactly at the end of a step is heard in the next one, as with the first 8 steps.
  EXPECT_EQ(Pass(18), "Half Half ");
  object->Get<Animator>()->SetTrigger("stop");
  EXPECT_EQ(Pass(2), "Over ");
}

TEST_F(AnimationGlueTest, AStateSetsVariablesOfItsMachineAndItsAnimator) {
  StateMachine* machine = AddMachine("Card");
  Animate(R"(<animator>
    <state name="Run" seconds="2">
      <AniSetPMVariable FsmName="Card" bGlobal="true" fTimePercent="0" varType="Float" floatName="fSpeed"
        floatVariable="3"/>
      <AniSetPMVariable FsmName="Card" bGlobal="true" fTimePercent="75" varType="Bool" boolName="bOpen"
        boolVariable="true"/>
      <AniSetTime minValue="10" maxValue="60" fsmVariable="hold"/>
    </state>
  </animator>)");
  Pass(1);
  EXPECT_EQ(*machine->Find<float>("fSpeed"), 3);
  EXPECT_EQ(object->Get<Animator>()->GetFloat("hold"), 1);
  // A value of its own shows that the action at 0 percent sets the variable once: were it repeated
  // in later steps, 3 would come back.
  machine->Set("fSpeed", 5.0f);
  Pass(20);
  EXPECT_EQ(*machine->Find<float>("fSpeed"), 5);
  // 21 steps are 1.3125 of 2 seconds, about 66 percent, so the mark at 75 has not come. Five more
  // make 1.625 seconds, about 81 percent.
  EXPECT_FALSE(*machine->Find<bool>("bOpen"));
  Pass(5);
  EXPECT_TRUE(*machine->Find<bool>("bOpen"));
}

TEST_F(AnimationGlueTest, MachinesShareVariables) {
  DebugOutput::m_isShowLog = true;
  StateMachine *from = AddMachine("Card"), *to = AddMachine("Panel");
  auto* sync = object->Add<FsmDataSync>();
  // Each text gives the type, then machine and variable to read, then machine and variable to
  // write. The second names a variable that no machine has, which must give a warning and not keep
  // the first from being copied.
  for (const char* variable : {"FLOAT,Card,fSpeed,Panel,fSpeed", "BOOL,Card,missing,Panel,bOpen"})
    sync->variables.push_back(Convert<FsmDataSync::TVariable>::From(variable));
  from->Set("fSpeed", 7.0f);
  Pass(1);
  EXPECT_EQ(*to->Find<float>("fSpeed"), 7);
  EXPECT_EQ(log.Take(), "warning [machine_sync.cpp][Update()] : BOOL value not exit!\n");
}

TEST_F(AnimationGlueTest, ClipsSwitchAndMoveObjects) {
  Object* glow = Object::Make("glow", object);
  Object* aim = Object::Make("aim");
  aim->SetPosition({100, 0});
  // The move clip in the timeline names no target, so it comes from this component on the object
  // that plays the timeline.
  object->Add<SetTimelineDotweenMoveTarget>()->myTarget = aim;
  object->Add<Timeline>()->m_asset = TimelineAsset::Parse(R"(<timeline>
    <ActivateGameObjectClip at="0.25" seconds="0.25" target="glow" targetState="false" PostClipState="true"/>
    <DotweenMoveAsset at="0.5" seconds="0.5"/>
  </timeline>)",
                                                          "Fly.timeline");
  // 0.375 seconds lie within the first clip, which runs from 0.25 to 0.5. The next 14 steps end at
  // 1.25 seconds, after both clips, where PostClipState holds and the move has arrived exactly.
  Pass(6);
  EXPECT_FALSE(glow->IsActive());
  Pass(14);
  EXPECT_TRUE(glow->IsActive());
  EXPECT_EQ(object->Position().x, 100);
}

}  // namespace
