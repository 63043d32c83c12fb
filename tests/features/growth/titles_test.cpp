/*
 * Wears, replaces and rerolls titles on a hero's detail page and finally takes one into battle.
 * Open shows one hero with a second beside it, so the tests can page between them. Cells are
 * chosen by title id, since their order changes with who wears what. A reroll yields pending
 * values that stay apart from the current ones until they are saved, and the tests compare both
 * sets.
 */
#include "tables/titles.h"
#include "account/account_data.h"
#include "battle/fighting.h"
#include "features/growth/title/title_reset_canvas.h"
#include "features/growth/title/title_system_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/hero_lookups.h"
#include "net/protocol/match.h"

namespace {

constexpr uint32_t kTitled = 1001, kUntitled = 1002;

struct Titles : Playing {
  void Open(const std::string& preparation = "") {
    servers.Do(preparation);
    ASSERT_TRUE(EnterLobby());
    // The second argument is the list that the next and previous buttons walk through.
    UI_DetailPanel::Instance()->Show(OwnedHero(kTitled), {OwnedHero(kTitled), OwnedHero(kUntitled)});
    ASSERT_TRUE(Push("Titles"));
  }
  testing::AssertionResult Choose(uint32_t title) {
    // Skips cells whose m_ShowArea is inactive, as these can't be pressed even if their titleId
    // matches.
    for (auto cell : Owned().rootCanvas->object()->AllBelow<TitleDetailCell>(false))
      if (cell->m_ShowArea->IsActive() && cell->titleId == title) return Push(*cell->m_ShowArea);
    return testing::AssertionFailure() << "no cell shows title " << title;
  }
  static List<uint32_t> Listed() {
    List<uint32_t> ids;
    for (const auto& title : Owned().rootCanvas->m_Details) ids.push_back(title->m_Id);
    return ids;
  }
  static TitleConfigMgr& Owned() { return *TitleConfigMgr::Instance(); }
};

TEST_F(Titles, OneIsWornAndReplacedAfterAQuestion) {
  ASSERT_NO_FATAL_FAILURE(Open());
  ASSERT_TRUE(Choose(5));
  EXPECT_FALSE(Pressable("Wear")) << "Mira isn't awakened";
  ASSERT_TRUE(Choose(2) && Push("Wear"));
  EXPECT_EQ(Owned().GetTitleId(kTitled), 2);
  ASSERT_TRUE(Choose(6) && Push("Wear"));
  EXPECT_TRUE(Sees("Shall the new one take its place?"));
  ASSERT_TRUE(Push("m_GoConfirm"));
  EXPECT_FALSE(Owned().IsEquip(2));
  // The worn title moves to the front and the others keep their order by id.
  EXPECT_EQ(Listed(), (List<uint32_t>{6, 1, 2, 3, 5}));
  TakePictures("Titles");
  ASSERT_TRUE(Push("m_SkillObj"));
  EXPECT_TRUE(Sees("gains 1 armour"));
  TakePictures("TitleSkill");
  Press(Key::Escape);

  ASSERT_TRUE(Push("nextHeroButton"));
  // For the second hero the same title goes last, because someone else is wearing it.
  EXPECT_EQ(Listed().back(), 6u);
  ASSERT_TRUE(Choose(6) && Push("Wear"));
  EXPECT_EQ(HintText(), "A hero wears this title. Take it off first.");
  TakePictures("TitlesOfOthers");
  ASSERT_TRUE(Push("prevHeroButton") && Push("Take off") && Push("Titles"));
  // -1 stands for a hero without a title.
  EXPECT_EQ(Owned().GetTitleId(kTitled), -1);
  EXPECT_TRUE(Pressable("Magic books"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Titles, OnlyASavedRerollChangesTheValues) {
  // Leaves three of item 109, enough for three rerolls: one is thrown away with Escape, two follow
  // below, and the fourth is refused.
  ASSERT_NO_FATAL_FAILURE(Open("pay({ items = { [109] = item_count(109) - 3 } })"));
  const auto before = Owned().GetCurAttr(6);
  ASSERT_TRUE(Choose(6) && Push("Reroll") && Push("RerollBtn"));
  Press(Key::Escape);
  // Closing the screen drops the pending values, so they equal the current ones again.
  EXPECT_EQ(Owned().GetNextAttr(6), before);

  ASSERT_TRUE(Push("Reroll"));
  EXPECT_FALSE(Pressable("Save"));
  ASSERT_TRUE(Push("RerollBtn") && Push("RerollBtn"));
  TakePictures("TitleReset");
  const auto rerolled = Owned().GetNextAttr(6);
  ASSERT_TRUE(Push("RerollBtn"));
  EXPECT_EQ(HintText(), "You lack the items for this.");
  // Neither the rerolls nor the refused one may touch the current values. The refusal also has to
  // keep the pending ones, since Save must still bring in those read above.
  EXPECT_EQ(Owned().GetCurAttr(6), before);
  ASSERT_TRUE(Push("Save"));
  EXPECT_EQ(Owned().GetCurAttr(6), rerolled);
  EXPECT_TRUE(Sees("+" + std::to_string(rerolled[0].m_CurrentValue) + "(+4)"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Titles, ARareOnesRerollCostsDustToo) {
  // 20 dust meets the condition once, but what remains after one reroll doesn't meet it again.
  ASSERT_NO_FATAL_FAILURE(Open("account.role.dust = 20"));
  EXPECT_TRUE(TitleConfigMgr::MeetResetCondition(5));
  ASSERT_TRUE(Choose(5) && Push("Reroll") && Push("RerollBtn"));
  TakePictures("TitleResetDust");
  EXPECT_FALSE(TitleConfigMgr::MeetResetCondition(5)) << "only the dust is missing";
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(Titles, OddOnesBreakNothing) {
  ASSERT_NO_FATAL_FAILURE(Open("account.title_info[2].title_id = 99 account.title_info[1].attrs = nil"));
  ASSERT_TRUE(Choose(1) && Push("Reroll"));
  // Of the three entries, one has the effect id 0 and one has no value. Both must be dropped,
  // leaving only the speed entry.
  Command(
      "send('PuritfTitleRes', { attrs = { { effect_id = 0, value = 1 }, { effect_id = 5 }, { effect_id = 2, value = 1 "
      "} } })");
  EXPECT_EQ(Owned().GetNextAttr(1), (List<TitleAttrValue>{{TitleAttrNum::Speed, 1, 0}}));
  // The title is deleted while its reroll screen is open, so that screen has to close along with
  // it.
  Command("send('UpdateTitleInfoNtf', { opType = 'Delete', title_info = { { title_id = 1 } } })");
  Command("send('UpdateTitleInfoNtf', { opType = 'Create', title_info = { { title_id = 98 } } })");
  EXPECT_FALSE(Owned().GetTitleInfo(1) || Owned().resultCanvas);
  EXPECT_EQ(Complaints(), "");
}

using GrowthInBattle = Fighting;

TEST_F(GrowthInBattle, AHeroFightsWithTitleAndBook) {
  servers.Do("find(account.title_info, 'title_id', 6).hero_id = 1001 account.books[1].equip_hero_Id = 1001");
  ASSERT_TRUE(Fight("battle 511 7"));
  // The hero's place in the team isn't assumed, so all four indices are tried. A fighter may have
  // no title, hence the null check before its id is read.
  EXPECT_TRUE(std::ranges::any_of(std::array{101u, 102u, 103u, 104u}, [](uint32_t index) {
    const auto& title = Fighter(index).m_HeroAttr->title_info;
    return title && title->title_id == 6;
  }));
  EXPECT_TRUE(Play(6));
}

}  // namespace
