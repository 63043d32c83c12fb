/*
 * Plants faults in the running game and checks that the visitor, which presses its way through the
 * screens, names them in its report. FaultsOf does this for the lobby: it notes how long the
 * report is, adds a button with the faulty action, lets the visitor wander and returns only the
 * text that was added. Two more tests stand apart: one makes a display go stale by replacing an
 * operation, the other drives the Explorer alone through made-up screens.
 */
#include "soak/visitor.h"

#include <gtest/gtest.h>

#include "account/account_data.h"
#include "driver.h"
#include "engine/button.h"
#include "engine/canvas.h"
#include "engine/patch.h"
#include "engine/rich_text.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "net/protocol/role.h"
#include "ui/hint_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

// The visitor may use nothing in the lobby but one button, behind which a fault is planted.
struct PlantedFaultTest : testing::Test {
  static Object* Area(std::string_view name, Object* parent, Vector2 size) {
    Object* area = MakeArea(name, parent, {}, size);
    // The coloured image keeps the area from being a flaw of its own; the bare portrait planted
    // further down is reported for having no picture.
    area->Get<Image>()->SetColor({0, 0, 0, 1});
    return area;
  }
  std::string FaultsOf(std::function<void()> on_click) {
    visitor.Wander(0);
    // Cutting at this length works because new faults are added at the end of the text.
    const size_t known = visitor.report().FaultsAsText().size();
    Area("planted", UI_LobbyEvent::Instance()->mainRoot, {100, 100})->Add<Button>()->m_click.Add(std::move(on_click));
    // Six steps leave room for several presses, so an action has to expect to run more than once.
    visitor.Wander(6);
    return visitor.report().FaultsAsText().substr(known);
  }
  static bool Has(const std::string& text, std::string_view part) { return text.find(part) != text.npos; }

  Visitor visitor{{.from = {"planted"}}};
};

TEST_F(PlantedFaultTest, NoneWhereAllIsWell) {
  // The typed tag is passed through Literal, which makes it plain text. The same kind of tag
  // without Literal counts as a fault below.
  EXPECT_EQ(FaultsOf([] { HintMgr::Instance()->ShowDebug("Hello, " + Literal(kTypedTag)); }), "");
}

TEST_F(PlantedFaultTest, GoldThatTheServerNeverGaveIsToldWithItsStep) {
  int step = 0;
  const std::string faults = FaultsOf([&] {
    // Only the first press adds gold, and it notes its step so that the report can be checked for
    // exactly that one. The gold changes on the client alone, so it no longer agrees with the
    // server.
    if (step == 0) step = visitor.report().step(), Player().RoleInfo->gold += 7;
  });
  EXPECT_TRUE(Has(faults, "roleInfo/gold: client")) << faults;
  EXPECT_TRUE(Has(faults, std::to_string(step) + ". Lobby: press (planted)")) << faults;
}

TEST_F(PlantedFaultTest, AWaitThatNeverEnds) {
  // Nothing ever ends this wait, since the button only shows it.
  const std::string faults = FaultsOf([] { WaitingResMgr::Instance()->Show(0); });
  EXPECT_TRUE(Has(faults, "the wait for an answer never ends")) << faults;
}

TEST_F(PlantedFaultTest, AScreenWithoutAWayBack) {
  const std::string faults = FaultsOf([] {
    // The area is large enough to cover the lobby, and its button does nothing when pressed.
    Area("trap", UI_LobbyEvent::Instance()->object(), {4000, 4000})->Add<Button>();
  });
  EXPECT_TRUE(Has(faults, "no way leads back to the lobby")) << faults;
}

