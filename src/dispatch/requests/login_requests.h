// Requests from the sign-in up to the lobby, and about the account as a whole.
#pragma once

#include "net/protocol/account.h"

// Static senders for sign-in, account upkeep and a few lobby queries. The struct holds no state,
// so functions without parameters, such as SendLoginAccountImmediate, have to draw whatever they
// send from elsewhere. Strings are passed by value.
struct LoginRequests {
  static void SendFirbaseLogin(std::string strFirebaseUserId);
  static void SendLoginAccountImmediate();
  static void SendChangePlatformReq(std::string Account, std::string Password, std::string Code);
  static void SelectAreaReq(uint32_t svrId);
  static void SendAreaLoginImmediate();
  static void SendRegisterAccountReq(std::string Username, std::string Password, std::string Code);
  static void SendIdentification(std::string Account, std::string Password, std::string Name, std::string Identity);
  // Three strings in a row share one type, so swapped arguments still compile. The order is phone
  // number, code or password, password, and then Type as a number.
  static void SendResetPasswordReq(std::string PhoneNum, std::string CodeOrPassword, std::string Passwrod,
                                   uint32_t Type);
  static void SendBindPhoneReq(std::string Username, std::string Password, uint32_t Type, std::string BindInfo,
                               std::string code);
  static void SendApplyIdentifyCodeReq(std::string PhoneNumber, Protocol::IdentifyCodeType Type);
  static void SendCreatePlayerReq(std::string strPlayerName, uint32_t uiSelection, uint32_t icon_id);
  // Both ids are uint32_t: the game server comes first, then the room.
  static void SendReconnectMatchReq(uint32_t uiGameServerId, uint32_t uiRoomId);
  static void SendSmithInfoReq();
  static void SendGardenInfoReq();
  static void TimeSyncReq();
  static void SendLeadBoardReq(uint32_t type);
  static void ChangeNameReq(std::string name);
  static void RebackCodeReq();
};
