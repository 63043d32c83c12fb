// A skill as a row: face, name, description, proficiency and bonus. Templates write it as <skillRow>. Only the rows of
// the skill tab have a lock, a button and a dot.
//
// The tier chooses a skill's description; the proficiency is the level that the player raises.
#pragma once

#include "engine/component.h"
#include "tables/table.h"

class Button;
class SkillCardBase;
class Text;
struct SkillStaticData;

// The critical or insight chance that a proficiency adds.
struct SkillBonus {
  SkillBonus(uint32_t skillId, uint32_t proficiency);
  // The language text "critical_desc_text" or "insight_desc_text" with that suffix; empty without a bonus.
  std::string Describe(std::string_view suffix = "") const;

  int32_t percent = 0;  // 0 to 100
  bool is_critical = false;
};

class SkillInfoLobby : public Component {
 public:
  void Init(RowRef<SkillStaticData> ssd, uint32_t proficiency, uint32_t tier);  // hides the row for null
  void Init(uint32_t heroID, uint32_t index, uint32_t proficiency, uint32_t tier, bool locked = false,
            int32_t unlockedLevel = 0);
  void OnRowClick();
  void OnlevelUpClick();
  void SetLevelUpBtnGray();  // it can still be pressed

  Live<SkillCardBase> m_SkillCardBase;
  Live<Text> m_SkillName, m_Tips, m_Attr, m_SkillLevel;
  Live<Object> m_LockedObject;
  Live<Text> m_tLockedTip, m_UnlockText;
  Live<Button> levelUpBtn;
  Live<Object> redPoint;
  uint32_t skillIndex = 0, skillId = 0;
  int32_t m_iModifyValue = 0;        // the bonus shown
  uint32_t m_skillUpgradeLevel = 0;  // the tier shown

 private:
  void ShowLock(uint32_t heroID, bool locked, int32_t unlockedLevel);
  void ShowLevelUpButton(uint32_t heroID, const SkillStaticData& skill, bool locked);
};
