/*
 * Puts a handler in front of the current one that writes each message to a file and then passes it
 * on.
 */
#include "foundation/file_log_handler.h"

#include <filesystem>
#include <fstream>

#include "engine/date_time.h"
#include "engine/files.h"
#include "engine/log.h"

void FileLogHandler::Install() {
  std::filesystem::create_directories(DataFolder());
  std::string path = DataFolder() + "/" + DateTime::Now().Format("yyyy-MM-dd-H-m") + ".txt";
  auto file = std::make_shared<std::ofstream>(path);
  if (!*file) throw FileError("can't write " + path);
  // The new handler needs the old one, which is only known once it has been replaced; the shared
  // slot is filled then.
  auto next = std::make_shared<LogHandler>();
  *next = ReplaceLogHandler([file, next](LogLevel level, std::string_view text, Object* context) {
    // std::endl flushes each line, so the file is up to date if the program dies.
    if (level != LogLevel::Exception) *file << text << std::endl;
    if (*next) (*next)(level, text, context);
  });
}

MEMBERS(FileLogHandler, void, Install)
MEMBERS(GameLogRecord, Component)
