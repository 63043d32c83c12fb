#include "lobby/ui_lobby_event.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "engine/assets.h"
#include "engine/format.h"
#include "engine/sprite.h"
#include "foundation/above.h"
#include "foundation/folders.h"
#include "net/client_socket_mgr.h"
#include "net/protocol/packets.h"
#include "net/protocol/social.h"
#include "services/third_mgr.h"
#include "tables/backgrounds.h"
#include "tables/game_config.h"
#include "tables/heroes.h"
#include "tables/player_levels.h"
#include "ui/above.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"
#include "ui/notices/notice_receiver.h"
#include "ui/settings/config_mgr.h"

namespace {

UI_LobbyEvent* Lobby() { return UI_LobbyEvent::Instance(); }

const bool handed_in = HandIn(FeaturesAbove().has_lobby, [] { return Lobby() != nullptr; }) &&
                       HandIn(FeaturesAbove().show_lobby,
                              [](bool show, bool check) {
                                if (Lobby()) Lobby()->ShowLobby(show, check);
                              }) &&
                       HandIn(FeaturesAbove().show_lobby_particles,
                              [](bool show) {
                                if (Lobby()) Lobby()->ShowParticle(show);
                              }) &&
                       HandIn(FeaturesAbove().stop_lobby_voice, [] {
                         if (Lobby()) Lobby()->StopHeroTalkVoice();
                       });

}  // namespace

std::map<std::string, LobbyFeature, std::less<>>& LobbyFeatures() {
  static std::map<std::string, LobbyFeature, std::less<>> features;
  return features;
}

void LobbyButton::OnClick() {
  const LobbyFeature* known = Find(LobbyFeatures(), feature);
  if (known && known->open)
    known->open();
  else
    HintMgr::Instance()->ShowDebug(Format(LanguageText("LobbyNotOpenYet"), label->text()));
}

void LobbyButton::Refresh() {
  const LobbyFeature* known = Find(LobbyFeatures(), feature);
  dot->SetActive(known && known->has_news && known->has_news());
}

void UI_LobbyEvent::Awake() {
  particleList = mainRoot->Get<ParticleList>();
  if (!LoadingCanvasMgr::IsNull()) lobbyCanvas->m_camera = LoadingCanvasMgr::Instance()->renderCamera;
  SetInstance(this, false);
  AccountChanged().name.Add(this, [this] { RefreshName(); });
  AccountChanged().level.Add(this, [this] { UpdatePlayerLvShow(); });
  AccountChanged().items.Add(this, [this] { RefreshButtons(); });
  AccountChanged().statistic.Add(this, [this](uint32_t type) {
    if (type == 0 || type == Protocol::BackGround) UpdateMainBg();
  });
  if (AccountData::Instance()->lobbyOpenPanelEnum != LobbyOpenPanel::NONE && !Ask(FeaturesAbove().in_forced_tutorial))
    ShowLobby(false, true);
}

void UI_LobbyEvent::Start() {
  Ask(FeaturesAbove().lobby_started);
  gameCommonUnit->UpdateData();
  RefreshName();
  UpdatePlayerLvShow();
  SendFriendState(false);
  RefreshButtons();
  UpdateMainBg();
  UpdateMainDrawing();
  AccountData& player = *AccountData::Instance();
  LobbyOpenPanel panel = std::exchange(player.lobbyOpenPanelEnum, LobbyOpenPanel::NONE);
  if (panel != LobbyOpenPanel::NONE) Ask(FeaturesAbove().reopen_panel, int(panel));
  player.isFirstLogin = false;
  Invoke(&UI_LobbyEvent::CheckCommission, 0, 1);
  ThirdMgr::Instance()->Init_IAP();
}

void UI_LobbyEvent::OnDestroy() { SendFriendState(true); }

void UI_LobbyEvent::ShowLobby(bool show, bool) {
  mainRoot->SetActive(show);
  SendFriendState(!show);
  if (!show) return StopHeroTalkVoice();
  if (!LoadingCanvasMgr::IsNull()) LoadingCanvasMgr::Instance()->ResetOrder();
  UpdatePlayerLvShow();
  RefreshButtons();
}

