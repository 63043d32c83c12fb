// Copies the log into a file of its own for whoever hunts a fault from a script.
#pragma once

#include "engine/component.h"

class FileLogHandler {
 public:
  // For the rest of the run. The file lies in the data folder and is named for the minute in which it begins;
  // exceptions go past it.
  static void Install();
};

// Marks an object in a scene; it does nothing itself.
class GameLogRecord : public Component {};
