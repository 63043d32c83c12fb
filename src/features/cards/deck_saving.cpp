// UI_ScrollMgr: the list of decks, and the way of a deck from the server into the working copy and back.
#include "account/account_data.h"
#include "dispatch/requests/deck_requests.h"
#include "features/cards/deck_rows.h"
#include "features/cards/scroll_canvas.h"
#include "features/cards/scroll_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "net/protocol/challenge.h"
#include "net/protocol/mode.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

// One id for each copy. The role may lack the mode's data, which gives an empty list.
List<uint32_t> UI_ScrollMgr::ModeDeck() const {
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  if (editType == eScrollEditType::Balance)
    return role.balance_match_info ? role.balance_match_info->selectScrolls : List<uint32_t>();
  return role.challenge_info && role.challenge_info->baseinfo ? role.challenge_info->baseinfo->selectedScrolls
                                                              : List<uint32_t>();
}

std::string UI_ScrollMgr::ModeDeckName() const {
  return LanguageText(editType == eScrollEditType::Balance ? "ClientLang_46" : "ClientLang_45");
}

// The position matters only for ordinary decks. A mode has one deck and shows its rarest card, or
// the title card of position 0 if none is found.
RowRef<ScrollStaticData> UI_ScrollMgr::TitleCard(int32_t position) const {
  if (!editModel) return Player().GetTitleSSD(position);
  auto rarest = RarestCard(ModeDeck());
  return rarest ? rarest : Player().GetTitleSSD(0);
}

// With `hasNew` one more button follows the stored decks, for the deck that isn't saved yet: 3
// decks show 4 buttons, and the last one is numbered 3.
void UI_ScrollMgr::UpdateScrollSetButtons(bool hasNew) {
  if (!rootCanvas) return;
  const auto& buttons = rootCanvas->_scrollSetButtonList;
  // A mode's deck has no delete button.
  ShowFirst(rootCanvas->deleteButtons, editModel ? 0 : buttons.size());
  if (editModel) {
    ShowFirst(buttons, 1);
    return buttons[0]->Show(ModeDeckName(), TitleCard(0));
  }
  const auto& decks = PlayerDecks();
  ShowFirst(buttons, decks.size() + hasNew);
  // There can be more decks than buttons, so the shorter list sets the end.
  for (size_t i = 0; i < std::min(decks.size(), buttons.size()); ++i) {
    buttons[i]->Show(decks[i]->name, TitleCard(int32_t(i)));
    SetShown(buttons[i]->m_goRankTimeLimit,
             std::ranges::any_of(decks[i]->scrolls, [this](const auto& card) { return IsBanned(card->scrollId); }));
  }
  if (hasNew && decks.size() < buttons.size())
    buttons[decks.size()]->Show(LanguageText("ScriptText090") + std::to_string(decks.size()), nullptr);
}

// Leaves the group's heroes alone, so that they outlast OnScrollSetUpdated and are still there for
// CheckUseHeros. LoadDeck and CreateScrollSet forget them on their own.
void UI_ScrollMgr::DropLocalDeck() {
  localScrollData.Clear();
  isGroupEditor = false;
  groupScrollsList.clear();
}

// Replaces the working copy. The position counts from 0 and must lie within PlayerDecks; a mode
// ignores it.
void UI_ScrollMgr::LoadDeck(int32_t position) {
  DropLocalDeck();
  ForgetGroupHeroes();
  LocalScrollData& local = localScrollData;
  if (editModel) {
    const List<uint32_t> stored = ModeDeck();
    local.scrollName = ModeDeckName();
    local.currentScrollSetIndex = 1;
    // A Balance deck with nothing stored starts as changed, so that SaveEditScrollCards sends it.
    local.isNew = local.isChanged = editType == eScrollEditType::Balance && stored.empty();
    // Leaving banned cards out can make the deck too short, and OnScrollSave then offers to fill
    // it.
    for (uint32_t id : stored)
      if (!IsBanned(id)) local.Add(id);
  } else {
    const Protocol::DBScrollSetInfo& deck = *PlayerDecks()[size_t(position)];
    local.scrollName = deck.name;
    local.currentScrollSetIndex = deck.id;
    for (const auto& card : deck.scrolls) local.Add(card->scrollId, card->scrollNum);
  }
}

void UI_ScrollMgr::StartNewDeck(std::string name) {
  DropLocalDeck();
  // The server doesn't know this deck yet; isNew makes SendLocalDeck ask for Create instead of
  // Update.
  localScrollData.isNew = localScrollData.isChanged = true;
  localScrollData.scrollName = std::move(name);
}

