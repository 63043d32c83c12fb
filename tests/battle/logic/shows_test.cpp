// Messages that the referee sends rarely or never, and what the presenters make of them.
#include "battle/history/battle_history_mgr.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/env_static.h"
#include "battle/logic/staged_battle.h"
#include "battle/logic/trap_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "dispatch/message_handler.h"
#include "engine/animator.h"
#include "foundation/language_text.h"
#include "ui/waiting_res_mgr.h"

namespace {

using Shows = StagedBattle;

TEST_F(Shows, AGroupIsHeldUntilItCloses) {
  // With flag = false this message opens a group, and the same kind with flag = true closes it.
  // Until then the hit inside is held back.
  Send("PassiveSkillNotify", "heroIndex = 101, skillId = 8001, flag = false");
  Hit(101, 40);
  Send("DiscardNotify", Format("team = {0}, flag = true", other));  // of another kind
  world.Run(15);
  // Handling is paused while the group is open, and the fighter keeps his 50 hit points however
  // long that lasts.
  EXPECT_TRUE(MessageHandler::Instance()->IsPause());
  EXPECT_EQ(Fighter(101).GetHp(), 50u);
  Send("PassiveSkillNotify", "heroIndex = 101, skillId = 8001, flag = true");
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Fighter(101).GetHp(), 40u);
}

TEST_F(Shows, NestedGroupsTakeTheirOwnActionsAndTheNewestHitPointsStay) {
  // The hits on 101 are spread over two groups and a healing between them. Taken in the order sent
  // they run 47, 44, 46, 41, so 41 must remain even if the inner group is shown at another moment.
  Passive(201, [&] {
    Hit(101, 47);
    Group("DiscardNotify", Format("team = {0}, scorllId = 3001", other), [&] {
      Hit(101, 44);
      Hit(102, 30);
    });
    Send("RecoverHpNotify", "index = 101, chHp = 2, currentHp = 46");
    Hit(101, 41);
  });
  // No group takes this hit, so the 1 must not appear as the fighter's hit points.
  Hit(101, 1);  // outside any group
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Fighter(101).GetHp(), 41u);
  EXPECT_EQ(Fighter(102).GetHp(), 30u);
  // Both lists must be empty at the end: an action left over could be taken by a later show, and
  // an open state would hold up what follows.
  EXPECT_TRUE(Logic().m_ListAction.empty());
  EXPECT_TRUE(Logic().m_ListMsgProcessState.empty());
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(Shows, LevelSkillsAndTrapsApplyAllTheirActions) {
  // This skill names no hero, so its hits must be applied without a fighter who performs it.
  Group("PassiveSkillNotify", "skillId = 8101, skillType = 3", [&] {
    Hit(101, 40);
    Hit(102, 41);
  });
  Send("NewTrapNotify", Format("uniqueId = 900, team = {0}, cardId = 3041", own));
  // Two hits on the same fighter belong to one trigger. The later one, 39, must stand, and the
  // used trap must leave the list.
  Group("TrapTriggeredNotify", "uniqueId = 900, trapId = 3041, triggerIndex = 201", [&] {
    Hit(201, 42);
    Hit(201, 39);
  });
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Fighter(101).GetHp(), 40u);
  EXPECT_EQ(Fighter(102).GetHp(), 41u);
  EXPECT_EQ(Fighter(201).GetHp(), 39u);
  EXPECT_EQ(TrapStatic::Instance()->GetTrapCount(true), 0u);
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(Shows, ACardWithoutARowAppliesItsActionsAtOnceAndHasALineInTheLog) {
  Group("UseCardNotify", Format("team = {0}, cardId = 1000", other), [&] { Hit(101, 40); });
  // The short limit proves that nothing waits here: the watchdog needs about ten seconds and
  // couldn't hide a hanging show.
  ASSERT_TRUE(Rest(4));
  EXPECT_EQ(Fighter(101).GetHp(), 40u);
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
  EXPECT_NE(BattleHistoryMgr::Instance()->battleText.find("a card face down"), std::string::npos);
}

TEST_F(Shows, AForcedShowAppliesWhatIsLeftAndDoesNotEndALaterOne) {
  Passive(201, [&] {
    // Twenty hits, from 49 down to 30, take longer to show than the watchdog allows. Once it steps
    // in, the last value must be there at once.
    for (int left = 49; left >= 30; --left) Hit(101, left);  // 15 seconds' worth
  });
  // These four wait behind the long show and start as soon as it has been ended.
  for (int i = 0; i < 4; ++i) Send("FatigueNotify", Format("team = {0}", own));
  ASSERT_TRUE(Reach([] { return Logic().m_uiForcedShowCount == 1; }, 11));
  EXPECT_EQ(Fighter(101).GetHp(), 30u);
  // The time is taken when the first fatigue show begins. If the remains of the forced show could
  // still report their end, they would cut these shows short and the eight seconds below wouldn't
  // be reached.
  ASSERT_TRUE(Reach([] { return Logic().m_eMsgProcessState == eMsgProcessState::FatigueNtf; }));
  const double start = world.clock.time;
  world.Run(0.5f);
  EXPECT_TRUE(Sees(LanguageText("ScriptText011")));
  ASSERT_TRUE(Rest());
  EXPECT_GE(world.clock.time - start, 8);
}

