/*
 * Runs one TCP connection as a state machine that Update steps: connecting, connected, closed.
 * Connect starts the attempt, WaitConnect completes it or lets it time out, and from then on each
 * step checks the connection, sends queued frames and reads new ones. Received bytes pass through
 * _recvStream, which cuts them into frames, and become packets in _recvQueue, which OnMessageFunc
 * takes out. Failures lead to Disconnect, which closes the socket and tells the derived class the
 * reason.
 */
#include "net/socket_base.h"

#include "engine/log.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "net/protocol/codec.h"
#include "net/protocol/packet.h"

namespace {

constexpr float kReliableCheckInterval = 15;
constexpr size_t kMostInOneRead = 1 << 20;

}  // namespace

// Affects both directions. Frames already queued for sending stay as they were written, since
// SendProtocol encodes them on the spot.
void SocketBase::SetEncrypt(bool encrypt) { _encrypt = encrypt; }

void SocketBase::Connect(const std::string& host, int32_t port) {
  _host = host;
  _port = port;
  // Has to come before _closed is reset, because Disconnect sets it to true.
  if (!_closed) Disconnect("repeated connect");
  _closed = false;
  // Half a frame left over from the old connection would garble the start of the new stream.
  _recvQueue.clear();
  _sendStream.Clear();
  _recvStream.Clear();
  try {
    const List<std::string> addresses = ResolveHost(_host);
    // Failures here are reported through OnDisConnectedFunc too, which can therefore run before
    // Connect returns.
    if (addresses.empty()) return Disconnect("CannotConvertHost");
    _socket.Connect(addresses[0], _port);
    _connecting = true;
    connectTimeOutTimer = connectTimeOut;
  } catch (const std::exception& error) {
    const std::string failure = error.what();
    Disconnect("Disconnect + " + failure);
    DebugOutput::Log("Disconnect CheckConnect Exception " + failure);
  }
}

void SocketBase::Close() {
  // Disconnect itself reports on each call, even when already closed, so this check prevents a
  // second report.
  if (!_closed) Disconnect("CloseByClient");
}

void SocketBase::Disconnect(std::string reason) {
  if (_socket.IsOpen()) {
    _socket.Close();
    // The suffix shows that a socket was open: Close then reports "CloseByClient_socketClose".
    reason += "_socketClose";
  }
  OnDisconnected(reason);
}

void SocketBase::OnDisconnected(const std::string& reason) {
  DebugOutput::Log("Disconnected :" + reason);
  // Both flags change before the hook runs, so it sees a closed connection and can call Connect
  // without causing another Disconnect.
  _connecting = false;
  _closed = true;
  Guard("the end of a connection", [&] { OnDisConnectedFunc(reason); });
}

void SocketBase::Reconnect() { OnReconnectedFunc(); }

bool SocketBase::IsClosed() const { return _closed; }
bool SocketBase::IsConnected() { return !_closed && !_connecting && _socket.IsConnected(); }
bool SocketBase::IsConnecting() const { return !_closed && _connecting; }

bool SocketBase::SendProtocol(Ref<Protocol::Packet> packet) {
  if (!IsConnected()) return false;
  std::string frame, reason;
  if (WriteFrame(*packet, _encrypt, kLongestFrameToServer, frame, reason)) {
    _sendStream.Add(frame);
    return true;
  }
  DebugOutput::LogError(Format("{0} can't be sent: {1}", NameOf(packet->packet_id), reason));
  return false;
}

// A connection completed in this step is used at once. Sending comes before reading, so answers
// queued by OnMessageFunc wait for the next Update.
void SocketBase::Update(float frameTime) {
  if (_connecting) WaitConnect(frameTime);
  if (!IsConnected() || !CheckConnect(frameTime)) return;
  if (_socket.CanWrite()) UpdateSendQueue();
  if (_socket.CanRead()) UpdateReceiveQueue();
}

void SocketBase::WaitConnect(float frameTime) {
  DebugOutput::Log("WaitConnect");
  // The timeout runs in game time when that is faster, else in real time, so that it also ends in a paused game.
  connectTimeOutTimer -= std::max(World::Current().clock.delta, frameTime);
  // Checked before the socket, so a connection that succeeds in the very step in which the time
  // runs out is still dropped. With the default of 5 and steps of 0.5, that is the tenth step.
  if (connectTimeOutTimer <= 0) return Disconnect("WaitConnect TimeOut");
  if (!_socket.IsConnected()) return;
  // Cleared before OnConnected, or the hook would find IsConnected false and SendProtocol would
  // refuse its first packet.
  _connecting = false;
  OnConnected();
}

