/*
 * Fills the carousel of stories and leads from it to a story's map. BranchLineMgr owns both
 * screens: Show opens the carousel and SetContent fills a cell for each open book and hooks up its
 * presses. Both ways to a map, a press on a cell's picture and AutoLoad, go through OpenStoryMap,
 * so the level requirement holds for both. Stars are counted afresh from the level rows when they
 * are shown, and nothing here stores them.
 */
#include "features/pve/side_stories/branch_line_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "features/pve/level_progress.h"
#include "features/pve/side_stories/branch_level_panel.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/hint_mgr.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/item_cell.h"
#include "ui/lists/slide_controller.h"
#include "ui/pointer/event_trigger_listener.h"
#include "ui/text/text_helpers.h"
#include "ui/ui_lobby_singleton.h"

namespace {

constexpr int kOutlineColumns = 56;
constexpr float kStoryCellScale = 0.9f, kStoryCellScaleSeconds = 0.5f;

// Null, after a hint, for a player whose level is too low.
BranchLevelPanel* OpenStoryMap(const SideStoryBookData& book) {
  if (!CheckStoryLevel(book.m_uiOpenLevel)) return nullptr;
  auto map = BranchLineMgr::Instance()->levelCanvas.Open(nullptr);
  // The map knows its story only through Init, so it has to run before a caller such as AutoLoad
  // asks for a point's levels.
  if (map) map->Init(book.m_uiStoryID);
  return map;
}

}  // namespace

std::string KeyValueer::ToString() const { return Format("{0}/{1}", key, value); }

// Stars won count for levels of type repeat alone, while the total comes straight from the table.
// If the first and third of three levels are repeat, with 3 and 2 stars, the result is 5 whatever
// the second has. Levels without a type entry read as notopen and add nothing.
KeyValueer StarsOfPoint(const SideStoryLevelData& point) {
  KeyValueer stars{0, point.m_uiStarCount};
  for (size_t i = 0; i < point.m_listLevelIDSet.size(); ++i)
    if (TypeOfLevel(point, i) == LevelBookType::repeat) stars.key += uint32_t(LevelStars(point.m_listLevelIDSet[i]));
  return stars;
}

void BranchLineCell::Init(RowRef<SideStoryBookData> story) {
  // Has to come before ShowStars, which finds the story's rows through book.
  book = story;
  ShowStars();
  SetText(nameText, LanguageText(story->m_strName));
  SetPicture(storyImage, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strDialog +
                                                                        story->m_strBgPic + ".jpg"));
  BranchLinePanel::ShowDescription(LanguageText(story->m_strOutLine), txt_content1, txt_content2);
  FillCells(heroHeads, story->m_listHeroID.size(),
            [&](UI_HeroIconShow& head, size_t i) { head.Init(story->m_listHeroID[i], nullptr, HeroIconLook::Plain); });
  ShowRewards(itemCells, RewardsOf(story->m_listItemID));
  ShowOutline(false);
}

// Adds up the rows of the story, battle rows as well as destinations. It needs book to be set.
void BranchLineCell::ShowStars() {
  KeyValueer stars;
  for (auto point : SideStoryLevelStaticDataSingleton::Instance()->GetStaticDataByStoryID(book->m_uiStoryID)) {
    const KeyValueer of_point = StarsOfPoint(*point);
    stars.key += of_point.key;
    stars.value += of_point.value;
  }
  SetText(txt_divide, stars.ToString());
}

// The two buttons swap with the outline, so just one of them can be pressed at a time.
void BranchLineCell::ShowOutline(bool show) {
  SetShown(img_content, show);
  SetShown(btn_return, show);
  SetShown(btn_go, !show);
}

void BranchLinePanel::SetContent() {
  const auto books = SideStoryBookStaticDataSingleton::Instance()->GetStaticDataForOpen();
  List<Live<Object>> pages;
  FillCells(cells, books.size(), [&](BranchLineCell& cell, size_t i) {
    cell.Init(books[i]);
    cell.object()->SetLocalScale({kStoryCellScale, kStoryCellScale, 1});
    // Collected while the cells are filled, so the pages have the order of the books; the carousel
    // is set up after the loop, once the list is complete.
    pages.push_back(cell.object());

    EventTriggerListener& picture = *EventTriggerListener::Get(cell.img_image);
    picture.onClick = [this](Object* go) { go_Onclick(go); };
    picture.onDown = [light = cell.img_light](Object*) { SetShown(light, true); };
    // Leaving the picture puts the light out too; otherwise it would stay lit when the pointer
    // slides off before release.
    picture.onUp = picture.onExit = [light = cell.img_light](Object*) { SetShown(light, false); };
    // Both buttons share one handler, as detail_Onclick flips whichever side is showing.
    for (auto& flip : {cell.btn_go, cell.btn_return})
      flip->Get<Button>()->m_click.Add(this, [this, flip] { detail_Onclick(flip); });
  });
  cter->Init(pages, 0, kStoryCellScale, 1, kStoryCellScaleSeconds);
}

