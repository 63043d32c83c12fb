/*
 * Lets the player choose a game server and enter it. The main panel settles on one server and the
 * list panel offers the others; they pass the choice through GlobalData's m_uiAreaID, which the
 * list sets before it switches panels and the main panel's Init reads. Whether this account may
 * enter a server comes from the account server's m_SvrInfoList, its name and usual state from the
 * static table. The main panel also leads to changing the account and to deleting it.
 */
#include "login/server_select.h"

#include "account/global_data.h"
#include "account/remember_account.h"
#include "boot/load_resource_mgr.h"
#include "boot/user_agreement.h"
#include "dispatch/requests/login_requests.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "login/platform_sign_in.h"
#include "net/client_socket_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/web_page.h"

namespace {

constexpr int kDeleteBox = 796, kDeleteAgainBox = 797;

// What the account server says of a server; null when this account may not enter it.
Ref<Protocol::SvrInfo> Offered(uint32_t server) {
  Ref<Protocol::SvrInfo> found;
  // The loop goes on after a hit, so of two entries with the same id the later one counts.
  for (const auto& info : GlobalData::Instance()->m_SvrInfoList)
    if (info->ids == server) found = info;
  return found;
}

// None stands for "nothing special": ServerUnitBase::init then takes the state from the table. A
// server that isn't offered is marked as under repair, whatever the table says.
ServerStateType StateOf(uint32_t server) { return Offered(server) ? ServerStateType::None : ServerStateType::Repair; }

}  // namespace

void Login_ServerSelectMain::Awake() {
  // The terms were accepted when the program was first started.
  if (!LoadResourceMgr::Instance()->CheckShowAgreement()) m_toAgreementToggle->SetOn(true);
}

void Login_ServerSelectMain::ClickReadAgreement() {
  m_UserAgreement->AddConfirm([this] { m_toAgreementToggle->SetOn(true); });
  m_UserAgreement->Open();
}

void Login_ServerSelectMain::Init() {
  // A server picked in the list goes before the one that ShowServer would suggest; 0 means that
  // none was picked.
  uint32_t picked = GlobalData::Instance()->m_uiAreaID;
  CheckCurrentServer(picked != 0 ? picked : ShowServer());
  ShowDeleteUserContainer(false);
  ShowWeb();
  // Only the other services' accounts can be deleted from here.
  SetShown(m_goDeleteUserButton, GlobalData::Instance()->m_uiPlatform == Protocol::Platform_FireBase);
}

// Tries in turn the last server, the recommended one, the last open server on which the player has
// a role, and the first open one; 0 if none is left. The first two count only if they are offered
// to this account. Say 3, 5 and 8 are open, with roles on 3 and 5, and neither wish is offered:
// the result is 5. Without any role it would be 3.
uint32_t Login_ServerSelectMain::ShowServer() const {
  const auto& offered = GlobalData::Instance()->m_SvrInfoList;
  List<Ref<Protocol::SvrInfo>> open;
  for (const auto& info : offered)
    if (LoginMgr::Instance()->CheckServerOpen(info->ids)) open.push_back(info);
  for (uint32_t wished : {GetLastServer(), LoadResourceMgr::Instance()->m_uiRecommandServerID})
    if (wished != 0 && CheckServerOpen(wished)) return wished;
  // The test comes before the decrement, so the unsigned index ends at 0 without wrapping, and an
  // empty list skips the loop.
  for (size_t i = open.size(); i-- > 0;)
    if (open[i]->is_role == 1) return open[i]->ids;
  return open.empty() ? 0 : open[0]->ids;
}

uint32_t Login_ServerSelectMain::GetLastServer() const { return RememberAccount::GetLastServer(); }
// Asks whether the account server lists the server for this account. LoginMgr has a function of
// the same name, which ShowServer and ServerUnitBase use as a separate test.
bool Login_ServerSelectMain::CheckServerOpen(uint32_t server) const { return bool(Offered(server)); }

// For 0, or an id that the table lacks, the selection becomes 0, which ClickEnterAreaServer
// answers with a hint. The server's id and name in GlobalData then keep their former values.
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
  DebugOutput::Log(std::string("ClickWeb Result : ") + (OpenWebPage(address) ? "opened" : "not opened"));
}

