/*
 * Runs the balance mode from the opening of its screen to the start of a battle. Show looks up the
 * rule, keeps it and has the screen drawn; the three checks of heroes and cards then answer from
 * that kept rule. Team, deck, points and claimed rewards are read from the account at each call,
 * so a redraw is enough after the server changes them. Panels that come in front stop the main
 * screen's particles, and UpdateUI or HideScorePanel starts them again.
 */
#include "features/pvp/balance/balance_game_mgr.h"

#include "account/account_data.h"
#include "features/cards/card_lists.h"
#include "features/heroes/hero_lookups.h"
#include "features/heroes/look/hero_panel.h"
#include "features/pvp/balance/balance_game_canvas.h"
#include "features/pvp/balance/balance_score_canvas.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/shop_mgr.h"
#include "features/team_select/team_select_mgr.h"
#include "net/protocol/mode.h"
#include "net/protocol/statistics.h"
#include "tables/heroes.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

bool Names(const List<uint32_t>& ids, uint32_t id) { return std::ranges::find(ids, id) != ids.end(); }

}  // namespace

void BalanceGameMgr::Awake() { SetInstance(this, false); }

void BalanceGameMgr::Show() {
  // Looked up at each opening and kept, even if the screen then fails to open. A rule that changes
  // while the screen is up isn't picked up by UpdateUI.
  ruleData = BalanceBattleRuleStaticDataSingleton::Instance()->GetStaticData(
      BalanceBattleInfoStaticDataSingleton::Instance()->GetRuleId());
  if (!rootCanvas.Open(object())) return;
  UpdateUI();
  rootCanvas->ShowRule(ruleData ? *ruleData : BalanceBattleRuleStaticData());
}

// The guard makes a second call do nothing; otherwise the hub would be told to go back twice.
void BalanceGameMgr::DestroyCanvas() {
  if (!rootCanvas) return;
  rootCanvas.Close();
  UI_PVPPanelMgr::Instance()->OnBackClick();
}

void BalanceGameMgr::UpdateUI() {
  if (!rootCanvas) return;
  Redraw();
  ShowEffects(true);
}

void BalanceGameMgr::Redraw() {
  rootCanvas->UpdateHeroShow();
  rootCanvas->UpdateScrollShow();
  rootCanvas->UpdateAwardsPoint();
}

// The redraw callback of scoreCanvas. It uses the screen without a check, so it may run only while
// that screen exists.
void BalanceGameMgr::ShowPoints() { scoreCanvas->UpdateUI(); }

void BalanceGameMgr::ShowEffects(bool show) {
  if (rootCanvas) rootCanvas->particleList->ShowParticles(show);
}

// Without a rule this and the two checks below answer false: no hero is lent, and nothing is
// banned.
bool BalanceGameMgr::ChcekFreeHero(uint32_t heroId) const { return ruleData && Names(ruleData->listFreeHero, heroId); }
bool BalanceGameMgr::CheckBanHero(uint32_t heroId) const { return ruleData && Names(ruleData->lisBanHero, heroId); }
bool BalanceGameMgr::CheckBanScroll(uint32_t scrollId) const {
  return ruleData && Names(ruleData->listBanScroll, scrollId);
}

// Builds a new record at each call, with the highest rank and five stars, whatever the player's
// own hero has. The awakened skin is set only for heroes who have an awakening.
Ref<Protocol::DBHeroInfo> BalanceGameMgr::GetBalanceDbh(uint32_t heroId) {
  constexpr uint32_t stars = 5;
  if (!HeroRow(heroId)) return nullptr;
  auto hero = New<Protocol::DBHeroInfo>();
  hero->heroId = heroId;
  hero->rankLv = HeroStaticDataSingleton::Instance()->GetMaxRankLevel();
  hero->starLevel = stars;
  if (HeroAwakening(heroId)) hero->currentSkin = AwakenedSkinIndex();
  return hero;
}

// One hero is enough, but the deck must have exactly kDeckSize cards. This reads the account's
// copy, so a change counts once it has arrived there.
bool BalanceGameMgr::CheckBattleConfig() {
  const auto& own = Player().RoleInfo->balance_match_info;
  return own && !own->selectHeros.empty() && std::ssize(own->selectScrolls) == kDeckSize;
}

// The opening hours are checked before the team, so outside them the player sees that hint even
// with an incomplete deck. The fight is recorded only when both checks pass.
void BalanceGameMgr::StartGame() {
  constexpr int closed_text = 62;
  if (!BalanceBattleInfoStaticDataSingleton::Instance()->CheckOpen())
    return HintMgr::Instance()->ShowClientLangDebug(closed_text);
  if (!CheckBattleConfig()) return ShowHint("Balance003");
  RecordFight({.match = Protocol::BalanceMatch});
  UI_TeamSelectMgr::Instance()->OnClick_EnterBattle();
}

void BalanceGameMgr::GotoScoreShop() { ShopMgr::Instance()->ShowExchangeShop(eShopType::Balance); }

// Bit number id of claimed is set once the reward is taken: with claimed = 5 (binary 101), ids 0
// and 2 are claimed and id 1 is not. The test for 32 comes first because shifting a 32-bit value
// that far is undefined.
bool BalanceGameMgr::IsAwardLocked(uint32_t claimed, uint32_t id) { return id >= 32 || (claimed >> id & 1) == 0; }

// An id without a row can't be claimed. Reaching the target exactly is enough: a reward for 100
// points opens at 100, not at 101.
bool BalanceGameMgr::CheckAwards(uint32_t id) {
  auto award = BalanceBattlePointAwardStaticDataSingleton::Instance()->GetStaticData(id);
  return award && IsAwardLocked(uint32_t(Player().GetDBStaticValue(Protocol::Balance_AwardInfo)), id) &&
         Player().GetDBStaticValue(Protocol::Balance_Point) >= int32_t(award->m_Point);
}

void BalanceGameMgr::ShowScorePanel() {
  // If Raise succeeds, the panel isn't opened or filled a second time.
  if (scoreCanvas.Raise() || !scoreCanvas.Open(object())) return;
  scoreCanvas->Show();
  ShowEffects(false);
}

void BalanceGameMgr::HideScorePanel() {
  scoreCanvas.Close();
  ShowEffects(true);
}

void BalanceGameMgr::OnLeadBoardRes(const Protocol::LeaderboardRes& answer) {
  // The answer can arrive after the player has left the screen.
  if (!rootCanvas) return;
  ShowEach(rootCanvas->listPlayerItem, answer.players,
           [](auto& row, const auto& player, size_t i) { row.Init(player, uint32_t(i + 1)); });
}

void BalanceGameMgr::ShowTeamInfoPanel(const Protocol::RankPlayerInfo& player, uint32_t rank) {
  HeroPanel::Instance()->LoadTeamHeroCanvas(player.name, player.level, player.score, rank, player.iconId,
                                            player.iconFrame, player.match_info->selectHeros,
                                            GroupCards(player.match_info->selectScrolls));
  ShowEffects(false);
}

MEMBERS(BalanceGameMgr, Component, rootCanvas, scoreCanvas, ruleData, Show, DestroyCanvas, UpdateUI, ShowEffects,
        ChcekFreeHero, CheckBanHero, CheckBanScroll, GetBalanceDbh, CheckBattleConfig, StartGame, GotoScoreShop,
        IsAwardLocked, CheckAwards, ShowScorePanel, HideScorePanel, OnLeadBoardRes, ShowTeamInfoPanel)
