/*
 * Checks the single steps by which a change of rank is shown. The fixture loads a small grade
 * table of its own, and Steps writes what RankSteps returns as one string, with a mark, grade,
 * star and place for each step, as in "+4:2#0".
 */
#include "features/pvp/ranked/rank_change.h"

#include "driver.h"
#include "engine/format.h"
#include "tables/ranked_battles.h"
#include "tables/table_texts.h"

namespace {

struct RankChange : testing::Test {
  // Members are built before this body runs, so the table text is already replaced when Load reads
  // it.
  RankChange() { RankStaticDataSingleton::CreateInstance()->Load(); }
  static std::string Steps(RankStanding from, RankStanding to) {
    // Indexed by the value of rankAction, so the order must follow that enum; its first two values
    // share a mark.
    static const char* const names[] = {"=", "=", "+", "-", "up", "down"};
    std::string text;
    for (const RankEffectAction& step : RankSteps(from, to))
      text += Format("{0}{1}:{2}#{3} ", names[size_t(step.rankAction)], step.grade, step.star, step.rank);
    return text;
  }

  // Grade 4 has 3 stars, 5 has 2, 21 has 3 and 22 none.
  static ChangedCells Row(const char* grade, const char* stars) {
    return {{"Grade", grade}, {"Id", grade}, {"Rank", grade}, {"Star", stars}};
  }
  TableTexts texts{
      {"RankInfo.json", RowsLike("RankInfo", {Row("4", "3"), Row("5", "2"), Row("21", "3"), Row("22", "0")})}};
  World world;
};

TEST_F(RankChange, GoesStarByStarAndInTheTopGradesPlaceByPlace) {
  EXPECT_EQ(Steps({4, 1}, {4, 1}), "=4:1#0 ");
  EXPECT_EQ(Steps({4, 1}, {5, 2}), "=4:1#0 +4:2#0 +4:3#0 up5:0#0 +5:1#0 +5:2#0 ");
  EXPECT_EQ(Steps({5, 2}, {4, 1}), "=5:2#0 -5:1#0 -5:0#0 down4:3#0 -4:2#0 -4:1#0 ");
  EXPECT_EQ(Steps({22, 0, 10}, {22, 0, 7}), "=22:0#10 up22:0#9 up22:0#8 up22:0#7 ");
  EXPECT_EQ(Steps({21, 3, 8}, {21, 3, 7}), "=21:3#8 +21:3#7 ");
  // The missing star is gained at the old place 50, and the step into grade 22 goes straight to
  // place 40 instead of counting through the places between.
  EXPECT_EQ(Steps({21, 2, 50}, {22, 0, 40}), "=21:2#50 +21:3#50 up22:0#40 ");
  EXPECT_EQ(Steps({21, 3, 40}, {22, 0, 40}), "=21:3#40 ");
}

}  // namespace
