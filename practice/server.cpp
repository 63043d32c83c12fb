/*
 * Plays the account server and the game server, with one Lua state deciding what they answer. In
 * each frame's Input phase Run takes connections, turns arriving bytes into packets and hands each
 * to the script function "answer". The scripts call back into Send, Close, Delay and the like,
 * which queue bytes or set flags that Serve acts on; they find their client through m_answered,
 * set only while Answer runs. All calls share one Lua stack, so every result but the world table
 * has to be popped.
 */
#include "practice/server.h"

#include <filesystem>

#include "battle/replay/record_file.h"
#include "engine/files.h"
#include "engine/log.h"
#include "foundation/settings.h"
#include "net/blowfish.h"
#include "net/protocol/codec.h"
#include "net/protocol/packets.h"
#include "net/protocol/role.h"
#include "net/protocol/schema.h"
#include "practice/lua_values.h"
#include "practice/script_host.h"

using namespace Protocol;

namespace {

constexpr double kSecondsBetweenSaves = 1;
constexpr int kWorldIndex = 1;  // the table that world/init.lua returns stays at the bottom of the stack

template <auto kOperation>
int OnServer(lua_State* lua) {
  // The constructor stores the server here before any script runs. Lua copies this space into new
  // coroutines, so operations work from those too.
  return (*static_cast<PracticeServer**>(lua_getextraspace(lua))->*kOperation)(lua);
}

int AddTraceback(lua_State* lua) {
  // As pcall's message handler this runs before the stack unwinds, while the failing calls can
  // still be listed. Level 1 leaves out this function itself.
  luaL_traceback(lua, lua, lua_tostring(lua, 1), 1);
  return 1;
}

// A refusal can't leave a required enumeration at 0: it repeats the request's value, or takes the first there is.
void FillEnumerations(Message& message, const Message* request) {
  for (const FieldInfo& field : message.Info().fields) {
    if (field.label != Label::Required) continue;
    if (field.message) FillEnumerations(*Place<Ref<Message>>(message, field), nullptr);
    if (!field.enumeration || field.enumeration->Declares(Place<int32_t>(message, field))) continue;
    const FieldInfo* asked = request ? request->Info().Find(std::string_view(field.name)) : nullptr;
    const bool repeats = asked && asked->enumeration == field.enumeration && asked->label == Label::Required;
    Place<int32_t>(message, field) = repeats ? Place<int32_t>(*request, *asked) : field.enumeration->values[0].number;
  }
}

// Of its message, or its packet id where it carries none.
std::string NameOfRequest(PacketId id) {
  const FieldInfo* field = FindPacket(id).field;
  return std::string(field ? field->message->name : NameOf(id));
}

}  // namespace

PracticeServer::PracticeServer(int account_port, int game_port)
    : m_account(account_port), m_game(game_port), m_state(luaL_newstate(), lua_close) {
  BlowFishCS::BlowFish::Init(Setting("TrafficKey"));
  *static_cast<PracticeServer**>(lua_getextraspace(m_lua)) = this;
  luaL_openlibs(m_lua);
  LoadScripts();
}

PracticeServer::~PracticeServer() {
  // Only a server that remembers accounts has a file to write. What the scripts change on
  // "disconnected" still gets into it.
  if (!m_next_save) return;
  RunWorld("disconnected");
  Save();
}

void PracticeServer::LoadScripts() {
  static const luaL_Reg operations[] = {{"send", Bound<OnServer<&PracticeServer::Send>>},
                                        {"send_refusal", Bound<OnServer<&PracticeServer::SendRefusal>>},
                                        {"close", Bound<OnServer<&PracticeServer::Close>>},
                                        {"cut", Bound<OnServer<&PracticeServer::Cut>>},
                                        {"turn_to_others", Bound<OnServer<&PracticeServer::TurnToOthers>>},
                                        {"silence", Bound<OnServer<&PracticeServer::Silence>>},
                                        {"trickle", Bound<OnServer<&PracticeServer::Trickle>>},
                                        {"delay", Bound<OnServer<&PracticeServer::Delay>>},
                                        {}};
  if (luaL_loadfile(m_lua, (ScriptFolder() + "world/init.lua").c_str()) != LUA_OK) throw Error(TakeText());
  PushScriptHost(m_lua, m_elapsed);
  luaL_setfuncs(m_lua, operations, 0);
  lua_pushinteger(m_lua, m_game.port());
  lua_setfield(m_lua, -2, "game_port");
  // The stack was empty before the script was loaded, so its result lands at kWorldIndex, where
  // CallWorld looks for it.
  CallLua(1);
}

