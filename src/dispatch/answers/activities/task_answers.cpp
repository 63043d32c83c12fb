// Tasks and achievements.
#include "account/account_data.h"
#include "dispatch/refusal.h"
#include "dispatch/routes.h"
#include "features/activities/returning/reback_mgr.h"
#include "features/activities/returning/reback_rewards.h"
#include "features/events/seasonal/mid_autumn_mgr.h"
#include "features/pve/chests.h"
#include "features/situation.h"
#include "features/tasks/achievement_helper.h"
#include "features/tasks/achievement_mgr.h"
#include "features/tasks/novice_collection_mgr.h"
#include "features/tasks/seven_day_task_mgr.h"
#include "features/tasks/task_mgr.h"
#include "net/protocol/task.h"
#include "tables/tutorials.h"
#include "ui/items/item_receive_mgr.h"

namespace TaskAnswers {
namespace {

// A change of the currencies would redraw the task screen, whose claimed row is still to flash.
Gains Credit(Gains gains) {
  auto tasks = TaskMgr::Instance();
  // The flag stands only while Apply runs. The pointer is fetched once, so the flag is lowered on
  // the same object that raised it.
  if (tasks) tasks->isGetAwardRes = true;
  gains.Apply();
  if (tasks) tasks->isGetAwardRes = false;
  // Handed back after Apply, so that the caller shows the gains that were credited.
  return gains;
}

// A row hides its claim button when it is pressed.
void BringButtonsBack() {
  if (auto tasks = TaskMgr::Instance()) tasks->UpdateCurTaskPanel();
  if (auto days = SevenDayTaskMgr::Instance()) days->UpdatePanelShow();
}

// The error type picks the texts of the box. A caller's IfLost is evaluated as the argument, so it
// is called before the buttons come back.
template <class Error>
void Refuse(const Refusal& refusal) {
  BringButtonsBack();
  refusal.Box<Error>();
}

// Exactly one of the two gets the gains, so an award isn't shown twice: the achievement screen if
// its canvas is there, otherwise the common window.
void ShowGains(const Gains& gains) {
  if (const auto& screen = AchievementPanel::Instance()->mCanvas)
    screen->AwardRes(gains);
  else
    ShowReceived(gains);
}

// Screens lie over one another, so each that offers achievements follows. Tells whether one is open.
bool RedrawGoals(uint32_t id) {
  // The claimed chest is closed before the list is asked about, so the answer describes what is
  // left on screen. The blocks below can only raise is_open, and none returns early, because
  // several screens may need the redraw at once.
  CloseClaimedChest();
  bool is_open = IsChestListOpen();
  if (NoviceCollectionMgr& books = *NoviceCollectionMgr::Instance(); books.rootCanvas) {
    books.GetNewCardEffectShow(id);
    TellTutorial(eTutorialStep::MainTask, 0);
    is_open = true;
  }
  if (auto programme = RebackMgr::Instance(); programme && programme->m_RootCanvas) {
    RebackMissionMgr::Instance()->UpdateAchiList();
    programme->CheckHint();
    is_open = true;
  }
  return is_open;
}

void ShowClaim(uint32_t id, const Gains& gains) {
  auto tasks = TaskMgr::Instance();
  // Without the task manager the gains are still shown, but no progress is counted and no other
  // screen is redrawn from here.
  if (!tasks) return ShowReceived(gains);
  // An id without a static row adds no progress; the claim itself is still shown.
  if (auto row = AchievementStaticDataSingleton::Instance()->GetStaticData(id))
    tasks->AddAchiTaskProgress(row->m_uiGroupType);
  ShowGains(gains);
  // RedrawGoals stands on the left of the || so that it runs every time. The task screen follows
  // when no other screen took the claim, or when its own achievement page is current. With the
  // chest list open and another task type chosen, both sides are false and the task screen is left
  // alone.
  if (!RedrawGoals(id) || tasks->curTaskType == eTaskType::Achi) tasks->GetAchiAwardRes(id);
}

}  // namespace

void DailyTaskInfoRes(const Protocol::DailyTaskInfoRes& answer) {
  if (Refusal refusal{answer}) return refusal.HintWithCode("daily_task_info_res:");
  // The account takes the new list before the manager is told, and keeps it even if there is no
  // manager.
  Player().dailyTaskInfos = answer.info;
  if (auto tasks = TaskMgr::Instance()) tasks->UpdateDailyTaskData(true);
}

void CompleteTaskRes(const Protocol::CompleteTaskRes& answer) {
  if (Refusal refusal{answer}) return Refuse<Protocol::DailyTaskAwardError>(refusal);
  const Gains gains = Credit(Gains().Currency(answer.awardType, answer.awardValue).Add(answer.awardItems));
  // The task leaves the account after its reward is credited and before the screen hears of it, so
  // a redraw no longer finds the claimed task there.
  Player().RemoveTask(answer.taskId);
  if (auto tasks = TaskMgr::Instance()) tasks->GetDailyTaskAwardRes(answer.taskId, gains);
}

void GetActiveAwardRes(const Protocol::ActiveAwardRes& answer) {
  // This refusal doesn't go through Refuse, so no row buttons are brought back; a lost answer has
  // CloseActiveAward to run instead.
  if (Refusal refusal{answer}) return refusal.IfLost(&TaskMgr::CloseActiveAward).Box<Protocol::ActiveAwardError>();
  const Gains gains = Credit(Gains().Add(answer.currencys).Add(answer.awardItems));
  if (auto tasks = TaskMgr::Instance()) tasks->GetActiveAwardRes(answer.index, gains);
}

// One answer serves every screen that offers an achievement's reward.
void AchiRes(const Protocol::AchievementAwardRes& answer) {
  if (Refusal refusal{answer}) return Refuse<Protocol::AchievementAwardError>(refusal.IfLost(CloseClaimedChest));
  // Applied apart from the rest, so these cards don't appear in the gains that are shown below.
  Gains().Add(answer.addScrolls).Apply();  // cards have a popup of their own
  const Gains gains =
      Credit(Gains().Gold(answer.addGold).Diamond(answer.addDiamond).Dust(answer.addDust).Add(answer.opItems));
  // The flag decides in which of two account records the achievement is marked complete. In both
  // branches the mark comes before any screen is told, so a redraw sees the achievement as
  // claimed.
  if (answer.is_activity) {
    AchievementHelper::SetActivityComplete(Player().ActivityInfo, answer.achievementId);
    ShowReceived(gains);
    if (auto festival = MidAutumnMgr::Instance()) festival->GetAchiAfter();
  } else {
    AchievementHelper::SetComplete(Player().AchiInfo, answer.achievementId);
    ShowClaim(answer.achievementId, gains);
  }
}

void SevenDayTaskAwardRes(const Protocol::SevenDayTaskAwardRes& answer) {
  if (Refusal refusal{answer}) return Refuse<Protocol::SevenDayTaskAwardError>(refusal);
  // Applied directly and not through Credit, so TaskMgr's isGetAwardRes isn't raised here.
  ShowReceived(Gains().Add(answer.currencys).Add(answer.awardItems).Apply());
  if (auto days = SevenDayTaskMgr::Instance()) days->GetTaskAwardRes(answer.taskId);
}

void SevenDayTaskOverAwardRes(const Protocol::SevenDayTaskOverAwardRes& answer) {
  // A lost answer also has CloseOverAward to run; any other refusal only brings the buttons back
  // and shows the box.
  if (Refusal refusal{answer})
    return Refuse<Protocol::SevenDayTaskOverAwardError>(refusal.IfLost(&SevenDayTaskMgr::CloseOverAward));
  ShowReceived(Gains().Add(answer.awardItems).Apply());
  if (auto days = SevenDayTaskMgr::Instance()) days->GetTaskOverAwardRes();
}

const RouteTable<"TaskAnswers"> kRoutes = {
    ROUTE(PID_DAILY_TASK_INFO_RES, Lobby, EndsWait, DailyTaskInfoRes),
    ROUTE(PID_COMPLETE_TASK_RES, Lobby, EndsWait, CompleteTaskRes),
    ROUTE(PID_ACTIVE_AWARD_RES, Lobby, EndsWait, GetActiveAwardRes),
    ROUTE(PID_ACHIEVEMENT_AWARD_RES, Lobby, EndsWait, AchiRes),
    ROUTE(PID_SEVEN_DAY_TASK_AWARD_RES, Lobby, EndsWait, SevenDayTaskAwardRes),
    ROUTE(PID_SEVEN_DAY_TASK_OVER_AWARD_RES, Lobby, EndsWait, SevenDayTaskOverAwardRes),
};

}  // namespace TaskAnswers
