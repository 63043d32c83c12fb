/*
 * Checks what the tables make of their rows: language texts, feature gates, commands, rule notes,
 * banned words, announcements and titles. A test mostly puts its own rows into a TableTexts, loads
 * the table by name with LoadTable and then asks the shared Instance() about them. Questions about
 * the player go to a FakeFacts whose lambdas read the test's local variables, so changing a
 * variable changes the next answer without another load. The instances outlive a single test, so
 * tests that need a table without rows call CreateInstance() first.
 */
#include <gtest/gtest.h>

#include <filesystem>

#include "engine/drop_down.h"
#include "engine/graphic.h"
#include "engine/object.h"
#include "engine/random.h"
#include "engine/tcp.h"
#include "engine/template.h"
#include "engine/world.h"
#include "foundation/debug_output.h"
#include "log_catcher.h"
#include "table_texts.h"
#include "tables/backgrounds.h"
#include "tables/colors.h"
#include "tables/devices.h"
#include "tables/fake_facts.h"
#include "tables/feature_gates.h"
#include "tables/gm_codes.h"
#include "tables/language.h"
#include "tables/load_sequence.h"
#include "tables/login_announcements.h"
#include "tables/names.h"
#include "tables/notices.h"
#include "tables/player_levels.h"
#include "tables/rule_notes.h"
#include "tables/servers.h"
#include "tables/titles.h"

namespace {

// The constructor turns on a static flag, which stays on after the test. Take() hands over what
// was logged since the last call, so a test calls it between steps to keep their messages apart.
struct CoreTablesTest : testing::Test {
  CoreTablesTest() { DebugOutput::m_isShowLog = true; }
  World world;
  LogCatcher log;
};

TEST_F(CoreTablesTest, TextsAreThereFromWhereverTheProgramIsStarted) {
  // The working directory belongs to the whole process and isn't put back, so tests that run later
  // can't count on relative paths either.
  std::filesystem::current_path("/");
  EXPECT_TRUE(ReadTableText("StaticData/LangInfoClient.json"));
}

TEST_F(CoreTablesTest, TextsComeInTheLoadedLanguageWhateverIsChosen) {
  // The two ids stand in different files on purpose: Preload makes only the one from
  // LangInfoClient.json available, and Hello has to wait for the full load.
  TableTexts texts{{"LangInfo.json", R"([{"ID": "Hello", "LangContent_zhCN": "Hi"}])"},
                   {"LangInfoProtocolError.json", "[]"},
                   {"LangInfoClient.json", R"([{"ID": "ClientLang_34", "LangContent_zhCN": "Loading"}])"}};
  auto text = [](const char* id) { return LangStaticDataSingleton::Instance()->GetContent(id); };
  LangStaticDataSingleton::CreateInstance()->Preload();
  EXPECT_EQ(text("ClientLang_34"), "");  // nobody has said which language yet
  EXPECT_EQ(log.Take(), "");

  // Between the empty answer above and "Loading" below come only this component and one step of
  // the world. The texts aren't loaded again, so the rows were there and just the language was
  // lacking.
  Object::Make("manager")->Add<GameDefine>();
  world.Step(0);
  EXPECT_EQ(text("ClientLang_34"), "Loading");
  EXPECT_EQ(text("Hello"), "");
  EXPECT_TRUE(log.Take().ends_with("This ID ( Hello ) is null in LangInfo or LangInfoProtocolError\n"));
  LoadTable("LangStaticDataSingleton");
  // Ids are compared with their case: "clientlang_34" finds nothing and adds an empty string,
  // which leaves "Hi" + "Loading".
  EXPECT_EQ(text("Hello") + text("ClientLang_34") + text("clientlang_34"), "HiLoading");
  // The failed lookup above may have logged something. It's dropped here so that the next Take()
  // tells only of the changed language.
  log.Take();

  // The rows carry just the zhCN column. Choosing another language afterwards still gives "Hi",
  // and the mismatch shows only in the log.
  GameDefine::Instance()->CurLangType = eLangType::en;
  EXPECT_EQ(text("Hello"), "Hi");
  EXPECT_TRUE(log.Take().ends_with(": en error\n"));
}

TEST_F(CoreTablesTest, ARowTranslatesTheFixedTextsOfTemplates) {
  // A fixed text is looked up under "Template:" and the text itself. JSON turns \n in the id into
  // a real line break, while the template below spells it as a backslash and an n, so both
  // spellings have to meet in the same key. The row Poison lacks the prefix and must leave the
  // text "Poison" alone, since that row belongs to code that fills in {0}.
  TableTexts texts{{"LangInfoClient.json", R"([{"ID": "Template:Two\nlines", "LangContent_zhCN": "Zwei Zeilen"},
                                               {"ID": "Template:Cheap", "LangContent_zhCN": "Billig"},
                                               {"ID": "Poison", "LangContent_zhCN": "Takes {0} a turn"}])"}};
  auto sample = Template::Parse(R"(<column><text>Two\nlines</text><text>As written</text><text>Poison</text>
                                     <dropdown options="Cheap|Dear"/></column>)",
                                "Sample.xml");
  std::string shown;
  for (Text* text : sample->original().AllBelow<Text>()) shown += text->text() + ";";
  // Only the beginning is compared, which leaves room for texts that the dropdown brings along
  // after these three.
  EXPECT_TRUE(shown.starts_with("Zwei Zeilen;As written;Poison;")) << shown;
  // The options are split at the bar and translated one by one: Cheap has a row and becomes
  // Billig, Dear has none and stays.
  EXPECT_EQ(sample->original().FirstBelow<DropDown>()->m_options, (List<std::string>{"Billig", "Dear"}));
}

