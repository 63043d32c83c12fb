/*
 * Takes the game from its start to the login screen as a chain of routines. ReadRemoteInfo fetches
 * and checks the remote file, TakeSwitches spreads its values over the fields, and
 * CheckDownloadVersion then chooses between waiting, downloading, loading and opening the login.
 * Run keeps a single sequence alive at a time. Failures to read the remote file or the update list
 * end the sequence and call Restart two seconds later. The fields stay readable afterwards, and
 * GetStringKey and its neighbours answer from the last file that passed the check.
 */
#include "boot/load_resource_mgr.h"

#include "boot/expansion/obb_mgr.h"
#include "boot/hotupdate/down_hot_result.h"
#include "boot/json_object.h"
#include "boot/kr_agreement.h"
#include "boot/launcher_host.h"
#include "boot/oss_path_tool.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/scripts/lua_script_mgr.h"
#include "boot/start_up.h"
#include "engine/http.h"
#include "engine/preferences.h"
#include "engine/routine_value.h"
#include "engine/text.h"
#include "engine/world.h"
#include "foundation/common_define.h"
#include "foundation/debug_output.h"
#include "foundation/developer/log_viewer.h"
#include "foundation/language_text.h"
#include "foundation/prompts.h"
#include "foundation/settings.h"
#include "tables/language.h"
#include "tables/text_source.h"

namespace {

// Once the managers exist, tables are loaded like any other asset, with downloaded ones first.
const TextSource shipped_texts = ReplaceTextSource([](const std::string& path) -> std::optional<std::string> {
  // The source that was replaced still serves the time before the managers exist. Afterwards there
  // is no falling back to it: a table that isn't found gives an empty result.
  if (LoadResourceMgr::IsNull() || BundleResMgr::IsNull()) return shipped_texts(path);
  // LoadDataFromBundle appends the ending itself, so "a/b.txt" is asked for as "a/b" and becomes
  // "a/b.json".
  std::string name = path.substr(0, path.rfind('.'));
  auto text = LoadResourceMgr::Instance()->LoadDataFromBundle("config.ab", name, ResourceFileType::JSON);
  if (auto* asset = dynamic_cast<TextAsset*>(text.get())) return asset->text;
  return {};
});

// A preference that is set from the start of the program until the login screen opens.
constexpr char kStarting[] = "StartUnderWay";

struct ServerAddress {
  std::string host;
  int32_t port;
};

ServerAddress ReadAddress(const std::string& text) {
  const List<std::string> parts = Split(text, ":");
  // "host:9000" gives the host and 9000. Without a colon, or with a port that is no number, this
  // stays empty and the address is refused.
  const std::optional<int32_t> port = parts.size() > 1 ? ReadNumber<int32_t>(parts[1]) : std::nullopt;
  if (!port) throw Error("\"LoginAddress\" is no address with a port: " + text);
  return {parts[0], *port};
}

// Throws for a missing or malformed member, so that a faulty file is rejected as a whole.
void Check(const JsonObject& info) {
  // Text throws for a missing member, which makes these five mandatory.
  for (const char* key : {"PatchVersion", "_Bundles", "ServerOpen", "ServerMaintainTitle", "ServerMaintainContent"})
    info.Text(key);
  // These may be absent, except those also listed above, but where present they must be whole
  // numbers: true or "1" in quotes rejects the file.
  for (const char* key : {"PatchVersion", "ServerOpen", "ShowCDKeyBtn", "ShowUniWeb", "IsShowLog", "RecommandServerID",
                          "iOSJump", "GachaLimitShow", "CNum", "TutorialIdentify", "bUseTalingData"})
    if (info.Has(key)) info.Number(key);
  // TakeSwitches parses the address again. Trying it here keeps it from throwing there with half
  // of the switches already changed.
  if (info.Has("LoginAddress")) ReadAddress(info.Text("LoginAddress"));
}

}  // namespace

LoadResourceMgr::LoadResourceMgr() : _bundles_url(Setting("BundlesAddress")) {}
LoadResourceMgr::~LoadResourceMgr() = default;

void LoadResourceMgr::Awake() {
  SetInstance(this, false);
  ShowProgressCanvas(ObbMgr::Instance()->m_ObbInfo.isObb);
  SetProgress(0, "", true);
}

