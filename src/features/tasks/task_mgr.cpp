/*
 * Keeps the lists of daily tasks and achievement steps, derives the red dots from them and drives
 * the task screen. Awake builds the lists, and later answers from the server change them whether
 * or not the screen is open. Drawing goes through UpdateCurTaskPanel, which sets the dots and lets
 * SwitchTask fill the current tab. A claimed row is first flashed by its index in getAwardIndex,
 * and a delayed CloseGetAwardFx then redraws the tab, so a refresh must not reorder the rows in
 * between.
 */
#include "features/tasks/task_mgr.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/requests/task_requests.h"
#include "engine/toggle.h"
#include "features/cards/scroll_mgr.h"
#include "features/gates/unlock_set_helper.h"
#include "features/guides/strengthen_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/situation.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/novice_collection_mgr.h"
#include "features/tasks/task_canvas.h"
#include "features/tasks/task_show.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "net/protocol/task.h"
#include "services/data_analysis_helper.h"
#include "tables/daily_tasks.h"
#include "tables/decks.h"
#include "tables/feature_gates.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/shop.h"
#include "tables/tutorials.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Tasks whose progress GetDailyTaskStatisCount does not read from the statistics.
constexpr uint32_t kTutorialTask = 999, kOnlineTask = 323;
constexpr uint32_t kPointsAChest = 20;  // as the analytics count them

// Award indexes start at 1 and flags at 0, so index 3 reads flag 2. Index 0 means the task has no
// flag; it never counts as claimed, and the test also keeps the subtraction from wrapping.
bool IsTaskClaimed(const TaskStaticData& task) {
  return task.m_uiAwardIndex != 0 &&
         IsFlagOn(Player().GetDailyDayTaskAwardInfo(uint32_t(task.m_iAwardStatisId)), task.m_uiAwardIndex - 1);
}

void JumpToChapter(uint32_t book) {
  // A locked book ends in a hint, before the lobby's selection is changed.
  if (HeroUnlockHelper::IsBookLocked(book)) return ShowHint("Chaptlocked");
  UILobbySingleton::Instance()->MapBookSelectState = eMapBookSelectState::Adv;
  UILobbySingleton::Instance()->CurBookIndex = book;
  MapBookSelectMgr::Instance()->LobbyInit();
}

}  // namespace

void TaskMgr::Awake() {
  SetInstance(this, false);
  maxActivePoint = int32_t(ConfigValue("TaskPointLimit"));
  // A missing or expired list is not used; dailyTaskDataList then stays empty until new data
  // arrives. No tip is updated here, as false is passed.
  if (!CheckDailyTaskOvertime()) UpdateDailyTaskData(false);
  InitAchievementGroupData();
}

void TaskMgr::ShowPanel(eTaskType eType) {
  // Stored before the screen opens, because both the draw below and the callback given to
  // rootCanvas show curTaskType.
  curTaskType = eType;
  if (!rootCanvas.Open(object())) return;
  UpdateCurTaskPanel();
  // The toggles start with Daily, so Daily (1) is toggle 0. None (0) wraps to the largest size_t
  // and fails the range test.
  if (size_t tab = size_t(eType) - 1; tab < rootCanvas->missionTypeToggleList.size())
    rootCanvas->missionTypeToggleList[tab]->SetOn(true);
}

void TaskMgr::DestoryCanvas() {
  if (!rootCanvas) return;
  curTaskType = eTaskType::Daily;
  // The third tab is a screen of another manager, so closing rootCanvas does not replace this
  // call.
  NoviceCollectionMgr::Instance()->DestroyCanvas();
  rootCanvas.Close();
}

bool TaskMgr::IsRootCanvasNull() const { return !rootCanvas; }

void TaskMgr::UpdateCurTaskPanel() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->achiRedTip, CheckHasAchiTaskComplete());
  SetShown(rootCanvas->dailyRedTip, CheckHasDailyTaskComplete() || CheckHasActiveAward());
  SwitchTask(curTaskType, true);
  UpdateMainLvTip();
}

// A row that is being claimed keeps its place until it has flashed.
void TaskMgr::Redraw() {
  // Redraws skipped here are made up for by CloseGetAwardFx, which calls UpdateCurTaskPanel
  // directly.
  if (getAwardIndex < 0) UpdateCurTaskPanel();
}

