/*
 * Fits the battle screen to whether a record is being played, which each control asks of
 * BattleRecordMgr when it awakes or starts. Leaving goes through EndReplay, and pausing through
 * the game's TimeController.
 */
#include "battle/replay/replay_controls.h"

#include "battle/replay/battle_record_mgr.h"
#include "engine/button.h"
#include "foundation/time_controller.h"
#include "ui/fill.h"

void ExitVideoStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_BtnExitVideo, BattleRecordMgr::IsReplay());
  SetShown(m_HandCover, BattleRecordMgr::IsReplay());
}

void ExitVideoStatic::OnExitVideoButtonClick() { BattleRecordMgr::Instance()->EndReplay(); }

void ReplayPauseButton::Start() {
  // In a live battle the button switches off its own object.
  object()->SetActive(BattleRecordMgr::IsReplay());
  ShowState();
}

void ReplayPauseButton::OnPauseButtonClick() {
  if (!BattleRecordMgr::IsReplay()) return;  // the lobby is being loaded, and a pause now would last there
  isPause = !isPause;
  // A multiple of 0 stops the time, and 1 lets it run on.
  TimeController::Instance()->SetMultiple(isPause ? 0 : 1);
  ShowState();
}

// The two objects are shown in turn: the pause sign while the record runs, the play sign while it
// stands.
void ReplayPauseButton::ShowState() {
  SetShown(pauseObj, !isPause);
  SetShown(playObj, isPause);
}

void VideoReplayStatic::Awake() {
  SetInstance(this, false);
  SetShown(m_BtnStart, false);
  SetShown(m_BtnStop, false);
}

MEMBERS(ExitVideoStatic, Component, m_BtnExitVideo, m_HandCover, OnExitVideoButtonClick)
MEMBERS(ReplayPauseButton, Component, pauseObj, playObj, isPause, OnPauseButtonClick)
MEMBERS(VideoReplayStatic, Component, m_bNeedPreview, m_BtnStart, m_BtnStop)
