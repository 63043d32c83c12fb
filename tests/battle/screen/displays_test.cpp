// What the battle screen shows of the fight.
#include "battle/screen/at_the_screen.h"
#include "battle/screen/bars/battle_text.h"
#include "battle/screen/bars/buff_bar.h"
#include "battle/screen/bars/buff_kinds.h"
#include "battle/screen/bars/damage_hint.h"
#include "battle/screen/cards/show_fighters.h"
#include "battle/screen/displays/battle_chat.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "engine/canvas.h"
#include "engine/fonts.h"
#include "engine/format.h"
#include "engine/patch.h"
#include "engine/template.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/match.h"
#include "tables/skills.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/motion/sequences.h"

namespace {

using BattleDisplays = AtTheScreen;
using Order = List<uint32_t>;

// Reads the strip from left to right, as the map sorts the units by their x. Inactive and fully
// faded units are left out. Two units at exactly the same x would count as one, the later in the
// list.
Order HeadsOf(const List<Live<HeroActionOrderUnit>>& units) {
  std::map<float, uint32_t> by_place;
  for (auto& unit : units)
    if (unit->object()->IsActive() && unit->m_CanvasGroup->m_alpha > 0)
      by_place[unit->object()->Position().x] = unit->m_uiHeroIndex;
  Order heads;
  for (auto [x, hero] : by_place) heads.push_back(hero);
  return heads;
}

TEST_F(BattleDisplays, ManaStaysWithinItsLimitsAndOnlyAGainFlies) {
  ASSERT_TRUE(Deal());
  ManaInfoStatic& mana = *ManaInfoStatic::Instance();
  // The flag is read before the clock runs, because the 0.6 seconds are there to let a flight end
  // before the next check.
  auto flies = [&] {
    bool flying = mana.m_CommonRecoverManaFriend->IsActive();
    world.Run(0.6f);
    return flying;
  };
  // The first turn gave 3, and 3 less 4 stops at 0 instead of wrapping round below it.
  mana.FriendConsume(4);
  EXPECT_EQ(mana.m_uiFriendCur, 0u);
  EXPECT_FALSE(flies());
  // A change marked as the start of a turn adds mana without the flight.
  mana.FriendChange(9, ManaInfoStatic::kTurnStart);
  EXPECT_FALSE(flies());
  // From 9, a gain of 4 would make 13, but the count stops at 10.
  mana.FriendInsight(4);
  EXPECT_EQ(ProfileStatic::Instance()->Panel(true).m_ManaCount->text(), "10");
  EXPECT_TRUE(flies());
  // The forecast belongs to the player's side, so the enemy team's 9 must not appear in it.
  mana.UpdateNextMana(Logic().GetEnemyTeamType(), 9);
  EXPECT_NE(mana.m_TextNextTurnMana->text(), "9");
}

TEST_F(BattleDisplays, AScriptMayTakeOverEachSidesMana) {
  ASSERT_TRUE(Deal());
  ManaInfoStatic& mana = *ManaInfoStatic::Instance();
  std::string asked;
  for (const char* operation :
       {"FriendChange", "EnemyChange", "FriendConsume", "EnemyConsume", "FriendInsight", "EnemyInsight"})
    ReplaceOperation(*ClassOf(mana), operation, [&asked, operation](void*, const Values& arguments) -> Value {
      // Only the first argument is kept, so a change of 7 on the own side leaves "FriendChange 7 "
      // here.
      asked += Format("{0} {1} ", operation, arguments[0].ToText());
      return {};
    });
  // The flag alone picks the Friend or the Enemy operation, so three calls made twice must reach
  // all six names.
  for (const bool own : {true, false}) {
    mana.Change(own, 7, ManaInfoStatic::kOther);
    mana.Consume(own, 2);
    mana.Insight(own, 1);
  }
  // The replacements hold a reference to the local string, so they must be gone before it is.
  RestoreAllOperations();
  EXPECT_EQ(asked, "FriendChange 7 FriendConsume 2 FriendInsight 1 EnemyChange 7 EnemyConsume 2 EnemyInsight 1 ");
}

TEST_F(BattleDisplays, TheStripFollowsPhasesSpeedsDeathsAndReturns) {
  ASSERT_TRUE(Deal());
  HeroActionOrderStatic& strip = *HeroActionOrderStatic::Instance();
  // A copy, because the strip changes its own list as soon as Torben has acted.
  const Order opening = strip.m_ListCurTurnOrder;
  EXPECT_EQ(HeadsOf(strip.m_CurListUnit), opening);
  EXPECT_TRUE(Sees("Your turn: Torben"));
  ASSERT_TRUE(Push("Wait"));
  EXPECT_EQ(TextsOf(*Bar(kTorben).m_BattleTextContainer), "Waits");
  ASSERT_TRUE(Rest());
  world.Run(1);
  // Torben was first and has waited, so the strip now begins with the second head.
  EXPECT_EQ(HeadsOf(strip.m_CurListUnit), Order(opening.begin() + 1, opening.end()));
  EXPECT_TRUE(Sees("Your turn: Mira"));

  // With equal speeds only the rule for ties is left to decide the order.
  for (uint32_t hero : opening) Fighter(hero).m_HeroAttr->speed = 5;
  strip.InitFirstTurnPriority(Logic().GetEnemyTeamType());
  // With the priority given to the enemy, the golem's side leads when the turn is 1 and Torben's
  // when it is 2. The reversed flag turns the whole row round, sides and fighters alike, so the
  // last row is the second read backwards.
  const std::tuple<uint32_t, bool, Order> ties[] = {{1, false, {kGolem, kCat, kMira, kTorben}},
                                                    {2, false, {kMira, kTorben, kGolem, kCat}},
                                                    {2, true, {kCat, kGolem, kTorben, kMira}}};
  for (auto& [turn, reversed, next] : ties) {
    TurnInfoStatic::Instance()->m_uiTurn = turn;
    strip.OnTurnStart(reversed, {kCat, kMira, kGolem});
    EXPECT_EQ(strip.m_ListNextTurnOrder, next);
  }
  // The health is set by hand first, since the strip is only told of a death and does not cause
  // it.
  Fighter(kCat).SetHp(0);
  strip.DeadProcess(kCat);
  world.Run(1);
  EXPECT_EQ(HeadsOf(strip.m_CurListUnit), (Order{kMira, kGolem}));
  // A fighter who returns goes to the end: the cat led this turn's list before it died and now
  // stands behind the golem.
  Fighter(kCat).SetHp(1);
  strip.AddProcess(kCat, true);
  world.Run(1);
  EXPECT_EQ(HeadsOf(strip.m_CurListUnit), (Order{kMira, kGolem, kCat}));
  // With true as the last argument, Mira's head at the front stays and the new list follows it.
  // With false the new list replaces everything.
  strip.OnActionList(false, {kGolem}, true);
  EXPECT_EQ(strip.m_ListCurTurnOrder, (Order{kMira, kGolem}));
  strip.OnActionList(false, {kGolem}, false);
  EXPECT_EQ(strip.m_ListCurTurnOrder, Order{kGolem});
}

TEST_F(BattleDisplays, TextsStackOverAFighterAndGo) {
  ASSERT_TRUE(Deal());
  BattleTextContainer& texts = *Bar(kCat).m_BattleTextContainer;
  using enum BattleTextType;
  // Eight are added but six show: the resist and the unknown type 49 leave no text and take no
  // place in the stack. Falls such as -3 and -5 lose their sign behind their words, while damage
  // keeps its minus and healing gets a plus.
  for (auto [type, value] : {std::pair{Heal, 35},
                             {Resist, 0},
                             {SpeedDown, -3},
                             {BattleTextType(49), 1},
                             {Protect, -5},
                             {ImmuneSilence, 0},
                             {ActionAgain, 0},
                             {Damage, -35}})
    texts.AddBattleTextInfo(type, value);
  EXPECT_EQ(TextsOf(texts), "+35|" + LanguageText("ScriptText122") + "3|" + LanguageText("ScriptText326") + "5|" +
                                LanguageText("ScriptText112") + "|" + LanguageText("ScriptText113") + "|-35");
  // Children count from 0, so this is the fourth text, which has to stand clear of those before
  // it.
  EXPECT_EQ(texts.object()->Child(3)->AnchoredPosition().y, 100);
  Bar(kMira).Show(*BuffShowStaticDataSingleton::Instance()->GetBuffByTypeAndColor(int(BuffShowAttr::XuanYun), 0));
  Bar(kGolem).Show(DamageCritical, -12);
  Bar(kTorben).ShowTalk("The tide waits for nobody.");
  // At 0.4 seconds the texts still stand for the picture. After 1.9 in all they must have gone,
  // and the talk with them.
  world.Run(0.4f);
  TakePictures("texts");
  world.Run(1.5f);
  EXPECT_EQ(TextsOf(texts), "");
  EXPECT_FALSE(Bar(kTorben).m_TalkContainer->IsActive());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleDisplays, PreloadedTextsAreAsLargeAsOthers) {
  ASSERT_TRUE(Deal());
  // Carries a step of one unit from the text's own space into the world, so the scales of all its
  // parents count as well. The second that runs at the end clears the text away, so that the next
  // call measures a new one.
  const auto scale_of_a_hit = [&] {
    Bar(kGolem).Show(BattleTextType::Damage, -12);
    world.Run(0.5f);
    const Object& text = *Bar(kGolem).m_BattleTextContainer->object()->FirstBelow<BattleText>()->m_Text->object();
    const float scale = (text.ToWorld(Vector2{1, 0}) - text.ToWorld(Vector2{0, 0})).x;
    world.Run(1);
    return scale;
  };
  // Has to be measured before Init, or both figures would come from preloaded texts.
  const float loaded = scale_of_a_hit();
  BattleTextPreloadMgr::Instance()->Init();
  EXPECT_NEAR(scale_of_a_hit(), loaded, 0.01f);
}

TEST_F(BattleDisplays, BuffsShowTheirFiguresAndBlinkInTheirLastTurn) {
  ASSERT_TRUE(Deal());
  NewBuffContainerPanel& bar = *Bar(kCat).m_BuffContainerPanel;
  // The result of the search is used unchecked, so ask only for kinds that have a row in the bar.
  auto row = [&](BuffShowAttr kind) -> NewBuffObj& {
    return **std::ranges::find(bar.panels, kind, [](auto& row) { return row->m_BufferCfg->m_AttrType; });
  };
  EXPECT_EQ(TextsOf(bar), "");
  // One turn left makes the poison blink, while the taunt with its two turns stays steady. The 3
  // is the stack, which is the figure shown.
  LayBuff(kCat, 4004, 1, 3);  // poison
  LayBuff(kCat, 4005);        // taunt
  Hero& cat = Fighter(kCat);
  cat.ModifyArmor(2);
  cat.ModifyExtraPower(-2);
  cat.ModifyExtraCost(1);
  cat.ModifyProtect(4);
  // The changes above are made on the hero directly, and this call brings them to the bar.
  cat.RefreshBuffInfo();
  // In order: armour 2 of 3, poison 3, power -2, cost +1, protection 4. The taunt has a row but no
  // figure.
  EXPECT_EQ(TextsOf(bar), "2/3|3|-2|+1|4");
  EXPECT_EQ(row(BuffShowAttr::ExtraPower).m_ShowText->color(),
            row(BuffShowAttr::ExtraPower).m_BufferCfg->m_LessTextColor);
  EXPECT_TRUE(row(BuffShowAttr::Poison).m_AlphaSeq->IsEnabled());
  EXPECT_TRUE(row(BuffShowAttr::Taunt).object()->IsActive());
  EXPECT_FALSE(row(BuffShowAttr::Taunt).m_AlphaSeq->IsEnabled());
  world.Run(2);
  TakePictures("buffs");

  Object* both = Template::Parse("<screen><buffStatePanel/><buffDetailList/></screen>", "Buffs.xml")->Make();
  // The second Init must refill the panel and not add the same rows again.
  for (int twice = 0; twice < 2; ++twice) both->FirstBelow<BuffContainerPanel>()->Init(Ref(&cat));
  // This panel has an order of its own, with power and cost first, and shows no figure for the
  // protection.
  EXPECT_EQ(TextsOf(*both->FirstBelow<BuffContainerPanel>()), "-2|+1|2/3|3");
  both->FirstBelow<BuffDetailInfo>()->Init(Ref(&cat));
  EXPECT_EQ(TextsOf(*both->FirstBelow<BuffDetailInfo>()),
            "-2|" + LanguageText("BuffInfo_ExtraPower", -2) + "|1|" + LanguageText("BuffInfo_ExtraCost_Up", 1) +
                "|2/3|" + LanguageText("BuffInfo_Armor", 2, 2, 3) + "|3|" + LanguageText("BuffInfo_Poison", 3) + "|" +
                LanguageText("BuffInfo_Taunt"));
}

TEST_F(BattleDisplays, TheDamageHintCountsArmourHitsAndStates) {
  ASSERT_TRUE(Deal());
  auto preview = [](uint32_t skill) {
    // Golem and cat stand in for any user and target, as the hint asks for no turn and no
    // ownership of the skill.
    DamageHintStatic::Instance()->InitSkillDamageHint(skill, Ref(&Fighter(kGolem)), Ref(&Fighter(kCat)));
    return DamageHintStatic::Instance()->m_iDamage;
  };
  constexpr uint32_t kThreeHitsOfFour = 33;
  // This is the table's own row, which other tests read too, so it is copied before it is changed
  // and put back at the end. Keep to EXPECT in between, because a failed ASSERT would leave before
  // that.
  auto& skill = const_cast<SkillStaticData&>(*SkillRow(kThreeHitsOfFour));
  Fighter(kCat).ModifyArmor(2);
  // Armour counts against each hit: (4 - 2) * 3 = 6.
  EXPECT_EQ(preview(kThreeHitsOfFour), 6);
  LayBuff(kCat, 4007);  // confined
  // Being confined adds 1 to each hit: (4 + 1 - 2) * 3 = 9.
  EXPECT_EQ(preview(kThreeHitsOfFour), 9);
  LayBuff(kCat, 4003);  // divine
  // The divine state swallows one whole hit, so 3 * 2 = 6.
  EXPECT_EQ(preview(kThreeHitsOfFour), 6);
  const SkillStaticData before = skill;
  skill.m_eDamageType = eDamageType::Real;
  skill.m_eDamageTipsType = eDamageTipsType::TeamUserMana;
  skill.m_iDamageTipsParam1 = 2;
  // Real damage passes the armour by. Each hit is 4, plus 2 for each of the 3 mana, plus 1 for the
  // confined target, and two of the three hits land: 22.
  EXPECT_EQ(preview(kThreeHitsOfFour), (4 + 2 * 3 + 1) * 2);
  skill.m_eComboType = eComboType::None;
  // Without a combo there is a single hit, and the divine state takes it.
  EXPECT_EQ(preview(kThreeHitsOfFour), 0);
  skill = before;
}

TEST_F(BattleDisplays, ABarStaysWithinItsMaximumAndOutlivesItsModel) {
  ASSERT_TRUE(Deal());
  Live<HeroCommonInfoPanel> bar = &Bar(kCat);
  Object& model = *Fighter(kCat).GetEntity();
  const Vector3 place = model.Position();
  for (const bool has_come : {false, true}) {
    // The bar follows its model: far from its place the canvas is off, and one step after the
    // return it is on again.
    model.SetPosition(has_come ? place : Vector3(1000, 0, 0));
    world.Step(0.02f);
    EXPECT_EQ(bar->m_Canvas->IsEnabled(), has_come);
  }
  bar->SetHp(130, 120);
  EXPECT_EQ(bar->m_Hp->text(), "120/120");
  Fighter(kCat).SetHp(0);
  // Being told to show is not enough for a fighter with no health left.
  bar->Show(true);
  EXPECT_EQ(bar->m_CanvasGroup->m_alpha, 0);
  HeroCommonInfoStatic& bars = *HeroCommonInfoStatic::Instance();
  bars.ResetEnemey();
  // The bar must have moved back under the static object, so that it no longer depends on the
  // model.
  EXPECT_EQ(bar->object()->parent(), bars.object());
  // Position 5 belongs to a reserve, and the list has to grow far enough to hold a bar for it.
  bars.Init(Logic().GetHeroByPos(true, 5));
  EXPECT_EQ(bars.m_ListFriendPanel.size(), 5u);
  // No fighter has the index 999, so the effect must stay hidden and raise no complaint.
  SkillUIEffectStatic::Instance()->m_Enemy->Init(999, SkillUIEffect::eSkillUIEffectType::CriticalHappen);
  EXPECT_FALSE(SkillUIEffectStatic::Instance()->m_Enemy->m_Content->IsActive());
  world.Run(0.2f);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleDisplays, AMatchHasAClockEmotesAndALateSurrender) {
  ASSERT_TRUE(Deal("3001", 0, 0));
  CountDownInfoStatic& clock = *CountDownInfoStatic::Instance();
  EXPECT_TRUE(clock.m_Content->IsActive());
  uint64_t now = TimeMgr::Instance()->GetCurrentServerTime();
  // An end that lies 5 seconds back gives an empty clock, not a negative one.
  clock.ShowReplace(true, now - 5);
  EXPECT_EQ(clock.m_Common->fill(), 0);
  clock.ShowReplace(true, now + 15);
  // 15 seconds fill half of it, so a full clock stands for 30.
  EXPECT_EQ(clock.m_Common->fill(), 0.5f);
  Frame();
  EXPECT_FALSE(clock.m_Content->IsActive()) << "it runs though nobody is asked";
  ProfileStatic::Instance()->Panel(false).SetName("<size=200>Big");
  // Markup in a name is shown as it was typed, so a player's name can't change the size of the
  // text.
  EXPECT_EQ(ProfileStatic::Instance()->Panel(false).m_ProfileName->Runs()[0].text, "<size=200>Big");

  ASSERT_TRUE(Push("m_ChatButton"));
  TakePictures("chat");
  ASSERT_TRUE(Push("Well played"));
  EXPECT_EQ(TextsOf(*FriendChatInfoStatic::Instance()), "Well played");
  ChatInfo& enemy = *EnemyChatInfoStatic::Instance();
  world.Run(8);  // the opponent answers
  // Emotes wait their turn and the unknown 99 is passed over. The checks come 0.5, 2.6 and 4.7
  // seconds after the adding, and find the first, the third and nothing.
  for (uint32_t emote : {uint32_t(eChat::Hello), 99u, uint32_t(eChat::Surprise)}) enemy.AddChat(emote);
  world.Run(0.5f);
  TakePictures("emotes");
  for (const char* shown : {"Hello!", "Oh!", ""}) {
    EXPECT_EQ(TextsOf(enemy), shown);
    world.Run(2.1f);
  }

  BattleContentStatic::Instance()->Init(Protocol::LadderMatch);
  for (bool allowed : {false, true}) {
    ASSERT_TRUE(Push("Menu"));
    ASSERT_TRUE(Push("Surrender"));
    ASSERT_TRUE(Push("m_GoConfirm"));
    EXPECT_EQ(HasEnded(), allowed);
    // Moves the start back by 30 instead of waiting, so the second try finds the match old enough
    // to give up.
    if (!allowed) BattleContentStatic::Instance()->m_StartTime -= 30;
  }
}

TEST_F(BattleDisplays, ALevelTellsItsConditionsBeforeAndDuringTheBattle) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle 518 7");
  auto reach = [this](auto part) {
    // Asked again and again: each time an open dialogue is closed, and the part is only looked up
    // once the battle's logic exists.
    return Reach([&] {
      if (DialogMgr::Instance()->rootCanvas) DialogMgr::Instance()->DestroyCanvas();
      return !BattleLogicStatic::IsNull() && part()->IsActive();
    });
  };
  ASSERT_TRUE(reach([] { return DangerCautionStatic::Instance()->m_Content; }));
  world.Run(1);
  TakePictures("danger");
  ASSERT_TRUE(reach([] { return WinRequestPanelStatic::Instance()->rootObject; }));
  TakePictures("win_request");
  ASSERT_TRUE(Push("Go on"));
  EXPECT_TRUE(Sees("x1"));
  TakePictures("defeat");
  ASSERT_TRUE(Push("Go on"));
  ASSERT_TRUE(Rest());
  // The condition names one enemy, so exactly one bar may carry the mark.
  EXPECT_EQ(
      std::ranges::count_if(Logic().Side(false).FrontHeros(),
                            [](auto& hero) { return hero->m_CommonInfoPanel->m_ImageDefeat->object()->IsActive(); }),
      1);
  ASSERT_TRUE(Push("Faster"));
  EXPECT_EQ(world.clock.time_scale, 1.5f);
  ASSERT_TRUE(Push("Menu"));
  TakePictures("menu");
  ASSERT_TRUE(Push("Resume"));

  WinRequestStatic& line = *WinRequestStatic::Instance();
  line.Init(303);  // within six turns
  // Six less the turn, and never below 0: turn 1 leaves 5, turn 6 leaves 0, and so does turn 8.
  for (auto [turn, left] : {std::pair{1u, 5}, {6, 0}, {8, 0}}) {
    TurnInfoStatic::Instance()->m_uiTurn = turn;
    line.InitRemainTurnCount();
    line.InitTurnCount();
    EXPECT_EQ(line.m_TextInfo->text(), LanguageText(line.m_LevelData->m_strExtraShowLang, left));
  }
  WinRequestPanelStatic& panel = *WinRequestPanelStatic::Instance();
  panel.Init(508);
  // Only the third press closes the panel, as the first two turn its pages.
  for (int page = 0; page < 3; ++page) {
    if (page == 1) TakePictures("tuition");
    ASSERT_TRUE(Push("Go on"));
  }
  EXPECT_FALSE(panel.rootObject->IsActive());
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
