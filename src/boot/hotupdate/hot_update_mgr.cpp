/*
 * Reads the list of an update's files and compares it with what lies in the download folder.
 * ReadHotUpdate fetches the list, checks its signature where one is needed and lets TakeList
 * replace fileInfo. The counts, sizes and DownfileList work from fileInfo and ask needUpdate again
 * on each call, so their answers change as files are stored. The digests behind them come from
 * GetCurMD5, which remembers them between calls.
 */
#include "boot/hotupdate/hot_update_mgr.h"

#include <filesystem>
#include <set>

#include "boot/hotupdate/trust.h"
#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "boot/resources/bundle_config_mgr.h"
#include "boot/scripts/lua_script_mgr.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/routine_value.h"
#include "engine/text.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/md5.h"
#include "foundation/prompts.h"
#include "tables/cells.h"

namespace {

namespace fs = std::filesystem;

constexpr char kList[] = "Download.json";
constexpr char kScripts[] = "lua.ab";

// The list comes from outside, and its names become names on this device.
bool IsBareName(std::string_view name) {
  // Turns down "..", "a/b.ab" and control characters, so that a name stays a single entry in the
  // folder. The cast to uint8_t keeps the bytes of UTF-8 letters, which are negative where char is
  // signed, from passing for control characters.
  return !name.empty() && name.size() < 200 && name != "." && name != ".." &&
         std::ranges::none_of(name,
                              [](char letter) { return letter == '/' || letter == '\\' || uint8_t(letter) < ' '; });
}

HotUpdateFileInfo ReadFileInfo(const Cells& cells) {
  HotUpdateFileInfo file;
  file.fileName = file.zipName = cells["fileName"].Text();
  file.downMd5 = cells["md5"].Text();
  if (!IsBareName(file.fileName)) cells["fileName"].Fail("is no bare file name");
  if (auto size = ReadNumber<uint64_t>(cells["fileSize"].Text()))
    file.downFileSize = *size;
  else
    cells["fileSize"].Fail("is no size");
  return file;
}

}  // namespace

std::string HotUpdateFileInfo::saveFile() const { return BundleConfigMgr::DownloadedFile(zipName); }

bool HotUpdateFileInfo::needUpdate() const {
  // The digest comes last because it may mean reading the whole file. A missing file has an empty
  // digest and so differs from the listed sum.
  return downFileSize != 0 && !fileName.ends_with(".meta") && HotUpdateMgr::GetCurMD5(saveFile()) != downMd5;
}

HotUpdateMgr* HotUpdateMgr::GetInstance() {
  static HotUpdateMgr manager;
  return &manager;
}

std::string HotUpdateMgr::rootPath() { return BundleConfigMgr::DownloadedFile(""); }
std::string HotUpdateMgr::zipPath() { return rootPath(); }

Routine HotUpdateMgr::ReadHotUpdate() {
  isDownOver = false;
  Live<LoadResourceMgr> launcher = LoadResourceMgr::Instance();
  // Patch version 0 has no list to fetch, which counts as success.
  if (launcher->serverPatchVersion == 0) {
    isDownOver = true;
    co_return;
  }
  launcher->ShowDownloadMsg();
  const std::string address = launcher->UpdateAddress(kList);
  Ref<HttpRequest> list = HttpGet(address, {.idle_time_out = kLongestSilence}), signature;
  if (NeedsSignature()) signature = HttpGet(address + ".sig", {.idle_time_out = kLongestSilence});
  co_await Until{[&] { return list->IsDone() && (!signature || signature->IsDone()); }};

  std::string error = list->error;
  try {
    if (error.empty() && signature && !IsSigned(list->body, signature->body)) error = "it isn't signed";
    if (error.empty()) TakeList(list->body);
  } catch (const std::exception& failure) {
    error = failure.what();
  }
  if (!error.empty()) {
    DebugOutput::LogError("http zip md5 error : " + error);
    Prompts::Current().ShowHint(LanguageText("ClientLang_12"));
    co_return;
  }
  // The address of the files comes with the remote switches, so both downloads must be trustworthy.
  const bool trusted = ComesSafely(OssPathTool::GetInstance()->m_OssPath) && ComesSafely(address);
  auto scripts = std::ranges::find(fileInfo, kScripts, &HotUpdateFileInfo::fileName);
  // Passes the listed sum of lua.ab only when both addresses pass ComesSafely and the list names
  // the file, otherwise an empty text. It precedes isDownOver, so the sum is settled when others
  // see the flag.
  TrustDownloadedScripts(trusted && scripts != fileInfo.end() ? scripts->downMd5 : "");
  isDownOver = true;
}

