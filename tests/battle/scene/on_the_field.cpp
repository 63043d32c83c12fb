/*
 * Plays the server's part for the tests by building its messages by hand and putting them into the
 * battle logic's caches. SetUp starts a real battle, stops the server's timer and levels
 * everybody's hit points. Each queueing method describes only its own opening and closing mark,
 * and QueueGroup puts the actions between the two. A test then waits with ReachRest until all of
 * it has been shown.
 */
#include "battle/scene/on_the_field.h"

#include "battle/logic/buff_static.h"
#include "net/protocol/packet.h"
#include "net/protocol/packet_id.h"

namespace {

// Sets only the id. The caller must fill in the member that belongs to that id.
Ref<Protocol::BattleMessage> FieldMessage(Protocol::PacketId id) {
  auto message = New<Protocol::BattleMessage>();
  message->protocolId = id;
  return message;
}

}  // namespace

void OnTheField::SetUp() {
  ASSERT_TRUE(Fight("battle 0 3"));
  servers.Do("account.battle.timer:cancel()");  // or the referee would move for the player
  // Buffs from the start of the battle would change the figures that the tests compare.
  BuffStatic::Instance()->DestroyAllBuff();
  // The maximum is set along with the current value, so that a change up to 500 isn't cut short.
  for (const auto& [index, hero] : Logic().m_AllHeros) hero->m_HeroAttr->hp = hero->m_HeroAttr->maxHp = kHitPoints;
}

// An empty queue isn't enough, since fighters may still be stepping back or falling when the last
// show ends, so their states are checked too. Only fighters at the front count. The result is
// false if the time runs out first.
bool OnTheField::ReachRest(float seconds) {
  auto is_busy = [] {
    using enum eHeroStateType;
    return std::ranges::any_of(std::array{Skill, Scroll, StepBack, Hurt, Dead, Enter},
                               [](eHeroStateType state) { return Logic().IsAnyFrontHeroInState(state); });
  };
  return Reach([&] { return Logic().IsMsgEmpty() && Logic().IsShowEnd() && !is_busy(); }, seconds);
}

void OnTheField::QueueGroup(const std::function<Ref<Protocol::BattleMessage>(bool)>& mark, const Hero& target,
                            size_t actions) {
  // The mark with false opens the group and the one with true closes it. What is cached between
  // them belongs to this show, so the order matters.
  Logic().CacheGroupNtf(mark(false));
  for (size_t i = 1; i <= actions; ++i) {
    auto start = New<Protocol::ActionStartNotify>();
    start->action_target = int32_t(target.GetIndex());
    auto message = FieldMessage(Protocol::PID_ACTION_START_NOTIFY);
    message->action_start_notify = start;
    Logic().CacheActionStartNtf(message);

    auto notify = New<Protocol::AttrChangeNotify>();
    notify->attrChange = New<Protocol::AttributeChange>();
    notify->attrChange->type = Protocol::Damage;
    notify->attrChange->index = target.GetIndex();
    notify->attrChange->chvalue = 1;
    // The values are fixed while queueing: a target with 500 and two actions gets 499 and 498. A
    // second group queued for the same target before the first has played would count from 500
    // again.
    notify->attrChange->value = int32_t(target.GetHp() - i);
    message = FieldMessage(Protocol::PID_ATTR_CHANGE_NTF);
    message->attr_change_notify = notify;
    Logic().CacheAttrChangeNtf(message);
  }
  Logic().CacheGroupNtf(mark(true));
}

void OnTheField::QueueSkill(const Hero& user, uint32_t skillId, const Hero& target, size_t actions) {
  auto mark = [&](bool closes) {
    auto notify = New<Protocol::UseActiveSkillNotify>();
    notify->heroIndex = user.GetIndex();
    notify->targetIndex = target.GetIndex();
    notify->skillId = skillId;
    notify->flag = closes;
    auto message = FieldMessage(Protocol::PID_USEACTIVESKILL_NTF);
    message->use_activeskill_notify = notify;
    return message;
  };
  QueueGroup(mark, target, actions);
}

void OnTheField::QueueCard(uint32_t cardId, const Hero& target, size_t actions) {
  // The card is played by the enemy's team, so one of its fighters is made the current one before
  // the group is queued.
  Logic().SetCurHero(Enemy()->GetIndex());
  auto mark = [&](bool closes) {
    auto notify = New<Protocol::UseCardNotify>();
    notify->team = Logic().GetEnemyTeamType();
    notify->cardId = cardId;
    notify->target = target.GetIndex();
    notify->flag = closes;
    auto message = FieldMessage(Protocol::PID_USE_CARD_NTF);
    message->use_card_ntf = notify;
    return message;
  };
  QueueGroup(mark, target, actions);
}

void OnTheField::QueuePetSkill(uint32_t skillId, const Hero& target) {
  auto mark = [&](bool closes) {
    auto notify = New<Protocol::PassiveSkillNotify>();
    // In this message heroIndex holds the team and not a fighter. The target appears only in the
    // actions.
    notify->heroIndex = Logic().m_TeamType;
    notify->skillId = skillId;
    notify->skillType = 1;
    notify->flag = closes;
    auto message = FieldMessage(Protocol::PID_PASSIVESKILL_NTF);
    message->passive_skill_notify = notify;
    return message;
  };
  QueueGroup(mark, target, 1);
}

uint32_t OnTheField::Lay(uint32_t buffId, const List<Ref<Hero>>& on, int32_t valueX) {
  List<uint32_t> indices;
  for (const Ref<Hero>& hero : on) indices.push_back(hero->GetIndex());
  // The count goes up before it is used, so the first buff of a test gets 9001, and the same
  // number is returned for ending it. Each buff lasts two turns with a single stack.
  BuffStatic::Instance()->CreateBuff(false, 0, ++m_buffs, buffId, 2, 1, indices, valueX, false, 0);
  return m_buffs;
}
