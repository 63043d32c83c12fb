/*
 * Runs the seven-day sign-in: picks the running group of days, draws its cells, sends the sign
 * request and passes the player on to the month sign-in. Awake chooses the group and its days
 * once, and the later steps read that list; ShowDays does the drawing. Two flags share a name:
 * canSignToday of DailySignHintMgr belongs to these seven days, that of Player() to the month
 * sign-in. After a sign or on closing, the month's flag decides whether the player is sent there.
 */
#include "features/activities/sign_ins/daily_sign_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/sign_in_requests.h"
#include "engine/sprite.h"
#include "features/activities/hints/reward_hints.h"
#include "features/activities/hub/operation_activity_mgr.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/statistics.h"
#include "tables/currencies.h"
#include "tables/heroes.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"

namespace {

// The last row that runs now; the table's first row is never chosen.
RowRef<SignGroupStaticData> RunningSignGroup() {
  const auto groups = SignGroupStaticDataSingleton::Instance()->GetDataList();
  // The test comes before the decrement, so three groups are tried as 2, then 1; an empty table or
  // a single row gives no pass at all.
  for (size_t i = groups.size(); i-- > 1;) {
    const std::optional<DateTime> start = DateTime::Read(groups[i]->m_strStartTime);
    const DateTime now = TimeMgr::Instance()->GetCurDateTime();
    // m_uLastTime is in hours: 48 adds 172800 seconds. The start belongs to the span, the end
    // doesn't.
    if (start && *start <= now && now < *start + groups[i]->m_uLastTime * 3600.0) return groups[i];
  }
  return nullptr;
}

RowRef<HeroStaticData> HeroOfItem(uint32_t id) {
  auto item = ItemRow(id);
  return item ? HeroRow(item->m_uiHeroId) : nullptr;
}

}  // namespace

void DailySignItem::Init(uint32_t id, std::string count, bool hasGet) {
  itemShow->Init(id, std::move(count), "");
  SetHasGetTip(hasGet);
}

void DailySignItem::SetHasGetTip(bool show) { SetShown(hasGetObj, show); }

void DailySignsCanvas::OnSignClick() { DailySignPanel::Instance()->OnSignClick(); }
void DailySignsCanvas::OnToggleClick(int32_t index) { DailySignPanel::Instance()->OnToggleClick(index); }

void DailySignsCanvas::OnCloseClick() {
  if (Player().canSignToday) return OnToggleClick(0);
  DailySignPanel::Instance()->DestroyCanvas();
}

void DailySignsCanvas::LoadHeroIcon(uint32_t heroId) {
  auto hero = HeroRow(heroId);
  SetShown(heroObj, bool(hero));
  if (!hero) return;
  SetPicture(imgSmall, HeroIconMgr::GetSprite_Small_Default(heroId));
  ShowOne(listObjSmallRarity, size_t(hero->m_eColor) - 1);
}

uint32_t DailySignPanel::GetBonusItemId(eSignBonusType type, uint32_t id) {
  if (type != eSignBonusType::Currency) return id;
  auto currency = CurrencyStaticDataSingleton::Instance()->GetStaticData(id);
  return currency ? currency->m_uiItemID : 0;
}

void DailySignPanel::Awake() {
  SetInstance(this, false);
  // The days must be loaded before UpdateDailySign, which takes an empty list as nothing to sign.
  // Without a running group the list stays empty and the sign-in closed.
  signGroupData = RunningSignGroup();
  if (signGroupData) signBonusDataList = SignBonusStaticDataSingleton::Instance()->GetDataList(signGroupData->m_uGroup);
  UpdateDailySign();
}

void DailySignPanel::Start() { BaseHitFunc::SetLobbyActivityHint(); }
void DailySignPanel::SetRootTransform(Object* root) { m_PanelRoot = root; }

bool DailySignPanel::IsOpenToday() const {
  return !signBonusDataList.empty() && IsBeforeToday(Protocol::ActivitySignTime) &&
         !DailySignHintMgr::Instance()->isSignOver();
}

