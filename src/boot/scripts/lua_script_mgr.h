// Runs the scripts that ship with the program or come with an update.
#pragma once

#include "foundation/singleton_smart.h"

// Downloaded scripts run only when the update vouches for them: it names the MD5 digest of the "lua.ab" that its file
// list asks for, provided that the list came by a way that can be trusted. Nothing named, nothing trusted.
void TrustDownloadedScripts(std::string md5);

class LuaScriptMgr : public SingletonSmart<LuaScriptMgr> {
 public:
  void LoadLua();  // afresh

  void Awake() override;
};
