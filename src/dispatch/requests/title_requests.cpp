/*
 * Sends the requests about titles. The caller's titleId is first translated into the unique id by
 * GameFacts::Current(), and that result goes into the message; a hero id passes unchanged.
 */
#include "dispatch/requests/title_requests.h"

#include "dispatch/message_send.h"
#include "foundation/debug_output.h"
#include "net/protocol/item.h"
#include "tables/game_facts.h"

void TitleRequests::WearTitleReq(uint32_t titleId, uint32_t heroID) {
  DebugOutput::Log("发送称号消息");
  auto request = New<Protocol::WearTitleReq>();
  request->title_id = GameFacts::Current().UniqueIdOfTitle(titleId);
  request->hero_id = heroID;
  MessageSend::SendAndWait(Protocol::PID_WEAR_TITLE_REQ, request);
}

void TitleRequests::PuritfTitleReq(uint32_t titleId) {
  DebugOutput::Log("发送洗练称号消息");
  auto request = New<Protocol::PuritfTitleReq>();
  request->title_id = GameFacts::Current().UniqueIdOfTitle(titleId);
  // Logs the translated id that is about to be sent, not the caller's titleId.
  DebugOutput::Log("修改ID：" + std::to_string(request->title_id));
  MessageSend::SendAndWait(Protocol::PID_PURITF_TITLE_REQ, request);
}

// Sends a request, although its name ends in Res.
void TitleRequests::SaveTitleRes(uint32_t titleId) {
  DebugOutput::Log("发送保存称号消息");
  auto request = New<Protocol::SavePuritfReq>();
  request->title_id = GameFacts::Current().UniqueIdOfTitle(titleId);
  MessageSend::SendAndWait(Protocol::PID_SAVE_PURITF_REQ, request);
}

MEMBERS(TitleRequests, void, WearTitleReq, PuritfTitleReq, SaveTitleRes)
