/*
 * Lists the day's stamina gifts and claims them. Each cell holds its table row and shows one of
 * four looks, depending on what WindowOf says about that gift. The free and the paid claim send
 * the same request and differ only in its flag; the reply refreshes the cells and the lobby's
 * hint.
 */
#include "features/activities/rewards/get_stamina_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/activity_requests.h"
#include "features/activities/hints/timed_hints.h"
#include "foundation/language_text.h"
#include "tables/stamina_claims.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kTooFewDiamondsBox = 302;

// The minutes are split into two digits to keep the leading zero: 12 and 5 give "12:05". The hour
// isn't padded.
std::string ClockTime(int32_t hour, int32_t minute) { return Format("{0}:{1}{2}", hour, minute / 10, minute % 10); }

}  // namespace

void GetStaminaItem::Init(uint32_t id) {
  curData = GetStaminaStaticDataSingleton::Instance()->GetStaticData(id);
  // An id without a row hides the cell, and UpdateState then leaves it alone.
  SetShown(this, bool(curData));
  if (!curData) return;
  SetText(priceText, Format("x{0}", curData->m_uSinglePrice));
  SetText(timeText, ClockTime(curData->m_uStartHour, curData->m_uStartMin) + " – " +
                        ClockTime(curData->m_uEndHour, curData->m_uEndtMin));
  UpdateState();
}

void GetStaminaItem::UpdateState() {
  if (!curData) return;
  const StaminaWindow window = WindowOf(*curData);
  SetShown(undoneObj, window == StaminaWindow::NotYet);
  SetShown(getObj, window == StaminaWindow::Open);
  SetShown(signObj, window == StaminaWindow::Passed);
  SetShown(hasGetObj, window == StaminaWindow::Taken);
}

void GetStaminaItem::OnUndoneClick() { ShowHint("errortips10004"); }
void GetStaminaItem::OnGetClick() { ActivityRequests::GetStaminaReq(curData->m_uId, false); }

void GetStaminaItem::OnSignClick() {
  // Having exactly the price is enough. With less, a message box opens and no request is sent.
  if (Player().RoleInfo->diamond < curData->m_uSinglePrice) return MessageBoxMgr::Instance()->Show(kTooFewDiamondsBox);
  ActivityRequests::GetStaminaReq(curData->m_uId, true);
}

void GetStaminaPanel::Show() {
  if (rootCanvas) return;
  auto screen = rootCanvas.Open(object());
  const auto gifts = GetStaminaStaticDataSingleton::Instance()->GetDataList();
  // One amount stands for the whole list and is taken from the first gift.
  SetText(screen->staminaCountText, gifts.empty() ? "" : std::to_string(gifts[0]->m_uStamina));
  // Cells count from 0 and ids from 1, so the table's ids must run from 1 without gaps.
  FillCells(screen->getItemList, gifts.size(), [](GetStaminaItem& cell, size_t i) { cell.Init(uint32_t(i) + 1); });
}

void GetStaminaPanel::DestroyCanvas() { rootCanvas.Close(); }

void GetStaminaPanel::UpdateItemState() {
  if (!rootCanvas) return;
  for (const auto& cell : rootCanvas->getItemList) cell->UpdateState();
}

// The reply's values aren't needed, as each cell works out its state anew.
void GetStaminaPanel::GetStaminaRes(uint32_t, uint32_t) {
  UpdateItemState();
  StaminaHintMgr::Instance()->ResetStaminaGetHint();
}

MEMBERS(GetStaminaItem, Component, curData, priceText, timeText, undoneObj, getObj, signObj, hasGetObj, Init,
        UpdateState, OnUndoneClick, OnGetClick, OnSignClick)
MEMBERS(GetStaminaCanvas, Component, staminaCountText, getItemList)
MEMBERS(GetStaminaPanel, Component, rootCanvas, Show, DestroyCanvas, UpdateItemState, GetStaminaRes)
