// What a change of scene needs from the battle that is being entered or left.
#pragma once

#include "engine/ref.h"
#include "foundation/installable.h"

namespace Protocol {
enum MatchType : int32_t;
struct BattleInfoExNotify;
}  // namespace Protocol

class BattleLoader : public Installable<BattleLoader> {
 public:
  // For the loading screen.
  virtual Protocol::MatchType MatchType() = 0;
  virtual Ref<Protocol::BattleInfoExNotify> BattleInfo() = 0;  // null before the first battle
  virtual bool IsReconnecting() = 0;

  // The steps, in the order in which they are called.
  virtual void LeaveLevel() = 0;     // when a battle's scene is about to be left
  virtual void ClearPreloads() = 0;  // at every change: all models, animations and effects, also those in the scene
  virtual void StartPreload() = 0;   // for both sides, once the battle's scene is loaded; not when reconnecting
  virtual bool IsPreloaded() = 0;    // polled each frame
  virtual void Enter() = 0;
  virtual void Resume() = 0;      // when reconnecting
  virtual void TellLoaded() = 0;  // otherwise: reports to the server
};
