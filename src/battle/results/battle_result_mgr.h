// Opens and closes the result screen, and keeps the last experience notification for it and for the level-up display.
#pragma once

#include "ui/owned_screen.h"

namespace Protocol {
struct BattleEndNotify;
struct PlayerExpUpdateNotify;
}  // namespace Protocol

class CanvasBattleResult;

class BattleResultMgr : public SingletonSmart<BattleResultMgr> {
 public:
  void LoadCanvas();     // the screen stays hidden until the battle ends
  void DestroyCanvas();  // also applies the experience that a battle has brought
  void ExpUpdateNotify(Ref<Protocol::PlayerExpUpdateNotify> pe);
  // Whether `peun` came outside the lobby and hasn't been written into the role yet.
  bool HasUnappliedExp() const;
  void ApplyExp();

  // Fighting again closes the screen before the answer, so a refusal has to lead out of the empty battle scene.
  void AwaitJoin(Ref<Protocol::BattleEndNotify> lastBattle);
  void OnJoinRefused();

  void Awake() override;

  Live<Object> tranParent;
  Ref<Protocol::PlayerExpUpdateNotify> peun;
  bool isLevelUp = false;

 private:
  void Redraw();

  OwnedScreen<CanvasBattleResult> m_screen{"BattleResult", [this] { Redraw(); }};
  Ref<Protocol::BattleEndNotify> m_lastBattle;  // set while the answer to a join request is awaited, else null
  bool m_expUnapplied = false;
};
