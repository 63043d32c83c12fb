/*
 * Connects two sockets within one thread and checks that none of their calls waits. Because
 * connecting, accepting and arriving bytes take a moment, the tests ask again through Soon() until
 * the expected state shows. Read() has two answers that must be kept apart: none when nothing
 * waits, and 0 when the other side has closed.
 */
#include "engine/tcp.h"

#include <gtest/gtest.h>

#include "closed_port.h"

namespace {

// Asks until the answer is yes; the system needs some microseconds between two sockets.
template <class Question>
bool Soon(Question question) {
  // The bound turns a state that never comes into a failed test instead of an endless one.
  for (int i = 0; i < 1'000'000; ++i)
    if (question()) return true;
  return false;
}

struct Line {
  TcpListener listener;
  TcpSocket client, server;

  Line() {
    client.Connect("127.0.0.1", listener.port());
    EXPECT_TRUE(Soon([&] { return client.IsConnected(); }));
    EXPECT_TRUE(Soon([&] {
      // Accept() gives nothing until the caller has arrived. Once the server is open, Soon() stops
      // and no further caller is asked for.
      if (auto caller = listener.Accept()) server = std::move(*caller);
      return server.IsOpen();
    }));
  }
};

}  // namespace

TEST(Tcp, BytesCrossWithoutWaiting) {
  Line line;
  line.client.SetKeepAlive(true);
  line.client.SetNoDelay(true);
  char buffer[8];
  EXPECT_FALSE(line.server.CanRead());
  EXPECT_FALSE(line.server.Read(buffer)) << "nothing waits";
  EXPECT_EQ(line.client.Write("hello"), 5u);
  ASSERT_TRUE(Soon([&] { return line.server.CanRead(); }));
  EXPECT_EQ(line.server.BytesWaiting(), 5u);
  EXPECT_EQ(line.server.Read(buffer), 5u);
  EXPECT_EQ(std::string(buffer, 5), "hello");

  std::string much(1 << 20, 'x');
  // Nobody reads on the other side, so the buffers between the two fill up until a write takes 0
  // bytes.
  ASSERT_TRUE(Soon([&] { return line.client.Write(much) == 0; })) << "a full line takes nothing and doesn't wait";
  EXPECT_FALSE(line.client.CanWrite());
}

TEST(Tcp, TheOtherSideCloses) {
  Line line;
  line.server.Write("bye");
  line.server.Close();
  char buffer[8];
  ASSERT_TRUE(Soon([&] { return line.client.CanRead() && line.client.BytesWaiting() == 3; }));
  EXPECT_EQ(line.client.Read(buffer), 3u);
  // Readable with 0 bytes waiting is how a closed line shows, after the three bytes sent before it
  // have been read.
  ASSERT_TRUE(Soon([&] { return line.client.CanRead(); }));
  EXPECT_EQ(line.client.BytesWaiting(), 0u);
  EXPECT_EQ(line.client.Read(buffer), 0u);
  // The first writes may still be taken, as the system learns only later that nobody is there; so
  // it is asked until a write takes nothing or throws.
  EXPECT_TRUE(Soon([&] {
    try {
      return line.client.Write("x") == 0;
    } catch (const SocketError&) {
      return true;
    }
  })) << "an error, not a signal that ends the program";
}

TEST(Tcp, ARefusedConnectShowsAsAnError) {
  TcpSocket socket;
  socket.Connect("127.0.0.1", kClosedPort);
  // A refusal arrives later and isn't thrown by Connect(), whereas text that is no address throws
  // at once and leaves the socket closed.
  EXPECT_TRUE(Soon([&] { return socket.HasError(); }));
  EXPECT_FALSE(socket.IsConnected());
  EXPECT_THROW(socket.Connect("not an address", 1), SocketError);
  EXPECT_FALSE(socket.IsOpen());
  EXPECT_EQ(ResolveHost("localhost").at(0), "127.0.0.1");
  EXPECT_TRUE(ResolveHost("").empty());
}
