// What nobody expects while a player plays: the clock jumps, and scripts take the place of operations.
#pragma once

#include "soak/choices.h"

class PracticeServer;

// Returns what it has done. The scripts replace operations of the screens that offer these choices.
std::string FollowWhim(PracticeServer& server, const List<Choice>& choices, std::mt19937& chance);
