/*
 * Lists the online-time rewards under a bar of today's minutes and sends the claim of a row.
 * UpdateOnlineShow does the drawing from ActivityMgr and the table, so opening the screen and the
 * answer to a claim both go through it.
 */
#include "features/activities/rewards/time_bonus_panel.h"

#include "dispatch/requests/activity_requests.h"
#include "features/activities/hub/activity_mgr.h"
#include "foundation/language_text.h"
#include "tables/daily_tasks.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/item_receive_mgr.h"

void TimeBonusItem::Init(RowRef<TimeBonusStaticData> tbs) {
  curData = tbs;
  ShowClaim({.title = LanguageText("EventNote02", tbs->m_uTimeSession),
             .count = uint32_t(std::max(ActivityMgr::Instance()->CurOnlineTime(), 0)),
             .target = uint32_t(tbs->m_uTimeSession),
             .is_claimed = OnlineAwards::IsClaimed(*tbs),
             .rewards = RewardsOf(tbs->m_ListItemData)});
}

void TimeBonusItem::OnGetClick() { ActivityRequests::GetOnlineBonus(curData->m_uId); }

void TimeBonusPanel::Show() {
  SetText(rootCanvas.Open(object())->titleText, LanguageText("EventNote01"));
  UpdateOnlineShow();
}

void TimeBonusPanel::DestroyCanvas() { rootCanvas.Close(); }

void TimeBonusPanel::UpdateOnlineShow() {
  if (!rootCanvas) return;
  const ActivityMgr& centre = *ActivityMgr::Instance();
  // Capped for display: 130 minutes of 120 read 120/120. Without a target above 0 the bar is shown
  // full, which avoids dividing by zero.
  const int32_t most = centre.MaxOnlineTime(), minutes = std::min(centre.CurOnlineTime(), most);
  SetText(rootCanvas->timePgText, Format("{0}/{1}", minutes, most));
  rootCanvas->timePgImage->SetFill(most > 0 ? float(minutes) / float(most) : 1);

  auto awards = TimeBonusStaticDataSingleton::Instance()->GetTimeBonusList();
  // Pairs compare the claimed flag first, and false sorts before true: (false, 3) comes before
  // (true, 1).
  std::ranges::sort(awards, {}, [](auto award) { return std::pair(OnlineAwards::IsClaimed(*award), award->m_uIndex); });
  FillRows<TimeBonusItem>(*rootCanvas->bonusItem, awards.size(),
                          [&](TimeBonusItem& row, size_t i) { row.Init(awards[i]); });
}

void TimeBonusPanel::GetBonusRes(const Gains& gains) {
  UpdateOnlineShow();
  ShowReceived(gains);
}

MEMBERS(TimeBonusItem, ClaimRow, curData, Init, OnGetClick)
MEMBERS(TimeBonusCanvas, Component, titleText, timePgText, timePgImage, bonusItem)
MEMBERS(TimeBonusPanel, Component, rootCanvas, Show, DestroyCanvas, UpdateOnlineShow, GetBonusRes)
