// The event's phone call, paid with phone coins. It rings for two seconds, in which hanging up costs nothing.
#pragma once

#include "foundation/singleton_smart.h"
#include "ui/owned_screen.h"

class Text;

class EventPhoneCanvas : public Component {
 public:
  void OnBackClick();
  void OnStartCallClick();
  void OnStopCallClick();

  Live<Text> itemCountText, priceText;
  Live<Object> stopCallBtn, callingPanel;
};

class EventPhoneMgr : public SingletonSmart<EventPhoneMgr> {
 public:
  void Show();
  void DestroyCanvas();  // hangs up
  void UpdateItemCount();
  void StartCall();
  void SendCallMsg();
  void StopCall();
  void CallRes();  // the phone takes over
  void Awake() override;

  OwnedScreen<EventPhoneCanvas> rootCanvas{"EventPhone", [this] { UpdateItemCount(); }};
  int32_t callPriceLimit = 0;

 private:
  void StopRinging();
};
