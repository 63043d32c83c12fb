// Fetches the announcements early, so that the launcher needn't wait for them.
#pragma once

#include "foundation/singleton_smart.h"

class HttpRequest;

Ref<HttpRequest> FetchAnnouncementFile();
// Why a request that is done has brought no announcements; empty when it has.
std::string FaultOfAnnouncements(const HttpRequest& request);

class FirstGetAnnounceMgr : public SingletonSmart<FirstGetAnnounceMgr> {
 public:
  void LoadPatchServerAnnounceText();

  void Awake() override;
  void Start() override;

  bool haveAnnounce = false;  // the announcements have arrived and haven't been used yet

 private:
  Routine Fetch();
};
