// The battlefield's environment: a piece on the screen, made below this object, and an effect on the field.
#pragma once

#include "foundation/singleton_smart.h"

namespace Protocol {
enum eEnvironmentType : int32_t;
}

class EnvStatic : public SingletonSmart<EnvStatic> {
 public:
  void CreateEnv(Protocol::eEnvironmentType eType);  // without showing it yet
  void ShowEnv();
  void ShowVFX();
  void HideAll();  // the field's effect
  // Shows the environment's card while its piece is pressed.
  void ShowScroll();
  void HideScroll();

  void Awake() override;

  Protocol::eEnvironmentType m_CurType{};  // also the id of its card
  Live<Object> m_VFXContainer;
};
