/*
 * Lets the player pick a hero, and in some buildings a work, then sends the request to start.
 * PreShow takes the place and the offer, notes who is at work, sorts the heroes and picks a first
 * choice; ShowPage and GetItemUI then draw from those fields, and each later choice calls them
 * again. Subclasses change what is shown and sent through Products, TypeOfWork and CanStart, while
 * StartWork keeps the common checks. The building comes from id, which has to be set before
 * PreShow.
 */
#include "features/garden/select_hero_ui.h"

#include "account/account_data.h"
#include "account/math_helper.h"
#include "dispatch/requests/garden_requests.h"
#include "engine/format.h"
#include "engine/text.h"
#include "features/garden/garden_state.h"
#include "features/heroes/hero_lookups.h"
#include "net/protocol/garden.h"
#include "tables/garden.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/icons/icon_lookups.h"
#include "ui/items/item_cell.h"
#include "ui/lists/pager.h"

namespace {

constexpr size_t kHeroesOnAPage = 12;

// Gathers heroes over all buildings, not just this one. A hole without a hero adds 0, which is no
// hero's id, and without garden data the set is empty.
std::set<uint32_t> HeroesAtWork() {
  std::set<uint32_t> heroes;
  if (const auto& garden = Player().gardenInfo)
    for (const auto& mill : garden->items)
      for (const auto& hole : mill->holes) heroes.insert(hole->heroId);
  return heroes;
}

RewardList ItemsOf(const List<uint32_t>& garden_items) {
  List<uint32_t> items;
  // Garden items have ids of their own, and their rows name the real item. An id without a row is
  // left out, so the result can be shorter than the list.
  for (uint32_t id : garden_items)
    if (auto row = GardenItemInfoStaticDataSingleton::Instance()->GetStaticData(id)) items.push_back(row->m_itemID);
  return RewardsOf(items);
}

RewardList ItemsOfWork(uint32_t choice) {
  auto work = GardenChooseInfoStaticDataSingleton::Instance()->GetStaticData(choice);
  return work ? ItemsOf(work->m_GardenItems) : RewardList();
}

// What a building without a choice yields depends on the hero's rarity.
RewardList ProductOf(const GardenNoChooseEventData& work, uint32_t hero) {
  // The order follows rarity from 1: rarity 1 reads HeroC and rarity 4 reads HeroS. Only the first
  // entry counts, and text that is no number gives 0. For an unknown hero or another rarity the
  // amount stays as RewardsOf made it.
  const List<std::string>* const yields[] = {&work.HeroC, &work.HeroB, &work.HeroA, &work.HeroS};
  RewardList product = ItemsOf({work.gardenItem});
  auto row = HeroRow(hero);
  if (!product.empty() && row && row->m_uiRarity >= 1 && row->m_uiRarity <= std::size(yields))
    product.front().m_uCount = ReadNumber<uint32_t>(EntryAt(*yields[row->m_uiRarity - 1], 0)).value_or(0);
  return product;
}

// The kitchen never offers its last work.
List<RowRef<ChooseInfoEventData>> WorksOf(Protocol::MillId building) {
  auto works = GardenChooseInfoStaticDataSingleton::Instance()->GetGardenIDFromDic(building);
  // The check for empty has to come first, as pop_back needs an element.
  if (building == Protocol::MillId_Food && !works.empty()) works.pop_back();
  return works;
}

}  // namespace

void UIHeroEvent::OnClick() { object()->FindAbove<SelectHeroUIBase>()->ChooseHero(heroID); }

void SelectHeroUIBase::PreShow(uint32_t index, uint32_t type, std::string time) {
  object()->SetActive(true);
  _Index = index;
  _MineType = type;
  _CurPage = 1;
  // Has to be filled before the sort, whose comparison reads it.
  _WorkingHeroID = HeroesAtWork();
  heroList = Player().Heros;
  std::ranges::sort(heroList, [this](const auto& a, const auto& b) {
    const bool a_works = _WorkingHeroID.contains(a->heroId), b_works = _WorkingHeroID.contains(b->heroId);
    // If just one of the two works, the free one goes first; otherwise MathHelper decides. So a
    // front hero at work means that none is free, which the choice below relies on.
    return a_works != b_works ? b_works : MathHelper::Sorts(a, b) < 0;
  });
  // When all are at work, the last choice stays.
  if (!heroList.empty() && !_WorkingHeroID.contains(heroList.front()->heroId)) _CurSlHero = heroList.front()->heroId;
  SetText(_Timing, time);
  // Comes after the choice, because the cells mark _CurSlHero and the products may depend on it.
  ShowPage();
  GetItemUI();
}

void SelectHeroUIBase::ShowPage() {
  // _CurPage counts from 1, but PageOf and ShowPager count from 0. With 30 heroes, page 3 shows
  // the last six, and Btn_PageDown goes no further.
  const auto shown = PageOf(heroList, _CurPage - 1, kHeroesOnAPage);
  FillCells(_HeroItems, shown.size(), [&](UIHeroEvent& cell, size_t i) {
    const auto& hero = shown[i];
    cell.heroID = hero->heroId;
    cell.icon->Init(hero->heroId, hero, HeroIconLook::Plain);
    cell.icon->SetWorking(_WorkingHeroID.contains(hero->heroId));
    SetShown(cell.IsOn, hero->heroId == _CurSlHero);
  });
  ShowPager(_CurPage - 1, PageCount(heroList.size(), kHeroesOnAPage), previousPage, nextPage, _Page);
}

