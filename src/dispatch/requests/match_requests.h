// Requests that lead into a battle.
#pragma once

#include "net/protocol/match.h"

struct MatchRequests {
  static void SendPVPJoinMatchReq(uint32_t uTeamIndex, uint32_t uiScrollSetIndex, Protocol::MatchType matchType,
                                  bool bRobot, std::string password, uint32_t brawlArg1, uint32_t brawlArg2,
                                  uint32_t challengeIndex, bool UseFreeScroll);  // the caller shows the wait
  static void SendPVEJoinMatchReq(uint32_t uTeamIndex, uint32_t uiScrollSetIndex, uint32_t uiPetId, uint32_t uiLevelId,
                                  Protocol::PveType pveType, uint32_t uiTowerId, int32_t guildBossId);
  static void SendCancelMatchReq();
  static void RobotEventReq();

  // Matches between friends.
  static void InviteMatchReq(uint64_t roldId);
  static void FriendMatchFeedbackReq(bool accept);
  static void SendCancelFriendMatchReq();  // withdraws an invitation, or calls the match off
};
