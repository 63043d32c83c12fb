// What a new star has brought: up to the fifth a new skill, then the next tier of a known one.
#pragma once

#include "features/heroes/hero_lookups.h"
#include "ui/owned_screen.h"

class SkillCardBase;
class SkillInfoLobby;
class Text;
class UI_HeroIconShow;

class LevelUpEffectCanvas : public Component {
 public:
  void Hide();
  void Start() override;

  Live<UI_HeroIconShow> heroIcon0;
  Live<Object> unlockPanel;
  Live<SkillCardBase> unlockSkill;
  Live<Text> skillNameText, skillDescText;
  Live<Object> upgradePanel;
  Live<SkillInfoLobby> upgradeSkillSource, upgradeSkillTarget;
  Live<Text> skillSourceLevelText, skillTargetLevelText;  // the tiers
};

class LevelUpEffectMgr : public SingletonSmart<LevelUpEffectMgr> {
 public:
  void ShowLevelUp(HeroRecord currentDBH);  // the hero with his new star
  void DestroyCanvas();
  void Awake() override;

  OwnedScreen<LevelUpEffectCanvas> rootCanvas{"LevelUpEffect"};
};
