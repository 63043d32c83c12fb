/*
 * Draws the task screen from the lists and the point maximum that TaskMgr holds, and sends the
 * claim of a chest. TaskMgr::SwitchTask decides which tab is drawn and calls its panel, which
 * sorts TaskMgr's list in place and then fills the rows by index, so the order on screen is the
 * order of the list. The chests take their state from the player's points and claimed flags.
 * Pressing one opens a panel that sends the claim, and the answer comes back through
 * TaskMgr::GetActiveAwardRes.
 */
#include "features/tasks/task_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/slider.h"
#include "engine/toggle.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/achievement_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/tasks/task_show.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/statistics.h"
#include "tables/daily_tasks.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

// The x of a chest whose limit equals the maximum, in the units of anchored positions.
constexpr float kPointBarLength = 1363.1f;

uint32_t ActivePoints() { return StatisticCount(Protocol::DailyActiveDegree); }

// Capped at 1, so points beyond the maximum do not run past the end of the bar: with a maximum of
// 100, 40 points give 0.4 and 130 give 1. A maximum of zero or less gives 1 instead of dividing by
// it.
float ShareOfPoints(uint32_t points) {
  const int32_t most = TaskMgr::Instance()->maxActivePoint;
  return most > 0 ? std::min(1.0f, float(points) / float(most)) : 1;
}

}  // namespace

ActiveAwardShow::eState ActiveAwardShow::StateOf(const ActiveBonusStaticData& chest) {
  // The points are tested before the flag. With a limit of 40, 39 points give Undone and 40 give
  // Complete until the flag is set.
  if (ActivePoints() < chest.m_uPointLimit) return eState::Undone;
  // Chests are numbered from 1 and flags from 0, so chest 1 reads flag 0.
  return IsFlagOn(Player().TaskActiveAwardGetInfo, size_t(chest.m_iIndex - 1)) ? eState::HasGet : eState::Complete;
}

void ActiveAwardShow::Init(RowRef<ActiveBonusStaticData> chest) {
  data = chest;
  SetText(pointText, std::to_string(chest->m_uPointLimit));
  // Uses the same share as the slider, which keeps chest and fill aligned. A limit of 40 out of
  // 100 puts the chest at x = 545.24.
  object()->SetAnchoredPosition({ShareOfPoints(chest->m_uPointLimit) * kPointBarLength, 0});
  SwitchState(StateOf(*chest));
}

void ActiveAwardShow::SwitchState(eState state) {
  SetShown(maskObj, state == eState::HasGet);
  SetShown(hasGetObj, state == eState::HasGet);
  SetShown(tipObj, state == eState::Complete);
  SetShown(lightObj, state == eState::Complete);
  // An undone chest can still be pressed, because the panel then tells how many points it needs.
  getBtn->SetInteractable(state != eState::HasGet);
}

void ActiveAwardShow::OnGetAwardClick() { TaskMgr::Instance()->rootCanvas->activeAwardGetPanel->ShowPanel(data); }

void ActiveAwardGetPanel::ShowPanel(RowRef<ActiveBonusStaticData> abs) {
  // Kept for OnGetAwardClick, which reads the index from it. A null row is stored too, but the
  // panel is then not opened.
  curBonusData = abs;
  if (!abs) return;
  const bool is_reached = ActivePoints() >= abs->m_uPointLimit;
  object()->SetActive(true);
  SetText(pointLimitText, LanguageText("StaticScriptText794", abs->m_uPointLimit));
  SetShown(getBtnObj, is_reached);
  SetShown(undoneTipObj, !is_reached);
  SetShown(pointLimitObj, !is_reached);
  ShowRewards(listAwardItem, RewardsOf(abs->m_ListBonusData));
}

// The panel stays open here; TaskMgr::CloseActiveAward hides it when the answer arrives.
void ActiveAwardGetPanel::OnGetAwardClick() { TaskRequests::GetActiveAwardReq(uint32_t(curBonusData->m_iIndex)); }

void DailyTaskPanel::UpdateTaskPanel() {
  TaskMgr::Instance()->SetEmptyTipShow(TaskMgr::Instance()->dailyTaskDataList.empty());
  UpdateActiveShow();
  UpdateDailyTaskShow();
}

