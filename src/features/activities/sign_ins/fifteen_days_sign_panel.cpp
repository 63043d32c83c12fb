/*
 * Draws the half-month sign-in: the time left, the skin, and a row for each day. The account's
 * HalfMonthStep is both the number of days signed and the position of the next one, and at
 * kFifteenSigns it makes the skin due. SendGetSkinMsg serves both stages with a single request,
 * whose argument tells a skin claim from a daily sign. SignRes redraws everything, while SkinRes
 * only puts away the skin's preview and button.
 */
#include "features/activities/sign_ins/fifteen_days_sign_panel.h"

#include "account/account_data.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/requests/sign_in_requests.h"
#include "engine/sprite.h"
#include "features/activities/activity_rules.h"
#include "features/activities/sign_ins/daily_sign_panel.h"
#include "features/tasks/achievement_helper.h"
#include "foundation/folders.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/hero_skins.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

bool IsSkinDue() { return Player().GetDBStaticValue(Protocol::HalfMonthStep) == kFifteenSigns; }

}  // namespace

RowRef<SkinData> FifteenSignSkin() {
  auto setting = SignHalfMonthSetInfoStaticDataSingleton::Instance()->GetStaticData("SkinID");
  return setting ? HeroSkinStaticDataSingleton::Instance()->GetSkinDataBySkinId(setting->m_value) : nullptr;
}

void FifteenSignItem::GotChangeUI(const SignHalfMonthInfoStaticData& data, bool got, bool canGet) {
  Gains rewards;
  // bonsType and bonsItem run parallel to bonsNum: entry i of each describes one reward.
  for (size_t i = 0; i < data.bonsNum.size(); ++i)
    rewards.Preview(DailySignPanel::GetBonusItemId(data.bonsType[i], data.bonsItem[i]), data.bonsNum[i]);
  // The claim is a count of 0 or 1 towards 1, so the target is met just by the day that can be
  // signed now; a bar for that says nothing and is hidden.
  ShowClaim({.title = LanguageText("SignDay", data.m_uiID),
             .count = canGet,
             .target = 1,
             .is_claimed = got,
             .rewards = rewards.Rewards()});
  SetShown(progressSliderObj, false);
}

void FifteenDaysignCanvas::LoadUI() {
  LoadTime();
  LoadSkin();
  SetShown(objSkinBtn, IsSkinDue());
  const auto days = ListOf(SignHalfMonthInfoStaticDataSingleton::Instance()->staticData);
  const size_t signs = std::min<size_t>(StatisticCount(Protocol::HalfMonthStep), days.size());
  FillRows<FifteenSignItem>(*fifteenSignItems, days.size(), [&](FifteenSignItem& row, size_t i) {
    // Turns the list so that the next day leads: with 15 days and 4 signs, row 0 shows position 4,
    // row 10 position 14, and row 11 wraps to position 0. With all signed the order starts at 0
    // again.
    const size_t day = (signs + i) % days.size();
    row.GotChangeUI(*days[day], day < signs, day == signs && CanSignFifteenToday());
  });
}

void FifteenDaysignCanvas::LoadTime() {
  // Past the end the time stays at 0. 100000 seconds are 27 full hours, shown as 1 day and 3
  // hours.
  const int64_t hours = std::max<int64_t>(FifteenSignEnd() - TimeMgr::Instance()->GetCurDateTime(), 0) / 3600;
  SetText(txtDay, std::to_string(hours / 24));
  SetText(txtHour, std::to_string(hours % 24));
}

void FifteenDaysignCanvas::LoadSkin() {
  auto skin = FifteenSignSkin();
  if (!skin) return;
  SetText(skinNameText, skin->m_strDisplayName);
  SetPicture(imgSkin, SpriteMgr::Instance()->LoadSpriteBundleOrLocal(ProjectFolderDefine::m_strSmallDrawing +
                                                                     skin->m_strIconName + ".png"));
}

void FifteenDaysignCanvas::ShowWinSkin(bool show) { SetShown(objWinSkin, show); }
void FifteenDaysignCanvas::SendGetSkinMsg() { SignInRequests::HalfMonthSignReq(IsSkinDue()); }

void FifteenDaysSignPanel::Show() { rootCanvas.Open(object())->LoadUI(); }
void FifteenDaysSignPanel::DestroyCanvas() { rootCanvas.Close(); }

void FifteenDaysSignPanel::SignRes() {
  if (rootCanvas) rootCanvas->LoadUI();
}

void FifteenDaysSignPanel::SkinRes() {
  if (!rootCanvas) return;
  rootCanvas->ShowWinSkin(false);
  SetShown(rootCanvas->objSkinBtn, false);
}

MEMBERS(FifteenSignItem, ClaimRow, GotChangeUI)
MEMBERS(FifteenDaysignCanvas, Component, txtDay, txtHour, skinNameText, imgSkin, objWinSkin, objSkinBtn,
        fifteenSignItems, LoadUI, LoadTime, LoadSkin, ShowWinSkin, SendGetSkinMsg)
MEMBERS(FifteenDaysSignPanel, Component, rootCanvas, Show, DestroyCanvas, SignRes, SkinRes)
