// Tells whoever shows the player's state what changed in it. The events outlive the state, which each login makes anew.
#pragma once

#include "engine/event.h"
#include "engine/ref.h"
#include "net/protocol/forward.h"

enum class CommonCurrencyType { All, Currency, Item, Statistics, Stamina };

struct AccountChanges {
  // The new amount of a currency (by its type), an item (by its id), or the stamina.
  Event<CommonCurrencyType, uint32_t, int64_t> amount;
  Event<uint32_t> statistic;  // its type; 0 when all were filled
  Event<> items;              // the bag
  Event<> mails;
  Event<> name, level;
};
AccountChanges& AccountChanged();

// What the state asks of the floors above it: to have a hero's skills laid out like this by the server.
struct AboveAccount {
  std::function<void(uint32_t hero, Ref<Protocol::SkillData> skills)> configure_skills;
};
AboveAccount& FloorsAboveAccount();
