/*
 * Fills the tiles for a rule's heroes and cards from bare ids: the two list functions make one
 * cell for each id, and a hero tile looks up its own picture, colour and rarity. It keeps the id
 * so that a click can open the hero.
 */
#include "features/pvp/shared/rule_cells.h"

#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "tables/game_config.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/scroll_card_base.h"

void BalanceFreeHeroItem::Init(uint32_t heroId, bool, bool, bool) {
  currentId = heroId;
  // The level shown is the configured maximum, whatever the player's own hero has.
  SetText(txtRanklv, std::to_string(int32_t(ConfigValue("HeroMaxLevel"))));
  const bool awakens = bool(HeroAwakening(heroId));
  SetPicture(imgHeroIcon, awakens ? HeroIconMgr::GetSprite_Small_Skin(heroId, AwakenedSkinIndex())
                                  : HeroIconMgr::GetSprite_Small_Default(heroId));
  const auto hero = HeroRow(heroId);
  // Both enums count from 1 and the lists from 0, so rarity 3 picks bgRarities[2]. An unknown hero
  // passes no index.
  ShowOne(bgColors, hero ? std::optional(size_t(hero->m_eColor) - 1) : std::nullopt);
  ShowOne(bgRarities, hero ? std::optional(size_t(hero->m_uiRarity) - 1) : std::nullopt);
}

void BalanceFreeHeroItem::LookHero() { OpenHero(currentId); }

void ShowRuleHeroes(List<Live<BalanceFreeHeroItem>>& cells, const List<uint32_t>& heroes) {
  FillCells(cells, heroes.size(), [&](BalanceFreeHeroItem& cell, size_t i) { cell.Init(heroes[i]); });
}

void ShowRuleCards(List<Live<ScrollCardBase>>& cells, const List<uint32_t>& scrolls) {
  FillCells(cells, scrolls.size(), [&](ScrollCardBase& cell, size_t i) { cell.InitPlain(scrolls[i]); });
}

MEMBERS(BalanceFreeHeroItem, Component, imgHeroIcon, bgRarities, bgColors, txtRanklv, currentId, LookHero, Init)
