/*
 * Sends the requests that lead from an account to a playing role, and those that look after the
 * account, such as registration, password and phone. The usual path is an account login,
 * SelectAreaReq, then SendAreaLoginImmediate, and SendCreatePlayerReq where a role is needed.
 * GlobalData carries the account, area and session between these steps, so the account id and
 * session key must be stored there before the area login. The two account logins and the area
 * choice also start the watch for a silent server.
 */
#include "dispatch/requests/login_requests.h"

#include "account/account_data.h"
#include "account/global_data.h"
#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "engine/preferences.h"
#include "foundation/debug_output.h"
#include "foundation/settings.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/challenge.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "net/protocol/mode.h"
#include "net/protocol/profile.h"

namespace {

// The account server has no heartbeat: its silence counts only while an answer is due.
void ExpectAnswer() {
  // The socket may be gone, and then there is nothing to watch.
  const auto& line = ClientSocketMgr::Instance()->m_ClientSocket;
  if (line && !line->CheckKeepAlive) line->KeepAlive(true);  // asking again doesn't begin the time anew
}

// An account may be named by a phone number.
std::string ForLog(const std::string& account) {
  // Digits are counted wherever they stand: "anna1987" has four and is logged as it is, while
  // "555-0123" has seven and becomes "***".
  constexpr ptrdiff_t kShortestNumber = 7;
  return std::ranges::count_if(account, [](char c) { return c >= '0' && c <= '9'; }) < kShortestNumber ? account
                                                                                                       : "***";
}

}  // namespace

// Takes account and token from the settings, not from GlobalData as the other account login does;
// only the user id comes from the caller.
void LoginRequests::SendFirbaseLogin(std::string strFirebaseUserId) {
  DebugOutput::Log("SendFirbaseLogin");
  auto request = New<Protocol::LoginAccountReq>();
  request->account = Setting("PlatformSignInAccount");
  request->token = Setting("PlatformSignInToken");
  request->uid = std::move(strFirebaseUserId);
  request->platform = Protocol::Platform_FireBase;
  // Without a stored number param_2 keeps the message's default.
  if (Preferences().Has("PhoneNumber")) request->param_2 = Preferences().GetText("PhoneNumber");
  MessageSend::SendAndWait(Protocol::PID_LOGIN_ACCOUNT_REQ, request);
  ExpectAnswer();
}

// Works from what GlobalData holds, so the account and password must be stored there first. The
// password travels in the message's token field.
void LoginRequests::SendLoginAccountImmediate() {
  const GlobalData& login = *GlobalData::Instance();
  DebugOutput::Log("SendLoginAccountImmediate");
  DebugOutput::Log("Account :" + ForLog(login.m_strAccount));
  DebugOutput::Log("Platform：" + std::string(Protocol::NameOf(login.m_uiPlatform)));
  auto request = New<Protocol::LoginAccountReq>();
  request->account = login.m_strAccount;
  request->token = login.m_strPassword;
  request->platform = Protocol::Platform_Tolvek;
  MessageSend::SendAndWait(Protocol::PID_LOGIN_ACCOUNT_REQ, request);
  ExpectAnswer();
}

void LoginRequests::SendChangePlatformReq(std::string Account, std::string Password, std::string Code) {
  auto request = New<Protocol::ChangePlatformReq>();
  request->account = std::move(Account);
  request->password = std::move(Password);
  request->code = std::move(Code);
  MessageSend::SendAndWait(Protocol::PID_CHANGE_PLATFORM_REQ, request);
}

// Shows no waiting indicator, yet an answer is due, so the silence watch is started all the same.
void LoginRequests::SelectAreaReq(uint32_t svrId) {
  DebugOutput::Log("SelectAreaReq : " + std::to_string(svrId));
  // Remembered when the choice is made and not when the server confirms it, so after a refusal it
  // still holds the area asked for.
  GlobalData::Instance()->m_uiAreaID = svrId;
  auto request = New<Protocol::SelectAreaReq>();
  request->svrId = svrId;
  MessageSend::Send(Protocol::PID_SELECT_AREA_REQ, request);
  ExpectAnswer();
}

// Begins a new session: what was waiting or open from the previous one is dropped before the login
// goes out, since its answers won't come on this line.
void LoginRequests::SendAreaLoginImmediate() {
  DebugOutput::Log("SendLoginImmediate");
  const GlobalData& login = *GlobalData::Instance();
  auto request = New<Protocol::LoginReq>();
  request->accountId = login.m_ulAccountID;
  request->sessionKey = login.m_strSessionKey;
  request->version = login.m_strVersion;
  request->clientIp = login.NetWorkIP;
  MessageHandler::Instance()->ClearWaitingPackets();
  MessageSend::Instance()->m_open.LoseAll();
  // Has to come before the Send. TimeSyncReq stays quiet while this is 0, and a reset after the
  // login would hide that the login was sent.
  MessageSend::Instance()->m_uiSendCountSinceLogin = 0;
  MessageSend::Send(Protocol::PID_LOGINREQ, request);
}

void LoginRequests::SendRegisterAccountReq(std::string Username, std::string Password, std::string Code) {
  auto request = New<Protocol::RegisterAccountReq>();
  request->account = std::move(Username);
  request->password = std::move(Password);
  request->code = std::move(Code);
  MessageSend::SendAndWait(Protocol::PID_REGISTER_ACCOUNT_REQ, request);
}

