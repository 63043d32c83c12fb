#include "boot/scripts/lua_script_mgr.h"

#include "engine/log.h"

void TrustDownloadedScripts(std::string) { PENDING("LuaScriptMgr"); }

void LuaScriptMgr::Awake() { SetInstance(this, false); }

void LuaScriptMgr::LoadLua() { PENDING("LuaScriptMgr"); }

MEMBERS(LuaScriptMgr, Component, LoadLua, Awake)
