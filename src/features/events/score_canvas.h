// The score event's screen, and the panel of its rewards.
#pragma once

#include "features/shared/claim_row.h"
#include "tables/point_event.h"

namespace Protocol {
struct RankPlayerInfo;
}

class GameCommonUnit;
class Image;
class PlayerLine;

class ScoreLevelRow : public Component {
 public:
  void Show(uint32_t level);
  void SweepClick();
  void ChallClick();

  uint32_t levelId = 0;
  Live<Text> title_txt, rest_txt;
  Live<Object> sweep_btn, challage_btn;
};

// A place on the leaderboard.
class ScoreRankSlot : public Component {
 public:
  void Show(size_t place, const Ref<Protocol::RankPlayerInfo>& holder);  // null: nobody holds it

  Live<PlayerLine> player;
  Live<Text> place_txt, score_txt, nobody_txt;
};

class ScoreAwardRow : public ClaimRow {
 public:
  void ClickAward();

  uint32_t awardIndex = 0;
};

class ScoreRankAwardRow : public Component {
 public:
  Live<Text> place_txt;
  RewardCells items;
};

// ScoreMgr reaches this panel through CanvasScore after a claim is credited and calls
// SetScoreAward without asking which tab is on, so that method has to work while the rank tab
// shows.
class AwardUI : public Component {
 public:
  enum class Toggle_award { rank, score };

  void Preshow();
  void SwitchState(Toggle_award tab);
  void SetRankAward();
  void SetScoreAward();

  Live<Object> _rank_parent, _score_parent;
  List<Live<ScoreAwardRow>> _score_items;
  List<Live<ScoreRankAwardRow>> _rank_items;
};

// ScoreMgr opens this screen when a leaderboard answer arrives and calls SetRankInfo before the
// first Init. It also runs Init for redraws and refreshes, so Init must bear being repeated on a
// screen that is already filled.
class CanvasScore : public Component {
 public:
  static constexpr uint32_t scoreid = 498;  // the item whose count is the player's points

  void Init();
  void SetLevelInfo();
  // Runs after each credited claim too, since a claim can change what is left to collect.
  void SetRedPoint();
  void SetRankInfo(const List<Ref<Protocol::RankPlayerInfo>>& players);
  bool IsBattleEnd() const;
  void PopHint();
  void OnAwardClick();
  void OnBackClick();

  List<Live<ScoreLevelRow>> lists;
  List<Live<ScoreRankSlot>> rands_lis;
  int32_t slotCount = 10;
  Live<Text> time_txt, hint_txt, own_score_txt;
  Live<Image> bg_img;
  Live<Object> redpoint_obj;
  Live<AwardUI> award_panel;
  Live<GameCommonUnit> gameCommonUnit;
  RowRef<PointEvent> _data;
  // While false, a leaderboard answer is followed by Init; once true, the answer only goes to
  // SetRankInfo.
  bool InitFinish = false;
};
