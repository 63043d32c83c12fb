/*
 * Lists the daily or weekly chests, lets the player claim them and keeps the hub's tips up to
 * date. A chest can be claimed when its statistic has reached the required number and it is not
 * yet marked as claimed. A click sends the request; the answer finds the row by chest id, shows it
 * as complete and reports the claim to analytics. The open canvas remembers its type, so Redraw
 * can fill the same list again.
 */
#include "features/pvp/chests/pvp_bonus_mgr.h"

#include "account/account_data.h"
#include "account/changes.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/requests/arena_requests.h"
#include "engine/button.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "services/data_analysis_helper.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

const List<RowRef<PVPBonusStaticData>>& ChestsOf(ePVPBonusType type) {
  return PVPBonusStaticDataSingleton::Instance()->GetStaticDataList(type);
}

int32_t Reached(const PVPBonusStaticData& chest) { return Player().GetDBStaticValue(uint32_t(chest.m_iStatisId)); }

// At most one of the four reports is sent, as each pairs a period with a counter; a chest that
// counts something else is not reported.
void ReportClaim(const PVPBonusStaticData& chest) {
  const bool is_daily = chest.m_eBonusType == ePVPBonusType::Daily;
  const int32_t counted = chest.m_iStatisId, need = chest.m_uNeedSession;
  if (is_daily && counted == Protocol::DailyPvpCount) DataAnalysisHelper::FightDailyAwardComplete(need);
  if (is_daily && counted == Protocol::DailyPvpWinCount) DataAnalysisHelper::FightDailyAwardWin(need);
  if (!is_daily && counted == Protocol::WeekPvpCount) DataAnalysisHelper::FightWeeklyAwardComplete(need);
  if (!is_daily && counted == Protocol::WeekPvpWinCount) DataAnalysisHelper::FightWeeklyAwardWin(need);
}

}  // namespace

void UI_PVPBonusBase::UpdateData(RowRef<PVPBonusStaticData> chest) {
  curBonusData = chest;
  // Negative counts are raised to 0 before the cast, since -1 would become 4294967295. A chest
  // shows as claimed only if its count is reached as well: 3 of 5 with the mark set still shows as
  // unclaimed.
  const int32_t reached = Reached(*chest);
  ShowClaim({.title = chest->m_strNote,
             .count = uint32_t(std::max(reached, 0)),
             .target = uint32_t(chest->m_uNeedSession),
             .is_claimed = reached >= chest->m_uNeedSession && UI_PVPBonusMgr::IsBonusHasGet(*chest),
             .rewards = RewardsOf(chest->m_ListBonusItem)});
}

void UI_PVPBonusBase::OnGetAwardClick() {
  ArenaRequests::GetPVPAwardReq(curBonusData->m_uId);
  // Keeps a second click from sending the request again before GetAwardRes hides the button.
  SetUsable(getBtnObj, false);
}

void UI_PVPBonusBase::GetAwardRes() {
  SetShown(getBtnObj, false);
  SetShown(completeTipObj, true);
  ReportClaim(*curBonusData);
}

void PVPBonusCanvas::Fill(ePVPBonusType of_type) {
  type = of_type;
  SetText(textTitle, LanguageText(type == ePVPBonusType::Daily ? "tasktext01" : "tasktest02"));
  const auto& chests = ChestsOf(type);
  FillRows<UI_PVPBonusBase>(*bonusItemBase, chests.size(),
                            [&](UI_PVPBonusBase& row, size_t i) { row.UpdateData(chests[i]); });
}

void PVPBonusCanvas::ClosePanel() { UI_PVPBonusMgr::Instance()->DestoryCanvas(); }

void UI_PVPBonusMgr::Awake() { SetInstance(this, false); }

void UI_PVPBonusMgr::Show(bool showDaily) {
  if (rootCanvas.Open(object())) rootCanvas->Fill(showDaily ? ePVPBonusType::Daily : ePVPBonusType::Weekly);
}

void UI_PVPBonusMgr::DestoryCanvas() { rootCanvas.Close(); }

bool UI_PVPBonusMgr::CheckHaveBonus(ePVPBonusType type) {
  return std::ranges::any_of(ChestsOf(type), [](const RowRef<PVPBonusStaticData>& chest) {
    return !IsBonusHasGet(*chest) && Reached(*chest) >= chest->m_uNeedSession;
  });
}

bool UI_PVPBonusMgr::IsBonusHasGet(const PVPBonusStaticData& chest) {
  const AccountData& player = Player();
  const auto& claimed = chest.m_eBonusType == ePVPBonusType::Daily ? player.PvpDailyGetInfo : player.PvpWeeklyGetInfo;
  // The helper's true stands for a chest that is still unclaimed, hence the negation.
  // m_uBonusIndex counts from 1 and the helper's positions from 0, so chest 1 is looked up at 0.
  return !HeroUnlockHelper::IsGoodsUnLock(claimed, uint32_t(chest.m_uBonusIndex - 1));
}

// Does nothing while the hub is closed; the hub calls this itself when it opens.
void UI_PVPBonusMgr::UpdateBonusTips() {
  const auto& hub = UI_PVPPanelMgr::Instance()->rootCanvas;
  if (!hub) return;
  const bool has_daily = CheckHaveBonus(ePVPBonusType::Daily), has_weekly = CheckHaveBonus(ePVPBonusType::Weekly);
  SetShown(hub->dailyTipObj, has_daily);
  SetShown(hub->dailyLightObj, has_daily);
  SetShown(hub->weeklyTipObj, has_weekly);
  SetShown(hub->weeklyLightObj, has_weekly);
}

void UI_PVPBonusMgr::GetPVPAwardRes(uint32_t id) {
  if (rootCanvas)
    for (UI_PVPBonusBase* row : rootCanvas->object()->AllBelow<UI_PVPBonusBase>(false))
      if (row->curBonusData && row->curBonusData->m_uId == id) row->GetAwardRes();
}

void UI_PVPBonusMgr::Redraw() {
  if (rootCanvas) rootCanvas->Fill(rootCanvas->type);
}

MEMBERS(UI_PVPBonusBase, ClaimRow, curBonusData, UpdateData, OnGetAwardClick, GetAwardRes)
MEMBERS(PVPBonusCanvas, Component, textTitle, bonusItemBase, type, ClosePanel)
MEMBERS(UI_PVPBonusMgr, Component, rootCanvas, Show, DestoryCanvas, CheckHaveBonus, UpdateBonusTips, GetPVPAwardRes,
        Awake, IsBonusHasGet)
