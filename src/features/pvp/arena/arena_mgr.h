// The arena: for a fee the player drafts a team from what the server offers, and fights with it until five wins or
// three matches without one. The server keeps the run.
#pragma once

#include "net/protocol/mode.h"
#include "ui/owned_screen.h"

class CanvasArena;

class ArenaMgr : public SingletonSmart<ArenaMgr> {
 public:
  using Run = Ref<Protocol::ArenaInfo>;
  static constexpr uint32_t kMostWins = 5, kMostDefeats = 3;  // draws count as defeats
  static constexpr uint32_t kHeroSet = 1, kScrollSet = 2;

  // Enters the arena with that payment, which a run that has begun doesn't need.
  void Show(uint32_t type);
  void DestroyCanvas();
  void UpdateUI(const Run& run);
  void CancelRes();  // the run is over; call it while its results are still stored
  static uint32_t GetWinCount(const List<Protocol::MatchResult>& results);

  // The draft. A pick waits for the next offer.
  void Pick(uint32_t index, uint32_t type);
  void UpdateHero(const List<Ref<Protocol::ArenaHeroSet>>& offer);
  void UpdateScroll(const List<Ref<Protocol::ArenaScrollSet>>& offer);
  void EndPick();  // answered, by an offer or a refusal

  void StartMatch();
  void Awake() override;

  OwnedScreen<CanvasArena> rootCanvas{"Arena"};
  bool mSelect = false;  // a pick is on its way
};
