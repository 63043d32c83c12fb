/*
 * Rebuilds a running battle after a reconnect: past messages are applied with little or none of
 * their show, and the scene is then built once from the result. InitGame sets up both sides from
 * the stored battle information, the Handle methods bring the data forward message by message, and
 * EndFastForward clears the reconnecting flag and starts the preload. ShowGame then displays what
 * the replay has left. The state lives in the same singletons that live play uses, so a Handle
 * method has to leave them as the matching presenter would.
 */
#include "battle/logic/reconnect_mgr.h"

#include "battle/logic/battle_hooks.h"
#include "battle/logic/battle_level.h"
#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/buff_static.h"
#include "battle/logic/env_static.h"
#include "battle/logic/presenters/entry_presenters.h"
#include "battle/logic/presenters/turn_presenters.h"
#include "battle/logic/presenters/update_presenters.h"
#include "battle/logic/trap_static.h"
#include "battle/scene/effects/camera_info_static.h"
#include "battle/scene/fighters/hero.h"
#include "battle/scene/fighters/states.h"
#include "battle/screen/bars/hero_common_info.h"
#include "battle/screen/displays/hero_action_order.h"
#include "battle/screen/displays/mana_info_static.h"
#include "battle/screen/displays/profile_static.h"
#include "battle/screen/displays/turn_displays.h"
#include "battle/screen/hand/replace_info_static.h"
#include "battle/screen/hand/scroll_operation_static.h"
#include "battle/screen/menus/battle_controls.h"
#include "battle/screen/menus/level_panels.h"
#include "boot/loading/loading_mgr.h"
#include "boot/loading/ui_loading_scene_singleton.h"
#include "dispatch/message_handler.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"
#include "net/protocol/match.h"
#include "net/protocol/packet.h"
#include "tables/skills.h"
#include "ui/ui_lobby_singleton.h"

namespace {

BattleLogicStatic& Rebuilt() { return *BattleLogicStatic::Instance(); }

// Clears the acting hero, or a replacement choice that follows would open his finished phase again.
void EndPhaseSilently() { Rebuilt().SetCurHero(BattleDefine::cInvalidIndex); }

// Writes the hit points straight into the hero's attributes instead of calling SetHp. At 0 it also
// does the bookkeeping of a death: the battle logic is told, the death is marked as handled and
// the action order is updated. A value above 0 changes the number and nothing else, and an unknown
// index is ignored.
void SetHpSilently(uint32_t uiHeroIndex, uint32_t hp) {
  const Ref<Hero> hero = Rebuilt().GetHeroByIndex(uiHeroIndex);
  if (!hero) return;
  hero->m_HeroAttr->hp = hp;
  if (hp != 0) return;
  Rebuilt().HeroDead(*hero);
  hero->m_bAlreadyHandleDead = true;
  HeroActionOrderStatic::Instance()->DeadProcess(uiHeroIndex);
}

}  // namespace

void ReconnectMgr::Awake() { SetInstance(this, false); }

// Can be asked before a manager exists, and then answers false.
bool ReconnectMgr::IsRunning() { return !IsNull() && Instance()->IsReconnecting(); }
bool ReconnectMgr::IsReconnecting() const { return m_bReconnecting; }
void ReconnectMgr::StartReconnecting() { m_bReconnecting = true; }
void ReconnectMgr::StopReconnecting() { m_bReconnecting = false; }

// The lobby singleton holds the match type and the level because ShowUI and the phase presenter
// read them from there.
void ReconnectMgr::InitMatchType(Protocol::MatchType matchType) {
  UILobbySingleton::Instance()->CurMatchType = matchType;
}
void ReconnectMgr::InitLevelId(uint32_t levelId) { UILobbySingleton::Instance()->CurLevelID = levelId; }

void ReconnectMgr::OnLoadingFinish() { InitGame(); }

bool ReconnectMgr::InitGame() {
  MessageHandler::Instance()->m_bWaitingBattleStart = false;
  UILoadingSceneSingleton::Instance()->m_bBattleScene = true;
  BattleLogicStatic& logic = Rebuilt();
  // The battle information has to be in place before the sides create their heroes and pets, and
  // the interface is set up after both sides. The models aren't made here; ShowHero sees to them
  // once the replay is over.
  logic.InitBattleNtf(BattleLogicSingleton::Instance()->GetBattleInfo());
  BattleLogicSingleton::Instance()->CheckBoss();
  for (bool bFriend : {true, false}) {
    logic.Side(bFriend).InitBattleHeros();
    logic.Side(bFriend).InitBattlePet();
  }
  logic.InitBattleUI();
  logic.m_bBattleStart = true;
  return true;
}

