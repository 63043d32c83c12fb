// The rewards of the balance mode: for points, which the player claims, and for places on the leaderboard.
#pragma once

#include "features/shared/claim_row.h"

class BalanceScoreItem : public ClaimRow {
 public:
  void InitScore(uint32_t id);
  void InitRank(uint32_t rank);
  void ClickGetAwards();

  uint32_t scoreId = 0;
};

class CanvasBalanceScore : public Component {
 public:
  void Show();
  void UpdateUI();
  void ClickToggle(int32_t index);  // 0 for the points
  void ClickHide();

  Live<Object> bsi;  // the original of the rows of points
  Live<Object> objScorePanel, objRankPanel;
  List<Live<BalanceScoreItem>> listRankItem;
};
