// Requests of the challenge battles. The team and the deck of the defence are saved by DeckRequests.
#pragma once

struct ChallengeRequests {
  static void ChallengeBattleTimeReq();
  static void ChallengeBattleEnterReq();
  static void ChallengeBattleRecordReq();
  static void ChallengeBattleRankReq();
  static void ChallengeBattleRefreshReq();
};
