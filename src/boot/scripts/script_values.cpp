/*
 * Carries values between the program and Lua. PushValue copies plain values and lists, and wraps
 * the rest in userdata that hold the value together with a loan; ToValue goes the other way. Each
 * use of such a userdata first asks Find whether the value is still there, then looks the member
 * up in the class or message description and passes a loan on to what it reads. AddThings has to
 * run before anything else here, since it fills the registry entries that the other functions
 * share. CallScript ends the loans of its arguments when it returns, and EndSubscriptions takes
 * the scripts' listeners off the events.
 */
#include "boot/scripts/script_values.h"

#include "engine/component.h"
#include "engine/event.h"
#include "engine/patch.h"
#include "net/protocol/fields.h"

namespace {

// Each names a metatable in the Lua registry. The text also appears in Lua's message when a script
// passes the wrong kind of value.
constexpr char kThing[] = "a thing of the program", kEvent[] = "an event of the program",
               kFunction[] = "a function of the program";
constexpr char kThings[] = "things by address", kOperations[] = "operations by address", kListeners[] = "listeners";

// Lives in a Lua userdata; the garbage collector calls its destructor.
struct Thing {
  Value value;
  ScriptLoan loan;
};
// The event is a bare address inside its owner, so only the loan tells whether it may still be
// used; CheckEvent asks it first.
struct EventOfThing {
  EventBase* event;
  ScriptLoan loan;
};
struct Listener {
  EventOfThing of;
  int number;
};
using Listeners = std::vector<Listener>;

// Runs the destructor only, since Lua frees the block itself.
template <class T>
int End(lua_State* lua) {
  static_cast<T*>(lua_touserdata(lua, 1))->~T();
  return 0;
}

// The metatable is set last, so the collector can't call End on a block in which no object has
// been built yet.
template <class T>
void PushNew(lua_State* lua, const char* kind, T value) {
  new (lua_newuserdatauv(lua, sizeof(T), 0)) T(std::move(value));
  luaL_setmetatable(lua, kind);
}

// A loan without `is_over` isn't bound to a call, and an owner that is no entity doesn't end it.
bool IsOver(const ScriptLoan& loan) {
  auto* owner = loan.owner.Get<Live<Entity>>();
  return (loan.is_over && *loan.is_over) || (owner && !owner->GetUntilDeleted());
}

// The address of the value, or null. A destroyed entity is still found until it is deleted, for its last hooks.
void* Find(const Thing& thing) {
  if (IsOver(thing.loan)) return nullptr;
  if (auto* entity = thing.value.Get<Live<Entity>>()) return entity->GetUntilDeleted();
  if (auto* record = thing.value.Get<Ref<Record>>()) return record->get();
  void* address = thing.value.Get<Pointer>()->address;
  // Only structs in lists carry `has`; any other struct counts as there for as long as its loan
  // runs.
  return thing.loan.has && !thing.loan.has(address) ? nullptr : address;
}

void* AddressOf(const Thing& thing) {
  if (void* address = Find(thing)) return address;
  throw Error("this is no longer there");
}

// Records and entities give the type of the actual object, a pointer the type stored with it. The
// object is dereferenced for this, so callers first make sure with Find or AddressOf that it is
// there.
const std::type_info& TypeOf(const Thing& thing) {
  if (auto* pointer = thing.value.Get<Pointer>()) return *pointer->type;
  if (auto* record = thing.value.Get<Ref<Record>>()) return typeid(**record);
  return typeid(*thing.value.ToEntity());
}

// May return null. A component whose own type isn't registered still offers the members of
// Component.
const ClassInfo* ClassOf(const Thing& thing) {
  AddressOf(thing);  // throws for a value that is gone
  const ClassInfo* info = FindClass(TypeOf(thing));
  if (!info && thing.value.Get<Live<Entity>>() && dynamic_cast<Component*>(thing.value.ToEntity()))
    info = FindClass(typeid(Component));
  return info;
}

// Null means that the value is no message and that its members are looked up by class. A pointer
// carries no base class to test, so its type name decides: "Protocol::" has 10 characters, and
// what follows must be a known message before the cast is made.
Protocol::Message* MessageOf(const Thing& thing) {
  if (auto* record = thing.value.Get<Ref<Record>>()) return dynamic_cast<Protocol::Message*>(record->get());
  auto* pointer = thing.value.Get<Pointer>();
  if (!pointer || FindClass(*pointer->type)) return nullptr;
  std::string name = TypeName(*pointer->type);
  if (!name.starts_with("Protocol::") || !Protocol::FindMessage(std::string_view(name).substr(10))) return nullptr;
  return static_cast<Protocol::Message*>(AddressOf(thing));
}

// The loan for a member of this value: its owner is the value itself, or the owner of the struct that it points to.
ScriptLoan Within(const Thing& thing) {
  auto* pointer = thing.value.Get<Pointer>();
  if (pointer && pointer->lasts) return {};
  ScriptLoan loan{pointer && !pointer->held ? thing.loan.owner : thing.value, thing.loan.is_over, nullptr};
  // The address of a member isn't an entry of the list, so the argument is ignored and the struct
  // around it is looked for through a copy of the thing.
  if (thing.loan.has) loan.has = [thing](const void*) { return Find(thing) != nullptr; };
  return loan;
}

// For what stands in a list: its structs move or go when the list changes.
ScriptLoan InList(const ScriptLoan& around, const FieldType& type, const void* list) {
  // The list is read again at each check, and a struct counts as there only while its address is
  // among the entries. Find tests the loan's end before it calls this, so the list's address isn't
  // used after its owner has gone.
  ScriptLoan loan = around;
  loan.has = [has = around.has, &type, list](const void* address) {
    // The outer check comes from Within and ignores its argument, so null will do. It has to come
    // first, because the list itself lies in that outer struct.
    if (has && !has(nullptr)) return false;
    const Value entries = type.read(list);
    return std::ranges::any_of(entries.ToList(), [&](const Value& entry) {
      auto* pointer = entry.Get<Pointer>();
      return pointer && pointer->address == address;
    });
  };
  return loan;
}

struct FoundMember {
  const ClassInfo* owner;
  const MemberInfo* member;
};
// Searches from the object's own class up to its bases, so a member of a derived class hides one
// of the same name below it. The owner returned is the class that declares the member, against
// which CallOperation later checks its object.
FoundMember FindMember(const Thing& thing, const char* name) {
  const ClassInfo* first = ClassOf(thing);
  if (!first) throw Error("a " + TypeName(TypeOf(thing)) + " has nothing for scripts");
  for (const ClassInfo* info = first; info; info = info->base())
    for (const MemberInfo& member : info->members())
      if (std::strcmp(member.name, name) == 0) return {info, &member};
  throw Error(std::string(first->name()) + " has no member " + name);
}

const Protocol::FieldInfo& FieldOf(const Protocol::Message& message, const char* name) {
  if (const Protocol::FieldInfo* field = message.Info().Find(std::string_view(name))) return *field;
  throw Error(std::string(message.Info().name) + " has no field " + name);
}

Thing& CheckThing(lua_State* lua, int index) { return *static_cast<Thing*>(luaL_checkudata(lua, index, kThing)); }

int ReadMember(lua_State* lua) {
  const Thing& thing = CheckThing(lua, 1);
  const char* name = luaL_checkstring(lua, 2);
  if (const Protocol::Message* message = MessageOf(thing)) {
    PushValue(lua, ReadField(*message, FieldOf(*message, name)), Within(thing));
    return 1;
  }
  auto [owner, member] = FindMember(thing, name);
  if (member->signature) {
    PushOperation(lua, *owner, *member, false);
    return 1;
  }
  void* field = static_cast<char*>(AddressOf(thing)) + member->offset;
  // An event is handed over by its address and not read as a value. A field with an element type
  // is a list, so its structs get the narrower loan of InList.
  if (member->field->event_values >= 0)
    PushNew(lua, kEvent, EventOfThing{static_cast<EventBase*>(field), Within(thing)});
  else
    PushValue(lua, member->field->read(field),
              member->field->element ? InList(Within(thing), *member->field, field) : Within(thing));
  return 1;
}

// A name that isn't known throws in FieldOf or FindMember, so scripts can't add members to a
// thing.
int WriteMember(lua_State* lua) {
  const Thing& thing = CheckThing(lua, 1);
  const char* name = luaL_checkstring(lua, 2);
  if (Protocol::Message* message = MessageOf(thing)) {
    WriteField(*message, FieldOf(*message, name), ToValue(lua, 3));
    return 0;
  }
  auto [owner, member] = FindMember(thing, name);
  if (!member->field)
    throw Error(std::string(name) + " is an operation; it is replaced in its class, not in an object");
  member->field->write(static_cast<char*>(AddressOf(thing)) + member->offset, ToValue(lua, 3));
  return 0;
}

// Needed because one struct may be wrapped in several userdata, as those lent for a call are never
// shared. Two things that are gone have no address and are not equal, even if they once were.
int AreSame(lua_State* lua) {
  const void* first = Find(CheckThing(lua, 1));
  lua_pushboolean(lua, first && first == Find(CheckThing(lua, 2)));
  return 1;
}

int Describe(lua_State* lua) {
  const Thing& thing = CheckThing(lua, 1);
  std::string text = Find(thing) ? TypeName(TypeOf(thing)) : "nothing any more";
  if (thing.value.Get<Live<Entity>>()) {
    if (auto* object = dynamic_cast<Object*>(thing.value.ToEntity())) text += " " + object->name();
    if (auto* component = dynamic_cast<Component*>(thing.value.ToEntity())) text += " of " + component->name();
  }
  lua_pushstring(lua, text.c_str());
  return 1;
}

// The three upvalues are those that PushOperation set: the class, the operation and whether the
// replaced code is meant.
int CallOperation(lua_State* lua) {
  const auto& owner = *static_cast<const ClassInfo*>(lua_touserdata(lua, lua_upvalueindex(1)));
  const auto& operation = *static_cast<const MemberInfo*>(lua_touserdata(lua, lua_upvalueindex(2)));
  bool original = lua_toboolean(lua, lua_upvalueindex(3));
  void* self = nullptr;
  ScriptLoan loan;
  int first = 1;
  if (!operation.is_static) {
    if (!luaL_testudata(lua, 1, kThing)) throw Error(std::string(operation.name) + " is called with a colon");
    const Thing& thing = CheckThing(lua, first++);
    // The object is passed on as a bare address, so its class is checked here: the declaring class
    // must be among its bases, or the operation would run on a foreign object.
    const ClassInfo* info = ClassOf(thing);
    while (info && info != &owner) info = info->base();
    if (!info) throw Error(std::string(operation.name) + " is called for something that is no " + owner.name());
    self = AddressOf(thing);
    loan = Within(thing);
  }
  Values arguments;
  for (int i = first; i <= lua_gettop(lua); ++i) arguments.push_back(ToValue(lua, i));
  // The current code is asked for at each call, so a function that a script keeps follows later
  // replacements. The result gets the loan of the object it came from; for a static operation that
  // loan is empty.
  PushValue(lua,
            original ? CallOriginal(owner, operation.name, self, arguments)
                     : operation.signature->call(Current(operation.operation), self, arguments),
            loan);
  return 1;
}

int CallFunction(lua_State* lua) {
  const auto& function = **static_cast<std::shared_ptr<Function>*>(lua_touserdata(lua, lua_upvalueindex(1)));
  Values arguments;
  for (int i = 1; i <= lua_gettop(lua); ++i) arguments.push_back(ToValue(lua, i));
  PushValue(lua, function(arguments));
  return 1;
}

// The reference stays valid after the pop, because the registry still holds the userdata.
Listeners& ListenersOf(lua_State* lua) {
  lua_getfield(lua, LUA_REGISTRYINDEX, kListeners);
  auto* listeners = static_cast<Listeners*>(lua_touserdata(lua, -1));
  lua_pop(lua, 1);
  return *listeners;
}

const EventOfThing& CheckEvent(lua_State* lua) {
  const auto& event = *static_cast<EventOfThing*>(luaL_checkudata(lua, 1, kEvent));
  if (IsOver(event.loan)) throw Error("this event is no longer there");
  return event;
}

int AddListener(lua_State* lua) {
  const EventOfThing& event = CheckEvent(lua);
  // With this check ToValue surely gives a Function, so the result of Get below can't be null.
  luaL_checktype(lua, 2, LUA_TFUNCTION);
  int number = event.event->AddUntyped(nullptr, **ToValue(lua, 2).Get<std::shared_ptr<Function>>());
  // Noted together with its loan, so that EndSubscriptions can later tell whether the event still
  // exists.
  ListenersOf(lua).push_back({event, number});
  lua_pushinteger(lua, number);
  return 1;
}

int RemoveListener(lua_State* lua) {
  const EventOfThing& event = CheckEvent(lua);
  int number = int(luaL_checkinteger(lua, 2));
  event.event->Remove(number);
  // Without this EndSubscriptions would remove the same number a second time.
  std::erase_if(ListenersOf(lua), [&](const Listener& listener) {
    return listener.of.event == event.event && listener.number == number;
  });
  return 0;
}

void PushThing(lua_State* lua, Thing thing) {
  const void* address = Find(thing);
  if (!address) return lua_pushnil(lua);
  // A value lent for a call isn't entered in the table: a later push of the same address would
  // find it there and end with a call that it has nothing to do with.
  if (thing.loan.is_over) return PushNew(lua, kThing, std::move(thing));
  // The same entity always gives the same userdata, so that scripts can use it as a key of a table.
  lua_getfield(lua, LUA_REGISTRYINDEX, kThings);
  if (lua_rawgetp(lua, -1, address) == LUA_TUSERDATA) {
    // The address alone isn't enough. A struct and its first member share one, and an address can
    // be used again after its object has gone, so the known thing must still be there and have the
    // same type.
    const Thing& known = CheckThing(lua, -1);
    if (Find(known) == address && TypeOf(known) == TypeOf(thing)) return lua_remove(lua, -2);
  }
  lua_pop(lua, 1);
  PushNew(lua, kThing, std::move(thing));
  lua_pushvalue(lua, -1);
  lua_rawsetp(lua, -3, address);
  lua_remove(lua, -2);
}

// The table is a copy: when a script changes it, the program's list stays as it is until the table
// is written back. The structs in it are not copied and share the loan.
void PushList(lua_State* lua, const Values& list, const ScriptLoan& loan) {
  lua_createtable(lua, int(list.size()), 0);
  for (size_t i = 0; i < list.size(); ++i) {
    PushValue(lua, list[i], loan);
    lua_rawseti(lua, -2, lua_Integer(i) + 1);
  }
}

// The table at the top of the stack.
Value TableToValue(lua_State* lua) {
  // {10,20} has length 2 and 2 entries and becomes a list, as does an empty table. {10,x=1} has
  // length 1 but 2 entries and is kept by reference, and so is any table with a metatable.
  int table = lua_gettop(lua);
  lua_Integer count = lua_Integer(lua_rawlen(lua, table)), found = 0;
  for (lua_pushnil(lua); lua_next(lua, table); lua_pop(lua, 1)) ++found;
  if (found != count || lua_getmetatable(lua, table)) {
    // The reference takes the topmost value, which may now be the metatable, so the table is
    // pushed once more. ToValue clears away what is left.
    lua_pushvalue(lua, table);
    return Ref<Record>(New<ScriptReference>(lua));
  }
  Values list;
  for (lua_Integer i = 1; i <= count; ++i) {
    lua_rawgeti(lua, table, i);
    list.push_back(ToValue(lua, -1));
    lua_pop(lua, 1);
  }
  return list;
}

}  // namespace