void LoadResourceMgr::Start() {
  BundleConfigMgr::Instance()->RemoveBundles();
  // A downloaded screen may have ended the last start before it could look for updates. Until it has done so now, only
  // what ships counts.
  if (!Preferences().Has(kStarting)) BundleResMgr::Instance()->InitBundleInfo();
  // Written to storage at once, because a start that breaks off gets no later chance to. OpenLogin
  // deletes it.
  Preferences().SetInt(kStarting, 1);
  Preferences().Save();
  // The exchange clears the flag, so the texts are preloaded only the first time.
  if (std::exchange(m_bFirstStartGame, false)) LangStaticDataSingleton::CreateInstance()->Preload();
  StartUp::Instance()->StartLoad();
}

void LoadResourceMgr::Run(Routine sequence) {
  // A failed sequence may have left a Restart pending. If the player starts something within those
  // two seconds, it would otherwise be cut off by the late restart.
  CancelInvoke(&LoadResourceMgr::Restart);
  m_sequence.Stop();
  m_sequence = StartRoutine(std::move(sequence));
}

void LoadResourceMgr::StartLoadGame() {
  // Lets ShowWaiting show its indicator again, which it refuses to do while the login screen is
  // open.
  m_isLoginOpen = false;
  AnimatorSetMove();
  SetProgress(0, LanguageText("ClientLang_14"), true);
  Run(ReadRemoteInfo(false));
}

void LoadResourceMgr::ReloadRemoteInfo() {
  // ReadRemoteInfo hides this again as soon as its request is done, whether it succeeded or not.
  Prompts::Current().ShowWaiting(2);
  Run(ReadRemoteInfo(true));
}

void LoadResourceMgr::Restart() {
  if (LauncherHost::Current().LeaveAnnouncements()) return;  // which starts the game
  m_bServerOpen = true;
  m_bSendClientIP = m_bShowCDKeyBtn = m_bGachaLimitShow = m_bTutorialIdentify = false;
  // The old address is dropped here and comes back with the next remote file. m_RootData is kept,
  // so the key lookups go on answering from the previous file meanwhile.
  _bundles_url.clear();
  m_uiRecommandServerID = 0;
  BundleConfigMgr::Instance()->RemoveBundles();
  StartLoadGame();
}

// Fetches the remote file and passes control on to CheckDownloadVersion. `again` marks a repeated
// reading while the servers are closed, which takes over fewer switches.
Routine LoadResourceMgr::ReadRemoteInfo(bool again) {
  const std::string address = OssPathTool::GetInstance()->ParseOssPath("RemoteInfo.json");
  const std::string name = again ? "RemoteGetRemoteInfoTextAgain" : "RemoteGetRemoteInfoText",
                    now = ToText(DateTime::Now());
  DebugOutput::Log(name + " : " + now);
  // The time makes the address unique, so that no proxy answers from its cache.
  Ref<HttpRequest> request =
      again ? HttpGet(address, {.idle_time_out = kLongestSilence})
            : HttpGet(address + "?" + now, {.time_out = float(CommonDefine::m_iWebRequestTimeOut)});
  co_await Until{[&] { return request->IsDone(); }};
  Prompts::Current().HideWaiting();

  std::string error = request->error;
  try {
    if (error.empty()) {
      // The new object is checked before it replaces m_RootData, so a faulty file leaves the
      // previous one in place.
      auto info = New<JsonObject>(request->body);
      Check(*info);
      m_RootData = info;
    }
  } catch (const std::exception& failure) {
    error = failure.what();
  }
  if (!error.empty()) {
    DebugOutput::Log("LoadResourceMgr " + name + " fail");
    DebugOutput::LogError(error);
    remote_info_content.clear();
    Prompts::Current().ShowHint(LanguageText("ClientLang_24"));
    // This holds for a repeated reading as well: its failure leads to a full restart, not to
    // another reload.
    Invoke(&LoadResourceMgr::Restart, 2);
    co_return;
  }
  remote_info_content = request->body;
  // Comes after the error branch, since it relies on the members that Check has proved to be
  // there.
  TakeSwitches(*m_RootData, again);
  DebugOutput::Log("LoadResourceMgr " + name + (again ? " Success" : " success"));
  DebugOutput::Log(remote_info_content);
  DebugOutput::Log("Server Patch Version : " + std::to_string(serverPatchVersion));
  co_await Seconds{0.1f};
  co_await CheckDownloadVersion();
}