// Calls ShowTurn directly, so no step is opened that would wait for a completion. The turn hook
// isn't run for replayed turns; ShowActionHero runs it once, for the last of them.
void ReconnectMgr::HandleTurnStart(const Protocol::TurnStartNotify& ntf) { MsgProcess_TurnStartNtf::ShowTurn(ntf); }

// Keeps the lasting effects of a phase start: the card count, the acting hero, the cooldowns and
// the deadline. The hand, the hooks and the hero's own reaction are left to ShowActionHero, which
// needs them just for the phase that is still open at the end.
void ReconnectMgr::HandlePhaseStart(const Protocol::PhaseStartNotify& ntf) {
  BattleLogicStatic& logic = Rebuilt();
  logic.m_uiPhaseUseScrollCount = 0;
  logic.SetCurHero(ntf.heroIndex);
  if (!logic.m_CurHero) return;
  if (logic.IsCurHeroControllable()) logic.m_uiLastActionHeroId = ntf.heroIndex;
  // Has to run for every replayed phase, or the cooldowns would stand higher than they did in live
  // play.
  logic.m_CurHero->SubAllSkillCD();
  CountDownInfoStatic::Instance()->ShowPhaseEnd(logic.m_CurHero->IsFriend(), ntf.phaseEndTime);
}

void ReconnectMgr::HandleGetScroll(const Protocol::GetCardNotify& ntf) { Rebuilt().HandleGetScroll(ntf); }

void ReconnectMgr::HandleUseSkillNtf(const Protocol::UseActiveSkillNotify& ntf) {
  // A set flag marks the closing message of a skill. It ends the phase, except after a Deposit
  // attack or when the user isn't the hero whose phase it is, as in a counter-attack. Cooldown and
  // mana are dealt with at the opening message, so they count once per skill.
  if (ntf.flag) {
    if (ntf.attackType != Protocol::Deposit && ntf.heroIndex == Rebuilt().GetCurHeroIndex()) EndPhaseSilently();
    return;
  }
  // A counter-attack or a released charge starts no cooldown, as in live play.
  const Ref<Hero> hero = Rebuilt().GetHeroByIndex(ntf.heroIndex);
  if (hero && ntf.attackType == Protocol::Normal) hero->StartSkillCD(ntf.skillId);
  // Escaping is treated as dropping to 0 hit points, so the user goes through the same bookkeeping
  // as a hero who died.
  if (SkillStaticDataSingleton::Instance()->IsEscapeSkill(ntf.skillId)) SetHpSilently(ntf.heroIndex, 0);
  ManaInfoStatic::Instance()->Consume(Rebuilt().IsHeroFriend(ntf.heroIndex), ntf.consumeMp);
}

// A refused request leaves the phase open, so the same hero still acts after the reconnect.
void ReconnectMgr::HandleWaitRes(const Protocol::PhaseEndRes& res) {
  if (res.errorCode == 0) EndPhaseSilently();
}

// The opening message counts the card and takes its mana; the closing one is skipped, or both
// would happen twice. The enemy's hand is only a number here and drops by one. The player's own
// card is removed in HandleUseScrollRes, whose answer carries its index.
void ReconnectMgr::HandleUseScrollNtf(const Protocol::UseCardNotify& ntf) {
  if (ntf.flag) return;
  const bool bFriend = Rebuilt().IsFriendTeam(ntf.team);
  ++Rebuilt().m_uiPhaseUseScrollCount;
  if (!bFriend) Rebuilt().m_Enemy.AddScrollCount(-1);
  ManaInfoStatic::Instance()->Consume(bFriend, ntf.manaCost);
}

void ReconnectMgr::HandleUseScrollRes(const Protocol::UseCardRes& res) {
  if (res.errorCode != 0) return;
  Rebuilt().RemoveScroll(res.cardIndex);
  Rebuilt().ShowOwnScrollCount();
}

// Unlike a used card, a discarded one leaves the player's hand through the notification itself, as
// disbandId names it. For the enemy the count alone goes down.
void ReconnectMgr::HandleDiscardScroll(const Protocol::DiscardNotify& ntf) {
  if (ntf.flag) return;
  if (!Rebuilt().IsFriendTeam(ntf.team)) return Rebuilt().m_Enemy.AddScrollCount(-1);
  Rebuilt().RemoveScroll(ntf.disbandId);
  Rebuilt().ShowOwnScrollCount();
}

