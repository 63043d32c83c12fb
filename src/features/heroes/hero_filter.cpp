/*
 * Keeps the player's choices for filtering and sorting heroes, and has the hero list rebuilt when
 * they change. The shared state is noFilterTypeDic: toggles write to it through
 * UpdateSubFilterFlag, while FilterHero and the toggles read it through CheckTypeFilter. A new
 * choice just raises needUpdateFilter, and Update turns any number of changes since the last frame
 * into one refresh. HeroFilterCanvas shows the values of one kind at a time and refills its rows
 * when the state was changed behind the toggles' backs.
 */
#include "features/heroes/hero_filter.h"

#include <compare>

#include "account/account_data.h"
#include "boot/resources/bundle_res_mgr.h"
#include "engine/sprite.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/heroes.h"
#include "tables/jobs.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

void HeroFilter::Awake() { SetInstance(this, false); }

// A hero must pass all four kinds and be marked as shown. A missing hero row or job row rejects
// him, and the missing job is also logged.
bool HeroFilter::FilterHero(uint32_t heroId) const {
  auto hero = HeroRow(heroId);
  if (!hero || !CheckTypeFilter(eHeroFilterType::Color, int32_t(hero->m_eColor)) ||
      !CheckTypeFilter(eHeroFilterType::Rarity, int32_t(hero->m_uiRarity)))
    return false;
  auto job = JobRow(hero->m_uiJobIndex);
  if (!job) DebugOutput::Log(LanguageText("ClientLang_54") + std::to_string(hero->m_uiJobIndex));
  return job && CheckTypeFilter(eHeroFilterType::Job, int32_t(job->m_eHeroJob)) &&
         CheckTypeFilter(eHeroFilterType::Position, int32_t(job->m_eRole)) && hero->m_IsShow == 1;
}

int32_t HeroFilter::SortFunc(uint32_t heroId1, uint32_t heroId2, uint32_t starLevel1, uint32_t starLevel2,
                             uint32_t RankLv1, uint32_t RankLv2) const {
  // Gives -1, 0 or 1 for smaller, equal or greater. Swapping the arguments turns the order to
  // descending.
  auto rising = [](auto first, auto second) { return int32_t(first > second) - int32_t(first < second); };
  // The higher rank level comes first, and equal ones give 0. This key needs no table rows, so it
  // is settled before they are fetched.
  if (sortAttribute == kRankLevel) return rising(RankLv2, RankLv1);
  // From here on both ids must have a row in the table of heroes.
  const HeroStaticData& a = *HeroRow(heroId1);
  const HeroStaticData& b = *HeroRow(heroId2);
  if (sortAttribute == kStarsAndFragments) {
    // More stars come first: with 3 against 5, rising(5, 3) is 1 and the second hero leads. Ties
    // go to the hero with more fragments in the player's items, then to the lower id.
    if (starLevel1 != starLevel2) return rising(starLevel2, starLevel1);
    const int32_t fragments = rising(Player().GetItemCount(b.m_uiFragmentID), Player().GetItemCount(a.m_uiFragmentID));
    return fragments != 0 ? fragments : rising(heroId1, heroId2);
  }
  // Any key not handled so far or named here sorts by colour.
  const int32_t primary = sortAttribute == kStars    ? rising(starLevel1, starLevel2)
                          : sortAttribute == kRarity ? rising(a.m_uiRarity, b.m_uiRarity)
                                                     : rising(a.m_eColor, b.m_eColor);
  // The direction turns this key alone. Rarity 2 against 4 gives -1 ascending and 1 descending.
  if (primary != 0) return sortArray ? primary : -primary;
  // Ties are broken the same way in both directions: higher rarity first, then the lower
  // m_uiOrder.
  return a.m_uiRarity != b.m_uiRarity ? rising(b.m_uiRarity, a.m_uiRarity) : rising(a.m_uiOrder, b.m_uiOrder);
}

bool HeroFilter::CheckTypeFilter(eHeroFilterType eMainType, int32_t iSubType) const {
  auto* switched_off = Find(noFilterTypeDic, eMainType);
  // A kind without an entry lets all its values pass, so an empty map means no filter.
  return !switched_off || !switched_off->contains(iSubType);
}

void HeroFilter::UpdateMainFilterFlag(eHeroFilterType eMainType, bool bIsFilter) {
  for (const auto& value : HeroFilterStaticDataSingleton::Instance()->GetDataList(eMainType))
    UpdateSubFilterFlag(eMainType, value->m_iSubType, bIsFilter);
}

