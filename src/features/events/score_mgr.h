// The score event: a few levels that earn points, rewards for the points, and a leaderboard. The leaderboard's answer
// opens the screen.
#pragma once

#include "foundation/singleton_smart.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct RankPlayerInfo;
}

class CanvasScore;

class ScoreMgr : public SingletonSmart<ScoreMgr> {
 public:
  void Show();
  void SendGetRankInfo(uint64_t roleid);
  void OnGetRankInfo(const List<Ref<Protocol::RankPlayerInfo>>& players);
  void SendGetAwardReq(uint32_t awardid);
  void OnGetAwardRes();  // after the claim has been credited
  // After a sweep or a reset of a level's count: redraws the open screen and asks for its leaderboard again.
  static void RefreshScreen();
  void Destroy();
  void Awake() override;

  OwnedScreen<CanvasScore> _canvas{"Score", [this] { Redraw(); }};

 private:
  void Redraw();
};
