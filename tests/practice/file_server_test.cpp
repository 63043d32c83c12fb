/*
 * Tests the file server through the program's own HTTP requests. The fixture puts ten digits into
 * the served folder and a second file next to that folder, and Get steps the world until a request
 * is done.
 */
#include "practice/file_server.h"

#include "engine/files.h"
#include "engine/http.h"

namespace {

struct FileServerTest : testing::Test {
  FileServerTest() {
    WriteFile(DataFolder() + "/served/res/a b.txt", "0123456789");
    WriteFile(DataFolder() + "/secret.txt", "secret");
    server.SetFolder(DataFolder() + "/served");
  }
  Ref<HttpRequest> Get(const std::string& path, HttpOptions options = {}) {
    auto request = HttpGet(server.address() + path, options);
    // The bound ends the wait for a request that never finishes.
    for (int i = 0; i < 1'000'000 && !request->IsDone(); ++i) world.Step(0);
    return request;
  }
  World world;
  FileServer& server = world.Get<FileServer>();
};

}  // namespace

TEST_F(FileServerTest, ServesWholeFilesAndParts) {
  EXPECT_EQ(Get("res/a b.txt?2024/3/5 10:00")->body, "0123456789");
  EXPECT_EQ(Get("res/a b.txt", {.size_only = true})->content_length, 10u);
  auto part = Get("res/a b.txt", {.from = 7});
  EXPECT_EQ(part->body, "789");
  EXPECT_EQ(part->begins_at, 7u);
  // The last byte has index 9, so a part from 10 on would be empty and is refused.
  EXPECT_EQ(Get("res/a b.txt", {.from = 10})->status, 416);
  // "%2E%2E" stands for "..", so these paths would lead out of the served folder.
  for (const char* path : {"", "res", "res/none.txt", "%2E%2E/secret.txt", "res/%2e%2e/..%2f../secret.txt"})
    EXPECT_EQ(Get(path)->status, 404) << path;

  WriteFile(DataFolder() + "/served/large", std::string(8 << 20, 'x'));
  EXPECT_EQ(Get("large")->body.size(), 8u << 20);
}

TEST_F(FileServerTest, FallsSilentWhenTold) {
  server.SetSilent(true);
  auto request = HttpGet(server.address() + "res/a b.txt", {.time_out = 3});
  // Sixteen steps of 0.25 make 4 seconds, one more than the request's time-out.
  for (int i = 0; i < 16; ++i) world.Step(0.25f);
  EXPECT_EQ(request->failure, HttpFailure::Network);
  server.SetSilent(false);
  EXPECT_EQ(Get("res/a b.txt")->body, "0123456789");
}
