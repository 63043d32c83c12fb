/*
 * Downloads the files an update lacks and stores them. StartTask splits the list among a few
 * DownHotTask routines; each adds its checked files to readWriteFiles, which ReadFile looks
 * through every frame and writes to the disk. The first failure sets isDownError, at which the
 * tasks take no further file and the writer stops. StartTask can then be called again and fetches
 * what is still missing.
 */
#include "boot/hotupdate/down_hot_result.h"

#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/routine_value.h"
#include "foundation/debug_output.h"
#include "foundation/md5.h"

namespace {

// The index files are written last: after an interrupted update they never name a missing file.
bool ComesLast(const ReadWriteHotFile& file) {
  return file.fileName.ends_with("/bundledata.ab") || file.fileName.ends_with("/lua.ab");
}

}  // namespace

Routine DownHotTask::BeginTask(List<HotUpdateFileInfo> files) {
  download = 0;
  needDownload = int32_t(files.size());
  for (const HotUpdateFileInfo& file : files) {
    if (m_Result->isDownError) break;
    co_await DownFile(file);
  }
}

Routine DownHotTask::DownFile(HotUpdateFileInfo file) {
  // Only the MD5 sum proves that the file is right. The limit keeps an endless one from filling the memory.
  const uint64_t longest = 2 * file.downFileSize + (1 << 20);
  // A file listed with 3,000,000 bytes may bring at most 7,048,576: twice its size plus 1 MiB.
  wwwZip = HttpGet(LoadResourceMgr::Instance()->UpdateAddress(file.fileName),
                   {.idle_time_out = kLongestSilence, .longest_body = longest});
  co_await Until{[this] { return wwwZip->IsDone(); }};
  // Emptying wwwZip as the size goes into download keeps haveDownload from counting the same bytes
  // twice.
  Ref<HttpRequest> request = std::exchange(wwwZip, nullptr);
  if (!request->HasSucceeded()) {
    // A network failure says nothing about the list; other failures suggest that it no longer
    // matches the server.
    if (request->failure != HttpFailure::Network) m_Result->isListOld = true;
    m_Result->Fail(file.fileName + ": " + request->error);
    co_return;
  }
  download += request->body.size();
  if (std::string digest = LoadResourceMgr::Instance()->GetMD5Hash(request->body); digest != file.downMd5) {
    m_Result->isListOld = true;
    m_Result->Fail(file.fileName + " has the sum " + digest + ", not " + file.downMd5);
  } else {
    m_Result->readWriteFiles.push_back({file.saveFile(), std::move(request->body)});
  }
}

// The tasks hold a plain pointer to this object, so their routines must end before it does.
DownHotResult::~DownHotResult() { Stop(); }

void DownHotResult::Stop() {
  for (RoutineHandle& routine : m_running) routine.Stop();
  m_running.clear();
  for (auto& task : hotTask) task->wwwZip = nullptr;
}

void DownHotResult::StartTask() {
  Stop();
  const List<HotUpdateFileInfo> files = HotUpdateMgr::GetInstance()->DownfileList();
  sumDownload = 0;
  for (const HotUpdateFileInfo& file : files) sumDownload += file.downFileSize;
  isDownError = isListOld = isDiskFull = isDone = false;
  cantWrite.clear();
  sumFile = int32_t(files.size());
  readWriteFiles.clear();

  const size_t tasks = std::min(files.size(), size_t(std::max(MAXTASK, 1)));
  // hotTask never shrinks, so this count keeps haveDownload from adding up tasks left from a
  // larger run.
  curTaskIndex = int32_t(tasks);
  while (hotTask.size() < tasks) hotTask.push_back(New<DownHotTask>(this));
  LoadResourceMgr& launcher = *LoadResourceMgr::Instance();
  for (size_t i = 0, next = 0; i < tasks; ++i) {
    // Seven files for two tasks: 7 / 2 is 3 and the remainder of 1 goes to the first, so they get
    // four and three.
    const size_t count = files.size() / tasks + (i < files.size() % tasks);
    m_running.push_back(launcher.StartRoutine(
        hotTask[i]->BeginTask({files.begin() + ptrdiff_t(next), files.begin() + ptrdiff_t(next + count)})));
    next += count;
  }
  m_running.push_back(launcher.StartRoutine(ReadFile()));
}

uint64_t DownHotResult::haveDownload() const {
  uint64_t bytes = 0;
  for (size_t i = 0; i < size_t(curTaskIndex); ++i)
    bytes += hotTask[i]->download + (hotTask[i]->wwwZip ? hotTask[i]->wwwZip->received : 0);
  return bytes;
}

// A failed file adds no entry, so the count is reached only when each one has come and its sum was
// right. With no files it is true at once.
bool DownHotResult::isDownloaded() const { return int32_t(readWriteFiles.size()) >= sumFile; }

void DownHotResult::Fail(const std::string& why) {
  DebugOutput::LogError(why);
  isDownError = true;
}

Routine DownHotResult::ReadFile() {
  while (!isDone && !isDownError) {
    WriteFiles(false);
    if (isDownloaded()) {
      WriteFiles(true);
      isDone = !isDownError;
    } else {
      co_await NextFrame{};
    }
  }
}

void DownHotResult::WriteFiles(bool last) {
  for (ReadWriteHotFile& file : readWriteFiles) {
    if (file.isWrite || isDownError || ComesLast(file) != last) continue;
    try {
      WriteFile(file.fileName, file.files);
      file.isWrite = true;
      // Drops the bytes, but the entry stays because isDownloaded counts entries.
      file.files = {};
    } catch (const FileError& error) {
      isDiskFull = dynamic_cast<const DiskFull*>(&error);
      cantWrite = error.what();
      Fail(cantWrite);
    }
  }
}

MEMBERS(ReadWriteHotFile, void, fileName, files, isWrite)
MEMBERS(DownHotResult, void, readWriteFiles, sumDownload, isDownError, isListOld, isDiskFull, curTaskIndex, sumFile,
        isDone, StartTask, haveDownload, isDownloaded, ReadFile)
