// The launcher's part in the update and the announcements: what it shows, and the buttons that start them.
#include "boot/first_get_announce_mgr.h"
#include "boot/hotupdate/down_hot_result.h"
#include "boot/launcher_host.h"
#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "engine/http.h"
#include "engine/preferences.h"
#include "foundation/common_define.h"
#include "foundation/debug_output.h"
#include "foundation/device_info.h"
#include "foundation/language_text.h"
#include "foundation/md5.h"
#include "foundation/prompts.h"

std::string LoadResourceMgr::Platform() const { return CommonDefine::getPlatform(); }

std::string LoadResourceMgr::GetStreamingPath(const std::string&) const { return ""; }

std::string LoadResourceMgr::UpdateAddress(const std::string& fileName) const {
  // No slash is put after the base, so it has to end with one: base "b/", version 12, platform "p"
  // and file "f" give "b/12/p/Res/f".
  return Format("{0}{1}/{2}/Res/{3}", _bundles_url, serverPatchVersion, Platform(), fileName);
}

void LoadResourceMgr::ShowDownloadMsg() {
  ShowProgressCanvas(true);
  SetProgress(0, LanguageText("ClientLang_26"), true);
}

void LoadResourceMgr::DownloadZipMsg() {
  ShowProgressCanvas(true);
  SetProgress(0, LanguageText("ClientLang_25"), true);
  ShowWifiTip();
}

void LoadResourceMgr::ShowWifiTip() {
  // The first call only sets the flag. Later ones follow a refusal or an error, whose text and
  // retry button have to be cleared away.
  if (std::exchange(progressScreen->isShowWifi, true)) {
    progressScreen->progressText->SetText(LanguageText("ClientLang_20"));
    progressScreen->ShowRetry(false);
  }
  const uint64_t size = HotUpdateMgr::GetInstance()->GetFileSize();
  const bool local = IsOnLocalNetwork();
  // A size of 0 selects the texts 15 and 16, a known size 17 and 18; the even number of each pair
  // is for a local network.
  const char* text = size ? (local ? "ClientLang_18" : "ClientLang_17") : (local ? "ClientLang_16" : "ClientLang_15");
  Prompts::Current().Ask(
      LanguageText("ClientLang_9"),
      LanguageText(text, HotUpdateMgr::GetInstance()->GetFileNum(), HotUpdateMgr::ParseFileSize(size)),
      [] { LoadResourceMgr::Instance()->DownloadZipFile(); },
      [] {
        LoadResourceMgr& launcher = *LoadResourceMgr::Instance();
        // Refusing doesn't end anything: the screen stays with its retry button, and
        // ClickWifiBtnHandle asks again as long as no download has failed.
        launcher.progressScreen->ShowRetry(true);
        launcher.progressScreen->progressText->SetText(LanguageText("ClientLang_19"));
      });
}

// Continues according to how the last attempt ended. Without an error the question is put again;
// after one the player has already agreed, so the download resumes without asking.
void LoadResourceMgr::ClickWifiBtnHandle() {
  if (!hotResult->isDownError) return DownloadZipMsg();
  progressScreen->ShowRetry(false);
  // With an outdated list a retry would fetch the wrong files, so everything starts from the
  // remote file, which also replaces hotResult.
  if (hotResult->isListOld) return StartLoadGame();
  DownloadZipFile();
}

void LoadResourceMgr::DownloadZipFile() {
  // The download runs as the main sequence and the announcements as a routine of their own, so the
  // player can read while files arrive.
  Run(Download());
  LoadAnouce();
}

