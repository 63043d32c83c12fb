// Answers from the sign-in up to the lobby.
#include "account/account_data.h"
#include "account/changes.h"
#include "account/global_data.h"
#include "account/remember_account.h"
#include "battle/logic/reconnect_mgr.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "devtools/gm_code_mgr.h"
#include "dispatch/message_handler.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/login_requests.h"
#include "dispatch/routes.h"
#include "engine/preferences.h"
#include "features/chat/world_chat_data.h"
#include "features/friends/friend_data.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/guild/guild_data.h"
#include "features/situation.h"
#include "features/team_select/team_select_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_mgr.h"
#include "lobby/currency/stamina_mgr.h"
#include "login/create_player.h"
#include "login/login_mgr.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "net/protocol/role.h"
#include "net/session_owner.h"
#include "services/ad_brix_mgr.h"
#include "services/data_analysis_helper.h"
#include "services/voice_message_helper.h"
#include "tables/mid_autumn.h"
#include "tables/seven_day_tasks.h"
#include "ui/hint_mgr.h"
#include "ui/ui_lobby_singleton.h"
#include "ui/waiting_res_mgr.h"

namespace LoginAnswers {
namespace {

// A battle that the player left behind; the lobby waits for its end.
bool HasRunningBattle() {
  const MessageHandler& handler = *MessageHandler::Instance();
  // Both ids must be set: server 5 with room 0 is no battle. TakePlayer fills them from the login,
  // and a failed reconnect sets both back to 0.
  return handler.m_uiGamerServerId != 0 && handler.m_uiRoomId != 0;
}

void GoTo(const char* scene) { UILoadingSceneSingleton::Instance()->GoToScene(scene, false); }

// The opening of the tutorial comes in the place of the next scene. False where it is over.
bool RunOpening() {
  // Asked twice on purpose: running the step may move the tutorial on, and the result must tell
  // where it stands afterwards. Callers change the scene themselves only on false.
  TutorialMgr& tutorials = *TutorialMgr::Instance();
  if (tutorials.CheckSpecialStep(eTutorialSpecialStep::Start)) tutorials.RunStep();
  return tutorials.CheckSpecialStep(eTutorialSpecialStep::Start);
}

// Also called with two empty lists, which gives a newly created role its empty start.
void FillMagicBooks(const List<Ref<Protocol::MagicBookInfo>>& books,
                    const List<Ref<Protocol::MagicBookPageInfo>>& pages) {
  MagicBookMgr::Instance()->InitBookInfo(books);
  MagicBookMgr::Instance()->InitPageInfo(pages);
}

void ResetChatsGuildAndFriends() {
  WorldChatData::Instance()->Clear();
  WorldChatData::Instance()->InitGreetNotify();
  GuildData::Instance()->ResetGuildInfo();
  FriendData::Instance()->ResetFriendData();
}

bool NeedsIdentityCard() {
  const GlobalData& login = *GlobalData::Instance();
  // All four conditions must hold to keep the player from the server selection. The test for null
  // has to stand before the access to the loader.
  return login.m_uiPlatform != Protocol::Platform_Tolvek && !login.m_bHasIdCard && !LoadResourceMgr::IsNull() &&
         LoadResourceMgr::Instance()->m_bTutorialIdentify;
}

void TakeAmounts() {
  const AccountData& player = *AccountData::Instance();
  // Announced even without a role; the stamina below needs one. Its maximum comes from the
  // account, the other two values from the role.
  AccountChanged().renewed();
  if (const auto& role = player.RoleInfo)
    StaminaMgr::Instance()->StaminaUpdateNtf(role->stamina, player.maxStamina, role->nextStaminaTime);
}

// The answers wait in their queue for the lobby; the role's arrival ends the waiting indicator before that.
void AskForGarden() {
  LoginRequests::SendSmithInfoReq();
  LoginRequests::SendGardenInfoReq();
}

// The player doesn't wait for what the login asks by itself.
void EndWait() {
  MessageSend::Instance()->m_open.FreeInput();
  WaitingResMgr::Instance()->Hide();
}

void RefuseLogin(const Refusal& refusal) {
  auto error = Protocol::LoginError(refusal.code);
  // Three cases: a code without a name gets a general hint with its number, an invalid account
  // gets no hint here, and other named errors get their own. The connection is closed in all
  // three.
  if (Protocol::NameOf(error).empty())
    refusal.HintWithCode(LanguageText("ClientLang_4"));
  else if (error != Protocol::Invalid_Account_Error)
    HintMgr::Instance()->ShowLoginError(error);
  ClientSocketMgr::Instance()->ClientCloseConnection(eClientCloseConnectReason::AreaLoginFail);
}

// Once a day, a choice of the player not to see something again is forgotten.
void SetLoginFlag(std::string flagStr, std::string timeStr) {
  // The role's id starts both keys, so roles on one device keep separate choices: role 42 uses
  // "42isPopBillBoard" and "42BillBoardTime". The caller must make sure that a role exists.
  std::string role = std::to_string(AccountData::Instance()->RoleInfo->roleId);
  if (Preferences().GetInt(role + flagStr) == 0) return;
  std::string since = Preferences().GetText(role + timeStr);
  // A choice made today stays. With no time stored the day can't be known, and the choice is
  // forgotten.
  if (!since.empty() && TimeMgr::Instance()->IsToday(std::strtoull(since.c_str(), nullptr, 10))) return;
  Preferences().SetInt(role + flagStr, 0);
}

// The search for an opponent ended with the line that carried it.
void EndSearch() {
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  UI_TeamSelectMgr::Instance()->EndWait();
}

// Back into the battle that still runs; else the lobby comes when the role is complete.
void GoOnWithRole(const Protocol::DBRoleInfo* role) {
  if (role) AdBrixMgr::Login(role->name);
  // Asked on both paths, whether the lobby or a battle comes next.
  AskForGarden();
  // No scene is changed here: DealRoleInfo does that once the last part has come. Until then only
  // leftovers are cleared, either the screens of a battle or the search for an opponent.
  if (!HasRunningBattle()) {
    if (InBattle())
      SessionOwner::Current().CloseScreens();
    else
      EndSearch();
    UILobbySingleton::Instance()->IsLastSceneLogin = true;
    return;
  }
  MessageHandler& handler = *MessageHandler::Instance();
  // Set before the reconnect is asked for, since its answer is routed under Lobby in the table
  // below.
  handler.SetState(MessageHandler::eState::Lobby);
  // Without a login screen the request goes out at once; with one, that screen takes over.
  if (LoginMgr::IsNull())
    LoginRequests::SendReconnectMatchReq(handler.m_uiGamerServerId, handler.m_uiRoomId);
  else
    LoginMgr::Instance()->ShowReconnect();
}

void TakePlayer(const Protocol::LoginRes& answer) {
  // The account data is renewed before it is filled, so whoever needs it afterwards should fetch
  // it again.
  AccountData::Renew().FillFromLogin(answer);
  TitleConfigMgr::Instance()->InitPlayerInfo({});  // a new role is sent no part with titles
  // Without player data the server and room ids keep their former values, and the magic books
  // aren't filled.
  if (!answer.dbPlayerInfo) return;
  MessageHandler::Instance()->m_uiGamerServerId = answer.gameServerId;
  MessageHandler::Instance()->m_uiRoomId = answer.roomId;
  FillMagicBooks(answer.dbPlayerInfo->books, answer.dbPlayerInfo->pages);
}

// With the tables of events, since what runs now is known by the server's clock.
void StartClock(const Protocol::LoginRes& answer) {
  // The clock is set before the tables are loaded, because what they treat as running depends on
  // it.
  TimeMgr::Instance()->SyncTimeRes(answer.serverTime, int32_t(answer.serverTimezone));
  TimeMgr::Instance()->StartHeartBeat();
  // A mistake in them must keep no player out.
  Guard("the seasonal event's tables", [] { MidAutumnActivityStaticDataSingleton::Instance()->Load(); });
  // Has a guard of its own, so trouble with the seasonal table doesn't stop this one from loading.
  Guard("the seven days' tables", [] { SevenDayTaskStaticDataSingleton::Instance()->Load(); });
}

void GreetRole(const Protocol::DBRoleInfo& role) {
  UILobbySingleton::ServeRole(role.roleId);
  DataAnalysisHelper::Login();
  VoiceMessageHelper::Init(std::to_string(role.roleId));
}

}  // namespace

void LoginAccountRes(const Protocol::LoginAccountRes& answer) {
  DebugOutput::Log("LoginAccountResBack....");
  ClientSocketMgr::Instance()->KeepAlive(false);  // the player may take any time to choose
  LoginPanelEvent* panel = LoginPanelEvent::Instance();
  if (Refusal refusal{answer}) {
    HintMgr::Instance()->ShowLoginAccountErrorCode(Protocol::LoginAccountError(refusal.code));
    if (panel) panel->DoLoginFailed();
    return;
  }
  // From here on the login is granted. The server list is stored before the selection opens, as
  // the selection has to show it.
  if (panel) panel->LoginDelegateSetNull();
  if (auto launcher = LoadResourceMgr::Instance()) launcher->StopAnnouncements();
  GlobalData::Instance()->m_SvrInfoList = answer.infos;
  GlobalData::Instance()->m_bHasIdCard = answer.hasIdCard;
  // Where an identity card is still needed, the state stays as it is and the server selection
  // isn't opened from here.
  if (!NeedsIdentityCard() && !LoginPanelControl::IsNull())
    LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectMain);
}

