/*
 * Opens a sign-in screen on F5 and sends the sign request from its button. The manager owns the
 * screen, so the canvas closes itself through DailySignMgr rather than directly.
 */
#include "features/activities/sign_ins/daily_sign_mgr.h"

#include "dispatch/requests/sign_in_requests.h"
#include "engine/input.h"
#include "engine/routine_value.h"
#include "features/situation.h"
#include "ui/fill.h"

void DailySignCanvas::OnDrawClick() { SignInRequests::SendDailySignReq(); }
void DailySignCanvas::ClosePanel() { DailySignMgr::Instance()->DestroyCanvas(); }

void DailySignMgr::Awake() { SetInstance(this, false); }
void DailySignMgr::OnDrawClick() { SignInRequests::SendDailySignReq(); }
void DailySignMgr::DestroyCanvas() { rootCanvas.Close(); }

// Not in a forced tutorial, whose tips would cover the button that closes this screen.
void DailySignMgr::Update() {
  if (Input::IsPressed(Key::F5) && !InForcedTutorial()) ShowPanel();
}

void DailySignMgr::ShowPanel() {
  // The pages are set after each Open, so a repeated press returns to page 0.
  auto screen = rootCanvas.Open(object());
  SetShown(screen->rootObj, true);
  SetShown(screen->page0, true);
  SetShown(screen->page1, false);
}

Routine DailySignMgr::AsynPage2() {
  co_await Seconds{0.1f};
  // The screen may have been closed during the wait, so it is checked only now.
  if (rootCanvas) SetShown(rootCanvas->page2, true);
}

MEMBERS(DailySignCanvas, Component, rootObj, page0, page1, page2, OnDrawClick, ClosePanel)
MEMBERS(DailySignMgr, Component, rootCanvas, ShowPanel, OnDrawClick, DestroyCanvas, AsynPage2)
