// Copies the log into a file of its own for whoever hunts a fault from a script.
#pragma once

#include "engine/component.h"

class FileLogHandler {
 public:
  // Starts the copy, for the rest of the run, in the data folder; the file's name is the time of the start to the
  // minute. Exceptions aren't copied.
  static void Install();
};

// Marks an object in a scene; it does nothing itself.
class GameLogRecord : public Component {};
