// The servers to play and test against: the account server and one game server, over real sockets on this machine. They
// speak frames and cipher like the real ones; the Lua files of practice/ tell what they answer. As a part of the World
// they work in the client's own process, one step a frame; practice_server runs them on their own.
#pragma once

#include <list>
#include <map>

#include "engine/files.h"
#include "engine/tcp.h"
#include "engine/world.h"
#include "net/frame.h"
#include "net/protocol/message.h"

namespace Protocol {
enum PacketId : int32_t;
struct DBPlayerInfo;
struct Packet;
}  // namespace Protocol

struct lua_State;

class PracticeServer : public System {
 public:
  // Port 0 takes a free one.
  explicit PracticeServer(int account_port = 0, int game_port = 0);
  ~PracticeServer() override;

  int account_port() const { return m_account.port(); }
  int game_port() const { return m_game.port(); }

  // Runs Lua where the answers live: to change the account, to send what nobody asked for, or to misbehave.
  void Do(const std::string& script);
  // Runs a line as if it were typed, a command or Lua, and returns what it prints: Type("account.role.gold") is
  // "50000".
  std::string Type(const std::string& line);

  // Keeps the accounts in that file, which `afresh` removes first, and follows the real date; to be called before
  // anything else. Without it every start has fresh accounts, the same date and the same chance. Throws while another
  // server keeps its accounts there.
  void Remember(const std::string& path, bool afresh = false);
  // Where `./play` and practice_server keep them.
  static std::string AccountsFile();
  // What the player should know about that file and hasn't been told: it can't be read, or not be written. Else empty.
  std::string TakeTrouble();

  // What a login would bring now. The session isn't disturbed.
  Ref<Protocol::DBPlayerInfo> FreshLogin();
  // The records that the replay storage starts with, by key.
  std::map<std::string, std::string> StockedReplays();
  // Whether everything that the scripts sent has left, and nothing has come or gone in the last frame.
  bool IsIdle() const;

  void Run(Phase phase) override;

  // Hears of each request: the message, or the packet id of one that carries none.
  std::function<void(const std::string& name, const Protocol::Message* request)> on_request;

 private:
  struct LateRequest {
    double due;
    Protocol::PacketId id;
    Ref<Protocol::Message> message;
  };
  struct Caller {
    TcpSocket socket;
    bool in_game;
    FrameReader arriving{};
    SendBuffer leaving{};
    uint32_t last_number = 0;
    double held_until = 0;            // nothing is sent to it before
    std::vector<LateRequest> late{};  // lost with the connection
    bool ends = false;                // the connection closes once everything is sent
  };

  void Accept(TcpListener& listener, bool in_game);
  void Serve(Caller& caller);
  void Take(Caller& caller, std::string_view bytes);
  void Answer(Caller& caller, Protocol::PacketId id, Ref<Protocol::Message> message, bool has_waited = false);
  void AnswerLate(Caller& caller);
  void CheckNumber(Caller& caller, const Protocol::Packet& packet);
  std::vector<Caller*> Addressed();
  void Queue(Protocol::PacketId id, Ref<Protocol::Message> message);

  void LoadScripts();
  // Calls the function below its arguments on the stack and leaves its first result there. Throws what the script does.
  void CallLua(int arguments);
  // The same for one of the functions that world/init.lua returns.
  void CallWorld(const char* function, int arguments = 0);
  void RunWorld(const char* function);  // guarded, without a result
  void Save();
  void ReportTrouble(const std::string& trouble);
  std::string TakeText();

  // What scripts call, beside script_host.h.
  int Send(lua_State* lua);
  int SendRefusal(lua_State* lua);
  int Close(lua_State* lua);
  int Cut(lua_State* lua);
  int TurnToOthers(lua_State* lua);
  int Silence(lua_State* lua);
  int Trickle(lua_State* lua);
  int Delay(lua_State* lua);

  TcpListener m_account, m_game;
  std::list<Caller> m_callers;
  Caller* m_answered = nullptr;  // the client whose request is being answered
  const Protocol::Message* m_request = nullptr;
  bool m_addresses_others = false;  // all in the game but m_answered
  FileLock m_accounts_lock;
  std::string m_trouble;
  std::unique_ptr<lua_State, void (*)(lua_State*)> m_state;
  lua_State* const m_lua = m_state.get();
  double m_elapsed = 0;               // the World's unscaled time at the last step
  std::optional<double> m_next_save;  // on that clock; only while the accounts are remembered
  bool m_has_news = false;            // something has happened since the last save; telling the time is nothing
  bool m_silent = false, m_is_idle = true;
  size_t m_most_bytes = std::string::npos;  // a frame
};
