// Lines that break, close or stay silent at unusual moments, against the whole program.
#include "account/account_data.h"
#include "battle/fighting.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "closed_port.h"
#include "dispatch/message_send.h"
#include "foundation/language_text.h"
#include "foundation/settings.h"
#include "login/road.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/login.h"
#include "ui/waiting_res_mgr.h"

namespace {

// Swaps single answers of the test servers for scripts or bare TCP listeners, cuts the line at
// chosen moments, and checks what the player is told and where he lands. The script function once
// replaces a handler for one request, and LeadTo and several tests build on it. The names of all
// requests gather in asked, from which their order is read. LoadingFault does the same to a battle
// that loads, on the fixture for fights.
struct LineFault : Road {
  LineFault() {
    // The old handler is put back before the substitute runs. The substitute may therefore pass
    // the request on to answer, and the next request is served as usual.
    servers.Do(R"(function once(name, instead)
                    local answer = _G[name]
                    _G[name] = function(request) _G[name] = answer; instead(request, answer) end
                  end)");
    servers.on_request = [this](const std::string& name, const Protocol::Message*) { asked += name + " "; };
  }
  // The callback writes to asked, which is gone once this destructor is through while the base
  // still lives.
  ~LineFault() override { servers.on_request = nullptr; }
  // The account server names this port as the game server's, once.
  void LeadTo(int port) {
    // Doubled braces come out as single ones and {0} becomes the port, so 4000 ends the table with
    // "port = 4000 }".
    servers.Do(
        Format("once('SelectAreaReq', function() send('SelectAreaRes', {{ accountId = 1, sessionKey = 'x', "
               "ip = '127.0.0.1', port = {0} }}) end)",
               port));
  }
  std::string asked;
};

TEST_F(LineFault, ARequestThatCannotBeFramedIsNotAwaited) {
  ASSERT_TRUE(EnterLobby());
  auto request = New<Protocol::GMNoticeReq>();
  request->content = std::string(20'000, 'x');
  EXPECT_FALSE(MessageSend::SendAndWait(Protocol::PID_GM_NOTICE_REQ, request));
  // No answer will come to a request that never left, so a waiting screen would have nothing to
  // take it away.
  EXPECT_FALSE(WaitingResMgr::Instance()->IsShow());
  // Reading the complaints also takes them out; otherwise this one would turn up again in the
  // check after ten seconds.
  EXPECT_NE(Complaints().find("PID_GM_NOTICE_REQ can't be sent"), std::string::npos);
  world.Run(10);
  EXPECT_EQ(Complaints(), "") << "the packets that follow are numbered without a gap";
}

TEST_F(LineFault, ABanIsToldHoweverTheServerCloses) {
  for (bool reads_first : {true, false}) {  // with a request unread, closing resets the line
    TcpListener game;
    LeadTo(game.port());
    ASSERT_TRUE(SignIn() && EnterServer());
    std::optional<TcpSocket> line;
    // Accept is called only until a connection is there, so later rounds of the condition can't
    // replace it.
    ASSERT_TRUE(Reach([&] { return line || (line = game.Accept()); }));
    // The program's first bytes must have arrived, or the round that doesn't read them would close
    // with nothing unread.
    ASSERT_TRUE(Reach([&] { return line->CanRead(); }));
    auto kick = New<Protocol::KickoutNotify>();
    kick->reason = Protocol::Ban_Account;
    std::string bytes, reason, buffer(9999, ' ');
    WriteFrame(*Protocol::Wrap(Protocol::PID_KICKOUT_NTF, kick), true, kLongestFrame, bytes, reason);
    if (reads_first) line->Read(buffer);
    line->Write(bytes);
    line->Close();
    ASSERT_TRUE(ReachVisible<MessageBoxUnit>());
    EXPECT_EQ(HintText(), LanguageText("MessageBoxContent721")) << reads_first;
    Visible<MessageBoxUnit>()->OnCancelClick();
    // The reason is kept in the manager and would otherwise still be there in the second round,
    // which has to bring its own.
    ClientSocketMgr::Instance()->CurKickReason.reset();
    world.Run(5);
    ASSERT_TRUE(ReachSignIn());
  }
}

TEST_F(LineFault, TheLoginIsTheFirstThingOnAnyGameConnection) {
  ASSERT_TRUE(EnterLobby());
  TcpListener page;  // tells nobody his address, so that the login has to wait
  ChangeSetting("PublicAddressPage", Format("http://127.0.0.1:{0}/", page.port()));
  LoadResourceMgr::Instance()->m_bSendClientIP = true;
  servers.Do("cut()");
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>());
  // Cleared after the cut, so that only requests of the new connection are noted. A TimeReq that
  // overtook the login would then stand first.
  asked.clear();
  ASSERT_TRUE(Confirm());
  ASSERT_TRUE(Reach([this] { return asked.find("TimeReq") != std::string::npos; }, 20));
  EXPECT_TRUE(asked.starts_with("LoginReq")) << asked;
}

TEST_F(LineFault, AGameServerThatIsDownLeadsBackToTheSignIn) {
  LeadTo(kClosedPort);
  ASSERT_TRUE(SignIn() && EnterServer());
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>(6));
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent719"));
  EXPECT_FALSE(Visible<CanvasWaitingRes>());
  // The closed port was named for one request only, so this second sign-in gets the usual address
  // and reaches the lobby.
  ASSERT_TRUE(Confirm() && ReachSignIn() && SignIn() && EnterServer() && ReachLobby());
}

