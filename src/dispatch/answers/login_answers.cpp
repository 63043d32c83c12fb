#include "dispatch/answers/login_answers.h"

#include "account/account_data.h"
#include "account/global_data.h"
#include "account/remember_account.h"
#include "dispatch/above.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/login_requests.h"
#include "engine/preferences.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/stamina_mgr.h"
#include "net/above.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "net/protocol/role.h"
#include "services/ad_brix_mgr.h"
#include "services/data_analysis_helper.h"
#include "services/voice_message_helper.h"
#include "tables/mid_autumn.h"
#include "tables/seven_day_tasks.h"
#include "ui/above.h"
#include "ui/feature.h"
#include "ui/hint_mgr.h"

namespace {

void ShowCode(std::string_view text, int32_t code) {
  HintMgr::Instance()->ShowDebug(LanguageText(text) + std::to_string(code));
}

// A battle that the player left behind; the lobby waits for its end.
bool HasRunningBattle() {
  const MessageHandler& handler = *MessageHandler::Instance();
  return handler.m_uiGamerServerId != 0 && handler.m_uiRoomId != 0;
}

void EnterLobby() {
  if (!Ask(FeaturesAboveAnswers().run_opening)) Ask(FeaturesAboveAnswers().enter_scene, "03-Lobby");
}

void TakeAmounts() {
  const AccountData& player = *AccountData::Instance();
  GameCommonMgr::Instance()->InitCurrencyData();
  if (const auto& role = player.RoleInfo)
    StaminaMgr::Instance()->StaminaUpdateNtf(role->stamina, player.maxStamina, role->nextStaminaTime);
}

// Both are awaited quietly: the screens that need them ask again.
void AskForGarden() {
  LoginRequests::SendSmithInfoReq();
  LoginRequests::SendGardenInfoReq();
}

}  // namespace

AboveAnswers& FeaturesAboveAnswers() {
  static AboveAnswers above;
  return above;
}
AnswerMoments& WhenAnswered() {
  static AnswerMoments moments;
  return moments;
}

void LoginAnswers::LoginAccountRes(const Protocol::LoginAccountRes& answer) {
  DebugOutput::Log("LoginAccountResBack....");
  AboveNet().hide_waiting();
  Ask(FeaturesAboveAnswers().sign_in_answered, answer.errorCode == 0);
  if (answer.errorCode != 0)
    return HintMgr::Instance()->ShowLoginAccountErrorCode(Protocol::LoginAccountError(answer.errorCode));
  GlobalData& login = *GlobalData::Instance();
  login.m_SvrInfoList = answer.infos;
  login.m_bHasIdCard = answer.hasIdCard;
  bool needs_card = Ask(FeaturesAboveAnswers().needs_identity_card);
  if (login.m_uiPlatform == Protocol::Platform_Tolvek || !needs_card || answer.hasIdCard)
    Ask(FeaturesAboveAnswers().choose_server);
}

void LoginAnswers::ChangePlatformRes(const Protocol::ChangePlatformRes&) {}

void LoginAnswers::SelectAreaRes(const Protocol::SelectAreaRes& answer) {
  GlobalData& login = *GlobalData::Instance();
  ClientSocketMgr& connection = *ClientSocketMgr::Instance();
  if (answer.errorCode != 0) {
    login.m_uiAreaID = 0;
    auto error = Protocol::SelectAreaError(answer.errorCode);
    if (error >= Protocol::SelectArea_Account_Sd_Err && error <= Protocol::SelectArea_AreaId_Err)
      HintMgr::Instance()->ShowDebug(LanguageText(Protocol::NameOf(error)));
    return connection.ClientCloseConnection(eClientCloseConnectReason::AreaSelectFail);
  }
  login.m_strConnectIP = answer.ip;
  login.m_iConnectPort = int32_t(answer.port);
  login.m_ulAccountID = answer.accountId;
  login.m_strSessionKey = answer.sessionKey;
  connection.Connect(ClientSocketType::AreaServer, answer.ip, int32_t(answer.port));
}