void ReconnectMgr::HandleUpdateScrollInfoNtf(const Protocol::UpCardInfoNotify& ntf) {
  Rebuilt().HandleUpdateScrollInfoNtf(ntf);
  ScrollOperationStatic::Instance()->InitAll();
}

void ReconnectMgr::HandleUpdateCardNum(const Protocol::CardPoolNumberNtf& ntf) { Rebuilt().HandleUpdateCardNum(ntf); }

void ReconnectMgr::HandleManaChange(const Protocol::RecoverMpNotify& ntf) {
  // Always passes kTurnStart as the reason, since every other one plays an effect.
  ManaInfoStatic::Instance()->Change(Rebuilt().IsFriendTeam(ntf.team), ntf.currentMp, ManaInfoStatic::kTurnStart);
}

void ReconnectMgr::HandleAttrChange(const Protocol::AttrChangeNotify& ntf) {
  const Protocol::AttributeChange& change = *ntf.attrChange;
  // The value is the new total, not the difference. It is raised to at least 0 before the cast, as
  // -5 would otherwise turn into 4294967291 hit points and the hero would live on. Other kinds of
  // change are ignored.
  if (change.type == Protocol::Damage || change.type == Protocol::Heal)
    SetHpSilently(change.index, uint32_t(std::max(change.value, 0)));
}

void ReconnectMgr::HandleRecoverHp(const Protocol::RecoverHpNotify& ntf) { SetHpSilently(ntf.index, ntf.currentHp); }

void ReconnectMgr::HandleClearSkillCD(const Protocol::SkillCdClearNotify& ntf) {
  if (const Ref<Hero> hero = Rebuilt().GetHeroByIndex(ntf.index)) hero->ClearSkillCD();
}

void ReconnectMgr::HandleAddPassiveSkillNtf(const Protocol::AddPassiveSkllNtf& ntf) {
  MsgProcess_UpdatePassNtf::Apply(ntf);
}
void ReconnectMgr::HandleChangeSkillNtf(const Protocol::ChangeSkillNtf& ntf) { MsgProcess_ChangeSkillNtf::Apply(ntf); }

// The looping effects of buffs still present at the end of the replay are started by ShowBuff.
void ReconnectMgr::HandleCreateBuff(const Protocol::BuffCreateNotify& ntf) {
  BuffStatic::Instance()->CreateBuff(ntf.isResisted, ntf.creatorId, ntf.uniqueId, ntf.buffId, ntf.turn, ntf.stackNum,
                                     ntf.affectIds, ntf.valueX, true, ntf.times);
}
void ReconnectMgr::HandleAddBuff(const Protocol::BuffAddNotify& ntf) {
  BuffStatic::Instance()->AddBuff(ntf.uniqueId, ntf.affectIndex, true);
}
void ReconnectMgr::HandleRemoveBuff(const Protocol::BuffRemoveNotify& ntf) {
  BuffStatic::Instance()->RemoveBuff(ntf.uniqueId, ntf.removeIndex, true);
}
void ReconnectMgr::HandleDestroyBuff(const Protocol::BuffDestroyNotify& ntf) {
  BuffStatic::Instance()->DestroyBuff(ntf.uniqueId, true);
}
void ReconnectMgr::HandleUpdateBuffTurn(const Protocol::BuffUpdateTurnNotify& ntf) {
  BuffStatic::Instance()->BuffNewTurn(ntf.uniqueId, ntf.newTurn, ntf.stackNum, ntf.times);
}

// Leaves out the display calls of the live presenter; ReconnectCreateAllTrap in ShowGame makes up
// for them after the replay.
void ReconnectMgr::HandleCreateTrap(const Protocol::NewTrapNotify& ntf) {
  TrapStatic::Instance()->CreateTrap(Rebuilt().IsFriendTeam(ntf.team), ntf.uniqueId, ntf.cardId);
}
void ReconnectMgr::HandleTriggerTrap(const Protocol::TrapTriggeredNotify& ntf) {
  const Ref<Trap> trap = TrapStatic::Instance()->GetTrapByIndex(ntf.uniqueId);
  // The closing message is skipped, so a trap is counted and hidden once. A friendly trap is one
  // that the enemy set off, which is why it raises the count of enemy triggers.
  if (ntf.flag || !trap) return;
  if (trap->m_bFriend) WinRequestStatic::Instance()->AddEnemyTrapTrigger();
  TrapStatic::Instance()->HideTrap(ntf.uniqueId);
}
void ReconnectMgr::HandleClearTrap(const Protocol::ClearTrapNotify& ntf) {
  TrapStatic::Instance()->ClearTrap(Rebuilt().IsFriendTeam(ntf.teamType));
}
// The environment isn't shown here. ShowGame does that once, so of several changes in the replay
// just the last appears.
void ReconnectMgr::HandleCreateEnv(const Protocol::EnvironmentChangeNotify& ntf) {
  EnvStatic::Instance()->CreateEnv(Protocol::eEnvironmentType(ntf.environmentType));
}

