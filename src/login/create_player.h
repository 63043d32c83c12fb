// Where a new player gets a name.
#pragma once

#include "engine/text_field.h"
#include "foundation/singleton_smart.h"

// The random button only fills the field; a request is sent by OnCreatePlayerClick, and not again
// once m_bCreateSuccess is set.
class Canvas;

class UILogic_CreatePlayer : public SingletonSmart<UILogic_CreatePlayer> {
 public:
  void OnRandomNameClick();
  void OnNameTyped();
  void OnCreatePlayerClick();
  void GoToNextScene();
  void Awake() override;

  Live<TextField> m_PlayerName;
  Live<Canvas> m_Canvas;
  uint32_t icon_id = 1;
  bool m_bCreateSuccess = false;
};
