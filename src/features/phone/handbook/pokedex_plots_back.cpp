/*
 * Builds and shows the pages from which told dialogues are played again. The manager keeps the
 * kind of story and a page number for each kind. From these it makes a DialogCollect out of the
 * tables and hands it to the canvas, which fills the cover and keeps a copy for the list page.
 * Turning a page changes the number of the current kind and builds the cover anew. An entry of the
 * list holds just the id of its dialogue and passes it to DialogMgr when clicked.
 */
#include "features/phone/handbook/pokedex_plots_back.h"

#include "boot/resources/sprite_mgr.h"
#include "engine/button.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "engine/text.h"
#include "features/pve/level_progress.h"
#include "foundation/debug_output.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "tables/chapters.h"
#include "tables/game_config.h"
#include "tables/levels.h"
#include "tables/side_stories.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

// Levels without a dialogue take no number, and activities are told without any.
List<DialogUnitData> DialoguesOf(const List<uint32_t>& levels, HandBookStoryType type) {
  // Gives up to two entries for each level, the dialogue before it and the one after it, in the
  // order of the ids. Ids without a row are skipped.
  List<DialogUnitData> dialogues;
  uint32_t number = 0;
  for (uint32_t id : levels) {
    auto level = LevelRow(id);
    if (!level || (level->m_uiStartDialogId == 0 && level->m_uiWinDialogId == 0)) continue;
    // Counts levels, not dialogues. If the first level has both dialogues, the second none and the
    // third only a closing one, the entries are numbered 1, 1 and 2.
    ++number;
    const std::string label = type == HandBookStoryType::Activity ? "" : LanguageText("HandbookStorySubTitle", number);
    // An id of 0 means that the level has no such dialogue. The opening one comes first, so the
    // list follows the order of play.
    for (auto [dialogue, title] :
         {std::pair{level->m_uiStartDialogId, "HandbookStoryStart"}, {level->m_uiWinDialogId, "HandbookStoryEnd"}})
      if (dialogue != 0)
        dialogues.push_back({type, level->m_uiID, level->m_strName, dialogue, LanguageText(title), label});
  }
  return dialogues;
}

std::string PictureOf(uint32_t story, HandBookStoryType type) {
  auto row = HandBookStoryInfoSingleton::Instance()->GetStaticData(story, type);
  // A story without a row gets an empty name. The page is still made, and GetSprite_BG then looks
  // for a file without a name.
  return row ? row->m_Picture : "";
}

}  // namespace

void PlotsBackBase::Show(const DialogUnitData& data) {
  // Activities are open without a won level. Other dialogues stay locked until their level is won,
  // also the one that precedes it.
  const bool is_open = data.m_StoryType == HandBookStoryType::Activity || IsLevelWon(data.m_strLevelID);
  m_DialogIndex = data.m_uiDialogID;
  SetText(m_LevelId, data.m_strDialogIndexStr);
  // A locked entry shows a fixed text in place of the title, so that the level's name isn't given
  // away.
  SetText(m_LevelName, is_open ? Format(data.m_strHandBookStr, data.m_strLevelName) : LanguageText("ScriptText284"));
  SetUsable(button, is_open);
}

void PlotsBackBase::OnClick() {
  ReleaseOnSmallDevice();
  DialogMgr::Instance()->Show(m_DialogIndex, nullptr, true);
}

void CanvasPokedexPlotsBack::MainPageInit(const DialogCollect& page) {
  // Copied because ListPageInit reads it later, when the manager's page no longer exists.
  m_page = page;
  SetShown(m_goMainPage, true);
  SetShown(m_goListPage, false);
  SetText(Page1_TitleNumber, page.m_strChapterSequence);
  SetText(Page1_TitleName, page.m_strCollectName);
  SetPicture(PlotsBackBg, GetSprite_BG(page.m_strPicture));
  // At either end the arrow is hidden. This keeps CutChpaterInit within the rows, as it doesn't
  // check the number itself.
  SetShown(LastArraws, page.HasLastCollect);
  SetShown(NextArraws, page.HasNextCollect);
}

void CanvasPokedexPlotsBack::ListPageInit() {
  SetShown(m_goMainPage, false);
  SetShown(m_goListPage, true);
  SetText(Page2_titleName, m_page.m_strChapterSequence);
  // The rows are filled from the copy in m_page, so the list belongs to the cover last shown.
  FillRows<PlotsBackBase>(*entryOriginal, m_page.m_DialogUnitDataList.size(),
                          [&](PlotsBackBase& entry, size_t i) { entry.Show(m_page.m_DialogUnitDataList[i]); });
  ScrollToTop(entryOriginal->parent());
}

Ref<Sprite> CanvasPokedexPlotsBack::GetSprite_BG(const std::string& name) {
  const std::string path = ProjectFolderDefine::m_strPlotsBackGgImage + name + ".jpg";
  Ref<Sprite> cover = SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path);
  // A missing cover is logged, and the empty result still goes back to the caller.
  if (!cover) DebugOutput::LogError("Missing HeroIcon Big Png : " + path);
  return cover;
}

