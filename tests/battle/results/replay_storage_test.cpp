// The keys of records, and the storage's operations against the practice storage.
#include "battle/replay/operate_oss.h"
#include "battle/replay/replay_key.h"
#include "engine/files.h"
#include "foundation/settings.h"
#include "playing.h"

namespace {

// Checks how a record's key is taken apart, then runs the storage's calls against the practice
// storage. Those calls finish later, so the tests pass each one through Await before they look at
// its result. The map of records is the practice storage's own, which lets a test stock it or look
// into it without a call.
TEST(ReplayKeys, TellBothPlayersUnlessTheyAreMalformed) {
  // After the folders come name, rank, grade, icon and frame, then heroes as id, grade and star:
  // 1001@9@5 is grade 9 with 5 stars. The second player has an empty name and no heroes, which is
  // still valid.
  const auto players = ReplayKey::PlayersOf("ReplayUpload/2027030900/Ann|-1|20|3|4|1001@9@5|||0|0|1|2||77.txt");
  ASSERT_TRUE(players);
  const auto& [left, right] = *players;
  EXPECT_EQ(std::tuple(left.name, left.rank, left.grade, left.icon, left.iconFrame),
            std::tuple("Ann", -1, 20u, 3u, 4u));
  EXPECT_EQ(left.heroes, (List<HeroInfo>{{.m_HeroID = 1001, .m_HeroStarLevel = 5, .m_HeroGradeLevel = 9}}));
  EXPECT_EQ(right.name, "");
  EXPECT_TRUE(right.heroes.empty());
  // In turn: nothing, no players, one player, a field too few, a hero of two parts, a grade of
  // 70000, and a rank that is no number.
  for (const char* key : {"", "a.bytes", "A|1|1|1|1", "A|1|1|1||B|1|1|1|1||7.txt", "A|1|1|1|1|5@5||B|1|1|1|1||7.txt",
                          "A|1|70000|1|1||B|1|1|1|1||7.txt", "A|x|1|1|1||B|1|1|1|1||7.txt"})
    EXPECT_FALSE(ReplayKey::PlayersOf(key)) << key;
}

struct ReplayStorageTest : Playing {
  void SetUp() override { ASSERT_TRUE(EnterLobby()); }
  static OperateOSS& Storage() { return *OperateOSS::Instance(); }
  // Returns the call even if it hasn't finished, so the caller can still read it.
  Ref<StorageCall> Await(Ref<StorageCall> call) {
    EXPECT_TRUE(Reach([&] { return call->done; }));
    return call;
  }
  void Stock(const std::string& folder, int count) {
    for (int i = 0; i < count; ++i) records[folder + "a||" + std::to_string(i) + ".txt"] = "x";
  }

  std::map<std::string, std::string>& records = files.replays.Records();
};

TEST_F(ReplayStorageTest, AnyBytesGoUnderAnyKey) {
  // The dots, the line break, the signs and the "%2F" must arrive as they are, neither resolved
  // nor decoded.
  const std::string key = "ReplayUpload/../../a b\n&=#%2F灯||5.txt", path = DataFolder() + "/some";
  // Zero bytes would end a C string early, and the blank line after them looks like the end of
  // HTTP headers.
  std::string bytes(300'000, '\0');
  bytes += "\r\n\r\n\xFF";
  WriteFile(path, bytes);
  ASSERT_TRUE(Await(Storage().UploadFile(path, key))->succeeded);
  const auto copy = Await(Storage().MoveFile(key));
  ASSERT_TRUE(copy->succeeded);
  EXPECT_TRUE(copy->keys[0].starts_with("ReplayDownload/../"));
  EXPECT_EQ(Await(Storage().GetAllFileName("ReplayUpload/.."))->keys, List<std::string>{key}) << "the source stays";
  ASSERT_TRUE(Await(Storage().DeleteObj(key))->succeeded);
  EXPECT_FALSE(records.contains(key));
  ASSERT_TRUE(Await(Storage().DownloadFile(copy->keys[0], path + "2"))->succeeded);
  // Compared this way so that a failure doesn't print 300,000 bytes.
  EXPECT_TRUE(ReadFile(path + "2") == bytes);
  EXPECT_EQ(Complaints(), "");
}

TEST_F(ReplayStorageTest, AListingIsNewestFirstWithoutFolders) {
  // Sorted by the number behind the bars, not as text, where 9 would come before 100. A key
  // without a number goes last.
  for (const char* key : {"T/", "T/a||9.txt", "T/b", "T/c||100.txt", "T/d||20.txt", "U/e||500.txt"}) records[key] = "x";
  EXPECT_EQ(Await(Storage().GetAllFileName("T/"))->keys,
            (List<std::string>{"T/c||100.txt", "T/d||20.txt", "T/a||9.txt", "T/b"}));
}

TEST_F(ReplayStorageTest, DeletingAllGoesOnWhileMoreThanTenAreLeftAndItHelps) {
  // One round deletes up to 1000. Of 1015 that leaves 15, enough for another round, and of 1010 it
  // leaves 10, which stay.
  for (auto [count, left] : {std::pair(3, 0u), {1015, 0u}, {1010, 10u}}) {
    const std::string folder = std::to_string(count) + "/";
    Stock(folder, count);
    EXPECT_TRUE(Await(Storage().DeleteAllObjs(folder))->succeeded);
    EXPECT_EQ(Await(Storage().GetAllFileName(folder))->keys.size(), left);
  }
  Stock("kept/", 25);
  // More than ten remain and none can go, so the deletion must give up instead of repeating.
  files.replays.refuses_deleting = true;
  EXPECT_FALSE(Await(Storage().DeleteAllObjs("kept/"))->succeeded);
}

TEST_F(ReplayStorageTest, FailuresAreLoggedByTheirKind) {
  EXPECT_FALSE(Await(Storage().DownloadFile("none", DataFolder() + "/none"))->succeeded);
  EXPECT_NE(Complaints().find("Storage Download Error："), std::string::npos);
  EXPECT_FALSE(Await(Storage().UploadFile(DataFolder() + "/none", "none"))->succeeded);
  EXPECT_NE(Complaints().find("System Error："), std::string::npos);
  // A client with a wrong key, so that the storage itself turns the listing down.
  Storage().client =
      MakeHttpStorage({Setting("ReplayEndPoint"), Setting("ReplayAccessKeyID"), "wrong", "tolvek-north"});
  EXPECT_FALSE(Await(Storage().GetAllFileName(""))->succeeded);
}

}  // namespace
