/*
 * Works out the dots of three events from their activity rows and from the rewards still to be
 * had. SetHitVisible recomputes everything, sets or clears the dot of each tab and then calls
 * SetLobbyActivityHint, while CheckHasHint gives one answer for all tabs of the activity. Only the
 * rows are kept between calls.
 */
#include "features/activities/hints/event_hints.h"

#include "engine/members.h"
#include "features/events/monthly/month_multi_mgr.h"
#include "features/events/newcomer_activity_mgr.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "tables/mid_autumn.h"
#include "tables/month_events.h"

namespace {

constexpr int32_t kNewcomerTabs = 4;

}  // namespace

bool MidAutumnHintMgr::CheckHasHint() { return IsLive(cfg) && CheckChapterReward(); }
bool MidAutumnHintMgr::CheckChapterReward() {
  return std::ranges::any_of(ListOf(MidAutumnActivityStaticDataSingleton::Instance()->m_mapStaticData),
                             MidAutumnMgr::CanGetReward);
}

void MidAutumnHintMgr::SetHitVisible() {
  ShowHit(cfg, CheckHasHint());
  SetLobbyActivityHint();
}

NewPlayerCostHintMgr::NewPlayerCostHintMgr() {
  // Index i holds the row of event type i + 1, so index 3 is event type 4. Every lookup takes a
  // place in the list, because the other methods index by tab.
  for (int32_t i = 0; i < kNewcomerTabs; ++i) cfg.push_back(ActivityRow(OperationActivityType::NewcomerWelfare, i + 1));
}

// i must lie within 0 to 3, the indexes that the constructor fills.
bool NewPlayerCostHintMgr::CheckReward(int32_t i) { return IsLive(cfg[size_t(i)]) && CheckCanGetReward(i + 1); }
bool NewPlayerCostHintMgr::CheckCanGetReward(int32_t eventType) {
  return std::ranges::any_of(NewcomerActivityMgr::GetAchieves(eventType), NewcomerActivityMgr::CanGetReward);
}

bool NewPlayerCostHintMgr::CheckHasHint() {
  for (int32_t i = 0; i < kNewcomerTabs; ++i)
    if (CheckReward(i)) return true;
  return false;
}

void NewPlayerCostHintMgr::SetHitVisible() {
  // Each tab gets its call, with false as well as true; stopping at the first hit, as CheckHasHint
  // does, would leave old dots on later tabs.
  for (int32_t i = 0; i < kNewcomerTabs; ++i) ShowHit(cfg[size_t(i)], CheckReward(i));
  SetLobbyActivityHint();
}

MonthMultiHintMgr::MonthMultiHintMgr()
    : cfgs(OperationActivityStaticDataSingleton::Instance()->GetOperationCfgs(
          OperationActivityType::MonthMultiActivity)) {}

bool MonthMultiHintMgr::CheckMeetCondition(int32_t eventID) {
  return std::ranges::any_of(MonthMultiStaticDataSingleton::Instance()->GetSheets(uint32_t(eventID)),
                             MonthMultiMgr::CheckRemind);
}

bool MonthMultiHintMgr::CheckHasHint() {
  // The rows are chosen once, in the constructor, but an event can end while the manager lives, so
  // IsLive is asked again.
  return std::ranges::any_of(cfgs, [this](auto row) { return IsLive(row) && CheckMeetCondition(row->m_EventType); });
}

void MonthMultiHintMgr::SetHitVisible() {
  for (RowRef<OperationActivityCfg> row : cfgs) ShowHit(row, IsLive(row) && CheckMeetCondition(row->m_EventType));
  SetLobbyActivityHint();
}

MEMBERS(MidAutumnHintMgr, void, cfg, SetHitVisible, CheckHasHint, CheckChapterReward)
MEMBERS(NewPlayerCostHintMgr, void, cfg, SetHitVisible, CheckHasHint, CheckReward, CheckCanGetReward)
MEMBERS(MonthMultiHintMgr, void, cfgs, SetHitVisible, CheckHasHint, CheckMeetCondition)
