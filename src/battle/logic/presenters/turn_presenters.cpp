/*
 * Opens a turn, and then a fighter's phase within it, by bringing the battle state and the
 * displays to the values in the message. The turn presenter clears the acting hero, shows the
 * turn's data and then waits in Step::Show until CompleteShow is called. The phase presenter waits
 * for nothing: its steps call one another directly, switch the acting hero, lower his cooldowns,
 * open the hand and, in auto battle, send the request for his move. ShowTurn and ShowHand are
 * static, since ReconnectMgr uses them without a running presenter.
 */
#include "battle/logic/presenters/turn_presenters.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/presenters/npc_talk.h"
#include "battle/scene/effects/battle_logic_vfx.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/models/hero_model.h"
#include "battle/scene/preload/battle_preload_level.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/operation_static.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/hand/skill_operation_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "dispatch/message_handler.h"
#include "dispatch/requests/battle_requests.h"
#include "engine/assets.h"
#include "features/settings/config_mgr.h"
#include "foundation/device_info.h"
#include "net/protocol/battle.h"
#include "net/protocol/packet.h"
#include "ui/ui_lobby_singleton.h"

void MsgProcess_TurnStartNtf::Process() {
  BeginShow();
  // Done before SetCurHero, which replaces m_CurHero and would leave the old hero out of reach
  // here.
  if (Logic().m_CurHero) Logic().m_CurHero->HideActionVFX();
  Logic().SetCurHero(BattleDefine::cInvalidIndex);
  m_Ntf = Message().turn_start_notify;
  BattleHooks::TurnStart(m_Ntf->roundCount);
  StartShow();
}

void MsgProcess_TurnStartNtf::StartShow() {
  // The step is opened before the displays start, so CompleteShow finds it open however soon it is
  // called.
  Await(Step::Show);
  ShowTurn(*m_Ntf);
  WinRequestStatic::Instance()->InitTurnCount();
  WinRequestStatic::Instance()->InitRemainTurnCount();
}

void MsgProcess_TurnStartNtf::ShowTurn(const Protocol::TurnStartNotify& ntf) {
  TurnInfoStatic::Instance()->Init(ntf.roundCount);
  // The preview is for the round after this one: in round 3 it is given 4.
  ManaInfoStatic::Instance()->UpdateNextTurnMana(ntf.roundCount + 1);
  HeroActionOrderStatic::Instance()->OnTurnStart(ntf.bReverse, ntf.actionSequence);
}

void MsgProcess_TurnStartNtf::CompleteShow() {
  // A completion that isn't awaited has no effect; without this check a stray call would finish
  // the presenter.
  if (!Arrived(Step::Show)) return;
  const bool is_tight = !DeviceInfoGetter::IsNull() && DeviceInfoGetter::Instance()->isLessThan1024MB;
  // On devices with little memory, unused assets are unloaded in every second round, once the turn
  // has been shown: in rounds 2, 4 and 6, but not in 1 or 3. Round 0 is even too, so it has to be
  // excluded by itself.
  if (is_tight && m_Ntf->roundCount != 0 && m_Ntf->roundCount % 2 == 0) Content().UnloadUnused();
  Finish();
}

void MsgProcess_PhaseStartNtf::Process() {
  BeginShow();
  BattleLogicStatic& logic = Logic();
  // This is still the hero who acted before. He can be missing, as the start of a turn clears the
  // acting hero, hence the check in StartHeroPhaseStart.
  m_CurHero = logic.GetCurHero();
  m_Ntf = Message().phase_start_notify;
  CameraInfoStatic::Instance()->ShowLevelDefault();
  // The phase of an enemy or of a friendly NPC leaves the remembered id as it was, so it keeps
  // naming the last hero of the player's own.
  if (logic.IsHeroFriend(m_Ntf->heroIndex) && !logic.IsNpc(m_Ntf->heroIndex))
    logic.m_uiLastActionHeroId = m_Ntf->heroIndex;
  logic.m_uiPhaseUseScrollCount = 0;
  HeroActionOrderStatic::Instance()->PhaseStartProcess(m_Ntf->heroIndex);
  ReplaceInfoStatic::Instance()->GotoState(ShowState::Hide);
  StartPhaseStartDialog();
}

// Phase dialogues don't exist, although the message has an id for one.
void MsgProcess_PhaseStartNtf::StartPhaseStartDialog() {
  Log("StartPhaseStartDialog" + m_Ntf->dialogId);
  CompletePhaseStartDialog();
}

void MsgProcess_PhaseStartNtf::CompletePhaseStartDialog() {
  Log("CompletePhaseStartDialog" + m_Ntf->dialogId);
  StartHeroPhaseStart();
}

