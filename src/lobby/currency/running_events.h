// The table rows of the events that have a stamina of their own, as their managers know them. Where no such event runs,
// a row of zeros: no item, nothing to hold, nothing to buy.
#pragma once

#include "tables/challenges.h"
#include "tables/coop_event.h"

const MultipleTeamInfo& RunningTeamEvent();
const ChallengeInfoStaticData& RunningChallenge();
