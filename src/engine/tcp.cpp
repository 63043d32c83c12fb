/*
 * Wraps POSIX stream sockets for code that polls once a frame. Addresses owns what the resolver
 * returns, and OpenSocket makes a non-blocking handle from its first entry, for outgoing
 * connections and listeners alike. Connect only starts the connection; the state is then read from
 * poll with no waiting time. Reads and writes that would block come back as empty or 0, and other
 * failures throw with the errno. SendBuffer keeps what a write left over for the next call.
 */
#include "engine/tcp.h"

#include <arpa/inet.h>
#include <netdb.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/ioctl.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

namespace {

struct Addresses {
  Addresses(const std::string& host, const char* port, int flags) {
    addrinfo wanted{};
    // Without a socket type the resolver would list an address once for each type.
    wanted.ai_socktype = SOCK_STREAM;
    wanted.ai_flags = flags;
    failure = getaddrinfo(host.c_str(), port, &wanted, &first);
  }
  ~Addresses() {
    // After a failed lookup `first` is null, which freeaddrinfo need not accept.
    if (first) freeaddrinfo(first);
  }
  addrinfo* first = nullptr;
  int failure = 0;
};

int OpenSocket(const Addresses& addresses, const std::string& address) {
  // Connect and TcpListener ask for numeric addresses only, so a host name fails here instead of
  // blocking on a lookup.
  if (!addresses.first) throw SocketError("no address: " + address, EADDRNOTAVAIL);
  int handle = socket(addresses.first->ai_family, SOCK_STREAM | SOCK_NONBLOCK | SOCK_CLOEXEC, IPPROTO_TCP);
  if (handle < 0) throw SocketError("making a socket", errno);
  return handle;
}

short Poll(int handle, short events) {
  pollfd place{handle, events, 0};
  // The time limit of 0 makes poll return at once. A closed socket reports no flags, so all the
  // queries built on this answer false for it.
  return handle >= 0 && poll(&place, 1, 0) > 0 ? place.revents : 0;
}

void SetOption(int handle, int level, int option, int value) {
  if (setsockopt(handle, level, option, &value, sizeof value) != 0) throw SocketError("setting a socket option", errno);
}

}  // namespace

SocketError::SocketError(std::string_view what, int code)
    : Error(std::string(what) + ": " + std::strerror(code)), code(code) {}

List<std::string> ResolveHost(const std::string& host, std::string* failure) {
  Addresses addresses(host, nullptr, 0);
  if (addresses.failure && failure) *failure = gai_strerror(addresses.failure);
  List<std::string> found;
  // Many a server listens to IPv4 alone.
  for (int family : {AF_INET, AF_INET6}) {
    // One pass for each family keeps the resolver's order within it. After a failure the list is
    // null and the result stays empty.
    for (addrinfo* address = addresses.first; address; address = address->ai_next) {
      char text[NI_MAXHOST];
      if (address->ai_family == family &&
          getnameinfo(address->ai_addr, address->ai_addrlen, text, sizeof text, nullptr, 0, NI_NUMERICHOST) == 0)
        found.push_back(text);
    }
  }
  return found;
}

TcpSocket::TcpSocket(TcpSocket&& other) noexcept
    : m_handle(std::exchange(other.m_handle, -1)), m_connected(std::exchange(other.m_connected, false)) {}

TcpSocket& TcpSocket::operator=(TcpSocket&& other) noexcept {
  // The old connection goes to `other` and stays open until that is closed or destroyed.
  std::swap(m_handle, other.m_handle);
  std::swap(m_connected, other.m_connected);
  return *this;
}

void TcpSocket::Connect(const std::string& address, int port) {
  Close();
  Addresses addresses(address, std::to_string(port).c_str(), AI_NUMERICHOST | AI_NUMERICSERV);
  m_handle = OpenSocket(addresses, address);
  if (connect(m_handle, addresses.first->ai_addr, addresses.first->ai_addrlen) == 0 || errno == EINPROGRESS) return;
  // Saved first, because closing the handle may change errno.
  int code = errno;
  Close();
  throw SocketError("connecting to " + address, code);
}

void TcpSocket::Close() {
  if (m_handle < 0) return;
  // A socket that is still connecting has nothing to shut down and is just closed.
  if (m_connected) shutdown(m_handle, SHUT_RDWR);
  close(m_handle);
  m_handle = -1;
  m_connected = false;
}

