/*
 * Runs the sweep screen from preview to result. ShowSweepPreviewPanel stores the level and the
 * target item, SweepClick checks the conditions and sends a request for one sweep, and
 * ShowSweepRewardPanel shows the awards. Between request and answer isCanSweep is false, which
 * holds back further presses. The level and what is still wanted of the target stay in the
 * manager, so sweeping again from the result carries on with them.
 */
#include "features/pve/sweep/sweep_new_mgr.h"

#include "account/account_data.h"
#include "dispatch/requests/pve_requests.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/towers/tower_mgrs.h"
#include "foundation/language_text.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/match.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "tables/player_levels.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/icons/head_icon.h"
#include "ui/items/item_cell.h"
#include "ui/pointer/double_press.h"

namespace {

using SweptKind = LevelStaticData::eBattleType;
constexpr float kSweepEffectSeconds = 1;

}  // namespace

void SweepNewCanvas::SweepClick() { SweepNewMgr::Instance()->SweepClick(); }
void SweepNewCanvas::CloseClick() { SweepNewMgr::Instance()->DestoryCanvas(); }
void SweepNewCanvas::StaminaClick() { PowerPanel::Instance()->ShowStaminaPanel(); }

void SweepNewMgr::Awake() { SetInstance(this, false); }
void SweepNewMgr::Show() { rootCanvas.Open(object()); }
void SweepNewMgr::DestoryCanvas() { rootCanvas.Close(); }

void SweepNewMgr::ShowSweepPreviewPanel(uint32_t levelId, bool needChallage, uint32_t TargetItemID,
                                        uint32_t TargetItemCount, bool ShowBuyDiamond) {
  // The screen has to be open first, because InitSweepExpectPanel returns at once without it.
  Show();
  m_uiLevelID = levelId;
  m_bNeedChallage = needChallage;
  m_uiTargetItemID = TargetItemID;
  m_uiTargetItemCount = TargetItemCount;
  m_bBuyDiamond = ShowBuyDiamond;
  InitSweepExpectPanel();
  // A new preview also lifts a block left by an earlier sweep whose answer didn't come.
  isCanSweep = true;
}

void SweepNewMgr::InitSweepExpectPanel() {
  if (!rootCanvas) return;
  SetShown(rootCanvas->m_goExpectPanel, true);
  SetShown(rootCanvas->m_goResultPanel, false);
  // The target's area is hidden here and shown again only by a result with a target, so an earlier
  // target doesn't linger.
  SetShown(rootCanvas->m_goResultItemTip, false);
  for (auto& bar : rootCanvas->m_GameCommonUnitList) bar->UpdateData();
  auto level = LevelRow(m_uiLevelID);
  if (!level) return;
  SetText(rootCanvas->m_tExpendStaminaText, Format("-{0}", level->m_uiStamina));
  rootCanvas->dropPreview->Show(*level);
}

void SweepNewMgr::SweepClick() {
  auto level = LevelRow(m_uiLevelID);
  // These conditions end the press without a hint from here; the checks that explain a refusal
  // follow, so a double press doesn't bring up their hints.
  if (IsDoublePress() || !isCanSweep || !level) return;
  if (m_bNeedChallage && !CheckAllStars(m_uiLevelID)) return;
  // Towers have a check of their own and skip SweepCheck, with its daily count and its offers to
  // reset it.
  if (!(level->m_eBattleType == SweptKind::Tower ? CheckTowerSweep("ErrorID001") : SweepCheck(level))) return;
  PveRequests::SweepLevelReq(m_uiLevelID, 1);
  // Stays false until ShowSweepRewardPanel or a new preview sets it again, so one press leads to
  // one request.
  isCanSweep = false;
}

// Tells whether the sweep may go ahead. A used-up count is refused even when a reset is offered,
// so after buying one the player presses again.
bool SweepNewMgr::SweepCheck(RowRef<LevelStaticData> level) {
  // A daily count of 0 in the table passes before the other checks.
  if (level->m_uiDailyCount == 0) return true;
  if (!CheckSweepItem(*level, "ErrorID002") || !CheckStamina(level->m_uiStamina)) return false;
  if (!IsDailyCountUsedUp(*level)) return true;
  const SweptKind kind = level->m_eBattleType;
  // Which offer appears depends on the kind of level: Normal and BranchLine share one, OldScore
  // has another. Other kinds, and a screen opened without m_bBuyDiamond, get just the hint.
  if (m_bBuyDiamond && (kind == SweptKind::Normal || kind == SweptKind::BranchLine))
    OfferCountReset(*level);
  else if (m_bBuyDiamond && kind == SweptKind::OldScore)
    OfferEventCountReset(*level);
  else
    ShowHint("EliteLevelText02");
  return false;
}

void SweepNewMgr::ShowSweepRewardPanel(uint32_t, uint32_t, const SweepAwards& listAwards) {
  // Set before the early return, so that an answer without awards, or one that comes after the
  // screen was closed, doesn't leave sweeping blocked.
  isCanSweep = true;
  auto level = LevelRow(m_uiLevelID);
  if (!rootCanvas || !level || listAwards.empty()) return;
  // One award is enough, as SweepClick asks for a single sweep.
  const Protocol::BattleAward& award = *listAwards.front();
  // Has to come before ShowPlayer, which replaces this text with "+0" for a player at the highest
  // level.
  SetText(rootCanvas->m_tPlayerExp, Format("+{0}", award.exp));
  ShowPlayer();
  SetShown(rootCanvas->m_goEffectPanel, true);
  // Drops the timer of an earlier sweep, which would cut this effect short. With results at 0 and
  // 0.6 seconds, the effect ends at 1.6 and not at 1.
  CancelInvoke(&SweepNewMgr::HideEffect);
  Invoke(&SweepNewMgr::HideEffect, kSweepEffectSeconds);
  SetShown(rootCanvas->m_goExpectPanel, false);

  Gains shown;
  shown.Diamond(award.diamond).Gold(award.gold).Dust(award.addDust).Add(award.awardItems).Add(award.awardHero);
  // The target is counted in the unmerged rewards, while the result list shows the merged ones.
  if (m_uiTargetItemID != 0) InitTargetItemArea(shown.Rewards());
  InitSweepResultPanel(*level, shown.MergedRewards());
}