void ChangePlatformRes() {}

// Second stage of the sign-in: the answer tells where the area server is and brings the key for
// it. The address, account and key are stored before connecting, so they are ready once the
// connection stands.
void SelectAreaRes(const Protocol::SelectAreaRes& answer) {
  GlobalData& login = *GlobalData::Instance();
  ClientSocketMgr& connection = *ClientSocketMgr::Instance();
  if (Refusal refusal{answer}) {
    // A refused area must not remain the chosen one.
    login.m_uiAreaID = 0;
    auto error = Protocol::SelectAreaError(refusal.code);
    // Only codes within this range, ends included, are shown by name. The connection is closed for
    // the others too.
    if (error >= Protocol::SelectArea_Account_Sd_Err && error <= Protocol::SelectArea_AreaId_Err)
      ShowHint(Protocol::NameOf(error));
    return connection.ClientCloseConnection(eClientCloseConnectReason::AreaSelectFail);
  }
  login.m_strConnectIP = answer.ip;
  login.m_iConnectPort = int32_t(answer.port);
  login.m_ulAccountID = answer.accountId;
  login.m_strSessionKey = answer.sessionKey;
  connection.Connect(ClientSocketType::AreaServer, answer.ip, int32_t(answer.port));
}

void OnLoginRes(const Protocol::LoginRes& answer) {
  DebugOutput::Log("OnLoginRes : " + std::to_string(answer.errorCode));
  if (Refusal refusal{answer}) return RefuseLogin(refusal);
  // Remembered only after the login was granted, so a failed attempt doesn't replace the last good
  // account and server.
  RememberAccount::SaveLastLoginAccount();
  RememberAccount::SaveLastConnectIP(GlobalData::Instance()->m_strConnectIP);
  RememberAccount::SaveLastServer();

  // The order matters: the player's data first, since the role read below comes from it, and then
  // the clock.
  TakePlayer(answer);
  StartClock(answer);
  // Holds its own reference, so the role stays alive through the rest of this handler.
  const Ref<Protocol::DBRoleInfo> role = Player().RoleInfo;
  if (role) GreetRole(*role);
  DataAnalysisHelper::LoginStepEvent(3);

  // Without a role no parts are awaited: the tutorial is prepared here and leads on, or the scene
  // for creating a player comes. With a role, DealRoleInfo prepares the tutorial later.
  if (answer.bNoRole) {
    TutorialMgr::Instance()->InitTutorialData();
    if (!RunOpening()) GoTo("02-CreatePlayer");
  } else {
    GoOnWithRole(role.get());
  }
  if (auto console = GMCodeMgr::Instance()) console->IsOpenGame = true;
}

