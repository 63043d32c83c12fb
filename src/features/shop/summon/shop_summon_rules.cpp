/*
 * Fills the panel that tells what a pool can give, for pools of heroes through ShowPanel and for
 * costumes through ShowSkinProbability. Both use the same toggles, text and picture, so each must
 * set or hide whatever the other may have left behind. UpdateHeroItems draws the current page from
 * the lists that ShowPanel has kept, and TurnPage relies on them too.
 */
#include "features/shop/summon/shop_summon_rules.h"

#include "engine/toggle.h"
#include "features/shop/shop_picture.h"
#include "foundation/language_text.h"
#include "tables/summons.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/lists/pager.h"

namespace {

// The values serve both as indices into toggleList and as the argument of ShowPage, so they must
// follow the order of the toggles.
enum Page { kHeroes, kRules };

// The texts with the numbers from 1 behind the stem of their ids.
std::string Lines(const std::string& stem, int32_t count) {
  std::string text;
  // A stem "rule" with a count of 2 joins the texts "rule1" and "rule2", each ending in a line
  // break. A count of 0 gives an empty text.
  for (int32_t line = 1; line <= count; ++line) text += LanguageText(stem + std::to_string(line)) + "\n";
  return text;
}

}  // namespace

void ShopSummonRuleHero::Init(uint32_t heroId, bool isPro) {
  heroIcon->Init(heroId, nullptr, HeroIconLook::Plain);
  SetShown(proUpTip, isPro);
}

void ShopSummonRulePanel::ShowPanel(uint32_t id) {
  auto note = LotteryStaticDataSingleton::Instance()->GetNoteData(id);
  if (!note) return;
  m_heroes = note->m_ListHeroId;
  m_favoured = note->m_ListProHeroId;
  // Reset before the cells are filled, so that a list shorter than the last one doesn't open on a
  // page it may not have.
  curPage = 0;
  UpdateHeroItems();
  // The table writes "0" where there is no picture.
  SetShown(tipImage, note->m_strTipRes != "0");
  if (note->m_strTipRes != "0") SetPicture(tipImage, ShopPicture(note->m_strTipRes));
  SetText(m_tItemRuleDetail, Lines(note->m_strLangKey, note->m_iLineNum));
  object()->SetActive(true);
  // Shown again because ShowSkinProbability hides this toggle.
  SetShown(toggleList[kHeroes], true);
  toggleList[kHeroes]->SetOn(true);
  ShowPage(kHeroes);
}

void ShopSummonRulePanel::ShowSkinProbability(uint32_t LotterySkinID) {
  auto pool = LotteryStaticDataSingleton::Instance()->GetLotterySkinData(LotterySkinID);
  if (!pool) return;
  SetShown(tipImage, false);
  SetText(m_tItemRuleDetail,
          LanguageText(pool->m_strRuleLang) + "\n\n" + Lines(pool->m_strRateLang, int32_t(pool->m_uiRateLineNum)));
  object()->SetActive(true);
  toggleList[kRules]->SetOn(true);
  SetShown(toggleList[kHeroes], false);
  ShowPage(kRules);
}

void ShopSummonRulePanel::ShowPage(int32_t page) {
  SetShown(m_goHerosPanel, page == kHeroes);
  SetShown(m_goRuleDetailPanel, page == kRules);
}

void ShopSummonRulePanel::TurnPage(int32_t by) {
  curPage += by;
  UpdateHeroItems();
}

void ShopSummonRulePanel::UpdateHeroItems() {
  // The number of cells is the page size, for the slice taken here and for the page count below.
  // The two must agree, or the pager would count pages that the cells don't show.
  const auto page = PageOf(m_heroes, curPage, heroItemList.size());
  ShowFirst(heroItemList, page.size());
  for (size_t i = 0; i < page.size(); ++i) heroItemList[i]->Init(page[i], std::ranges::count(m_favoured, page[i]) > 0);
  ShowPager(curPage, PageCount(m_heroes.size(), heroItemList.size()), lastBtnObj, nextBtnObj, pageText);
}

void ShopSummonRulePanel::BackPanel() { object()->SetActive(false); }

MEMBERS(ShopSummonRuleHero, Component, heroIcon, proUpTip, Init)
MEMBERS(ShopSummonRulePanel, Component, toggleList, m_goHerosPanel, m_goRuleDetailPanel, heroItemList, lastBtnObj,
        nextBtnObj, pageText, tipImage, m_tItemRuleDetail, curPage, ShowPanel, ShowSkinProbability, ShowPage, TurnPage,
        BackPanel, UpdateHeroItems)
