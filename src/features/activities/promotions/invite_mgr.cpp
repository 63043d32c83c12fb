/*
 * Shows an invitation screen with fixed progress and a help window, and saves the picture of its
 * code after a long press. The press handlers only set flags; Update measures the time between
 * them. InviteMgr owns the screen, and Back_Onclick closes it through that.
 */
#include "features/activities/promotions/invite_mgr.h"

#include "engine/format.h"
#include "engine/sprite.h"
#include "engine/world.h"
#include "foundation/scene_tools.h"
#include "ui/fill.h"

namespace {

constexpr int kInvited = 3, kToInvite = 100;

}  // namespace

void CanvasInvitation::Start() {
  ShowQRCode();
  SetProgress();
}

void CanvasInvitation::SetProgress() {
  // The cast comes before the division, which in integers would give 0 instead of 0.03.
  rect_Progress->SetFill(float(kInvited) / kToInvite);
  SetText(txt_Divide, Format("{0}/{1}", kInvited, kToInvite));
}

void CanvasInvitation::ShowQRCode() {}
void CanvasInvitation::Award_Onclick() {}
void CanvasInvitation::Cope_Onclick() {}
void CanvasInvitation::HelpWord_Onclick() { SetShown(UIFrame, true); }
void CanvasInvitation::CloseHelpWord_Onclick() { SetShown(UIFrame, false); }
void CanvasInvitation::Back_Onclick() { InviteMgr::Instance()->DestroyCanvas(); }

void CanvasInvitation::QRCode_OnPress() {
  isPress = true;
  isUp = false;
}

void CanvasInvitation::QRCode_OnUp() {
  isPress = false;
  isUp = true;
}

void CanvasInvitation::Update() {
  // Letting go early resets the time, so short presses don't add up.
  if (!isPress || isUp) return void(curDelayTime = 0);
  curDelayTime += World::Current().clock.delta;
  if (curDelayTime < delayTime) return;
  // Update now takes the hold as ended, though the finger may still be down; only the next
  // QRCode_OnPress clears isUp.
  isUp = true;  // one hold saves once
  GameTools::SavePhoto(rimg_QRCode->sprite()->ToJpeg());
}

void InviteMgr::Awake() { SetInstance(this, false); }
void InviteMgr::Show() { rootCanvas.Open(object()); }
void InviteMgr::DestroyCanvas() { rootCanvas.Close(); }

MEMBERS(CanvasInvitation, Component, rimg_QRCode, rect_Progress, txt_Divide, UIFrame, isPress, isUp, delayTime,
        curDelayTime, SetProgress, HelpWord_Onclick, CloseHelpWord_Onclick, Back_Onclick, QRCode_OnPress, QRCode_OnUp,
        ShowQRCode, Award_Onclick, Cope_Onclick)
MEMBERS(InviteMgr, Component, rootCanvas, Show, DestroyCanvas)