// Account and password go along with the name and identity number, so this doesn't rely on a login
// made before.
void LoginRequests::SendIdentification(std::string Account, std::string Password, std::string Name,
                                       std::string Identity) {
  auto request = New<Protocol::BindIdCardReq>();
  request->account = std::move(Account);
  request->password = std::move(Password);
  request->idName = std::move(Name);
  request->idCard = std::move(Identity);
  MessageSend::SendAndWait(Protocol::PID_BIND_ID_CARD_REQ, request);
}

// Serves two ways of setting a new password, by a code or by the old password, and `Type` says
// which of them CodeOrPassword holds.
void LoginRequests::SendResetPasswordReq(std::string PhoneNum, std::string CodeOrPassword, std::string Passwrod,
                                         uint32_t Type) {
  // Copied before the next lines move PhoneNum away; in the other order the stored account could
  // end up empty.
  GlobalData::Instance()->m_strAccount = PhoneNum;
  auto request = New<Protocol::ResetPasswordReq>();
  request->account = std::move(PhoneNum);
  request->newPassword = std::move(Passwrod);
  // Type 1 puts CodeOrPassword into `code`, any other value puts it into `oldPassword`; the field
  // not chosen keeps its default.
  request->type = Type;
  (Type == 1 ? request->code : request->oldPassword) = std::move(CodeOrPassword);
  MessageSend::SendAndWait(Protocol::PID_RESET_PASSWORD_REQ, request);
}

void LoginRequests::SendBindPhoneReq(std::string Username, std::string Password, uint32_t Type, std::string BindInfo,
                                     std::string code) {
  auto request = New<Protocol::BindAccountReq>();
  request->account = std::move(Username);
  request->password = std::move(Password);
  request->type = Type;
  request->bindInfo = std::move(BindInfo);
  request->code = std::move(code);
  MessageSend::SendAndWait(Protocol::PID_BIND_ACCOUNT_REQ, request);
}

// Shows no wait, so the player can go on filling in the form while the code is on its way.
void LoginRequests::SendApplyIdentifyCodeReq(std::string PhoneNumber, Protocol::IdentifyCodeType Type) {
  auto request = New<Protocol::ApplyIdentifyCodeReq>();
  request->cellPhoneNumber = std::move(PhoneNumber);
  request->type = Type;
  MessageSend::Send(Protocol::PID_APPLY_IDENTIFY_CODE_REQ, request);
}

void LoginRequests::SendCreatePlayerReq(std::string strPlayerName, uint32_t uiSelection, uint32_t icon_id) {
  auto request = New<Protocol::CreateRoleReq>();
  // No AccountData may exist before the first role does, so that is asked first and 0 is sent in
  // its place.
  request->playerId = AccountData::IsNull() ? 0 : AccountData::Instance()->playerId;
  request->name = std::move(strPlayerName);
  request->accountId = GlobalData::Instance()->m_ulAccountID;
  request->createselction = uiSelection;
  request->iconId = icon_id;
  MessageSend::SendAndWait(Protocol::PID_CREATE_ROLE_REQ, request);
}

// Both ids are needed to find the battle again: the room's, and that of the game server that runs
// it.
void LoginRequests::SendReconnectMatchReq(uint32_t uiGameServerId, uint32_t uiRoomId) {
  DebugOutput::Log("SendReconnectMatchReq " + std::to_string(uiGameServerId) + " " + std::to_string(uiRoomId));
  auto request = New<Protocol::ReconnectBattleReq>();
  request->gameServerId = uiGameServerId;
  request->roomId = uiRoomId;
  MessageSend::Send(Protocol::PID_RECONNECT_BATTLE_REQ, request);
}

void LoginRequests::SendSmithInfoReq() { MessageSend::SendAndWait(Protocol::PID_EQUIP_COMPOSE_INFO_REQ); }
void LoginRequests::SendGardenInfoReq() { MessageSend::SendAndWait(Protocol::PID_MILL_INFO_REQ); }
// Does nothing between SendAreaLoginImmediate's reset of the counter and the first packet sent
// after it.
void LoginRequests::TimeSyncReq() {
  // The first packet on a game server's line is the login, which may still wait for the client's address.
  if (MessageSend::Instance()->m_uiSendCountSinceLogin != 0) MessageSend::Send(Protocol::PID_TIME_REQ);
}
void LoginRequests::RebackCodeReq() { MessageSend::Send(Protocol::PID_REBACK_CODE_REQ); }

// `type` alone chooses the board; no role or page is sent.
void LoginRequests::SendLeadBoardReq(uint32_t type) {
  auto request = New<Protocol::LeaderboardReq>();
  request->type = type;
  MessageSend::Send(Protocol::PID_LEADERBOARD_REQ, request);
}

void LoginRequests::ChangeNameReq(std::string name) {
  auto request = New<Protocol::ChangeNameReq>();
  request->new_name = std::move(name);
  // The one request here that gives SendAndWait a third argument; the others leave it at its
  // default.
  MessageSend::SendAndWait(Protocol::PID_CHANGE_NAME_REQ, request, 0.1f);
}

MEMBERS(LoginRequests, void, SendFirbaseLogin, SendLoginAccountImmediate, SendChangePlatformReq, SelectAreaReq,
        SendAreaLoginImmediate, SendRegisterAccountReq, SendIdentification, SendResetPasswordReq, SendBindPhoneReq,
        SendApplyIdentifyCodeReq, SendCreatePlayerReq, SendReconnectMatchReq, SendSmithInfoReq, SendGardenInfoReq,
        TimeSyncReq, SendLeadBoardReq, ChangeNameReq, RebackCodeReq)
