/*
 * Keeps the player's settings, applies them and stores them in the preferences. A click on the
 * canvas goes to ConfigMgr, which reads the toggle, updates its field and calls SaveConfig for
 * that kind of setting; language and picture quality are handled in the canvas itself. ShowPanel
 * works the other way, from stored values to toggles. The frame rate lives in FpsLock, and no
 * method here stores it.
 */
#include "features/settings/config_mgr.h"

#include "battle/scene/effects/camera_info_static.h"
#include "boot/audio/audio_manager.h"
#include "engine/preferences.h"
#include "engine/screen.h"
#include "features/settings/quality_mgr.h"
#include "features/situation.h"
#include "foundation/fps_lock.h"
#include "foundation/game_define.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/client_socket_mgr.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kPowerBox = 733, kBeautifyBox = 790;
constexpr float kSilent = -80, kMusic = -1, kEffects = 0;  // decibels

// Which flag each kind of choice is kept under.
struct StoredFlag {
  ConfigType type;
  const char* key;
  bool ConfigMgr::*flag;
};
// LoadConfig and SaveConfig both walk this table, so a new on/off setting needs only its type, key
// and field here to be kept.
const StoredFlag kFlags[] = {{ConfigType::BattleShow, "battleShowCardFirst", &ConfigMgr::battleShowScrollFirst},
                             {ConfigType::Push, "canPushNotification", &ConfigMgr::bPushNotification},
                             {ConfigType::AntiAliasing, "useAntiAliasing", &ConfigMgr::bUseAntiAliasing},
                             {ConfigType::Beautify, "useBeautify", &ConfigMgr::bUseBeautify}};

ConfigMgr& Config() { return *ConfigMgr::Instance(); }

}  // namespace

void ConfigMgr::Awake() {
  SetInstance(this, false);
  CloseOnReset(this, [this] { DestroyCanvas(); });
}
void ConfigMgr::Start() {
  if (useConfig) LoadConfig();
}

// The present values serve as defaults, so a key that was never stored changes nothing. For the
// flags only a stored 1 means on.
void ConfigMgr::LoadConfig() {
  seValue = int32_t(Preferences().GetInt("seValue", seValue));
  bgmValue = int32_t(Preferences().GetInt("bgmValue", bgmValue));
  for (const StoredFlag& stored : kFlags)
    this->*stored.flag = Preferences().GetInt(stored.key, this->*stored.flag) == 1;
}

// Writes just the kind that changed. Sound has two numbers instead of a flag, so it is handled
// apart and also goes to the mixer at once.
void ConfigMgr::SaveConfig(ConfigType configType) {
  if (configType == ConfigType::Sound) {
    Preferences().SetInt("seValue", seValue);
    Preferences().SetInt("bgmValue", bgmValue);
    UpdateAudioData();
  }
  for (const StoredFlag& stored : kFlags)
    if (stored.type == configType) Preferences().SetInt(stored.key, this->*stored.flag);
  Preferences().Save();
}

// Muting is laid over the settings and doesn't alter them. With bgmValue 1 the music is at -1 dB,
// drops to -80 when muted and returns to -1 on resuming; with bgmValue 0 it stays at -80
// throughout. Before the audio manager exists nothing happens.
void ConfigMgr::UpdateAudioData() {
  if (AudioManager::IsNull()) return;
  AudioManager& audio = *AudioManager::Instance();
  audio.SetMixerVolume(EMixerGroup::BGM, bgmValue && !m_muted ? kMusic : kSilent);
  audio.SetMixerVolume(EMixerGroup::SE, seValue && !m_muted ? kEffects : kSilent);
}
void ConfigMgr::StopAllSound() {
  m_muted = true;
  UpdateAudioData();
}
void ConfigMgr::ResumeAllSound() {
  m_muted = false;
  UpdateAudioData();
}

void ConfigMgr::SetDefaultAA() { Screen::SetSamples(bUseAntiAliasing ? 2 : 0); }
void ConfigMgr::RefreshBeautify() {
  if (auto& cameras = CameraInfoStatic::Instance()) cameras->ControlBeautify();
}
void ConfigMgr::UpdatePushNotification() {}

int32_t ConfigMgr::GetBGMValue() const { return bgmValue; }
int32_t ConfigMgr::GetSEValue() const { return seValue; }
bool ConfigMgr::GetBattleShowScrollFirst() const { return battleShowScrollFirst; }
bool ConfigMgr::GetCanPushNotification() const { return bPushNotification; }
bool ConfigMgr::GetUseAntiAliasing() const { return bUseAntiAliasing; }
bool ConfigMgr::GetUseBeautify() const { return bUseBeautify; }

