/*
 * Tests the garden from two sides: a countdown alone in a World, and the garden's screens in a
 * game that has reached the lobby. GardenCounts lets world time pass and reads the text of
 * TimeMove together with the number of its endings. GardenParts either pushes the buttons of the
 * screens or hands a server's answer straight to its lobby route, then looks at the player's
 * items, the garden's data and what is shown. Some tests change the player's data or call a
 * manager directly to reach a state that no button is pushed for.
 */
#include "account/math_helper.h"
#include "dispatch/routes.h"
#include "engine/graphic.h"
#include "engine/pointer.h"
#include "features/garden/check_mgr.h"
#include "features/garden/exp_mgr.h"
#include "features/garden/garden_mgr.h"
#include "features/garden/garden_state.h"
#include "features/garden/mill_work_ui.h"
#include "features/garden/production.h"
#include "features/garden/select_hero_ui.h"
#include "features/garden/time_move.h"
#include "features/garden/work_unit.h"
#include "features/item_sources/get_item_panel.h"
#include "features/pve/adventuring.h"
#include "foundation/lobby_types.h"
#include "net/protocol/garden.h"
#include "tables/game_config.h"
#include "ui/icons/screen_parts.h"
#include "ui/pointer/event_trigger_listener.h"

namespace {

using namespace Protocol;

struct GardenCounts : testing::Test {
  GardenCounts() : text(Object::Make("time")->Add<Text>()), count(text->object()->Add<TimeMove>()) {}
  // What it reads, and how often it has ended, after so many seconds.
  std::string After(float seconds) {
    world.Run(seconds);
    return Format("{0} {1}", text->text(), ends);
  }
  // Each ending adds to ends, which is not reset here: a test with several counts sees their sum
  // unless it sets ends back itself.
  void Start(int64_t seconds, TimeLook look = {}) {
    count->StartTimer(seconds, look, [this] { ++ends; });
  }