void HeroFilter::UpdateSubFilterFlag(eHeroFilterType eMainType, int32_t iSubType, bool bIsFilter) {
  // The sets hold what is switched off, hence switching on erases. Erasing a value that isn't
  // there, or inserting one twice, does no harm.
  if (bIsFilter)
    noFilterTypeDic[eMainType].erase(iSubType);
  else
    noFilterTypeDic[eMainType].insert(iSubType);
  // A kind whose values are all on again keeps its empty set in the map, so the sets have to be
  // looked into; a map with entries may still filter nothing.
  SetShown(filterCloseBtn, std::ranges::any_of(noFilterTypeDic, [](auto& kind) { return !kind.second.empty(); }));
  needUpdateFilter = true;
}

void HeroFilter::Show(bool flag) { SetShown(rootCanvas, flag); }

void HeroFilter::OnResetAllFilterClick() {
  noFilterTypeDic.clear();
  SetShown(filterCloseBtn, false);
  // The toggles don't follow the map by themselves; refilling the rows sets them on again.
  rootCanvas->ShowValues();
  needUpdateFilter = true;
}

void HeroFilter::OnSortClick(bool up) {
  sortArray = !up;
  SetShown(sortUp, sortArray);
  SetShown(sortDown, !sortArray);
  needUpdateFilter = true;
}

void HeroFilter::OnSubSortBtnClick(int32_t type) {
  // A type out of range keeps the former key, though the list is still rebuilt.
  if (type >= kStarsAndFragments && type <= kRankLevel) sortAttribute = type;
  needUpdateFilter = true;
}

void HeroFilter::OnSubSortAllBtnClick(int32_t type) {
  if (type == kAllHeroes || type == kOwnedHeroes) allAttribute = type;
  needUpdateFilter = true;
}

void HeroFilter::Update() {
  // The flag is lowered before the refresh, so a change made during the refresh is kept for the
  // next frame.
  if (!std::exchange(needUpdateFilter, false)) return;
  // Goes back to page 0, since the page that was open may not exist in a shorter list.
  PackageMgr::Instance()->SetCurPage(0);
  PackageMgr::Instance()->RefreshHeroPanel(false);
}

void HeroFilterToggle::Init(const HeroFilterStaticData& data) {
  eType = data.m_eType;
  iFilterType = data.m_iSubType;
  SetText(nameText, LanguageText(data.m_strNameLang));
  Ref<Sprite> icon = data.m_strIconRes.empty() ? nullptr : LoadPicture(data.m_strIconRes);
  SetShown(imageIcon, bool(icon));
  SetPicture(imageIcon, icon);
  imageIcon->object()->SetLocalScale({data.m_fIconScale, data.m_fIconScale, 1});
  // Takes the state from the filter, because a row may show a value that was switched off earlier
  // or stand for another kind than before.
  toggle->SetOn(HeroFilter::Instance()->CheckTypeFilter(eType, iFilterType));
}

void HeroFilterToggle::OnClick() { HeroFilter::Instance()->UpdateSubFilterFlag(eType, iFilterType, toggle->IsOn()); }

void HeroFilterCanvas::Start() { ShowValues(); }

void HeroFilterCanvas::ShowValues() {
  const auto& values = HeroFilterStaticDataSingleton::Instance()->GetDataList(curMainType);
  FillRows<HeroFilterToggle>(*filterTogObj, values.size(),
                             [&](HeroFilterToggle& row, size_t i) { row.Init(*values[i]); });
}

void HeroFilterCanvas::OnMainFliterClick(eHeroFilterType iType) {
  curMainType = iType;
  ShowValues();
}

void HeroFilterCanvas::OnResetMainFilterClick(bool bIsFilter) {
  HeroFilter::Instance()->UpdateMainFilterFlag(curMainType, bIsFilter);
  // The change went past the toggles, so their rows have to be filled again.
  ShowValues();
}

// Applies no choice itself; the toggles have already passed theirs on as they were clicked.
void HeroFilterCanvas::OnSubFliterOKClick() { PackageMgr::Instance()->packageCanvas->packageEvent->OnFilterClick(); }

MEMBERS(HeroFilter, Component, sortAttribute, sortArray, allAttribute, needUpdateFilter, sortDown, sortUp,
        filterCloseBtn, rootCanvas, FilterHero, SortFunc, CheckTypeFilter, UpdateMainFilterFlag, UpdateSubFilterFlag,
        Show, OnResetAllFilterClick, OnSortClick, OnSubSortBtnClick, OnSubSortAllBtnClick)
MEMBERS(HeroFilterToggle, Component, nameText, imageIcon, toggle, iFilterType, OnClick, Init)
MEMBERS(HeroFilterCanvas, Component, filterTogObj, curMainType, OnMainFliterClick, OnResetMainFilterClick,
        OnSubFliterOKClick)
