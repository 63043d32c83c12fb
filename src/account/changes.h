// Tells whoever shows the player's state what changed in it. The events outlive the state, which each login makes anew.
#pragma once

#include "engine/event.h"
#include "engine/ref.h"

namespace Protocol {
struct SkillData;
}

enum class CommonCurrencyType { All, Currency, Item, Statistics, Stamina };

struct AccountChanges {
  // The new amount of a currency (by its type), an item (by its id), or the stamina.
  Event<CommonCurrencyType, uint32_t, int64_t> amount;
  Event<uint32_t> statistic;  // its type
  Event<> items;              // the bag
  Event<> collection;         // heroes, cards, teams, decks and equipment
  Event<> renewed;            // all of it, by a login
  Event<> mails;
  Event<> name, level;
  Event<uint32_t> level_completed;  // the id of a battle level
  // Empty skill slots of a hero were filled on the client, and the server has to be told.
  Event<uint32_t, Ref<Protocol::SkillData>> skills_filled;
};
AccountChanges& AccountChanged();
