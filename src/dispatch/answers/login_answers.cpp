#include "dispatch/answers/login_answers.h"

#include "account/account_data.h"
#include "account/global_data.h"
#include "account/remember_account.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/login_requests.h"
#include "engine/preferences.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/stamina_mgr.h"
#include "login/create_player.h"
#include "login/login_mgr.h"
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
#include "ui/feature.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

void ShowCode(std::string_view text, int32_t code) {
  HintMgr::Instance()->ShowDebug(LanguageText(text) + std::to_string(code));
}

// A battle that the player left behind; the lobby waits for its end.
bool HasRunningBattle() {
  const MessageHandler& handler = *MessageHandler::Instance();
  return handler.m_uiGamerServerId != 0 && handler.m_uiRoomId != 0;
}

void GoTo(const char* scene) { UILoadingSceneSingleton::Instance()->GoToScene(scene, false); }

// The opening of the tutorial comes in the place of the next scene. False where it is over.
bool RunOpening() {
  Feature tutorial("TutorialMgr");
  if (!tutorial.Is("CheckSpecialStep", "Start")) return false;
  tutorial.Call("RunStep");
  return true;
}

void FillMagicBooks(const List<Ref<Protocol::MagicBookInfo>>& books,
                    const List<Ref<Protocol::MagicBookPageInfo>>& pages) {
  Feature("MagicBookMgr").Call("InitBookInfo", books);
  Feature("MagicBookMgr").Call("InitPageInfo", pages);
}

void ResetChatsGuildAndFriends() {
  Feature("WorldChatData").Call("Clear");
  Feature("WorldChatData").Call("InitGreetNotify");
  Feature("GuildData").Call("ResetGuildInfo");
  Feature("FriendData").Call("ResetFriendData");
}

bool NeedsIdentityCard() {
  const GlobalData& login = *GlobalData::Instance();
  return login.m_uiPlatform != Protocol::Platform_Tolvek && !login.m_bHasIdCard && !LoadResourceMgr::IsNull() &&
         LoadResourceMgr::Instance()->m_bTutorialIdentify;
}

void TakeAmounts() {
  const AccountData& player = *AccountData::Instance();
  GameCommonMgr::Instance()->InitCurrencyData();
  if (const auto& role = player.RoleInfo)
    StaminaMgr::Instance()->StaminaUpdateNtf(role->stamina, player.maxStamina, role->nextStaminaTime);
}

// The answers wait in their queue for the lobby; the role's arrival ends the waiting indicator before that.
void AskForGarden() {
  LoginRequests::SendSmithInfoReq();
  LoginRequests::SendGardenInfoReq();
}

void RefuseLogin(int32_t code) {
  auto error = Protocol::LoginError(code);
  if (Protocol::NameOf(error).empty())
    ShowCode("ClientLang_4", code);
  else if (error != Protocol::Invalid_Account_Error)
    HintMgr::Instance()->ShowLoginError(error);
  ClientSocketMgr::Instance()->ClientCloseConnection(eClientCloseConnectReason::AreaLoginFail);
}

// Back into the battle that still runs; else the lobby comes when the role is complete.
void GoOnWithRole(const Protocol::DBRoleInfo* role) {
  if (role) AdBrixMgr::Login(role->name);
  AskForGarden();
  if (role && !InForcedTutorial()) LoginAnswers::SetLoginFlag("isPopBillBoard", "BillBoardTime");
  if (!HasRunningBattle()) {
    if (Feature("BattleLogicStatic")) AboveNet().close_screens();
    UILobbySingleton::Instance()->IsLastSceneLogin = true;
    return;
  }
  MessageHandler& handler = *MessageHandler::Instance();
  handler.SetState(MessageHandler::eState::Lobby);
  if (LoginMgr::IsNull())
    LoginRequests::SendReconnectMatchReq(handler.m_uiGamerServerId, handler.m_uiRoomId);
  else
    LoginMgr::Instance()->ShowReconnect();
}

}  // namespace

