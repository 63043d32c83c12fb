#include "boot/scripts/script_engine.h"

#include "foundation/debug_output.h"

namespace {

constexpr size_t kMostMemory = 64 << 20;  // bytes
constexpr int64_t kMostSteps = 20'000'000;
constexpr int64_t kStepsOfAFailure = kMostSteps / 200;
constexpr int kStepsBetweenChecks = 10'000;
constexpr char kModules[] = "modules of the program";

int AddTraceback(lua_State* lua) {
  const char* message = lua_tostring(lua, 1);
  luaL_traceback(lua, lua, message ? message : "an error that is no text", 1);
  return 1;
}

int Print(lua_State* lua) {
  std::string line;
  for (int i = 1; i <= lua_gettop(lua); ++i) {
    line += (i > 1 ? "\t" : "") + std::string(luaL_tolstring(lua, i, nullptr));
    lua_pop(lua, 1);
  }
  DebugOutput::Log("script", line);
  return 0;
}

void Forget(lua_State* lua, const char* table, std::initializer_list<const char*> names) {
  lua_getglobal(lua, table);
  for (const char* name : names) {
    lua_pushnil(lua);
    lua_setfield(lua, -2, name);
  }
  lua_pop(lua, 1);
}

void OpenLibraries(lua_State* lua) {
  const luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},          {LUA_LOADLIBNAME, luaopen_package},
                                {LUA_COLIBNAME, luaopen_coroutine}, {LUA_TABLIBNAME, luaopen_table},
                                {LUA_STRLIBNAME, luaopen_string},   {LUA_MATHLIBNAME, luaopen_math},
                                {LUA_UTF8LIBNAME, luaopen_utf8}};
  for (const luaL_Reg& library : libraries) {
    luaL_requiref(lua, library.name, library.func, 1);
    lua_pop(lua, 1);
  }
  // Removes the functions that read files or load compiled code.
  Forget(lua, LUA_GNAME, {"dofile", "loadfile", "load"});
  Forget(lua, "package", {"loadlib", "searchpath", "path", "cpath"});
  Forget(lua, "string", {"dump"});
}

}  // namespace

ScriptEngine::ScriptEngine(FindModule find) : m_alive(std::make_shared<ScriptEngine*>(this)), m_find(std::move(find)) {
  m_lua = lua_newstate(&Allocate, this);
  if (!m_lua) throw std::bad_alloc();
  *static_cast<ScriptEngine**>(lua_getextraspace(m_lua)) = this;
  OpenLibraries(m_lua);
  lua_register(m_lua, "print", ForLua<Print>);
  lua_newtable(m_lua);
  lua_setfield(m_lua, LUA_REGISTRYINDEX, kModules);

  // `require` asks for what is preloaded, and then here.
  lua_getglobal(m_lua, "package");
  lua_getfield(m_lua, -1, "searchers");
  lua_pushcfunction(m_lua, ForLua<Require>);
  lua_rawseti(m_lua, -2, 2);
  for (int i = 3; i <= 4; ++i) {
    lua_pushnil(m_lua);
    lua_rawseti(m_lua, -2, i);
  }
  lua_pop(m_lua, 2);
}

ScriptEngine::~ScriptEngine() {
  m_alive = nullptr;
  lua_close(m_lua);
}

ScriptEngine& ScriptEngine::Of(lua_State* lua) { return **static_cast<ScriptEngine**>(lua_getextraspace(lua)); }

void* ScriptEngine::Allocate(void* engine, void* block, size_t old_size, size_t new_size) {
  size_t& memory = static_cast<ScriptEngine*>(engine)->m_memory;
  if (!block) old_size = 0;  // for a new block Lua passes its type in place of the old size
  if (new_size > old_size && memory - old_size + new_size > kMostMemory) return nullptr;
  void* moved = nullptr;
  if (new_size == 0)
    std::free(block);
  else if (!(moved = std::realloc(block, new_size)))
    return nullptr;
  memory += new_size - old_size;
  return moved;
}

