// Smaller ways to show a skill, for screens and scripts to host.
#pragma once

#include "engine/component.h"

namespace Protocol {
struct DBHeroInfo;
struct HeroSkillInfo;
struct SkillData;
}  // namespace Protocol

class Image;
class SkillCardBase;
class SkillCardTips;
class Text;

// An icon with proficiency and category; grey while the skill isn't learned.
class SkillInfo : public Component {
 public:
  void InitIndex(int32_t i);
  void UpdateData(const Protocol::DBHeroInfo& dbh, uint32_t heroSkillIndex, const Protocol::SkillData& skillData,
                  bool isLearned);
  void UpdateData(uint32_t Id, uint32_t level, bool isLearned);
  void OnSelected(bool flag);

  Live<Image> iconRoot;
  Live<Text> levelText, categoryText;
  Live<Object> selectedMask, unSelectedMask;
  int32_t index = 0;
  uint32_t skillId = 0, skillIndex = 0;
};

// A face, with tips where the skill has a chance, a state or a condition to explain.
class SkillCardInfo : public Component {
 public:
  // Without a record: the current skill of the hero details, at tier and proficiency 1.
  void Init(uint32_t uiHeroId, Ref<Protocol::HeroSkillInfo> hsi);

  Live<SkillCardBase> m_SkillCardBase;
  Live<SkillCardTips> m_SkillCardTips;
};

// A face whose button raises the skill without asking.
class SkillCardLobby : public Component {
 public:
  void OnUpgradeClick();

  Live<SkillCardBase> scb;
  Live<Text> levelText;
  uint32_t heroId = 0;
};

class HeroSkillDetails : public Component {
 public:
  void Init(uint32_t Id);

  Live<Image> mIcon;
  Live<Text> mSkillName, mSkillDes;
};

// A skill in one line.
class HeroSimpleSkillBanner : public Component {
 public:
  void Show(uint32_t skillId);

  Live<Text> skillName, skillType, specialSkill, skillDesc, skillAtk, skillCost;
  Live<Object> skillAtkObj, skillCostObj;
};
