#include "boot/scripts/lua_script_mgr.h"

#include "boot/hotupdate/hot_update_mgr.h"
#include "boot/resources/bundle_config_mgr.h"
#include "boot/scripts/script_classes.h"
#include "boot/scripts/script_json.h"
#include "boot/scripts/script_values.h"
#include "engine/files.h"
#include "engine/log.h"

namespace {

constexpr char kForgetModules[] = R"(
  for name in pairs(package.preload) do package.preload[name] = nil end
  for name in pairs(package.loaded) do package.loaded[name] = nil end)";

std::string& TrustedDigest() {
  static std::string digest;
  return digest;
}

// An update without scripts of its own brings a copy of those that ship.
bool IsCopy(const Ref<AssetStore>& scripts, const Ref<AssetStore>& shipped) {
  return scripts && scripts->Paths() == shipped->Paths() &&
         std::ranges::all_of(shipped->Paths(), [&](const std::string& path) {
           const Ref<TextAsset> copy = scripts->Load<TextAsset>(path);
           return copy && copy->text == shipped->Load<TextAsset>(path)->text;
         });
}

Ref<AssetStore> OpenScripts() {
  std::string path = BundleConfigMgr::DownloadedFile("lua.ab");
  const Ref<AssetStore> shipped = New<AssetFolder>(ContentFolder() + "/Lua");
  if (std::string digest = HotUpdateMgr::GetCurMD5(path); !digest.empty()) {
    if (digest == TrustedDigest()) return Bundle::Open(path);
    if (!IsCopy(Bundle::Open(path), shipped))
      WriteLog(LogLevel::Warning, "the downloaded scripts aren't trusted; those that ship with the program run");
  }
  return shipped;
}

void CheckInside(const std::string& path) {
  if (path.starts_with('/') || path.find("..") != std::string::npos) throw Error(path + " leads elsewhere");
}

}  // namespace

void TrustDownloadedScripts(std::string md5) { TrustedDigest() = std::move(md5); }

LuaScriptMgr::LuaScriptMgr() = default;
LuaScriptMgr::~LuaScriptMgr() = default;

void LuaScriptMgr::Awake() { SetInstance(this, false); }

void LuaScriptMgr::LoadLua() {
  if (auto* bundle = dynamic_cast<Bundle*>(ab.get())) bundle->Unload(true);
  ab = nullptr;
  if (m_LuaEnv) {
    TakeOut();
    if (m_LuaEnv->IsIdle() && m_LuaEnv->IsNearlyFull())
      m_LuaEnv = nullptr;
    else
      m_LuaEnv->Run(kForgetModules, "chunk");
  }
  if (!m_LuaEnv) {
    m_LuaEnv = std::make_unique<ScriptEngine>([this](const std::string& name) { return LoadFile(name); });
    m_LuaEnv->AddModule("rapidjson", OpenJsonModule);
    AddThings(*m_LuaEnv);
    AddClasses(*m_LuaEnv);
  }
  try {
    m_LuaEnv->Run("Platform = {Editor = 0, Android = 1, IPhone = 2}", "chunk");
    m_LuaEnv->Run("plat = Platform.Android", "chunk");
    m_LuaEnv->Run("require 'Game'", "chunk");
  } catch (...) {
    TakeOut();  // a script has failed: all replacements are removed, since half of them may be worse than none
    throw;
  }
}

void LuaScriptMgr::TakeOut() {
  EndReplacements(*m_LuaEnv);
  EndSubscriptions(*m_LuaEnv);
}

std::optional<std::string> LuaScriptMgr::LoadFile(const std::string& name) {
  if (!ab) ab = OpenScripts();
  auto source = ab ? ab->Load<TextAsset>(name.substr(name.rfind('/') + 1) + ".lua.bytes") : nullptr;
  if (!source) return {};
  return source->text;
}

void LuaScriptMgr::Tick() {
  if (m_LuaEnv) lua_gc(m_LuaEnv->lua(), LUA_GCSTEP, 0);
}

Values LuaScriptMgr::DoFunction(const std::string& table, const std::string& function, const Values& arguments) {
  if (!m_LuaEnv) throw ScriptError("no scripts are loaded");
  Values results;
  m_LuaEnv->Do([&, lua = m_LuaEnv->lua()] {
    if (lua_getglobal(lua, table.c_str()) != LUA_TTABLE || lua_getfield(lua, -1, function.c_str()) != LUA_TFUNCTION)
      throw ScriptError("there is no function " + table + "." + function);
    int before = lua_gettop(lua) - 1;
    for (const Value& argument : arguments) PushValue(lua, argument);
    lua_call(lua, int(arguments.size()), LUA_MULTRET);
    for (int i = before + 1; i <= lua_gettop(lua); ++i) {
      bool is_table = lua_istable(lua, i);
      if (is_table) lua_pushvalue(lua, i);
      results.push_back(is_table ? Value(Ref<Record>(New<ScriptReference>(lua))) : ToValue(lua, i));
    }
  });
  return results;
}

std::string LuaScriptMgr::GetPbRoot(const std::string& path) {
  CheckInside(path);
  if (std::optional<std::string> bytes = ReadFile(BundleConfigMgr::DownloadedFile(path))) return *bytes;
  if (std::optional<std::string> bytes = ReadFile(ContentFolder() + "/" + path)) return *bytes;
  throw FileError("there is no file " + path);
}

void LuaScriptMgr::OnDestroy() {
  if (m_LuaEnv) {
    TakeOut();
    m_LuaEnv->Run(kForgetModules, "chunk");
    m_LuaEnv = nullptr;
  }
  if (auto* bundle = dynamic_cast<Bundle*>(ab.get())) bundle->Unload(false);
  ab = nullptr;
}

MEMBERS(LuaScriptMgr, Component, LoadLua, LoadFile, Tick, DoFunction, GetPbRoot, Awake, OnDestroy)
