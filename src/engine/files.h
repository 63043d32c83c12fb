// Where the program's files lie on this device, and reading and writing them whole. The folders follow the XDG rules,
// so XDG_DATA_HOME, XDG_CONFIG_HOME and XDG_STATE_HOME move them.
#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "engine/error.h"

struct FileError : Error {
  using Error::Error;
};
struct DiskFull : FileError {
  using FileError::FileError;
};
bool MeansDiskFull(int code);  // an errno

std::string DataFolder();      // downloads and records; may be emptied at any time
std::string SettingsFolder();  // settings, which must survive that
std::string LogFolder();
// What ships with the program: the folder that CONTENT_FOLDER names, else content/ beside the program, one above it or
// in the working directory.
std::string ContentFolder();

// The bytes of a file; empty optional when it can't be read.
std::optional<std::string> ReadFile(const std::string& path);
// Writes atomically: the old file or the new one remains, never a mixture. Creates the folder when it is missing.
void WriteFile(const std::string& path, std::string_view bytes);

// Held by one owner at a time, until it is destroyed or its process ends, however that ends.
class FileLock {
 public:
  FileLock() = default;
  FileLock(const FileLock&) = delete;
  ~FileLock();

  // False while another owner has it. The file is created and stays. Where none can be, everybody gets the lock.
  bool Take(const std::string& path);

 private:
  int m_handle = -1;
};
