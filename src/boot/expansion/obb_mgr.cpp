/*
 * Finds out whether the installation needs an expansion file, checks or downloads it, and opens
 * its content before the next scene starts. CheckObb reads the packaged record, DownLoadObb
 * derives the paths from it, and ReadRemoteInfo fetches the switches that CheckMd5 and the steps
 * after it depend on. A missing or wrong file leads to the scene's question, whose confirmation
 * calls StartDonwLoad; progress comes back through DownLoadCallBack. The manager is no component,
 * so its routines run on the LoadOBBCanvas object.
 */
#include "boot/expansion/obb_mgr.h"

#include <filesystem>
#include <fstream>

#include "boot/device_activity.h"
#include "boot/expansion/down_load_file.h"
#include "boot/expansion/load_obb_canvas.h"
#include "boot/hotupdate/hot_update_mgr.h"
#include "boot/json_object.h"
#include "boot/oss_path_tool.h"
#include "engine/assets.h"
#include "engine/files.h"
#include "engine/http.h"
#include "engine/preferences.h"
#include "engine/routine_value.h"
#include "foundation/common_define.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/md5.h"

namespace {

namespace fs = std::filesystem;

const Live<LoadOBBCanvas>& Scene() { return LoadOBBCanvas::Instance(); }

ObbInfo ReadObbInfo(const std::string& text) {
  const JsonObject json(text);
  ObbInfo info;
  info.isObb = json.Text("isObb") == "true";
  // The other fields are read only for an installation with an expansion file, so a record without
  // one may leave them out.
  if (!info.isObb) return info;
  info.packageName = json.Text("packageName");
  info.bundleVersionCode = json.Number("bundleVersionCode");
  info.md5 = json.Text("md5");
  info.ossPath = json.Text("ossPath");
  return info;
}

}  // namespace

ObbMgr* ObbMgr::Instance() {
  static ObbMgr manager;
  return &manager;
}

void ObbMgr::CheckObb() {
  Scene()->SetProgress(0, FixedText("로컬 정보 초기화"), true);
  // Stays at isObb = false when the record is missing or can't be read; the game then goes on
  // without an expansion file.
  ObbInfo info;
  if (std::string text = PackagedText("obbInfo.txt"); !text.empty()) {
    try {
      info = ReadObbInfo(text);
    } catch (const std::exception& error) {
      DebugOutput::LogError(std::string("Exception:") + error.what());
    }
  }
  if (info.isObb)
    DownLoadObb(info);
  else
    Scene()->StartNextScene();
}

void ObbMgr::DownLoadObb(const ObbInfo& info) {
  m_ObbInfo = info;
  m_ObbInfoMd5 = info.md5;
  m_OssPath = info.ossPath;
  const std::string name = Format("{0}{1}.{2}.obb", "main.", info.bundleVersionCode, info.packageName);
  // Cuts at the last "/data": "/storage/emulated/0/Android/data/com.a.b/files" gives the root
  // "/storage/emulated/0/Android", and version 7 of com.a.b is then saved as
  // "/storage/emulated/0/Android/obb/com.a.b/main.7.com.a.b.obb". Without "/data" rfind returns
  // npos, and min keeps the whole path.
  const std::string data = DataFolder(), root = data.substr(0, std::min(data.rfind("/data"), data.size()));
  m_DownPath = Format("{0}{1}{2}", m_OssPath, "_Obb/", name);
  m_SavePath = Format("{0}/obb/{1}/", root, info.packageName);
  m_SaveFilePath = m_SavePath + name;
  DebugOutput::Log("downPath:" + m_DownPath);
  DebugOutput::Log("savePath:" + m_SavePath);
  DebugOutput::Log("saveFilePath:" + m_SaveFilePath);
  DebugOutput::Log(Format("savePath:{0}", fs::exists(m_SaveFilePath)));
  Scene()->SetProgress(0, FixedText("리소스 업데이트에 대한 정보를 읽는 중"), true);
  Scene()->StartRoutine(ReadRemoteInfo());
}

Routine ObbMgr::ReadRemoteInfo() {
  for (;;) {
    const std::string now = ToText(DateTime::Now());
    DebugOutput::Log("RemoteGetRemoteInfoText : " + now);
    // The time in the query changes the address between attempts, which keeps caches from
    // answering with an old copy.
    Ref<HttpRequest> request =
        HttpGet(ParseOssPath("RemoteInfo.json") + "?" + now, {.time_out = float(CommonDefine::m_iWebRequestTimeOut)});
    co_await Until{[&] { return request->IsDone(); }};
    try {
      if (!request->HasSucceeded()) throw Error(request->error);
      const JsonObject info(request->body);
      // Just the number 1 switches a flag on; a key that is absent leaves the field as it was.
      auto flag = [&](const char* key, bool& field) {
        if (info.Has(key)) field = info.Number(key) == 1;
      };
      flag("ShowRestartMsg", m_isShowRestartMessageBox);
      flag("IsUseObbMd5", m_IsUseObbMd5);
      flag("bSoftwareRestart", m_bSoftwareRestart);
      if (info.Has("ObbSize")) m_ObbSize = info.Text("ObbSize");
      if (info.Has("ObbMd5")) m_ObbMd5 = info.Text("ObbMd5");
      // Comes after the fields above, because it reads m_IsUseObbMd5 and may start the comparison
      // with m_ObbMd5.
      CheckMd5();
      DebugOutput::Log(request->body);
      co_return;
    } catch (const std::exception& error) {
      DebugOutput::Log("LoadResourceMgr RemoteGetRemoteInfoText fail");
      DebugOutput::LogError(error.what());
    }
    co_await Seconds{2};
  }
}

