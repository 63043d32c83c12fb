// The Lua world that the families of answers share: alone, and with the whole client on the other side.

#include <filesystem>

#include "account/account_data.h"
#include "engine/files.h"
#include "engine/format.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "net/protocol/schema.h"
#include "net/protocol/statistics.h"
#include "playing.h"
#include "practice/state_check.h"

namespace {

// A line that wrongly succeeds yields "no error", which contains none of the expected reasons and
// reads well in the failure message.
std::string ErrorOf(PracticeServer& server, const std::string& line) {
  try {
    server.Type(line);
  } catch (const Error& error) {
    return error.what();
  }
  return "no error";
}

// The lines of a test run in order in one Lua state, so later lines build on what earlier ones
// left. What a line prints is compared as text, and a statement without a value prints nothing.
struct LuaWorld : testing::Test {
  void Expect(std::initializer_list<std::pair<const char*, const char*>> lines) {
    for (const auto& [line, printed] : lines) EXPECT_EQ(server.Type(line), printed) << line;
  }

  World world;
  PracticeServer& server = world.Get<PracticeServer>();
};

TEST_F(LuaWorld, PaysAllOrNothingAndGivesInTheShapesOfAnswers) {
  server.Do("account.items, account.heros, account.role.gold = {}, {}, 100  give { items = { [101] = 5 } }");
  // Item 30 is counted as gold: 60 + 41 is 101, more than the 100 held, while 60 of it alone can
  // be paid and leaves 40. A failed pay names what was short as its second result and takes
  // nothing, hence 100 + 5 = 105 after two failures. The second hero 1001 turns into 30 of item
  // 6001, and a count stops at 99999.
  Expect({
      {"select(2, pay { gold = 60, items = { [101] = 6 } })", "items"},
      {"select(2, pay { gold = 60, items = { [30] = 41 } })", "gold"},
      {"account.role.gold + item_count(101)", "105"},
      {"paid = pay { items = { [30] = 60, [101] = 5 } }", ""},
      {"paid:item_op().opType .. #paid:item_op().items .. ' ' .. paid:currencies()[1].value", "Delete1 60"},
      {"#account.items .. ' ' .. account.role.gold", "0 40"},
      {"got = give({ heroes = { 1001 } }, { heroes = { 1001 } }, { dust = 7 }):treasure()", ""},
      {"table.concat(map(got.results, function(result) return result.type end), ' ')", "1 6 5"},
      {"#got.addHeros.heroInfo .. ' ' .. got.addFragment.items[1].itemNum .. ' ' .. item_count(6001)", "1 30 30"},
      {"give { items = { [101] = 200000 } } and item_count(101)", "99999"},
      {"times(item_set(102), 2).gold", "800"},
      {"chance:seed(5) first = drop(10001) chance:seed(5) return first.items[102] == drop(10001).items[102]", "true"},
  });
}

TEST_F(LuaWorld, ExperienceRaisesLevelsUpToTheHighest) {
  server.Do(R"(account.role.level, account.role.experience, account.items, told = 9, 0, {}, ""
               on("level up", function(level) told = told .. level .. " " end))");
  // From level 9 the 3750 points pass levels 10 and 11 and leave 10 over, with two of item 76
  // received on the way. `told` ends in a space, so the text reads "10 11 " followed by "10 2".
  // Points beyond the highest level, 40, raise nothing further.
  Expect({
      {"give exp 3750", ""},
      {"told .. account.role.experience .. ' ' .. item_count(76)", "10 11 10 2"},
      {"give exp 99999999", ""},
      {"account.role.level", "40"},
  });
}

TEST_F(LuaWorld, FlagsDatesAndTimers) {
  // In a string, flags count from the highest bit of each byte, so flag 9 is 64 in the second
  // byte; in a number it is 1 << 9 = 512. Statistics hold 32 flags each: flag 31 of 203 makes it
  // negative, and flag 33 becomes bit 1 of 204, which is 2. A clock time without a date moves
  // forward, so 0:30 after 23:59 falls on the next day. Dates are read at eight hours ahead of
  // UTC.
  Expect({
      {"flags.with('', 9) == '\\0\\64' and flags.with(0, 9) == 512 and not flags.has('', 9)", "true"},
      {"set_stat_flag(203, 31) set_stat_flag(203, 33) return stat(203) .. ' ' .. stat(204)", "-2147483648 2"},
      {"stat_flag(203, 31) and not stat_flag(203, 30)", "true"},
      {"clock.text() .. ' ' .. clock.weekday()", "2027-03-09 10:00:00 2"},
      {"clock 2028/2/29 23:59", "2028-02-29 23:59:00"},
      {"clock 0:30", "2028-03-01 00:30:00"},
      {"clock.parse('1970-01-01 08:00:05')", "5"},
      {"told = '' for _, wait in ipairs { 3, 1, 2, 60 } do last = after(wait, function() told = told .. wait end) end",
       ""},
      {"after(1, function() told = 'never' end):cancel()", ""},
  });
  // After 2.5 seconds the waits of 1 and 2 are over, in order of time and not of creation, and the
  // cancelled one has stayed silent.
  world.Run(2.5f);
  Expect({{"told", "12"}, {"clock.advance(60)", ""}});
  // Now 62.5 seconds have gone by, so one frame runs the waits of 3 and 60 together, the earlier
  // first.
  Frame();
  Expect({{"told", "12360"}});
}

// The replaced `read_file` puts the real one back before it returns the text, so only the next
// `require` is deceived. Lua keeps loaded modules by name, and the length of the text makes the
// name differ; two texts of equal length would share one module.
TEST_F(LuaWorld, MistakesAreErrors) {
  // `in_file` runs a text with the globals as a file sees them.
  server.Do(R"(function in_file(text)
                 local host = require("host")
                 local read = host.read_file
                 host.read_file = function() host.read_file = read return text end
                 require("answers.made_up" .. #text)
               end)");
  const std::pair<const char*, const char*> cases[] = {
      {"acount.role", "there is no global acount"},
      {"in_file 'function TimeReq() end'", "TimeReq is already defined in practice/answers/login.lua"},
      {"in_file 'function TimeeReq() end'", "no packet carries a TimeeReq"},
      {"in_file 'function later() total = 1 end' later()", "assignment to the global total"},
      {"emit('batle ended')", "nobody declared"},
      {"give { diamonds = 1 }", "goods have no part 'diamonds'"},
      {"pay { gold = -1 }", "negative"},
      {"give { diamond = 1 }:treasure()", "TreasureResult can't carry diamond"},
      {"stat Tutorial", "no enumeration has a value Tutorial"},
      {"skip 2", "usage: skip COUNT UNIT"},
  };
  for (const auto& [line, reason] : cases) {
    const std::string error = ErrorOf(server, line);
    EXPECT_NE(error.find(reason), std::string::npos) << line << ": " << error;
  }
  server.Do("books('test').callback = print");
  // A function has no form in which it could be saved, and the fresh login reports that as an
  // error instead of dropping the value.
  EXPECT_THROW(server.FreshLogin(), Error) << "it couldn't be saved";
}

TEST_F(LuaWorld, TheCastHasLegalTeamsAndDecks) {
  // A failed assert or a table that doesn't fit its message raises an error out of Do, which fails
  // the test. The deck list has half as many entries as DECK_SIZE.
  server.Do(R"(local check = require("host").check_message
    for _, player in ipairs(cast.all()) do
      assert(#player.team == 4 and #player.deck * 2 == DECK_SIZE and cast.by_id(player.roleId) == player)
      check("OperateHero", hero_update(table.unpack(player.heros)))
      check("DBScrollSetInfo", { scrolls = player.deck })
      check("FairyInfo", player.pet)
      check("RankPlayerInfo", cast.rank_info(player))
      check("RoleBriefItem", cast.brief(player))
    end)");
}

// goods_audit.lua tells what counts as a source and as a use.
TEST_F(LuaWorld, WhateverIsAskedForCanBeHadAndWhateverIsGivenIsGoodForSomething) {
  server.Do(*ReadFile(ContentFolder() + "/../tests/practice/goods_audit.lua"));
  // The findings are joined by line breaks, so an empty text means there are none, and otherwise
  // the failure lists them.
  EXPECT_EQ(server.Type("table.concat(audit_goods(), '\\n')"), "");
}

struct WorldAndClient : Playing {
  // With a body for this pure virtual function the fixture can also be created as a plain local
  // object, as the tests with several starts do. TEST_F overrides it again.
  void TestBody() override {}

  // The purchase window stays open afterwards, so tests can buy again by pushing "Buy for" alone.
  // Success means that the buttons could be pushed, not that the server agreed to the purchase.
  testing::AssertionResult BuyGold() {
    if (auto opened = Push(*Visible<GameCommonUnit>()->currencyItemList[1]->addBtnObj); !opened) return opened;
    return Push("Buy for");
  }
};

TEST(RememberedAccounts, BoughtGoldIsThereAtTheNextStartWithTheSharesOfANewerProgram) {
  int64_t gold = 0;
  {
    WorldAndClient first;
    first.servers.Remember(PracticeServer::AccountsFile());
    ASSERT_TRUE(first.EnterLobby());
    gold = Player().RoleInfo->gold;
    ASSERT_TRUE(first.BuyGold());
    first.servers.Do(R"(books("test").bytes = "\0\255\n\"é")");
  }
  // The purchase brings 10000 and the share 1. The second start declares the share again and still
  // expects 10001, so an account receives a share of a given name once.
  for (int start = 0; start < 2; ++start) {
    WorldAndClient next;
    next.servers.Remember(PracticeServer::AccountsFile());
    next.servers.Do("share('newer', function() give { gold = 1 } end)");
    ASSERT_TRUE(next.EnterLobby());
    EXPECT_EQ(Player().RoleInfo->gold, gold + 10001);
    EXPECT_EQ(next.servers.Type(R"(books("test").bytes == "\0\255\n\"é")"), "true");
  }
  WorldAndClient fresh;
  // With `true` the server begins anew instead of reading the file, so the gold is back at its
  // amount before the purchase.
  fresh.servers.Remember(PracticeServer::AccountsFile(), true);
  EXPECT_EQ(fresh.servers.Type("account.role.gold"), std::to_string(gold));
}

TEST(RememberedAccounts, ADamagedFileIsSetAsideAndNamed) {
  // In turn: nothing at all, a text that breaks off, a call that would end the test program if it
  // ran with Lua's `os`, and a well-formed table whose gold has the wrong type.
  for (const char* damaged :
       {"", "{ clock_moved = 0, accounts = { player = {", "{ clock_moved = os.exit(1) }",
        "{ clock_moved = 0, accounts = { player = { shares = {}, family_books = {}, role = { gold = {} } } } }"}) {
    World world;
    WriteFile(PracticeServer::AccountsFile(), damaged);
    LogCatcher log;
    world.Get<PracticeServer>().Remember(PracticeServer::AccountsFile());
    const std::string told = world.Get<PracticeServer>().TakeTrouble();
    // The message ends with the path of the file set aside, so the text after the last space is
    // that path. The content must be unchanged there.
    EXPECT_EQ(ReadFile(told.substr(told.rfind(' ') + 1)), damaged) << told;
    EXPECT_EQ(world.Get<PracticeServer>().Type("account.role.name"), "Practice");
  }
}

TEST(RememberedAccounts, OneServerAtATimeKeepsThem) {
  const std::string path = DataFolder() + "/kept/accounts";
  World world;
  {
    PracticeServer first;
    first.Remember(path);
    PracticeServer second;
    // Asking to begin anew must not get round the first server's hold on the file either.
    EXPECT_THROW(second.Remember(path, true), Error);
  }
  ASSERT_TRUE(ReadFile(path)) << "the second start removed what the first has saved";
  // The first server gave up the file when its scope ended; were it still held, this would throw.
  PracticeServer().Remember(path);
}

TEST(RememberedAccounts, WhatCantBeReadIsNeverReplacedAndWhatCantBeSavedIsToldOnce) {
  namespace fs = std::filesystem;
  const std::string folder = DataFolder() + "/troubled", path = folder + "/accounts";
  LogCatcher log;
  World world;
  fs::create_directories(path);  // exists, but can't be read as a file
  {
    PracticeServer server;
    server.Remember(path);
    EXPECT_NE(server.TakeTrouble().find("can't be read (Is a directory)"), std::string::npos);
  }
  // Looked at only after the server is gone, so that a save at its end would be noticed as well.
  EXPECT_TRUE(fs::is_directory(path));

  fs::remove_all(folder);
  PracticeServer server;
  server.Remember(path);
  // This server was made here and not taken from the world, so its input phase is run by hand once
  // time has passed. TakeTrouble hands out a message once, so the result holds only what is new.
  const auto wait = [&] {
    world.Run(1.1f);
    server.Run(Phase::Input);
    return server.TakeTrouble();
  };
  const auto save = [&](int gold) {
    server.Type("account.role.gold = " + std::to_string(gold));
    return wait();
  };
  EXPECT_EQ(save(1), "");
  // A file in place of the folder makes saving fail. The first failure is told and the next one is
  // not, though the gold has changed again. The second round shows that a successful save in
  // between lets a new failure be told.
  for (int gold : {10, 20}) {
    fs::remove_all(folder);
    WriteFile(folder, "");  // where the folder should be
    EXPECT_NE(save(gold + 1).find("can't make the folder " + folder), std::string::npos);
    EXPECT_EQ(save(gold + 2), "");
    fs::remove(folder);
    EXPECT_EQ(wait(), "");
    EXPECT_TRUE(ReadFile(path)) << "it is tried again without a further change";
  }
}

TEST_F(WorldAndClient, EachAccountIsItsOwn) {
  ASSERT_TRUE(EnterLobby("developer"));
  EXPECT_EQ(Player().RoleInfo->accountType, Protocol::GM);
  EXPECT_TRUE(MatchesFreshLogin());
  servers.Do("share('past the tutorials', function() set_stat('TutorialStage', 10000) end)");
  ASSERT_TRUE(LogInAgain("new"));
  EXPECT_EQ(Player().RoleInfo->level, 1u);
  EXPECT_TRUE(Sees("Robin"));
  EXPECT_TRUE(MatchesFreshLogin());
  ASSERT_TRUE(LogInAgain());
  EXPECT_FALSE(Sees("Robin"));
  EXPECT_TRUE(MatchesFreshLogin());
  // The filter keeps the gates that are closed, so 0 means that the default account has them all
  // open.
  EXPECT_EQ(Command("#filter(rows('UnlockSetInfo'), function(gate) return not is_open(gate.ID) end)"), "0");
}

TEST_F(WorldAndClient, TheClientFollowsTheClockIntoANewDayAndWeek) {
  ASSERT_TRUE(EnterLobby());
  // Paying the whole stamina leaves 0, so the 2 points after eleven minutes are purely what time
  // has brought back.
  Command("set_stat('Daily_BuyGold_Count', 3) set_stat('WeekPvpCount', 4) pay { stamina = account.role.stamina }");
  Command("skip 11 minutes");
  EXPECT_EQ(Player().RoleInfo->stamina, 2u);
  // The clock starts on Tuesday 2027-03-09, so this is the last minute of Sunday. The daily count
  // has been reset on the way while the weekly one still holds 4; one minute later Monday begins
  // and resets that too.
  Command("clock 2027-03-14 23:59");
  EXPECT_EQ(TimeMgr::Instance()->GetCurDateTime().Format("yyyy-MM-dd HH:mm"), "2027-03-14 23:59");
  EXPECT_EQ(Player().RoleInfo->stamina, Player().maxStamina);
  EXPECT_EQ(Player().GetDBStaticValue(Protocol::Daily_BuyGold_Count), 0);
  EXPECT_EQ(Player().GetDBStaticValue(Protocol::WeekPvpCount), 4);
  Command("skip 1 minute");
  EXPECT_EQ(Player().GetDBStaticValue(Protocol::WeekPvpCount), 0);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(WorldAndClient, TheComparisonFindsWhatWasLostOrCreditedTwice) {
  ASSERT_TRUE(EnterLobby());
  for (const char* line : {"give item 107 2", "give card 3002", "give hero 1015", "give hero 1015", "give exp 50"})
    Command(line);
  EXPECT_TRUE(MatchesFreshLogin());
  const uint32_t held = Player().GetItemCount(107);
  // The server adds one, but the client is notified of the same gift twice, so it ends at `held` +
  // 2 against `held` + 1.
  Command("local got = give { items = { [107] = 1 } } got:notify() got:notify()");
  // Neither change is notified, so the client knows of none. Lua's team 1 appears as index 0 in
  // the path of the difference.
  Command("give { icons = { 104 } } account.role.teamInfos.teamInfos[1].name = 'Other'");
  EXPECT_EQ(DifferencesFromFreshLogin(servers),
            (List<std::string>{Format("items/107/itemNum: client {0}, server {1}", held + 2, held + 1),
                               "roleInfo/iconUnlockInfo/104: client 0, server set",
                               "roleInfo/teamInfos/teamInfos/0/name: client Team 1, server Other"}));
}

TEST_F(WorldAndClient, AMailThatHadExpiredMayBeMissingOnceTheClockIsPutBack) {
  ASSERT_TRUE(EnterLobby());
  Command("skip 6 hours");
  EXPECT_EQ(Command("find(account.mails, 'title', 'Left at the inn') == nil"), "true");
  // Two days back is well before the six hours that were skipped, so the mail's end lies ahead
  // again although it has already left the account. The comparison has to allow for that.
  Command("clock.advance(-2 * DAY)");
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(WorldAndClient, ARefusedRequestChangesNothingAndADelayedOrCutOneCounts) {
  ASSERT_TRUE(EnterLobby());
  const int64_t gold = Player().RoleInfo->gold;
  Command("refuse BuyResourceRes 3");
  ASSERT_TRUE(BuyGold());
  // The single refusal is cleared first, so the next purchase is refused by `misbehave` alone. The
  // gold must be the same after both.
  Command("refuse = {} misbehave { refuse = 100 }");
  ASSERT_TRUE(Push("Buy for"));
  EXPECT_EQ(Command("mischief.refusals .. ' ' .. account.role.gold"), Format("2 {0}", gold));
  Command("misbehave { delay = 100 }");
  ASSERT_TRUE(Push("Buy for"));
  EXPECT_EQ(Player().RoleInfo->gold, gold + 10000);
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_FALSE(Pressable("Adventure")) << "the purchase covers the lobby";

  Command("misbehave { cut = 100 }");
  ASSERT_TRUE(Push("Buy for") && ReachVisible<MessageBoxUnit>());
  // The mischief has to end before the box is confirmed, or the new connection could be cut as
  // well.
  Command("misbehave()");
  ASSERT_TRUE(Push(*Visible<MessageBoxUnit>()->m_GoConfirm));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Player().RoleInfo->gold, gold + 20000) << "only the answer was lost";
}

TEST_F(LuaWorld, EveryAnswerWithACodeCanBeARefusal) {
  std::string names;
  // The names are joined with spaces and taken apart again by `gmatch`, so the space after the
  // last one does no harm. A refusal that can't be built raises an error out of Do.
  for (const Protocol::MessageInfo* message : Protocol::AllMessages()) names += std::string(message->name) + " ";
  server.Do("local host = require('host') for name in ('" + names +
            "'):gmatch('%S+') do if host.can_refuse(name) then host.send_refusal(name, 1, {}) end end");
}

}  // namespace
