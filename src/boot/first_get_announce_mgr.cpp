#include "boot/first_get_announce_mgr.h"

#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "engine/http.h"
#include "foundation/debug_output.h"
#include "foundation/prompts.h"

Ref<HttpRequest> FetchAnnouncementFile() {
  return HttpGet(OssPathTool::GetInstance()->ParseOssPath("LoginAnnounceInfo.json"),
                 {.idle_time_out = kLongestSilence});
}

void FirstGetAnnounceMgr::Awake() { SetInstance(this, false); }
void FirstGetAnnounceMgr::Start() { LoadPatchServerAnnounceText(); }
void FirstGetAnnounceMgr::LoadPatchServerAnnounceText() { StartRoutine(Fetch()); }

Routine FirstGetAnnounceMgr::Fetch() {
  Prompts::Current().ShowWaiting(2);
  Ref<HttpRequest> request = FetchAnnouncementFile();
  co_await Until{[&] { return request->IsDone(); }};
  Prompts::Current().HideWaiting();
  if (!request->HasSucceeded()) {
    DebugOutput::Log("FirstGetAnnounceMgr RemoteGetAnnounceText fail");
    co_return;
  }
  DebugOutput::Log("FirstGetAnnounceMgr RemoteGetAnnounceText success");
  LoadResourceMgr::Instance()->announce_info_content = request->body;
  haveAnnounce = true;
}

MEMBERS(FirstGetAnnounceMgr, Component, haveAnnounce, LoadPatchServerAnnounceText, Awake, Start)