void BranchLinePanel::ShowStars() {
  // A cell that was never given a story has no book, and ShowStars would read through a null row.
  for (auto& cell : cells)
    if (cell->book) cell->ShowStars();
}

// Looks for the longest start of the outline that fits the columns, measuring whole characters
// only. Thirty characters of three bytes and two columns each split after 28: 84 bytes go to the
// first text and the last 6 to the second.
void BranchLinePanel::ShowDescription(std::string_view outline, Text* first, Text* second) {
  size_t end = 0;
  for (size_t length = 1; length <= outline.size(); ++length) {
    // In UTF-8 a byte of the form 10xxxxxx continues a character, so a cut in front of one would
    // split it.
    const bool is_within_character = length < outline.size() && (uint8_t(outline[length]) & 0xc0) == 0x80;
    if (is_within_character) continue;
    // A longer start is not narrower, so the search can end at the first one that is too wide.
    if (ASICIIStatic::CaculateStrLen(outline.substr(0, length)) > kOutlineColumns) break;
    end = length;
  }
  if (end > 0) SetText(first, outline.substr(0, end));
  if (end < outline.size()) SetText(second, outline.substr(end));
}

void BranchLinePanel::go_Onclick(Object* go) {
  // The pressed object is a part of the cell, so the book is found by going up to the cell.
  const SideStoryBookData& book = *go->FindAbove<BranchLineCell>()->book;
  if (!book.m_uiIsOpen) return ShowHint("HandbookNotOpen");
  OpenStoryMap(book);
}

void BranchLinePanel::detail_Onclick(Object* go) {
  auto cell = go->FindAbove<BranchLineCell>();
  cell->ShowOutline(!cell->img_content->IsActiveSelf());
}

void BranchLinePanel::back_Onclick() { BranchLineMgr::Instance()->DestroyCanvas(); }

// The map opens even when pointID is 0 or names no destination; just the level list is left out
// then.
void BranchLinePanel::AutoLoad(uint32_t storyID, uint32_t pointID) {
  auto book = SideStoryBookStaticDataSingleton::Instance()->GetStaticDataByStoryID(storyID);
  BranchLevelPanel* map = book ? OpenStoryMap(*book) : nullptr;
  auto point = SideStoryLevelStaticDataSingleton::Instance()->GetStaticDataByStoryID_PointID(storyID, pointID);
  if (!map || pointID == 0 || !point || point->m_uiPointType != PointType::destination) return;
  const auto& levels = point->m_listLevelIDSet;
  const auto fought = std::ranges::find(levels, UILobbySingleton::Instance()->CurLevelID);
  // The offset is the index after the fought level: in levels 11, 12, 13 with 12 fought last it is
  // 2. If the last fight was elsewhere, the list starts at 0. The -1 asks for all levels of the
  // point.
  map->SetLevelDetail(pointID, fought == levels.end() ? 0 : int32_t(fought - levels.begin()) + 1, -1);
}

void BranchLineMgr::Awake() { SetInstance(this, false); }
void BranchLineMgr::DestroyCanvas() { rootCanvas.Close(); }
void BranchLineMgr::RedrawMap() { levelCanvas->Redraw(); }

// Closes the map first, so that the carousel isn't left beneath it. A carousel that is already
// open is raised and keeps its cells; only a newly opened one is filled.
void BranchLineMgr::Show() {
  levelCanvas.Close();
  if (rootCanvas.Raise() || !rootCanvas.Open(nullptr)) return;
  rootCanvas->SetContent();
  rootCanvas->gameCommonUnit->UpdateData();
}

MEMBERS(BranchLineCell, Component, book, nameText, storyImage, txt_divide, txt_content1, txt_content2, img_image,
        img_light, img_content, btn_go, btn_return, heroHeads, itemCells, Init, ShowOutline)
MEMBERS(BranchLinePanel, Component, cter, cells, gameCommonUnit, SetContent, ShowDescription, go_Onclick,
        detail_Onclick, back_Onclick, AutoLoad)
MEMBERS(BranchLineMgr, Component, rootCanvas, levelCanvas, Show, DestroyCanvas, Awake)
