/*
 * Collects suspicious log lines and failed picture loads while a run goes on, and hands them to
 * the report. Take receives the log and LoadPictureAndWatch the picture loads; both put suspects
 * into one list, with the steps as they were at that moment. Judge then reports or drops the whole
 * list, so it has to be called while the verdict on the server still fits what was logged.
 */
#include "soak/log_watch.h"

#include <filesystem>

#include "boot/resources/bundle_res_mgr.h"
#include "engine/patch.h"
#include "engine/sprite.h"

namespace {

// The replacement for LoadPicture is a static function and finds its watch only through this, so
// one watch may live at a time.
LogWatch* running_watch = nullptr;
Ref<Sprite> (*volatile load_picture)(const std::string&) = nullptr;  // the original

// The x of "<before> ( x ) is null".
std::optional<std::string> MissingIn(std::string_view line, std::string_view before) {
  // In "This ID ( 12 ) is null" the tail starts at 12 and the head is 10 long, which leaves "12".
  // Cutting the tail first keeps the offset of the head valid.
  const size_t start = line.find(before), end = line.rfind(" ) is null");
  if (start == line.npos || end == line.npos) return {};
  return std::string(line.substr(0, end).substr(start + before.size()));
}

}  // namespace

LogWatch::LogWatch(Report& report, bool prints)
    : m_report(report),
      m_prints(prints),
      m_previous(ReplaceLogHandler([this](LogLevel level, std::string_view text, Object*) { Take(level, text); })) {
  // Both pointers must be set before the patch, since the replacement reads them from its first
  // call.
  running_watch = this;
  load_picture = &LoadPicture;
  ReplaceFunction(reinterpret_cast<void*>(load_picture), reinterpret_cast<void*>(&LoadPictureAndWatch));
}

LogWatch::~LogWatch() {
  RestoreFunction(reinterpret_cast<void*>(load_picture));
  ReplaceLogHandler(std::move(m_previous));
}

// LoadPicture logs nothing about a missing file, so this stands in for it.
Ref<Sprite> LogWatch::LoadPictureAndWatch(const std::string& path) {
  Ref<Sprite> picture = load_picture(path);
  if (!picture) {
    running_watch->NoteMissingPicture(path);
    return nullptr;
  }
  // The same name in another folder or format, right after a miss, is that one's fallback.
  List<Suspect>& suspects = running_watch->m_suspects;
  // After a miss of "ui/icons/a.png", loading "ui/large/a.jpg" takes the miss back, as both have
  // the stem "a". Only the newest suspect is compared.
  if (!suspects.empty() && std::filesystem::path(suspects.back().entry).stem() == std::filesystem::path(path).stem())
    suspects.pop_back();
  return picture;
}

void LogWatch::NoteMissingPicture(const std::string& path) {
  // "ui/icons/a.png" splits into "ui/icons/" and "a.png". With fewer than two slashes npos + 1
  // wraps to 0, and the whole path becomes the entry.
  const size_t folder = path.find('/', path.find('/') + 1) + 1;  // of two levels, or none
  m_suspects.push_back(
      {"pictures are missing in content/" + path.substr(0, folder) + ": ", m_report.Steps(1), path.substr(folder)});
}

void LogWatch::Take(LogLevel level, std::string_view text) {
  if (m_prints) std::printf("      | %s\n", Abridged(text, 200).c_str());
  // These two cases skip the suspects, so Judge can't drop them.
  if (level == LogLevel::Exception) return m_report.Add("exception: " + Abridged(text, 400));
  if (text.starts_with("practice server") && level != LogLevel::Log) return m_report.Add(Abridged(text, 400));

  const bool is_packet_trace = text.find("消息：\tPID_") != text.npos || text.find("存储用Log:") != text.npos;
  const bool is_transfer_trace = text.ends_with("UploadComplete") || text.ends_with("Download Complete") ||
                                 text.find("[DeleteAllObjs()]") != text.npos;
  if (level != LogLevel::Log && !is_packet_trace && !is_transfer_trace)
    m_suspects.push_back(
        {(level == LogLevel::Error ? "error: " : "warning: ") + Abridged(text, 400), m_report.Steps()});
  if (auto id = MissingIn(text, "This ID ( "); id && !id->empty())
    m_suspects.push_back({"no text has the language id: ", m_report.Steps(1), *id});
  if (auto path = MissingIn(text, "current path ( "); path && (path->ends_with(".png") || path->ends_with(".jpg")))
    NoteMissingPicture(*path);
}

void LogWatch::Judge(bool server_misbehaved) {
  if (server_misbehaved) m_suspects.clear();
  // The exchange empties the list first, so a line logged while reporting waits for the next call.
  for (const Suspect& suspect : std::exchange(m_suspects, {}))
    if (suspect.entry.empty())
      m_report.Add(suspect.text, suspect.steps);
    else
      m_report.AddToList(suspect.text, suspect.entry, suspect.steps);
}
