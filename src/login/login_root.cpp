/*
 * Leads from the splash screen to the login screen, with the launcher's singletons doing the work
 * at each stage. LoginStart sets the background, then either asks for the agreement or goes
 * straight on to ClickStartGame, which starts the loading. Init shows the login screen and can be
 * called again, since its canvas is kept in rootCanvas.
 */
#include "login/login_root.h"

#include "boot/expansion/obb_mgr.h"
#include "boot/load_resource_mgr.h"
#include "boot/splash_screen_mgr.h"
#include "engine/canvas.h"
#include "login/login_mgr.h"
#include "ui/loading_canvas_mgr.h"

void LoginRoot::Awake() { SetInstance(this, false); }

void LoginRoot::Start() {
  if (SplashScreenMgr::IsNull()) return;
  if (ObbMgr::Instance()->m_ObbInfo.isObb) SplashScreenMgr::Instance()->m_bshowSplash = false;
  SplashScreenMgr::Instance()->ShowSplash();
}

void LoginRoot::LoginStart() {
  CreateLoginBG(object());
  if (!LoadResourceMgr::Instance()->CheckShowAgreement()) return ClickStartGame();
  LoadResourceMgr::Instance()->ShowProgressCanvas(false);
  LoadResourceMgr::Instance()->ShowAgreement();
}

void LoginRoot::ClickStartGame() {
  LoadResourceMgr::Instance()->ShowProgressCanvas(true);
  LoadResourceMgr::Instance()->StartLoadGame();
}

void LoginRoot::CreateLoginBG(Object* parent) {
  // An earlier background is removed first, so that a repeated LoginStart doesn't stack a second
  // one.
  LoadingCanvasMgr::Instance()->DestroyCanvas(m_goLoginBG, true);
  m_goLoginBG = LoadingCanvasMgr::Instance()->LoadingCanvas("LoginBG", parent);
  m_goLoginBG->SetAsLastSibling();
  m_goLoginBG->FirstBelow<Canvas>()->SetSortingOrder(0);
}

void LoginRoot::Init() {
  if (LoadingCanvasMgr::IsNull()) return;
  if (rootCanvas)
    LoginMgr::Instance()->Show();
  else
    rootCanvas = LoadingCanvasMgr::Instance()->LoadingCanvas("Login", object());  // its LoginMgr starts by itself
}

MEMBERS(LoginRoot, Component, rootCanvas, m_goLoginBG, LoginStart, ClickStartGame, CreateLoginBG, Init, Awake, Start)
