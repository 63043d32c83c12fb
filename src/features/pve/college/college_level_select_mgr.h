// The college: teaching levels in five grades, shown in the adventure screen's slot. A level is joined at once, with
// the first team.
#pragma once

#include "engine/graphic.h"
#include "tables/levels.h"
#include "ui/owned_screen.h"

class UI_ItemLobbyShowNew;

// A reward with the mark that it was received.
class LevelAwardItem : public Component {
 public:
  void Init(uint32_t num, bool isRceive, uint32_t itemId);

  Live<UI_ItemLobbyShowNew> itemShow;
  Live<Object> receiveTipObj, m_goItemMask, m_goFragmentMask;
};

class CollegeLevelSelectUnit : public Component {
 public:
  void UpdataData(RowRef<LevelStaticData> level, bool complete);
  void OnEnterBattle();

  Live<Text> textName, textContent;
  List<Live<LevelAwardItem>> awardItems;
  RowRef<LevelStaticData> curLevelData;
};

class CollegeLevelSelectCanvas : public Component {
 public:
  void ShowSelectStarPanel();
  void SelectStarlevel(int32_t grade);

  Live<Object> rootObj, starSelectPanel;
  List<Live<Object>> starTextList, starSelectedLights;  // by grade, from 1
  List<Live<CollegeLevelSelectUnit>> levelUnitList;
  Live<Text> textCompleteProgress;
};

class CollegelevelSelectMgr : public SingletonSmart<CollegelevelSelectMgr> {
 public:
  void Show(Object* slot);
  void Init();
  void ShowSelectStarPanel();
  void SelectStarLevel(eCollegeLevelType grade);
  void InitLevelUnit();
  void CloseCollegePanel();  // hides it until the next Init
  void Awake() override;

  OwnedScreen<CollegeLevelSelectCanvas> rootCanvas{"PveCollegePanel", [this] { InitLevelUnit(); }};
  List<RowRef<LevelStaticData>> curLevelData;
  eCollegeLevelType curLevelType = eCollegeLevelType::None;
};
