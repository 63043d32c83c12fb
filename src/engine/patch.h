// Replaces operations of the running program. Every call of an exported operation goes through a slot that the linker
// filled in; a replacement's address is written there, and the old one back when it goes. No class has a line for it.
#pragma once

#include "engine/members.h"

// Where the code of an operation starts: its own, also while it is replaced. Virtual ones are looked up in the class.
void* AddressOf(const ClassInfo& owner, const MemberInfo& operation);

// Sends every call of `function` to `replacement`, which must have the same signature. Replacing again is allowed.
void ReplaceFunction(void* function, void* replacement);
void RestoreFunction(void* function);

// Replaces an operation by untyped code; throws when the class has no such operation or all stand-ins of its signature
// are taken. When a replacement throws or gives what can't be read, the original runs instead, unless it already has.
void ReplaceOperation(const ClassInfo& owner, std::string_view name, Replacement replacement);
void RestoreOperation(const ClassInfo& owner, std::string_view name);
void RestoreAllOperations();

// Calls the code that stood there before any replacement.
Value CallOriginal(const ClassInfo& owner, std::string_view name, void* self, std::span<const Value> arguments);