TEST_F(CoreTablesTest, ATextIdMayStandOnceInAllFiles) {
  TableTexts texts{{"LangInfo.json", R"([{"ID": "Hello", "LangContent_zhCN": "Hi"}])"},
                   {"LangInfoProtocolError.json", "[]"},
                   {"LangInfoClient.json", R"([{"ID": "Hello", "LangContent_zhCN": "Hi"}])"}};
  LangStaticDataSingleton::CreateInstance()->Preload();
  // The full load names LangInfoClient.json as the file with the repeated key, so it reads that
  // file after LangInfo.json, although Preload has already read it once.
  EXPECT_EQ(ErrorOf([] { LoadTable("LangStaticDataSingleton"); }),
            "StaticData/LangInfoClient.json, line 1: an earlier row has the key Hello");
  EXPECT_TRUE(log.Take().ends_with(": Hello\n"));
}

TEST_F(CoreTablesTest, TextsThatCantBeReadLeaveThoseAtHand) {
  {
    // The inner block ends the life of these texts before the next TableTexts takes over. The row
    // itself lives on in the table.
    TableTexts texts{{"LangInfoClient.json", R"([{"ID": "ClientLang_35", "LangContent_zhCN": "It can't be read"}])"}};
    LangStaticDataSingleton::CreateInstance()->Preload();
  }
  // The first two files are sound and the third breaks off in the middle of a row. The failed load
  // mustn't replace the rows that Preload left, or the program couldn't even show its message
  // about the failure.
  TableTexts texts{{"LangInfo.json", "[]"}, {"LangInfoProtocolError.json", "[]"}, {"LangInfoClient.json", "[{"}};
  EXPECT_NE(ErrorOf([] { LoadTable("LangStaticDataSingleton"); }), "");
  EXPECT_TRUE(LangStaticDataSingleton::Instance()->m_mapStaticData.Find("ClientLang_35"));
}

TEST_F(CoreTablesTest, PreviewsTheNextFeatureToOpen) {
  uint32_t level = 5;
  bool cleared = false;
  FakeFacts facts;
  // Both lambdas hold references, so the assignments to level and cleared further down take effect
  // at once.
  facts.level = [&] { return level; };
  facts.has_cleared = [&](uint32_t battle) { return battle == 500 && cleared; };
  auto row = [](int id, int limit, int battle) {
    return "{\"ID\": " + std::to_string(id) + ", \"LvLimit\": " + std::to_string(limit) +
           ", \"Level\": " + std::to_string(battle) + R"(, "Name": "", "ResID": ""})";
  };
  // The rows are out of order on purpose. At level 5 the answer has to be row 1 with the limit 10,
  // not row 4, which stands first in the file.
  TableTexts texts{{"NextSystemInfo.json", "[" + row(4, 30, 500) + "," + row(1, 10, 0) + "," + row(2, 20, 0) + "]"},
                   {"UnlockSetInfo.json", R"([{"ID": 2, "Name": "Shop", "OpenLv": 25, "LevelID": 0}])"}};
  LoadTable("NextSystemStaticDataSingleton");
  LoadTable("UnlockSetStaticDataSingleton");
  auto& next = *NextSystemStaticDataSingleton::Instance();
  EXPECT_EQ(next.MaxLv(), 30);
  EXPECT_EQ(next.GetStaticData()->m_uId, 1);
  EXPECT_FALSE(UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType::Shop));
  // Level 25 has passed the limits 10 and 20, so row 4 with 30 comes next. The shop opens at
  // exactly 25, which shows that reaching the level is enough; Team has no row and counts as
  // closed.
  level = 25;
  EXPECT_EQ(next.GetStaticData()->m_uId, 4);
  EXPECT_TRUE(UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType::Shop));
  EXPECT_FALSE(UnlockSetStaticDataSingleton::Instance()->CheckOpenLv(BtnUnlockType::Team));
  // Row 4 also names battle 500. Clearing it ends the preview although level 25 is still below 30,
  // and with no row left the answer is null.
  cleared = true;
  EXPECT_FALSE(next.GetStaticData());
  EXPECT_FALSE(NextSystemStaticDataSingleton::CreateInstance()->GetStaticData());
}