void ConfigMgr::ShowPanel() {
  // Reading again first makes the toggles show what is stored.
  LoadConfig();
  ConfigCanvas* screen = rootCanvas.Open(object());
  if (!screen) return;
  screen->bgmToggle->SetOn(bgmValue == 1);
  screen->seToggle->SetOn(seValue == 1);
  // These two toggles are opposite sides of one flag, so exactly one of them is set on.
  screen->actionShowCardToggle->SetOn(!battleShowScrollFirst);
  screen->actionShowSkillToggle->SetOn(battleShowScrollFirst);
  screen->FPS30Toggle->SetOn(FpsLock::Instance()->m_iFps == 30);
  screen->FPS60Toggle->SetOn(FpsLock::Instance()->m_iFps == 60);
  screen->pushToggle->SetOn(bPushNotification);
  screen->AAToggle->SetOn(bUseAntiAliasing);
  screen->beautifyToggle->SetOn(bUseBeautify);
  if (const GameDefine* define = GameDefine::Instance()) {
    screen->lang->SetValueQuietly(int(define->CurLangType));
    // Qualities count from 1 and the list's entries from 0, so quality 2 is entry 1; picQuaChange
    // adds the 1 back.
    screen->picQuality->SetValueQuietly(int(define->CurQua) - 1);
  }
}
void ConfigMgr::DestroyCanvas() { rootCanvas.Close(); }

void ConfigMgr::OnBGMToggleClick() {
  // The toggle's state becomes 1 or 0, and saving it as Sound also updates the mixer.
  bgmValue = rootCanvas->bgmToggle->IsOn();
  SaveConfig(ConfigType::Sound);
}
void ConfigMgr::OnSEToggleClick() {
  seValue = rootCanvas->seToggle->IsOn();
  SaveConfig(ConfigType::Sound);
}
void ConfigMgr::OnPushToggleClick() {
  bPushNotification = rootCanvas->pushToggle->IsOn();
  SaveConfig(ConfigType::Push);
}
void ConfigMgr::OnShowCardToggleClick() {
  // The toggle stands for the opposite of the flag, hence the negation here as in ShowPanel.
  battleShowScrollFirst = !rootCanvas->actionShowCardToggle->IsOn();
  SaveConfig(ConfigType::BattleShow);
}

// Going down to 30 takes effect at once, while 60 has to be confirmed first. If 60 is already the
// limit there is nothing to ask.
void ConfigMgr::OnFpsToggleClick() {
  if (!rootCanvas->FPS60Toggle->IsOn()) return FpsLock::Instance()->SetCustomLimit(30);
  if (FpsLock::Instance()->m_iFps == 60) return;
  MessageBoxMgr::Instance()->Show(
      kPowerBox, [] { FpsLock::Instance()->SetCustomLimit(60); },
      [this] {
        // Declining puts the choice back to 30, unless the panel was closed while the box was
        // open.
        if (rootCanvas) rootCanvas->FPS30Toggle->SetOn(true);
      });
}

// Shared path for settings that need a confirmation to turn on but none to turn off. The flag
// changes only once the answer is yes, so until then the toggle can be on while the setting is
// still off; declining turns the toggle back.
void ConfigMgr::Choose(Toggle& toggle, int box, ConfigType type, bool ConfigMgr::*flag, void (ConfigMgr::*apply)()) {
  // Captured by value, because the box answers after Choose has returned. The flag is set before
  // apply runs, since SetDefaultAA reads it: on gives 2 samples, off gives 0.
  auto set = [this, type, flag, apply](bool on) {
    this->*flag = on;
    (this->*apply)();
    SaveConfig(type);
  };
  if (!toggle.IsOn()) return set(false);
  MessageBoxMgr::Instance()->Show(
      box, [set] { set(true); },
      [toggle = Live<Toggle>(&toggle)] {
        if (toggle) toggle->SetOn(false);
      });
}
void ConfigMgr::OnAAToggleClick() {
  Choose(*rootCanvas->AAToggle, kPowerBox, ConfigType::AntiAliasing, &ConfigMgr::bUseAntiAliasing,
         &ConfigMgr::SetDefaultAA);
}
void ConfigMgr::OnBeautifyClick() {
  Choose(*rootCanvas->beautifyToggle, kBeautifyBox, ConfigType::Beautify, &ConfigMgr::bUseBeautify,
         &ConfigMgr::RefreshBeautify);
}

