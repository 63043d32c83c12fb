// What a lost line leaves behind once the player is logged in again.
#include "account/account_data.h"
#include "battle/logic/reconnect_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/task_requests.h"
#include "dispatch/routes.h"
#include "engine/button.h"
#include "engine/format.h"
#include "features/events/event_phone_mgr.h"
#include "features/pve/adventuring.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/packets.h"
#include "net/protocol/statistics.h"
#include "ui/loading_canvas_mgr.h"

namespace {

struct LostAnswer : Adventuring {
  // Each poll first confirms a box if one is up and then asks the condition; the comma drops the
  // result of ConfirmBox. Without that press a wait across a broken line would stand still at the
  // box.
  bool ReachAgain(const std::function<bool()>& condition) {
    return Reach([&] { return ScriptedPlayer::ConfirmBox(), condition(); }, 60);
  }
};

TEST_F(LostAnswer, TellsThePlayerNothing) {
  ASSERT_TRUE(EnterLobby());
  for (const Route& route : AllRoutes()) {
    // Not every route has a message to put in place of its answer, so null is skipped along with
    // the battle and global queues.
    const Ref<Protocol::Message> lost = RefusalInPlaceOf(route.id, Refusal::kLineLost);
    if (!lost || route.queue == Queue::Battle || route.queue == Queue::Global) continue;
    EXPECT_NO_THROW(route.Deliver(lost)) << NameOf(route.id);
    // Joined so that one comparison covers both: the sum is empty only if neither a box nor a hint
    // has text.
    EXPECT_EQ(BoxText() + HintText(), "") << NameOf(route.id);
  }
}

TEST_F(LostAnswer, LeavesTheLobbyWithWhatTheLoginBrought) {
  ASSERT_TRUE(EnterLobby());
  // The account changes after the cut, so the new numbers cannot have come over the old line.
  servers.Do("cut() account.role.gold = 7654321 account.role.level = 27");
  ASSERT_TRUE(ReachAgain([] { return Player().RoleInfo->gold == 7654321; }) && Settle());
  EXPECT_TRUE(Sees("7654321"));
  EXPECT_TRUE(Sees("27"));
}

TEST_F(LostAnswer, EndsACallThatWaitsForIt) {
  ASSERT_TRUE(EnterLobby());
  // The replacement puts the real function back before it cuts, so only the first request is lost
  // and a repeated one is answered.
  servers.Do(
      "local real = UnlockExtraChapterReq function UnlockExtraChapterReq() UnlockExtraChapterReq = real cut() end");
  EventPhoneMgr::Instance()->Show();
  EventPhoneMgr::Instance()->StartCall();
  const auto& call = EventPhoneMgr::Instance()->rootCanvas;
  ASSERT_TRUE(Reach([&] { return call->callingPanel->IsActiveSelf(); }));
  EXPECT_TRUE(ReachAgain([&] { return !call->callingPanel->IsActiveSelf(); }));
}

// Each row loses the first request of a page and then waits until the page is filled by a second
// one. A null in the third column means that one press opens the page.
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
    // The page must still be empty here, otherwise the wait below would pass without a repeated
    // request.
    EXPECT_FALSE(Pressable(fills));
    EXPECT_TRUE(ReachAgain([&] { return Pressable(fills) != nullptr; }));
    LoadingCanvasMgr::Instance()->DestroyAllPanel();
  }

  // The same loss once more, but now with a login of its own in between: the page that was waiting
  // must not come back over the lobby.
  servers.Do("local real = LeaderboardReq function LeaderboardReq() LeaderboardReq = real cut() end");
  ASSERT_TRUE(Push("Ranking") && LogInAgain() && Settle());
  EXPECT_TRUE(Pressable("Ranking")) << "whoever signs in anew has asked for nothing";
}

