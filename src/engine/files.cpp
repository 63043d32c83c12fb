#include "engine/files.h"

#include <fcntl.h>
#include <pwd.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/version.h"

namespace {

namespace fs = std::filesystem;

std::string HomeFolder() {
  const char* home = std::getenv("HOME");
  if (home && *home) return home;
  const passwd* user = getpwuid(getuid());
  return user && user->pw_dir ? user->pw_dir : "/tmp";
}

std::string OwnFolder(const char* variable, const char* usual) {
  const char* base = std::getenv(variable);
  // The rules say to ignore a path that isn't absolute.
  return (base && *base == '/' ? base : HomeFolder() + usual) + "/" + ProgramName();
}

std::string FindContent() {
  if (const char* named = std::getenv("CONTENT_FOLDER"); named && *named) return named;
  std::error_code ignored;
  fs::path program = fs::read_symlink("/proc/self/exe", ignored).parent_path();
  for (const fs::path& folder : {program, program.parent_path()})
    if (fs::is_directory(folder / "content", ignored)) return folder / "content";
  return fs::current_path(ignored) / "content";
}

class OpenFile {
 public:
  OpenFile(const std::string& path, int flags) : m_handle(open(path.c_str(), flags | O_CLOEXEC, 0644)) {}
  ~OpenFile() {
    if (m_handle >= 0) close(m_handle);
  }
  bool IsOpen() const { return m_handle >= 0; }

  bool Write(std::string_view bytes) {
    while (!bytes.empty()) {
      ssize_t count = write(m_handle, bytes.data(), bytes.size());
      if (count < 0 && errno != EINTR) return false;
      bytes.remove_prefix(size_t(std::max<ssize_t>(count, 0)));
    }
    return true;
  }
  bool Read(std::string& bytes) {
    struct stat about {};
    const size_t expected = fstat(m_handle, &about) == 0 ? size_t(about.st_size) : 0;
    for (ssize_t count = 1; count > 0;) {
      size_t size = bytes.size();
      bytes.resize(size <= expected ? expected + 1 : 2 * size + 4096);  // the extra byte detects the end of the file
      do count = read(m_handle, bytes.data() + size, bytes.size() - size);
      while (count < 0 && errno == EINTR);
      bytes.resize(size + size_t(std::max<ssize_t>(count, 0)));
      if (count < 0) return false;
    }
    return true;
  }
  bool Sync() { return fsync(m_handle) == 0; }

 private:
  int m_handle;
};

}  // namespace

// The data has a folder of its own inside the program's, with room for neighbours that aren't emptied with it.
std::string DataFolder() { return OwnFolder("XDG_DATA_HOME", "/.local/share") + "/data"; }
std::string SettingsFolder() { return OwnFolder("XDG_CONFIG_HOME", "/.config"); }
std::string LogFolder() { return OwnFolder("XDG_STATE_HOME", "/.local/state"); }

std::string ContentFolder() {
  static const std::string folder = FindContent();
  return folder;
}

bool MeansDiskFull(int code) { return code == ENOSPC || code == EDQUOT; }

std::optional<std::string> ReadFile(const std::string& path) {
  OpenFile file(path, O_RDONLY);
  std::string bytes;
  if (!file.IsOpen() || !file.Read(bytes)) return {};
  return bytes;
}

void WriteFile(const std::string& path, std::string_view bytes) {
  std::string folder = fs::path(path).parent_path();
  std::error_code ignored;
  if (!folder.empty()) fs::create_directories(folder, ignored);

  // The process id keeps two running programs out of each other's half-written files.
  std::string unfinished = path + "." + std::to_string(getpid()) + ".new";
  bool written;
  {
    OpenFile file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
    written = file.IsOpen() && file.Write(bytes) && file.Sync();
  }
  if (!written || rename(unfinished.c_str(), path.c_str()) != 0) {
    const int code = errno;
    const std::string cause = "can't write " + path + ": " + std::strerror(code);
    unlink(unfinished.c_str());
    if (MeansDiskFull(code)) throw DiskFull(cause);
    throw FileError(cause);
  }
  OpenFile(folder.empty() ? "." : folder, O_RDONLY | O_DIRECTORY).Sync();
}
