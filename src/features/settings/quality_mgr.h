// Shows the two picture qualities side by side and marks the one in use. Any tap closes it.
#pragma once

#include "engine/graphic.h"
#include "ui/owned_screen.h"

class QualityCanvas : public Component {
 public:
  void Preshow();
  void Awake() override;

  Live<Object> leftHighLight_obj, rightHighLight_obj;
  Live<Text> left_text, right_text;
};

class QualityMgr : public SingletonSmart<QualityMgr> {
 public:
  void Show(bool bShow);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<QualityCanvas> _canvas{"QualityImage"};
};
