// The popup in which the player picks the reserve that takes a front fighter's place.
#pragma once

#include "battle/screen/screen_types.h"
#include "foundation/singleton_smart.h"

class NewBuffContainerPanel;
class StaticSkillCard;
class Text;
class UI_HeroIconShow;

// One reserve's column; hidden while no living fighter stands at that position.
class ReplaceInfoUnit : public Component {
 public:
  void Init(uint32_t uiPos);

  Live<UI_HeroIconShow> m_HeroIconInfo;
  Live<Text> m_TextHeroName, m_TextHeroHp, m_TextHeroSpeed;
  List<Live<StaticSkillCard>> m_ListStaticSkillCard;
  Live<NewBuffContainerPanel> m_BuffContainerPanel;
};

class ReplaceInfoStatic : public SingletonSmart<ReplaceInfoStatic> {
 public:
  using State = ShowState;

  void GotoState(State state);
  void Show();
  void Hide();
  void SetState(State state);
  State GetState() const;
  void Init();
  // The popup stays open until the answer is shown.
  void ReplaceFirst();
  void ReplaceSecond();
  void ReplaceCancel();
  void Awake() override;
  void Update() override;

  Live<Object> m_Content, m_CancelButton, m_DeadNote;
  Live<ReplaceInfoUnit> m_Unit1, m_Unit2;
  State m_CurState = State::Hide;
  bool m_bDeadReplace = false;  // set before it opens: the server demands a choice, which can't be cancelled
  uint32_t m_uiDemands = 0;     // how often a choice was demanded
};
