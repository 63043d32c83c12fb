/*
 * Runs a programme of daily tasks for new accounts, with a prize for each task and a final one for
 * finishing enough of them. Days are counted from the date the account was created.
 * SetSingleTaskState derives a task's state from account data and stores it in SevenDayTaskStates,
 * and the counts, tabs, order and dots are all built on it. UpdatePanelShow redraws the whole
 * screen and has to count before it draws, as the parts share createRoleDay and finishCount.
 * Replies to claims come in through GetTaskAwardRes and GetTaskOverAwardRes.
 */
#include "features/tasks/seven_day_task_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/toggle.h"
#include "features/pve/level_progress.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/task_show.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "net/protocol/task.h"
#include "tables/chapters.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

using SevenDayState = SevenDayTaskStaticData::eSate;

constexpr int32_t kProgrammeDays = 7;
constexpr int64_t kSecondsADay = 24 * 60 * 60;

const SevenDayTaskStaticDataSingleton& Programme() { return *SevenDayTaskStaticDataSingleton::Instance(); }

// Returns a reference, so SetSingleTaskState and GetTaskAwardRes write the stored state through
// it.
SevenDayState& StateOf(uint32_t task) { return SevenDayTaskStates::Instance()->reached[task]; }

// A missing setting reads as 0.
uint32_t ProgrammeSetting(std::string_view name) {
  auto row = Programme().getConfigData(name);
  return row ? row->m_uiValue : 0;
}

void ShowFinalAward(UI_ItemLobbyShowNew& cell) {
  cell.Init(ProgrammeSetting("BonusItem"), std::to_string(ProgrammeSetting("BonusNum")), "");
}

}  // namespace

// curCount takes in the claimed tasks as well, so the dot shows when something waits: with 3
// reached, 2 of them claimed and 5 in all, it is on and the text is "(2/5)". A closed day has no
// text.
void SevenDayTaskToggle::Init(bool isOpen, int32_t curCount, int32_t curFinishCount, int32_t maxCount) {
  toggle->SetInteractable(isOpen);
  SetShown(lockObj, !isOpen);
  SetShown(redTipRect, curFinishCount < curCount);
  SetText(onProgressText, isOpen ? Format("({0}/{1})", curFinishCount, maxCount) : "");
}

// Reacts just to the toggle that is now on, not to the one switched off. The manager may have no
// instance or no open screen at this point, hence the checks.
void SevenDayTaskToggle::OnValueChange(int32_t index) {
  if (auto days = SevenDayTaskMgr::Instance(); days && days->rootCanvas && toggle->IsOn()) days->OnToggleClick(index);
}

void SevenDayTaskCanvas::OnBackClick() { SevenDayTaskMgr::Instance()->DestroyCanvas(); }
void SevenDayTaskCanvas::OnOnOverAwardBtnClick() { SevenDayTaskMgr::Instance()->ShowOverAwardPopup(); }
void SevenDayTaskCanvas::OnOverAwardConfirmClick() { SevenDayTaskMgr::Instance()->GetOverAward(); }

void SevenDayTaskStates::Awake() { SetInstance(this, false); }

void SevenDayTaskMgr::Awake() {
  // Read before CheckIsOpen, which compares the day with it. The instance is then registered only
  // if the programme is open.
  totalDays = int32_t(ProgrammeSetting("LastDays"));
  if (CheckIsOpen()) SetInstance(this, false);
}

// Also updates createRoleDay, on which IsDayOpen relies. Dates are compared without the time of
// day: an account created at 23:50 is on day 1 then and on day 2 twenty minutes later. With
// totalDays at 8, days 1 to 7 are open. Having taken the final award closes the programme early.
bool SevenDayTaskMgr::CheckIsOpen() {
  createRoleDay =
      int32_t((TimeMgr::Instance()->GetCurDateTime().Date() - Player().createTime().Date()) / kSecondsADay) + 1;
  return createRoleDay < totalDays && StatisticCount(Protocol::SevenDayTaskOverAward) == 0;
}

void SevenDayTaskMgr::Show() {
  if (!rootCanvas.Open(object())) return;
  // Set before the toggle is switched on, so that the first tab and the stored index agree when
  // UpdatePanelShow draws the day.
  curToggleIndex = 1;
  rootCanvas->taskToggleList.front()->toggle->SetOn(true);
  ShowFinalAward(*rootCanvas->overAwardPreview);
  UpdatePanelShow();
}

void SevenDayTaskMgr::DestroyCanvas() { rootCanvas.Close(); }