bool UI_LobbyEvent::IsRootShow() const { return mainRoot && mainRoot->IsActiveSelf(); }
void UI_LobbyEvent::ShowParticle(bool show) {
  if (particleList) particleList->ShowParticles(show);
}

void UI_LobbyEvent::SendFriendState(bool isBusy) {
  if (ClientSocketMgr::IsNull()) return;
  auto request = New<Protocol::FriendStateChangeReq>();
  request->state = isBusy ? Protocol::Friend_Busy : Protocol::Friend_Idle;
  ClientSocketMgr::Instance()->SendProtocol(Protocol::Wrap(Protocol::PID_FRIEND_STATE_CHANGE_REQ, request));
}

void UI_LobbyEvent::RefreshName() {
  const auto& role = AccountData::Instance()->RoleInfo;
  if (!role) return;
  roleNameText->SetText(role->name);
  if (!NoticeReceiver::IsNull()) NoticeReceiver::Instance()->SetPlayerName(role->name);
}

void UI_LobbyEvent::UpdatePlayerLvShow() {
  const auto& role = AccountData::Instance()->RoleInfo;
  if (!role) return;
  roleLvText->SetText(std::to_string(role->level));
  bool is_highest = role->level >= uint32_t(ConfigValue("MaxLevel"));
  objLvMax->SetActive(is_highest);
  roleExpFillImage->object()->SetActive(!is_highest);
  auto row = PlayerExpInfoStaticDataSingleton::Instance()->GetStaticData(role->level);
  if (!is_highest && row && row->m_uiExp) roleExpFillImage->SetFill(float(role->experience) / float(row->m_uiExp));
}

void UI_LobbyEvent::UpdateMainBg() {
  auto id = uint32_t(AccountData::Instance()->GetDBStaticValue(Protocol::BackGround));
  auto row = BackgroundStaticDataSingleton::Instance()->GetStaticData(id ? id : uint32_t(ConfigValue("Background")));
  if (row) bgImage->SetSprite(Content().Load<Sprite>("UI/Background/" + row->m_strImageName + ".jpg"));
}

// The hero that the player chose to see here, or the first one.
void UI_LobbyEvent::UpdateMainDrawing() {
  const AccountData& player = *AccountData::Instance();
  uint32_t id = player.sundryInfo && player.sundryInfo->drawingId ? player.sundryInfo->drawingId
                : player.Heros.empty()                            ? 0
                                                                  : player.Heros[0]->heroId;
  auto hero = HeroStaticDataSingleton::Instance()->GetStaticData(id);
  heroDrawing->object()->SetActive(bool(hero));
  if (!hero) return;
  heroNameText->SetText(hero->m_strDisplayName);
  heroDrawing->SetSprite(Content().Load<Sprite>("UI/Drawing/" + hero->m_strName + ".png"));
}

void UI_LobbyEvent::RefreshButtons() {
  for (LobbyButton* button : object()->AllBelow<LobbyButton>()) button->Refresh();
}

void UI_LobbyEvent::CheckCommission() { commissionRemind->SetActive(AccountData::Instance()->GetCommissionFinish()); }
void UI_LobbyEvent::StopHeroTalkVoice() {}
void UI_LobbyEvent::ShowLockHint(std::string id) { HintMgr::Instance()->ShowDebug(LanguageText(id)); }
void UI_LobbyEvent::OnSettingsClick() { ConfigMgr::Instance()->ShowPanel(); }

MEMBERS(LobbyButton, Component, feature, label, dot, OnClick, Refresh)
MEMBERS(UI_LobbyEvent, Component, roleNameText, roleLvText, heroNameText, roleExpFillImage, bgImage, heroDrawing,
        objLvMax, mainRoot, commissionRemind, lobbyCanvas, gameCommonUnit, particleList, ShowLobby, IsRootShow,
        ShowParticle, UpdatePlayerLvShow, UpdateMainBg, UpdateMainDrawing, RefreshName, RefreshButtons, ShowLockHint,
        StopHeroTalkVoice, OnSettingsClick)
