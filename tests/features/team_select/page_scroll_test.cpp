/*
 * Drags across a bare two-page PageScroll, without the screen around it, and checks the page it
 * turns to.
 */
#include "features/team_select/page_scroll.h"

#include <gtest/gtest.h>

#include "driver.h"
#include "features/team_select/team_slots.h"

TEST(PageScroll, ASwipeBeyondTheThresholdTurnsThePageWithinItsEnds) {
  World world;
  Object* area = MakeArea("pager", MakeCanvas(), {}, {400, 200});
  PageScroll& pager = *area->Add<PageScroll>();
  pager.m_ContainerRectTR = MakeArea("strip", area, {}, {1, 1});
  pager.m_ListTeamInfo.resize(2);
  pager.Init(List<Live<Toggle>>(2), List<Live<Object>>(2));
  EXPECT_EQ(pager.m_ContainerRectTR->LocalPosition().x, 200);

  // The swipes build on each other: -19 is too short, -21 turns to page 1, 21 turns back, and 100
  // and -100 stop at the ends.
  const std::pair<float, int32_t> swipes[] = {{100, 0}, {-19, 0}, {-21, 1}, {-100, 1}, {21, 0}};
  for (auto [way, page] : swipes) {
    Drag(MiddleOf(*area), MiddleOf(*area) + Vector2{way, 0});
    EXPECT_EQ(pager.GetCurIndex(), page) << way;
  }
}
