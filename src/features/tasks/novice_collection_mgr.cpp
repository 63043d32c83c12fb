/*
 * Works out the state of the newcomer's books from the static tables and the account, and fills
 * the open canvas with it. Show opens or raises the screen, prepares the book selector and moves
 * to the first book with an unclaimed entry; after that RefreshPanel is the one way to change
 * books. m_uiCurBookID holds the book on show and is what the click handlers and the red dots go
 * by. When a claim has been credited, GetNewCardEffectShow redraws the book and presents a card
 * prize.
 */
#include "features/tasks/novice_collection_mgr.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "engine/sprite.h"
#include "features/cards/new_card_effect.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pve/level_progress.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/novice_collection_canvas.h"
#include "features/tasks/task_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "tables/decks.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/items/scroll_card_base.h"
#include "ui/lobby_view.h"

namespace {

using BookEntry = RowRef<DeckCourseStaticData>;

constexpr uint32_t kCardBook = 1;  // whose card prizes unlock the card screens

uint32_t NoviceBookCount() { return uint32_t(DeckCourseSetStaticDataSingleton::Instance()->GetDataCount()); }

RowRef<DeckCourseSetStaticData> NoviceBook(uint32_t book) {
  return DeckCourseSetStaticDataSingleton::Instance()->GetStaticData(book);
}

// Ids in the book's list without a matching entry are skipped, so an index here can differ from
// the index in m_uiListID. An unknown book gives an empty list.
List<BookEntry> EntriesOfBook(uint32_t book) {
  List<BookEntry> entries;
  if (auto row = NoviceBook(book))
    for (uint32_t achievement : row->m_uiListID)
      if (auto entry = DeckCourseStaticDataSingleton::Instance()->GetStaticDataByAchievementID(achievement))
        entries.push_back(entry);
  return entries;
}

bool HasCardPrize(BookEntry entry) { return entry->m_uiBonusType == DeckCourseStaticData::BonusType::Scroll; }
bool IsPrizeClaimed(BookEntry entry) {
  return AchievementHelper::GetComplete(Player().AchiInfo, entry->m_uiAchievementID);
}
// Tables write "no picture" as an empty name or as "0".
bool IsPictureName(const std::string& name) { return !name.empty() && name != "0"; }

}  // namespace

// The level comes first: without a won level, or without an achievement row, the state is
// NoComplate and the claim isn't looked at. Complated means the prize is waiting, GetAwared that
// it has been taken.
NoviceCollectionUnitType NoviceCollectionMgr::StateOf(const DeckCourseStaticData& entry) {
  auto achievement = AchievementStaticDataSingleton::Instance()->GetStaticData(entry.m_uiAchievementID);
  if (!achievement || !IsLevelWon(achievement->m_uiTaskType)) return NoviceCollectionUnitType::NoComplate;
  return IsPrizeClaimed(&entry) ? NoviceCollectionUnitType::GetAwared : NoviceCollectionUnitType::Complated;
}

// Entries with other prizes don't count. If the book has no card prizes at all, all_of holds over
// nothing and the screens are unlocked.
bool NoviceCollectionMgr::IsScrollPanelUnlocked() {
  return std::ranges::all_of(EntriesOfBook(kCardBook),
                             [](BookEntry entry) { return !HasCardPrize(entry) || IsPrizeClaimed(entry); });
}

// The bound stops the search at the last book. With three books and the first two fully claimed
// the result is 3, and it stays 3 when the third is claimed too. A book without entries is passed
// over as complete.
uint32_t NoviceCollectionMgr::GetUnCompleteBook() {
  uint32_t book = 1;
  while (book < NoviceBookCount() && std::ranges::all_of(EntriesOfBook(book), IsPrizeClaimed)) ++book;
  return book;
}

// InitRedPoint passes book numbers here, so a group id has to equal the number of its book.
bool NoviceCollectionMgr::CheckNotComplateCollection(uint32_t group) {
  return std::ranges::any_of(DeckCourseStaticDataSingleton::Instance()->GetDeckCourseListByGroupID(group),
                             [](BookEntry entry) { return StateOf(*entry) == NoviceCollectionUnitType::Complated; });
}

Ref<Sprite> NoviceCollectionMgr::GetSprite_Map(std::string name) {
  const std::string path = "UI/NoviceCollectionBg/" + name + ".png";
  Ref<Sprite> picture = SpriteMgr::Instance()->LoadSpriteBundleOrLocal(path);
  if (!picture) DebugOutput::Log("Missing HeroIcon Big Png : " + path);
  return picture;
}

void NoviceCollectionMgr::Awake() { SetInstance(this, false); }

