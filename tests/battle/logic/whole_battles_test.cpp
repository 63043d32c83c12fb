// Battles against the referee, through the real scene and screen.
#include "battle/fighting.h"

namespace {

using WholeBattle = Fighting;

TEST_F(WholeBattle, Probe) {
  const char* command = std::getenv("CMD");
  ASSERT_TRUE(Fight(command ? command : "battle 511 7"));
  TakePictures("battle");
  EXPECT_TRUE(Play());
  EXPECT_TRUE(HasEnded());
}

}  // namespace
