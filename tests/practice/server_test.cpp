// The client's connection and the practice servers in one World, as `./play` runs them.
#include "practice/server.h"

#include "engine/patch.h"
#include "foundation/debug_output.h"
#include "foundation/prompts.h"
#include "foundation/time_mgr.h"
#include "log_catcher.h"
#include "net/client_socket_mgr.h"
#include "net/frame.h"
#include "net/protocol/account.h"
#include "net/protocol/deck.h"
#include "net/protocol/login.h"
#include "net/protocol/packets.h"
#include "net/protocol/profile.h"
#include "net/protocol/role.h"
#include "net/protocol/shop.h"
#include "net/session_owner.h"

using namespace Protocol;

namespace {

// Just enough of a client to get into the game.
struct PracticeTest : testing::Test, Prompts, SessionOwner {
  // The replaced TimeSyncReq sends a bare TimeReq through `manager`, so the heartbeat needs
  // nothing else of the client. The replacement outlives the fixture unless the destructor
  // restores the operations.
  PracticeTest() {
    DebugOutput::m_isShowLog = false;
    Prompts::Install();
    SessionOwner::Install();
    ReplaceOperation(*FindClass("LoginRequests"), "TimeSyncReq", [this](void*, const Values&) {
      manager->SendProtocol(Wrap(PID_TIME_REQ, New<TimeReq>()));
      return Value();
    });
    // The server's requests go into the same string as the answers that Take sees, so one
    // comparison checks the order on both sides.
    server.on_request = [this](const std::string& name, const Message*) { Tell(name); };
  }
  ~PracticeTest() override { RestoreAllOperations(); }

  void ShowBox(int32_t id, Action, Action) override { Tell("box " + std::to_string(id)); }
  uint32_t CountPacket() override { return ++count; }
  std::optional<float> ConfigValue(std::string_view) override { return 10; }
  bool IsAppInUse() override { return true; }
  // The count starts again before the login is sent, so LoginReq goes out as number 1 and the next
  // packet as number 2.
  void LogInToArea() override {
    count = 0;
    manager->SendProtocol(Wrap(PID_LOGINREQ, login));
  }
  void TakePacket(const Ref<Packet>& packet) override { Take(*packet); }

  void Tell(const std::string& what) { told += (told.empty() ? "" : ", ") + what; }

  // The request is sent from the callback, since nothing can be sent before the connection stands.
  // The callback holds its own reference to the request, which therefore outlives this call. The
  // answers then arrive in Take, which leads on to the area server.
  void SignIn(const char* password = "practice") {
    auto request = New<LoginAccountReq>();
    request->account = "player";
    request->token = password;
    request->platform = Platform_Tolvek;
    manager->Connect(ClientSocketType::AccountServer, "127.0.0.1", server.account_port(),
                     [=, this] { manager->SendProtocol(Wrap(PID_LOGIN_ACCOUNT_REQ, request)); });
  }

  void Take(const Packet& packet) {
    if (packet.login_account_res) {
      Tell("areas " + std::to_string(packet.login_account_res->infos.size()) + " error " +
           std::to_string(packet.login_account_res->errorCode));
      // A refused sign-in comes with no areas ("areas 0 error 7"), so `infos[0]` may only be read
      // after this check.
      if (packet.login_account_res->errorCode) return;
      auto request = New<Protocol::SelectAreaReq>();
      request->svrId = packet.login_account_res->infos[0]->ids;
      manager->SendProtocol(Wrap(PID_SELECT_AREA_REQ, request));
    } else if (Ref<SelectAreaRes> area = packet.select_area_res) {
      if (area->errorCode) return Tell("area error " + std::to_string(area->errorCode));
      // Both values must be in `login` before Connect, because LogInToArea sends that same object
      // to the area server.
      login->accountId = area->accountId;
      login->sessionKey = area->sessionKey;
      manager->Connect(ClientSocketType::AreaServer, area->ip, int32_t(area->port));
    } else if (packet.login_res) {
      // Kept even when it carries an error, so that tests can look into it after Take has
      // returned.
      answer = packet.login_res;
      if (answer->errorCode) return Tell("login error " + std::to_string(answer->errorCode));
      time->SyncTimeRes(answer->serverTime, int32_t(answer->serverTimezone));
    } else if (Ref<DBPlayerInfoPartNotify> part = packet.dbPlayerInfo_part_notify) {
      // The last notification is told as "end" in place of its part number, and only then does the
      // heartbeat start.
      Tell(part->endflag ? "end" : "part " + std::to_string(part->partType));
      if (part->endflag) time->StartHeartBeat();
    } else if (Ref<ChangeNameRes> renamed = packet.change_name_res) {
      Tell("name " + renamed->new_name + " error " + std::to_string(renamed->error_no));
    } else if (packet.time_res) {
      time->SyncTimeRes(packet.time_res->serverTime, packet.time_res->timeZone);
    } else if (packet.kickout_notify) {
      manager->OnServerKickOutCloseConnection(packet.kickout_notify->reason);
    }
  }