void HotUpdateMgr::TakeList(const std::string& text) {
  List<HotUpdateFileInfo> files;
  std::set<std::string> names;
  ReadCellsOf(kList, text, [&](const Cells& cells) {
    files.push_back(ReadFileInfo(cells));
    if (!names.insert(files.back().fileName).second) cells["fileName"].Fail("is listed twice");
    return true;
  });
  // Replaces the old list only after the whole text was read; an exception before this leaves
  // fileInfo as it was.
  fileInfo = std::move(files);
}

bool HotUpdateMgr::CheckNeedUpdate() const { return std::ranges::any_of(fileInfo, &HotUpdateFileInfo::needUpdate); }

List<HotUpdateFileInfo> HotUpdateMgr::DownfileList() const {
  List<HotUpdateFileInfo> files;
  std::ranges::copy_if(fileInfo, std::back_inserter(files), &HotUpdateFileInfo::needUpdate);
  return files;
}

int32_t HotUpdateMgr::GetFileNum() const { return int32_t(DownfileList().size()); }

uint64_t HotUpdateMgr::GetFileSize() const { return GetFileSize(fileInfo); }

uint64_t HotUpdateMgr::GetFileSize(const List<HotUpdateFileInfo>& files) const {
  uint64_t size = 0;
  for (const HotUpdateFileInfo& file : files)
    if (file.needUpdate()) size += file.downFileSize;
  return size;
}

// Needs a list that has been read: with an empty fileInfo it would delete each file in the folder.
// Only the last part of a path is compared, so subfolders don't matter.
void HotUpdateMgr::DeleteExtraFile() const {
  std::error_code error;
  std::vector<fs::path> extra;
  for (const auto& entry : fs::recursive_directory_iterator(rootPath(), error))
    if (!entry.is_directory(error) &&
        std::ranges::find(fileInfo, entry.path().filename().string(), &HotUpdateFileInfo::fileName) == fileInfo.end())
      extra.push_back(entry.path());
  // Deleting waits until the walk is over, since changing a folder during the walk leaves open
  // what the iterator still visits.
  for (const fs::path& file : extra)
    if (!fs::remove(file, error)) DebugOutput::LogError("can't delete " + file.string() + ": " + error.message());
}

std::string HotUpdateMgr::ParseFileSize(uint64_t bytes) {
  constexpr uint64_t kilo = 1024, mega = kilo * 1024, giga = mega * 1024;
  // Anything under 1 MiB is shown in KB: 512 bytes are half a KB, while 1,572,864 bytes are one
  // and a half MB.
  if (bytes < mega) return Format("{0:F}KB", double(bytes) / kilo);
  if (bytes < giga) return Format("{0:F}MB", double(bytes) / mega);
  return Format("{0:F}GB", double(bytes) / giga);
}

std::string HotUpdateMgr::GetCurMD5(const std::string& path) {
  // Caches digests, since one download asks for the same files several times.
  struct Known {
    fs::file_time_type written;
    uintmax_t size;
    std::string digest;
  };
  static std::map<std::string, Known> known;
  std::error_code error;
  const fs::file_time_type written = fs::last_write_time(path, error);
  const uintmax_t size = error ? 0 : fs::file_size(path, error);
  if (error) return "";
  Known& file = known[path];
  // A new entry has no digest yet, so the first question computes it; afterwards a different time
  // or size does.
  if (file.written != written || file.size != size || file.digest.empty()) file = {written, size, Md5OfFile(path)};
  return file.digest;
}

// GetFileSize is overloaded, so its signature picks the one without parameters.
MEMBERS(HotUpdateMgr, void, isDownOver, GetInstance, rootPath, zipPath, CheckNeedUpdate, GetFileNum,
        (GetFileSize, uint64_t() const), DeleteExtraFile, ParseFileSize, GetCurMD5, ReadHotUpdate)
