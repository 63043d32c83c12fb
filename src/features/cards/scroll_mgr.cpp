/*
 * Runs the deck editor: it opens the screen for a mode, builds the card grid and keeps the working
 * copy within what the player owns. Cards pass through three lists: `allScrollsList` has all cards
 * with their owned counts, `tempScrolls` those that pass the tab, cost and colour, and
 * `currentScrolls` those that also match a search. UpdateScrollCardPanel draws one page of the
 * last list, so a change to an earlier list shows only after the later steps have run again.
 * Filtering and drawing read the canvas and need it open.
 */
#include "features/cards/scroll_mgr.h"

#include "account/account_data.h"
#include "boot/loading/loading_mgr.h"
#include "features/cards/card_cell.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_panels.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "features/shared/tutorial_video.h"
#include "features/team_select/team_select_mgr.h"
#include "foundation/language_text.h"
#include "lobby/ui_lobby_event.h"
#include "tables/scrolls.h"
#include "ui/fill.h"
#include "ui/items/scroll_card_base.h"
#include "ui/lists/pager.h"

namespace {

// The first admits any value in a filter; the second is the top cost choice, which also takes all
// dearer cards.
constexpr int32_t kAnyValue = -1, kHighestCost = 7;

bool IsOnTab(eScrollTabType tab, const ScrollStaticData& card, uint32_t owned) {
  switch (tab) {
    case eScrollTabType::Have:
      return owned > 0;
    case eScrollTabType::Unlock:
      return IsCardUnlocked(card);
    case eScrollTabType::NotHave:
      return owned == 0;
    default:
      return tab == eScrollTabType::All;
  }
}

// An empty choice admits nothing, so a filter that is off must hold `kAnyValue`.
bool Admits(const List<int32_t>& chosen, int32_t value) {
  return std::ranges::any_of(chosen, [value](int32_t one) { return one == value || one == kAnyValue; });
}

// A word that finds cards by one of their properties.
struct SearchWord {
  const char* text_id;
  std::variant<uint32_t, eStateType, eDamageType> property;  // a number is a rarity

  bool Finds(const ScrollStaticData& card) const {
    if (auto rarity = std::get_if<uint32_t>(&property)) return card.m_uiRarity == *rarity;
    if (auto damage = std::get_if<eDamageType>(&property)) return card.m_eDamageType == *damage;
    return std::ranges::count(card.m_ListStateType, std::get<eStateType>(property)) > 0;
  }
};

// The number must be unsigned to become a rarity in the variant. The last two words share a
// property, so either text finds the same cards.
constexpr SearchWord kSearchWords[] = {
    {"ScriptText069", 1u},
    {"ScriptText070", 2u},
    {"ScriptText071", 3u},
    {"ScriptText072", 4u},
    {"ScriptText073", eStateType::Counter},
    {"ScriptText074", eStateType::Poison},
    {"ScriptText075", eStateType::Freeze},
    {"ScriptText076", eStateType::Confine},
    {"ScriptText077", eStateType::Assist},
    {"ScriptText078", eStateType::Silence},
    {"ScriptText079", eStateType::Blow},
    {"ScriptText080", eStateType::Armor},
    {"ScriptText081", eDamageType::Real},
    {"ScriptText082", eStateType::Immortal},
    {"ScriptText083", eStateType::Divine},
    {"ScriptText084", eStateType::Confuse},
    {"ScriptText085", eStateType::Taunt},
    {"ScriptText086", eStateType::Invisible},
    {"ScriptText087", eStateType::MagicPower},
    {"ScriptText088", eStateType::MagicPower},
};

}  // namespace

void UI_ScrollMgr::Awake() { SetInstance(this, false); }

void UI_ScrollMgr::Show(bool refresh) { Open(eScrollEditType::None, refresh); }
void UI_ScrollMgr::ShowEditModel(eScrollEditType type, bool refresh) { Open(type, refresh); }
void UI_ScrollMgr::ShowRankTimeLimitModel(bool refresh) { Open(eScrollEditType::Rank, refresh); }

void UI_ScrollMgr::Open(eScrollEditType type, bool refresh) {
  const bool is_for_mode = type == eScrollEditType::Challenge || type == eScrollEditType::Balance;
  // Unsaved cards are kept by raising the open screen instead of loading it again. Challenge and
  // Balance do not take this way, as they need Load to set up their own mode.
  if (rootCanvas && HasUnsavedCards() && !is_for_mode) {
    editType = type;
    rootCanvas.Raise();
    return SyncLocalScrollButtons();
  }
  LeaveDeck([this, type, refresh] { Load(type, refresh); });
}

