// The first scene: the splash, the agreement on the first start, and the expansion file where the installation has one.
// It has a box and a hint of its own, since nothing else is loaded yet.
#pragma once

#include "boot/progress_screen.h"
#include "foundation/singleton_smart.h"

class KRAgreement;

class LoadOBBCanvas : public SingletonSmart<LoadOBBCanvas> {
 public:
  using Action = std::function<void()>;

  void Init();
  void SplashScreenOver();
  void OnRequestPermissionSuccess();
  void OnRequestPermissionFail();
  void StartNextScene();

  void SetProgress(float percent, const std::string& tips, bool showTips);
  void ShowDownLoadSize(const std::string& size);
  // A button without an action is hidden.
  void ShowMessageBox(const std::string& content, Action confirm, Action cancel);
  void OnConfirm();
  void OnCancel();
  void ShowHintDebug(const std::string& text);
  void ShowWifiTip();  // asks whether to download the expansion file; the retry button asks again

  void Awake() override;
  void Start() override;

  Live<ProgressScreen> progressScreen;
  Live<Object> splash;
  Live<KRAgreement> m_KRAgreement;
  Live<Object> messageBox, confirmButton, cancelButton;
  Live<Text> messageText;
  Live<Object> hint;
  Live<Text> hintText;

 private:
  void Answer(const Action& action);
  Action m_confirm, m_cancel;
};
