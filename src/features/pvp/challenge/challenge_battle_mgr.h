// Challenge battles: for a season, players attack the teams that others have left for their defence. The server decides
// who is offered, and counts points and places.
#pragma once

#include "tables/challenges.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct ChallengeBattleEnterRes;
struct ChallengeRankInfo;
}  // namespace Protocol

class ChallengeBattleCanvas;

class ChallengeBattleMgr : public SingletonSmart<ChallengeBattleMgr> {
 public:
  using Opponents = List<Ref<Protocol::ChallengeRankInfo>>;

  void Show();
  void DestoryCanvas();
  void Attack(uint32_t place);                          // in the list of opponents, from 1
  RowRef<ChallengeInfoStaticData> CurInfoData() const;  // null until the screen has been opened
  uint32_t MyRanking() const;                           // 0 without a place

  // The server's answers. They do nothing while the screen is closed.
  void Init(const Protocol::ChallengeBattleEnterRes& answer);
  void UpdatePlayerShow(const Opponents& opponents);
  void UpdateRefreshShow();
  void UpdateRecordTip();
  void UpdateHeroShow();
  void UpdateScrollShow();
  void ShowRanking(const Opponents& ranking);

  void RememberRecords();  // the player has seen them
  void Awake() override;

  OwnedScreen<ChallengeBattleCanvas> rootCanvas{"ChallengeBattle", [this] { ShowHeldAwards(); }};
  RowRef<ChallengeInfoStaticData> curInfoData;
  uint32_t myRanking = 0;
  uint64_t lastRcordTime = 0;  // of the newest record that the player has seen

 private:
  void ShowHeldAwards();
};
