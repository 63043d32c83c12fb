/*
 * Runs the chapter map: which book is shown, at which difficulty, and what the player has newly
 * reached. Show opens the canvas and Init picks a book; ShowLevelSelectPanel then swaps the page,
 * which builds its buttons over several frames and reports back through InitAfter. The shown book,
 * the difficulty and the book to return to in each difficulty live in UILobbySingleton, so they
 * outlast the canvas. IsInitOver tells whether the page is complete, and Redraw touches the page
 * only then.
 */
#include "features/pve/adventure/adv_level_select_mgr.h"

#include "account/hero_unlock_helper.h"
#include "engine/template.h"
#include "features/pve/adventure/adv_book_page_unit.h"
#include "features/pve/adventure/adv_level_info_panel.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/book_select_panel.h"
#include "features/pve/adventure/map_book_select_mgr.h"
#include "features/pve/level_progress.h"
#include "features/shop/recharge/level_recharge_bag_mgr.h"
#include "features/situation.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/game_config.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

constexpr uint32_t kChaptersWithOwnPage = 10;  // later ones use the pages again

// The end of the unbroken run of open books; 0 when the first is locked.
uint32_t LastOpenBook(uint32_t first, uint32_t count) {
  uint32_t last = 0;
  // Stops at the first locked book, even if later ones are open: from book 1, with book 4 locked,
  // the result is 3.
  for (uint32_t book = first; book < first + count && !HeroUnlockHelper::IsBookLocked(book); ++book) last = book;
  return last;
}

uint32_t LastReachedLevel(uint32_t book_id) {
  auto book = FindBook(book_id);
  if (!book || book->m_uiLevelIDSet.empty()) return 0;
  const auto& levels = book->m_uiLevelIDSet;
  // Takes the level before the first unreached one: of 101, 102 and 103 with 103 unreached, that
  // is 102. If all are reached the search ends past the list and the last level is taken; if none
  // is, the first one stands in.
  auto locked = std::ranges::find_if_not(levels, IsLevelReached);
  return locked == levels.begin() ? levels.front() : *std::prev(locked);
}

std::string PageOfChapter(uint32_t chapter) {
  // All hard books share one page, whatever their chapter.
  if (IsHardShown()) return "PveAdvLevel_hard_1";
  // Chapter 10 has its own page; chapter 12 uses PveAdvLevel_2.
  return Format("PveAdvLevel_{0}", chapter > kChaptersWithOwnPage ? chapter - kChaptersWithOwnPage : chapter);
}

}  // namespace

RowRef<BookStaticData> FindBook(uint32_t book) { return BookStaticDataSingleton::Instance()->GetStaticData(book); }
bool IsHardShown() { return UILobbySingleton::Instance()->CurDifficultType == eDifficultType::Hard; }
uint32_t ChapterCount() { return uint32_t(ConfigValue(IsHardShown() ? "EliteChapterNum" : "NormalChapterNum")); }

void AdvLevelSelectCanvas::OpenBigLevelPanel(bool b) { AdvLevelSelectMgr::Instance()->OpenBookSelectPanel(b); }
void AdvLevelSelectCanvas::LastLevelSelectPanel() { AdvLevelSelectMgr::Instance()->OnLastBookClick(); }
void AdvLevelSelectCanvas::NextLevelSelectPanel() { AdvLevelSelectMgr::Instance()->OnNextBookClick(); }
void AdvLevelSelectCanvas::SelectDifficulty() { AdvLevelSelectMgr::Instance()->SelectDifficulty(); }
void AdvLevelSelectCanvas::ClickGetChest(int32_t slot) { AdvLevelSelectMgr::Instance()->ClickGetChest(slot); }
void AdvLevelSelectCanvas::OnUnlockConfirmClick() { AdvLevelSelectMgr::Instance()->OnUnlockConfirmClick(); }
void AdvLevelSelectCanvas::OnLevelRechargeBagClick() { LevelRechargeBagMgr::Instance()->Show(); }

AdvLevelSelectMgr::AdvLevelSelectMgr() = default;
AdvLevelSelectMgr::~AdvLevelSelectMgr() = default;

void AdvLevelSelectMgr::Awake() { SetInstance(this, false); }

void AdvLevelSelectMgr::Show(Object* slot) {
  if (rootCanvas.Open(slot)) Init();
}

