// The screen of the challenge battles, with its panels of attacks on the player and of the season's ranking.
#pragma once

#include "engine/button.h"
#include "features/pvp/challenge/challenge_battle_mgr.h"
#include "features/shared/player_line.h"
#include "ui/items/reward_row.h"

namespace Protocol {
struct ChallengeRecord;
}

class GameCommonCurrencyItem;
class GameCommonUnit;
class RankPlace;
class UI_HeroIconShow;
class UI_ScrollSetButton;

// A player: an opponent, somebody who has attacked, or a place of the ranking.
class ChallengePlayerItem : public Component {
 public:
  void InitChallenge(const Protocol::ChallengeRankInfo& opponent, uint32_t bonus, uint32_t place);
  void InitRecord(const Protocol::ChallengeRecord& record, uint64_t lastSeen);
  // One place, whose player may be unknown, or a range of them with the scores of its last and its first place.
  void InitRank(const ChallengeRankStaticData& row, const Ref<Protocol::ChallengeRankInfo>& entry);
  void InitRankRange(const ChallengeRankStaticData& row, uint32_t lowest, uint32_t highest);
  void OnChallengeClick();

  Live<PlayerLine> player;
  Live<Text> scoreText, rankText, challengeTimeText, bonusScoreText, maxScoreText, minScoreText, rankRangeText;
  Live<Object> successTipObj, loseTipObj, newTipObj, detailRankObj, rangeRankObj;
  Live<RankPlace> place;
  RewardCells bonusItemList;
  uint32_t challengepos = 0;  // an opponent's place in the list, from 1

 private:
  void ShowPlayer(const Protocol::ChallengePlayer& who);
  void ShowAward(const ChallengeRankStaticData& row, bool is_range);
};

class ChallengeRankPanel : public Component {
 public:
  void Show();  // asks for the ranking, whose answer opens the panel
  void Init(const ChallengeBattleMgr::Opponents& ranking);

  Live<Text> awardTipText;
  Live<Object> playerItem;  // the original of the rows
  Live<ChallengePlayerItem> myChallengeInfo;
};

class ChallengeRecordPanel : public Component {
 public:
  void Show();

  Live<Object> playerItem, noTipObj;
};

class ChallengeBattleCanvas : public Component {
 public:
  void ShowSeason();
  void ShowOwnPlace();
  void ShowOpponents(const ChallengeBattleMgr::Opponents& opponents);
  void ShowWaitForRefresh();
  void ShowDefenceTeam();
  void ShowDefenceDeck();

  void OnBackClick();
  void OnRuleClick();
  void OnShopClick();
  void OnRankClick();
  void OnRecordClick();
  void OnRefreshClick();
  void OnEditTeamClick();
  void OnEditScrollClick();
  void Update() override;

  Live<Text> scoreText, rankText, specialRuleTitleText, specialRuleText, refreshTimeText;
  Live<Button> refreshBtn;
  Live<Object> recordRedTip, challengePlayerContainer;
  Live<GameCommonUnit> gameCommonUnit;
  Live<GameCommonCurrencyItem> awardCurrencyItem;
  Live<UI_ScrollSetButton> scrollSetBtn;
  List<Live<UI_HeroIconShow>> heroIconList;
  List<Live<ChallengePlayerItem>> challengePlayerList;
  Live<ChallengeRecordPanel> recordPanel;
  Live<ChallengeRankPanel> rankPanel;
};
