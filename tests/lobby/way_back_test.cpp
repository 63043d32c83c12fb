// Screens that are asked for while they lie beneath others, and what is left on the way back from there.
#include "engine/object.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/phone/phone_mgr.h"
#include "features/phone/phone_msg_mgr.h"
#include "features/pve/adventuring.h"
#include "features/pvp/challenge/challenge_battle_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/shop_mgr.h"
#include "features/tasks/task_mgr.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "lobby/currency/power_panel.h"
#include "lobby/ui_lobby_event.h"
#include "ui/items/item_cell.h"
#include "ui/loading_canvas_mgr.h"

namespace {

// Puts screens beneath others, mostly by pressing what a player would press, asks for one of them
// again and then walks home with Escape. Each test ends in ExpectTheLobbyAfterEscape, which fails
// on whatever stays open or keeps its order. WinAllLevels changes the account on the server and is
// called before the lobby is entered.
struct WayBack : Adventuring {
  void WinAllLevels() {
    servers.Do(R"(for _, row in ipairs(rows('LevelInfo')) do
                    if row.BattleType == 0 then clear_level(row.ID, 3) end
                  end
                  account.role.stamina = 100)");
  }
  void ExpectTheLobbyAfterEscape() {
    // The loop stops as soon as the lobby's root shows, not when the list of screens is empty. A
    // screen left above it is thus found by the checks below instead of being closed by further
    // presses.
    for (int press = 0; press < 9 && !UI_LobbyEvent::Instance()->IsRootShow(); ++press) Escape();
    EXPECT_TRUE(Pressable("Heroes")) << "something was left over the lobby";
    EXPECT_EQ(LoadingCanvasMgr::Instance()->GetCanvasOrder(), 0);
    // The list may hold empty entries. The message with the name is only put together when the
    // check fails, so it never touches an empty one.
    for (const auto& screen : LoadingCanvasMgr::Instance()->LoadCanvasList)
      EXPECT_FALSE(screen) << screen->name() << " is still open";
  }
  void Escape() {
    Press(Key::Escape);
    Settle();
    world.Run(0.7f);
  }
  bool PushItem(uint32_t id) {
    // Returns right after the first match, since the click may change what is reachable. The comma
    // hands back the result of Settle, not that of Click.
    for (const auto& target : Reachable())
      if (auto cell = target.object->Get<UI_ItemLobbyShowNew>(); cell && cell->m_uiItemId == id)
        return Click(target.point), Settle();
    return false;
  }
  bool PushHeroNotOwned() {
    // An icon without heroInfo stands for a hero the player lacks. If no such icon is active the
    // result is false, and the calling test stops there.
    for (const auto& icon : PackageMgr::Instance()->packageCanvas->heroIconList)
      if (icon->IsActiveAndEnabled() && !icon->heroInfo) return Push(*icon->object());
    return false;
  }
};

TEST_F(WayBack, AFightFromAboveTeamSelection) {
  WinAllLevels();
  ASSERT_TRUE(EnterLobby());
  PrepareFight({.level = 201});
  // Team selection stays at the bottom while these three open more above it. "Fight" then asks for
  // it again, and its "Enter battle" has to be within reach.
  for (const char* control : {"m_ListTeamSelectHeroIcon", "addFragments", "btnSweep"}) ASSERT_TRUE(Push(control));
  world.Run(3);
  ASSERT_TRUE(Push("Fight"));
  EXPECT_TRUE(Pressable("Enter battle"));
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, APopupLeftUnderTeamSelection) {
  WinAllLevels();
  ASSERT_TRUE(EnterLobby());
  PrepareFight({.level = 201});
  SkipLessons();
  ASSERT_TRUE(Push("Edit team") && PushHeroNotOwned());
  for (const char* control : {"Levels", "Go"}) ASSERT_TRUE(Push(control));
  EXPECT_TRUE(Pressable("Enter battle"));
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, APopupWhoseScreenHasMoved) {
  WinAllLevels();
  ASSERT_TRUE(EnterLobby());
  SkipLessons();
  ASSERT_TRUE(Push("Heroes") && PushHeroNotOwned());
  for (const char* control : {"addFragments", "btnSweep"}) ASSERT_TRUE(Push(control));
  world.Run(3);
  // The popup was opened from the package canvas. "Edit team" asks for that same canvas, which now
  // moves away from the popup it had under it.
  for (const char* control : {"Fight", "Edit team"}) ASSERT_TRUE(Push(control));
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, TheSweepPreviewBeneathTheMap) {
  servers.Do("account.role.stamina = 100");
  ASSERT_TRUE(Go({"Daily", "Timed tower", "Sweep"}));
  // Either item will do; the second is tried only if the first push returns false.
  ASSERT_TRUE(PushItem(101) || PushItem(105));
  ASSERT_TRUE(Push(LanguageText("ComeFromLangSearch")));
  for (const char* way : {"Story, repeated", "Elite story", "btnSweep"}) EXPECT_TRUE(Push(way));
  world.Run(3);
  ASSERT_TRUE(Push("Sweep"));
  EXPECT_TRUE(Pressable("m_ListPreviewItem"));
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, TheHubOverAMode) {
  ASSERT_TRUE(Go({"Arena", "Challenge"}));
  // Asks for the hub directly while the challenge lies over it; the challenge has to stay visible.
  UI_PVPPanelMgr::Instance()->Show(ePvpPanelState::None);
  Settle();
  EXPECT_TRUE(Visible<ChallengeBattleCanvas>());
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, TheRulesBeneathTheTower) {
  WinAllLevels();
  ASSERT_TRUE(Go({"Arena", "Timed modes"}));
  ASSERT_TRUE(Push("rightBtnObj") && Push("Rules"));
  // Leaves with the rules still open, so the next "Rules" asks for a panel that already lies
  // below.
  TaskMgr::Instance()->JumptoOther(1, 0, 0);
  Settle();
  ASSERT_TRUE(Push("Key tower") && Push("Rules"));
  EXPECT_TRUE(Pressable("toggleList"));
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, APageComesToTheFrontWithItsScreen) {
  ASSERT_TRUE(EnterLobby());
  const auto open = [this](auto show) { show(), Settle(); };
  const auto phone = [] { PhoneMgr::Instance()->Show(true, ePhoneState::Hero); };
  const auto shop = [] { ShopMgr::Instance()->Show(true); };
  // The phone is asked for from beneath the bag, then the shop from beneath both, then the phone
  // once more. Its message page has to come along each time, or it would be missing at the end.
  open(shop);
  open(phone);
  open([] { BagMgr::Instance()->Show(); });
  open(phone);
  open(shop);
  open(phone);
  EXPECT_TRUE(Visible<PhoneMsgCanvas>());
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, AGameThatIsCoveredEnds) {
  ASSERT_TRUE(Go({"Daily", "Claw machine", "Start / Grab"}));
  // The bag covers the game in the middle of a grab, and nothing here closes the game by hand.
  BagMgr::Instance()->Show();
  world.Run(0.5f);
  ExpectTheLobbyAfterEscape();
}

TEST_F(WayBack, AnOfferThatLeadsToTheShop) {
  ASSERT_TRUE(EnterLobby());
  PowerPanel::Instance()->ShowGoldPanel();
  world.Run(0.5f);
  ShopMgr::Instance()->Show(true);
  Settle();
  // The panel from the first call still lies under the shop, so this second call has to lift it.
  PowerPanel::Instance()->ShowGoldPanel();
  world.Run(0.5f);
  EXPECT_TRUE(Pressable("Buy for"));
  ExpectTheLobbyAfterEscape();
}

}  // namespace
