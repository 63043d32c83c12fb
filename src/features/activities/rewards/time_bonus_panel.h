// The rewards for today's minutes online, which the activity centre measures.
#pragma once

#include "features/activities/activity_panel.h"
#include "features/shared/claim_row.h"
#include "tables/table.h"

class Image;
struct TimeBonusStaticData;

class TimeBonusItem : public ClaimRow {
 public:
  void Init(RowRef<TimeBonusStaticData> tbs);
  void OnGetClick();

  RowRef<TimeBonusStaticData> curData;
};

class TimeBonusCanvas : public Component {
 public:
  Live<Text> titleText, timePgText;
  Live<Image> timePgImage;
  Live<Object> bonusItem;  // the original of the rows
};

class TimeBonusPanel : public ActivityPanel<TimeBonusPanel> {
 public:
  void Show();
  void DestroyCanvas();
  void UpdateOnlineShow();  // the bar and the rows, the claimed ones last
  void GetBonusRes(const Gains& gains);

  OwnedScreen<TimeBonusCanvas> rootCanvas{"TimeBonus", [this] { UpdateOnlineShow(); }};
};
