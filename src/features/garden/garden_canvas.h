// The garden's own screen: a tile for each building, what the player holds, and the room in which the buildings open.
#pragma once

#include "engine/graphic.h"

class MillWorkUI;
class SpeedMessageUI;

class GardenCanvas : public Component {
 public:
  void PreShow();
  void Redraw();  // or the building's screen that lies over this one
  void UpdateCurreny();
  void OnBackClick();
  void ShowMoneyPanel();
  void ShowDiamond();
  void ShowTipGardenCount();
  void OnRuleClick();
  void Awake() override;
  void OnEnable() override;

  Live<Object> m_RootContainer;  // all that is the garden's own
  Live<Object> m_MainContainer;  // the buildings' screens and the popup of a risen level
  List<Live<MillWorkUI>> Millinfos;
  Live<Text> gardenCount, goldCount, diamondCount;
  Live<SpeedMessageUI> speedMessage;
};
