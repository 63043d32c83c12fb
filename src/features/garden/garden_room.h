// A screen that opens over the garden's own: a building's, the identify room or the smithy. It is a part of the
// garden's screen, which creates it at the first visit, hides it when the player leaves it, and takes it along when it
// closes.
#pragma once

#include "foundation/singleton_smart.h"

class GardenRoom : public Component {
 public:
  virtual void Init() = 0;               // once, and draws it
  virtual void PreShow(bool bShow) = 0;  // shows and draws it, or hides it
  virtual void ShowHeld();               // writes how much the player holds of what the room uses
  void OnBackClick();
  void ShowPoints();  // explains garden points

 protected:
  void Redraw();  // unless the player has left it
};
