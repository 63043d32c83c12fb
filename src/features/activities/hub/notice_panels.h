// The hub's panels that only announce something: a limited-time event, the guild and ranked battles, or a notice.
#pragma once

#include "features/activities/activity_panel.h"
#include "tables/activities.h"
#include "ui/items/reward_row.h"

class Image;
class Text;

// What the three screens share; it is filled from the activity's row.
class ActivityNotice : public Component {
 public:
  RowRef<OperationActivityCfg> cfg;
  Live<Text> titleText, activityTimeText, advText;
  Live<Image> activityBgImage;
  RewardCells showItems;  // the notice has none

 protected:
  bool Fill(RowRef<OperationActivityCfg> row);  // false for a null row, which changes nothing
};

class CanvasAdvActivity : public ActivityNotice {
 public:
  void LoadUI(int32_t index);  // an event type
  void OnForwardClick(bool isJump1);

  Live<Image> activityBtn1, activityBtn2;  // with a picture of their own
  Live<Object> normalBtn1, normalBtn2;
};

class CanvasFamilyActivity : public ActivityNotice {
 public:
  void LoadUI();
  void OnForwardClick(int32_t index);  // 0: the guild, else ranked battles
  bool CheckOpenLv(int32_t type);      // a gate; shows a hint when it is closed

  Live<Image> btnImage1, btnImage2;
};

class CanvasLimitedNotice : public ActivityNotice {
 public:
  void LoadUI(int32_t index);
  void OnCloseClick();
};

class AdvActivityMgr : public ActivityPanel<AdvActivityMgr> {
 public:
  void Show();  // empty until SetAdvIndex
  void SetAdvIndex(int32_t index);
  void DestroyCanvas();

  OwnedScreen<CanvasAdvActivity> rootCanvas{"AdvActivity"};
};

class FamilyActivityMgr : public ActivityPanel<FamilyActivityMgr> {
 public:
  void Show();
  void DestroyCanvas();

  OwnedScreen<CanvasFamilyActivity> rootCanvas{"FamilyActivity"};
};

// No tab opens it; it is there for scripts.
class LimitedNoticeMgr : public ActivityPanel<LimitedNoticeMgr> {
 public:
  void Show();  // empty until LoadPanel
  void LoadPanel(int32_t index);
  void DestroyCanvas();

  OwnedScreen<CanvasLimitedNotice> rootCanvas{"LimitedNotice"};
};