void TaskMgr::SwitchTask(eTaskType type, bool) {
  if (!rootCanvas) return;
  curTaskType = type;
  rootCanvas->curToggleIndex = int32_t(type);
  // The rows are about to be refilled, so an old index could point at a different task.
  getAwardIndex = -1;
  // The daily and achievement panels set the tip again below; on the MainLv tab it stays hidden.
  SetEmptyTipShow(false);
  SetShown(rootCanvas->dailyTaskPanel, type == eTaskType::Daily);
  SetShown(rootCanvas->achiTaskPanel, type == eTaskType::Achi);
  NoviceCollectionMgr& books = *NoviceCollectionMgr::Instance();
  if (type != eTaskType::MainLv) books.DestroyCanvas();
  if (type == eTaskType::Daily) rootCanvas->dailyTaskPanel->UpdateTaskPanel();
  if (type == eTaskType::Achi) rootCanvas->achiTaskPanel->UpdateTaskShow();
  // A refresh keeps the book that the player has chosen.
  if (type == eTaskType::MainLv) books.rootCanvas ? books.RefreshCurrentPanel() : books.Show();
}

void TaskMgr::SetEmptyTipShow(bool show) {
  if (rootCanvas) SetShown(rootCanvas->emptyText, show);
}

void TaskMgr::UpdateMainLvTip() {
  if (rootCanvas) SetShown(rootCanvas->mainLvRedTip, CheckHaveNewCollection());
}

void TaskMgr::UpdateDailyTaskData(bool updateTip) {
  // Cleared before the test, so a player without daily data ends up with an empty list, not the
  // previous one.
  dailyTaskDataList.clear();
  if (!Player().dailyTaskInfos) return;
  for (uint32_t id : Player().dailyTaskInfos->ids) {
    auto task = TaskStaticDataSingleton::Instance()->GetStaticData(id);
    // Drops ids without a table row, tasks above the player's level, tasks without an award index
    // and claimed ones. A display level of 10 is listed from level 10 on.
    if (task && Player().RoleInfo->level >= task->m_uDisplayLv && task->m_uiAwardIndex != 0 && !IsTaskClaimed(*task))
      dailyTaskDataList.push_back(task);
  }
  if (!updateTip) return;
  // The hint is only switched on here; this method does not hide it when nothing is complete.
  if (auto lobby = UI_LobbyEvent::Instance(); lobby && CheckHasDailyTaskComplete())
    SetShown(lobby->taskCompleteHint, true);
  UpdateCurTaskPanel();
}

void TaskMgr::AddTutorialTask() {
  auto task = TaskStaticDataSingleton::Instance()->GetStaticData(kTutorialTask);
  // The tutorial task is added at most once, and not after its award statistic has become 1.
  // UpdateDailyTaskData clears the list, so a row added here does not survive that call by itself.
  if (task && StatisticCount(Protocol::RecruitTaskAward) != 1 && !std::ranges::count(dailyTaskDataList, task))
    dailyTaskDataList.push_back(task);
}

void TaskMgr::InitAchievementGroupData() {
  achiTaskDataList.clear();
  for (uint32_t group : AchievementStaticDataSingleton::Instance()->GetGroupTypeList()) AddAchiTaskProgress(group);
}

void TaskMgr::AddAchiTaskProgress(uint32_t uiType) {
  AchievementStaticDataSingleton& table = *AchievementStaticDataSingleton::Instance();
  const auto& steps = table.GetGroupDataList(uiType);
  if (steps.empty()) return;
  // Stops at the last step even if that is claimed too. Of three steps with the first two claimed,
  // step becomes 2, and it is still 2 when all three are claimed.
  size_t step = 0;
  while (step + 1 < steps.size() && AchievementHelper::GetComplete(Player().AchiInfo, steps[step]->m_uiID)) ++step;
  // Must precede GetGroupCurProgressData, which is given the group alone and so depends on the
  // stored progress.
  table.SetGroupCompleteProgress(uiType, int32_t(step));
  // Removes the group's former step, so that a group has one row. The new one goes to the end, and
  // the achievement panel sorts the list when it draws.
  std::erase_if(achiTaskDataList, [uiType](auto row) { return row->m_uiGroupType == uiType; });
  achiTaskDataList.push_back(table.GetGroupCurProgressData(uiType));
}

