// Presents a hero on a stage as the lobby's screens do: in his pose, with the effects of his body and skin, and with
// his greeting. Stands beside a ModelStage.
#pragma once

#include "engine/component.h"

class ModelStage;

class HeroPresenter : public Component {
 public:
  void Show(uint32_t heroId, uint32_t skinIndex);

  void LoadOpeningAudio(uint32_t heroId);

 private:
  Live<Object> audioObject;  // the sounds of his voice
};

// Turns the model on the stage while the pointer drags over it.
class DragArea : public Component {
 public:
  void OnDrag(const PointerEvent& event) override;

  Live<ModelStage> stage;
  float moveParameter = 1;  // degrees for each pixel
};

// Beside a ModelStage: gives it a picture of 1920 by 1080, smoothed if the settings ask for that.
class HeroSkinAntiAliasingSetting : public Component {
 public:
  void Awake() override;
};
