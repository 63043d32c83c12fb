// A player's way from the start of the program into the lobby, with everything real but the display.
#include <filesystem>

#include "account/account_data.h"
#include "boot/kr_agreement.h"
#include "boot/load_resource_mgr.h"
#include "devtools/gm_code_mgr.h"
#include "dispatch/message_handler.h"
#include "engine/files.h"
#include "engine/preferences.h"
#include "engine/text.h"
#include "features/chat/world_chat_data.h"
#include "features/growth/magicbook/magic_book_mgr.h"
#include "features/growth/title/title_config_mgr.h"
#include "features/tutorial/tutorial_mgr.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "login/create_player.h"
#include "road.h"
#include "services/outside_service.h"
#include "tables/mid_autumn.h"
#include "tables/text_source.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Leads a player from the start of the program into the lobby and back in after trouble. The tests
// steer both sides: the pointer, the keys and the panels on the player's, and short scripts for
// the practice servers on the other, which change the account, refuse, fall silent or cut the
// line. A script has to be in place before the step that it is to disturb. Reach then runs the
// program until a condition holds, and the checks read the screen, the log, the preferences and
// the singletons that the login fills.
struct RoadTest : Road {};

TEST_F(RoadTest, ThePointerAloneLeadsANewPlayerIntoTheLobby) {
  while (!Visible<KRAgreement>() && world.clock.unscaled_time < 10) Frame();
  TakePictures("01_permission");
  ASSERT_TRUE(Push("Continue"));
  ASSERT_TRUE(Push("Read the terms"));
  TakePictures("02_terms");
  ASSERT_TRUE(Push("I accept"));
  ASSERT_TRUE(Push("I accept how my data is handled."));
  TakePictures("03_agreement");
  ASSERT_TRUE(Push("Start"));
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>());
  TakePictures("04_download");
  ASSERT_TRUE(Confirm());
  ASSERT_TRUE(ReachVisible<LoginAnnounceCanvas>());
  // The board opens before its text is there, so the picture waits for the content.
  ASSERT_TRUE(Reach([this] { return !Visible<LoginAnnounceCanvas>()->contentObj->text().empty(); }));
  TakePictures("05_news");
  ASSERT_TRUE(Push("Go on"));

  ASSERT_TRUE(ReachVisible<Login_LoginTypeSelect>());
  TutorialMgr::Instance()->skipTutorial = true;  // the opening has its own test
  Click(*Visible<Login_LoginTypeSelect>()->m_InputAccount);
  Type("new");
  // Enter in the account's field leads on to the password; the second Enter, in the password's
  // field, signs in.
  Press(Key::Enter);
  Type("practice");
  TakePictures("06_sign_in");
  Press(Key::Enter);
  ASSERT_TRUE(ReachVisible<Login_ServerSelectMain>());
  TakePictures("07_server");
  ASSERT_TRUE(Push("m_toAgreementToggle"));  // takes away the tick that the first page has set
  ASSERT_TRUE(Push("Enter"));
  EXPECT_EQ(HintText(), LanguageText("accounttips06"));
  ASSERT_TRUE(Push("Change"));
  ASSERT_TRUE(Push("Quiet Orchard"));
  // Accepting the terms here sets the tick again, which lets the next Enter through.
  ASSERT_TRUE(Push("Read"));
  ASSERT_TRUE(Push("I accept"));
  ASSERT_TRUE(Push("Enter"));

  ASSERT_TRUE(ReachVisible<UILogic_CreatePlayer>());
  world.Run(3);
  auto& naming = *UILogic_CreatePlayer::Instance();
  // No name, one that is too short and one that is too long; the numbers complete the ids of the
  // hints, so "x" gives tipscreaterole02.
  for (auto [name, hint] : {std::pair{"", "01"}, {"x", "02"}, {"Rosalind", "03"}}) {
    naming.m_PlayerName->SetText(name);
    ASSERT_TRUE(Push("Begin"));
    EXPECT_EQ(HintText(), LanguageText(std::string("tipscreaterole") + hint));
  }
  ASSERT_TRUE(Push("Surprise me"));
  // The proposed name isn't known beforehand, so it is read before Begin and compared with the
  // role that the servers send.
  const std::string name = naming.m_PlayerName->text();
  TakePictures("09_name");
  ASSERT_TRUE(Push("Begin"));
  ASSERT_TRUE(ReachLobby());
  EXPECT_EQ(std::string(AccountData::Instance()->RoleInfo->name), name);
  EXPECT_FALSE(AccountData::Instance()->Heros.empty());
  EXPECT_EQ(WorldChatData::Instance()->worldChatChannelId, 1);
  EXPECT_EQ(WorldChatData::Instance()->worldChatList.size(), 3u);
  // The id of Quiet Orchard, picked above.
  EXPECT_EQ(Preferences().GetText("LastServer"), "[2]");

  // Taking the calls empties the service's list, so they are taken once and then searched for each
  // entry.
  auto told = ServiceOf(Outside::Analytics).TakeCalls();
  for (const std::string& call : {"OnEvent(Login)"s, "SetAccountName(" + name + ")", "OnEvent(CreateRole)"s})
    EXPECT_EQ(std::ranges::count(told, call), 1) << call;
  EXPECT_EQ(ServiceOf(Outside::Attribution).TakeCalls().back(), "Event(create_character_complete)");
  EXPECT_EQ(ServiceOf(Outside::Payment).TakeCalls(), std::deque<std::string>{"Init()"});
}