void Login_ServerSelectMain::GotoServerSelectListPanel() {
  // Once a server is being entered, the choice is fixed; the list would let the player change it
  // while the request is under way.
  if (!LoginMgr::Instance()->m_isEntering) LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectList);
}

void Login_ServerSelectMain::ClickEnterAreaServer() {
  if (m_uiCurrentSelectionAreaID == 0) return HintMgr::Instance()->ShowClientLangDebug(31);
  if (!m_toAgreementToggle->IsOn()) return ShowHint("accounttips06");
  if (CheckServerOpen(m_uiCurrentSelectionAreaID)) {
    // Another answer would bring another session key, which ends the login with the first one's.
    if (!std::exchange(LoginMgr::Instance()->m_isEntering, true))
      LoginRequests::SelectAreaReq(m_uiCurrentSelectionAreaID);
    return;
  }
  HintMgr::Instance()->ShowClientLangDebug(32);
  // Forgets the picked server, so that the next Init asks ShowServer again instead of coming back
  // to one that was refused.
  GlobalData::Instance()->m_uiAreaID = 0;
  ClientSocketMgr::Instance()->ClientCloseConnection(eClientCloseConnectReason::ServerClosed);
}

void Login_ServerSelectMain::ClickChangeAccount() {
  MessageBoxMgr::Instance()->ShowFixMessage(LanguageText("ClientLang_9"), LanguageText("ClientLang_33"), [] {
    // Logout comes first because it clears the remembered sign-in. Were it still there when the
    // login panel opens again, the panel would log straight back in to the old account.
    if (!PlatformFirebase::IsNull()) PlatformFirebase::Instance()->Logout();
    ClientSocketMgr::Instance()->BackInit();
  });
}

// Deleting takes three confirmations: two message boxes in a row, then a text that the player has
// to type. Each step opens the next, and cancelling the last one just hides its container.
void Login_ServerSelectMain::OnClick_DeleteUser() {
  MessageBoxMgr::Instance()->Show(kDeleteBox, [this] { OnDeleteUserConfirm1(); });
}
void Login_ServerSelectMain::OnDeleteUserConfirm1() {
  MessageBoxMgr::Instance()->Show(kDeleteAgainBox, [this] { OnDeleteUserConfirm2(); });
}
void Login_ServerSelectMain::OnDeleteUserConfirm2() {
  // Emptied each time, so that a text typed in an earlier attempt doesn't count as this
  // confirmation.
  m_DeleteUserInput->SetText("");
  ShowDeleteUserContainer(true);
}
void Login_ServerSelectMain::OnDeleteUserConfirm3() { PlatformFirebase::Instance()->DeleteUser(); }
void Login_ServerSelectMain::OnClick_DeleteUserConfirm() {
  // The typed text has to match the one in the language table exactly; spaces or another case lead
  // to the hint.
  if (m_DeleteUserInput->text() == LanguageText("KRDelWarningInput"))
    PlatformFirebase::Instance()->DeleteUser();
  else
    ShowHint("KRDelWarning4");
}
void Login_ServerSelectMain::OnClick_DeleteUserCancel() { ShowDeleteUserContainer(false); }
void Login_ServerSelectMain::ShowDeleteUserContainer(bool show) { m_goDeleteUserContainer->SetActive(show); }

void ServerUnitBase::init(uint32_t server, ServerStateType state, Login_ServerSelectList* panel, bool has_role) {
  m_serverSelectListPanel = panel;
  CurServerData = ServerSelectStaticDataSingleton::Instance()->GetStaticData(server);
  if (!CurServerData) return SetActive(false);
  SetText(m_ServerName_white, CurServerData->m_strName);
  SetText(m_ServerName_black, CurServerData->m_strName);
  SetBackground(BackgroundType);
  // A state other than None overrides the table. With 3 in the table, an offered server gets the
  // Hot flag, while one that isn't offered comes with Repair and shows that. The numbers in the
  // table therefore have to follow the order of ServerStateType.
  SetFlag(state == ServerStateType::None ? ServerStateType(CurServerData->m_uiState) : state);
  m_goHasRole->SetActive(has_role);
  // Set in both directions, because a unit can be initialised again: the one for the last server
  // is kept, and may have been hidden for the previous account.
  SetActive(LoginMgr::Instance()->CheckServerOpen(server));
}

