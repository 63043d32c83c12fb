// What an update consists of: the list of files that belong on this device, and which of them it lacks.
#pragma once

#include <string>
#include <string_view>

#include "engine/list.h"
#include "engine/routine.h"

struct HotUpdateFileInfo {
  std::string fileName;
  std::string zipName;
  uint64_t downFileSize = 0;
  std::string downMd5;

  std::string saveFile() const;
  bool needUpdate() const;
};

class HotUpdateMgr {
 public:
  static HotUpdateMgr* GetInstance();
  static std::string rootPath();  // the folder of the downloaded files, with "/" at its end
  static std::string zipPath();

  // Fetches the list for the launcher's patch version. Without an answer that makes sense `isDownOver` stays false.
  Routine ReadHotUpdate();

  bool CheckNeedUpdate() const;
  int32_t GetFileNum() const;
  uint64_t GetFileSize() const;
  uint64_t GetFileSize(const List<HotUpdateFileInfo>& files) const;
  List<HotUpdateFileInfo> DownfileList() const;  // in the list's order
  // Deletes what the list doesn't name.
  void DeleteExtraFile() const;

  static std::string ParseFileSize(uint64_t bytes);
  // Empty when there is no such file.
  static std::string GetCurMD5(const std::string& path);

  bool isDownOver = false;
  List<HotUpdateFileInfo> fileInfo;  // as listed; no name comes twice

 private:
  void TakeList(const std::string& text);
};
