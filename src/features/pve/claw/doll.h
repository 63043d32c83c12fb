// The moving parts of the claw machine: its dolls, what puts them on the belt, and the sign that swings above.
#pragma once

#include "engine/graphic.h"

// Its animator carries it along the belt and turns its placard, on whose back the hero stands.
class Doll : public Component {
 public:
  void DrawHero();
  void ShowItemImage();
  void HangOn(Object& claw);  // leaves the belt, with the hero in view
  // For the events of its animation.
  void TransEstate();
  void Transblack();
  void MoveLayer();
  void Update() override;

  uint32_t heroID = 0;
  Live<Image> liPai_img, show_img;
  List<Live<Object>> m_Quality;  // by rarity, from 1
  bool isAct = false;            // the placard shows its back
};

class DollCreater : public Component {
 public:
  void CreateDolls(bool turn);
  void StopCreate();

  Routine CreateDoll(bool turn);

  Live<Object> _Profeb;
};

class MoveSimulation : public Component {
 public:
  void DoPhysics();  // one step of a pendulum about the anchor
  void Start() override;

  Live<Object> m_anchor;
  float g = 9.8f;
  float ang = 30;  // degrees to each side
  Vector3 m_rotateAxis;
  float w = 0;  // angular speed
};