// Starts the tasks and then looks at hotResult once a frame, until it is done or reports an error.
// An error ends the routine, and the retry button begins a new one.
Routine LoadResourceMgr::Download() {
  const std::string text = LanguageText("ClientLang_27", serverPatchVersion);
  SetProgress(0, text, true);
  co_await NextFrame{};
  hotResult->StartTask();
  while (!hotResult->isDone) {
    if (hotResult->isDownError) {
      StopAnnouncements();  // they come with the next try, and the player has to reach its button
      if (hotResult->isDiskFull)
        Prompts::Current().ShowHint(
            LanguageText("DiskFull", HotUpdateMgr::ParseFileSize(HotUpdateMgr::GetInstance()->GetFileSize())));
      else if (!hotResult->cantWrite.empty())  // trying again won't help before the player has done something
        Prompts::Current().ShowError(LanguageText("ClientLang_9"), LanguageText("UpdateNotSaved", hotResult->cantWrite),
                                     {});
      else
        Prompts::Current().ShowHint(LanguageText("ClientLang_29"));
      progressScreen->ShowRetry(true);
      progressScreen->progressText->SetText(LanguageText("ClientLang_30"));
      co_return;
    }
    const uint64_t have = hotResult->haveDownload(), all = hotResult->sumDownload;
    // A total of 0 would divide by zero and shows as 0. Otherwise 30 of 120 bytes give 0.25, and a
    // count above the total is held at 1.
    SetProgress(all ? std::min(float(double(have) / double(all)), 1.0f) : 0, text, true);
    // All bytes can be here before isDone is set; for that stretch the size gives way to another
    // text.
    if (hotResult->isDownloaded()) {
      progressScreen->ShowSize("");
      progressScreen->progressText->SetText(LanguageText("ClientLang_28"));
    } else {
      progressScreen->ShowSize("(" + SetDownloadSize(have) + "/" + SetDownloadSize(all) + ")");
    }
    co_await NextFrame{};
  }
  progressScreen->ShowSize("");
  HotUpdateMgr::GetInstance()->DeleteExtraFile();
  // Reached only when isDone is set, so an aborted download never records its version as the local
  // one.
  Preferences().SetInt("localPatchVersion", serverPatchVersion);
  UpdateFinish();
}

std::string LoadResourceMgr::SetDownloadSize(uint64_t bytes) const { return HotUpdateMgr::ParseFileSize(bytes); }

std::string LoadResourceMgr::GetMD5HashFromFile(const std::string& path) const { return Md5OfFile(path); }
std::string LoadResourceMgr::GetMD5Hash(const std::string& bytes) const { return Md5(bytes); }

void LoadResourceMgr::LoadAnouce() {
  m_announcements.Stop();
  // The exchange uses up the early result: it fills the board once, and a later call fetches the
  // announcements anew.
  const bool early =
      !FirstGetAnnounceMgr::IsNull() && std::exchange(FirstGetAnnounceMgr::Instance()->haveAnnounce, false);
  if (early)
    LauncherHost::Current().FillAnnouncements();
  else
    LoadPatchServerAnnounceText();
}

void LoadResourceMgr::StopAnnouncements() {
  m_announcements.Stop();
  // A stopped routine doesn't reach its own call that hides the indicator, so it is hidden here.
  ShowWaiting(false);
}

void LoadResourceMgr::ShowWaiting(bool show) {
  if (m_isLoginOpen) return;
  if (show)
    Prompts::Current().ShowWaiting(2);
  else
    Prompts::Current().HideWaiting();
}

void LoadResourceMgr::LoadPatchServerAnnounceText() {
  // Only one fetch may run, or two of them would fill the board in turn.
  m_announcements.Stop();
  m_announcements = StartRoutine(FetchAnnouncements());
}

// Repeats until the announcements are read or found not to exist, pausing four seconds after each
// failure. Only success or StopAnnouncements and its like end it.
Routine LoadResourceMgr::FetchAnnouncements() {
  for (;;) {
    ShowWaiting(true);
    Ref<HttpRequest> request = FetchAnnouncementFile();
    co_await Until{[&] { return request->IsDone(); }};
    ShowWaiting(false);
    const bool none = request->status == 404;  // a storage without the file has nothing to tell
    const std::string fault = none ? "" : FaultOfAnnouncements(*request);
    if (fault.empty()) {
      DebugOutput::Log("LoadResourceMgr RemoteGetAnnounceText success");
      // "[]" stands for no announcements and isn't empty, so CheckDownloadVersion won't fetch them
      // again at the next login.
      announce_info_content = none ? "[]" : request->body;
      LauncherHost::Current().FillAnnouncements();
      co_return;
    }
    DebugOutput::Log("LoadResourceMgr RemoteGetAnnounceText fail");
    DebugOutput::LogError("http announce error : " + fault);
    // Left empty, this tells CheckDownloadVersion that the announcements are still owed.
    announce_info_content.clear();
    Prompts::Current().ShowHint(LanguageText("ClientLang_13"));
    co_await Seconds{4};
  }
}
