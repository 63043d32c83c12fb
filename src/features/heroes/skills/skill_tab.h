// The tab of the hero details that lists the hero's skills.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class SkillCardTips;
class SkillInfoLobby;

// A screen that shows a skill's tips over a backdrop. Templates write the two as <skillTipsPopup>.
class SkillTipsScreen : public Component {
 public:
  // The chance shown is `bonus` plus what the proficiency gives; proficiency 0 gives nothing.
  void ShowSkillTips(RowRef<SkillStaticData> skill, uint32_t tier, uint32_t proficiency, int32_t bonus = 0);

  Live<SkillCardTips> skillTips;
  Live<Object> skillTipsBg;
};

class UI_DetailSkillCanvas : public SkillTipsScreen {
 public:
  List<Live<SkillInfoLobby>> skillInfoUsingList;  // in display order
  Live<Object> defenceHeading;                    // above the fourth row, while that is a skill to defend with
};

class UI_DetailSkillPanel : public SingletonSmart<UI_DetailSkillPanel> {
 public:
  void Show(HeroRecord dbh);
  void DestroyCanvas();
  void OnSkillUpTipsClick(uint32_t skillIndex, int32_t m_iModifyValue, uint32_t tier);
  void OnSkillLevelUpClick(uint32_t skillIndex);
  bool TrySkillLevelUp(uint32_t skillIndex) const;  // whether it is learned and below the highest proficiency
  void Awake() override;

  OwnedScreen<UI_DetailSkillCanvas> rootCanvas{"JumpSkillPanel", [this] { UpdatePanelData(); }};
  uint32_t heroId = 0;

 private:
  void UpdatePanelData();
};
