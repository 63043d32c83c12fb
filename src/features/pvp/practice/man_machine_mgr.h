// Practice: battles against the computer, which plays like another player would. A group of opponents is chosen from a
// drop-down; the fight leads back to it.
#pragma once

#include "engine/graphic.h"
#include "tables/arena_battles.h"
#include "ui/owned_screen.h"

class HeadIcon;
class ScrollList;

// A group in the drop-down.
class ManMachineSlider : public Component {
 public:
  void InitWithText(const std::string& strIcon, int32_t index);
  void SetIsOn(bool on);
  void HandleChoose();

  Live<Image> m_ChooseImage;
  Live<Object> m_mark;  // shown on the chosen one
  bool m_IsOn = false;
  int32_t m_Index = 0;
};

class ManMachineTitle : public Component {
 public:
  void Init();
  void SetChoose(int32_t index);
  void CloseChoose();
  void HandleChoose();

  Live<Object> m_ShowChooseTip, m_ManMachineSliderTemplate;
  Live<Image> m_CurImage;
  Live<Object> m_CloseImage, m_OpenImage;
  List<Live<ManMachineSlider>> m_ChooseSlider;
  bool m_ShowChoose = false;

 private:
  void ShowChoose(bool show);
};

class ManMachineStage : public Component {
 public:
  void InitWithStage(RowRef<ManMachineStageCfg> stage);
  void HandleChallange();

  Live<Text> m_ManMachineStageName, m_ManMachineBrief;
  Live<HeadIcon> m_HeadIcon;
  Live<Object> m_BeatImage;
  RowRef<ManMachineStageCfg> m_StageCfg;
};

class ManMachineCanvas : public Component {
 public:
  void InitWithIndex(int32_t index);
  void SetChooseIndex(int32_t index);
  void SetData(Object* cell, int32_t index);
  void HandleCloseBtn();

  Live<Image> m_BgImage;
  Live<ScrollList> m_MachineStageList;
  Live<ManMachineTitle> m_MachineTitle;
  int32_t chooseIndex = 0;
};

class ManMachineMgr : public SingletonSmart<ManMachineMgr> {
 public:
  void Show();  // on the first group, unless it is open
  void GoToLevel(int32_t index);
  void SetChoose(int32_t index);
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<ManMachineCanvas> m_RootCanvas{"ManMachine"};
};
