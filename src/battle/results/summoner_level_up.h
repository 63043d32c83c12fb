// The display that celebrates a new level of the player, in the lobby and over a battle's result.
#pragma once

#include "engine/tween.h"
#include "ui/owned_screen.h"

class Image;
class Text;

class CanvasSummonerLevelUp : public Component {
 public:
  uint32_t Fill();  // from the last experience notification; returns the new level
  void SetOpen(bool open);
  size_t LineCount() const;  // of `textList`, for that level
  void Show(bool show);      // for its controls

  Live<Object> Root;
  Live<Text> curStaminaLimit, nextStaminaLimit, curStamina, nextStamina, curPetPoint, nextPetPoint;
  Live<Object> unlockScrollObj;
  List<Live<Image>> lvList;  // the level's digits, the highest first
  List<Live<Object>> textList;
  Live<Object> back;
};

class SummonerLevelUp : public SingletonSmart<SummonerLevelUp> {
 public:
  void Init();
  void LoadingCanvas();
  void ShowUpInfo(uint32_t lv);
  void AnimShow(uint32_t lv);
  void Show(bool show);  // closing keeps the screen for the next level
  void Awake() override;

  OwnedScreen<CanvasSummonerLevelUp> rootCanvas{"SummonerLevelUp"};

 private:
  Tween m_animation;
};

// For scenes and scripts that bring the screen themselves: shows its lines one by one, without the animation.
class SummonerLevelUpMgr : public SingletonSmart<SummonerLevelUpMgr> {
 public:
  void Init();
  Routine ShowUpInfo(uint32_t lv);
  void Show(bool show);
  void Awake() override;

  Live<CanvasSummonerLevelUp> rootCanvas;
};
