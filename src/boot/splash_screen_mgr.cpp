/*
 * Puts a splash before the login: while m_bshowSplash is set, ShowSplash builds the canvas, and
 * SplashScreenCanvas removes it after Time seconds and calls Init. Init starts the login and
 * clears the flag, so the next ShowSplash skips the splash unless ShowSplashAgain was called.
 */
#include "boot/splash_screen_mgr.h"

#include "boot/launcher_host.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/canvas.h"
#include "engine/template.h"

void SplashScreenMgr::Awake() { SetInstance(this, false); }

void SplashScreenMgr::ShowSplash() {
  if (m_bshowSplash)
    LoadingCanvas(DefaultCanvasName, object());
  else
    Init();
}

void SplashScreenMgr::Init() {
  LauncherHost::Current().StartLogin();
  m_bshowSplash = false;
}

void SplashScreenMgr::ShowSplashAgain() { m_bshowSplash = true; }

Object* SplashScreenMgr::LoadingCanvas(const std::string& name, Object* parent) {
  m_strCanvasName = name;
  // The name "Main" loads "_Prefabs/UI/SplashScreen/CanvasMain" plus the extension. The template
  // must contain a Canvas, as the next line uses it unchecked.
  Object* screen = LoadTemplate("_Prefabs/UI/SplashScreen/Canvas" + name + kTemplateExtension)->Make(parent);
  screen->FirstBelow<Canvas>()->m_camera = renderCamera;
  for (CanvasScaler* scaler : screen->AllBelow<CanvasScaler>()) {
    scaler->m_referenceResolution = {standard_width, standard_height};
    scaler->Fit();
  }
  return screen;
}

void SplashScreenCanvas::Start() { Invoke(&SplashScreenCanvas::End, Time); }

void SplashScreenCanvas::End() {
  Destroy(object());
  SplashScreenMgr::Instance()->Init();
}

MEMBERS(SplashScreenMgr, Component, m_bshowSplash, DefaultCanvasName, m_strCanvasName, renderCamera, standard_width,
        standard_height, ShowSplash, Init, ShowSplashAgain, LoadingCanvas, Awake)
MEMBERS(SplashScreenCanvas, Component, Time, Start, End)
