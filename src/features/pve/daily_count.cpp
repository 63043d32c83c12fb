/*
 * Compares a level's daily limit with the player's record of fights and resets, and sells resets
 * for diamonds. The checks return whether the caller may go on, and both kinds of offer end in
 * BuysReset, which sends the request once the player confirms. Nothing here changes the counts or
 * waits for an answer, so a caller has to check again after a purchase.
 */
#include "features/pve/daily_count.h"

#include "account/account_data.h"
#include "dispatch/requests/pve_requests.h"
#include "foundation/language_text.h"
#include "net/protocol/match.h"
#include "tables/game_config.h"
#include "tables/items.h"
#include "tables/point_event.h"
#include "tables/reset_costs.h"
#include "ui/hint_mgr.h"
#include "ui/message_box_mgr.h"

namespace {

constexpr int kResetOfferBox = 791, kResetQuestionBox = 792, kEventResetBox = 674;
constexpr uint32_t kBatchWithoutLimit = 5;

ConfirmHandle BuysReset(uint32_t level, uint32_t price) {
  // Level and price are copied, since this runs after the caller has returned. Diamonds are
  // checked at that moment, not when the offer is made.
  return [=] {
    if (CheckDiamonds(price)) PveRequests::ResetLevelDailyCountReq(level);
  };
}

}  // namespace

uint32_t FightsToday(uint32_t level) { return Player().GetLevelBattleInfo(level)->battleCount; }
uint32_t ResetsToday(uint32_t level) { return Player().GetLevelBattleInfo(level)->resetCount; }

uint32_t FightsLeft(const LevelStaticData& level) {
  // The min stops the unsigned difference from wrapping: a limit of 3 with 5 fights gives 3 - 3 =
  // 0.
  return level.m_uiDailyCount - std::min(level.m_uiDailyCount, FightsToday(level.m_uiID));
}

uint32_t SweepsLeft(const LevelStaticData& level) {
  return level.m_uiDailyCount != 0 ? FightsLeft(level) : kBatchWithoutLimit;
}

// Without the first test, a level that has no limit would count as used up.
bool IsDailyCountUsedUp(const LevelStaticData& level) { return level.m_uiDailyCount != 0 && FightsLeft(level) == 0; }

std::string DailyCountText(const LevelStaticData& level) {
  if (level.m_uiDailyCount == 0) return LanguageText("levelcosttip01");
  return LanguageText("levelcosttip02", level.m_uiStamina, FightsToday(level.m_uiID), level.m_uiDailyCount);
}

bool CheckFightsLeft(const LevelStaticData& level) {
  if (!IsDailyCountUsedUp(level)) return true;
  ShowHint("EliteLevelText02");
  return false;
}

bool CheckSweepItem(const LevelStaticData& level, std::string_view hint_id) {
  if (level.m_uiNeedItem == 0) return true;
  auto item = ItemRow(level.m_uiNeedItem);
  if (!item) return false;
  if (Player().GetItemCount(item->m_uiID) >= level.m_uiNeedItemNum) return true;
  ShowHint(hint_id, item->m_strName);
  return false;
}

bool CheckDiamonds(uint32_t price) {
  if (Player().RoleInfo->diamond >= price) return true;
  ShowHint("shoptitle02");
  return false;
}

void OfferCountReset(const LevelStaticData& level) {
  const float allowed = ConfigValue("DailyCountRest");
  if (allowed <= 0) return ShowHint("EliteLevelText02");
  const uint32_t made = ResetsToday(level.m_uiID);
  // Rows are numbered from 1 by the reset they price: after 2 resets, row 3 holds the next price.
  // With 3 allowed, a player who has made 3 is refused.
  auto row = ResetCostStaticDataSingleton::Instance()->GetStaticData(made + 1);
  if (float(made) >= allowed || !row) return ShowHint("WarningSweepNoCount");
  auto ask_again = [buy = BuysReset(level.m_uiID, row->m_uiDailyCount)] {
    MessageBoxMgr::Instance()->Show(kResetQuestionBox, buy);
  };
  // m_uiDailyCount is the number of fights in the level's row, but the price in diamonds in the
  // reset row.
  MessageBoxMgr::Instance()->Show(kResetOfferBox, ask_again, nullptr, ToText(level.m_uiDailyCount),
                                  ToText(row->m_uiDailyCount), ToText(made), ToText(allowed));
}

bool CheckCountOrOfferReset(const LevelStaticData& level) {
  if (!IsDailyCountUsedUp(level)) return true;
  OfferCountReset(level);
  return false;
}

std::optional<uint32_t> NextEventResetPrice(uint32_t level) {
  auto event = PointEventInfoStaticDataSingleton::Instance()->GetEffectActivityData();
  const uint32_t made = ResetsToday(level);
  // The number of resets made is the index of the next price, so 0 made reads the first entry.
  // Both limits have to hold, or a price list shorter than CountBuyMax would be read past its end.
  if (event && made < event->CountBuyMax && made < event->CountBuyDiamond.size()) return event->CountBuyDiamond[made];
  ShowHint(event ? "PointEventBuyCountMax" : "EliteLevelText02");
  return {};
}

bool OfferEventCountReset(const LevelStaticData& level) {
  const auto price = NextEventResetPrice(level.m_uiID);
  if (price) MessageBoxMgr::Instance()->Show(kEventResetBox, BuysReset(level.m_uiID, *price), nullptr, ToText(*price));
  return price.has_value();
}
