// The carousel of event actions. Each card belongs to an anchor; a drag moves the cards between their anchors and the
// next ones, and hands them on when it passes one. The card on anchor 1 is in front, and only that one can be tapped.
#pragma once

#include "engine/routine.h"
#include "foundation/singleton_smart.h"
#include "tables/event_actions.h"
#include "ui/owned_screen.h"

class CanvasGroup;
class Image;
class Text;

class ActionDragAnchor : public Component {
 public:
  float alphaValue = 0;  // of the veil over a card here
  Live<ActionDragAnchor> nextAnchor, prevAnchor;
  int32_t silbingIndex = 0;  // the drawing order of a card here
};

// A surface beside the cards whose drags move them too.
class ActionDragImage : public Component {
 public:
  void OnBeginDrag(const PointerEvent& event) override;
  void OnDrag(const PointerEvent& event) override;
  void OnEndDrag(const PointerEvent& event) override;
  void OnWheel(const PointerEvent& event) override;

  bool isDraging = false;
};

// A card.
class ActionDragToggle : public ActionDragImage {
 public:
  void InitUI(RowRef<EventActionStaticData> eas, bool open);
  void InitAnchor(ActionDragAnchor* anchor);
  void OnClick();

  Live<ActionDragAnchor> currentAnchor;
  Live<CanvasGroup> canvasGroup;  // the veil
  Live<Image> image;
  Live<Text> titleText, text;  // the second is the quiz's day, in a line of its own
  Live<Object> processTip, completeTip, tipMask;
  RowRef<EventActionStaticData> curData;
  bool isOpen = false;
};

class ActionCanvas : public Component {
 public:
  Live<Text> openTimeText;
  Live<Object> toggleContent, toggleObj;
  List<Live<ActionDragAnchor>> anchorList;  // from left to right; at least two
  List<Live<ActionDragToggle>> toggleList;
};

class ActionPanel : public SingletonSmart<ActionPanel> {
 public:
  void Show(eEventActionType actionType);  // nothing while it is open
  void DestroyCanvas();
  void OnActionClick(eEventActionType type);

  void InitAnchorToggle(int32_t CurIndex);
  void Drag(float offset);  // in anchor steps; positive to the left
  void ChangeTargetAnchors(bool isPrev, int32_t startIndex);
  void LinearInterpolationToggles();
  static void LinearInterpolation(ActionDragToggle* adt, ActionDragAnchor* anchorA, ActionDragAnchor* anchorB, float t);
  void SetOpenTimeShow();
  void StartMoveToAnchor();
  void StopMoveToAnchor();
  void Awake() override;

  Routine MoveToAnchor();

  OwnedScreen<ActionCanvas> rootCanvas{"EventAction"};
  float imageSensitivity = 0.001f;  // anchor steps a pixel
  Live<ActionDragToggle> targetToggle;
  int32_t actionStartIndex = 0;    // the first card that moves
  float linearInterpolationT = 0;  // from each moving card's anchor towards the next one

 private:
  bool IsAtEnd() const;
  void Advance(int32_t start);
  void GoBack(int32_t start);
  void SetTarget(int32_t index);
};
