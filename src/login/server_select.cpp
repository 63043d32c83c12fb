#include "login/server_select.h"

#include "account/global_data.h"
#include "account/remember_account.h"
#include "boot/load_resource_mgr.h"
#include "dispatch/requests/login_requests.h"
#include "foundation/above.h"
#include "foundation/debug_output.h"
#include "login/platform_sign_in.h"
#include "net/client_socket_mgr.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/web_page.h"

namespace {

constexpr int kDeleteBox = 796, kDeleteAgainBox = 797;

// What the account server says of a server; nothing when this account may not enter it.
Ref<Protocol::SvrInfo> Offered(uint32_t server) {
  Ref<Protocol::SvrInfo> found;
  for (const auto& info : GlobalData::Instance()->m_SvrInfoList)
    if (info->ids == server) found = info;
  return found;
}

}  // namespace

void Login_ServerSelectMain::Init() {
  uint32_t picked = GlobalData::Instance()->m_uiAreaID;
  CheckCurrentServer(picked != 0 ? picked : ShowServer());
  ShowDeleteUserContainer(false);
  ShowWeb();
}

uint32_t Login_ServerSelectMain::ShowServer() const {
  const auto& offered = GlobalData::Instance()->m_SvrInfoList;
  uint32_t last = RememberAccount::GetLastServer();
  if (last != 0 && Offered(last)) return last;
  uint32_t recommended = LoadResourceMgr::IsNull() ? 0 : LoadResourceMgr::Instance()->m_uiRecommandServerID;
  if (recommended != 0 && Offered(recommended)) return recommended;
  for (size_t i = offered.size(); i-- > 0;)
    if (offered[i]->is_role == 1) return offered[i]->ids;
  return offered.empty() ? 0 : offered[0]->ids;
}

void Login_ServerSelectMain::CheckCurrentServer(uint32_t server) {
  auto row = server ? ServerSelectStaticDataSingleton::Instance()->GetStaticData(server) : nullptr;
  if (!row) {
    if (server) DebugOutput::LogError(" LastServerData is null current server is : " + std::to_string(server));
    m_tServerName->SetText(LanguageText("ClientLang_31"));
    m_uiCurrentSelectionAreaID = 0;
    return;
  }
  m_tServerName->SetText(row->m_strName);
  m_uiCurrentSelectionAreaID = row->m_uiID;
  GlobalData::Instance()->m_ServerId = row->m_uiID;
  GlobalData::Instance()->m_ServerName = row->m_strName;
}

void Login_ServerSelectMain::ShowWeb() {
  auto& launcher = LoadResourceMgr::Instance();
  if (m_goWebContainer) m_goWebContainer->SetActive(launcher && launcher->GetIntKey("ShowWebUrl") == 1);
}
void Login_ServerSelectMain::ClickWeb() {
  std::string address = LoadResourceMgr::Instance()->GetStringKey("WebUrl");
  DebugOutput::Log("ClickWeb : " + address);
  OpenWebPage(address);
}

void Login_ServerSelectMain::GotoServerSelectListPanel() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectList);
}

void Login_ServerSelectMain::ClickEnterAreaServer() {
  if (m_uiCurrentSelectionAreaID == 0) return HintMgr::Instance()->ShowClientLangDebug(31);
  if (!m_toAgreementToggle->IsOn()) return HintMgr::Instance()->ShowDebug(LanguageText("accounttips06"));
  if (Offered(m_uiCurrentSelectionAreaID)) return LoginRequests::SelectAreaReq(m_uiCurrentSelectionAreaID);
  HintMgr::Instance()->ShowClientLangDebug(32);
  GlobalData::Instance()->m_uiAreaID = 0;
  ClientSocketMgr::Instance()->ClientCloseConnection(eClientCloseConnectReason::ServerClosed);
}

void Login_ServerSelectMain::ClickChangeAccount() {
  MessageBoxMgr::Instance()->ShowFixMessage(LanguageText("ClientLang_9"), LanguageText("ClientLang_33"), [] {
    if (!PlatformFirebase::IsNull()) PlatformFirebase::Instance()->Logout();
    ClientSocketMgr::Instance()->BackInit();
  });
}

