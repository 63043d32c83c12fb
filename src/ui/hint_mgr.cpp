/*
 * Shows a hint by renewing the one CanvasHint, switching it off and on, and setting its text.
 * Switching it on runs OnEnable, which starts the countdown to Hide. Show takes its text from a
 * row of the message boxes and ShowDebug takes it ready made; the other methods turn error codes,
 * currencies and items into one of these two calls.
 */
#include "ui/hint_mgr.h"

#include "engine/format.h"
#include "engine/log.h"
#include "foundation/language_text.h"
#include "net/protocol/account.h"
#include "net/protocol/common.h"
#include "net/protocol/login.h"
#include "net/protocol/match.h"
#include "tables/items.h"
#include "tables/message_boxes.h"

namespace {

// Rows of the message boxes that explain a failed login or sign-in: the first code's, the others follow.
constexpr int kLoginErrorRows = 777, kAccountErrorRows = 734;

// The codes with a row are one unbroken range and the ban, which lies apart from it. A row's id is
// the base plus the code, so the table must keep the order of the enumeration.
bool HasLoginErrorRow(Protocol::LoginError error) {
  return (error >= Protocol::Repeated_Name_Error && error <= Protocol::Version_Error) || error == Protocol::Account_Ban;
}

}  // namespace

void CanvasHint::OnEnable() {
  // A Hide left from an earlier showing would cut this one short: shown again after 1.5 of 2
  // seconds, the hint would vanish half a second later.
  CancelInvoke();
  Invoke(&CanvasHint::Hide, seconds);
}
void CanvasHint::Hide() { object()->SetActive(false); }

void HintMgr::Awake() { SetInstance(this, false); }

void HintMgr::Show(int id, std::string_view p1, std::string_view p2, std::string_view p3) {
  CanvasHint* hint = m_Content.Renew(object());
  if (!hint) return;
  hint->object()->SetActive(false);  // so that its time starts anew
  auto row = MessageBoxStaticDataSingleton::Instance()->GetStaticData(uint32_t(id));
  // The hint is already off here, so an unknown id also takes away the previous hint.
  if (!row) return;
  hint->object()->SetActive(true);
  // Title and content are joined before formatting, so p1 to p3 fill placeholders in either.
  hint->m_Text->SetText(Format(LanguageText(row->m_strTitle) + " " + LanguageText(row->m_strContent), p1, p2, p3));
}

void HintMgr::ShowDebug(std::string_view text) {
  CanvasHint* hint = m_Content.Renew(object());
  if (!hint) return;
  // Off and on again, so that OnEnable runs and restarts the countdown even if the hint is still
  // showing.
  hint->object()->SetActive(false);
  hint->object()->SetActive(true);
  hint->m_Text->SetText(text);
}

void HintMgr::ShowClientLangDebug(int number) { ShowDebug(LanguageText("ClientLang_" + std::to_string(number))); }

void HintMgr::ShowCapital(int id) {
  if (id != 0) Show(id);
}

void HintMgr::ShowJointMatch(Protocol::JoinMatchError error) {
  if (error == Protocol::JoinMatch_Pve_Level_Unlock_Error) Show(632);
  if (error == Protocol::JoinMatch_Not_Enough_Stamina_Error) Show(633);
}

void HintMgr::ShowResNotEnough(Protocol::CurrencyType type, uint32_t itemId) {
  // Currencies have consecutive rows from 301 on: a type of value 2 shows row 303. Other types are
  // named by their item, and without an item row no hint appears.
  if (type >= Protocol::Type_Diamond && type <= Protocol::Type_Dust) return Show(301 + int(type));
  auto item = itemId ? ItemRow(itemId) : nullptr;
  if (item) ShowDebug(LanguageText("shopnote08", item->m_strName));
}

void HintMgr::ShowCodeText(std::string_view id, int code) { ShowDebug(LanguageText(id) + std::to_string(code)); }

void HintMgr::ShowCreatePlayerErrorCode(Protocol::LoginError error) {
  if (HasLoginErrorRow(error))
    Show(kLoginErrorRows + int(error));
  else
    ShowCodeText("ClientLang_5", int(error));
}

// Unlike ShowCreatePlayerErrorCode, this stays silent for a code without a row.
void HintMgr::ShowLoginError(Protocol::LoginError error) {
  if (HasLoginErrorRow(error)) Show(kLoginErrorRows + int(error));
}

void HintMgr::ShowLoginAccountErrorCode(Protocol::LoginAccountError error) {
  if (error >= Protocol::LoginAccount_Account_Len_Err && error <= Protocol::LoginAccount_Account_Need_Change)
    Show(kAccountErrorRows + int(error));
  else
    ShowCodeText("ClientLang_4", int(error));
}

MEMBERS(CanvasHint, Component, m_Text, seconds, Hide)
MEMBERS(HintMgr, Component, Show, ShowDebug, ShowClientLangDebug, ShowCapital, ShowJointMatch, ShowResNotEnough,
        ShowCreatePlayerErrorCode, ShowLoginError, ShowLoginAccountErrorCode, m_Content)
