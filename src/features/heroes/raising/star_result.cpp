/*
 * Fills the screen after a star was gained, from a record that already has the new star.
 * ShowLevelUp works out which skill the star concerns and whether it is new or rises by a tier,
 * then shows one of two panels, or neither if no skill is found or its tier cannot rise.
 */
#include "features/heroes/raising/star_result.h"

#include "battle/screen/cards/skill_card_base.h"
#include "boot/audio/audio_helper.h"
#include "features/heroes/skills/skill_info_lobby.h"
#include "net/protocol/common.h"
#include "tables/heroes.h"
#include "tables/skills.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"

namespace {

void ShowSkillTier(SkillInfoLobby& row, Text* number, RowRef<SkillStaticData> skill, uint32_t proficiency,
                   uint32_t tier) {
  row.Init(skill, proficiency, tier);
  // Init writes the name of the first tier, so the name of a higher one has to be set after it.
  if (tier > 1) SetText(row.m_SkillName, tier == 2 ? skill->m_strDisplayName2 : skill->m_strDisplayName3);
  SetText(number, std::to_string(tier));
}

}  // namespace

void LevelUpEffectCanvas::Hide() { LevelUpEffectMgr::Instance()->DestroyCanvas(); }

void LevelUpEffectCanvas::Start() {
  if (auto audio = AudioHelper::Instance()) audio->HeroLevelUp();
}

void LevelUpEffectMgr::Awake() { SetInstance(this, false); }
void LevelUpEffectMgr::DestroyCanvas() { rootCanvas.Close(); }

void LevelUpEffectMgr::ShowLevelUp(HeroRecord currentDBH) {
  constexpr uint32_t last_teaching_star = 5;
  const uint32_t heroId = currentDBH->heroId, stars = currentDBH->starLevel;
  auto row = HeroRow(heroId);
  if (!row || !rootCanvas.Open(object())) return;
  LevelUpEffectCanvas& screen = *rootCanvas.get();
  screen.heroIcon0->Init(heroId, currentDBH, HeroIconLook::Member);

  const bool teaches = stars <= last_teaching_star;
  const uint32_t star = teaches ? stars : stars - 1;
  // At six stars this looks up star 5. The subtraction is unsigned, so a star of 0 wraps to a huge
  // number, fails the test and ends at index 0.
  const uint32_t index = star - 1 < row->heroSkillList.size() ? row->GetSkillIndexByLevel(star) : 0;
  auto skill = HeroSkill(heroId, index);
  auto learned = LearnedSkill(heroId, index);
  // Above the fifth star, the record's tier counts as the one before.
  const uint32_t tier = learned ? uint32_t(learned->skillLevel) : 0;
  // A tier of 1 or 2 implies a learned record, which the branch below reads without a check, and
  // puts the target at 2 or 3, the tiers that ShowSkillTier has names for.
  const bool upgrades = skill && !teaches && (tier == 1 || tier == 2);
  SetShown(screen.unlockPanel, skill && teaches);
  SetShown(screen.upgradePanel, upgrades);
  if (upgrades) {
    ShowSkillTier(*screen.upgradeSkillSource, screen.skillSourceLevelText, skill, learned->proficientLv, tier);
    ShowSkillTier(*screen.upgradeSkillTarget, screen.skillTargetLevelText, skill, learned->proficientLv, tier + 1);
  } else if (skill) {
    screen.unlockSkill->Init(skill->m_uiID, 0, 0, 0, false);
    SetText(screen.skillNameText, skill->m_strDisplayName);
    SetText(screen.skillDescText, skill->GetDes(tier));
  }
}

MEMBERS(LevelUpEffectCanvas, Component, heroIcon0, unlockPanel, unlockSkill, skillNameText, skillDescText, upgradePanel,
        upgradeSkillSource, upgradeSkillTarget, skillSourceLevelText, skillTargetLevelText, Hide)
MEMBERS(LevelUpEffectMgr, Component, rootCanvas, ShowLevelUp, DestroyCanvas)
