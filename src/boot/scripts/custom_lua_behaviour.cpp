#include "boot/scripts/custom_lua_behaviour.h"

#include "boot/scripts/lua_script_mgr.h"
#include "boot/scripts/script_values.h"
#include "engine/world.h"

namespace {

constexpr double kSecondsBetweenTicks = 1;
double last_tick = 0;  // in game time, for all of them

}  // namespace

const Ref<ScriptReference>& CustomLuaBehaviour::GetLuaTable() const { return scriptEnv; }
const std::string& CustomLuaBehaviour::GetTableName() const { return luaScript; }

void CustomLuaBehaviour::Awake() {
  Values results = LuaScriptMgr::Instance()->DoFunction("BaseCanvas", "Create", {luaScript});
  scriptEnv = results.empty() ? nullptr : Convert<Ref<ScriptReference>>::From(results[0]);
  SetMember(*scriptEnv, "gameObject", object());
  for (const auto& injection : injections) SetMember(*scriptEnv, injection->name(), injection.get());
  luaStart = FunctionOf(*scriptEnv, "Start");
  luaUpdate = FunctionOf(*scriptEnv, "Update");
  luaOnDestroy = FunctionOf(*scriptEnv, "Ondestroy");
  luaOnEnable = FunctionOf(*scriptEnv, "OnEnable");
  luaOnDisable = FunctionOf(*scriptEnv, "OnDisable");
  Run(FunctionOf(*scriptEnv, "Awake"));
}

void CustomLuaBehaviour::OnEnable() { Run(luaOnEnable); }
void CustomLuaBehaviour::OnDisable() { Run(luaOnDisable); }
void CustomLuaBehaviour::Start() { Run(luaStart); }

void CustomLuaBehaviour::Update() {
  Run(luaUpdate);
  double now = World::Current().clock.time;
  if (now - last_tick <= kSecondsBetweenTicks && now >= last_tick) return;
  last_tick = now;
  LuaScriptMgr::Instance()->Tick();
}

void CustomLuaBehaviour::OnDestroy() {
  Run(luaOnDestroy);
  injections.clear();
  scriptEnv = luaStart = luaUpdate = luaOnDestroy = luaOnEnable = luaOnDisable = nullptr;
}

void CustomLuaBehaviour::Run(const Ref<ScriptReference>& function) const {
  if (!function || LuaScriptMgr::IsNull()) return;
  Value arguments[] = {Ref<Record>(scriptEnv)};
  CallScript(*function, arguments);
}

MEMBERS(CustomLuaBehaviour, Component, luaScript, injections, scriptEnv, luaStart, luaUpdate, luaOnDestroy, luaOnEnable,
        luaOnDisable, GetLuaTable, GetTableName, Awake, OnEnable, Start, Update, OnDisable, OnDestroy)