TEST_F(RoadTest, EnterDoesNotAskAgainWhileTheAnswerIsAwaited) {
  // The request is swallowed, which leaves the answer pending through all four presses.
  servers.Do("function CreateRoleReq() end");
  ASSERT_TRUE(SignIn("practice", "new") && EnterServer() && ReachVisible<UILogic_CreatePlayer>());
  world.Run(3);
  int asked = 0;
  servers.on_request = [&](const std::string& name, const Protocol::Message*) { asked += name == "CreateRoleReq"; };
  Click(*UILogic_CreatePlayer::Instance()->m_PlayerName);
  Type("Robin");
  for (int times = 0; times < 4; ++times) {
    Press(Key::Enter);
    world.Run(0.1f);
  }
  EXPECT_EQ(asked, 1);
  // The handler refers to the local counter, so it goes before the counter does.
  servers.on_request = nullptr;
}

TEST_F(RoadTest, OnePressOfEnterIsEnoughAndAnotherDoesNoHarm) {
  ASSERT_TRUE(SignIn() && ReachVisible<Login_ServerSelectMain>());
  Visible<Login_ServerSelectMain>()->m_toAgreementToggle->SetOn(true);
  world.Run(0.5f);
  const std::string buttons[] = {"Enter", "Enter", "Repair", "Change"};
  List<Vector2> points;
  // The places are noted before the first click, since the buttons may be gone or covered
  // afterwards, and the later clicks must land where they stood.
  for (const std::string& button : buttons) points.push_back(MiddleOf(*Pressable(button)));
  // Answers come half a second late, so all four clicks fall into the wait for the first one.
  // Repair would open a box if its click got through.
  servers.Do("delay(0.5)");
  for (Vector2 point : points) Click(point);
  EXPECT_FALSE(Visible<MessageBoxUnit>());
  ASSERT_TRUE(ReachLobby()) << log.Take();
}

