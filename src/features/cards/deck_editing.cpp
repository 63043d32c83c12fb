// UI_ScrollMgr: the cards and the name of the open deck.
#include "account/account_data.h"
#include "engine/world.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_mgr.h"
#include "foundation/debug_output.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/scroll_card_base.h"

// Counts down the pause that OnAddScrollDrop starts after a drop.
void UI_ScrollMgr::Update() {
  if (timer > 0) timer -= World::Current().clock.delta;
}

// A suggested group may exceed the deck's size but not the copies of one card. Whether the player
// owns a copy isn't asked here; HasCopyLeft does that.
bool UI_ScrollMgr::CheckCanAddScroll(uint32_t scrollId) const {
  return localScrollData.GetRealCount(scrollId) < kMostCopies &&
         (isGroupEditor || localScrollData.GetTotalCount() < kDeckSize);
}

// The limit counts by real id, ownership by exact id: with 2 owned and 1 in the deck another fits,
// unless a different version already takes the second place.
bool UI_ScrollMgr::HasCopyLeft(uint32_t scrollId) const {
  return localScrollData.GetRealCount(scrollId) < kMostCopies &&
         localScrollData.GetScrollCount(scrollId) < Player().GetScrollCount(scrollId);
}

bool UI_ScrollMgr::AddScroll(uint32_t scrollId) {
  if (!CheckCanAddScroll(scrollId)) return false;
  localScrollData.Add(scrollId);
  localScrollData.isChanged = true;
  SyncLocalScrollButtons();
  return true;
}

void UI_ScrollMgr::RemoveScroll(uint32_t scrollId) {
  // Or-ed in, so that a removal without effect doesn't erase the mark of an earlier edit.
  localScrollData.isChanged |= localScrollData.Remove(scrollId);
  SyncLocalScrollButtons();
}

void UI_ScrollMgr::OnAddScrollDrop() {
  constexpr float time_interval = 0.5f;
  const uint32_t id = rootCanvas->dragCard->GetScrollId();
  // An id of 0 means that the dragged card is empty. The pause keeps a drop that is reported twice
  // from adding two copies.
  if (id == 0 || timer > 0) return;
  AddScroll(id);
  timer = time_interval;
}

// Goes through the table's order and takes the copies that HasCopyLeft allows before the next
// card. The deck can stay short if the player owns too few usable cards. Marking the change and
// redrawing are left to the caller.
void UI_ScrollMgr::AutoFillLocalScrollSet() {
  LocalScrollData& deck = localScrollData;
  if (deck.GetTotalCount() > kDeckSize)
    DebugOutput::LogError("AutoFillLocalScrollSet Count error : " + std::to_string(deck.GetTotalCount()));
  for (const auto& entry : ScrollStaticDataSingleton::Instance()->scrollInfoListByOrder) {
    const uint32_t id = entry->scrollId;
    if (!IsCardUnlocked(*CardRow(id)) || (editType == eScrollEditType::Balance && IsBanned(id))) continue;
    while (deck.GetTotalCount() < kDeckSize && HasCopyLeft(id)) deck.Add(id);
  }
}

void UI_ScrollMgr::ChangeScrollSetName(std::string sName) {
  localScrollData.scrollName = std::move(sName);
  localScrollData.isChanged = true;
  SetText(rootCanvas->scrollCardPanelText, localScrollData.scrollName);
}

void UI_ScrollMgr::SyncLocalScrollButtons() {
  if (!rootCanvas) return;
  CardEntries& cards = localScrollData.curScrollList;
  SortCards(cards, CardOrder::CostAndColor);
  CardEntries rows = cards;
  // Copies that a suggested group wants and the player lacks get rows of their own: 2 wanted and 1
  // owned gives a row of 1. They stay out of the working copy, so they are neither counted nor
  // saved.
  for (const auto& wanted : groupScrollsList)
    if (uint32_t owned = Player().GetScrollCount(wanted->scrollId); owned < wanted->scrollNum)
      rows.push_back(CardEntry(wanted->scrollId, wanted->scrollNum - owned));
  SortCards(rows, CardOrder::CostAndColor);

  rootCanvas->_scrollButtonList.clear();
  FillRows<UI_ScrollButton>(*rootCanvas->scrollBtnBase, rows.size(), [&](UI_ScrollButton& row, size_t i) {
    row.UpdateScrollButton(rows[i]->scrollNum, CardRow(rows[i]->scrollId), true);
    SetShown(row.m_goRankTimeLimit, IsBanned(rows[i]->scrollId));
    // Compares the entries themselves, not their ids, as a card can have one row in the deck and
    // another for its missing copies.
    const bool is_missing = std::ranges::find(cards, rows[i]) == cards.end();
    row.grayControl->SetGray(is_missing);
    SetShown(row.objMissing, is_missing);
    rootCanvas->_scrollButtonList.push_back(&row);
  });
  SetText(rootCanvas->scrollCardPanelText, localScrollData.scrollName);
  SetText(rootCanvas->scrollCountText, Format("{0}/{1}", localScrollData.GetTotalCount(), kDeckSize));
  SetShown(rootCanvas->emptyDeckText, rows.empty());
  UpdateScrollCardPanel(false);
}
