// A player's way from the start of the program into the lobby, with everything real but the display.
#include <gtest/gtest.h>

#include "account/account_data.h"
#include "account/global_data.h"
#include "boot/kr_agreement.h"
#include "boot/load_resource_mgr.h"
#include "boot/oss_path_tool.h"
#include "dispatch/message_handler.h"
#include "driver.h"
#include "engine/scene.h"
#include "engine/world.h"
#include "foundation/settings.h"
#include "log_catcher.h"
#include "login/announcements.h"
#include "login/create_player.h"
#include "login/login_mgr.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "net/client_socket_mgr.h"
#include "practice/file_server.h"
#include "practice/server.h"
#include "services/outside_service.h"
#include "ui/hint_mgr.h"
#include "ui/lobby/ui_lobby_event.h"
#include "ui/message_box_mgr.h"

namespace {

struct RoadTest : testing::Test {
  RoadTest() {
    files.SetAccountServer("127.0.0.1:" + std::to_string(servers.account_port()));
    OssPathTool::GetInstance()->m_OssPath = files.address();
    ChangeSetting("AllowPlainHttpHere", "1");
    world.Get<Scenes>().Load("First");
  }

  // Steps until it holds; agrees to the terms on the way. Time stands still while other processes would be waited for.
  template <class Condition>
  bool Reach(Condition condition, float seconds = 30) {
    for (float time = 0; time < seconds; time += 1.0f / 30) {
      if (condition()) return true;
      world.Step(1.0f / 30);
      for (Object* root : std::vector(world.roots().begin(), world.roots().end()))
        for (KRAgreement* terms : root->AllBelow<KRAgreement>(false)) Agree(*terms);
    }
    return condition();
  }
  static void Agree(KRAgreement& terms) {
    if (terms.m_CheckPermissonContainer->IsActive()) return terms.OnClick_ConfirmPermisson();
    if (!terms.m_CheckAgreementContainer->IsActive()) return;
    terms.OnClick_Agreement1();
    terms.OnClick_Agreement2();
    terms.OnClick_ConfirmAgreement();
  }

  template <class T>
  T* Visible() {
    for (Object* root : world.roots())
      for (T* found : root->AllBelow<T>(false)) return found;
    return nullptr;
  }
  bool SignIn(const char* password = "practice") {
    bool reached = Reach([this] {
      if (auto* box = Visible<MessageBoxUnit>()) box->OnOKClick();  // the download
      if (auto* news = Visible<LoginAnnounceCanvas>()) news->OnCloseClick();
      return Visible<Login_LoginTypeSelect>() != nullptr;
    });
    if (!reached) return false;
    auto* panel = Visible<Login_LoginTypeSelect>();
    panel->m_InputAccount->SetText("player");
    panel->m_InputPassword->SetText(password);
    panel->DevLogin();
    return true;
  }
  bool EnterServer() {
    if (!Reach([this] { return Visible<Login_ServerSelectMain>() != nullptr; })) return false;
    Visible<Login_ServerSelectMain>()->m_toAgreementToggle->SetOn(true);
    Visible<Login_ServerSelectMain>()->ClickEnterAreaServer();
    return true;
  }
  std::string BoxText() {
    auto* box = Visible<MessageBoxUnit>();
    return box ? box->m_TextContent->text() : "";
  }
  std::string HintText() {
    return HintMgr::Instance()->m_Content ? HintMgr::Instance()->m_Content->m_Text->text() : "";
  }

