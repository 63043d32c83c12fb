#include "features/garden/garden_mgr.h"

#include "features/garden/garden_state.h"
#include "features/pve/adventuring.h"
#include "net/protocol/garden.h"

namespace {

struct Garden : Adventuring {
  static uint32_t Held(uint32_t item) { return Player().GetItemCount(item); }
  testing::AssertionResult Collected() { return Then({"OK"}); }
};

TEST_F(Garden, TheFountainWorksByItselfAndRises) {
  ASSERT_TRUE(Go({"Garden"}));
  world.Run(1);
  TakePictures("garden");
  ASSERT_TRUE(Push("Fountain"));
  world.Run(1);
  TakePictures("fountain");
  EXPECT_EQ(Complaints(), "");
}

}  // namespace
