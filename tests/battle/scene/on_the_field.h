// A real battle, halted at the player's first decision. Tests feed it shows of their own, past the server.
#pragma once

#include "battle/fighting.h"
#include "battle/scene/models/hero_model.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"

struct OnTheField : Fighting {
  void SetUp() override;

  static Ref<Hero> Own(uint32_t position = 0) { return Logic().GetHeroByPos(true, position); }
  static Ref<Hero> Enemy(uint32_t position = 0) { return Logic().GetHeroByPos(false, position); }
  bool ReachRest(float seconds = 9);  // nothing queued, shown or moving

  // Each queues a whole group with so many actions, each of which takes one hit point from the target.
  void QueueSkill(const Hero& user, uint32_t skillId, const Hero& target, size_t actions = 1);
  void QueueCard(uint32_t cardId, const Hero& target, size_t actions = 1);
  void QueuePetSkill(uint32_t skillId, const Hero& target);
  // Puts a new instance of a buff on the fighters, with its show, and returns its index.
  uint32_t Lay(uint32_t buffId, const List<Ref<Hero>>& on, int32_t valueX = 0);

  static constexpr uint32_t kHitPoints = 500;  // of everybody

 private:
  void QueueGroup(const std::function<Ref<Protocol::BattleMessage>(bool closes)>& mark, const Hero& target,
                  size_t actions);

  uint32_t m_buffs = 9000;
};
