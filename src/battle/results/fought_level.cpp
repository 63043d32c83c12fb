/*
 * Joins the end notice with the lobby's current level, and picks the currency in which a level is
 * paid. The kind of battle is asked of the lobby's level, which is there even when a battle brings
 * no award. An EntryCurrency holds a function instead of an amount, so each call of `held` gives
 * the present balance.
 */
#include "battle/results/fought_level.h"

#include "account/account_data.h"
#include "lobby/currency/power_panel.h"
#include "lobby/currency/running_events.h"
#include "net/protocol/battle.h"
#include "tables/arena_battles.h"
#include "tables/coop_event.h"
#include "tables/items.h"
#include "tables/levels.h"
#include "tables/mid_autumn.h"
#include "ui/ui_lobby_singleton.h"

FoughtLevel::FoughtLevel(const Protocol::BattleEndNotify& end) {
  const uint32_t currentId = UILobbySingleton::Instance()->CurLevelID;
  type = end.pveAward ? end.pveAward->type : Protocol::Normal_Pve;
  awardedId = end.pveAward ? end.pveAward->levelId : currentId;
  current = LevelRow(currentId);
  awarded = LevelRow(awardedId);
}

bool FoughtLevel::Is(BattleType battleType) const { return current && current->m_eBattleType == battleType; }

bool FoughtLevel::IsTraining() const {
  return current && ManMachineStaticDataSingleton::Instance()->IsManMachineStage(uint32_t(current->m_eBattleType));
}

bool FoughtLevel::IsActivityStage() const {
  return current && MidAutumnActivityStaticDataSingleton::Instance()->IsActivityStage(current->m_uiID);
}

EntryCurrency EntryCurrency::Of(const LevelStaticData& level) {
  // Tested first, so a team level that is also an activity stage would be paid in team stamina.
  if (level.m_eBattleType == BattleType::MultipleTeam)
    return {RunningTeamEvent().StaminaID, [] { return int64_t(Player().curMultipleTeamStamina); },
            &PowerPanel::ShowMultipleTeamPanel};
  const auto& activity = *MidAutumnActivityStaticDataSingleton::Instance();
  if (activity.IsActivityStage(level.m_uiID))
    return {activity.costID, [] { return int64_t(Player().curActivityCoin); }, &PowerPanel::ShowActivityPanel};
  return Stamina();
}

EntryCurrency EntryCurrency::Stamina() {
  return {kStaminaItem, [] { return int64_t(Player().RoleInfo->stamina); }, &PowerPanel::ShowStaminaPanel};
}

// Leaves showPurchase null, so a caller may show or compare the amount but must not open a
// purchase panel from it.
EntryCurrency EntryCurrency::InfiniteTicket() {
  constexpr auto ticket = uint32_t(CommmonCurrencyState::InfiniteTicket);
  return {ticket, [] { return int64_t(Player().GetItemCount(ticket)); }};
}
