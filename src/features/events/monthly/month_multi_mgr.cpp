/*
 * Decides which entries of a monthly sheet are finished, claimable or open for exchange, and opens
 * the screens that show them. The static rules work from the tables and the player's event record
 * on each call, so there is no cached result to keep in step. Sheets form a chain: one runs while
 * its dates hold and the sheet it names as predecessor is complete. Achievement entries finish
 * when they are claimed, other entries when a statistic reaches their limit. A change of items
 * redraws the root canvas and the hints.
 */
#include "features/events/monthly/month_multi_mgr.h"

#include "account/account_data.h"
#include "account/game_event.h"
#include "features/activities/hints/event_hints.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/events/monthly/month_multi_canvas.h"
#include "features/events/monthly/month_popups.h"
#include "foundation/time_mgr.h"
#include "net/protocol/task.h"
#include "tables/items.h"

namespace {

constexpr uint32_t kLastAwakening = 3;

const MonthMultiStaticDataSingleton& MonthTables() { return *MonthMultiStaticDataSingleton::Instance(); }

// Null has two causes that callers don't tell apart: the sheet has no record, or its record
// doesn't list this task.
Ref<Protocol::EventTaskInfo> TaskRecordOf(const MonthMultiDetailCfg& detail) {
  if (auto event = MonthMultiMgr::FindEvent(detail.m_BelongSheet))
    for (const auto& task : event->taskInfos)
      if (task->taskId == detail.m_BelongTaskID) return task;
  return nullptr;
}

// The sheet picks the event record, but the statistic's type comes from the task's row. An empty
// result means that there is nothing to compare, which differs from a statistic that stands at 0.
std::optional<int32_t> EventStatisticOf(const MonthMultiDetailCfg& detail) {
  auto event = MonthMultiMgr::FindEvent(detail.m_BelongSheet);
  auto task = MonthTables().GetTaskById(detail.m_BelongTaskID);
  if (!event || !task) return {};
  for (const auto& statistic : event->stats)
    if (statistic->type == task->m_StatistID) return statistic->value;
  return {};
}

bool IsConditionMet(const MonthMultiDetailCfg& detail, const MonthMultiTask& task) {
  // m_XKey changes its meaning with the type: a hero here, but an online time, a scroll or a sheet
  // below. The lookup runs for all types, and just the hero cases use its result.
  auto hero = Player().GetHeroInfoByUID(task.m_XKey);
  switch (MonthTaskType(task.m_Type)) {
    case MonthTaskType::Online:
      return int64_t(Player().GetOnlineTimeIncludeTask()) >= int64_t(task.m_XKey);
    case MonthTaskType::HeroInfo:
      return hero && uint32_t(hero->starLevel) >= task.m_YKey && uint32_t(hero->rankLv) >= task.m_ZKey;
    case MonthTaskType::OwnScroll:
      return Player().GetScrollCount(task.m_XKey) > 0;
    case MonthTaskType::HeroResume:
      return hero && uint32_t(hero->awakenInfo) == kLastAwakening;
    case MonthTaskType::HeroRelation:
      return hero && uint32_t(hero->friendship) >= task.m_YKey;
    case MonthTaskType::CompleteTask:
      // This counts entries through IsComplete, which looks at records and statistics and doesn't
      // come back to this function, so a task that points at another sheet can't start a
      // recursion.
      return MonthMultiMgr::GetSheetCompleteNum(task.m_XKey) >= task.m_YKey;
  }
  // Reached by the types without a case above. With m_ReqNum 5, a count of 4 or a missing
  // statistic fails and 5 passes.
  const std::optional<int32_t> count = EventStatisticOf(detail);
  return count && *count >= int32_t(task.m_ReqNum);
}

}  // namespace

void MonthMultiMgr::Awake() {
  SetInstance(this, false);
  // Items decide whether an exchange can be paid for, so both the screen and the hint depend on
  // them. The hint is updated even when RefreshScreen finds no open canvas.
  GameEvent::Instance()->itemListener.Add(this, [](const List<GameItemUpdate>&) {
    RefreshScreen();
    MonthMultiHintMgr::Instance()->SetHitVisible();
  });
}

void MonthMultiMgr::Show() { rootCanvas.Open(OperationActivityMgr::Instance()->sonRoot()); }

void MonthMultiMgr::ChooseActivity(int32_t eventType) {
  if (rootCanvas) rootCanvas->ChooseActivity(eventType);
}

void MonthMultiMgr::DestroyCanvas() { rootCanvas.Close(); }

void MonthMultiMgr::ShowLevelCanvas(Detail detail) {
  // The detail goes to a newly opened canvas; one that was merely raised keeps the entry it had.
  if (!levelCanvas.Raise() && levelCanvas.Open(object())) levelCanvas->RefreshDetail(detail);
}

// Null keeps the canvas's current entry, so this redraws it with fresh values. levelCanvas must be
// open.
void MonthMultiMgr::RedrawLevel() { levelCanvas->RefreshDetail(nullptr); }
void MonthMultiMgr::DestroyLevelCanvas() { levelCanvas.Close(); }

void MonthMultiMgr::ShowCompleteResult(Detail detail) {
  if (completeCanvas.Open(object())) completeCanvas->ShowTaskInfo(detail);
}

