// A side's pet. It has no hit points and no position; its model appears only while it uses a skill.
#pragma once

#include "battle/scene/fighters/fighter.h"

namespace Protocol {
struct FairyInfo;
}

class Pet : public Fighter {
 public:
  void InitPetAttr(Ref<Protocol::FairyInfo> info);
  void InitStateMgr(bool bFriend);
  void OnBorn(uint32_t uiPos, bool bBattleStart);  // a pet has no entrance
  void FadeIn();
  void FadeOut();
  std::string GetName() const;  // always empty

  Ref<Protocol::FairyInfo> m_PetAttr;
};
