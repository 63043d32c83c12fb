/*
 * Shows a card's free copies and locks and lets it be dragged into the open deck. UpdateData comes
 * first: it works out the limits, draws them and leaves the result in canDrag for OnBeginDrag. The
 * drag's state belongs to the deck editor: OnBeginDrag raises its onDragScroll, OnDrag moves its
 * one dragCard while the flag is up, and OnEndDrag lowers it and hides that card.
 */
#include "features/cards/card_cell.h"

#include "account/account_data.h"
#include "boot/audio/audio_helper.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_details.h"
#include "features/cards/scroll_mgr.h"
#include "foundation/language_text.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"
#include "ui/pointer/follow_pointer.h"

void UI_ScrollShow::UpdateData(Ref<Protocol::DBScrollInfo> dbsi, uint32_t usedCount, uint32_t realUesdCount,
                               bool isInGroup, bool filter, bool bLoadThumnail, int32_t packID) {
  auto card = CardRow(dbsi->scrollId);
  // An id without a row leaves the cell with its former contents.
  if (!card) return;
  currentDbsi = std::move(dbsi);
  this->isInGroup = isInGroup;
  bCurLoadThumnail = bLoadThumnail;
  // The min keeps the unsigned difference from wrapping: 1 copy with 2 used gives 0 free, not
  // 4294967295.
  const uint32_t id = card->m_uiID, copies = currentDbsi->scrollNum, free = copies - std::min(copies, usedCount);
  const bool is_at_limit = realUesdCount >= kMostCopies, is_unlocked = IsCardUnlocked(*card);

  scb->Init(id, true, 0, {}, ScrollCardBase::kOwnCost, filter, bLoadThumnail);
  scb->ShowMask(id);
  SetShown(lockObj, copies > 0 && is_at_limit);
  // The limit goes first: with 2 copies, both in the deck, lockObj shows and this mark doesn't.
  // Without copies neither shows.
  SetShown(notEnoughObj, copies > 0 && !is_at_limit && free == 0);
  SetText(countText, copies > 0 ? std::to_string(free) : "");
  if (countText) SetShown(countText->object()->parent(), free > 0);
  SetShown(lockLvObj, !is_unlocked);
  if (!is_unlocked) SetText(lockLvText, LanguageText(isInGroup ? "ScriptText093" : "ScriptText092", card->m_uiNeedLv));
  SetShown(newIcon, Player().ScrollIsNew(id));
  SetShown(m_ProbabilityImage, packID != 0 && card->m_uiUp == 1);
  // Whoever shows this mark has to do so after UpdateData, which hides it.
  SetShown(objEdit, false);
  // Asks for the player's own count, since in a group the entry holds the copies that the group
  // uses.
  const bool is_missing = Player().GetScrollCount(id) == 0;
  SetShown(objMissing, is_missing);
  if (grayControl) grayControl->SetGray(is_missing, scb->grayRecoverDataList);
  canDrag = !is_at_limit && is_unlocked && free > 0;
}

Ref<Protocol::DBScrollInfo> UI_ScrollShow::GetCurrentDBSI() const { return currentDbsi; }

void UI_ScrollShow::OnPointerClick(const PointerEvent&) {
  if (!currentDbsi) return;
  const uint32_t id = currentDbsi->scrollId;
  AudioHelper::Instance()->BtnConfirm();
  while (Player().ScrollIsNew(id)) Player().RemoveScrollNew(id);  // each gain has marked it
  SetShown(newIcon, false);
  UI_ScrollDetailsMgr::Instance()->Show(id, Player().GetScrollCount(id), true, bCurLoadThumnail);
}

void UI_ScrollShow::OnBeginDrag(const PointerEvent&) {
  UI_ScrollMgr& editor = *UI_ScrollMgr::Instance();
  if (!editor.rootCanvas || !editor.canDragScroll || editor.onDragScroll || !canDrag) return;
  // For the same reason canDrag isn't enough in a group: the editor compares with what the player
  // owns.
  if (isInGroup && !editor.HasCopyLeft(currentDbsi->scrollId)) return;
  editor.rootCanvas->dragCard->InitPlain(currentDbsi->scrollId);
  editor.onDragScroll = true;
}

void UI_ScrollShow::OnDrag(const PointerEvent& event) {
  UI_ScrollMgr& editor = *UI_ScrollMgr::Instance();
  if (editor.onDragScroll) FollowPointer(*editor.rootCanvas->dragCard->object(), event);
}

void UI_ScrollShow::OnEndDrag(const PointerEvent&) {
  UI_ScrollMgr& editor = *UI_ScrollMgr::Instance();
  // A drag that OnBeginDrag refused has left the flag down, and then nothing is hidden.
  if (std::exchange(editor.onDragScroll, false)) SetShown(editor.rootCanvas->dragCard, false);
}

MEMBERS(UI_ScrollShow, Component, lockObj, notEnoughObj, countText, txtX, scb, canDrag, newIcon, lockLvObj, lockLvText,
        grayControl, objMissing, m_ProbabilityImage, objEdit, currentDbsi, isInGroup, bCurLoadThumnail, UpdateData,
        GetCurrentDBSI, OnPointerClick, OnBeginDrag, OnDrag, OnEndDrag)
