/*
 * Decides which tutorial step is due, ends steps and reports progress to the server.
 * InitTutorialData reads the stage from the account, and UpdateCurStepData then asks for an
 * initial step, a feature's step and a special step, in that order. The choice is left in
 * curTutorialStep, curSpecialStep, curTutorialData and isOnNormalTutorial, which the checks and
 * reports read. A running step blocks a new choice, so EndStep has to come before it. m_finished
 * holds steps that count as done before the account says so, m_setAside those that couldn't go on.
 */
#include "features/tutorial/tutorial_mgr.h"

#include "account/account_data.h"
#include "account/hero_unlock_helper.h"
#include "dispatch/requests/profile_requests.h"
#include "features/gates/unlock_set_helper.h"
#include "features/shared/prepare_fight.h"
#include "features/shop/draws/hero_show_canvas.h"
#include "features/shop/draws/hero_show_panel.h"
#include "features/shop/draws/lottery_panel.h"
#include "features/tutorial/tutorial_script.h"
#include "foundation/debug_output.h"
#include "foundation/flag_set.h"
#include "lobby/ui_lobby_event.h"
#include "login/login_mgr.h"
#include "net/protocol/statistics.h"
#include "tables/feature_gates.h"
#include "tables/game_config.h"
#include "ui/fill.h"

namespace {

constexpr uint32_t kOpeningLevel = 505;
constexpr int kLastStep = int(eTutorialStep::Dessert);
constexpr int32_t kPetGate = int32_t(BtnUnlockType::Summor);
constexpr uint32_t kSecondPet = 2;

const TutorialLobbyStaticDataSingleton& Steps() { return *TutorialLobbyStaticDataSingleton::Instance(); }

bool HasRole() { return Player().RoleInfo != nullptr; }

bool IsGateOpen(int32_t gate) {
  return UnlockSetHelper::CheckIsOpen(UnlockSetStaticDataSingleton::Instance()->GetStaticData(gate));
}

void LogIndex(const std::string& index) { DebugOutput::Log("***************tutorial step index:" + index); }

void Report(Protocol::TutoralStageType type, uint32_t value) { ProfileRequests::ChangeTutorialStageReq(type, value); }

}  // namespace

void TutorialMgr::Awake() { SetInstance(this, false); }

bool TutorialMgr::CheckInTutorial() const { return !skipTutorial && curTutorialStep != eTutorialStep::Finished; }

bool TutorialMgr::CheckInForceTutorial() const {
  return CheckInTutorial() && (isOnNormalTutorial || curSpecialStep != eTutorialSpecialStep::None);
}

bool TutorialMgr::CheckStep(eTutorialStep step) const {
  // curTutorialStep keeps its value while its step may not run yet, so isOnNormalTutorial has to
  // be asked as well.
  return CheckInTutorial() && isOnNormalTutorial && curTutorialStep == step;
}

bool TutorialMgr::CheckStep(const List<eTutorialStep>& steps) const {
  return std::ranges::any_of(steps, [this](eTutorialStep step) { return CheckStep(step); });
}

bool TutorialMgr::CheckSpecialStep(eTutorialSpecialStep step) const {
  return CheckInTutorial() && curSpecialStep == step;
}

// A special step goes before the ordinary one. Both kinds share one range of numbers, as they
// index the same table and the same m_setAside.
int TutorialMgr::DueStep() const {
  return curSpecialStep != eTutorialSpecialStep::None ? int(curSpecialStep) : int(curTutorialStep);
}

void TutorialMgr::InitTutorialData() {
  const AccountData& player = Player();
  if (!LoginMgr::IsNull()) {  // else the line was cut, and the server may know less than the client
    curTutorialStep = eTutorialStep(player.GetDBStaticValue(Protocol::TutorialStage));
    m_finished.clear();
  }
  LogIndex(std::to_string(player.GetDBStaticValue(Protocol::TutorialStageSpecialCount)));
  if (testTutorialStep != eTutorialStep::None) curTutorialStep = testTutorialStep;
  // Steps that were set aside get another chance.
  m_setAside.clear();
  if (!CheckInTutorial()) return;
  if (curTutorialStep == eTutorialStep::None) {
    curTutorialStep = eTutorialStep::ShopSummon;
    Report(Protocol::TutoralType, uint32_t(curTutorialStep));
  }
  UpdateCurStepData();
  stepIndex = 0;
}

void TutorialMgr::UpdateCurStepData() {
  if (currentStep) return;  // runs again when that step ends
  isOnNormalTutorial = false;
  curSpecialStep = eTutorialSpecialStep::None;
  ChooseInitialStep();
  // Both are called before their results are tested, since a short-circuit would skip the choice
  // of a special step. That one comes last because it looks at isOnNormalTutorial.
  const bool are_features_done = ChooseFeatureStep(), is_pet_done = ChooseSpecialStep();
  if (!is_pet_done || !are_features_done || isInitialTutorial) return;
  curTutorialStep = eTutorialStep::Finished;
  Report(Protocol::TutoralType, uint32_t(curTutorialStep));
}

