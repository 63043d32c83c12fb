#include <gtest/gtest.h>

#include "closed_port.h"
#include "engine/patch.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "log_catcher.h"
#include "net/blowfish.h"
#include "net/socket_base.h"
#include "net/time_request.h"

namespace {

// Writes down what it is told.
struct Listening : SocketBase {
  void OnConnectedFunc() override { told += "connected "; }
  void OnDisConnectedFunc(std::string reason) override { told += "closed: " + reason; }
  void OnReconnectedFunc() override {}
  void OnMessageFunc() override {
    told += std::to_string(_recvQueue.front()->sequenceId) + " ";
    _recvQueue.pop_front();
  }
  std::string Take() { return std::exchange(told, {}); }
  std::string told;
};

// A socket and the other end of its line, which tests play byte by byte.
struct SocketTest : testing::Test {
  SocketTest() {
    BlowFishCS::BlowFish::Init("8letters");
    socket->SetEncrypt(true);
  }

  void Step(float seconds = 0) {
    world.Step(seconds);
    socket->Update(seconds);
    if (auto caller = listener.Accept()) peer = std::move(*caller);
  }
  // Frames take no time here: the system needs some to carry bytes from one end to the other.
  template <class Question>
  void StepUntil(Question question) {
    for (int i = 0; i < 1'000'000 && !question(); ++i) Step();
    EXPECT_TRUE(question());
  }
  void Connect() {
    socket->Connect("localhost", listener.port());
    StepUntil([&] { return socket->IsConnected() && peer.IsOpen(); });
    EXPECT_EQ(socket->Take(), "connected ");
  }
  void Arrive(std::string_view bytes) {
    EXPECT_EQ(peer.Write(bytes), bytes.size());
    while (!bytes.empty() && socket->_socket.BytesWaiting() < bytes.size()) {
    }
  }
  std::string Frame(uint32_t number) {
    std::string bytes, reason;
    WriteFrame(*TimeRequest(number), true, kLongestFrame, bytes, reason);
    return bytes;
  }

  World world;
  TcpListener listener;
  TcpSocket peer;
  Ref<Listening> socket = New<Listening>();
};

}  // namespace

TEST_F(SocketTest, FramesMayBeSplitAnywhere) {
  Connect();
  const std::string frames = Frame(1) + Frame(2) + Frame(3);
  for (size_t split = 0; split <= frames.size(); ++split) {
    for (std::string_view part : {std::string_view(frames).substr(0, split), std::string_view(frames).substr(split)}) {
      Arrive(part);
      Step();
    }
    EXPECT_EQ(socket->Take(), "1 2 3 ") << split;
  }
  for (char byte : frames) {
    Arrive({&byte, 1});
    Step();
  }
  EXPECT_EQ(socket->Take(), "1 2 3 ");
}