// The first task of a day speaks for the whole day, and a day without tasks is closed. The cast
// keeps the comparison signed.
bool SevenDayTaskMgr::IsDayOpen(int32_t day) const {
  const auto& tasks = Programme().GetDataList(day);
  return !tasks.empty() && int64_t(tasks.front()->m_uOpenDay) <= createRoleDay;
}

// A claim counts as soon as the stored state says Finished, or if the account's award flag is set.
// Award indexes count from 1 and flags from 0, so index 1 asks for flag 0.
bool SevenDayTaskMgr::IsClaimed(const SevenDayTaskStaticData& task) {
  return StateOf(task.m_uId) == SevenDayState::Finished ||
         IsFlagOn(Player().GetSevenDayTaskAwardInfo(uint32_t(task.m_uAwardStatisId)), size_t(task.m_uAwardIndex - 1));
}

// Passing a level gives 0 or 1, and the other types a count or a level. The state isn't decided
// here but in SetSingleTaskState.
SevenDayProgress SevenDayTaskMgr::ProgressOf(const SevenDayTaskStaticData& task) {
  const uint32_t session = task.m_uTaskSession;
  switch (task.m_uType) {
    case Protocol::type_passLevel: {
      auto book = BookStaticDataSingleton::Instance()->GetStaticData(session);
      return {book && IsLevelWon(book->m_uiFinishLevel), 1, session};
    }
    case Protocol::type_hasScorllCard:
      return {Player().GetScrollCount(session), 1, session};
    // Counts the day's other tasks that have been claimed; being complete isn't enough. For a day
    // of 5 tasks the goal is 4, as the task can't wait for itself. It is told apart by address, so
    // the argument must be the table's own row and not a copy.
    case Protocol::type_todayalltask: {
      const auto& day = Programme().GetDataList(task.m_uDay);
      const auto others = uint32_t(day.size()) - 1;
      return {uint32_t(std::ranges::count_if(day, [&](Task other) { return &*other != &task && IsClaimed(*other); })),
              others, others};
    }
    case Protocol::type_level10:
      return {Player().RoleInfo->level, session, session};
    default:
      return {StatisticCount(uint32_t(task.m_uStatisId)), session, session};
  }
}

// A state moves forward and isn't set back to Undone: a task once Complete stays so even if the
// count behind it drops later, for instance the number of cards.
SevenDayProgress SevenDayTaskMgr::SetSingleTaskState(Task sdsd) {
  SevenDayProgress progress = ProgressOf(*sdsd);
  SevenDayState& state = StateOf(sdsd->m_uId);
  if (IsClaimed(*sdsd))
    state = SevenDayState::Finished;
  else if (progress.m_uCurTaskSession >= progress.target)
    state = SevenDayState::Complete;
  // Makes a reached task read as exactly full: 12 of 10 becomes 10 of 10, and a count that has
  // dropped since is filled up.
  if (state != SevenDayState::Undone) progress.m_uCurTaskSession = progress.target;
  progress.m_eTaskState = state;
  return progress;
}

// Counting also refreshes the stored state of the day's tasks, through the projection. Tasks of a
// closed day aren't evaluated.
int32_t SevenDayTaskMgr::CountOfDay(int32_t day, SevenDayState state) {
  if (!IsDayOpen(day)) return 0;
  return int32_t(std::ranges::count(Programme().GetDataList(day), state,
                                    [this](Task task) { return SetSingleTaskState(task).m_eTaskState; }));
}

// Returns whether there is anything to claim, a task's prize or the final one. The counts start
// from 0 on each call, and finishCount must be complete before IsFinalAwardDue compares it.
bool SevenDayTaskMgr::CheckHasTaskComplete() {
  CheckIsOpen();  // a day may have passed
  completeCount = finishCount = 0;
  for (int32_t day = 1; day <= kProgrammeDays; ++day) {
    completeCount += CountOfDay(day, SevenDayState::Complete);
    finishCount += CountOfDay(day, SevenDayState::Finished);
  }
  return completeCount > 0 || IsFinalAwardDue();
}

// Goes by the finishCount of the last CheckHasTaskComplete, so that must have run first.
bool SevenDayTaskMgr::IsFinalAwardDue() const {
  return finishCount >= Programme().maxCount && StatisticCount(Protocol::SevenDayTaskOverAward) == 0;
}

void SevenDayTaskMgr::SortSigleDataList(List<Task>& dataList) {
  std::ranges::stable_sort(dataList, {}, [this](Task task) {
    const SevenDayState state = SetSingleTaskState(task).m_eTaskState;
    // False sorts before true: Complete gives (false, false), Undone (false, true) and Finished
    // (true, true). Prizes to claim thus come first and claimed tasks last, with m_uOrder deciding
    // within each group.
    return std::tuple(state == SevenDayState::Finished, state != SevenDayState::Complete, task->m_uOrder);
  });
}