// Copies the members into fields and other classes. An absent optional member leaves its field as
// it was, so the values set by Restart or the field's initializer stay in force.
void LoadResourceMgr::TakeSwitches(const JsonObject& info, bool again) {
  auto take = [&](const char* key, auto change) {
    if (info.Has(key)) change(info.Number(key));
  };
  // Only 1 means on: 0 and 2 both switch a flag off.
  auto flag = [&](const char* key, bool& field) { take(key, [&](int32_t value) { field = value == 1; }); };

  serverPatchVersion = info.Number("PatchVersion");
  _bundles_url = info.Text("_Bundles");
  if (info.Has("LoginAddress")) {
    const ServerAddress server = ReadAddress(info.Text("LoginAddress"));
    LauncherHost::Current().SetAccountServer(server.host, server.port);
  }
  flag("ServerOpen", m_bServerOpen);
  flag("ShowCDKeyBtn", m_bShowCDKeyBtn);
  flag("IsShowLog", DebugOutput::m_isShowLog);
  if (!LogViewer::IsNull()) LogViewer::Instance()->Show(DebugOutput::m_isShowLog);
  take("RecommandServerID", [&](int32_t value) { m_uiRecommandServerID = uint32_t(value); });
  flag("GachaLimitShow", m_bGachaLimitShow);
  m_strServerMaintainTitle = info.Text("ServerMaintainTitle");
  m_strServerMaintainContent = info.Text("ServerMaintainContent");
  // A repeated reading ends here, so hotResult and the settings below keep what the first reading
  // gave them.
  if (again) return flag("TutorialIdentify", m_bTutorialIdentify);

  flag("ShowUniWeb", m_bShowUniWeb);
  // Unlike the flags above, any value but 0 counts as on, 2 included.
  take("iOSJump", [&](int32_t value) { iOSJump = value != 0; });
  if (info.Has("iOSJumpUrl")) iOSJumpUrl = info.Text("iOSJumpUrl");
  take("CNum", [](int32_t value) { DownHotResult::MAXTASK = value; });
  // Each full reading begins with a fresh download state, so errors of an earlier attempt don't
  // carry over.
  hotResult = New<DownHotResult>();
  take("bUseTalingData", [](int32_t value) { LauncherHost::Current().UseAnalytics(value == 1); });
}

// Picks the next step once the switches are known. The order matters: closed servers come before
// any look at the update, and an unread file list before the question whether an update is needed.
Routine LoadResourceMgr::CheckDownloadVersion() {
  if (!m_bServerOpen) {
    // Both answers of the box reload, so the player stays in this loop until the file says that
    // the servers are open.
    auto reload = [] { LoadResourceMgr::Instance()->ReloadRemoteInfo(); };
    Prompts::Current().Ask(m_strServerMaintainTitle, m_strServerMaintainContent, reload, reload);
    co_return;
  }
  HotUpdateMgr& update = *HotUpdateMgr::GetInstance();
  co_await update.ReadHotUpdate();
  if (!update.isDownOver) {
    Invoke(&LoadResourceMgr::Restart, 2);
  } else if (update.CheckNeedUpdate()) {
    // The sequence ends here. The player's answer starts a new one through DownloadZipFile.
    DownloadZipMsg();
  } else if (hasInitData) {
    DebugOutput::Log("dont need update!!! show login");
    // With the tables already loaded there is nothing left to prepare. Opening the login first
    // also keeps the fetch below from showing the waiting indicator.
    OpenLogin();
    if (announce_info_content.empty()) LoadPatchServerAnnounceText();  // the last sign-in didn't wait for them
  } else {
    DebugOutput::Log("dont need update!!! load local data");
    ShowProgressCanvas(true);
    // The pauses let each text be drawn. UpdateFinish is a plain call that gives no frame away
    // until it returns.
    co_await NextFrame{};
    SetProgress(0, LanguageText("ClientLang_21"), true);
    co_await NextFrame{};
    SetProgress(0, LanguageText("ClientLang_22"), true);
    co_await Seconds{0.2f};
    UpdateFinish();
  }
}

// The common end of both ways, with and without a download. It needs the new files in place, since
// it loads the scripts and reads the bundle information anew.
void LoadResourceMgr::UpdateFinish() {
  Guard("the scripts", [] { LuaScriptMgr::Instance()->LoadLua(); });
  LoadAnouce();
  SetProgress(0, LanguageText("ClientLang_23"), true);
  // The information from Start may describe only what ships or the files before the update, so it
  // is removed before it is built again.
  BundleConfigMgr::Instance()->RemoveBundles();
  BundleResMgr::Instance()->InitBundleInfo();
  LauncherHost::Current().SetBackground();
  DebugOutput::Log(Format("LoadResourceMgr End {0}", World::Current().clock.unscaled_time));
  LauncherHost::Current().StartServices();
  AnimatorSetMove();
  StartUp::Instance()->Init();
  isUpdateFinish = true;
  UpdateFinishEnd();
}

