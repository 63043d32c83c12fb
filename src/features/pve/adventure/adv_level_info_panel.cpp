/*
 * Shows one level's rewards, challenges and costs, and carries out its fight and sweep buttons.
 * The panel takes the level id from AdvLevelSelectMgr when it starts and keeps its own copy, from
 * which Reflush draws everything. On a click it writes that id back and leaves the checks to the
 * manager, whose methods for opening the panel, fighting and sweeping stand here too. The manager
 * also keeps the item that the player wants from a sweep.
 */
#include "features/pve/adventure/adv_level_info_panel.h"

#include "account/account_data.h"
#include "features/pve/adventure/adv_level_select_canvas.h"
#include "features/pve/adventure/adv_level_select_mgr.h"
#include "features/pve/daily_count.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/pve/sweep/sweep_new_mgr.h"
#include "features/shared/prepare_fight.h"
#include "foundation/debug_output.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/items/item_cell.h"
#include "ui/redrawn.h"

void AdvLevelInfoPanel::Start() {
  m_CurLevelId = AdvLevelSelectMgr::Instance()->GetCurLevelId();
  object()->Add<Redrawn>()->m_redraw = [this] { Reflush(); };
  Reflush();
}

void AdvLevelInfoPanel::Reflush() {
  DebugOutput::Log("AdvLevelInfoPanel.Reflush() start");
  // An id without a row leaves the panel's contents as they are.
  if (auto level = LevelRow(m_CurLevelId)) {
    InitAwardInfo(*level);
    InitChallengeInfo(*level);
    InitSfBtnInfo(*level);
  }
  DebugOutput::Log("AdvLevelInfoPanel.Reflush() end");
}

void AdvLevelInfoPanel::InitAwardInfo(const LevelStaticData& level) {
  DebugOutput::Log("AdvLevelInfoPanel.InitAwardInfo()");
  SetText(SmallLevelName, Format("{0} - {1} {2}", level.m_uiChapter, level.m_uiSequence, level.m_strName));
  // Amounts are shown only while the level hasn't been won.
  ShowRewards(m_ListAwardItemShow, DropItems(NextDropOf(level)), {.counts = !IsLevelWon(level.m_uiID)});
}

void AdvLevelInfoPanel::InitChallengeInfo(const LevelStaticData& level) {
  DebugOutput::Log("AdvLevelInfoPanel.InitChallengeInfo()");
  challengeLines->Show(level);
}

void AdvLevelInfoPanel::InitSfBtnInfo(const LevelStaticData& level) {
  DebugOutput::Log("AdvLevelInfoPanel.InitSfBtnInfo()");
  SetText(m_TextFightStamina, DailyCountText(level));
  SetText(m_TextResidueStamina, Format("{0}/{1}", Player().RoleInfo->stamina, Player().maxStamina));
  SetText(fightCostText, Format("-{0}", level.m_uiStamina));
  // A free level shows no cost rather than "-0".
  SetShown(fightCostText, level.m_uiStamina != 0);
  // A level without a daily count can't be swept; OnSweepClick holds to the same rule.
  SetShown(sweepButton, level.m_uiDailyCount != 0);
  ShowItemIcon(m_imgSweepIcon, level.m_uiNeedItem);
  ShowItemIcon(m_imgSweepItemImage, level.m_uiNeedItem);
  // Id 0 means that a sweep needs no item, so the player's stock of it is hidden.
  SetShown(m_goNeedItemOwn, level.m_uiNeedItem != 0);
  SetText(m_tSweepItemCount, ToText(Player().GetItemCount(level.m_uiNeedItem)));
}

// Meanwhile another level may have been chosen on the map.
AdvLevelSelectMgr& AdvLevelInfoPanel::MapAtShownLevel() const {
  AdvLevelSelectMgr& map = *AdvLevelSelectMgr::Instance();
  // Sets the id alone; the index and the light on the map stay with the button chosen there.
  map.m_CurLevelId = m_CurLevelId;
  return map;
}

void AdvLevelInfoPanel::OnFightClick() {
  MapAtShownLevel().OnFightClick();
  // The manager's call reports no result, so the panel closes even if a check refused the fight.
  if (closesAfterChoice) Hide();
}

void AdvLevelInfoPanel::OnSweepClick() {
  MapAtShownLevel().OnSweepClick();
  if (closesAfterChoice) Hide();
}

void AdvLevelInfoPanel::Hide() { LoadingCanvasMgr::Instance()->DestroyCanvas(object(), true); }

uint32_t AdvLevelSelectMgr::GetCurLevelId() const { return m_CurLevelId; }

void AdvLevelSelectMgr::OpenLevelInfoPanel(bool b) {
  DebugOutput::Log(Format("AdvLevelSelectMgr.OpenLevelInfoPanel() b={0}", b));
  // Works as a switch: asking for the panel while it is open closes it, and doesn't move it to
  // another level.
  if (levelInfo || !b) return levelInfo.Close();
  levelInfo.Open(rootCanvas->m_LevelInfoPanel);
}

void AdvLevelSelectMgr::OnFightClick() {
  auto level = LevelRow(m_CurLevelId);
  if (!level) return;
  if (!IsLevelReached(m_CurLevelId)) return ShowLevelLockedHint();
  // The fights left are checked before the stamina, and a failure there skips the stamina check.
  // The fight is prepared only after both pass.
  if (CheckFightsLeft(*level) && CheckStamina(level->m_uiStamina)) PrepareFight({.level = m_CurLevelId});
}

void AdvLevelSelectMgr::OnSweepClick() {
  if (!IsLevelReached(m_CurLevelId)) return ShowLevelLockedHint();
  auto level = LevelRow(m_CurLevelId);
  // The checks run from left to right and stop at the first refusal, so the sweep item and the
  // fights left are looked at only for a level that has all its stars and a daily count.
  if (!CheckAllStars(m_CurLevelId) || level->m_uiDailyCount == 0 || !SweepCheck(level)) return;
  // A target needs both an id and a count: id 5 with count 0 is passed on as 0 and 0, a sweep
  // without a target.
  const bool has_target = m_uiTargetItemID != 0 && m_uiTargetItemCount != 0;
  SweepNewMgr::Instance()->ShowSweepPreviewPanel(m_CurLevelId, true, has_target ? m_uiTargetItemID : 0,
                                                 has_target ? m_uiTargetItemCount : 0, true);
}

bool AdvLevelSelectMgr::SweepCheck(RowRef<LevelStaticData> levelData) {
  // The item comes first, so without it the check of the count, which may offer a reset, isn't
  // reached.
  return CheckSweepItem(*levelData, "ClientLang_94") && CheckCountOrOfferReset(*levelData);
}

// An unknown level counts as not fought today.
uint32_t AdvLevelSelectMgr::CheckHardCount(uint32_t LevelId) { return LevelRow(LevelId) ? FightsToday(LevelId) : 0; }

void AdvLevelSelectMgr::SetSweepTargetItem(uint32_t TargetItemId, uint32_t TargetItemCount) {
  m_uiTargetItemID = TargetItemId;
  m_uiTargetItemCount = TargetItemCount;
}

MEMBERS(AdvLevelInfoPanel, Component, closesAfterChoice, m_CurLevelId, SmallLevelName, m_TextFightStamina,
        m_TextResidueStamina, fightCostText, m_ListAwardItemShow, challengeLines, sweepButton, m_imgSweepIcon,
        m_imgSweepItemImage, m_tSweepItemCount, m_goNeedItemOwn, Reflush, OnFightClick, OnSweepClick, Hide, Start,
        InitAwardInfo, InitChallengeInfo, InitSfBtnInfo)
