// Shows the end of the log over the game. F12 opens and closes it while the log is switched on.
#pragma once

#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

class LogViewer : public SingletonSmart<LogViewer> {
 public:
  void Show(bool show);  // told whenever the log is switched on or off
  void Refresh();

  void Awake() override;
  void Update() override;

  Live<Object> panel;
  Live<Text> lines;

 private:
  bool m_available = false;
};
