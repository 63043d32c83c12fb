#include "boot/scripts/script_classes.h"

#include "boot/scripts/script_values.h"
#include "engine/patch.h"
#include "engine/template.h"
#include "engine/world.h"
#include "net/protocol/schema.h"
#include "tables/load_sequence.h"

namespace {

constexpr char kClass[] = "a class of the program", kClasses[] = "classes by name", kReplaced[] = "replaced operations";

const ClassInfo& CheckClass(lua_State* lua, int index) {
  return **static_cast<const ClassInfo**>(luaL_checkudata(lua, index, kClass));
}

// The functions that stand for operations lie in one table, by class and name.
std::string KeyOf(const ClassInfo& info, const char* name) { return std::string(info.name()) + "." + name; }

const MemberInfo& OperationOf(const ClassInfo& info, const char* name) {
  const MemberInfo* member = info.Find(name);
  if (!member || !member->signature) throw Error(std::string(info.name()) + " has no operation " + name);
  // An inherited virtual hook can't be replaced for one class alone: the base class's code serves all others too.
  const ClassInfo* base = info.base();
  if (!member->is_static && member->operation.IsVirtual() && base && base->Find(name) == member &&
      AddressOf(info, *member) == AddressOf(*base, *member))
    throw Error(std::string(info.name()) + " has no " + name + " of its own");
  return *member;
}

int Instance(lua_State* lua) {
  const auto& info = *static_cast<const ClassInfo*>(lua_touserdata(lua, lua_upvalueindex(1)));
  Value instance = info.Instance();
  if (instance.IsNothing()) instance = FindTable(info.name());
  PushValue(lua, instance);
  return 1;
}

int ReadOperation(lua_State* lua) {
  const ClassInfo& info = CheckClass(lua, 1);
  const char* name = luaL_checkstring(lua, 2);
  if (std::strcmp(name, "Instance") == 0) {
    lua_pushlightuserdata(lua, const_cast<ClassInfo*>(&info));
    lua_pushcclosure(lua, ForLua<Instance>, 1);
    return 1;
  }
  lua_getfield(lua, LUA_REGISTRYINDEX, kReplaced);
  if (lua_getfield(lua, -1, KeyOf(info, name).c_str()) == LUA_TNIL)
    PushOperation(lua, info, OperationOf(info, name), true);
  return 1;
}

int WriteOperation(lua_State* lua) {
  const ClassInfo& info = CheckClass(lua, 1);
  const char* name = luaL_checkstring(lua, 2);
  const MemberInfo& operation = OperationOf(info, name);
  lua_settop(lua, 3);
  if (lua_isnil(lua, 3)) {
    RestoreOperation(info, name);
  } else {
    luaL_checktype(lua, 3, LUA_TFUNCTION);
    lua_pushvalue(lua, 3);
    ReplaceOperation(info, name,
                     [&info, is_static = operation.is_static, function = New<ScriptReference>(lua)](
                         void* self, const Values& given) -> Value {
                       Values arguments = given;
                       if (!is_static) arguments.insert(arguments.begin(), info.ValueOf(self));
                       return CallScript(*function, arguments);
                     });
  }
  lua_getfield(lua, LUA_REGISTRYINDEX, kReplaced);
  lua_pushvalue(lua, 3);
  lua_setfield(lua, -2, KeyOf(info, name).c_str());
  return 0;
}

int DescribeClass(lua_State* lua) {
  lua_pushstring(lua, CheckClass(lua, 1).name());
  return 1;
}

// Called for undefined globals: the name may be that of a class.
int FindGlobal(lua_State* lua) {
  const char* name = luaL_checkstring(lua, 2);
  const ClassInfo* info = FindClass(std::string_view(name));
  if (!info) return 0;
  lua_getfield(lua, LUA_REGISTRYINDEX, kClasses);
  if (lua_getfield(lua, -1, name) != LUA_TNIL) return 1;
  *static_cast<const ClassInfo**>(lua_newuserdatauv(lua, sizeof info, 0)) = info;
  luaL_setmetatable(lua, kClass);
  lua_pushvalue(lua, -1);
  lua_setfield(lua, -4, name);
  return 1;
}

Object* ObjectArgument(lua_State* lua, int index) { return Convert<Object*>::From(ToValue(lua, index)); }

int FindObject(lua_State* lua) {
  PushValue(lua, World::Current().Find(luaL_checkstring(lua, 1)));
  return 1;
}

// A string argument creates an empty object with that name; a template is instantiated.
int MakeObject(lua_State* lua) {
  Object* parent = ObjectArgument(lua, 2);
  if (parent && parent->IsDestroyed()) throw Error("nothing new can stand below what is destroyed");
  if (lua_isstring(lua, 1))
    PushValue(lua, Object::Make(lua_tostring(lua, 1), parent));
  else
    PushValue(lua, Convert<Ref<Template>>::From(ToValue(lua, 1))->Make(parent));
  return 1;
}

int FindComponent(lua_State* lua) {
  Object* object = ObjectArgument(lua, 1);
  const ClassInfo& wanted = CheckClass(lua, 2);
  if (!object) throw Error("there is no object to look at");
  for (Component* component : object->components())
    for (const ClassInfo* info = ClassOf(*component); info; info = info->base())
      if (info == &wanted) {
        PushValue(lua, component);
        return 1;
      }
  return 0;
}

int DestroyThing(lua_State* lua) {
  Entity* entity = ToValue(lua, 1).ToEntity();
  if (auto* object = dynamic_cast<Object*>(entity)) Destroy(object);
  if (auto* component = dynamic_cast<Component*>(entity)) Destroy(component);
  return 0;
}

int MakeMessage(lua_State* lua) {
  std::string_view name = luaL_checkstring(lua, 1);
  const Protocol::MessageInfo* info = Protocol::FindMessage(name);
  if (!info) throw Error("there is no message " + std::string(name));
  PushValue(lua, Ref<Record>(Ref<Protocol::Message>(info->make())));
  return 1;
}

}  // namespace