void CanvasPokedexPlotsBack::PokedexPlotsInit(int32_t type) {
  PokedexPlotsBackMgr::Instance()->PokedexPlotsBackInit(HandBookStoryType(type));
}
void CanvasPokedexPlotsBack::LastBookClick() { PokedexPlotsBackMgr::Instance()->CutChpaterInit(false); }
void CanvasPokedexPlotsBack::NextBookClick() { PokedexPlotsBackMgr::Instance()->CutChpaterInit(true); }
void CanvasPokedexPlotsBack::DestroyCanvas() { PokedexPlotsBackMgr::Instance()->Exit(); }

void PokedexPlotsBackMgr::Show() {
  if (OpenScreen()) InitMain();
}

Routine PokedexPlotsBackMgr::Build() {
  co_await NextFrame{};
  // Opens on the main line, and fills the cover before the page shows.
  PokedexPlotsBackInit(HandBookStoryType::MainLine);
  ShowPage();
}

void PokedexPlotsBackMgr::PokedexPlotsBackInit(HandBookStoryType type) {
  CurDialogType = type;
  // A kind other than Activity and BranchLine is treated as the main line, here as in
  // ChapterShown. The two have to agree, or turning a page would change the number of another
  // kind.
  Page page = type == HandBookStoryType::Activity     ? GetActivityData(ActivityChapter)
              : type == HandBookStoryType::BranchLine ? GetBranchLineData(BranchLineChapter)
                                                      : GetMainLineData(MainLineChapter);
  // Without a row the cover that shows stays as it is.
  if (page) rootCanvas->MainPageInit(*page);
}

// Returns a reference, so that CutChpaterInit changes the stored number itself. Each kind keeps
// its own: after main line page 3, a look at the activities and a return, page 3 shows again.
uint32_t& PokedexPlotsBackMgr::ChapterShown() {
  if (CurDialogType == HandBookStoryType::Activity) return ActivityChapter;
  return CurDialogType == HandBookStoryType::BranchLine ? BranchLineChapter : MainLineChapter;
}

void PokedexPlotsBackMgr::CutChpaterInit(bool IsNext) {
  // The number is unsigned. Adding -1 wraps around and so subtracts one: 3 becomes 2.
  ChapterShown() += IsNext ? 1 : -1;
  PokedexPlotsBackInit(CurDialogType);
}

PokedexPlotsBackMgr::Page PokedexPlotsBackMgr::GetMainLineData(uint32_t BookIndex) {
  auto book = BookStaticDataSingleton::Instance()->GetStaticData(BookIndex);
  if (!book) return {};
  return DialogCollect{book->m_strName,
                       LanguageText("HandbookStoryTitle", book->m_uiChapter),
                       DialoguesOf(book->m_uiLevelIDSet, HandBookStoryType::MainLine),
                       PictureOf(book->m_uiID, HandBookStoryType::MainLine),
                       book->m_uiChapter > 1,
                       float(book->m_uiChapter) < ConfigValue("NormalChapterNum")};
}

PokedexPlotsBackMgr::Page PokedexPlotsBackMgr::GetBranchLineData(uint32_t SideStoryBookIndex) {
  const auto& books = *SideStoryBookStaticDataSingleton::Instance();
  auto book = books.GetStaticData(SideStoryBookIndex);
  if (!book) return {};
  const uint32_t story = book->m_uiStoryID;
  // A side story's levels are spread over several points. Their lists are joined first, so that
  // DialoguesOf numbers them in one run.
  List<uint32_t> levels;
  for (auto point : SideStoryLevelStaticDataSingleton::Instance()->GetStaticDataByStoryID(story))
    levels.insert(levels.end(), point->m_listLevelIDSet.begin(), point->m_listLevelIDSet.end());
  return DialogCollect{"",
                       LanguageText(book->m_strName),
                       DialoguesOf(levels, HandBookStoryType::BranchLine),
                       PictureOf(story, HandBookStoryType::BranchLine),
                       story > 1,
                       story < books.GetStaticDataForOpen().size()};
}

PokedexPlotsBackMgr::Page PokedexPlotsBackMgr::GetActivityData(uint32_t ActivityIndex) {
  const auto& stories = *HandBookStoryInfoSingleton::Instance();
  auto row = stories.GetStaticData(ActivityIndex, HandBookStoryType::Activity);
  if (!row) {
    DebugOutput::LogError("PokedexPlotsBackMgr GetActivityData null == data");
    return {};
  }
  return DialogCollect{"",
                       LanguageText("temp"),
                       DialoguesOf(row->m_ListLevelId, HandBookStoryType::Activity),
                       row->m_Picture,
                       ActivityIndex > 1,
                       int32_t(ActivityIndex) < stories.GetStoryTypeCount(HandBookStoryType::Activity)};
}

MEMBERS(PlotsBackBase, Component, m_LevelId, m_LevelName, button, m_DialogIndex, OnClick, Show)
MEMBERS(CanvasPokedexPlotsBack, HandbookScreen, m_goMainPage, m_goListPage, Page1_TitleNumber, Page1_TitleName,
        Page2_titleName, PlotsBackBg, LastArraws, NextArraws, entryOriginal, ListPageInit, PokedexPlotsInit,
        LastBookClick, NextBookClick, DestroyCanvas, MainPageInit, GetSprite_BG)
MEMBERS(PokedexPlotsBackMgr, HandbookPage, rootCanvas, CurDialogType, MainLineChapter, BranchLineChapter,
        ActivityChapter, CutChpaterInit, PokedexPlotsBackInit)
