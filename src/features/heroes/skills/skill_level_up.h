// Raising a skill's proficiency: the screen that compares the two levels and asks for the cost, and the result.
#pragma once

#include "ui/owned_screen.h"

class Button;
class SkillCardBase;
class Text;
class UI_ItemLobbyShowNew;

class SkillLevelUpCanvas : public Component {
 public:
  void OnConfirmClick();
  void Hide();

  // Now, and after the raise.
  Live<SkillCardBase> sourceSkillInfo, targetSkillInfo;
  Live<Text> skillName, skillName1;
  Live<Text> lvText, lvTextTarget;
  Live<Text> attrTypeText, attrTargetTypeText;
  Live<Text> attr, attrTarget;

  List<Live<UI_ItemLobbyShowNew>> itemList;
  Live<Text> costGoldText;
  Live<Button> okButton;
  Live<Object> btnOKObj, btnMaxObj;
};

class SkillLevelUpMgr : public SingletonSmart<SkillLevelUpMgr> {
 public:
  // For the red dot: whether the player can pay the raise. Only the first four items count.
  static bool IsOpenSkillLevelUpBtn(uint32_t heroId, uint32_t index);
  void Show(uint32_t heroId, uint32_t index);  // of a learned skill
  void Refresh();                              // does nothing while the screen is closed
  void OnConfirmClick();
  void Hide();
  void Awake() override;

  OwnedScreen<SkillLevelUpCanvas> rootCanvas{"SkillLevelUp", [this] { Refresh(); }};
  uint32_t HeroID = 0, skillIndex = 0;
};

class SkillLevelUpEffectCanvas : public Component {
 public:
  void Hide();
  void Awake() override;

  Live<SkillCardBase> skillIcon;
  Live<Text> skillNameText, skillTargetLevelText, skillTargetDescText;
  Live<Object> clickArea;  // closes the screen; appears after a second
};

class SkillLevelUpEffectMgr : public SingletonSmart<SkillLevelUpEffectMgr> {
 public:
  void Show(uint32_t heroID, uint32_t index);  // of a learned skill
  void DestroyCanvas();
  void Awake() override;

  Routine ShowClickAreaAsync();

  OwnedScreen<SkillLevelUpEffectCanvas> rootCanvas{"SkillLevelUpEffect"};

 private:
  RoutineHandle m_clickAreaDelay;
};
