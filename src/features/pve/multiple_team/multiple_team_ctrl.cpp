/*
 * Puts each choice made on the event's screen into MultipleTeamModel first and then has the canvas
 * draw it. Choosing a chapter runs down a chain: the model picks the level, the canvas draws the
 * chapter and the level, and the team comes last. The start button goes through CheckStart, which
 * relies on the level, team slot and used flag that this chain left in the model. A reset is only
 * asked for here; the chain runs again in ResetSuccess.
 */
#include "features/pve/multiple_team/multiple_team_ctrl.h"

#include "account/account_data.h"
#include "dispatch/requests/pve_requests.h"
#include "engine/preferences.h"
#include "features/pve/level_progress.h"
#include "features/pve/multiple_team/multiple_team_canvas.h"
#include "features/pve/multiple_team/multiple_team_model.h"
#include "features/shared/prepare_fight.h"
#include "features/teams/package_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "foundation/time_mgr.h"
#include "lobby/currency/game_common_unit.h"
#include "lobby/currency/power_panel.h"
#include "net/protocol/deck.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kResetChapterBox = 795;

}  // namespace

std::string MultipleTeamCtrl::ParsePath(const std::string& path) { return "UI/MultipleTeam/" + path + ".png"; }

// Init has to come first, since it looks up the event tested below. If the screen could be raised
// or fails to open, the method ends there, so the chapter choice and the dialogue follow only a
// new opening.
void MultipleTeamCtrl::Show() {
  DebugOutput::Log("Show MultipleTeam");
  TeamEvent().Init();
  if (!TeamEvent().m_CurrentTeamInfo) return DebugOutput::Log("no activity data");
  if (rootCanvas.Raise() || !rootCanvas.Open(nullptr)) return;
  rootCanvas->Refresh();
  DifCtlItemOnToggleValue(TeamEvent().m_CurrentChater);
  FirstEnter();
}

// Keeps the chosen team slot, whereas DifCtlItemOnToggleValue goes back to slot 0.
void MultipleTeamCtrl::Redraw() {
  const MultipleTeamModel& event = TeamEvent();
  rootCanvas->gameCommonUnit->UpdateData();
  rootCanvas->ShowChapter();
  UpdateLevelInfo(event.m_LevelStaticData);
  TeamToggleItemonValueChanged(event.m_CurrentChater, event.m_CurrentTeamIndex);
}

void MultipleTeamCtrl::CloseCanvas() { rootCanvas.Close(); }

// Needs a running event, which Show has checked. The key holds role and dialogue, so role 42 with
// dialogue 7 gives "42EventMultipleTeamStage7", and another role or dialogue plays anew. Dialogue
// 0 means there is none.
void MultipleTeamCtrl::FirstEnter() {
  const int32_t dialogue = TeamEvent().m_CurrentTeamInfo->DialogID;
  const std::string key = Format("{0}EventMultipleTeamStage{1}", Player().RoleInfo->roleId, dialogue);
  if (dialogue == 0 || Preferences().Has(key)) return;
  Preferences().SetInt(key, 1);
  DialogMgr::Instance()->Show(uint32_t(dialogue), nullptr, false);
}

void MultipleTeamCtrl::DifCtlItemOnToggleValue(int32_t index) {
  TeamEvent().ChooseChapter(index);
  if (rootCanvas) rootCanvas->ShowChapter();
  UpdateLevelInfo(TeamEvent().m_LevelStaticData);
  TeamToggleItemonValueChanged(index, 0);
}

// IsSpent looks in the model's chosen chapter, so index1 has to be that chapter for the flag to be
// right. A slot without a team counts as unused.
void MultipleTeamCtrl::TeamToggleItemonValueChanged(int32_t index1, int32_t index2) {
  MultipleTeamModel& model = TeamEvent();
  auto team = model.GetDBTeamInfo(index1, index2);
  model.m_CurrentTeamIndex = index2;
  model.m_CurrentTeamIsUsed =
      team && std::ranges::any_of(team->heros, [&](uint32_t hero) { return model.IsSpent(hero); });
  if (rootCanvas) rootCanvas->ShowTeam(team);
}

