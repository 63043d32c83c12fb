// A visitor who opens and closes everything that the lobby leads to, in several orders, and finds it as it was.
#include <random>

#include "engine/focus.h"
#include "engine/format.h"
#include "features/activities/capsules/egg_rotato_mgr.h"
#include "features/growth/bag/bag_mgr.h"
#include "features/item_sources/get_item_panel.h"
#include "features/phone/handbook/pokedex_mgr.h"
#include "features/pve/daily/daily_event_mgr.h"
#include "features/pve/side_stories/branch_line_mgr.h"
#include "features/pve/towers/tower_mgrs.h"
#include "features/pvp/leaderboards/lead_board_mgr.h"
#include "features/rules/common_rule_panel.h"
#include "features/settings/config_mgr.h"
#include "features/settings/quality_mgr.h"
#include "features/shop/recharge/buy_diamond_mgr.h"
#include "features/shop/recharge/first_charge_mgr.h"
#include "features/shop/recharge/offers.h"
#include "features/shop/recharge/vip_mgr.h"
#include "features/tasks/achievement_mgr.h"
#include "features/tasks/task_mgr.h"
#include "lobby/bill_board_panel.h"
#include "lobby/currency/power_panel.h"
#include "lobby/currency/recover_panels.h"
#include "lobby/quiet_lobby.h"
#include "lobby/ui_advertisement_panel.h"
#include "lobby/ui_lobby_event.h"
#include "ui/dialogue/dialog_canvas.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/hint_mgr.h"
#include "ui/items/tips_mgr.h"
#include "ui/web/uni_web_mgr.h"

namespace {

// Opens the lobby's screens by its buttons and by calls to their managers, and compares a textual
// snapshot of what is open before and after. The fixture takes that snapshot once the quiet lobby
// stands; the tests that open screens close them through Leave or the back key and expect the same
// text again. Two further tests only follow the focus of the keyboard. Orders are shuffled from a
// fixed seed, so a failing order can be run again.
constexpr uint32_t kManual = 101;

struct VisitorTest : QuietLobby {
  void SetUp() override {
    // A failed ASSERT in the base only returns from the base's SetUp. Without this wrapper the
    // snapshot would then be taken of a lobby that was never reached.
    ASSERT_NO_FATAL_FAILURE(QuietLobby::SetUp());
    as_it_was = State();
  }

  static UI_LobbyEvent& Lobby() { return *UI_LobbyEvent::Instance(); }
  // The stack of screens, and those that are seen.
  std::string State() {
    // The order counters are part of the text, so a screen that goes without giving its order back
    // is noticed even when nothing of it is seen.
    const LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
    return Format("order {0}, full {1}, lobby {2}:{3}", screens.canvasOrder, screens.fullscreenOrder,
                  Lobby().IsRootShow(), Seen());
  }
  std::string Seen() {
    std::string seen;
    // Canvases with a CanvasHint are left out, so a hint doesn't count as an opened screen. The
    // test of the buttons relies on this to tell the two apart.
    for (Object* root : world.roots())
      for (Canvas* canvas : root->AllBelow<Canvas>(false))
        if (!canvas->Get<CanvasHint>()) seen += " " + canvas->name();
    return seen;
  }
  // With the back key; these don't take it.
  void Leave(const std::string& name) {
    // The name is either that of a Visit below or a button's title. One that isn't listed falls
    // through to Escape, so renaming a visit can change how it is closed.
    if (name == "Help")
      Click(*Visible<UniWebCanvas>()->m_CloseButton);
    else if (name == "Dialogue")
      Visible<DialogCanvas>()->Skip();
    else if (name == "Quality")
      Click(*Visible<QualityCanvas>());
    else if (name == "Quit")
      Click(*EscQuit::box->m_GoCancel);
    else
      Press(Key::Escape);
    world.Run(0.5f);
  }
  // Those of its menus and bars.
  std::vector<Button*> Buttons() {
    std::vector<Button*> buttons = Lobby().mainRoot->AllBelow<Button>(false);
    // The three names are dropped whether enabled or not, while a currencyItemList stays in as
    // long as its button is enabled.
    std::erase_if(buttons, [](Button* button) {
      const bool only_shows = !button->IsEnabled() && button->name() == "currencyItemList";
      const bool changes = std::ranges::count(std::array{"claimButton", "heroImage", "Banner"}, button->name());
      return only_shows || changes;
    });
    return buttons;
  }
  // The title serves the traces and also Leave: a button whose first text is "Help" is left by the
  // web canvas's close button. Without a text the object's name stands in.
  static std::string TitleOf(const Button& button) {
    auto title = button.object()->FirstBelow<Text>();
    return title ? title->text() : button.name();
  }