void LoadResourceMgr::OpenLogin() {
  ShowProgressCanvas(false);
  // Set before the login screen opens, so that from then on ShowWaiting leaves the indicator
  // alone.
  m_isLoginOpen = true;
  LauncherHost::Current().OpenLogin();
  // This start got through, so the next one may use downloaded bundles from the beginning.
  Preferences().Delete(kStarting);
}

void LoadResourceMgr::UpdateFinishEnd() { DebugOutput::Log("UpdateFinishEnd"); }

bool LoadResourceMgr::CheckShowAgreement() const { return !Preferences().Has("UserAgreeAll"); }

void LoadResourceMgr::ShowAgreement() {
  // The screen opens with the permissions. The two handlers below need it to exist: success moves
  // on to the terms, failure shows the permissions again.
  m_KRAgreement = MakeScreen("KRAgreement", rootCanvas)->Get<KRAgreement>();
  m_KRAgreement->Show(true, false);
}

void LoadResourceMgr::OnRequestPermissionSuccess() { m_KRAgreement->Show(false, true); }
void LoadResourceMgr::OnRequestPermissionFail() { m_KRAgreement->Show(true, false); }

bool LoadResourceMgr::ContainsKey(const std::string& key) const { return m_RootData && m_RootData->Has(key); }
std::string LoadResourceMgr::GetStringKey(const std::string& key) const {
  // An absent key and an empty value both give "", so ContainsKey is needed to tell them apart.
  return ContainsKey(key) ? m_RootData->Text(key) : "";
}
int32_t LoadResourceMgr::GetIntKey(const std::string& key) const {
  // Asks IsNumber first because Number throws. Before the first file is read, and for text such as
  // "5" in quotes, the result is 0.
  return m_RootData && m_RootData->IsNumber(key) ? m_RootData->Number(key) : 0;
}

void LoadResourceMgr::ShowProgressCanvas(bool show) { progressScreen->object()->SetActive(show); }
void LoadResourceMgr::SetProgress(float percent, const std::string& tips, bool showTips) {
  progressScreen->SetProgress(percent, tips, showTips);
}
void LoadResourceMgr::AnimatorSetMove() { progressScreen->SetTrigger("Move"); }
void LoadResourceMgr::animatorSetFall() { progressScreen->SetTrigger("Fall"); }

Ref<Record> LoadResourceMgr::LoadDataFromBundle(const std::string&, const std::string& fileName,
                                                ResourceFileType type) {
  // Noted before loading, so that the name is right even if the load itself fails.
  m_LastJson = fileName;
  return BundleResMgr::Instance()->LoadSeqarateBundleData(fileName +
                                                          (type == ResourceFileType::TXT ? ".txt" : ".json"));
}

Ref<ResourceUnit> LoadResourceMgr::LoadImmediate(const std::string& filePathName, LoadResourceType type) {
  return New<ResourceUnit>("", Content().Load(filePathName), type);
}

MEMBERS(LoadResourceMgr, Component, rootCanvas, progressScreen, m_KRAgreement, m_bFirstStartGame, remote_info_content,
        serverPatchVersion, _bundles_url, m_bServerOpen, m_strServerMaintainTitle, m_strServerMaintainContent,
        m_bShowCDKeyBtn, m_bShowUniWeb, m_bGachaLimitShow, m_uiRecommandServerID, iOSJump, iOSJumpUrl,
        m_bTutorialIdentify, m_bSendClientIP, hotResult, hasInitData, isUpdateFinish, announce_info_content, m_LastJson,
        StartLoadGame, Restart, ReloadRemoteInfo, UpdateFinish, UpdateFinishEnd, CheckShowAgreement, ShowAgreement,
        OnRequestPermissionSuccess, OnRequestPermissionFail, ContainsKey, GetStringKey, GetIntKey, ShowProgressCanvas,
        SetProgress, AnimatorSetMove, animatorSetFall, Platform, GetStreamingPath, UpdateAddress, ShowDownloadMsg,
        DownloadZipMsg, ShowWifiTip, ClickWifiBtnHandle, DownloadZipFile, SetDownloadSize, GetMD5HashFromFile,
        GetMD5Hash, LoadAnouce, LoadPatchServerAnnounceText, StopAnnouncements, OpenLogin, LoadDataFromBundle,
        LoadImmediate, Awake, Start, CheckDownloadVersion)
