/*
 * Sends the requests that set the default pet, upgrade a pet and upgrade an actor's talent, each
 * through SendAndWait.
 */
#include "dispatch/requests/pet_requests.h"

#include "dispatch/message_send.h"
#include "net/protocol/item.h"

void PetRequests::OperateDefaultPetReq(uint32_t petId) {
  auto request = New<Protocol::OperateDefaultPetReq>();
  request->petId = petId;
  MessageSend::SendAndWait(Protocol::PID_OPERATE_DEFAULT_PET_REQ, request);
}

// Passes on SendAndWait's result, so true means that the request was sent, not that the pet has
// been upgraded.
bool PetRequests::UpgradePetReq(uint32_t petId) {
  auto request = New<Protocol::UpgradePetReq>();
  request->petId = petId;
  return MessageSend::SendAndWait(Protocol::PID_UPGRADE_PET_REQ, request);
}

void PetRequests::UpgradeActorTalentReq(uint32_t actorId, uint32_t talentId) {
  auto request = New<Protocol::UpgradeActorTalentReq>();
  request->actorId = actorId;
  request->talentId = talentId;
  MessageSend::SendAndWait(Protocol::PID_UPGRADE_ACTOR_TALENT_REQ, request);
}

MEMBERS(PetRequests, void, OperateDefaultPetReq, UpgradePetReq, UpgradeActorTalentReq)
