// The price tag of a hero in the shop's first currency. No screen shows one.
#pragma once

#include "engine/graphic.h"

struct ShopStaticData;

class UI_HeroPrice : public Component {
 public:
  void Init(const ShopStaticData& ssd);

  Live<Object> goldObj, diamondObj, dustObj;
  Live<Text> costText;
};
