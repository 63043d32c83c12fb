/*
 * Downloads files in routines and writes the bytes to a partial file as they arrive. Each attempt
 * asks only for what lies beyond the bytes on disk, so a broken download continues where it
 * stopped. Download tries again until the file is whole or StopDownLoad ends it, while downReqMap
 * holds the current request of each address. The handler records sizes and write failures, from
 * which Download takes the progress and the hint to show.
 */
#include "boot/expansion/down_load_file.h"

#include <filesystem>
#include <fstream>

#include "boot/expansion/load_obb_canvas.h"
#include "boot/expansion/obb_mgr.h"
#include "boot/hotupdate/hot_update_mgr.h"
#include "boot/oss_path_tool.h"
#include "engine/files.h"
#include "engine/http.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"

namespace fs = std::filesystem;

DownloadFileHandler::DownloadFileHandler(const std::string& folder, const std::string& name)
    : saveFilePath(folder), fileName(name) {
  pathName = folder + "/" + name.substr(0, name.rfind('.')) + postfix;
  std::error_code failure, none;
  fs::create_directories(folder, failure);
  // Kept instead of thrown, so that Download can show it. Receive does not overwrite it when
  // writing fails later.
  if (failure) cantWrite = folder + ": " + failure.message();
  const uintmax_t size = fs::file_size(pathName, none);
  // What an earlier attempt left is where this one goes on; without such a file it starts at 0.
  nowLength = none ? 0 : size;
}

void DownloadFileHandler::Receive(const HttpRequest& request, std::string_view bytes) {
  if (!std::exchange(m_begun, true)) {
    if (request.begins_at != nowLength) {  // the server ignored the range and sends the whole file
      fs::remove(pathName);
      nowLength = 0;
      if (request.begins_at != 0) throw Error("the server sends another part than was asked for");
    }
    // The request's length covers only what is still to come: 4000 bytes on disk and 6000
    // announced make 10000.
    sumLength = nowLength + request.content_length.value_or(0);
  }
  std::ofstream file(pathName, std::ios::binary | std::ios::app);
  file.write(bytes.data(), std::streamsize(bytes.size()));
  // Closed before the check, because a failure may show only when the buffered bytes are written
  // out.
  file.close();
  if (!file) {
    const int code = errno;
    isDiskFull = MeansDiskFull(code);
    if (cantWrite.empty()) cantWrite = pathName + ": " + std::strerror(code);
    throw FileError("WriteFile-Exception:" + cantWrite);
  }
  nowLength += bytes.size();
}

void DownloadFileHandler::Complete() {
  // The final name appears only now, so a partial file never bears it.
  fs::rename(pathName, saveFilePath + "/" + fileName);
  isDone = true;
}

const Live<DownLoadFile>& DownLoadFile::Instance() {
  if (IsNull()) {
    Object* object = Object::Make("DownLoadResource");
    object->KeepAcrossScenes();
    SetInstance(object->Add<DownLoadFile>(), false);
  }
  return SingletonSmart::Instance();
}

void DownLoadFile::DownLoadRes(const std::string& address, const std::string& folder,
                               std::function<void(float)> callback) {
  // The address stays in the map between attempts too, so a second call during a retry is dropped
  // along with its callback.
  if (downReqMap.contains(address)) return;
  m_running.push_back(StartRoutine(Download(address, folder, std::move(callback))));
}

Ref<HttpRequest> DownLoadFile::BeginRequest(const std::string& address, Ref<DownloadFileHandler> handler) {
  // The request does not exist yet when this is made, so it is looked up in the map when bytes
  // arrive. Its entry must stay for as long as it can receive.
  auto receive = [this, handler, address](std::string_view bytes) { handler->Receive(*downReqMap.at(address), bytes); };
  return downReqMap[address] =
             HttpGet(address, {.idle_time_out = kLongestSilence, .from = handler->nowLength, .on_bytes = receive});
}

Routine DownLoadFile::Download(std::string address, std::string folder, std::function<void(float)> callback) {
  for (;;) {
    auto handler = New<DownloadFileHandler>(folder, address.substr(address.rfind('/') + 1));
    Ref<HttpRequest> request = BeginRequest(address, handler);
    while (!request->IsDone()) {
      ObbMgr::Instance()->ShowDownLoadSize(handler->nowLength, handler->sumLength);
      // The sum is 0 until the first bytes arrive.
      const float progress = handler->sumLength ? float(double(handler->nowLength) / double(handler->sumLength)) : 0;
      // A progress of 1 is held back here, since the callback may hear it only once the file has
      // its final name.
      if (progress < 1) callback(progress);
      co_await NextFrame{};
    }
    bool whole = request->HasSucceeded();
    if (request->status == 416) {  // no bytes are left: an earlier attempt has received all of them, or too many
      Ref<HttpRequest> size = HttpGet(address, {.idle_time_out = kLongestSilence, .size_only = true});
      co_await Until{[&] { return size->IsDone(); }};
      // With 10000 bytes on disk and a size of 10000 the file is complete. With 10200 it is
      // removed and begun anew. If the size is unknown it stays, and the next attempt asks again.
      whole = size->content_length == handler->nowLength;
      if (!whole && size->content_length) fs::remove(handler->pathName);
    }
    if (whole) {
      handler->Complete();
      // Removed before the callback, which may then request the same address again.
      downReqMap.erase(address);
      co_return callback(1);
    }
    DebugOutput::LogError(request->error);
    // A full disk also sets cantWrite, so it has to be tested first. What is left is taken for a
    // network failure.
    if (LoadOBBCanvas::Instance())
      LoadOBBCanvas::Instance()->ShowHintDebug(
          handler->isDiskFull
              ? LanguageText("DiskFull", HotUpdateMgr::ParseFileSize(handler->sumLength - handler->nowLength))
          : !handler->cantWrite.empty()
              ? LanguageText("DownloadNotSaved", handler->cantWrite)
              : FixedText("업데이트 정보 다운로드가 실패했습니다, 네트워크 연결을 확인하고 잠시 후 다시 시도하세요"));
    co_await Seconds{2};
  }
}

void DownLoadFile::StopDownLoad() {
  // The routines stop first, or they would take the aborted requests for failures and try again.
  // Partial files stay on disk for a later start.
  for (RoutineHandle& routine : m_running) routine.Stop();
  m_running.clear();
  for (auto& [address, request] : downReqMap) request->Abort();
  downReqMap.clear();
}

void DownLoadFile::GetFileSize(const std::string& address, std::function<void(uint64_t)> callback) {
  m_running.push_back(StartRoutine(AskSize(address, std::move(callback))));
}

// The parameters are copies, because the routine outlives the call that started it.
Routine DownLoadFile::AskSize(std::string address, std::function<void(uint64_t)> callback) {
  Ref<HttpRequest> request = HttpGet(address, {.idle_time_out = kLongestSilence, .size_only = true});
  co_await Until{[&] { return request->IsDone(); }};
  // 0 means that the size could not be learned.
  callback(request->content_length.value_or(0));
}

// The requests' receivers use this object, so none may go on after it.
void DownLoadFile::OnDestroy() { StopDownLoad(); }

MEMBERS(DownLoadFile, Component, DownLoadRes, StopDownLoad, GetFileSize, OnDestroy)
