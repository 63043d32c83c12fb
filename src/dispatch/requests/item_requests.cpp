/*
 * Asks the server to use up a number of one item, with the chosen reward's index travelling in the
 * message's arg1.
 */
#include "dispatch/requests/item_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/item.h"

void ItemRequests::UseItemReq(uint32_t itemId, uint32_t itemNum, int32_t GiftIndex) {
  auto request = New<Protocol::UseItemReq>();
  request->itemId = itemId;
  request->itemNum = itemNum;
  request->arg1 = GiftIndex;
  MessageSend::SendAndWait(Protocol::PID_USE_ITEM_REQ, request);
}

MEMBERS(ItemRequests, void, UseItemReq)
