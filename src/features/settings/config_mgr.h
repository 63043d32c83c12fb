// The player's choices on this device, and the screen that shows and changes them.
#pragma once

#include "engine/drop_down.h"
#include "engine/graphic.h"
#include "engine/toggle.h"
#include "ui/icons/screen_parts.h"
#include "ui/owned_screen.h"

enum class ConfigType { None, Sound, Push, BattleShow, AntiAliasing, FPS, Beautify };

class ConfigCanvas : public Component {
 public:
  void OnBGMToggleClick();
  void OnSEToggleClick();
  void OnPushToggleClick();
  void OnShowCardToggleClick();
  void OnFpsToggleClick();
  void OnAntiAliasingClick();
  void OnBeautifyClick();
  void LangChange(int value);
  void picQuaChange(int value);
  void OnQualityHelpClick();
  void OnCloseClick();
  void OnLogoutClick();
  void OnContractGMClick();
  void OnBoardClick();
  void Awake() override;
  void Start() override;

  Live<Toggle> bgmToggle, seToggle, actionShowCardToggle, actionShowSkillToggle, pushToggle, AAToggle, beautifyToggle,
      FPS30Toggle, FPS60Toggle;
  // Change the pictures of their toggles by themselves.
  Live<ToggleSwitcherChangePic> bgmChanger, seChanger, pushChanger, AAChanger, beautifyChanger;
  Live<DropDown> lang, picQuality;
  Live<Object> gmPanel, CallMeButton, BindPhoneButton, objBtns;
  Live<Text> gmTips1, gmTips2, gmTips3;
};

class ConfigMgr : public SingletonSmart<ConfigMgr> {
 public:
  void ShowPanel();
  void DestroyCanvas();
  void LoadConfig();
  void SaveConfig(ConfigType configType);
  void UpdateAudioData();
  void SetDefaultAA();
  void UpdatePushNotification();  // does nothing by itself; scripts may put something in its place
  void StopAllSound();            // for now: the player's choice stands
  void ResumeAllSound();
  int32_t GetBGMValue() const;
  int32_t GetSEValue() const;
  bool GetBattleShowScrollFirst() const;
  bool GetCanPushNotification() const;
  bool GetUseAntiAliasing() const;
  bool GetUseBeautify() const;

  void OnBGMToggleClick();
  void OnSEToggleClick();
  void OnPushToggleClick();
  void OnShowCardToggleClick();
  void OnFpsToggleClick();
  void OnAAToggleClick();
  void OnBeautifyClick();
  void Awake() override;
  void Start() override;

  bool useConfig = true;
  OwnedScreen<ConfigCanvas> rootCanvas{"Config"};
  int32_t seValue = 1, bgmValue = 1;   // 1 is on
  bool battleShowScrollFirst = false;  // a hero's turn opens with the cards, not with the skills
  bool bPushNotification = true;
  bool bUseAntiAliasing = false;
  bool bUseBeautify = false;

 private:
  // A choice that costs much power takes effect once the player has confirmed it.
  void Choose(Toggle& toggle, int box, ConfigType type, bool ConfigMgr::*flag, void (ConfigMgr::*apply)());
  void RefreshBeautify();

  bool m_muted = false;
};