// The owned counts are updated before Init, whose filter reads them. `was_open` has to be read
// before Open, or it could not tell a new screen from a reload, and the tutorial is meant for a
// new one.
void UI_ScrollMgr::Load(eScrollEditType type, bool refresh) {
  editType = type;
  editModel = type == eScrollEditType::Challenge || type == eScrollEditType::Balance;
  DropLocalDeck();
  ForgetGroupHeroes();
  UpdateAllScrollsList();
  const bool was_open = rootCanvas.IsOpen();
  if (!rootCanvas.Open(object())) return;
  Init(refresh);
  if (auto lobby = UI_LobbyEvent::Instance(); lobby && lobby->m_AutoRem && !editModel)
    rootCanvas->scrollEvent->OnCheckGroupClick();
  else if (!was_open)
    rootCanvas->tutorialVideo->OfferOnce();
}

// ShowMainButtons comes first because it clears `canDragScroll`, which decides whether the grid
// drawn by ResetFilter shows copies in the deck.
void UI_ScrollMgr::Init(bool refresh) {
  rootCanvas->scrollEvent->ShowMainButtons();
  UpdateScrollSetButtons(false);
  ResetFilter(refresh);
  if (auto loading = LoadingMgr::Instance()) loading->Hide();
}

void UI_ScrollMgr::DestroyCanvas() {
  if (!rootCanvas) return;
  // The panels are reached through the canvas, so they must close before it does.
  rootCanvas->scrollEvent->ClosePanels();
  rootCanvas.Close();
  canDragScroll = onDragScroll = false;
}

// Takes copies out of the deck until it holds no more than the account: two in the deck and one
// owned means one Remove. The loop walks a copy of the list, as Remove may erase the entry from
// the real one. That copy shares its entries with the list, so `card->scrollNum` falls with each
// Remove and the inner loop ends.
void UI_ScrollMgr::OnCardsChanged() {
  UpdateAllScrollsList();
  // The server spares only the copies of saved decks.
  for (const auto& card : CardEntries(localScrollData.curScrollList))
    while (card->scrollNum > Player().GetScrollCount(card->scrollId))
      localScrollData.isChanged |= localScrollData.Remove(card->scrollId);
  rootCanvas->scrollEvent->Refresh();
}

// Only Balance and Rank have bans, each asked from its own manager; any other type bans nothing.
bool UI_ScrollMgr::IsBanned(uint32_t scrollId) const {
  if (editType == eScrollEditType::Balance) return BalanceGameMgr::Instance()->CheckBanScroll(scrollId);
  return editType == eScrollEditType::Rank && UI_TeamSelectMgr::Instance()->CheckBanScroll(scrollId);
}

void UI_ScrollMgr::ShowCardEffect(bool show) {
  if (!rootCanvas) return;
  for (UI_ScrollShow* cell : rootCanvas->object()->AllBelow<UI_ScrollShow>()) SetShown(cell->scb->objEfferc, show);
}

void UI_ScrollMgr::UpdateAllScrollsList() {
  allScrollsList = ScrollStaticDataSingleton::Instance()->GetAllScrollsList();
  // Cards that the player lacks stay in the list with a count of 0, which the NotHave tab relies
  // on.
  for (auto& entry : allScrollsList) entry->scrollNum = Player().GetScrollCount(entry->scrollId);
}

void UI_ScrollMgr::Filter(const List<int32_t>& cost, const List<int32_t>& color) {
  tempScrolls.clear();
  for (const auto& entry : allScrollsList) {
    // The row is used unchecked, so `allScrollsList` must hold only ids that have one.
    const ScrollStaticData& card = *CardRow(entry->scrollId);
    if (IsOnTab(rootCanvas->scrollTabType, card, entry->scrollNum) &&
        Admits(cost, std::min(int32_t(card.m_uiMPCost), kHighestCost)) && Admits(color, int32_t(card.m_eColor)))
      tempScrolls.push_back(entry);
  }
  SortCards(tempScrolls, CardOrder::CostAndColor);
  // `tempScrolls` stays as the base for searches, and any earlier search result is overwritten
  // here.
  currentScrolls = tempScrolls;
  rootCanvas->scrollEvent->ShowTab();
}

