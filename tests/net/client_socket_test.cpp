// The client's connections as the player meets them: which box opens, where it leads, and when a server counts as lost.
#include <gtest/gtest.h>

#include "closed_port.h"
#include "engine/preferences.h"
#include "engine/tcp.h"
#include "engine/world.h"
#include "foundation/prompts.h"
#include "net/client_socket_mgr.h"
#include "net/gate_socket.h"
#include "net/session_owner.h"
#include "net/time_request.h"

using enum eClientCloseConnectReason;

namespace {

struct ClientTest : testing::Test, Prompts, SessionOwner {
  ClientTest() {
    Prompts::Install();
    SessionOwner::Install();
  }

  void ShowWaiting(float delay) override { Tell("waiting " + std::to_string(delay).substr(0, 3)); }
  void HideWaiting() override { Tell("ready"); }
  void ShowBox(int32_t id, Action confirm_, Action cancel_) override {
    Tell("box " + std::to_string(id));
    confirm = confirm_;
    cancel = cancel_;
  }
  void ShowError(const std::string&, const std::string&, Action confirm_) override {
    Tell("error box");
    confirm = confirm_;
  }
  void ShowServerError(const std::string& enumeration, const std::string& value, Action confirm_) override {
    Tell("error " + enumeration + "." + value);
    confirm = confirm_;
  }

  void TakePacket(const Ref<Protocol::Packet>& packet) override { Tell(std::string(NameOf(packet->packet_id))); }
  uint32_t CountPacket() override { return ++count; }
  std::optional<float> ConfigValue(std::string_view key) override {
    return key == "ReconnectSecond" ? reconnect_second : 7.9f;
  }
  void CloseLobbyPanels() override { Tell("panels closed"); }
  void CloseScreens() override { Tell("screens closed"); }
  bool IsSceneLoading() override { return loading; }
  bool HasStarted() override { return started; }
  void GoToLogin() override { Tell("login scene"); }
  void RestartLauncher() override { Tell("launcher"); }
  bool IsLoginScreenOpen() override { return on_login_screen; }
  bool OpenSignIn() override { return on_login_screen; }
  bool IsAppInUse() override { return in_use; }
  void SetClientVersion(const std::string& version) override { Tell("version " + version); }
  void LogInToArea() override { Tell("log in"); }

  void Tell(std::string what) { told += (told.empty() ? "" : ", ") + what; }
  std::string Take() { return std::exchange(told, {}); }

  void Step(float seconds = 0) {
    world.Step(seconds);
    while (auto caller = listener.Accept()) server = std::move(*caller);
  }
  template <class Question>
  void StepUntil(Question question) {
    for (int i = 0; i < 1'000'000 && !question(); ++i) Step();
    EXPECT_TRUE(question());
  }
  void Connect(ClientSocketType type) {
    server = {};
    manager->Connect(type, "127.0.0.1", listener.port(), [this] { Tell("sign in"); });
    WaitForConnection();
  }
  void WaitForConnection() {
    StepUntil([&] { return manager->m_ClientSocket->IsConnected() && server.IsOpen(); });
  }
  void LoseConnection() {
    server.Close();
    StepUntil([&] { return !manager->m_ClientSocket->IsConnected(); });
  }
  void FailToConnect() {
    manager->Connect(ClientSocketType::AreaServer, "127.0.0.1", kClosedPort);
    Step(5);
  }
  void Arrive(const Ref<Protocol::Packet>& packet) {
    std::string bytes, reason;
    WriteFrame(*packet, true, kLongestFrame, bytes, reason);
    server.Write(bytes);
    const size_t before = told.size();
    StepUntil([&] { return told.size() > before; });
  }

  World world;
  TcpListener listener;
  TcpSocket server;
  ClientSocketMgr* manager = Object::Make("SingletonMgr")->Add<ClientSocketMgr>();
  std::string told;
  std::function<void()> confirm, cancel;
  uint32_t count = 0;
  std::optional<float> reconnect_second;
  bool loading = false, started = true, on_login_screen = false, in_use = true;
};

}  // namespace