bool TaskMgr::CheckHasTaskComplete() {
  // With a stale list the daily tasks are left out of the answer, so yesterday's finished task
  // does not light the dot. The other three sources still count.
  if (CheckDailyTaskOvertime())
    TaskRequests::DailyTaskInfoReq();
  else if (CheckHasDailyTaskComplete())
    return true;
  return CheckHaveNewCollection() || CheckHasActiveAward() || CheckHasAchiTaskComplete();
}

bool TaskMgr::CheckHasDailyTaskComplete() const {
  // The claimed flag is tested again because a listed task can have been claimed since the list
  // was built.
  return std::ranges::any_of(dailyTaskDataList, [](RowRef<TaskStaticData> task) {
    return GetDailyTaskStatisCount(task) >= task->m_uiBonusSession && !IsTaskClaimed(*task);
  });
}

bool TaskMgr::CheckHasActiveAward() const {
  for (const ActiveBonusStaticData& chest : ActiveBonusStaticDataSingleton::Instance()->m_mapStaticData)
    if (ActiveAwardShow::StateOf(chest) == ActiveAwardShow::eState::Complete) return true;
  return false;
}

bool TaskMgr::CheckHasAchiTaskComplete() const {
  return std::ranges::any_of(achiTaskDataList, [](RowRef<AchievementData> row) {
    return AchievementHelper::CheckState(row).achiState == AchievementState::Finish;
  });
}

bool TaskMgr::CheckHaveNewCollection() const {
  for (const DeckCourseStaticData& entry : DeckCourseStaticDataSingleton::Instance()->m_mapStaticData)
    if (NoviceCollectionMgr::StateOf(entry) == NoviceCollectionUnitType::Complated) return true;
  return false;
}

bool TaskMgr::CheckDailyTaskOvertime() const {
  const auto& today = Player().dailyTaskInfos;
  // No list counts as expired. A list whose end time equals the server time is still valid.
  return !today || today->endTime < TimeMgr::Instance()->GetCurrentServerTime();
}

uint32_t TaskMgr::GetDailyTaskStatisCount(RowRef<TaskStaticData> tsd) {
  // Returns the task's own target, so the tutorial task always counts as complete.
  if (tsd->m_uiID == kTutorialTask) return tsd->m_uiBonusSession;
  // A negative time is raised to 0 before the cast; -1 would otherwise become 4294967295 and
  // complete the task.
  if (tsd->m_uiID == kOnlineTask) return uint32_t(std::max(0, Player().GetOnlineTime()));
  return StatisticCount(tsd->m_uiStatisId);
}

bool TaskMgr::IsScrollPanelUnlocked() { return NoviceCollectionMgr::IsScrollPanelUnlocked(); }

void TaskMgr::GetDailyTaskAwardRes(uint32_t taskId, Gains gains) {
  // Done before the test for the screen, so the list is right the next time it opens. The row on
  // screen stays until the flash ends.
  std::erase_if(dailyTaskDataList, [taskId](auto task) { return task->m_uiID == taskId; });
  if (!rootCanvas) return;
  FlashClaimedRow();
  // The task's experience and points are added to this copy of the gains, so that the popup lists
  // them with the credited items.
  if (auto task = TaskStaticDataSingleton::Instance()->GetStaticData(taskId))
    gains.Preview(kExperienceItem, task->m_uiExpBonus).Preview(kTaskPointItem, task->m_uiTaskPoint);
  ShowReceived(gains);
  DataAnalysisHelper::TaskFinish(taskId);
}

void TaskMgr::GetActiveAwardRes(uint32_t index, const Gains& gains) {
  if (!rootCanvas) return;
  CloseActiveAward();
  ShowReceived(gains);
  UpdateCurTaskPanel();
  // Follows the redraw, which sets the chests from the player's flags, so HasGet is what remains.
  // An index of 0 wraps around and fails the range test.
  if (const auto& chests = rootCanvas->dailyTaskPanel->activeAwardShowList; index - 1 < chests.size())
    chests[index - 1]->SwitchState(ActiveAwardShow::eState::HasGet);
  // Chest 3 is reported as 60 points, whatever limit its table row has.
  DataAnalysisHelper::TaskActive(index * kPointsAChest);
}

