// PackageMgr: the list of heroes. First come those that can join the team, then those that can be summoned, then the
// rest.
#include "account/account_data.h"
#include "engine/template.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/heroes/hero_filter.h"
#include "features/heroes/look/hero_simple_panel.h"
#include "features/teams/hero_dragging.h"
#include "features/teams/mode_rules.h"
#include "features/teams/package_canvas.h"
#include "features/teams/package_mgr.h"
#include "features/teams/package_team_list.h"
#include "tables/hero_growth.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/lists/pager.h"

namespace {

// Values of a hero's row: two that keep it out of the list until it is owned, and one that lets it stay free in a team.
constexpr uint32_t kUnlistedOrder = 99, kUnlistedKind = 5, kNeverInUseKind = 4;

}  // namespace

void PackageMgr::RefreshAll(bool staged) {
  UpdateHeroLists();
  RefreshHeroPanel(staged);
}

void PackageMgr::UpdateHeroLists() {
  ownedHerosList.clear();
  canSummonHersList.clear();
  disabledHeroList.clear();
  for (const auto& owned : Player().Heros)
    if (auto hero = ModeHero(owned->heroId)) ownedHerosList.push_back(hero);
  for (const HeroStaticData& hero : HeroStaticDataSingleton::Instance()->m_mapStaticData) {
    // Owned heroes were dealt with above and are skipped here, even those for which ModeHero gave
    // null, so they don't turn up among the unowned.
    if (hero.m_uiOrder == kUnlistedOrder || hero.m_uiDestroy == kUnlistedKind || Player().GetHeroInfoByUID(hero.m_uiID))
      continue;
    auto rarity = RarityStaticDataSingleton::Instance()->GetRarityInfo(hero.m_uiRarity);
    // If a rarity needs 30 pieces, 30 fragments are enough and 29 are not. A hero whose rarity has
    // no row goes to the disabled list.
    const bool can_summon = rarity && Player().GetHeroFragmentCount(hero.m_uiID) >= rarity->m_uiPiece;
    (can_summon ? canSummonHersList : disabledHeroList).push_back(&hero);
  }
}

// The steps build on each other: filtering starts from the full lists, sorting orders the result,
// lent heroes are then placed ahead of that order, and the page count is taken from what remains.
// With staged set, a routine fills the icons and makes the missing ones; otherwise the existing
// icons are refilled at once.
void PackageMgr::RefreshHeroPanel(bool staged) {
  if (!packageCanvas) return;
  PackageCanvas& screen = *packageCanvas.get();
  FliterHeros();
  SortHeros();
  if (ShowsModeHeroes()) DealFreeHeroes();
  // A narrower filter shows usable heroes alone. This has to follow DealFreeHeroes, which rescues
  // the lent heroes from the two lists cleared here.
  if (screen.heroFilter->allAttribute != HeroFilter::kAllHeroes) {
    screen.canSummonFilteredList.clear();
    screen.disabledFilteredList.clear();
  }

  const size_t listed =
      screen.ownedFilteredList.size() + screen.canSummonFilteredList.size() + screen.disabledFilteredList.size();
  maxPage = std::max(PageCount(listed, size_t(pageHeroIconCount)) - 1, 0);
  // PrevPage and NextPage step without a bounds check, and a filter can shorten the list, so the
  // page is brought into range here before the icons use it.
  curPage = ClampPage(curPage, maxPage + 1);
  ShowPager(curPage, maxPage + 1, screen.prevPageBtn, screen.nextPageBtn, screen.pageText);
  UpdateCurrentSlots();
  if (!staged) return FillHeroPanel();
  // A routine that is still filling icons is stopped first, so that two of them don't add icons to
  // the same list.
  initAsyncCoroutine.Stop();
  initAsyncCoroutine = StartRoutine(FillHeroPanelAsync());
}

void PackageMgr::FliterHeros() {
  PackageCanvas& screen = *packageCanvas.get();
  const HeroFilter& filter = *screen.heroFilter;
  // Copied anew from the full lists each time, so that heroes hidden by one filter can come back
  // with the next.
  screen.ownedFilteredList = ownedHerosList;
  screen.canSummonFilteredList = canSummonHersList;
  screen.disabledFilteredList = disabledHeroList;
  std::erase_if(screen.ownedFilteredList, [&](const auto& hero) { return !filter.FilterHero(hero->heroId); });
  for (auto* rows : {&screen.canSummonFilteredList, &screen.disabledFilteredList})
    std::erase_if(*rows, [&](const auto& hero) { return !filter.FilterHero(hero->m_uiID); });
}

void PackageMgr::SortHeros() {
  PackageCanvas& screen = *packageCanvas.get();
  const HeroFilter& filter = *screen.heroFilter;
  std::ranges::stable_sort(screen.ownedFilteredList, [&](const auto& a, const auto& b) {
    return filter.SortFunc(a->heroId, b->heroId, a->starLevel, b->starLevel, a->rankLv, b->rankLv) < 0;
  });
  // Unowned heroes have no stars or rank of their own, so both sides pass 1 for them.
  for (auto* rows : {&screen.canSummonFilteredList, &screen.disabledFilteredList})
    std::ranges::stable_sort(
        *rows, [&](const auto& a, const auto& b) { return filter.SortFunc(a->m_uiID, b->m_uiID, 1, 1, 1, 1) < 0; });
}