void MsgProcess_PhaseStartNtf::StartHeroPhaseStart() {
  // Must come before the switch below, after which m_CurHero no longer means the hero whose phase
  // is over.
  if (m_CurHero) m_CurHero->SetCommonInfo();
  Logic().SetCurHero(m_Ntf->heroIndex);
  m_CurHero = Logic().GetCurHero();
  if (!m_CurHero) return;

  // ReconnectMgr::HandlePhaseStart makes the same call for a replayed phase; a change to one must
  // be made to the other, or the cooldowns differ after a reconnect.
  m_CurHero->SubAllSkillCD();
  if (UILobbySingleton::Instance()->CurMatchType != Protocol::PveMatch)
    CountDownInfoStatic::Instance()->ShowPhaseEnd(m_CurHero->IsFriend(), m_Ntf->phaseEndTime);
  // A hero without a model still gets his phase; he just goes without the rush effect and the
  // camera point.
  if (const Live<HeroModel> model = m_CurHero->m_HeroModel) {
    if (m_Ntf->isRush) BattleLogicVFX::Instance()->Play_Show("Pass_Rush", model);
    if (model->head_Point) BattlePreloadLevel::Instance()->SetShowCamera(model->head_Point);
  }
  ShowHand();
  m_CurHero->SetCommonInfo();
  BattleHooks::PhaseStart(*m_CurHero);
  m_CurHero->OnPhaseStart();
  CompleteHeroPhaseStart();
}

// Decides what lies open when a phase starts. A controllable hero gets either cards or skills:
// with 3 cards and the setting for cards first it calls ShowOperation(true, false), while with no
// cards, or with the setting off, it calls ShowOperation(false, true). For other heroes the skills
// stay closed and the cards show if the hand holds any. The card panel is initialised after that
// choice in both cases.
void MsgProcess_PhaseStartNtf::ShowHand() {
  BattleLogicStatic& logic = Logic();
  const bool has_cards = logic.GetScrollCount() > 0;
  if (logic.IsCurHeroControllable()) {
    OperationStatic::Instance()->InitHeadIcon();
    OperationStatic::Instance()->InitTriggerSkill();
    SkillOperationStatic::Instance()->InitAll();
    const bool cards_first = has_cards && ConfigMgr::Instance()->GetBattleShowScrollFirst();
    logic.ShowOperation(cards_first, !cards_first);
  } else {
    logic.ShowOperation(has_cards, false);
  }
  ScrollOperationStatic::Instance()->InitAll();
}

void MsgProcess_PhaseStartNtf::CompleteHeroPhaseStart() {
  Log("CompletePhaseStart");
  const bool is_left = !MessageHandler::Instance()->IsInBattleState();  // a login leads into another scene
  if (m_CurHero->IsFriend() && AutoBattleStatic::Instance()->IsAutoBattle() && !is_left)
    BattleRequests::SendAutoBattleReq();
  EnemyTalk();
  Finish();
}

// Gives the enemies in front a chance to speak when a friendly hero's phase starts. Enemies
// without a talking NPC's row are passed over. The running count is a field of the enemy and not
// of this presenter, so it outlasts the phase.
void MsgProcess_PhaseStartNtf::EnemyTalk() {
  if (!m_CurHero->IsFriend()) return;
  for (const auto& enemy : Logic().m_Enemy.FrontHeros())
    if (const RowRef<NpcStaticData> npc = TalkingNpc(*enemy))
      TalkByChance(*enemy, npc->m_strPlayerActionTalkId, npc->m_iPlayerActionTalkCount, npc->m_fPlayerActionTalkChance,
                   enemy->m_iPlayerActionTalkCount);
}

// The base class finishes first, and the rest concerns friendly heroes alone. Clearing
// m_bSelfPhaseEnd marks the player's phase as open again. A hero who is charging and not frozen
// has the skill panel hidden, which ShowHand may have opened a moment earlier.
void MsgProcess_PhaseStartNtf::Finish() {
  Presenter::Finish();
  if (!m_CurHero || !m_CurHero->IsFriend()) return;
  BattleTutorialHooks::OnOwnPhaseStart(m_CurHero->GetIndex());
  Logic().m_bSelfPhaseEnd = false;
  if (!m_CurHero->IsNpc() && m_CurHero->IsCharge() && !m_CurHero->IsFreeze())
    SkillOperationStatic::Instance()->GotoState(ShowState::Hide);
}

MEMBERS(MsgProcess_TurnStartNtf, Presenter, m_Ntf, StartShow, CompleteShow, ShowTurn)
MEMBERS(MsgProcess_PhaseStartNtf, Presenter, m_Ntf, StartPhaseStartDialog, CompletePhaseStartDialog,
        StartHeroPhaseStart, CompleteHeroPhaseStart, EnemyTalk)
