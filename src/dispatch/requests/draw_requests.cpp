/*
 * Turns each draw into one protocol message and hands it to MessageSend with the packet id that
 * names it. Every request goes through SendAndWait, so the wait for the answer starts with the
 * send; five methods pass its result back and three drop it. Two local helpers hold what pairs of
 * requests share, SendLottery for the two kinds of lottery and SendGashapon for the egg machine.
 * Nothing is kept here between calls.
 */
#include "dispatch/requests/draw_requests.h"

#include "dispatch/message_send.h"
#include "engine/format.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/shop.h"

// Both message fields are signed, hence the casts; an id or count above 2147483647 would arrive as
// a negative number.
bool DrawRequests::GetHeroGachaRarityReq(uint32_t id, uint32_t uiCount) {
  DebugOutput::Log(Format("id = {0}", id));
  auto request = New<Protocol::HeroGachaRarityReq>();
  request->index = int32_t(id);
  request->count = int32_t(uiCount);
  return MessageSend::SendAndWait(Protocol::PID_HERO_GACHA_RARITY_REQ, request);
}

// Both callers use the same message body, so the packet id alone tells the server which lottery is
// meant.
static bool SendLottery(Protocol::PacketId packet, uint32_t id, bool isFree) {
  DebugOutput::Log(Format("id = {0}", id));
  auto request = New<Protocol::GetLotteryAwardReq>();
  request->id = id;
  request->isFree = isFree;
  return MessageSend::SendAndWait(packet, request);
}

bool DrawRequests::GetSpecialLotteryAwardReq(uint32_t id, bool isFree) {
  return SendLottery(Protocol::PID_GET_LOTTERY_SPECIAL_AWARD_REQ, id, isFree);
}

void DrawRequests::GetLotteryAwardReq(uint32_t id, bool isFree) {
  SendLottery(Protocol::PID_GET_LOTTERY_AWARD_REQ, id, isFree);
}

bool DrawRequests::GetExLotteryAwardReq(uint32_t id) {
  DebugOutput::Log(Format("id = {0}", id));
  auto request = New<Protocol::LotteryExReq>();
  request->id = id;
  return MessageSend::SendAndWait(Protocol::PID_LOTTERYEX_REQ, request);
}

bool DrawRequests::SendLotterySpReq(uint32_t id) {
  DebugOutput::Log(Format("发送ID：{0}", id));
  auto request = New<Protocol::LotterySpReq>();
  request->id = id;
  return MessageSend::SendAndWait(Protocol::PID_LOTTERY_SP_REQ, request);
}

bool DrawRequests::SendLotterySkinReq(uint32_t id) {
  auto request = New<Protocol::LotterySkinReq>();
  request->ActivityId = id;
  return MessageSend::SendAndWait(Protocol::PID_LOTTERY_SKIN_REQ, request);
}

// One message serves both egg machine requests: type 0 draws an egg, type 1 asks for the award.
static void SendGashapon(uint32_t type) {
  auto request = New<Protocol::GashaponExReq>();
  request->type = type;
  MessageSend::SendAndWait(Protocol::PID_GASHAPONEX_REQ, request);
}

void DrawRequests::GashaponExReq() { SendGashapon(0); }
void DrawRequests::SendGachaAwardReq() { SendGashapon(1); }

MEMBERS(DrawRequests, void, GetHeroGachaRarityReq, GetSpecialLotteryAwardReq, GetExLotteryAwardReq, SendLotterySpReq,
        SendLotterySkinReq, GetLotteryAwardReq, GashaponExReq, SendGachaAwardReq)
