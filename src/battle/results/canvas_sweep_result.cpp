/*
 * Points the canvas at the shared render camera and plays the sound when the frame wakes, skipping
 * either step while its manager doesn't exist.
 */
#include "battle/results/canvas_sweep_result.h"

#include "boot/audio/audio_helper.h"
#include "engine/camera.h"
#include "engine/canvas.h"
#include "ui/loading_canvas_mgr.h"

void CanvasSweepResult::Awake() {
  SetInstance(this, false);
  mCanvas = Get<Canvas>();
  if (auto screens = LoadingCanvasMgr::Instance()) mCanvas->m_camera = screens->renderCamera;
  if (auto sounds = AudioHelper::Instance()) sounds->LotteryEnd();
}

MEMBERS(CanvasSweepResult, Component, mCanvas)
