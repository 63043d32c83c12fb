// Requests that concern the player's friends, and other players whom the player looks for or reports.
#pragma once

#include <cstdint>
#include <string>

#include "engine/list.h"

struct FriendRequests {
  // By the name or, where that is empty, by the number that screens show: the lower half of a role id.
  static void SearchPlayerReq(std::string name, uint64_t roleId);
  static void FriendApplyReq(std::string name, uint64_t roleId);  // by the name or the whole role id
  static void FriendInvititionFeedbackReq(uint64_t id, bool accept);
  static void RemoveFriendReq(uint64_t roldId);
  static void FriendStateChangeReq(bool isBusy);  // has no answer
  static void GiveFriendStaminaReq(uint64_t Id);
  static void TakeFriendStaminaReq(List<uint64_t> friendIds);
  static void RecommendFriendReq();
  static void SendRoleBriefReq(uint64_t roleId);
  static void SendReportPlayerReq(uint64_t roleId, uint32_t reason);
};
