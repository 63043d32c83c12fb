// The seasonal event's achievements, chapter by chapter. They take the place of the main screen's stages.
#pragma once

#include "features/shared/claim_row.h"
#include "tables/chapter_event.h"

class MidChapterTabs;
class ScrollView;

class MidAutumnAchieve : public ClaimRow {
 public:
  void InitWithCfg(RowRef<AchievementData> achievement);
  void OnGetAwardClick();

  RowRef<AchievementData> curAchiData;
};

class MidAutumnAchieveCanvas : public Component {
 public:
  void InitCanvas();
  void ChooseChapter();
  void RefreshAchieveList();
  void RefreshHint();
  void HandleCloseCanvas();

  Live<MidChapterTabs> chapterTabs;
  List<Live<MidAutumnAchieve>> achieves;
  Live<ScrollView> rect;
};
