/*
 * Fetches the announcement file, checks it and leaves its text with the launcher. Start begins the
 * fetch, and Fetch shows the waiting sign until the request is done, whatever its outcome.
 * FetchAnnouncementFile and FaultOfAnnouncements are free functions, so other code can make the
 * same request and judge it in the same way.
 */
#include "boot/first_get_announce_mgr.h"

#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "engine/http.h"
#include "foundation/debug_output.h"
#include "tables/login_announcements.h"

Ref<HttpRequest> FetchAnnouncementFile() {
  return HttpGet(OssPathTool::GetInstance()->ParseOssPath("LoginAnnounceInfo.json"),
                 {.idle_time_out = kLongestSilence});
}

std::string FaultOfAnnouncements(const HttpRequest& request) {
  if (!request.HasSucceeded()) return request.error;
  try {
    // Check throws on a text it can't accept, and the exception's message becomes the fault.
    LoginAnnounceInfoStaticDataSingleton::Check(request.body);
    return "";
  } catch (const std::exception& error) {
    return error.what();
  }
}

void FirstGetAnnounceMgr::Awake() { SetInstance(this, false); }
void FirstGetAnnounceMgr::Start() { LoadPatchServerAnnounceText(); }
void FirstGetAnnounceMgr::LoadPatchServerAnnounceText() { StartRoutine(Fetch()); }

Routine FirstGetAnnounceMgr::Fetch() {
  LoadResourceMgr::Instance()->ShowWaiting(true);
  Ref<HttpRequest> request = FetchAnnouncementFile();
  co_await Until{[&] { return request->IsDone(); }};
  LoadResourceMgr::Instance()->ShowWaiting(false);
  if (const std::string fault = FaultOfAnnouncements(*request); !fault.empty()) {
    DebugOutput::Log("FirstGetAnnounceMgr RemoteGetAnnounceText fail");
    DebugOutput::Log(fault);  // the launcher will ask again
    co_return;
  }
  DebugOutput::Log("FirstGetAnnounceMgr RemoteGetAnnounceText success");
  // The text is stored before the flag, so whoever sees haveAnnounce finds it there.
  LoadResourceMgr::Instance()->announce_info_content = request->body;
  haveAnnounce = true;
}

MEMBERS(FirstGetAnnounceMgr, Component, haveAnnounce, LoadPatchServerAnnounceText, Awake, Start)
