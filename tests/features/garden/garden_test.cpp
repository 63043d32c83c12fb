// Journeys through the garden, against the practice server.
#include "features/garden/garden_mgr.h"

#include "engine/preferences.h"
#include "features/garden/check_mgr.h"
#include "features/garden/garden_state.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/select_hero_ui.h"
#include "features/pve/adventuring.h"
#include "features/team_select/team_select_mgr.h"
#include "net/protocol/garden.h"

namespace {

// Handed to CheckMgr as an item id in ThingsAreIdentifiedOneAfterAnother, so that the second thing
// in the queue is a known one.
constexpr uint32_t kJar = 232;

// Adds to the adventures what a garden with long waits needs: counts of items, a leap in time and
// a way to a single tile.
struct Garden : Adventuring {
  static uint32_t Held(uint32_t item) { return Player().GetItemCount(item); }
  static GardenMgr& Manager() { return *GardenMgr::Instance(); }
  // Lets that time pass, such as "3 hours", and presses these one after another.
  testing::AssertionResult After(const std::string& time, std::initializer_list<std::string_view> presses) {
    // The clock leaps at once, but what is on the screen was drawn for the old time. Redraw brings
    // it up to date before the presses look for their buttons. An empty list of presses just lets
    // the time pass.
    Command("skip " + time);
    Manager().Redraw();
    return Then(presses);
  }
  // A part of the tile with that title; null if there is none.
  Object* OnTile(std::string_view title, std::string_view part) {
    // Tiles are told apart by the title they show, and the first match wins. The garden has to be
    // open, since its canvas is used without a check.
    for (const auto& tile : Manager().gardenCanvas->Millinfos)
      if (tile->nameText->text() == title) return tile->object()->FindBelow(part);
    return nullptr;
  }
};

// Follows one building through a whole run of four hours and then through an upgrade of half an
// hour, which the player has to finish with a press.
TEST_F(Garden, TheFountainWorksByItselfAndRises) {
  ASSERT_TRUE(Go({"Garden"}));
  world.Run(0.5f);
  TakePictures("garden");
  ASSERT_TRUE(Push("Fountain"));
  world.Run(2);
  // Four hours less the two seconds just run. Only the start of the countdown is compared, so that
  // a second more or less doesn't matter.
  EXPECT_TRUE(Sees("03:59:"));
  TakePictures("fountain");
  const uint32_t points = Held(kGardenPoints);
  Command("skip 4 hours");
  world.Run(1);  // the countdown follows the clock
  TakePictures("fountain_done");
  ASSERT_TRUE(Push("Collect"));
  TakePictures("fountain_award");
  ASSERT_TRUE(Push("OK"));
  // The award varies, so the points may grow by 40 to 60, both included.
  EXPECT_GE(Held(kGardenPoints), points + 40);
  EXPECT_LE(Held(kGardenPoints), points + 60);
  world.Run(2);
  EXPECT_TRUE(Sees("03:59:")) << "it goes on by itself";

  ASSERT_TRUE(Push("upgrade_obj"));
  ASSERT_TRUE(Confirm());
  EXPECT_FALSE(Pressable("upgrade_obj"));
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_TRUE(OnTile("Fountain", "Progress")->IsActive());
  world.Run(3);
  // Three seconds after its start the half hour is shown in whole minutes, rounded down.
  EXPECT_TRUE(Sees("29m"));
  EXPECT_TRUE(Sees("Ready in 3h"));
  TakePictures("garden_upgrade");
  // A press before the time is up has to leave the level as it was; the same press after the
  // skipped half hour raises it.
  ASSERT_TRUE(Push("Progress"));
  EXPECT_EQ(MillOf(Protocol::MillId_Point)->millLv, 1u) << "it isn't ready yet";
  ASSERT_TRUE(After("30 minutes", {"Progress"}));
  EXPECT_TRUE(Sees("Level 2"));
  TakePictures("garden_risen");
  ASSERT_TRUE(Push("OK"));
  EXPECT_FALSE(OnTile("Fountain", "Progress")->IsActive());
  EXPECT_TRUE(AllIsWell());
}

// Covers requests that the server carried out although the client never got the answer. After each
// one the line is cut, and the views have to show what the next login tells.
TEST_F(Garden, ShowsWhatTheLoginAfterALostLineBrought) {
  const auto lose_answer = [&](const char* request, const char* button) {
    // Replaces the server's handler for one call. For MillAwardReq the new function first puts the
    // real one back, then runs it inside quietly and cuts the line. The account has changed by
    // then, and a request repeated after the login meets the real handler again.
    servers.Do(
        Format("local real = {0} function {0}(r) {0} = real quietly(function() real(r) end) cut() end", request));
    ASSERT_TRUE(Reach([&] { return Pressable(button); })) << request;
    Click(*Pressable(button));
    // The box appears once the client notices the lost line; confirming it leads to the new login.
    // A failed ASSERT in here leaves the lambda, not the test.
    ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }) && Confirm());
    world.Run(1);
    // A button that is still there would mean that the view kept its state from before the cut.
    EXPECT_FALSE(Pressable(button)) << request;
  };
  ASSERT_TRUE(Go({"Garden", "Fountain", "upgrade_obj"}) && Confirm());
  // One leap serves two losses: it completes the fountain's run of four hours, which is collected
  // next, and the upgrade of 30 minutes, which is finished after that.
  ASSERT_TRUE(After("4 hours", {}));
  lose_answer("MillAwardReq", "Collect");
  EXPECT_TRUE(Sees("03:59:"));
  ASSERT_TRUE(Push("btnBack"));
  lose_answer("MillUpgradeReq", "Progress");

  // Here the line is cut after the start was answered, so the running countdown itself has to
  // survive the login. It began at 15 minutes and therefore starts with 00:14.
  ASSERT_TRUE(Then({"Identify room", "Identify"}));
  servers.Do("cut()");
  ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }) && Confirm());
  EXPECT_TRUE(Reach([this] { return Sees("00:14:"); }));
  ASSERT_TRUE(After("15 minutes", {}));
  lose_answer("IdentifyAwardReq", "Collect");

  ASSERT_TRUE(Push("btnBack") && Then({"Expeditions", "Send an explorer"}));
  lose_answer("MillStartReq", "Set off");

  // Opened through the manager, because this building can't be entered by its tile.
  Manager().OpenBuilding(Protocol::MillId_Hunt);
  ASSERT_TRUE(Then({"Send a hunter", "materials(Clone)", "Set off", "×", "Speed up"}));
  lose_answer("SpeedUpMillHoleReq", "Use");
}

