// The blessing of the half-month card, and its cover.
#include "driver.h"
#include "engine/sprite.h"
#include "features/activities/claiming.h"
#include "features/activities/wishes/ui_eraser_texture.h"
#include "features/activities/wishes/wishes_mgr.h"

namespace {

struct Wishes : Claiming {
  static WishesMgr& Blessings() { return *WishesMgr::Instance(); }
  static bool IsShownInLobby() {
    // A frame has to pass first, so that the button reflects what the test has just changed.
    Frame();
    return Blessings().m_WishesButon->IsActiveSelf();
  }
};

TEST_F(Wishes, ACardIsScratchedFreeAndSeenAgain) {
  servers.Do("set_stat('HalfMonthCardEndTime', now() + 3 * DAY)");
  ASSERT_TRUE(EnterLobby());
  EXPECT_FALSE(IsShownInLobby());
  ASSERT_TRUE(Then({"Shop", "Monthly Cards", "Fortnight Card", "Claim today's award"}));
  EXPECT_TRUE(Sees("3 days left"));
  TakePictures("wish_cards");
  Press(Key::Escape);
  ASSERT_TRUE(Blessings().m_WishesChoiceCanvas) << "a card comes first";

  const UI_WishesItem& card = *Blessings().m_WishesChoiceCanvas->m_listWishesItems[2];
  const Vector2 middle = MiddleOf(*card.object());
  // The strokes run across the card in rows 4 apart, until the cover gives way or the card ends.
  for (float y = -168; y < 168 && card.m_UIEraser->image->IsEnabled(); y += 4) {
    Drag(middle + Vector2{-120, y}, middle + Vector2{124, y});
    // Starting at -168, the steps of 4 reach -48 exactly, after 31 strokes. At that point the
    // cover is only partly gone, and Escape must not close the screen.
    if (y != -48) continue;
    TakePictures("wish_scratch");
    Press(Key::Escape);
    ASSERT_TRUE(Blessings().m_WishesChoiceCanvas) << "it stays until the card is free";
  }
  TakePictures("wish_free");
  EXPECT_FALSE(card.m_UIEraser->image->IsEnabled());
  // The chosen card ends in the middle, and the others are hidden.
  EXPECT_EQ(card.object()->LocalPosition(), Vector3());
  EXPECT_FALSE(Blessings().m_WishesChoiceCanvas->m_listWishesItems[0]->object()->IsActive());
  Press(Key::Escape);
  ASSERT_TRUE(Push("btnBack"));

  ASSERT_TRUE(Push("Blessing"));
  TakePictures("wish_result");
  EXPECT_TRUE(Sees(WishesMgr::BlessingName()));
  ASSERT_TRUE(Push("Don't show it again today"));
  Press(Key::Escape);
  EXPECT_FALSE(IsShownInLobby());
  // Taking the choice back brings the button out again on the same day. After the next day begins
  // it is gone, because a blessing holds only for its own day.
  Blessings().SetDontShowWishes(false);
  EXPECT_TRUE(IsShownInLobby());
  EXPECT_TRUE(AllIsWell());
  Pass("skip 1 day");
  EXPECT_FALSE(IsShownInLobby());
}

// A cover of 40 by 30 points, 10 units each, whose lower left corner is that of the window.
struct Eraser : testing::Test {
  Eraser() {
    Screen::SetSize(1920, 1080);
    Object* area = Object::Make("cover", MakeCanvas());
    // With anchors and pivot at zero, a position in the window divided by 10 is a point of the
    // cover.
    area->SetRect({.anchor_min = {}, .anchor_max = {}, .pivot = {}, .size_delta = {400, 300}});
    cover = area->Add<UIEraserTexture>();
    cover->image = area->Add<RawImage>();
    cover->cover = Sprite::Make(40, 30, std::vector<uint32_t>(40 * 30, 0xFF808080));
    cover->rate = 10;
    cover->onEraseComplete = [this] { ++ends; };
    Frame();
  }

  // The world is declared before the cover's handle, so it exists when the constructor builds the
  // objects and is destroyed after the handle.
  World world;
  Live<UIEraserTexture> cover;
  int ends = 0;
};

TEST_F(Eraser, StampsClearWhatTheyCover) {
  cover->Draw({10, 10});
  EXPECT_EQ(cover->totalErased, 25);
  cover->Draw({10, 10});
  EXPECT_EQ(cover->totalErased, 25) << "a point counts once";
  cover->Draw({38, 10});
  // A stamp covers 5 by 5 points from the given one upwards. At 38 only columns 38 and 39 lie
  // inside, so 2 * 5 = 10 are added.
  EXPECT_EQ(cover->totalErased, 35) << "the columns before the edge";
  cover->Draw({20, 28});
  // The stamp goes up a column before it moves across. Rows 28 and 29 of column 20 are cleared,
  // then row 30 is outside and ends it, which adds 2.
  EXPECT_EQ(cover->totalErased, 37) << "it stops at the first point outside";
  cover->Draw({-1, 5});
  EXPECT_EQ(cover->totalErased, 37);

  cover->Reset();
  Move({100, 100});
  Press();
  // This reset drops what the press itself has cleared, so the total counts the movement alone.
  cover->Reset();
  Move({200, 100});
  EXPECT_EQ(cover->totalErased, 14 * 5) << "ten stamps, from 5 to 18 across";
}

TEST_F(Eraser, SixTenthsAreEnough) {
  for (float y = 0; y < 30; y += 5)
    for (float x = 0; x < 25 && ends == 0; x += 5) cover->Draw({x, y});
  // Six tenths of 40 * 30 = 1200 points are 720. Each stamp clears 25 new ones, so 28 stamps give
  // 700 and the 29th passes the limit with 725; the loop then stops because ends has changed.
  EXPECT_EQ(cover->totalErased, 725);
  EXPECT_FALSE(cover->image->IsEnabled());
}

}  // namespace