void SocketBase::OnConnected() {
  DebugOutput::Log(Format("Server Connected !! {0} : {1}", _host, _port));
  _socket.SetKeepAlive(true);
  // Small frames go out at once instead of waiting to be merged with later ones.
  _socket.SetNoDelay(true);
  _reliableCheckTimer = kReliableCheckInterval;
  Guard("the start of a connection", [&] { OnConnectedFunc(); });
}

bool SocketBase::CheckConnect(float frameTime) {
  const char* failure = _socket.HasError() ? "Disconnect CheckConnect" : nullptr;
  _reliableCheckTimer -= frameTime;
  if (_reliableCheckTimer <= 0) {
    _reliableCheckTimer = kReliableCheckInterval;
    if (!IsConnectedReliable()) {
      DebugOutput::Log("Disconnect CheckConIsConnectedReliablenect Exception ");
      failure = "reliableCheck";
    }
  }
  if (!failure) return true;
  if (_socket.BytesWaiting() > 0) UpdateReceiveQueue();  // reads what the server sent before it closed the connection
  // The read above may have ended the connection already; this avoids reporting it twice.
  if (IsConnected()) Disconnect(failure);
  return false;
}

bool SocketBase::IsConnectedReliable() {
  if (!IsConnected()) return false;
  try {
    _socket.Write("");
    // A socket that is readable but has no bytes waiting means that the other side has closed the
    // connection.
    return !_socket.CanRead() || _socket.BytesWaiting() > 0;
  } catch (const SocketError& error) {
    DebugOutput::Log(Format("SocketException: {0}__{0}", error.code));
    return false;
  }
}

void SocketBase::UpdateSendQueue() {
  try {
    if (!_sendStream.IsEmpty()) _sendStream.Send(_socket);
  } catch (const SocketError&) {
    // A broken connection shows as an error of the next read.
  }
}

void SocketBase::UpdateReceiveQueue() {
  while (Receive()) {
  }
  // Packets that arrived before the connection broke are still delivered.
  for (size_t count = _recvQueue.size(); count > 0 && !_recvQueue.empty(); --count)
    Guard("a packet that arrived", [&] { OnMessageFunc(); });
}

// Reads the bytes that have arrived; returns whether more may be waiting.
bool SocketBase::Receive() {
  try {
    _recvBuff.resize(kMostInOneRead);
    const std::optional<size_t> count = _socket.Read(_recvBuff);
    // No count means nothing to read at the moment; a count of zero means that the server closed
    // the connection.
    if (!count) return false;
    if (*count == 0) {
      Disconnect("receiveLengthError");
      return false;
    }
    const bool more = _socket.BytesWaiting() > 0;
    _recvStream.Add(std::string_view(_recvBuff).substr(0, *count));
    DecodePackets();
    return more;
  } catch (const SocketError& error) {
    WriteLog(LogLevel::Log, Format("***********{0}{1}", error.what(), error.code));
    Disconnect("socketReceiveFuncCallError");
  } catch (const BadFrame& error) {
    DebugOutput::LogError(error.what());
    Disconnect("receiveFrameError");
  }
  return false;
}

void SocketBase::DecodePackets() {
  // One read can bring several frames or part of one; an incomplete frame stays in _recvStream
  // until more bytes arrive.
  while (auto bytes = _recvStream.Next(_encrypt)) {
    auto packet = New<Protocol::Packet>();
    std::string reason;
    if (Protocol::Decode(*bytes, *packet, reason))
      _recvQueue.push_back(packet);
    else
      DebugOutput::LogError("a packet that can't be read: " + reason);
  }
}

MEMBERS(SocketBase, void, SetEncrypt, Connect, Close, Disconnect, Reconnect, IsClosed, IsConnected, IsConnecting,
        IsConnectedReliable, SendProtocol, Update, OnConnected, OnDisconnected, WaitConnect, CheckConnect,
        UpdateSendQueue, UpdateReceiveQueue, _encrypt, _host, _port, _connecting, _closed, _reliableCheckTimer,
        connectTimeOut, connectTimeOutTimer)
