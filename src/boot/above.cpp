#include "boot/above.h"

#include "engine/log.h"
#include "engine/sprite.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"

BootAbove& AboveBoot() {
  static BootAbove above = {
      .close_developer_panel = [] { PENDING("GMCodeMgr"); },
      .battle_info = []() -> Ref<Protocol::BattleInfoExNotify> {
        PENDING("BattleLogicSingleton");
        return nullptr;
      },
      .is_reconnecting = []() -> bool {
        PENDING("ReconnectMgr");
        return false;
      },
      .leave_battle_level = [] { PENDING("BattlePreloadLevel"); },
      .clear_battle_preloads =
          [] { PENDING("BattlePreloadModel, BattlePreloadAnimator, BattlePreloadVFX and HeroModelMgr"); },
      .start_battle_preload = [] { PENDING("BattleLogicSingleton"); },
      .is_battle_preloaded = []() -> bool {
        PENDING("BattleLogicSingleton");
        return true;
      },
      .enter_battle = [] { PENDING("BattleLogicStatic"); },
      .resume_battle = [] { PENDING("ReconnectMgr"); },
      .tell_battle_loaded = [] { PENDING("SendBattleLoadingFinishReq"); },
  };
  return above;
}
