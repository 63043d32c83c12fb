/*
 * Compares the middle picture quality with the other one and marks the side in use. Show opens the
 * canvas, has Preshow fill it from the quality GameDefine currently holds, and then lifts it above
 * the settings screen if that is open. A tap on the canvas goes back through QualityMgr, which
 * closes it.
 */
#include "features/settings/quality_mgr.h"

#include "engine/canvas.h"
#include "features/settings/config_mgr.h"
#include "foundation/game_define.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/pointer/event_trigger_listener.h"

void QualityCanvas::Awake() {
  EventTriggerListener::Get(object())->onClick = [](Object*) { QualityMgr::Instance()->DestroyCanvas(); };
}

void QualityCanvas::Preshow() {
  // Any quality other than middle counts as the right side, so exactly one highlight is on.
  const bool is_middle = GameDefine::Instance()->CurQua == ScrQuaEnum::middle;
  SetShown(leftHighLight_obj, is_middle);
  SetShown(rightHighLight_obj, !is_middle);
  SetText(left_text, LanguageText(is_middle ? "GraphicQualityL" : "GraphicQualityH"));
  SetText(right_text, LanguageText(is_middle ? "GraphicQualityN1" : "GraphicQualityN2"));
}

void QualityMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}

void QualityMgr::Show(bool bShow) {
  if (!bShow) return DestroyCanvas();
  // Preshow and the sorting below run only when Open returns true.
  if (!_canvas.Open(object())) return;
  _canvas->Preshow();
  // The settings lie above all ordinary screens, and it is they that open this one.
  if (const ConfigMgr* settings = ConfigMgr::Instance(); settings && settings->rootCanvas)
    LoadingCanvasMgr::Instance()->SetAllCanvas(_canvas->object(),
                                               settings->rootCanvas->Get<Canvas>()->SortingOrder() + 1);
}

void QualityMgr::DestroyCanvas() { _canvas.Close(); }

MEMBERS(QualityCanvas, Component, leftHighLight_obj, rightHighLight_obj, left_text, right_text, Preshow)
MEMBERS(QualityMgr, Component, _canvas, Show, DestroyCanvas)
