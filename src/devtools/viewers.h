// Screens on which developers look at all effects, animations and particles one after another. What there is stands in
// lists under content/Config/, a path a line.
#pragma once

#include "engine/component.h"

class Animator;
class Button;
class DropDown;
class Text;
class TextField;

class EffectPlayer : public Component {
 public:
  enum class EState { None, Play, Repeat, AutoPlay, Pause, Play_Forword };
  void Work(EState state);
  void Start() override;

  static constexpr int32_t MAX_NUMBER = 6;  // effects on a page
  Live<Object> root, texts;                 // their children are the places and the labels above them
  List<Live<Text>> m_Texts;
  List<Live<Object>> m_Cache;  // what is shown
  int32_t index = 0;           // of the next effect
  Live<TextField> iFd;         // how many on a page
  Live<Text> text;             // how far the list is through
  List<std::string> m_AssetPaths;
  float Auto_Intervine = 2;  // seconds
  bool isPause = false;

 private:
  int32_t PageSize() const;
  void ShowPage();
  Routine PlayAll();
  RoutineHandle m_auto;
};

class AnimatorPlayer : public Component {
 public:
  void Next();
  void Last();
  void Select(int model);
  void PlayAnimation(int number);
  void SpeedUp();  // to the number in the field
  void Auto();     // plays everything of every model, or pauses
  void Start() override;
  void OnDestroy() override;

  List<std::string> m_AllPath;
  Live<DropDown> ui_DropDown;
  Live<Object> ui_Grid;
  Live<Button> ui_Prefab;  // the original of the buttons, each named for its animation
  Live<Object> ui_Point;   // where the model stands
  Live<TextField> ui_Ifd;
  Live<Text> ui_Name, ui_TimeLoad;
  Live<Animator> m_CurAnimator;
  Live<Object> m_CurModel;
  int32_t m_CurIndex = 0;
  List<Live<Button>> m_Button;
  float intervine = 1;  // seconds an animation
  bool isPause = true;

 private:
  void ShowModel(int32_t index);
  Routine PlayAll();
  RoutineHandle m_auto;
  float m_speedBefore = 1;
};

class ShowAllParticle : public Component {
 public:
  void Test();

  List<std::string> fileNameList;
  std::string fileName;
  Live<Text> m_label;
  Live<Object> m_place;

 private:
  Routine PlayAll();
  void Name(std::string name);
};