TEST_F(Shows, TheWatchdogCountsOnlyWhileAMessageWaits) {
  // No hero has the id 999, so this replacement never finishes. For 30 seconds nothing waits
  // behind it, and it is left alone.
  Send("ChangeSubsituteNotify", "upHero = " + Record(101, 999, 0, 5) + ", downHeroIndex = 101");
  world.Run(30);
  EXPECT_FALSE(Logic().IsShowEnd());
  Send("ShieldUpdateNotify", "heroIndex = 101, shiledNum = 17");
  // The countdown starts with the arrival of this message, not with the hanging show: after 9
  // seconds it still waits, after 11 it has been let through.
  world.Run(9);
  EXPECT_NE(Fighter(101).m_iBuffProtect, 17);
  const auto has_logged = [this](const char* words) { return log.All().find(words) != std::string::npos; };
  EXPECT_FALSE(has_logged("stands still"));
  world.Run(2);
  EXPECT_EQ(Fighter(101).m_iBuffProtect, 17);
  EXPECT_TRUE(has_logged("stands still: MsgProcess_ReplaceNtf waits for "));
  EXPECT_TRUE(has_logged("1 messages wait from PID_"));
}

TEST_F(Shows, APhaseStartsWhateverDialogueItNames) {
  Send("PhaseStartNotify", "heroIndex = 201, dialogId = '7'");
  // The limit of 3 seconds keeps the test from passing by way of the watchdog.
  ASSERT_TRUE(Rest(3));
  EXPECT_EQ(Logic().GetCurHeroIndex(), 201u);
}

TEST_F(Shows, ABuffThatEndsWhileItsFighterIsDeadIsGoneWhenHeIsRevived) {
  // Speed and record are taken before the buff and the death, to serve as the state he should
  // return to.
  const uint32_t speed = Fighter(102).GetSpeed();
  const std::string record = Record(102, 102, Fighter(102).GetPosition(), 20);
  Buff(900, 4028, 102, 5);
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Fighter(102).GetSpeed(), speed + 5);
  Passive(201, [&] { Hit(102, 0); });
  // The buff ends while its bearer is dead. If that were passed over, he would come back with the
  // 5 extra points of speed.
  Send("BuffDestroyNotify", "uniqueId = 900");
  ASSERT_TRUE(Rest());
  EXPECT_FALSE(Fighter(102).IsFrontHero());

  // With him one whom nobody knows, and one who has no born point: neither will report.
  Send("DelayEntryChangeSubNtf", "is_self = true, is_revive = true, hero_info = {" + record + ", " +
                                     Record(101, 999, 2, 5) + ", " + Record(103, 103, 4, 9) + "}");
  // The show must not wait for the two who never report, so it has to be over well before the
  // watchdog would act.
  ASSERT_TRUE(Rest(5));
  EXPECT_TRUE(Fighter(102).IsFrontHero());
  EXPECT_TRUE(Fighter(102).GetEntity()->IsActive());
  EXPECT_EQ(Fighter(102).GetSpeed(), speed);
  // The fighter without a born point still gets his new hit points; only his entry can't be shown.
  EXPECT_EQ(Fighter(103).GetHp(), 9u);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Shows, FrostStopsAMonstersWingsToo) {
  const auto parts = Fighter(201).GetEntity()->AllBelow<Animator>();
  // With a single animator the loops below would prove nothing about the wings.
  ASSERT_GT(parts.size(), 1u);
  Buff(900, 4001, 201);
  ASSERT_TRUE(Rest());
  for (const Animator* part : parts) EXPECT_EQ(part->m_speed, 0);
  Send("BuffDestroyNotify", "uniqueId = 900");
  ASSERT_TRUE(Rest());
  for (const Animator* part : parts) EXPECT_EQ(part->m_speed, 1);
}

TEST_F(Shows, OneWhoIsRevivedWhileFrozenDoesNotHoldTheBattle) {
  // The frozen fighter dies with the buff still on him, then returns at place 3. His entry must
  // still finish and leave him exactly at that place, hence the zero local position.
  Buff(900, 4001, 102);
  Passive(201, [&] { Hit(102, 0); });
  ASSERT_TRUE(Rest());
  Send("DelayEntryChangeSubNtf", "is_self = true, is_revive = true, hero_info = {" + Record(102, 102, 3, 20) + "}");
  ASSERT_TRUE(Rest(3));
  EXPECT_EQ(Logic().GetHeroIndexByPos(true, 3), 102u);
  EXPECT_EQ(Fighter(102).GetEntity()->LocalPosition(), Vector3());
}