TEST_F(SocketTest, ASlowPeerGetsEveryFrameOnceAndHoldsNothingUp) {
  Connect();
  constexpr uint32_t count = 700;  // far more than the line takes at once
  for (uint32_t number = 1; number <= count; ++number) {
    auto packet = TimeRequest(number);
    *packet->GetExtensionObject(true) = "\xFA\x7F\x80\x7D" + std::string(16'000, 'x');  // a field nobody knows
    socket->SendProtocol(packet);
  }
  Step();
  EXPECT_FALSE(socket->_sendStream.IsEmpty());

  FrameReader reader;
  uint32_t arrived = 0;
  std::string buffer(50'021, '\0');
  StepUntil([&] {
    if (auto size = peer.Read(buffer)) reader.Add(std::string_view(buffer).substr(0, *size));
    while (auto bytes = reader.Next(true)) {
      const std::string_view next = bytes->substr(0, arrived + 1 < 128 ? 4 : 5);
      ++arrived;
      EXPECT_EQ(uint8_t(next[3]) & 127, arrived & 127);
    }
    return arrived == count;
  });
}

TEST_F(SocketTest, WhatCannotBeSentOrReadIsLoggedAndLeftOut) {
  DebugOutput::m_isShowLog = true;
  Connect();
  LogCatcher log;
  auto too_long = TimeRequest(1), no_id = New<Protocol::Packet>();
  *too_long->GetExtensionObject(true) = std::string(20'000, 'x');
  EXPECT_FALSE(socket->SendProtocol(too_long) || socket->SendProtocol(no_id));
  EXPECT_TRUE(socket->SendProtocol(TimeRequest(3)));
  StepUntil([&] { return peer.BytesWaiting() > 0; });
  EXPECT_EQ(peer.BytesWaiting(), Frame(3).size());
  EXPECT_NE(log.Take().find("PID_TIME_REQ can't be sent"), std::string::npos);

  std::string unknown_id("\x00\x02\x08\x05\x00\x00\x00\x00", 8);
  BlowFishCS::BlowFish::Encode(unknown_id);
  Arrive(Frame(1) + std::string("\x00\x0A", 2) + unknown_id + Frame(2));
  Step();
  EXPECT_EQ(socket->Take(), "1 2 ");
  EXPECT_NE(log.Take().find("a packet that can't be read"), std::string::npos);
}

TEST_F(SocketTest, EveryEndHasItsReason) {
  auto connect = [this](const char* host, int port) { return [=, this] { socket->Connect(host, port); }; };
  auto after_connecting = [this](auto cause) {
    return [=, this] {
      Connect();
      cause();
      StepUntil([&] { return socket->IsClosed(); });
    };
  };
  struct {
    const char* told;
    std::function<void()> cause;
  } const cases[] = {
      {"closed: CannotConvertHost", connect("", 1)},
      {"closed: Disconnect + connecting to 255.255.255.255", connect("255.255.255.255", 1)},
      {"closed: WaitConnect TimeOut_socketClose",
       [&] {
         socket->Connect("127.0.0.1", kClosedPort);
         for (int i = 0; i < 9; ++i) Step(0.5f);
         EXPECT_TRUE(socket->IsConnecting());
         Step(0.5f);
       }},
      {"closed: repeated connect_socketClose",
       [&] {
         socket->Connect("127.0.0.1", kClosedPort);
         socket->Connect("127.0.0.1", kClosedPort);
         socket->Close();
       }},
      {"closed: CloseByClient_socketClose", after_connecting([&] { socket->Close(); })},
      {"closed: reliableCheck_socketClose", after_connecting([&] {
         peer.Close();
         while (!socket->_socket.CanRead()) {
         }
         Step(15);
       })},
      {"1 closed: Disconnect CheckConnect_socketClose", after_connecting([&] {
         socket->SendProtocol(TimeRequest(1));
         StepUntil([&] { return peer.CanRead(); });
         Arrive(Frame(1));
         peer.Close();  // with bytes that it never read: the line breaks
         while (!socket->_socket.HasError()) {
         }
       })},
      {"1 2 closed: receiveLengthError_socketClose", after_connecting([&] {
         Arrive(Frame(1) + Frame(2));
         peer.Close();
       })},
      {"closed: receiveFrameError_socketClose1 ",
       after_connecting([&] { Arrive(Frame(1) + std::string("\x00\x05", 2)); })},
      {"closed: socketReceiveFuncCallError_socketClose", after_connecting([&] {
         std::optional<size_t> (*fail)(TcpSocket*, std::span<char>) = [](auto...) -> std::optional<size_t> {
           throw SocketError("reading", ECONNRESET);
         };
         void* read = reinterpret_cast<void*>(members::Bits(&TcpSocket::Read).address);
         ReplaceFunction(read, reinterpret_cast<void*>(fail));
         Arrive("x");
         Step();
         RestoreFunction(read);
       })},
  };
  LogCatcher log;
  for (const auto& [told, cause] : cases) {
    peer = {};
    cause();
    EXPECT_TRUE(socket->told.starts_with(told)) << told << " expected, told: " << socket->told;
    EXPECT_TRUE(socket->IsClosed());
    socket->Take();
    socket->Close();
    EXPECT_EQ(socket->Take(), "") << "it was closed already";
  }
}

TEST_F(SocketTest, ConnectingTakesFiveSecondsAtMost) {
  struct {
    float time_scale, seconds;
  } const cases[] = {{1, 5}, {2, 2.5f}, {0, 5}, {0.1f, 5}};
  for (auto [scale, seconds] : cases) {
    world.clock.time_scale = scale;
    socket->Connect("127.0.0.1", kClosedPort);
    int steps = 0;
    for (; socket->IsConnecting(); ++steps) Step(0.25f);
    EXPECT_EQ(float(steps) / 4, seconds) << scale;
  }
}

TEST_F(SocketTest, ANewConnectionStartsEmpty) {
  socket->SendProtocol(TimeRequest(1));  // there is no line yet
  Connect();
  Arrive(Frame(1).substr(0, 7));
  Step();
  socket->SendProtocol(TimeRequest(2));
  socket->Close();
  socket->SendProtocol(TimeRequest(3));
  peer = {};
  socket->Take();
  Connect();
  Arrive(Frame(4));
  Step();
  EXPECT_EQ(socket->Take(), "4 ");
  socket->SendProtocol(TimeRequest(5));
  StepUntil([&] { return peer.CanRead(); });
  EXPECT_EQ(peer.BytesWaiting(), Frame(5).size());
}