void PushValue(lua_State* lua, const Value& value, const ScriptLoan& loan) {
  luaL_checkstack(lua, 10, "values within values");
  if (value.IsNothing()) return lua_pushnil(lua);
  if (auto* flag = value.Get<bool>()) return lua_pushboolean(lua, *flag);
  if (auto* number = value.Get<int64_t>()) return lua_pushinteger(lua, *number);
  if (auto* number = value.Get<double>()) return lua_pushnumber(lua, *number);
  if (auto* text = value.Get<std::string>()) return void(lua_pushlstring(lua, text->data(), text->size()));
  if (auto* list = value.Get<std::shared_ptr<Values>>()) return PushList(lua, **list, loan);
  if (auto* function = value.Get<std::shared_ptr<Function>>()) {
    PushNew(lua, kFunction, *function);
    return lua_pushcclosure(lua, ForLua<CallFunction>, 1);
  }
  // A script's own table comes back as that same table, not wrapped as a thing.
  if (auto* record = value.Get<Ref<Record>>())
    if (auto* reference = dynamic_cast<ScriptReference*>(record->get())) return reference->Push();
  auto* pointer = value.Get<Pointer>();
  // Only a pointer that neither lasts nor is held depends on the loan given; entities, records and
  // other pointers are pushed without one.
  bool is_lent = pointer && !pointer->lasts && !pointer->held;
  PushThing(lua, {value, is_lent ? loan : ScriptLoan()});
}

