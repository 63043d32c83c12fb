// The layer above all screens on which tutorials show their tips.
#pragma once

#include <functional>

#include "engine/graphic.h"
#include "features/tutorial/tip_place.h"
#include "tables/tutorials.h"

class TutorialFuncBase;

// The words of a tip.
class TutorialTipShow : public Component {
 public:
  void UpdateAutoShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos);
  void UpdateStaticShow(std::string langKey, Vector2 pos, bool isAutoRotate, bool isWordPos);
  void SetContentTransform(Text* text, Vector2 pos, bool isAutoRotate, bool isWordPos);
  // Beside the target, without growing again. `spared` tells what else it had better not cover. All boxes are in the
  // space of the layer.
  void Place(const Object& layer, const Box& target, const std::function<std::vector<Box>()>& spared);

  Live<Text> topContentText, buttomContentText;  // for points in the upper and the lower half of the window
  Live<Object> selfRect;
  Vector3 flipVector{1, 1, 1};

 private:
  void ChooseLayout(Vector2 pos);

  Box m_target, m_window;  // for which it was placed
  Vector2 m_size;          // then
  Vector2 m_place;
  double m_checked_at = 0;
};

// The point at which a bubble is placed. Its first child lies over what the tip points at and takes the press.
class TutorialSpot : public Component {
 public:
  // Moves there; false while the target isn't to be seen. `target` may follow null references on its way.
  bool Follow(const std::function<Object*()>& target);
  void Flash();  // the player has pressed something else
  // Whether a press on it has just ended elsewhere, which makes no click. To be asked in each frame.
  bool IsLeft();

  Live<Object> followed;
  Live<Object> flash;

 private:
  bool m_isHeld = false;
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