TEST_F(Shows, ACardAnswerWaitsBehindADrawAndADiscardTakesItsOwnCard) {
  // The starting hand is emptied so that the count at the end concerns these three cards alone.
  Logic().m_Scrolls.clear();
  for (uint32_t index : {904, 907, 909}) Draw(3001, index, 1);
  // The answer arrives while the draws are still being shown. It has to wait for card 909 to be in
  // the hand before it can take it out.
  Send("UseCardRes", "cardIndex = 909");
  // All three cards have the id 3001, so the discard must go by the index 907. Together with the
  // used 909 this leaves 904.
  Group("DiscardNotify", Format("team = {0}, disbandId = 907, scorllId = 3001", own), [] {});
  // Card 904 now costs 7 instead of 1. The index 1 isn't in the hand and must be passed over.
  Send("UpCardInfoNotify", "card = {{cardIndex = 904, costMana = 7}, {cardIndex = 1, costMana = 9}}");
  Send("GetCardNotify", Format("team = {0}, leftCardNum = 2", own));  // without a card
  // Six draws for the enemy, but the count below is 5: his hand doesn't grow beyond that.
  for (int i = 0; i < 6; ++i) Send("GetCardNotify", Format("team = {0}", other));
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Logic().GetScrollCount(), 1u);
  EXPECT_EQ(Logic().GetScrollManaCostByIndex(904), 7u);
  EXPECT_EQ(Logic().m_Friend.m_uiScrollBox, 2u);
  EXPECT_EQ(Logic().m_Enemy.m_uiScroll, 5u);
  EXPECT_TRUE(Logic().IsScrollShowEnd());
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(Shows, ARefusalLeavesThePhaseOpenWithAHandAndAForcedChoiceOnTheScreen) {
  for (const auto& [answer, hero] : {std::pair("UseActiveSkillRes", "heroIndex"),
                                     {"PhaseEndRes", "heroIndex"},
                                     {"ChangeSubsutituteRes", "downHeroIndex"}}) {
    // Puts the screen in the state after a player's action: the controls are hidden and the
    // waiting sign is up. A refusal has to undo both, or the player could do nothing more in this
    // phase.
    Logic().ShowOperation(false, true);
    WaitingResMgr::Instance()->Show(2);
    Send(answer, Format("errorCode = 1, {0} = {1}", hero, Logic().GetCurHeroIndex()));
    ASSERT_TRUE(Rest()) << answer;
    EXPECT_FALSE(Logic().m_bSelfPhaseEnd) << answer;
    EXPECT_FALSE(WaitingResMgr::Instance()->IsShow()) << answer;
    // Which of the two hands returns is left open; one of them must be on the screen.
    EXPECT_TRUE(SkillOperationStatic::Instance()->GetState() == ShowState::Show ||
                ScrollOperationStatic::Instance()->GetState() == ShowState::Show)
        << answer;
  }
  Send("SelectSubsituteNotify", Format("startReplaceTeam = {0}, deadHeroIndex = 102", own));
  // The fallen fighter must be replaced, so after a refused choice the panel has to stay for
  // another try.
  Send("ChangeSubsutituteRes", "errorCode = 2, downHeroIndex = 102");
  ASSERT_TRUE(Rest());
  EXPECT_EQ(ReplaceInfoStatic::Instance()->GetState(), ShowState::Show);
}

TEST_F(Shows, ANewEnvironmentTakesThePlaceOfTheOld) {
  EnvStatic& environment = *EnvStatic::Instance();
  Send("EnvironmentChangeNotify", "environmentType = 70");
  // The second change follows at once, so the first effect must be removed even though it has only
  // just begun. One child is left, not two.
  Send("EnvironmentChangeNotify", "environmentType = 128");
  ASSERT_TRUE(Rest());
  EXPECT_EQ(environment.object()->ChildCount(), 1u);
  EXPECT_EQ(environment.m_VFXContainer->ChildCount(), 1u);
  // Type 0 means no environment, and its effect container ends up empty.
  Send("EnvironmentChangeNotify", "environmentType = 0");
  ASSERT_TRUE(Rest());
  EXPECT_EQ(environment.m_VFXContainer->ChildCount(), 0u);
}

using Checks = StagedBattle;
using enum eOperationErrorType;