void ReconnectMgr::HandleActionList(const Protocol::ActionSequenceNotify& ntf) {
  HeroActionOrderStatic::Instance()->OnActionList(ntf.isReverse, ntf.leftSequence, true);
}

void ReconnectMgr::HandleReplaceByServer(const Protocol::SelectSubsituteNotify& ntf) {
  Rebuilt().OnReplaceByServer(ntf);
}

void ReconnectMgr::HandleReplace(const Protocol::ChangeSubsituteNotify& ntf) {
  // Closed before the heroes are looked up, so the replacement choice goes away even if one of
  // them isn't found.
  ReplaceInfoStatic::Instance()->GotoState(ShowState::Hide);
  const Ref<Hero> down = Rebuilt().GetHeroByIndex(ntf.downHeroIndex);
  const Ref<Hero> up = Rebuilt().GetHeroByIndex(ntf.upHero->heroIndex);
  if (!down || !up) return;
  if (!down->IsFriend()) ProfileStatic::Instance()->ShowEnemyReplacing(false);
  // If another hero is acting when this one is replaced, that hero's phase stays open.
  if (Rebuilt().m_CurHero == down) EndPhaseSilently();
  Rebuilt().ReplaceHero(int32_t(ntf.downHeroPos), down, int32_t(up->GetPosition()), up);
  HeroActionOrderStatic::Instance()->ReplaceProcess(down->GetIndex(), up->GetIndex());
}

// No models are made here: the preload makes them later from the battle information.
void ReconnectMgr::HandleDelayChangeHero(const Protocol::DelayEntryChangeSubNtf& ntf) {
  // Both cases share one message. Revive works on its heroes instead of joining them to the side
  // as newcomers.
  if (ntf.is_revive) return HandleRelive(ntf);
  for (const auto& info : ntf.hero_info) MsgProcess_BattleDelayHero::Join(info, ntf.is_self);
  Rebuilt().Side(ntf.is_self).ShowHerosCount();
}

void ReconnectMgr::HandleRelive(const Protocol::DelayEntryChangeSubNtf& ntf) {
  for (const auto& info : ntf.hero_info) MsgProcess_BattleDelayHero::Revive(info);
}

void ReconnectMgr::HandleInfiniteLevel(const Protocol::NewInfiniteLevelNotify& ntf) {
  // The stored battle information must name the new enemies before the preload, which makes the
  // models from it.
  BattleLogicSingleton::Instance()->ReplaceTeam(false, ntf.teamInfo);
  Rebuilt().InitInfiniteLevel(ntf);
  WinRequestStatic::Instance()->InitInfiniteCount(ntf.levelNum);
}

void ReconnectMgr::HandleReviveNtf(const Protocol::ReviveNotify& ntf) {
  // The player's team is stored anew for the same reason, and the countdown is closed because the
  // revival has settled it.
  BattleLogicSingleton::Instance()->ReplaceTeam(true, ntf.ownTeam);
  BattleHooks::CloseReviveCountDown();
}

void ReconnectMgr::HandleReviveCountDownNtf(Ref<Protocol::BattleMessage> msg) {
  BattleHooks::ShowReviveCountDown(std::move(msg), true);
}
void ReconnectMgr::HandleBuffSelectNtf(Ref<Protocol::BattleMessage> msg) {
  BattleHooks::ShowBuffChoice(std::move(msg), true);
}

// Without a reconnect in progress it does nothing, so a second call starts no second preload. The
// flag is cleared first, and IsRunning already answers false while the preload runs.
void ReconnectMgr::EndFastForward() {
  if (!IsReconnecting()) return;
  StopReconnecting();
  StartPreload();
}

void ReconnectMgr::StartPreload() {
  BattleLogicSingleton::Instance()->StartPreload(false, true, true, BattleLogicSingleton::ePreloadType::Reconnect);
}