void PracticeServer::Do(const std::string& script) {
  if (luaL_loadstring(m_lua, script.c_str()) != LUA_OK) throw Error(TakeText());
  CallLua(0);
  lua_pop(m_lua, 1);
}

std::string PracticeServer::Type(const std::string& line) {
  // Set before the call, because a line that fails may have changed something already.
  m_has_news = true;
  lua_pushlstring(m_lua, line.data(), line.size());
  CallWorld("type_line", 1);
  return TakeText();
}

void PracticeServer::Remember(const std::string& path, bool afresh) {
  if (!m_accounts_lock.Take(path + ".lock"))
    throw Error("the game or a practice server is running already, with the accounts in " + path);
  if (afresh) std::filesystem::remove(path);
  lua_pushstring(m_lua, path.c_str());
  CallWorld("remember", 1);
  m_next_save = m_elapsed;
  m_has_news = true;
  ReportTrouble(TakeText());
}

void PracticeServer::Save() {
  Guard("practice server", [&] {
    CallWorld("save");
    m_has_news = !lua_isnil(m_lua, -1);  // what can't be saved is tried again
    ReportTrouble(TakeText());
  });
}

void PracticeServer::ReportTrouble(const std::string& trouble) {
  if (trouble.empty()) return;
  WriteLog(LogLevel::Warning, trouble);
  m_trouble += (m_trouble.empty() ? "" : "\n\n") + trouble;
}

std::string PracticeServer::TakeTrouble() { return std::exchange(m_trouble, {}); }

std::string PracticeServer::AccountsFile() { return SettingsFolder() + "/practice_accounts.lua"; }

Ref<DBPlayerInfo> PracticeServer::FreshLogin() {
  const auto info = New<DBPlayerInfo>();
  CallWorld("fresh_login");
  const Ref<Message> read = ReadMessage(m_lua, -1, info->Info());
  lua_pop(m_lua, 1);
  return Ref<DBPlayerInfo>(static_cast<DBPlayerInfo*>(read.get()));
}

std::map<std::string, std::string> PracticeServer::StockedReplays() {
  std::map<std::string, std::string> records;
  CallWorld("stocked_replays");
  for (lua_pushnil(m_lua); lua_next(m_lua, -2); lua_pop(m_lua, 1)) {
    List<std::string> packets;
    // TakeText has popped the name, so each round leaves the packet's table and its fields: hence
    // the pop of 2. The nil that ends the loop is popped after it.
    for (int place = 1; lua_geti(m_lua, -1, place) != LUA_TNIL; ++place, lua_pop(m_lua, 2)) {
      lua_getfield(m_lua, -1, "name");
      const PacketId id = PacketNamed(TakeText());
      lua_getfield(m_lua, -1, "fields");
      const Ref<Packet> packet = Wrap(id, ReadMessage(m_lua, lua_gettop(m_lua), *FindPacket(id).field->message));
      if (std::string reason; !Encode(*packet, packets.emplace_back(), reason)) throw Error(reason);
    }
    lua_pop(m_lua, 1);
    // The key must be text: lua_tostring would turn a number into text in place, and lua_next
    // would then lose its way.
    records[lua_tostring(m_lua, -2)] = RecordFile::Write(packets);
  }
  lua_pop(m_lua, 1);
  return records;
}

bool PracticeServer::IsIdle() const { return m_is_idle; }

void PracticeServer::CallLua(int arguments) {
  // With one argument the stack is world, function, argument, so this is 2. The handler slides in
  // at 2, the call replaces function and argument by one value, and removing the handler leaves
  // world, value. On failure that value is the error, which TakeText pops.
  const int function = lua_gettop(m_lua) - arguments;
  lua_pushcfunction(m_lua, AddTraceback);
  lua_insert(m_lua, function);
  const bool worked = lua_pcall(m_lua, arguments, 1, function) == LUA_OK;
  lua_remove(m_lua, function);
  if (!worked) throw Error(TakeText());
}

void PracticeServer::CallWorld(const char* function, int arguments) {
  lua_getfield(m_lua, kWorldIndex, function);
  lua_insert(m_lua, -arguments - 1);
  CallLua(arguments);
}

void PracticeServer::RunWorld(const char* function) {
  Guard("practice server", [&] {
    CallWorld(function);
    lua_pop(m_lua, 1);
  });
}

