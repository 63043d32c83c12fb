// The battle's log.
#include "battle/history/battle_history_canvas.h"
#include "battle/history/battle_history_mgr.h"
#include "battle/history/history_texts.h"
#include "battle/results/ending.h"
#include "battle/screen/screen_types.h"
#include "engine/input.h"
#include "engine/slider.h"
#include "engine/text.h"
#include "foundation/skill_types.h"
#include "net/protocol/match.h"

namespace {

// Reads the log through its manager and turns the marked-up text of the current block into a short
// form that can be compared.
struct BattleLog : Ending {
  static BattleHistoryMgr& Log() { return *BattleHistoryMgr::Instance(); }
  // The current block with its colours abridged, and white left out: "{F your Mira}: damage 3".
  static std::string Block() {
    std::string text = Log().battleText;
    // For example, "<color=#FF4545FF>Mira</color>" ends up as "{E Mira}".
    for (auto [code, mark] : {std::pair("3ABFFE", "{F "), {"FF4545", "{E "}, {"ABEA00", "{S "}, {"FFCE0C", "{C "}})
      text = Replace(text, std::string("<color=#") + code + "FF>", mark);
    // White has to go before the remaining closing tags become "}", or it would leave stray
    // braces. The closing tag (8 characters) is erased before the opening one (17), as erasing the
    // earlier one first would shift the position already found. This expects no other colour
    // inside a white stretch.
    for (size_t white; (white = text.find("<color=#FFFFFFFF>")) != text.npos;)
      text.erase(text.find("</color>", white), 8).erase(white, 17);
    return Replace(Replace(text, "</color>", "}"), "\r\n", "|");
  }
};

TEST_F(BattleLog, OpensAtItsNewestLineAndFollows) {
  ASSERT_TRUE(Fight("battle_by_chance 3"));
  ASSERT_TRUE(Play(8));
  ASSERT_TRUE(Push("Log"));
  TakePictures("log");
  EXPECT_TRUE(Sees("Turn 3"));
  Object& entries = *Log().rootCanvas->parent;
  // The newest line counts as shown when the bar stands at 0 and the middle of the last entry lies
  // less than half the view's height from the view's middle.
  auto shows_newest = [&] {
    const float view = MiddleOf(*entries.parent()).y;
    const Object& newest = *entries.children().back();
    return Log().bar->Value() == 0 && std::abs(MiddleOf(newest).y - view) < entries.parent()->Size().y / 2;
  };
  // The list must be taller than its view, otherwise there would be nothing to scroll and the
  // checks below would prove nothing.
  ASSERT_GT(entries.Size().y, entries.parent()->Size().y);
  EXPECT_TRUE(shows_newest());
  Log().bar->SetValue(1);
  world.Run(1);
  EXPECT_FALSE(shows_newest()) << "the player may scroll back";
  // A new line arrives while the player has scrolled away, and the view must jump back to it.
  Log().TurnStart(99);
  world.Run(0.2f);
  EXPECT_TRUE(shows_newest());
  Press(Key::Escape);
  EXPECT_FALSE(Sees("Turn 99"));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleLog, LinesGatherUnderWhoeverActs) {
  using namespace Protocol;
  ASSERT_TRUE(Fight("battle 513"));
  const size_t blocks = Log().historyItemList.size();
  Log().PhaseStart(TeamB, 1002, false);
  Log().TurnStart(7);
  Log().PhaseStart(TeamA, 1001, false);
  EXPECT_EQ(Log().historyItemList.size(), blocks) << "a phase without events has no block";
  // Damage loses its sign (-120 reads "critical damage 120"), while the barrier keeps its -2 and
  // gained mana gets a plus. The poisoned hero is the one whose phase it is and so reads "itself".
  // HeroEscape with these flags adds no line.
  Log().ValueEffect(TeamB, 1001, BattleTextType::DamageCritical, -120, false);
  Log().BuffStateAddEffect(TeamA, 1001, BattleTextType::Poison, false);
  Log().CommonEffectEnd(TeamA, 1002, BattleTextType::Protect, -2, false);
  Log().HeroEscape(TeamA, 1002, false, true);
  Log().RecoverMana(TeamA, 3);
  Log().RecoverMana(TeamB, 0);
  EXPECT_EQ(Block(),
            "    ——{E the enemy's Mira}: critical damage 120|    ——{F itself}: now poisoned|"
            "    ——{F your Torben}: barrier -2|    ——Your team gains +3 mana|    ——The enemy changes by 0 mana|");

  Log().BeginPetTriggerSkill(TeamB, 1, 999999);
  EXPECT_EQ(Block(), "△{E the enemy's " + HistoryTexts::PetName(1) + "} triggers |");
  Log().EndPetTriggerSkill();
  Log().BeginUseSkill(999999, eActionTargetType::EnemyGroup, nullptr);
  EXPECT_EQ(Block(), "aims at {E all enemies} → |") << "seen from the hero's side again";
  // Three blocks since the count was taken: one for the phase's events, one for the pet and one
  // for the skill.
  ASSERT_EQ(Log().historyItemList.size(), blocks + 3);
  EXPECT_NE(Log().curHistory->mHeroName->text().find("Mira"), std::string::npos);

  Log().PhaseStart(TeamB, 1001, false);
  // Both teams have a hero 1001, so the number alone must not make the fallen one "itself"; the
  // team has to be compared too.
  Log().HeroDie(TeamA, 1001, false);
  EXPECT_EQ(Block(), "    ——{F your Mira} falls|") << "the enemy's Mira acts";

  // Compares each type's text with that of the type before it, so two neighbours that share a text
  // are caught. This needs the values from the one before Taunt up to Break to follow each other
  // without gaps.
  for (auto type = BattleTextType::Taunt; type <= BattleTextType::Break; type = BattleTextType(int(type) + 1))
    EXPECT_NE(HistoryTexts::EffectText(true, type, 0),
              HistoryTexts::EffectText(true, BattleTextType(int(type) - 1), 0));
  EXPECT_EQ(Complaints(), "");
}

TEST_F(BattleLog, OnlyAnOperatorWinsByItsTitle) {
  int sent = 0;
  servers.on_request = [&](const std::string& name, const Protocol::Message*) { sent += name == "ChatReq"; };
  ASSERT_TRUE(EnterLobby("developer"));
  ASSERT_TRUE(Fight("battle 513"));
  ASSERT_TRUE(Push("Log"));
  const Object& title = *Pressable("Battle log");
  // Clicks quickly and then waits 2.5, so that the next call begins a new series. Two times two
  // clicks must therefore not add up to four.
  auto press = [&](int times) {
    while (times--) Click(title);
    world.Run(2.5f);
  };
  press(2);
  press(2);
  // Keeps the operator's account type and puts 0 in its place, so that the three clicks below come
  // from an ordinary player. With the type restored, five clicks must send exactly one request.
  const uint32_t type = std::exchange(Player().RoleInfo->accountType, 0);
  press(3);
  EXPECT_EQ(sent, 0);
  Player().RoleInfo->accountType = type;
  press(5);
  // The handler refers to the local `sent`, so it is removed before the test returns.
  servers.on_request = nullptr;
  EXPECT_EQ(sent, 1);
  ASSERT_TRUE(AwaitResult());
  EXPECT_TRUE(Sees("Victory"));
}

}  // namespace