// What it offers may have been done before the line broke.
TEST_F(LostAnswer, ClosesThePopupThatTheGrantedAnswerCloses) {
  // A row is played from left to right. For ChangeNameReq, headIcon and Rename are pressed, Kit is
  // typed into m_InputField, Confirm sends it, and Kit must be seen once the popup has closed.
  const struct {
    const char* request;
    std::vector<const char*> opens;  // "field=text" types
    const char* sends;               // on the popup itself
    const char* shows = "";          // what lies below it
  } cases[] = {
      {"FriendshipAwardReq", {"Phone", "Chats", "Mira", "Bond awards", "Claim"}, "Claim it"},
      {"SelectChoiceReq", {"Phone", "Chats", "Nyx", "Reply"}, "inputTextList", "Were you in my room?"},
      {"DonateLoveGiftReq", {"Phone", "Chats", "Torben", "Gifts", "Wild flowers", "OK"}, "Give"},
      {"ChangeHeroNicknameReq",
       {"Phone", "Chats", "Mira", "Profile", "Give a nickname", "modNameInputField=Lamp"},
       "Save",
       "Lamp"},
      {"SelectChoiceReq", {"Phone", "Moments", "Comment"}, "Beautiful.", "Practice:Beautiful."},
      {"UnlockDialogChapterReq", {"Phone", "Moments", "Write a post"}, "A New Home", "The garden gate squeaks."},
      {"GuildDealInviteReq", {"Guild", "Invitations"}, "Accept"},
      {"GuildPromoteAuthReq", {"Guild", "Osric"}, "Make elder"},
      {"GuildApplySupplicationReq", {"Guild", "Wishes", "Make a wish"}, "wish"},
      {"ChangeNameReq", {"headIcon", "Rename", "m_InputField=Kit"}, "Confirm", "Kit"},
      {"ChangeIconReq", {"headIcon", "Icon", "Torben"}, "Use"},
      {"ChangeIconReq", {"headIcon", "Frame", "Silver laurel"}, "Wear"},
      {"OpenGiftPackageReq", {"Bag", "Gifts", "x12"}, "useButton"},
      {"UseItemReq", {"Bag", "Gifts", "x7", "useButton", "Mountain tea"}, "Confirm"},
      {"DisenchantScrollReq", {"Cards", "Map of the Coast"}, "Disenchant"},
      {"ComposeScrollReq", {"Cards", "Missing", "_scrollShowList"}, "composeBtn"},
      {"DisenchantExtraScrollReq", {"Cards", "Spare cards"}, "Disenchant all"},
      {"HeroSkillUpgradeReq", {"Heroes", "heroIconBase(Clone)", "Skills", "Raise"}, "Confirm"},
      {"EquipEquipmentReq", {"Heroes", "5", "Gear", "addObject", "itemList"}, "Put on"},
      {"ComposeHeroReq", {"Heroes", "Summon!"}, "Summon"},
      {"ActiveAwardReq", {"Tasks", "activeAwardShowList"}, "panel/row/getBtnObj"},
      {"SevenDayTaskOverAwardReq", {"Seven days", "Final award"}, "overAwardConfirmBtn"},
      {"AchievementAwardReq", {"Adventure", "Story", "LastBookBtn", "Icon_chest_Click_Image_list"}, "Claim"},
      {"BuyRechargeGoodsReq", {"Offer"}, "x12"},
      {"BuyRechargeGoodsReq", {"timeLimitGiftRemind"}, "x6"},
  };
  // Gives the account what the rows need in order to reach their buttons, such as the rank of
  // chief for the guild rows and an age of six days for the seven-day award. It runs before the
  // lobby is entered, so the login already brings it.
  servers.Do(R"(local guilds = require('answers.guild.guilds') local join = guilds.join
                guilds.join = function(guild) join(guild, E.GuildMember_Chief) end
                give { items = { [110] = 40, [6001] = 3, [6002] = 3 } }
                find(account.items, 'itemId', 205).itemNum = 7
                account.role.diamond, account.role.dust = 501, 9000
                account.role.createTime = now() - 6 * DAY
                for day = 146, 152 do set_stat(day, 15) end
                set_stat('TotalRecharge', 60) set_stat('DailyActiveDegree', 100))");
  ASSERT_TRUE(EnterLobby());
  SkipLessons();
  int logins = 0;
  // Counts logins, which lets the wait further down tell a finished new login from the time before
  // the line broke.
  servers.on_request = [&](const std::string& name, const Protocol::Message*) { logins += name == "LoginReq"; };
  for (const auto& [request, opens, sends, shows] : cases) {
    SCOPED_TRACE(Format("{0} {1}", request, sends));
    for (const std::string_view press : opens) {
      // Splits at the first equals sign: m_InputField=Kit types Kit into m_InputField, while an
      // entry without the sign is pressed.
      const size_t field = press.find('=');
      ASSERT_TRUE(field == press.npos ? Push(press) : TypeInto(press.substr(0, field), press.substr(field + 1)));
    }
    // Relies on request and answer sharing a name up to the last three letters: ChangeNameReq
    // becomes ChangeNameRes. A request that breaks this pattern would never be refused below.
    const std::string answer = std::string(request).substr(0, strlen(request) - 3) + "Res";
    // The refused round comes first to show the contrast: a refusal leaves the popup open, a lost
    // answer closes it.
    servers.Do(Format("refuse.{0} = 1", answer));
    ASSERT_TRUE(Push(sends));
    while (!BoxText().empty()) ASSERT_TRUE(Confirm());
    EXPECT_TRUE(Pressable(sends)) << "refused, it can be tried again";

    // Lifts the refusal and wraps the handler for one call. The real one runs before the cut, so
    // the server has dealt with the request by the time the line goes.
    servers.Do(
        Format("refuse.{0} = nil local real = {1} "
               "function {1}(r) {1} = real quietly(function() real(r) end) cut() end",
               answer, request));
    const Live<Object> popup = Pressable(sends)->parent()->parent();  // a part that stays when the button goes
    Click(*Pressable(sends));
    // The count is copied when the lambda is made, the live one is read by reference, so the wait
    // ends only after a login that follows the click and with no box left.
    ASSERT_TRUE(ReachAgain([&, before = logins] { return logins > before && BoxText().empty(); }) && Settle());
    // Destroyed and hidden both count as closed, hence the check of the handle before its use.
    EXPECT_FALSE(popup && popup->IsActive());
    EXPECT_TRUE(Sees(shows));
    // Every row presses its way from the lobby, so panels left by this one would stand in the way
    // of the next.
    LoadingCanvasMgr::Instance()->DestroyAllPanel();
    world.Run(1);
  }
  servers.on_request = nullptr;
  // These three opened something that the rows above have taken, so their buttons must be gone
  // from the lobby.
  for (const char* taken : {"Seven days", "Offer", "timeLimitGiftRemind"}) EXPECT_FALSE(Pressable(taken)) << taken;
}