TEST_F(RoadTest, NoSecretIsLoggedOrStored) {
  servers.Do("account.name = '+8613912345678' account.password = 'hush-hush'");
  Preferences().SetText("PhoneNumber", "13912345678");
  ASSERT_TRUE(ReachSignIn());
  auto& form = *Visible<Login_LoginTypeSelect>();
  form.m_InputAccount->SetText("+8613912345678");
  form.m_InputPassword->SetText("hush-hush");
  form.DevLogin();
  ASSERT_TRUE(EnterServer() && ReachLobby());
  const std::string logged = log.Take(), stored = *ReadFile(SettingsFolder() + "/preferences.json");
  // Shows that the account was logged at all; without that line the searches below would find
  // nothing for the wrong reason.
  ASSERT_NE(logged.find("Account :"), std::string::npos);
  // Searched without the country prefix, which covers both ways of writing it. Only the log is
  // searched, because the test itself has put the number into the preferences.
  EXPECT_EQ(logged.find("13912345678"), std::string::npos);
  for (const std::string& secret : {"hush-hush"s, GlobalData::Instance()->m_strSessionKey})
    EXPECT_EQ((logged + stored).find(secret), std::string::npos);
}

TEST(SecondStart, IsBackInTwoClicks) {
  // A gtest fixture is abstract until it has a TestBody. The empty one makes Road an object that
  // can be built twice within one test.
  struct Start : Road {
    void TestBody() override {}
  };
  {
    Start first;
    ASSERT_TRUE(first.ReachSignIn() && first.Push("With Facebook") && first.ReachVisible<Login_ServerSelectMain>());
    ASSERT_TRUE(first.Push("Change") && first.Push("Quiet Orchard") && first.EnterServer() && first.ReachLobby());
  }
  // The first program is gone by now, so what the second knows of the sign-in and the server comes
  // from what was stored. Go on and Enter are the two clicks.
  Start second;
  ASSERT_TRUE(second.ReachVisible<LoginAnnounceCanvas>() && second.Push("Go on"));
  ASSERT_TRUE(second.ReachVisible<Login_ServerSelectMain>() && second.Push("Enter"));
  ASSERT_TRUE(second.ReachLobby());
  EXPECT_EQ(GlobalData::Instance()->m_ServerName, "Quiet Orchard");
}

// Whatever goes wrong is told, and a player who confirms it and tries again gets into the lobby.
struct Trouble {
  const char* name;
  const char* script;     // for the servers
  const char* told;       // the id of the text that the player reads, in a box or a hint
  bool in_lobby = false;  // else it is there from the start
  const char* account = "player";
};
// Found by gtest through its name; without it a failing case would be printed as raw bytes.
void PrintTo(const Trouble& trouble, std::ostream* out) { *out << trouble.name; }

struct RoadTrouble : Road, testing::WithParamInterface<Trouble> {};

// Runs in two halves. First the script does its harm while Play goes on as a player would, until
// the expected text is read. Then the servers are set right, and the same Play has to arrive in
// the lobby and stay there.
TEST_P(RoadTrouble, IsToldAndLeadsOn) {
  // `once` puts something else in the place of the next answer to a request.
  servers.Do(R"(function once(name, instead)
                  local answer = _G[name]
                  _G[name] = function(request) _G[name] = answer; instead(request, answer) end
                end
                function hush() silence(true) end
                function with_battle() account.battle = { server = 3, room = 7 } end)");
  // Trouble in the lobby strikes at once and needs the player there; the other scripts lie in wait
  // for a request on the way.
  if (GetParam().in_lobby) {
    ASSERT_TRUE(EnterLobby());
  }
  servers.Do(GetParam().script);
  account = GetParam().account;
  ASSERT_TRUE(Reach(
      [&] {
        // Looked at before Play gets its turn, because Play confirms the box and the text would be
        // gone. An empty text doesn't count: find("") succeeds in any string, and an unknown id
        // would pass as told.
        const std::string text = LanguageText(GetParam().told);
        const bool was_told = !text.empty() && (BoxText() + HintText()).find(text) != std::string::npos;
        if (!was_told) Play();
        return was_told;
      },
      60))
      << log.Take();
  for (int frame = 0; frame < 10; ++frame) Frame();  // the end of the line follows a kick
  TakePictures("trouble_"s + GetParam().name);

  // Takes back what would last beyond one answer: refusals, silence and the changed password. Cuts
  // and kicks are over by themselves.
  servers.Do("refuse = {} silence(false) account.password = 'practice'");
  // The comma runs Play first and makes IsPlaying the result, so each round acts and then looks.
  ASSERT_TRUE(Reach([this] { return Play(), IsPlaying(); }, 60)) << log.Take();
  world.Run(15);  // longer than the servers may be silent
  EXPECT_TRUE(IsPlaying()) << log.Take();
  EXPECT_EQ(log.Take().find("exception "), std::string::npos);
}