void TaskMgr::CloseActiveAward() {
  if (rootCanvas) SetShown(rootCanvas->activeAwardGetPanel, false);
}

void TaskMgr::GetAchiAwardRes(uint32_t achievementId) {
  // Needs no test for the screen, as the methods behind it do nothing while it is closed.
  FlashClaimedRow();
  DataAnalysisHelper::AchievementPass(achievementId);
  TellTutorial(eTutorialStep::Task, 0);
}

void TaskMgr::FlashClaimedRow() {
  ShowGetAwardFx(true);
  // Drops the timer of an earlier claim, which would otherwise end this flash too soon.
  CancelInvoke(&TaskMgr::CloseGetAwardFx);
  Invoke(&TaskMgr::CloseGetAwardFx, getAwardShowTime);
}

void TaskMgr::ShowGetAwardFx(bool show) {
  if (!rootCanvas) return;
  // Any tab other than Daily uses the achievement rows.
  const auto& rows = curTaskType == eTaskType::Daily ? rootCanvas->dailyTaskPanel->dailyTaskShowList
                                                     : rootCanvas->achiTaskPanel->taskShowList;
  // An index of -1 becomes the largest size_t, so no row is touched when no claim is pending.
  if (size_t(getAwardIndex) < rows.size()) rows[size_t(getAwardIndex)]->ShowCompleteFx(show);
}

void TaskMgr::CloseGetAwardFx() {
  // Must come before the refresh: SwitchTask resets getAwardIndex to -1, after which the flashing
  // row could not be found.
  ShowGetAwardFx(false);
  UpdateCurTaskPanel();
}

void TaskMgr::JumptoOther(uint32_t jumpId, uint32_t jumpExtra, int32_t unlockId) {
  auto gate = UnlockSetStaticDataSingleton::Instance()->GetStaticData(unlockId);
  // An id without a gate row, such as 0, lets the jump through. A closed gate stops it before
  // anything is changed.
  if (gate && !UnlockSetHelper::CheckIsOpenWithTip(gate)) return;
  StrengthenMgr& guide = *StrengthenMgr::Instance();
  // clang-format off
  switch (jumpId) {
    case 1: case 8: return guide.JumpToMapBook();
    case 2: return guide.JumpToPvp();
    case 3: return guide.JumpToBuyGold();
    case 4: return guide.JumpToBuyStamina();
    // The one jump here that closes the task screen itself first.
    case 5: DestoryCanvas(); return guide.JumpToFriend();
    case 6: case 11: return guide.JumpToSummon();
    case 7: return guide.JumpToDaily();
    case 9: return guide.JumpToGuild();
    case 10: return guide.JumpToGarden();
    case 12: return guide.JumpToTeamBuild();
    case 13: return guide.JumpToShop(eShopToggleType::Scroll);
    case 14: return PhoneMgr::Instance()->Show(true, ePhoneState::Hero);
    // The one target that reads jumpExtra, as the number of the book.
    case 15: return JumpToChapter(jumpExtra);
    case 16: return guide.JumpToPet();
    // Sets the kind of daily before the same jump as case 7, which leaves dailyType as it was.
    case 17: UILobbySingleton::Instance()->dailyType = DailyType::shenyuan; return guide.JumpToDaily();
    case 18: return UI_ScrollMgr::Instance()->Show(false);
  }
  // clang-format on
}

MEMBERS(TaskMgr, Component, rootCanvas, curTaskType, maxActivePoint, dailyTaskDataList, achiTaskDataList, getAwardIndex,
        getAwardShowTime, isGetAwardRes, ShowPanel, DestoryCanvas, IsRootCanvasNull, UpdateCurTaskPanel, SwitchTask,
        SetEmptyTipShow, UpdateMainLvTip, UpdateDailyTaskData, AddTutorialTask, InitAchievementGroupData,
        AddAchiTaskProgress, CheckHasTaskComplete, CheckHasDailyTaskComplete, CheckHasActiveAward,
        CheckHasAchiTaskComplete, CheckHaveNewCollection, CheckDailyTaskOvertime, GetDailyTaskStatisCount,
        IsScrollPanelUnlocked, GetAchiAwardRes, ShowGetAwardFx, CloseGetAwardFx, JumptoOther, GetDailyTaskAwardRes,
        GetActiveAwardRes)