// Nothing was asked for: the payment service tells the server.
TEST_F(LostAnswer, ClosesTheChoiceOfAPaymentThatMayHaveArrived) {
  // The bill is booked by the real function first and the line cut afterwards; the player
  // therefore has the goods but no word of them.
  servers.Do(R"(local store = require('answers.recharge.payments') local real = store.pay_bill
                store.pay_bill = function(bill) quietly(function() real(bill) end) cut() end)");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Starter") && Push("¥1"));
  Click(*Pressable("Alipay"));
  // The counter reaches 1 only if the bill went through, which shows that the popup closes after a
  // payment that counted.
  ASSERT_TRUE(ReachAgain([] { return Player().GetDBStaticValue(Protocol::OneRmbBuyTimes) == 1; }) && Settle());
  EXPECT_TRUE(Pressable("Starter")) << "neither the choice nor its offer covers the lobby";
}

TEST_F(LostAnswer, IsAskedForAgainOnce) {
  ASSERT_TRUE(EnterLobby());
  int asked = 0;
  servers.on_request = [&](const std::string& name, const Protocol::Message*) { asked += name == "DailyTaskInfoReq"; };
  // Unlike the other replacements this one stays in place, so every repeat of the request breaks
  // the line again.
  servers.Do("function DailyTaskInfoReq() cut() end");
  std::vector<int> by_login;
  for (int login = 0; login < 5; ++login) {
    const int before = asked;
    TaskRequests::DailyTaskInfoReq();
    // Waits for the box to appear first; the next condition could otherwise be met before the line
    // has broken.
    ASSERT_TRUE(Reach([&] { return !BoxText().empty(); }));
    ASSERT_TRUE(ReachAgain([&] { return BoxText().empty() && !UI_LobbyEvent::IsNull(); }));
    by_login.push_back(asked - before);
  }
  // Requests that piled up would grow from round to round: 1, 2, 3, 4, 5 fails because 5 is more
  // than 2, while 2, 2, 2, 2, 2 passes.
  EXPECT_LE(by_login.back(), by_login[1]);
}

TEST_F(LostAnswer, IsNothingThatAServerCanSend) {
  ASSERT_TRUE(EnterLobby());
  // The line stays up here, so no new login can release what the request holds; the refusal itself
  // has to do it.
  servers.Do("refuse.DailyTaskInfoRes = -2");
  TaskRequests::DailyTaskInfoReq();
  EXPECT_TRUE(Settle()) << "the input must be free again";
}

TEST_F(LostAnswer, KeepsNobodyOutOfABattleThatStillRuns) {
  ASSERT_TRUE(Fight("battle 513 7"));
  ASSERT_TRUE(Play(2));
  // Two cuts: the last line breaks the battle's connection at once, and the first attempt to
  // reconnect is cut as well. The second attempt meets the real function.
  servers.Do(R"(local real = ReconnectBattleReq
                function ReconnectBattleReq() ReconnectBattleReq = real cut() end
                cut())");
  // The start has to be seen before the end is awaited, since IsRunning is also false before
  // reconnecting begins.
  ASSERT_TRUE(ReachAgain([] { return ReconnectMgr::IsRunning(); }));
  ASSERT_TRUE(Reach([] { return !ReconnectMgr::IsRunning(); }, 60));
  EXPECT_TRUE(MessageHandler::Instance()->IsInBattleState());
  EXPECT_TRUE(Rest() && MatchesReferee());
}

}  // namespace
