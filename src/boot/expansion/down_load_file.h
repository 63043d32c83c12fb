// Downloads large files piece by piece onto the disk, and goes on where an earlier attempt has stopped.
#pragma once

#include <functional>
#include <map>

#include "foundation/singleton_smart.h"

class HttpRequest;

// Receives one file: into "<name>.temp" until it is whole.
class DownloadFileHandler : public Record {
 public:
  DownloadFileHandler(const std::string& folder, const std::string& name);
  void Receive(const HttpRequest& request, std::string_view bytes);
  void Complete();

  std::string saveFilePath;  // the folder
  std::string fileName;
  std::string pathName;  // of the unfinished file
  std::string postfix = ".temp";
  uint64_t sumLength = 0, nowLength = 0;  // bytes: all, and those on the disk
  bool isDone = false;
  bool isDiskFull = false;
  std::string cantWrite;  // what, and why

 private:
  bool m_begun = false;
};

class DownLoadFile : public SingletonSmart<DownLoadFile> {
 public:
  static const Live<DownLoadFile>& Instance();  // made on first use

  // Tells its progress each frame and 1 at the end. After a failure it tries again. An address that is being downloaded
  // already is left alone.
  void DownLoadRes(const std::string& address, const std::string& folder, std::function<void(float)> callback);
  void StopDownLoad();
  // 0 when the server doesn't tell.
  void GetFileSize(const std::string& address, std::function<void(uint64_t)> callback);

  void OnDestroy() override;

  std::map<std::string, Ref<HttpRequest>> downReqMap;

 private:
  Ref<HttpRequest> BeginRequest(const std::string& address, Ref<DownloadFileHandler> handler);
  Routine Download(std::string address, std::string folder, std::function<void(float)> callback);
  Routine AskSize(std::string address, std::function<void(uint64_t)> callback);

  std::vector<RoutineHandle> m_running;
};