void LoginAnswers::LoginAccountRes(const Protocol::LoginAccountRes& answer) {
  DebugOutput::Log("LoginAccountResBack....");
  AboveNet().hide_waiting();
  ClientSocketMgr::Instance()->KeepAlive(false);  // the player may take any time to choose
  LoginPanelEvent* panel = LoginPanelEvent::Instance();
  if (answer.errorCode != 0) {
    HintMgr::Instance()->ShowLoginAccountErrorCode(Protocol::LoginAccountError(answer.errorCode));
    if (panel) panel->DoLoginFailed();
    return;
  }
  if (panel) panel->LoginDelegateSetNull();
  GlobalData::Instance()->m_SvrInfoList = answer.infos;
  GlobalData::Instance()->m_bHasIdCard = answer.hasIdCard;
  if (!NeedsIdentityCard() && !LoginPanelControl::IsNull())
    LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectMain);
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
  if (answer.errorCode != 0) return RefuseLogin(answer.errorCode);
  RememberAccount::SaveLastLoginAccount();
  RememberAccount::SaveLastConnectIP(GlobalData::Instance()->m_strConnectIP);
  RememberAccount::SaveLastServer();

  AccountData& player = AccountData::Renew();
  player.FillFromLogin(answer);
  MessageHandler& handler = *MessageHandler::Instance();
  if (answer.dbPlayerInfo) {
    handler.m_uiGamerServerId = answer.gameServerId;
    handler.m_uiRoomId = answer.roomId;
    FillMagicBooks(answer.dbPlayerInfo->books, answer.dbPlayerInfo->pages);
  }
  TimeMgr::Instance()->SyncTimeRes(answer.serverTime, int32_t(answer.serverTimezone));
  TimeMgr::Instance()->StartHeartBeat();
  // What runs now is known by the server's clock. A mistake in an event's table must keep no player out.
  Guard("the seasonal event's tables", [] { MidAutumnActivityStaticDataSingleton::Instance()->Load(); });
  Guard("the seven days' tables", [] { SevenDayTaskStaticDataSingleton::Instance()->Load(); });
  if (player.RoleInfo) {
    DataAnalysisHelper::Login();
    VoiceMessageHelper::Init(std::to_string(player.RoleInfo->roleId));
  }
  DataAnalysisHelper::LoginStepEvent(3);

  if (answer.bNoRole) {
    Feature("TutorialMgr").Call("InitTutorialData");
    if (!RunOpening()) GoTo("02-CreatePlayer");
  } else {
    GoOnWithRole(player.RoleInfo.get());
  }
  Feature("GMCodeMgr").Set("IsOpenGame", true);
}

void LoginAnswers::OnRoleInfoNotify(const Protocol::DBPlayerInfoPartNotify& part) {
  AboveNet().hide_waiting();
  AccountData::Instance()->FillFromPart(part);
  if (part.endflag == 1) return DealRoleInfo();
  if (part.partType == Protocol::PartType_MagicBook) FillMagicBooks(part.books, part.pages);
  if (part.partType == Protocol::PartType_Title) Feature("TitleConfigMgr").Call("InitPlayerInfo", part.title_info);
}

void LoginAnswers::DealRoleInfo() {
  TakeAmounts();
  ResetChatsGuildAndFriends();
  Feature("FriendData").Call("GetChatRecord");
  Feature("TutorialMgr").Call("InitTutorialData");
  Feature("WorldChatData").Call("GetWorldChatChannelReq");
  Feature("WorldChatData").Call("GetGuildChatRecord");
  if (!HasRunningBattle() && !RunOpening()) GoTo("03-Lobby");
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
  // Without a login screen there is nothing to read; the lobby is where the player can go on.
  if (LoginMgr::IsNull())
    GoTo("03-Lobby");
  else
    LoginMgr::Instance()->OnReconnectFail();
}

void LoginAnswers::OnCreatePlayerRes(const Protocol::CreateRoleRes& answer) {
  AboveNet().hide_waiting();
  if (answer.errorCode != 0)
    return HintMgr::Instance()->ShowCreatePlayerErrorCode(Protocol::LoginError(answer.errorCode));
  AccountData::Renew().FillFromCreateRole(answer);
  TakeAmounts();
  AdBrixMgr::CreatePlayer();
  FillMagicBooks({}, {});
  DataAnalysisHelper::Login();
  if (const auto& role = AccountData::Instance()->RoleInfo) DataAnalysisHelper::UserLevel(role->level);
  VoiceMessageHelper::Init(std::to_string(answer.playerId));
  ResetChatsGuildAndFriends();
  AskForGarden();
  AboveNet().hide_waiting();
  DataAnalysisHelper::LoginStepEvent(4);
  Feature("GMCodeMgr").Set("IsOpenGame", true);
  if (RunOpening()) return;
  if (UILogic_CreatePlayer::IsNull())
    GoTo("03-Lobby");
  else
    UILogic_CreatePlayer::Instance()->GoToNextScene();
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
