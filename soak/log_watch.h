// Takes over the log while it lives, and turns what must not be in it into faults: exceptions always; errors, warnings,
// missing texts and missing pictures unless the server has just misbehaved.
#pragma once

#include "engine/log.h"
#include "engine/ref.h"
#include "soak/report.h"

class Sprite;

class LogWatch {
 public:
  explicit LogWatch(Report& report, bool prints);
  ~LogWatch();

  // Judges what was logged since the last call.
  void Judge(bool server_misbehaved);

 private:
  struct Suspect {
    std::string text, steps;
    std::string entry{};  // with one, the text is the heading of a list
  };

  static Ref<Sprite> LoadPictureAndWatch(const std::string& path);
  void Take(LogLevel level, std::string_view text);
  void NoteMissingPicture(const std::string& path);

  Report& m_report;
  bool m_prints;
  List<Suspect> m_suspects;
  LogHandler m_previous;
};
