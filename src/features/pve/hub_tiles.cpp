/*
 * Looks up the role level that an unlock row asks for, and starts the lobby's background music for
 * the hubs.
 */
#include "features/pve/hub_tiles.h"

#include "boot/audio/audio_manager.h"
#include "tables/feature_gates.h"

std::optional<uint32_t> OpenLevelOf(uint32_t unlock_set) {
  auto row = UnlockSetStaticDataSingleton::Instance()->GetStaticData(int32_t(unlock_set));
  if (!row) return {};
  return row->m_uOpenLv;
}

void PlayLobbyMusic() { BGMManager::Instance()->PlayNewBaseBGM("Audio/BGM/BGM_Lobby"); }
