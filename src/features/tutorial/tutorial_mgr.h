// The lobby's tutorials: which step is due, how far the player has come, and the running step with its bubbles, voices
// and moving hand. Each step is a template with a script (tutorial_script.h). The progress lies on the server; a step
// is reported without an answer. The running side is in tutorial_run.cpp, the tips are in tutorial_tips.cpp.
#pragma once

#include <set>

#include "engine/math.h"
#include "engine/tween.h"
#include "features/tutorial/tutorial_canvas.h"
#include "net/protocol/profile.h"
#include "tables/tutorials.h"
#include "ui/owned_screen.h"

class UI_LobbyEvent;

class TutorialMgr : public SingletonSmart<TutorialMgr> {
 public:
  static constexpr int kScreenOpened = 99;  // an event for the running step

  bool CheckInTutorial() const;
  bool CheckInForceTutorial() const;
  bool CheckStep(eTutorialStep step) const;
  bool CheckStep(const List<eTutorialStep>& steps) const;
  bool CheckSpecialStep(eTutorialSpecialStep step) const;

  void InitTutorialData();   // after a login
  void UpdateCurStepData();  // chooses the step that is due; while one runs, it waits for that one's end
  void StepFinished();
  void SetStepAside();  // ends the running step, which can't go on, and leaves it out until the next login
  // A battle begins that the running step hasn't led to. The next lobby begins it anew, unless it has been reported.
  void InterruptStep();
  void SendTutorialStepToServer(bool isStart);
  void SendTutorialStepIndexToServer();
  void CheckShowSkipBtn();
  void SkipStep();
  void GotoBattle(uint32_t levelId);
  void CloseReveal();  // of the opening's hero, with the panels that it has put on this object

  void Show(bool show);
  void RunStep();
  void RunStepInLobby();  // a step that is due, if the lobby is on show and none runs
  void InitCurrentStep(std::string stepName, int index);
  void StartCurrentStep();
  Routine AsynStartStep();  // after the banner of an unlocked feature
  void StepEvent(int index);
  void CloseAllTip();
  void CloseAllTutorial();
  void CloseSkipTip();

  // At an anchor of the running step; each such tip is reported.
  void ShowLobbyTip(int index, Object* anchor, bool isNormal, bool isWordPos, bool isAutoRotate);
  void ShowLobbyTip(int index, Vector2 pos, bool isNormal, bool isWordPos, bool isAutoRotate);
  void ShowLobbyNormalTip(int index, Vector2 handPos, Vector2 fxPos, bool isWordPos, bool isAutoRotate);
  // Whatever bubble shows stands beside the spot, and covers the other boxes only where there is no other place.
  void MoveTip(const TutorialSpot& spot, const std::function<std::vector<Box>()>& others);
  void CloseLobbyTip();
  void ShowBattleTip(std::string langKey, Vector2 pos, bool isAutoRotate);
  void ShowBattleNormalTip(std::string langKey, Vector2 pos, bool isAutoRotate);
  void ShowBattleStaticTip(std::string langKey);
  void CloseBattleTip();
  void ResetBattleTipParent(bool isReset);  // under the battle's action area, or back
  void ShowHandTip(Vector2 startPos, Vector2 endPos, bool isWordPos);
  void CloseHandTip();
  void PlayVoice(std::string keyStr);
  float GetCurVoiceLength() const;

  void Awake() override;

  OwnedScreen<TutorialCanvas> rootCanvas{"Tutorial"};
  Live<TutorialStep> currentStep;
  RowRef<TutorialLobbyStaticData> curTutorialData;  // of the step that is due
  eTutorialStep curTutorialStep = eTutorialStep::ShopSummon;
  eTutorialSpecialStep curSpecialStep = eTutorialSpecialStep::None;
  bool isOnNormalTutorial = true;
  bool isInitialTutorial = true;
  int stepIndex = 0;  // tips shown in the running step
  int stepInterval = 20;
  // For developers: the feature steps from this one on, whether they are due or not; and no tutorials at all.
  eTutorialStep testTutorialStep = eTutorialStep::None;
  bool skipTutorial = false;

  std::string curVoiceStr;
  Vector3 initScale;           // of the battle's bubble while it is away from the layer, else zero
  Tween twe;                   // the hand's way
  Vector2 handStart, handEnd;  // in the window's world units

 private:
  int DueStep() const;
  bool IsDone(const TutorialLobbyStaticData& row) const;
  // Each chooses the step that is due among its own.
  void ChooseInitialStep();
  bool ChooseFeatureStep();  // true once all are done
  bool ChooseSpecialStep();  // true once the pet's is done
  void EndStep();
  void CountReturn();
  Routine RunStepAsync();
  std::string LangOf(int index) const;
  std::string VoicePath() const;
  void StopVoice();

  std::set<int> m_finished, m_setAside;  // in this login
  RoutineHandle m_run;
  Live<UI_LobbyEvent> m_lobby;  // the lobby that ran the step last
  int m_returns = 0;            // to the lobby, since the step began
};
