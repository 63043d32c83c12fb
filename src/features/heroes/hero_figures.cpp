/*
 * Adds up life and speed from the hero's level row, his job's row and the bonus for his class at
 * his rarity.
 */
#include "features/heroes/hero_figures.h"

#include <algorithm>

#include "tables/heroes.h"
#include "tables/jobs.h"

HeroFigures FiguresOf(uint32_t heroId, uint32_t rankLevel) {
  HeroFigures sum;
  auto add = [&sum](const auto& part) {
    sum.life += part.m_uiHP;
    sum.speed += part.m_uiSpeed;
  };
  auto hero = HeroRow(heroId);
  if (!hero) return sum;
  // With 10 levels in the list, 0 counts as 1 and 15 as 10.
  add(hero->GetAttrByLevel(std::clamp<uint32_t>(rankLevel, 1, hero->heroLevelAtrrList.size())));
  const auto& jobs = *JobStaticDataSingleton::Instance();
  if (auto job = jobs.GetStaticData(hero->m_uiJobIndex)) {
    add(*job);
    // The class comes from the job's row, so without a job this bonus is left out too.
    if (auto bonus = jobs.GetRarityData(job->m_eHeroJob, hero->m_uiRarity)) add(*bonus);
  }
  return sum;
}

HeroFigures HighestFiguresOf(uint32_t heroId) {
  return FiguresOf(heroId, HeroStaticDataSingleton::Instance()->GetMaxRankLevel());
}
