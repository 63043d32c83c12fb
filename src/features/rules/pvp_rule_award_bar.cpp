/*
 * Fills one reward bar from a table chosen by isRank, where the id is a rank's grade or a number
 * of wins. The reward is looked up first, so an id without one leaves the bar as it was.
 */
#include "features/rules/pvp_rule_award_bar.h"

#include "engine/format.h"
#include "features/pvp/rank_info.h"
#include "tables/arena_battles.h"
#include "tables/items.h"
#include "tables/ranked_battles.h"
#include "ui/fill.h"
#include "ui/items/reward_row.h"

void UI_PVPRuleAwardBar::UpdateShow(uint32_t id, int32_t bgIndex, bool isRank) {
  List<ItemData> items;
  if (isRank) {
    auto award = RankAwardDataSingleton::Instance()->GetStaticData(id);
    if (!award) return;
    items = award->m_ListItemData;
    // A rank's diamonds are kept apart from its items and join them at the front; none are added
    // for 0.
    if (award->m_uiDiamondNum) items.insert(items.begin(), {kDiamondItem, award->m_uiDiamondNum});
  } else {
    auto award = ArenaAwardInfoStaticDataSingleton::Instance()->GetStaticData(id);
    if (!award) return;
    items = award->m_AwardList;
  }
  auto rank = isRank ? RankStaticDataSingleton::Instance()->GetStaticDataByRank(id) : nullptr;
  SetShown(rankIcon, isRank);
  if (isRank) rankIcon->UpdateData(0, id, false, true);
  // A rank starting at 1200 reads "1200+", while seven wins read "7", as does a grade missing from
  // the rank table.
  SetText(titleText, rank ? Format("{0}+", rank->m_uiRankScoreMin) : std::to_string(id));
  ShowOne(bgObjList, size_t(bgIndex));
  ShowRewards(itemShowList, RewardsOf(items));
}

MEMBERS(UI_PVPRuleAwardBar, Component, rankIcon, titleText, itemShowList, bgObjList, UpdateShow)
