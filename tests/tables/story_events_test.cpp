// The phone's chapters, the seasonal event, the quiz and what newcomers are offered.
#include <gtest/gtest.h>

#include "engine/object.h"
#include "engine/world.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "table_texts.h"
#include "tables/fake_facts.h"
#include "tables/load_sequence.h"
#include "tables/mid_autumn.h"
#include "tables/newcomer_welfare.h"
#include "tables/phone_dialogues.h"
#include "tables/quiz.h"

namespace {

// The constructor's body runs after the world member is built, so the clock is added to an
// existing world.
struct StoryEventsTest : testing::Test {
  StoryEventsTest() { clock = Object::Make("time")->Add<TimeMgr>(); }
  // Only the time since 1970 is passed on. Tables that look at the clock while loading need this
  // call before Load.
  void SetTime(DateTime time) { clock->SyncTimeRes(uint64_t(time - DateTime(1970, 1, 1)), 0); }
  World world;
  TimeMgr* clock = nullptr;
};

// Keeps the order of the chapters, which is what most checks below are about.
std::vector<uint32_t> Ids(const PhoneDialogStaticDataSingleton::Chapters& chapters) {
  std::vector<uint32_t> ids;
  for (auto chapter : chapters) ids.push_back(chapter->m_uId);
  return ids;
}

TEST_F(StoryEventsTest, PhoneChaptersStandWhereTheyAreLookedFor) {
  auto row = [](const char* id, const char* type, const char* hero, const char* group, const char* call,
                const char* order, const char* love) {
    return ChangedCells{{"ID", id},       {"Type", type},   {"HeroID", hero},  {"GroupID", group},
                        {"IsCall", call}, {"Order", order}, {"NeedLove", love}};
  };
  std::string chapters =
      RowsLike("PhoneChapterInfo", {row("1", "1", "7", "0", "0", "2", "0"), row("2", "1", "7", "0", "0", "1", "0"),
                                    row("3", "1", "7", "0", "1", "1", "0"), row("4", "1", "0", "5", "0", "9", "0"),
                                    row("5", "2", "0", "5", "0", "3", "0"), row("6", "2", "0", "5", "1", "1", "0"),
                                    row("7", "3", "7", "0", "0", "1", "0"), row("8", "4", "7", "0", "0", "1", "2"),
                                    row("9", "4", "7", "0", "0", "1", "3"), row("10", "4", "7", "0", "0", "0", "2"),
                                    row("11", "7", "7", "0", "1", "2", "0"), row("12", "7", "7", "0", "0", "1", "0")});
  // The last character is the closing bracket of the array, so the row goes in just before it.
  // This holds only while the text ends with the bracket.
  chapters.insert(chapters.size() - 1, R"(, {"ID": 13, "IsOpen": 0})");
  TableTexts texts{
      {"PhoneDialogInfo.json", "[]"},
      {"PhoneSequenceInfo.json", "[]"},
      {"PhoneChoiceInfo.json",
       RowsLike("PhoneChoiceInfo", {{{"Text1", "\"a\""}, {"Text2", "\"\""}, {"Text3", "\"c\""}, {"Sequence3", "33"}}})},
      {"GroupTalkInfo.json", "[]"},
      {"PhoneChapterInfo.json", chapters}};
  PhoneDialogStaticDataSingleton phone;
  phone.Load();
  using List = std::vector<uint32_t>;
  // Chapters of one hero are sorted by their order: 2 has 1 and 1 has 2. Chapter 3 is a call and
  // goes to the list below instead.
  EXPECT_EQ(Ids(phone.GetHeroChapterList(7)), (List{2, 1}));
  EXPECT_EQ(Ids(phone.GetCallChapterList(7)), (List{3}));
  // A chapter without a hero goes by its group, and types 1 and 2 share the list. The call of the
  // group, chapter 6, is not in it.
  EXPECT_EQ(Ids(phone.GetGroupChapterList(5)), (List{5, 4}));
  EXPECT_EQ(Ids(phone.GetHeroFetterChapterList(7)), (List{12}));
  // Calls of types 2 and 7 meet in this list. Both chapters of type 7 also stand in the next one,
  // whether they are calls or not.
  EXPECT_EQ(Ids(phone.m_ListCallFetterChapterData), (List{6, 11}));
  EXPECT_EQ(Ids(phone.m_ListEventQuestionChapterData), (List{12, 11}));
  ASSERT_EQ(phone.GetReplyChapterDic(7).size(), 2u);
  // Replies are grouped by the love they need, here 2 and 3. Within a group they stay as in the
  // file: 10 has the lower order and still follows 8.
  EXPECT_EQ(Ids(phone.GetReplyChapterDic(7).at(2)), (List{8, 10}));
  // Chapter 7 is in none of the lists checked above but can be found by its ID, while the closed
  // 13 is not kept at all.
  EXPECT_TRUE(phone.GetChapterData(7));
  EXPECT_FALSE(phone.GetChapterData(13));
  RowRef<PhoneChoiceStaticData> choice = phone.GetChoiceData(1);
  // The empty second text is skipped together with its sequence, so index 1 holds the third text
  // in one list and its sequence, 33, in the other.
  EXPECT_EQ(choice->m_ListTextList, (::List<std::string>{"a", "c"}));
  EXPECT_EQ(choice->m_ListSequenceIdList[1], 33u);
}

TEST_F(StoryEventsTest, TheSeasonalEventShowsItsChaptersAndGoals) {
  // The event's chapters and goals build on these two tables, so they are loaded before it.
  for (const char* table : {"AchievementStaticDataSingleton", "LevelStaticDataSingleton"}) LoadTable(table);
  MidAutumnActivityStaticDataSingleton event;
  // One second before 2024 the event loads nothing. The clock matters while loading, so moving it
  // later does not fill the tables; LoadForce does.
  SetTime(DateTime(2023, 12, 31, 23, 59, 59));
  event.Load();
  EXPECT_TRUE(event.GetChapterInfo().empty());
  SetTime(DateTime(2024, 1, 1));
  event.Load();
  EXPECT_TRUE(event.GetChapterInfo().empty());  // only the first Load reads the tables
  event.LoadForce();
  std::vector<int32_t> chapters;
  for (auto chapter : event.GetChapterInfo()) chapters.push_back(chapter->m_ChapterID);
  // Chapter 0 is placed behind the others.
  EXPECT_EQ(chapters, (std::vector<int32_t>{1, 2, 0}));

  bool all_cleared = false;
  FakeFacts facts;
  facts.has_cleared_activity = [&](uint32_t) { return all_cleared; };
  uint32_t taken = 0;
  // Rewards count as taken up to and including this index, so raising one number moves the player
  // forward.
  facts.has_taken_event_reward = [&](uint32_t index) { return index <= taken; };
  // This turns true once all is cleared, and only then does the look-up with 2 have a goal.
  EXPECT_FALSE(event.isFinallyLock());
  EXPECT_TRUE(event.GetMidAutumnAchieve(2).empty());
  // The first goal shown is the next one whose reward is not taken. With both taken, the second
  // stays.
  auto shown = [&] { return event.GetMidAutumnAchieve(1).at(0)->m_uiIndex; };
  EXPECT_EQ(shown(), 1u);
  taken = 1;
  EXPECT_EQ(shown(), 2u);
  taken = 2;
  EXPECT_EQ(shown(), 2u);
  all_cleared = true;
  EXPECT_TRUE(event.isFinallyLock());
  EXPECT_EQ(event.GetMidAutumnAchieve(2).size(), 1u);

  // These checks rest on the project's own rows. A number as high as 5 gets the same limit as 2,
  // and a negative one gets none.
  EXPECT_EQ(event.GetLimit(5), event.GetLimit(2));
  EXPECT_FALSE(event.GetLimit(-1));
  // The argument is a place in the ranking and not an ID: place 5 falls into row 4.
  EXPECT_EQ(event.GetRankCfg(5)->m_ID, 4u);
  EXPECT_TRUE(event.IsPersonRank(0));
  EXPECT_FALSE(event.IsPersonRank(3));
}

TEST_F(StoryEventsTest, TheQuizGoesOnWithTheNextSet) {
  QuestionSetStaticDataSingleton sets;
  sets.Load();
  FakeFacts facts;
  // While the player may answer, the set after the rewarded ones is given: 0 rewarded leads to day
  // 1. Otherwise it is the last rewarded one, so 3 stays at day 3. With nothing rewarded, or with
  // three rewarded and a fourth asked for, there is no set and the day reads 0.
  for (auto [rewarded, may_answer, day] : {std::tuple(0u, false, 0u), {0, true, 1}, {3, false, 3}, {3, true, 0}}) {
    // Each lambda keeps its own copy of the number, and any other statistic reads 0, so asking for
    // the wrong one would show.
    facts.statistic = [count = rewarded](uint32_t type) { return type == Protocol::QuestionAwardStep ? count : 0; };
    facts.can_answer_today = [may = may_answer] { return may; };
    RowRef<QuestionSetStaticData> set = sets.GetSetData();
    EXPECT_EQ(set ? set->m_uDay : 0, day) << rewarded << may_answer;
  }
}

TEST_F(StoryEventsTest, NewcomersAreOfferedTheirDays) {
  DateTime created;
  FakeFacts facts;
  facts.player_created = [&] { return created; };
  // The row is filled by hand, so this test needs no table: it starts on 10 January and lasts 7
  // days.
  NewcomerAchieveCfg row{.day = 7, .beginTime = DateTime(2031, 1, 10)};
  struct Case {
    int32_t type;
    DateTime created, now;
    bool offered;
  };
  // Type 1 is for players created at the start or later, type 0 for those created before it. Both
  // may still use the row at midnight on the 17th, seven days after the 10th. For type 1 one
  // second more is too late, and for type 0 the 18th is.
  for (const Case& c : {Case{1, {2031, 1, 10}, {2031, 1, 17}, true},
                        {1, {2031, 1, 10}, {2031, 1, 17, 0, 0, 1}, false},
                        {1, {2031, 1, 9}, {2031, 1, 11}, false},
                        {0, {2031, 1, 9}, {2031, 1, 17}, true},
                        {0, {2031, 1, 9}, {2031, 1, 18}, false},
                        {0, {2031, 1, 10}, {2031, 1, 11}, false}}) {
    row.playType = c.type;
    created = c.created;
    SetTime(c.now);
    EXPECT_EQ(row.meetTime(), c.offered) << c.type << " " << c.created.Format() << " " << c.now.Format();
  }
}

}  // namespace
