/*
 * Shows a hero's guide by turning the columns of his table row into three card entries, three
 * teammates or three counter cards. Show opens the screen and picks the first tab; OnToggleClick
 * remembers the tab, and ShowPanel fills it from the row of heroId. The same ShowPanel serves as
 * the screen's refill callback, so the remembered tab is the one filled again. The suitable cards
 * and the counters share one page class and differ only in the columns passed to it.
 */
#include "features/heroes/detail/guide_panel.h"

#include "account/account_data.h"
#include "engine/toggle.h"
#include "features/cards/card_lists.h"
#include "features/cards/scroll_details.h"
#include "features/heroes/detail/detail_canvas.h"
#include "features/heroes/detail/detail_panel.h"
#include "features/shop/buying/buy_scroll_pack_panel.h"
#include "features/shop/stock_show.h"
#include "foundation/language_text.h"
#include "tables/hero_guides.h"
#include "tables/heroes.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/icons/hero_icon_show.h"
#include "ui/items/scroll_card_base.h"

namespace {

// An id without a hero row, such as 0, hides the icon and empties the note, so nothing of an
// earlier hero stays behind. The canvas lists need an entry for each of the three mates.
void ShowTeammates(GuidePanelCanvas& screen, const std::array<GuideCardsPage::Entry, 3>& mates) {
  for (size_t i = 0; i < mates.size(); ++i) {
    const bool exists = bool(HeroRow(mates[i].id));
    SetShown(screen.heroIconList[i], exists);
    if (exists) screen.heroIconList[i]->Init(mates[i].id, nullptr, HeroIconLook::Plain);
    SetText(screen.heroDescTextList[i], exists ? LanguageText(mates[i].note) : "");
    SetText(screen.JobPositionList[i], HeroRoleName(mates[i].id));
  }
}

}  // namespace

void GuideCardsPage::Show(const std::array<Entry, 3>& cards, Entry pack) {
  auto goods = ShopStaticDataSingleton::Instance()->GetStaticData(pack.id);
  for (size_t i = 0; i < cards.size(); ++i) {
    // If the shop knows the pack, it takes the last place whatever the third card is: places 0 and
    // 1 show cards and place 2 shows the pack's note. Without a pack the third card is shown as
    // usual.
    const bool is_pack = goods && i + 1 == cards.size(), is_card = !is_pack && CardRow(cards[i].id);
    SetShown(cardList[i], is_card);
    if (is_card) cardList[i]->InitPlain(cards[i].id);
    SetText(cardDescList[i], is_pack ? LanguageText(pack.note) : is_card ? LanguageText(cards[i].note) : "");
    // The list of marks may be shorter than the cards or empty, hence the bounds test.
    if (i < getOjb.size()) SetShown(getOjb[i], is_card && Player().IsExistScroll(cards[i].id));
  }
  SetShown(cardPackage, bool(goods));
  if (goods) cardPackage->UpdateData({.shopData = goods});
}

// An index outside the card list means the pack. A negative one becomes huge in the cast and takes
// that branch too.
void GuideCardsPage::OnCardClick(int32_t index) {
  if (size_t(index) < cardList.size()) {
    // The id is read back from the cell, so this depends on Show having filled it.
    const uint32_t card = cardList[size_t(index)]->m_uiScrollId;
    UI_ScrollDetailsMgr::Instance()->Show(card, Player().GetScrollCount(card), true, false);
  } else {
    BuyScrollPackPanel::Instance()->ShowPanel(cardPackage->offer.shopData);
  }
}

void GuidePanelCanvas::OnToggleClick(int32_t index) { GuidePanelMgr::Instance()->OnToggleClick(index); }

// The guide is closed first, and then the details screen, if it is open, gets back the part that
// was hidden for the guide.
void GuidePanelCanvas::Hide() {
  GuidePanelMgr::Instance()->DestroyCanvas();
  if (auto& details = UI_DetailPanel::Instance()->rootCanvas) details->HideDetailPanel(false);
}

void GuidePanelMgr::Awake() { SetInstance(this, false); }
void GuidePanelMgr::DestroyCanvas() { rootCanvas.Close(); }

void GuidePanelMgr::Show(HeroRecord dbh) {
  auto guide = GuideStaticDataSingleton::Instance()->GetStaticData(dbh->heroId);
  if (!guide || !rootCanvas.Open(object())) return;
  // Set before the tab is chosen, because ShowPanel looks the guide up by this id. If there is no
  // guide, the previous id stays.
  heroId = dbh->heroId;
  // The counters tab is offered only if the third place has something to show, a pack or a card;
  // the first two cards alone do not bring it up.
  SetShown(rootCanvas->toggleList[kCounters], guide->m_uiCounterShopID != 0 || guide->m_uiCounterID3 != 0);
  OnToggleClick(kCards);
}

void GuidePanelMgr::OnToggleClick(int32_t index) {
  ShowOne(rootCanvas->subPanelList, size_t(index));
  // An index without a toggle stops here, so m_tab keeps the last valid tab for the refill.
  if (size_t(index) >= rootCanvas->toggleList.size()) return;
  rootCanvas->toggleList[size_t(index)]->SetOn(true);
  ShowPanel(m_tab = index);
}

// Dereferences the guide without a test: heroId has to be a hero with a guide, which Show checks
// before it sets the id.
void GuidePanelMgr::ShowPanel(int32_t index) {
  const GuideStaticData& guide = *GuideStaticDataSingleton::Instance()->GetStaticData(heroId);
  if (index == kCards)
    rootCanvas->cardsPage->Show({{{guide.m_uiCardID1, guide.m_sCardNote1},
                                  {guide.m_uiCardID2, guide.m_sCardNote2},
                                  {guide.m_uiCardID3, guide.m_sCardNote3}}},
                                {guide.m_uiShopID, guide.m_sShopNote});
  if (index == kTeammates)
    ShowTeammates(*rootCanvas.get(), {{{guide.m_uiTeammateID1, guide.m_sTeammateNote1},
                                       {guide.m_uiTeammateID2, guide.m_sTeammateNote2},
                                       {guide.m_uiTeammateID3, guide.m_sTeammateNote3}}});
  if (index == kCounters)
    rootCanvas->countersPage->Show({{{guide.m_uiCounterID1, guide.m_sCounterNote1},
                                     {guide.m_uiCounterID2, guide.m_sCounterNote2},
                                     {guide.m_uiCounterID3, guide.m_sCounterNote3}}},
                                   {guide.m_uiCounterShopID, guide.m_sCounterShopNote});
}

MEMBERS(GuideCardsPage, Component, cardList, cardDescList, getOjb, cardPackage, OnCardClick)
MEMBERS(GuidePanelCanvas, Component, toggleList, subPanelList, cardsPage, countersPage, heroIconList, heroDescTextList,
        JobPositionList, OnToggleClick, Hide)
MEMBERS(GuidePanelMgr, Component, rootCanvas, heroId, Show, OnToggleClick, DestroyCanvas, ShowPanel)