void SweepNewMgr::HideEffect() {
  // The timer can run out after the screen was closed.
  if (rootCanvas) SetShown(rootCanvas->m_goEffectPanel, false);
}

// Counts what this sweep brought of the target and lowers what is still wanted. The caller has
// already made sure that the screen is open.
void SweepNewMgr::InitTargetItemArea(const RewardList& items) {
  uint32_t gained = 0;
  for (const ReceiveItemData& item : items)
    if (item.m_uId == m_uiTargetItemID && !item.m_bIsScroll) gained += item.m_uCount;
  // The min keeps the unsigned count from wrapping: with 3 wanted and 5 gained it ends at 0. The
  // rest carries over, so 10 wanted becomes 6 after a sweep that brings 4, and 3 after one that
  // brings 3.
  m_uiTargetItemCount -= std::min(gained, m_uiTargetItemCount);
  // Passes the new count on, so that the level selection doesn't keep the old one.
  AdvLevelSelectMgr::Instance()->SetSweepTargetItem(m_uiTargetItemID, m_uiTargetItemCount);
  auto row = ItemRow(m_uiTargetItemID);
  SetShown(rootCanvas->m_goResultItemTip, true);
  rootCanvas->m_TargetItemIcon->Init(m_uiTargetItemID, "", "");
  SetText(rootCanvas->m_tTargetItemName, row ? row->m_strName : "");
  SetText(rootCanvas->m_tCurrentSweepItemCount, ToText(gained));
  SetText(rootCanvas->m_tTargetItemDistanceText, ToText(m_uiTargetItemCount));
}

void SweepNewMgr::InitSweepResultPanel(const LevelStaticData& level, const RewardList& rewards) {
  SweepNewCanvas& screen = *rootCanvas.get();
  SetShown(screen.m_goResultPanel, true);
  SetShown(screen.m_goResultMainPanel, false);  // restarts its animation
  SetShown(screen.m_goResultMainPanel, true);
  for (auto& bar : screen.m_GameCommonUnitList) bar->UpdateData();
  ShowItemIcon(screen.m_imgNeedItemIcon, level.m_uiNeedItem);
  ShowRewards(screen.m_SweepResultItemList, rewards);
  // A tower's result offers no second sweep.
  SetShown(screen.m_goSweepAgainBtn, level.m_eBattleType != SweptKind::Tower);
}

// Reads the role and the daily count anew at each call, so it serves both a fresh result and the
// screen's own callback.
void SweepNewMgr::ShowPlayer() {
  const auto level = LevelRow(m_uiLevelID);
  if (!rootCanvas || !level) return;
  const Protocol::DBRoleInfo& role = *Player().RoleInfo;
  rootCanvas->m_HeadIcon->UpdateData(role.iconId, role.iconFrame, false);
  SetText(rootCanvas->m_tPlayerName, role.name);
  SetText(rootCanvas->m_tChallengeCount, level->m_eBattleType == SweptKind::Tower ? "" : DailyCountText(*level));
  const bool is_highest = role.level >= uint32_t(ConfigValue("MaxLevel"));
  // At the highest level there is nothing left to fill, so 0 is used and the bar below stays
  // empty.
  const uint32_t needed = is_highest ? 0 : GetCurrentLevelMaxExp(role.level);
  SetText(rootCanvas->m_tPlayerLV, Format("LV.{0}", role.level));
  if (is_highest) SetText(rootCanvas->m_tPlayerExp, "+0");
  // 150 experience of 600 fills a quarter. The test for 0 avoids a division by zero, and the min
  // keeps surplus experience from overfilling the bar.
  rootCanvas->m_Progressbar->SetFill(needed != 0 ? std::min(1.0f, float(role.experience) / float(needed)) : 0);
}

// A level without a row gives 0, which ShowPlayer draws as an empty bar.
uint32_t SweepNewMgr::GetCurrentLevelMaxExp(uint32_t Lv) {
  auto row = PlayerExpInfoStaticDataSingleton::Instance()->GetStaticData(Lv);
  return row ? row->m_uiExp : 0;
}

MEMBERS(SweepNewCanvas, Component, m_GameCommonUnitList, m_goExpectPanel, dropPreview, m_tExpendStaminaText,
        m_goResultPanel, m_goResultMainPanel, m_goEffectPanel, m_goSweepAgainBtn, m_SweepResultItemList,
        m_tChallengeCount, m_imgNeedItemIcon, m_HeadIcon, m_tPlayerName, m_tPlayerLV, m_tPlayerExp, m_Progressbar,
        m_goResultItemTip, m_TargetItemIcon, m_tTargetItemName, m_tCurrentSweepItemCount, m_tTargetItemDistanceText,
        SweepClick, CloseClick, StaminaClick)
MEMBERS(SweepNewMgr, Component, rootCanvas, m_uiLevelID, m_bNeedChallage, m_bBuyDiamond, isCanSweep, m_uiTargetItemID,
        m_uiTargetItemCount, ShowSweepPreviewPanel, Show, DestoryCanvas, SweepClick, SweepCheck, InitSweepExpectPanel,
        ShowSweepRewardPanel, ShowPlayer, Awake, InitTargetItemArea, InitSweepResultPanel, GetCurrentLevelMaxExp)
