#include "login/repair.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/log.h"

void EmptyDataFolder(const std::string& folder) {
  namespace fs = std::filesystem;
  std::error_code error;
  if (folder.empty() || !fs::equivalent(folder, DataFolder(), error) || fs::is_symlink(fs::symlink_status(folder)))
    return WriteLog(LogLevel::Error, "not the folder of downloaded data: " + folder);
  for (const auto& entry : fs::directory_iterator(folder, error)) {
    fs::remove_all(entry.path(), error);
    if (error) WriteLog(LogLevel::Warning, "can't remove " + entry.path().string() + ": " + error.message());
  }
}