void ServerUnitBase::SetBackground(bool black) {
  SetShown(BlackBackground, black);
  SetShown(m_ServerName_black, black);
  SetShown(WhiteBackground, !black);
  SetShown(m_ServerName_white, !black);
}

void ServerUnitBase::SetActive(bool show) { object()->SetActive(show); }

// At most one flag is lit, since each is compared with the same state; None or an unknown number
// turns them all off.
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
  const Servers& all = ServerSelectStaticDataSingleton::Instance()->GetShowServerList();
  InitSuggestList(all);  // anew each time: another account may be offered others
  InitAllUnitList(all);
  CheckServerList(m_LastUnitBase);
}

void Login_ServerSelectList::InitSuggestList(const Servers& rows) {
  Servers suggested;
  for (const auto& row : rows)
    if (row->m_Suggest == 1) suggested.push_back(row);
  m_SuggesUnitList = Fill(*m_SuggestUnitBase, suggested);
  SetShown(m_goSuggested, !suggested.empty());
}

void Login_ServerSelectList::InitAllUnitList(const Servers& rows) { m_AllUnitList = Fill(*m_AllUnitBase, rows); }

// Makes a unit for each row, including those that hide themselves in init, so a unit's place in
// the result matches its row's. The callers replace their old list with the result.
List<Live<ServerUnitBase>> Login_ServerSelectList::Fill(Object& original, const Servers& rows) {
  List<Live<ServerUnitBase>> units;
  FillRows<ServerUnitBase>(original, rows.size(), [&](ServerUnitBase& unit, size_t i) {
    const uint32_t server = rows[i]->m_uiID;
    auto offered = Offered(server);
    unit.init(server, StateOf(server), this, offered && offered->is_role == 1);
    units.push_back(&unit);
  });
  return units;
}

void Login_ServerSelectList::CheckServerList(ServerUnitBase* entry) {
  const uint32_t last = RememberAccount::GetLastServer();
  if (last == 0)
    entry->SetActive(false);
  else
    entry->init(last, StateOf(last), this, false);
  // Read after init, which may have hidden the entry because the table lacks the server or it
  // isn't open; the caption then goes with it.
  SetShown(m_goLast, entry->object()->IsActiveSelf());
}

void Login_ServerSelectList::SelectionServer(uint32_t server) {
  // Has to be set before the panels change, since going back runs the main panel's Init, which
  // reads it.
  GlobalData::Instance()->m_uiAreaID = server;
  BackServerSelectMain();
}
void Login_ServerSelectList::BackServerSelectMain() {
  LoginPanelControl::Instance()->GotoLoginState(LoginState::ServerSelectMain);
}

MEMBERS(Login_ServerSelectMain, LoginPanelBase, m_tServerName, m_toAgreementToggle, m_goWebContainer,
        m_goDeleteUserContainer, m_DeleteUserInput, m_goDeleteUserButton, m_UserAgreement, m_uiCurrentSelectionAreaID,
        ShowServer, CheckCurrentServer, GetLastServer, CheckServerOpen, ShowWeb, ClickReadAgreement, ClickWeb,
        GotoServerSelectListPanel, ClickEnterAreaServer, ClickChangeAccount, OnClick_DeleteUser, OnDeleteUserConfirm1,
        OnDeleteUserConfirm2, OnDeleteUserConfirm3, OnClick_DeleteUserConfirm, OnClick_DeleteUserCancel,
        ShowDeleteUserContainer)
MEMBERS(ServerUnitBase, Component, WhiteBackground, BlackBackground, m_ServerName_white, m_ServerName_black,
        BackgroundType, init, SetBackground, SetFlag, SetActive, HotFlag, FullFlag, NewFlag, RepairFlag, m_goHasRole,
        OnClick)
MEMBERS(Login_ServerSelectList, LoginPanelBase, m_AllUnitBase, m_SuggestUnitBase, m_LastUnitBase, m_goLast,
        m_goSuggested, InitSuggestList, InitAllUnitList, CheckServerList, SelectionServer, BackServerSelectMain)
