/*
 * Loads the announcement table, keeps the rows that are current and shows them as a list of
 * entries next to the title and body of the chosen one. LoadExlFile starts the chain: a routine
 * loads the table, Show filters and sorts it, and BuildMessages fills in the text and sets
 * m_bIsShow, which the login code reads to decide whether the board comes before the sign-in.
 * Cells and board share chooseIndex, a position in announceInfoList. The action given on opening
 * is kept until OnCloseClick runs it.
 */
#include "login/announcements.h"

#include "boot/audio/audio_helper.h"
#include "boot/load_resource_mgr.h"
#include "engine/routine_value.h"
#include "foundation/debug_output.h"
#include "foundation/time_mgr.h"
#include "services/data_analysis_helper.h"
#include "ui/fill.h"
#include "ui/lists/scroll_list.h"
#include "ui/loading_canvas_mgr.h"

namespace {

constexpr int kBoardOrder = 1000;  // above the login screen, although the board is created first

// A start time of "0" means no limit at all, and the end time isn't read then. Otherwise both ends
// are exclusive: a row that starts at 10:00 isn't current yet at exactly 10:00.
bool IsCurrent(const LoginAnnounceInfoStaticData& row, DateTime now) {
  if (row.m_sStartTime == "0") return true;
  return TimeMgr::Instance()->ConvertStringTime(row.m_sStartTime) < now &&
         now < TimeMgr::Instance()->ConvertStringTime(row.m_sEndTime);
}

std::string BodyOf(const LoginAnnounceInfoStaticData& row) {
  if (row.m_IsFile) return row.m_fileContent();
  std::string body;
  // The first "0" ends the text: the lines a, b, 0, c give a and b, each with a line break, and c
  // is dropped.
  for (const std::string& line : row.m_lNoteList) {
    if (line == "0") break;
    body += line + "\n";
  }
  return body;
}

}  // namespace

void LoginAnnounceCell::SetCfg(RowRef<LoginAnnounceInfoStaticData> row, size_t index) {
  m_Cfg = row;
  m_Index = index;
  SetText(labelOnText, row->m_SubTitle);
  SetText(labelOffText, row->m_SubTitle);
  SetShown(newImage, false);
}

// The board decides which cell is on: the chosen one stays so when it is pressed again.
void LoginAnnounceCell::OnToggleValue(bool on) {
  LoginAnnouncePanel& board = *LoginAnnouncePanel::Instance();
  // SetChooseIndex stores the new index before it refreshes the cells, so a toggle that reports
  // back during the refresh fails this test and doesn't choose again. For the same reason the cell
  // chosen before may go off: its index no longer equals chooseIndex.
  if (on && m_Index != board.chooseIndex) board.SetChooseIndex(m_Index);
  if (!on && m_Index == board.chooseIndex) toggle->SetOn(true);
  ShowLabel();
}

bool LoginAnnounceCell::isOn() const { return toggle->IsOn(); }
void LoginAnnounceCell::SetOn(bool on) {
  toggle->SetOn(on);
  ShowLabel();
}
void LoginAnnounceCell::ShowLabel() {
  SetShown(labelOnText, isOn());
  SetShown(labelOffText, !isOn());
}
void LoginAnnounceCell::SetRedState(bool on) { SetShown(redTip, on); }
void LoginAnnounceCell::Destroy() { m_Cfg = nullptr; }

void LoginAnnounceCanvas::OpenAnnouncePanel(ButtonDelegate action) {
  m_dgSaveDelegate = std::move(action);
  LoadingCanvasMgr::Instance()->SetAllCanvas(object(), kBoardOrder);
  object()->SetActive(true);
}
void LoginAnnounceCanvas::OnCloseClick() {
  AudioHelper::Instance()->BtnConfirm();
  object()->SetActive(false);
  LoginAnnouncePanel::Instance()->m_bIsShow = false;
  // The action is taken out before it runs, so closing twice runs it once, and an action that
  // opens the board again can store a new one.
  if (auto action = std::exchange(m_dgSaveDelegate, nullptr)) action();
}

void LoginAnnouncePanel::Awake() { SetInstance(this, false); }

void LoginAnnouncePanel::LoadExlFile() {
  if (rootCanvas && rootCanvas->object()->IsActive()) rootCanvas->OnCloseClick();  // which lets the sign-in continue
  DestroyCanvas();  // an update may have replaced its template
  announceInfoList.clear();
  m_bIsShow = false;
  // A load that is still waiting from an earlier call would otherwise run Show a second time.
  StopRoutines();
  StartRoutine(LoadExl());
}

Routine LoginAnnouncePanel::LoadExl() {
  co_await EndOfFrame();
  DebugOutput::Log("LoadLoginAnnounceInfoExl...");
  LoginAnnounceInfoStaticDataSingleton::CreateInstance()->Load();
  co_await EndOfFrame();
  Show();
}

