#include <gtest/gtest.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>

#include <filesystem>

#include "wiring.h"

namespace {

// The program keeps tables, switches and services for as long as its process lives, so each test gets a process of its
// own, as it does under ctest.
class OneProcessEach : public testing::EmptyTestEventListener {
 public:
  explicit OneProcessEach(std::vector<char*> arguments) : m_arguments(std::move(arguments)) {}

  void OnTestProgramStart(const testing::UnitTest& all) override {
    if (all.test_to_run_count() <= 1) return;
    std::string failed;
    for (int i = 0; i < all.total_test_suite_count(); ++i)
      for (int j = 0; j < all.GetTestSuite(i)->total_test_count(); ++j) {
        const testing::TestInfo& test = *all.GetTestSuite(i)->GetTestInfo(j);
        const std::string name = std::string(test.test_suite_name()) + "." + test.name();
        if (test.should_run() && !Passes(name)) failed += "[  FAILED  ] " + name + "\n";
      }
    std::printf("%d tests ran, %td failed.\n%s", all.test_to_run_count(), std::ranges::count(failed, '\n'),
                failed.c_str());
    std::exit(failed.empty() ? 0 : 1);
  }

 private:
  bool Passes(const std::string& name) const {
    std::printf("[ RUN      ] %s\n", name.c_str());
    std::fflush(stdout);
    std::string filter = "--gtest_filter=" + name, brief = "--gtest_brief=1";
    std::vector<char*> arguments = m_arguments;
    arguments.insert(arguments.end(), {filter.data(), brief.data(), nullptr});
    pid_t child = 0;
    int status = 0;
    return posix_spawn(&child, "/proc/self/exe", nullptr, nullptr, arguments.data(), environ) == 0 &&
           waitpid(child, &status, 0) == child && status == 0;
  }

  std::vector<char*> m_arguments;
};

}  // namespace

// Each run keeps its files in a folder of its own and leaves nothing behind.
int main(int count, char** arguments) {
  InstallRoles();
  auto* isolation = new OneProcessEach({arguments, arguments + count});
  testing::InitGoogleTest(&count, arguments);
  testing::UnitTest::GetInstance()->listeners().Append(isolation);
  static std::string folder = testing::TempDir() + "tests-XXXXXX";
  if (!mkdtemp(folder.data())) return 1;
  std::atexit([] { std::filesystem::remove_all(folder); });
  for (const char* variable : {"XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_STATE_HOME"})
    setenv(variable, (folder + "/" + variable).c_str(), 1);
  return RUN_ALL_TESTS();
}
