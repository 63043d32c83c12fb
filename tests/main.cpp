#include <gtest/gtest.h>

#include <filesystem>

// Each run keeps its files in a folder of its own and leaves nothing behind.
int main(int count, char** arguments) {
  testing::InitGoogleTest(&count, arguments);
  std::string folder = testing::TempDir() + "tests-XXXXXX";
  if (!mkdtemp(folder.data())) return 1;
  for (const char* variable : {"XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_STATE_HOME"})
    setenv(variable, (folder + "/" + variable).c_str(), 1);
  int result = RUN_ALL_TESTS();
  std::filesystem::remove_all(folder);
  return result;
}
