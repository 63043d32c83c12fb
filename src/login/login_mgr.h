// The login screen: its panels, one at a time, and the way back into a battle that still runs.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

class Canvas;

using ButtonDelegate = std::function<void()>;

enum class LoginState { LoginTypeSelect, ServerSelectMain, ServerSelectList, Empty };

// A panel is made when it is first needed and kept; Init runs each time that it is shown.
class LoginPanelBase : public Component {
 public:
  virtual void Init();
  virtual void NoticeTipSet(std::string text, const std::vector<std::pair<std::string, ButtonDelegate>>& buttons);
};

class LoginPanelControl : public SingletonSmart<LoginPanelControl> {
 public:
  void GotoLoginState(LoginState state);
  void CreateLoginPanel(LoginState state, Object* parent);
  void ShowDevPanel();  // despite its name it hides the panel
  void DialogTest();
  void Awake() override;

  std::map<LoginState, Live<Object>> LoginPanelDic;
  Live<Object> m_tfCreatePanelTransform;
  Live<Object> m_Dev_Panel;
};

class LoginMgr : public SingletonSmart<LoginMgr> {
 public:
  void Show();
  void Init();
  void BackToSignIn();  // after the connection has ended
  void OnEnterClick();
  bool CheckServerOpen(uint32_t server) const;
  int32_t GetClientVersionLimit() const;
  void ShowReconnect();
  void Reconnect();
  void OnReconnectFail();
  void ReconnectFailGotoLobby();
  void Awake() override;
  void Start() override;

  Live<Canvas> m_Canvas;
  Live<Object> m_ReconnectPanel, m_ReconnectFailPanel;
  bool m_isEntering = false;  // a server is chosen, until the player is in or back at the sign-in

 private:
  void StopLogin();
};

// The buttons of the login screen that stand beside the panels.
class LoginPanelEvent : public SingletonSmart<LoginPanelEvent> {
 public:
  void LoginBackMain();
  void DoLoginFailed();
  void LoginDelegateSetNull();
  void OpenFixClickPanel();  // offers to empty what was downloaded
  void OnFixClick();
  bool DelFiles(std::string path);  // only of the data folder; false where something is left
  void OnLoginOutClick();
  void OnOpenAnnounceClick();
  void Awake() override;

  ButtonDelegate AutoConnectFailed;  // called once, when the next sign-in fails
};

class LoginToolsBar : public Component {
 public:
  void ClickFixButton();
};

// A notice with a row of buttons.
class Login_NoticeTip : public LoginPanelBase {
 public:
  void NoticeTipSet(std::string text, const std::vector<std::pair<std::string, ButtonDelegate>>& buttons) override;
  void BackPanel();

  Live<Text> m_tContent;
  List<Live<Button>> m_CurrentBtnList;
};
