#include "login/login_mgr.h"

#include "account/account_data.h"
#include "account/global_data.h"
#include "boot/audio/audio_manager.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/above.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/login_requests.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/world.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "login/announcements.h"
#include "login/platform_sign_in.h"
#include "login/repair.h"
#include "net/above.h"
#include "net/client_socket_mgr.h"
#include "tables/game_config.h"
#include "ui/above.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kPause = 1.5f;  // so that the player can read what happens
const char* const kPanelNames[] = {"LoginTypeSelect", "ServerSelectMain", "ServerSelectList"};

const bool handed_in =
    HandIn(AboveNet().is_login_screen_open, [] { return !LoginMgr::IsNull(); }) &&
    HandIn(AboveNet().go_to_login,
           [] {
             GlobalData::Instance()->UseAccountServer();
             UILoadingSceneSingleton::Instance()->GotoLogin();
           }) &&
    HandIn(AboveNet().open_sign_in,
           [] {
             if (LoginPanelControl::IsNull()) return false;
             GlobalData::Instance()->UseAccountServer();
             LoginPanelControl::Instance()->GotoLoginState(LoginState::LoginTypeSelect);
             return true;
           }) &&
    HandIn(FeaturesAboveAnswers().sign_in_answered,
           [](bool succeeded) {
             if (LoginPanelEvent::IsNull()) return;
             if (succeeded)
               LoginPanelEvent::Instance()->LoginDelegateSetNull();
             else
               LoginPanelEvent::Instance()->DoLoginFailed();
           }) &&
    HandIn(FeaturesAboveAnswers().choose_server,
           [] { LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectMain); }) &&
    HandIn(FeaturesAboveAnswers().ask_reconnect,
           [] {
             if (LoginMgr::IsNull()) return false;
             LoginMgr::Instance()->ShowReconnect();
             return true;
           }) &&
    HandIn(FeaturesAboveAnswers().enter_scene,
           [](std::string scene) { UILoadingSceneSingleton::Instance()->GoToScene(scene, false); }) &&
    HandIn(FeaturesAboveAnswers().needs_identity_card,
           [] { return !LoadResourceMgr::IsNull() && LoadResourceMgr::Instance()->m_bTutorialIdentify; }) &&
    HandIn(FeaturesAboveAnswers().reconnect_failed, [] {
      // Without a login screen there is nothing to read; the lobby is where the player can go on.
      if (LoginMgr::IsNull())
        Ask(FeaturesAboveAnswers().enter_scene, "03-Lobby");
      else
        LoginMgr::Instance()->OnReconnectFail();
    });

}  // namespace

void LoginPanelBase::Init() {}
void LoginPanelBase::NoticeTipSet(std::string, const std::vector<std::pair<std::string, ButtonDelegate>>&) {}

void LoginPanelControl::Awake() { SetInstance(this, false); }

void LoginPanelControl::GotoLoginState(LoginState state) {
  for (auto& [key, panel] : LoginPanelDic)
    if (panel) panel->SetActive(key == state);
  if (state == LoginState::Empty) return;
  CreateLoginPanel(state, m_tfCreatePanelTransform);
  if (auto& panel = LoginPanelDic[state]) panel->FirstBelow<LoginPanelBase>()->Init();
  ShowDevPanel();
}

void LoginPanelControl::CreateLoginPanel(LoginState state, Object* parent) {
  if (LoginPanelDic[state]) return;
  LoginPanelDic[state] = LoadingCanvasMgr::Instance()->LoadPrefeb(
      "_Prefabs/UI/LoginCanvas/", std::string("Canvas") + kPanelNames[size_t(state)], parent);
}

void LoginPanelControl::ShowDevPanel() {
  if (m_Dev_Panel) m_Dev_Panel->SetActive(false);
}

void LoginMgr::Awake() { SetInstance(this, false); }
void LoginMgr::Start() { Show(); }

void LoginMgr::Show() {
  if (!LoadResourceMgr::IsNull()) LoadResourceMgr::Instance()->ShowProgressCanvas(false);
  DebugOutput::Log("LoginMgr Start " + std::to_string(World::Current().clock.unscaled_time));
  m_ReconnectPanel->SetActive(false);
  m_ReconnectFailPanel->SetActive(false);
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  if (!WaitingResMgr::IsNull()) WaitingResMgr::Instance()->Hide();
  GlobalData::Instance()->m_strVersion = std::to_string(GetClientVersionLimit());
  if (!BGMManager::IsNull()) BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Login);
  MessageHandler::Instance()->SetState(MessageHandler::eState::Login);
  Invoke(&LoginMgr::Init, 0.5f);
}