void MonthMultiMgr::DestroyTaskCanvas() { completeCanvas.Close(); }
uint32_t MonthMultiMgr::GetChooseID() const { return rootCanvas ? rootCanvas->m_ChooseTitleId : 0; }

void MonthMultiMgr::SetChooseId(uint32_t sheetId) {
  if (rootCanvas) rootCanvas->SetChooseId(sheetId);
}

bool MonthMultiMgr::RefreshScreen() {
  // IsNull comes first because this static method can be called while there is no manager to ask
  // for a canvas.
  if (IsNull() || !Instance()->rootCanvas) return false;
  Instance()->rootCanvas->RefreshDetailPanel();
  return true;
}

Ref<Protocol::EventInfo> MonthMultiMgr::FindEvent(uint32_t sheetId) {
  if (AccountData::IsNull() || !Player().RoleInfo || !Player().RoleInfo->event_infos) return nullptr;
  for (const auto& event : Player().RoleInfo->event_infos->eventInfos)
    if (event->eventId == sheetId) return event;
  return nullptr;
}

bool MonthMultiMgr::IsActivityInTime(Sheet sheet) {
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  return sheet && sheet->m_BeginTime <= now && now <= sheet->m_EndTime;
}

bool MonthMultiMgr::IsActivityRunning(Sheet sheet) {
  // The date check also rejects a null sheet, so it has to come before m_SheetPreId is read. Just
  // the direct predecessor is examined, not the whole chain.
  return IsActivityInTime(sheet) && IsActivityComplete(MonthTables().GetSheetById(sheet->m_SheetPreId));
}

// No sheet, like one without entries, has nothing left to do.
bool MonthMultiMgr::IsActivityComplete(Sheet sheet) {
  return !sheet || std::ranges::all_of(MonthTables().GetDetails(sheet->m_Id), IsComplete);
}

uint32_t MonthMultiMgr::GetSheetCompleteNum(uint32_t sheetId) {
  return uint32_t(std::ranges::count_if(MonthTables().GetDetails(sheetId), IsComplete));
}

bool MonthMultiMgr::CheckRemind(Sheet sheet) {
  // Achievements light the dot when their reward can be claimed; other entries need the record's
  // notify flag and an exchange that is possible now.
  return IsActivityRunning(sheet) && std::ranges::any_of(MonthTables().GetDetails(sheet->m_Id), [](Detail detail) {
           return detail->m_Type == MonthMultDetailTypeEnum::Achieve ? IsCanGetReward(detail)
                                                                     : IsRemind(detail) && IsCanRecharge(detail);
         });
}

// An achievement whose condition is met but whose reward is unclaimed still counts as incomplete,
// and so holds back the sheet that follows.
bool MonthMultiMgr::IsComplete(Detail detail) {
  if (detail->m_Type == MonthMultDetailTypeEnum::Achieve) return IsGetAchieveReward(detail);
  return GetRechargeNum(detail) >= detail->m_ExchargeNum;
}

uint32_t MonthMultiMgr::GetRechargeNum(Detail detail) {
  // Without a task record the statistic is ignored, even if the event has one.
  return TaskRecordOf(*detail) ? uint32_t(EventStatisticOf(*detail).value_or(0)) : 0;
}

bool MonthMultiMgr::IsGetAchieveReward(Detail detail) {
  auto record = TaskRecordOf(*detail);
  return record && record->isFinish;
}

bool MonthMultiMgr::IsRemind(Detail detail) {
  auto record = TaskRecordOf(*detail);
  return record && record->isNotify;
}

bool MonthMultiMgr::IsMeetAchieve(Detail detail) {
  auto task = MonthTables().GetTaskById(detail->m_BelongTaskID);
  // The event record is required explicitly because conditions such as online time or owned
  // scrolls could hold without it.
  return task && FindEvent(detail->m_BelongSheet) && !IsGetAchieveReward(detail) && IsConditionMet(*detail, *task);
}

bool MonthMultiMgr::IsCanGetReward(Detail detail) { return IsCanChallenge(detail) && IsMeetAchieve(detail); }

bool MonthMultiMgr::IsCanRecharge(Detail detail) {
  // The strict comparison mirrors IsComplete: with a limit of 3, a count of 2 leaves one exchange
  // and a count of 3 ends them.
  return IsCanChallenge(detail) && GetRechargeNum(detail) < detail->m_ExchargeNum &&
         ItemSetStaticDataSingleton::Instance()->MeetCondition(detail->m_NeedItemSet);
}

bool MonthMultiMgr::IsCanChallenge(Detail detail) {
  return IsActivityRunning(MonthTables().GetSheetById(detail->m_BelongSheet));
}

MEMBERS(MonthMultiMgr, Component, rootCanvas, completeCanvas, levelCanvas, Show, ChooseActivity, DestroyCanvas,
        ShowLevelCanvas, DestroyLevelCanvas, ShowCompleteResult, DestroyTaskCanvas, GetChooseID, SetChooseId,
        IsActivityInTime, IsActivityRunning, IsActivityComplete, GetSheetCompleteNum, CheckRemind, IsComplete,
        GetRechargeNum, IsGetAchieveReward, IsRemind, IsMeetAchieve, IsCanGetReward, IsCanRecharge, IsCanChallenge)