TEST_F(CoreTablesTest, DerivedListsAndSmallRules) {
  const std::string command = R"(, "Note": "n", "Content": "c", "ParameterNote1": "a", "ParameterNote2": "",
                                   "ParameterNote3": "b"})";
  const std::string note = R"({"ID": 1, "Module": 4, "Order": 1, "Title": "t", "MenuName": "m", "Note01": "1",
      "Note02": "2", "Note03": "0", "Note04": "4", "Note05": "0", "Note06": "0", "Note07": "0", "Note08": "0",
      "Note09": "0", "Note10": "10"})";
  // Two of the command rows have nothing but IsOpen. Neither the closed one nor the open one may
  // show up in the lists, which hold one command each below.
  TableTexts texts{
      {"GMCodeInfo.json", R"([{"IsOpen": 1, "InputCount": 2)" + command + R"(, {"IsOpen": 1, "InputCount": 0)" +
                              command + R"(, {"IsOpen": 0}, {"IsOpen": 1}])"},
      {"RuleNoteInfo.json", "[" + note + "]"},
      {"ServerSelectInfo.json",
       R"([{"ID": 2, "Name": "b", "State": 1, "Suggest": 1}, {"ID": 1, "Name": "a", "State": 1},
          {"ID": 3, "Name": "c", "State": 1, "Suggest": null}, {"ID": 4, "Name": "d", "State": 1, "Suggest": "x"}])"},
      {"ColorInfo.json", R"([{"ID": "Red", "Color": "FF0000", "OutlineDistance": "1,-1", "OutlineColor": "000000"}])"},
      {"ProfileIconInfo.json", R"([{"ID": 1, "Order": 1, "ResourceID": "", "Name": "Null", "Type": 1,
          "ComeFromShow": ""}])"},
      {"PlayerExpInfo.json", R"([{"Lv": 1, "Exp": 100, "Stamina": 60, "PetPoint": 0},
          {"Lv": 2, "Exp": 200, "Stamina": 62, "PetPoint": 1}, {"Lv": 3, "Exp": 300, "Stamina": 64, "PetPoint": 1}])"},
      {"LoadingBGInfo.json", R"([{"ID": 7, "Image": "hall"}])"}};

  LoadTable("GMCodeStaticDataSingleton");
  const auto& commands = *GMCodeStaticDataSingleton::Instance();
  ASSERT_EQ(commands.GetHasParaGMDataList().size(), 1);
  // Empty parameter notes are skipped, so "a", "" and "b" give a list of two.
  EXPECT_EQ(commands.GetHasParaGMDataList()[0]->m_sParameterList, (List<std::string>{"a", "b"}));
  EXPECT_EQ(commands.GetNotParaGMDataList().size(), 1);

  LoadTable("RuleNoteStaticDataSingleton");
  const auto& notes = *RuleNoteStaticDataSingleton::Instance();
  // A note that is exactly "0" means no note. "10" contains a zero and has to stay.
  EXPECT_EQ(notes.GetDataList(eRuleNoteModule::Guild)[0]->m_ListNote, (List<std::string>{"1", "2", "4", "10"}));
  EXPECT_TRUE(notes.GetDataList(eRuleNoteModule::Tower).empty());
  log.Take();

  LoadTable("ServerSelectStaticDataSingleton");
  EXPECT_EQ(ServerSelectStaticDataSingleton::Instance()->GetShowServerList()[0]->m_Suggest, 1);
  std::string errors = log.Take();
  // Three rows have no number under Suggest: one lacks the column, one has null and one has "x".
  // Together they may log two lines, and the load still goes through.
  EXPECT_EQ(std::ranges::count(errors, '\n'), 2) << errors;

  // Loading twice has to replace the rows. Keeping the old ones would make Red a repeated key or
  // leave two rows.
  for (int run = 0; run < 2; ++run) LoadTable("ColorStaticDataSingleton");
  EXPECT_EQ(ColorStaticDataSingleton::Instance()->m_mapStaticData.size(), 1);
  EXPECT_EQ(ColorStaticDataSingleton::Instance()->GetColorData("Red")->m_Color, "FF0000");

  LoadTable("ProfileIconStaticDataSingleton");
  // The word "Null" in the Name column is read as an empty name.
  EXPECT_EQ(ProfileIconStaticDataSingleton::Instance()->GetStaticData(1)->m_strName, "");

  LoadTable("PlayerExpStaticDataSingleton");
  const auto& levels = *PlayerExpStaticDataSingleton::Instance();
  // 150 is past the 100 of level 1 and gives 2. 500 is more than any row asks for and gives the
  // last level, never one without a row; a table without rows gives 0.
  EXPECT_EQ(levels.CalcLevel(150), 2);
  EXPECT_EQ(levels.CalcLevel(500), 3);
  EXPECT_EQ(PlayerExpStaticDataSingleton::CreateInstance()->CalcLevel(500), 0);

  LoadTable("RandomLoadBgStaticDataSingleton");
  EXPECT_EQ(RandomLoadBgStaticDataSingleton::Instance()->GetRandomBackground(), "hall");
  EXPECT_EQ(RandomNameDataSingleton::Instance()->GetName(), "NoName");
}

