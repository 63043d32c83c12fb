// The frame of a sweep's result: announces it with a sound. The sweep panels fill the rest.
#pragma once

#include "foundation/singleton_smart.h"

class Canvas;

class CanvasSweepResult : public SingletonSmart<CanvasSweepResult> {
 public:
  void Awake() override;

  Live<Canvas> mCanvas;
};