// ClosePanel hides the root object but keeps the canvas, so a canvas that exists isn't proof that
// the map is open.
bool AdvLevelSelectMgr::IsOpen() const { return rootCanvas && rootCanvas->RootObj->IsActiveSelf(); }

void AdvLevelSelectMgr::Init() {
  DebugOutput::Log("AdvLevelSelectMgr.Init() start");
  // Must come first: the choice of book below relies on the newest books found here.
  InitBookData();
  SetShown(rootCanvas->m_UnlockNewContent, false);
  SetShown(rootCanvas->RootObj, true);

  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  MapBookSelectMgr& adventure = *MapBookSelectMgr::Instance();
  // The newest open book is the default. On the first opening after the lobby was set up, and if
  // no book has just been unlocked, the book shown last is taken instead, or the newest normal one
  // if there was none.
  uint32_t book = IsHardShown() ? m_NewHardBookId : m_NewBookId;
  if (adventure.IsLobbyInit && !adventure.IsUnlockNewBook) {
    adventure.IsLobbyInit = false;
    book = lobby.CurBookIndex != 0 ? lobby.CurBookIndex : m_NewBookId;
    // Leaving the map resets the difficulty but not the book.
    if (auto row = FindBook(book)) lobby.CurDifficultType = row->m_eType;
  }
  // The difficulty may just have changed with the book, and ShowLevelSelectPanel doesn't get as
  // far as drawing it if the book is locked.
  InitDifficulty();
  ShowLevelSelectPanel(book);
  ShowNewContentTip();
  CheckLevelGiftBag();
  DebugOutput::Log("AdvLevelSelectMgr.Init() end");
}

void AdvLevelSelectMgr::InitBookData() {
  const auto first_hard = uint32_t(ConfigValue("FirstHardBookID"));
  m_NewBookId = LastOpenBook(1, uint32_t(ConfigValue("NormalChapterNum")));
  // LastOpenBook gives 0 while the first hard book is locked; the maximum turns that into the
  // first hard book, so the id always lies in the hard range.
  m_NewHardBookId = std::max(first_hard, LastOpenBook(first_hard, uint32_t(ConfigValue("EliteChapterNum"))));
  m_NewLevelId = LastReachedLevel(m_NewBookId);
  m_NewHardLevelId = LastReachedLevel(m_NewHardBookId);
}

void AdvLevelSelectMgr::InitDifficulty() {
  const bool is_hard = IsHardShown();
  for (auto& part : {rootCanvas->m_HardDifficultyImage, rootCanvas->ui_BgHard}) SetShown(part, is_hard);
  for (auto& part : {rootCanvas->m_NormalDifficultyImage, rootCanvas->ui_BgNormal}) SetShown(part, !is_hard);
}

void AdvLevelSelectMgr::ShowLevelSelectPanel(uint32_t bookIndex) {
  OpenBookSelectPanel(false);
  // A locked book leaves the page and CurBookIndex as they were, but the selection panel is closed
  // by now.
  if (HeroUnlockHelper::IsBookLocked(bookIndex)) return ShowHint("Chaptlocked");
  // From here until InitAfter the page is incomplete, and Redraw must keep off it.
  IsInitOver = false;
  // Set before the page is loaded, because the page's Init reads its book from here.
  UILobbySingleton::Instance()->CurBookIndex = bookIndex;
  auto book = FindBook(bookIndex);
  if (!book || !rootCanvas) return;

  AdvLevelSelectCanvas& map = *rootCanvas.get();
  SetText(map.m_TextBookName, book->m_strName);
  // The number is padded to two digits, so chapter 3 looks up "chaptertext03".
  SetText(map.m_TextBookId, LanguageText(Format("chaptertext{0:D2}", book->m_uiChapter)));
  // Asked with false, so that drawing the map brings up no hint about a locked difficulty.
  SetShown(map.m_ArrowsDifficultyImage, CheckCanSelectHard(false));
  SetShown(map.LastBookBtn, book->m_uiChapter != 1);
  SetShown(map.NextBookBtn, book->m_uiChapter < ChapterCount());
  InitDifficulty();

  // The old page has to go first: the new one puts itself in CurAdvBookPageUnit, and closing after
  // that would destroy the new page.
  ClosePage();
  if (Object* page = LoadingCanvasMgr::Instance()->LoadingCanvas(PageOfChapter(book->m_uiChapter), map.m_LevelContent))
    page->Get<AdvBookPageUnit>()->Init(true);
}

