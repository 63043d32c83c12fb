// The lobby's strip of buttons for what runs only for a time: for everybody, or for a player's first days.
#pragma once

#include "engine/date_time.h"
#include "foundation/singleton_smart.h"
#include "tables/feature_gates.h"

class Image;
class Text;

class ActivityEnterButton : public Component {
 public:
  void Init(RowRef<ActivityEnterData> data);
  int32_t RemainTime() const;      // begun days; 0 when it is over
  int64_t RemainTimeSpan() const;  // seconds
  void OnButtonClick();
  void Update() override;

  RowRef<ActivityEnterData> m_ActivityEnterData;
  Live<Image> m_BgImage;
  Live<Text> m_LimitTimeText;

 private:
  DateTime m_EndTime;
};

class ActivityEnterMgr : public SingletonSmart<ActivityEnterMgr> {
 public:
  void Awake() override;
  void Start() override;  // makes the buttons of what runs now

  Live<Object> m_CellObj;  // their original
};
