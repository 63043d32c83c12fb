#include "playing.h"

#include "engine/draw.h"
#include "engine/format.h"
#include "engine/scene.h"
#include "engine/style.h"
#include "engine/text.h"
#include "lobby/bill_board_panel.h"
#include "lobby/ui_lobby_event.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "ui/hint_mgr.h"

Playing::Playing() {
  UsePracticeServers(world);
  world.Get<Scenes>().Load("First");
}

bool Playing::Reach(const std::function<bool()>& condition, float seconds) {
  for (float time = 0; time < seconds; time += 1.0f / 30) {
    if (condition()) return true;
    world.Step(1.0f / 30);
    ScriptedPlayer::AgreeToTerms();
  }
  return condition();
}

bool Playing::SignIn(const char* password) {
  bool reached = Reach([this] {
    ScriptedPlayer::ConfirmBox();  // the download
    ScriptedPlayer::CloseNews();
    return Visible<Login_LoginTypeSelect>() != nullptr;
  });
  if (!reached) return false;
  auto* panel = Visible<Login_LoginTypeSelect>();
  panel->m_InputAccount->SetText("player");
  panel->m_InputPassword->SetText(password);
  panel->DevLogin();
  return true;
}

bool Playing::EnterServer() {
  if (!ReachVisible<Login_ServerSelectMain>()) return false;
  ScriptedPlayer::EnterServer();
  return true;
}

testing::AssertionResult Playing::EnterLobby() {
  if (!SignIn() || !EnterServer() || !Reach([] { return !UI_LobbyEvent::IsNull(); }))
    return testing::AssertionFailure() << log.Take();
  world.Run(2);
  if (auto* board = Visible<BillBoardCanvas>()) {
    board->Hide();
    world.Run(1);
  }
  log.Take();
  return testing::AssertionSuccess();
}

std::string Playing::BoxText() {
  auto* box = Visible<MessageBoxUnit>();
  return box ? box->m_TextContent->text() : "";
}

std::string Playing::HintText() {
  auto* hint = Visible<CanvasHint>();
  return hint ? hint->m_Text->text() : "";
}

std::string Playing::Complaints() {
  std::string complaints;
  for (const std::string& line : Split(log.Take(), "\n")) {
    if (line.find("消息：\tPID_") != std::string::npos) continue;  // every packet is traced at this level
    if (line.starts_with("warning ") || line.starts_with("error ") || line.starts_with("exception "))
      complaints += line + "\n";
  }
  return complaints;
}

void Playing::TakePictures(const std::string& name) {
  const char* folder = std::getenv("PICTURES");
  if (!folder) return;
  const int width = Screen::Width(), height = Screen::Height();
  auto show = [this](int width, int height, float text_factor) {
    Screen::SetSize(width, height);
    Style::SetTextFactor(text_factor);
    for (int i = 0; i < 3; ++i) world.Step(0);
  };
  for (auto [across, down, text_factor] :
       {std::tuple{1280, 720, 1.0f}, {1920, 1080, 1}, {1024, 768, 1}, {800, 600, 1}, {1280, 720, 1.5f}}) {
    show(across, down, text_factor);
    SavePicture(Format("{0}/{1}_{2}{3}.png", folder, name, across, text_factor > 1 ? "_large" : ""));
  }
  show(width, height, 1);
}
