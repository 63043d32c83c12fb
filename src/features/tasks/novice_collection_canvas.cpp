/*
 * Shows the entries of a newcomer's book and passes the player's clicks on. NoviceCollectionMgr
 * decides which book is shown and fills the widgets; the canvas keeps just the state of the view,
 * namely whether the selector is open, which card each slot holds and where the card panel's
 * button leads. Each entry works out its prize and claim state in Init and sends its own claim
 * request. Picking a book leads from NoviceBookChoice through the canvas to RefreshPanel.
 */
#include "features/tasks/novice_collection_canvas.h"

#include "dispatch/requests/task_requests.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "features/cards/card_lists.h"
#include "features/cards/scroll_details.h"
#include "features/cards/scroll_mgr.h"
#include "features/tasks/task_show.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/achievements.h"
#include "tables/decks.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/items/scroll_card_base.h"

// DeckData is stored first because IsScroll reads it, and UnitType is set before InitUnit, which
// picks the visible parts by it. An entry whose achievement row is missing gets empty texts.
void NoviceCollectionUnit::Init(RowRef<DeckCourseStaticData> entry) {
  DeckData = entry;
  auto achievement = AchievementStaticDataSingleton::Instance()->GetStaticData(entry->m_uiAchievementID);
  SetText(m_ToggleName, achievement ? LanguageText(achievement->m_strTitleText) : "");
  SetText(m_ToggleDetail, achievement ? LanguageText(achievement->m_strTaskText) : "");

  // A card prize is written as its name and number, such as "Name x3", on the card background. Any
  // other prize goes into the item cell.
  auto card = IsScroll() ? CardRow(entry->m_uiBonusID) : nullptr;
  SetShown(m_ToggleCardBackground, IsScroll());
  SetText(m_ToggleCardText, card ? Format("{0} x{1}", card->m_strDisplayName, entry->m_uiBonusNum) : "");
  const bool is_currency = entry->m_uiBonusType == DeckCourseStaticData::BonusType::Currency;
  const RewardList prize =
      IsScroll() ? RewardList() : RewardOfBonus(is_currency, entry->m_uiBonusID, entry->m_uiBonusNum);
  // RewardOfBonus may give nothing, so the cell is hidden then and prize[0] isn't touched.
  SetShown(m_ToggleItemShow, !prize.empty());
  if (!prize.empty()) m_ToggleItemShow->Init(prize[0].m_uId, std::to_string(prize[0].m_uCount), "");

  UnitType = NoviceCollectionMgr::StateOf(*entry);
  InitUnit();
}

// The three states exclude each other, so one of three parts shows: the received text for
// GetAwared, the not-yet text for NoComplate, or the claim button for Complated.
void NoviceCollectionUnit::InitUnit() {
  SetText(m_GetCardText, LanguageText(IsScroll() ? "ClientLang_107" : "ClientLang_108"));
  SetText(m_NoGetCardText, LanguageText("ClientLang_95"));
  SetShown(m_GetCardText, AchiComplate());
  SetShown(m_NoGetCardText, UnitType == NoviceCollectionUnitType::NoComplate);
  HideGetAwardButton(UnitType == NoviceCollectionUnitType::Complated);
}

void NoviceCollectionUnit::OnGetAwardClick() { TaskRequests::AchiGetReq(DeckData->m_uiAchievementID, false); }
// True shows the button and false hides it.
void NoviceCollectionUnit::HideGetAwardButton(bool show) { SetShown(m_ToggleGetItem, show); }
bool NoviceCollectionUnit::IsScroll() const {
  return DeckData->m_uiBonusType == DeckCourseStaticData::BonusType::Scroll;
}
// True once the prize has been claimed; a won level whose prize still waits gives false.
bool NoviceCollectionUnit::AchiComplate() const { return UnitType == NoviceCollectionUnitType::GetAwared; }

// Hands over its own object, whose place among its siblings tells ClickSelectIcon the book.
void NoviceBookChoice::OnClick() { object()->FindAbove<NoviceCollectionCanvas>()->ClickSelectIcon(object()); }

void NoviceCollectionCanvas::ShowPage(uint32_t book) { NoviceCollectionMgr::Instance()->RefreshPanel(book); }

void NoviceCollectionCanvas::ClickTitleIcon() {
  SelectPanelOpen = !SelectPanelOpen;
  SetShown(m_SelectPanel, SelectPanelOpen);
  ImageRotate();
}

void NoviceCollectionCanvas::ClickSelectIcon(Object* icon) {
  // Sibling 0 is book 1, so the choices must stand in book order with no other object before them
  // under their parent.
  ShowPage(uint32_t(icon->SiblingIndex()) + 1);
  // ClickTitleIcon toggles, so without the check a closed selector would open here.
  if (SelectPanelOpen) ClickTitleIcon();
}

void NoviceCollectionCanvas::ImageRotate() { m_Arrow->SetLocalAngles({0, 0, SelectPanelOpen ? -90.0f : 0.0f}); }

// The order matters for book 1. If the first call opens the card panel with a close button, the
// second replaces the button's text and target.
void NoviceCollectionCanvas::ClickSmallPic() {
  NoviceCollectionMgr& books = *NoviceCollectionMgr::Instance();
  books.ClickSmallPic();
  books.CheckSpecialDackCourse(books.m_uiCurBookID);
}

void NoviceCollectionCanvas::ShowCardPanel(std::string_view button_text, bool leads_to_cards) {
  // Kept until the button is clicked, when ClickCardPanelButton reads it to decide whether to open
  // the card screen.
  m_leadsToCards = leads_to_cards;
  SetText(m_CardPanelButtonText, button_text);
  SetShown(m_CardPanel, true);
}

// A negative slot becomes a huge size_t and fails the range check. InitTipsPanel stores id 0 for
// slots without a card and hides them.
void NoviceCollectionCanvas::ClickCardDetail(int32_t slot) {
  if (size_t(slot) < ScrollIdList.size())
    UI_ScrollDetailsMgr::Instance()->Show(ScrollIdList[size_t(slot)], 1, false, false);
}

void NoviceCollectionCanvas::ClickCardPanelButton() {
  SetShown(m_CardPanel, false);
  if (m_leadsToCards) UI_ScrollMgr::Instance()->Show(false);
}

void NoviceCollectionCanvas::Destory() { NoviceCollectionMgr::Instance()->DestroyCanvas(); }

MEMBERS(NoviceCollectionUnit, Component, m_ToggleName, m_ToggleDetail, m_ToggleCardText, m_GetCardText, m_NoGetCardText,
        m_ToggleCardBackground, m_ToggleGetItem, m_ToggleItemShow, DeckData, UnitType, Init, InitUnit, OnGetAwardClick,
        HideGetAwardButton, IsScroll, AchiComplate)
MEMBERS(NoviceBookChoice, Component, icon, titleText, redPoint, OnClick)
MEMBERS(NoviceCollectionCanvas, Component, ownPage, gameCommonUnit, m_NoviceCollectionUnitList, m_BigImage,
        m_SmallImage, m_imgTitleIcon, m_Progressbar, bookTitleText, bookDesText, ProgressText, m_goProgressBar,
        m_TitleTypeIconList, m_TitleTypeIconDownList, m_SelectPanel, m_Arrow, otherBookRedPoint, SelectPanelOpen,
        m_CardPanel, m_CardPanelTitle, m_CardPanelDes, m_CardPanelButtonText, CardContentList, ScrollIdList, ShowPage,
        ClickTitleIcon, ClickSelectIcon, ImageRotate, ClickSmallPic, ClickCardDetail, ClickCardPanelButton, Destory)