  LogCatcher log;
  World world;
  PracticeServer& servers = world.Get<PracticeServer>();
  FileServer& files = world.Get<FileServer>();
};

TEST_F(RoadTest, LeadsIntoTheLobbyAndBackAgain) {
  ASSERT_TRUE(SignIn()) << log.Take();
  ASSERT_TRUE(EnterServer()) << log.Take();
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); })) << log.Take();
  world.Run(1);
  auto& lobby = *UI_LobbyEvent::Instance();
  EXPECT_EQ(lobby.roleNameText->text(), std::string(AccountData::Instance()->RoleInfo->name));
  EXPECT_FALSE(AccountData::Instance()->Heros.empty());
  EXPECT_TRUE(MessageHandler::Instance()->IsInState(MessageHandler::eState::Lobby));
  EXPECT_EQ(ServiceOf(Outside::Payment).TakeCalls(), std::deque<std::string>{"Init()"});

  // A cut line is told, and the player can sign in again.
  servers.Do("cut()");
  ASSERT_TRUE(Reach([this] { return Visible<MessageBoxUnit>() != nullptr; })) << log.Take();
}

TEST_F(RoadTest, ANewPlayerIsNamedFirst) {
  servers.Do("account.role = nil");
  ASSERT_TRUE(SignIn());
  ASSERT_TRUE(EnterServer());
  ASSERT_TRUE(Reach([] { return !UILogic_CreatePlayer::IsNull(); })) << log.Take();
  auto& screen = *UILogic_CreatePlayer::Instance();
  screen.m_PlayerName->SetText("x");
  screen.OnCreatePlayerClick();
  EXPECT_FALSE(HintText().empty());
  screen.m_PlayerName->SetText("Robin");
  screen.OnCreatePlayerClick();
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); })) << log.Take();
  world.Run(0.2f);
  EXPECT_EQ(UI_LobbyEvent::Instance()->roleNameText->text(), "Robin");
  auto told = ServiceOf(Outside::Analytics).TakeCalls();
  EXPECT_TRUE(std::ranges::count(told, "OnEvent(Login)") && std::ranges::count(told, "SetAccountName(Robin)"));
  EXPECT_EQ(told.back(), "OnEvent(CreateRole)");
  EXPECT_EQ(ServiceOf(Outside::Attribution).TakeCalls().back(), "Event(create_character_complete)");
}

// What can go wrong on the way, and where each leaves the player.
TEST_F(RoadTest, EachFailureLeavesAWayOn) {
  struct Case {
    const char* name;
    const char* trouble;
    const char* password;
    bool is_hint;  // else a box
  };
  const Case cases[] = {
      {"wrong password", "", "wrong password", true},
      {"full server", "refuse.SelectAreaRes = 4", "practice", false},
      {"banned", "refuse.LoginRes = 11", "practice", true},
      {"cut line", "cut()", "practice", false},
      {"kick", "kick('Ban_Account')", "practice", false},
  };
  for (const Case& expected : cases) {
    SCOPED_TRACE(expected.name);
    ASSERT_TRUE(SignIn(expected.password)) << log.Take();
    bool signed_in = Reach([this] { return Visible<Login_ServerSelectMain>() != nullptr; }, 3);
    servers.Do(expected.trouble);
    if (signed_in) EnterServer();
    ASSERT_TRUE(Reach([&] { return !(expected.is_hint ? HintText() : BoxText()).empty(); })) << log.Take();
    servers.Do("refuse = {}");
    while (auto* box = Visible<MessageBoxUnit>()) box->OnOKClick();
    if (HintMgr::Instance()->m_Content) HintMgr::Instance()->m_Content.Close();
    ASSERT_TRUE(Reach([this] { return Visible<Login_LoginTypeSelect>() != nullptr; })) << log.Take();
  }
}

TEST_F(RoadTest, ABattleThatIsOverLeadsToTheLobby) {
  servers.Do("account.battle = {server = 3, room = 7}");
  ASSERT_TRUE(SignIn());
  ASSERT_TRUE(EnterServer());
  ASSERT_TRUE(Reach([] { return !UI_LobbyEvent::IsNull(); })) << log.Take();
  EXPECT_EQ(MessageHandler::Instance()->m_uiRoomId, 0u);

  // A server that says nothing for too long is given up.
  servers.Do("silence(true)");
  EXPECT_TRUE(Reach([this] { return Visible<MessageBoxUnit>() != nullptr; }, 60)) << log.Take();
}

}  // namespace