  std::string as_it_was;
  // Each test gets a fixture of its own and so starts from the same seed, whether it runs alone or
  // after others.
  std::mt19937 chance{7};
};

TEST_F(VisitorTest, EveryButtonOpensSomethingOrSaysWhyNot) {
  std::vector<Button*> buttons = Buttons();
  // With an empty list the loops below would pass without a single click.
  ASSERT_GT(buttons.size(), 30u);
  // The shuffle stands in the loop's step, so the first round keeps the order in which the buttons
  // were found and the next two are mixed.
  for (int round = 0; round < 3; ++round, std::ranges::shuffle(buttons, chance))
    for (Button* button : buttons) {
      SCOPED_TRACE(TitleOf(*button));
      Click(*button);
      world.Run(0.5f);
      // An unchanged state is accepted only together with a hint; a changed one has to be undone
      // before the next button.
      if (State() == as_it_was)
        EXPECT_NE(HintText(), "");
      else
        Leave(TitleOf(*button));
      world.Run(3);
      // Fatal, since a leftover screen would falsify the result of each button after it.
      ASSERT_EQ(State(), as_it_was);
    }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(VisitorTest, TheKeyboardReachesEveryButton) {
  std::set<Object*> reached;
  // Sixty presses have to cover the whole round of the focus, so the number must grow if the lobby
  // gets more stops than that.
  for (int step = 0; step < 60; ++step) {
    Press(Key::Tab);
    reached.insert(Focus::Selected());
  }
  for (Button* button : Buttons())
    EXPECT_TRUE(reached.contains(button->object()) || !button->IsEnabled()) << TitleOf(*button);
}

TEST_F(VisitorTest, TheArrowsLeadToEveryButton) {
  Press(Key::Tab);
  std::vector<Object*> reached{Focus::Selected()};
  // The list grows while it is walked, hence the index instead of an iterator. Each newly focused
  // object is appended once and later tried with all four arrows itself, until no new one turns
  // up.
  for (size_t next = 0; next < reached.size(); ++next)
    for (Key key : {Key::Left, Key::Right, Key::Up, Key::Down}) {
      // The press before may have moved the focus: if Left led from A to B, Right would otherwise
      // start at B.
      Focus::Select(reached[next]);
      Press(key);
      if (!std::ranges::count(reached, Focus::Selected())) reached.push_back(Focus::Selected());
    }
  for (Button* button : Buttons())
    EXPECT_TRUE(std::ranges::count(reached, button->object()) || !button->IsEnabled()) << TitleOf(*button);
}

// As when an item in a screen tells where it comes from, and the way leads back to a screen below.
TEST_F(VisitorTest, AScreenThatLiesBelowComesToTheFrontWhenItIsAskedFor) {
  const LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
  auto expect_in_turn = [&](const std::string& name, const std::function<void()>& open) {
    SCOPED_TRACE(name);
    open();
    world.Run(1);
    ASSERT_FALSE(screens.rootObjectList.empty());
    const std::string asked = screens.rootObjectList.back()->name();
    // The bag is the cover. The second open has to bring the asked screen back to the end of the
    // list.
    BagMgr::Instance()->Show();
    world.Run(0.5f);
    open();
    world.Run(1);
    EXPECT_EQ(screens.rootObjectList.back()->name(), asked);
    EXPECT_TRUE(screens.rootObjectList.back()->IsActive());
    // The limit keeps a screen that ignores Escape from looping forever; it then fails the
    // comparison of the states.
    for (int height = 0; height < 9 && !screens.rootObjectList.empty(); ++height) {
      Press(Key::Escape);
      world.Run(0.5f);
    }
    EXPECT_EQ(State(), as_it_was);
  };
  for (uint32_t jump : {1, 2, 6, 7, 9, 10, 12, 13, 14, 15, 16, 17, 18})
    expect_in_turn(Format("jump {0}", jump), [jump] { TaskMgr::Instance()->JumptoOther(jump, 1, 0); });
  expect_in_turn("side stories", [] { BranchLineMgr::Instance()->Show(); });
  expect_in_turn("weekday battles", [] { DailyEventMgr::Instance()->Show(); });
  expect_in_turn("tower", [] { TimeLimitTowerLevelMgr::Instance()->Show(); });
  expect_in_turn("leaderboards", [] { LeadBoardMgr::Instance()->Show(true, 1); });
  expect_in_turn("handbook", [] { PokedexMgr::Instance()->Show(); });
  expect_in_turn("capsules", [] { EggRotatoMgr::Instance()->Show(); });
  expect_in_turn("tasks", [] { TaskMgr::Instance()->ShowPanel(eTaskType::Daily); });
  expect_in_turn("achievements", [] { AchievementPanel::Instance()->LoadCanvas(true); });
  EXPECT_EQ(Complaints(), "");
}

TEST_F(VisitorTest, ScreensOverOneAnotherCloseInTurn) {
  struct Visit {
    const char* name;
    void (*open)();
    int height = 0;  // some lie above all that have a lower one, whichever opened first
  };
  // The openers are plain function pointers, so their lambdas can't capture anything. A name must
  // be known to Leave, or its screen must close with Escape.
  std::vector<Visit> visits = {
      {"Gold", [] { PowerPanel::Instance()->ShowGoldPanel(); }},
      {"StaminaCountdown", [] { StaminaRecoverPanel::Instance()->Show(true); }},
      {"KeyCountdown", [] { TowerRecoverPanel::Instance()->Show(true); }},
      {"CoinCountdown", [] { ActivityCoinRecoverPanel::Instance()->Show(true); }},
      {"Tip", [] { TipsMgr::Instance()->ShowItem(30); }},
      {"Sources", [] { GetItemPanel::Instance()->ShowPanel(kManual, 20); }},
      {"Rules", [] { UI_CommonRulePanel::Instance()->Show(eRuleNoteModule::PVP_Rank); }},
      {"Help", [] { Lobby().object()->FirstBelow<OpenUniWeb>()->OnButtonClick(); }},
      {"Dialogue", [] { DialogMgr::Instance()->Show(1, nullptr, false); }},
      {"Advertisement", [] { UI_AdvertisementPanel::Instance()->Show(); }},
      {"Vip", [] { VipMgr::Instance()->Show(); }},
      {"Recharge", [] { BuyDiamondMgr::Instance()->ShowPanel(); }},
      {"FirstGift", [] { FirstChargeMgr::Instance()->ShowPanel(); }},
      {"Offer", [] { PushGiftMgr::Instance()->Show(); }},
      {"BillBoard", [] { BillBoardPanel::Instance()->Show(false); }, 1},
      {"Settings", [] { ConfigMgr::Instance()->ShowPanel(); }, 2},
      {"Quality", [] { QualityMgr::Instance()->Show(true); }, 3},
      {"Quit", [] { EscQuit::Quit(); }, 4},
  };
  auto visit = [&](std::span<Visit> some, bool takes_pictures) {
    // Higher ones go last, so that closing in reverse meets the topmost first. The sort is stable
    // and keeps the shuffled order among equal heights.
    std::ranges::stable_sort(some, {}, &Visit::height);
    std::vector<std::string> below;
    for (const Visit& next : some) {
      // Entry i holds what was seen just before screen i opened, which is what must be seen again
      // once it is closed.
      below.push_back(Seen());
      next.open();
      world.Run(1);
      ASSERT_NE(Seen(), below.back()) << next.name;
      if (takes_pictures) TakePictures(next.name);
    }
    // Testing before the decrement lets the unsigned index end at 0: three screens give 2, 1, 0.
    for (size_t i = some.size(); i-- > 0;) {
      Leave(some[i].name);
      ASSERT_EQ(Seen(), below[i]) << "after " << some[i].name;
    }
    ASSERT_EQ(State(), as_it_was);
  };
  for (size_t depth : {1, 2, 3, 5, 18}) {
    std::ranges::shuffle(visits, chance);
    // An ASSERT in the lambda leaves only the lambda, so HasFailure stops the remaining groups. A
    // last group may be shorter: depth 5 splits the 18 visits into 5, 5, 5 and 3.
    for (size_t first = 0; first < visits.size() && !HasFailure(); first += depth)
      visit(std::span(visits).subspan(first, std::min(depth, visits.size() - first)), depth == 1);
  }
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
