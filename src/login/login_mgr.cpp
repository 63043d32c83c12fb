/*
 * Runs the login scene: its panels, the start of the sign-in, reconnecting to a running match and
 * repairing the local data. LoginMgr::Show resets what an earlier login left behind and schedules
 * Init, which starts the sign-in at once or hands it to the announcement board to run on closing.
 * LoginPanelControl shows one panel at a time, or none for LoginState::Empty. Delayed steps go
 * through Invoke, so CancelInvoke is what stops a reconnect or a move to the lobby that is still
 * pending.
 */
#include "login/login_mgr.h"

#include "account/global_data.h"
#include "boot/audio/audio_helper.h"
#include "boot/audio/audio_manager.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/login_requests.h"
#include "engine/assets.h"
#include "engine/canvas.h"
#include "engine/files.h"
#include "engine/world.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "login/announcements.h"
#include "login/platform_sign_in.h"
#include "login/repair.h"
#include "net/client_socket_mgr.h"
#include "tables/game_config.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/hint_mgr.h"
#include "ui/loading_canvas_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kPause = 1.5f;  // so that the player can read what happens
// Indexed by LoginState, so the order has to follow the enum. With "Canvas" put in front, the
// first one loads CanvasLoginTypeSelect. Empty has no name here and must not reach
// CreateLoginPanel.
const char* const kPanelNames[] = {"LoginTypeSelect", "ServerSelectMain", "ServerSelectList"};

}  // namespace

void LoginPanelBase::Init() {}
void LoginPanelBase::NoticeTipSet(std::string, const std::vector<std::pair<std::string, ButtonDelegate>>&) {}

void LoginPanelControl::Awake() { SetInstance(this, false); }

// Panels are created on first use and then kept, only hidden. Init runs on every visit, so a panel
// can renew itself there.
void LoginPanelControl::GotoLoginState(LoginState state) {
  for (auto& [key, panel] : LoginPanelDic)
    if (panel) panel->SetActive(key == state);
  if (state == LoginState::Empty) return;
  CreateLoginPanel(state, m_tfCreatePanelTransform);
  if (auto& panel = LoginPanelDic[state]) panel->FirstBelow<LoginPanelBase>()->Init();
  ShowDevPanel();
}

void LoginPanelControl::CreateLoginPanel(LoginState state, Object* parent) {
  // Looking up a state that has no entry yet adds an empty one, which then counts as not created.
  if (LoginPanelDic[state]) return;
  LoginPanelDic[state] = LoadingCanvasMgr::Instance()->LoadPrefeb(
      "_Prefabs/UI/LoginCanvas/", std::string("Canvas") + kPanelNames[size_t(state)], parent);
}

// Keeps m_Dev_Panel hidden; GotoLoginState calls it after each switch to a panel.
void LoginPanelControl::ShowDevPanel() {
  if (m_Dev_Panel) m_Dev_Panel->SetActive(false);
}

void LoginPanelControl::DialogTest() { DialogMgr::Instance()->Show(1, nullptr, false); }

void LoginMgr::Awake() { SetInstance(this, false); }
void LoginMgr::Start() {
  m_Canvas->m_camera = LoadingCanvasMgr::Instance()->renderCamera;
  if (auto tutorials = TutorialMgr::Instance()) tutorials->CloseAllTutorial();
  Show();
}

void LoginMgr::Show() {
  if (!LoadResourceMgr::IsNull()) LoadResourceMgr::Instance()->ShowProgressCanvas(false);
  DebugOutput::Log("LoginMgr Start " + std::to_string(World::Current().clock.unscaled_time));
  // Has to come before the Invoke below, because it cancels everything scheduled and would take
  // Init with it.
  StopLogin();
  if (!WaitingResMgr::IsNull()) WaitingResMgr::Instance()->Hide();
  if (auto version = Content().Load<TextAsset>("Version.txt")) GlobalData::Instance()->m_strVersion = version->text;
  if (!BGMManager::IsNull()) BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM_Login);
  UILoadingSceneSingleton::Instance()->m_strCurScene = "01-Login";
  Invoke(&LoginMgr::Init, 0.5f);
}

// Returns to the state before a sign-in. Cancelling comes first, so that no pending Reconnect or
// ReconnectFailGotoLobby acts on a login that has been given up.
void LoginMgr::StopLogin() {
  CancelInvoke();
  m_isEntering = false;
  m_ReconnectPanel->SetActive(false);
  m_ReconnectFailPanel->SetActive(false);
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  MessageHandler::Instance()->SetState(MessageHandler::eState::Login);
  TimeMgr::Instance()->StopHeartBeat();
}

// Unlike Show, this signs in again without the delay and without the announcement board.
void LoginMgr::BackToSignIn() {
  StopLogin();
  SDKSingleton::Instance()->OnOpenSDKLogic();
}

void LoginMgr::Init() {
  if (SDKSingleton::IsNull()) return;
  // Captures nothing, so the board can keep it for as long as it stays open. It looks up the
  // singleton when it runs.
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

int32_t LoginMgr::GetClientVersionLimit() const { return int32_t(ConfigValue("ClientVersionLimit")); }

// Hides the login panels and shows the notice for 1.5 seconds before the request goes out.
// StopLogin within that time prevents it.
void LoginMgr::ShowReconnect() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::Empty);
  m_ReconnectPanel->SetActive(true);
  Invoke(&LoginMgr::Reconnect, kPause);
}

