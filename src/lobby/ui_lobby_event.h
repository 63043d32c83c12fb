// The lobby: who the player is, what they own, and a button for each feature. It exists while the scene "03-Lobby" is
// loaded; full screens hide it and bring it back refreshed.
#pragma once

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/loading_canvas_mgr.h"

// What stands behind a button of the lobby. The feature hands it in under the name of its manager; until then the
// button says that it opens later.
struct LobbyFeature {
  std::function<void()> open;
  std::function<bool()> has_news;  // shows the red dot
};
std::map<std::string, LobbyFeature, std::less<>>& LobbyFeatures();

// One button, with its feature's name and the red dot; a UI_BtnLockSet beside it locks it.
class LobbyButton : public Component {
 public:
  void OnClick();
  void Refresh();

  std::string feature;
  Live<Text> label;
  Live<Object> dot;
};

class UI_LobbyEvent : public SingletonSmart<UI_LobbyEvent> {
 public:
  void ShowLobby(bool show, bool check);
  bool IsRootShow() const;
  void ShowParticle(bool show);
  void UpdatePlayerLvShow();
  void UpdateMainBg();
  void UpdateMainDrawing();
  void RefreshName();
  void RefreshButtons();
  void ShowLockHint(std::string id);
  void CheckCommission();
  void StopHeroTalkVoice();
  void OnSettingsClick();
  void Awake() override;
  void Start() override;
  void OnDestroy() override;

  Live<Text> roleNameText, roleLvText, heroNameText;
  Live<Image> roleExpFillImage, bgImage, heroDrawing;
  Live<Object> objLvMax, mainRoot, commissionRemind;
  Live<Canvas> lobbyCanvas;
  Live<GameCommonUnit> gameCommonUnit;
  Live<ParticleList> particleList;

 private:
  void SendFriendState(bool isBusy);
};