// Which of the two is told depends on how far the player has come: the first while signing in and
// choosing a server, the second from the login request on.
constexpr char kNoLine[] = "MessageBoxContent719", kLineLost[] = "MessageBoxContent726";
// NameTaken as an example: "new" has no role and so comes to the naming, Play asks for Robin, the
// servers refuse with 1, and MessageBoxContent778 has to appear. Once refuse is empty, the same
// name gets through.
const Trouble kTroubles[] = {
    {"WrongAccount", "account.password = 'another'", "MessageBoxContent740"},
    {"FullServer", "refuse.SelectAreaRes = 4", "Local.OnDisconnected"},
    {"UnknownServer", "refuse.SelectAreaRes = 3", "SelectArea_AreaId_Err"},
    {"Banned", "refuse.LoginRes = 11", "MessageBoxContent788"},
    {"UnknownRefusal", "refuse.LoginRes = 99", "ClientLang_4"},
    {"NameTaken", "refuse.CreateRoleRes = 1", "MessageBoxContent778", false, "new"},
    {"KickAtLogin", "once('LoginReq', function() kick('Server_Error') end)", "MessageBoxContent723"},
    {"KickInLobby", "kick('Repeated_Login')", "MessageBoxContent722", true},
    {"SilenceAtSignIn", "once('LoginAccountReq', hush)", kNoLine},
    {"SilenceAtChoice", "once('SelectAreaReq', hush)", kNoLine},
    {"SilenceAtLogin", "once('LoginReq', hush)", kLineLost},
    {"SilenceInLobby", "hush()", kLineLost, true},
    {"CutAtSignIn", "once('LoginAccountReq', cut)", kNoLine},
    {"CutAfterSignIn", "once('LoginAccountReq', function(request, answer) answer(request) close() end)", kNoLine},
    {"CutAtChoice", "once('SelectAreaReq', cut)", kNoLine},
    {"CutAtLogin", "once('LoginReq', cut)", kLineLost},
    {"CutWithinRole",
     "once('LoginReq', function() send('LoginRes', { dbPlayerInfo = { roleInfo = account.role } }) close() end)",
     kLineLost},
    {"CutAtNaming", "once('CreateRoleReq', cut)", kLineLost, false, "new"},
    {"CutAtReconnect", "with_battle() once('ReconnectBattleReq', cut)", kLineLost},
    {"CutInLobby", "cut()", kLineLost, true},
    {"ReconnectRefusedWithoutLoginScreen", "with_battle() cut()", kLineLost, true},
};
// The name of a row becomes part of the test's name, so it must be unique and consist of letters,
// digits and underscores.
INSTANTIATE_TEST_SUITE_P(Each, RoadTrouble, testing::ValuesIn(kTroubles), [](auto& info) { return info.param.name; });

TEST_F(RoadTest, WhoGivesUpALostLineSignsInAgain) {
  ASSERT_TRUE(EnterLobby());
  servers.Do("cut()");
  ASSERT_TRUE(ReachVisible<MessageBoxUnit>());
  // Confirming would try the line again; cancelling gives it up and leads back to the form.
  Visible<MessageBoxUnit>()->OnCancelClick();
  ASSERT_TRUE(ReachSignIn()) << log.Take();
  ASSERT_TRUE(SignIn() && ReachVisible<Login_ServerSelectMain>());
  world.Run(30);  // choosing may take any time
  ASSERT_TRUE(EnterServer() && ReachLobby()) << log.Take();
}