Value ToValue(lua_State* lua, int index) {
  luaL_checkstack(lua, 10, "values within values");
  switch (lua_type(lua, index)) {
    case LUA_TBOOLEAN:
      return bool(lua_toboolean(lua, index));
    case LUA_TNUMBER:
      if (lua_isinteger(lua, index)) return int64_t(lua_tointeger(lua, index));
      return double(lua_tonumber(lua, index));
    case LUA_TSTRING: {
      size_t size = 0;
      const char* text = lua_tolstring(lua, index, &size);
      return std::string(text, size);
    }
    case LUA_TTABLE: {
      int top = lua_gettop(lua);
      lua_pushvalue(lua, index);
      Value value = TableToValue(lua);
      lua_settop(lua, top);
      return value;
    }
    case LUA_TFUNCTION: {
      lua_pushvalue(lua, index);
      return Function(
          [function = New<ScriptReference>(lua)](const Values& arguments) { return CallScript(*function, arguments); });
    }
    case LUA_TUSERDATA:
      if (auto* thing = static_cast<Thing*>(luaL_testudata(lua, index, kThing))) {
        // Called only for its error: a thing that is gone must not get back into the program.
        AddressOf(*thing);
        return thing->value;
      }
      // Other userdata, such as events, become nothing, as do nil and light userdata below.
      return {};
    default:
      return {};
  }
}