void LoginAnswers::OnLoginRes(const Protocol::LoginRes& answer) {
  DebugOutput::Log("OnLoginRes : " + std::to_string(answer.errorCode));
  AboveNet().hide_waiting();
  if (answer.errorCode != 0) {
    auto error = Protocol::LoginError(answer.errorCode);
    if (Protocol::NameOf(error).empty())
      ShowCode("ClientLang_4", answer.errorCode);
    else if (error != Protocol::Invalid_Account_Error)
      HintMgr::Instance()->ShowLoginError(error);
    return ClientSocketMgr::Instance()->ClientCloseConnection(eClientCloseConnectReason::AreaLoginFail);
  }
  RememberAccount::SaveLastLoginAccount();
  RememberAccount::SaveLastConnectIP(GlobalData::Instance()->m_strConnectIP);
  RememberAccount::SaveLastServer();
  // An old reason for a kick has nothing to say about this login.
  ClientSocketMgr::Instance()->CurKickReason.reset();

  AccountData& player = AccountData::Renew();
  player.FillFromLogin(answer);
  MessageHandler& handler = *MessageHandler::Instance();
  if (answer.dbPlayerInfo) {
    handler.m_uiGamerServerId = answer.gameServerId;
    handler.m_uiRoomId = answer.roomId;
  }
  TimeMgr::Instance()->SyncTimeRes(answer.serverTime, int32_t(answer.serverTimezone));
  TimeMgr::Instance()->StartHeartBeat();
  const AboveAnswers& above = FeaturesAboveAnswers();
  // What runs now is known by the server's clock.
  MidAutumnActivityStaticDataSingleton::Instance()->Load();
  SevenDayTaskStaticDataSingleton::Instance()->Load();
  WhenAnswered().logged_in(&answer);
  if (player.RoleInfo) {
    DataAnalysisHelper::Login();
    VoiceMessageHelper::Init(std::to_string(player.RoleInfo->roleId));
  }
  DataAnalysisHelper::LoginStepEvent(3);

  if (answer.bNoRole) {
    if (!Ask(above.run_opening)) Ask(above.enter_scene, "02-CreatePlayer");
    return;
  }
  if (player.RoleInfo) AdBrixMgr::Login(player.RoleInfo->name);
  AskForGarden();
  if (!Ask(above.in_forced_tutorial) && player.RoleInfo) SetLoginFlag("isPopBillBoard", "BillBoardTime");
  if (HasRunningBattle()) {
    handler.SetState(MessageHandler::eState::Lobby);
    if (!Ask(above.ask_reconnect)) LoginRequests::SendReconnectMatchReq(handler.m_uiGamerServerId, handler.m_uiRoomId);
  } else if (Feature("BattleLogicStatic")) {
    AboveNet().close_screens();  // what the battle has left
  }
}

void LoginAnswers::OnRoleInfoNotify(const Protocol::DBPlayerInfoPartNotify& part) {
  AboveNet().hide_waiting();
  AccountData::Instance()->FillFromPart(part);
  if (part.endflag == 1) return DealRoleInfo();
  WhenAnswered().part(&part);
}

void LoginAnswers::DealRoleInfo() {
  TakeAmounts();
  WhenAnswered().role_complete();
  if (!HasRunningBattle()) EnterLobby();
}

void LoginAnswers::OnBattleReconnectRes(const Protocol::ReconnectBattleRes& answer) {
  MessageHandler& handler = *MessageHandler::Instance();
  if (answer.errorCode == 0) {
    handler.m_bWaitingBattleStart = true;
    return handler.SetState(MessageHandler::eState::Battle);
  }
  DebugOutput::Log("OnBattleReconnectRes Error! " + std::to_string(handler.m_uiGamerServerId) + " " +
                   std::to_string(handler.m_uiRoomId));
  handler.m_uiGamerServerId = handler.m_uiRoomId = 0;
  Ask(FeaturesAboveAnswers().reconnect_failed);
}

void LoginAnswers::OnCreatePlayerRes(const Protocol::CreateRoleRes& answer) {
  AboveNet().hide_waiting();
  if (answer.errorCode != 0)
    return HintMgr::Instance()->ShowCreatePlayerErrorCode(Protocol::LoginError(answer.errorCode));
  AccountData::Renew().FillFromCreateRole(answer);
  TakeAmounts();
  WhenAnswered().created(&answer);
  const AboveAnswers& above = FeaturesAboveAnswers();
  AdBrixMgr::CreatePlayer();
  DataAnalysisHelper::Login();
  if (const auto& role = AccountData::Instance()->RoleInfo) DataAnalysisHelper::UserLevel(role->level);
  VoiceMessageHelper::Init(std::to_string(answer.playerId));
  WhenAnswered().role_complete();
  AskForGarden();
  AboveNet().hide_waiting();
  DataAnalysisHelper::LoginStepEvent(4);
  if (!Ask(above.run_opening)) Ask(above.role_created);
}

void LoginAnswers::SetLoginFlag(std::string flagStr, std::string timeStr) {
  std::string role = std::to_string(AccountData::Instance()->RoleInfo->roleId);
  if (Preferences().GetInt(role + flagStr) == 0) return;
  std::string since = Preferences().GetText(role + timeStr);
  if (!since.empty() && TimeMgr::Instance()->IsToday(std::strtoull(since.c_str(), nullptr, 10))) return;
  Preferences().SetInt(role + flagStr, 0);
}

MEMBERS(LoginAnswers, void, LoginAccountRes, ChangePlatformRes, SelectAreaRes, OnLoginRes, OnRoleInfoNotify,
        DealRoleInfo, OnCreatePlayerRes, OnBattleReconnectRes, SetLoginFlag)