void LoginMgr::Reconnect() {
  // The server and room are read when the pause is over, not when the notice appears.
  const MessageHandler& handler = *MessageHandler::Instance();
  LoginRequests::SendReconnectMatchReq(handler.m_uiGamerServerId, handler.m_uiRoomId);
}

// A failed reconnect doesn't return to the sign-in: after the same pause the player goes on to the
// lobby.
void LoginMgr::OnReconnectFail() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::Empty);
  m_ReconnectPanel->SetActive(false);
  m_ReconnectFailPanel->SetActive(true);
  Invoke(&LoginMgr::ReconnectFailGotoLobby, kPause);
}

void LoginMgr::ReconnectFailGotoLobby() { UILoadingSceneSingleton::Instance()->GoToScene("03-Lobby", false); }

void LoginPanelEvent::Awake() { SetInstance(this, false); }
void LoginPanelEvent::LoginBackMain() { LoginPanelControl::Instance()->GotoLoginState(LoginState::LoginTypeSelect); }
void LoginPanelEvent::DoLoginFailed() {
  // Emptied before the call, so the action runs once even if it fails again and comes back here,
  // and it may set a new one.
  if (auto action = std::exchange(AutoConnectFailed, nullptr)) action();
}
void LoginPanelEvent::LoginDelegateSetNull() { AutoConnectFailed = nullptr; }
void LoginPanelEvent::OpenFixClickPanel() {
  if (LoginMgr::Instance()->m_isEntering) return;  // the repair would delete files that are in use
  AudioHelper::Instance()->BtnConfirm();
  MessageBoxMgr::Instance()->ShowFixMessage(LanguageText("ClientLang_9"), LanguageText("ClientLang_10"),
                                            [this] { OnFixClick(); });
}
void LoginPanelEvent::OnFixClick() {
  LoginMgr::Instance()->CancelInvoke();  // a scheduled reconnect would find the connection closed
  BundleConfigMgr::Instance()->RemoveBundles();
  // A failed deletion changes only the hint; the connection is closed and the game restarts either
  // way.
  ShowHint(DelFiles(DataFolder()) ? "ClientLang_11" : "LoginRepairFailed");
  ClientSocketMgr::Instance()->CloseConnect(eCloseConnectionType::ClientClose);
  LoginPanelControl::Instance()->GotoLoginState(LoginState::Empty);
  // Cleared before Restart, so that the restart doesn't find the data marked as loaded.
  LoadResourceMgr::Instance()->hasInitData = false;
  LoadResourceMgr::Instance()->Restart();
}
bool LoginPanelEvent::DelFiles(std::string path) { return EmptyDataFolder(path); }
void LoginPanelEvent::OnLoginOutClick() {}
void LoginPanelEvent::OnOpenAnnounceClick() {
  if (LoginAnnouncePanel::IsNull()) return;
  LoginAnnouncePanel& board = *LoginAnnouncePanel::Instance();
  board.m_bUserOpenAnnounce = true;
  // Builds the list anew for the current time and sets m_bIsShow again, even if the player has
  // closed the board before.
  board.Show();
  if (board.m_bIsShow)
    board.ShowAnoun(nullptr);
  else
    ShowHint("LoginNoNews");
}

void LoginToolsBar::ClickFixButton() {
  if (!LoginPanelEvent::IsNull()) LoginPanelEvent::Instance()->OpenFixClickPanel();
}

void Login_NoticeTip::NoticeTipSet(std::string text,
                                   const std::vector<std::pair<std::string, ButtonDelegate>>& buttons) {
  m_tContent->SetText(text);
  // Goes over the buttons that the panel has, not those asked for. With 3 on the panel and 2
  // given, the third is hidden and loses its action; given ones beyond the panel's number are
  // ignored.
  for (size_t i = 0; i < m_CurrentBtnList.size(); ++i) {
    Button& button = *m_CurrentBtnList[i];
    button.object()->SetActive(i < buttons.size());
    // Without this, a button would also run the actions of earlier notices.
    button.m_click.RemoveAll();
    if (i >= buttons.size()) continue;
    button.object()->FirstBelow<Text>()->SetText(buttons[i].first);
    button.m_click.Add(buttons[i].second);
  }
}
void Login_NoticeTip::BackPanel() {
  if (!SDKSingleton::IsNull()) SDKSingleton::Instance()->OnOpenSDKLogic();
}

MEMBERS(LoginPanelBase, Component, Init, NoticeTipSet)
MEMBERS(LoginPanelControl, Component, GotoLoginState, CreateLoginPanel, ShowDevPanel, DialogTest,
        m_tfCreatePanelTransform, m_Dev_Panel)
MEMBERS(LoginMgr, Component, Show, Init, BackToSignIn, OnEnterClick, CheckServerOpen, GetClientVersionLimit, m_Canvas,
        ShowReconnect, Reconnect, OnReconnectFail, ReconnectFailGotoLobby, m_ReconnectPanel, m_ReconnectFailPanel)
MEMBERS(LoginPanelEvent, Component, LoginBackMain, DoLoginFailed, LoginDelegateSetNull, AutoConnectFailed, DelFiles,
        OpenFixClickPanel, OnFixClick, OnLoginOutClick, OnOpenAnnounceClick)
MEMBERS(LoginToolsBar, Component, ClickFixButton)
MEMBERS(Login_NoticeTip, LoginPanelBase, m_tContent, m_CurrentBtnList, BackPanel)
