/*
 * Tests HTTP requests against a tiny server that lives in the same thread as the client. Step lets
 * the server accept, read and answer, then steps the world so that the requests move on; nothing
 * happens between steps. Get sets the answer, starts a request and steps until it is done, and the
 * tests then look at the request and at what the server was asked.
 */
#include "engine/http.h"

#include <gtest/gtest.h>

#include "engine/log.h"
#include "engine/tcp.h"
#include "engine/text.h"
#include "engine/world.h"

namespace {

// Answers every caller with one text and closes; keeps what the last one asked.
struct HttpTest : testing::Test {
  World world;
  TcpListener listener;
  std::vector<TcpSocket> callers;
  std::string asked, answer;
  std::string address = "http://127.0.0.1:" + std::to_string(listener.port());

  void Step(float seconds = 0) {
    if (auto caller = listener.Accept()) callers.push_back(std::move(*caller));
    for (TcpSocket& caller : callers) {
      char buffer[4096];
      if (!caller.IsOpen() || !caller.CanRead()) continue;
      // Holds just the latest read of at most 4096 bytes; the tests count on a request arriving in
      // one piece.
      asked.assign(buffer, caller.Read(buffer).value_or(0));
      // With no answer set the caller stays connected and hears nothing, which is how the silent
      // server is played.
      if (answer.empty()) continue;
      caller.Write(answer);
      caller.Close();
    }
    world.Step(seconds);
  }

  Ref<HttpRequest> Get(std::string with, HttpOptions options = {}) {
    answer = with;
    auto request = HttpGet(address + "/a b/한?2024/03/05 09:07", options);
    // No time passes in these steps, so time-outs that count seconds do not move. The bound ends
    // the loop if a request never finishes, and the caller then gets it unfinished.
    for (int i = 0; i < 1'000'000 && !request->IsDone(); ++i) Step();
    return request;
  }
};

}  // namespace

TEST_F(HttpTest, GivesTheWholeAnswer) {
  auto request = Get("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello");
  EXPECT_TRUE(request->HasSucceeded()) << request->error;
  EXPECT_EQ(request->body, "hello");
  EXPECT_EQ(request->received, 5u);
  EXPECT_EQ(request->content_length, 5u);
  // Spaces are escaped and 한 becomes its three UTF-8 bytes, while the slashes and the colon of the
  // query stay as they are.
  EXPECT_TRUE(asked.starts_with("GET /a%20b/%ED%95%9C?2024/03/05%2009:07 HTTP")) << asked;
}

TEST_F(HttpTest, TellsNetworkFromStatus) {
  struct Case {
    const char* answer;
    HttpFailure failure;
    int status;
  };
  // A 204 counts as a Status failure although it is no error code. An answer cut after 3 of 50
  // bytes is a Network failure that keeps its status 200, and a redirect to a file is refused with
  // status 0.
  for (const Case& c :
       {Case{"HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n", HttpFailure::None, 200},
        Case{"HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\noops", HttpFailure::Status, 404},
        Case{"HTTP/1.1 204 No Content\r\n\r\n", HttpFailure::Status, 204},
        Case{"HTTP/1.1 200 OK\r\nContent-Length: 50\r\n\r\ncut", HttpFailure::Network, 200},
        Case{"no HTTP at all\r\n\r\n", HttpFailure::Network, 0},
        Case{"HTTP/1.1 302 Found\r\nLocation: file:///etc/hostname\r\n\r\n", HttpFailure::Network, 0}}) {
    std::string given;
    auto request = Get(c.answer, {.on_bytes = [&](std::string_view bytes) { given += bytes; }});
    EXPECT_TRUE(request->failure == c.failure && request->status == c.status) << c.answer << request->error;
    EXPECT_EQ(request->error.empty(), c.failure == HttpFailure::None);
    EXPECT_NE(given, "oops") << "an error page is no file";
  }
  // Addresses that cannot be fetched still give a request, which reports the failure instead of
  // throwing.
  for (const char* url : {"", "file:///etc/hostname", "ftp://127.0.0.1/", "http://127.0.0.1:1/"}) {
    auto request = HttpGet(url);
    for (int i = 0; i < 1000 && !request->IsDone(); ++i) Step();
    EXPECT_EQ(request->failure, HttpFailure::Network) << url;
  }
}

TEST_F(HttpTest, GoesOnFromAByte) {
  std::string given;
  HttpOptions options{.from = 100, .on_bytes = [&](std::string_view bytes) { given += bytes; }};
  auto part = Get("HTTP/1.1 206 Partial\r\nContent-Range: bytes 100-102/103\r\nContent-Length: 3\r\n\r\nend", options);
  EXPECT_TRUE(part->HasSucceeded());
  EXPECT_NE(LowerCase(asked).find("\r\nrange: bytes=100-\r\n"), std::string::npos) << asked;
  EXPECT_EQ(part->begins_at, 100u);
  EXPECT_EQ(given, "end");
  EXPECT_EQ(part->body, "");
  // A server may ignore the range and send everything with 200. begins_at is then 0 rather than
  // 100, which tells the receiver to start over.
  EXPECT_EQ(Get("HTTP/1.1 200 OK\r\nContent-Length: 3\r\n\r\nall", options)->begins_at, 0u);

  // 90000 bytes are promised and 11 sent before the close, which would fail as cut short if the
  // body counted.
  auto size = Get("HTTP/1.1 200 OK\r\nContent-Length: 90000\r\n\r\nfirst bytes", {.size_only = true});
  EXPECT_TRUE(size->HasSucceeded());
  EXPECT_EQ(size->content_length, 90000u);
}

TEST_F(HttpTest, ASilentServerEndsByTheGamesClock) {
  // Game time stands still, so the time-outs must count the unscaled seconds given to Step.
  world.clock.time_scale = 0;
  auto whole = HttpGet(address, {.time_out = 3}), idle = HttpGet(address, {.idle_time_out = 1});
  auto patient = HttpGet(address);
  // One step of 60 seconds exceeds both limits, yet it must not end either request; the short
  // steps that follow do.
  Step(60);
  EXPECT_FALSE(idle->IsDone()) << "a frame that was held up is no silence";
  for (int i = 0; i < 4; ++i) Step(0.25f);
  EXPECT_EQ(idle->failure, HttpFailure::Network);
  EXPECT_FALSE(whole->IsDone());
  for (int i = 0; i < 12; ++i) Step(0.25f);
  EXPECT_EQ(whole->failure, HttpFailure::Network);
  EXPECT_FALSE(patient->IsDone());
  patient->Abort();
  EXPECT_EQ(patient->failure, HttpFailure::Aborted);
  Step();
}

TEST_F(HttpTest, TheReceiverMayFailOrLetGo) {
  LogHandler before = ReplaceLogHandler({});
  const char* good = "HTTP/1.1 200 OK\r\nContent-Length: 2\r\n\r\nok";
  // An exception from the receiver does not leave Step; it ends the request as Aborted.
  EXPECT_EQ(Get(good, {.on_bytes = [](std::string_view) { throw Error("disk full"); }})->failure, HttpFailure::Aborted);
  ReplaceLogHandler(before);

  Ref<HttpRequest> request, next;
  // The receiver drops the test's one reference to the request that is calling it and starts
  // another, so the engine must keep the first alive until the call returns. The server still
  // gives the answer set by the Get above.
  request = HttpGet(address, {.on_bytes = [&](std::string_view) {
                      request = nullptr;
                      next = HttpGet(address);
                    }});
  for (int i = 0; i < 1'000'000 && !(next && next->IsDone()); ++i) Step();
  EXPECT_TRUE(next->HasSucceeded());
}
