/*
 * Passes the steps of a scene change on to the battle's singletons. StartPreload begins the work
 * whose end IsPreloaded reports; Enter and Resume then pass the end of loading to the battle logic
 * or to the reconnect manager. Only the match type, the battle info and the clearing allow for a
 * missing singleton.
 */
#include "battle/battle_loading.h"

#include "battle/logic/battle_logic_singleton.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/logic/reconnect_mgr.h"
#include "battle/scene/models/hero_model_mgr.h"
#include "battle/scene/preload/battle_preload_animator.h"
#include "battle/scene/preload/battle_preload_level.h"
#include "battle/scene/preload/battle_preload_model.h"
#include "battle/scene/preload/battle_preload_vfx.h"
#include "dispatch/requests/battle_requests.h"
#include "net/protocol/battle.h"
#include "ui/ui_lobby_singleton.h"

Protocol::MatchType BattleLoading::MatchType() {
  // Without a lobby there is no chosen match type, so the battle counts as PvE.
  return UILobbySingleton::IsNull() ? Protocol::PveMatch : UILobbySingleton::Instance()->CurMatchType;
}

Ref<Protocol::BattleInfoExNotify> BattleLoading::BattleInfo() {
  return BattleLogicSingleton::IsNull() ? nullptr : BattleLogicSingleton::Instance()->GetBattleInfo();
}

bool BattleLoading::IsReconnecting() { return ReconnectMgr::IsRunning(); }

void BattleLoading::LeaveLevel() { BattlePreloadLevel::Instance()->RecircleLevel(); }

void BattleLoading::ClearPreloads() {
  // One test stands for all four singletons below, which are used without a test of their own.
  if (BattlePreloadModel::IsNull()) return;  // they all come with the login's scene
  BattlePreloadModel::Instance()->Clear();
  BattlePreloadAnimator::Instance()->Clear();
  BattlePreloadVFX::Instance()->Clear();
  HeroModelMgr::Instance()->RemoveAllHeroModelOnScene();
}

void BattleLoading::StartPreload() {
  BattleLogicSingleton::Instance()->CheckBoss();
  BattleLogicSingleton::Instance()->StartPreload(false, true, true, BattleLogicSingleton::ePreloadType::Normal);
}

bool BattleLoading::IsPreloaded() { return BattleLogicSingleton::Instance()->IsPreloadFinish(); }
void BattleLoading::Enter() { BattleLogicStatic::Instance()->OnLoadingFinish(); }
void BattleLoading::Resume() { ReconnectMgr::Instance()->OnLoadingFinish(); }
void BattleLoading::TellLoaded() { BattleRequests::SendBattleLoadingFinishReq(); }