std::string PracticeServer::TakeText() {
  // Numbers pass as text too; nil or a table gives an empty one. The copy must come before the
  // pop.
  const std::string text = lua_isstring(m_lua, -1) ? lua_tostring(m_lua, -1) : "";
  lua_pop(m_lua, 1);
  return text;
}

void PracticeServer::Run(Phase phase) {
  if (phase != Phase::Input) return;
  m_elapsed = World::Current().clock.unscaled_time;
  if (m_silent) return;
  m_is_idle = true;
  RunWorld("keep_time");
  RunWorld("run_timers");
  Accept(m_account, false);
  Accept(m_game, true);
  for (Caller& caller : m_callers) {
    if (!Guard("practice server", [&] { Serve(caller); })) caller.socket.Close();
  }
  // Callers are removed only here, because scripts can cut any of them while the loop above is
  // still using the list.
  const bool has_lost_one = m_callers.remove_if([](Caller& caller) { return !caller.socket.IsOpen(); }) > 0;
  // last_number stays 0 on the account port, so losing an account connection also reports
  // "disconnected" when nobody is in the game.
  if (has_lost_one && std::ranges::none_of(m_callers, &Caller::last_number)) RunWorld("disconnected");
  if (m_next_save && m_has_news && m_elapsed >= *m_next_save) {
    // Cleared before Save, which sets it again if the script reports trouble. After a save at
    // 10.0, news from 10.2 waits for the first step at 11.0 or later.
    m_has_news = false;
    m_next_save = m_elapsed + kSecondsBetweenSaves;
    Save();
  }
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
    while (auto packet = caller.arriving.Next(true))
      if (!caller.ends) Take(caller, *packet);
  }
  if (!caller.ends) AnswerLate(caller);
  if (!caller.socket.IsOpen()) return;
  // Nothing is sent while the client is held back. It is closed only once Send reports that all is
  // out, so a last answer still leaves.
  if (m_elapsed < caller.held_until || !caller.leaving.Send(caller.socket, m_most_bytes))
    m_is_idle = false;
  else if (caller.ends)
    caller.socket.Close();
}

void PracticeServer::Take(Caller& caller, std::string_view bytes) {
  Packet packet;
  std::string reason;
  if (!Decode(bytes, packet, reason)) throw Error("a request that can't be read: " + reason);
  CheckNumber(caller, packet);
  const auto [id, message] = Unwrap(packet);
  if (on_request) on_request(NameOfRequest(id), message.get());
  // A client that only asks the time would otherwise cause a save every second.
  m_has_news |= id != PID_TIME_REQ;
  Answer(caller, id, message);
}

void PracticeServer::Answer(Caller& caller, PacketId id, Ref<Message> message, bool has_waited) {
  const std::string name = NameOfRequest(id);
  lua_pushstring(m_lua, name.c_str());
  if (message)
    PushMessage(m_lua, *message);
  else
    lua_newtable(m_lua);
  lua_pushboolean(m_lua, has_waited);
  m_answered = &caller;
  m_request = message.get();
  m_is_idle = false;
  Guard("practice server, " + name, [&] {
    CallWorld("answer", 3);
    // A number is a wait in seconds: 0.5 at 12.0 makes the request due at 12.5, when the script is
    // asked again with has_waited true. It is tested first because even 0 counts as true in Lua;
    // nil or false means that nothing answers.
    if (lua_isnumber(m_lua, -1))
      caller.late.push_back({m_elapsed + lua_tonumber(m_lua, -1), id, message});
    else if (!lua_toboolean(m_lua, -1))
      WriteLog(LogLevel::Warning, "practice server: nothing answers " + name);
    lua_pop(m_lua, 1);
  });
  m_answered = nullptr;
  m_request = nullptr;
}

void PracticeServer::AnswerLate(Caller& caller) {
  for (size_t i = 0; i < caller.late.size() && caller.socket.IsOpen();) {
    if (caller.late[i].due > m_elapsed) {
      ++i;
      continue;
    }
    // Moved out and erased first, since Answer may add to caller.late and so move its elements.
    // The index stays, as the next request has slipped into its place.
    const LateRequest late = std::move(caller.late[i]);
    caller.late.erase(caller.late.begin() + ptrdiff_t(i));
    Answer(caller, late.id, late.message, true);
  }
  if (!caller.late.empty()) m_is_idle = false;
}

