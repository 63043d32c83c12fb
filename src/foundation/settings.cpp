/*
 * Keeps settings as text under their names. The first use reads two JSON files into one map, which
 * then serves all later calls. ChangeSetting alters only this map and writes no file.
 */
#include "foundation/settings.h"

#include <simdjson.h>

#include "engine/files.h"
#include "engine/list.h"
#include "engine/log.h"
#include "engine/text.h"

namespace {

using Values = std::map<std::string, std::string, std::less<>>;

void ReadInto(Values& values, const std::string& path) {
  std::optional<std::string> text = ReadFile(path);
  if (!text) return;
  try {
    simdjson::dom::parser parser;
    // Strings are kept without their quotes, other values as their JSON text: 5 becomes "5" and
    // true becomes "true".
    for (auto [name, value] : simdjson::dom::object(parser.parse(*text)))
      values[std::string(name)] = value.is_string() ? std::string(std::string_view(value)) : simdjson::to_string(value);
  } catch (const simdjson::simdjson_error& error) {
    WriteLog(LogLevel::Error, path + " is no list of settings: " + error.what());
  }
}

Values& AllSettings() {
  static Values values = [] {
    Values read;
    ReadInto(read, ContentFolder() + "/settings.json");
    // Read second, so its values replace those of the same name from the content folder.
    ReadInto(read, SettingsFolder() + "/settings.json");
    return read;
  }();
  return values;
}

}  // namespace

std::string Setting(std::string_view name) { return At(AllSettings(), name); }

int64_t SettingNumber(std::string_view name) {
  // Text that doesn't read as a number throws instead of counting as 0.
  if (auto number = ReadNumber<int64_t>(Setting(name))) return *number;
  throw Error("the setting " + std::string(name) + " is no number");
}

void ChangeSetting(std::string_view name, std::string value) { AllSettings()[std::string(name)] = std::move(value); }
