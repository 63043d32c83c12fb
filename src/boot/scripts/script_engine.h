// A Lua runtime for scripts that come from elsewhere: they load as source text only, reach neither files nor the
// system, and end when they take too many steps or too much memory.
#pragma once

#include <functional>
#include <lua.hpp>
#include <memory>
#include <optional>
#include <string>

#include "engine/error.h"
#include "engine/ref.h"

// What went wrong, with the lines that led there.
struct ScriptError : Error {
  using Error::Error;
};

class ScriptEngine {
 public:
  // Returns the source of a module; empty when there is none.
  using FindModule = std::function<std::optional<std::string>(const std::string& name)>;
  explicit ScriptEngine(FindModule find);
  ScriptEngine(const ScriptEngine&) = delete;
  ~ScriptEngine();
  static ScriptEngine& Of(lua_State* lua);

  lua_State* lua() const { return m_lua; }
  // Expires with the runtime; for references that may outlive it.
  const std::shared_ptr<ScriptEngine*>& alive() const { return m_alive; }

  // Registers a built-in module, which `require` finds before the scripts' own.
  void AddModule(const char* name, lua_CFunction open);
  // All work with the runtime happens in here: its errors, a lack of memory among them, are thrown as a ScriptError,
  // and the stack is left as it was.
  void Do(const std::function<void()>& work);
  void Run(std::string_view source, const char* name);
  bool IsIdle() const { return m_depth == 0; }
  // Whether the scripts keep so much that others may find no room.
  bool IsNearlyFull();

 private:
  static void* Allocate(void* engine, void* block, size_t old_size, size_t new_size);
  static void CountSteps(lua_State* lua, lua_Debug*);
  bool Spend(lua_State* lua, int64_t steps);  // false when none are left
  static int Require(lua_State* lua);
  static int DoWork(lua_State* lua);

  lua_State* m_lua = nullptr;
  std::shared_ptr<ScriptEngine*> m_alive;
  FindModule m_find;
  size_t m_memory = 0;
  int64_t m_steps_left = 0;
  int m_depth = 0;  // calls within calls
};

// A table or function of the scripts that the program keeps.
class ScriptReference : public Record {
 public:
  explicit ScriptReference(lua_State* lua);  // takes it from the top of the stack
  ~ScriptReference() override;
  ScriptEngine& engine() const;  // throws when the runtime has ended
  void Push() const;

 private:
  std::weak_ptr<ScriptEngine*> m_engine;
  int m_place;
};

// An operation of the program as Lua calls it: what it throws becomes an error of the script. Lua's own errors are
// exceptions as well, so whatever lies between is cleared up.
template <int (*kFunction)(lua_State*)>
int ForLua(lua_State* lua) {
  std::string error;
  try {
    return kFunction(lua);
  } catch (const std::exception& exception) {
    error = exception.what();
  }
  return luaL_error(lua, "%s", error.c_str());
}
