// The buttons that the battle screen shows while a record is played back.
#pragma once

#include "foundation/singleton_smart.h"

class Button;

class ExitVideoStatic : public SingletonSmart<ExitVideoStatic> {
 public:
  void OnExitVideoButtonClick();
  void Awake() override;

  Live<Button> m_BtnExitVideo;
  Live<Object> m_HandCover;
};

class ReplayPauseButton : public Component {
 public:
  void OnPauseButtonClick();  // resumes at the ordinary speed
  void Start() override;

  Live<Object> pauseObj, playObj;
  bool isPause = false;

 private:
  void ShowState();
};

// Hides two buttons that a scene may bring for previews; nothing shows them.
class VideoReplayStatic : public SingletonSmart<VideoReplayStatic> {
 public:
  void Awake() override;

  bool m_bNeedPreview = false;
  Live<Button> m_BtnStart, m_BtnStop;
};
