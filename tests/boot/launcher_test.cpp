// From the launcher to the login screen, against a server of files on this machine.
#include <gtest/gtest.h>
#include <sys/time.h>
#include <sys/wait.h>

#include <filesystem>
#include <fstream>

#include "boot/audio/audio_manager.h"
#include "boot/first_get_announce_mgr.h"
#include "boot/hotupdate/down_hot_result.h"
#include "boot/launcher_host.h"
#include "boot/load_resource_mgr.h"
#include "boot/loading/loading_screens.h"
#include "boot/oss_path_tool.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/scripts/lua_script_mgr.h"
#include "boot/start_up.h"
#include "bundles.h"
#include "engine/patch.h"
#include "engine/scene.h"
#include "engine/text.h"
#include "foundation/language_text.h"
#include "foundation/md5.h"
#include "foundation/prompts.h"
#include "foundation/settings.h"
#include "log_catcher.h"
#include "practice/file_server.h"
#include "ui/hint_mgr.h"

namespace {

namespace fs = std::filesystem;
using Fault = FileServer::Fault;

// Plays until something is told or asked, or the login screen opens.
struct LauncherTest : testing::Test, Prompts, LauncherHost {
  // The fixture itself serves as prompts and as host, so whatever the launcher tells, asks or
  // opens ends up in Tell. Files have to be served before the scene is loaded.
  LauncherTest() {
    fs::remove_all(DataFolder());
    fs::remove_all(served);
    files.SetFolder(served);
    OssPathTool::GetInstance()->m_OssPath = files.address();
    Prompts::Install();
    LauncherHost::Install();
    // The launcher must not begin on its own: StartLoad does nothing and Init goes straight on,
    // and the tests start the load with Begin.
    ReplaceOperation(*FindClass("StartUp"), "StartLoad", [](void*, const Values&) { return Value(); });
    ReplaceOperation(*FindClass("StartUp"), "Init", [](void*, const Values&) {
      StartUp::Instance()->GotoNext();
      return Value();
    });
    ServeAll();
    world.Get<Scenes>().Load("LoadResource");
    world.Step(0);
    launcher = LoadResourceMgr::Instance();
  }
  void ShowHint(const std::string& text) override { Tell(text); }
  void ShowError(const std::string&, const std::string& text, Action) override { Tell(text); }
  // Both answers are kept and nothing is chosen, so a test can look at the state while the
  // question is open.
  void Ask(const std::string&, const std::string& text, Action confirm_, Action cancel_) override {
    Tell(text);
    confirm = confirm_;
    cancel = cancel_;
  }
  void OpenLogin() override { Tell("login"); }
  void FillAnnouncements() override {
    // Off by default, or the announcements would end Next before the message that a test waits
    // for.
    if (tells_announcements) Tell(launcher->announce_info_content);
  }
  bool tells_announcements = false;

  ~LauncherTest() override { RestoreAllOperations(); }

  // Several messages before the next look are joined, so an unexpected second one makes an exact
  // comparison fail.
  void Tell(const std::string& what) { told = told.empty() ? what : told + ", " + what; }
  void Serve(const std::string& name, std::string_view content) {
    fs::create_directories(fs::path(served + "/" + name).parent_path());
    std::ofstream(served + "/" + name) << content;
  }
  void ServeInfo(const std::string& changes = "") {
    // The changes come last, so a member that is already there appears twice and the later value
    // counts: ", "ServerOpen": 0" closes the server. The server puts the address from
    // SetAccountServer in place of $ACCOUNT.
    Serve("RemoteInfo.json", R"({"ServerMaintainTitle": "Closed", "ServerMaintainContent": "Come back later",
      "_Bundles": "$FILES", "PatchVersion": 7, "LoginAddress": "$ACCOUNT", "ServerOpen": 1)" +
                                 changes + "}");
  }
  // Sum and size come from the content given here. Serving other content under the same name
  // therefore makes a file that doesn't fit the list.
  static std::string Listed(const std::string& name, const std::string& content) {
    return R"({"fileName": ")" + name + R"(", "md5": ")" + Md5(content) + R"(", "fileSize": )" +
           std::to_string(content.size()) + "}";
  }
  void ServeList(const std::string& list) { Serve(res + "Download.json", "[" + list + "]"); }
  void ServeAll() {
    // Faults are cleared first, so this also mends what a case has spoiled. Files that are no
    // longer in the update stay on the server, but the list doesn't name them.
    files.SetFault(Fault::None);
    files.SetAccountServer("example.test:4011");
    ServeInfo();
    Serve("LoginAnnounceInfo.json", "[]");
    std::string list;
    for (const auto& [name, content] : update) {
      Serve(res + name, content);
      list += (list.empty() ? "" : ",") + Listed(name, content);
    }
    ServeList(list);
  }

