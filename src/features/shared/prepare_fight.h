// How every mode starts a fight: the lobby remembers what is coming, and team selection sends the join request.
//
//   PrepareFight({.level = 505});
//   PrepareFight({.match = Protocol::FriendMatch, .channel = password});
#pragma once

#include <functional>
#include <optional>

#include "net/protocol/match.h"

struct Fight {
  uint32_t level = 0;
  Protocol::MatchType match = Protocol::PveMatch;
  Protocol::PveType type = Protocol::Normal_Pve;
  std::optional<std::string> channel;  // the password of a room or a friend match
  uint32_t tower_floor = 0;
  bool offers_editors = true;  // team selection shows the buttons that edit teams and decks
};

// Writes all the lobby's values of the coming fight, so that none of an earlier one remains. For modes that join by
// themselves, or that open team selection with bans, lent cards or a waiting panel.
void RecordFight(const Fight& fight);
// Records it and opens team selection.
void PrepareFight(const Fight& fight);
// The battle takes the lobby's screens along, and with them a deck that lies unsaved among them. So every button that
// starts one enters through this: at once, or when the player agrees to lose his unsaved cards.
void LeaveForBattle(std::function<void()> enter);
// Enters an ordinary level at once, with the first team and its deck.
void EnterLevel(uint32_t level);
