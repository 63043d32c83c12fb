// How a due step starts and ends.
#include "account/account_data.h"
#include "battle/tutorial/tutorial_battle_mgr.h"
#include "boot/audio/audio_helper.h"
#include "boot/resources/bundle_res_mgr.h"
#include "boot/resources/sprite_mgr.h"
#include "dispatch/message_handler.h"
#include "engine/format.h"
#include "engine/template.h"
#include "features/tutorial/tutorial_mgr.h"
#include "features/tutorial/tutorial_script.h"
#include "foundation/folders.h"
#include "lobby/ui_lobby_event.h"
#include "ui/fill.h"
#include "ui/ui_lobby_singleton.h"

namespace {

// It stays for the whole run, so it isn't one of the screens that lie over the lobby and hide its effects.
void TakeOffTheList(const Object& layer) {
  LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
  if (std::erase_if(screens.LoadCanvasList, [&layer](auto& screen) { return screen.get() == &layer; }) == 0) return;
  // The last entry is taken for this layer's own, which holds as long as this runs right after the
  // opening. Then the screen below, or else the lobby, gets its effects back.
  screens.canvasParticleList.pop_back();
  if (!screens.canvasParticleList.empty())
    screens.canvasParticleList.back()->ShowParticles(true);
  else
    UI_LobbyEvent::Instance()->ShowParticle(true);
}

}  // namespace

void TutorialMgr::Show(bool show) {
  constexpr int above_screens = 100;
  if (!show) return SetShown(rootCanvas ? rootCanvas->object() : nullptr, false);
  // Read before Open, which fills rootCanvas; on later calls the layer is already off the list.
  const bool is_new = !rootCanvas;
  if (!rootCanvas.Open(object())) return;
  if (is_new) TakeOffTheList(*rootCanvas->object());
  SetShown(rootCanvas->object(), true);
  LoadingCanvasMgr& screens = *LoadingCanvasMgr::Instance();
  // Raised anew at each call, since other screens may have opened meanwhile: with a current order
  // of 40 the layer gets 140.
  screens.SetAllCanvas(rootCanvas->object(), screens.GetCanvasOrder() + above_screens);
}

// Counts the returns to the lobby since the step began: the lobby calls RunStep at each.
void TutorialMgr::CountReturn() {
  // A new step or a new lobby object starts again at 0. The first run of a step gives 0, the next
  // ones 1, 2 and 3, and the fourth return gives 4, at which RunStep sets the step aside.
  const bool is_same_visit = currentStep && UI_LobbyEvent::Instance() && m_lobby == UI_LobbyEvent::Instance();
  m_lobby = UI_LobbyEvent::Instance();
  m_returns = is_same_visit ? m_returns + 1 : 0;
}

void TutorialMgr::RunStep() {
  constexpr int most_returns = 3;
  const TutorialFuncBase* script = currentStep ? currentStep->tutorialFunc.get() : nullptr;
  // The battle to which the step has led may begin at any moment, and goes on with it.
  if (script && script->isWaitingBattle && MessageHandler::Instance()->m_bWaitingBattleStart) return;
  // Counted before a step is made below, so that the run which creates the step counts as 0.
  CountReturn();
  if (m_returns > most_returns) SetStepAside();  // the step never gets beyond the lobby
  // Ends with a step made or with none due. It relies on SetStepAside to move on to another step;
  // otherwise a missing template would be tried again without end.
  while (!currentStep && CheckInForceTutorial()) {
    if (isOnNormalTutorial)
      InitCurrentStep(NameOf(curTutorialStep), int(curTutorialStep));
    else
      InitCurrentStep(NameOf(curSpecialStep), int(curSpecialStep));
    if (!currentStep)
      SetStepAside();  // the next one may have a template
    else if (isOnNormalTutorial)
      SendTutorialStepToServer(true);
  }
  // Comes before CheckShowSkipBtn because it hides the skip button too.
  CloseAllTip();
  CheckShowSkipBtn();
  stepIndex = 0;
  if (!currentStep) return;
  // RunStep may be called again before the routine has run; stopping the first keeps the step from
  // being started twice.
  m_run.Stop();
  m_run = StartRoutine(RunStepAsync());
  if (auto lobby = UI_LobbyEvent::Instance()) SetShown(lobby->tutorialMaskImage, true);
}

