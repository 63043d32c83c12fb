// One battle against the computer that costs a practice ticket, once a day. No screen makes these cells any more.
#pragma once

#include "engine/button.h"
#include "engine/graphic.h"

class UI_PVPMatchMachineUnit : public Component {
 public:
  void Init(uint32_t levelID, int32_t index);
  void EnterBattle();

  Live<Object> challengeObj, challengeMaskObj, completeObj;
  Live<Button> btn;
  Live<Image> imageCostIcon;
  Live<Text> textTip;
  uint32_t curLevelId = 0;
  bool isTicketEnough = true;
};
