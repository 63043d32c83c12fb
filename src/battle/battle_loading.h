// The battle's side of a change of scene.
#pragma once

#include "boot/loading/battle_loader.h"

// Keeps no state: each override asks or tells a battle singleton at the time of the call, so
// answers may differ between calls.
class BattleLoading : public BattleLoader {
 public:
  Protocol::MatchType MatchType() override;
  Ref<Protocol::BattleInfoExNotify> BattleInfo() override;
  bool IsReconnecting() override;
  void LeaveLevel() override;
  void ClearPreloads() override;
  void StartPreload() override;
  bool IsPreloaded() override;
  void Enter() override;
  void Resume() override;
  void TellLoaded() override;
};
