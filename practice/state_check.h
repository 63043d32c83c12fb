// The client and the practice server keep their books apart, so each checks the other: an award that was lost or
// credited twice shows as a difference.
#pragma once

#include "engine/list.h"

class PracticeServer;

// One line for each value in which the client's state differs from what a login would bring now, such as
// "items/101/itemNum: client 12, server 10". Meaningful in the lobby while nothing is under way (IsQuiet in reach.h).
List<std::string> DifferencesFromFreshLogin(PracticeServer& server);
