/*
 * Checks components that fill a text from tables: by language id, by colour row, and as a
 * countdown, along with small helpers for measuring and colouring. The fixture is the game context
 * itself, so the language texts come from its map and a test can change them between two showings.
 */
#include "ui/text/text_init.h"

#include <gtest/gtest.h>

#include "engine/outline.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "foundation/game_context.h"
#include "log_catcher.h"
#include "ui/text/text_count_down.h"
#include "ui/text/text_helpers.h"

namespace {

struct TextInitTest : testing::Test, GameContext {
  TextInitTest() {
    Install();
    auto& colors = *ColorStaticDataSingleton::CreateInstance();
    colors.Load();
    // Components are added to an inactive object, so their ids can be set before the first showing
    // reads them.
    object->SetActive(false);
  }

  // An id that is not in the map gives an empty text.
  std::string LanguageText(std::string_view id) override { return texts[std::string(id)]; }

  std::map<std::string, std::string> texts{{"Greeting", "Welcome"}, {"ClientLang_47", "Again"}};
  World world;
  Object* object = Object::Make("text");
  Text* text = object->Add<Text>();
};

TEST_F(TextInitTest, TextsFollowTheLanguageEachTimeTheyAreShown) {
  auto* by_id = object->Add<TextInitByLangInfo>();
  by_id->m_strLangInfo = "Greeting";
  object->SetActive(true);
  EXPECT_EQ(text->text(), "Welcome");
  texts.clear();
  object->SetActive(false);
  object->SetActive(true);
  // With no text for the id, this component shows the id itself.
  EXPECT_EQ(text->text(), "Greeting");
  object->Add<ReadLangTable>()->Id = "Greeting";
  object->SetActive(false);
  object->SetActive(true);
  EXPECT_EQ(text->text(), "") << "the later one decides, and shows no id";
}

TEST_F(TextInitTest, AColourRowSetsLettersAndOutline) {
  auto* outline = object->Add<Outline>();
  auto* by_id = object->Add<TextInitByColorInfo>();
  by_id->m_strColorInfo = "Title";
  object->SetActive(true);
  // An empty text between the tags leaves just the colour to compare, as hex digits.
  EXPECT_EQ(HtmlColor::GetColor("", text->color()), "<color=#FFE9B0></color>");
  EXPECT_EQ(HtmlColor::GetColor("", outline->m_color), "<color=#4A2A10></color>");
  EXPECT_EQ(outline->m_distance, (Vector2{2, -2}));

  DebugOutput::m_isShowLog = true;
  LogCatcher log;
  EXPECT_FALSE(by_id->ResolveToVector2("2", ','));
  EXPECT_NE(log.Take().find("Vector2 Convert Error: 2"), std::string::npos);
  // Three parts are reported like one part is, but the first two are still used.
  EXPECT_EQ(by_id->ResolveToVector2("1,2,3", ','), (Vector2{1, 2}));
  EXPECT_NE(log.Take().find("Vector2 Convert Error: 1,2,3"), std::string::npos);
}

TEST_F(TextInitTest, ACountdownKeepsItsFirstEnd) {
  auto* countdown = object->Add<TextCountDown>();
  object->SetActive(true);
  countdown->StartCountDown(text);
  // Keeps the moved end in a variable, since a second start must not set a new one. The half
  // second keeps the seconds shown from depending on how fast the test runs.
  DateTime end = countdown->m_CountDownDateTime = countdown->m_CountDownDateTime - 20.5;
  countdown->StartCountDown(text);
  EXPECT_EQ(countdown->m_CountDownDateTime, end);
  world.Step(0);
  EXPECT_TRUE(text->text().starts_with("3") && text->text().ends_with("s")) << text->text();
  // An hour earlier the end is long past, so the text turns to ClientLang_47 from the map.
  countdown->m_CountDownDateTime = end - 3600;
  world.Step(0);
  EXPECT_EQ(text->text(), "Again");
  EXPECT_FALSE(countdown->isWaitCountDown());
}

TEST(TextHelpers, MeasureCheckAndColour) {
  EXPECT_EQ(ASICIIStatic::CaculateStrLen("ab"), 2);
  // A Chinese character counts as two: 1 + 2 + 2 = 5.
  EXPECT_EQ(ASICIIStatic::CaculateStrLen("a你好"), 5);
  // An empty number passes and ten digits do, but eleven are too many.
  EXPECT_TRUE(InputFieldVerify::VerifyPhone(""));
  EXPECT_TRUE(InputFieldVerify::VerifyPhone("1234567890"));
  EXPECT_FALSE(InputFieldVerify::VerifyPhone("12345678901"));
  EXPECT_EQ(HtmlColor::GetColor("Win", Color{1, 0, 0, 1}), "<color=#FF0000>Win</color>");
  // The {0} has to survive, so that the coloured text can still be filled in later.
  EXPECT_EQ(HtmlColor::GetColor("{0}", "FF0000", 30), "<size=30><color=#FF0000>{0}</color></size>");
}

}  // namespace
