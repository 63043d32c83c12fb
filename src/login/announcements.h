// The board of announcements that is shown before the sign-in.
#pragma once

#include "engine/graphic.h"
#include "engine/toggle.h"
#include "login/login_mgr.h"
#include "tables/login_announcements.h"

class LoginAnnounceCell : public Component {
 public:
  void SetCfg(const LoginAnnounceInfoStaticData& row, size_t index, bool chosen);
  void OnToggleValue(bool on);

  Live<Toggle> toggle;
  Live<Text> label;
  size_t m_Index = 0;
};

// The board's screen.
class LoginAnnounceCanvas : public Component {
 public:
  void OpenAnnouncePanel(ButtonDelegate action);
  void OnCloseClick();

  Live<Text> title, content;
  Live<Object> cellOriginal;
  ButtonDelegate m_dgSaveDelegate;
};

class LoginAnnouncePanel : public SingletonSmart<LoginAnnouncePanel> {
 public:
  void LoadExlFile();  // the announcements have arrived
  void Show();         // lists those that are current; the board itself opens with ShowAnoun
  void SetChooseIndex(size_t index);
  void BuildMessages();
  void ShowAnoun(ButtonDelegate action);
  void ClickStartGame();
  void DestroyCanvas();
  void Awake() override;
  void Update() override;

  Live<LoginAnnounceCanvas> rootCanvas;
  List<RowRef<LoginAnnounceInfoStaticData>> announceInfoList;
  size_t chooseIndex = 0;
  bool m_bIsShow = false;
  bool m_bUserOpenAnnounce = false;
};