void AddClasses(ScriptEngine& engine) {
  lua_State* lua = engine.lua();
  luaL_newmetatable(lua, kClass);
  const luaL_Reg members[] = {{"__index", ForLua<ReadOperation>},
                              {"__newindex", ForLua<WriteOperation>},
                              {"__tostring", ForLua<DescribeClass>},
                              {nullptr, nullptr}};
  luaL_setfuncs(lua, members, 0);
  for (const char* table : {kClasses, kReplaced}) {
    lua_newtable(lua);
    lua_setfield(lua, LUA_REGISTRYINDEX, table);
  }
  lua_pushglobaltable(lua);
  const luaL_Reg functions[] = {{"find", ForLua<FindObject>},         {"make", ForLua<MakeObject>},
                                {"component", ForLua<FindComponent>}, {"destroy", ForLua<DestroyThing>},
                                {"message", ForLua<MakeMessage>},     {nullptr, nullptr}};
  luaL_setfuncs(lua, functions, 0);
  lua_newtable(lua);
  lua_pushcfunction(lua, ForLua<FindGlobal>);
  lua_setfield(lua, -2, "__index");
  lua_setmetatable(lua, -2);
  lua_settop(lua, 0);
}

void EndReplacements(ScriptEngine& engine) {
  engine.Do([lua = engine.lua()] {
    lua_getfield(lua, LUA_REGISTRYINDEX, kReplaced);
    for (lua_pushnil(lua); lua_next(lua, -2); lua_pop(lua, 1)) {
      std::string key = lua_tostring(lua, -2);
      size_t dot = key.find('.');
      RestoreOperation(*FindClass(std::string_view(key).substr(0, dot)), key.substr(dot + 1));
      // In place, since there may be no memory left for a new table.
      lua_pushvalue(lua, -2);
      lua_pushnil(lua);
      lua_rawset(lua, -5);
    }
  });
}
