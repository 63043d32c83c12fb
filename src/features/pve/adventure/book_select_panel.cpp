/*
 * Fills the chapter chooser and slides its row of ruler groups. InitAllCity is the full setup: it
 * has ShowBooks sort the books into groups and fill the cells, then measures a cell and resets the
 * two counts of hidden groups. The arrows change those counts first, and MoveRow derives the row's
 * position from them. ShowBooks alone refills the cells and leaves the counts as they are. A click
 * on a book goes back to the chapter map with the id kept when its cell was filled.
 */
#include "features/pve/adventure/book_select_panel.h"

#include <map>

#include "account/hero_unlock_helper.h"
#include "engine/layout.h"
#include "engine/sprite.h"
#include "engine/world.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/level_widgets.h"
#include "foundation/language_text.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

constexpr int32_t kGroupsInView = 3;
constexpr float kPageMoveSeconds = 1;
constexpr float kLockedRulerShade = 50 / 255.0f;

}  // namespace

void CityInit::Init(RowRef<BookStaticData> BookData) {
  CurBookId = BookData->m_uiID;
  // A book counts as locked for either reason: the player has not opened it, or its chapter lies
  // beyond those of the shown difficulty. It still shows its name, but its button cannot be used.
  const bool is_locked = HeroUnlockHelper::IsBookLocked(CurBookId) || BookData->m_uiChapter > ChapterCount();
  SetText(m_TextBookName, BookData->m_strName);
  SetShown(m_ImageLock, is_locked);
  SetUsable(m_BtnBook, !is_locked);
}

void CityInit::OnClickInitCity() { AdvLevelSelectMgr::Instance()->ShowLevelSelectPanel(CurBookId); }

// The list must not be empty, since the ruler's name and pictures come from its first book.
// ShowBooks keeps to this, as it makes a group only when it has a book to put in it.
void AdvBookGroup::Init(const Books& BookList) {
  const BookStaticData& first = *BookList.front();
  SetText(HeroName, LanguageText(first.m_uiKingName));
  SetPicture(HeroImage, RequiredPicture("UI/AdvLevelKingPic/" + first.m_uiKingPic));
  SetPicture(HeroImageBg, RequiredPicture("UI/AdvLevelKingPic/" + first.m_uiKingBgPic));
  const float shade = CheckBookGroupIsOpen(BookList) ? 1 : kLockedRulerShade;
  // Dims the portrait by colour alone, to about a fifth when every book is locked, and keeps its
  // alpha.
  HeroImage->SetColor({shade, shade, shade, HeroImage->color().a});
  FillCells(CityList, BookList.size(), [&](CityInit& city, size_t i) { city.Init(BookList[i]); });
}

bool AdvBookGroup::CheckBookGroupIsOpen(const Books& BookList) {
  return std::ranges::any_of(BookList, [](auto book) { return !HeroUnlockHelper::IsBookLocked(book->m_uiID); });
}

void BookSelectPanel::ShowBooks() {
  // The map orders the groups by m_uiBelongTo, while the books inside a group keep chapter order.
  // In Hard, chapter 3 is looked up as book 43.
  std::map<uint32_t, AdvBookGroup::Books> groups;
  for (uint32_t chapter = 1; chapter <= ChapterCount(); ++chapter)
    if (auto book = FindBook(chapter + (IsHardShown() ? kHardBookOffset : 0)))
      groups[book->m_uiBelongTo].push_back(book);
  auto next = groups.begin();
  // The iterator steps on with each call and ignores the cell's index, so the cells must be filled
  // once each and in order.
  FillCells(m_ListBookGroup, groups.size(), [&](AdvBookGroup& group, size_t) { group.Init(next++->second); });
  BlockCount = int32_t(groups.size());
}

void BookSelectPanel::InitAllCity() {
  ShowBooks();
  const Object& first = *m_ListBookGroup.front()->object();
  BlockWide = first.Lengths().x;
  BlockSpacing = first.parent()->Get<LineLayout>()->Spacing();
  LeftMoveCount = 0;
  // With 5 groups, 2 are out of sight on the right. With fewer than 3 the count is negative, which
  // hides the arrow and makes a click do nothing.
  RightMoveCount = BlockCount - kGroupsInView;
  ShowArrows();
}

void BookSelectPanel::ShowArrows() {
  SetShown(LastBookSelectPageAllows, LeftMoveCount > 0);
  SetShown(NextBookSelectPageAllows, RightMoveCount > 0);
}

// Moves up to three groups from one count to the other, so their sum stays the same. With 5
// groups, a click to the right turns 0 left and 2 right into 2 and 0. Clicks during a slide are
// dropped.
void BookSelectPanel::OnBookSelectPageArrowsClick(bool direction) {
  int32_t& ahead = direction ? RightMoveCount : LeftMoveCount;
  int32_t& behind = direction ? LeftMoveCount : RightMoveCount;
  if (StartMove || ahead < 1) return;
  const int32_t step = std::min(ahead, kGroupsInView);
  ahead -= step;
  behind += step;
  StartRoutine(MoveRow());
}

Routine BookSelectPanel::MoveRow() {
  StartMove = true;
  Object* row = m_ListBookGroup.front()->object()->parent();
  // The target follows from the count and not from the present position, so errors cannot add up
  // over several slides.
  const Vector2 target{-float(LeftMoveCount) * (BlockWide + BlockSpacing), row->AnchoredPosition().y};
  for (float left = kPageMoveSeconds; left > 0;) {
    co_await NextFrame{};
    const float seconds = World::Current().clock.delta;
    // Covers a share of the remaining way each frame, a tenth at speed 5 and 0.02 seconds, so the
    // row slows as it nears. The cap at 1 keeps a long frame from overshooting.
    row->SetAnchoredPosition(Lerp(row->AnchoredPosition(), target, std::min(1.0f, seconds * speed)));
    left -= seconds;
  }
  // The easing only comes close to the target, so the last step puts the row exactly on it.
  row->SetAnchoredPosition(target);
  StartMove = false;
  ShowArrows();
}

void BookSelectPanel::Hide() { AdvLevelSelectMgr::Instance()->OpenBookSelectPanel(false); }
void AdvLevelSelectMgr::ShowBooks() { bookSelect->ShowBooks(); }

MEMBERS(CityInit, Component, CurBookId, m_ImageLock, m_TextBookName, m_BtnBook, Init, OnClickInitCity)
MEMBERS(AdvBookGroup, Component, HeroImage, HeroImageBg, HeroName, CityList, Init, CheckBookGroupIsOpen)
MEMBERS(BookSelectPanel, Component, m_ListBookGroup, LastBookSelectPageAllows, NextBookSelectPageAllows, StartMove,
        speed, BlockCount, BlockWide, BlockSpacing, LeftMoveCount, RightMoveCount, InitAllCity,
        OnBookSelectPageArrowsClick, Hide)
