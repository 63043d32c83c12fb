// Fetches the announcements early, so that the launcher needn't wait for them.
#pragma once

#include "foundation/singleton_smart.h"

class HttpRequest;

Ref<HttpRequest> FetchAnnouncementFile();

class FirstGetAnnounceMgr : public SingletonSmart<FirstGetAnnounceMgr> {
 public:
  void LoadPatchServerAnnounceText();

  void Awake() override;
  void Start() override;

  bool haveAnnounce = false;  // they have come, and nobody has used them yet

 private:
  Routine Fetch();
};