// A wish to open the garden must not outlive its refusal. Otherwise the garden would pop up over
// the lobby as soon as a later login brings its state.
TEST_F(Garden, DoesNotOpenUnaskedAfterARefusal) {
  servers.Do("refuse.MillInfoRes = 1");
  ASSERT_TRUE(EnterLobby());
  Manager().Show(true);  // as links to it do
  Settle();
  // The refusal is lifted and the line cut in one command, so the next login is the first to bring
  // the garden's state.
  servers.Do("refuse = {} cut()");
  ASSERT_TRUE(Reach([this] { return !BoxText().empty(); }) && Confirm());
  // Waits for the state to arrive and for things to calm down; checked earlier, the missing canvas
  // would prove nothing.
  ASSERT_TRUE(Reach([] { return bool(Player().gardenInfo); }) && Settle());
  EXPECT_FALSE(Manager().gardenCanvas);
  EXPECT_TRUE(Push("Garden") && Manager().gardenCanvas);
}

// Unlike in the test before, no new login follows when the refusal is lifted. The press itself has
// to get the missing state and then open the garden, without a second press.
TEST_F(Garden, OpensWithTheFirstPressAlsoWhereItsStateIsMissing) {
  servers.Do("refuse.MillInfoRes = 1");
  ASSERT_TRUE(EnterLobby());
  servers.Do("refuse = {}");
  EXPECT_TRUE(Push("Garden") && Manager().gardenCanvas);
}