TEST_F(LineFault, TheLineDiesWithTheLastPartOfTheRole) {
  // The request is answered in full and the line closed right behind it.
  servers.Do("once('LoginReq', function(request, answer) answer(request) close() end)");
  ASSERT_TRUE(SignIn() && EnterServer() && ReachVisible<MessageBoxUnit>());
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent726"));
  // The comma plays a little on each try and lets IsPlaying alone decide.
  ASSERT_TRUE(Reach([this] { return Play(), IsPlaying(); }, 60));
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(LineFault, OfTwoReasonsForAKickTheSecondIsToldOnce) {
  ASSERT_TRUE(EnterLobby());
  servers.Do("send('KickoutNotify', { reason = 2 }) send('KickoutNotify', { reason = 4 }) close()");
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>());
  // With a closed port the reconnection that Confirm starts has to fail, which brings up the
  // second box with the reason for the kick.
  ClientSocketMgr::Instance()->m_ClientSocket->m_iPort = kClosedPort;
  ASSERT_TRUE(Confirm() && ReachVisible<MessageBoxUnit>());
  EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent721"));
  ASSERT_TRUE(Confirm() && ReachSignIn());
  // Back at the sign-in the reason must not be told once more.
  EXPECT_EQ(BoxText(), "");
  ASSERT_TRUE(SignIn() && EnterServer() && ReachLobby());
}

TEST_F(LineFault, ARefusalThatIsToldTwiceLeadsOn) {
  for (const char* name : {"SelectAreaReq", "LoginReq"}) {
    servers.Do(Format("once('{0}', function() deny(4) deny(4) close() end)", name));
    ASSERT_TRUE(SignIn() && EnterServer());
    world.Run(3);
    ASSERT_TRUE(ReachSignIn()) << name;
  }
  ASSERT_TRUE(SignIn() && EnterServer() && ReachLobby());
}

TEST_F(LineFault, WhatTheSignInLeadsToCanBeGivenUpWhileItLoads) {
  ASSERT_TRUE(EnterLobby());
  for (const char* leads_to : {"a lobby", "a match that still runs"}) {
    SCOPED_TRACE(leads_to);
    // The s suffix makes this a comparison of strings; two char pointers would be compared by
    // address.
    if (leads_to == "a match that still runs"s) {
      ASSERT_TRUE(SignIn() && EnterServer() && ReachLobby());
      servers.Type("battle 511 7");
      ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }));
    }
    ClientSocketMgr::Instance()->BackInit();
    // The frames are counted from the moment loading begins, so the cut falls at its very start
    // and at two later points.
    for (int frames : {0, 6, 14}) {
      ASSERT_TRUE(ReachSignIn() && SignIn() && EnterServer()) << frames;
      ASSERT_TRUE(Reach([] { return UILoadingSceneSingleton::Instance()->IsLoading(); }));
      for (int frame = 0; frame < frames; ++frame) Frame();
      servers.Do("cut()");
      ASSERT_TRUE(ReachVisible<MessageBoxUnit>());
      Visible<MessageBoxUnit>()->OnCancelClick();
    }
    ASSERT_TRUE(ReachSignIn());
  }
}

struct LoadingFault : Fighting, testing::WithParamInterface<int> {};
TEST_P(LoadingFault, TheLineDiesWhileABattleLoads) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle 511 7");
  ASSERT_TRUE(Reach([] { return UILoadingSceneSingleton::Instance()->IsLoading(); }));
  for (int frame = 0; frame < GetParam(); ++frame) Frame();
  servers.Do("cut()");
  ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }) && Push("Confirm"));
  ASSERT_TRUE(Rest());
  EXPECT_TRUE(MatchesReferee());
  // Drops what the cut has logged, so that the next reading of the log starts here.
  log.Take();
  EXPECT_TRUE(Play(3));
}
// Each value is a number of frames between the start of loading and the cut; 0 cuts at once.
INSTANTIATE_TEST_SUITE_P(AfterFrames, LoadingFault, testing::Values(0, 6, 14, 30));

}  // namespace
