// Daily, weekly and monthly sign-in awards.
#include "account/account_data.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/activities/hints/base_hint_mgr.h"
#include "features/activities/sign_ins/daily_logon_mgr.h"
#include "features/activities/sign_ins/daily_sign_panel.h"
#include "features/activities/sign_ins/fifteen_days_sign_panel.h"
#include "features/activities/sign_ins/month_sign_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/activity.h"
#include "net/protocol/profile.h"
#include "tables/hero_skins.h"
#include "ui/hint_mgr.h"
#include "ui/items/item_receive_mgr.h"

namespace SignInAnswers {
namespace {

// The one refusal code that DailySignRes words as a plain hint; its other refusals go through
// HintWithCode.
constexpr int32_t kSignedToday = 2;

void CloseSevenDays() {
  if (auto panel = DailySignPanel::Instance()) panel->DestroyCanvas();
}

void CloseMonth() {
  if (auto month = MonthSignMgr::Instance()) month->DestoryCanvas();
}

// The account's flag falls first and without regard to the month's manager, so whatever the two
// redraws read from the account is already the signed state.
void MarkMonthSigned() {
  Player().canSignToday = false;
  if (auto month = MonthSignMgr::Instance()) month->MonthSignRes();
  BaseHitFunc::SetLobbyActivityHint();
}

}  // namespace

void ActivitySignRes(const Protocol::ActivitySignRes& answer) {
  // A refusal ends the handler before anything is credited. The box gets CloseSevenDays only if an
  // answer really came; for a lost one it gets null, and the panel isn't closed from here.
  if (Refusal refusal{answer}) return refusal.Box("ActivitySignError:{0}", refusal.IsLost() ? nullptr : CloseSevenDays);
  ShowReceived(Gains().Add(answer.activityAward).Apply());
  // The award is in the account by now, so a missing panel costs only its redraw.
  if (auto panel = DailySignPanel::Instance()) panel->ActicitySignRes();
}

void DailySignRes(const Protocol::DailySignRes& answer) {
  if (Refusal refusal{answer})
    return refusal.code == kSignedToday ? refusal.Hint("errortips10008")
                                        : refusal.HintWithCode(LanguageText("ScriptText014"));
  // Both awards go into one Gains and are applied together. Unlike the other handlers here, this
  // one opens no window for them.
  Gains().Add(answer.weeklyAward).Add(answer.totalAward).Apply();
  MarkMonthSigned();
}

void SevenDayLoginAwardRes(const Protocol::SevenDayLoginAwardRes& answer) {
  if (Refusal refusal{answer}) {
    if (auto gift = DailyLogonMgr::Instance(); gift && gift->rootCanvas)
      gift->rootCanvas->LoadUI();  // shows the claim button again, which the press has hidden
    return refusal.Hint("ScriptText016");
  }
  ShowReceived(Gains().Add(answer.currencys).Add(answer.awardItems).Apply());
}

// One answer can carry a day's award, a hero item, or both, and each half is handled by itself.
// With only opHero set, the first block is skipped, the item is credited and SkinRes runs without
// SignRes.
void HalfMonthSignResY(const Protocol::HalfMonthSignRes& answer) {
  if (Refusal refusal{answer}) return refusal.Hint("ScriptText016");
  auto panel = FifteenDaysSignPanel::Instance();
  if (answer.signAward) {
    ShowReceived(Gains().Add(answer.signAward).Apply());
    if (panel) panel->SignRes();
  }
  if (!answer.opHero) return;
  Gains().Add(answer.opHero).Apply();
  // The item is credited before its row is looked up, so a missing row costs only the hint.
  if (auto skin = FifteenSignSkin()) ShowHint("GetSkinNote01", skin->m_strDisplayName);
  if (panel) panel->SkinRes();
}

void MonthSignRes(const Protocol::MonthSignRes& answer) {
  // Cleared before the refusal is looked at, since a refused or lost answer ends the waiting too;
  // after the next line it would stay set on every failure.
  if (auto month = MonthSignMgr::Instance()) month->isWaitingRes = false;
  if (Refusal refusal{answer}) return refusal.Box<Protocol::MonthSignError>(refusal.IsLost() ? nullptr : CloseMonth);
  ShowReceived(Gains().Add(answer.currency).Add(answer.addItems).Apply());
  MarkMonthSigned();
}

const RouteTable<"SignInAnswers"> kRoutes = {
    ROUTE(PID_ACTIVITY_SIGN_RES, Lobby, EndsWait, ActivitySignRes),
    ROUTE(PID_DAILY_SIGN_RES, Lobby, EndsWait, DailySignRes),
    ROUTE(PID_SEVEN_DAY_LOGIN_AWARD_RES, Lobby, EndsWait, SevenDayLoginAwardRes),
    ROUTE(PID_HALF_MONTH_SIGN_RES, Lobby, EndsWait, HalfMonthSignResY),
    ROUTE(PID_MONTH_SIGN_RES, Lobby, EndsWait, MonthSignRes),
};

}  // namespace SignInAnswers
