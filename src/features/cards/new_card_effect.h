// Presents a card that the player has just been awarded.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct DBScrollInfo;
}

class ScrollCardBase;
class Text;

// The screen holds no card data of its own; the manager fills it after opening it.
class GetNewCardEffectCanvas : public Component {
 public:
  void DestoryCanvas();
  void Awake() override;

  List<Live<ScrollCardBase>> m_ScrollShow;
  Live<Text> m_CardName, m_textCardCount;
};

class GetNewCardEffectMgr : public SingletonSmart<GetNewCardEffectMgr> {
 public:
  // With a null `ScrollInfo` or an id that has no card row, nothing opens.
  void Show(Ref<Protocol::DBScrollInfo> ScrollInfo);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<GetNewCardEffectCanvas> rootCanvas{"GetNewCardEffect"};
};