void ReconnectMgr::ShowGame() {
  // Guarded, so that an exception here can't leave the loading screen open.
  RunGuarded("ShowGame", [this] {
    ShowUI();
    EnvStatic::Instance()->ShowEnv();
    TrapStatic::Instance()->ReconnectCreateAllTrap();
    // Comes before the bars and the buff effects, since it makes the models of the heroes they
    // belong to.
    ShowHero();
    HeroCommonInfoStatic::Instance()->InitAll();
    ShowBuff();
    ShowActionHero();
    CameraInfoStatic::Instance()->ShowLevelDefault();
    PlayBattleMusic();
  });
  LoadingMgr::Instance()->Hide();
}

void ReconnectMgr::ShowUI() {
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  WinRequestDefeatStatic::Instance()->Init(lobby.CurLevelID);
  for (bool bFriend : {true, false}) Rebuilt().Side(bFriend).ShowHerosCount();
  ProfileStatic::Instance()->InitIcon();
  BattleContentStatic::Instance()->Init(lobby.CurMatchType);
  HeroActionOrderStatic::Instance()->OnReconnect();
  if (lobby.CurMatchType == Protocol::PveMatch) WinRequestStatic::Instance()->Init(lobby.CurLevelID);
}

void ReconnectMgr::ShowHero() {
  for (bool bFriend : {true, false}) {
    BattleSide& side = Rebuilt().Side(bFriend);
    side.InitBattleHeroModel();
    side.InitBattlePetHeroModel();
    for (const auto& hero : side.FrontHeros()) {
      // Derived afresh from the replayed hit points: a hero who fell isn't treated as newly dead,
      // and one who was revived can be handled again if he falls later.
      hero->m_bAlreadyHandleDead = hero->IsDead();
      hero->Show(!hero->IsDead());
      if (hero->IsDead() || !hero->m_HeroModel) continue;
      hero->GetEntity()->SetLocalPosition({});
      // Set before OnReconnectBorn, so that BattleStartState can tell this entry from an ordinary
      // start of battle.
      hero->GetState<BattleStartState>()->m_bReconnect = true;
      hero->OnReconnectBorn(hero->GetPosition());
    }
  }
}

// Covers living heroes in front alone. The list on the hero holds what the replay has left, so a
// buff that was added and removed again never appears.
void ReconnectMgr::ShowBuff() {
  for (bool bFriend : {true, false})
    for (const auto& hero : Rebuilt().Side(bFriend).LivingFrontHeros()) {
      for (uint32_t index : hero->m_ListBuffIndex) hero->Addbuff_ShowLoop(index);
      hero->RefreshBuffInfo();
      hero->SetCommonInfo();
    }
}

// Catches up on the hooks that the replay left out, once, for the turn and phase where it ended.
// Turn 0 means that no turn has started, so the turn hook is skipped. If the phase was ended
// silently, or its hero has died, no phase is opened.
void ReconnectMgr::ShowActionHero() {
  BattleLogicStatic& logic = Rebuilt();
  if (const uint32_t turn = TurnInfoStatic::Instance()->m_uiTurn; turn != 0) BattleHooks::TurnStart(turn);
  const Ref<Hero> hero = logic.GetCurHero();
  if (!hero || hero->IsDead()) return;
  BattleHooks::PhaseStart(*hero);
  if (hero->IsFriend()) {
    // MsgProcess_PhaseStartNtf::Finish does this in live play but doesn't run here; without it the
    // player's phase could still count as ended.
    logic.m_bSelfPhaseEnd = false;
    MsgProcess_PhaseStartNtf::ShowHand();
  }
  hero->OnReconnectPhaseStart();
}

MEMBERS(ReconnectMgr, Component, m_bReconnecting, IsReconnecting, StartReconnecting, StopReconnecting, InitMatchType,
        InitLevelId, OnLoadingFinish, InitGame, StartPreload, ShowGame, ShowUI, ShowHero, ShowBuff, ShowActionHero,
        HandleTurnStart, HandlePhaseStart, HandleGetScroll, HandleUseSkillNtf, HandleUseScrollNtf, HandleUseScrollRes,
        HandleDiscardScroll, HandleUpdateScrollInfoNtf, HandleManaChange, HandleAttrChange, HandleClearSkillCD,
        HandleAddPassiveSkillNtf, HandleChangeSkillNtf, HandleCreateBuff, HandleAddBuff, HandleRemoveBuff,
        HandleDestroyBuff, HandleUpdateBuffTurn, HandleCreateTrap, HandleTriggerTrap, HandleClearTrap, HandleCreateEnv,
        HandleActionList, HandleReplaceByServer, HandleReplace, HandleDelayChangeHero, HandleRelive,
        HandleInfiniteLevel, HandleReviveNtf, HandleReviveCountDownNtf, HandleBuffSelectNtf)
