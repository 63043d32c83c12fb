// Hot patching. Every call of an exported function goes through a slot that the linker filled in; a patch writes its
// own address there and restores the old one when it is removed. Classes need no code for this.
#pragma once

#include "engine/members.h"

// The address of an operation's original code, even while it is replaced. Virtual ones are looked up in the class.
void* AddressOf(const ClassInfo& owner, const MemberInfo& operation);

// Sends every call of `function` to `replacement`, which must have the same signature. Replacing again is allowed.
void ReplaceFunction(void* function, void* replacement);
void RestoreFunction(void* function);

// Replaces an operation by untyped code; throws when the class has no such operation or all stand-ins of its signature
// are taken. If a replacement throws or returns an unusable value, the original runs instead, unless it already has.
void ReplaceOperation(const ClassInfo& owner, std::string_view name, Replacement replacement);
void RestoreOperation(const ClassInfo& owner, std::string_view name);
void RestoreAllOperations();

// Calls the original code, bypassing any replacement.
Value CallOriginal(const ClassInfo& owner, std::string_view name, void* self, std::span<const Value> arguments);