// A null row is stored too, and CheckStart then refuses; the canvas keeps the level it drew
// before.
void MultipleTeamCtrl::UpdateLevelInfo(RowRef<LevelStaticData> data) {
  TeamEvent().m_LevelStaticData = data;
  if (rootCanvas && data) rootCanvas->ShowLevel(*data);
}

bool MultipleTeamCtrl::CheckChapterStarted(int32_t index) {
  const MultipleTeamInfoChapter* chapter = TeamEvent().GetChapter(index);
  if (!chapter) return false;
  const TimeMgr& clock = *TimeMgr::Instance();
  if (clock.GetCurDateTime() >= clock.ConvertStringTime(chapter->StartTime)) return true;
  ShowHint("MutiChapterUnlock02", chapter->StartTime);
  return false;
}

// The first check that fails ends the method. Stamina equal to the cost is enough: 10 against a
// cost of 10 passes, 9 opens the stamina panel. A missing team gets as far as the last check
// because its used flag is false.
bool MultipleTeamCtrl::CheckStart() {
  const MultipleTeamModel& model = TeamEvent();
  if (!model.m_LevelStaticData || !CheckChapterStarted(model.m_CurrentChater)) return false;
  if (model.m_CurrentTeamIsUsed) {
    ShowHint("MutiTeamUsed02");
    return false;
  }
  if (!CheckRoleLevel(model.m_LevelStaticData->m_uiOpenLv)) return false;
  if (Player().curMultipleTeamStamina < int32_t(model.m_LevelStaticData->m_uiStamina)) {
    PowerPanel::Instance()->ShowMultipleTeamPanel();
    return false;
  }
  if (model.GetCurrentDBTeamInfo(model.m_CurrentTeamIndex)) return true;
  ShowHint("MutiTeamNotEdit");
  return false;
}

void MultipleTeamCtrl::StartButton() {
  if (CheckStart()) PrepareFight({.level = TeamEvent().m_LevelStaticData->m_uiID, .type = Protocol::MultipleTeamPVE});
}

void MultipleTeamCtrl::EditTeam() {
  if (TeamEvent().m_CurrentTeamIsUsed) return ShowHint("MutiTeamUsed01");
  PackageMgr::Instance()->ShowEditModel(PackageMgr::eEditType::MultipleTeam);
}

void MultipleTeamCtrl::ResetButton() {
  // The chapter is read when the callback runs, not when the box opens. It is the server's number,
  // so chosen index 2 is sent as 3.
  MessageBoxMgr::Instance()->Show(kResetChapterBox, [] {
    const int32_t chapter = TeamEvent().GetServerCurrentChater();
    DebugOutput::Log(Format("ResetButton chater:{0}", chapter));
    PveRequests::ResetMultipleTeamLevel(chapter);
  });
}

// Choosing the same chapter again rereads its progress from the role's record, which must be up to
// date by now.
void MultipleTeamCtrl::ResetSuccess() {
  if (rootCanvas) DifCtlItemOnToggleValue(TeamEvent().m_CurrentChater);
}

void MultipleTeamCtrl::ShowStaminaPanel(bool isShow) {
  if (rootCanvas) rootCanvas->ShowStaminaPanel(isShow);
}

void MultipleTeamCtrl::BuyMultipleTeamStamina() { PveRequests::BuyMultipleTeamStamina(); }

MEMBERS(MultipleTeamCtrl, void, rootCanvas, Show, CloseCanvas, ParsePath, DifCtlItemOnToggleValue,
        TeamToggleItemonValueChanged, UpdateLevelInfo, StartButton, CheckStart, EditTeam, ResetButton, ResetSuccess,
        ShowStaminaPanel, BuyMultipleTeamStamina, FirstEnter)
