// The smithy: the player puts in four materials, and the server forges a piece of equipment from them. The job itself
// is a part of the player's state.
#pragma once

#include "engine/graphic.h"
#include "features/garden/garden_room.h"
#include "features/garden/garden_state.h"

namespace Protocol {
struct EquipComposeItem;
struct EquipInfo;
}  // namespace Protocol

class Toggle;

// One of the amounts of a material to choose from.
class ToggleUI : public Component {
 public:
  void ToggleValue(bool on);

  int32_t amount = 0;
};

class SmithMaterial : public Component {
 public:
  void ShowHeld();
  void Reset();  // to the first amount
  void SetAmount(int32_t amount);

  uint32_t item = 0;
  int32_t chosen = 0;  // the amount to put in
  Live<Image> itemicon_img;
  Live<Text> itemName, have;
  Live<Text> Number;   // the amount
  Live<Object> flyer;  // what flies into the furnace
  List<Live<Toggle>> part;
};

// What has been forged.
class SmithyResultUI : public Component {
 public:
  void ShowEquipResult(const Protocol::EquipInfo& equipInfo);
  void Hide();

  Live<Text> equipName, body, condi;  // its name, where it is worn, and its colour
  Live<Image> equip;
  List<Live<Text>> arrts;
};

class BlackSmithMgr : public SingletonSmart<BlackSmithMgr, GardenRoom> {
 public:
  void Init() override;
  void PreShow(bool bShow) override;
  void ShowHeld() override;
  void PutClick();  // starts a job
  void EquipSpeed();
  void FinishClick();  // collects it
  void OnMakeClick();  // whichever of the two above the job allows
  void OnDoorClick();
  void StartWorkAnim();
  void EndWorkAnim(Ref<Protocol::EquipInfo> info);
  void Awake() override;

  void FinishRefreshUI();

  List<Live<SmithMaterial>> PutLists;
  List<Live<Text>> MakeLists;  // what lies in the furnace
  Live<Text> GadCount, NeedTime, speedtime_txt, speedDiom, putText;
  Live<Object> put, make;  // the choice, and the job
  Live<Object> door, closeIn, furnace;
  Live<Image> light;
  Live<Object> begin, finish;  // effects
  Live<SmithyResultUI> result;

 private:
  WorkState State() const;
  void ShowJob(const Protocol::EquipComposeItem& job);
};
