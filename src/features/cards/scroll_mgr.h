// The collection of scroll cards and the deck editor beside it. scroll_mgr.cpp opens the screen and fills the grid,
// deck_editing.cpp changes the open deck, deck_saving.cpp loads, creates, saves and deletes decks.
#pragma once

#include "features/cards/local_scroll_data.h"
#include "ui/owned_screen.h"

class UI_ScrollCanvas;

enum class eScrollTabType { None, Have, Unlock, All, NotHave };

class UI_ScrollMgr : public SingletonSmart<UI_ScrollMgr> {
 public:
  enum class eScrollEditType { None, Challenge, Balance, Rank };

  // `refresh` keeps the page.
  // An open deck with unsaved cards stays open; before the deck of a mode takes its place, the player is asked.
  void Show(bool refresh);
  void ShowEditModel(eScrollEditType type, bool refresh);  // the one deck of the challenge or the balance mode
  void ShowRankTimeLimitModel(bool refresh);               // marks what team selection bans
  void DestroyCanvas();

  // The grid. These and all below need the open screen, unless they say otherwise.
  void ShowCardEffect(bool show);  // also while closed
  void UpdateAllScrollsList();
  void ResetFilter(bool refresh);
  void UpdateScrollCardPanel(bool filter);  // `filter` shows the cards' effects
  // -1 stands for any, and the cost 7 for 7 and more.
  void MixFilteScrollByCategory(const List<int32_t>& cost, const List<int32_t>& color);
  void FilteScrollCard(std::string keyword);  // searches the result of the filter above

  // The open deck.
  bool CheckCanAddScroll(uint32_t scrollId) const;
  bool HasCopyLeft(uint32_t scrollId) const;  // that the player owns and the deck may still take
  bool AddScroll(uint32_t scrollId);
  void RemoveScroll(uint32_t scrollId);
  void OnAddScrollDrop();
  void AutoFillLocalScrollSet();
  void ChangeScrollSetName(std::string sName);
  void SyncLocalScrollButtons();
  bool IsBanned(uint32_t scrollId) const;  // by the mode in which the screen was opened

  // The list of decks.
  void UpdateScrollSetButtons(bool hasNew);  // also while closed
  void LoadDeck(int32_t position);           // in an edit mode, the mode's deck
  RowRef<ScrollStaticData> TitleCard(int32_t position) const;
  void CreateScrollSet();
  // The copies that the player has and lacks. A complete group is saved at once, also while the screen is closed; any
  // other opens it.
  void CreateScrollSetByGroup(std::string groupName, bool isToLimit, const CardEntries& listVaildInfo,
                              const CardEntries& listInvaildInfo);
  void OnScrollSave();
  void SaveEditScrollCards();
  void DeleteScrollSet();
  void OnScrollSetUpdated();
  void OnAnswerLost();
  void CheckUseHeros(uint32_t scrollSetIndex);
  void ForgetGroupHeroes();
  bool HasUnsavedCards() const;  // in one of the player's own decks
  // At once, or when the player agrees to lose his unsaved cards. The deck of a mode is saved first.
  void LeaveDeck(std::function<void()> leave);
  bool CheckScrollSetToLimit() const;                                      // tells the player when it is so
  static bool CheckScrollSetInDeck(const Protocol::DBScrollInfo& scroll);  // a deck needs that many copies

  void Awake() override;
  void Update() override;

  void Init(bool refresh);

  OwnedScreen<UI_ScrollCanvas> rootCanvas{"Scroll", [this] { OnCardsChanged(); }};
  int32_t currentPage = 0, totalPageCount = 0;
  CardEntries allScrollsList;  // every card with the copies owned; the next two share its entries
  CardEntries tempScrolls;     // those that pass tab, cost and colour
  CardEntries currentScrolls;  // and the search
  bool editModel = false;
  eScrollEditType editType = eScrollEditType::None;

  LocalScrollData localScrollData;
  bool canDragScroll = false;  // a deck's rows are open
  bool onDragScroll = false;
  float timer = -1;              // until the next drop counts
  bool isGroupEditor = false;    // the deck began as a suggested group of which cards are missing
  CardEntries groupScrollsList;  // those cards, each with the copies that the group uses
  uint32_t deleteSetIndex = 0;   // a deck's id; 0 for the open one
  List<uint32_t> heroUseIds;
  bool canUseHeros = false;  // the next saved deck goes into the second team with those heroes
  std::string savedHint;     // shown once the server has saved the next deck

 private:
  void OnCardsChanged();  // redraws what depends on the owned cards and the dust
  void Open(eScrollEditType type, bool refresh);
  void Load(eScrollEditType type, bool refresh);
  void Filter(const List<int32_t>& cost, const List<int32_t>& color);
  void ShowFirstPage();
  void DropLocalDeck();
  void StartNewDeck(std::string name);
  void SendLocalDeck();
  List<uint32_t> ModeDeck() const;
  std::string ModeDeckName() const;
};
