// Serves the files below a folder over HTTP to programs on this machine: whole or in parts, as the launcher asks.
#pragma once

#include <list>

#include "engine/tcp.h"
#include "engine/world.h"
#include "practice/replay_bucket.h"

class FileServer : public System {
 public:
  // practice/files/ unless another folder is named; port 0 takes a free one.
  explicit FileServer(std::string folder = "", int port = 0);

  std::string address() const;  // "http://127.0.0.1:PORT/"
  void SetFolder(std::string folder);
  void SetSilent(bool silent);  // accepts connections and never answers
  // What comes in the place of the files whose address contains `where`, until it is set again.
  enum class Fault { None, Silence, ErrorPage, Endless };
  void SetFault(Fault fault, std::string where = "");
  // "host:port". Where RemoteInfo.json says "$ACCOUNT" it tells this, and for "$FILES" the own address.
  void SetAccountServer(std::string address) { m_account = std::move(address); }

  void Run(Phase phase) override;

  ReplayBucket replays;

 private:
  struct Caller {
    TcpSocket socket;
    std::string asked{};
    SendBuffer answer{};
    bool answered = false;
    bool is_endless = false;
  };

  void Serve(Caller& caller);
  std::string Answer(std::string_view asked, std::string_view body);

  std::string m_folder, m_account, m_faulty;
  Fault m_fault = Fault::None;
  TcpListener m_listener;
  std::list<Caller> m_callers;
  bool m_silent = false;
};
