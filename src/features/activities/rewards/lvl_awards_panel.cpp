/*
 * Lists the rewards for reaching levels, one row for each table entry, with the player's level as
 * the progress towards it. A claim sends the entry's index, and the reply redraws the whole list
 * and updates the hint.
 */
#include "features/activities/rewards/lvl_awards_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/activity_requests.h"
#include "features/activities/hints/reward_hints.h"
#include "foundation/language_text.h"
#include "tables/daily_tasks.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

void LvlAwardItem::GotChangeUI(const LevelUpBonusInfoStaticData& data) {
  index = data.index;
  Gains rewards;
  // The items and their amounts are parallel lists, and 0 marks an unused slot: items {5, 0, 7}
  // preview the first and third, each with the amount at its own place.
  for (size_t i = 0; i < data.bonus.size(); ++i)
    if (data.bonus[i] != 0) rewards.Preview(data.bonus[i], data.bonusNum[i]);
  rewards.Preview(kGoldItem, data.gold).Preview(kDiamondItem, data.diamonds).Preview(kDustItem, data.dust);
  ShowClaim({.title = LanguageText("FundLevel", data.level),
             .count = Player().RoleInfo->level,
             .target = data.level,
             .is_claimed = IsClaimed(data),
             .rewards = rewards.Rewards()});
}

void LvlAwardItem::ClickGetBtn() { ActivityRequests::LevelFundAwardReq(index); }

void LvlAwardsCanvas::LoadUI() {
  SetText(txtLv, std::to_string(Player().RoleInfo->level));
  const auto awards = ListOf(LevelUpBonusInfoStaticDataSingleton::Instance()->staticData);
  FillRows<LvlAwardItem>(*objLvlItem, awards.size(), [&](LvlAwardItem& row, size_t i) { row.GotChangeUI(*awards[i]); });
}

void LvlAwardsPanel::Show() { rootCanvas.Open(object())->LoadUI(); }
void LvlAwardsPanel::DestroyCanvas() { rootCanvas.Close(); }

void LvlAwardsPanel::AwardGetRes() {
  // The reply may come after the screen was closed; the hint has to be updated either way.
  if (rootCanvas) rootCanvas->LoadUI();
  LevelRewardHintMgr::Instance()->SetLevelHindVisible();
}

MEMBERS(LvlAwardItem, ClaimRow, index, ClickGetBtn, GotChangeUI)
MEMBERS(LvlAwardsCanvas, Component, txtLv, objLvlItem, LoadUI)
MEMBERS(LvlAwardsPanel, Component, rootCanvas, Show, DestroyCanvas, AwardGetRes)
