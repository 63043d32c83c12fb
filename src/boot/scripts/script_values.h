// The program's values in the hands of scripts, and back. Numbers, texts and flags are the same on both sides, lists
// are tables; objects, components, records, messages and rows are things whose members the script reads, writes and
// calls.
#pragma once

#include "boot/scripts/script_engine.h"
#include "engine/members.h"

// What a value is a part of, or was lent for. When that is gone, the script finds nothing there.
struct ScriptLoan {
  Value owner;
  std::shared_ptr<const bool> is_over;
};

void PushValue(lua_State* lua, const Value& value, const ScriptLoan& loan = {});
// Functions become functions that the program can call; tables that are no lists become a ScriptReference.
Value ToValue(lua_State* lua, int index);

// The operation as it runs now or, for those who have replaced it, as it was. Of a class that inherits it, that class.
void PushOperation(lua_State* lua, const ClassInfo& owner, const MemberInfo& operation, bool original);

// Calls the function with the values. Those that only live as long as the call are lent.
Value CallScript(const ScriptReference& function, std::span<const Value> arguments);

// Members of a table of the scripts. A function that it doesn't have is nothing.
void SetMember(const ScriptReference& table, const std::string& name, const Value& value);
Ref<ScriptReference> FunctionOf(const ScriptReference& table, const char* name);

// Prepares a runtime for all that.
void AddThings(ScriptEngine& engine);
// Takes away whatever scripts had told events to call.
void EndSubscriptions(ScriptEngine& engine);