// A screen that is already open is raised and keeps its m_standsAlone, but Init still moves it to
// the first unfinished book.
void NoviceCollectionMgr::Show() {
  if (!rootCanvas.Raise()) {
    if (!rootCanvas.Open(object())) return;
    // Remembered for DestroyCanvas, which has to undo the registration below even if the task
    // screen has come or gone since.
    m_standsAlone = TaskMgr::Instance()->IsRootCanvasNull();
    SetShown(rootCanvas->ownPage, m_standsAlone);
    if (m_standsAlone) {
      // As a full screen, so that the lobby looks at its locks and dots again afterwards.
      LoadingCanvasMgr::Instance()->SetToRootObjList(rootCanvas->object(), true);
      LobbyView::Current().Show(false, true);
      rootCanvas->gameCommonUnit->UpdateData();
    }
  }
  Init();
}

// The selector comes first, because RefreshPanel picks one title icon and sets the dots among the
// cells made here.
void NoviceCollectionMgr::Init() {
  InitBookSelectButton();
  RefreshNewPanel();
}

void NoviceCollectionMgr::DestroyCanvas() {
  if (!rootCanvas) return;
  Object* screen = rootCanvas->object();
  rootCanvas.Close();
  if (m_standsAlone) LoadingCanvasMgr::Instance()->SetToRootObjList(screen, false);
}

// Cell i stands for book i + 1 in both lists. A number without a row gets no picture and, in the
// selector, an empty title.
void NoviceCollectionMgr::InitBookSelectButton() {
  auto picture_of = [](size_t i) {
    auto book = NoviceBook(uint32_t(i + 1));
    return book ? GetSprite_Map(book->m_strTitlePicture) : nullptr;
  };
  FillCells(rootCanvas->m_TitleTypeIconList, NoviceBookCount(),
            [&](Image& icon, size_t i) { SetPicture(&icon, picture_of(i)); });
  FillCells(rootCanvas->m_TitleTypeIconDownList, NoviceBookCount(), [&](NoviceBookChoice& choice, size_t i) {
    auto book = NoviceBook(uint32_t(i + 1));
    SetPicture(choice.icon, picture_of(i));
    SetText(choice.titleText, book ? LanguageText(book->m_uiTitle) : "");
  });
}

void NoviceCollectionMgr::RefreshCurrentPanel() { RefreshPanel(m_uiCurBookID); }
void NoviceCollectionMgr::RefreshNewPanel() { RefreshPanel(GetUnCompleteBook()); }

void NoviceCollectionMgr::RefreshPanel(uint32_t book) {
  auto row = NoviceBook(book);
  // With no such book or no open screen, the current book stays as it was.
  if (!row || !rootCanvas) return;
  // Must be set before InitRedPoint, which leaves the current book out of the dot for other books.
  m_uiCurBookID = book;
  NoviceCollectionCanvas& screen = *rootCanvas.get();
  const List<BookEntry> entries = EntriesOfBook(book);
  FillCells(screen.m_NoviceCollectionUnitList, entries.size(),
            [&](NoviceCollectionUnit& unit, size_t i) { unit.Init(entries[i]); });
  SetProgressbar(book);
  // An image whose name is empty or "0" isn't touched, so no load is tried and no missing picture
  // logged.
  for (auto [image, name] : {std::pair{screen.m_BigImage, &row->m_uiPicture},
                             {screen.m_imgTitleIcon, &row->m_strTitleImage},
                             {screen.m_SmallImage, &row->m_uiSmallPicture}})
    if (IsPictureName(*name)) SetPicture(image, GetSprite_Map(*name));
  SetText(screen.bookTitleText, LanguageText(row->m_uiTitle));
  SetText(screen.bookDesText, LanguageText(row->m_uiDes));
  SetShown(screen.m_goProgressBar, row->m_DeckCourseSetType == DeckCourseSetType::MoreScroll);
  // Hides the parent, and the small picture with it, when the book has no card to look at.
  SetShown(screen.m_SmallImage->object()->parent(), std::ranges::any_of(entries, HasCardPrize));
  // Books count from 1 and icons from 0.
  ShowOne(screen.m_TitleTypeIconList, book - 1);
  InitTipsPanel(row);
  InitRedPoint();
}

// Counts cards rather than entries. With one claimed entry of 3 cards and one unclaimed of 2, the
// text is "3/5" and the bar stands at 0.6. Entries with other prizes are left out.
void NoviceCollectionMgr::SetProgressbar(uint32_t book) {
  uint32_t total = 0, claimed = 0;
  for (BookEntry entry : EntriesOfBook(book)) {
    if (!HasCardPrize(entry)) continue;
    total += entry->m_uiBonusNum;
    if (IsPrizeClaimed(entry)) claimed += entry->m_uiBonusNum;
  }
  // A book without card prizes has a total of 0, and the check avoids dividing by it.
  rootCanvas->m_Progressbar->SetFill(total ? float(claimed) / float(total) : 0);
  SetText(rootCanvas->ProgressText, Format("{0}/{1}", claimed, total));
}

