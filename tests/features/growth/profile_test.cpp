/*
 * Exercises the player's card and what opens from it: icons and frames, renaming, gift codes,
 * other players' cards, the experience bubble and the lobby's tags. Most steps go through visible
 * controls, and a few call a panel directly where no button leads to the case. Item counts are set
 * before login so that a test knows exactly how often an action can be paid for. Names with markup
 * in them are used on purpose, since they must appear as typed.
 */
#include "account/account_data.h"
#include "engine/rich_text.h"
#include "engine/sprite.h"
#include "features/growth/profile/common_panel.h"
#include "features/growth/profile/icon_select_panel.h"
#include "features/growth/profile/profile_panel.h"
#include "features/growth/profile/tag_set_unit.h"
#include "playing.h"
#include "tables/names.h"
#include "ui/icons/head_icon.h"

namespace {

struct Profile : Playing {
  void OpenCard() {
    ASSERT_TRUE(EnterLobby());
    ASSERT_TRUE(Push("headIcon"));
  }
  static UI_ProfilePanel& Card() { return *UI_ProfilePanel::Instance(); }
  // Dereferences the table row, so the id must exist there.
  static Ref<Sprite> Picture(uint32_t id) { return ProfilePicture(*ProfileIconRow(id)); }
};

TEST_F(Profile, AnotherIconAndFrameShowOnCardAndLobbyAtOnce) {
  ASSERT_NO_FATAL_FAILURE(OpenCard());
  TakePictures("Profile");
  ASSERT_TRUE(Push("Icon"));
  EXPECT_TRUE(Sees("In use"));
  EXPECT_FALSE(Pressable("m_SelectBtn"));
  // This is a reference into the open panel and must not be used after Use has closed it.
  const auto& rows = Visible<UI_IconSelectPanel>()->ProfileIconList;
  // Unlocked rows must all come before the locked ones; the order within either group is left
  // open.
  EXPECT_TRUE(std::ranges::is_partitioned(rows, [](const auto& row) { return Player().GetIconUnlock(row->m_uiID); }));
  ASSERT_TRUE(Push("Mischief"));
  EXPECT_TRUE(Sees("Use the item"));
  EXPECT_FALSE(Pressable("m_SelectBtn"));
  TakePictures("HeadIcon");
  ASSERT_TRUE(Push("Torben"));
  ASSERT_TRUE(Push("Use"));
  EXPECT_FALSE(Visible<UI_IconSelectPanel>());

  ASSERT_TRUE(Push("Frame"));
  EXPECT_TRUE(Sees("Worn"));
  ASSERT_TRUE(Push("Silver laurel"));
  TakePictures("HeadFrame");
  ASSERT_TRUE(Push("Wear"));
  EXPECT_FALSE(Visible<UI_IconSelectPanel>());
  // The card and the lobby each have a head of their own, and both must follow the change without
  // being reopened.
  for (const auto& head : {Card().m_HeadIcon, UI_Profile::Instance()->headIcon}) {
    EXPECT_EQ(head->mIcon->sprite(), Picture(2));
    EXPECT_EQ(head->mIconFrame->sprite(), Picture(102));
  }
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Profile, EachIconAndFrameIsListedOnceAlsoAfterTheAccountHasChanged) {
  ASSERT_NO_FATAL_FAILURE(OpenCard());
  // Both buttons open the same panel class, and the row's type, 1 or 2, decides what belongs in
  // it.
  for (const auto& [button, type] : {std::pair("Icon", 1u), {"Frame", 2u}}) {
    ASSERT_TRUE(Push(button));
    // Changes the account while the panel is open. A redraw that added cells without removing the
    // old ones would list each id twice.
    Command("give stamina 1");
    UI_IconSelectPanel& panel = *Visible<UI_IconSelectPanel>();
    std::vector<uint32_t> listed;
    for (IconChoice* cell : panel.object()->AllBelow<IconChoice>(false)) {
      listed.push_back(cell->id);
      EXPECT_EQ(cell->object()->name(), std::to_string(cell->id));
    }
    std::vector<uint32_t> all;
    for (const auto& row : panel.ProfileIconList)
      if (row->m_uiType == type) all.push_back(row->m_uiID);
    // Comparing whole vectors catches missing ids, duplicates and a wrong order at once.
    EXPECT_EQ(listed, all);
    Press(Key::Escape);
  }
}

TEST_F(Profile, ARenameCostsANameCard) {
  // Leaves exactly one name card: with 4 held, 3 are paid. The refused name "x" must not use it
  // up, or the rename after it would fail.
  servers.Do("pay({ items = { [151] = item_count(151) - 1 } })");
  ASSERT_NO_FATAL_FAILURE(OpenCard());
  ASSERT_TRUE(Push("Rename"));
  EXPECT_FALSE(Pressable("Confirm"));
  ASSERT_TRUE(TypeInto("m_InputField", "x"));
  TakePictures("ChangeName");
  ASSERT_TRUE(Push("Confirm"));
  EXPECT_EQ(HintText(), "This name isn't allowed.");
  ASSERT_TRUE(TypeInto("m_InputField", "<b>Kit"));
  ASSERT_TRUE(Push("Confirm"));
  // The name has to survive WithoutTags with its "<b>", so it must be shown as text and not taken
  // as markup.
  EXPECT_EQ(WithoutTags(Card().m_TextName->text()), "<b>Kit");

  ASSERT_TRUE(Push("Rename"));
  ASSERT_TRUE(TypeInto("m_InputField", "Kat"));
  // The only card is spent, so even an acceptable name can't be confirmed.
  EXPECT_FALSE(Pressable("Confirm"));
  CommonPanel::Instance()->LoadChangeNameCanvas(false);
  Card().OnCancelClick();
  EXPECT_TRUE(Sees("<b>Kit"));
  EXPECT_TRUE(MatchesFreshLogin());
  EXPECT_EQ(Complaints(), "");
}

TEST_F(Profile, AGiftCodeIsRedeemedOnce) {
  ASSERT_NO_FATAL_FAILURE(OpenCard());
  const auto diamonds = Player().RoleInfo->diamond;
  ASSERT_TRUE(Push("Gift code"));
  ASSERT_TRUE(Push("Redeem"));
  EXPECT_EQ(HintText(), "Please enter a code.");
  ASSERT_TRUE(TypeInto("inputCode", "welcome"));
  ASSERT_TRUE(Push("Redeem"));
  EXPECT_TRUE(Sees("Name card"));
  TakePictures("GiftCode");
  // Nothing is typed in between, so this sends "welcome" a second time. The diamonds must have
  // grown by 50 once, not by 100.
  ASSERT_TRUE(Push("Redeem"));
  EXPECT_EQ(HintText(), "You have redeemed this code already.");
  EXPECT_EQ(Player().RoleInfo->diamond, diamonds + 50);
  EXPECT_TRUE(MatchesFreshLogin());
}

TEST_F(Profile, AnotherPlayersCardOffersNothingButClosing) {
  ASSERT_TRUE(EnterLobby());
  // The id is 4294967298, and the card is expected to show just its lower 32 bits, which are 2.
  CommonPanel::Instance()->LoadOtherProfileCanvas((1ull << 32) + 2, "<i>Ann", 3, 103, 31, 700, "<b>Owls", true);
  world.Run(0.5f);
  EXPECT_EQ(Card().m_TextUID->text(), "2");
  for (const char* words : {"<i>Ann", "<b>Owls", "LV.31"}) EXPECT_TRUE(Sees(words));
  for (const char* control : {"Icon", "Rename", "Gift code", "m_HeadIcon"}) EXPECT_FALSE(Pressable(control));
  TakePictures("OtherProfile");
}

TEST_F(Profile, ExperienceShowsBelowTheHighestLevel) {
  ASSERT_TRUE(EnterLobby());
  const auto& bubble = UI_Profile::Instance()->expObj;
  ASSERT_TRUE(Push("Experience"));
  EXPECT_TRUE(bubble->IsActive());
  TakePictures("LobbyCorner");
  // The bubble goes away by itself within five seconds.
  world.Run(5);
  EXPECT_FALSE(bubble->IsActive());

  // Set in the client alone, which is why this test doesn't compare itself with a fresh login. At
  // 40 the bubble stays hidden and the card shows objMaxLv in place of the slider.
  Player().RoleInfo->level = 40;
  ASSERT_TRUE(Push("Experience"));
  EXPECT_FALSE(bubble->IsActive());
  ASSERT_TRUE(Push("headIcon"));
  EXPECT_TRUE(Card().objMaxLv->IsActive());
  EXPECT_FALSE(Card().m_ObjSliderFill->IsActive());
}

TEST_F(Profile, TagsShowWithinTheirLevelsDatesAndHours) {
  ASSERT_TRUE(EnterLobby());
  const auto& images = Visible<UI_TagSetUnit>()->imgList;
  ASSERT_EQ(images.size(), 1u);
  const float height = images[0]->object()->LocalPosition().y;
  // The image moves by itself, so its height must differ after a moment.
  world.Run(0.4f);
  EXPECT_NE(images[0]->object()->LocalPosition().y, height);

  const TagSetStaticData tag{.m_strStartDate = "2027-03-01 10:00:00",
                             .m_strEndDate = "2027-03-05 11:00:00",
                             .m_listHourLimit = {10, 12, 18, 20},
                             .m_listLvLimit = {5, 9}};
  // Levels 5 and 9 are both inside the range, while 4 and 10 are not. The hours are pairs, 10 to
  // 12 and 18 to 20, so 19 shows but 12 is already too late. On the 5th, 11 o'clock lies within
  // the first pair, so it is the end date that hides the tag, and that moment itself no longer
  // counts.
  const std::tuple<uint32_t, int, int, bool> cases[] = {{5, 1, 10, true},   {9, 2, 19, true},  {4, 2, 10, false},
                                                        {10, 2, 10, false}, {5, 2, 12, false}, {5, 5, 11, false}};
  for (auto [level, day, hour, shows] : cases)
    EXPECT_EQ(UI_TagSetUnit::CheckShow(tag, level, DateTime(2027, 3, day, hour)), shows) << level << day << hour;
}

}  // namespace