void TutorialMgr::ChooseInitialStep() {
  isInitialTutorial = Steps().eLastInitialStep() >= curTutorialStep;
  if (!isInitialTutorial) return;
  // Until the opening level is complete no ordinary step is chosen, whatever stage the account
  // holds.
  if (!HasRole() || !HeroUnlockHelper::IsLevelComplete(Player().LevelUnlockInfo, kOpeningLevel)) {
    if (!m_setAside.contains(int(eTutorialSpecialStep::Start))) curSpecialStep = eTutorialSpecialStep::Start;
    return;
  }
  curTutorialData = Steps().GetStaticData(int(curTutorialStep));
  // An initial step whose limits aren't met is not passed over: curTutorialStep stays on it until
  // a later choice finds them met.
  isOnNormalTutorial = curTutorialData && !m_setAside.contains(int(curTutorialStep)) &&
                       UnlockSetHelper::CheckToOpenLv(curTutorialData->m_uLvLimit) &&
                       UnlockSetHelper::CheckCompleteLevel(int32_t(curTutorialData->m_uLevelLimit));
}

// The server's bit comes some time after the report.
bool TutorialMgr::IsDone(const TutorialLobbyStaticData& row) const {
  const auto& done = Player().TutorialCompleteInfo;
  // The position wraps round as it does in SendTutorialStepToServer, so ids that differ by a
  // multiple of the length share a bit.
  return m_finished.contains(row.m_iId) || (done && done->Get(size_t(row.m_iId) % done->Length()));
}

// Returns whether no feature's step is left, which UpdateCurStepData needs to finish the tutorial.
// The initial phase and a test run answer false, so neither can finish it.
bool TutorialMgr::ChooseFeatureStep() {
  if (isInitialTutorial) return false;
  if (testTutorialStep != eTutorialStep::None) {
    if (int(testTutorialStep) > kLastStep) return false;
    isOnNormalTutorial = true;
    curTutorialStep = testTutorialStep;
    curTutorialData = Steps().GetStaticData(int(curTutorialStep));
    // The next choice then takes the following step, until kLastStep has been passed.
    testTutorialStep = eTutorialStep(int(testTutorialStep) + 1);
    return false;
  }
  bool are_all_done = true;
  for (const RowRef<TutorialLobbyStaticData>& row : Steps().GetUnlockDataList()) {
    if (IsDone(*row)) continue;
    // A step behind a closed gate counts as open too, so the tutorial can't finish before it has
    // been played.
    are_all_done = false;
    // Once a row is chosen the others are passed over, so the first one in the list wins.
    if (isOnNormalTutorial || m_setAside.contains(row->m_iId) || !IsGateOpen(row->m_iUnlockSetId)) continue;
    isOnNormalTutorial = true;
    curTutorialData = row;
    curTutorialStep = eTutorialStep(row->m_iId);
  }
  return are_all_done;
}

bool TutorialMgr::ChooseSpecialStep() {
  bool is_pet_done = false;
  if (HasRole() && !isOnNormalTutorial) {
    if (Player().RoleInfo->level < uint32_t(ConfigValue("TOCLevel"))) {
      curSpecialStep = eTutorialSpecialStep::AdvCommon;
    } else {
      // StepFinished reports this 1 when PetUnlock ends. The flag stays false while an ordinary
      // step is chosen or the level is too low, which also keeps the tutorial from finishing.
      is_pet_done = Player().GetDBStaticValue(Protocol::PetStage) == 1;
      if (!is_pet_done && IsGateOpen(kPetGate) && Player().GetActorLock(kSecondPet))
        curSpecialStep = eTutorialSpecialStep::PetUnlock;
    }
    if (m_setAside.contains(int(curSpecialStep))) curSpecialStep = eTutorialSpecialStep::None;
  }
  if (curSpecialStep != eTutorialSpecialStep::None) curTutorialData = Steps().GetStaticData(int(curSpecialStep));
  return is_pet_done;
}

void TutorialMgr::StepFinished() {
  EndStep();
  // The special step is cleared and its old value is what the switch sees. Of the cases, just the
  // ordinary one goes on to choose a new step.
  switch (std::exchange(curSpecialStep, eTutorialSpecialStep::None)) {
    case eTutorialSpecialStep::Start:
      curTutorialStep = eTutorialStep::ShopSummon;
      break;
    case eTutorialSpecialStep::PetUnlock:
      Report(Protocol::PetType, 1);
      break;
    case eTutorialSpecialStep::AdvCommon:
      break;
    case eTutorialSpecialStep::None:
      if (isInitialTutorial)
        curTutorialStep = eTutorialStep(int(curTutorialStep) + 1);
      else
        m_finished.insert(int(curTutorialStep));
      // If nothing new is found, the old row would otherwise stay and could be reported again.
      curTutorialData = nullptr;
      UpdateCurStepData();
  }
}

