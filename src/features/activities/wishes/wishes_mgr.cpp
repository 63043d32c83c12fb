/*
 * Runs the two blessing screens and the lobby button, with their state kept in the local
 * preferences. Opening the choice screen stores the day and allows the button; the first touch of
 * a card hides the others, and rubbing enough of it away unlocks the exit. WishesMgr::Update shows
 * the button from the stored values and the end time, and the result screen writes the player's
 * toggle back when it closes.
 */
#include "features/activities/wishes/wishes_mgr.h"

#include "account/account_data.h"
#include "engine/preferences.h"
#include "engine/toggle.h"
#include "features/activities/wishes/ui_eraser_texture.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/buffs.h"
#include "ui/fill.h"

namespace {

// The role's id comes first, so roles on one device keep separate values: role 42 gives
// "42LastRewardDay".
std::string RoleKey(const char* name) { return std::to_string(Player().RoleInfo->roleId) + name; }

void Remember(const char* name, int64_t value) {
  Preferences().SetInt(RoleKey(name), value);
  Preferences().Save();
}

int32_t Today() { return TimeMgr::Instance()->GetCurDateTime().day(); }

}  // namespace

void UI_WishesItem::ShowDescription(std::string sourceDes) { SetText(m_DescriptionText, sourceDes); }

void UI_WishesItem::OnPointerClick(const PointerEvent&) {}

// Has to follow the opening of the screen. The day is stored before a card is touched, so the
// lobby button can appear even if the player rubs nothing away.
void WishesChoiceCanvas::Init() {
  WishesMgr& wishes = *WishesMgr::Instance();
  wishes.SetLastRewardDay(Today());
  wishes.SetDontShowWishes(false);
  for (size_t i = 0; i < m_listWishesItems.size(); ++i) {
    UI_WishesItem& card = *m_listWishesItems[i];
    card.ShowDescription(WishesMgr::BlessingName());
    // Numbers start at 1, which leaves 0 in m_SelectID for no choice yet. The eraser hands the
    // same number back on the first touch.
    card.m_CurIndex = int32_t(i) + 1;
    card.m_UIEraser->curIndex = card.m_CurIndex;
    card.m_UIEraser->onSelectOneItem = [this](int32_t number) { OnSelectOneItem(number); };
    card.m_UIEraser->onEraseComplete = [this] { OnEraseComplete(); };
  }
}

void WishesChoiceCanvas::Update() {
  const TimeMgr& time = *TimeMgr::Instance();
  const DateTime end = time.ConvertToDateTime(WishesMgr::HalfMonthCardEndTime());
  SetText(m_LeftTimeText, end > time.GetCurDateTime()
                              ? time.ConvertRichLeftTime(end, "ClientLang_65", "ClientLang_66", "ClientLang_67")
                              : LanguageText("ClientLang_68"));
}

void WishesChoiceCanvas::OnSelectOneItem(int32_t number) {
  m_SelectID = number;
  SetShown(m_Title, false);
  // The chosen card loses only the words on its cover, the others vanish whole: with 2 chosen out
  // of three, 1 and 3 go and 2 stays to be rubbed.
  for (const auto& card : m_listWishesItems)
    SetShown(card->m_CurIndex == number ? card->m_CoverTextImage.get() : card->object(), false);
}

void WishesChoiceCanvas::OnEraseComplete() {
  // The press reports the card before a stamp can complete it, so m_SelectID is at least 1 here;
  // card 3 is index 2. A repeated call sets the same state again.
  m_listWishesItems[size_t(m_SelectID - 1)]->object()->SetLocalPosition({});
  m_isRevealed = true;
  SetShown(m_ExitHint, true);
}

void WishesChoiceCanvas::OnExitClick() {
  if (m_isRevealed) WishesMgr::Instance()->DestroyWishesChoiceCanvas();
}

void WishesResultCanvas::OnExitClick() {
  // Read the toggle before the screen that holds it is destroyed.
  WishesMgr::Instance()->SetDontShowWishes(m_WishesItem->m_CantShowToggle->IsOn());
  WishesMgr::Instance()->DestroyWishesResultCanvas();
}

std::string WishesMgr::BlessingName() {
  auto buff = BuffStaticDataSingleton::Instance()->GetBuffDataById(
      uint32_t(Player().GetDBStaticValue(Protocol::Daily_Pray_Buff)));
  // A buff without a row gives an empty text.
  return buff ? buff->m_strName : "";
}

uint64_t WishesMgr::HalfMonthCardEndTime() {
  // The cast to 32 unsigned bits keeps a negative value from being sign-extended: -1 becomes
  // 4294967295.
  return uint32_t(Player().GetDBStaticValue(Protocol::HalfMonthCardEndTime));
}

int32_t WishesMgr::LastRewardDay() const { return int32_t(Preferences().GetInt(RoleKey("LastRewardDay"))); }
void WishesMgr::SetLastRewardDay(int32_t day) { Remember("LastRewardDay", day); }
// The default of 1 hides the button for a role that has nothing stored yet.
bool WishesMgr::DontShowWishes() const { return Preferences().GetInt(RoleKey("DontShowWishes"), 1) != 0; }
void WishesMgr::SetDontShowWishes(bool dontShowWishes) { Remember("DontShowWishes", dontShowWishes); }

void WishesMgr::Awake() { SetInstance(this, false); }

void WishesMgr::Update() {
  // Tested again at each update, so the button goes by itself when the card runs out, the day
  // changes or the toggle is stored.
  SetShown(m_WishesButon, TimeMgr::Instance()->GetCurrentServerTime() < HalfMonthCardEndTime() &&
                              Today() == LastRewardDay() && !DontShowWishes());
}

void WishesMgr::ShowWishesChoiceCanvas() {
  // Init runs only on a screen that has just been opened; a call while it is open changes nothing.
  if (!m_WishesChoiceCanvas && m_WishesChoiceCanvas.Open(nullptr)) m_WishesChoiceCanvas->Init();
}

void WishesMgr::ShowWishesResultCanvas() {
  if (!m_WishesResultCanvas && m_WishesResultCanvas.Open(nullptr))
    m_WishesResultCanvas->m_WishesItem->ShowDescription(BlessingName());
}

void WishesMgr::DestroyWishesChoiceCanvas() { m_WishesChoiceCanvas.Close(); }
void WishesMgr::DestroyWishesResultCanvas() { m_WishesResultCanvas.Close(); }

MEMBERS(UI_WishesItem, Component, m_DescriptionText, m_CantShowToggle, m_CoverTextImage, m_UIEraser, m_CurIndex,
        ShowDescription)
MEMBERS(WishesChoiceCanvas, Component, m_listWishesItems, m_LeftTimeText, m_Title, m_ExitHint, m_SelectID, m_isRevealed,
        Init, OnSelectOneItem, OnEraseComplete, OnExitClick)
MEMBERS(WishesResultCanvas, Component, m_WishesItem, OnExitClick)
MEMBERS(WishesMgr, Component, m_WishesChoiceCanvas, m_WishesResultCanvas, m_WishesButon, BlessingName,
        HalfMonthCardEndTime, LastRewardDay, SetLastRewardDay, DontShowWishes, SetDontShowWishes,
        ShowWishesChoiceCanvas, DestroyWishesChoiceCanvas, ShowWishesResultCanvas, DestroyWishesResultCanvas)