void ConfigCanvas::Awake() {
  Text* tips[] = {gmTips1, gmTips2, gmTips3};
  // The text keys count from 1: tips[0] takes CreateRole01 and tips[2] takes CreateRole03.
  for (int i = 0; i < 3; ++i) tips[i]->SetText(LanguageText("CreateRole0" + std::to_string(i + 1)));
  CallMeButton->SetActive(false);
}
// This group of buttons is hidden when the panel is opened during a battle.
void ConfigCanvas::Start() { objBtns->SetActive(!InBattle()); }

void ConfigCanvas::OnBGMToggleClick() { Config().OnBGMToggleClick(); }
void ConfigCanvas::OnSEToggleClick() { Config().OnSEToggleClick(); }
void ConfigCanvas::OnPushToggleClick() { Config().OnPushToggleClick(); }
void ConfigCanvas::OnShowCardToggleClick() { Config().OnShowCardToggleClick(); }
void ConfigCanvas::OnFpsToggleClick() { Config().OnFpsToggleClick(); }
void ConfigCanvas::OnAntiAliasingClick() { Config().OnAAToggleClick(); }
void ConfigCanvas::OnBeautifyClick() { Config().OnBeautifyClick(); }

// The choice is stored at once, and the hint asks for a restart.
void ConfigCanvas::LangChange(int value) {
  GameDefine::Instance()->CurLangType = eLangType(value);
  Preferences().SetInt("lang", value);
  Preferences().Save();
  HintMgr::Instance()->ShowDebug("restart client");
}
void ConfigCanvas::picQuaChange(int value) {
  const auto quality = ScrQuaEnum(value + 1);
  GameDefine::Instance()->CurQua = quality;
  // Only the first two entries resize the window and are stored, as 1 and 2; any other changes
  // just CurQua.
  if (value == 0 || value == 1) {
    ResizeWindowFor(quality);
    Preferences().SetInt("ScreenResolution", value + 1);
  }
  Preferences().Save();
}
void ConfigCanvas::OnQualityHelpClick() { QualityMgr::Instance()->Show(true); }

void ConfigCanvas::OnCloseClick() { Config().DestroyCanvas(); }
void ConfigCanvas::OnLogoutClick() {
  // The heartbeat stops before the connection it belongs to is closed.
  TimeMgr::Instance()->StopHeartBeat();
  // Closing the connection may lead to a reset, on which ConfigMgr closes this very screen. The
  // Live reference shows whether the canvas is still there afterwards.
  Live<ConfigCanvas> self = this;
  ClientSocketMgr::Instance()->ClientCloseConnection(eClientCloseConnectReason::AreaLoginOut);
  if (self) Config().DestroyCanvas();
}
void ConfigCanvas::OnContractGMClick() { gmPanel->SetActive(true); }
void ConfigCanvas::OnBoardClick() {}

MEMBERS(ConfigCanvas, Component, bgmToggle, seToggle, actionShowCardToggle, actionShowSkillToggle, pushToggle, AAToggle,
        beautifyToggle, FPS30Toggle, FPS60Toggle, bgmChanger, seChanger, pushChanger, AAChanger, beautifyChanger, lang,
        picQuality, gmPanel, CallMeButton, BindPhoneButton, objBtns, gmTips1, gmTips2, gmTips3, OnBGMToggleClick,
        OnSEToggleClick, OnPushToggleClick, OnShowCardToggleClick, OnFpsToggleClick, OnAntiAliasingClick,
        OnBeautifyClick, LangChange, picQuaChange, OnQualityHelpClick, OnCloseClick, OnLogoutClick, OnContractGMClick,
        OnBoardClick)
MEMBERS(ConfigMgr, Component, useConfig, rootCanvas, seValue, bgmValue, battleShowScrollFirst, bPushNotification,
        bUseAntiAliasing, bUseBeautify, ShowPanel, DestroyCanvas, LoadConfig, UpdateAudioData, SetDefaultAA,
        StopAllSound, ResumeAllSound, SaveConfig, UpdatePushNotification, GetBGMValue, GetSEValue,
        GetBattleShowScrollFirst, GetCanPushNotification, GetUseAntiAliasing, GetUseBeautify, OnBGMToggleClick,
        OnSEToggleClick, OnPushToggleClick, OnShowCardToggleClick, OnFpsToggleClick, OnAAToggleClick, OnBeautifyClick)
