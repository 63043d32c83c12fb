/*
 * Brings the program from its first scene to the lobby by stepping frames and answering each
 * screen as it shows up.
 */
#include "in_lobby.h"

#include <cstdlib>
#include <filesystem>

#include "engine/scene.h"
#include "lobby/ui_lobby_event.h"
#include "login/server_select.h"
#include "login/sign_in.h"
#include "practice/scripted_player.h"

namespace {

bool MakeOwnHome() {
  const std::filesystem::path home = std::filesystem::temp_directory_path() / "bench-home";
  // What an earlier run saved is removed, so each start is a first one.
  std::filesystem::remove_all(home);
  for (const char* name : {"XDG_DATA_HOME", "XDG_CONFIG_HOME", "XDG_STATE_HOME"})
    setenv(name, (home / name).c_str(), 1);
  return true;
}

}  // namespace

InLobby::InLobby() : m_has_own_home(MakeOwnHome()) {
  UsePracticeServers(m_world);
  m_world.Get<Scenes>().Load("First");
  bool has_signed_in = false, has_entered = false;
  // Gives up waiting after 3,000 frames, which are 50 seconds of the world's time.
  for (int frame = 0; frame < 3000 && UI_LobbyEvent::IsNull(); ++frame) {
    ScriptedPlayer::AgreeToTerms();
    ScriptedPlayer::ConfirmBox();
    ScriptedPlayer::CloseNews();
    // A screen stays visible for many frames; the exchange lets its action happen only once.
    if (FirstVisible<Login_LoginTypeSelect>() && !std::exchange(has_signed_in, true)) ScriptedPlayer::SignIn("player");
    if (FirstVisible<Login_ServerSelectMain>() && !std::exchange(has_entered, true)) ScriptedPlayer::EnterServer();
    Frame();
  }
  m_world.Run(3);
}