  // What comes next, after at most a minute of the game.
  std::string Next() {
    // Earlier messages are dropped, so the result is what came during this wait; it is empty if
    // nothing came.
    told.clear();
    for (int frame = 0; frame < 3600 && told.empty(); ++frame) world.Step(1.0f / 60);
    return told;
  }
  std::string Begin() {
    launcher->StartLoadGame();
    return Next();
  }
  std::string Confirm() {
    // Emptied before the call, because the call may ask the next question and store a new answer.
    // Without an open question this would throw, so one must have been asked.
    std::exchange(confirm, nullptr)();
    return Next();
  }
  static std::map<std::string, std::string> Downloaded() {
    std::map<std::string, std::string> found;
    // If the folder doesn't exist, the error code makes the iterator empty and the result is an
    // empty map.
    std::error_code none;
    for (const auto& file : fs::recursive_directory_iterator(HotUpdateMgr::rootPath(), none))
      if (file.is_regular_file()) found[file.path().filename()] = *ReadFile(file.path());
    return found;
  }

  // The 7 is the PatchVersion that ServeInfo gives out; the launcher looks for the files below it.
  const std::string served = DataFolder() + "/../served", res = "7/Android/Res/";
  std::map<std::string, std::string> update = {
      {"a.ab", "first"}, {"b.ab", std::string(300'000, 'b')}, {"c.ab", "third"}};
  LogCatcher log;
  World world;
  FileServer& files = world.Get<FileServer>();
  Live<LoadResourceMgr> launcher;
  std::string told;
  std::function<void()> confirm, cancel;
};

// The sizes of the update add up to 5 + 300,000 + 5 = 300,010 bytes, which divided by 1024 gives
// 292.98.
const char kAsksToDownload[] = "There is an update: 3 files, 292.98KB. Do you want to download it now?";

}  // namespace

TEST_F(LauncherTest, DownloadsWhatHasChangedAndDeletesWhatIsGone) {
  WriteFile(HotUpdateMgr::rootPath() + "a.ab", "old");
  // No list names this file, so the update has to delete it, in its folder as well. The old a.ab
  // has a wrong sum and is fetched again, which makes three files.
  WriteFile(HotUpdateMgr::rootPath() + "old/gone.ab", "old");
  EXPECT_EQ(Begin(), kAsksToDownload);
  cancel();
  EXPECT_TRUE(launcher->progressScreen->wifiBtn->object()->IsActive());
  // These two are the old files from above, still untouched after the refusal.
  EXPECT_EQ(Downloaded().size(), 2u) << "nothing is fetched unasked";
  launcher->ClickWifiBtnHandle();
  EXPECT_EQ(Confirm(), "login");
  EXPECT_TRUE(Downloaded() == update);
  EXPECT_EQ(launcher->GetStringKey("LoginAddress"), "example.test:4011");

  EXPECT_EQ(Begin(), "login") << "everything is there";
  launcher->hasInitData = false;
  EXPECT_EQ(Begin(), "login");
  // One file less and one with new content: the folder must match exactly, so b.ab has to go.
  update.erase("b.ab");
  update["a.ab"] = "newer";
  ServeAll();
  Begin();
  EXPECT_EQ(Confirm(), "login");
  EXPECT_TRUE(Downloaded() == update);
}

TEST_F(LauncherTest, WhateverGoesWrongIsToldAndCanBeMended) {
  const std::string no_info = "The server can't be reached. Trying again.";
  const std::string no_list = "The list of updates can't be reached. Please check your connection.";
  const std::string no_file = "The download has stopped.", no_room = "There isn't enough free space on this device";
  const std::string no_right = "The update can't be saved: can't ";
  // spoil changes one thing in a server that is otherwise in order, and told is how the message
  // must begin.
  struct Case {
    const char* what;
    std::string told;
    std::function<void()> spoil;
  };
  const std::string list = res + "Download.json", good = Listed("a.ab", "first");
  const Case cases[] = {
      {"closed for maintenance", "Come back later", [&] { ServeInfo(R"(, "ServerOpen": 0)"); }},
      {"no switches", no_info, [&] { fs::remove(served + "/RemoteInfo.json"); }},
      {"an error page", no_info, [&] { Serve("RemoteInfo.json", "<html>Sorry</html>"); }},
      {"a missing member", no_info, [&] { Serve("RemoteInfo.json", R"({"PatchVersion": 7})"); }},
      {"a text for a number", no_info, [&] { ServeInfo(R"(, "CNum": "2")"); }},
      {"no port", no_info, [&] { files.SetAccountServer("example.test"); }},
      {"silent switches", no_info, [&] { files.SetFault(Fault::Silence, "RemoteInfo"); }},
      {"a silent list", no_list, [&] { files.SetFault(Fault::Silence, "Download"); }},
      {"a silent file", no_file, [&] { files.SetFault(Fault::Silence, "c.ab"); }},
      {"switches without end", no_info, [&] { files.SetFault(Fault::Endless, "RemoteInfo"); }},
      {"a list without end", no_list, [&] { files.SetFault(Fault::Endless, "Download"); }},
      {"a file without end", no_file, [&] { files.SetFault(Fault::Endless, "c.ab"); }},
      {"no list", no_list, [&] { fs::remove(served + "/" + list); }},
      {"an empty list file", no_list, [&] { Serve(list, ""); }},
      {"a list that is none", no_list, [&] { Serve(list, "[{]"); }},
      {"a list without a sum", no_list, [&] { ServeList(R"({"fileName": "a.ab", "fileSize": 5})"); }},
      {"a name listed twice", no_list, [&] { ServeList(good + "," + good); }},
      {"a name that leads out", no_list, [&] { ServeList(good + "," + Listed("../x", "x")); }},
      {"a name in a folder", no_list, [&] { ServeList(Listed("folder/x", "x")); }},
      {"a wrong sum", no_file, [&] { Serve(res + "c.ab", "another"); }},
      {"a missing file", no_file, [&] { fs::remove(served + "/" + res + "a.ab"); }},
      {"a folder in the way", no_right + "write " + HotUpdateMgr::rootPath() + "c.ab: Is a directory",
       [&] { fs::create_directories(HotUpdateMgr::rootPath() + "c.ab"); }},
      {"no folder", no_right + "make the folder " + fs::path(HotUpdateMgr::rootPath()).parent_path().string(),
       [&] { std::ofstream(fs::path(HotUpdateMgr::rootPath()).parent_path()) << ""; }},
      {"a full disk", no_room,
       [&] {
         // The link has the name under which the launcher writes c.ab before it is put in place,
         // with the process number in it, so that writing it fails as on a full disk.
         fs::create_directories(HotUpdateMgr::rootPath());
         fs::create_symlink("/dev/full", HotUpdateMgr::rootPath() + Format("c.ab.{0}.new", getpid()));
       }},
  };
  for (const Case& c : cases) {
    SCOPED_TRACE(c.what);
    fs::remove_all(HotUpdateMgr::rootPath());
    ServeAll();
    // The case before ended at the login with this set; clearing it makes each case begin like a
    // first start.
    launcher->hasInitData = false;
    c.spoil();
    std::string first = Begin();
    // Trouble with switches or list is told at once. Trouble with a file shows only after the
    // download has been confirmed.
    if (first == kAsksToDownload) first = Confirm();
    EXPECT_TRUE(first.starts_with(c.told)) << first;
    // The first case has a valid answer, and its 7 has to survive the later cases in which none
    // arrives.
    EXPECT_EQ(launcher->GetIntKey("PatchVersion"), 7) << "the last good answer counts";
    // This is where the entry "../x" would have ended up.
    EXPECT_FALSE(fs::exists(DataFolder() + "/x"));

    ServeAll();
    std::error_code none;
    // Removes the empty folder that one case puts in the place of c.ab.
    fs::remove(HotUpdateMgr::rootPath() + "c.ab", none);
    // The root path ends in a slash, so its parent_path is the folder itself. If a plain file has
    // taken its place, that goes.
    if (fs::path folder = fs::path(HotUpdateMgr::rootPath()).parent_path(); !fs::is_directory(folder))
      fs::remove(folder);
    // A stopped download leaves the button, and pressing it goes on.
    if (c.told == no_file || c.told == no_room || c.told.starts_with(no_right)) {
      EXPECT_TRUE(launcher->progressScreen->wifiBtn->object()->IsActive());
      launcher->ClickWifiBtnHandle();
      const std::string next = Next();  // asks about the download again if a damaged file has to be replaced
      EXPECT_EQ(next.starts_with("There is an update") ? Confirm() : next, "login");
    } else {
      // Confirm empties its answer, so one that is set here belongs to the failure just told.
      // Without one the launcher tries again by itself.
      EXPECT_EQ(confirm ? Confirm() : Next(), kAsksToDownload);
      EXPECT_EQ(Confirm(), "login");
    }
    EXPECT_TRUE(Downloaded() == update);
  }
}

TEST_F(LauncherTest, AnotherUpdateThatWasPutUpMeanwhileIsFetchedInstead) {
  Begin();
  // The launcher already holds the old list, so the new c.ab doesn't have the sum it expects and
  // the download stops. The button fetches the list again, which leads to a second question.
  update["c.ab"] = "newer";
  ServeAll();
  EXPECT_EQ(Confirm(), "The download has stopped.");
  launcher->ClickWifiBtnHandle();
  Next();
  EXPECT_EQ(Confirm(), "login");
  EXPECT_TRUE(Downloaded() == update);
}

TEST_F(LauncherTest, TasksShareTheFilesInTheListsOrder) {
  update.clear();
  // Seven files from a to g, each with its own name as content.
  for (char name = 'a'; name < 'h'; ++name) update[std::string(1, name)] = name;
  ServeAll();
  auto shares = [&](const char* tasks) {
    ServeInfo(std::string(R"(, "CNum": )") + tasks);
    Begin();
    // Started directly instead of by the answer, so the shares can be read before a file has
    // arrived.
    launcher->hotResult->StartTask();
    std::string shares;
    for (auto& task : launcher->hotResult->hotTask) shares += std::to_string(task->needDownload) + " ";
    launcher->hotResult = nullptr;  // destroys the tasks, which ends their downloads
    return shares;
  };
  // Seven files over three tasks give 3, 2 and 2. With 20 allowed there are no more tasks than
  // files, and 0 still gives one task.
  EXPECT_EQ(shares("3"), "3 2 2 ");
  EXPECT_EQ(shares("20"), "1 1 1 1 1 1 1 ");
  EXPECT_EQ(shares("0"), "7 ");
}

TEST_F(LauncherTest, EarlyAnnouncementsAreUsedOnce) {
  tells_announcements = true;
  // The space sets this list apart from the "[]" that stands for a storage without announcements.
  const std::string early_news = R"([{"ID": 1, "StartTime": "0", "EndTime": "0"}])", late_news = "[ ]";
  Serve("LoginAnnounceInfo.json", early_news);
  FirstGetAnnounceMgr* early = Object::Make("early")->Add<FirstGetAnnounceMgr>();
  for (int frame = 0; frame < 60 && !early->haveAnnounce; ++frame) world.Step(0.01f);
  Serve("LoginAnnounceInfo.json", late_news);
  launcher->LoadAnouce();
  // Told without a further frame, so it comes from what was fetched early. That is used up now,
  // and the next call has to ask the server.
  EXPECT_EQ(told, early_news);
  launcher->LoadAnouce();
  EXPECT_EQ(Next(), late_news);
  fs::remove(served + "/LoginAnnounceInfo.json");
  launcher->LoadAnouce();
  EXPECT_EQ(Next(), "[]") << "a storage without them has nothing to tell";
}

TEST_F(LauncherTest, KilledAtAnyMomentItLeavesOldFilesOrNewOnes) {
  const std::map<std::string, std::string> old = {
      {"a.ab", "old"}, {"bundledata.ab", "the old index"}, {"gone.ab", "old"}};
  update["bundledata.ab"] = "the new index";
  ServeAll();
  // Runs an update in a second process that a timer kills after the given time. True means that it
  // reached its end by itself. The fork has its own memory, so the launcher here stays as it was
  // and each round begins from the same state.
  auto play_for = [&](long microseconds) {
    fs::remove_all(HotUpdateMgr::rootPath());
    for (const auto& [name, content] : old) WriteFile(HotUpdateMgr::rootPath() + name, content);
    const pid_t player = fork();
    if (player == 0) {
      // The interval is zero, so the signal comes once, and its default action ends the process.
      // The microseconds must stay below a million, or setitimer refuses them and the process runs
      // to its end.
      const itimerval time = {{}, {0, microseconds}};
      setitimer(ITIMER_REAL, &time, nullptr);
      Guard("the player", [&] {
        if (Begin() != "login") Confirm();
      });
      _exit(0);  // whatever happened: the tests go on in the other process
    }
    int status = 0;
    waitpid(player, &status, 0);
    return WIFEXITED(status);
  };
  int killed = 0;
  // The time grows by a third: 200, 266, 354, 472 and so on, so the early moments are tried most
  // densely. The loop ends with the first run that isn't killed, and its result is checked below.
  for (long time = 200; !play_for(time); time += time / 3, ++killed) {
    const std::map<std::string, std::string> found = Downloaded();
    for (const auto& [name, content] : update) {
      auto place = found.find(name);
      const bool is_new = place != found.end() && place->second == content;
      // A file that isn't there counts as old only if the old state didn't have it either, as with
      // b.ab; a.ab must exist in one of its two states at any moment.
      const bool is_old =
          place == found.end() ? !old.contains(name) : old.contains(name) && place->second == old.at(name);
      EXPECT_TRUE(is_new || is_old) << name << " after " << time;
      // Once the new index is in place, each file of the update must be new, so the index has to
      // be replaced last.
      EXPECT_TRUE(is_new || found.at("bundledata.ab") != update["bundledata.ab"]) << "the index names what isn't there";
    }
  }
  // Makes sure that enough runs were cut short for the checks above to mean something.
  EXPECT_GT(killed, 5);
  EXPECT_TRUE(Downloaded() == update);

  // Leaves a folder that may be half updated, which the launcher of this process then has to
  // complete.
  play_for(2000);
  if (Begin() != "login") {
    EXPECT_EQ(Confirm(), "login") << "it goes on from there";
  }
  EXPECT_TRUE(Downloaded() == update);
}

TEST_F(LauncherTest, ShowsTheTextsOfTheUpdate) {
  // The real StartUp is needed here, since the texts have to be read again after the update.
  RestoreAllOperations();
  Object::Make("Sound")->Add<AudioManager>();
  const char path[] = "StaticData/LangInfoClient.json";
  std::string texts = *ReadFile(ContentFolder() + "/" + path);
  WriteDownloads({{path, "new", "Texts.json", Replace(texts, "Loading the game", "A new season begins")}});
  // The bundles were written straight into the download folder. They are read into the update and
  // removed there, so that they can arrive only through the launcher.
  for (const char* name : {"new.ab", "bundledata.ab"}) {
    update[name] = *ReadFile(HotUpdateMgr::rootPath() + name);
    fs::remove(HotUpdateMgr::rootPath() + name);
  }
  ServeAll();
  EXPECT_EQ(LanguageText("ClientLang_34"), "Loading the game");
  Begin();
  EXPECT_EQ(Confirm(), "login");
  EXPECT_EQ(LanguageText("ClientLang_34"), "A new season begins");
}

TEST_F(LauncherTest, AScriptOfTheUpdateChangesWhatARunningScreenDoes) {
  Object* scripts = Object::Make("Scripts");
  scripts->Add<LuaScriptMgr>();
  auto screen = MakeScreen("Loading", scripts)->Get<CanvasLoading>();
  // The script keeps the original function and calls it first, so the screen still sets its
  // progress and the script just rewrites the text.
  WriteBundle("lua.ab", {{"Game.lua.bytes", R"(
    local SetProgress = CanvasLoading.SetProgress
    function CanvasLoading:SetProgress(progress)
      SetProgress(self, progress)
      self.m_TextPercent:SetText("Only " .. self.m_TextPercent.m_text .. "?")
    end)"}});
  update = {{"lua.ab", *ReadFile(HotUpdateMgr::rootPath() + "lua.ab")}};
  // Removes the bundle written above, so that it has to be downloaded.
  fs::remove_all(DataFolder());
  ServeAll();
  // With "0" the script must have no effect although its bundle is there; with "1" it must reach
  // the screen that was made before it was loaded.
  for (const char* allowed : {"0", "1"}) {
    ChangeSetting("AllowPlainHttpHere", allowed);
    launcher->hasInitData = false;
    // The second round finds the bundle in place and goes to the login without a question.
    if (Begin() != "login") Confirm();
    screen->SetProgress(0.5f);
    EXPECT_EQ(screen->m_TextPercent->text(), *allowed == '1' ? "Only 50.00%?" : "50.00%");
  }
}
