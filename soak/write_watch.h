// Records which objects the program's code fills or shows, wherever they lie.
#pragma once

#include <unordered_set>

class Object;

class WriteWatch {
 public:
  WriteWatch();
  ~WriteWatch();

  void Begin();
  // What was written to since then. Some of it may be gone: compare the addresses only.
  std::unordered_set<const Object*> End();
};