void SevenDayTaskMgr::UpdatePanelShow() {
  if (!rootCanvas) return;
  // First, because the days left, the tabs and the final award button use the day and counts it
  // brings up to date.
  CheckHasTaskComplete();
  // With 8 days in all, day 3 shows 5. The max keeps the number from going below 0 after the end.
  SetText(rootCanvas->leftDayText, std::to_string(std::max(0, totalDays - createRoleDay)));
  UpdateToggleShow();
  OnToggleClick(curToggleIndex);
  SetOverAwardBtn();
}

// Tabs have no number of their own: the first in the list is day 1, the next day 2, and so on.
void SevenDayTaskMgr::UpdateToggleShow() {
  int32_t day = 0;
  for (auto& tab : rootCanvas->taskToggleList) {
    const int32_t claimed = CountOfDay(++day, SevenDayState::Finished);
    tab->Init(IsDayOpen(day), claimed + CountOfDay(day, SevenDayState::Complete), claimed,
              int32_t(Programme().GetDataList(day).size()));
  }
}

void SevenDayTaskMgr::OnToggleClick(int32_t index) {
  curToggleIndex = index;
  // A copy is sorted, so the table keeps its order; IsDayOpen depends on which task stands first
  // there.
  List<Task> tasks = Programme().GetDataList(index);
  SortSigleDataList(tasks);
  FillCells(rootCanvas->taskItemList, tasks.size(),
            [&](TaskShow& row, size_t i) { row.UpdateSevenTaskData(tasks[i]); });
}

void SevenDayTaskMgr::SetOverAwardBtn() {
  SetShown(rootCanvas->overAwardBtn, IsFinalAwardDue());
  SetShown(rootCanvas->overAwardConfirmBtn, IsFinalAwardDue());
}

void SevenDayTaskMgr::ShowOverAwardPopup() {
  SetShown(rootCanvas->overAwardPopup, true);
  // Shown again because GetOverAward hides it after a click.
  SetShown(rootCanvas->overAwardConfirmBtn, true);
  ShowFinalAward(*rootCanvas->overAwardItem);
}

void SevenDayTaskMgr::GetOverAward() {
  TaskRequests::SevenDayTaskOverAwardReq();
  // Hidden as soon as the request is sent, so a second click can't send another while the reply is
  // on its way.
  SetShown(rootCanvas->overAwardConfirmBtn, false);
}

void SevenDayTaskMgr::GetTaskAwardRes(uint32_t taskId) {
  // Marked before the redraw, so IsClaimed already sees the claim whatever the award flags say.
  StateOf(taskId) = SevenDayState::Finished;
  UpdatePanelShow();
  // Asks again rather than relying on UpdatePanelShow, which returns before counting when no
  // screen is open.
  SetShown(UI_LobbyEvent::Instance()->sevenDayTaskRemind, CheckHasTaskComplete());
}

void SevenDayTaskMgr::GetTaskOverAwardRes() {
  SetShown(UI_LobbyEvent::Instance()->sevenDayTaskRemind->parent(), false);
  if (rootCanvas) SetShown(rootCanvas->overAwardBtn, false);
  CloseOverAward();
}

// Closes the popup in any case, but hides the lobby entry just when the statistic shows that the
// final award has been taken.
void SevenDayTaskMgr::CloseOverAward() {
  if (StatisticCount(Protocol::SevenDayTaskOverAward) != 0)
    SetShown(UI_LobbyEvent::Instance()->sevenDayTaskRemind->parent(), false);
  if (rootCanvas) SetShown(rootCanvas->overAwardPopup, false);
}

MEMBERS(SevenDayTaskToggle, Component, toggle, lockObj, redTipRect, onProgressText, Init, OnValueChange)
MEMBERS(SevenDayTaskCanvas, Component, leftDayText, taskToggleList, taskItemList, overAwardBtn, overAwardPopup,
        overAwardConfirmBtn, overAwardItem, overAwardPreview, OnBackClick, OnOnOverAwardBtnClick,
        OnOverAwardConfirmClick)
MEMBERS(SevenDayTaskStates, Component)
MEMBERS(SevenDayTaskMgr, Component, rootCanvas, createRoleDay, totalDays, curToggleIndex, completeCount, finishCount,
        Show, DestroyCanvas, CheckIsOpen, CheckHasTaskComplete, UpdatePanelShow, UpdateToggleShow, OnToggleClick,
        SetOverAwardBtn, ShowOverAwardPopup, GetOverAward, GetTaskAwardRes, GetTaskOverAwardRes, SetSingleTaskState)
