// A battle with a known hand, at Torben's first move. Mira stands beside him, and two monsters opposite.
#pragma once

#include "battle/fighting.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/hand/scroll_card.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_card.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "driver.h"
#include "engine/graphic.h"

struct AtTheScreen : Fighting {
  static constexpr uint32_t kMira = 101, kTorben = 102, kGolem = 201, kCat = 202;

  // `cards` are ids with commas between them. The first turn adds 3 to the mana. Level 0 is a match.
  testing::AssertionResult Deal(const std::string& cards = "3001", int mana = 0, uint32_t level = 511);
  // On the client alone. Gives the buff's index.
  uint32_t LayBuff(uint32_t hero, uint32_t buff, int32_t turns = 2, uint32_t stack = 1);
  void LiftBuff(uint32_t index);

  void ShowHand(bool cards);
  // Each brings its hand up, presses the card and keeps the pointer down.
  ScrollCard& HoldCard(size_t position);
  SkillCard& HoldSkill(size_t slot);
  void Carry(Vector2 to);
  void Drop(Vector2 at);
  static Vector2 On(uint32_t hero);
  static Vector2 Sky();  // outside the hand, and on nobody

  static ScrollOperationStatic& Scrolls() { return *ScrollOperationStatic::Instance(); }
  static SkillOperationStatic& Skills() { return *SkillOperationStatic::Instance(); }
  static HeroCommonInfoPanel& Bar(uint32_t hero) { return *Fighter(hero).m_CommonInfoPanel; }
  static List<uint32_t> Ringed();                     // the fighters whom the held card can hit
  static List<uint32_t> Marked();                     // and those at whom it is aimed
  static std::string TextsOf(const Component& part);  // those that show, with bars between them

 private:
  Vector2 m_pointer;
  uint32_t m_lastBuff = 9000;
};