// The heroes that the mode lends join the usable ones and come first, in reverse order.
void PackageMgr::DealFreeHeroes() {
  PackageCanvas& screen = *packageCanvas.get();
  auto& usable = screen.ownedFilteredList;
  for (auto* rows : {&screen.disabledFilteredList, &screen.canSummonFilteredList})
    std::erase_if(*rows, [&](const auto& row) {
      // The test also moves the hero: a lent one is added to the usable list, and the true
      // returned below erases it from its old list. If ModeHero has no record for it, it stays
      // where it is.
      auto lent = LendsHero(row->m_uiID) ? ModeHero(row->m_uiID) : nullptr;
      if (lent) usable.push_back(lent);
      return bool(lent);
    });
  auto others = std::ranges::stable_partition(usable, [this](const auto& hero) { return LendsHero(hero->heroId); });
  // Say the sorted usable heroes are 4 and 9, neither of them lent, and 21 and then 30 were added.
  // The partition gives 21, 30, 4, 9, and reversing the lent part gives 30, 21, 4, 9.
  std::reverse(usable.begin(), others.begin());
}

void PackageMgr::SetCurPage(int32_t page) { curPage = page; }

void PackageMgr::PrevPage() {
  --curPage;
  RefreshAll(false);
}

void PackageMgr::NextPage() {
  ++curPage;
  RefreshAll(false);
}

// Null for the position of a usable hero, and beyond the list.
RowRef<HeroStaticData> PackageMgr::UnownedAt(size_t position) const {
  if (position < packageCanvas->ownedFilteredList.size()) return nullptr;
  // With 10 usable and 4 summonable heroes, position 12 becomes 2, the third summonable one.
  // Position 15 becomes 5 and then 1, the second of the disabled ones.
  position -= packageCanvas->ownedFilteredList.size();
  for (const auto* rows : {&packageCanvas->canSummonFilteredList, &packageCanvas->disabledFilteredList}) {
    if (position < rows->size()) return (*rows)[position];
    position -= rows->size();
  }
  return nullptr;
}

void PackageMgr::FillIcon(UI_HeroIconPackageEvent& icon) {
  // Pages count from 0: with 8 icons to a page, icon 3 on page 2 stands at position 2 * 8 + 3 =
  // 19.
  const size_t position = size_t(curPage * pageHeroIconCount + icon.index);
  const auto& usable = packageCanvas->ownedFilteredList;
  const Ref<Protocol::DBHeroInfo> hero = position < usable.size() ? usable[position] : nullptr;
  const RowRef<HeroStaticData> unowned = UnownedAt(position);
  const uint32_t id = hero ? hero->heroId : 0;
  icon.heroInfo = hero;
  icon.isDisabled = bool(unowned);
  SetShown(&icon, hero || unowned);
  if (hero)
    icon.heroIconShow->Init(id, hero, HeroIconLook::Owned);
  else if (unowned)
    icon.heroIconShow->Init(unowned->m_uiID, nullptr,
                            editType == eEditType::Balance ? HeroIconLook::Catalogue : HeroIconLook::Unowned);

  // The marks are set for empty and unowned icons too, which clears whatever the icon showed for
  // its previous hero.
  icon.SetUsing(IsInCurrentTeam(hero));
  icon.SetBan(hero && IsBanned(id));
  icon.SetUsedTeam(hero && editType == eEditType::MultipleTeam && EventTeams::IsInAnotherTeam(id));
  SetShown(icon.objFree, hero && LendsHero(id));
  SetShown(icon.objNew, hero && std::ranges::count(Player().localNewHeroList, id) > 0);
}

void PackageMgr::FillHeroPanel() {
  if (!packageCanvas) return;
  for (auto& icon : packageCanvas->heroIconList) FillIcon(*icon);
}

// Spreads the work over frames, one icon in each, and keeps the mask up until the last one is
// done.
Routine PackageMgr::FillHeroPanelAsync() {
  packageCanvas->OpenMask(true);
  for (int32_t i = 0; i < pageHeroIconCount; ++i) {
    co_await EndOfFrame{};
    // The screen may have been closed during the wait, so this is tested again after each frame.
    if (!packageCanvas) co_return;
    auto& icons = packageCanvas->heroIconList;
    if (size_t(i) == icons.size()) {
      const Object& original = *packageCanvas->heroIconBase;
      icons.push_back(Copy(original, original.parent())->Get<UI_HeroIconPackageEvent>());
      icons.back()->index = i;
    }
    FillIcon(*icons[size_t(i)]);
  }
  co_await EndOfFrame{};
  UpdateTeamUsedInfo();
  if (packageCanvas) packageCanvas->OpenMask(false);
}

bool PackageMgr::IsInCurrentTeam(const Ref<Protocol::DBHeroInfo>& hero) const {
  auto team = packageCanvas->teamList->CurrentLocalTeamData().teamInfo;
  auto row = hero ? HeroRow(hero->heroId) : nullptr;
  // A hero of kNeverInUseKind counts as free even while it stands in the team, so its icon isn't
  // marked as used.
  return team && row && row->m_uiDestroy != kNeverInUseKind && std::ranges::count(team->heros, hero->heroId) > 0;
}

void PackageMgr::UpdateTeamUsedInfo() {
  if (!packageCanvas) return;
  for (auto& icon : packageCanvas->heroIconList) icon->SetUsing(IsInCurrentTeam(icon->heroInfo));
}

void PackageMgr::OnHeroIconClick(int32_t index) {
  if (!packageCanvas) return;
  const size_t position = size_t(curPage * pageHeroIconCount + index);
  if (const auto& usable = packageCanvas->ownedFilteredList; position < usable.size()) {
    const Ref<Protocol::DBHeroInfo> hero = usable[position];
    // Opening the details ends the hero's mark as new; FillHeroPanel below then redraws the icons
    // without it.
    std::erase(Player().localNewHeroList, hero->heroId);
    UI_DetailPanel::Instance()->Show(hero, usable);
    FillHeroPanel();
  } else if (auto hero = UnownedAt(position)) {
    HeroSimplePanel::Instance()->LoadCanvas(hero, true);
  }
}
