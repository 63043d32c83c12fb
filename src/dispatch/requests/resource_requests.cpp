/*
 * Sends the requests that buy or claim resources and open gift packages. The first two methods use
 * Send and the others SendAndWait, which is why only the first two need the caller to show a wait.
 */
#include "dispatch/requests/resource_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/item.h"

void ResourceRequests::BuyResourcesReq(Protocol::ResourceType rType) {
  auto request = New<Protocol::BuyResourceReq>();
  request->type = rType;
  MessageSend::Send(Protocol::PID_BUY_RESOURCE_REQ, request);
}

void ResourceRequests::GetFreeStaminaReq() { MessageSend::Send(Protocol::PID_GET_STAMINA_REQ); }
// Despite the name, the message sent is the one for buying activity stamina. It has no body.
void ResourceRequests::BuyActivityCoin() { MessageSend::SendAndWait(Protocol::PID_BUY_ACTIVITY_STAMINA_REQ); }

void ResourceRequests::OpenGiftPackageReq(uint32_t packageId, uint32_t packageNum) {
  auto request = New<Protocol::OpenGiftPackageReq>();
  request->packageId = packageId;
  request->openNum = packageNum;
  MessageSend::SendAndWait(Protocol::PID_OPEN_GIFTPACKAGE_REQ, request);
}

MEMBERS(ResourceRequests, void, BuyResourcesReq, GetFreeStaminaReq, BuyActivityCoin, OpenGiftPackageReq)
