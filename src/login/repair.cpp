/*
 * Empties the folder of downloaded data after making sure that the path really is that folder.
 */
#include "login/repair.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/log.h"

bool EmptyDataFolder(const std::string& folder) {
  namespace fs = std::filesystem;
  std::error_code error;
  const fs::file_status status = fs::symlink_status(folder, error);
  if (folder == DataFolder() && status.type() == fs::file_type::not_found) return true;  // nothing was downloaded
  // equivalent follows links, so a link to the data folder would pass it; the status taken without
  // following catches that case.
  if (folder.empty() || !fs::equivalent(folder, DataFolder(), error) || fs::is_symlink(status)) {
    WriteLog(LogLevel::Error, "not the folder of downloaded data: " + folder);
    return false;
  }
  for (const auto& entry : fs::directory_iterator(folder, error)) {
    fs::remove_all(entry.path(), error);
    if (error) WriteLog(LogLevel::Warning, "can't remove " + entry.path().string() + ": " + error.message());
  }
  return fs::is_empty(folder, error);
}