// With `refresh` the player stays on the current page, as far as it still exists; without it the
// grid starts at the first.
void UI_ScrollMgr::ResetFilter(bool refresh) {
  ScrollFilterPanelMgr::Instance()->ResetFilter();
  Filter({kAnyValue}, {kAnyValue});
  if (!refresh) currentPage = 0;
  UpdateScrollCardPanel(refresh);
}

void UI_ScrollMgr::MixFilteScrollByCategory(const List<int32_t>& cost, const List<int32_t>& color) {
  Filter(cost, color);
  ShowFirstPage();
}

void UI_ScrollMgr::FilteScrollCard(std::string keyword) {
  // Only the text before the first space is searched: "ice storm" looks for "ice". Without a space
  // the whole keyword is kept.
  keyword = keyword.substr(0, keyword.find(' '));
  auto word = std::ranges::find_if(kSearchWords,
                                   [&](const SearchWord& known) { return LanguageText(known.text_id) == keyword; });
  // Starting from the filtered cards again lets a new search replace the last one instead of
  // narrowing it.
  currentScrolls = tempScrolls;
  // A card stays if the known word finds it, or if its name or description contains the keyword.
  std::erase_if(currentScrolls, [&](const auto& entry) {
    const ScrollStaticData& card = *CardRow(entry->scrollId);
    return !(word != std::end(kSearchWords) && word->Finds(card)) &&
           card.m_strDisplayName.find(keyword) == std::string::npos && card.m_strDes.find(keyword) == std::string::npos;
  });
  ShowFirstPage();
}

void UI_ScrollMgr::ShowFirstPage() {
  currentPage = 0;
  UpdateScrollCardPanel(true);
}

void UI_ScrollMgr::UpdateScrollCardPanel(bool filter) {
  const auto& cells = rootCanvas->_scrollShowList;
  totalPageCount = PageCount(currentScrolls.size(), cells.size());
  // The list may have become shorter and the arrows step without a limit, so the page is clamped
  // before it is cut out.
  currentPage = ClampPage(currentPage, totalPageCount);
  const auto page = PageOf(currentScrolls, currentPage, cells.size());
  ShowEach(cells, page, [&](UI_ScrollShow& cell, const auto& card, size_t) {
    const uint32_t id = card->scrollId;
    // While the list of decks shows, no deck is being edited, so both counts are given as 0.
    cell.UpdateData(card, canDragScroll ? localScrollData.GetScrollCount(id) : 0,
                    canDragScroll ? localScrollData.GetRealCount(id) : 0, false, filter);
    SetShown(cell.objEdit, IsBanned(id));
    // A banned card is marked in Rank as well, but only Balance stops it from being dragged here.
    if (editType == eScrollEditType::Balance && IsBanned(id)) cell.canDrag = false;
  });
  const UI_ScrollEvent& controls = *rootCanvas->scrollEvent;
  ShowPager(currentPage, totalPageCount, controls.leftButton, controls.rightButton, rootCanvas->scrollPageText);
  SetShown(rootCanvas->noCardsText, page.empty());
  SetText(rootCanvas->dustCount, std::to_string(Player().RoleInfo->dust));
}

MEMBERS(UI_ScrollMgr, Component, rootCanvas, currentPage, totalPageCount, allScrollsList, tempScrolls, currentScrolls,
        editModel, editType, canDragScroll, onDragScroll, timer, isGroupEditor, groupScrollsList, deleteSetIndex,
        heroUseIds, canUseHeros, Show, ShowEditModel, ShowRankTimeLimitModel, DestroyCanvas, ShowCardEffect,
        UpdateAllScrollsList, ResetFilter, UpdateScrollCardPanel, MixFilteScrollByCategory, FilteScrollCard,
        CheckCanAddScroll, AddScroll, RemoveScroll, OnAddScrollDrop, AutoFillLocalScrollSet, ChangeScrollSetName,
        SyncLocalScrollButtons, UpdateScrollSetButtons, LoadDeck, CreateScrollSet, CreateScrollSetByGroup, OnScrollSave,
        SaveEditScrollCards, DeleteScrollSet, OnScrollSetUpdated, CheckUseHeros, CheckScrollSetToLimit,
        CheckScrollSetInDeck, Init)
