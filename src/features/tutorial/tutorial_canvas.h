// The layer above all screens on which tutorials show their tips.
#pragma once

#include <functional>

#include "engine/graphic.h"
#include "tables/tutorials.h"

class TutorialFuncBase;

// A bubble that grows out of what it points at, towards the middle of the window.
class TutorialTipShow : public Component {
 public:
  void UpdateAutoShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos);
  void UpdateStaticShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos);
  void SetContentTransform(Text* text, Vector2 pos, bool isAutoRotate, bool isWordPos);
  // Without growing again, and so far from the point that it doesn't cover what stands there.
  void Place(Vector2 pos, float distance);
  void LateUpdate() override;

  Live<Text> topContentText, buttomContentText;  // for points in the upper and the lower half of the window
  Live<Object> selfRect;
  Vector3 flipVector{1, 1, 1};

 private:
  void ChooseLayout(Vector2 pos);
  void Turn(Vector2 pos);

  float m_distance = 0;  // from the point, in units of its parent
  bool m_turns = false;
};

// The point at which a bubble is placed. Its first child lies over what the tip points at and takes the press.
class TutorialSpot : public Component {
 public:
  // Moves there; false while the target isn't to be seen. `target` may follow null references on its way.
  bool Follow(const std::function<Object*()>& target);
};

class TutorialCanvas : public Component {
 public:
  void OnCloseUnlockTip();
  void OnSkipClick();

  Live<Object> stepContent;
  Live<Object> lobbyTipFxTra;
  Live<TutorialTipShow> LobbyNTipShow, LobbySTipShow, battleNTipShow, battleSTipShow;
  Live<Object> handTipTra;
  Live<Object> skipBtn;
  Live<Object> unlockTipObj, unlcokStartObj, unlockEndObj, unlockIconObj;  // the banner of an unlocked feature
  Live<Image> unlockTitleImage;
  Live<Text> unlockDescText;
};

// On the root of every step's template, beside its script.
class TutorialStep : public Component {
 public:
  void Run();
  void OnEvent(int index);
  void CloseAll();
  void Start() override;

  eTutorialStep stepEnum{};  // for the log
  Live<TutorialFuncBase> tutorialFunc;
};
