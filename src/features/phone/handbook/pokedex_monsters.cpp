/*
 * Lays out the monsters by chapter, in rows of alternating length, and opens those already met in
 * detail. Build empties the lists of met monsters, and Fill then makes titles, rows and entries in
 * a single step before the page is shown. Each met entry adds itself to those lists as it is made
 * and remembers its place. A press hands that place to the manager, and the arrows step on from
 * it.
 */
#include "features/phone/handbook/pokedex_monsters.h"

#include "boot/audio/audio_helper.h"
#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/layout.h"
#include "engine/template.h"
#include "engine/text.h"
#include "features/phone/handbook/pokedex_monster_detials.h"
#include "features/pve/level_progress.h"
#include "foundation/language_text.h"
#include "tables/handbook.h"
#include "tables/levels.h"
#include "tables/npcs.h"
#include "ui/fill.h"
#include "ui/icons/icon_lookups.h"

namespace {

constexpr size_t kLongRow = 8, kShortRow = 7;  // in turn
// Goes below the last row of the other chapter, not below the last row of every chapter.
constexpr float kSpaceBelowLastRow = 50;

Object* Add(Object& original, Object* parent) {
  Object* added = Copy(original, parent);
  added->SetActive(true);
  return added;
}

// A monster with both a known first level and a nonzero m_ExtraShow is listed twice, and one with
// neither is left out. The map sorts by id, so kOtherChapter, 999, follows the chapters with
// smaller ids.
CanvasPokedexMonsters::Chapters MonsterChapters() {
  CanvasPokedexMonsters::Chapters chapters;
  for (auto row : HandBookMonsterInfoStaticDataSingleton::Instance()->GetStaticList()) {
    if (auto level = LevelRow(row->m_FirstShow)) chapters[level->m_uiBookID].push_back(row->m_uiID);
    if (row->m_ExtraShow != 0) chapters[PokedexMonstersMgr::kOtherChapter].push_back(row->m_uiID);
  }
  return chapters;
}

}  // namespace

void ShowNpcIcon(Image* icon, const List<Live<Object>>& marks, uint32_t npcId) {
  SetPicture(icon, NpcIconMgr::GetSprite_Small_Default(npcId));
  auto npc = NpcRow(npcId);
  // For an unknown fighter the index is one past the last mark, so it matches none of them.
  ShowOne(marks, npc ? size_t(npc->m_eColor) - 1 : marks.size());
}

void PokedexMonsTitleItem::SetTitle(uint32_t bookId) {
  // Book 3 reads the text "HandbookChapter3", while 999 reads "HandbookChapterOther".
  SetText(txtTitle, LanguageText(bookId == PokedexMonstersMgr::kOtherChapter ? "HandbookChapterOther"
                                                                             : Format("HandbookChapter{0}", bookId)));
}
void PokedexMonsTitleItem::SetCount(std::string_view count) { SetText(txtHava, count); }

void PokedexMonsterItem::Init(const HandBookMonsterInfoStaticData& data, bool isMet, uint32_t chapter, int32_t number) {
  currentId = data.m_uiID;
  selOteher = chapter == PokedexMonstersMgr::kOtherChapter;
  isHave = isMet;
  index = number;
  // The call returns the new length, so the entry's own place is one less: the third met gets 3 -
  // 1 = 2. Entries must therefore be initialised in the order in which the page shows them.
  if (isHave) haveIndex = PokedexMonstersMgr::Instance()->AddItemToSortList(currentId, selOteher) - 1;
  SetUsable(button, isHave);
  SetShown(objDark, !isHave);
  ShowNpcIcon(imgIcon, listObjColor, data.m_NpcID);
}

void PokedexMonsterItem::OnClick() {
  if (!isHave) return;
  PokedexMonstersMgr::Instance()->SetMonsterHeroId(currentId, selOteher, haveIndex);
  AudioHelper::Instance()->BtnConfirm();
}

