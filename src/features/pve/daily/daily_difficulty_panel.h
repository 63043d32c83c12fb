// The difficulties of the gold challenge, or of the fragment challenge: each can be fought and, once won, swept.
#pragma once

#include "engine/graphic.h"
#include "tables/levels.h"
#include "ui/owned_screen.h"

namespace Protocol {
// The fixed underlying type is what allows this declaration without the values; it must match the
// one in the full definition.
enum PveType : int32_t;
}

class DailyDifficultyData : public Component {
 public:
  void Init(int32_t index, uint32_t levelID);
  void OnChallengeClick();
  void OnSweepClick();

  Live<Object> lockObject, sweepBtn, challengeBtn;
  Live<Text> titleText, unlockText, sweepText, costText;
  Live<Image> bgImage;
  // Position in the panel's Levels(), from 0. Clicks pass this on rather than the level ID.
  int32_t curIndex = 0;
  uint32_t curlevelID = 0;
};

class DailyDifficultyCanvas : public Component {
 public:
  void Hide();

  List<Live<DailyDifficultyData>> dataList;
};

class DailyDifficultyPanel : public SingletonSmart<DailyDifficultyPanel> {
 public:
  void Show(bool _isGold);
  void OnChallengeClick(int32_t difficulty);  // from 0
  void OnSweepClick(int32_t difficulty);
  void GotoLevel(uint32_t levelID);
  void SweepLevel(uint32_t levelID);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<DailyDifficultyCanvas> rootCanvas{"DailyDifficulty", [this] { ShowLevels(); }};
  // Picks the level list and the PveType. Show sets it, and later clicks read it again.
  bool isGold = true;

 private:
  void ShowLevels();
  const List<RowRef<LevelStaticData>>& Levels() const;
  Protocol::PveType Type() const;
};
