// Starts that something in the way keeps from the login screen, with the whole program and a storage that misbehaves.
#include <sys/resource.h>

#include <filesystem>

#include "boot/load_resource_mgr.h"
#include "bundles.h"
#include "engine/preferences.h"
#include "login/road.h"
#include "net/client_socket_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

namespace fs = std::filesystem;
using Fault = FileServer::Fault;

std::string Served() { return DataFolder() + "/../served"; }

// Road is a test fixture, and the empty TestBody makes it an ordinary object. So one test can make
// several starts in turn, each with a world of its own.
struct Start : Road {
  Start() {
    Preferences().SetText("UserAgreeAll", "Ok");
    fs::create_directories(Served());
    // A copy, so that cases can spoil files without touching the originals. It lies beside the
    // data folder and outlives its removal; overwriting puts back what an earlier case has
    // changed.
    fs::copy(ContentFolder() + "/../practice/files", Served(),
             fs::copy_options::recursive | fs::copy_options::overwrite_existing);
    files.SetFolder(Served());
  }
  void TestBody() override {}

  // Steps for so many seconds; the longest time for which nothing could be pressed.
  float LongestCover(
      float seconds, const std::function<bool()>& until = [] { return false; }) {
    // free_at moves along with the clock while nothing covers the screen and stands still while
    // the waiting screen shows. If that shows from second 3 to second 10, the longest time becomes
    // 7. Without a condition of its own the wait runs its full length.
    double free_at = world.clock.unscaled_time, longest = 0;
    Reach(
        [&] {
          const double now = world.clock.unscaled_time;
          if (WaitingResMgr::IsNull() || !WaitingResMgr::Instance()->IsShow()) free_at = now;
          longest = std::max(longest, now - free_at);
          return until();
        },
        seconds);
    return float(longest);
  }
  static long PeakMegabytes() {
    rusage usage{};
    getrusage(RUSAGE_SELF, &usage);
    // Linux gives this in kilobytes. It is the peak of the whole process and doesn't fall again,
    // so earlier tests count too.
    return usage.ru_maxrss / 1024;
  }
};

constexpr float kLongestTimeOut = 15.5f;

TEST(BadStart, AnnouncementsKeepNobodyOut) {
  // A text is written over the served file only if there is one; the last case has no fault but
  // content that lacks a member.
  struct {
    const char* what;
    Fault fault;
    const char* text = "";
  } const cases[] = {
      {"an error page", Fault::ErrorPage},
      {"silence", Fault::Silence},
      {"no end", Fault::Endless},
      {"a row without its id", Fault::None, R"([{"StartTime": "0", "EndTime": "0"}])"},
  };
  for (const auto& [what, fault, text] : cases) {
    SCOPED_TRACE(what);
    fs::remove_all(DataFolder());
    Start start;
    start.files.SetFault(fault, "LoginAnnounceInfo");
    if (*text) WriteFile(Served() + "/LoginAnnounceInfo.json", text);
    // The comma confirms a box that may be open at each check, and the login choice ends the wait.
    EXPECT_LT(
        start.LongestCover(60, [&] { return ScriptedPlayer::ConfirmBox(), start.Visible<Login_LoginTypeSelect>(); }),
        kLongestTimeOut);
    ASSERT_TRUE(start.Visible<Login_LoginTypeSelect>());
    // Zero means that the waiting screen didn't appear once in 40 seconds, although the fault
    // still stands.
    EXPECT_EQ(start.LongestCover(40), 0) << "from here on they are fetched on the side";
    ASSERT_TRUE(start.EnterLobby());
    EXPECT_EQ(start.LongestCover(40), 0);
    EXPECT_EQ(start.log.Take().find("http announce error"), std::string::npos) << "nobody is left to read them";

    start.files.SetFault(Fault::None);
    WriteFile(Served() + "/LoginAnnounceInfo.json", "[]");
    // Going back to the login must fetch them anew, now that the fault is gone.
    ClientSocketMgr::Instance()->BackInit();
    EXPECT_TRUE(start.Reach([] { return LoadResourceMgr::Instance()->announce_info_content == "[]"; }))
        << "they are fetched at the next sign-in";
  }
}

TEST(BadStart, AFaultyScreenOfAnUpdateCostsOneStart) {
  struct {
    const char *path, *content;
  } const screens[] = {
      {"_Prefabs/UI/SplashScreen/CanvasSplash.prefab", "<screen/>"},
      {"_Prefabs/UI/Canvas/CanvasLoginBG.prefab", "<object/>"},
      {"_Prefabs/UI/Canvas/CanvasMessageBoxUnit.prefab", "<screen/>"},
  };
  for (const auto& [path, content] : screens) {
    SCOPED_TRACE(path);
    fs::remove_all(DataFolder());
    // The content can be parsed but lacks the elements that the screen needs.
    WriteDownloads({{path, "faulty", "Faulty.xml", content}});
    // This start is a temporary and is gone at the end of the line. The data folder isn't cleared
    // afterwards, so the next start meets the same download and whatever the first has noted.
    EXPECT_FALSE(Start().ReachSignIn());
    Start next;
    EXPECT_TRUE(next.ReachSignIn());
    // The mark must be gone after a start that succeeds, or the following one would look like
    // another failure.
    EXPECT_FALSE(Preferences().Has("StartUnderWay"));
  }
}

TEST(BadStart, AStorageThatNeverHelpsBlocksNothingAndFillsNoMemory) {
  for (Fault fault : {Fault::Silence, Fault::ErrorPage, Fault::Endless}) {
    fs::remove_all(DataFolder());
    Start start;
    // Without a name the fault applies to each file that is asked for.
    start.files.SetFault(fault);
    EXPECT_LT(start.LongestCover(60), kLongestTimeOut);
    EXPECT_LT(start.PeakMegabytes(), 200);
    start.files.SetFault(Fault::None);
    EXPECT_TRUE(start.ReachSignIn()) << "as soon as it helps again";
  }
}

}  // namespace
