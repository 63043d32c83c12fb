// Counts the seconds down on a button's text, until it can be used again.
#pragma once

#include "engine/date_time.h"
#include "engine/graphic.h"

class TextCountDown : public Component {
 public:
  void StartCountDown(Live<Text> text);  // does nothing while one runs
  bool isWaitCountDown() const;
  void Update() override;

  Live<Text> m_tCountDownText;
  bool m_bWaitCountDown = false;
  DateTime m_CountDownDateTime;  // its end, on this device's clock
  uint32_t m_uiBaseTimeSeconds = 60;
};
