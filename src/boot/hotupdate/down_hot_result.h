// One download of all files that an update wants: a few tasks fetch at the same time, one writer stores what is whole.
#pragma once

#include "boot/hotupdate/hot_update_mgr.h"

class HttpRequest;
class DownHotResult;

struct ReadWriteHotFile {
  std::string fileName;  // the whole path
  std::string files;     // its bytes
  bool isWrite = false;
};

// Fetches its files one after another.
class DownHotTask : public Record {
 public:
  explicit DownHotTask(DownHotResult* result) : m_Result(result) {}
  Routine BeginTask(List<HotUpdateFileInfo> files);
  Routine DownFile(HotUpdateFileInfo file);

  Ref<HttpRequest> wwwZip;  // in flight
  uint64_t download = 0;    // bytes of the files that have come
  DownHotResult* m_Result;
  int32_t needDownload = 0;
};

class DownHotResult : public Record {
 public:
  static inline int32_t MAXTASK = 2;

  ~DownHotResult() override;
  // Ends what is still in flight and fetches what is missing now. It all belongs to the launcher and ends with it.
  void StartTask();

  uint64_t haveDownload() const;
  bool isDownloaded() const;
  void Fail(const std::string& why);

  Routine ReadFile();

  List<Ref<DownHotTask>> hotTask;
  List<ReadWriteHotFile> readWriteFiles;  // fetched and found right
  uint64_t sumDownload = 0;               // bytes
  bool isDownError = false;
  bool isListOld = false;  // a file wasn't there as listed: the list is to be read anew
  bool isDiskFull = false;
  std::string cantWrite;     // which file or folder, and why
  int32_t curTaskIndex = 0;  // tasks that have started
  int32_t sumFile = 0;
  bool isDone = false;  // every file is stored

 private:
  void Stop();
  void WriteFiles(bool last);

  std::vector<RoutineHandle> m_running;
};
