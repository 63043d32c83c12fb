// The chapter map's star bar and chests.
#include "account/hero_unlock_helper.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/chests.h"
#include "features/pve/level_progress.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/language_text.h"
#include "tables/achievements.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// Null when CurBookIndex names no book, so the callers test it before use.
RowRef<BookStaticData> ShownBook() { return FindBook(UILobbySingleton::Instance()->CurBookIndex); }

// A chest is a pair of entries with the same index, its achievement and its star limit. The
// shorter list sets the count, so neither is read past its end.
size_t ChestCount(const BookStaticData& book) { return std::min(book.m_uiStarBonus.size(), book.m_uiStarLimit.size()); }

// Which of the book's chests stands in that slot of the bar, if any.
std::optional<size_t> ChestInSlot(const BookStaticData& book, size_t slot) {
  // The bar has separate slots for each layout: 5 for one chest, 3 and 4 for two, 0 to 2 for
  // three. A book with 12 stars uses the middle layout, so slot 4 holds chest 1 while slots 2 and
  // 5 stay empty.
  const uint32_t stars = kStarsOfALevel * book.m_uiLevelNum;
  const size_t first = stars <= 6 ? 5 : stars < 18 ? 3 : 0, slots = stars <= 6 ? 1 : stars < 18 ? 2 : 3;
  if (slot < first || slot - first >= std::min(slots, ChestCount(book))) return {};
  return slot - first;
}

bool HasChestToClaim(uint32_t book_id) {
  auto book = FindBook(book_id);
  if (!book || HeroUnlockHelper::IsBookLocked(book_id)) return false;
  // The first chest not yet taken decides alone, which requires limits that rise along the list.
  // With limits 4, 8 and 12, the first one taken and 7 stars, the answer is no, since 7 is below
  // 8.
  for (size_t i = 0; i < ChestCount(*book); ++i)
    if (!IsChestTaken(book->m_uiStarBonus[i]))
      return AchievementHelper::GetLevelChallengeCount(book_id, 0) >= int32_t(book->m_uiStarLimit[i]);
  return false;
}

}  // namespace

void ActiveGetPanel::ShowPanel(uint32_t Chestid) {
  ActiveNum = Chestid;
  auto chest = AchievementStaticDataSingleton::Instance()->GetStaticData(Chestid);
  if (!chest) return;
  // Compares with the stars of the book on the map, so ShowStars must have run for that book
  // first.
  const bool is_earned = AdvLevelSelectMgr::Instance()->StarNum >= int32_t(chest->m_uiRequest);
  SetText(pointLimitText, LanguageText("PveAdvPanel_Text2", chest->m_uiRequest));
  SetShown(getBtnObj, is_earned);
  SetShown(undoneTipObj, !is_earned);
  SetShown(pointLimitText, !is_earned);
  object()->SetActive(true);
  ShowRewards(listAwardItem, RewardsOf(*chest));
}

// Only sends the request. The panel stays up until CloseAwardTip, which CloseClaimedChest calls
// from outside.
void ActiveGetPanel::OnGetAwardClick() { ClaimChest(ActiveNum); }
void ActiveGetPanel::CloseAwardTip() { object()->SetActive(false); }

void AdvLevelSelectMgr::ShowStars() {
  const auto book = ShownBook();
  if (!book) return;
  // Stored before SetProgressbar, because ShowChests, called at its end, judges the chests by this
  // field and not by the argument.
  StarNum = AchievementHelper::GetLevelChallengeCount(book->m_uiID, 0);
  const int32_t total = kStarsOfALevel * int32_t(book->m_uiLevelNum);
  // A book without levels has a total of 0 and gets an empty bar instead of a division by zero.
  SetProgressbar(total > 0 ? float(StarNum) / float(total) : 0, StarNum, total);
}

void AdvLevelSelectMgr::SetProgressbar(float percent, int32_t stars, int32_t) {
  SetText(rootCanvas->StarNumber, Format("x{0}", stars));
  rootCanvas->ProgressPos->SetFill(percent);
  RectPlace marker = rootCanvas->Progressbar->rect();
  // With both anchors at the same fraction, the marker follows the end of the fill at any bar
  // width: 9 of 12 stars put it at 0.75.
  marker.anchor_min.x = marker.anchor_max.x = percent;
  rootCanvas->Progressbar->SetRect(marker);
  ShowChests();
}

// Goes through the slots and not the chests, so slots left over from a book with another layout
// are hidden.
void AdvLevelSelectMgr::ShowChests() {
  AdvLevelSelectCanvas& map = *rootCanvas.get();
  auto book = ShownBook();
  for (size_t slot = 0; slot < map.chest_obj_list.size(); ++slot) {
    const auto chest = book ? ChestInSlot(*book, slot) : std::nullopt;
    SetShown(map.chest_obj_list[slot], chest.has_value());
    if (!chest) continue;
    const uint32_t achievement = book->m_uiStarBonus[*chest], needed = book->m_uiStarLimit[*chest];
    // Just one of three pictures shows. With 12 stars needed, 9 give the mask and 12 the chest to
    // claim, which gives way to the taken one after the claim.
    const bool is_earned = StarNum >= int32_t(needed), is_taken = is_earned && IsChestTaken(achievement);
    map.chest_obj_list[slot]->SetName(std::to_string(achievement));
    SetText(map.chestStarTextList[slot], std::to_string(needed));
    SetShown(map.Icon_chest_mask_list[slot], !is_earned);
    SetShown(map.Icon_chest_list[slot], is_earned && !is_taken);
    SetShown(map.Icon_chest_get_list[slot], is_taken);
    // The click area stays until the chest is taken, so an unearned chest can still be opened to
    // see its rewards.
    SetShown(map.Icon_chest_Click_Image_list[slot], !is_taken);
  }
}

void AdvLevelSelectMgr::ClickGetChest(int32_t slot) {
  auto book = ShownBook();
  if (auto chest = book ? ChestInSlot(*book, size_t(slot)) : std::nullopt)
    rootCanvas->AcitveGetPanel->ShowPanel(book->m_uiStarBonus[*chest]);
}

// The neighbour is found by id, one below here and one above in SetNextBookRed. If it has no row
// or is locked, the dot is hidden. The book passed in must not be null.
void AdvLevelSelectMgr::SetLastBookRed(RowRef<BookStaticData> temp) {
  SetShown(rootCanvas->LastRedPoint, HasChestToClaim(temp->m_uiID - 1));
}

void AdvLevelSelectMgr::SetNextBookRed(RowRef<BookStaticData> temp) {
  SetShown(rootCanvas->NextRedPoint, HasChestToClaim(temp->m_uiID + 1));
}

MEMBERS(ActiveGetPanel, Component, ActiveNum, pointLimitText, getBtnObj, undoneTipObj, listAwardItem, ShowPanel,
        OnGetAwardClick, CloseAwardTip)
