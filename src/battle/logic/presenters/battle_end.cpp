/*
 * Leads from the server's end message to the result screen. Process stores the message, sends the
 * dispatcher back to the lobby state and clears the field; a second later Handle sets the camera,
 * hides the models and reports the result. A won battle outside the ladder may then play its
 * dialogue, and StartBattleEffect hides the battle's interface and loads the result screen.
 * StartBattleResult opens that screen and has CompleteBattleEffect end the show 0.2 seconds later,
 * while a replay goes to EndReplay instead.
 */
#include "battle/logic/presenters/battle_end.h"

#include "account/account_data.h"
#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_level.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/buff_static.h"
#include "battle/logic/env_static.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/models/battle_logic_pos.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "dispatch/message_handler.h"
#include "engine/camera_rig.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "net/protocol/statistics.h"
#include "services/data_analysis_helper.h"
#include "ui/dialogue/dialog_mgr.h"
#include "ui/ui_lobby_singleton.h"
#include "ui/waiting_res_mgr.h"

namespace {

constexpr float kWinnersSeconds = 1, kResultSeconds = 0.2f, kCameraBackOff = 2.5f;
constexpr uint32_t kLastFirstStepsLevel = 510;
constexpr int32_t kLastFirstStep = 17;

// Without a lobby the battle counts as no ladder battle, and the null check keeps Instance from
// being used.
bool IsLadderBattle() {
  return !UILobbySingleton::IsNull() && UILobbySingleton::Instance()->CurMatchType == Protocol::LadderMatch;
}

bool ReportsLevels(Protocol::PveType type) {
  return type == Protocol::Normal_Pve || type == Protocol::GoldChallenge || type == Protocol::College ||
         type == Protocol::TowerEvent;
}

// Each reported type sends FinishLevel, but the steps after the second check are for Normal_Pve
// alone. Level 510 also reports step 17 of the login steps.
void ReportLevelWon(Protocol::PveType type, uint32_t level, const Ref<Protocol::PveAward>& award) {
  DataAnalysisHelper::FinishLevel(level);
  // An award message without a first award is reported as 0 gold.
  if (type == Protocol::GoldChallenge)
    DataAnalysisHelper::GoldChallengEvent(award && award->firstAward ? award->firstAward->gold : 0);
  if (type != Protocol::Normal_Pve) return;
  DataAnalysisHelper::FetterChallengEvent(level, award && award->extraAward);
  if (level == kLastFirstStepsLevel) DataAnalysisHelper::LoginStepEvent(kLastFirstStep);
  BattleTutorialHooks::OnLevelPassed();
}

// Types other than Normal_Pve report the loss with an empty detail. A ShenYuan level adds the
// count from WinRequestStatic as text, so a count of 12 goes out as "12".
void ReportLevelLost(Protocol::PveType type, uint32_t level) {
  if (type != Protocol::Normal_Pve) return DataAnalysisHelper::FailLevel(level, "");
  const RowRef<LevelStaticData> row = CurrentLevel();
  if (!row) return;
  const bool is_abyss = row->m_eBattleType == LevelStaticData::eBattleType::ShenYuan;
  DataAnalysisHelper::FailLevel(level,
                                is_abyss ? std::to_string(WinRequestStatic::Instance()->GetInfiniteCount()) : "");
}

}  // namespace

// Reads the score while the battle is still ahead, since the stored score may have changed by the
// time the result is shown.
void MsgProcess_BattleEndNtf::Awake() {
  PresenterOf::Awake();
  if (IsLadderBattle()) m_uiRankBefore = uint32_t(Player().GetDBStaticValue(Protocol::Season_Score));
}

void MsgProcess_BattleEndNtf::ClearField() {
  BattleTutorialHooks::OnFieldCleared();
  ReplaceInfoStatic::Instance()->GotoState(ShowState::Hide);
  CountDownInfoStatic::Instance()->Show(false);
  BattleHooks::CloseEndlessPanels();
  EnvStatic::Instance()->HideAll();
  BuffStatic::Instance()->DestroyAllBuff();
  HeroCommonInfoStatic::Instance()->ShowAll(false);
  Logic().HideVFX();
  BattleLogicPos::Instance()->HideAllTrap();
}

// The stored message doubles as the flag, so there is no separate state to keep in step with it.
bool MsgProcess_BattleEndNtf::IsBattleEnd() const { return bool(m_Ntf); }
bool MsgProcess_BattleEndNtf::IsWin() const { return m_bWin; }