// All parts of the role have arrived.
void DealRoleInfo() {
  // Runs once the end flag has come, when amounts, chats and tutorial can rely on the whole role.
  TakeAmounts();
  ResetChatsGuildAndFriends();
  FriendData::Instance()->GetChatRecord();
  TutorialMgr::Instance()->InitTutorialData();
  // The test for a role protects SetLoginFlag, which reads its id. It follows the tutorial's
  // preparation, on which the question of a forced tutorial depends.
  if (AccountData::Instance()->RoleInfo && !InForcedTutorial()) SetLoginFlag("isPopBillBoard", "BillBoardTime");
  WorldChatData::Instance()->GetWorldChatChannelReq();
  WorldChatData::Instance()->GetGuildChatRecord();
  EndWait();
  MessageSend::Instance()->m_open.AnswerLost();
  // With a battle still running no scene is chosen here; the answer to the reconnect decides
  // between battle and lobby.
  if (!HasRunningBattle() && !RunOpening()) GoTo("03-Lobby");
}

void OnRoleInfoNotify(const Protocol::DBPlayerInfoPartNotify& part) {
  // Every part goes into the account data, the last one included. The end flag is looked at before
  // the type, so the last part isn't passed on to the managers of books and titles.
  AccountData::Instance()->FillFromPart(part);
  if (part.endflag == 1) return DealRoleInfo();
  if (part.partType == Protocol::PartType_MagicBook) FillMagicBooks(part.books, part.pages);
  if (part.partType == Protocol::PartType_Title) TitleConfigMgr::Instance()->InitPlayerInfo(part.title_info);
}

