/*
 * Shows one practice level and starts its match. Init picks one of three states from the ticket
 * count and the daily record, and EnterBattle relies on the ticket result Init stored.
 */
#include "features/pvp/practice/match_machine_unit.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "features/pvp/hub/pvp_panel_mgr.h"
#include "foundation/language_text.h"
#include "lobby/currency/item_label.h"
#include "tables/levels.h"
#include "ui/fill.h"
#include "ui/hint_mgr.h"

namespace {

constexpr uint32_t kPracticeTicket = 75;

// Other training types give an empty text, which hides the tip.
std::string TipOf(const LevelStaticData& level) {
  using enum LevelStaticData::eTrainType;
  if (level.m_eTrainType == Hard) return LanguageText("RobotBattleHardNotice");
  return level.m_eTrainType == Normal ? LanguageText("RobotBattleNormalNotice") : "";
}

}  // namespace

void UI_PVPMatchMachineUnit::Init(uint32_t levelID, int32_t index) {
  curLevelId = levelID;
  const auto level = LevelRow(levelID);
  const std::string tip = level ? TipOf(*level) : "";
  SetText(textTip, tip);
  SetShown(textTip, !tip.empty());
  if (level) ShowItemLabel(level->m_uiCostItem, imageCostIcon, nullptr);
  isTicketEnough = Player().GetItemCount(kPracticeTicket) > 0;
  // The daily record counts from 1, so index 0 is looked up as 1.
  const bool is_due = HeroUnlockHelper::IsGoodsUnLock(Player().MatchMachineDailyInfo, uint32_t(index) + 1);
  SetShown(challengeObj, !isTicketEnough || is_due);
  SetShown(challengeMaskObj, !isTicketEnough);
  SetShown(completeObj, isTicketEnough && !is_due);
  // Without a ticket the challenge is masked but still clickable, so that EnterBattle can show the
  // hint. With a ticket, a level that isn't due is shown as completed and can't be clicked.
  SetUsable(btn, !isTicketEnough || is_due);
}

void UI_PVPMatchMachineUnit::EnterBattle() {
  // Uses the count from the last Init; a ticket gained since then counts only after the next one.
  if (!isTicketEnough) return ShowHint("BattleTicketNotEnough");
  UI_PVPPanelMgr::Instance()->SendMatchMsg(Protocol::PveMatch, curLevelId);
}

MEMBERS(UI_PVPMatchMachineUnit, Component, challengeObj, challengeMaskObj, completeObj, btn, imageCostIcon, textTip,
        curLevelId, isTicketEnough, Init, EnterBattle)
