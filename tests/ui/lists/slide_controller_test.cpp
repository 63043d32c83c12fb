/*
 * Turns the pages of a carousel in all the ways a player can: by dragging, flinging, tapping,
 * wheel, arrows and keys. Start sets up four pages and gathers the callbacks in told and ends, and
 * RestsOn waits until the motion is over and checks position, size and index together. The pages
 * given to Init count from 0, but GetCurIndex counts from 1.
 */
#include "ui/lists/slide_controller.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "engine/button.h"
#include "engine/focus.h"
#include "engine/template.h"

namespace {

// From one page's middle to the next: the width of 400 and the spacing of 100.
constexpr float kWidth = 400, kPitch = 500;

struct SlideControllerTest : testing::Test {
  SlideControllerTest() {
    Screen::SetSize(1920, 1080);
    screen = Template::Parse(R"(
      <screen>
        <backdrop name="back"/>
        <carousel height="400" spacing="100">
          <button name="a" width="400">A</button><button name="b" width="400">B</button>
          <button name="c" width="400">C</button><button name="d" width="400">D</button>
        </carousel>
      </screen>)",
                             "Carousel.xml")
                 ->Make();
    carousel = screen->FirstBelow<SlideController>();
    for (Object* page : carousel->m_content->children()) pages.push_back(page);
  }
  void Start(int32_t page) {
    carousel->Init(
        pages, page, 1, 1.2f, 0.5f, screen->FindBelow("back"), [this] { ++ends; },
        [this](Object* page, bool is_target) { told += (is_target ? "+" : "-") + page->name(); },
        [this] { told += "."; });
    Frame();
  }
  // Drags the pages to the left, and holds them still for so long.
  void Drag(float way, int frames, float rest) {
    Move({1500, 540});
    Press();
    // A first short move begins the drag; the way is then measured from 1480. The button stays
    // down at the end, so the caller has to release it.
    Move({1480, 540});
    for (int frame = 1; frame <= frames; ++frame) Move({1480 - way * float(frame) / float(frames), 540});
    world.Run(rest);
  }
  void Tap() {
    // Far below the pages, so that the tap reaches the backdrop given to Init.
    Move({960, 50});
    Press();
    Release();
  }
  testing::AssertionResult RestsOn(size_t index) {
    world.Run(5);
    float middle = MiddleOf(*pages[index]).x;
    if (std::abs(middle - float(Screen::Width()) / 2) > 0.1f)
      return testing::AssertionFailure() << "it is at " << middle;
    for (size_t i = 0; i < pages.size(); ++i)
      if (std::abs(pages[i]->LocalScale().x - (i == index ? 1.2f : 1)) > 0.001f)
        return testing::AssertionFailure() << "page " << i << " has the wrong size";
    // The inertia may be off during a snap, but it has to be on again once the page rests.
    if (carousel->GetCurIndex() != int(index) + 1 || !carousel->m_inertia) return testing::AssertionFailure();
    return testing::AssertionSuccess();
  }

  World world;
  Live<Object> screen;
  Live<SlideController> carousel;
  List<Live<Object>> pages;
  std::string told;
  int ends = 0;
};

TEST_F(SlideControllerTest, StartsOnItsPageAndKeepsItInTheMiddle) {
  // There is no page 4 when counting from 0, so the first one is taken.
  Start(4);
  EXPECT_TRUE(RestsOn(0));
  Start(3);
  EXPECT_TRUE(RestsOn(3));
  EXPECT_EQ(carousel->m_content->AnchoredPosition().x, -3 * kPitch);
  Screen::SetSize(1600, 600);
  EXPECT_TRUE(RestsOn(3));
  // Only the two starts tell of a page; a new window size moves the pages without a call.
  EXPECT_EQ(told, "+a+d");
}

TEST_F(SlideControllerTest, ReleasedAtRestItSnapsByHalfAPage) {
  struct Case {
    int start;
    float way;
    size_t page;
    const char* told;
  };
  // 0.6 of a page's width turns to the next and 0.4 falls back. Pulling 1400 beyond the first or
  // last page ends on that page again. The dots come twice for each drag, whether or not the page
  // changes.
  for (Case one : {Case{1, 0.6f * kWidth, 2, "+b.-b+c."},
                   {1, 0.4f * kWidth, 1, "+b.."},
                   {0, -1400, 0, "+a.."},
                   {3, 1400, 3, "+d.."}}) {
    told.clear();
    Start(one.start);
    Drag(one.way, 10, 3);
    Release();
    EXPECT_TRUE(RestsOn(one.page)) << one.way;
    EXPECT_EQ(told, one.told);
    EXPECT_EQ(carousel->atEnded, one.page == 3);
  }
}

TEST_F(SlideControllerTest, AFlingRollsOnAndADragStopsASnap) {
  carousel->Init(pages, 0, 1, 1.2f, 0.5f);
  Frame();
  // Released while still moving: a way of 220 alone isn't a whole page, yet the fling carries on
  // to the third.
  Drag(220, 5, 0);
  Release();
  EXPECT_TRUE(RestsOn(2));

  carousel->TurnPage(-1);
  world.Run(0.3f);
  // Seizes the pages in the middle of the snap and holds them. They must not move until the
  // release, which then finishes the turn.
  Drag(0, 1, 0);
  float held = carousel->m_content->AnchoredPosition().x;
  world.Run(2);
  EXPECT_EQ(carousel->m_content->AnchoredPosition().x, held);
  Release();
  EXPECT_TRUE(RestsOn(1));
}

TEST_F(SlideControllerTest, TapsLeadOnToTheLastPage) {
  Start(1);
  Tap();
  // Comes while the first turn still runs, so it is dropped and not kept for later.
  Tap();
  EXPECT_TRUE(RestsOn(2)) << "a tap on the way counts for nothing";
  Tap();
  EXPECT_TRUE(RestsOn(3));
  EXPECT_EQ(ends, 1);
  Tap();
  EXPECT_TRUE(RestsOn(3));
}

TEST_F(SlideControllerTest, WheelArrowsAndKeyboardTurnWholePages) {
  Start(0);
  Move({960, 540});
  // Five turns from the first of four pages: the two that are too many must not lead past the end.
  for (int turn = 0; turn < 5; ++turn) Input::TurnWheel({0, -1});
  EXPECT_TRUE(RestsOn(3));
  Click(*carousel->object()->Child(1));
  EXPECT_TRUE(RestsOn(2));
  Focus::Select(pages[2]);
  Press(Key::Left);
  EXPECT_TRUE(RestsOn(1));
}

}  // namespace
