// The towers' map: a long list of entries of which a window stands on a few anchors. Dragging slides the window; let
// go, it coasts and settles. The entry on the target anchor is the selected floor.
#pragma once

#include "engine/canvas.h"
#include "engine/event.h"
#include "foundation/singleton_smart.h"

class TowerDragController;
class TowerDragToggle;

// A place with the position, turn, size, scale and opacity that an entry has on it. Anchors and entries stand in
// parents of the same rectangle.
class TowerDragAnchor : public Component {
 public:
  float alphaValue = 1;
  Live<TowerDragAnchor> nextAnchor, prevAnchor;  // itself at the ends
};

// Hands presses and drags to the controller above it.
class TowerDragImage : public Component {
 public:
  void OnPointerDown(const PointerEvent& event) override;
  void OnPointerUp(const PointerEvent& event) override;
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

 private:
  TowerDragController& Controller() const;
};

// An entry: a floor, or a placeholder before or after the floors.
class TowerDragToggle : public Component {
 public:
  void Init(int32_t place, TowerDragAnchor* anchor);
  void LinearInterpolation(const TowerDragAnchor& from, const TowerDragAnchor& to, float t);

  int32_t index = 0;
  Live<TowerDragAnchor> currentAnchor;
};

class TowerDragController : public Component {
 public:
  void Init(int32_t start);  // places everything at once, with that entry on the first anchor
  void Drag(float step);     // above 0: towards later entries, by that share of the way between two anchors
  void JumpLevel(bool IsDown);
  void SpeedSetZero();
  void StartMove();
  void StopMove();

  void ChangeTargetAnchors(bool isPrev);
  void LinearInterpolationToggles();
  Routine MoveToAnchor();

  List<Live<TowerDragAnchor>> anchorList;
  List<Live<TowerDragToggle>> toggleList;
  Live<TowerDragAnchor> targetAnchor;
  Live<TowerDragToggle> targetToggle;
  Event<> targetChanged;           // by a drag or a jump
  int32_t actionStartIndex = 0;    // the entry on the first anchor
  float linearInterpolationT = 0;  // how far the window is on its way to the next anchors
  float imageSensitivity = 0.003f, EndDragMoveSpeed = 0.003f;
  int32_t JumpFloor = 10;
  float SaveSpeed = 0;

 private:
  void ShowEntries(int32_t first, int32_t last);
  bool IsAtEnd() const;

  RoutineHandle MoveToggle;
};
