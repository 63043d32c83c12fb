// The claw machine. A coin starts a belt with five dolls; the claw goes down on a press, or when the time is up, and
// the server is told which doll it caught. The class stands on the screen "ClipDollGame".
#pragma once

#include "engine/animator.h"
#include "engine/graphic.h"
#include "foundation/singleton_smart.h"

namespace Protocol {
struct OperateItem;
}

class Doll;
class DollCreater;
class ParticleSystem;

class DollMgr : public SingletonSmart<DollMgr> {
 public:
  void ClipDoll();  // the button: starts a game, then the claw
  // The server's answers to both steps, once the player's state has taken them in.
  void OnClipDollRes(const Ref<Protocol::OperateItem>& prize);
  void OnRefused();

  static uint32_t SetRandomAward();  // a hero, by the weights of the prize table; 0 if it is empty
  void RemoveAllObj();
  void DestroyCanvas();
  void Awake() override;
  void Start() override;
  void OnDisable() override;

  Routine CountDown(int32_t seconds);
  Routine MoveMac();
  void Send_ClipDollReq(uint32_t hero);

  List<Live<Doll>> _dolls;
  bool start = false;    // a game runs
  bool cliping = false;  // the claw moves
  Live<Animator> Machine_Anim, Belt_Anim;
  Live<DollCreater> DollContain_Tra;
  // The claw's tip, and the mark above it by as far as the claw goes down.
  Live<Object> Target_Tra, Source_Tra;
  Live<Text> OwnNumber_txt, CountDown_txt;
  Live<ParticleSystem> GetItem_Ptcl;
  Live<Object> greenCircle_obj, redCircle_obj, Back_Btn;

 private:
  void StartGame();
  void EndGame();
  void ShowState();
  void Grab();
  Routine MoveClaw(float by);
  Doll* Catch();
  Vector2 PlaceOf(const Object& part) const;  // in the units of the screen's template

  RoutineHandle m_countDown;
  Vector2 m_MachinePostion;  // where the claw rests
  bool m_awaitsPayment = false;
};
