// BrawlEditorPersonalPanel: the team.
#include "account/account_data.h"
#include "features/heroes/hero_lookups.h"
#include "features/pvp/brawl/brawl_cells.h"
#include "features/pvp/brawl/brawl_personal_panel.h"
#include "features/teams/hero_dragging.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/lists/pager.h"

namespace {

using Brawl = BrawlStaticData;

List<BrawlHeroInfo> Candidates(const Brawl& brawl) {
  List<BrawlHeroInfo> heroes;
  auto add = [&](uint32_t id, uint32_t rank, uint32_t stars) {
    // Heroes without a row are dropped here, which is why the code that walks the candidates can
    // dereference HeroRow unchecked.
    if (auto hero = HeroRow(id); hero && hero->m_IsShow == 1) heroes.push_back({id, rank, stars});
  };
  // Where all heroes are open, each gets rank 0 and the star level the brawl sets; otherwise the
  // player's own heroes bring their own rank and stars.
  if (brawl.m_eTeamType == Brawl::eTeamType::AllOptional)
    for (uint32_t id : HeroStaticDataSingleton::Instance()->GetHeroList()) add(id, 0, brawl.m_uiRule1_lv);
  else
    for (const auto& hero : Player().Heros) add(hero->heroId, hero->rankLv, hero->starLevel);
  return heroes;
}

// The rules about equal and different jobs allow nobody: the tables don't use them.
bool Allows(const Brawl& brawl, const HeroStaticData& hero) {
  // The list holds plain numbers, so jobs, colors and genders are all compared as int32_t.
  auto lists = [&](auto value) { return std::ranges::count(brawl.m_ListTeamExtraType2, int32_t(value)) > 0; };
  switch (brawl.m_eTeamExtraType1) {
    case Brawl::eTeamExtraType::AssignAll:
      return true;
    case Brawl::eTeamExtraType::AssignJob:
      return lists(hero.m_uiJobIndex);
    case Brawl::eTeamExtraType::AssignClolor:
      return lists(hero.m_eColor);
    case Brawl::eTeamExtraType::AssignGender:
      return lists(hero.m_eGender);
    default:
      return false;
  }
}

}  // namespace

void BrawlEditorPersonalPanel::ShowHeroPart() {
  listAllHeroData = Candidates(*m_brawl);
  listCurHeroData.clear();
  for (const BrawlHeroInfo& hero : listAllHeroData)
    if (Allows(*m_brawl, *HeroRow(hero.m_uId))) listCurHeroData.push_back(hero.m_uId);
  // Has to follow the loop above, because the sort key looks heroes up in listCurHeroData.
  std::ranges::stable_sort(listAllHeroData, {}, [this](const BrawlHeroInfo& hero) {
    const HeroStaticData& row = *HeroRow(hero.m_uId);
    const bool is_allowed = std::ranges::count(listCurHeroData, hero.m_uId) > 0;
    // Allowed heroes come first, as false sorts before true. The ~ turns an ascending sort around:
    // ~5 is less than ~3, so five stars stand before three. Rarity follows in the same way, then
    // the table's order.
    return std::tuple(!is_allowed, ~hero.m_uStarLv, ~row.m_uiRarity, row.m_uiOrder);
  });
  curHeroPage = 0;
  ShowHeroes();
  ShowSlots();
}

void BrawlEditorPersonalPanel::ShowHeroes() {
  const auto page = PageOf(listAllHeroData, curHeroPage, listHeroItem.size());
  ShowEach(listHeroItem, page, [&](BrawlHeadIcon& cell, const BrawlHeroInfo& hero, size_t) {
    cell.Init(hero, false, false, true);
    cell.SetUsing(std::ranges::count(listSelectHeroData, hero.m_uId) > 0);
    cell.SetAllowed(std::ranges::count(listCurHeroData, hero.m_uId) > 0);
  });
  ShowPager(curHeroPage, PageCount(listAllHeroData.size(), listHeroItem.size()), objHeroLastBtn, objHeroNextBtn,
            textPageCount);
}

bool BrawlEditorPersonalPanel::IsTeamFull() const {
  // Counts the slots that aren't 0: with 12, 0, 7, 0 and two heroes asked for, 4 - 2 >= 2 makes
  // the team full.
  return listSelectHeroData.size() - size_t(std::ranges::count(listSelectHeroData, 0u)) >= m_brawl->m_uiSelectHeroNum;
}

void BrawlEditorPersonalPanel::ShowSlots() {
  for (size_t i = 0; i < listHeroSlot.size(); ++i) {
    BrawlHeadIcon& slot = *listHeroSlot[i];
    slot.slotIndex = int32_t(i);
    // An empty slot's 0 finds no candidate, and neither does a hero who isn't among them, so both
    // are drawn empty. There may be no more slot cells than kTeamSize, the length of the list
    // indexed here.
    const auto hero = std::ranges::find(listAllHeroData, listSelectHeroData[i], &BrawlHeroInfo::m_uId);
    if (hero == listAllHeroData.end())
      slot.SetEmpty();
    else
      slot.Init(*hero, false, true, false);
    slot.SetAllowed(!IsTeamFull());
  }
}

void BrawlEditorPersonalPanel::OnHeroDrop(int32_t slot) {
  if (heroDragIcon->isAction) MoveHero(slot);
  // Ends the drag only after MoveHero, which still reads the hero and his slot from the icon.
  heroDragIcon->End();
  ShowHeroes();
  ShowSlots();
}

// A hero who is dropped on his own slot leaves it.
void BrawlEditorPersonalPanel::MoveHero(int32_t slot) {
  m_team_changed = true;
  const uint32_t hero = heroDragIcon->dbHeroInfo->heroId;
  const int32_t source = heroDragIcon->isSwitch ? heroDragIcon->slotIndex : BrawlHeadIcon::kNoSlot;
  // Emptying the source first is all it takes for a hero to leave: a drop beside the slots or on
  // his own slot returns right after.
  if (source != BrawlHeadIcon::kNoSlot) listSelectHeroData[size_t(source)] = 0;
  if (slot == BrawlHeadIcon::kNoSlot || slot == source) return;
  uint32_t& target = listSelectHeroData[size_t(slot)];
  // Between two slots the heroes trade places: with 5, 8, 0, 0, dragging 5 onto 8 gives 8, 5, 0,
  // 0, and an empty target hands its 0 back. A hero from the list may replace another even in a
  // full team, since the count stays the same, but takes an empty slot only while there is room.
  if (source != BrawlHeadIcon::kNoSlot)
    listSelectHeroData[size_t(source)] = std::exchange(target, hero);
  else if (target != 0 || !IsTeamFull())
    target = hero;
}

void BrawlEditorPersonalPanel::OnHeroLastPageClick() {
  --curHeroPage;
  ShowHeroes();
}

void BrawlEditorPersonalPanel::OnHeroNextPageClick() {
  ++curHeroPage;
  ShowHeroes();
}
