// Messages and configuration tables as Lua tables, and Lua tables as messages, by the tables that the codec reads.
#pragma once

#include <lua.hpp>

#include "net/protocol/message.h"

void PushMessage(lua_State* lua, const Protocol::Message& message);

// The table at `index`. Enumerations may be named. What the schema requires and the table lacks is there, but empty, as
// a server built on the usual library would have to send it.
Ref<Protocol::Message> ReadMessage(lua_State* lua, int index, const Protocol::MessageInfo& info);

// The rows of a configuration table; none when there is no such file.
void PushRows(lua_State* lua, const std::string& path);
