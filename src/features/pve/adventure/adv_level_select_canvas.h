// The parts of the chapter map, and the box of one of its star chests.
#pragma once

#include "engine/graphic.h"
#include "ui/items/reward_row.h"

class AdvLevelSelectUnit;

class ActiveGetPanel : public Component {
 public:
  void ShowPanel(uint32_t Chestid);
  void OnGetAwardClick();
  void CloseAwardTip();

  uint32_t ActiveNum = 0;  // the chest's achievement
  Live<Text> pointLimitText;
  Live<Object> getBtnObj, undoneTipObj;
  RewardCells listAwardItem;
};

class AdvLevelSelectCanvas : public Component {
 public:
  void OpenBigLevelPanel(bool b);
  void LastLevelSelectPanel();
  void NextLevelSelectPanel();
  void SelectDifficulty();
  void ClickGetChest(int32_t slot);
  void OnUnlockConfirmClick();
  void OnLevelRechargeBagClick();

  Live<Object> RootObj, ClickMaks;
  Live<Text> m_TextBookName, m_TextBookId;
  Live<Object> LastBookBtn, NextBookBtn, LastRedPoint, NextRedPoint;
  Live<Object> m_HardDifficultyImage, m_NormalDifficultyImage, m_ArrowsDifficultyImage, ui_BgNormal, ui_BgHard;
  Live<Object> m_LevelContent, m_LevelInfoPanel, m_BookSelectPanel;  // slots
  Live<Object> levelBagBtnObj, levelBagStaminaBtn, levelBagGoldBtn;
  Live<Text> levelBagTimeText;

  Live<Object> AdvLeveSelectUnitBase;
  List<Live<AdvLevelSelectUnit>> m_ListLevelSelectUnit;
  Live<AdvLevelSelectUnit> LastAdvLevelSelectUnit;

  // News of a normal book, which floats for a moment, and the box for a hard one.
  Live<Object> UnlockBookTipBase, UnlockBookTipPos;
  Live<Object> m_UnlockNewContent, ShowUnlockNewBook;
  Live<Text> UnlockNewBookId;

  // The star bar. Of its six chest slots a large book uses 0 to 2, a middling one 3 and 4, a small one 5.
  Live<Text> StarNumber;
  Live<Image> ProgressPos;   // the bar's fill
  Live<Object> Progressbar;  // the marker that moves along it
  List<Live<Object>> chest_obj_list, Icon_chest_list, Icon_chest_mask_list, Icon_chest_get_list,
      Icon_chest_Click_Image_list;
  List<Live<Text>> chestStarTextList;
  Live<ActiveGetPanel> AcitveGetPanel;
};
