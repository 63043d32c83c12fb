/*
 * Keeps settings in memory and mirrors them in a flat JSON file, which the constructor reads.
 * Changes go through Changed, which marks the store and, for the program's default store, asks the
 * World for the FrameSaver. That system calls Save at the end of the frame, and Save returns at
 * once if nothing has changed. Other stores are written only by Save or their destructor.
 */
#include "engine/preferences.h"

#include <simdjson.h>

#include <filesystem>

#include "engine/date_time.h"
#include "engine/files.h"
#include "engine/log.h"
#include "engine/text.h"
#include "engine/world.h"

namespace {

// Saves the program's preferences when a frame has changed them.
class FrameSaver : public System {
 public:
  void Run(Phase phase) override {
    if (phase == Phase::End) Preferences().Save();
  }
};

}  // namespace

PreferenceStore::PreferenceStore(std::string path) : m_path(std::move(path)) {
  std::error_code error;
  if (!std::filesystem::exists(m_path, error)) return;
  try {
    std::optional<std::string> text = ReadFile(m_path);
    if (!text) throw FileError("can't be read");
    simdjson::dom::parser parser;
    // A value that is neither a text nor a 64-bit integer, such as 1.5 or a nested object, throws,
    // and the whole file then counts as damaged.
    for (auto [key, value] : simdjson::dom::object(parser.parse(*text))) {
      if (value.is_string())
        m_values.emplace(key, std::string(std::string_view(value)));
      else
        m_values.emplace(key, int64_t(value));
    }
  } catch (const std::exception& failure) {
    // Drops what was read before the failure, so that the store doesn't start half filled. The
    // rename keeps the next Save from replacing the damaged file.
    m_values.clear();
    std::string aside = m_path + DateTime::Now().Format(".yyyyMMdd-HHmmss") + ".unreadable";
    std::filesystem::rename(m_path, aside, error);
    WriteLog(LogLevel::Warning, "the preferences are unreadable (" + std::string(failure.what()) +
                                    ") and start empty; " +
                                    (error ? "the old file stays as " + m_path : "the old file is kept as " + aside));
  }
}

int64_t PreferenceStore::GetInt(std::string_view key, int64_t otherwise) const {
  auto* value = Find(m_values, key);
  auto* number = value ? std::get_if<int64_t>(value) : nullptr;
  return number ? *number : otherwise;
}

std::string PreferenceStore::GetText(std::string_view key, std::string_view otherwise) const {
  auto* value = Find(m_values, key);
  auto* text = value ? std::get_if<std::string>(value) : nullptr;
  return text ? *text : std::string(otherwise);
}

void PreferenceStore::Set(std::string_view key, Entry value) {
  auto place = m_values.find(key);
  // Setting an equal value is no change, so code that sets the same value in every frame causes no
  // writing.
  if (place != m_values.end() && place->second == value) return;
  m_values.insert_or_assign(std::string(key), std::move(value));
  Changed();
}

void PreferenceStore::Delete(std::string_view key) {
  auto place = m_values.find(key);
  if (place == m_values.end()) return;
  m_values.erase(place);
  Changed();
}

void PreferenceStore::DeleteAll() {
  m_values.clear();
  Changed();
}

void PreferenceStore::Changed() {
  m_changed = true;
  // FrameSaver saves the default store alone, so other stores don't ask for it. The constructor
  // must not come here: Preferences() would be entered again while its static store is still being
  // built.
  if (World::Exists() && this == &Preferences()) World::Current().Get<FrameSaver>();
}

bool PreferenceStore::Save() {
  if (!m_changed) return true;
  std::string text = "{";
  for (const auto& [key, value] : m_values) {
    auto* number = std::get_if<int64_t>(&value);
    text += (text.size() > 1 ? ",\n  " : "\n  ") + JsonText(key) + ": " +
            (number ? std::to_string(*number) : JsonText(std::get<std::string>(value)));
  }
  // Cleared before the outcome is known; otherwise a file that can't be written would be tried,
  // and logged, again in every frame.
  m_changed = false;
  return Guard("saving the preferences", [&] { WriteFile(m_path, text + "\n}\n"); });
}

PreferenceStore& Preferences() {
  static PreferenceStore store(SettingsFolder() + "/preferences.json");
  return store;
}
