// The servers to play and test against: the account server and one game server, over real sockets on this machine. They
// speak frames and cipher like the real ones; the Lua files of practice/ tell what they answer. As a part of the World
// they work in the client's own process, one step a frame; practice_server runs them on their own.
#pragma once

#include <list>

#include "engine/tcp.h"
#include "engine/world.h"
#include "net/frame.h"
#include "net/protocol/message.h"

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

  void Run(Phase phase) override;

  // Hears of each request: the message, or the packet id of one that carries none.
  std::function<void(const std::string& name, const Protocol::Message* request)> on_request;

 private:
  struct Caller {
    TcpSocket socket;
    bool in_game;
    FrameReader arriving{};
    SendBuffer leaving{};
    uint32_t last_number = 0;
    bool ends = false;  // once everything has left
  };

  void Accept(TcpListener& listener, bool in_game);
  void Serve(Caller& caller);
  void Answer(Caller& caller, std::string_view bytes);
  void CheckNumber(Caller& caller, const Protocol::Packet& packet);
  std::vector<Caller*> Addressed();
  void CallLua(int arguments);  // throws what the script does

  // What scripts call.
  int Send(lua_State* lua);
  int Close(lua_State* lua);
  int Cut(lua_State* lua);
  int Silence(lua_State* lua);
  int Trickle(lua_State* lua);
  int Now(lua_State* lua);
  int Rows(lua_State* lua);

  TcpListener m_account, m_game;
  std::list<Caller> m_callers;
  Caller* m_answered = nullptr;  // who asked for what is being answered
  lua_State* m_lua;
  double m_started;  // seconds since 1970
  bool m_silent = false;
  size_t m_most_bytes = std::string::npos;  // a frame
};