void DailyTaskPanel::UpdateActiveShow() {
  const auto chests = ListOf(ActiveBonusStaticDataSingleton::Instance()->m_mapStaticData);
  FillCells(activeAwardShowList, chests.size(), [&](ActiveAwardShow& chest, size_t i) { chest.Init(chests[i]); });
  UpdateActiveSliderShow(int32_t(ActivePoints()));
}

void DailyTaskPanel::UpdateActiveSliderShow(int32_t activeCount) {
  // The text shows the uncapped number, so it can read 130/100 while the slider stands at 1.
  SetText(activePointText, Format("{0}/{1}", activeCount, TaskMgr::Instance()->maxActivePoint));
  activeProgressSlider->SetValue(ShareOfPoints(uint32_t(activeCount)));
}

void DailyTaskPanel::UpdateDailyTaskShow() {
  // Must come before the rows are filled, since they are matched to the tasks by index.
  SortData();
  const auto& tasks = TaskMgr::Instance()->dailyTaskDataList;
  FillCells(dailyTaskShowList, tasks.size(), [&](TaskShow& row, size_t i) { row.UpdateDailyData(tasks[i]); });
}

void DailyTaskPanel::SortData() {
  std::ranges::stable_sort(TaskMgr::Instance()->dailyTaskDataList, {}, [](RowRef<TaskStaticData> task) {
    // Tuples compare from left to right and false sorts before true, so tasks that have reached
    // their target come first. m_uiOrder decides last, and the stable sort keeps the order of
    // equal tasks.
    return std::tuple(TaskMgr::GetDailyTaskStatisCount(task) < task->m_uiBonusSession,
                      task->m_uUnlockLv >= Player().RoleInfo->level, task->m_uiOrder);
  });
}

void AchievementTaskPanel::UpdateTaskShow() {
  auto& steps = TaskMgr::Instance()->achiTaskDataList;
  AchievementHelper::SortByState(steps);
  FillCells(taskShowList, steps.size(), [&](TaskShow& row, size_t i) { row.UpdateAchievementShow(steps[i]); });
  TaskMgr::Instance()->SetEmptyTipShow(steps.empty());
}

void AchievementTaskPanel::OnShowAllClick() { AchievementPanel::Instance()->LoadCanvas(true); }

void TaskCanvas::SwitchTask(int32_t index) {
  // TaskMgr::SwitchTask writes curToggleIndex, so an event for the tab already drawn ends here
  // instead of filling the rows again.
  if (index != curToggleIndex) TaskMgr::Instance()->SwitchTask(eTaskType(index), false);
}

void TaskCanvas::OnBackClick() { TaskMgr::Instance()->DestoryCanvas(); }

void TaskCanvas::OnEnable() {
  auto tasks = TaskMgr::Instance();
  // The screen can be enabled while no manager is registered; there is nothing to draw from then.
  if (!tasks) return;
  gameCommonUnit->UpdateData();
  tasks->UpdateCurTaskPanel();
}

MEMBERS(ActiveAwardShow, Component, pointText, getBtn, hasGetObj, tipObj, lightObj, maskObj, data, Init, SwitchState,
        OnGetAwardClick)
MEMBERS(ActiveAwardGetPanel, Component, pointLimitText, getBtnObj, undoneTipObj, pointLimitObj, listAwardItem,
        curBonusData, ShowPanel, OnGetAwardClick)
MEMBERS(DailyTaskPanel, Component, dailyTaskShowList, activeAwardShowList, activePointText, activeProgressSlider,
        UpdateTaskPanel, UpdateActiveShow, UpdateActiveSliderShow, UpdateDailyTaskShow, SortData)
MEMBERS(AchievementTaskPanel, Component, taskShowList, UpdateTaskShow, OnShowAllClick)
MEMBERS(TaskCanvas, Component, emptyText, dailyRedTip, achiRedTip, mainLvRedTip, missionTypeToggleList, dailyTaskPanel,
        achiTaskPanel, activeAwardGetPanel, gameCommonUnit, curToggleIndex, SwitchTask, OnBackClick)
