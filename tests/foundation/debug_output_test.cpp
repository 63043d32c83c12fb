/*
 * Checks what reaches the log handler and the log files, and how a component serves as the single
 * instance of its class. A LogCatcher stands in as the handler, and its Take returns the messages
 * since the last call and empties them. The switch m_isShowLog decides what DebugOutput passes on,
 * so tests that expect its messages turn it on first. The file tests read back what was written to
 * disk.
 */
#include "foundation/debug_output.h"

#include <filesystem>

#include "engine/files.h"
#include "engine/world.h"
#include "foundation/file_log_handler.h"
#include "foundation/singleton_smart.h"
#include "log_catcher.h"

namespace {

// A member template has a long signature in its source location. The expected "Init()" shows that
// return type, class and template arguments are cut away.
struct Caller {
  template <class T>
  void Init(const T& message) const {
    DebugOutput::Log(message);
  }
};

struct DebugOutputTest : testing::Test {
  LogCatcher log;
};

TEST_F(DebugOutputTest, WritesOnlyWhileSwitchedOn) {
  DebugOutput::Log("ready");
  DebugOutput::LogError("tag", "ready");
  DebugOutput::LogException(Error("broken"));
  EXPECT_EQ(log.Take(), "");
  DebugOutput::m_isShowLog = true;
  Caller().Init("ready");
  Caller().Init(12);
  DebugOutput::LogWarning("careful");
  // A tag takes the place of file and function, and braces in a message are not treated as places
  // to fill in.
  DebugOutput::Log("tag", "{0} stays");
  DebugOutput::LogException(Error("broken"));
  // A null message writes nothing, so six calls give five lines.
  DebugOutput::Log(nullptr);
  EXPECT_EQ(log.Take(),
            "log [debug_output_test.cpp][Init()] : ready\n"
            "log [debug_output_test.cpp][Init()] : 12\n"
            "warning [debug_output_test.cpp][TestBody()] : careful\n"
            "log [tag] : {0} stays\n"
            "exception Error: broken\n");
  // An empty source location has no names, and "null" stands in for both.
  EXPECT_EQ(DebugOutput::LogFormat({"x", std::source_location()}), "[null][null()] : x");
}

// The switch stays off here: a warning is dropped, but an error must still get into the file.
TEST_F(DebugOutputTest, ErrorsReachTheLogFileWhileSwitchedOff) {
  const std::string file = StartLogFile();
  DebugOutput::LogWarning("careful");
  DebugOutput::LogError("start", "no key PatchVersion");
  const std::string written = ReadFile(file).value_or("");
  EXPECT_TRUE(written.ends_with("error: [start] : no key PatchVersion\n")) << written;
  EXPECT_EQ(written.find("careful"), written.npos);
}

TEST_F(DebugOutputTest, AFileCanHoldACopy) {
  FileLogHandler::Install();
  // Both messages go on to the earlier handler, but only the warning is copied to the file, and
  // without its level.
  WriteLog(LogLevel::Warning, "low");
  WriteLog(LogLevel::Exception, "lost");
  EXPECT_EQ(log.Take(), "warning low\nexception lost\n");
  // Takes the first entry found, so nothing else may lie in the data folder.
  std::string file = std::filesystem::directory_iterator(DataFolder())->path();
  EXPECT_TRUE(file.ends_with(".txt"));
  EXPECT_EQ(ReadFile(file), "low\n");
}

struct Manager : SingletonSmart<Manager> {
  // Offers itself without replacing an instance already there.
  void Awake() override { SetInstance(this, false); }
};

TEST_F(DebugOutputTest, TheFirstManagerServesUntilItGoes) {
  DebugOutput::m_isShowLog = true;
  World world;
  EXPECT_TRUE(Manager::IsNull());
  // Asking for a missing instance is allowed; using the result is what throws.
  EXPECT_THROW(Manager::Instance()->name(), NothingThere);
  auto* first = Object::Make("first")->Add<Manager>();
  auto* second = Object::Make("second")->Add<Manager>();
  EXPECT_EQ(
      log.Take(),
      "log [singleton_smart.cpp][LogSecondInstance()] : SetInstance of (anonymous namespace)::Manager count > 1\n");
  // The refused second manager must not clear the instance when it goes. Only the end of the first
  // makes room, so the third gets in without a message.
  Destroy(second);
  EXPECT_EQ(Manager::Instance(), first);
  Destroy(first);
  EXPECT_TRUE(Manager::IsNull());
  auto* third = Object::Make("third")->Add<Manager>();
  EXPECT_EQ(Manager::Instance(), third);
  EXPECT_EQ(log.Take(), "");
  Manager::SetInstance(nullptr, true);
  EXPECT_TRUE(Manager::IsNull());
}

}  // namespace