void LoginMgr::Init() {
  if (SDKSingleton::IsNull()) return;
  auto sign_in = [] { SDKSingleton::Instance()->OnOpenSDKLogic(); };
  if (LoginAnnouncePanel::IsNull() || !LoginAnnouncePanel::Instance()->m_bIsShow)
    sign_in();
  else
    LoginAnnouncePanel::Instance()->ShowAnoun(sign_in);
}

void LoginMgr::OnEnterClick() { AskWhetherServersAreOpen(); }

bool LoginMgr::CheckServerOpen(uint32_t server) const {
  DebugOutput::Log("ServerSelectInfo UID :" + std::to_string(server));
  return true;
}

int32_t LoginMgr::GetClientVersionLimit() const {
  auto limit = GameConfigStaticDataSingleton::Instance()->GetStaticData("ClientVersionLimit");
  return limit ? int32_t(limit->m_fValue) : 0;
}

void LoginMgr::ShowReconnect() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::Empty);
  m_ReconnectPanel->SetActive(true);
  Invoke(&LoginMgr::Reconnect, kPause);
}

void LoginMgr::Reconnect() {
  const MessageHandler& handler = *MessageHandler::Instance();
  LoginRequests::SendReconnectMatchReq(handler.m_uiGamerServerId, handler.m_uiRoomId);
}

void LoginMgr::OnReconnectFail() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::Empty);
  m_ReconnectPanel->SetActive(false);
  m_ReconnectFailPanel->SetActive(true);
  Invoke(&LoginMgr::ReconnectFailGotoLobby, kPause);
}

void LoginMgr::ReconnectFailGotoLobby() { Ask(FeaturesAboveAnswers().enter_scene, "03-Lobby"); }

void LoginPanelEvent::Awake() { SetInstance(this, false); }
void LoginPanelEvent::LoginBackMain() { LoginPanelControl::Instance()->GotoLoginState(LoginState::LoginTypeSelect); }
void LoginPanelEvent::DoLoginFailed() {
  if (auto action = std::exchange(AutoConnectFailed, nullptr)) action();
}
void LoginPanelEvent::LoginDelegateSetNull() { AutoConnectFailed = nullptr; }
void LoginPanelEvent::OpenFixClickPanel() {
  MessageBoxMgr::Instance()->ShowFixMessage(LanguageText("ClientLang_9"), LanguageText("ClientLang_10"),
                                            [this] { OnFixClick(); });
}
void LoginPanelEvent::OnFixClick() {
  EmptyDataFolder(DataFolder());
  HintMgr::Instance()->ShowDebug(LanguageText("ClientLang_11"));
  ClientSocketMgr::Instance()->CloseConnect(eCloseConnectionType::ClientClose);
  LoginPanelControl::Instance()->GotoLoginState(LoginState::Empty);
  LoadResourceMgr::Instance()->hasInitData = false;
  AboveNet().restart_launcher();
}
void LoginPanelEvent::OnLoginOutClick() {}
void LoginPanelEvent::OnOpenAnnounceClick() {
  if (LoginAnnouncePanel::IsNull()) return;
  LoginAnnouncePanel::Instance()->m_bUserOpenAnnounce = true;
  LoginAnnouncePanel::Instance()->Show();
}

void LoginToolsBar::ClickFixButton() {
  if (!LoginPanelEvent::IsNull()) LoginPanelEvent::Instance()->OpenFixClickPanel();
}

void Login_NoticeTip::NoticeTipSet(std::string text,
                                   const std::vector<std::pair<std::string, ButtonDelegate>>& buttons) {
  m_tContent->SetText(text);
  for (size_t i = 0; i < m_CurrentBtnList.size(); ++i) {
    Button& button = *m_CurrentBtnList[i];
    button.object()->SetActive(i < buttons.size());
    button.m_click.RemoveAll();
    if (i >= buttons.size()) continue;
    button.object()->FirstBelow<Text>()->SetText(buttons[i].first);
    button.m_click.Add(buttons[i].second);
  }
}
void Login_NoticeTip::BackPanel() {
  if (!SDKSingleton::IsNull()) SDKSingleton::Instance()->OnOpenSDKLogic();
}

MEMBERS(LoginPanelBase, Component, Init)
MEMBERS(LoginPanelControl, Component, GotoLoginState, ShowDevPanel, m_tfCreatePanelTransform, m_Dev_Panel)
MEMBERS(LoginMgr, Component, Show, Init, OnEnterClick, ShowReconnect, Reconnect, OnReconnectFail,
        ReconnectFailGotoLobby, m_ReconnectPanel, m_ReconnectFailPanel)
MEMBERS(LoginPanelEvent, Component, LoginBackMain, DoLoginFailed, OpenFixClickPanel, OnFixClick, OnLoginOutClick,
        OnOpenAnnounceClick)
MEMBERS(LoginToolsBar, Component, ClickFixButton)
MEMBERS(Login_NoticeTip, LoginPanelBase, m_tContent, m_CurrentBtnList, BackPanel)
