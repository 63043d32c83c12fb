/*
 * Fills the two lists of the balance mode's rewards, one for points and one for places. The rows
 * of points are drawn from the account's points and claim bits, and UpdateUI repeats this whenever
 * the manager redraws the panel. The rows of places come from the table alone, so Show fills them
 * once per opening.
 */
#include "features/pvp/balance/balance_score_canvas.h"

#include "account/account_data.h"
#include "dispatch/requests/room_requests.h"
#include "features/pvp/balance/balance_game_canvas.h"
#include "features/pvp/balance/balance_game_mgr.h"
#include "foundation/language_text.h"
#include "net/protocol/statistics.h"
#include "tables/items.h"
#include "ui/fill.h"
#include "ui/fill_rows.h"

namespace {

// An unknown set gives an empty list, so the row appears without rewards.
RewardList RewardsOfSet(uint32_t id) {
  auto set = ItemSetRow(id);
  return set ? RewardsOf(*set) : RewardList();
}

}  // namespace

void BalanceScoreItem::InitScore(uint32_t id) {
  // Kept for ClickGetAwards, which sends it to the server.
  scoreId = id;
  const auto award = BalanceBattlePointAwardStaticDataSingleton::Instance()->GetStaticData(id);
  const auto claimed = uint32_t(Player().GetDBStaticValue(Protocol::Balance_AwardInfo));
  ShowClaim({.title = LanguageText("PointEventAwardPoint", award->m_Point),
             .count = uint32_t(Player().GetDBStaticValue(Protocol::Balance_Point)),
             .target = award->m_Point,
             .is_claimed = !BalanceGameMgr::IsAwardLocked(claimed, id),
             .rewards = RewardsOfSet(award->m_ItemSetID)});
}

// The reward's item set is read from m_ProfileIconShow, which is used here as a set's id.
void BalanceScoreItem::InitRank(uint32_t rank) {
  const auto award = BalanceBattleRankAwardStaticDataSingleton::Instance()->GetStaticData(rank);
  SetText(titleText, std::to_string(rank));
  ShowRewards(awardItemList, RewardsOfSet(award->m_ProfileIconShow));
}

// Only sends the request. The row changes when UpdateUI next reads the claim bits.
void BalanceScoreItem::ClickGetAwards() { RoomRequests::SendBalanceMatchAwardReq(scoreId); }

void CanvasBalanceScore::Show() {
  UpdateUI();
  const auto ranks = ListOf(BalanceBattleRankAwardStaticDataSingleton::Instance()->m_HeroInfoStaticData);
  FillCells(listRankItem, ranks.size(), [&](BalanceScoreItem& row, size_t i) { row.InitRank(ranks[i]->m_Rank); });
  // Each opening starts with the points, whichever list was shown last.
  ClickToggle(0);
}

void CanvasBalanceScore::UpdateUI() {
  const auto awards = ListOf(BalanceBattlePointAwardStaticDataSingleton::Instance()->m_HeroInfoStaticData);
  FillRows<BalanceScoreItem>(*bsi, awards.size(),
                             [&](BalanceScoreItem& row, size_t i) { row.InitScore(awards[i]->m_uiID); });
}

// Any index but 0 shows the places, so exactly one of the two panels is visible.
void CanvasBalanceScore::ClickToggle(int32_t index) {
  SetShown(objScorePanel, index == 0);
  SetShown(objRankPanel, index != 0);
}

void CanvasBalanceScore::ClickHide() { BalanceGameMgr::Instance()->HideScorePanel(); }

MEMBERS(BalanceScoreItem, ClaimRow, scoreId, ClickGetAwards, InitScore, InitRank)
MEMBERS(CanvasBalanceScore, Component, bsi, objScorePanel, objRankPanel, listRankItem, UpdateUI, ClickToggle, ClickHide,
        Show)