void SelectHeroUIBase::Btn_PageDown() {
  if (_CurPage >= PageCount(heroList.size(), kHeroesOnAPage)) return;
  ++_CurPage;
  ShowPage();
}

void SelectHeroUIBase::Btn_PageUp() {
  if (_CurPage <= 1) return;
  --_CurPage;
  ShowPage();
}

void SelectHeroUIBase::Btn_close() { object()->SetActive(false); }

void SelectHeroUIBase::ChooseHero(uint32_t hero) {
  // Goes by the set noted when the dialog opened, the same one the cells show.
  if (_WorkingHeroID.contains(hero)) return ShowHint("GardenHeroIsWorking");
  _CurSlHero = hero;
  ShowPage();
  GetItemUI();
}

void SelectHeroUIBase::GetItemUI() { ShowRewards(_Items, Products()); }

RewardList SelectHeroUIBase::Products() const {
  // The mine is asked first, as its products follow from the offer and not from the hero. An
  // expedition reads the row of its destination by _Index; whatever matches nothing shows no
  // products.
  if (id == Protocol::MillId_Mine) return ItemsOfWork(_MineType);
  if (auto work = GardenNoChooseStaticDataSingleton::Instance()->GetDataFromGardenId(id))
    return ProductOf(*work, _CurSlHero);
  auto destination = GardenExploreInfoStaticDataSingleton::Instance()->GetStaticData(_Index);
  return id == Protocol::MillId_Explore && destination ? RewardsOf(destination->m_ItemIDShow) : RewardList();
}

void SelectHeroUIBase::StartWork() {
  if (_CurSlHero == 0) return;
  // Gathers the working heroes anew, because the garden may have changed since PreShow, and
  // because a choice kept from before may be at work. CanStart comes last, so its hint appears
  // only when the hero is fine.
  if (HeroesAtWork().contains(_CurSlHero)) return ShowHint("GardenHeroIsWorking");
  if (CanStart()) GardenRequests::SendWorkReq(id, _CurSlHero, _Index, TypeOfWork());
}

uint32_t SelectHeroUIBase::TypeOfWork() const { return 0; }
bool SelectHeroUIBase::CanStart() const { return true; }

// The choice of work.

void GardenMaterial::OnClick() { object()->FindAbove<SelectHeroChooseUI>()->ChooseMaterial(id); }

void SelectHeroChooseUI::ChooseMaterial(int32_t material) {
  CurMaterial = material;
  GetItemUI();
}

void SelectHeroChooseUI::GetItemUI() {
  const auto works = WorksOf(id);
  // 0 means nothing chosen yet, so the first work is taken. A later opening keeps the earlier
  // choice. This has to precede the base call, whose Products reads CurMaterial.
  if (CurMaterial == 0 && !works.empty()) CurMaterial = int32_t(works.front()->m_uiID);
  FillCells(materials, works.size(), [&](GardenMaterial& cell, size_t i) {
    cell.id = int32_t(works[i]->m_uiID);
    SetPicture(cell.icon, ItemIcon(works[i]->m_Icon));
    SetShown(cell.Select, cell.id == CurMaterial);
  });
  SelectHeroUIBase::GetItemUI();
}

RewardList SelectHeroChooseUI::Products() const { return ItemsOfWork(uint32_t(CurMaterial)); }
uint32_t SelectHeroChooseUI::TypeOfWork() const { return uint32_t(CurMaterial); }
// Stays 0 only when the building has no works to offer.
bool SelectHeroChooseUI::CanStart() const { return CurMaterial != 0; }

// The ticket.

void SelectHeroExploreUI::GetItemUI() {
  SetText(ticket, ToText(Player().GetItemCount(GardenRow(id).CostID)));
  SelectHeroUIBase::GetItemUI();
}

// An expedition sends its row twice, as the place and as the type.
uint32_t SelectHeroExploreUI::TypeOfWork() const { return _Index; }

bool SelectHeroExploreUI::CanStart() const {
  const GardenEventData& building = GardenRow(id);
  // Holding exactly the cost is enough: at a cost of 2, two tickets pass and one brings the hint.
  if (Player().GetItemCount(building.CostID) >= building.CostCount) return true;
  ShowHint("ExpeditionNoTicket");
  return false;
}

MEMBERS(UIHeroEvent, Component, heroID, icon, IsOn, OnClick)
MEMBERS(SelectHeroUIBase, Component, id, _Index, _MineType, _CurSlHero, _CurPage, _HeroItems, _Items, _Page, _Timing,
        previousPage, nextPage, PreShow, GetItemUI, StartWork, ChooseHero, Btn_PageDown, Btn_PageUp, Btn_close)
MEMBERS(GardenMaterial, Component, id, icon, Select, OnClick)
MEMBERS(SelectHeroChooseUI, SelectHeroUIBase, CurMaterial, materials, ChooseMaterial)
MEMBERS(SelectHeroExploreUI, SelectHeroUIBase, ticket)