void UI_ScrollMgr::CreateScrollSet() {
  ForgetGroupHeroes();
  StartNewDeck(LanguageText("ScriptText089") + std::to_string(PlayerDecks().size()));
  UpdateScrollSetButtons(true);
  rootCanvas->scrollEvent->ShowScrollSetButtons(true, 0);
}

// Makes a deck of a suggested group. The first list goes into the working copy. With `isToLimit`
// the deck is saved at once; otherwise it opens for editing, and the second list appears only as
// rows of missing cards.
void UI_ScrollMgr::CreateScrollSetByGroup(std::string groupName, bool isToLimit, const CardEntries& listVaildInfo,
                                          const CardEntries& listInvaildInfo) {
  if (!rootCanvas) {
    // A mode may still be set from the last visit; without this the group would be handled as that
    // mode's deck.
    editModel = false;
    editType = eScrollEditType::None;
    if (!isToLimit) Show(false);
  }
  StartNewDeck(std::move(groupName));
  for (const auto& card : listVaildInfo) localScrollData.Add(card->scrollId, card->scrollNum);
  if (isToLimit) {
    SyncLocalScrollButtons();  // the rows of an empty new deck may be open
    return OnScrollSave();
  }
  isGroupEditor = true;
  // SyncLocalScrollButtons subtracts the owned copies again, so they are added here: 1 owned and 1
  // missing makes 2 wanted and a row of 1. When the player gains that copy, the row goes.
  for (const auto& missing : listInvaildInfo)
    groupScrollsList.push_back(
        CardEntry(missing->scrollId, Player().GetScrollCount(missing->scrollId) + missing->scrollNum));
  SetShown(rootCanvas->objBackBtn, false);
  UpdateScrollSetButtons(true);
  rootCanvas->scrollEvent->ShowScrollSetButtons(true, 0);
}

// A valid deck is sent if it has changed and merely closed if not. One with too many cards is
// refused with a hint, and for a short one the player is asked before it is filled and sent.
void UI_ScrollMgr::OnScrollSave() {
  constexpr int fill_box = 202;
  if (editModel) DebugOutput::Log(Format("OnScrollEditSave = {0}", localScrollData.isChanged));
  // A deck also falls short when the balance rule has banned one of its cards.
  if (localScrollData.IsValid()) return localScrollData.isChanged ? SendLocalDeck() : OnScrollSetUpdated();
  if (localScrollData.GetTotalCount() > kDeckSize) return ShowHint("ScriptText091");
  // The answer may come after this object is gone, so the callback keeps a Live and tests it.
  MessageBoxMgr::Instance()->Show(fill_box, [self = Live<UI_ScrollMgr>(this)] {
    if (!self) return;
    self->AutoFillLocalScrollSet();
    // AutoFillLocalScrollSet doesn't mark the change, and SaveEditScrollCards sends nothing
    // without the mark.
    self->localScrollData.isChanged = true;
    self->SyncLocalScrollButtons();
    self->SendLocalDeck();
  });
}

// A mode's deck stays in the working copy, as its list of decks returns before the answer.
void UI_ScrollMgr::SendLocalDeck() {
  if (editModel) {
    SaveEditScrollCards();
    if (!rootCanvas) return;
    rootCanvas->scrollEvent->ShowMainButtons();
    return UpdateScrollCardPanel(false);
  }
  auto deck = New<Protocol::DBScrollSetInfo>();
  deck->name = localScrollData.scrollName;
  // The request gets entries of its own, so later edits of the working copy don't reach it.
  for (const auto& card : localScrollData.curScrollList)
    deck->scrolls.push_back(CardEntry(card->scrollId, card->scrollNum));
  DeckRequests::SendScrollSetInfo(localScrollData.isNew ? Protocol::Create : Protocol::Update, deck,
                                  localScrollData.currentScrollSetIndex);
}

void UI_ScrollMgr::SaveEditScrollCards() {
  // The mark falls with the sending, so that LeaveDeck after a save doesn't send the same deck
  // again.
  if (!std::exchange(localScrollData.isChanged, false)) return;
  List<uint32_t> ids = FlattenCards(localScrollData.curScrollList);
  if (editType == eScrollEditType::Balance)
    DeckRequests::SendEditBalanceMatchReq({}, ids, DeckRequests::kBalanceScrolls);
  else if (editType == eScrollEditType::Challenge)
    DeckRequests::ChallengeBattleEditScrollReq(ids);
}

