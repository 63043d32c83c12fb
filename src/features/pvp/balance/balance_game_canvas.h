// The balance mode's screen: the week's rule, the player's team and deck, and the leaderboard.
#pragma once

#include "engine/button.h"
#include "features/shared/player_line.h"
#include "ui/loading_canvas_mgr.h"

class BalanceFreeHeroItem;
class GameCommonUnit;
class RankPlace;
class ScrollCardBase;
class UI_HeroIconShow;
class UI_ScrollSetButton;
struct BalanceBattleRuleStaticData;

// A row of the leaderboard. A click opens the player's team.
class BalancePlayerItem : public Component {
 public:
  // BalanceGameMgr::OnLeadBoardRes passes the place in the answer plus one, so the first player
  // gets rank 1.
  void Init(Ref<Protocol::RankPlayerInfo> player, uint32_t rank);
  void ClickItem();

  Live<PlayerLine> line;
  Live<RankPlace> place;
  Live<Text> txtScore;
  Ref<Protocol::RankPlayerInfo> rankInfo;
  uint32_t rank = 0;  // from 1
};

class CanvasBalanceGame : public Component {
 public:
  // BalanceGameMgr::Show calls this after the three updates below. Without a rule it passes a
  // default-constructed one, so this must cope with a rule that names nothing.
  void ShowRule(const BalanceBattleRuleStaticData& rule);
  // The manager's Redraw runs this and the next two together, so they may run many times in one
  // opening and must replace what they drew before.
  void UpdateHeroShow();
  void UpdateScrollShow();
  void UpdateAwardsPoint();

  void LookTeamHero(int32_t slot);
  void ClickScoreShop();
  void ClickAwards();
  void ClickEditTeam();
  void ClickEditScroll();
  void ClickStart();
  void ClickExit();
  void ClickRule();
  void Start() override;

  List<Live<BalanceFreeHeroItem>> baseFreeHero, baseBanHero;
  List<Live<ScrollCardBase>> baseCard;
  List<Live<UI_HeroIconShow>> heroIconList;
  List<Live<BalancePlayerItem>> listPlayerItem;
  Live<GameCommonUnit> gcu;
  Live<UI_ScrollSetButton> scrollSet;
  Live<Object> objBanScrollSet, objAwardsPoint;
  Live<Text> txtScore, txtOpenTime, txtBanHeroNull, txtBanScrollNull;
  // BalanceGameMgr::ShowEffects switches these off while the score panel or a player's team is in
  // front.
  Live<ParticleList> particleList;
};
