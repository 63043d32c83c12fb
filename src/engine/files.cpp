/*
 * Finds the program's folders and reads, writes and locks files in them. WriteFile puts the bytes
 * into a file of its own beside the target, syncs it and renames it over the target, so that
 * readers see either the old or the new content. Before the first write to a folder it clears away
 * what dead processes left unfinished there. Failures to write become exceptions, with a type of
 * its own for a full disk, while ReadFile gives an empty optional.
 */
#include "engine/files.h"

#include <fcntl.h>
#include <pwd.h>
#include <signal.h>
#include <sys/file.h>
#include <sys/stat.h>
#include <unistd.h>

#include <filesystem>

#include "engine/text.h"
#include "engine/version.h"

namespace {

namespace fs = std::filesystem;

// HOME first, then the user database, and /tmp if neither names a folder.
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
  // The last resort is returned without checking that it exists.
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
      // May take fewer bytes than asked, so the loop goes on with the rest. An interrupted call
      // counts as zero bytes and is repeated.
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
      // For a file of 100 bytes the buffer is 101: the first read gets 100, the second 0, which
      // ends the loop without growing it further. Files that report size 0 but have content start
      // with 1 byte and go on with 4098.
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

// Takes the error code as a parameter, because later calls may change errno.
[[noreturn]] void Fail(const std::string& what, int code) {
  const std::string cause = "can't " + what + ": " + std::strerror(code);
  if (MeansDiskFull(code)) throw DiskFull(cause);
  throw FileError(cause);
}

constexpr std::string_view kUnfinished = ".new";

// Removes what a program was writing when it was killed.
void RemoveUnfinished(const std::string& folder) {
  static auto& tidied = *new std::map<std::string, bool>;  // still there for what is written last
  // The exchange returns the earlier mark, so each folder is tidied once per run.
  if (std::exchange(tidied[folder], true)) return;
  std::error_code ignored;
  for (const fs::path& file : fs::directory_iterator(folder, ignored)) {
    if (file.extension() != kUnfinished) continue;
    // From "a.json.1234.new" the stem is "a.json.1234" and its extension ".1234", which gives
    // process 1234.
    const std::string writer = file.stem().extension();
    const std::optional<pid_t> process = writer.empty() ? std::nullopt : ReadNumber<pid_t>(writer.substr(1));
    // Signal 0 sends nothing and just tests whether the process exists. ESRCH means it doesn't;
    // any other error leaves the file alone. Zero and negative numbers would address groups of
    // processes.
    if (process > 0 && kill(*process, 0) != 0 && errno == ESRCH) fs::remove(file, ignored);
  }
}

}  // namespace

// The data has a folder of its own inside the program's, with room for neighbours that aren't emptied with it.
std::string DataFolder() { return OwnFolder("XDG_DATA_HOME", "/.local/share") + "/data"; }
std::string SettingsFolder() { return OwnFolder("XDG_CONFIG_HOME", "/.config"); }
std::string LogFolder() { return OwnFolder("XDG_STATE_HOME", "/.local/state"); }

std::string ContentFolder() {
  // Looked up once; later changes of the environment or the working directory have no effect.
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
  const std::string parent = fs::path(path).parent_path(), folder = parent.empty() ? "." : parent;
  std::error_code failure;
  fs::create_directories(folder, failure);
  if (failure) Fail("make the folder " + folder, failure.value());
  RemoveUnfinished(folder);

  // The process id keeps two running programs out of each other's half-written files.
  std::string unfinished = path + "." + std::to_string(getpid()) + std::string(kUnfinished);
  bool written;
  {
    OpenFile file(unfinished, O_WRONLY | O_CREAT | O_TRUNC);
    // The bytes must be on the disk before the rename, or a crash could leave the new name with
    // incomplete content.
    written = file.IsOpen() && file.Write(bytes) && file.Sync();
  }
  if (!written || rename(unfinished.c_str(), path.c_str()) != 0) {
    // Kept before unlink, which may set errno itself.
    const int code = errno;
    unlink(unfinished.c_str());
    Fail("write " + path, code);
  }
  // Syncing the folder makes the rename itself last through a power cut. A failure here is
  // ignored, as the file is already in place.
  OpenFile(folder, O_RDONLY | O_DIRECTORY).Sync();
}

// Closing the handle releases the lock.
FileLock::~FileLock() {
  if (m_handle >= 0) close(m_handle);
}

bool FileLock::Take(const std::string& path) {
  std::error_code ignored;
  fs::create_directories(fs::path(path).parent_path(), ignored);
  int handle = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0644);
  if (handle < 0) handle = open(path.c_str(), O_RDONLY | O_CLOEXEC);  // another user's file can be locked as well
  // Doesn't wait. Just EWOULDBLOCK means that another owner has it; other failures, such as a file
  // system without locks, count as success.
  const bool is_taken = handle >= 0 && flock(handle, LOCK_EX | LOCK_NB) != 0 && errno == EWOULDBLOCK;
  if (handle >= 0) is_taken ? close(handle) : m_handle = handle;
  return !is_taken;
}
