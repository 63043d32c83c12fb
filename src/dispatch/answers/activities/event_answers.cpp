// The state of the monthly events, and their tasks.
#include "account/account_data.h"
#include "dispatch/refusal.h"
#include "dispatch/requests/event_requests.h"
#include "dispatch/routes.h"
#include "features/activities/hints/event_hints.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "net/protocol/task.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/items/item_receive_mgr.h"

namespace EventAnswers {
namespace {

// These packets are handled in every state, also before there is a role.
bool HasRole() { return !AccountData::IsNull() && Player().RoleInfo; }

// Needs a role, so callers test HasRole first. Returns the account's own list, created when
// absent, so that changes through the reference are kept.
List<Ref<Protocol::EventInfo>>& HeldEvents() {
  Ref<Protocol::EventInfos>& events = Player().RoleInfo->event_infos;
  if (!events) events = New<Protocol::EventInfos>();
  return events->eventInfos;
}

// The record of the list with that key; a new one if there is none.
template <class Entry>
Entry& EntryFor(List<Ref<Entry>>& entries, uint32_t Entry::*key, uint32_t wanted) {
  // A plain search in which the first match wins. Looking for task 7 among 3 and 5 appends a
  // record with key 7 and its other fields at their defaults.
  for (const Ref<Entry>& entry : entries)
    if ((*entry).*key == wanted) return *entry;
  entries.push_back(New<Entry>());
  (*entries.back()).*key = wanted;
  // Refers to the record and not to the list's slot, so it stays valid when the list grows later.
  return *entries.back();
}

// The hint is set here only if RefreshScreen reports false.
void RefreshEventViews() {
  if (!MonthMultiMgr::RefreshScreen()) MonthMultiHintMgr::Instance()->SetHitVisible();
}

// A dialogue takes precedence over the completion tip, so a task with both shows only the
// dialogue. A task without a table row shows nothing.
void Celebrate(uint32_t event, uint32_t task) {
  auto entry = MonthMultiStaticDataSingleton::Instance()->GetTaskInfoByTaskId(task, event);
  if (!entry) return;
  if (entry->m_PlayDialogId != 0)
    DialogMgr::Instance()->Show(entry->m_PlayDialogId, nullptr, false);
  else if (entry->m_IsShowDialogTip && !MonthMultiMgr::IsNull())
    MonthMultiMgr::Instance()->ShowCompleteResult(entry);
}

}  // namespace

// The value replaces the old one and is not added to it. An unknown event is skipped, though the
// views are still refreshed.
void HandleUpdateEventStatNtf(const Protocol::UpdateEventStatNtf& notice) {
  if (auto event = MonthMultiMgr::FindEvent(notice.eventId))
    EntryFor(event->stats, &Protocol::DBStatistics::type, notice.statId).value = int32_t(notice.value);
  RefreshEventViews();
}

void AddNewEventStatNtf(const Protocol::AddNewEventNtf& notice) {
  if (HasRole() && notice.newEvent) HeldEvents().push_back(notice.newEvent);
  RefreshEventViews();
}

void UpdateEventInfosNtf(const Protocol::UpdateEventInfosNtf& notice) {
  if (!HasRole() || !notice.eventInfos) return;
  for (const auto& event : notice.eventInfos->eventInfos) {
    // Removing before appending keeps one record per event and moves it to the end: held 3, 5, 8
    // and an update for 5 give 3, 8, 5.
    std::erase_if(HeldEvents(), [&](const auto& held) { return held->eventId == event->eventId; });
    HeldEvents().push_back(event);
  }
  RefreshEventViews();
}

void UpdateOperateTaskRes(const Protocol::OperateEventTaskRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("operate_event_task_res.error_no.{0}");
  if (!HasRole()) return;
  if (auto event = MonthMultiMgr::FindEvent(answer.eventId)) {
    Protocol::EventTaskInfo& task = EntryFor(event->taskInfos, &Protocol::EventTaskInfo::taskId, answer.taskId);
    task.isNotify = answer.isNotify;
    // Remind changes only the notify flag. Testing isFinish before setting it means a repeated
    // answer does not celebrate again.
    if (EventTaskOperation(answer.type) != EventTaskOperation::Remind && !task.isFinish) {
      task.isFinish = true;
      Celebrate(answer.eventId, answer.taskId);
    }
  }
  // Outside the event test: costs and awards are booked even if the event is not held.
  Gains gains;
  gains.Gold(answer.addGold).Diamond(answer.addDiamond).Dust(answer.addDust);
  ShowReceived(gains.Add(answer.subItem).Add(answer.awardItem).Apply());
  // Screen and hint are both updated here, whereas RefreshEventViews sets the hint only when no
  // screen was refreshed.
  MonthMultiMgr::RefreshScreen();
  MonthMultiHintMgr::Instance()->SetHitVisible();
}

const RouteTable<"EventAnswers"> kRoutes = {
    ROUTE(PID_UPDATE_EVENT_STAT_NTF, Global, EndsWait, HandleUpdateEventStatNtf),
    ROUTE(PID_ADD_NEW_EVENT_NTF, Global, EndsWait, AddNewEventStatNtf),
    ROUTE(PID_UPDATE_EVENTINFOS_NTF, Global, EndsWait, UpdateEventInfosNtf),
    ROUTE(PID_OPERATE_EVENT_TASK_RES, Global, EndsWait, UpdateOperateTaskRes),
};

}  // namespace EventAnswers
