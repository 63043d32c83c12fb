/*
 * Switches a widget between offering free stamina and announcing the next window. Upcoming picks
 * the window, Await stores it as curTimeData or nextTimeData, and SwitchState shows the matching
 * pieces and sets the flag that tells Update what to wait for. Changes of the account and the
 * answer to a claim lead to the same SwitchState. The windows are loaded in Awake, and without one
 * Await does nothing.
 */
#include "lobby/currency/free_stamina_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/message_send.h"
#include "dispatch/requests/resource_requests.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/opening_hours.h"
#include "ui/fill.h"

namespace {

// In minutes of the day. Both the first and the last minute belong to a window.
uint32_t StartOf(const FreeStaminaStaticData& window) { return window.m_StartHour * 60 + window.m_StartMinute; }
uint32_t EndOf(const FreeStaminaStaticData& window) { return window.m_EndHour * 60 + window.m_EndMinute; }
uint32_t Now() { return uint32_t(MinuteOfDay(TimeMgr::Instance()->GetCurDateTime())); }

// 750 gives 12:30 and 545 gives 9:05, as only the minutes are padded.
std::string ClockText(uint32_t minutes) { return Format("{0}:{1:D2}", minutes / 60, minutes % 60); }

bool IsOpen(const FreeStaminaStaticData& window) {
  const uint32_t now = Now();
  return StartOf(window) <= now && now <= EndOf(window);
}

bool CanClaim(const FreeStaminaStaticData& window) {
  return IsOpen(window) && HeroUnlockHelper::IsGoodsUnLock(AccountData::Instance()->FreeStaminaGetInfo, window.m_Index);
}

}  // namespace

void FreeStaminaMgr::Awake() {
  SetInstance(this, false);
  HideAll();
  HideContent();
  timeDataList = FreeStaminaStaticDataSingleton::Instance()->GetStaticDataList();
  const auto look_again = [this] {  // unless the widget shows that window already
    Window window = Upcoming();
    // Without this test, each change of the account would bring the same tip back for another
    // waitCloseTime.
    if (window && (CanClaim(*window) || needUpdateClose || window != nextTimeData)) Await(window);
  };
  AccountChanged().renewed.Add(this, look_again);
  AccountChanged().statistic.Add(this, [look_again](uint32_t type) {
    if (type == Protocol::Daily_Stamina_Award_Info) look_again();
  });
}

void FreeStaminaMgr::OnEnable() { Await(Upcoming()); }

void FreeStaminaMgr::Update() {
  // Both flags start false, and SwitchState sets one only after it has used the window that
  // belongs to it, so no null window is read here.
  if (needUpdateShow ? CanClaim(*nextTimeData) : needUpdateClose && !IsOpen(*curTimeData)) Await(Upcoming());
}

// With windows from 12:00 to 14:00 and 18:00 to 20:00, 15:00 gives the second, as the first is
// over. 21:00 finds none and falls back to the first, which stands for tomorrow's.
FreeStaminaMgr::Window FreeStaminaMgr::Upcoming() const {
  for (Window window : timeDataList)
    if (Now() < StartOf(*window) || CanClaim(*window)) return window;
  return timeDataList.empty() ? nullptr : timeDataList[0];
}

void FreeStaminaMgr::Await(Window window) {
  if (!window) return;
  const bool can_claim = CanClaim(*window);
  (can_claim ? curTimeData : nextTimeData) = window;
  SwitchState(can_claim ? eState::Stamina : eState::Time);
}

void FreeStaminaMgr::SwitchState(eState state) {
  HideAll();
  // A hiding still due from an earlier Time state would otherwise take the claim off the screen.
  CancelInvoke(&FreeStaminaMgr::HideContent);
  if (state == eState::Stamina) {
    // Set before the claim is made, so that GetFreeStaminaRes can switch straight to Time.
    nextTimeData = FreeStaminaStaticDataSingleton::Instance()->GetStaticData(curTimeData->m_Index + 1);
    SetText(textStaminaTip, LanguageText("FreeStaminaGet"));
    SetShown(textStaminaTip, true);
    SetShown(claimButton, true);
  } else if (state == eState::Time) {
    // If no row follows curTimeData, the day's first window is announced.
    if (!nextTimeData) nextTimeData = timeDataList[0];
    SetText(textTimeTip,
            LanguageText("FreeStaminaTime", ClockText(StartOf(*nextTimeData)), ClockText(EndOf(*nextTimeData))));
    SetShown(textTimeTip, true);
    Invoke(&FreeStaminaMgr::HideContent, waitCloseTime);
  }
  // None leaves the flags alone, so a wait that has begun goes on.
  if (state != eState::None) {
    needUpdateShow = state == eState::Time;
    needUpdateClose = state == eState::Stamina;
  }
  SetShown(m_Content, true);
}

void FreeStaminaMgr::HideAll() {
  SetShown(textTimeTip, false);
  SetShown(textStaminaTip, false);
  SetShown(claimButton, false);
}

void FreeStaminaMgr::HideContent() { SetShown(m_Content, false); }

void FreeStaminaMgr::OnGetStaminaClick() {
  ResourceRequests::GetFreeStaminaReq();
  MessageSend::WaitForAnswer(Protocol::PID_GET_STAMINA_REQ);
}

void FreeStaminaMgr::GetFreeStaminaRes() { SwitchState(eState::Time); }

MEMBERS(FreeStaminaMgr, Component, m_Content, textTimeTip, textStaminaTip, claimButton, waitCloseTime, timeDataList,
        curTimeData, nextTimeData, needUpdateShow, needUpdateClose, SwitchState, HideAll, HideContent,
        OnGetStaminaClick, GetFreeStaminaRes)
