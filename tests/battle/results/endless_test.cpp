// The endless mode's panels.
#include "battle/endless/infinite_buff_panels.h"
#include "battle/endless/infinite_count_panels.h"
#include "battle/results/ending.h"
#include "foundation/time_controller.h"
#include "net/protocol/battle.h"
#include "tables/buffs.h"

namespace {

// Collects the method of each revival request as one digit, in order of arrival: "13" means a
// request with method 1 and then one with method 3.
struct EndlessPanels : Ending {
  void SetUp() override {
    servers.on_request = [this](const std::string& name, const Protocol::Message* request) {
      if (name == "UseReviveCoinReq")
        methods += std::to_string(static_cast<const Protocol::UseReviveCoinReq&>(*request).method);
    };
  }
  // The handler captures this fixture, so it has to be removed before the fixture is destroyed.
  void TearDown() override { servers.on_request = nullptr; }

  // Plays until the referee asks that question, with one side ("own" or "enemy") at the end of its strength.
  testing::AssertionResult WeakenUntil(const std::string& side, const std::string& question) {
    // Each round lets the battle rest, looks at the open question, weakens the side and moves the
    // battle on, for at most 200 rounds.
    for (int moves = 0; moves < 200 && !HasEnded(); ++moves) {
      if (testing::AssertionResult rests = Rest(); !rests) return rests;
      if (player.Question() == question) return testing::AssertionSuccess();
      // Lowers the side to 1 hit point, while math.min leaves a fallen fighter at 0 instead of
      // raising it. An open move question is passed over on the server, so the player doesn't have
      // to act.
      servers.Do("for _, fighter in ipairs(account.battle.battle." + side +
                 ".fighters) do fighter.hp = math.min(fighter.hp, 1) end "
                 "if account.battle.battle.question.kind == 'move' then require('battle.session').go_on(" +
                 (side == "own" ? "{waits = true}" : "") + ") end");
      // The chunk above goes on from move questions alone, so a substitute has to be chosen here
      // or the battle would stay where it is.
      if (player.Question() == "substitute" && Rest()) player.Act();
    }
    return testing::AssertionFailure() << "no question " << question;
  }

  std::string methods;
};

TEST_F(EndlessPanels, ABuffIsChosenAndHeld) {
  ASSERT_TRUE(EnterLobby());
  servers.Type("battle 9141 3");
  ASSERT_TRUE(Reach([&] { return SkipBattleStory(), Visible<Infinite_BoutCountMgr>() != nullptr; }));
  world.Run(0.5f);
  EXPECT_TRUE(Sees("Fight 1 of 3"));
  // Together with the 0.5 above this makes 2.1, by which time the panel must have closed by
  // itself.
  world.Run(1.6f);
  EXPECT_FALSE(Visible<Infinite_BoutCountMgr>());

  ASSERT_TRUE(WeakenUntil("enemy", "gift"));
  EXPECT_FALSE(Pressable("Take it"));
  ASSERT_TRUE(Push("Level 1", 0));
  // The second choice replaces the first, so the buff taken is the one at index 1.
  ASSERT_TRUE(Push("Level 1", 1));
  TakePictures("buff_choice");
  const uint32_t chosen = Visible<Infinite_BuffSelectMgr>()->m_BuffList[1]->CurBuffId;
  ASSERT_TRUE(Push("Take it"));
  EXPECT_FALSE(Visible<Infinite_BuffSelectMgr>());
  ASSERT_TRUE(ReachVisible<Infinite_BoutCountMgr>());
  world.Run(0.5f);
  TakePictures("bout");
  EXPECT_TRUE(Sees("Fight 2 of 3"));
  ASSERT_TRUE(Rest());
  ASSERT_TRUE(Push("Blessings"));
  EXPECT_TRUE(Sees(BuffStaticDataSingleton::Instance()->GetBuffDataById(chosen)->m_strName));

  InfiniteBattleStaticData& run = *InfiniteBattleStaticData::Instance();
  // Starting from {4039, 4042}, the offer 4040 takes the place of 4039 and 4045 is added at the
  // end. The last offer holds one buff, so index 1 lies outside it and 4064 is not added.
  run.CurBuffIDList = {4039, 4042};
  for (auto [offered, index] : {std::pair(4040u, 0u), {4045u, 0u}, {4064u, 1u}}) {
    run.SaveMemoryBuff({offered});
    run.AddMemoryBuff(index);
  }
  EXPECT_EQ(run.GetBuffIDList(), (List<uint32_t>{4040, 4042, 4045}));
  TakePictures("buffs_held");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(EndlessPanels, ATeamIsRevivedOnceAndThenGivesUp) {
  // Leaves one piece of item 152 and 19 diamonds, one short of the 20 on the button. A coin can
  // therefore pay for one revival and diamonds for none.
  servers.Do("pay({items = {[152] = item_count(152) - 1}}) account.role.diamond = 19");
  ASSERT_TRUE(Fight("battle 9141 3"));
  ASSERT_TRUE(WeakenUntil("own", "revival"));
  TakePictures("revival");
  EXPECT_FALSE(Pressable("20 diamonds"));
  ASSERT_TRUE(Push("Use a coin"));
  EXPECT_FALSE(Visible<Infinite_CountDownMgr>());

  ASSERT_TRUE(WeakenUntil("own", "revival"));
  EXPECT_FALSE(Pressable("Use a coin"));
  // Double speed must not use the countdown up early: after 17 the coin's "1" is still the one
  // request, and the 3 that gives up follows later.
  TimeController::Instance()->SetMultiple(2);
  world.Run(17);
  EXPECT_EQ(methods, "1");
  ASSERT_TRUE(AwaitResult());
  EXPECT_EQ(methods, "13");
  EXPECT_EQ(PageNumber(), CanvasBattleResult::kAbyss);
  ASSERT_TRUE(Leave());
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(EndlessPanels, TheCountdownWaitsForARevivalsAnswer) {
  ASSERT_TRUE(Fight("battle 9141 3"));
  ASSERT_TRUE(WeakenUntil("own", "revival"));
  // Stops the server's own timer, so that the countdown on the client is what ends the wait.
  servers.Do("account.battle.timer:cancel()");
  ASSERT_TRUE(Reach([&] { return Visible<Infinite_CountDownMgr>()->CountDownNumber->text() == "1"; }));
  // The answer is a refusal that takes 2 to arrive, longer than what is left of the countdown at
  // "1". After 1.8 there must still be no request to give up; it may follow once the refusal is
  // in.
  servers.Do("refuse.UseReviveCoinRes = 1 delay(2)");
  Visible<Infinite_CountDownMgr>()->UseDiamondRevive();
  world.Run(1.8f);
  EXPECT_EQ(methods, "2");
  // Lifts the refusal again, so that the request with method 3 is accepted.
  servers.Do("refuse = {}");
  ASSERT_TRUE(AwaitResult());
  EXPECT_EQ(methods, "23");
}

}  // namespace
