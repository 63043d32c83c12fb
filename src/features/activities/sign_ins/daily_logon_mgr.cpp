/*
 * Shows the item set of the current weekday and sends its claim; the account value
 * Daily_SevenDayLoginAward, at 1, swaps the button for the mark of a taken gift.
 */
#include "features/activities/sign_ins/daily_logon_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/sign_in_requests.h"
#include "engine/button.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/daily_tasks.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"

void CanvasDailyLogon::LoadUI() { LoadItems(); }

void CanvasDailyLogon::LoadItems() {
  const int weekday = TimeMgr::Instance()->GetCurDateTime().DayOfWeek();
  // DayOfWeek gives 0 for Sunday, which the table keeps as row 7; Monday's 1 is used as it is.
  auto day = LoginBonusInfoDataSingleton::Instance()->GetStaticData(weekday == 0 ? 7 : uint32_t(weekday));
  // Without a row or a set the cells get an empty list and the button stays hidden.
  auto set = day ? ItemSetRow(day->m_ItemSetID) : nullptr;
  ShowRewards(items, set ? RewardsOf(*set) : RewardList());
  const bool is_taken = Player().GetDBStaticValue(Protocol::Daily_SevenDayLoginAward) == 1;
  SetShown(btnGet, set && !is_taken);
  SetShown(objGot, is_taken);
}

void CanvasDailyLogon::OnClickGet() {
  // Hidden before the request goes out, so a second click can't send another.
  SetShown(btnGet, false);
  SignInRequests::SendSevenDayLoginAwardReq();
}

void DailyLogonMgr::Show() { rootCanvas.Open(object())->LoadUI(); }
void DailyLogonMgr::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(CanvasDailyLogon, Component, items, btnGet, objGot, LoadUI, LoadItems, OnClickGet)
MEMBERS(DailyLogonMgr, Component, rootCanvas, Show, DestroyCanvas)
