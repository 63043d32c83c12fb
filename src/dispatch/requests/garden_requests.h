// The garden's buildings, its smithy and its identify room. The requests for their state are among those of the login.
#pragma once

#include <cstdint>

namespace Protocol {
enum MillId : int32_t;
enum MillOpenSlotType : int32_t;
}  // namespace Protocol

struct GardenRequests {
  // Buildings. Holes count from 1.
  static void SendUnlockReq(Protocol::MillId gardenId, Protocol::MillOpenSlotType type);
  static void SendUpgradeReq(Protocol::MillId gardenId, bool isCom);  // starts an upgrade, or completes a finished one
  static void SendRefreshReq(Protocol::MillId gardenId);
  static void SendWorkReq(Protocol::MillId gardenId, uint32_t uiHeroId, uint32_t uiIndex, uint32_t type);
  static void SendCompleteReq(Protocol::MillId gardenId, uint32_t uiIndex);
  static void SendMillSpeedReq(Protocol::MillId gardenId, uint32_t holeIndex, uint32_t itemId);

  // The smithy: the amounts of its four materials, and the ticket that speeds it up.
  static void SendSmithStartReq(uint32_t count1, uint32_t count2, uint32_t count3, uint32_t count4);
  static void SendSmithCompReq();
  static void SendSmithSpeedReq(uint32_t itemid);

  // The identify room. Places in its queue count from 0.
  static void SendCheckReq(uint32_t itemid);
  static void SendCheckAwardReq(uint32_t index);
  static void SendCheckSpeedReq(uint32_t index);
  static void SendCheckSlotReq();
};