TEST_F(CoreTablesTest, BannedWordsAreFoundAndMaskedTheLongestFirst) {
  auto load = [](const char* words) {
    TableTexts texts{{"BanWord.txt", words}};
    LoadTable("DirtyWordStaticDataSingleton");
    return DirtyWordStaticDataSingleton::Instance();
  };
  // Each word ends with two asterisks, the last one too. A piece without them isn't taken, which
  // is why the list "bad" at the end bans nothing.
  auto* words = load("bad**badger**한국**");
  // Length counts characters, not bytes: the Korean word takes six bytes in UTF-8 but stands
  // behind "bad" with its two characters. The order matters for masking, since "bad" before
  // "badger" would leave "***ger".
  EXPECT_EQ(words->m_ListStaticData, (List<std::string>{"badger", "bad", "한국"}));
  EXPECT_TRUE(words->CheckDirtyWord("not so bad"));
  EXPECT_FALSE(words->CheckDirtyWord("BAD"));
  EXPECT_EQ(words->ConvertDirtyWord("a badger, bad 한국"), "a ******, *** **");
  EXPECT_FALSE(load("bad")->CheckDirtyWord("bad"));
}

TEST_F(CoreTablesTest, AnnouncementBodiesAreFetchedOnceTheyAreWanted) {
  TcpListener listener;
  FakeFacts facts;
  // The address points to the listener above, so the fetch goes through a real socket without
  // leaving the machine.
  facts.storage_url = [&] { return "http://127.0.0.1:" + std::to_string(listener.port()); };
  facts.announcements = [] {
    return std::string(R"([{"ID": 1, "StartTime": "0", "EndTime": "0", "NoticeAddress": "notes/1.txt"},
                           {"ID": 2, "StartTime": "0", "EndTime": "0", "Title": "Hi", "SubTitle": "Short"}])");
  };
  LoadTable("LoginAnnounceInfoStaticDataSingleton");
  auto& announcements = *LoginAnnounceInfoStaticDataSingleton::Instance();
  RowRef<LoginAnnounceInfoStaticData> row = announcements.GetStaticData(1);
  EXPECT_EQ(row->m_SubTitle, "NoTitle");
  EXPECT_EQ(announcements.GetStaticData(2)->m_SubTitle, "Short");
  // Row 2 names no address, so asking for its body gives an empty string and must not start a
  // fetch.
  EXPECT_EQ(announcements.GetStaticData(2)->m_fileContent(), "");
  EXPECT_FALSE(announcements.GetStaticData(2)->IsFetching());

  // The first call to m_fileContent starts the fetch and returns at once with nothing. The loop
  // then plays the server until the row stops fetching, and the call at the end reads the result.
  auto answer = [&](const char* text) {
    EXPECT_EQ(row->m_fileContent(), "");
    std::optional<TcpSocket> caller;
    // Client and server share this thread, so each round looks for a connection, answers what has
    // arrived and steps the world to move the client on. The limit makes a stuck fetch fail the
    // test instead of hanging it.
    for (int i = 0; i < 1'000'000 && row->IsFetching(); ++i) {
      if (!caller) caller = listener.Accept();
      char buffer[1000];
      if (caller && caller->CanRead() && caller->Read(buffer)) caller->Write(text);
      world.Step(0);
    }
    return row->m_fileContent();
  };
  // The body of a 404 must not pass for the announcement. The failure isn't final either: the next
  // line asks the same row again and gets its text.
  EXPECT_EQ(answer("HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\noops"), "");
  EXPECT_EQ(answer("HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\nhello"), "hello");

  // A server may answer with a web page instead of JSON. The load reports that and keeps the two
  // rows it had.
  facts.announcements = [] { return std::string("<html>"); };
  EXPECT_NE(ErrorOf([&] { announcements.Load(); }), "");
  EXPECT_EQ(announcements.m_mapStaticData.size(), 2);
}