TEST_F(RoadTest, MistakesInTheTablesOfEventsKeepNobodyOut) {
  ASSERT_TRUE(SignIn());
  const auto* event = MidAutumnActivityStaticDataSingleton::CreateInstance();
  // Every table read from here on has a word where its ID should be a number. The former source is
  // kept to be put back.
  TextSource sound = ReplaceTextSource([](const std::string&) { return R"([{"ID": "one"}])"; });
  // Kept in a variable rather than asserted, since a failed ASSERT would leave the test before the
  // source is put back.
  bool arrived = EnterServer() && ReachLobby();
  ReplaceTextSource(sound);
  std::string complaints = Complaints();
  EXPECT_TRUE(arrived) << complaints;
  for (const char* place : {"Event01Level.json, line 1", "SevenDayTaskInfo.json, line 1"})
    EXPECT_NE(complaints.find(place), std::string::npos) << complaints;
  EXPECT_FALSE(event->m_Init);  // the next login tries again
}

TEST_F(RoadTest, ANoToTheNewsBoardLastsForTheDay) {
  const std::string role = servers.Type("account.role.roleId");
  // The keys begin with the id of the role, so the no belongs to one role. It was given a day ago
  // by the servers' clock, and the way into the lobby has to reset it to 0.
  Preferences().SetInt(role + "isPopBillBoard", 1);
  Preferences().SetText(role + "BillBoardTime", servers.Type("now() - DAY"));
  ASSERT_TRUE(EnterLobby());
  EXPECT_EQ(Preferences().GetInt(role + "isPopBillBoard"), 0);
}

TEST_F(RoadTest, ARefusedReconnectIsToldAndLeadsToTheLobby) {
  // An open battle makes the login ask for a reconnect, which the practice servers refuse unless a
  // script says otherwise.
  servers.Do("account.battle = {server = 3, room = 7}");
  ASSERT_TRUE(SignIn() && EnterServer());
  ASSERT_TRUE(Reach([] { return LoginMgr::Instance()->m_ReconnectPanel->IsActive(); }));
  TakePictures("10_reconnect");
  ASSERT_TRUE(Reach([] { return LoginMgr::Instance()->m_ReconnectFailPanel->IsActive(); }));
  ASSERT_TRUE(ReachLobby()) << log.Take();
  // A room number that stayed at 7 would keep the player from counting as in the lobby.
  EXPECT_EQ(MessageHandler::Instance()->m_uiRoomId, 0u);
}

TEST_F(RoadTest, AnAcceptedReconnectWaitsForTheBattle) {
  // Replaces the refusal with an acceptance, but no battle follows, so the program stays in the
  // state of waiting and the login screen must remain.
  servers.Do("account.battle = {server = 3, room = 7} function ReconnectBattleReq() send('ReconnectBattleRes') end");
  ASSERT_TRUE(SignIn() && EnterServer());
  ASSERT_TRUE(Reach([] { return MessageHandler::Instance()->IsInBattleState(); }));
  EXPECT_TRUE(MessageHandler::Instance()->m_bWaitingBattleStart);
  EXPECT_FALSE(LoginMgr::IsNull());
}

