// The steps about rewards: the newcomer's book, and an achievement with the battle after it.
#include "engine/button.h"
#include "engine/toggle.h"
#include "features/cards/new_card_effect.h"
#include "features/tasks/novice_collection_canvas.h"
#include "features/tasks/task_canvas.h"
#include "features/tasks/task_mgr.h"
#include "features/tasks/task_show.h"
#include "features/tutorial/steps/targets.h"
#include "features/tutorial/tutorial_mgr.h"
#include "services/data_analysis_helper.h"
#include "ui/dialogue/dialog_mgr.h"

namespace {

using enum TutorialTip::Then;
using enum TutorialTip::Reports;

constexpr int32_t kCardClaimed = 8, kAchievementClaimed = 12;  // steps of the login funnel
constexpr uint32_t kBattleAfterTask = 508;

// The spot above the target takes the press, so a row's `click` has to do the target's work
// itself. Here the rows open the tasks, claim the first unit's award, and close the card effect.
// The last row has no `click`; its `leave` closes the task screen.
const TutorialTips kMainTask{
    "TutorialMainTask",
    {{.at = InLobby("Btn_Task"), .click = [] { TaskMgr::Instance()->ShowPanel(eTaskType::MainLv); }, .then = Screen},
     {.at =
          [] {
            return NoviceCollectionMgr::Instance()->rootCanvas->m_NoviceCollectionUnitList[0]->m_ToggleGetItem.get();
          },
      .click = [] { NoviceCollectionMgr::Instance()->rootCanvas->m_NoviceCollectionUnitList[0]->OnGetAwardClick(); },
      .then = Answer,
      .reports = OnClick},
     {.at = [] { return GetNewCardEffectMgr::Instance()->rootCanvas->object()->FindBelow("takeCard").get(); },
      .click = [] { GetNewCardEffectMgr::Instance()->DestroyCanvas(); }},
     {.at = [] { return TaskMgr::Instance()->rootCanvas->object()->FindBelow("btnBack").get(); },
      .then = Finish,
      .leave = [] { TaskMgr::Instance()->DestoryCanvas(); }}}};

// No row has Finish as its `then`: the last one waits, because the event of the claim leads on to
// a story and a battle.
const TutorialTips kTask{
    "TutorialTask",
    {{.at = InLobby("Btn_Task"), .click = PressInLobby(&UI_LobbyEvent::OnTaskClick), .then = Screen},
     {.at = PartOf(&TaskMgr::rootCanvas, &TaskCanvas::missionTypeToggleList, 1),
      .click =
          [] {
            // The panel is switched by hand and the toggle set after it, so that the lit tab
            // matches the list that the next row points into.
            TaskMgr::Instance()->SwitchTask(eTaskType::Achi, false);
            TaskMgr::Instance()->rootCanvas->missionTypeToggleList[1]->SetOn(true);
          }},
     {.at = [] { return TaskMgr::Instance()->rootCanvas->achiTaskPanel->taskShowList[0]->getBtnObj->object(); },
      .click = [] { TaskMgr::Instance()->rootCanvas->achiTaskPanel->taskShowList[0]->OnGetAwardClick(); },
      .then = Wait}}};

// Also marks the script as waiting for a battle, which keeps InterruptStep from ending the step.
void GoToBattle() { TutorialMgr::Instance()->GotoBattle(kBattleAfterTask); }

}  // namespace

class TutorialMainTask : public TutorialFuncBase {
 public:
  void OnEvent(int index) override {
    TutorialFuncBase::OnEvent(index);
    // Whatever is not the opening of a screen counts as the claim, so a further reporting row in
    // kMainTask would be logged as kCardClaimed too.
    if (index != TutorialMgr::kScreenOpened) DataAnalysisHelper::LoginStepEvent(kCardClaimed);
  }
};
MEMBERS(TutorialMainTask, TutorialFuncBase)

// It ends with the battle's victory.
class TutorialTask : public TutorialFuncBase {
 public:
  void OnStart() override {
    // The rows need a finished achievement to claim. Without one they are passed over and the step
    // goes straight into the battle.
    if (TaskMgr::Instance()->CheckHasAchiTaskComplete()) return TutorialFuncBase::OnStart();
    GoToBattle();
  }
  void OnEvent(int index) override {
    constexpr uint32_t story = 358;
    if (index == TutorialMgr::kScreenOpened) return TutorialFuncBase::OnEvent(index);
    // The battle is handed over as the dialogue's callback. The base class isn't told of this
    // event.
    DialogMgr::Instance()->Show(story, GoToBattle, false);
    DataAnalysisHelper::LoginStepEvent(kAchievementClaimed);
  }
};
MEMBERS(TutorialTask, TutorialFuncBase)
