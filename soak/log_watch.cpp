#include "soak/log_watch.h"

#include "boot/resources/bundle_res_mgr.h"
#include "engine/patch.h"
#include "engine/sprite.h"

namespace {

// LoadPicture is silent about a missing file, so the watch stands in for it.
Ref<Sprite> (*volatile load_picture)(const std::string&) = nullptr;

Ref<Sprite> LoadPictureAloud(const std::string& path) {
  Ref<Sprite> picture = load_picture(path);
  if (!picture) WriteLog(LogLevel::Log, "Object in the current path ( " + path + " ) is null ");
  return picture;
}

// The x of "<before> ( x ) is null".
std::optional<std::string> MissingIn(std::string_view line, std::string_view before) {
  const size_t start = line.find(before), end = line.rfind(" ) is null");
  if (start == line.npos || end == line.npos) return {};
  return std::string(line.substr(0, end).substr(start + before.size()));
}

}  // namespace

LogWatch::LogWatch(Report& report, bool prints)
    : m_report(report),
      m_prints(prints),
      m_previous(ReplaceLogHandler([this](LogLevel level, std::string_view text, Object*) { Take(level, text); })) {
  load_picture = &LoadPicture;
  ReplaceFunction(reinterpret_cast<void*>(load_picture), reinterpret_cast<void*>(&LoadPictureAloud));
}

LogWatch::~LogWatch() {
  RestoreFunction(reinterpret_cast<void*>(load_picture));
  ReplaceLogHandler(std::move(m_previous));
}

void LogWatch::Take(LogLevel level, std::string_view text) {
  if (m_prints) std::printf("      | %s\n", Abridged(text, 200).c_str());
  if (level == LogLevel::Exception) return m_report.Add("exception: " + Abridged(text, 400));
  if (text.starts_with("practice server") && level != LogLevel::Log) return m_report.Add(Abridged(text, 400));

  const bool is_packet_trace = text.find("消息：\tPID_") != text.npos || text.find("存储用Log:") != text.npos;
  if (level != LogLevel::Log && !is_packet_trace)
    m_suspects.push_back(
        {(level == LogLevel::Error ? "error: " : "warning: ") + Abridged(text, 400), m_report.Steps()});
  if (auto id = MissingIn(text, "This ID ( "); id && !id->empty())
    m_suspects.push_back({"no text has the language id \"" + *id + '"', m_report.Steps(1)});
  if (auto path = MissingIn(text, "current path ( "); path && (path->ends_with(".png") || path->ends_with(".jpg")))
    m_suspects.push_back({"no picture has the path " + *path, m_report.Steps(1)});
}

void LogWatch::Judge(bool server_misbehaved) {
  for (Report::Fault& suspect : std::exchange(m_suspects, {}))
    if (!server_misbehaved) m_report.Add(std::move(suspect.text), std::move(suspect.steps));
}