void Login_ServerSelectMain::OnClick_DeleteUser() {
  MessageBoxMgr::Instance()->Show(kDeleteBox, [this] { OnDeleteUserConfirm1(); });
}
void Login_ServerSelectMain::OnDeleteUserConfirm1() {
  MessageBoxMgr::Instance()->Show(kDeleteAgainBox, [this] { OnDeleteUserConfirm2(); });
}
void Login_ServerSelectMain::OnDeleteUserConfirm2() { ShowDeleteUserContainer(true); }
void Login_ServerSelectMain::OnDeleteUserConfirm3() { PlatformFirebase::Instance()->DeleteUser(); }
void Login_ServerSelectMain::OnClick_DeleteUserConfirm() {
  if (m_DeleteUserInput->text() == LanguageText("KRDelWarningInput"))
    PlatformFirebase::Instance()->DeleteUser();
  else
    HintMgr::Instance()->ShowDebug(LanguageText("KRDelWarning4"));
}
void Login_ServerSelectMain::OnClick_DeleteUserCancel() { ShowDeleteUserContainer(false); }
void Login_ServerSelectMain::ShowDeleteUserContainer(bool show) { m_goDeleteUserContainer->SetActive(show); }

void ServerUnitBase::init(uint32_t server, bool listed, Login_ServerSelectList* panel, bool has_role) {
  m_serverSelectListPanel = panel;
  CurServerData = ServerSelectStaticDataSingleton::Instance()->GetStaticData(server);
  object()->SetActive(bool(CurServerData));
  if (!CurServerData) return;
  m_ServerName->SetText(CurServerData->m_strName);
  SetFlag(listed ? ServerStateType(CurServerData->m_uiState) : ServerStateType::Repair);
  m_goHasRole->SetActive(has_role);
}

void ServerUnitBase::SetFlag(ServerStateType state) {
  HotFlag->SetActive(state == ServerStateType::Hot);
  FullFlag->SetActive(state == ServerStateType::Full);
  NewFlag->SetActive(state == ServerStateType::New);
  RepairFlag->SetActive(state == ServerStateType::Repair);
}

void ServerUnitBase::OnClick() {
  if (m_serverSelectListPanel) m_serverSelectListPanel->SelectionServer(CurServerData->m_uiID);
}

void Login_ServerSelectList::Init() {
  const auto& all = ServerSelectStaticDataSingleton::Instance()->GetShowServerList();
  List<RowRef<ServerSelectStaticData>> suggested;
  for (auto& row : all)
    if (row->m_Suggest == 1) suggested.push_back(row);
  auto fill = [this](Object& original, const List<RowRef<ServerSelectStaticData>>& rows) {
    FillRows<ServerUnitBase>(original, rows.size(), [&](ServerUnitBase& unit, size_t i) {
      auto offered = Offered(rows[i]->m_uiID);
      unit.init(rows[i]->m_uiID, bool(offered), this, offered && offered->is_role == 1);
    });
  };
  fill(*m_AllUnitBase, all);
  fill(*m_SuggestUnitBase, suggested);
  uint32_t last = RememberAccount::GetLastServer();
  m_LastUnitBase->init(last, bool(Offered(last)), this, false);
}

void Login_ServerSelectList::SelectionServer(uint32_t server) {
  GlobalData::Instance()->m_uiAreaID = server;
  BackServerSelectMain();
}
void Login_ServerSelectList::BackServerSelectMain() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectMain);
}

MEMBERS(Login_ServerSelectMain, LoginPanelBase, m_tServerName, m_toAgreementToggle, m_goWebContainer,
        m_goDeleteUserContainer, m_DeleteUserInput, ClickWeb, GotoServerSelectListPanel, ClickEnterAreaServer,
        ClickChangeAccount, OnClick_DeleteUser, OnDeleteUserConfirm1, OnDeleteUserConfirm2, OnDeleteUserConfirm3,
        OnClick_DeleteUserConfirm, OnClick_DeleteUserCancel, ShowDeleteUserContainer)
MEMBERS(ServerUnitBase, Component, m_ServerName, HotFlag, FullFlag, NewFlag, RepairFlag, m_goHasRole, OnClick)
MEMBERS(Login_ServerSelectList, LoginPanelBase, m_AllUnitBase, m_SuggestUnitBase, m_LastUnitBase, SelectionServer,
        BackServerSelectMain)
