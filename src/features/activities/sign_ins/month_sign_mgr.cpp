/*
 * Shows the month's rewards by day, sends the day's sign, and leads on to the seven-day sign-in
 * when that is still to be done. Player().monthSignday is the position of today's cell, and
 * Player().canSignToday tells whether it is still to be signed; DailySignHintMgr's flag of the
 * same name speaks for the seven days. Once the server answers, MonthSignRes redraws, refreshes
 * the hints and changes the tab if needed.
 */
#include "features/activities/sign_ins/month_sign_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/sign_in_requests.h"
#include "features/activities/hints/reward_hints.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "features/activities/sign_ins/daily_sign_panel.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_cell.h"

namespace {

void TurnToSevenDays() { OperationActivityMgr::Instance()->Show(OperationActivityType::SevenWelfare, false); }

// One for each day of the month, as far as the tables reach.
List<SignGroupData> RewardsOfMonth(DateTime now) {
  const auto length = size_t(DateTime(now.year(), now.month() + 1, 1).AddDays(-1).day());
  auto month = SignMonthStaticDataSingleton::Instance()->GetStaticData(now.month());
  List<SignGroupData> rewards;
  // Groups count from 1, so group 2 reads position 1 of a day's list. A group of 0 wraps to a huge
  // position and fails the size check, as does a list too short for the group; such a day adds
  // nothing.
  for (const SignRegularStaticData& day : SignRegularStaticDataSingleton::Instance()->m_mapStaticData)
    if (month && size_t(month->m_iGroup - 1) < day.m_ListSignGroup.size() && rewards.size() < length)
      rewards.push_back(day.m_ListSignGroup[size_t(month->m_iGroup - 1)]);
  return rewards;
}

}  // namespace

void MonthSignItem::Init(const SignGroupData& data, int32_t index) {
  curIndex = index;
  SetText(dayText, std::to_string(index + 1));
  UpdateState();
  itemShow->Init(DailySignPanel::GetBonusItemId(data.m_eBonusType, data.m_uBonusId), std::to_string(data.m_uBonusNum),
                 "");
}

void MonthSignItem::UpdateState() {
  // With monthSignday at 4, cells 0 to 3 are got, and cell 4 is selected while it can be signed
  // and got afterwards; cell 5 shows neither.
  const bool is_today = curIndex == Player().monthSignday;
  SetShown(selectTipObj, is_today && Player().canSignToday);
  SetShown(getTipObj, is_today ? !Player().canSignToday : curIndex < Player().monthSignday);
}

void MonthSignCanvas::OnGetClick() { MonthSignMgr::Instance()->OnGetClick(); }

void MonthSignCanvas::OnCloseClick() {
  // The two tests are separate: the seven days are turned to only while their own screen is open,
  // and this one closes only once today is signed.
  if (DailySignPanel::Instance()->rootCanvas && DailySignHintMgr::Instance()->canSignToday) TurnToSevenDays();
  if (!Player().canSignToday) MonthSignMgr::Instance()->DestoryCanvas();
}

void MonthSignMgr::Show() {
  rootCanvas.Open(object());
  Init();
  // MonthSignRes doesn't lower the flag, so OnGetClick sends one request at most until the next
  // Show.
  isWaitingRes = false;
}

void MonthSignMgr::Init() {
  if (!rootCanvas) return;
  const bool can_sign = Player().canSignToday;
  SetText(rootCanvas->btnNameText, LanguageText(can_sign ? "SignButtonText01" : "SignButtonText02"));
  SetShown(rootCanvas->btnNameText->object()->parent(), can_sign);
  const DateTime now = TimeMgr::Instance()->GetCurDateTime();
  SetText(rootCanvas->titleText, LanguageText("SignMonthTitle", LanguageText(Format("SignMonth{0}", now.month()))));
  const List<SignGroupData> rewards = RewardsOfMonth(now);
  FillCells(rootCanvas->itemShowList, rewards.size(), [&](MonthSignItem& cell, size_t i) {
    // Hidden but not left out, so the later cells keep their day's position.
    if (rewards[i].m_eBonusType == eSignBonusType::None) return SetShown(&cell, false);
    cell.Init(rewards[i], int32_t(i));
  });
}

void MonthSignMgr::OnGetClick() {
  if (!Player().canSignToday) return DailySignHintMgr::Instance()->canSignToday ? TurnToSevenDays() : DestoryCanvas();
  if (!std::exchange(isWaitingRes, true)) SignInRequests::MonthSignReq();
}

void MonthSignMgr::MonthSignRes() {
  // Without a screen Init returns at once, but the hints are still refreshed.
  Init();
  MonthSignHintMgr::Instance()->SetDailySignVisible();
  BaseHitFunc::SetLobbyActivityHint();
  if (rootCanvas && DailySignHintMgr::Instance()->canSignToday) TurnToSevenDays();
}

void MonthSignMgr::DestoryCanvas() { rootCanvas.Close(); }

MEMBERS(MonthSignItem, Component, dayText, selectTipObj, getTipObj, itemShow, curIndex, UpdateState, Init)
MEMBERS(MonthSignCanvas, Component, titleText, btnNameText, itemShowList, OnGetClick, OnCloseClick)
MEMBERS(MonthSignMgr, Component, rootCanvas, isWaitingRes, Show, Init, OnGetClick, MonthSignRes, DestoryCanvas)
