/*
 * Leads the player from the splash to the next scene. Start waits out the splash, then
 * SplashScreenOver either shows the agreement or goes on to Init, which hands control to ObbMgr.
 * From then on ObbMgr drives the screen: it sets the progress, opens the message box and finally
 * calls StartNextScene. The box keeps one pair of actions, which OnConfirm and OnCancel run
 * through Answer.
 */
#include "boot/expansion/load_obb_canvas.h"

#include "boot/expansion/obb_mgr.h"
#include "boot/kr_agreement.h"
#include "engine/preferences.h"
#include "engine/scene.h"
#include "foundation/debug_output.h"
#include "foundation/device_info.h"
#include "foundation/language_text.h"
#include "tables/language.h"

void LoadOBBCanvas::Awake() {
  SetInstance(this, false);
  LangStaticDataSingleton::CreateInstance()->Preload();
  progressScreen->object()->SetActive(false);
  hint->SetActive(false);
  messageBox->SetActive(false);
  splash->SetActive(true);
}

void LoadOBBCanvas::Start() { Invoke(&LoadOBBCanvas::SplashScreenOver, 2.5f); }

void LoadOBBCanvas::SplashScreenOver() {
  DebugOutput::Log("### SplashScreenOver start ###");
  progressScreen->object()->SetActive(true);
  splash->SetActive(false);
  // Without the stored UserAgreeAll, Init isn't called here, so the expansion file stays unchecked
  // until something else calls it.
  if (!Preferences().Has("UserAgreeAll")) {
    DebugOutput::Log("### CheckShowAgreement ###");
    m_KRAgreement->object()->SetActive(true);
    m_KRAgreement->Show(true, false);
  } else {
    Init();
  }
  DebugOutput::Log("### SplashScreenOver end ###");
}

void LoadOBBCanvas::Init() {
  DebugOutput::Log("### CheckObb ###");
  ObbMgr::Instance()->CheckObb();
}

void LoadOBBCanvas::OnRequestPermissionSuccess() { m_KRAgreement->Show(false, true); }
void LoadOBBCanvas::OnRequestPermissionFail() { m_KRAgreement->Show(true, false); }
void LoadOBBCanvas::StartNextScene() { World::Current().Get<Scenes>().Load("LoadResource"); }

void LoadOBBCanvas::SetProgress(float percent, const std::string& tips, bool showTips) {
  progressScreen->SetProgress(percent, tips, showTips);
}
void LoadOBBCanvas::ShowDownLoadSize(const std::string& size) { progressScreen->ShowSize(size); }

void LoadOBBCanvas::ShowMessageBox(const std::string& content, Action confirm, Action cancel) {
  messageText->SetText(content);
  confirmButton->SetActive(bool(confirm));
  cancelButton->SetActive(bool(cancel));
  m_confirm = std::move(confirm);
  m_cancel = std::move(cancel);
  messageBox->SetActive(true);
}

void LoadOBBCanvas::OnConfirm() { Answer(m_confirm); }
void LoadOBBCanvas::OnCancel() { Answer(m_cancel); }

void LoadOBBCanvas::Answer(const Action& action) {
  // The copy keeps the action alive while it runs: if it calls ShowMessageBox, that overwrites
  // m_confirm and m_cancel, and the reference passed in points to one of them.
  const Action held = action;
  messageBox->SetActive(false);  // before the action, which may open the next one
  if (held) held();
}

void LoadOBBCanvas::ShowHintDebug(const std::string& text) {
  hint->SetActive(false);
  hint->SetActive(true);
  hintText->SetText(text);
}

void LoadOBBCanvas::ShowWifiTip() {
  Preferences().Save();
  // exchange returns the old value, so the first call only sets the flag, while later calls also
  // reset the text and hide the retry button that a cancel has shown.
  if (std::exchange(progressScreen->isShowWifi, true)) {
    progressScreen->progressText->SetText(FixedText("설치 정보를 수정하고 있습니다"));
    progressScreen->ShowRetry(false);
  }
  // The kind of connection changes only the wording; the question is asked either way.
  const std::string text =
      IsOnLocalNetwork()
          ? FixedText("현재 WIFI 연결상태입니다, {0}개의 파일, 총 용량 {1}의 업데이트를 진행하시겠습니까?")
          : FixedText("현재 WIFI 환경이 아닙니다, {0}개의 파일, 총 용량 {1}의 업데이트를 진행하시겠습니까?");
  ShowMessageBox(
      Format(text, "1", ObbMgr::Instance()->m_ObbSize),
      [this] {
        SetProgress(0, FixedText("설치 업데이트 중"), true);
        ObbMgr::Instance()->StartDonwLoad();
      },
      [this] {
        // Declining ends nothing: the retry button stays as the way back to this question.
        const std::string later = FixedText("업데이트를 계속하려면 클릭하세요");
        ShowHintDebug(later);
        progressScreen->ShowRetry(true);
        SetProgress(0, later, true);
      });
}

MEMBERS(LoadOBBCanvas, Component, progressScreen, splash, m_KRAgreement, messageBox, confirmButton, cancelButton,
        messageText, hint, hintText, Init, SplashScreenOver, OnRequestPermissionSuccess, OnRequestPermissionFail,
        StartNextScene, SetProgress, ShowDownLoadSize, OnConfirm, OnCancel, ShowHintDebug, ShowWifiTip, Awake, Start,
        ShowMessageBox)
