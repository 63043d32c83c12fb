/*
 * Converts between schema-described messages and Lua tables. Both directions walk a message's
 * field descriptors and recurse into nested records: PushMessage and PushValue build tables from
 * the top of the stack down, while ReadMessage, TakeField and TakeValue take them apart again. On
 * normal return each push leaves one value more on the Lua stack and each read leaves the stack as
 * it found it. The loops here depend on that balance.
 */
#include "practice/lua_values.h"

#include "net/protocol/fields.h"

using namespace Protocol;

namespace {

// Nested tables keep earlier levels' tables and keys on the stack, so each level asks for its own
// slots instead of living on the few that Lua grants a C function.
void Reserve(lua_State* lua) {
  if (!lua_checkstack(lua, 8)) throw Error("tables are nested too deeply for Lua");
}

void PushValue(lua_State* lua, const Value& value) {
  Reserve(lua);
  if (auto* flag = value.Get<bool>()) {
    lua_pushboolean(lua, *flag);
  } else if (auto* number = value.Get<int64_t>()) {
    lua_pushinteger(lua, *number);
  } else if (auto* text = value.Get<std::string>()) {
    lua_pushlstring(lua, text->data(), text->size());
  } else if (auto* record = value.Get<Ref<Record>>()) {
    PushMessage(lua, static_cast<const Message&>(**record));
  } else if (value.IsNothing()) {
    lua_pushnil(lua);
  } else {
    lua_newtable(lua);
    lua_Integer place = 0;
    for (const Value& entry : value.ToList()) {
      PushValue(lua, entry);
      // Takes the entry off again, so the list is back on top for the next one. Places count from
      // 1, and an empty list stays an empty table.
      lua_rawseti(lua, -2, ++place);
    }
  }
}

Value TakeValue(lua_State* lua, int index, const FieldInfo& field) {
  switch (lua_type(lua, index)) {
    case LUA_TNIL:
      return {};
    case LUA_TBOOLEAN:
      return bool(lua_toboolean(lua, index));
    case LUA_TNUMBER:
      // Keeps Lua's two number types apart: 3 goes on as an int64_t, 3.0 as a double.
      if (lua_isinteger(lua, index)) return int64_t(lua_tointeger(lua, index));
      return double(lua_tonumber(lua, index));
    case LUA_TTABLE:
      if (field.message) return Ref<Record>(ReadMessage(lua, index, *field.message));
      break;
    case LUA_TSTRING: {
      size_t size = 0;
      const char* text = lua_tolstring(lua, index, &size);
      const std::string_view name(text, size);
      if (field.kind == Kind::Text || field.kind == Kind::Bytes) return std::string(name);
      const std::optional<int32_t> number = FindEnumerationValue(name);
      // A field with an enumeration takes only that enumeration's own names, even if another one's
      // name stands for a number that would fit. A field without one takes any known name. Digits
      // in quotes are not converted: "12" is looked up as a name.
      if (number && (!field.enumeration || field.enumeration->NameOf(*number) == name)) return *number;
      throw Error("takes no value named " + std::string(name));
    }
  }
  throw Error(std::string("takes no ") + luaL_typename(lua, index) + " like this");
}

Value TakeField(lua_State* lua, int index, const FieldInfo& field) {
  if (field.label != Label::Repeated) return TakeValue(lua, index, field);
  if (lua_type(lua, index) != LUA_TTABLE) throw Error("wants a list");
  Values values;
  // The list ends at its first nil, so {1, nil, 3} gives one entry.
  for (lua_Integer place = 1; lua_rawgeti(lua, index, place) != LUA_TNIL; ++place) {
    values.push_back(TakeValue(lua, lua_gettop(lua), field));
    lua_pop(lua, 1);
  }
  // Removes the nil that ended the loop; ReadMessage needs its key back on top for lua_next.
  lua_pop(lua, 1);
  return values;
}

void FillRequired(Message& message) {
  for (const FieldInfo& field : message.Info().fields) {
    // A nested message that the table did give is skipped whole, because its own ReadMessage has
    // already filled it.
    if (field.label != Label::Required || !ReadField(message, field).IsNothing()) continue;
    if (field.kind == Kind::Message) {
      const Ref<Message> inner(field.message->make());
      FillRequired(*inner);
      WriteField(message, field, Ref<Record>(inner));
    } else {
      WriteField(message, field, "");
    }
  }
}

}  // namespace

void PushMessage(lua_State* lua, const Message& message) {
  Reserve(lua);
  lua_newtable(lua);
  for (const FieldInfo& field : message.Info().fields) {
    PushValue(lua, ReadField(message, field));
    // Setting nil creates no key, so a field that reads as nothing is absent from the table.
    lua_setfield(lua, -2, field.name);
  }
}

Ref<Message> ReadMessage(lua_State* lua, int index, const MessageInfo& info) {
  Reserve(lua);
  if (lua_type(lua, index) != LUA_TTABLE) throw Error(std::string(info.name) + " wants a table of its fields");
  // A negative index would point elsewhere once the loop has pushed a key and a value.
  index = lua_absindex(lua, index);
  const Ref<Message> message(info.make());
  for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1)) {
    // Only real strings go through lua_tostring: it would turn a numeric key into a string in
    // place, and lua_next would lose its way.
    const char* name = lua_type(lua, -2) == LUA_TSTRING ? lua_tostring(lua, -2) : "a numbered one";
    const FieldInfo* field = info.Find(std::string_view(name));
    if (!field) throw Error(std::string(info.name) + " has no field " + name);
    try {
      WriteField(*message, *field, TakeField(lua, lua_gettop(lua), *field));
    } catch (const Error& error) {
      // Each level puts its name in front, so a nested fault reads like "Outer.inner: Inner.count:
      // wants a list".
      throw Error(std::string(info.name) + "." + name + ": " + error.what());
    }
  }
  FillRequired(*message);
  return message;
}

std::optional<int32_t> FindEnumerationValue(std::string_view name) {
  static const auto numbers = [] {
    // The keys are views of the descriptors' names, not copies, so those names must live as long
    // as this map.
    std::unordered_map<std::string_view, int32_t> all;
    for (const EnumerationInfo* enumeration : AllEnumerations())
      for (const auto& value : std::span(enumeration->values, enumeration->count)) all[value.name] = value.number;
    return all;
  }();
  const auto found = numbers.find(name);
  return found == numbers.end() ? std::nullopt : std::optional(found->second);
}
