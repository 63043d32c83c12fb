// Covers the screen while an answer is awaited. Input is blocked at once; the spinner appears after a delay, so that
// fast answers never flash one. Calls aren't counted: one Hide ends them all.
#pragma once

#include "engine/graphic.h"
#include "ui/renewed_screen.h"

class CanvasWaitingRes : public Component {
 public:
  Live<Object> m_Panel;  // the spinner
};

class WaitingResMgr : public SingletonSmart<WaitingResMgr> {
 public:
  void Show(float delay);
  void ShowImmediate();
  void Hide();
  bool IsShow() const;
  void Awake() override;

  RenewedScreen<CanvasWaitingRes> canvas{"WaitingRes"};
};

class CanvasWaitingInfinite : public CanvasWaitingRes {
 public:
  Live<Image> m_Img;
};

// The same with a picture, while the endless mode prepares what comes next.
class WaitingInfiniteMgr : public SingletonSmart<WaitingInfiniteMgr> {
 public:
  void Show(float delay);
  void ShowImmediate();
  void Hide();
  bool IsShow() const;
  void Awake() override;

  OwnedScreen<CanvasWaitingInfinite> canvas{"WaitingInfinite"};
};
