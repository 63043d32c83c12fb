// Non-blocking TCP: everything but ResolveHost returns at once, and the caller polls again in the next frame.
#pragma once

#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/list.h"

struct SocketError : Error {
  SocketError(std::string_view what, int code);
  int code;  // errno
};

// The addresses of a host, IPv4 first; blocks on the resolver. When the list is empty, `failure` holds the reason.
List<std::string> ResolveHost(const std::string& host, std::string* failure = nullptr);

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

  // The number of bytes read: 0 when the peer has closed, empty when no data is waiting.
  std::optional<size_t> Read(std::span<char> buffer);
  // The number of bytes written, possibly 0.
  size_t Write(std::string_view bytes);

  void SetKeepAlive(bool on);
  void SetNoDelay(bool on);  // disables the coalescing of small writes

 private:
  friend class TcpListener;
  int m_handle = -1;
  bool m_connected = false;
};

// An output buffer: keeps the bytes that the socket doesn't accept yet.
class SendBuffer {
 public:
  void Add(std::string_view bytes) { m_bytes += bytes; }
  bool IsEmpty() const { return m_bytes.empty(); }
  void Clear();
  // Writes what the socket accepts, up to `most` bytes; returns whether the buffer is empty.
  bool Send(TcpSocket& socket, size_t most = std::string::npos);

 private:
  std::string m_bytes;
  size_t m_sent = 0;
};

// A listening socket.
class TcpListener {
 public:
  // Port 0 picks a free port. It binds to the loopback address unless another one is given.
  explicit TcpListener(int port = 0, const std::string& address = "127.0.0.1");
  TcpListener(const TcpListener&) = delete;
  TcpListener& operator=(const TcpListener&) = delete;
  ~TcpListener();

  int port() const { return m_port; }
  std::optional<TcpSocket> Accept();  // empty when no connection is pending

 private:
  int m_handle = -1;
  int m_port = 0;
};
