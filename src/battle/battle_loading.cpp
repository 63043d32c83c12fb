#include "battle/battle_loading.h"

#include "engine/log.h"
#include "net/protocol/battle.h"
#include "ui/ui_lobby_singleton.h"

Protocol::MatchType BattleLoading::MatchType() {
  return UILobbySingleton::IsNull() ? Protocol::PveMatch : UILobbySingleton::Instance()->CurMatchType;
}

Ref<Protocol::BattleInfoExNotify> BattleLoading::BattleInfo() {
  PENDING("BattleLogicSingleton");
  return nullptr;
}

bool BattleLoading::IsReconnecting() {
  PENDING("ReconnectMgr");
  return false;
}

void BattleLoading::LeaveLevel() { PENDING("BattlePreloadLevel"); }

void BattleLoading::ClearPreloads() {
  PENDING("BattlePreloadModel, BattlePreloadAnimator, BattlePreloadVFX and HeroModelMgr");
}

void BattleLoading::StartPreload() { PENDING("BattleLogicSingleton"); }

bool BattleLoading::IsPreloaded() {
  PENDING("BattleLogicSingleton");
  return true;
}

void BattleLoading::Enter() { PENDING("BattleLogicStatic"); }

void BattleLoading::Resume() { PENDING("ReconnectMgr"); }

void BattleLoading::TellLoaded() { PENDING("SendBattleLoadingFinishReq"); }