TEST_F(ClientTest, EachReasonToCloseLeadsItsOwnWay) {
  const char* back = "screens closed, login scene";
  struct {
    eClientCloseConnectReason reason;
    const char *account, *area;
  } const cases[] = {
      {AccountLoginFail, "box 717", ""},
      {AccountLoginComplete, "", ""},
      {SDKLoginOut, "", ""},
      {AreaLoginFail, "box 718", back},
      {AreaSelectFail, "error Local.OnDisconnected", "box 720"},
      {AreaLoginOut, "login scene", back},
      {ServerClosed, back, back},
      {eClientCloseConnectReason(9), "error Local.OnDisconnected", ""},
  };
  for (const auto& [reason, account, area] : cases)
    for (auto [type, expected] :
         {std::pair(ClientSocketType::AccountServer, account), {ClientSocketType::AreaServer, area}}) {
      Connect(type);
      Take();
      manager->ClientCloseConnection(reason);
      EXPECT_EQ(Take(), std::string("ready") + (*expected ? ", " : "") + expected) << int(reason);
    }
}

TEST_F(ClientTest, ConnectsToTheAccountServerAndLosesIt) {
  Connect(ClientSocketType::AccountServer);
  EXPECT_EQ(Take(), "waiting 0.1, ready, sign in");
  Step(300);
  EXPECT_TRUE(manager->m_ClientSocket->IsConnected()) << "its silence is no loss";
  LoseConnection();
  EXPECT_EQ(Take(), "ready, box 719");
  on_login_screen = true;
  confirm();
  EXPECT_EQ(Take(), "screens closed");
  EXPECT_FALSE(manager->m_ClientSocket);
}

TEST_F(ClientTest, AGameServerThatIsLostCanBeCalledAgain) {
  Connect(ClientSocketType::AreaServer);
  EXPECT_EQ(Take(), "waiting 2.0, version 7, log in");
  const auto connection = manager->m_ClientSocket;
  for (int round = 0; round < 2; ++round) {
    LoseConnection();
    EXPECT_EQ(Take(), "ready, box 726");
    manager->CloseConnect(eCloseConnectionType::ClientClose);  // after the loss, so the end doesn't count as intended
    manager->m_ClientSocket = connection;
    confirm();
    WaitForConnection();
    EXPECT_EQ(Take(), "waiting 0.0, version 7, log in");
  }
  LoseConnection();
  cancel();
  EXPECT_EQ(Take(), "ready, box 726, screens closed, login scene");
}

TEST_F(ClientTest, AFailedConnectShowsTheLastKickOnce) {
  using namespace Protocol;
  struct {
    int reason;
    const char* box;
  } const cases[] = {{Repeated_Login, "box 722"},
                     {Server_Error, "box 723"},
                     {Timeout_Error, "box 724"},
                     {Ban_Account, "box 721"},
                     {9, "box 725"},
                     {0, "box 719"}};
  for (const auto& [reason, box] : cases) {
    manager->OnServerKickOutCloseConnection(Server_Error);
    manager->OnServerKickOutCloseConnection(KickReason(reason));
    if (reason == 0) {
      Connect(ClientSocketType::AreaServer);
      auto refused = New<LoginRes>(), login = New<LoginRes>();
      refused->errorCode = Account_Ban;
      Arrive(Wrap(PID_LOGINRES, refused));
      EXPECT_TRUE(manager->CurKickReason);
      Arrive(Wrap(PID_LOGINRES, login));
    }
    FailToConnect();
    EXPECT_TRUE(Take().ends_with(box)) << box;
    FailToConnect();
    EXPECT_TRUE(Take().ends_with("box 719"));
  }
  manager->Connect(ClientSocketType::AreaServer, "", 1);
  EXPECT_EQ(Take(), "waiting 2.0, ready, box 719");
  manager->Connect(ClientSocketType::AccountServer, "127.0.0.1", 0);
  EXPECT_EQ(Take(), "waiting 0.1, ready, box 719");
  started = false;
  confirm();
  EXPECT_EQ(Take(), "") << "there is no login to go back to yet";
}