void ObbMgr::CheckMd5() {
  if (!fs::exists(m_SaveFilePath)) return Scene()->ShowWifiTip();
  Scene()->SetProgress(0, FixedText("설치 정보를 수정하고 있습니다"), true);
  Scene()->StartRoutine(m_IsUseObbMd5 ? CheckFile(false) : CheckObbData());
}

// A large file takes a while, so the frames go on meanwhile.
Routine ObbMgr::CheckFile(bool downloaded) {
  constexpr size_t piece_size = 16 << 20;
  std::ifstream file(m_SaveFilePath, std::ios::binary);
  std::string piece(piece_size, '\0');
  Md5Sum sum;
  while (file) {
    // The read that meets the end of the file fails the stream but still delivers its bytes, hence
    // gcount: 100 MiB come as six full pieces and one of 4 MiB, which ends the loop.
    file.read(piece.data(), piece_size);
    sum.Add(std::string_view(piece).substr(0, size_t(file.gcount())));
    co_await NextFrame{};
  }
  const std::string digest = sum.Text();
  DebugOutput::Log("#################");
  DebugOutput::Log("md5:" + digest + " : " + m_ObbMd5);
  DebugOutput::Log("#################");
  // Compares with the remote sum, not with the one in the packaged record.
  if (digest != m_ObbMd5)
    Scene()->ShowWifiTip();
  else if (downloaded)
    FinishDownload();
  else
    DownLoadCallBack(2);
}

void ObbMgr::StartDonwLoad() {
  DownLoadFile::Instance()->DownLoadRes(m_DownPath, m_SavePath, [this](float progress) { DownLoadCallBack(progress); });
}

// Values below 1 only move the bar. The download's final 1 leads to the check or straight to
// FinishDownload, while CheckFile passes 2 for a file that was already right and needs no restart.
void ObbMgr::DownLoadCallBack(float progress) {
  if (progress < 1) {
    Scene()->SetProgress(progress, FixedText("설치 업데이트 중. 완료 후 자동으로 게임이 재시작됩니다."), true);
  } else if (progress == 2) {
    Preferences().SetText("OBB_MD5", m_ObbInfoMd5);
    OpenContent();
    Scene()->StartNextScene();
  } else if (m_IsUseObbMd5) {
    Scene()->StartRoutine(CheckFile(true));
  } else {
    FinishDownload();
  }
}

void ObbMgr::FinishDownload() {
  Preferences().SetText("OBB_MD5", m_ObbInfoMd5);
  if (!m_isShowRestartMessageBox) return CheckRestartAndroid();
  Scene()->ShowMessageBox(
      FixedText("업데이트 가 완료 되 었 습 니 다. 클릭 하면 자동 으로 다시 시작 합 니 다."),
      [this] { CheckRestartAndroid(); }, nullptr);
}

void ObbMgr::CheckRestartAndroid() {
  // Writes OBB_MD5 out first, since a restart may end the process before anything else saves it.
  Preferences().Save();
  if (m_bSoftwareRestart) {
    DebugOutput::Log("RestartAndroid");
    return DeviceActivity::RestartAndroid();
  }
  DebugOutput::Log("RestartAndroidNoRestart");
  DeviceActivity::RestartAndroidNoRestart();
  // Here the process goes on, so the new file has to be opened and checked now.
  Scene()->StartRoutine(CheckObbData());
}

void ObbMgr::OpenContent() const {
  if (Ref<Bundle> expansion = Bundle::Open(m_SaveFilePath)) Content().Extend(expansion);
}

Routine ObbMgr::CheckObbData() {
  OpenContent();
  for (;;) {
    co_await Seconds{1};
    if (Content().Has("obbCheck.txt")) {
      Scene()->SetProgress(0, FixedText("로컬 정보 다운로드 준비"), true);
      const std::string text = PackagedText("obbCheck.txt");
      DebugOutput::LogError(text);
      if (text == "1") co_return Scene()->StartNextScene();
    } else {
      Scene()->SetProgress(0, FixedText("설치 정보를 수정하고 있습니다"), true);
      DebugOutput::LogError("obbCheck.txt can't be read");
      // The third failed look gives up and asks the player again. Resetting the count gives the
      // next attempt three looks of its own.
      if (++errorTimes > 2) {
        errorTimes = 0;
        co_return Scene()->ShowWifiTip();
      }
    }
  }
}

std::string ObbMgr::ParseOssPath(const std::string& path) const { return JoinAddress(m_OssPath, path); }

std::string ObbMgr::GetMD5HashFromFile(const std::string& path) const { return Md5OfFile(path); }

void ObbMgr::ShowDownLoadSize(uint64_t now, uint64_t sum) const {
  if (Scene())
    Scene()->ShowDownLoadSize(
        Format("({0} / {1})", HotUpdateMgr::ParseFileSize(now), HotUpdateMgr::ParseFileSize(sum)));
}

std::string ObbMgr::GetOBBMd5() const { return Preferences().GetText("OBB_MD5"); }

void ObbMgr::GetFileSize(std::function<void(uint64_t)> callback) const {
  DownLoadFile::Instance()->GetFileSize(m_DownPath, std::move(callback));
}

MEMBERS(ObbMgr, void, m_ObbInfoMd5, m_OssPath, m_DownPath, m_SavePath, m_SaveFilePath, m_ObbSize, m_IsUseObbMd5,
        m_ObbMd5, m_isShowRestartMessageBox, m_bSoftwareRestart, Instance, CheckObb, CheckMd5, StartDonwLoad,
        DownLoadCallBack, CheckRestartAndroid, ParseOssPath, GetMD5HashFromFile, ShowDownLoadSize, GetOBBMd5,
        DownLoadObb, GetFileSize, CheckObbData)
