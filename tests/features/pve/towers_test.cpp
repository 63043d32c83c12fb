/*
 * Climbs, drags and sweeps the towers as a player would, by pressing the controls of a running
 * lobby, and then reads floors, keys and chests from the client's state. The tests share one
 * fixture, whose helpers ask whichever tower is open, so a test has to open one before it calls
 * them. What a test needs on the server from the start is set before Go; later changes come by
 * Command while the tower is on the screen.
 */
#include "features/pve/adventuring.h"
#include "features/pve/chests.h"
#include "features/pve/towers/tower_drag_controller.h"
#include "features/pve/towers/tower_level_canvas.h"
#include "features/pve/towers/tower_mgrs.h"
#include "net/protocol/statistics.h"

namespace {

struct Towers : Adventuring {
  static TowerLevelCanvas& Parts() { return *OpenTower()->rootCanvas.get(); }
  static uint32_t Floor() { return OpenTower()->GetCurLevelUnitIndex(); }
  // Downwards brings higher floors. The last step is slow, so that the map doesn't coast.
  void DragFloors(float floors) {
    const Object& map = *Parts().dragController->object();
    // Start and way are both scaled with the map, so a count of floors means the same drag at
    // whatever size the map is drawn. For 2.1 floors the start lies 2.1 * 60 = 126 of the map's
    // units from its middle, for a negative count on the other side.
    const Vector2 from = MiddleOf(map) - Vector2{0, -floors * 60 * map.WorldScale().y};
    const Vector2 way{0, floors / Parts().dragController->imageSensitivity * map.WorldScale().y};
    Move(from);
    Press();
    for (int step = 1; step <= 10; ++step) Move(from + way * (float(step) / 10));
    Move(from + way + Vector2{0, 0.5f});
    Release();
    world.Run(1);
  }
  static int32_t Keys() { return Player().GetDBStaticValue(Protocol::TowerKey); }
};

TEST_F(Towers, TheMapIsDraggedAndJumpedWithinItsEnds) {
  ASSERT_TRUE(Go({"Daily", "Timed tower"}));
  EXPECT_EQ(Floor(), 3u);
  TakePictures("tower");
  // The drags add up, each from the floor on which the last one came to rest: 3 + 0.3 falls back
  // to 3, 3 + 2.1 gives 5, 5 - 0.8 gives 4, 4 - 2.2 gives 2, and 2 - 2.9 is held at 1.
  for (auto [floors, floor] : {std::pair{0.3f, 3u}, {2.1f, 5}, {-0.8f, 4}, {-2.2f, 2}, {-2.9f, 1}}) {
    DragFloors(floors);
    EXPECT_EQ(Floor(), floor) << floors;
    // Floors count from 1 and cells from 0. The chosen cell has to lie exactly on the anchor, not
    // merely near it.
    EXPECT_EQ(Parts().floorCells[floor - 1]->object()->AnchoredPosition().y,
              Parts().dragController->targetAnchor->object()->AnchoredPosition().y);
  }
  EXPECT_FALSE(Pressable("Fight") || Pressable("LastBtn"));
  // One press jumps from floor 1 to floor 4, past floor 3, the next to be fought.
  ASSERT_TRUE(Then({"NextBtn", "Fight"}));
  EXPECT_EQ(Floor(), 4u);
  EXPECT_FALSE(HintText().empty()) << "it is locked";
  DragFloors(1);
  ASSERT_TRUE(Then({"NextBtn", "NextBtn"}));
  DragFloors(2);
  EXPECT_EQ(Floor(), 10u);
  EXPECT_TRUE(Parts().m_BuffTipsBG[0]->IsActive());
  EXPECT_FALSE(Pressable("NextBtn") || Pressable("Sweep"));
  TakePictures("tower_top");
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Towers, TheTimedOneIsClimbedByFightAndSweep) {
  ASSERT_TRUE(Go({"Daily", "Timed tower", "Fight"}));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Floor(), 4u);
  ASSERT_TRUE(Then({"Sweep", "sweepButton"}));
  EXPECT_FALSE(Pressable("Sweep again"));
  ASSERT_TRUE(Push("×"));
  EXPECT_EQ(Floor(), 5u);
  EXPECT_EQ(Keys(), 5);