// Whether the battle that the player left behind goes on.
void OnBattleReconnectRes(const Protocol::ReconnectBattleRes& answer) {
  MessageHandler& handler = *MessageHandler::Instance();
  // Here the granted case is handled inside the condition, and the refusal follows below it.
  if (!Refusal{answer}) {
    if (!HasRunningBattle()) return;  // nobody asked, and no battle would follow
    handler.m_bWaitingBattleStart = true;
    // Its opening marker may come after the battle information, which starts the change of scene.
    ReconnectMgr::Instance()->StartReconnecting();
    return handler.SetState(MessageHandler::eState::Battle);
  }
  // Logged before the ids are cleared in the next step, or the line would show only zeros.
  DebugOutput::LogError("OnBattleReconnectRes Error! " + std::to_string(handler.m_uiGamerServerId) + " " +
                        std::to_string(handler.m_uiRoomId));
  // From now on HasRunningBattle is false, so nothing later holds the lobby back for this battle.
  handler.m_uiGamerServerId = handler.m_uiRoomId = 0;
  // Without a login screen there is nothing to read; the lobby is where the player can go on.
  if (LoginMgr::IsNull())
    GoTo("03-Lobby");
  else
    LoginMgr::Instance()->OnReconnectFail();
}

void OnCreatePlayerRes(const Protocol::CreateRoleRes& answer) {
  if (Refusal refusal{answer})
    return HintMgr::Instance()->ShowCreatePlayerErrorCode(Protocol::LoginError(refusal.code));
  // A second answer would otherwise renew the account data and lose the role that is already being
  // played.
  if (!AccountData::IsNull() && Player().RoleInfo) return;  // nobody asked for another role
  // The steps of a login follow in short form: fill the account, announce the amounts, reset
  // chats, guild and friends, then ask for the garden. No end flag is awaited; this handler
  // chooses the next scene itself.
  AccountData::Renew().FillFromCreateRole(answer);
  if (const auto& role = Player().RoleInfo) UILobbySingleton::ServeRole(role->roleId);
  TakeAmounts();
  AdBrixMgr::CreatePlayer();
  FillMagicBooks({}, {});
  DataAnalysisHelper::Login();
  if (const auto& role = AccountData::Instance()->RoleInfo) DataAnalysisHelper::UserLevel(role->level);
  VoiceMessageHelper::Init(std::to_string(answer.playerId));
  ResetChatsGuildAndFriends();
  AskForGarden();
  EndWait();
  DataAnalysisHelper::LoginStepEvent(4);
  if (auto console = GMCodeMgr::Instance()) console->IsOpenGame = true;
  // The opening replaces both ways on below. Where it is over, the creation screen leads on if it
  // exists, and otherwise the lobby is loaded directly.
  if (RunOpening()) return;
  if (UILogic_CreatePlayer::IsNull())
    GoTo("03-Lobby");
  else
    UILogic_CreatePlayer::Instance()->GoToNextScene();
}

// Choosing an area keeps the waiting indicator, because the connection and the login still follow;
// the login's answer ends it. Rows with Ignore have no handler of their own, but most of them
// still end the wait. Only the reconnect is bound to the lobby.
const RouteTable<"LoginAnswers"> kRoutes = {
    ROUTE(PID_LOGINRES, Global, EndsWait, OnLoginRes),
    ROUTE(PID_CREATE_ROLE_RES, Global, EndsWait, OnCreatePlayerRes),
    ROUTE(PID_LOGIN_ACCOUNT_RES, Global, EndsWait, LoginAccountRes),
    ROUTE(PID_SELECT_AREA_RES, Global, KeepsWait, SelectAreaRes),
    ROUTE(PID_CHANGE_PLATFORM_RES, Global, EndsWait, ChangePlatformRes),
    ROUTE(PID_ROLEINFO_PART_NTF, Global, EndsWait, OnRoleInfoNotify),
    ROUTE(PID_RECONNECT_BATTLE_RES, Lobby, KeepsWait, OnBattleReconnectRes),
    ROUTE(PID_REGISTER_ACCOUNT_RES, Global, EndsWait, Ignore),
    ROUTE(PID_BIND_ACCOUNT_RES, Global, EndsWait, Ignore),
    ROUTE(PID_RESET_PASSWORD_RES, Global, EndsWait, Ignore),
    ROUTE(PID_BIND_ID_CARD_RES, Global, EndsWait, Ignore),
    ROUTE(PID_APPLY_IDENTIFY_CODE_RES, Global, KeepsWait, Ignore),
};

}  // namespace LoginAnswers
