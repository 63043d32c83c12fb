/*
 * Runs two screen covers, one plain and one with a picture. Show obtains the canvas and hands it
 * to Cover, which hides the panel and arranges for ShowImmediate to reveal it. The picture version
 * then sets its image from a config row.
 */
#include "ui/waiting_res_mgr.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/sprite.h"
#include "tables/game_config.h"
#include "ui/fill.h"

namespace {

// Both indicators cover the screen at once and show their spinner after the delay, counted from the last call.
template <class Mgr>
void Cover(Mgr& mgr, CanvasWaitingRes& screen, float delay) {
  screen.object()->SetActive(true);
  screen.m_Panel->SetActive(false);
  // Drops the reveal that an earlier call left pending: Show(2) followed a second later by Show(2)
  // reveals the panel at second 3, not 2.
  mgr.CancelInvoke();
  if (delay > 0)
    mgr.Invoke(&Mgr::ShowImmediate, delay);
  else
    mgr.ShowImmediate();
}

}  // namespace

void WaitingResMgr::Awake() { SetInstance(this, false); }
void WaitingResMgr::Show(float delay) {
  if (CanvasWaitingRes* screen = canvas.Renew(object())) Cover(*this, *screen, delay);
}
void WaitingResMgr::ShowImmediate() {
  // The delayed call may come when the canvas no longer exists.
  if (canvas) canvas->m_Panel->SetActive(true);
}
void WaitingResMgr::Hide() { SetShown(canvas.get(), false); }
// True from the moment the screen is covered, even while the panel still waits for its delay.
bool WaitingResMgr::IsShow() const { return canvas && canvas->object()->IsActiveSelf(); }

void WaitingInfiniteMgr::Awake() { SetInstance(this, false); }
void WaitingInfiniteMgr::Show(float delay) {
  CanvasWaitingInfinite* screen = canvas.Open(object());
  if (!screen) return;
  Cover(*this, *screen, delay);
  auto picture = GameConfigStaticDataSingleton::Instance()->GetStaticData("SLevelWaitingPic");
  if (!screen->m_Img) return;
  if (picture)
    screen->m_Img->SetSprite(
        SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType("UI/AbyssLoading/" + picture->m_strValue));
  // Without a row the image keeps its sprite; without any sprite it is hidden, so that no blank
  // rectangle covers the screen.
  SetShown(screen->m_Img, bool(screen->m_Img->sprite()));
}
void WaitingInfiniteMgr::ShowImmediate() {
  if (canvas) canvas->m_Panel->SetActive(true);
}
void WaitingInfiniteMgr::Hide() { SetShown(canvas.get(), false); }
bool WaitingInfiniteMgr::IsShow() const { return canvas && canvas->object()->IsActiveSelf(); }

MEMBERS(CanvasWaitingRes, Component, m_Panel)
MEMBERS(WaitingResMgr, Component, Show, ShowImmediate, Hide, IsShow, canvas)
MEMBERS(CanvasWaitingInfinite, CanvasWaitingRes, m_Img)
MEMBERS(WaitingInfiniteMgr, Component, Show, ShowImmediate, Hide, IsShow, canvas)
