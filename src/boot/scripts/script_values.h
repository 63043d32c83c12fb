// The program's values in the hands of scripts, and back. Numbers, texts and flags are the same on both sides, lists
// are tables; objects, components, records, messages and rows are things whose members the script reads, writes and
// calls.
#pragma once

#include "boot/scripts/script_engine.h"
#include "engine/members.h"

// Limits how long scripts may use a value: while its owner lives, and until the call that it was lent for is over.
struct ScriptLoan {
  Value owner;
  std::shared_ptr<const bool> is_over;
  std::function<bool(const void* address)> has;  // for a struct in a list: whether it is still there
};

void PushValue(lua_State* lua, const Value& value, const ScriptLoan& loan = {});
// Functions become functions that the program can call; tables that are no lists become a ScriptReference.
Value ToValue(lua_State* lua, int index);

// Pushes the operation as a function: the current one or, with `original`, the code that a script has replaced.
void PushOperation(lua_State* lua, const ClassInfo& owner, const MemberInfo& operation, bool original);

// Calls the function with the values. Those that only live as long as the call are lent.
Value CallScript(const ScriptReference& function, std::span<const Value> arguments);

// Access to a script's table. FunctionOf returns null when the table has no such function.
void SetMember(const ScriptReference& table, const std::string& name, const Value& value);
Ref<ScriptReference> FunctionOf(const ScriptReference& table, const char* name);

// Registers the metatables that the functions above need.
void AddThings(ScriptEngine& engine);
// Removes the listeners that scripts have added to events.
void EndSubscriptions(ScriptEngine& engine);
