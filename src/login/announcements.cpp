#include "login/announcements.h"

#include "boot/above.h"
#include "boot/load_resource_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "services/data_analysis_helper.h"
#include "ui/above.h"
#include "ui/fill_rows.h"
#include "ui/loading_canvas_mgr.h"

namespace {

const bool handed_in = HandIn(AboveBoot().fill_announcements,
                              [] {
                                if (!LoginAnnouncePanel::IsNull()) LoginAnnouncePanel::Instance()->LoadExlFile();
                              }) &&
                       HandIn(AboveBoot().leave_announcements, [] {
                         if (LoginAnnouncePanel::IsNull()) return false;
                         LoginAnnouncePanel::Instance()->ClickStartGame();
                         return true;
                       });

bool IsCurrent(const LoginAnnounceInfoStaticData& row, DateTime now) {
  if (row.m_sStartTime == "0") return true;
  return TimeMgr::Instance()->ConvertStringTime(row.m_sStartTime) < now &&
         now < TimeMgr::Instance()->ConvertStringTime(row.m_sEndTime);
}

}  // namespace

void LoginAnnounceCell::SetCfg(const LoginAnnounceInfoStaticData& row, size_t index, bool chosen) {
  m_Index = index;
  label->SetText(row.m_SubTitle);
  if (toggle->IsOn() != chosen) toggle->SetOn(chosen);
}
void LoginAnnounceCell::OnToggleValue(bool on) {
  if (on) LoginAnnouncePanel::Instance()->SetChooseIndex(m_Index);
}

void LoginAnnounceCanvas::OpenAnnouncePanel(ButtonDelegate action) {
  m_dgSaveDelegate = std::move(action);
  // It was made before the login screen and lies over it all the same.
  LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
  screens.SetAllCanvas(object(), screens.GetCanvasOrderInChild());
  object()->SetActive(true);
}
void LoginAnnounceCanvas::OnCloseClick() {
  object()->SetActive(false);
  LoginAnnouncePanel::Instance()->m_bIsShow = false;
  if (auto action = std::exchange(m_dgSaveDelegate, nullptr)) action();
}

void LoginAnnouncePanel::Awake() { SetInstance(this, false); }

void LoginAnnouncePanel::LoadExlFile() {
  DebugOutput::Log("LoadLoginAnnounceInfoExl...");
  LoginAnnounceInfoStaticDataSingleton::CreateInstance()->Load();
  Show();
}

void LoginAnnouncePanel::Show() {
  if (!rootCanvas)
    if (Object* screen = LoadingCanvasMgr::Instance()->LoadingCanvas("LoginAnnounce", object()))
      rootCanvas = screen->Get<LoginAnnounceCanvas>();
  if (!rootCanvas) return;
  rootCanvas->object()->SetActive(false);
  announceInfoList.clear();
  DateTime now = TimeMgr::Instance()->GetLocalDateTime();
  for (const auto& row : LoginAnnounceInfoStaticDataSingleton::Instance()->GetDict())
    if (IsCurrent(row, now)) announceInfoList.push_back(&row);
  std::ranges::stable_sort(announceInfoList, std::greater(), [](auto& row) { return row->m_uiOrder; });
  if (chooseIndex >= announceInfoList.size()) chooseIndex = 0;
  FillRows<LoginAnnounceCell>(
      *rootCanvas->cellOriginal, announceInfoList.size(),
      [&](LoginAnnounceCell& cell, size_t i) { cell.SetCfg(*announceInfoList[i], i, i == chooseIndex); });
  BuildMessages();
}

void LoginAnnouncePanel::SetChooseIndex(size_t index) {
  chooseIndex = index;
  BuildMessages();
}

// With nothing current the sign-in follows at once.
void LoginAnnouncePanel::BuildMessages() {
  m_bIsShow = chooseIndex < announceInfoList.size();
  if (!m_bIsShow || !rootCanvas) return;
  const LoginAnnounceInfoStaticData& row = *announceInfoList[chooseIndex];
  rootCanvas->title->object()->SetActive(!row.m_sTitle.empty());
  rootCanvas->title->SetText(row.m_sTitle);
  std::string body;
  if (row.m_IsFile) {
    body = row.m_fileContent();
  } else {
    for (const std::string& line : row.m_lNoteList) {
      if (line == "0") break;
      body += line + "\n";
    }
  }
  rootCanvas->content->SetText(body);
}

// A body of its own arrives while the board is read.
void LoginAnnouncePanel::Update() {
  if (m_bIsShow && rootCanvas && rootCanvas->object()->IsActive() && announceInfoList[chooseIndex]->m_IsFile)
    rootCanvas->content->SetText(announceInfoList[chooseIndex]->m_fileContent());
}

void LoginAnnouncePanel::ShowAnoun(ButtonDelegate action) { rootCanvas->OpenAnnouncePanel(std::move(action)); }

void LoginAnnouncePanel::ClickStartGame() {
  if (rootCanvas) rootCanvas->object()->SetActive(false);
  LoadResourceMgr::Instance()->StartLoadGame();
  DataAnalysisHelper::LoginStepEvent(1);
}

void LoginAnnouncePanel::DestroyCanvas() {
  if (rootCanvas) LoadingCanvasMgr::Instance()->DestroyCanvas(rootCanvas->object(), true);
  rootCanvas = nullptr;
}

MEMBERS(LoginAnnounceCell, Component, toggle, label, OnToggleValue)
MEMBERS(LoginAnnounceCanvas, Component, title, content, cellOriginal, OnCloseClick)
MEMBERS(LoginAnnouncePanel, Component, LoadExlFile, Show, SetChooseIndex, BuildMessages, ClickStartGame, DestroyCanvas)
