// JSON texts as Lua tables and back.
#pragma once

#include <lua.hpp>
#include <string_view>

// A JSON null becomes nil or, with `keeps_nulls`, the value `null` of the module below. Throws for invalid JSON.
void PushJson(lua_State* lua, std::string_view text, bool keeps_nulls);

// The module "rapidjson": decode(text), encode(value), null. Tables with the keys 1 to n are arrays, others objects.
int OpenJsonModule(lua_State* lua);
