/*
 * Runs the event's paid phone call from the confirmation to the answer. StartCall shows the
 * calling panel, swaps the music for a ring tone and schedules SendCallMsg; until that runs,
 * StopCall can cancel it and no request goes out. CallRes ends the ringing once the call goes
 * through.
 */
#include "features/events/event_phone_mgr.h"

#include "account/account_data.h"
#include "boot/audio/audio_manager.h"
#include "dispatch/requests/phone_requests.h"
#include "engine/graphic.h"
#include "features/events/event_widgets.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr uint32_t kPhoneCoin = 259, kPhoneIntro = 10001;
constexpr int kConfirmCallBox = 682;
constexpr float kRingSeconds = 2;
constexpr char kRingTone[] = "Audio/UI/UI_WaitTel";

}  // namespace

void EventPhoneCanvas::OnBackClick() { EventPhoneMgr::Instance()->DestroyCanvas(); }
void EventPhoneCanvas::OnStopCallClick() { EventPhoneMgr::Instance()->StopCall(); }

void EventPhoneCanvas::OnStartCallClick() {
  MessageBoxMgr::Instance()->Show(kConfirmCallBox, [] {
    // The box can be answered after the manager or its canvas has gone, so the manager is looked
    // up again here and StartCall tests the canvas.
    if (auto phone = EventPhoneMgr::Instance()) phone->StartCall();
  });
}

void EventPhoneMgr::Awake() { SetInstance(this, false); }

void EventPhoneMgr::Show() {
  if (!rootCanvas.Open(object())) return;
  callPriceLimit = int32_t(ConfigValue("CoinCost"));
  SetText(rootCanvas->priceText, std::to_string(callPriceLimit));
  UpdateItemCount();
  PlayIntroOnce("EventPhoneFlag", kPhoneIntro);
}

void EventPhoneMgr::DestroyCanvas() {
  // Must come before Close, since the calling panel that shows whether a call is on belongs to the
  // canvas.
  if (rootCanvas && rootCanvas->callingPanel->IsActiveSelf()) StopCall();
  rootCanvas.Close();
}

void EventPhoneMgr::UpdateItemCount() {
  if (rootCanvas) SetText(rootCanvas->itemCountText, std::to_string(Player().GetItemCount(kPhoneCoin)));
}

void EventPhoneMgr::StartCall() {
  if (!rootCanvas) return;
  // The coins are only compared here; nothing in this class deducts them.
  if (int64_t(Player().GetItemCount(kPhoneCoin)) < callPriceLimit) return ShowHint("Needmorephonecoin");
  SetShown(rootCanvas->stopCallBtn, true);
  SetShown(rootCanvas->callingPanel, true);
  Invoke(&EventPhoneMgr::SendCallMsg, kRingSeconds);
  AudioManager::Instance()->StopBackAudio();
  AudioManager::Instance()->PlaySound(kRingTone);
}

void EventPhoneMgr::SendCallMsg() {
  if (!rootCanvas) return;
  PhoneRequests::EventPhoneCallReq();
  // The request is out and can no longer be cancelled, so the button for hanging up goes.
  SetShown(rootCanvas->stopCallBtn, false);
}

void EventPhoneMgr::StopCall() {
  CancelInvoke(&EventPhoneMgr::SendCallMsg);
  StopRinging();
  BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_Lobby");
}

// Unlike StopCall, this doesn't bring the lobby music back.
void EventPhoneMgr::CallRes() {
  UpdateItemCount();
  StopRinging();
}

void EventPhoneMgr::StopRinging() {
  if (rootCanvas) SetShown(rootCanvas->callingPanel, false);
  AudioManager::Instance()->Stop(kRingTone);
}

MEMBERS(EventPhoneCanvas, Component, itemCountText, priceText, stopCallBtn, callingPanel, OnBackClick, OnStartCallClick,
        OnStopCallClick)
MEMBERS(EventPhoneMgr, Component, rootCanvas, callPriceLimit, Show, DestroyCanvas, UpdateItemCount, StartCall,
        SendCallMsg, StopCall, CallRes)
