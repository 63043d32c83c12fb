// The launcher: reads the remote switches, waits while the servers are closed, brings the downloaded files up to date
// and has all tables loaded, until the login screen opens. It answers for the switches for the rest of the run.
#pragma once

#include "boot/progress_screen.h"
#include "boot/resources/bundle_config_mgr.h"
#include "boot/resources/resource_unit.h"
#include "foundation/singleton_smart.h"

class DownHotResult;
class KRAgreement;
class JsonObject;

class LoadResourceMgr : public SingletonSmart<LoadResourceMgr> {
 public:
  LoadResourceMgr();
  ~LoadResourceMgr() override;

  void StartLoadGame();
  // Forgets the switches and starts over.
  void Restart();
  // Reads them again while the servers are closed.
  void ReloadRemoteInfo();
  void UpdateFinish();
  void UpdateFinishEnd();  // for scripts: the last moment before the tables load

  bool CheckShowAgreement() const;  // whether the player has yet to agree
  void ShowAgreement();
  void OnRequestPermissionSuccess();
  void OnRequestPermissionFail();

  // Members of the last remote file that could be read.
  bool ContainsKey(const std::string& key) const;
  std::string GetStringKey(const std::string& key) const;
  int32_t GetIntKey(const std::string& key) const;

  void ShowProgressCanvas(bool show);
  void SetProgress(float percent, const std::string& tips, bool showTips);
  void AnimatorSetMove();
  void animatorSetFall();

  // The update.
  std::string Platform() const;  // whose files it takes
  std::string GetStreamingPath(const std::string& fileName = "") const;
  std::string UpdateAddress(const std::string& fileName) const;
  void ShowDownloadMsg();
  void DownloadZipMsg();  // asks whether to download
  void ShowWifiTip();
  void ClickWifiBtnHandle();
  void DownloadZipFile();
  std::string SetDownloadSize(uint64_t bytes) const;
  std::string GetMD5HashFromFile(const std::string& path) const;
  std::string GetMD5Hash(const std::string& bytes) const;

  // Hands the announcements to their board, from the early fetch or from one of its own.
  void LoadAnouce();
  void LoadPatchServerAnnounceText();
  void StopAnnouncements();
  // The waiting indicator while announcements are fetched. Once the login screen is open it belongs to the player's own
  // requests, and this does nothing.
  void ShowWaiting(bool show);
  // Ends the launcher's work.
  void OpenLogin();

  // Returns the text of a configuration table. `bundleName` is ignored.
  Ref<Record> LoadDataFromBundle(const std::string& bundleName, const std::string& fileName, ResourceFileType type);
  // Loads a file that ships with the program, by its exact name.
  Ref<ResourceUnit> LoadImmediate(const std::string& filePathName, LoadResourceType type);

  void Awake() override;
  void Start() override;

  Routine CheckDownloadVersion();

  Live<Object> rootCanvas;
  Live<ProgressScreen> progressScreen;
  Live<KRAgreement> m_KRAgreement;

  bool m_bFirstStartGame = true;
  std::string remote_info_content;
  Ref<JsonObject> m_RootData;
  int32_t serverPatchVersion = 0;  // 0: there is nothing to download
  std::string _bundles_url;
  bool m_bServerOpen = true;
  std::string m_strServerMaintainTitle, m_strServerMaintainContent;
  bool m_bShowCDKeyBtn = true;
  bool m_bShowUniWeb = true;
  bool m_bGachaLimitShow = false;
  uint32_t m_uiRecommandServerID = 0;
  bool iOSJump = false;
  std::string iOSJumpUrl;
  bool m_bTutorialIdentify = false;
  bool m_bSendClientIP = false;
  Ref<DownHotResult> hotResult;
  bool hasInitData = false;  // the tables are loaded
  bool isUpdateFinish = false;
  std::string announce_info_content;
  std::string m_LastJson;  // the table read last, named in the box that tells of a mistake in it

 private:
  // Starts a sequence and stops the one that is running.
  void Run(Routine sequence);
  Routine ReadRemoteInfo(bool again);
  void TakeSwitches(const JsonObject& info, bool again);
  Routine Download();
  Routine FetchAnnouncements();

  RoutineHandle m_sequence, m_announcements;
  bool m_isLoginOpen = false;
};
