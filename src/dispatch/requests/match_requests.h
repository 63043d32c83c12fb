// Requests that lead into a battle.
#pragma once

#include "net/protocol/match.h"

struct MatchRequests {
  static void SendPVPJoinMatchReq(uint32_t uTeamIndex, uint32_t uiScrollSetIndex, Protocol::MatchType matchType,
                                  bool bRobot, std::string password, uint32_t brawlArg1, uint32_t brawlArg2,
                                  uint32_t challengeIndex, bool UseFreeScroll);
};
