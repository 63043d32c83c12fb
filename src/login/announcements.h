// The board of announcements that is shown before the sign-in.
#pragma once

#include "engine/graphic.h"
#include "engine/toggle.h"
#include "login/login_mgr.h"
#include "tables/login_announcements.h"
#include "ui/owned_screen.h"

class ScrollList;
class ScrollView;

class LoginAnnounceCell : public Component {
 public:
  void SetCfg(RowRef<LoginAnnounceInfoStaticData> row, size_t index);
  void OnToggleValue(bool on);
  bool isOn() const;
  void SetOn(bool on);
  void SetRedState(bool on);
  void Destroy();

  Live<Toggle> toggle;
  Live<Text> labelOnText, labelOffText;
  Live<Object> redTip, newImage;
  size_t m_Index = 0;
  RowRef<LoginAnnounceInfoStaticData> m_Cfg;

 private:
  void ShowLabel();
};

// The board's screen.
class LoginAnnounceCanvas : public Component {
 public:
  void OpenAnnouncePanel(ButtonDelegate action);  // runs when it is closed
  void OnCloseClick();

  Live<ScrollList> m_ScrollList;
  Live<ScrollView> rect;  // of title and body
  Live<Text> titleObj, contentObj;
  ButtonDelegate m_dgSaveDelegate;
};

class LoginAnnouncePanel : public SingletonSmart<LoginAnnouncePanel> {
 public:
  void LoadExlFile();  // the announcements have arrived
  Routine LoadExl();
  void Show();  // lists those that are current; the board itself opens with ShowAnoun
  void RefreshTitle();
  void RefreshContent();
  void SetCellContent(Object* cell, int32_t index);
  void SetChooseIndex(size_t index);
  void BuildMessages();
  void ShowAnoun(ButtonDelegate action);
  void Restart();
  void ClickStartGame();
  void DestroyCanvas();
  void Awake() override;
  void Update() override;

  OwnedScreen<LoginAnnounceCanvas> rootCanvas{"LoginAnnounce"};
  List<RowRef<LoginAnnounceInfoStaticData>> announceInfoList;
  size_t chooseIndex = 0;
  bool m_bIsShow = false;  // there is something that the player hasn't closed yet
  bool m_bUserOpenAnnounce = false;

 private:
  RowRef<LoginAnnounceInfoStaticData> m_awaited;  // the one shown, while its body is on its way
};
