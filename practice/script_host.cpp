/*
 * Builds the table of functions through which the server's scripts reach files, data tables and
 * the schema. PushScriptHost registers them, most through Bound, so they can throw Error freely
 * and the script gets a Lua error. Each takes its arguments from the Lua stack and returns how
 * many results it has pushed. Lookups by name share FindPacketNamed, whose map is built once from
 * the schema.
 */
#include "practice/script_host.h"

#include <filesystem>

#include "boot/scripts/script_json.h"
#include "engine/files.h"
#include "net/protocol/packets.h"
#include "practice/lua_values.h"

using namespace Protocol;

namespace {

const PacketId* FindPacketNamed(const std::string& name) {
  static const auto ids = [] {
    std::map<std::string, PacketId> found;
    const EnumerationInfo& all = Describe(PacketId());
    for (uint32_t i = 0; i < all.count; ++i) {
      const auto id = PacketId(all.values[i].number);
      found[all.values[i].name] = id;
      // A packet is found by its own name and by that of the message it carries. emplace leaves an
      // existing entry alone, so a message that travels under several ids gets the first of them,
      // while the assignment above lets a packet's own name take precedence.
      if (const FieldInfo* field = FindPacket(id).field) found.emplace(field->message->name, id);
    }
    return found;
  }();
  return Find(ids, name);
}

int IsPacket(lua_State* lua) {
  lua_pushboolean(lua, FindPacketNamed(TextArgument(lua, 1)) != nullptr);
  return 1;
}

int CanRefuse(lua_State* lua) {
  const PacketId* id = FindPacketNamed(TextArgument(lua, 1));
  lua_pushboolean(lua, id && ErrorFieldOf(*id));
  // An unknown name gives false, not an error.
  return 1;
}

int CheckMessage(lua_State* lua) {
  const MessageInfo* info = FindMessage(TextArgument(lua, 1));
  if (!info) throw Error("there is no message " + TextArgument(lua, 1));
  // The message is thrown away: only the errors matter that reading raises for unknown fields or
  // unsuitable values.
  ReadMessage(lua, 2, *info);
  return 0;
}

int EnumerationValue(lua_State* lua) {
  const std::optional<int32_t> number = FindEnumerationValue(TextArgument(lua, 1));
  if (number) lua_pushinteger(lua, *number);
  // Returning no result lets the script see nil for an unknown name.
  return number ? 1 : 0;
}

int ReadRows(lua_State* lua) {
  const std::optional<std::string> text = ReadFile(ContentFolder() + "/StaticData/" + TextArgument(lua, 1) + ".json");
  if (!text) throw Error("there is no table " + TextArgument(lua, 1));
  PushJson(lua, *text, false);
  return 1;
}

int ReadWholeFile(lua_State* lua) {
  const std::optional<std::string> bytes = ReadFile(TextArgument(lua, 1));
  // The size is passed along, so files with zero bytes arrive whole.
  if (bytes) lua_pushlstring(lua, bytes->data(), bytes->size());
  return bytes ? 1 : 0;
}

int WriteWholeFile(lua_State* lua) {
  WriteFile(TextArgument(lua, 1), TextArgument(lua, 2));
  return 0;
}

int Elapsed(lua_State* lua) {
  // Reads through the pointer at each call, so the script sees the current time without the table
  // being updated.
  lua_pushnumber(lua, *static_cast<const double*>(lua_touserdata(lua, lua_upvalueindex(1))));
  return 1;
}

// The module names of the files under answers/, sorted.
void PushAnswerModules(lua_State* lua) {
  std::vector<std::string> modules;
  const std::string folder = ScriptFolder();
  for (const auto& entry : std::filesystem::recursive_directory_iterator(folder + "answers")) {
    if (entry.path().extension() != ".lua") continue;
    // Cuts off the folder and the extension, and the next line turns slashes into dots:
    // answers/recharge/payments.lua becomes answers.recharge.payments, the form that `require`
    // takes.
    modules.push_back(std::filesystem::path(entry.path()).replace_extension().string().substr(folder.size()));
    std::ranges::replace(modules.back(), '/', '.');
  }
  // A directory is listed in no particular order; sorting gives the scripts the same order on
  // every machine.
  std::ranges::sort(modules);
  lua_newtable(lua);
  for (size_t i = 0; i < modules.size(); ++i) {
    lua_pushstring(lua, modules[i].c_str());
    lua_rawseti(lua, -2, lua_Integer(i + 1));
  }
}

}  // namespace

std::string ScriptFolder() { return ContentFolder() + "/../practice/"; }

void PushScriptHost(lua_State* lua, const double& elapsed) {
  // Elapsed goes in without Bound because nothing in it throws. The empty entry at the end is what
  // luaL_setfuncs stops at.
  static const luaL_Reg functions[] = {{"is_packet", Bound<IsPacket>},
                                       {"can_refuse", Bound<CanRefuse>},
                                       {"check_message", Bound<CheckMessage>},
                                       {"enumeration_value", Bound<EnumerationValue>},
                                       {"read_rows", Bound<ReadRows>},
                                       {"read_file", Bound<ReadWholeFile>},
                                       {"write_file", Bound<WriteWholeFile>},
                                       {"elapsed", Elapsed},
                                       {}};
  lua_newtable(lua);
  // luaL_setfuncs gives this pointer to every function as its upvalue and takes it off the stack,
  // leaving the table on top. Only Elapsed uses it, and only to read, so casting away const
  // changes nothing.
  lua_pushlightuserdata(lua, const_cast<double*>(&elapsed));
  luaL_setfuncs(lua, functions, 1);
  lua_pushstring(lua, ScriptFolder().c_str());
  lua_setfield(lua, -2, "folder");
  PushAnswerModules(lua);
  lua_setfield(lua, -2, "answers");
}

std::string TextArgument(lua_State* lua, int index) {
  // Checks the type because lua_tolstring would accept a number too and convert it in place.
  if (lua_type(lua, index) != LUA_TSTRING) throw Error("argument " + std::to_string(index) + " must be a text");
  size_t size = 0;
  const char* text = lua_tolstring(lua, index, &size);
  return {text, size};
}

PacketId PacketNamed(const std::string& name) {
  if (const PacketId* id = FindPacketNamed(name)) return *id;
  throw Error("no packet carries a " + name);
}

const FieldInfo* ErrorFieldOf(PacketId id) {
  const FieldInfo* carried = FindPacket(id).field;
  if (!carried) return nullptr;
  // The order matters if a message has several of these fields: the first name found wins.
  for (std::string_view name : {"errorCode", "error_no", "error_code", "error"})
    if (const FieldInfo* field = carried->message->Find(name)) return field;
  return nullptr;
}