void AdvLevelSelectMgr::ClosePage() {
  if (CurAdvBookPageUnit) LoadingCanvasMgr::Instance()->DestroyCanvas(CurAdvBookPageUnit->object(), true);
}

// The page draws its buttons anew once it has them all.
void AdvLevelSelectMgr::Redraw() {
  if (!IsOpen()) return;
  // The gift bag's entry doesn't depend on the page, so it is refreshed even while the buttons are
  // being made.
  CheckLevelGiftBag();
  if (!IsInitOver) return;
  // Progress may have moved on, so the newest level is worked out again before the page marks it.
  InitBookData();
  ShowStars();
  CurAdvBookPageUnit->Redraw(NewestLevel());
}

uint32_t AdvLevelSelectMgr::NewestLevel() const { return IsHardShown() ? m_NewHardLevelId : m_NewLevelId; }

void AdvLevelSelectMgr::SelectDifficulty() { IsHardShown() ? SelectNormal() : SelectHard(); }

void AdvLevelSelectMgr::SelectNormal() {
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // The difficulty must change before the panel is shown, since the page, the number of chapters
  // and the newest level all depend on it.
  lobby.CurDifficultType = eDifficultType::Normal;
  // Remembers the hard book being left, so that SelectHard can return to it; SelectHard does the
  // same for the normal one.
  lobby.CutHardPoint = lobby.CurBookIndex;
  // Makes InitAfter select the newest level if the page that opens holds it.
  IsOnceLight = true;
  ShowLevelSelectPanel(lobby.CutNormalPoint);
}

void AdvLevelSelectMgr::SelectHard() {
  // Checked before anything is changed, so a refusal leaves the difficulty and both remembered
  // books untouched.
  if (!CheckCanSelectHard(true)) return;
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.CurDifficultType = eDifficultType::Hard;
  lobby.CutNormalPoint = lobby.CurBookIndex;
  IsOnceLight = true;
  ShowLevelSelectPanel(lobby.CutHardPoint);
}

bool AdvLevelSelectMgr::CheckCanSelectHard(bool IsShow) {
  // The test is for the hard book that SelectHard would open. If it has no row the answer is false
  // without a hint; IsShow decides only about the hint for a locked book.
  const uint32_t book = UILobbySingleton::Instance()->CutHardPoint;
  if (!FindBook(book)) return false;
  const bool is_locked = HeroUnlockHelper::IsBookLocked(book);
  if (is_locked && IsShow) ShowDeBug();
  return !is_locked;
}

void AdvLevelSelectMgr::ShowDeBug() { ShowHint("errortips10012"); }

void AdvLevelSelectMgr::OnLastBookClick() {
  auto book = FindBook(UILobbySingleton::Instance()->CurBookIndex);
  // Tests the chapter and not the id: the first hard book has chapter 1 too, and one step back in
  // ids from there would leave the hard books.
  if (book && book->m_uiChapter > 1) ShowLevelSelectPanel(book->m_uiID - 1);
}

void AdvLevelSelectMgr::OnNextBookClick() {
  const uint32_t book = UILobbySingleton::Instance()->CurBookIndex;
  // Compares with the end of the unbroken run of open books: with 4 as the newest, book 3 leads on
  // to 4, while book 4 gives the hint.
  if (book >= (IsHardShown() ? m_NewHardBookId : m_NewBookId)) return ShowHint("Chaptlocked");
  ShowLevelSelectPanel(book + 1);
}

void AdvLevelSelectMgr::OpenBookSelectPanel(bool b) {
  // Closes a panel that is open even when b is true, so the same button opens and closes it.
  if (bookSelect || !b) return bookSelect.Close();
  if (auto panel = bookSelect.Open(rootCanvas->m_BookSelectPanel)) panel->InitAllCity();
}