void NoviceCollectionMgr::InitTipsPanel(RowRef<DeckCourseSetStaticData> book) {
  NoviceCollectionCanvas& screen = *rootCanvas.get();
  SetText(screen.m_CardPanelTitle,
          LanguageText("ClientLang_105") + LanguageText(book->m_uiTitle) + LanguageText("ClientLang_106"));
  SetText(screen.m_CardPanelDes, LanguageText(book->m_uiDes));
  const List<BookEntry> entries = EntriesOfBook(book->m_uiID);
  // Gives every slot an id, since ClickCardDetail looks up the card by slot number.
  screen.ScrollIdList.assign(screen.CardContentList.size(), 0);
  for (size_t i = 0; i < screen.CardContentList.size(); ++i) {
    ScrollCardBase& card = *screen.CardContentList[i];
    // Slot i belongs to entry i, so another kind of prize leaves a gap: if the second of three
    // entries pays currency, slots 0 and 2 show and slot 1 is hidden. Entries beyond the last slot
    // aren't shown.
    const bool is_shown = i < entries.size() && HasCardPrize(entries[i]);
    // The card's parent is the slot, so hiding it takes away the whole place.
    SetShown(card.object()->parent(), is_shown);
    if (!is_shown) continue;
    screen.ScrollIdList[i] = entries[i]->m_uiBonusID;
    card.InitPlain(entries[i]->m_uiBonusID);
    ChildSetGray(card.object(), !IsPrizeClaimed(entries[i]));
  }
}

// Works in both directions: a slot grayed for one book loses the gray material when it next holds
// a claimed card.
void NoviceCollectionMgr::ChildSetGray(Object* part, bool gray) {
  for (Image* image : part->AllBelow<Image>())
    image->SetMaterial(gray ? SpriteMgr::Instance()->GetGrayMaterial() : nullptr);
}

// A dot in the selector marks each book with a prize to claim, the current one included. The outer
// dot leaves the current book out: if book 2 is on show and nothing waits elsewhere, it stays off.
void NoviceCollectionMgr::InitRedPoint() {
  uint32_t book = 0;
  bool waits_elsewhere = false;
  for (auto& choice : rootCanvas->m_TitleTypeIconDownList) {
    const bool waits = CheckNotComplateCollection(++book);
    SetShown(choice->redPoint, waits);
    waits_elsewhere |= waits && book != m_uiCurBookID;
  }
  SetShown(rootCanvas->otherBookRedPoint, waits_elsewhere);
}

// Needs a current book that exists, which RefreshPanel sees to. A MoreScroll book opens the panel
// with its cards; any other shows its first card prize, or nothing if it has none.
void NoviceCollectionMgr::ClickSmallPic() {
  if (NoviceBook(m_uiCurBookID)->m_DeckCourseSetType == DeckCourseSetType::MoreScroll)
    return rootCanvas->ShowCardPanel(FixedText("关闭"), false);
  const List<BookEntry> entries = EntriesOfBook(m_uiCurBookID);
  if (auto card = std::ranges::find_if(entries, HasCardPrize); card != entries.end())
    HeroPanel::Instance()->LoadLookScrollCanvas((*card)->m_uiBonusID, true);
}

void NoviceCollectionMgr::CheckSpecialDackCourse(uint32_t book) {
  if (book != kCardBook) return;
  // Asks for every entry of the book, whatever its prize, whereas IsScrollPanelUnlocked looks at
  // the card prizes alone. The result picks both the button's text and whether it leads to the
  // cards.
  const bool is_complete = std::ranges::all_of(EntriesOfBook(book), IsPrizeClaimed);
  rootCanvas->ShowCardPanel(LanguageText(is_complete ? "ClientLang_103" : "ClientLang_104"), is_complete);
}

// The claim must already be in the account, because the redraw and the unlock check both read the
// claimed flags from there. Prizes other than cards need just the redraw and the updated tip.
void NoviceCollectionMgr::GetNewCardEffectShow(uint32_t achievementId) {
  RefreshCurrentPanel();
  TaskMgr::Instance()->UpdateMainLvTip();
  BookEntry entry = DeckCourseStaticDataSingleton::Instance()->GetStaticDataByAchievementID(achievementId);
  if (!entry || !HasCardPrize(entry)) return;
  auto card = New<Protocol::DBScrollInfo>();
  card->scrollId = entry->m_uiBonusID;
  card->scrollNum = entry->m_uiBonusNum;
  GetNewCardEffectMgr::Instance()->Show(card);
  // Comes up for a card claimed from the first book when no card prize is left there. Claiming
  // another kind of prize afterwards has already returned above.
  if (entry->m_uiCourseID == kCardBook && IsScrollPanelUnlocked())
    rootCanvas->ShowCardPanel(LanguageText("ClientLang_103"), true);
}

MEMBERS(NoviceCollectionMgr, Component, rootCanvas, m_uiCurBookID, IsScrollPanelUnlocked, GetUnCompleteBook,
        CheckNotComplateCollection, GetSprite_Map, Show, Init, DestroyCanvas, RefreshPanel, RefreshCurrentPanel,
        RefreshNewPanel, InitBookSelectButton, InitTipsPanel, InitRedPoint, SetProgressbar, ChildSetGray, ClickSmallPic,
        CheckSpecialDackCourse, GetNewCardEffectShow)