// The function is made once for each operation and then reused, so reading it twice gives equal
// functions. Those for the replaced code are made anew each time, as the table has one place for
// each operation. On each path the table lies just below the function at the end and is removed.
void PushOperation(lua_State* lua, const ClassInfo& owner, const MemberInfo& operation, bool original) {
  lua_getfield(lua, LUA_REGISTRYINDEX, kOperations);
  if (original || lua_rawgetp(lua, -1, &operation) != LUA_TFUNCTION) {
    lua_pushlightuserdata(lua, const_cast<ClassInfo*>(&owner));
    lua_pushlightuserdata(lua, const_cast<MemberInfo*>(&operation));
    lua_pushboolean(lua, original);
    lua_pushcclosure(lua, ForLua<CallOperation>, 3);
    if (!original) {
      lua_pushvalue(lua, -1);
      lua_rawsetp(lua, -4, &operation);
      lua_remove(lua, -2);
    }
  }
  lua_remove(lua, -2);
}

Value CallScript(const ScriptReference& function, std::span<const Value> arguments) {
  struct Loan {
    std::shared_ptr<bool> is_over = std::make_shared<bool>(false);
    // The destructor also runs when the script fails, so arguments that a script has stored are
    // over in either case.
    ~Loan() { *is_over = true; }
  } loan;
  ScriptEngine& engine = function.engine();
  Value result;
  engine.Do([&] {
    lua_State* lua = engine.lua();
    luaL_checkstack(lua, int(arguments.size()) + 10, "too many arguments");
    function.Push();
    for (const Value& argument : arguments) PushValue(lua, argument, {{}, loan.is_over});
    lua_call(lua, int(arguments.size()), 1);
    // Has to happen inside Do, which clears the stack afterwards, and before the loan ends, or a
    // lent value that the script returns would count as gone.
    result = ToValue(lua, -1);
  });
  return result;
}

