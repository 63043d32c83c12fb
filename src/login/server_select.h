// The choice of a game server: the chosen one with the button that enters it, and the list of all.
#pragma once

#include "engine/text_field.h"
#include "engine/toggle.h"
#include "login/login_mgr.h"
#include "tables/servers.h"

enum class ServerStateType { None, Full, New, Hot, Repair };

class Login_ServerSelectMain : public LoginPanelBase {
 public:
  void Init() override;
  uint32_t ShowServer() const;  // the one to begin with
  void CheckCurrentServer(uint32_t server);
  void ShowWeb();
  void ClickWeb();
  void GotoServerSelectListPanel();
  void ClickEnterAreaServer();
  void ClickChangeAccount();
  void OnClick_DeleteUser();
  void OnDeleteUserConfirm1();
  void OnDeleteUserConfirm2();
  void OnDeleteUserConfirm3();
  void OnClick_DeleteUserConfirm();
  void OnClick_DeleteUserCancel();
  void ShowDeleteUserContainer(bool show);

  Live<Text> m_tServerName;
  Live<Toggle> m_toAgreementToggle;
  uint32_t m_uiCurrentSelectionAreaID = 0;
  Live<Object> m_goWebContainer, m_goDeleteUserContainer;
  Live<TextField> m_DeleteUserInput;
};

class Login_ServerSelectList;

class ServerUnitBase : public Component {
 public:
  // `listed`: the account server offers it to this account.
  void init(uint32_t server, bool listed, Login_ServerSelectList* panel, bool has_role);
  void SetFlag(ServerStateType state);
  void OnClick();

  Live<Login_ServerSelectList> m_serverSelectListPanel;
  Live<Text> m_ServerName;
  Live<Object> HotFlag, FullFlag, NewFlag, RepairFlag, m_goHasRole;
  RowRef<ServerSelectStaticData> CurServerData;
};

class Login_ServerSelectList : public LoginPanelBase {
 public:
  void Init() override;
  void SelectionServer(uint32_t server);
  void BackServerSelectMain();

  Live<Object> m_AllUnitBase, m_SuggestUnitBase;
  Live<ServerUnitBase> m_LastUnitBase;
};
