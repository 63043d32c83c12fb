#include "practice/server.h"

#include <ctime>
#include <filesystem>

#include "engine/files.h"
#include "engine/log.h"
#include "foundation/settings.h"
#include "net/blowfish.h"
#include "net/protocol/codec.h"
#include "net/protocol/packets.h"
#include "net/protocol/schema.h"
#include "practice/lua_values.h"

using namespace Protocol;

namespace {

// A C++ error becomes one of the script, with the place in the script.
template <auto kOperation>
int Bound(lua_State* lua) {
  try {
    return (*static_cast<PracticeServer**>(lua_getextraspace(lua))->*kOperation)(lua);
  } catch (const std::exception& error) {
    luaL_where(lua, 1);
    lua_pushstring(lua, error.what());
  }
  lua_concat(lua, 2);
  return lua_error(lua);
}

int AddTraceback(lua_State* lua) {
  luaL_traceback(lua, lua, lua_tostring(lua, 1), 1);
  return 1;
}

std::string TextArgument(lua_State* lua, int index) {
  if (lua_type(lua, index) != LUA_TSTRING) throw Error("argument " + std::to_string(index) + " must be a text");
  return lua_tostring(lua, index);
}

// The id under which a message travels. A message with two ids is asked for by id.
PacketId FindId(const std::string& name) {
  static const auto ids = [] {
    std::map<std::string, PacketId> found;
    const EnumerationInfo& all = Describe(PacketId());
    for (uint32_t i = 0; i < all.count; ++i) {
      const auto id = PacketId(all.values[i].number);
      found[all.values[i].name] = id;
      if (const FieldInfo* field = FindPacket(id).field) found.emplace(field->message->name, id);
    }
    return found;
  }();
  if (const PacketId* id = Find(ids, name)) return *id;
  throw Error("no packet carries a " + name);
}

}  // namespace

PracticeServer::PracticeServer(int account_port, int game_port)
    : m_account(account_port), m_game(game_port), m_lua(luaL_newstate()), m_started(double(std::time(nullptr))) {
  BlowFishCS::BlowFish::Init(Setting("TrafficKey"));
  *static_cast<PracticeServer**>(lua_getextraspace(m_lua)) = this;
  luaL_openlibs(m_lua);
  lua_register(m_lua, "send", Bound<&PracticeServer::Send>);
  lua_register(m_lua, "close", Bound<&PracticeServer::Close>);
  lua_register(m_lua, "cut", Bound<&PracticeServer::Cut>);
  lua_register(m_lua, "silence", Bound<&PracticeServer::Silence>);
  lua_register(m_lua, "trickle", Bound<&PracticeServer::Trickle>);
  lua_register(m_lua, "now", Bound<&PracticeServer::Now>);
  lua_register(m_lua, "rows", Bound<&PracticeServer::Rows>);
  lua_pushinteger(m_lua, m_game.port());
  lua_setglobal(m_lua, "game_port");
  Do("refuse = {}");

  const std::string folder = ContentFolder() + "/../practice/";
  std::vector<std::string> files;
  for (const auto& entry : std::filesystem::directory_iterator(folder + "answers")) files.push_back(entry.path());
  std::ranges::sort(files);
  files.insert(files.begin(), folder + "account.lua");
  for (const std::string& file : files) {
    if (luaL_loadfile(m_lua, file.c_str()) != LUA_OK) throw Error(lua_tostring(m_lua, -1));
    CallLua(0);
  }
}

PracticeServer::~PracticeServer() { lua_close(m_lua); }

void PracticeServer::Do(const std::string& script) {
  if (luaL_loadstring(m_lua, script.c_str()) != LUA_OK) {
    const std::string reason = lua_tostring(m_lua, -1);
    lua_pop(m_lua, 1);
    throw Error(reason);
  }
  CallLua(0);
}

void PracticeServer::CallLua(int arguments) {
  const int function = lua_gettop(m_lua) - arguments;
  lua_pushcfunction(m_lua, AddTraceback);
  lua_insert(m_lua, function);
  const bool worked = lua_pcall(m_lua, arguments, 0, function) == LUA_OK;
  const std::string reason = worked ? "" : luaL_tolstring(m_lua, -1, nullptr);
  lua_settop(m_lua, function - 1);
  if (!worked) throw Error(reason);
}

void PracticeServer::Run(Phase phase) {
  if (phase != Phase::Input || m_silent) return;
  Accept(m_account, false);
  Accept(m_game, true);
  for (Caller& caller : m_callers) {
    if (!Guard("practice server", [&] { Serve(caller); })) caller.socket.Close();
  }
  m_callers.remove_if([](Caller& caller) { return !caller.socket.IsOpen(); });
}

