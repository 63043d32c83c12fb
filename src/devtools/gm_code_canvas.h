// The console's screen: the server's details, commands with and without parameters, and shortcuts for testing.
#pragma once

#include "engine/canvas.h"
#include "engine/graphic.h"
#include "engine/text_field.h"
#include "tables/table.h"

class GMBattleRecordCanvas;
class GMItemPanel;
struct GMCodeStaticData;

// A command with an input for each of its parameters.
class GMCodeUnit : public Component {
 public:
  void Init(RowRef<GMCodeStaticData> row);
  void ButtonClick();

  Live<Text> m_NoteText;
  List<Live<TextField>> m_InputfieldUnit;
  RowRef<GMCodeStaticData> CurData;
};

class GMCodeCanvas : public Component {
 public:
  void Close();
  void SendGMCode();  // the free line
  void SendAllGM();

  void CheckSpeed();
  void OnSwitch();  // between the ordinary speed and the triple one

  void OnClickCheckEffects();
  void OnClickCheckAnimators();
  void OnClickResetLua();
  void OnClickReloadExcel();
  void TestLevel();
  void OnReplayBattleClick();

  void Awake() override;
  void Start() override;

  List<Live<GMCodeUnit>> m_GMCodeCommonUnitList, m_GMCodeUnitList;  // without and with parameters
  Live<GMItemPanel> m_GmItemPanel;
  Live<GMBattleRecordCanvas> m_RecordPanel;
  Live<Object> SelectedImage, targetImage;  // the speed's switch when off and on
  Live<Text> CurServerTime, CurServerID, CurServerName, CurIP, CurHotUpdate;
  Live<Object> HotUpdateObj;
  Live<TextField> CommandInputField, TestLevelInputField;
  Live<CanvasGroup> m_LeavingGroup;  // what leads elsewhere; a battle would be left behind
  bool TimeSpeedIsOn = false;

 private:
  void ShowSpeed();
  void OpenTestScene(const char* scene);
};