void TutorialMgr::SetStepAside() {
  DebugOutput::Log("The tutorial step can't go on: " + std::to_string(DueStep()));
  EndStep();
  // Has to come before the new choice, which resets what DueStep reads and would pick the same
  // step again.
  m_setAside.insert(DueStep());
  UpdateCurStepData();
}

void TutorialMgr::InterruptStep() {
  TutorialFuncBase* script = currentStep ? currentStep->tutorialFunc.get() : nullptr;
  if (!script || script->isWaitingBattle) return;
  // With nothing left to tell, the interruption counts as the last press, so the step can end in
  // its own way.
  if (script->HasToldAll()) return script->OnStepClick();
  EndStep();
  UpdateCurStepData();  // what has been reported isn't due again
}

// Can be called without a running step. It leaves the current step's number alone, so callers can
// still ask DueStep. The routine and the delayed start are stopped first, or they could go on
// after the template is gone.
void TutorialMgr::EndStep() {
  CloseSkipTip();
  m_run.Stop();
  CancelInvoke(&TutorialMgr::StartCurrentStep);
  if (currentStep) {
    CloseAllTip();
    Destroy(currentStep->object());
    Show(false);
  }
  if (auto lobby = UI_LobbyEvent::Instance()) SetShown(lobby->tutorialMaskImage, false);
}

void TutorialMgr::SendTutorialStepToServer(bool isStart) {
  // The row's m_bCanPass decides when it is reported: if set, at the start, otherwise at the end.
  // The other call does nothing.
  if (!curTutorialData || isStart != curTutorialData->m_bCanPass) return;
  // Reports the step after this one, so that the next login doesn't begin with it again.
  if (isInitialTutorial) return Report(Protocol::TutoralType, uint32_t(curTutorialStep) + 1);
  m_finished.insert(curTutorialData->m_iId);
  uint32_t done = uint32_t(Player().GetDBStaticValue(Protocol::TutorialUnlockInfo));
  // Adds to the account's bits those it may not show yet, so a report doesn't drop an earlier one.
  // Step 33 sets bit 1.
  for (int step : m_finished) done |= 1u << step % 32;
  Report(Protocol::UnlockType, done);
}

void TutorialMgr::SendTutorialStepIndexToServer() {
  ++stepIndex;
  LogIndex(Format("{0} {1}", DueStep(), stepIndex));
  // CheckShowSkipBtn takes this number apart again, so stepIndex has to stay below stepInterval.
  // With an interval of 100, say, step 7 at index 3 would be sent as 703.
  Report(Protocol::SpecialType, uint32_t(stepIndex + DueStep() * stepInterval));
}

void TutorialMgr::CheckShowSkipBtn() {
  if (curSpecialStep != eTutorialSpecialStep::None) return;
  const int told = int(Player().GetDBStaticValue(Protocol::TutorialStageSpecialCount));
  LogIndex(std::to_string(told));
  // The quotient is the step and the remainder the index last reported: above 0, the player has
  // already been some way into this step.
  const bool has_begun_before = int(curTutorialStep) == told / stepInterval && told % stepInterval > 0;
  if (rootCanvas) SetShown(rootCanvas->skipBtn, has_begun_before && isInitialTutorial);
}

void TutorialMgr::SkipStep() {
  // Comes before StepFinished, which destroys the template with its script.
  if (currentStep) currentStep->CloseAll();
  StepFinished();
  // StepFinished has already moved on by one step. A positive TuitionSkip replaces that with a
  // fixed step, and the choice is made again for it.
  if (const int to = int(ConfigValue("TuitionSkip")); isInitialTutorial && to > 0) {
    curTutorialStep = eTutorialStep(to);
    UpdateCurStepData();
  }
  Report(Protocol::TutoralType, uint32_t(curTutorialStep));
  RunStepInLobby();
}

void TutorialMgr::GotoBattle(uint32_t levelId) {
  EnterLevel(levelId);
  // InterruptStep leaves a script with this mark alone, so the step outlasts the change to the
  // battle.
  if (currentStep && currentStep->tutorialFunc) currentStep->tutorialFunc->isWaitingBattle = true;
}

void TutorialMgr::CloseReveal() {
  // Both parts sit on the manager's own object, and either may be missing. Their screens and sound
  // are closed before the component goes.
  if (auto reveal = Get<HeroShowPanel>()) {
    reveal->rootCanvas.Close();
    reveal->StopAudio();
    Destroy(reveal);
  }
  if (auto video = Get<LotteryPanel>()) {
    video->DestroyCanvas();
    Destroy(video);
  }
}