bool TcpSocket::IsConnected() {
  // A refused connect reports POLLOUT together with POLLERR or POLLHUP, so POLLOUT has to come
  // alone. Once true, the answer is kept and poll isn't asked again.
  if (!m_connected) m_connected = (Poll(m_handle, POLLOUT) & (POLLOUT | POLLERR | POLLHUP)) == POLLOUT;
  return m_connected;
}

bool TcpSocket::CanRead() const { return Poll(m_handle, POLLIN) & (POLLIN | POLLHUP); }
bool TcpSocket::CanWrite() const { return Poll(m_handle, POLLOUT) & POLLOUT; }
// poll reports these two flags without being asked for them, hence the 0.
bool TcpSocket::HasError() const { return Poll(m_handle, 0) & (POLLERR | POLLNVAL); }

size_t TcpSocket::BytesWaiting() const {
  int count = 0;
  if (ioctl(m_handle, FIONREAD, &count) != 0) throw SocketError("asking for the bytes waiting", errno);
  return size_t(count);
}

std::optional<size_t> TcpSocket::Read(std::span<char> buffer) {
  // The buffer must not be empty: a count of 0 would look like a closed peer.
  ssize_t count = recv(m_handle, buffer.data(), buffer.size(), 0);
  if (count >= 0) return size_t(count);
  if (errno == EAGAIN || errno == EINTR) return {};
  throw SocketError("reading from a connection", errno);
}

size_t TcpSocket::Write(std::string_view bytes) {
  // Without MSG_NOSIGNAL, writing to a connection that the peer has closed would end the process
  // with SIGPIPE; so it throws instead.
  ssize_t count = send(m_handle, bytes.data(), bytes.size(), MSG_NOSIGNAL);
  if (count >= 0) return size_t(count);
  if (errno == EAGAIN || errno == EINTR) return 0;
  throw SocketError("writing to a connection", errno);
}

void TcpSocket::SetKeepAlive(bool on) { SetOption(m_handle, SOL_SOCKET, SO_KEEPALIVE, on); }
void TcpSocket::SetNoDelay(bool on) { SetOption(m_handle, IPPROTO_TCP, TCP_NODELAY, on); }

void SendBuffer::Clear() {
  m_bytes.clear();
  m_sent = 0;
}

bool SendBuffer::Send(TcpSocket& socket, size_t most) {
  // With 10 bytes and `most` 4, three calls write at most 4, 4 and 2. Sent bytes stay in m_bytes
  // until the last is out; only then does IsEmpty turn true.
  m_sent += socket.Write(std::string_view(m_bytes).substr(m_sent, most));
  if (m_sent < m_bytes.size()) return false;
  Clear();
  return true;
}

TcpListener::TcpListener(int port, const std::string& address) {
  Addresses addresses(address, std::to_string(port).c_str(), AI_NUMERICHOST | AI_NUMERICSERV);
  m_handle = OpenSocket(addresses, address);
  sockaddr_storage bound{};
  socklen_t size = sizeof bound;
  int reuse = 1;  // a server that is started again gets its port back at once
  // SO_REUSEADDR has an effect only when it is set before bind. getsockname comes last, to learn
  // which port was picked when 0 was asked for.
  if (setsockopt(m_handle, SOL_SOCKET, SO_REUSEADDR, &reuse, sizeof reuse) != 0 ||
      bind(m_handle, addresses.first->ai_addr, addresses.first->ai_addrlen) != 0 || listen(m_handle, SOMAXCONN) != 0 ||
      getsockname(m_handle, reinterpret_cast<sockaddr*>(&bound), &size) != 0) {
    int code = errno;
    // The destructor doesn't run when a constructor throws, so the handle is closed here.
    close(m_handle);
    throw SocketError("listening on port " + std::to_string(port), code);
  }
  m_port = ntohs(bound.ss_family == AF_INET6 ? reinterpret_cast<sockaddr_in6&>(bound).sin6_port
                                             : reinterpret_cast<sockaddr_in&>(bound).sin_port);
}

TcpListener::~TcpListener() { close(m_handle); }

std::optional<TcpSocket> TcpListener::Accept() {
  TcpSocket caller;
  // An accepted socket doesn't inherit the non-blocking mode on Linux, so it is asked for again. A
  // failure stores -1, the same as a closed socket.
  caller.m_handle = accept4(m_handle, nullptr, nullptr, SOCK_NONBLOCK | SOCK_CLOEXEC);
  caller.m_connected = caller.m_handle >= 0;
  if (caller.m_connected) return caller;
  return {};
}
