/*
 * Follows the one instance of a plain class from first use through replacement to removal. The
 * flag in Sample makes its constructor throw on demand, to show what a failed creation leaves
 * behind.
 */
#include "foundation/singleton.h"

#include "engine/error.h"
#include "foundation/debug_output.h"
#include "log_catcher.h"

namespace {

struct Sample : Singleton<Sample> {
  Sample() {
    if (fails) throw Error("not now");
  }
  static inline bool fails = false;
  int value = 0;
};

TEST(SingletonTest, IsMadeOnFirstUseAndReplacedOnDemand) {
  LogCatcher log;
  DebugOutput::m_isShowLog = true;
  Sample::fails = true;
  // Asking IsNull must not create the instance: with the flag set, that would throw.
  EXPECT_TRUE(Sample::IsNull());
  EXPECT_THROW(Sample::Instance(), Error);
  Sample::fails = false;
  Sample* first = Sample::Instance();
  EXPECT_EQ(Sample::Instance(), first);
  Sample* second = Sample::CreateInstance();
  EXPECT_NE(second, first);
  EXPECT_EQ(Sample::Instance(), second);

  Sample::fails = true;
  // The new object is made before the old one is given up, so a failure leaves the second in
  // service.
  EXPECT_THROW(Sample::CreateInstance(), Error);
  Sample::fails = false;
  EXPECT_EQ(Sample::Instance(), second);

  // Without leave to replace, the new object is turned away and a message is written.
  Sample::SetInstance(std::make_unique<Sample>(), false);
  EXPECT_EQ(Sample::Instance(), second);
  EXPECT_TRUE(log.Take().ends_with("SetInstance of (anonymous namespace)::Sample count > 1\n"));
  Sample::SetInstance(nullptr, true);
  EXPECT_TRUE(Sample::IsNull());
}

}  // namespace
