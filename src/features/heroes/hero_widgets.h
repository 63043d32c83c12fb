// Small parts of the hero screens.
#pragma once

#include "engine/component.h"
#include "engine/list.h"

class Image;
class Text;
struct ExpInfo;

// A hero's portrait, name, title, voice actor and rarity. Templates write it as <heroBanner>.
class UI_JumpTitleCanvas : public Component {
 public:
  void UpdateTitleData(uint32_t id);  // 0 shows the last hero again

  Live<Text> heroNameMain, TitleName, cvText;
  List<Live<Object>> rarities;  // from 1
  Live<Image> HeroImage;
  List<Live<Object>> HeroImageBg;  // by colour, from Red
  uint32_t heroId = 0;
};

// A level with its experience. Every part is optional.
class ExpBar : public Component {
 public:
  void UpdateData(uint32_t lv, uint32_t experience, const ExpInfo& ei, uint32_t maxLevel);
  void UpdateDataPercent(float percent);  // 1 is full

  Live<Text> exp, level;
  Live<Image> expProgress, expFull;
  Live<Object> arrow;  // while the next level can be taken
  Live<Object> expBg;
};
