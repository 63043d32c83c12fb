// Requests of the arena and the brawl, and for the chests of matches between players.
#pragma once

#include "engine/list.h"

struct ArenaRequests {
  static constexpr uint32_t kWithTicket = 1, kWithDiamonds = 2;
  static void EnterArenaReq(bool isEnter, uint32_t type);  // a run that has begun is entered again with a ticket's type
  static void SelectArenaReq(uint32_t index, uint32_t type);  // picks one of the offer; type 1 is a hero set
  static void CancelArenaReq();                               // ends the run, for its award

  static constexpr uint32_t kBrawlHeroes = 1, kBrawlScrolls = 2;
  static void BrawlEditorTeamReq(const List<uint32_t>& selectHeros, const List<uint32_t>& selectScrolls,
                                 uint32_t type);  // shows no wait
  static void FirstBrawlAwardReq();

  static void GetPVPAwardReq(uint32_t id);
};
