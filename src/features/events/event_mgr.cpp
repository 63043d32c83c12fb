/*
 * Decides which event actions are open, and opens the event page with the carousel on top. Show
 * and CheckHasAction both rely on CheckSingleActionOpen, which judges a row by its dates and, for
 * the quiz, by progress. The carousel has a canvas of its own, so going back closes both.
 */
#include "features/events/event_mgr.h"

#include "features/events/action_panel.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/quiz.h"

void EventCanvas::OnBackClick() {
  ActionPanel::Instance()->DestroyCanvas();
  EventMgr::Instance()->DestroyCanvas();
}

void EventMgr::Awake() { SetInstance(this, false); }

void EventMgr::Show(eState, eEventActionType actionType) {
  if (actionType != eEventActionType::None && !CheckSingleActionOpen(actionType)) return;
  if (rootCanvas.Open(object())) ActionPanel::Instance()->Show(actionType);
}

void EventMgr::DestroyCanvas() { rootCanvas.Close(); }

bool EventMgr::CheckHasAction() {
  return std::ranges::count_if(EventActionStaticDataSingleton::Instance()->GetDataList(),
                               [](auto row) { return CheckSingleActionOpen(row->m_eType); }) > 1;
}

bool EventMgr::CheckSingleActionOpen(eEventActionType type) {
  auto row = EventActionStaticDataSingleton::Instance()->GetStaticData(type);
  if (!row) return false;
  if (type == eEventActionType::None) return true;
  const TimeMgr& time = *TimeMgr::Instance();
  const DateTime now = time.GetCurDateTime();
  // The end date counts in full: an end of 3 May at midnight keeps the action open until 4 May
  // begins.
  if (now < time.ConvertStringTime(row->m_strStartTime) || now >= time.ConvertStringTime(row->m_strEndTime).AddDays(1))
    return false;
  // The quiz also closes when its sets are used up: with five sets a count of 4 is still open, 5
  // is not.
  return type != eEventActionType::Question || StatisticCount(Protocol::QuestionAwardStep) <
                                                   QuestionSetStaticDataSingleton::Instance()->m_ListStaticData.size();
}

MEMBERS(EventCanvas, Component, OnBackClick)
MEMBERS(EventMgr, Component, rootCanvas, Show, DestroyCanvas, CheckHasAction, CheckSingleActionOpen)