// Each step adds another obstacle and leaves the earlier ones in place, so each new answer proves
// its rank above the one before. From the strongest down: phase over, message being shown, wrong
// team, frozen, cooling down, too little mana.
TEST_F(Checks, ASkillIsRefusedForTheFirstReasonThatHolds) {
  Hero& hero = *Logic().GetCurHero();
  const uint32_t skill = hero.GetSkillId(SkillCardType::First);
  const auto check = [skill] { return Logic().CheckUseSkillCondition_Skill(skill); };
  Mana(2);
  ASSERT_TRUE(Rest());
  EXPECT_EQ(check(), NoError);
  EXPECT_EQ(Logic().CheckUseSkillCondition_Skill(1), NoSkillData);
  EXPECT_EQ(Logic().CheckUseSkillCondition_Skill(8001), PassiveSkill);
  // With 9 added to its cost the skill is out of reach of the 2 mana given above.
  hero.m_iBuffExtraCost = 9;
  EXPECT_EQ(check(), NoMana);
  hero.AddSkillCD(skill, 1);
  EXPECT_EQ(check(), CD);
  Buff(900, 4001, hero.GetIndex());
  ASSERT_TRUE(Rest());
  EXPECT_EQ(check(), Freeze);
  // The skill still belongs to the player's fighter, while the current hero is now one of the
  // enemy's.
  Logic().SetCurHero(201);
  EXPECT_EQ(check(), NoValidTeam);
  Logic().MsgShowStart();
  EXPECT_EQ(check(), MsgHandling);
  Logic().m_bSelfPhaseEnd = true;
  EXPECT_EQ(check(), ActionComplete);
}

TEST_F(Checks, AHerosColourLowersACardsCostFromSoManyStars) {
  constexpr uint32_t kRedCard = 3003, kRedHero = 1001, kRarestRedHero = 1015;
  // The card costs 2 and there is 1 mana, so it can be played just when the hero lowers its cost.
  Draw(kRedCard, 900, 2);
  Mana(1);
  ASSERT_TRUE(Rest());
  const struct {
    uint32_t hero, stars;
    // Outside school a red hero helps from 4 stars on, and hero 1002 doesn't even with 8. In
    // school, 2 stars are enough for hero 1001, while hero 1015 needs 3.
    bool school, affordable;
  } cases[] = {{kRedHero, 3, false, false}, {kRedHero, 4, false, true},       {1002, 8, false, false},
               {kRedHero, 2, true, true},   {kRarestRedHero, 2, true, false}, {kRarestRedHero, 3, false, true}};
  for (const auto& [id, stars, school, affordable] : cases) {
    Logic().GetCurHero()->m_HeroAttr->heroId = id;
    Logic().GetCurHero()->m_HeroAttr->starLevel = stars;
    BattleLogicSingleton::Instance()->m_bSchool = school;
    EXPECT_EQ(Logic().CheckOperation_Scroll(900, kRedCard), affordable ? NoError : NoMana) << id << " " << stars;
  }
}

TEST_F(Checks, TrapsSilenceAndConfinementForbidCardsAndReplacing) {
  // Waits for the trap to be in place before returning, because the checks read the state of the
  // battle and not the messages still to come.
  const auto lay = [&](uint32_t unique, uint32_t team, uint32_t card) {
    Send("NewTrapNotify", Format("uniqueId = {0}, team = {1}, cardId = {2}", unique, team, card));
    return Rest();
  };
  ASSERT_TRUE(lay(900, other, 3011));
  // The trap lying there is the enemy's, yet it forbids the player a card of the same id.
  EXPECT_EQ(Logic().CheckOperation_Scroll(0, 3011), SameTrap);
  ASSERT_TRUE(lay(901, own, 3011));
  EXPECT_EQ(Logic().CheckOperation_Scroll(0, 3041), NoError);
  // The limit is two traps of one's own: with one, a different trap is still allowed; with two it
  // isn't. Clearing them makes room again.
  ASSERT_TRUE(lay(902, own, 3017));
  EXPECT_EQ(Logic().CheckOperation_Scroll(0, 3041), MaxTrap);
  Send("ClearTrapNotify", Format("teamType = {0}", own));
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Logic().CheckOperation_Scroll(0, 3041), NoError);

  EXPECT_EQ(Logic().CheckUseSkillCondition_Replace(), NoError);
  Buff(900, 4002, Logic().GetCurHeroIndex());
  Buff(901, 4007, Logic().GetCurHeroIndex());
  ASSERT_TRUE(Rest());
  // Both buffs are on the fighter, but each check names the one that concerns it: silence for
  // cards, confinement for replacing.
  EXPECT_EQ(Logic().CheckOperation_Scroll(0, 3041), Silent);
  EXPECT_EQ(Logic().CheckUseSkillCondition_Replace(), Confine);
  // With nobody left in reserve that reason comes first, although the confinement still holds.
  for (const auto& reserve : Logic().m_Friend.BackHeros()) reserve->SetHp(0);
  EXPECT_EQ(Logic().CheckUseSkillCondition_Replace(), NoBackHero);
}

}  // namespace
