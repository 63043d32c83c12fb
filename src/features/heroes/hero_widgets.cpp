/*
 * Fills two small widgets: a hero's banner from his table row, and a level's bar from the
 * experience gathered so far.
 */
#include "features/heroes/hero_widgets.h"

#include "engine/format.h"
#include "features/heroes/hero_lookups.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

void UI_JumpTitleCanvas::UpdateTitleData(uint32_t id) {
  // Remembers the id even if it has no row; the banner then keeps showing what it showed before.
  if (id != 0) heroId = id;
  auto hero = HeroRow(heroId);
  if (!hero) return;
  SetPicture(HeroImage, HeroIconMgr::GetSprite_Small_Default(heroId));
  // Colours and rarities count from 1 but the lists from 0, so rarity 3 shows the object at index
  // 2.
  ShowOne(HeroImageBg, size_t(hero->m_eColor) - 1);
  ShowOne(rarities, size_t(hero->m_uiRarity) - 1);
  SetText(heroNameMain, hero->m_strDisplayName);
  SetText(TitleName, hero->m_strTitlename);
  SetText(cvText, hero->m_sCV);
}

void ExpBar::UpdateData(uint32_t lv, uint32_t experience, const ExpInfo& ei, uint32_t maxLevel) {
  SetText(level, std::to_string(lv));
  const bool is_highest = lv >= maxLevel, is_full = experience >= ei.exp;
  SetText(exp, is_highest ? "1/1" : Format("{0}/{1}", experience, ei.exp));
  SetShown(arrow, is_full && !is_highest);
  // 50 of 200 fills a quarter. Should the level ask for 0 experience, is_full is true and the
  // division isn't reached.
  if (!is_highest) return UpdateDataPercent(is_full ? 1 : float(experience) / float(ei.exp));
  SetShown(expProgress, false);
  SetShown(expFull, true);
}

void ExpBar::UpdateDataPercent(float percent) {
  // Needs both images; if either is missing, the background stays untouched as well.
  if (!expProgress || !expFull) return;
  if (percent < 1) expProgress->SetFill(percent);
  SetShown(expProgress, percent < 1);
  SetShown(expBg, percent < 1);
  SetShown(expFull, percent >= 1);
}

MEMBERS(UI_JumpTitleCanvas, Component, heroNameMain, TitleName, cvText, rarities, HeroImage, HeroImageBg, heroId,
        UpdateTitleData)
MEMBERS(ExpBar, Component, exp, level, expProgress, expFull, arrow, expBg, UpdateData, UpdateDataPercent)