void LoginAnnouncePanel::Show() {
  // The canvas has to exist first, since RefreshTitle uses it without a test.
  if (!rootCanvas.Open(object())) return;
  rootCanvas->object()->SetActive(false);
  announceInfoList.clear();
  const DateTime now = TimeMgr::Instance()->GetLocalDateTime();
  for (const auto& row : LoginAnnounceInfoStaticDataSingleton::Instance()->GetDict()) {
    if (IsCurrent(row, now))
      announceInfoList.push_back(&row);
    else
      DebugOutput::Log(Format("announcement {0} isn't current at {1}", row.m_uiID, now.Format()));
  }
  // Higher m_uiOrder comes first, and equal ones keep the table's order: 1, 3, 1 becomes 3, 1, 1.
  std::ranges::stable_sort(announceInfoList, std::greater(), [](auto& row) { return row->m_uiOrder; });
  // The choice is kept by position, not by announcement. Position 3 in a list that now has 2
  // entries goes back to 0.
  if (chooseIndex >= announceInfoList.size()) chooseIndex = 0;
  RefreshTitle();
  RefreshContent();
}

void LoginAnnouncePanel::RefreshTitle() {
  rootCanvas->m_ScrollList->SetSize(uint32_t(announceInfoList.size()),
                                    [this](Object* cell, int32_t index) { SetCellContent(cell, index); });
}
void LoginAnnouncePanel::RefreshContent() { BuildMessages(); }

void LoginAnnouncePanel::SetCellContent(Object* cell, int32_t index) {
  LoginAnnounceCell& entry = *cell->Get<LoginAnnounceCell>();
  // SetCfg has to come before SetOn, because a toggle that changes compares the cell's m_Index
  // with chooseIndex.
  entry.SetCfg(announceInfoList[size_t(index)], size_t(index));
  entry.SetOn(size_t(index) == chooseIndex);
}

void LoginAnnouncePanel::SetChooseIndex(size_t index) {
  chooseIndex = index;
  if (rootCanvas) rootCanvas->m_ScrollList->RefreshAll();
  RefreshContent();
}

// Without a current announcement the sign-in continues at once.
void LoginAnnouncePanel::BuildMessages() {
  // Forgets the entry shown before; its late text would otherwise replace the body of the new one.
  m_awaited = nullptr;
  m_bIsShow = rootCanvas && chooseIndex < announceInfoList.size();
  if (!m_bIsShow) return;
  const auto& row = announceInfoList[chooseIndex];
  rootCanvas->rect->SetVerticalPosition(1);
  SetShown(rootCanvas->titleObj, !row->m_sTitle.empty());
  SetText(rootCanvas->titleObj, row->m_sTitle);
  SetText(rootCanvas->contentObj, BodyOf(*row));
  // Asked only after BodyOf, whose call for the file's content is what requests the text.
  if (row->IsFetching()) m_awaited = row;
}

// After a failed download, choosing the entry again requests its text again.
void LoginAnnouncePanel::Update() {
  if (!m_awaited || m_awaited->IsFetching()) return;
  SetText(rootCanvas->contentObj, BodyOf(*std::exchange(m_awaited, nullptr)));
}

void LoginAnnouncePanel::ShowAnoun(ButtonDelegate action) { rootCanvas->OpenAnnouncePanel(std::move(action)); }
void LoginAnnouncePanel::Restart() { LoadResourceMgr::Instance()->Restart(); }

void LoginAnnouncePanel::ClickStartGame() {
  AudioHelper::Instance()->BtnConfirm();
  // Hidden directly and not through OnCloseClick, so the stored action doesn't run.
  if (rootCanvas) rootCanvas->object()->SetActive(false);
  LoadResourceMgr::Instance()->StartLoadGame();
  DataAnalysisHelper::LoginStepEvent(1);
}

void LoginAnnouncePanel::DestroyCanvas() {
  // Update writes to the canvas while this is set, so it is cleared before the canvas goes.
  m_awaited = nullptr;
  rootCanvas.Close();
}

MEMBERS(LoginAnnounceCell, Component, toggle, labelOnText, labelOffText, redTip, newImage, m_Index, m_Cfg, SetCfg,
        OnToggleValue, isOn, SetOn, SetRedState, Destroy)
MEMBERS(LoginAnnounceCanvas, Component, m_ScrollList, rect, titleObj, contentObj, OpenAnnouncePanel, OnCloseClick)
MEMBERS(LoginAnnouncePanel, Component, rootCanvas, announceInfoList, chooseIndex, m_bIsShow, m_bUserOpenAnnounce,
        LoadExlFile, Show, RefreshTitle, RefreshContent, SetCellContent, SetChooseIndex, BuildMessages, ShowAnoun,
        Restart, ClickStartGame, DestroyCanvas, LoadExl)
