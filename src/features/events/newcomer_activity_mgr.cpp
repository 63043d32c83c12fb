/*
 * Shows the newcomer goals of one group at a time and works out which of them can be claimed.
 * Choosing a group makes the manager remember it and the canvas load its goals; the list then asks
 * for each cell by its position in that stored list. A later refresh redraws the same goals with
 * new counts and claim flags. Progress comes from the player's statistics, and claims from a set
 * of flags numbered by goal.
 */
#include "features/events/newcomer_activity_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/event_requests.h"
#include "engine/graphic.h"
#include "features/activities/activity_rules.h"
#include "features/events/event_widgets.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/activities.h"
#include "ui/fill.h"
#include "ui/lists/scroll_list.h"

void NewcomerCell::InitWithCfg(RowRef<NewcomerAchieveCfg> goal) {
  curAchiData = goal;
  const std::string text = LanguageText(goal->m_strTitleText);
  // One text carries both parts: "Log in;Three days" gives the title "Log in" and the description
  // "Three days". Without a semicolon the whole text is the title, and later semicolons stay in
  // the description.
  const size_t split = text.find(';');
  // Ranked awards use a target of 1 in place of the configured request. While the claim flags are
  // absent, CheckHasReward is false and the row therefore appears as claimed.
  ShowClaim({.title = text.substr(0, split),
             .description = split == std::string::npos ? "" : text.substr(split + 1),
             .count = StatisticCount(goal->m_uiType),
             .target = goal->m_uiType == Protocol::RankedAwardIndex ? 1 : goal->m_uiRequest,
             .is_claimed = !NewcomerActivityMgr::CheckHasReward(goal->index),
             .rewards = RewardsOf(goal->m_ListItemData)});
}

// The request carries the goal's id, not the index that numbers its claim flag.
void NewcomerCell::OnGetAwardClick() { EventRequests::SendGetAward(int32_t(curAchiData->m_uiID)); }

void NewcomerCanvas::Refresh(int32_t group) {
  // If the group has no tab row, the previous picture and title remain.
  if (auto tab = OperationActivityStaticDataSingleton::Instance()->GetOperationCfg(
          OperationActivityType::NewcomerWelfare, group, false)) {
    ShowEventPicture(bgImage, "Activity", tab->m_Pic);
    SetText(titleText, LanguageText(tab->m_LangTitle));
  }
  // nowData has to be replaced before the list is sized, because SetDataCallBack reads it by
  // index.
  nowData = NewcomerActivityMgr::GetAchieves(group);
  achieveList->SetSize(uint32_t(nowData.size()), [this](Object* cell, int32_t index) { SetDataCallBack(cell, index); });
  RefreshText();
}

void NewcomerCanvas::RefreshAchieve() {
  achieveList->RefreshAll();
  RefreshText();
}

void NewcomerCanvas::RefreshText() {
  // The first goal decides the type and the count for the whole group, so an empty group has
  // nothing to show.
  if (nowData.empty()) return;
  const bool is_recharge = nowData.front()->m_uiType == Protocol::NoviceTotalRecharge;
  // The parents are switched, not just the texts, so one whole line appears and the other
  // disappears.
  SetShown(curText->object()->parent(), is_recharge);
  SetShown(loginText->object()->parent(), !is_recharge);
  SetText(is_recharge ? curText : loginText,
          std::to_string(NewcomerActivityMgr::GetAchieveCompleteTimes(nowData.front())));
}

void NewcomerCanvas::SetDataCallBack(Object* cell, int32_t index) {
  cell->Get<NewcomerCell>()->InitWithCfg(nowData[size_t(index)]);
}

void NewcomerActivityMgr::Awake() { SetInstance(this, false); }
void NewcomerActivityMgr::Show(Object* parent) { rootCanvas.Open(parent); }
void NewcomerActivityMgr::DestroyCanvas() { rootCanvas.Close(); }

void NewcomerActivityMgr::RefreshPanel(int32_t group) {
  // Stored even while the canvas is closed; only the drawing depends on it being open.
  curIndex = group;
  if (rootCanvas) rootCanvas->Refresh(group);
}

void NewcomerActivityMgr::RefreshCanvas() {
  if (rootCanvas) rootCanvas->RefreshAchieve();
}

int64_t NewcomerActivityMgr::remainTimeSpan() {
  const NewcomerWelfareStaticDataSingleton& table = *NewcomerWelfareStaticDataSingleton::Instance();
  // With a length of 7 days, 2 days and 6 hours after the start, 4 days and 18 hours are left:
  // 410400 seconds, which remainTime reports as 5 begun days.
  return table.beginDay().AddDays(table.day) - TimeMgr::Instance()->GetCurDateTime();
}

int32_t NewcomerActivityMgr::remainTime() { return BegunDays(remainTimeSpan()); }

List<NewcomerActivityMgr::Goal> NewcomerActivityMgr::GetAchieves(int32_t group) {
  return NewcomerWelfareStaticDataSingleton::Instance()->GetAchieves(group);
}

bool NewcomerActivityMgr::CheckHasReward(int32_t index) {
  // Goal 1 uses flag 0, so index must be at least 1. Missing flags give false, and nothing can be
  // claimed until they exist.
  return Player().AchieveGainInfo && !IsFlagOn(Player().AchieveGainInfo, size_t(index - 1));
}

int32_t NewcomerActivityMgr::GetAchieveCompleteTimes(Goal goal) { return Player().GetDBStaticValue(goal->m_uiType); }

bool NewcomerActivityMgr::CanGetReward(Goal goal) {
  // Widening both sides keeps a negative count from turning into a huge unsigned one.
  return int64_t(GetAchieveCompleteTimes(goal)) >= int64_t(goal->m_uiRequest) && CheckHasReward(goal->index);
}

MEMBERS(NewcomerCell, ClaimRow, curAchiData, InitWithCfg, OnGetAwardClick)
MEMBERS(NewcomerCanvas, Component, achieveList, bgImage, titleText, curText, loginText, nowData, Refresh,
        RefreshAchieve, RefreshText, SetDataCallBack)
MEMBERS(NewcomerActivityMgr, Component, rootCanvas, curIndex, Show, RefreshPanel, RefreshCanvas, DestroyCanvas,
        remainTime, remainTimeSpan, GetAchieves, CheckHasReward, GetAchieveCompleteTimes, CanGetReward)
