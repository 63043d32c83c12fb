/*
 * Checks the name that a new player types or draws at random, and asks the server to create the
 * player. Enter and the button both lead to OnCreatePlayerClick; GoToNextScene then blocks further
 * requests and loads the lobby.
 */
#include "login/create_player.h"

#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/requests/login_requests.h"
#include "engine/canvas.h"
#include "engine/input.h"
#include "engine/text.h"
#include "tables/names.h"
#include "ui/hint_mgr.h"
#include "ui/loading_canvas_mgr.h"

namespace {

// Both ends are allowed, as counted by CountUnits.
constexpr size_t kShortestName = 2, kLongestName = 6;

}  // namespace

void UILogic_CreatePlayer::Awake() {
  SetInstance(this, false);
  if (!LoadingCanvasMgr::IsNull()) m_Canvas->m_camera = LoadingCanvasMgr::Instance()->renderCamera;
}

void UILogic_CreatePlayer::OnNameTyped() {
  if (Input::IsPressed(Key::Enter)) OnCreatePlayerClick();
}

void UILogic_CreatePlayer::OnRandomNameClick() {
  m_PlayerName->SetText(RandomNameDataSingleton::Instance()->GetName());
}

void UILogic_CreatePlayer::OnCreatePlayerClick() {
  if (m_bCreateSuccess || !m_PlayerName) return;
  size_t length = CountUnits(m_PlayerName->text());
  if (length < kShortestName || length > kLongestName) {
    // Nothing typed gives the first hint, a single unit the second, and 7 or more the third; 2 to
    // 6 never get here.
    const char* hint = length == 0 ? "tipscreaterole01" : length == 1 ? "tipscreaterole02" : "tipscreaterole03";
    return ShowHint(hint);
  }
  LoginRequests::SendCreatePlayerReq(m_PlayerName->text(), 1, icon_id);
}

void UILogic_CreatePlayer::GoToNextScene() {
  m_bCreateSuccess = true;
  UILoadingSceneSingleton::Instance()->GoToScene("03-Lobby", false);
}

MEMBERS(UILogic_CreatePlayer, Component, m_PlayerName, m_Canvas, icon_id, m_bCreateSuccess, OnNameTyped,
        OnRandomNameClick, OnCreatePlayerClick, GoToNextScene)
