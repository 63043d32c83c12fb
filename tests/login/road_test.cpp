// A player's way from the start of the program into the lobby, with everything real but the display.
#include <gtest/gtest.h>

#include "account/account_data.h"
#include "dispatch/message_handler.h"
#include "lobby/ui_lobby_event.h"
#include "login/create_player.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "net/client_socket_mgr.h"
#include "playing.h"
#include "services/outside_service.h"
#include "ui/hint_mgr.h"

namespace {

struct RoadTest : Playing {};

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
    bool signed_in = ReachVisible<Login_ServerSelectMain>(1);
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
