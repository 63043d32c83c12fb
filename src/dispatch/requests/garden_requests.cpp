/*
 * Sends what the player does in the garden as one message per action. Building requests name the
 * building by its MillId and, where one hole is meant, by the hole's index; smithy requests need
 * no building, and identify requests go by an item or a place in the queue. Arguments are copied
 * unchecked and no local state changes here, so ranges and costs are the caller's or the server's
 * concern.
 */
#include "dispatch/requests/garden_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/garden.h"

// `type` travels as costType, while the slot itself isn't named: the message holds only the
// building and this type.
void GardenRequests::SendUnlockReq(Protocol::MillId gardenId, Protocol::MillOpenSlotType type) {
  auto request = New<Protocol::MillOpenSlotReq>();
  request->millId = gardenId;
  request->costType = type;
  MessageSend::SendAndWait(Protocol::PID_MILL_OPEN_SLOT_REQ, request);
}

// Starting and completing share one packet and differ only in isComplete, so a wrong flag still
// makes a well-formed request for the other action.
void GardenRequests::SendUpgradeReq(Protocol::MillId gardenId, bool isCom) {
  auto request = New<Protocol::MillUpgradeReq>();
  request->millId = gardenId;
  request->isComplete = isCom;
  MessageSend::SendAndWait(Protocol::PID_MILL_UPGRADE_REQ, request);
}

void GardenRequests::SendRefreshReq(Protocol::MillId gardenId) {
  auto request = New<Protocol::MillRefreshReq>();
  request->millId = gardenId;
  MessageSend::SendAndWait(Protocol::PID_MILL_REFRESH_REQ, request);
}

// uiIndex goes out as given and must count from 1, so a caller that loops from 0 has to add one:
// the first hole is 1, not 0.
void GardenRequests::SendWorkReq(Protocol::MillId gardenId, uint32_t uiHeroId, uint32_t uiIndex, uint32_t type) {
  auto request = New<Protocol::MillStartReq>();
  request->millId = gardenId;
  request->heroId = uiHeroId;
  request->holeIndex = uiIndex;
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_MILL_START_REQ, request);
}

// Names the hole by the same index, from 1, that SendWorkReq used to start the work.
void GardenRequests::SendCompleteReq(Protocol::MillId gardenId, uint32_t uiIndex) {
  auto request = New<Protocol::MillAwardReq>();
  request->millId = gardenId;
  request->holeIndex = uiIndex;
  MessageSend::SendAndWait(Protocol::PID_MILL_AWARD_REQ, request);
}

void GardenRequests::SendMillSpeedReq(Protocol::MillId gardenId, uint32_t holeIndex, uint32_t itemId) {
  auto request = New<Protocol::SpeedUpMillHoleReq>();
  request->millId = gardenId;
  request->holeIndex = holeIndex;
  request->itemId = itemId;
  MessageSend::SendAndWait(Protocol::PID_SPEED_UP_MILL_HOLE_REQ, request);
}

// The four amounts go out together in a fixed order, count1 into count_1 and so on; a material
// that isn't used is sent as 0.
void GardenRequests::SendSmithStartReq(uint32_t count1, uint32_t count2, uint32_t count3, uint32_t count4) {
  auto request = New<Protocol::EquipComposeStartReq>();
  request->count_1 = count1;
  request->count_2 = count2;
  request->count_3 = count3;
  request->count_4 = count4;
  MessageSend::SendAndWait(Protocol::PID_EQUIP_COMPOSE_START_REQ, request);
}

// Needs no message body, as no building or index has to be named.
void GardenRequests::SendSmithCompReq() { MessageSend::SendAndWait(Protocol::PID_EQUIP_COMPOSE_COMPLETE_REQ); }

void GardenRequests::SendSmithSpeedReq(uint32_t itemid) {
  auto request = New<Protocol::SpeedUpEquipComposeReq>();
  request->itemId = itemid;
  MessageSend::SendAndWait(Protocol::PID_SPEED_UP_EQUIP_COMPOSE_REQ, request);
}

// Starts from an item id, whereas the award and speed requests below take the place in the queue.
void GardenRequests::SendCheckReq(uint32_t itemid) {
  auto request = New<Protocol::IdentifyItemReq>();
  request->itemId = itemid;
  MessageSend::SendAndWait(Protocol::PID_IDENTIFY_ITEM_REQ, request);
}

// `index` counts from 0 here, unlike the holes of the buildings; the first place in the queue is
// 0.
void GardenRequests::SendCheckAwardReq(uint32_t index) {
  auto request = New<Protocol::IdentifyAwardReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_IDENTIFY_AWARD_REQ, request);
}

void GardenRequests::SendCheckSpeedReq(uint32_t index) {
  auto request = New<Protocol::SpeedUpIdentifyReq>();
  request->index = index;
  MessageSend::SendAndWait(Protocol::PID_SPEEDUP_IDENTIFY_REQ, request);
}

// Sending and waiting are separate steps here: the wait begins only if the packet went out, as
// otherwise no answer could end it. Both calls must name the same packet id.
void GardenRequests::SendCheckSlotReq() {
  if (MessageSend::SendWithoutMessage(Protocol::PID_BUY_IDENTIFY_SLOT_REQ))
    MessageSend::WaitForAnswer(Protocol::PID_BUY_IDENTIFY_SLOT_REQ);
}

MEMBERS(GardenRequests, void, SendUnlockReq, SendUpgradeReq, SendRefreshReq, SendWorkReq, SendCompleteReq,
        SendMillSpeedReq, SendSmithStartReq, SendSmithCompReq, SendSmithSpeedReq, SendCheckReq, SendCheckAwardReq,
        SendCheckSpeedReq, SendCheckSlotReq)
