// Rebuilds a battle that the player returns to: the server sends its messages again, each is applied to the model at
// once and without a show, and when they are through the assets are loaded and the battle appears as it stands.
#pragma once

#include "foundation/singleton_smart.h"
#include "net/protocol/battle.h"
#include "net/protocol/battle_action.h"

namespace Protocol {
enum MatchType : int32_t;
struct BattleMessage;
}  // namespace Protocol

class ReconnectMgr : public SingletonSmart<ReconnectMgr> {
 public:
  static bool IsRunning();  // IsReconnecting, also where there is no manager
  bool IsReconnecting() const;
  void StartReconnecting();
  void StopReconnecting();

  // Written to the lobby's state for every battle, not only after a reconnect.
  static void InitMatchType(Protocol::MatchType matchType);
  static void InitLevelId(uint32_t levelId);

  void OnLoadingFinish();
  bool InitGame();  // the model as it was at the opening, without fighters' models

  // The fast-forward: one handler for each message. Groups are applied when their opening arrives.
  static void HandleTurnStart(const Protocol::TurnStartNotify& ntf);
  static void HandlePhaseStart(const Protocol::PhaseStartNotify& ntf);
  static void HandleGetScroll(const Protocol::GetCardNotify& ntf);
  static void HandleUseSkillNtf(const Protocol::UseActiveSkillNotify& ntf);
  static void HandleWaitRes(const Protocol::PhaseEndRes& res);
  static void HandleUseScrollNtf(const Protocol::UseCardNotify& ntf);
  static void HandleUseScrollRes(const Protocol::UseCardRes& res);
  static void HandleDiscardScroll(const Protocol::DiscardNotify& ntf);
  static void HandleUpdateScrollInfoNtf(const Protocol::UpCardInfoNotify& ntf);
  static void HandleUpdateCardNum(const Protocol::CardPoolNumberNtf& ntf);
  static void HandleManaChange(const Protocol::RecoverMpNotify& ntf);
  static void HandleAttrChange(const Protocol::AttrChangeNotify& ntf);
  static void HandleRecoverHp(const Protocol::RecoverHpNotify& ntf);
  static void HandleClearSkillCD(const Protocol::SkillCdClearNotify& ntf);
  static void HandleAddPassiveSkillNtf(const Protocol::AddPassiveSkllNtf& ntf);
  static void HandleChangeSkillNtf(const Protocol::ChangeSkillNtf& ntf);
  static void HandleCreateBuff(const Protocol::BuffCreateNotify& ntf);
  static void HandleAddBuff(const Protocol::BuffAddNotify& ntf);
  static void HandleRemoveBuff(const Protocol::BuffRemoveNotify& ntf);
  static void HandleDestroyBuff(const Protocol::BuffDestroyNotify& ntf);
  static void HandleUpdateBuffTurn(const Protocol::BuffUpdateTurnNotify& ntf);
  static void HandleCreateTrap(const Protocol::NewTrapNotify& ntf);
  static void HandleTriggerTrap(const Protocol::TrapTriggeredNotify& ntf);
  static void HandleClearTrap(const Protocol::ClearTrapNotify& ntf);
  static void HandleCreateEnv(const Protocol::EnvironmentChangeNotify& ntf);
  static void HandleActionList(const Protocol::ActionSequenceNotify& ntf);
  static void HandleReplaceByServer(const Protocol::SelectSubsituteNotify& ntf);
  static void HandleReplace(const Protocol::ChangeSubsituteNotify& ntf);
  static void HandleDelayChangeHero(const Protocol::DelayEntryChangeSubNtf& ntf);
  static void HandleRelive(const Protocol::DelayEntryChangeSubNtf& ntf);
  static void HandleInfiniteLevel(const Protocol::NewInfiniteLevelNotify& ntf);
  static void HandleReviveNtf(const Protocol::ReviveNotify& ntf);
  static void HandleReviveCountDownNtf(Ref<Protocol::BattleMessage> msg);
  static void HandleBuffSelectNtf(Ref<Protocol::BattleMessage> msg);

  void EndFastForward();  // stops reconnecting and starts the preload; further calls are ignored
  void StartPreload();
  void ShowGame();  // called when the preload has finished
  void ShowUI();
  void ShowHero();
  void ShowBuff();
  void ShowActionHero();

  void Awake() override;

  bool m_bReconnecting = false;
};
