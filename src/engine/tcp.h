// TCP without waiting: everything but ResolveHost returns at once, and the caller asks again in the next frame.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/list.h"

struct SocketError : Error {
  SocketError(std::string_view what, int code);
  int code;  // the system's own
};

// The addresses of a host, those of IPv4 first; waits for the resolver. None: `failure` tells why.
List<std::string> ResolveHost(const std::string& host, std::string* failure = nullptr);
std::string OwnHostName();

// One connection. A failed operation throws a SocketError and leaves the socket open: closing is up to the owner.
class TcpSocket {
 public:
  TcpSocket() = default;
  TcpSocket(TcpSocket&& other) noexcept;
  TcpSocket& operator=(TcpSocket&& other) noexcept;
  ~TcpSocket() { Close(); }

  // Starts to connect to an address as ResolveHost gives it. IsConnected tells when it has worked; a refused connect
  // shows in HasError.
  void Connect(const std::string& address, int port);
  void Close();  // sends what was written, then ends both directions

  bool IsOpen() const { return m_handle >= 0; }
  bool IsConnected();    // stays true until Close, whatever the other side does
  bool CanRead() const;  // bytes are waiting, or the other side has closed
  bool CanWrite() const;
  bool HasError() const;
  size_t BytesWaiting() const;

  // How many bytes were read: 0 when the other side has closed, nothing when none are waiting.
  std::optional<size_t> Read(std::span<char> buffer);
  // How many bytes were taken, perhaps none.
  size_t Write(std::string_view bytes);

  void SetKeepAlive(bool on);
  void SetNoDelay(bool on);  // small writes leave at once

 private:
  friend class TcpListener;
  int m_handle = -1;
  bool m_connected = false;
};

// Bytes on their way out: what the line doesn't take now is kept and goes on from where it stopped.
class SendBuffer {
 public:
  void Add(std::string_view bytes) { m_bytes += bytes; }
  bool IsEmpty() const { return m_bytes.empty(); }
  void Clear();
  // Writes as much as the line takes, `most` bytes at the most; whether nothing is left.
  bool Send(TcpSocket& socket, size_t most = std::string::npos);

 private:
  std::string m_bytes;
  size_t m_sent = 0;
};

// The side that is called: hands out one socket for each caller.
class TcpListener {
 public:
  // Port 0 takes a free one. Only programs on this machine can call unless another address is named.
  explicit TcpListener(int port = 0, const std::string& address = "127.0.0.1");
  TcpListener(const TcpListener&) = delete;
  TcpListener& operator=(const TcpListener&) = delete;
  ~TcpListener();

  int port() const { return m_port; }
  std::optional<TcpSocket> Accept();  // nothing when nobody has called

 private:
  int m_handle = -1;
  int m_port = 0;
};
