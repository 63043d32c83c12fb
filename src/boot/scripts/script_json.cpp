/*
 * Converts between JSON text and Lua values by walking either side recursively. For reading,
 * simdjson parses the whole text first, and each element then leaves exactly one value on the Lua
 * stack for the table around it to take. For writing, all levels append to one string, and each
 * table is counted first to choose between an array and an object. Failures are C++ exceptions,
 * which ForLua turns into script errors for the module's two functions.
 */
#include "boot/scripts/script_json.h"

#include <simdjson.h>

#include <charconv>

#include "boot/scripts/script_engine.h"

namespace {

// The outermost value has depth 0 and each table adds one, so a cycle ends in an error and not in
// an overflow of the C++ stack. Anything below 201 nested tables is refused too, cycle or not.
constexpr int kDeepest = 200;

void Push(lua_State* lua, simdjson::dom::element value, bool keeps_nulls) {
  luaL_checkstack(lua, 8, "tables are nested too deeply");
  using simdjson::dom::element_type;
  switch (value.type()) {
    case element_type::ARRAY: {
      lua_newtable(lua);
      lua_Integer place = 0;
      for (simdjson::dom::element entry : simdjson::dom::array(value)) {
        Push(lua, entry, keeps_nulls);
        // The place counts on for nulls as well: without `keeps_nulls`, [1,null,3] fills places 1
        // and 3 and leaves 2 empty.
        lua_rawseti(lua, -2, ++place);
      }
      break;
    }
    case element_type::OBJECT:
      lua_newtable(lua);
      for (auto [name, entry] : simdjson::dom::object(value)) {
        lua_pushlstring(lua, name.data(), name.size());
        Push(lua, entry, keeps_nulls);
        lua_rawset(lua, -3);
      }
      break;
    case element_type::STRING: {
      std::string_view text = value;
      lua_pushlstring(lua, text.data(), text.size());
      break;
    }
    case element_type::INT64:
    case element_type::UINT64:
      // The conversion checks the range: an integer above 9223372036854775807 throws and doesn't
      // wrap to a negative one.
      lua_pushinteger(lua, int64_t(value));
      break;
    case element_type::DOUBLE:
      lua_pushnumber(lua, double(value));
      break;
    case element_type::BOOL:
      lua_pushboolean(lua, bool(value));
      break;
    case element_type::NULL_VALUE:
      // Unlike nil, a light userdata can be stored in a table, so the key survives and compares
      // equal to the module's `null`.
      keeps_nulls ? lua_pushlightuserdata(lua, nullptr) : lua_pushnil(lua);
  }
}

void WriteText(std::string& json, std::string_view text) {
  json += '"';
  for (char letter : text) {
    if (letter == '"' || letter == '\\')
      json += {'\\', letter};
    else if (uint8_t(letter) < 32)
      json += {'\\', 'u', '0', '0', letter < 16 ? '0' : '1', "0123456789abcdef"[letter % 16]};
    else
      json += letter;
  }
  json += '"';
}

void Write(lua_State* lua, int index, std::string& json, int depth);

void WriteTable(lua_State* lua, int table, std::string& json, int depth) {
  luaL_checkstack(lua, 8, "tables are nested too deeply");
  // {1,2} has length 2 and 2 entries, so it is an array; {1,2,x=5} has length 2 but 3 entries, so
  // it is an object. An empty table is written as {}.
  lua_Integer count = lua_Integer(lua_rawlen(lua, table)), found = 0;
  for (lua_pushnil(lua); lua_next(lua, table); lua_pop(lua, 1)) ++found;
  bool is_array = count > 0 && found == count;
  json += is_array ? '[' : '{';
  const char* separator = "";
  for (lua_Integer i = 1; is_array && i <= count; ++i) {
    json += std::exchange(separator, ",");
    lua_rawgeti(lua, table, i);
    Write(lua, lua_gettop(lua), json, depth);
    lua_pop(lua, 1);
  }
  for (lua_pushnil(lua); !is_array && lua_next(lua, table); lua_pop(lua, 1)) {
    json += std::exchange(separator, ",");
    lua_pushvalue(lua, -2);  // lua_next wants the key as it was
    WriteText(json, luaL_tolstring(lua, -1, nullptr));
    lua_pop(lua, 2);
    json += ':';
    Write(lua, lua_gettop(lua), json, depth);
  }
  if (is_array) return void(json += ']');
  json += '}';
}

void Write(lua_State* lua, int index, std::string& json, int depth) {
  if (depth > kDeepest) throw Error("a table contains itself");
  switch (lua_type(lua, index)) {
    case LUA_TTABLE:
      return WriteTable(lua, index, json, depth + 1);
    case LUA_TSTRING: {
      size_t size = 0;
      const char* text = lua_tolstring(lua, index, &size);
      return WriteText(json, {text, size});
    }
    case LUA_TBOOLEAN:
      json += lua_toboolean(lua, index) ? "true" : "false";
      return;
    case LUA_TNUMBER: {
      char buffer[32];
      double number = lua_tonumber(lua, index);
      if (!std::isfinite(number)) throw Error("JSON has no such number");
      // Integers keep all their digits, which a double would lose above 2^53. A float gets the
      // shortest text that reads back the same, so 3.0 is written as 3.
      char* end = lua_isinteger(lua, index)
                      ? std::to_chars(buffer, buffer + sizeof buffer, lua_tointeger(lua, index)).ptr
                      : std::to_chars(buffer, buffer + sizeof buffer, number).ptr;
      json.append(buffer, end);
      return;
    }
    case LUA_TNIL:
    case LUA_TLIGHTUSERDATA:
      json += "null";
      return;
    default:
      throw Error(std::string("JSON has no ") + luaL_typename(lua, index));
  }
}

int Decode(lua_State* lua) {
  size_t size = 0;
  const char* text = luaL_checklstring(lua, 1, &size);
  PushJson(lua, {text, size}, true);
  return 1;
}

int Encode(lua_State* lua) {
  std::string json;
  // Drops further arguments and fills in nil for a missing one, so encode() gives "null".
  lua_settop(lua, 1);
  Write(lua, 1, json, 0);
  lua_pushlstring(lua, json.data(), json.size());
  return 1;
}

}  // namespace

void PushJson(lua_State* lua, std::string_view text, bool keeps_nulls) {
  // The elements point into the parser's memory, so it has to live until Push has copied
  // everything to Lua.
  simdjson::dom::parser parser;
  Push(lua, parser.parse(simdjson::padded_string(text)), keeps_nulls);
}

int OpenJsonModule(lua_State* lua) {
  const luaL_Reg functions[] = {{"decode", ForLua<Decode>}, {"encode", ForLua<Encode>}, {nullptr, nullptr}};
  luaL_newlib(lua, functions);
  lua_pushlightuserdata(lua, nullptr);
  lua_setfield(lua, -2, "null");
  return 1;
}
