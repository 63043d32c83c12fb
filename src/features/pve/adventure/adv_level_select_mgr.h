// The chapter map: one book of the story at a time, in Normal or Hard, with its level buttons, its star chests and the
// way into a level's fight or sweep. The book and the difficulty stand in UILobbySingleton.
#pragma once

#include "tables/chapters.h"
#include "ui/owned_screen.h"

class AdvBookPageUnit;
class AdvLevelInfoPanel;
class AdvLevelSelectCanvas;
class BookSelectPanel;
struct LevelStaticData;

inline constexpr uint32_t kHardBookOffset = 40;  // from a chapter to the id of its hard book

RowRef<BookStaticData> FindBook(uint32_t book);
bool IsHardShown();
uint32_t ChapterCount();  // of the difficulty that is shown

class AdvLevelSelectMgr : public SingletonSmart<AdvLevelSelectMgr> {
 public:
  AdvLevelSelectMgr();
  ~AdvLevelSelectMgr() override;

  // The map (adv_level_select_mgr.cpp).
  void Show(Object* slot);
  void Init();
  bool IsOpen() const;  // and not hidden by ClosePanel
  void ClosePanel();    // hides it until the next Init
  void DestroyCanvas();
  void InitBookData();
  void InitDifficulty();
  void ShowLevelSelectPanel(uint32_t bookIndex);
  void SelectDifficulty();
  void SelectNormal();
  void SelectHard();
  bool CheckCanSelectHard(bool IsShow);
  void ShowDeBug();
  void OnLastBookClick();
  void OnNextBookClick();
  void OpenBookSelectPanel(bool b);  // an open one is only closed
  void ShowNewContentTip();
  void OnUnlockConfirmClick();
  void CheckLevelGiftBag();
  void OpenClickMask(bool isOpen);
  void Awake() override;

  // The book's page (adv_book_page_unit.cpp).
  void BookPageLoadAfter(bool IsFirstInit);
  void InitAfter();
  void LevelUnitSelectedSwitch(uint32_t id, int32_t index);  // clears the sweep target
  void UpdateSelectUnitByLevelID(uint32_t levelID);

  // The book's chests (star_chests.cpp).
  void SetProgressbar(float percent, int32_t stars, int32_t StarSum);
  void ClickGetChest(int32_t slot);
  void SetLastBookRed(RowRef<BookStaticData> temp);
  void SetNextBookRed(RowRef<BookStaticData> temp);

  // The selected level (adv_level_info_panel.cpp).
  uint32_t GetCurLevelId() const;
  void OpenLevelInfoPanel(bool b);  // an open one is only closed
  void OnFightClick();
  void OnSweepClick();
  bool SweepCheck(RowRef<LevelStaticData> levelData);
  uint32_t CheckHardCount(uint32_t LevelId);  // its fights today
  void SetSweepTargetItem(uint32_t TargetItemId, uint32_t TargetItemCount);

  OwnedScreen<AdvLevelSelectCanvas> rootCanvas{"PveAdvPanel", [this] { Redraw(); }};
  OwnedScreen<AdvLevelInfoPanel> levelInfo{"AdvLevelInfo"};
  OwnedScreen<BookSelectPanel> bookSelect{"AdvBookSelect", [this] { ShowBooks(); }};
  Live<AdvBookPageUnit> CurAdvBookPageUnit;
  // The newest that the player has reached.
  uint32_t m_NewBookId = 0, m_NewLevelId = 0, m_NewHardBookId = 0, m_NewHardLevelId = 0;
  bool IsOnceLight = true;  // the next page with the newest level selects it
  bool IsInitOver = false;  // the page has all its buttons
  uint32_t m_CurLevelId = 0;
  int32_t m_CurLevelIndex = 0;
  int32_t StarNum = 0;
  uint32_t m_uiTargetItemID = 0, m_uiTargetItemCount = 0;  // what the player came to sweep for

 private:
  void ClosePage();
  void Redraw();
  uint32_t NewestLevel() const;  // in the difficulty that is shown
  void ShowStars();
  void ShowChests();
  void ShowBooks();  // in the panel for choosing one
};