bool ScriptEngine::IsNearlyFull() {
  lua_gc(m_lua, LUA_GCCOLLECT);
  return m_memory > kMostMemory / 2;
}

void ScriptEngine::CountSteps(lua_State* lua, lua_Debug*) {
  if (!Of(lua).Spend(lua, lua_gethookcount(lua))) luaL_error(lua, "the script takes too long");
}

bool ScriptEngine::Spend(lua_State* lua, int64_t steps) {
  m_steps_left -= steps;
  const bool is_too_much = m_steps_left < 0;
  // From here on each step fails, so that a script can't catch its way past the limit.
  lua_sethook(lua, &CountSteps, LUA_MASKCOUNT, is_too_much ? 1 : kStepsBetweenChecks);
  return !is_too_much;
}

int ScriptEngine::Require(lua_State* lua) {
  std::string name = luaL_checkstring(lua, 1);
  lua_getfield(lua, LUA_REGISTRYINDEX, kModules);
  if (lua_getfield(lua, -1, name.c_str()) == LUA_TFUNCTION) return 1;
  std::optional<std::string> source = Of(lua).m_find(name);
  if (!source) {
    lua_pushfstring(lua, "\n\tthere is no script '%s'", name.c_str());
    return 1;
  }
  if (luaL_loadbufferx(lua, source->data(), source->size(), ("@" + name).c_str(), "t") != LUA_OK) return lua_error(lua);
  lua_pushstring(lua, name.c_str());
  return 2;
}

void ScriptEngine::AddModule(const char* name, lua_CFunction open) {
  lua_getfield(m_lua, LUA_REGISTRYINDEX, kModules);
  lua_pushcfunction(m_lua, open);
  lua_setfield(m_lua, -2, name);
  lua_pop(m_lua, 1);
}

int ScriptEngine::DoWork(lua_State* lua) {
  (*static_cast<const std::function<void()>*>(lua_touserdata(lua, 1)))();
  return 0;
}

void ScriptEngine::Do(const std::function<void()>& work) {
  if (m_depth == 0) {
    m_steps_left = kMostSteps;
    lua_sethook(m_lua, &CountSteps, LUA_MASKCOUNT, kStepsBetweenChecks);
  }
  ++m_depth;
  lua_pushcfunction(m_lua, AddTraceback);
  lua_pushcfunction(m_lua, ForLua<DoWork>);
  lua_pushlightuserdata(m_lua, const_cast<std::function<void()>*>(&work));
  bool has_worked = lua_pcall(m_lua, 1, 0, -3) == LUA_OK;
  --m_depth;
  std::string error;
  if (!has_worked) {
    // Where calls lead back to themselves, each that fails at the deepest level lets the one around it make the next.
    Spend(m_lua, kStepsOfAFailure);
    if (const char* message = lua_tostring(m_lua, -1)) error = message;
    lua_pop(m_lua, 1);
  }
  lua_pop(m_lua, 1);
  if (!has_worked) throw ScriptError(error);
}

void ScriptEngine::Run(std::string_view source, const char* name) {
  Do([&] {
    if (luaL_loadbufferx(m_lua, source.data(), source.size(), name, "t") != LUA_OK) lua_error(m_lua);
    lua_call(m_lua, 0, 0);
  });
}

ScriptReference::ScriptReference(lua_State* lua)
    : m_engine(ScriptEngine::Of(lua).alive()), m_place(luaL_ref(lua, LUA_REGISTRYINDEX)) {}

ScriptReference::~ScriptReference() {
  if (auto engine = m_engine.lock()) luaL_unref((*engine)->lua(), LUA_REGISTRYINDEX, m_place);
}

ScriptEngine& ScriptReference::engine() const {
  auto engine = m_engine.lock();
  if (!engine) throw ScriptError("the scripts have ended");
  return **engine;
}

void ScriptReference::Push() const { lua_rawgeti(engine().lua(), LUA_REGISTRYINDEX, m_place); }
