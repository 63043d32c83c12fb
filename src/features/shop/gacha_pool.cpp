/*
 * Lists the cards that a pack can give, with the number of copies owned. InitScrolls() picks and
 * sorts the entries once, and UpdateScrollShow() draws the current page from that list. Turning a
 * page or a change in the player's items only draws again. While the view is enabled, dragging
 * cards is switched off for the whole collection.
 */
#include "features/shop/gacha_pool.h"

#include "account/account_data.h"
#include "account/game_event.h"
#include "features/cards/card_cell.h"
#include "features/cards/scroll_mgr.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/lists/pager.h"

namespace {

// The pack must be in the card's list, and the card's gain type must not be one of the three
// excluded ones.
bool IsDrawnFrom(const ScrollStaticData& card, uint32_t pack) {
  constexpr uint32_t never_drawn[] = {0, 99, 20000};
  return std::ranges::count(card.m_ListPack, pack) && !std::ranges::count(never_drawn, card.m_uiGainType);
}

// Cards that come more often stand first; then cost and colour decide.
auto PlaceOf(const Ref<Protocol::DBScrollInfo>& entry) {
  const ScrollStaticData& card = *CardRow(entry->scrollId);
  // Widening before the minus sign keeps the unsigned value from wrapping: 3 becomes -3 and stands
  // before 0. The ID comes last, so cards equal in all else still have a fixed order.
  return std::tuple(-int64_t(card.m_uiUp), card.m_uiMPCost, card.m_eColor, card.m_uiRarity, card.m_uiID);
}

}  // namespace

void UI_ShowGachaPoolCanvas::Awake() {
  // The counts on the cells come from the account, so they are refreshed here; the page stays the
  // same.
  GameEvent::Instance()->itemListener.Add(this, [this](const List<GameItemUpdate>&) { UpdateScrollShow(); });
}

void UI_ShowGachaPoolCanvas::InitScrolls(uint32_t packID) {
  m_ListScrollsInSpecificPack.clear();
  for (const auto& entry : ScrollStaticDataSingleton::Instance()->GetAllScrollsList())
    if (IsDrawnFrom(*CardRow(entry->scrollId), packID)) m_ListScrollsInSpecificPack.push_back(entry);
  // Pack 0 keeps the order of the table.
  if (packID != 0) std::ranges::sort(m_ListScrollsInSpecificPack, {}, PlaceOf);
  lastPackID = packID;
  currentPage = 0;
  object()->SetActive(true);
  UpdateScrollShow();
}

// Cards that stand here can't be dragged into a deck that is being edited below the shop.
void UI_ShowGachaPoolCanvas::OnEnable() {
  // The former setting is kept rather than assumed, so OnDisable() can put back exactly what was
  // there.
  m_could_drag = std::exchange(UI_ScrollMgr::Instance()->canDragScroll, false);
}
void UI_ShowGachaPoolCanvas::OnDisable() {
  if (auto collection = UI_ScrollMgr::Instance()) collection->canDragScroll = m_could_drag;
}

void UI_ShowGachaPoolCanvas::UpdateScrollShow() {
  const auto page = PageOf(m_ListScrollsInSpecificPack, currentPage, m_ListScrollShow.size());
  ShowFirst(m_ListScrollShow, page.size());
  for (size_t i = 0; i < page.size(); ++i) {
    const uint32_t card = page[i]->scrollId;
    m_ListScrollShow[i]->UpdateData(CardEntry(card, Player().GetScrollCount(card)), 0, 0, false, false, true,
                                    int32_t(lastPackID));
  }
  ShowPager(currentPage, PageCount(m_ListScrollsInSpecificPack.size(), m_ListScrollShow.size()), m_LeftButton,
            m_RightButton, m_PageText);
}

void UI_ShowGachaPoolCanvas::TurnPage(int32_t by) {
  currentPage += by;
  UpdateScrollShow();
}

void UI_ShowGachaPoolCanvas::OnExitClick() { object()->SetActive(false); }

MEMBERS(UI_ShowGachaPoolCanvas, Component, m_ListScrollShow, m_LeftButton, m_RightButton, m_PageText,
        m_ListScrollsInSpecificPack, lastPackID, currentPage, InitScrolls, UpdateScrollShow, TurnPage, OnExitClick)
