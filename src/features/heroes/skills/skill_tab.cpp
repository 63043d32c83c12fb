/*
 * Fills the hero's skill tab and answers the clicks of its rows. Rows stand in display order while
 * lookups and requests use the skill's index, so SkillIndexAt translates between the two.
 * OnSkillUpTipsClick leads to the tips on this screen, OnSkillLevelUpClick to the screen of
 * SkillLevelUpMgr.
 */
#include "features/heroes/skills/skill_tab.h"

#include "battle/screen/cards/skill_card_tips.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "features/heroes/skills/skill_level_up.h"
#include "net/protocol/common.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

// 0 when the hero has no skill at that place.
uint32_t SkillIndexAt(uint32_t heroId, uint32_t display_order) {
  // Indices begin at 1, which leaves 0 free to mean none. If the skill at index 3 has display
  // order 1, the first row gets 3.
  for (uint32_t index = 1; index <= kHeroSkills; ++index)
    if (auto skill = HeroSkill(heroId, index); skill && skill->m_uiUIOrder == display_order) return index;
  return 0;
}

}  // namespace

void SkillTipsScreen::ShowSkillTips(RowRef<SkillStaticData> skill, uint32_t tier, uint32_t proficiency, int32_t bonus) {
  if (!skill) return;
  SetShown(skillTipsBg, true);
  skillTips->Show(nullptr, skill->m_uiID, tier, proficiency, 0, 0, 0, true, bonus, bonus);
}

void UI_DetailSkillPanel::Awake() { SetInstance(this, false); }

void UI_DetailSkillPanel::Show(HeroRecord dbh) {
  heroId = dbh->heroId;
  if (rootCanvas.Open(object())) UpdatePanelData();
}

void UI_DetailSkillPanel::UpdatePanelData() {
  constexpr uint32_t defence_order = 4;
  auto fourth = HeroSkill(heroId, SkillIndexAt(heroId, defence_order));
  SetShown(rootCanvas->defenceHeading, fourth && fourth->m_eActionType == eActionType::Defend);
  uint32_t order = 0;
  for (auto& row : rootCanvas->skillInfoUsingList) {
    const uint32_t index = SkillIndexAt(heroId, ++order);
    // A skill that isn't learned is shown locked, at proficiency 1 and tier 0, with its row number
    // as the unlocking level: the third row passes 3.
    if (auto learned = LearnedSkill(heroId, index))
      row->Init(heroId, index, learned->proficientLv, learned->skillLevel);
    else
      row->Init(heroId, index, 1, 0, true, int32_t(order));
  }
}

void UI_DetailSkillPanel::DestroyCanvas() { rootCanvas.Close(); }

void UI_DetailSkillPanel::OnSkillUpTipsClick(uint32_t skillIndex, int32_t m_iModifyValue, uint32_t tier) {
  // Proficiency 0 is passed because m_iModifyValue already holds the bonus, which a real
  // proficiency would add a second time.
  if (rootCanvas) rootCanvas->ShowSkillTips(HeroSkill(heroId, skillIndex), tier, 0, m_iModifyValue);
}

void UI_DetailSkillPanel::OnSkillLevelUpClick(uint32_t skillIndex) {
  // The hint is kept for a learned skill at the highest proficiency; for one that isn't learned,
  // the click does nothing.
  if (TrySkillLevelUp(skillIndex))
    SkillLevelUpMgr::Instance()->Show(heroId, skillIndex);
  else if (LearnedSkill(heroId, skillIndex))
    ShowHint("LevelMAXTips");
}

bool UI_DetailSkillPanel::TrySkillLevelUp(uint32_t skillIndex) const {
  auto learned = LearnedSkill(heroId, skillIndex);
  return learned && learned->proficientLv < SkillStaticDataSingleton::Instance()->GetMaxSkillLevel();
}

MEMBERS(SkillTipsScreen, Component, skillTips, skillTipsBg, ShowSkillTips)
MEMBERS(UI_DetailSkillCanvas, SkillTipsScreen, skillInfoUsingList, defenceHeading)
MEMBERS(UI_DetailSkillPanel, Component, rootCanvas, heroId, Show, DestroyCanvas, OnSkillUpTipsClick,
        OnSkillLevelUpClick, TrySkillLevelUp)
