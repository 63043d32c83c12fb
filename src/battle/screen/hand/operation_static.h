// The acting hero's action panel with Wait, Replace and Switch, the marks that tell why a move was refused, and the
// hints on what to do next. The battle logic decides; these only show and forward.
#pragma once

#include "foundation/singleton_smart.h"

class Image;
class StaticSkillCard;
enum class eOperationErrorType;

class OperationStatic : public SingletonSmart<OperationStatic> {
 public:
  // The own phase is open, and nothing is being shown or waits to be.
  static bool MayAct();

  void ShowInvalidRT(bool bShow, bool bSelected);
  void AdapterIPhoneX();
  void InitHeadIcon();
  void InitTriggerSkill();
  void UpdatePassSkill();
  void UpdateActionContainer();
  void UpdateScrollAndSkillState();
  void OnWaitClick();
  void OnReplaceClick();
  void OnSwitchClick();

  void Awake() override;
  void Update() override;

  Live<Object> m_Invalid;  // the cancel zone: a card released over it goes back to the hand
  Live<Object> m_InvalidUnSelect, m_InvalidSelect;
  Live<Object> m_OperationContainer;
  Live<Image> m_HeadIcon;
  Live<Object> m_Frozen, m_Silence;
  Live<Object> m_ShowSkillContainerRT, m_ShowScrollContainerRT;  // the switch button in its two looks
  Live<Object> m_Wait;
  Live<StaticSkillCard> m_TriggerSkill, m_PasssSkill;
  Live<Object> m_OperationRtf, m_OperationMask;
};

class OperationErrorStatic : public SingletonSmart<OperationErrorStatic> {
 public:
  void Show(eOperationErrorType errorType);  // not every error has a mark
  void ShowContainer();
  void HideContainer();
  void HideAll();
  void Awake() override;

  Live<Object> m_Container;
  Live<Object> m_NoScrollCard, m_Lock, m_NoMana, m_Freeze, m_Silent, m_CD, m_Confine, m_Taunt, m_Invisible,
      m_PassiveSkill, m_NoBackHero, m_SameTrap, m_MaxTrap;
};

// Beginners get the longer wording until they have cleared the level that teaches it.
class LevelAutoHintStatic : public SingletonSmart<LevelAutoHintStatic> {
 public:
  void ShowSwitchSkill(bool bShow);
  void ShowSwitchScroll(bool bShow);
  void ShowNoMana(bool bShow);
  void Awake() override;

  Live<Object> m_SwitchSkillInTutorial, m_SwitchSkillCommon, m_SwitchScrollCommon, m_NoManaInTutorial, m_NoManaCommon;
};