void AdvLevelSelectMgr::ShowNewContentTip() {
  MapBookSelectMgr& adventure = *MapBookSelectMgr::Instance();
  // During a forced tutorial the flags stay set, so the news can still appear at a later opening.
  if (adventure.unlockBookId == 0 || InForcedTutorial()) return;
  // Clearing the flag shows this box only once, while the floating news below returns at each
  // opening as long as unlockBookId is set.
  if (std::exchange(adventure.UnlockBookTip, false)) {
    SetText(rootCanvas->UnlockNewBookId, adventure.TempStr);
    SetShown(rootCanvas->ShowUnlockNewBook, true);
  }
  Object* news = Copy(*rootCanvas->UnlockBookTipBase, rootCanvas->UnlockBookTipPos);  // it destroys itself
  news->FirstBelow<Text>()->SetText(LanguageText(Format("chapterunlock{0:D2}", adventure.unlockBookId)));
  news->SetActive(true);
}

void AdvLevelSelectMgr::OnUnlockConfirmClick() { SetShown(rootCanvas->m_UnlockNewContent, false); }

void AdvLevelSelectMgr::CheckLevelGiftBag() {
  LevelRechargeBagMgr::Instance()->ShowEntry(rootCanvas->levelBagBtnObj, rootCanvas->levelBagStaminaBtn,
                                             rootCanvas->levelBagGoldBtn);
}

void AdvLevelSelectMgr::OpenClickMask(bool isOpen) { SetShown(rootCanvas->ClickMaks, isOpen); }

// Hides the map without destroying it. The difficulty and the books to return to go back to the
// start, while CurBookIndex stays, so that Init can find the last book again.
void AdvLevelSelectMgr::ClosePanel() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->RootObj, false);
  UILobbySingleton& lobby = *UILobbySingleton::Instance();
  lobby.CurDifficultType = eDifficultType::Normal;
  lobby.CutNormalPoint = 1;
  lobby.CutHardPoint = kHardBookOffset + 1;
}

void AdvLevelSelectMgr::DestroyCanvas() {
  // The panels and the page sit in slots of the canvas, so they are closed while it still exists.
  levelInfo.Close();
  bookSelect.Close();
  ClosePage();
  rootCanvas.Close();
  IsInitOver = false;
}

MEMBERS(AdvLevelSelectCanvas, Component, RootObj, ClickMaks, m_TextBookName, m_TextBookId, LastBookBtn, NextBookBtn,
        LastRedPoint, NextRedPoint, m_HardDifficultyImage, m_NormalDifficultyImage, m_ArrowsDifficultyImage,
        ui_BgNormal, ui_BgHard, m_LevelContent, m_LevelInfoPanel, m_BookSelectPanel, levelBagBtnObj, levelBagStaminaBtn,
        levelBagGoldBtn, levelBagTimeText, AdvLeveSelectUnitBase, m_ListLevelSelectUnit, LastAdvLevelSelectUnit,
        UnlockBookTipBase, UnlockBookTipPos, m_UnlockNewContent, ShowUnlockNewBook, UnlockNewBookId, StarNumber,
        ProgressPos, Progressbar, chest_obj_list, Icon_chest_list, Icon_chest_mask_list, Icon_chest_get_list,
        Icon_chest_Click_Image_list, chestStarTextList, AcitveGetPanel, OpenBigLevelPanel, LastLevelSelectPanel,
        NextLevelSelectPanel, SelectDifficulty, ClickGetChest, OnUnlockConfirmClick, OnLevelRechargeBagClick)
MEMBERS(AdvLevelSelectMgr, Component, rootCanvas, levelInfo, bookSelect, CurAdvBookPageUnit, m_NewBookId, m_NewLevelId,
        m_NewHardBookId, m_NewHardLevelId, IsOnceLight, IsInitOver, m_CurLevelId, m_CurLevelIndex, StarNum,
        m_uiTargetItemID, m_uiTargetItemCount, Show, Init, IsOpen, ClosePanel, DestroyCanvas, InitBookData,
        InitDifficulty, ShowLevelSelectPanel, SelectDifficulty, SelectNormal, SelectHard, CheckCanSelectHard, ShowDeBug,
        OnLastBookClick, OnNextBookClick, OpenBookSelectPanel, ShowNewContentTip, OnUnlockConfirmClick,
        CheckLevelGiftBag, OpenClickMask, Awake, BookPageLoadAfter, InitAfter, LevelUnitSelectedSwitch,
        UpdateSelectUnitByLevelID, SetProgressbar, ClickGetChest, SetLastBookRed, SetNextBookRed, GetCurLevelId,
        OpenLevelInfoPanel, OnFightClick, OnSweepClick, SweepCheck, CheckHardCount, SetSweepTargetItem)
