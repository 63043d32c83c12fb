/*
 * Turns a daily task, an achievement step or a seven-day task into the common Claim that ClaimRow
 * displays, and sends the row's claim or jump. Each Update method stores its table row and passes
 * its type to InitBase. The click handlers later choose the table row by curTaskType, since the
 * other two references may be empty or left from an earlier use. A claim also leaves the row's
 * position in TaskMgr, which flashes that row when the answer arrives.
 */
#include "features/tasks/task_show.h"

#include "account/account_data.h"
#include "dispatch/requests/task_requests.h"
#include "engine/button.h"
#include "engine/format.h"
#include "engine/graphic.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "foundation/debug_output.h"
#include "foundation/language_text.h"
#include "tables/currencies.h"
#include "tables/daily_tasks.h"
#include "ui/fill.h"

RewardList RewardOfBonus(bool is_currency, uint32_t id, uint32_t count) {
  // An item's id is used as it is, while a currency's id is first translated into the item that
  // stands for it. The count is the same either way.
  if (!is_currency) return {{id, count}};
  if (auto currency = CurrencyStaticDataSingleton::Instance()->GetStaticData(id))
    return {{currency->m_uiItemID, count}};
  DebugOutput::LogError(Format("TaskShow UpdateSevenTaskData null == csd sdsd.m_uBonusId : {0}", id));
  return {};
}

void TaskShow::UpdateDailyData(RowRef<TaskStaticData> tsd) {
  curTaskData = tsd;
  Gains rewards;
  // Experience and task points are separate columns of the table, so they are turned into items
  // here to appear beside the listed bonuses.
  rewards.Preview(kExperienceItem, tsd->m_uiExpBonus).Preview(kTaskPointItem, tsd->m_uiTaskPoint);
  for (const BonusData& bonus : tsd->bonusDataList) rewards.Preview(bonus.m_uiBouns, bonus.m_uiBounsNum);
  // No claimed state is passed, because TaskMgr removes claimed tasks from the daily list.
  InitBase(eTaskType::Daily,
           {.title = LanguageText(tsd->m_sTaskName),
            .description = LanguageText(tsd->m_sTaskNote, tsd->m_uiBonusSession),
            .count = TaskMgr::GetDailyTaskStatisCount(tsd),
            .target = tsd->m_uiBonusSession,
            .rewards = rewards.Rewards(),
            .can_go = tsd->m_bCanJump},
           tsd->m_uUnlockLv);
}

void TaskShow::UpdateAchievementShow(RowRef<AchievementData> asd) {
  curAchiData = asd;
  InitBase(eTaskType::Achi, ClaimOf(AchievementHelper::CheckState(asd)), asd->m_uUnlockLv);
}

void TaskShow::UpdateSevenTaskData(RowRef<SevenDayTaskStaticData> sdsd) {
  curSevenData = sdsd;
  // Needs a registered SevenDayTaskMgr, which exists only while the programme runs. The call also
  // advances the stored state of the task, so drawing a row is not a pure read.
  const SevenDayProgress progress = SevenDayTaskMgr::Instance()->SetSingleTaskState(sdsd);
  // The unlock level of 0 keeps the lock hidden, as no level is below it.
  InitBase(eTaskType::SevenDay,
           {.title = LanguageText(sdsd->m_strTaskName),
            .description = LanguageText(sdsd->m_strTaskNote, progress.m_uTaskSession),
            .count = progress.m_uCurTaskSession,
            .target = progress.target,
            .is_claimed = progress.m_eTaskState == SevenDayTaskStaticData::eSate::Finished,
            .rewards = RewardOfBonus(sdsd->m_uBonusType == 1, sdsd->m_uBonusId, sdsd->m_uBonusNum),
            .can_go = sdsd->m_uJumpId != 0},
           0);
}

void TaskShow::InitBase(eTaskType type, const Claim& claim, uint32_t unlockLv) {
  curTaskType = type;
  ShowClaim(claim);
  // A task with unlock level 10 is locked at level 9 and open at 10.
  SetShown(lockObj, Player().RoleInfo->level < unlockLv);
  SetText(lockText, LanguageText("GameGuide102Text1", unlockLv));
}

void TaskShow::OnGetAwardClick() {
  if (curTaskType == eTaskType::SevenDay)
    TaskRequests::SevenDayTaskAwardReq(curSevenData->m_uId);
  else if (curTaskType == eTaskType::Achi)
    TaskRequests::AchiGetReq(curAchiData->m_uiID, false);
  else
    TaskRequests::CompleteTaskReq(curTaskData->m_uiID);
  // Hidden at once, so the button cannot send the same claim again while the answer is awaited.
  SetShown(getBtnObj, false);
  // TaskMgr uses this as an index into the list of rows, so the rows' order under their parent has
  // to match that list.
  TaskMgr::Instance()->getAwardIndex = int32_t(object()->SiblingIndex());
}

void TaskShow::OnJumpClick() {
  TaskMgr& tasks = *TaskMgr::Instance();
  // Seven-day tasks are the only ones here with an extra value and a gate; the others pass 0 for
  // both, which means no gate is checked.
  if (curTaskType == eTaskType::SevenDay)
    tasks.JumptoOther(curSevenData->m_uJumpId, curSevenData->m_uJumpExtra, curSevenData->m_iJumpUnlockId);
  else
    tasks.JumptoOther(curTaskType == eTaskType::Achi ? curAchiData->m_uiJump : curTaskData->m_uJumpId, 0, 0);
}

MEMBERS(TaskShow, ClaimRow, lockObj, lockText, curTaskType, curTaskData, curAchiData, curSevenData, UpdateDailyData,
        UpdateAchievementShow, UpdateSevenTaskData, OnGetAwardClick, OnJumpClick, InitBase)