void TutorialMgr::RunStepInLobby() {
  const auto lobby = UI_LobbyEvent::Instance();
  // A running step is excluded, as RunStep would count the call as one more return.
  if (lobby && lobby->IsRootShow() && !currentStep && CheckInForceTutorial()) RunStep();
}

// Leaves currentStep unset when the template or the layer can't be had, which is how RunStep
// notices the failure.
void TutorialMgr::InitCurrentStep(std::string stepName, int index) {
  const Ref<Template> step = LoadTemplate(Format(
      "{0}Lobby/{1}-{2}{3}", std::string(ProjectFolderDefine::m_strTutorialPre), index, stepName, kTemplateExtension));
  if (!step) return;
  Show(true);
  if (!rootCanvas) return;
  Object* made = step->Make(rootCanvas->stepContent);
  made->SetSiblingIndex(0);
  currentStep = made->Get<TutorialStep>();
}

// Without an unlock set the step starts at the end of the frame. With one, this ends with the
// banner up, and the start is left to AsynStartStep.
Routine TutorialMgr::RunStepAsync() {
  co_await EndOfFrame{};
  if (!curTutorialData || curTutorialData->m_iUnlockSetId == 0) {
    StartCurrentStep();
    co_return;
  }
  TutorialCanvas& layer = *rootCanvas;
  SetShown(layer.unlockTipObj, true);
  SetShown(layer.unlcokStartObj, true);
  SetShown(layer.unlockEndObj, false);
  SetShown(layer.unlockIconObj, false);
  SetText(layer.unlockDescText, curTutorialData->m_strDesc);
  SetPicture(layer.unlockTitleImage, SpriteMgr::Instance()->LoadSpriteBundleOrLocalAnyType(
                                         ProjectFolderDefine::m_strTutorialTitle + curTutorialData->m_strTitleRes));
}

Routine TutorialMgr::AsynStartStep() {
  SetShown(rootCanvas->unlockIconObj, true);
  co_await Seconds{0.1f};
  SetShown(rootCanvas->unlcokStartObj, false);
  SetShown(rootCanvas->unlockEndObj, true);
  AudioHelper::Instance()->TutorialUnlock();
  // A second call during the two seconds starts the wait afresh instead of running the step twice.
  CancelInvoke(&TutorialMgr::StartCurrentStep);
  Invoke(&TutorialMgr::StartCurrentStep, 2);
}

void TutorialMgr::StartCurrentStep() {
  if (currentStep) currentStep->Run();
  if (rootCanvas) SetShown(rootCanvas->unlockTipObj, false);
}

void TutorialMgr::StepEvent(int index) {
  if (currentStep) currentStep->OnEvent(index);
}

void TutorialMgr::CloseAllTip() {
  if (!rootCanvas) return;
  CloseBattleTip();
  CloseHandTip();
  CloseLobbyTip();
  CloseSkipTip();
}

void TutorialMgr::CloseAllTutorial() {
  const auto& battle = TutorialBattleMgr::Instance();
  if (!rootCanvas || !(CheckInForceTutorial() || (battle && battle->IsInTutorial()))) return;
  if (currentStep) currentStep->CloseAll();
  EndStep();
  CloseReveal();
  isOnNormalTutorial = false;  // else the lobby, as its screens close, would run the step again
  curSpecialStep = eTutorialSpecialStep::None;
  CloseAllTip();
  Show(false);
  UILobbySingleton::Instance()->MapBookSelectState = eMapBookSelectState::Model;
}

void TutorialMgr::CloseSkipTip() {
  if (rootCanvas) SetShown(rootCanvas->skipBtn, false);
}