void PracticeServer::Accept(TcpListener& listener, bool in_game) {
  while (auto socket = listener.Accept()) {
    socket->SetNoDelay(true);
    m_callers.push_back({std::move(*socket), in_game});
  }
}

void PracticeServer::Serve(Caller& caller) {
  std::string buffer(1 << 16, '\0');
  while (caller.socket.IsOpen()) {
    const std::optional<size_t> count = caller.socket.Read(buffer);
    if (!count) break;
    if (*count == 0) return caller.socket.Close();
    caller.arriving.Add(std::string_view(buffer).substr(0, *count));
    while (auto packet = caller.arriving.Next(true)) Answer(caller, *packet);
  }
  if (caller.socket.IsOpen() && caller.leaving.Send(caller.socket, m_most_bytes) && caller.ends) caller.socket.Close();
}

void PracticeServer::Answer(Caller& caller, std::string_view bytes) {
  Packet packet;
  std::string reason;
  if (!Decode(bytes, packet, reason)) throw Error("a request that can't be read: " + reason);
  CheckNumber(caller, packet);

  const auto [id, message] = Unwrap(packet);
  const FieldInfo* field = FindPacket(id).field;
  const std::string name(field ? field->message->name : NameOf(id));
  if (on_request) on_request(name, message.get());
  if (lua_getglobal(m_lua, name.c_str()) != LUA_TFUNCTION) {
    lua_pop(m_lua, 1);
    return WriteLog(LogLevel::Log, "practice server: nothing answers " + name);
  }
  if (message)
    PushMessage(m_lua, *message);
  else
    lua_newtable(m_lua);
  m_answered = &caller;
  Guard("practice server, " + name, [&] { CallLua(1); });
  m_answered = nullptr;
}

void PracticeServer::CheckNumber(Caller& caller, const Packet& packet) {
  if (!caller.in_game) return;
  if (packet.sequenceId != caller.last_number + 1 || (packet.sequenceId == 1) != (packet.packet_id == PID_LOGINREQ))
    WriteLog(LogLevel::Error, "practice server: " + std::string(NameOf(packet.packet_id)) + " came with number " +
                                  std::to_string(packet.sequenceId) + " after " + std::to_string(caller.last_number) +
                                  "; a game server counts from the login");
  caller.last_number = packet.sequenceId;
}

// Who asked; when nobody did, everybody who is there.
std::vector<PracticeServer::Caller*> PracticeServer::Addressed() {
  if (m_answered) return {m_answered};
  std::vector<Caller*> all;
  for (Caller& caller : m_callers) all.push_back(&caller);
  return all;
}

int PracticeServer::Send(lua_State* lua) {
  const std::string name = TextArgument(lua, 1);
  const PacketId id = FindId(name);
  const FieldInfo* field = FindPacket(id).field;
  Ref<Message> message;
  if (field) {
    if (lua_isnoneornil(lua, 2)) {
      lua_settop(lua, 1);
      lua_newtable(lua);
    }
    lua_getglobal(lua, "refuse");
    if (lua_getfield(lua, -1, name.c_str()) != LUA_TNIL) {
      lua_newtable(lua);
      lua_pushvalue(lua, -2);
      lua_setfield(lua, -2, field->message->Find("errorCode") ? "errorCode" : "error_no");
      lua_replace(lua, 2);
    }
    message = ReadMessage(lua, 2, *field->message);
  }
  std::string bytes, reason;
  if (!WriteFrame(*Wrap(id, message), true, kLongestFrame, bytes, reason)) throw Error(reason);
  for (Caller* caller : Addressed()) caller->leaving.Add(bytes);
  return 0;
}

int PracticeServer::Close(lua_State*) {
  for (Caller* caller : Addressed()) caller->ends = true;
  return 0;
}

int PracticeServer::Cut(lua_State*) {
  for (Caller* caller : Addressed()) caller->socket.Close();
  return 0;
}

int PracticeServer::Silence(lua_State* lua) {
  m_silent = lua_toboolean(lua, 1);
  return 0;
}

int PracticeServer::Trickle(lua_State* lua) {
  m_most_bytes = lua_isinteger(lua, 1) ? size_t(lua_tointeger(lua, 1)) : std::string::npos;
  return 0;
}

int PracticeServer::Now(lua_State* lua) {
  lua_pushinteger(lua, lua_Integer(m_started + World::Current().clock.unscaled_time));
  return 1;
}

int PracticeServer::Rows(lua_State* lua) {
  PushRows(lua, ContentFolder() + "/StaticData/" + TextArgument(lua, 1) + ".json");
  return 1;
}