TEST_F(RoadTest, MaintenanceHoldsThePlayerUntilItIsOver) {
  const std::string open = ContentFolder() + "/../practice/files", closed = DataFolder() + "/closed";
  std::string switches = *ReadFile(open + "/RemoteInfo.json");
  // The 15 characters are exactly the length of the text that is found. If it weren't there,
  // replace would throw, and the test couldn't run on with open servers.
  switches.replace(switches.find("\"ServerOpen\": 1"), 15, "\"ServerOpen\": 0");
  WriteFile(closed + "/RemoteInfo.json", switches);
  files.SetFolder(closed);
  for (int tries = 0; tries < 2; ++tries) {
    ASSERT_TRUE(Reach([this] { return BoxText() == "The servers will be back soon."; })) << log.Take();
    TakePictures("11_maintenance");
    // In the first round the confirmation meets closed servers again and the box has to return; in
    // the second they open just before it.
    if (tries == 1) files.SetFolder(open);
    ASSERT_TRUE(Confirm());
  }
  ASSERT_TRUE(ReachSignIn()) << log.Take();

  // Closed again by the time of the sign-in.
  LoadResourceMgr::Instance()->m_bServerOpen = false;
  // Only the switch in memory is closed, while the file still says open. Asking again therefore
  // lets the player on, without a second sign-in.
  ASSERT_TRUE(Push("With Google"));
  ASSERT_TRUE(Reach([this] { return BoxText() == "The servers will be back soon."; }));
  Visible<MessageBoxUnit>()->OnCancelClick();  // asks again
  ASSERT_TRUE(EnterServer() && ReachLobby()) << log.Take();
}

TEST_F(RoadTest, TheRepairFetchesEverythingAgainAndKeepsThePreferences) {
  ASSERT_TRUE(ReachSignIn());
  const std::string kept = SettingsFolder() + "/elsewhere/file";
  WriteFile(kept, "mine");
  WriteFile(DataFolder() + "/broken", "");
  // The link lies in the folder that the repair empties but points out of it. The link may go, the
  // file behind it may not.
  std::filesystem::create_directory_symlink(SettingsFolder() + "/elsewhere", DataFolder() + "/link");
  // Neither call may delete anything: the file and the preferences checked below both lie in the
  // settings folder.
  for (const std::string& foreign : {""s, SettingsFolder()}) LoginPanelEvent::Instance()->DelFiles(foreign);
  ASSERT_TRUE(Push("Repair") && Confirm());
  EXPECT_EQ(HintText(), LanguageText("ClientLang_11"));
  EXPECT_FALSE(ReadFile(DataFolder() + "/broken"));
  EXPECT_EQ(ReadFile(kept), "mine");
  EXPECT_TRUE(Preferences().Has("UserAgreeAll"));
  EXPECT_TRUE(EnterLobby());
}

TEST_F(RoadTest, ARepairThatRemovesNothingSaysSo) {
  ASSERT_TRUE(ReachSignIn());
  const std::string moved = SettingsFolder() + "/moved";
  std::filesystem::rename(DataFolder(), moved);
  // The data folder is now itself a link. The repair doesn't follow it, so nothing is removed, and
  // the player has to be told so instead of reading of a success.
  std::filesystem::create_directory_symlink(moved, DataFolder());
  ASSERT_TRUE(Push("Repair") && Confirm());
  EXPECT_EQ(HintText(), LanguageText("LoginRepairFailed"));
  EXPECT_FALSE(std::filesystem::is_empty(moved));
  EXPECT_TRUE(EnterLobby());
}

TEST_F(RoadTest, FeaturesStartWithTheLogin) {
  // Empty entries are enough, as only their number is checked: two books and one title.
  servers.Do("account.books = {{}, {}} account.title_info = {{}}");
  ASSERT_TRUE(SignIn() && EnterServer());
  // The chat's channel comes with the login, so its arrival is the sign that the other features
  // can be looked at.
  ASSERT_TRUE(Reach([] { return WorldChatData::Instance()->worldChatChannelId == 1; }));
  EXPECT_TRUE(GMCodeMgr::Instance()->IsOpenGame);
  EXPECT_EQ(MagicBookMgr::Instance()->ownBook.size(), 2u);
  EXPECT_EQ(TitleConfigMgr::Instance()->m_OwnTitles.size(), 1u);
  EXPECT_EQ(WorldChatData::Instance()->systemChatList.size(), 1u);
  EXPECT_TRUE(UILobbySingleton::Instance()->IsLastSceneLogin);
}

}  // namespace