TEST_F(Garden, TheLaboratoryYieldsDust) {
  ASSERT_TRUE(Go({"Garden", "Laboratory"}));
  const int64_t dust = Role().dust;
  ASSERT_TRUE(After("4 hours", {"Collect"}));
  // The dust is credited with the answer, before the award is confirmed with OK.
  EXPECT_GE(Role().dust, dust + 20);
  ASSERT_TRUE(Push("OK"));
  TakePictures("laboratory");
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Garden, AHeroGoesOnAnExpeditionAndReturns) {
  ASSERT_TRUE(Go({"Garden", "Expeditions"}));
  TakePictures("expeditions");
  EXPECT_TRUE(Sees("From level 30"));
  ASSERT_TRUE(Push("Send an explorer"));
  TakePictures("heroes");
  // Given while the choice of heroes is open, so the count on it has to follow. The account had 6,
  // which makes 8, and setting off takes one: 7 are left.
  Command("give item 226 2");
  EXPECT_EQ(Visible<SelectHeroExploreUI>()->ticket->text(), "8");
  ASSERT_TRUE(Push("Set off"));
  EXPECT_EQ(Held(226), 7u);
  const uint32_t hero = HoleOf(*MillOf(Protocol::MillId_Explore), 0)->heroId;
  EXPECT_NE(hero, 0u);
  world.Run(2);
  EXPECT_TRUE(Sees("03:59:"));
  TakePictures("expeditions_one");

  ASSERT_TRUE(Push("Send an explorer"));
  TakePictures("heroes_working");
  // The first hero in the list is at work by now, and pressing him has to tell so.
  ASSERT_TRUE(Push("_HeroItems", 0));
  EXPECT_TRUE(Sees("Working"));
  ASSERT_TRUE(Then({"×", "btnBack"}));
  EXPECT_TRUE(Sees("3h"));
  // The award is taken from the garden itself, without entering the building; afterwards its light
  // must be gone.
  ASSERT_TRUE(After("4 hours", {"OutLight"}));
  TakePictures("expedition_award");
  ASSERT_TRUE(Push("OK"));
  EXPECT_FALSE(Pressable("OutLight"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Garden, TheBakerGreetsOnceAndBakes) {
  ASSERT_TRUE(Go({"Garden", "Bakery"}));
  EXPECT_TRUE(Sees("Welcome"));
  TakePictures("bakery_first");
  // The greeting covers the bakery and goes away with a press on its mask.
  ASSERT_TRUE(Push("mask_obj"));
  TakePictures("bakery");
  const uint32_t points = Held(kGardenPoints);
  ASSERT_TRUE(Push("Bake"));
  EXPECT_EQ(Held(kGardenPoints), points - 50);
  TakePictures("bakery_working");
  ASSERT_TRUE(After("4 hours", {}));
  TakePictures("bakery_done");
  // Goes back as far as the lobby, so that the bakery is opened anew below and could greet again
  // if it had forgotten the first visit.
  ASSERT_TRUE(Then({"Collect", "OK", "btnBack", "btnBack"}));
  ASSERT_TRUE(Then({"Garden", "Bakery"}));
  EXPECT_FALSE(Pressable("mask_obj"));
  ASSERT_TRUE(Push("Answer it"));
  EXPECT_TRUE(AllIsWell());
}

// The queue works on one thing at a time. The first takes 15 minutes and the second an hour, which
// begins only when the first has been collected.
TEST_F(Garden, ThingsAreIdentifiedOneAfterAnother) {
  ASSERT_TRUE(Go({"Garden", "Identify room"}));
  TakePictures("identify");
  ASSERT_TRUE(Push("Identify"));
  CheckMgr::Instance()->ChooseItem(kJar);
  ASSERT_TRUE(Push("Identify"));
  EXPECT_FALSE(Pressable("Identify")) << "both places are taken";
  EXPECT_TRUE(Sees("Next in line"));
  TakePictures("identify_two");

  ASSERT_TRUE(After("15 minutes", {"Collect", "OK"}));
  EXPECT_TRUE(Sees("00:59:")) << "the second one moved up, and runs";
  const int64_t gold = Role().gold;
  ASSERT_TRUE(Push("Finish now"));
  ASSERT_TRUE(Confirm());
  ASSERT_TRUE(Push("OK"));
  // Finishing at once costs 120 gold here, with just under an hour left.
  EXPECT_EQ(Role().gold, gold - 60 * 2);

  const uint32_t points = Held(kGardenPoints);
  // Places are opened in order: the second closed one is refused with a hint, and the first one
  // then costs 300 points and raises the queue from two places to three.
  ASSERT_TRUE(Push("Open", 1));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(HintText(), LanguageText("GardenIdentifyOpenSlot1"));
  ASSERT_TRUE(Push("Open", 0));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(Held(kGardenPoints), points - 300);
  EXPECT_EQ(CheckMgr::Queue()->maxSlot, 3u);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Garden, TheTrainingComesBackToIt) {
  ASSERT_TRUE(Go({"Garden", "Training"}));
  // The training is not opened as a building of the garden, so the root stays the current one.
  EXPECT_EQ(Manager().CurActiveMill, GardenMgr::kRoot);
  ASSERT_TRUE(Battle());
  EXPECT_TRUE(Manager().gardenCanvas);
}

TEST_F(Garden, TilesTellWhyTheyStayClosed) {
  // Set on the server before the login. Level 11 is one short of the training's 12 and three short
  // of the mine's 14.
  servers.Do("account.role.level = 11");
  ASSERT_TRUE(Go({"Garden"}));
  TakePictures("garden_beginner");
  // A tile without a level of its own here is expected to show the general text instead.
  for (auto [tile, hint] : {std::pair{"Training", "From level 12"}, {"Mine", "From level 14"}, {"Kitchen", ""}}) {
    ASSERT_TRUE(Push(tile));
    EXPECT_EQ(HintText(), *hint ? hint : LanguageText("ClientLang_78"));
  }
  EXPECT_EQ(Manager().CurActiveMill, GardenMgr::kRoot);
}

// The buildings that are closed to players, opened past their tiles.

TEST_F(Garden, TheHuntersGetPlacesAndHourglasses) {
  ASSERT_TRUE(Go({"Garden"}));
  Manager().OpenBuilding(Protocol::MillId_Hunt);
  TakePictures("lodge");
  ASSERT_TRUE(Push("Send a hunter"));
  ASSERT_TRUE(Push("materials(Clone)", 1));
  TakePictures("lodge_heroes");
  ASSERT_TRUE(Then({"Set off", "×"}));
  // Looks the place up anew at each call, so that every check sees what the latest answer brought.
  const auto hole = [] { return HoleOf(*MillOf(Protocol::MillId_Hunt), 0); };
  EXPECT_EQ(hole()->type, 403u);
  TakePictures("lodge_working");

  ASSERT_TRUE(Push("Speed up"));
  TakePictures("hourglasses");
  const int64_t left = SecondsUntil(hole()->endTime);
  ASSERT_TRUE(Push("Use", 1));
  // The second hourglass takes three hours off the end, 10800 seconds. The tolerance of 5 covers
  // the time that passes between the two readings.
  EXPECT_NEAR(double(SecondsUntil(hole()->endTime)), double(left - 3 * 3600), 5);
  EXPECT_FALSE(Pressable("Use")) << "the answer closes it";

  const uint32_t points = Held(kGardenPoints);
  EXPECT_FALSE(Pressable("Lock", 1)) << "only the next place is for sale";
  ASSERT_TRUE(Push("Lock"));
  ASSERT_TRUE(Confirm());
  EXPECT_EQ(Held(kGardenPoints), points - 100);
  EXPECT_EQ(MillOf(Protocol::MillId_Hunt)->holeCnt, 2u);
  EXPECT_TRUE(Pressable("Send a hunter"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Garden, TheMineOffersWorkToItsWorkers) {
  ASSERT_TRUE(Go({"Garden"}));
  Manager().OpenBuilding(Protocol::MillId_Mine);
  TakePictures("mine");
  ASSERT_TRUE(Push("holes/object"));
  TakePictures("mine_heroes");
  ASSERT_TRUE(Then({"Set off", "×"}));
  EXPECT_TRUE(Sees("1/1"));
  TakePictures("mine_working");
  // The only worker is busy, so a second job is refused until another worker is taken on, which
  // turns 1/1 into 1/2.
  ASSERT_TRUE(Push("holes/object", 1));
  EXPECT_EQ(HintText(), LanguageText("MineSlotMax"));
  ASSERT_TRUE(Push("Take on another"));
  ASSERT_TRUE(Confirm());
  EXPECT_TRUE(Sees("1/2"));

  const int64_t diamonds = Role().diamond;
  // Each button is found by the price in its text, so the loop also checks how the price climbs.
  // Together that is 10 + 20 + 30 + 50 + 80 = 190 diamonds. The sixth time, a price is still
  // shown, but the press gets a hint and no question to confirm.
  for (int32_t price : {10, 20, 30, 50, 80}) {
    ASSERT_TRUE(Push(Format("New offers ({0} diamonds)", price)));
    ASSERT_TRUE(Confirm());
  }
  EXPECT_EQ(Role().diamond, diamonds - 190);
  ASSERT_TRUE(Push("New offers (100 diamonds)"));
  EXPECT_EQ(HintText(), LanguageText("MineRefreshMax"));
  ASSERT_TRUE(After("4 hours", {"Collect", "OK"}));
  EXPECT_TRUE(Sees("0/2"));
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Garden, TheSmithyForgesAPieceOfEquipmentForAHero) {
  ASSERT_TRUE(Go({}));
  SkipLessons();
  ASSERT_TRUE(Then({"Heroes", "heroIconBase(Clone)", "Gear"}));
  TakePictures("gear");
  const uint32_t own_level = std::exchange(Role().level, 8);
  // Two limits are tried in turn. Level 8 fails the one at 9; the loop then sets 19, which passes
  // that one and fails the one at 20. The own level is put back after the loop.
  for (const std::string& hint : {LanguageText("WarningOpenLevel", 9), std::string("From level 20")}) {
    ASSERT_TRUE(Push("Forge a piece"));
    EXPECT_EQ(HintText(), hint);
    EXPECT_FALSE(Manager().gardenCanvas);
    Role().level = 19;
  }
  Role().level = own_level;
  ASSERT_TRUE(Push("Forge a piece"));
  TakePictures("smithy");
  ASSERT_TRUE(Push("500"));
  const uint32_t iron = Held(221), points = Held(kGardenPoints);
  ASSERT_TRUE(Push("Forge (100 points)"));
  EXPECT_EQ(Held(221), iron - 500);
  EXPECT_EQ(Held(kGardenPoints), points - 100);
  world.Run(2);
  EXPECT_TRUE(Sees("The forge is at work."));
  TakePictures("smithy_working");
  ASSERT_TRUE(Then({"Speed up", "Use"}));

  // Counted before the finished work is fetched: the piece arrives with the press on Ready, not
  // with the one that closes the result.
  const size_t pieces = Player().equipments.size();
  ASSERT_TRUE(After("4 hours", {"Ready"}));
  world.Run(2);
  EXPECT_EQ(Player().equipments.size(), pieces + 1);
  TakePictures("smithy_result");
  ASSERT_TRUE(Push("result"));
  EXPECT_TRUE(Pressable("Forge (100 points)"));
  ASSERT_TRUE(Then({"btnBack", "btnBack"}));
  EXPECT_TRUE(Pressable("Forge a piece")) << "the hero's gear lies below the garden";
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