  EXPECT_TRUE(Parts().Chest_RedPoint->IsActive());
  ASSERT_TRUE(Push("Chests"));
  TakePictures("tower_chests");
  ASSERT_TRUE(Push("Claim"));
  EXPECT_TRUE(IsChestTaken(1711));
  EXPECT_FALSE(Pressable("Claim") || Parts().Chest_RedPoint->IsActive());
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Towers, AfterARestartInTheBattleTheSameFloorIsFoughtAgain) {
  ASSERT_TRUE(Go({"Daily", "Timed tower", "Fight", "m_BtnEnterBattle"}));
  ASSERT_TRUE(Reach([] { return !BattleLogicStatic::IsNull(); }) && Rest());
  // A process that has rejoined the battle knows no more than its level.
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.PVEType = Protocol::Normal_Pve;
  lobby.CurTowerId = 0;
  ASSERT_TRUE(End("lose"));
  // Turns false once the lost battle is gone. Without it the wait below could end at once, with
  // the old battle still there.
  const Live<BattleLogicStatic> lost = BattleLogicStatic::Instance();
  ASSERT_TRUE(Push("Fight again"));
  ASSERT_TRUE(Reach([&] { return !lost && !BattleLogicStatic::IsNull(); }) && Rest()) << BoxText();
  // It was cleared above, so the retry itself has to have set the 3 again.
  EXPECT_EQ(lobby.CurTowerId, 3u);
  ASSERT_TRUE(End("win"));
  ASSERT_TRUE(Leave());
  EXPECT_EQ(Floor(), 4u);
  EXPECT_TRUE(AllIsWell());
}

TEST_F(Towers, TheTimedOneCountsDownToSundayAndStartsOver) {
  servers.Do("set_stat('MaxTowerFloor', 7)");
  ASSERT_TRUE(Go({"Daily", "Timed tower"}));
  EXPECT_EQ(Parts().m_tRefreshCountDown->text(), "5 d 14 h");
  Command("clock 2027-03-14 23:00");
  TimeLimitTowerLevelMgr::Instance()->RefreshTower();
  EXPECT_EQ(Parts().m_tRefreshCountDown->text(), "1 h");
  EXPECT_TRUE(OpenTower()->IsInvoking()) << "also exactly on the hour";

  // Eight seconds lead to 00:00:03 on Monday. The 6 days, 23 hours and 59 minutes that are left
  // show as "6 d 24 h", because the hours are rounded up and not carried into a day.
  Command("clock 2027-03-14 23:59:55");
  TimeLimitTowerLevelMgr::Instance()->RefreshTower();
  world.Run(8);
  EXPECT_EQ(Parts().m_tRefreshCountDown->text(), "6 d 24 h");
  EXPECT_EQ(HighestTowerFloor(), 0u);
  EXPECT_TRUE(Parts().floorCells[3]->m_LockImage->IsActiveSelf());
  EXPECT_EQ(Player().GetDBStaticValue(Protocol::CurSweepTowerEventMax), 7);
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_FALSE(TimeLimitTowerLevelMgr::Instance()->IsInvoking());
}

TEST_F(Towers, OfTwoOpenOnesTheOneInFrontCounts) {
  ASSERT_TRUE(Go({"Daily", "Timed tower"}));
  TowerMgr &timed = *TimeLimitTowerLevelMgr::Instance(), &keyed = *TowerLevelMgr::Instance();
  // The third turn asks for a tower that is already open, so the order of opening alone can't give
  // the right answer.
  for (TowerMgr* asked : {&keyed, &timed, &keyed}) {
    asked->Show();
    ASSERT_TRUE(Settle());
    EXPECT_EQ(OpenTower(), asked);
  }
}

TEST_F(Towers, ClearedFloorsCostAKey) {
  // One key is for the sweep and one for the fight. The refused sweep at the start must cost
  // nothing, or the count of 1 below would fail.
  servers.Do("set_stat('TowerKey', 2)");
  ASSERT_TRUE(Go({"Adventure", "Key tower", "Sweep"}));
  EXPECT_EQ(HintText(), LanguageText("WarningSweepRequest"));
  TakePictures("key_tower");
  ASSERT_TRUE(Then({"Chests", "Claim", "×", "LastBtn"}));
  EXPECT_TRUE(IsChestTaken(1701));
  EXPECT_EQ(Floor(), 1u);
  ASSERT_TRUE(Then({"Sweep", "sweepButton", "×"}));
  EXPECT_EQ(Keys(), 1);

  ASSERT_TRUE(Push("Fight"));
  ASSERT_TRUE(Battle());
  EXPECT_EQ(Keys(), 0);
  EXPECT_EQ(HighestTowerFloor(), 2u);
  ASSERT_TRUE(Then({"btnBack", "btnBack", "Adventure", "Key tower", "Fight"}));
  EXPECT_EQ(HintText(), LanguageText("shopnote09"));
  EXPECT_TRUE(AllIsWell());
}

}  // namespace
