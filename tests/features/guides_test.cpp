// The get-stronger guide and the preview of what opens next.
#include "account/account_data.h"
#include "engine/focus.h"
#include "engine/scroll_view.h"
#include "features/guides/next_system_mgr.h"
#include "features/guides/strengthen_mgr.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "playing.h"

namespace {

struct GuidesTest : Playing {
  // Its rootCanvas is null while the guide is closed, so Entries may be called only while it is
  // open.
  static StrengthenMgr& Guide() { return *StrengthenMgr::Instance(); }
  // The entries that show, by their titles.
  static std::vector<std::string> Entries() {
    std::vector<std::string> titles;
    for (auto* entry : Guide().rootCanvas->object()->AllBelow<StrengthenItemBase>(false))
      titles.push_back(entry->textTitle->text());
    return titles;
  }
};

TEST_F(GuidesTest, AdviceIsSortedByThemeAndEndsWithWhatOpensLater) {
  // Level 9 is just below the guild's level of 10, which puts the guild first among what opens
  // later.
  servers.Do("account.role.level = 9");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("Advice"));
  TakePictures("Advice");
  EXPECT_EQ(Guide().rootCanvas->textHeroHasCount->text(), std::to_string(Player().Heros.size()));
  EXPECT_EQ(Entries(), (std::vector<std::string>{"Adventure", "Daily tasks", "The college", "Time rewards"}));
  ASSERT_TRUE(Push("Power"));
  // Moves the list away from its usual position, so that the next theme is filled from a scrolled
  // state.
  Guide().rootCanvas->strengthenItemContainer->SetVerticalPosition(0);
  ASSERT_TRUE(Push("Cards"));
  EXPECT_EQ(Entries(), (std::vector<std::string>{"Card shop", "Card crafting"}));
  ASSERT_TRUE(Push("Opens later"));
  TakePictures("OpensLater");
  EXPECT_EQ(Entries().front(), "Guild");
  EXPECT_TRUE(Sees("Opens at level 10."));
  // Raises the level in the client alone. Going to Gold and back makes the tab build its entries
  // anew for that level.
  Player().RoleInfo->level = 60;
  ASSERT_TRUE(Push("Gold"));
  ASSERT_TRUE(Push("Opens later"));
  EXPECT_TRUE(Entries().empty());
  EXPECT_TRUE(Sees("Everything is open."));
  ASSERT_TRUE(Push("btnBack"));
  EXPECT_FALSE(Guide().rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

// Whatever opens lies above the guide, which is there again afterwards.
TEST_F(GuidesTest, EveryJumpLeadsSomewhereAndBack) {
  servers.Do("account.role.level = 30");
  ASSERT_TRUE(EnterLobby());
  SkipLessons();
  ASSERT_TRUE(Push("Advice"));
  // The loop walks through a list inside the guide's canvas, so the canvas has to stay alive
  // beneath each screen that a jump opens.
  for (const auto& tab : Guide().rootCanvas->listTabText) {
    const std::string theme = tab->text();
    ASSERT_TRUE(Push(theme));
    // Copied before the first jump; the index of a title also picks the Go button that belongs to
    // it.
    const std::vector<std::string> titles = Entries();
    for (size_t i = 0; i < titles.size(); ++i) {
      SCOPED_TRACE(theme + ": " + titles[i]);
      ASSERT_TRUE(Push("Go", i));
      world.Run(2);
      // The "Opens later" tab tells whether the guide is uncovered: it can't be pressed while
      // another screen lies above.
      EXPECT_FALSE(Pressable("Opens later"));
      // A jump may open several screens on top of each other, so up to three presses are allowed
      // before the guide must be back.
      for (int presses = 0; presses < 3 && !Pressable("Opens later"); ++presses) {
        Press(Key::Escape);
        world.Run(0.5f);
      }
      ASSERT_TRUE(Pressable("Opens later"));
    }
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(GuidesTest, AJumpThatComesTooEarlyNamesTheLevel) {
  servers.Do("account.role.level = 9");
  ASSERT_TRUE(EnterLobby());
  // With the account at level 9, each jump is refused and the hint must name that jump's own
  // level.
  for (auto [jump, level] : {std::pair{15u, "10"}, {16u, "10"}, {19u, "10"}, {22u, "11"}}) {
    Guide().JumpToOther(jump);
    EXPECT_EQ(HintText(), LanguageText("ExpeditionNoLevel", level)) << jump;
  }
  EXPECT_EQ(Complaints(), "");
}

TEST_F(GuidesTest, TheLobbyShowsWhatOpensNext) {
  // Both conditions are unmet at first, the level and the battle level 512, so the text has to
  // name both.
  servers.Do("account.role.level = 1 forget_level(512)");
  ASSERT_TRUE(EnterLobby());
  ASSERT_TRUE(Push("nextSystemBtn"));
  TakePictures("OpensNext");
  EXPECT_TRUE(Sees("Cards"));
  EXPECT_TRUE(Sees("Opens at level 2 and after "));
  for (const char* way_out : {"clostBtn", "confirmBtn", "closeTrigger"}) {
    ASSERT_TRUE(Push(way_out));
    EXPECT_FALSE(UI_LobbyEvent::Instance()->nextSystemPanel->rootCanvas) << way_out;
    // Opened again for the next way out, and after the last one for the Escape below.
    ASSERT_TRUE(Push("nextSystemBtn"));
  }
  Press(Key::Escape);
  Command("clear_level(512)");
  ASSERT_TRUE(LogInAgain());
  ASSERT_TRUE(Push("nextSystemBtn"));
  EXPECT_TRUE(Sees("Opens at level 4."));
  Press(Key::Escape);
  Command("give { exp = 10000000 }");
  EXPECT_FALSE(Pressable("nextSystemBtn"));
  // The button is gone by now, so its handler is called directly: with nothing left to open, it
  // must not show an empty panel.
  UI_LobbyEvent::Instance()->OnForeshowClick();
  EXPECT_FALSE(UI_LobbyEvent::Instance()->nextSystemPanel->rootCanvas);
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
