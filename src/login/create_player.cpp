#include "login/create_player.h"

#include "dispatch/above.h"
#include "dispatch/requests/login_requests.h"
#include "engine/text.h"
#include "foundation/above.h"
#include "tables/names.h"
#include "ui/above.h"
#include "ui/hint_mgr.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr size_t kShortestName = 2, kLongestName = 6;

const bool handed_in = HandIn(FeaturesAboveAnswers().role_created, [] {
  if (UILogic_CreatePlayer::IsNull())
    Ask(FeaturesAboveAnswers().enter_scene, "03-Lobby");
  else
    UILogic_CreatePlayer::Instance()->GoToNextScene();
});

}  // namespace

void UILogic_CreatePlayer::Awake() { SetInstance(this, false); }

void UILogic_CreatePlayer::OnRandomNameClick() {
  m_PlayerName->SetText(RandomNameDataSingleton::Instance()->GetName());
}

void UILogic_CreatePlayer::OnCreatePlayerClick() {
  if (m_bCreateSuccess || !m_PlayerName) return;
  size_t length = CountUnits(m_PlayerName->text());
  if (length < kShortestName || length > kLongestName) {
    const char* hint = length == 0 ? "tipscreaterole01" : length == 1 ? "tipscreaterole02" : "tipscreaterole03";
    return HintMgr::Instance()->ShowDebug(LanguageText(hint));
  }
  WaitingResMgr::Instance()->Show(2);
  LoginRequests::SendCreatePlayerReq(m_PlayerName->text(), 1, icon_id);
}

void UILogic_CreatePlayer::GoToNextScene() {
  m_bCreateSuccess = true;
  Ask(FeaturesAboveAnswers().enter_scene, "03-Lobby");
}

MEMBERS(UILogic_CreatePlayer, Component, m_PlayerName, OnRandomNameClick, OnCreatePlayerClick, GoToNextScene)
