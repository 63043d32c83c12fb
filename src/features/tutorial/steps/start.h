// The opening of the game: two films, a quiet moment, the choice of a name and the first hero, who then fights.
#pragma once

#include "engine/video_player.h"
#include "features/tutorial/tutorial_script.h"

class TutorialStart : public TutorialFuncBase {
 public:
  void OnStart() override;
  void OnEvent(int index) override;  // ignores all events
  void CloseAll() override;
  void GiveUp() override;

  void ShowTip();   // shows the current stage
  void CloseTip();  // hides it and goes on to the next one
  void OnStep1Finish();
  void OnStep2Finish();
  void OnStep3Finish();
  void OnSkipClick();  // ends the current stage early

  void Start() override;

  Live<VideoPlayer> vedioContl1, vedioContl2;
  Live<Object> messageBoxObj;     // asks whether to skip
  List<Live<Object>> tipObjList;  // the stages
  int objIndex = 0;
  bool isContinue = false;  // a stage or a dialogue runs
};
