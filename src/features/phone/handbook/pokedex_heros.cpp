/*
 * Builds the page of heroes in groups by rarity, one entry a frame, and opens the owned ones in
 * detail. Build shows the page while it is still empty, waits for MakeEntries, and then reads the
 * order of the owned heroes back from the finished entries. Until then isLoading holds off
 * presses, since a selection is a place in that order. A press and the arrows both end in the
 * detail manager's Show.
 */
#include "features/phone/handbook/pokedex_heros.h"

#include "boot/audio/audio_helper.h"
#include "engine/button.h"
#include "engine/template.h"
#include "engine/text.h"
#include "features/heroes/hero_lookups.h"
#include "features/phone/handbook/pokedex_hero_detials.h"
#include "foundation/debug_output.h"
#include "tables/handbook.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"

namespace {

// By colour, then as the table has them.
List<RowRef<HeroStaticData>> HandbookHeroes() {
  List<RowRef<HeroStaticData>> heroes;
  // A row counts only if its hero exists in the hero table and the row is marked to be shown.
  for (const auto& row : HandBookHeroInfoStaticDataSingleton::Instance()->m_mapStaticData)
    if (auto hero = HeroRow(row.m_heroId); hero && row.m_bShow) heroes.push_back(hero);
  // The sort must be stable to keep the table's order within a colour: colours 3, 2, 3 for heroes
  // A, B, C give B, A, C.
  std::ranges::stable_sort(heroes, {}, [](const auto& hero) { return hero->m_eColor; });
  return heroes;
}

}  // namespace

void PokedexHeroItem::Init(const HeroStaticData& hero, bool isUnlocked) {
  currentId = hero.m_uiID;
  have = isUnlocked;
  SetUsable(button, have);
  uiHeroIconShow->Init(currentId, OwnedHero(currentId), HeroIconLook::Catalogue);
}

void PokedexHeroItem::OnClick() {
  // Entries appear one by one while others are still being made, and listSortHeroIds is filled
  // after the last. A press before that would find no place for the hero.
  if (!have || PokedexHerosMgr::Instance()->rootCanvas->isLoading) return;
  PokedexHerosMgr::Instance()->SetSelHeroId(currentId);
  AudioHelper::Instance()->BtnConfirm();
}

void CanvasPokedexHeros::Awake() {
  HandbookScreen::Awake();
  // The highest rarity is taken from the whole hero table, not just from the heroes that the
  // handbook shows.
  for (const HeroStaticData& hero : HeroStaticDataSingleton::Instance()->m_mapStaticData)
    m_uiMaxRarity = std::max(m_uiMaxRarity, hero.m_uiRarity);
  // Too few groups or count texts are logged and the page goes on: AddEntry skips a hero without a
  // group, and WriteCounts stops at the shorter list.
  if (std::min(listTxtHave.size(), listTransRarity.size()) < m_uiMaxRarity)
    DebugOutput::LogError(
        "CanvasPokedexHeros Awake (listTxtHave.Count < (int)m_uiMaxRarity) || (listTransRarity.Count < "
        "(int)m_uiMaxRarity)");
  m_ofRarity.resize(listTransRarity.size());
  // The counts stay hidden while entries are still being added, and MakeEntries shows them once
  // they are final.
  ShowFirst(listTxtHave, 0);
  SetShown(m_TextAll, false);
}

Routine CanvasPokedexHeros::MakeEntries() {
  const List<RowRef<HeroStaticData>> heroes = HandbookHeroes();
  co_await NextFrame{};
  // Walks the whole list once for each rarity, so within a group the heroes keep the order by
  // colour. The wait after each entry spreads the cost of copying over the frames.
  for (uint32_t rarity = m_uiMaxRarity; rarity > 0; --rarity)
    for (auto hero : heroes)
      if (hero->m_uiRarity == rarity) {
        AddEntry(*hero);
        co_await NextFrame{};
      }
  WriteCounts();
  ShowFirst(listTxtHave, listTxtHave.size());
  SetShown(m_TextAll, true);
}

