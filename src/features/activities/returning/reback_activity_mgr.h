// Recall codes, a tab of the hub. An active player hands out a code and is rewarded by how many use it; a returning
// player enters one, once. The server decides which of the two the player is.
#pragma once

#include <optional>

#include "features/activities/activity_panel.h"

class Button;
class Image;
class Slider;
class Text;
class TextField;
class UI_ItemLobbyShowNew;
struct RebackAwardData;

// One reward of the active player.
class RebackTierCell : public Component {
 public:
  void Show(const RebackAwardData& tier, int32_t index, int32_t invitees);
  void OnGetClick();

  Live<Text> targetText, buttonText;
  Live<UI_ItemLobbyShowNew> item;
  Live<Object> reachedObj;
  Live<Image> stateImage;
  Live<Button> getButton;
  int32_t index = 0;  // from 0
};

class RebackActivityCanvas : public Component {
 public:
  void ShowActivityPlayerPanel(std::string regressCode, int32_t totalInvitee);
  void UpdateActivityPlayerPanel();
  void ShowInActivityPlayerPanel();
  void OnGetAwardClick();
  void Awake() override;

  Live<Text> m_LimitedTimeText, m_DescrptionText;
  Live<Object> m_ActivityPlayerPanel, m_InactivityPlayerPanel;

  Live<Text> m_ActivityPlayerInviteIDText;
  List<Live<RebackTierCell>> tierCells;
  Live<Slider> m_ActivityPlayerAwardProgressImage;
  float m_SliderStartPos = 0.07f, m_Sliderinterval = 0.18f;  // the first tier's place on the bar, and their distance
  int32_t m_TotalInvitee = 0;

  Live<UI_ItemLobbyShowNew> inactivityPlayerAward;
  Live<TextField> m_InactivityPlayerInputObj;
  Live<Text> m_InactivityPlayerResultText, m_InactivityPlayerGetAwardButtonText;
  Live<Button> m_InactivityPlayerGetAwardButton;
  Live<Object> m_InactivityPlayerFinishedAwardImage;

 private:
  float ProgressOnBar() const;
};

class RebackActivityMgr : public ActivityPanel<RebackActivityMgr> {
 public:
  // The code that this role has used, as remembered on this device.
  static std::optional<std::string> RegressCode();
  static void SetInactivityPlayerAwardCompleted(std::string regressCode);

  void Show();  // with neither side's panel
  void DestroyCanvas();
  // These do nothing while the screen is closed.
  void ShowActivityPlayerPanel(std::string regressCode, int32_t totalInvitee);
  void UpdateActivityPlayerPanel();
  void ShowInActivityPlayerPanel();

  OwnedScreen<RebackActivityCanvas> rootCanvas{"RebackActivity", [this] { UpdateActivityPlayerPanel(); }};
};
