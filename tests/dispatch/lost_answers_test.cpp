// What a lost line leaves behind once the player is logged in again.
#include "account/account_data.h"
#include "battle/fighting.h"
#include "battle/logic/reconnect_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/task_requests.h"
#include "dispatch/routes.h"
#include "engine/button.h"
#include "engine/format.h"
#include "features/events/event_phone_mgr.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/packets.h"
#include "ui/loading_canvas_mgr.h"

namespace {

struct LostAnswer : Fighting {
  bool ReachAgain(const std::function<bool()>& condition) {
    return Reach([&] { return ScriptedPlayer::ConfirmBox(), condition(); }, 60);
  }
};

TEST_F(LostAnswer, TellsThePlayerNothing) {
  ASSERT_TRUE(EnterLobby());
  for (const Route& route : AllRoutes()) {
    const Ref<Protocol::Message> lost = RefusalInPlaceOf(route.id, Refusal::kLineLost);
    if (!lost || route.queue == Queue::Battle || route.queue == Queue::Global) continue;
    EXPECT_NO_THROW(route.Deliver(lost)) << NameOf(route.id);
    EXPECT_EQ(BoxText() + HintText(), "") << NameOf(route.id);
  }
}

TEST_F(LostAnswer, LeavesTheLobbyWithWhatTheLoginBrought) {
  ASSERT_TRUE(EnterLobby());
  servers.Do("cut() account.role.gold = 7654321 account.role.level = 27");
  ASSERT_TRUE(ReachAgain([] { return Player().RoleInfo->gold == 7654321; }) && Settle());
  EXPECT_TRUE(Sees("7654321"));
  EXPECT_TRUE(Sees("27"));
}

TEST_F(LostAnswer, EndsACallThatWaitsForIt) {
  ASSERT_TRUE(EnterLobby());
  servers.Do(
      "local real = UnlockExtraChapterReq function UnlockExtraChapterReq() UnlockExtraChapterReq = real cut() end");
  EventPhoneMgr::Instance()->Show();
  EventPhoneMgr::Instance()->StartCall();
  const auto& call = EventPhoneMgr::Instance()->rootCanvas;
  ASSERT_TRUE(Reach([&] { return call->callingPanel->IsActiveSelf(); }));
  EXPECT_TRUE(ReachAgain([&] { return !call->callingPanel->IsActiveSelf(); }));
}

TEST_F(LostAnswer, IsAskedForAgainWhereAPageWaitsForIt) {
  const struct {
    const char *request, *opens, *then, *fills;
  } cases[] = {{"ChallengeBattleOpenTimeReq", "Arena", nullptr, "Challenge"},
               {"LeaderboardReq", "Ranking", nullptr, "rankTabs"},
               {"GuildListReq", "Ranking", "Guilds", "Chief"},
               {"RecommendFriendReq", "Friends", "Find", "Add"}};
  ASSERT_TRUE(EnterLobby());
  for (const auto& [request, opens, then, fills] : cases) {
    SCOPED_TRACE(request);
    servers.Do(Format("local real = {0} function {0}() {0} = real cut() end", request));
    ASSERT_TRUE(Push(opens) && (!then || Push(then)));
    EXPECT_FALSE(Pressable(fills));
    EXPECT_TRUE(ReachAgain([&] { return Pressable(fills) != nullptr; }));
    LoadingCanvasMgr::Instance()->DestroyAllPanel();
  }

  servers.Do("local real = LeaderboardReq function LeaderboardReq() LeaderboardReq = real cut() end");
  ASSERT_TRUE(Push("Ranking") && LogInAgain() && Settle());
  EXPECT_TRUE(Pressable("Ranking")) << "whoever signs in anew has asked for nothing";
}

TEST_F(LostAnswer, IsAskedForAgainOnce) {
  ASSERT_TRUE(EnterLobby());
  int asked = 0;
  servers.on_request = [&](const std::string& name, const Protocol::Message*) { asked += name == "DailyTaskInfoReq"; };
  servers.Do("function DailyTaskInfoReq() cut() end");
  std::vector<int> by_login;
  for (int login = 0; login < 5; ++login) {
    const int before = asked;
    TaskRequests::DailyTaskInfoReq();
    ASSERT_TRUE(Reach([&] { return !BoxText().empty(); }));
    ASSERT_TRUE(ReachAgain([&] { return BoxText().empty() && !UI_LobbyEvent::IsNull(); }));
    by_login.push_back(asked - before);
  }
  EXPECT_LE(by_login.back(), by_login[1]);
}

TEST_F(LostAnswer, IsNothingThatAServerCanSend) {
  ASSERT_TRUE(EnterLobby());
  servers.Do("refuse.DailyTaskInfoRes = -2");
  TaskRequests::DailyTaskInfoReq();
  EXPECT_TRUE(Settle()) << "the input must be free again";
}

TEST_F(LostAnswer, KeepsNobodyOutOfABattleThatStillRuns) {
  ASSERT_TRUE(Fight("battle 513 7"));
  ASSERT_TRUE(Play(2));
  servers.Do(R"(local real = ReconnectBattleReq
                function ReconnectBattleReq() ReconnectBattleReq = real cut() end
                cut())");
  ASSERT_TRUE(ReachAgain([] { return ReconnectMgr::IsRunning(); }));
  ASSERT_TRUE(Reach([] { return !ReconnectMgr::IsRunning(); }, 60));
  EXPECT_TRUE(MessageHandler::Instance()->IsInBattleState());
  EXPECT_TRUE(Rest() && MatchesReferee());
}

}  // namespace
