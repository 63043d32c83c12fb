/*
 * Fits a canvas to the window at the start and again whenever the window's size changes, and puts
 * canvases on the default sorting layer.
 */
#include "ui/widgets/canvas_helpers.h"

#include "engine/canvas.h"
#include "engine/screen.h"

namespace {

Vector2 WindowSize() { return {float(Screen::Width()), float(Screen::Height())}; }

}  // namespace

void CanvasScalerHelper::Start() { Fit(); }

void CanvasScalerHelper::Update() {
  if (m_window != WindowSize()) Fit();
}

void CanvasScalerHelper::Fit() {
  m_window = WindowSize();
  auto scaler = Get<CanvasScaler>();
  if (!scaler) return;
  // A window of 2560x1080 gives a reference of 2560x1080. One of 1280x960 would give a width of
  // 1440, which is raised to 1920.
  scaler->m_referenceResolution = {std::max(m_window.x * standard_height / m_window.y, standard_width),
                                   standard_height};
  scaler->Fit();
  scaler->m_match = 0;  // this reference always fills the width
}

void CanvasOrderHelper::Start() {
  if (!canvas) canvas = Get<Canvas>();
  if (canvas) canvas->m_sortingLayer = "Default";
}

MEMBERS(CanvasScalerHelper, Component, standard_width, standard_height, Start, Update)
MEMBERS(CanvasOrderHelper, Component, canvas, cName, Start)