void PracticeServer::CheckNumber(Caller& caller, const Packet& packet) {
  if (!caller.in_game) return;
  // Number 1 and the login must come together: a login numbered 1 after 0 passes, one numbered 5
  // after 4 is logged. The packet is answered all the same, and its number is taken over, so one
  // gap isn't reported again with each later packet.
  if (packet.sequenceId != caller.last_number + 1 || (packet.sequenceId == 1) != (packet.packet_id == PID_LOGINREQ))
    WriteLog(LogLevel::Error, "practice server: " + std::string(NameOf(packet.packet_id)) + " came with number " +
                                  std::to_string(packet.sequenceId) + " after " + std::to_string(caller.last_number) +
                                  "; a game server counts from the login");
  caller.last_number = packet.sequenceId;
}

// The client whose request is being answered; outside a request, every client.
std::vector<PracticeServer::Caller*> PracticeServer::Addressed() {
  if (m_answered && !m_addresses_others) return {m_answered};
  std::vector<Caller*> all;
  // Outside a request and without a turn to others, this includes callers that haven't logged in,
  // so Close, Cut and Delay reach them; Queue leaves them out.
  for (Caller& caller : m_callers)
    if (!m_addresses_others || (&caller != m_answered && caller.last_number != 0)) all.push_back(&caller);
  return all;
}

// What nobody asked for goes only to clients that have sent their login.
void PracticeServer::Queue(PacketId id, Ref<Message> message) {
  std::string bytes, reason;
  if (!WriteFrame(*Wrap(id, message), true, kLongestFrame, bytes, reason)) throw Error(reason);
  for (Caller* caller : Addressed())
    if (caller == m_answered || caller->last_number != 0) caller->leaving.Add(bytes);
  m_is_idle = false;
  m_has_news |= id != PID_TIME_RES;
}

int PracticeServer::Send(lua_State* lua) {
  const PacketId id = PacketNamed(TextArgument(lua, 1));
  // An explicit nil is cut off first, so that the empty table lands at 2, where ReadMessage looks.
  if (lua_isnoneornil(lua, 2)) {
    lua_settop(lua, 1);
    lua_newtable(lua);
  }
  const FieldInfo* field = FindPacket(id).field;
  Queue(id, field ? ReadMessage(lua, 2, *field->message) : nullptr);
  return 0;
}

// Takes the answer's name, the code and a table of further fields.
int PracticeServer::SendRefusal(lua_State* lua) {
  const std::string name = TextArgument(lua, 1);
  const PacketId id = PacketNamed(name);
  const FieldInfo* code = ErrorFieldOf(id);
  if (!code) throw Error(name + " has no error code");
  luaL_checktype(lua, 3, LUA_TTABLE);
  lua_pushvalue(lua, 2);
  lua_setfield(lua, 3, code->name);
  const Ref<Message> message = ReadMessage(lua, 3, *FindPacket(id).field->message);
  FillEnumerations(*message, m_request);
  Queue(id, message);
  return 0;
}

int PracticeServer::Close(lua_State*) {
  // The connection stays until Serve has sent what is queued; Cut drops it at once, with anything
  // unsent.
  for (Caller* caller : Addressed()) caller->ends = true;
  return 0;
}

int PracticeServer::Cut(lua_State*) {
  for (Caller* caller : Addressed()) caller->socket.Close();
  return 0;
}

int PracticeServer::TurnToOthers(lua_State* lua) {
  m_addresses_others = lua_toboolean(lua, 1);
  return 0;
}

int PracticeServer::Silence(lua_State* lua) {
  // The current step still runs to its end. After it Run calls no script, so it takes Do or Type
  // to end the silence.
  m_silent = lua_toboolean(lua, 1);
  return 0;
}

int PracticeServer::Trickle(lua_State* lua) {
  // Holds for each Send, one per client and frame. Anything but an integer, nil included, lifts
  // the limit.
  m_most_bytes = lua_isinteger(lua, 1) ? size_t(lua_tointeger(lua, 1)) : std::string::npos;
  return 0;
}

int PracticeServer::Delay(lua_State* lua) {
  // Only sending waits; requests are still read and their answers queued. A delay of 2 at 10.0
  // holds until 12.0, and another at 11.0 changes nothing.
  const double until = m_elapsed + luaL_checknumber(lua, 1);
  for (Caller* caller : Addressed())
    if (caller->held_until <= m_elapsed) caller->held_until = until;  // so that delays don't add up to a dead line
  return 0;
}
