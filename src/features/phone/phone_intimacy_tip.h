// Shows a gain of intimacy on the phone: the points, a bar that fills through the levels, and a card for a new level.
#pragma once

#include "engine/graphic.h"
#include "engine/tween.h"
#include "tables/hero_talk.h"

class PhoneIntimacyTip : public Component {
 public:
  using Level = RowRef<FriendshipStaticData>;

  void Show(uint32_t heroId, uint32_t before, uint32_t after, bool withBar);
  void ShowSample();
  // Fills the bar within the level `lastFsd` (null: below the first), then within the next ones up to `maxId`.
  void SetIntimacySlider(Level lastFsd, uint32_t lastVaue, uint32_t maxValue, uint32_t maxId, float fTime);
  void ShowIntimacyLvUp();

  Live<Text> intitmacyExpText, intimacyLastLvText, intimacyNextLvText, intimacyHeroNameText, intimacySliderLvText;
  Live<Image> intimacyHeroDrawingImage;
  Live<Image> intimacySliderNormal, intimacySliderAdd;  // the moving bar, and its target behind it
  Live<Object> intimacySliderTip, intimacyExpUpTip, intimacyLvUpTip;

 private:
  Tween m_fill;
};