void MsgProcess_BattleEndNtf::Process() {
  // Has to come before m_Ntf and m_bWin are set, so that a repeated message can't replace the
  // first result either.
  if (IsBattleEnd()) return;  // a second end message would credit the awards twice
  const Ref<Protocol::BattleEndNotify> ntf = Message().battle_end_notify;
  m_bWin = ntf->result == Protocol::Match_Win;
  m_Ntf = ntf;
  BeginShow();
  // Scheduled ahead of the clean-up, so the next step is already due if something below throws.
  Invoke(&MsgProcess_BattleEndNtf::Handle, kWinnersSeconds);

  MessageHandler& dispatcher = *MessageHandler::Instance();
  dispatcher.SetState(MessageHandler::eState::Lobby);
  dispatcher.m_uiGamerServerId = dispatcher.m_uiRoomId = 0;
  Logic().m_bUseSurrenderAlready = false;
  Logic().m_bSelfPhaseEnd = true;  // the hands stay on the screen for another second
  WaitingResMgr::Instance()->Hide();
  BattleSpeedStatic::Instance()->SpeedRecover();
  ClearField();
  m_bWin ? CameraInfoStatic::Instance()->InitFriendTeamLookAt() : CameraInfoStatic::Instance()->InitEnemyTeamLookAt();
}

void MsgProcess_BattleEndNtf::Handle() {
  // Guarded so that a failure in the camera, the models or the reports doesn't keep the player
  // from the dialogue or the result screen, which are started after it.
  RunGuarded("Handle", [this] {
    CameraInfoStatic& camera = *CameraInfoStatic::Instance();
    camera.RemoveAllLookAt();
    Object& framed = *camera.m_Default->m_VCTargetGroup->object();
    // Centres the group on x and moves it back along z, keeping its height: from (3, 1, 4) it goes
    // to (0, 1, 1.5).
    framed.SetPosition({0, framed.Position().y, framed.Position().z - kCameraBackOff});
    HeroModelMgr::Instance()->HideAllHeroModel();
    ReportEnd();
  });
  // Chosen outside the guarded part, so one of the two paths is taken in either case. A lost
  // battle or a ladder battle skips the dialogue.
  m_bWin && !IsLadderBattle() && LevelPlaysDialogs() ? StartBattleWinDialog() : StartBattleEffect();
}

// The level report and the infinite mode's report are independent, so one battle can send both. A
// replay sends neither, as its battle isn't being fought now.
void MsgProcess_BattleEndNtf::ReportEnd() const {
  if (BattleHooks::IsReplay()) return;
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  if (Logic().IsPvEMatch() && ReportsLevels(lobby.PVEType))
    m_bWin ? ReportLevelWon(lobby.PVEType, lobby.CurLevelID, m_Ntf->pveAward)
           : ReportLevelLost(lobby.PVEType, lobby.CurLevelID);
  if (BattleLogicSingleton::Instance()->m_bInfiniteMode)
    DataAnalysisHelper::InfiniteLevelFinishedEvent(lobby.CurLevelID, m_Ntf->infiteFloorNum);
}

void MsgProcess_BattleEndNtf::StartBattleWinDialog() {
  Log("StartBattleWinDialog");
  const RowRef<LevelStaticData> level = CurrentLevel();
  // A missing level row or dialogue id 0 means there is nothing to play, so the chain goes on at
  // once.
  if (!level || level->m_uiWinDialogId == 0) return CompleteBattleWinDialog();
  // Looks the presenter up when the dialogue ends instead of capturing it, since it may be gone by
  // then.
  auto go_on = [] {
    if (!IsNull()) Instance()->CompleteBattleWinDialog();
  };
  DialogMgr::Instance()->Show(level->m_uiWinDialogId, go_on, false);
}

void MsgProcess_BattleEndNtf::CompleteBattleWinDialog() { StartBattleEffect(); }

void MsgProcess_BattleEndNtf::StartBattleEffect() {
  Log("StartBattleEffect");
  Logic().ShowBattleUI(false);
  Logic().ShowOperation(false, false);
  BattleHooks::LoadResultScreen();
  IsLadderBattle() ? StartRankShow() : StartBattleResult();
}

void MsgProcess_BattleEndNtf::StartRankShow() { StartBattleResult(); }
void MsgProcess_BattleEndNtf::CompleteRankShow() { CompleteBattleEffect(); }

void MsgProcess_BattleEndNtf::StartBattleResult() {
  // Leaves before the timer is set, so a replay never gets to the result screen from here.
  if (BattleHooks::IsReplay()) return BattleHooks::EndReplay();
  Invoke(&MsgProcess_BattleEndNtf::CompleteBattleEffect, kResultSeconds);
  BattleHooks::ShowResultScreen(m_Ntf);
}

void MsgProcess_BattleEndNtf::CompleteBattleEffect() {
  // Lets a call that comes after the show has ended pass without finishing it twice.
  if (IsShowing()) Finish();
}

// The watchdog must not cut this show short: its steps lead the player to the result screen.
void MsgProcess_BattleEndNtf::ForceFinish() { Finish(); }

MEMBERS(MsgProcess_BattleEndNtf, Presenter, m_Ntf, m_bWin, m_uiRankBefore, Handle, StartBattleWinDialog,
        CompleteBattleWinDialog, StartBattleEffect, StartRankShow, CompleteRankShow, StartBattleResult,
        CompleteBattleEffect, IsBattleEnd, IsWin)