void DailySignPanel::UpdateDailySign() {
  if (IsOpenToday()) DailySignHintMgr::Instance()->canSignToday = true;
}

void DailySignPanel::Show(bool isAutoShow) {
  // An open screen is left alone, and isAutoShow keeps the value it was opened with.
  if (rootCanvas) return;
  this->isAutoShow = isAutoShow;
  if (rootCanvas.Open(m_PanelRoot)) ShowDays(IsOpenToday());
}

void DailySignPanel::ShowDays(bool can_sign) {
  DailySignHintMgr& hint = *DailySignHintMgr::Instance();
  hint.canSignToday = can_sign;
  hint.SetDailySignVisible();
  DailySignsCanvas& screen = *rootCanvas.get();
  SetText(screen.txtBtn, LanguageText(can_sign ? "SignButtonText01" : "SignButtonText02"));
  SetShown(screen.txtBtn->object()->parent(), can_sign);

  // Positions count from 0: after two signs, cells 0 and 1 are marked as got and cell 2, the third
  // day, is today's. A negative count becomes 0 before the cast.
  const size_t days = signBonusDataList.size(), signs = size_t(std::max(hint.signCount(), 0));
  // Hidden first, since only the last day's cell can show it again, and just when its item has a
  // hero.
  SetShown(screen.heroObj, false);
  FillCells(screen.signItemList, days, [&](DailySignItem& cell, size_t i) {
    const SignBonusStaticData& day = *signBonusDataList[i];
    const uint32_t item = GetBonusItemId(day.m_eBonusType, day.m_uBonusId);
    SetText(cell.dayText, LanguageText("SignDay", i + 1));
    SetShown(cell.todayObj, can_sign && i == signs);
    cell.Init(item, std::to_string(day.m_uBonusNum), i < signs);
    if (auto hero = i + 1 == days ? HeroOfItem(item) : nullptr) screen.LoadHeroIcon(hero->m_uiID);
  });
}

void DailySignPanel::DestroyCanvas() {
  if (!rootCanvas) return;
  // The lobby may already be gone; it is told only when the screen was shown with isAutoShow.
  if (auto lobby = UI_LobbyEvent::Instance(); lobby && isAutoShow) lobby->UpdateHeroTalk();
  rootCanvas.Close();
}

void DailySignPanel::OnSignClick() {
  if (DailySignHintMgr::Instance()->canSignToday) return SignInRequests::SendActivitySignReq();
  rootCanvas->OnCloseClick();
}

void DailySignPanel::OnToggleClick(int32_t index) {
  // Here DailySign is the tab of the month sign-in, and SevenWelfare the one of these seven days.
  OperationActivityMgr::Instance()->Show(
      index != 0 ? OperationActivityType::SevenWelfare : OperationActivityType::DailySign, false);
}

void DailySignPanel::ActicitySignRes() {
  // The flag falls even without a screen, and the hint is refreshed on both paths: directly when
  // closed, through ShowDays when open.
  DailySignHintMgr::Instance()->canSignToday = false;
  if (!rootCanvas) return DailySignHintMgr::Instance()->SetDailySignVisible();
  ShowDays(false);
  if (Player().canSignToday) OnToggleClick(0);
}

MEMBERS(DailySignItem, Component, dayText, hasGetObj, todayObj, itemShow, Init, SetHasGetTip)
MEMBERS(DailySignsCanvas, Component, txtBtn, signItemList, heroObj, imgSmall, listObjSmallRarity, OnSignClick,
        OnCloseClick, OnToggleClick, LoadHeroIcon)
MEMBERS(DailySignPanel, Component, rootCanvas, signGroupData, signBonusDataList, m_PanelRoot, isAutoShow,
        GetBonusItemId, UpdateDailySign, SetRootTransform, Show, DestroyCanvas, OnSignClick, OnToggleClick,
        ActicitySignRes)