  // Short steps without time passing until something is told; the system takes a moment to carry bytes.
  std::string StepUntil(std::string_view end) {
    // Text that already ends with `end` returns without a step. If the text never comes, the loop
    // gives up after a million steps and returns what was told, so the comparison fails instead of
    // hanging. The exchange empties `told` for the next wait.
    for (int i = 0; i < 1'000'000 && !told.ends_with(end); ++i) world.Step(0);
    return std::exchange(told, {});
  }
  void LogIn() {
    SignIn();
    EXPECT_TRUE(StepUntil("end").starts_with("LoginAccountReq"));
  }

  LogCatcher log;
  // The order of these members matters: `server` is taken from `world`, and `time` is added to the
  // object that holds `manager`.
  World world;
  PracticeServer& server = world.Get<PracticeServer>();
  ClientSocketMgr* manager = Object::Make("SingletonMgr")->Add<ClientSocketMgr>();
  TimeMgr* time = manager->object()->Add<TimeMgr>();
  Ref<LoginReq> login = New<LoginReq>();
  Ref<LoginRes> answer;
  uint32_t count = 0;
  std::string told;
};

TEST_F(PracticeTest, TheRoadIntoTheGame) {
  world.clock.unscaled_time = 100;
  SignIn();
  EXPECT_EQ(
      StepUntil("TimeReq"),
      "LoginAccountReq, areas 3 error 0, SelectAreaReq, LoginReq, part 1, part 2, part 3, part 4, part 5, part 6, "
      "part 7, end, TimeReq");
  const DBRoleInfo& role = *answer->dbPlayerInfo->roleInfo;
  EXPECT_EQ(role.accountId, login->accountId);
  EXPECT_EQ(role.teamInfos->teamInfos.at(0)->heros.size(), 4u);
  EXPECT_TRUE(role.goodsInfo->goodsBuyInfo.HasValue()) << "what must be there is sent, though the script leaves it out";

  // The client learns of the new zone without another login: the next TimeRes carries it, and Take
  // hands it to SyncTimeRes.
  server.Do("account.time_zone = -5");
  // 120 steps of 0.25 are 30 seconds, which makes ten requests at one each 3 seconds. StepUntil
  // then fetches those still on their way, and as it passes no time no eleventh falls due.
  for (int i = 0; i < 120; ++i) world.Step(0.25f);
  const char* ten = "TimeReq, TimeReq, TimeReq, TimeReq, TimeReq, TimeReq, TimeReq, TimeReq, TimeReq, TimeReq";
  EXPECT_EQ(StepUntil(ten), ten) << "one each 3 seconds";
  EXPECT_EQ(time->iCurTimeZone, -5);
  EXPECT_EQ(log.Take(), "");
}

TEST_F(PracticeTest, MisbehavesWhenTold) {
  struct {
    const char *script, *told;
  } const before_login[] = {
      {"refuse.LoginAccountRes = 7", "areas 0 error 7"},   {"refuse.SelectAreaRes = 4", "area error 4"},
      {"refuse.LoginRes = 11", "login error 11"},          {"trickle(1)", "end"},
      {"account.password = 'changed'", "areas 0 error 6"},
  };
  for (const auto& [script, expected] : before_login) {
    server.Do(script);
    SignIn();
    EXPECT_TRUE(StepUntil(expected).ends_with(expected)) << script;
    // This clears the refusals and the trickle for the next row, but not the password. That row
    // therefore stands last, and the password is put back after the loop.
    server.Do("refuse = {} trickle()");
    // Only the trickle row gets as far as the end flag that starts the heartbeat. Left running, it
    // could put a TimeReq into what later rows wait for.
    time->StopHeartBeat();
  }
  server.Do("account.password = 'practice'");

  struct {
    const char* script;
    // Empty means that the connection is lost without the server giving a reason.
    std::optional<KickReason> kicked;
  } const in_game[] = {{"cut()", {}}, {"kick('Ban_Account')", Ban_Account}, {"silence(true)", {}}};
  for (const auto& [script, kicked] : in_game) {
    LogIn();
    server.Do(script);
    // StepUntil passes no time, but a silent server can only be noticed by waiting. 110 steps of
    // 0.1 are 11 seconds, just over the 10 that ConfigValue gives for any name.
    for (int i = 0; i < 110; ++i) world.Step(0.1f);
    EXPECT_TRUE(StepUntil("box 726").ends_with("box 726")) << script;
    // The third row expects no reason again although the second ended with Ban_Account, so a
    // reason must not last into the next login.
    EXPECT_EQ(manager->CurKickReason, kicked);
    time->StopHeartBeat();
  }
}

TEST_F(PracticeTest, AnotherSignInEndsTheGameOfTheFirst) {
  LogIn();
  const auto request = New<LoginAccountReq>();
  request->account = "developer";
  request->token = "practice";
  request->platform = Platform_Tolvek;
  std::string bytes, reason;
  // The second client is a bare socket, so its request has to be framed by hand; `manager` stays
  // with the first game.
  ASSERT_TRUE(WriteFrame(*Wrap(PID_LOGIN_ACCOUNT_REQ, request), true, kLongestFrame, bytes, reason)) << reason;
  TcpSocket other;
  other.Connect("127.0.0.1", server.account_port());
  while (!other.IsConnected()) world.Step(0);
  other.Write(bytes);
  StepUntil("LoginAccountReq");
  manager->SendProtocol(Wrap(PID_CHANGE_NAME_REQ, New<ChangeNameReq>()));  // would change the other's account
  // The exact match also shows that the ChangeNameReq was not reported to `on_request`: only the
  // box is told.
  EXPECT_EQ(StepUntil("box 726"), "box 726");
  EXPECT_EQ(manager->CurKickReason, Repeated_Login);
  EXPECT_TRUE(other.IsConnected() && !other.HasError());
}

TEST_F(PracticeTest, AnswersChangeTheAccount) {
  LogIn();
  auto request = New<ChangeNameReq>();
  request->new_name = "Somebody";
  manager->SendProtocol(Wrap(PID_CHANGE_NAME_REQ, request));
  EXPECT_EQ(StepUntil("0"), "ChangeNameReq, name Somebody error 0");
  server.Do("assert(account.role.name == 'Somebody') refuse.ChangeNameRes = 3");
  manager->SendProtocol(Wrap(PID_CHANGE_NAME_REQ, request));
  // The two spaces are right: a refusal carries an empty `new_name` between "name " and " error
  // 3".
  EXPECT_EQ(StepUntil("3"), "ChangeNameReq, name  error 3");
}

TEST_F(PracticeTest, ScriptsAreToldWhatIsWrong) {
  // Each reason is looked for as a part of the error text. A leading "1: " is the line of the
  // script, and the KickoutNotify without a table shows that a reason left at 0 is refused too.
  struct {
    const char *script, *reason;
  } const cases[] = {
      {"send('TimeRez')", "1: no packet carries a TimeRez"},
      {"send('TimeRes', { time = 1 })", "1: TimeRes has no field time"},
      {"send('TimeRes', { serverTime = 'noon' })", "1: TimeRes.serverTime: "},
      {"send('KickoutNotify', { reason = 'Bored' })", "1: KickoutNotify.reason: "},
      {"send('KickoutNotify')", "KickoutNotify.reason holds 0"},
      {"send(", "unexpected symbol"},
  };
  for (const auto& [script, reason] : cases) {
    try {
      server.Do(script);
      ADD_FAILURE() << script;
    } catch (const Error& error) {
      EXPECT_NE(std::string(error.what()).find(reason), std::string::npos) << error.what();
    }
  }
  LogIn();
  // An error inside an answer can't reach a caller, as it is raised while the world steps. It is
  // expected in the log under the name of the request.
  server.Do("function TimeReq() error('no clock') end");
  manager->SendProtocol(Wrap(PID_TIME_REQ, New<TimeReq>()));
  StepUntil("TimeReq");
  EXPECT_NE(log.Take().find("practice server, TimeReq"), std::string::npos);
  server.Do("TimeReq = nil");
  // The login was number 1 and the TimeReq above number 2, so a count of 7 makes the next packet
  // number 8.
  count = 7;
  manager->SendProtocol(Wrap(PID_TIME_REQ, New<TimeReq>()));
  StepUntil("TimeReq");
  EXPECT_EQ(log.Take(),
            "error practice server: PID_TIME_REQ came with number 8 after 2; a game server counts from the login\n"
            "warning practice server: nothing answers TimeReq\n");
}

}  // namespace