// The login has brought the decks: what was sent may have been done.
void UI_ScrollMgr::OnAnswerLost() {
  if (!rootCanvas || editModel) return;
  const LocalScrollData& local = localScrollData;
  // Sorted ids make the order of the entries irrelevant: 7, 3, 7 and 3, 7, 7 count as the same
  // deck.
  const auto cards_in = [](const CardEntries& entries) {
    List<uint32_t> cards = FlattenCards(entries);
    std::ranges::sort(cards);
    return cards;
  };
  const List<uint32_t> cards = cards_in(local.curScrollList);
  // A stored deck counts as deleted until one with its id turns up; a new one can't have been
  // deleted.
  bool is_saved = false, is_deleted = !local.isNew;
  for (const auto& deck : PlayerDecks()) {
    // Compared by name and cards, as a new deck has no id of the server to look for.
    is_saved |= deck->name == local.scrollName && cards_in(deck->scrolls) == cards;
    is_deleted &= deck->id != local.currentScrollSetIndex;
  }
  // If neither is true the working copy stays open, and the player can save it again.
  if (is_saved || is_deleted) OnScrollSetUpdated();
}

// Ends the editing and returns to the list of decks. The working copy is thrown away, so this
// serves after a save as well as for discarding.
void UI_ScrollMgr::OnScrollSetUpdated() {
  DropLocalDeck();
  if (!rootCanvas) return;
  rootCanvas->scrollEvent->ShowMainButtons();
  UpdateScrollSetButtons(false);
  UpdateScrollCardPanel(false);
}

bool UI_ScrollMgr::HasUnsavedCards() const {
  const bool is_open = rootCanvas && rootCanvas->scrollEvent->scrollBtnListPanel->IsActiveSelf();
  // A new deck without cards can go without a question, but a stored deck that was emptied can't.
  const bool is_begun = !localScrollData.isNew || !localScrollData.curScrollList.empty();
  return is_open && !editModel && localScrollData.isChanged && is_begun;
}

// Runs `leave` at once if nothing would be lost, otherwise only when the box calls back. A mode's
// changes are sent without asking.
void UI_ScrollMgr::LeaveDeck(std::function<void()> leave) {
  constexpr int unsaved_box = 204;
  if (rootCanvas && editModel) SaveEditScrollCards();
  if (!HasUnsavedCards()) return leave();
  MessageBoxMgr::Instance()->Show(unsaved_box, [self = Live<UI_ScrollMgr>(this), leave] {
    if (!self) return;
    self->OnScrollSetUpdated();
    leave();
  });
}

// Puts the heroes of a group into the team at position 1 and ties it to the given deck. An
// existing team is updated under its old name, a lacking one is created. Heroes and hint serve
// once and are then forgotten.
void UI_ScrollMgr::CheckUseHeros(uint32_t scrollSetIndex) {
  constexpr int32_t position = 1;
  if (canUseHeros) {
    auto stored = Player().GetTeamInfo(position);
    auto team = New<Protocol::DBTeamInfo>();
    if (stored) team->name = stored->name;
    team->heros = heroUseIds;
    team->scrollSetIndex = scrollSetIndex;
    DeckRequests::SendOpTeamInfoReq(stored ? Protocol::Update : Protocol::Create, position, team);
  }
  if (!savedHint.empty()) HintMgr::Instance()->ShowDebug(savedHint);
  ForgetGroupHeroes();
}

void UI_ScrollMgr::ForgetGroupHeroes() {
  heroUseIds.clear();
  savedHint.clear();
  canUseHeros = false;
}

void UI_ScrollMgr::DeleteScrollSet() {
  // An index of 0 stands for the open deck. A new one exists only in the working copy, so dropping
  // that is enough and no request is sent.
  if (deleteSetIndex == 0 && localScrollData.isNew) return OnScrollSetUpdated();
  if (deleteSetIndex == 0) deleteSetIndex = localScrollData.currentScrollSetIndex;
  DeckRequests::SendScrollSetInfo(Protocol::Delete, nullptr, deleteSetIndex);
}

// Also shows the hint when the list is full, so it suits the moment when the player asks for
// another deck.
bool UI_ScrollMgr::CheckScrollSetToLimit() const {
  const bool is_full = PlayerDecks().size() >= kMostDecks;
  if (is_full) ShowHint("decknote07");
  return is_full;
}

// One deck alone must hold the copies: with 2 asked for, 1 in each of two decks isn't enough.
bool UI_ScrollMgr::CheckScrollSetInDeck(const Protocol::DBScrollInfo& scroll) {
  return std::ranges::any_of(PlayerDecks(), [&](const auto& deck) {
    auto entry = FindEntry(deck->scrolls, scroll.scrollId);
    return entry && entry->scrollNum >= scroll.scrollNum;
  });
}
