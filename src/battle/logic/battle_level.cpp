/*
 * Reads the level from the lobby's CurLevelID and derives from its row whether story dialogues run
 * and which music a PvE battle gets; a battle between players takes its music from the row that
 * the level preloader holds.
 */
#include "battle/logic/battle_level.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "battle/logic/battle_logic_static.h"
#include "battle/scene/preload/battle_preload_level.h"
#include "boot/audio/audio_manager.h"
#include "foundation/folders.h"
#include "tables/levels.h"
#include "tables/ranked_battles.h"
#include "ui/ui_lobby_singleton.h"

RowRef<LevelStaticData> CurrentLevel() { return LevelRow(UILobbySingleton::Instance()->CurLevelID); }

bool LevelPlaysDialogs() {
  const UILobbySingleton& lobby = *UILobbySingleton::Instance();
  // Tested before the match type, so a repeating level plays its dialogues whatever CurMatchType
  // says.
  if (lobby.IsDialogRepeatLevel()) return true;
  if (lobby.CurMatchType != Protocol::PveMatch) return false;
  if (lobby.IsActivityLevel())
    return !HeroUnlockHelper::IsActivityLevelComplete(Player().ActivityLevelUnLockInfo, lobby.CurLevelID);
  return !HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, lobby.CurLevelID);
}

void PlayBattleMusic() {
  auto play = [](const auto& row) {
    // With a null row nothing is started, and the music is left as it was.
    if (row) BGMManager::Instance()->PlayNewBaseBGM(ProjectFolderDefine::BGM + row->m_strBGM);
  };
  if (BattleLogicStatic::Instance()->IsPvEMatch())
    play(CurrentLevel());
  else
    play(BattlePreloadLevel::Instance()->m_pvpBgData);
}
