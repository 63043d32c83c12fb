/*
 * Fills one row for each level of the chosen challenge and turns a row's clicks into a fight or a
 * sweep. A click travels from the row to the panel singleton as a position, and the panel looks
 * the level up again through Levels(). isGold picks both that list and the type of the fight, so
 * it must not change while rows of the other list are on screen.
 */
#include "features/pve/daily/daily_difficulty_panel.h"

#include "account/account_data.h"
#include "dispatch/requests/pve_requests.h"
#include "features/pve/level_progress.h"
#include "features/pve/level_widgets.h"
#include "features/shared/prepare_fight.h"
#include "foundation/language_text.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"
#include "ui/pointer/double_press.h"
#include "ui/ui_lobby_singleton.h"

void DailyDifficultyData::Init(int32_t index, uint32_t levelID) {
  curIndex = index;
  curlevelID = levelID;
  const LevelStaticData& level = *LevelRow(levelID);
  // The bound is inclusive: with an unlock level of 10, a role at 9 is locked and one at 10 is
  // not.
  const bool is_locked = Player().RoleInfo->level < level.m_uiUnlockLevel;
  // Index 0 gives the key DailyChallenge11, and index 2 gives DailyChallenge13.
  SetText(titleText, LanguageText(Format("DailyChallenge1{0}", index + 1)));
  SetText(costText, Format("-{0}", level.m_uiStamina));
  SetText(sweepText, LanguageText("sweepText"));
  SetText(unlockText, LanguageText("DailyChallenge16", level.m_uiUnlockLevel));
  SetGrey(bgImage, is_locked);
  SetShown(lockObject, is_locked);
  SetShown(unlockText, is_locked);
  SetShown(challengeBtn, !is_locked);
  // A sweep needs an earlier win as well as the role level, so an open level not yet won offers
  // only the challenge.
  SetShown(sweepBtn, !is_locked && IsLevelWon(levelID));
}

void DailyDifficultyData::OnChallengeClick() { DailyDifficultyPanel::Instance()->OnChallengeClick(curIndex); }
void DailyDifficultyData::OnSweepClick() { DailyDifficultyPanel::Instance()->OnSweepClick(curIndex); }
void DailyDifficultyCanvas::Hide() { DailyDifficultyPanel::Instance()->DestroyCanvas(); }

void DailyDifficultyPanel::Awake() { SetInstance(this, false); }
void DailyDifficultyPanel::DestroyCanvas() { rootCanvas.Close(); }

const List<RowRef<LevelStaticData>>& DailyDifficultyPanel::Levels() const {
  const auto& table = *LevelStaticDataSingleton::Instance();
  return isGold ? table.goldLevelList : table.fragmentLevelList;
}

Protocol::PveType DailyDifficultyPanel::Type() const {
  return isGold ? Protocol::GoldChallenge : Protocol::FragmentChallenge;
}

void DailyDifficultyPanel::Show(bool _isGold) {
  if (!rootCanvas.Open(object())) return;
  // Has to be set before ShowLevels, which reads it through Levels().
  isGold = _isGold;
  ShowLevels();
}

void DailyDifficultyPanel::ShowLevels() {
  FillCells(rootCanvas->dataList, Levels().size(),
            [this](DailyDifficultyData& row, size_t i) { row.Init(int32_t(i), Levels()[i]->m_uiID); });
}

void DailyDifficultyPanel::OnChallengeClick(int32_t difficulty) { GotoLevel(Levels()[difficulty]->m_uiID); }
void DailyDifficultyPanel::OnSweepClick(int32_t difficulty) {
  // The second press of a quick pair is dropped, so that it doesn't send another sweep.
  if (!IsDoublePress()) SweepLevel(Levels()[difficulty]->m_uiID);
}
void DailyDifficultyPanel::GotoLevel(uint32_t levelID) { PrepareFight({.level = levelID, .type = Type()}); }

void DailyDifficultyPanel::SweepLevel(uint32_t levelID) {
  // The request takes only the level and a count of 1, so the mode is noted in the lobby singleton
  // before it goes out.
  UILobbySingleton::Instance()->PVEType = Type();
  PveRequests::SweepLevelReq(levelID, 1);
}

MEMBERS(DailyDifficultyData, Component, lockObject, sweepBtn, challengeBtn, titleText, unlockText, sweepText, costText,
        bgImage, curIndex, curlevelID, Init, OnChallengeClick, OnSweepClick)
MEMBERS(DailyDifficultyCanvas, Component, dataList, Hide)
MEMBERS(DailyDifficultyPanel, Component, rootCanvas, isGold, Show, OnChallengeClick, OnSweepClick, GotoLevel,
        SweepLevel, DestroyCanvas, Awake)