void CanvasPokedexHeros::InitUI() {
  for (auto hero : HandbookHeroes()) AddEntry(*hero);
  WriteCounts();
}

void CanvasPokedexHeros::AddEntry(const HeroStaticData& hero) {
  // The groups run from the highest rarity down: with 5 groups, rarity 5 goes to place 0 and
  // rarity 1 to place 4. Rarity 0 gives place 5, and rarity 6 wraps to a huge number, so the one
  // test below catches both.
  const size_t place = listTransRarity.size() - hero.m_uiRarity;
  if (place >= listTransRarity.size()) return;  // its rarity is 0, or has no group
  const bool is_owned = bool(OwnedHero(hero.m_uiID));
  Object* entry = Copy(*objHeroBase, listTransRarity[place]);
  entry->SetActive(true);
  entry->Get<PokedexHeroItem>()->Init(hero, is_owned);
  m_ofRarity[place].Add(is_owned);
  m_ofAll.Add(is_owned);
}

void CanvasPokedexHeros::WriteCounts() {
  for (size_t i = 0; i < std::min(listTxtHave.size(), m_ofRarity.size()); ++i)
    SetText(listTxtHave[i], m_ofRarity[i].ToString());
  SetText(m_TextAll, m_ofAll.ToString());
}

void PokedexHerosEvent::OnClickBack() { PokedexHerosMgr::Instance()->Exit(); }

Routine PokedexHerosMgr::Build() {
  co_await NextFrame{};
  ShowPage();
  co_await NextFrame{};
  co_await rootCanvas->MakeEntries();
  // Has to follow MakeEntries, because it collects the ids from the entries on the page, and has
  // to precede the end of isLoading, because a press looks them up.
  ListOwnedHeroes();
  rootCanvas->isLoading = false;
}

// Reading the entries rather than sorting the heroes again keeps the arrows in step with the
// groups as the page has them.
void PokedexHerosMgr::ListOwnedHeroes() {
  listSortHeroIds.clear();
  for (const auto& group : rootCanvas->listTransRarity)
    for (PokedexHeroItem* entry : group->AllBelow<PokedexHeroItem>())
      if (entry->have) listSortHeroIds.push_back(entry->currentId);
}

void PokedexHerosMgr::SetSelHeroId(uint32_t heroId) {
  selHeroId = heroId;
  selIndex = size_t(std::ranges::find(listSortHeroIds, heroId) - listSortHeroIds.begin());
  PokedexHeroDetialsMgr::Instance()->Show(heroId);
}

void PokedexHerosMgr::GetHeroChange(int32_t add) {
  // Without an owned hero there is no element to read below, as StepAround would give 0 for an
  // empty list.
  if (listSortHeroIds.empty()) return;
  ReleaseOnSmallDevice();
  selIndex = StepAround(selIndex, add, listSortHeroIds.size());
  selHeroId = listSortHeroIds[selIndex];
  PokedexHeroDetialsMgr::Instance()->Show(selHeroId);
}

void PokedexHerosMgr::DestroyCanvas() {
  // Leaving a detail screen only hides it, so it is still open here and has to be closed along
  // with the page. If it was never opened, the call does nothing.
  PokedexHeroDetialsMgr::Instance()->DestroyCanvas();
  HandbookPage::DestroyCanvas();
}

MEMBERS(PokedexHeroItem, Component, uiHeroIconShow, button, currentId, have, Init, OnClick)
MEMBERS(CanvasPokedexHeros, HandbookScreen, objHeroBase, listTransRarity, listTxtHave, m_TextAll, m_uiMaxRarity,
        isLoading, InitUI)
MEMBERS(PokedexHerosEvent, Component, OnClickBack)
MEMBERS(PokedexHerosMgr, HandbookPage, rootCanvas, selHeroId, selIndex, listSortHeroIds, SetSelHeroId, GetHeroChange)
