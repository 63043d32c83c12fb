#include "boot/above.h"

#include "engine/log.h"
#include "engine/sprite.h"
#include "net/protocol/battle.h"
#include "net/protocol/match.h"

BootAbove& AboveBoot() {
  static BootAbove above = {
      .show_hint = [](const std::string&) { PENDING("HintMgr"); },
      .ask = [](const auto&, const auto&, const auto&, const auto&) { PENDING("MessageBoxMgr"); },
      .close_developer_panel = [] { PENDING("GMCodeMgr"); },
      .use_sprites_in_texts = [](const auto&) { PENDING("LinkImageText"); },
      .start_login = [] { PENDING("LoginRoot"); },
      .start_game = [] { PENDING("LoginRoot"); },
      .set_background = [] { PENDING("LoginRoot"); },
      .open_login = [] { PENDING("LoginRoot"); },
      .fill_announcements = [] { PENDING("LoginAnnouncePanel"); },
      .leave_announcements = []() -> bool {
        PENDING("LoginAnnouncePanel");
        return false;
      },
      .match_type = []() -> Protocol::MatchType {
        PENDING("UILobbySingleton");
        return Protocol::PveMatch;
      },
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
      .set_sound_volumes = [] { PENDING("ConfigMgr"); },
      .set_anti_aliasing = [] { PENDING("ConfigMgr"); },
      .set_account_server = [](const auto&, int32_t) { PENDING("GlobalData"); },
  };
  return above;
}
