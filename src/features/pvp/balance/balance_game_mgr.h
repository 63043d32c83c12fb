// The balance mode: every hero fights at the same strength, and a rule that changes each week lends some heroes and
// bans others, and cards. The server keeps the player's team and deck.
#pragma once

#include "tables/balance_battles.h"
#include "ui/owned_screen.h"

namespace Protocol {
struct DBHeroInfo;
struct LeaderboardRes;
struct RankPlayerInfo;
}  // namespace Protocol

class CanvasBalanceGame;
class CanvasBalanceScore;

class BalanceGameMgr : public SingletonSmart<BalanceGameMgr> {
 public:
  void Show();
  void DestroyCanvas();
  void UpdateUI();  // whatever the server may have changed
  void ShowEffects(bool show);

  // By the rule of the last opening.
  bool ChcekFreeHero(uint32_t heroId) const;
  bool CheckBanHero(uint32_t heroId) const;
  bool CheckBanScroll(uint32_t scrollId) const;
  // Any hero, owned or not, as the mode fields it; null without a row.
  static Ref<Protocol::DBHeroInfo> GetBalanceDbh(uint32_t heroId);

  static bool CheckBattleConfig();  // the team has a hero, and the deck all its cards
  void StartGame();
  void GotoScoreShop();

  // Rewards for points. Their ids are the bits that mark them as claimed.
  static bool IsAwardLocked(uint32_t claimed, uint32_t id);  // it isn't claimed yet
  static bool CheckAwards(uint32_t id);                      // it can be claimed
  void ShowScorePanel();
  void HideScorePanel();

  void OnLeadBoardRes(const Protocol::LeaderboardRes& answer);
  void ShowTeamInfoPanel(const Protocol::RankPlayerInfo& player, uint32_t rank);
  void Awake() override;

  OwnedScreen<CanvasBalanceGame> rootCanvas{"BalanceGame", [this] { Redraw(); }};
  OwnedScreen<CanvasBalanceScore> scoreCanvas{"BalanceScore", [this] { ShowPoints(); }};
  RowRef<BalanceBattleRuleStaticData> ruleData;

 private:
  void Redraw();
  void ShowPoints();  // and what they earn
};
