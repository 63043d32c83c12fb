// What the scripts of the practice server can ask of the program apart from its connections: files, tables, the schema.
#pragma once

#include <lua.hpp>

#include "net/protocol/packet_id.h"
#include "net/protocol/schema.h"

// Wraps a function that Lua calls: a C++ exception becomes a Lua error that names the script's line.
template <int (*kFunction)(lua_State*)>
int Bound(lua_State* lua) {
  try {
    return kFunction(lua);
  } catch (const std::exception& error) {
    luaL_where(lua, 1);
    lua_pushstring(lua, error.what());
  }
  lua_concat(lua, 2);
  return lua_error(lua);
}

// practice/, with a slash at its end.
std::string ScriptFolder();
// Pushes the table that the scripts know as `host`. `elapsed` is their clock, in seconds; it must outlive the state.
void PushScriptHost(lua_State* lua, const double& elapsed);

std::string TextArgument(lua_State* lua, int index);
// The id under which a message travels; throws for an unknown name. A message with two ids is asked for by id.
Protocol::PacketId PacketNamed(const std::string& name);
// The field in which the packet's message tells a refusal; null when it has none.
const Protocol::FieldInfo* ErrorFieldOf(Protocol::PacketId id);
