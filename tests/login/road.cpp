/*
 * Walks a player through the login by looking at what is visible. ReachSignIn clears boxes and
 * news inside its condition, so it does so again until the form shows; ReachLobby only waits and
 * needs the server to be entered before. Play is meant to be called over and over: a waiting
 * screen or a box comes first, then news, sign-in, server and name, each skipped where it isn't
 * due.
 */
#include "road.h"

#include "dispatch/message_handler.h"
#include "lobby/ui_lobby_event.h"
#include "login/create_player.h"
#include "net/client_socket_mgr.h"
#include "ui/waiting_res_mgr.h"

bool Road::Confirm() {
  Frame();
  auto* box = Visible<MessageBoxUnit>();
  if (box) Click(*box->m_GoConfirm);
  return box != nullptr;
}

bool Road::ReachSignIn() {
  return Reach([this] {
    ScriptedPlayer::ConfirmBox();
    ScriptedPlayer::CloseNews();
    return Visible<Login_LoginTypeSelect>() != nullptr;
  });
}

bool Road::ReachLobby() {
  return Reach([this] { return IsPlaying(); });
}

void Road::Play() {
  // Unscaled time goes on while the game is paused. A step at 1.3 lets the next one happen from
  // 2.3 on.
  if (world.clock.unscaled_time < m_played_at + 1) return;
  m_played_at = world.clock.unscaled_time;
  if (Visible<CanvasWaitingRes>()) return;
  if (Visible<MessageBoxUnit>()) return ScriptedPlayer::ConfirmBox();
  ScriptedPlayer::CloseNews();
  if (Visible<Login_LoginTypeSelect>()) SignIn("practice", account);
  ScriptedPlayer::EnterServer();
  if (auto* naming = Visible<UILogic_CreatePlayer>()) {
    naming->m_PlayerName->SetText("Robin");
    naming->OnCreatePlayerClick();
  }
}

bool Road::IsPlaying() {
  if (UI_LobbyEvent::IsNull() || Visible<MessageBoxUnit>() || Visible<CanvasWaitingRes>()) return false;
  const auto& line = ClientSocketMgr::Instance()->m_ClientSocket;
  const MessageHandler& handler = *MessageHandler::Instance();
  return line && line->IsConnected() && handler.IsInState(MessageHandler::eState::Lobby) && handler.m_uiRoomId == 0;
}