void CanvasPokedexMonsters::Fill(const Chapters& chapters) {
  Tally on_page;
  for (const auto& chapter : chapters) {
    // The title is added before the rows so that it stands above them, but its count has to wait
    // until they have been tallied.
    auto title = Add(*objChapterTitle, transScrContent)->Get<PokedexMonsTitleItem>();
    title->SetTitle(chapter.first);
    Tally of_chapter;
    bool is_long = true;
    // Each chapter starts with a long row again: 20 monsters make rows of 8, 7 and 5.
    for (size_t first = 0; first < chapter.second.size(); is_long = !is_long) {
      const size_t count = std::min(is_long ? kLongRow : kShortRow, chapter.second.size() - first);
      of_chapter += AddRow(chapter, first, count);
      first += count;
    }
    title->SetCount(of_chapter.ToString());
    on_page += of_chapter;
  }
  SetText(txtHava, on_page.ToString());
}

Tally CanvasPokedexMonsters::AddRow(const Chapters::value_type& chapter, size_t first, size_t count) {
  const auto& [id, monsters] = chapter;
  Object* row = Add(*objHorLayoutObj, transScrContent);
  // True only for the row that holds the final monster of the other chapter.
  if (id == PokedexMonstersMgr::kOtherChapter && first + count == monsters.size())
    row->Get<LineLayout>()->SetPadding({.bottom = kSpaceBelowLastRow});
  Tally tally;
  for (size_t i = first; i < first + count; ++i) {
    auto data = HandBookMonsterInfoStaticDataSingleton::Instance()->GetStaticData(monsters[i]);
    // A monster counts as met once the level of its first appearance is won, and its entry in the
    // other chapter goes by the same level.
    const bool is_met = IsLevelWon(data->m_FirstShow);
    // The number starts from -1, so the first entry gets 0, and it runs on across rows and
    // chapters.
    Add(*objMonsterItem, row)->Get<PokedexMonsterItem>()->Init(*data, is_met, id, ++itemIndex);
    tally.Add(is_met);
  }
  return tally;
}

void PokedexMonstersEvent::OnClickBack() { PokedexMonstersMgr::Instance()->Exit(); }

Routine PokedexMonstersMgr::Build() {
  co_await NextFrame{};
  // Filling appends to both lists, so without this a page opened a second time would hold the met
  // monsters of the first time too.
  listSortMonsterId.clear();
  listSortHeroIsOther.clear();
  co_await NextFrame{};
  rootCanvas->Fill(MonsterChapters());
  ShowPage();
}

// Both lists grow together, so that one index gives a monster and its chapter flag.
int32_t PokedexMonstersMgr::AddItemToSortList(uint32_t id, bool isOther) {
  listSortMonsterId.push_back(id);
  listSortHeroIsOther.push_back(isOther);
  return int32_t(listSortMonsterId.size());
}

// The index is passed along with the id because a monster listed twice could not be placed by its
// id alone.
void PokedexMonstersMgr::SetMonsterHeroId(uint32_t id, bool isOther, int32_t index) {
  selMonsterId = id;
  this->isOther = isOther;
  selIndex = size_t(index);
  PokedexMonsterDetialsMgr::Instance()->Show(id, isOther);
}

void PokedexMonstersMgr::GetMonsterChange(int32_t add) {
  if (listSortMonsterId.empty()) return;
  ReleaseOnSmallDevice();
  const size_t next = StepAround(selIndex, add, listSortMonsterId.size());
  // Goes the same way as a press, so the id, flag and index change together. With 5 met, a step of
  // -1 from index 0 opens index 4.
  SetMonsterHeroId(listSortMonsterId[next], listSortHeroIsOther[next], int32_t(next));
}

void PokedexMonstersMgr::DestroyCanvas() {
  // The detail screen outlives its own exit, when it is merely hidden, so it is closed here before
  // the page.
  PokedexMonsterDetialsMgr::Instance()->DestroyCanvas();
  HandbookPage::DestroyCanvas();
}

MEMBERS(PokedexMonsTitleItem, Component, txtTitle, txtHava, SetTitle, SetCount)
MEMBERS(PokedexMonsterItem, Component, imgIcon, objDark, listObjColor, button, currentId, selOteher, isHave, index,
        haveIndex, OnClick, Init)
MEMBERS(CanvasPokedexMonsters, HandbookScreen, objChapterTitle, objHorLayoutObj, objMonsterItem, txtHava, itemIndex)
MEMBERS(PokedexMonstersEvent, Component, OnClickBack)
MEMBERS(PokedexMonstersMgr, HandbookPage, rootCanvas, selMonsterId, selIndex, isOther, listSortMonsterId,
        AddItemToSortList, SetMonsterHeroId, GetMonsterChange)
