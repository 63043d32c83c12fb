// The player's state as texts that can be compared.
#pragma once

#include <map>
#include <string>

// "AccountData.Heros" -> its content, for every field that MEMBERS lists of the classes which hold the state.
using PlayerState = std::map<std::string, std::string>;
PlayerState ReadPlayerState();
// The names of the fields that differ now, each followed by a blank.
std::string ChangedSince(const PlayerState& before);