TEST_F(PlantedFaultTest, ErrorsAndFlawedScreensAreEachToldOnce) {
  const std::string faults = FaultsOf([] {
    Object* lobby = UI_LobbyEvent::Instance()->mainRoot;
    // Each label has a flaw of its own and shares the missing text, which therefore occurs four
    // times per press and must still be told once.
    for (std::string words : {"{0} left", "ClientLang_35", "提示", "<b>Eve says hello"}) {
      Object* label = Object::Make("label", lobby);
      label->SetRect({.position = {0, 200}});
      label->Add<Text>()->SetText(words + LanguageText("NoSuchText"));
    }
    MakeArea("portrait", lobby, {0, 200}, {50, 50});
    DebugOutput::LogError("out of order");
    // The root has no Button, so this call fails; it stands last so that the other flaws are in
    // place by then.
    lobby->Get<Button>()->m_click();
  });
  for (const char* expected : {"unfilled placeholder", "raw language id", "untranslated text", "without Literal",
                               "NoSuchText", "no picture in", "out of order", "found no Button"}) {
    EXPECT_TRUE(Has(faults, expected)) << expected << " isn't in\n" << faults;
    // The first and the last place of the words are the same only if they occur once, however
    // often the button was pressed.
    EXPECT_EQ(faults.find(expected), faults.rfind(expected)) << expected;
  }
}

TEST_F(PlantedFaultTest, APressThatFillsAHiddenScreen) {
  Object* hidden = Object::Make("CanvasBelow");
  hidden->SetRect({});
  hidden->Add<Canvas>();
  hidden->Add<CanvasScaler>();
  auto* text = Object::Make("text", hidden)->Add<Text>();
  // The screen is inactive when the press changes its text, so the player sees no answer. The
  // report names it without the leading "Canvas".
  hidden->SetActive(false);
  const std::string faults = FaultsOf([text] { text->SetText("Here I am"); });
  EXPECT_TRUE(Has(faults, "answered only where it can't be seen, on Below")) << faults;
}

TEST(StaleDisplayTest, IsToldWithWhatANewScreenShows) {
  Visitor visitor{{.from = {"OnMaterialClick"}}};
  std::set<void*> filled;
  const ClassInfo& bar = *FindClass("GameCommonUnit");
  // Each display is filled the first time and then keeps its old figures, because later updates
  // are swallowed. A newly opened screen fills its own display with current ones, and the two
  // disagree.
  ReplaceOperation(bar, "UpdateCurrencyData", [&](void* self, const Values& arguments) {
    return filled.insert(self).second ? CallOriginal(bar, "UpdateCurrencyData", self, arguments) : Value();
  });
  while (visitor.report().faults().empty() && visitor.report().step() < 1000) visitor.Wander(20);
  // The replacement refers to the local set and holds for the whole class, so it has to go before
  // this test ends.
  RestoreOperation(bar, "UpdateCurrencyData");
  const std::string faults = visitor.report().FaultsAsText();
  EXPECT_NE(faults.find("stale texts after"), faults.npos) << faults << visitor.Summary();
}

// Thirty screens in a chain, each with a long list, a way on and a way back.
TEST(ExplorerTest, GetsDeepBeforeItTriesEveryCellAndFindsItsWayHome) {
  constexpr int kDepth = 30;
  // The fixed seed makes each run take the same choices.
  std::mt19937 chance(3);
  Explorer explorer(chance);
  int depth = 0, steps = 0;
  const auto step = [&] {
    const std::string screen = std::to_string(depth);
    List<Option> options{{"on " + screen}, {"back " + screen, "", true}};
    for (int cell = 0; cell < 100; ++cell) options.push_back({"cell " + screen, std::to_string(cell)});
    const size_t chosen = explorer.Choose(options, depth == 0);
    // Option 0 leads one screen deeper and option 1 one back; the cells lead nowhere. The clamp
    // keeps the ends of the chain in place.
    depth = std::clamp(depth + (chosen == 0) - (chosen == 1), 0, kDepth);
    ++steps;
  };
  while (depth < kDepth && steps < 1000) step();
  // One screen alone offers 100 cells, so fewer than 300 steps for thirty screens are possible
  // only if the way on is preferred to trying them all.
  EXPECT_LT(steps, 10 * kDepth);
  explorer.HeadHome();
  for (steps = 0; depth > 0 && steps < 1000;) step();
  // Heading home may waste at most one step per screen: 60 for a depth of 30.
  EXPECT_LE(steps, 2 * kDepth);
}

}  // namespace
