/*
 * Works the battle screen as a player's hand would, and reads back what the screen shows. Deal
 * starts a battle with a chosen hand, HoldCard or HoldSkill presses on a card, and Carry and Drop
 * move it from there. These share m_pointer, the last place of the finger, so something must be
 * held before it is carried. Ringed, Marked and TextsOf report the result.
 */
#include "battle/screen/at_the_screen.h"

#include "battle/logic/buff_static.h"
#include "battle/scene/models/hero_model.h"
#include "battle/screen/hand/operation_static.h"
#include "engine/camera.h"
#include "engine/format.h"
#include "engine/screen.h"

namespace {

template <class Test>
List<uint32_t> FightersWhere(Test test) {
  // Fighters without an info panel are left out, which lets the tests passed in read the panel
  // without checking it.
  List<uint32_t> found;
  for (auto& [index, hero] : BattleLogicStatic::Instance()->m_AllHeros)
    if (hero->m_CommonInfoPanel && test(*hero)) found.push_back(index);
  return found;
}

}  // namespace

testing::AssertionResult AtTheScreen::Deal(const std::string& cards, int mana, uint32_t level) {
  if (testing::AssertionResult entered = EnterLobby(); !entered) return entered;
  // The string goes into the Lua table as it is, so "1, 2" gives a deck of two cards. The opening
  // hand is as large as the deck, so all of them are dealt at once. The mode must be registered
  // before the battle starts, as its prepare function sets up the deck.
  servers.Do("require('battle.modes').register('any', { prepare = function(setup) setup.own.deck = {" + cards +
             "}; setup.own.opening_hand = #setup.own.deck; setup.own.is_stacked = true; setup.has_luck = false; "
             "setup.own.mana = " +
             std::to_string(mana) + " end })");
  testing::AssertionResult begun = Fight(Format("battle {0} 7", level));
  world.Run(3);
  return begun;
}

uint32_t AtTheScreen::LayBuff(uint32_t hero, uint32_t buff, int32_t turns, uint32_t stack) {
  BuffStatic::Instance()->CreateBuff(false, hero, ++m_lastBuff, buff, turns, stack, {hero}, 0, false, 0);
  // The buff goes straight into the logic, and one frame lets the screen catch up before the
  // caller looks at it.
  Frame();
  return m_lastBuff;
}

void AtTheScreen::LiftBuff(uint32_t index) {
  BuffStatic::Instance()->DestroyBuff(index, false);
  Frame();
}

void AtTheScreen::ShowHand(bool cards) {
  // The button is pushed only if the other hand is showing. The wait that follows gives the cards
  // time to slide into place.
  if ((Scrolls().GetState() == ShowState::Show) != cards) {
    EXPECT_TRUE(Push(cards ? "Cards" : "Skills"));
  }
  world.Run(0.4f);
}

ScrollCard& AtTheScreen::HoldCard(size_t position) {
  ShowHand(true);
  // Remembers where the press happened, since Carry starts from there. The position must be within
  // the hand.
  m_pointer = MiddleOf(*Scrolls().m_ListScrollCardDownInteractObj[position]);
  Hold(*Scrolls().m_ListScrollCardDownInteractObj[position], 0.2f);
  return *Scrolls().m_ListScrollCard[position];
}

SkillCard& AtTheScreen::HoldSkill(size_t slot) {
  ShowHand(false);
  m_pointer = MiddleOf(*Skills().m_ListSkillCardDownInteractObj[slot]);
  Hold(*Skills().m_ListSkillCardDownInteractObj[slot], 0.2f);
  return *Skills().m_ListSkillCard[slot];
}

void AtTheScreen::Carry(Vector2 to) {
  // Swaps in the new place and keeps the old one as the start. The way is split into eight moves,
  // so a drag of 80 pixels passes 10, 20 and so on, and ends exactly at the goal.
  Vector2 from = std::exchange(m_pointer, to);
  for (int step = 1; step <= 8; ++step) Move(from + (to - from) * (float(step) / 8));
}

void AtTheScreen::Drop(Vector2 at) {
  Carry(at);
  Release();
}

Vector2 AtTheScreen::On(uint32_t hero) {
  return ToScreen(Fighter(hero).m_HeroModel->hitPoint->Position(), Camera::Main());
}

// A place 20 pixels from the left and upper edges, as y counts upwards: at a height of 1080 it is
// (20, 1060).
Vector2 AtTheScreen::Sky() { return {20, float(Screen::Height()) - 20}; }

List<uint32_t> AtTheScreen::Ringed() {
  return FightersWhere([](Hero& hero) { return hero.m_CommonInfoPanel->m_TargetMark->IsActive(); });
}

List<uint32_t> AtTheScreen::Marked() {
  return FightersWhere([](Hero& hero) { return hero.m_bSelected; });
}

std::string AtTheScreen::TextsOf(const Component& part) {
  std::string all;
  for (Text* text : part.object()->AllBelow<Text>(false))
    if (!text->text().empty()) all += (all.empty() ? "" : "|") + text->text();
  return all;
}
