// Messages and configuration tables as Lua tables, and Lua tables as messages, by the tables that the codec reads.
#pragma once

#include <lua.hpp>

#include "net/protocol/message.h"

void PushMessage(lua_State* lua, const Protocol::Message& message);

// The table at `index`. Any number may be given as the name of an enumeration's value. What the schema requires and the
// table lacks is there, but empty, as a server built on the usual library would have to send it.
Ref<Protocol::Message> ReadMessage(lua_State* lua, int index, const Protocol::MessageInfo& info);

// The number of the value with that name, in whichever enumeration; the schema allows no name twice.
std::optional<int32_t> FindEnumerationValue(std::string_view name);
