// Runs the scripts that ship with the program or come with an update. content/SCRIPTS.md tells what they can do.
#pragma once

#include "engine/assets.h"
#include "foundation/singleton_smart.h"

class ScriptEngine;

// Downloaded scripts run only when the update vouches for them: it names the MD5 digest of the "lua.ab" that its file
// list asks for, provided that the list came from a trusted address. An empty digest trusts no script.
void TrustDownloadedScripts(std::string md5);

class LuaScriptMgr : public SingletonSmart<LuaScriptMgr> {
 public:
  LuaScriptMgr();
  ~LuaScriptMgr() override;

  // Removes all replacements and runs the scripts again, "Game" first. Throws a ScriptError.
  void LoadLua();
  // The source of a module; folders in its name don't count.
  std::optional<std::string> LoadFile(const std::string& name);
  void Tick();  // collects the scripts' garbage
  // Calls a function of a global table. Tables among the results come as a ScriptReference.
  Values DoFunction(const std::string& table, const std::string& function, const Values& arguments);
  std::string GetPbRoot(const std::string& path);  // a downloaded or else a packaged file

  void Awake() override;
  void OnDestroy() override;

  std::unique_ptr<ScriptEngine> m_LuaEnv;  // null before the first load
  Ref<AssetStore> ab;                      // the scripts, from the first that is asked for

 private:
  void TakeOut();
};