void SetMember(const ScriptReference& table, const std::string& name, const Value& value) {
  table.engine().Do([&, lua = table.engine().lua()] {
    table.Push();
    PushValue(lua, value);
    lua_setfield(lua, -2, name.c_str());
  });
}

Ref<ScriptReference> FunctionOf(const ScriptReference& table, const char* name) {
  Ref<ScriptReference> function;
  table.engine().Do([&, lua = table.engine().lua()] {
    table.Push();
    // lua_getfield follows __index, so a function inherited through a metatable is found as well.
    if (lua_getfield(lua, -1, name) == LUA_TFUNCTION) function = New<ScriptReference>(lua);
  });
  return function;
}

// Empties the whole Lua stack on its way, so the caller may have nothing on it.
void AddThings(ScriptEngine& engine) {
  lua_State* lua = engine.lua();
  auto add_kind = [&](const char* name, std::initializer_list<luaL_Reg> functions) {
    luaL_newmetatable(lua, name);
    for (const luaL_Reg& function : functions) {
      lua_pushcfunction(lua, function.func);
      lua_setfield(lua, -2, function.name);
    }
    // Scripts can't access this metatable.
    lua_pushboolean(lua, false);
    lua_setfield(lua, -2, "__metatable");
  };
  add_kind(kThing, {{"__index", ForLua<ReadMember>},
                    {"__newindex", ForLua<WriteMember>},
                    {"__eq", ForLua<AreSame>},
                    {"__tostring", ForLua<Describe>},
                    {"__gc", End<Thing>}});
  add_kind(kFunction, {{"__gc", End<std::shared_ptr<Function>>}});
  add_kind(kEvent, {{"Add", ForLua<AddListener>}, {"Remove", ForLua<RemoveListener>}, {"__gc", End<EventOfThing>}});
  // The metatable of events is still on top here. As its own __index it lets scripts write
  // event:Add(...).
  lua_pushvalue(lua, -1);
  lua_setfield(lua, -2, "__index");
  add_kind(kListeners, {{"__gc", End<Listeners>}});
  lua_settop(lua, 0);

  // PushNew finds the metatable under kListeners, and the next line puts the list in its place.
  // The order matters; the userdata keeps its metatable, so the list is still destroyed with the
  // runtime.
  PushNew(lua, kListeners, Listeners());
  lua_setfield(lua, LUA_REGISTRYINDEX, kListeners);
  lua_newtable(lua);
  lua_setfield(lua, LUA_REGISTRYINDEX, kOperations);
  lua_newtable(lua);
  lua_newtable(lua);
  lua_pushstring(lua, "v");  // weak values: entries that no script holds are collected
  lua_setfield(lua, -2, "__mode");
  lua_setmetatable(lua, -2);
  lua_setfield(lua, LUA_REGISTRYINDEX, kThings);
}

void EndSubscriptions(ScriptEngine& engine) {
  // The list is emptied first, so a second call does nothing. Events whose owner has gone are
  // skipped, as their address no longer leads anywhere. The runtime must still be open, since the
  // list lives in it.
  for (const Listener& listener : std::exchange(ListenersOf(engine.lua()), {}))
    if (!IsOver(listener.of.loan)) listener.of.event->Remove(listener.number);
}