  // Members are built in this order, and it matters: the world stands before the object is made,
  // and text is set before count is added to its object.
  World world;
  Text* text;
  TimeMove* count;
  int ends = 0;
};

TEST_F(GardenCounts, HaveThreeForms) {
  // Without a look just the largest unit is shown, rounded down: 3599 seconds are 59m, 61 are 1m.
  // The clock lets its hours grow past two digits, so 360000 seconds are 100:00:00. A count of 0
  // or less ends at once, hence the 1.
  const std::tuple<int64_t, TimeLook, const char*> cases[] = {{7200, {}, "2h 0"},
                                                              {3599, {}, "59m 0"},
                                                              {61, {}, "1m 0"},
                                                              {59, {}, "59s 0"},
                                                              {0, {}, "0s 1"},
                                                              {-5, {}, "0s 1"},
                                                              {3661, TimeMove::Clock(), "01:01:01 0"},
                                                              {360000, TimeMove::Clock(), "100:00:00 0"},
                                                              {0, TimeMove::Clock(), "00:00:00 1"},
                                                              {90, TimeMove::Pattern("Ready in {0}"), "Ready in 1m 0"}};
  for (const auto& [seconds, look, shown] : cases) {
    ends = 0;
    Start(seconds, look);
    EXPECT_EQ(After(0), shown) << seconds;
    // Needed between the cases: a start during a running count changes only its seconds and would
    // keep the look of the case before.
    count->Stop();
  }
}

TEST_F(GardenCounts, EndOnceAndNeverRunTwice) {
  Start(3);
  EXPECT_EQ(After(1.1f), "2s 0");
  // The running count takes over the 10 seconds but not the clock, so a second later it reads 9s
  // and not 00:00:09.
  Start(10, TimeMove::Clock());
  EXPECT_EQ(After(1), "9s 0") << "a start during a count changes only its seconds";
  count->Stop();
  Start(10);
  // If the stopped count still ran, the 10 seconds would fall by two each second and read 4s here.
  EXPECT_EQ(After(3.05f), "7s 0") << "the stopped one doesn't count along";
  text->object()->SetActive(false);
  text->object()->SetActive(true);
  EXPECT_EQ(After(5), "7s 0") << "it stands still until it is started again";
  // The single ending seen next belongs to this start: the counts given up above never reported
  // one.
  Start(2);
  EXPECT_EQ(After(5), "0s 1");
}

struct GardenParts : Adventuring {
  // Makes an answer, lets fill set its fields and delivers it through the lobby route of that id,
  // without a request or the server. T has to be the type the route expects, and the id must have
  // such a route, since it is used at once.
  template <class T>
  static void Answer(PacketId id, std::function<void(T&)> fill) {
    auto answer = New<T>();
    fill(*answer);
    FindRoute(id, Queue::Lobby)->Deliver(answer);
  }
  // Holds a single entry. The count is positive for a loss too: the type decides whether it is
  // added or taken away.
  static Ref<OperateItem> Points(uint32_t count, OperateType type = OperateType::Create) {
    auto items = New<OperateItem>();
    items->opType = type;
    items->items.push_back(New<DBItemInfo>());
    items->items[0]->itemId = kGardenPoints;
    items->items[0]->itemNum = count;
    return items;
  }
};

TEST_F(GardenParts, AnswersAreAppliedWithoutAScreenAndWithinTheLists) {
  ASSERT_TRUE(EnterLobby());
  const uint32_t points = Player().GetItemCount(kGardenPoints);
  auto hole = New<MillHole>();
  hole->index = 1;
  hole->endTime = 5;
  // Four buildings by three places make 12 answers, and each costs one point, even where the
  // building or place isn't in the lists. 4000000000 would also turn negative if it were read as a
  // signed 32-bit number.
  for (uint32_t building : {0u, 1u, 8u, 4000000000u})
    for (uint32_t index : {0u, 1u, 9u})
      Answer<MillStartRes>(PID_MILL_START_RES, [&](MillStartRes& answer) {
        answer.millId = building;
        // A copy for each answer, because its index is changed next: a shared hole, once kept by a
        // building, would change along with later answers.
        answer.hole = New<MillHole>(*hole);
        answer.hole->index = index;
        answer.delItems = Points(1, OperateType::Delete);
      });
  EXPECT_EQ(Player().GetItemCount(kGardenPoints), points - 12);
  EXPECT_EQ(MillOf(MillId_Point)->holes[0]->endTime, 5u);
  EXPECT_EQ(MillOf(MillId_Dust)->holes[0]->endTime, 0u);

  // Returns the number of places after the answer, so a building that sells none can be seen to
  // keep its count.
  auto unlock = [&](uint32_t building) {
    Answer<MillOpenSlotRes>(PID_MILL_OPEN_SLOT_RES, [&](MillOpenSlotRes& answer) { answer.millId = building; });
    return MillOf(MillId(building))->holeCnt;
  };
  EXPECT_EQ(unlock(MillId_Food), 2u);
  EXPECT_EQ(unlock(MillId_Bakery), 1u) << "which has no places for sale";

  // There is no building left to update, but the award must still be credited: the 12 points are
  // gone and 50 come in.
  Player().gardenInfo = nullptr;
  Answer<MillAwardRes>(PID_MILL_AWARD_RES, [&](MillAwardRes& answer) {
    answer.millId = answer.holeIndex = 1;
    answer.hole = hole;
    answer.addItems = Points(50);
  });
  EXPECT_EQ(Player().GetItemCount(kGardenPoints), points - 12 + 50);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(GardenParts, AnUnknownGardenIsAskedForFirst) {
  ASSERT_TRUE(EnterLobby());
  // With both cleared, Show has nothing to draw from and must ask the server, so the canvas
  // appears once Settle has let the answer in.
  Player().gardenInfo = nullptr;
  Player().RoleInfo->identifyInfoEx = nullptr;
  GardenMgr::Instance()->Show(true);
  ASSERT_TRUE(Settle());
  EXPECT_TRUE(GardenMgr::Instance()->gardenCanvas) << "it opens with the answer";
  for (const auto& mill : Player().gardenInfo->items) mill->holes.clear();
  ASSERT_TRUE(Push("Identify room"));
  ASSERT_TRUE(Then({"btnBack", "Expeditions"}));
  EXPECT_EQ(Complaints(), "") << "short lists end no screen";
}

TEST_F(GardenParts, AnAwardListsItemsAndDustOnce) {
  ASSERT_TRUE(Go({"Garden"}));
  Gains gains;
  // The 50 dust and the 7 of item 32 are shown as one amount, x57, while the gold isn't listed, so
  // there is no x10.
  gains.Dust(50).Gold(10).Preview(32, 7).Preview(101, 2);
  GardenMgr::Instance()->HandleAwardRes(gains);
  world.Run(1);
  EXPECT_TRUE(Sees("x57"));
  EXPECT_FALSE(Sees("x10"));
}

TEST_F(GardenParts, FreeHeroesComeFirstAndWorkersAreRefused) {
  // With every playable hero owned, the selection runs to a second page.
  servers.Do("for _, row in ipairs(playable_heroes()) do give { heroes = { row.ID } } end");
  ASSERT_TRUE(Go({"Garden", "Expeditions"}));
  // As the lessons for beginners do it.
  Object* lesson = Object::Make("lesson");
  // The object belongs to no screen. WorkStartClick needs just its WorkUnit, whose time text turns
  // up in the selection.
  lesson->Add<WorkUnit>()->Init(MillId_Explore, 1, 0, "12:00:00");
  ExpMgr& expeditions = *ExpMgr::Instance();
  expeditions.WorkStartClick(lesson);
  SelectHeroUIBase& selection = *expeditions.selectUI;
  // The hero chosen on opening is kept: he is at work after the start, so the next opening must
  // choose another and refuse this one.
  const uint32_t hero = selection._CurSlHero;
  EXPECT_EQ(selection._Timing->text(), "12:00:00");
  selection.StartWork();
  ASSERT_TRUE(Settle());
  EXPECT_FALSE(selection.object()->IsActive()) << "the answer closes it";

  ASSERT_TRUE(Push("Send an explorer"));
  EXPECT_NE(selection._CurSlHero, hero);
  EXPECT_TRUE(Sees("1/2"));
  ASSERT_TRUE(Push("›"));
  EXPECT_TRUE(Sees("Working"));
  TakePictures("heroes_second_page");
  selection.ChooseHero(hero);
  EXPECT_EQ(HintText(), LanguageText("GardenHeroIsWorking"));
  EXPECT_NE(selection._CurSlHero, hero);
  ASSERT_TRUE(Push("‹"));
  EXPECT_FALSE(Sees("Working")) << "no cell keeps the mark";

  // Item 226 is taken away twice, by pay on the server and by ItemOperate from the client's own
  // count, which is where StartWork finds it missing.
  Command("pay { items = { [226] = item_count(226) } }");
  Player().ItemOperate([] {
    auto passes = Points(99, OperateType::Delete);
    passes->items[0]->itemId = 226;
    return passes;
  }());
  selection.StartWork();
  EXPECT_EQ(HintText(), LanguageText("ExpeditionNoTicket"));
}

TEST_F(GardenParts, ALessonCanCollectFromTheFountain) {
  ASSERT_TRUE(Go({"Garden", "Fountain"}));
  Command("skip 4 hours");
  Object* area = FountainMgr::Instance()->Get<ParamList>()->GetOjbFromList("clickarea_obj");
  const uint32_t points = Player().GetItemCount(kGardenPoints);
  // The click goes to the listener itself with an empty event, so the collecting must not depend
  // on where the pointer is.
  area->Get<EventTriggerListener>()->OnPointerClick({});
  ASSERT_TRUE(Settle());
  EXPECT_GT(Player().GetItemCount(kGardenPoints), points);
}

TEST_F(GardenParts, AWayToABuildingLeavesWhatLiesOverIt) {
  ASSERT_TRUE(Go({"Garden", "Fountain"}));
  // The fountain was opened once already, so Go has to bring back a screen that exists and close
  // the laboratory opened after it.
  ASSERT_TRUE(Then({"btnBack", "Laboratory", "pointsText"}));
  ASSERT_TRUE(Then({LanguageText("ComeFromLangSearch"), "Go"}));
  EXPECT_TRUE(FountainMgr::Instance()->object()->IsActive());
  EXPECT_FALSE(LabMgr::Instance()->object()->IsActive());

  // This lays the shop over the garden. The way to the laboratory must not end beneath it, and
  // from there two steps back leave the garden.
  GardenMgr::Instance()->gardenCanvas->ShowDiamond();
  ASSERT_TRUE(Settle());
  GetItemPanel::Instance()->Handle(ComeOrigin::GardenLab, 0);
  ASSERT_TRUE(Settle());
  EXPECT_TRUE(LabMgr::Instance()->object()->IsActive()) << "above the shop";
  ASSERT_TRUE(Then({"btnBack", "btnBack"}));
  EXPECT_FALSE(GardenMgr::Instance()->gardenCanvas);
}

TEST_F(GardenParts, FinishingCostsTheMinutesBegunOrTheWholeOnesOfAWait) {
  ASSERT_TRUE(Go({"Garden", "Identify room"}));
  const uint64_t now = MathHelper::GetNowTime();
  // A running entry pays for each minute begun: 61 seconds cost 2, 60 cost 1. The third starts in
  // 90 seconds and is charged by its own length, 240 - 90 = 150 seconds, rounded down to 2 minutes
  // and not up to 3.
  for (auto [start, end, minutes] : {std::tuple{now, now + 61, 2}, {now, now + 60, 1}, {now + 90, now + 240, 2}}) {
    const auto entry = New<IdentifyItem>();
    entry->identifyId = 231;
    entry->startTime = start;
    entry->endTime = end;
    // The entry replaces the whole queue, so the first item on the screen is the one under test.
    CheckMgr::Queue()->identifyItems = {entry};
    CheckMgr::Instance()->_items[0]->AccClick();
    EXPECT_EQ(BoxText(), LanguageText("MessageBoxContent708", minutes * int(ConfigValue("GardenSpeedUpPerMinG"))));
    ASSERT_TRUE(Push("Cancel"));
  }
}

TEST_F(GardenParts, TheMinesTileClosesUpItsHeads) {
  ASSERT_TRUE(EnterLobby());
  // Three places are open, and the first and third are taken. An endTime of 1 is long past, so
  // both count as finished when the garden opens.
  const auto mine = MillOf(MillId_Mine);
  mine->holeCnt = 3;
  for (size_t i : {0, 2}) {
    mine->holes[i]->heroId = 1001 + uint32_t(i);
    mine->holes[i]->endTime = 1;
  }
  ASSERT_TRUE(Push("Garden"));
  for (const auto& tile : GardenMgr::Instance()->gardenCanvas->Millinfos) {
    if (tile->millid != MillId_Mine) continue;
    // Each slot is written as its number, with + when its light is on and x when it is locked. The
    // two heads stand side by side although the place between them is free; the free place
    // follows, then the locked one.
    std::string heads;
    for (const auto& slot : tile->ButmHero)
      heads += Format("{0}{1}{2} ", slot->m_uiIndex, slot->OutLight->IsActive() ? "+" : "",
                      slot->Lock->IsActive() ? "x" : "");
    EXPECT_EQ(heads, "1+ 3+ 0 0x ");
  }
}

}  // namespace
