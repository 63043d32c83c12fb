// Press, drag and release, against the referee.
#include "battle/logic/presenters/skill_presenter.h"
#include "battle/screen/at_the_screen.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/cards/skill_card_base.h"
#include "battle/screen/displays/battle_effects.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/target_picking.h"
#include "battle/screen/menus/battle_controls.h"
#include "engine/box_collider.h"
#include "ui/items/scroll_card_base.h"

namespace {

using BattleHands = AtTheScreen;
using Indices = List<uint32_t>;

constexpr uint32_t kFrozenBuff = 4001, kSilencedBuff = 4002, kTauntingBuff = 4005, kUnseenBuff = 4024;

// Empty while no refusal shows, which the tests use for a card that returns without a word.
std::string ShownRefusal() { return AtTheScreen::TextsOf(*OperationErrorStatic::Instance()); }

TEST_F(BattleHands, ACardIsReadAimedAndPlayed) {
  ASSERT_TRUE(Deal("3009, 3002, 3005, 3003, 3011"));
  ShowHand(true);
  TakePictures("hand");
  ScrollCard& hedge = HoldCard(0);
  EXPECT_EQ(hedge.GetState(), ScrollCard::State::Show);
  EXPECT_TRUE(Sees("Confine"));
  // This card can only hit enemies, so neither Mira nor Torben gets a ring.
  EXPECT_EQ(Ringed(), (Indices{kGolem, kCat}));
  TakePictures("card_held");
  Carry(On(kCat));
  EXPECT_EQ(hedge.GetState(), ScrollCard::State::Drag);
  EXPECT_EQ(Marked(), Indices{kCat});
  TakePictures("card_aimed");
  // The pointer is still over the cat, so letting go here plays the card on it.
  Release();
  EXPECT_EQ(hedge.GetState(), ScrollCard::State::Use);
  ASSERT_TRUE(Rest());
  EXPECT_TRUE(Fighter(kCat).IsConfine());
  EXPECT_EQ(Logic().GetScrollCount(), 4u);
  // Four cards are left, so the fifth place goes dark; the others have moved up.
  EXPECT_FALSE(Scrolls().m_ListScrollCard[4]->object()->IsActive());
  EXPECT_EQ(Marked(), Indices{});
  EXPECT_EQ(Ringed(), Indices{});
  EXPECT_TRUE(MatchesReferee());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleHands, ACardThatCannotBePlayedComesBackAndSaysWhy) {
  ASSERT_TRUE(Deal("3001, 3018, 3002"));
  // The refusal is read before the clock runs, as it fades with time. The flag must stay down, or
  // the hero could play no other card this turn. After 1.1 seconds the card has to lie exactly
  // where it began.
  auto comes_back = [&](size_t position, Vector2 at, const char* why) {
    ScrollCard& card = HoldCard(position);
    Drop(at);
    EXPECT_EQ(ShownRefusal(), why);
    EXPECT_EQ(card.GetState(), ScrollCard::State::Idle) << why;
    EXPECT_FALSE(Logic().m_bUseScrollAlready) << why;
    world.Run(1.1f);
    EXPECT_EQ(card.object()->LocalPosition(), card.m_InitLocalPos) << why;
    EXPECT_EQ(Marked(), Indices{}) << why;
  };
  comes_back(1, On(kCat), "Not enough mana.");
  EXPECT_FALSE(Scrolls().m_ListScrollCard[1]->m_LightEffectContainer->IsActive());
  // Three places where a drop is a change of mind and not a mistake, so nothing is said: on
  // nobody, on the invalid area and back on the hand.
  comes_back(0, Sky(), "");
  comes_back(2, MiddleOf(*OperationStatic::Instance()->m_Invalid), "");
  comes_back(0, MiddleOf(*Scrolls().object()), "");
  LayBuff(kCat, kUnseenBuff);
  comes_back(0, On(kCat), "An invisible fighter can't be a target.");
  LayBuff(kTorben, kSilencedBuff);
  // The cat is still invisible, so the golem is the target here; otherwise the two reasons would
  // be mixed.
  comes_back(0, On(kGolem), "A silenced hero can't play cards.");
  EXPECT_EQ(Logic().GetScrollCount(), 3u);
}

TEST_F(BattleHands, EachKindOfTargetMarksItsOwn) {
  ASSERT_TRUE(Deal("3005, 3010, 3051, 3053, 3052", 7));
  // Cards 0 and 1 mark the same side whoever is under the pointer, and card 2 marks everybody.
  // Card 3 marks the side of the fighter it is held over, and card 4 that fighter alone.
  const std::tuple<size_t, uint32_t, Indices> cases[] = {
      {0, kMira, {kGolem, kCat}},   {1, kCat, {kMira, kTorben}}, {2, kCat, {kMira, kTorben, kGolem, kCat}},
      {3, kMira, {kMira, kTorben}}, {3, kCat, {kGolem, kCat}},   {4, kMira, {kMira}},
      {4, kGolem, {kGolem}}};
  for (auto& [position, over, marked] : cases) {
    HoldCard(position);
    Carry(On(over));
    EXPECT_EQ(Marked(), marked) << position << " over " << over;
    // Over the invalid area the marks go, and the release plays nothing. So all five cards keep
    // their places for the next case.
    Carry(MiddleOf(*OperationStatic::Instance()->m_Invalid));
    EXPECT_EQ(Marked(), Indices{});
    Release();
  }
}

TEST_F(BattleHands, ACardWithTwoOptionsWaitsForTheChoice) {
  ASSERT_TRUE(Deal("3023, 3001", 3));
  HoldCard(0);
  Drop(Sky());
  ASSERT_TRUE(Sees("Choose one"));
  TakePictures("options");
  ASSERT_TRUE(Push("×"));
  // Closing the choice gives the card back unplayed, and the same card can be tried again.
  EXPECT_EQ(Logic().GetScrollCount(), 2u);
  HoldCard(0);
  Drop(Sky());
  ASSERT_TRUE(Push("SecondOption"));
  ASSERT_TRUE(Rest());
  EXPECT_FALSE(Logic().CheckHaveScroll(3023));
  EXPECT_TRUE(MatchesReferee());
}

TEST_F(BattleHands, AFaceShowsWhatTheHeroWouldPayAndLightsItsBonus) {
  ASSERT_TRUE(Deal("3032, 3032, 3003, 3015"));
  ShowHand(true);
  ScrollCardBase& floe = *Scrolls().m_ListScrollCard[3]->m_ScrollCardBase;
  // Read before the buff is laid, as the base for the discount.
  uint32_t cost = floe.uiManaCost;
  uint32_t chart = LayBuff(kTorben, 4057);  // blue cards cost 1 less
  EXPECT_EQ(floe.m_ManaCostGreen->text(), std::to_string(cost - 1));
  EXPECT_EQ(floe.m_ManaCostGreen->color(), floe.m_GreenColor);
  LiftBuff(chart);
  // The card with the bonus starts at place 2. Each play of card 0 moves it one place down, so it
  // is looked for at 2 and then at 1, and lies at 0 when the two plays have met its condition.
  for (size_t firebrand : {2, 1}) {
    EXPECT_TRUE(Scrolls().m_ListScrollCard[firebrand]->m_CommonLightEffect->IsActive());
    HoldCard(0);
    Drop(Sky());
    ASSERT_TRUE(Rest());
  }
  EXPECT_TRUE(Scrolls().m_ListScrollCard[0]->m_ConditionLightEffect->IsActive());
}

TEST_F(BattleHands, ASkillShowsItsCostAndItsDamageBeforeItIsUsed) {
  ASSERT_TRUE(Deal());
  SkillCard& undertow = HoldSkill(1);
  auto& orbs = ManaInfoStatic::Instance()->m_FriendManaPanel->m_List;
  // The skill costs 2 of the 3 mana, so the last two orbs light up: those with the indices 1 and
  // 2.
  for (size_t i = 0; i < orbs.size(); ++i) EXPECT_EQ(orbs[i]->m_KeepVFX->IsActive(), i == 1 || i == 2) << i;
  TakePictures("skill_held");
  Carry(On(kCat));
  ASSERT_TRUE(Bar(kCat).m_DamageHintContainer->IsActive());
  TakePictures("skill_aimed");
  // The hint has to be read before the release, which hides it.
  uint32_t expected = Fighter(kCat).GetHp() - uint32_t(std::stoi(Bar(kCat).m_DamageText->text()));
  Release();
  EXPECT_EQ(undertow.GetState(), SkillCard::State::Use);
  ASSERT_TRUE(Rest());
  EXPECT_EQ(Fighter(kCat).GetHp(), expected);
  EXPECT_FALSE(Bar(kCat).m_DamageHintContainer->IsActive());
  EXPECT_TRUE(MatchesReferee());
}

TEST_F(BattleHands, ASkillHeedsManaRestFrostTauntAndInvisibility) {
  ASSERT_TRUE(Deal());
  auto refused = [&](size_t slot, uint32_t target, const char* why) {
    SkillCard& card = HoldSkill(slot);
    Drop(On(target));
    EXPECT_EQ(ShownRefusal(), why);
    EXPECT_EQ(card.GetState(), SkillCard::State::Idle) << why;
    EXPECT_FALSE(Logic().m_bUseSkillAlready) << why;
    world.Run(1.1f);
  };
  // Slot 2 asks for more than the 3 mana of the first turn.
  refused(2, kCat, "Not enough mana.");
  // This is the skill in slot 1, so only that card counts down, and its neighbour stays as it was.
  Fighter(kTorben).AddSkillCD(10022, 2);
  refused(1, kCat, "This skill isn't ready yet.");
  EXPECT_EQ(Skills().m_ListSkillCard[1]->m_TextCD->text(), "2");
  EXPECT_FALSE(Skills().m_ListSkillCard[2]->m_SkillCardBase->m_InvalidContainer->IsActive());

  uint32_t buff = LayBuff(kGolem, kTauntingBuff);
  HoldSkill(0);
  EXPECT_EQ(Ringed(), Indices{kGolem});
  Drop(On(kCat));
  EXPECT_EQ(ShownRefusal(), "You must attack the taunting enemy.");
  TakePictures("refusal");
  // The taunt has to go first, or it would be the reason given for the next refusals as well.
  LiftBuff(buff);
  LayBuff(kCat, kUnseenBuff);
  refused(0, kCat, "An invisible fighter can't be a target.");
  LayBuff(kTorben, kFrozenBuff);
  // Aimed at the golem, which can be seen, so that only the frost can be the reason.
  refused(0, kGolem, "A frozen hero can't use skills.");
  HoldSkill(4);
  EXPECT_FALSE(Skills().m_CurSkillCard);
}

TEST_F(BattleHands, WhatIsHeldWhenTheTimeIsUpIsLetGo) {
  ASSERT_TRUE(Deal("3001", 0, 0));
  for (bool card : {false, true}) {
    // The two calls return different types, and the casts to void let them share one expression.
    card ? void(HoldCard(0)) : void(HoldSkill(0));
    Carry(On(kCat));
    Ref<Hero> slow = Logic().GetCurHero();
    // Nobody acts here: the time runs out and the turn passes on while the pointer is still down.
    // The release that follows must play nothing and leave no marks, no invalid area and no
    // disabled pick boxes behind.
    ASSERT_TRUE(Reach([&] { return Logic().GetCurHero() != slow; }, 90));
    Release();
    ASSERT_TRUE(Rest());
    EXPECT_EQ(Marked(), Indices{});
    EXPECT_FALSE(OperationStatic::Instance()->m_Invalid->IsActive());
    EXPECT_TRUE(Fighter(kMira).m_HeroDetailPick->m_Box->IsEnabled());
    EXPECT_EQ(Logic().GetScrollCount(), 1u);
    EXPECT_TRUE(MatchesReferee());
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleHands, ACardThatIsReleasedDuringADrawIsLetGo) {
  ASSERT_TRUE(Deal("3001, 3002"));
  ScrollCard& card = HoldCard(0);
  Carry(On(kCat));
  Send("GetCardNotify", "team = account.battle.battle.own.team, card = {cardId = 3001, cardIndex = 900, manaCost = 1}");
  // Waits until the draw is on the screen, so that the release falls in the middle of it.
  ASSERT_TRUE(Reach([] { return !Logic().IsScrollShowEnd(); }));
  Release();
  ASSERT_TRUE(Rest());
  world.Run(1);
  EXPECT_FALSE(OperationStatic::Instance()->m_Invalid->IsActive());
  EXPECT_EQ(card.object()->LocalPosition(), card.m_InitLocalPos);
  EXPECT_EQ(Marked(), Indices{});
  EXPECT_TRUE(Pressable("Wait"));
  // Two cards and the drawn one: the card that was held has not been played.
  EXPECT_EQ(Logic().GetScrollCount(), 3u);
}

TEST_F(BattleHands, ACardThatIsPlayedDuringADrawWaitsForItsEnd) {
  ASSERT_TRUE(Deal("3001, 3002", 3));
  Send("GetCardNotify", "team = account.battle.battle.own.team, card = {cardId = 3001, cardIndex = 900, manaCost = 1}");
  ASSERT_TRUE(Reach([] { return !Logic().IsScrollShowEnd(); }));
  Click(*Pressable("Auto"));
  // Long enough for the draw to end and for auto battle to play a card, which brings the three
  // down again.
  world.Run(12);
  EXPECT_LT(Logic().GetScrollCount(), 3u);
  EXPECT_EQ(Logic().m_uiForcedShowCount, 0u);
}

TEST_F(BattleHands, PickAreasWidenWhileACardIsHeldAndATapOpensAFighter) {
  ASSERT_TRUE(Deal());
  auto box = [](uint32_t hero) -> BoxCollider& { return *Fighter(hero).m_HeroDetailPick->m_Box; };
  Vector3 size = box(kCat).m_size;
  HoldCard(0);
  // An attack card is held, so friends can't be picked, and the enemies' boxes grow by 20 to be
  // easier to hit.
  EXPECT_FALSE(box(kMira).IsEnabled());
  EXPECT_EQ(box(kCat).m_size.x, size.x + 20);
  // Back to the golem at the end, since the mark must follow the pointer in both directions.
  for (uint32_t enemy : {kGolem, kCat, kGolem}) {
    Carry(On(enemy));
    EXPECT_EQ(Marked(), Indices{enemy});
  }
  Drop(MiddleOf(*Scrolls().object()));
  EXPECT_TRUE(box(kMira).IsEnabled());
  EXPECT_EQ(box(kCat).m_size, size);

  LayBuff(kMira, 4004, 2, 3);
  for (uint32_t hero : {kMira, kTorben, kGolem, kCat}) {
    Click(On(hero));
    EXPECT_EQ(ShowHeroSkillStatic::Instance()->m_Hero.get(), &Fighter(hero));
    if (hero == kMira || hero == kCat) TakePictures("fighter" + std::to_string(hero));
    ASSERT_TRUE(Push("×"));
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleHands, AReserveStepsInUnlessThePlayerThinksBetterOfIt) {
  ASSERT_TRUE(Deal());
  ReplaceInfoStatic& popup = *ReplaceInfoStatic::Instance();
  Ref<Hero> first = Logic().GetHeroByPos(true, 4), second = Logic().GetHeroByPos(true, 5);
  // Kept so that the reserve can be restored. The health is changed on the client alone, and it
  // has to agree with the referee at the end.
  uint32_t hp = second->GetHp();
  first->SetHp(3);
  second->SetHp(0);
  ASSERT_TRUE(Push("Replace"));
  EXPECT_TRUE(popup.m_Unit1->m_TextHeroHp->text().starts_with("<color=red>3</color>/"));
  // A reserve without health is not offered at all.
  EXPECT_FALSE(popup.m_Unit2->object()->IsActive());
  const auto demand = [&popup](bool after_a_death) {
    // The flag is set before the state, because the popup chooses its title and its close button
    // by it when it is shown.
    popup.m_bDeadReplace = after_a_death;
    popup.GotoState(ShowState::Show);
  };
  demand(true);  // which finds it open
  EXPECT_TRUE(Sees("A hero has fallen"));
  EXPECT_FALSE(Pressable("×"));
  // After a death somebody must step in, so even a direct call to cancel leaves the popup open.
  popup.ReplaceCancel();
  EXPECT_EQ(popup.GetState(), ShowState::Show);
  demand(false);
  ASSERT_TRUE(Push("×"));
  first->SetHp(first->GetMaxHp());
  second->SetHp(hp);

  ASSERT_TRUE(Push("Replace"));
  TakePictures("replace");
  // Index 1 is the second of the two buttons, and so the reserve from position 5.
  ASSERT_TRUE(Push("Step in", 1));
  ASSERT_TRUE(Rest());
  EXPECT_EQ(popup.GetState(), ShowState::Hide);
  EXPECT_EQ(Logic().GetHeroByPos(true, 1), second);
  EXPECT_EQ(Bar(second->GetIndex()).m_HeroName->text(), second->GetName());
  EXPECT_TRUE(MatchesReferee());
}

TEST_F(BattleHands, AutoBattleAnswersThePopupOnceAndPlaysToTheEnd) {
  ASSERT_TRUE(Deal());
  ASSERT_TRUE(Push("Replace"));
  Ref<Hero> reserve = Logic().GetHeroByPos(true, 4);
  // Started while the popup is open, so auto battle has to answer it before it can go on.
  AutoBattleStatic::Instance()->StartAutoBattle();
  ASSERT_TRUE(Reach([&] { return reserve->IsFrontHero(); }));
  TakePictures("auto");
  auto& skills = *MsgProcess_UseSkillNtf::Instance();
  // The state is tested first, so the skill's hero is only looked at while a skill is being shown.
  ASSERT_TRUE(Reach(
      [&] { return Logic().m_eMsgProcessState == eMsgProcessState::UseSkillNtf && skills.m_CurHero->IsFriend(); }));
  EXPECT_EQ(TextsOf(*BattleHintStatic::Instance()), skills.m_SkillData->m_strDisplayName);
  ASSERT_TRUE(Reach([this] { return HasEnded(); }, 600));
  EXPECT_EQ(BoxText(), "");
}

}  // namespace
