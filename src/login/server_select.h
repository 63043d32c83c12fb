// The choice of a game server: the chosen one with the button that enters it, and the list of all.
#pragma once

#include "engine/text_field.h"
#include "engine/toggle.h"
#include "login/login_mgr.h"
#include "tables/servers.h"

class UserAgreement;

enum class ServerStateType { None, Full, New, Hot, Repair };

class Login_ServerSelectMain : public LoginPanelBase {
 public:
  void Init() override;
  uint32_t ShowServer() const;  // the one to begin with
  void CheckCurrentServer(uint32_t server);
  uint32_t GetLastServer() const;
  bool CheckServerOpen(uint32_t server) const;  // to this account
  void ClickReadAgreement();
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
  void Awake() override;

  Live<Text> m_tServerName;
  Live<Toggle> m_toAgreementToggle;
  uint32_t m_uiCurrentSelectionAreaID = 0;
  Live<Object> m_goWebContainer, m_goDeleteUserButton, m_goDeleteUserContainer;
  Live<UserAgreement> m_UserAgreement;
  Live<TextField> m_DeleteUserInput;
};

class Login_ServerSelectList;

class ServerUnitBase : public Component {
 public:
  // Without a state it shows the one in the table. A server that the table lacks isn't shown.
  void init(uint32_t server, ServerStateType state, Login_ServerSelectList* panel, bool has_role);
  void SetFlag(ServerStateType state);
  void SetBackground(bool black);
  void SetActive(bool show);
  void OnClick();

  Live<Login_ServerSelectList> m_serverSelectListPanel;
  Live<Object> WhiteBackground, BlackBackground;
  Live<Text> m_ServerName_white, m_ServerName_black;
  bool BackgroundType = false;  // true: the dark one
  Live<Object> HotFlag, FullFlag, NewFlag, RepairFlag, m_goHasRole;
  RowRef<ServerSelectStaticData> CurServerData;
};

class Login_ServerSelectList : public LoginPanelBase {
 public:
  using Servers = List<RowRef<ServerSelectStaticData>>;

  void Init() override;
  void InitSuggestList(const Servers& rows);
  void InitAllUnitList(const Servers& rows);
  void CheckServerList(ServerUnitBase* entry);  // makes it show the last server
  void SelectionServer(uint32_t server);
  void BackServerSelectMain();

  Live<Object> m_AllUnitBase, m_SuggestUnitBase;  // the originals that the lists copy
  List<Live<ServerUnitBase>> m_AllUnitList, m_SuggesUnitList;
  Live<ServerUnitBase> m_LastUnitBase;
  Live<Object> m_goLast, m_goSuggested;  // with their captions

 private:
  List<Live<ServerUnitBase>> Fill(Object& original, const Servers& rows);
};
