/*
 * Decides whether a feature is open. A row opens when the player's level, a completed level and a
 * special condition by id all agree; no row means open. CheckIsOpenWithTip tests the same and then
 * looks for the reason to show.
 */
#include "features/gates/unlock_set_helper.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "features/events/event_mgr.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "features/tasks/task_mgr.h"
#include "net/protocol/statistics.h"
#include "ui/hint_mgr.h"

bool UnlockSetHelper::CheckIsOpen(RowRef<UnlockSetStaicData> row) {
  return !row ||
         (CheckToOpenLv(row->m_uOpenLv) && CheckCompleteLevel(row->m_iNeedLevel) && CheckToSpecialLimit(row->m_uId));
}

bool UnlockSetHelper::CheckIsOpenWithTip(RowRef<UnlockSetStaicData> row) {
  if (CheckIsOpen(row)) return true;
  // row can't be null here, since a null row counts as open above. The special condition goes
  // first, so if the level is too low as well, only the special hint appears.
  if (!CheckToSpecialLimit(row->m_uId)) {
    bool is_cards = row->m_uId == int32_t(BtnUnlockType::Scroll);
    ShowHint(is_cards ? "ScrollLocked" : "StaticScriptText046");
  } else if (!CheckToOpenLv(row->m_uOpenLv)) {
    ShowHint("WarningOpenLevel", row->m_uOpenLv);
  }
  return false;
}

bool UnlockSetHelper::CheckToOpenLv(uint32_t level) { return AccountData::Instance()->RoleInfo->level >= level; }

bool UnlockSetHelper::CheckCompleteLevel(int32_t level_id) {
  // 0 means that no level has to be completed.
  return level_id == 0 ||
         HeroUnlockHelper::IsLevelComplete(AccountData::Instance()->LevelUnlockInfo, uint32_t(level_id));
}

bool UnlockSetHelper::CheckToSpecialLimit(int32_t id) {
  switch (BtnUnlockType(id)) {
    case BtnUnlockType::Event:
      return EventMgr::CheckHasAction();
    case BtnUnlockType::SevenDayTask:
      return !SevenDayTaskMgr::IsNull();
    case BtnUnlockType::FirstRecharge:
      // Open while the stored value is 0; any other value closes it.
      return AccountData::Instance()->GetDBStaticValue(Protocol::FirstChargeAward) == 0;
    case BtnUnlockType::Scroll:
      return TaskMgr::IsNull() || TaskMgr::IsScrollPanelUnlocked();
    default:
      return true;
  }
}

// The needed level itself is enough: at 10, level 9 gets the hint naming 10.
bool HasLevelWithTip(uint32_t level) {
  if (UnlockSetHelper::CheckToOpenLv(level)) return true;
  ShowHint("ExpeditionNoLevel", level);
  return false;
}

MEMBERS(UnlockSetHelper, void, CheckIsOpen, CheckIsOpenWithTip, CheckToOpenLv, CheckCompleteLevel, CheckToSpecialLimit)
