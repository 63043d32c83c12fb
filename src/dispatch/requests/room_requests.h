// Requests of the two-player rooms and of the balance mode. All of them show the waiting indicator.
#pragma once

#include "net/protocol/social.h"

struct RoomRequests {
  static void SendGetRoomInfoReq();
  static void SendCreateRoomReq(int32_t level, int32_t lvMax, int32_t lvMin);
  static void SendRoomEnterReq(int32_t roomId);
  static void SendRandomEnter();
  static void SendQuitRoomReq();
  static void SendKickOutRoomReq(uint64_t userid);
  static void SendInvitationEnterReq(Protocol::InvitationType type, uint64_t userId, int32_t roomId);
  static void SendChangeHeroReq(int32_t teamId);     // a team's position
  static void SendChangeCardReq(int32_t cardGroup);  // a deck's id
  static void SendReadyRoomReq();
  static void SendCancleReadyRoomReq();

  static void SendBalanceMatchAwardReq(uint32_t index);  // the id of the reward; DeckRequests has the team and the deck
};
