// The expansion file, in which an installation may ship its resources beside the program: where it lies, whether it is
// the right one, and what follows when it isn't.
#pragma once

#include <functional>
#include <string>

#include "engine/routine.h"

// The installation's record of it.
struct ObbInfo {
  bool isObb = false;
  std::string packageName;
  int32_t bundleVersionCode = 0;
  std::string md5;
  std::string ossPath;  // of the remote storage for this installation
};

class ObbMgr {
 public:
  static ObbMgr* Instance();

  void CheckObb();
  void DownLoadObb(const ObbInfo& info);
  void CheckMd5();
  void StartDonwLoad();
  void DownLoadCallBack(float progress);  // 1: it has come; 2: it was there already
  void CheckRestartAndroid();

  std::string ParseOssPath(const std::string& path) const;
  std::string GetMD5HashFromFile(const std::string& path) const;
  void ShowDownLoadSize(uint64_t now, uint64_t sum) const;
  std::string GetOBBMd5() const;
  void GetFileSize(std::function<void(uint64_t)> callback) const;

  Routine CheckObbData();

  ObbInfo m_ObbInfo;  // empty where the installation has none
  std::string m_ObbInfoMd5, m_OssPath;
  std::string m_DownPath;      // remote
  std::string m_SavePath;      // the folder
  std::string m_SaveFilePath;  // in it

  // From the remote file.
  std::string m_ObbSize;
  bool m_IsUseObbMd5 = false;
  std::string m_ObbMd5;
  bool m_isShowRestartMessageBox = false;
  bool m_bSoftwareRestart = false;

 private:
  Routine ReadRemoteInfo();
  Routine CheckFile(bool downloaded);
  void OpenContent() const;
  void FinishDownload();

  int32_t errorTimes = 0;  // failed looks at the content
};
