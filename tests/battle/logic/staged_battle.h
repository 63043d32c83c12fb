// A battle that rests in the player's phase, into which a test sends messages of its own.
#pragma once

#include "battle/fighting.h"
#include "engine/format.h"
#include "net/protocol/match.h"

// A Fighting test whose battle is driven by notifications that the test writes itself, as if the
// server had sent them. The helpers put Lua-like field text together and pass it to Send. Those
// that need a team use `own`, which SetUp reads from the running battle logic, so it is 0 until
// SetUp has got its battle.
struct StagedBattle : Fighting {
  void SetUp() override {
    ASSERT_TRUE(Fight("battle 513 7"));
    // Puts every hero at 50 of 50 hit points, the same maximum that Record writes.
    for (const auto& [index, hero] : Logic().m_AllHeros) hero->m_HeroAttr->maxHp = hero->m_HeroAttr->hp = 50;
    own = Logic().m_TeamType;
    other = Logic().GetEnemyTeamType();
    log.Take();
  }

  // An action with one damage; `left` is the hit points after it.
  void Hit(uint32_t index, int left) {
    Send("ActionStartNotify", Format("action_target = {0}", index));
    // chvalue is 3 in every call and `value` alone follows `left`, so Hit(index, 47) is the call
    // that fits a hero still at the 50 from SetUp.
    Send("AttrChangeNotify",
         "attrChange = {" + Format("type = 1, index = {0}, chvalue = 3, value = {1}", index, left) + "}");
  }
  // Sends the message twice with the same fields, flag = false to open and flag = true to close,
  // so that whatever `inside` sends lies between the two. `fields` must not be empty or end in a
  // comma, because ", flag" is appended to it.
  void Group(const std::string& message, const std::string& fields, const std::function<void()>& inside) {
    Send(message, fields + ", flag = false");
    inside();
    Send(message, fields + ", flag = true");
  }
  void Skill(uint32_t user, const std::function<void()>& inside) {
    Group("UseActiveSkillNotify",
          Format("heroIndex = {0}, skillId = {1}, attackType = 'Deposit'", user,
                 Fighter(user).GetSkillId(SkillCardType::First)),
          inside);
  }
  void Passive(uint32_t user, const std::function<void()>& inside) {
    Group("PassiveSkillNotify", Format("heroIndex = {0}, skillId = 8001", user), inside);
  }
  void Buff(uint32_t unique, uint32_t id, uint32_t index, int value = 0) {
    // The braces of the Lua list stay outside the format text, where braces mark the placeholders.
    Send("BuffCreateNotify", Format("uniqueId = {0}, buffId = {1}, turn = 2, valueX = {2}", unique, id, value) +
                                 ", affectIds = {" + std::to_string(index) + "}");
  }
  void Draw(uint32_t card, uint32_t index, uint32_t cost) {
    Send("GetCardNotify", Format("team = {0}", own) + ", card = {" +
                              Format("cardId = {0}, cardIndex = {1}, manaCost = {2}", card, index, cost) + "}");
  }
  void Mana(int mana) { Send("RecoverMpNotify", Format("team = {0}, currentMp = {1}", own, mana)); }
  // A record as the server would send it for that fighter.
  static std::string Record(uint32_t like, uint32_t index, uint32_t position, uint32_t hp) {
    // Takes hero, job, isNpc and speed from the fighter `like`, while index, position and hit
    // points come from the caller: Record(like, 7, 1, 30) gives heroIndex = 7, heroPosition = 1,
    // hp = 30, maxHp = 50.
    const Protocol::GameHeroInfo& info = *Fighter(like).m_HeroAttr;
    return "{skillData = {}, " +
           Format(
               "heroId = {0}, job = {1}, isNpc = {2}, heroIndex = {3}, heroPosition = {4}, hp = {5}, maxHp = 50, speed "
               "= {6}",
               info.heroId, info.job, info.isNpc ? "true" : "false", index, position, hp, info.speed) +
           "}";
  }

  uint32_t own = 0, other = 0;  // the teams
};