TEST_F(CoreTablesTest, TitlesAskForWhatAHeroIs) {
  LoadTable("HeroStaticDataSingleton");  // 1001 is a red woman of rarity 3
  bool awakened = false;
  FakeFacts facts;
  facts.has_awakened = [&](uint32_t hero) { return hero == 1001 && awakened; };
  struct Case {
    uint32_t type;
    List<uint32_t> ids;
    uint32_t awaken;
    bool can;
  };
  // The ids list what is accepted, and one match will do: for type 4, {3, 4} takes in the hero's
  // rarity 3. Type 0 needs no list, and the unknown type 6 is refused even though its list has
  // 1001. An awaken of 1 asks for an awakened hero on top, so the same type 4 case fails here and
  // passes once awakened is set.
  for (const Case& c : {Case{0, {}, 0, true}, Case{1, {1}, 0, true}, Case{1, {2}, 0, false}, Case{3, {2}, 0, true},
                        Case{4, {3, 4}, 0, true}, Case{4, {3, 4}, 1, false}, Case{5, {1002}, 0, false},
                        Case{6, {0, 1, 2, 3, 1001}, 0, false}})
    EXPECT_EQ(TitleDetailCfg::IsCanEquip(1001, c.type, c.ids, c.awaken), c.can) << c.type;
  awakened = true;
  EXPECT_TRUE(TitleDetailCfg::IsCanEquip(1001, 4, {3, 4}, 1));
  EXPECT_FALSE(TitleDetailCfg::IsCanEquip(999, 4, {3, 4}, 0));
}

}  // namespace
