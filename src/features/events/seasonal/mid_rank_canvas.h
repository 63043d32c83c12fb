// The seasonal event's ranking: a row for each reward band, and the player's own below them.
#pragma once

#include "engine/component.h"
#include "ui/items/reward_row.h"

class PlayerLine;
class Text;
struct MidRankBase;

class MidRankCell : public Component {
 public:
  void SetData(const MidRankBase& row, bool is_own);

  Live<Object> m_Normal, m_Detail;  // for a range of places, and for a single one
  Live<Text> m_Rank, m_MinScore, m_MaxScore, scoreText;
  Live<Object> curPosition, specialImageFirst, specialImageSecond;
  Live<PlayerLine> player;
  RewardCells items;
};

class MyRankCell : public Component {
 public:
  void SetData();

  Live<Text> m_Rank, myScore;
  Live<PlayerLine> player;
  RewardCells items;
};

class MidRankCanvas : public Component {
 public:
  void InitCanvas();
  void OnClose();

  List<Live<MidRankCell>> cells;
  Live<MyRankCell> m_MyCell;
  Live<Text> tipText;
};