TEST_F(ClientTest, ASilentGameServerIsLost) {
  struct {
    float frame;
    std::optional<float> reconnect_second;
    float lost_after;  // seconds
  } const cases[] = {{1 / 32.f, {}, 10}, {0.25f, {}, 25}, {0.25f, 30, 30}};
  for (const auto& [frame, limit, lost_after] : cases) {
    reconnect_second = limit;
    Connect(ClientSocketType::AreaServer);
    float passed = 0;
    for (; passed < 100 && manager->m_ClientSocket->IsConnected(); passed += frame) {
      Step(frame);
      if (passed == 5) {
        for (bool* uncounted : {&loading, &in_use}) {
          *uncounted = !*uncounted;
          for (int i = 0; i < 200; ++i) Step(0.5f);
          *uncounted = !*uncounted;
        }
        Step(1.5f);
        Step(60);
      }
    }
    EXPECT_EQ(passed, lost_after + frame);
    EXPECT_TRUE(Take().ends_with("ready, box 726"));
  }
}

TEST_F(ClientTest, PacketsAreNumberedAndTheirAnswersTimed) {
  manager->SendProtocol(TimeRequest(0));
  EXPECT_EQ(count, 0u) << "no connection to count for";
  manager->Connect(ClientSocketType::AreaServer, "127.0.0.1", listener.port());
  manager->SendProtocol(TimeRequest(0));  // dropped, but counted
  WaitForConnection();
  auto request = TimeRequest(0);
  manager->SendProtocol(request);
  EXPECT_EQ(request->sequenceId, 2u);
  Step(0.25f);
  Arrive(Protocol::Wrap(Protocol::PID_TIME_RES));
  EXPECT_EQ(manager->MessageDelayTime, 250);
  manager->SendProtocol(TimeRequest(0));
  Step(0.5f);
  Arrive(Protocol::Wrap(Protocol::PID_MILL_INFO_RES));
  EXPECT_EQ(manager->MessageDelayTime, 250) << "the answer to something else";
  Step(0.625f);
  EXPECT_EQ(manager->MessageDelayTime, 125) << "no answer: set once a second, full seconds left out";
}

TEST_F(ClientTest, AReconnectThatIsAskedForSignsInAgain) {
  Connect(ClientSocketType::AreaServer);
  Take();
  ClientSocket& socket = *manager->m_ClientSocket->m_ClientSocketBase;
  socket.Reconnect();
  EXPECT_EQ(Take(), "panels closed, waiting 2.0, login scene");
  Preferences().SetText("AccountQueue", "someone");
  server = {};
  socket.Reconnect();
  WaitForConnection();
  EXPECT_EQ(Take(), "panels closed, waiting 2.0, ready, version 7, log in");
  on_login_screen = true;
  socket.Reconnect();
  EXPECT_EQ(Take(), "");
}

TEST_F(ClientTest, TheGateTellsWhenItCloses) {
  auto gate = New<GateSocket>();
  gate->Connect("127.0.0.1", listener.port());
  StepUntil([&] {
    gate->Update(0);
    return server.IsOpen() && server.CanRead();
  });
  std::string bytes(9, '\0');
  EXPECT_EQ(server.Read(bytes), 4u);
  EXPECT_EQ(bytes.substr(0, 4), std::string("\x00\x04\x08\x59", 4));
  gate->Close();
  EXPECT_EQ(Take(), "");
  gate->Connect("", 0);
  EXPECT_EQ(Take(), "error box");
  confirm();
  EXPECT_EQ(Take(), "launcher");
}
