// Answers the tables' questions about the running game for as long as it lives. A test sets the answers that it needs.
#pragma once

#include <functional>

#include "tables/game_facts.h"

// Each override passes the question on to the function of the same purpose below. A question whose
// function is empty throws std::bad_function_call, so a test notices when a table asks something
// it didn't prepare; only statistic answers 0 instead.
struct FakeFacts : GameFacts {
  // Creating the object is enough to put it in place, so it has to come before the first question
  // from a table.
  FakeFacts() { Install(); }

  DateTime PlayerCreated() override { return player_created(); }
  uint32_t Level() override { return level(); }
  bool HasCleared(uint32_t id) override { return has_cleared(id); }
  bool HasClearedActivity(uint32_t id) override { return has_cleared_activity(id); }
  bool HasAwakened(uint32_t hero) override { return has_awakened(hero); }
  uint32_t ItemCount(uint32_t item) override { return item_count(item); }
  // Money isn't told apart from items here: both counts come from item_count.
  uint32_t ItemOrMoneyCount(uint32_t item) override { return item_count(item); }
  uint32_t Statistic(uint32_t type) override { return statistic ? statistic(type) : 0; }
  bool CanAnswerToday() override { return can_answer_today(); }
  bool HasTakenEventReward(uint32_t index) override { return has_taken_event_reward(index); }
  bool IsActivityClosed(const OperationActivityCfg& activity) override { return is_activity_closed(activity); }
  List<Ref<Protocol::ActorTalentInfo>> PetTalents(bool friendly) override { return pet_talents(friendly); }
  std::string Announcements() override { return announcements(); }
  std::string StorageUrl() override { return storage_url(); }

  // The functions can be exchanged at any time, and the next question goes to the new one.
  std::function<DateTime()> player_created;
  std::function<uint32_t()> level;
  std::function<bool(uint32_t)> has_cleared, has_cleared_activity, has_awakened, has_taken_event_reward;
  std::function<uint32_t(uint32_t)> item_count, statistic;
  std::function<bool()> can_answer_today;
  std::function<bool(const OperationActivityCfg&)> is_activity_closed;
  std::function<List<Ref<Protocol::ActorTalentInfo>>(bool)> pet_talents;
  std::function<std::string()> announcements, storage_url;
};
